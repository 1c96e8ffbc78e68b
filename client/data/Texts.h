#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "client/protocol/enums/Ui.h"
#include "engine/base/Text.h"

namespace vanta {

// Names a table of texts in the content. The row 0 names none.
struct Localization_Header {
    int32_t Id = 0;
    Text LocalizationTableName;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &Localization_Header::Id);
        member(2, "LocalizationTableName", &Localization_Header::LocalizationTableName);
    }
};

// What the game tells the player by itself. ExpressMessage is the key of its text.
struct SystemMessageData {
    int32_t Id = 0;
    eDisplayType DisplayType{};
    eMessageType MessageType{};
    eBroadcastRange BroadcastRange{};
    Text ExpressMessage;
    bool ChatMessage = false;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &SystemMessageData::Id);
        member(2, "DisplayType", &SystemMessageData::DisplayType);
        member(3, "MessageType", &SystemMessageData::MessageType);
        member(4, "BroadcastRange", &SystemMessageData::BroadcastRange);
        member(5, "ExpressMessage", &SystemMessageData::ExpressMessage);
        member(6, "ChatMessage", &SystemMessageData::ChatMessage);
    }
};

}
