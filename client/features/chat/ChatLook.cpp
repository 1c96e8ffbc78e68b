/*
 * Turns a chat channel into its colours and its localized name. LookOf holds the rows in one
 * switch, and a channel's text colour, box colour and label are read from its row, so restyling a
 * channel means changing one line. The character name and the text inside the box have constants
 * of their own. No state is kept, so the calls may come in any order.
 */
#include "client/features/chat/ChatLook.h"

#include <cstdint>
#include <string_view>

#include "client/core/text/Localization.h"

namespace vanta {
namespace {

struct Look {
    // 0xRRGGBB
    uint32_t text = 0x939393;
    uint32_t box = 0x939393;
    std::string_view label = "UI_Chatting_Normal";
};

// Moves the three colour bytes up and fills the lowest with full opacity: 0xB4B4B4 becomes
// 0xB4B4B4FF.
Color Rgb(uint32_t number) {
    return Color::FromRgba(number << 8 | 0xFF);
}

Look LookOf(eChattingType type) {
    switch (type) {
        case eChattingType::None:
        case eChattingType::Near:
            return {0xB4B4B4, 0x383838};
        case eChattingType::Zone:
            return {0xEED4BD, 0x4C2E1E, "UI_Chatting_Whole"};
        case eChattingType::ServerGroup:
            return {0xE3CF98, 0x4C3C1E, "UI_Chatting_World"};
        case eChattingType::Guild:
            return {0x6371C5, 0x303347, "UI_Chatting_Guild"};
        case eChattingType::Party:
            return {0xA5B882, 0x383F2C, "UI_Chatting_Party"};
        case eChattingType::Whisper:
            return {0xB0879D, 0x6B4562, "UI_Chatting_Whisper"};
        case eChattingType::System:
            return {0xE7DDBC, 0x0D0D0D, "UI_Chatting_System"};
        case eChattingType::Notify:
            // What a row leaves out keeps the defaults of Look, so Notify has the box 0x939393 and
            // the label UI_Chatting_Normal.
            return {0xDA9621};
        case eChattingType::Order:
            return {0xCDB1B0, 0x3B1010, "UI_Chatting_Leading"};
        default:
            return {};
    }
}

}

Color ChatLook::GetCharNameColor() {
    return Rgb(0xACACAC);
}

Color ChatLook::GetChatTextColor(eChattingType type) {
    return Rgb(LookOf(type).text);
}

Color ChatLook::GetChatBoxColor(eChattingType type) {
    return Rgb(LookOf(type).box);
}

Color ChatLook::GetChatBoxInTextColor(eChattingType type) {
    if (type == eChattingType::System) return Rgb(0xBCB79C);
    return Rgb(type == eChattingType::Whisper ? 0xC3A0CC : 0xB0B0B0);
}

std::string ChatLook::GetChatColorToHexString(eChattingType type) {
    return "#" + GetChatTextColor(type).ToText();
}

std::string ChatLook::ChatTypeToString(eChattingType chatType) {
    return Localization::Get(LookOf(chatType).label);
}

}
