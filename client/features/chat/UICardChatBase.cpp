/*
 * Draws one chat line on a card: channel box, whisper direction, grade icon and coloured text.
 * SetData keeps a copy of the line and sets each element either way, because a pooled card still
 * shows its last line. The helpers above it build the text, with the name in front. Init has to
 * run first, as it finds the elements.
 */
#include "client/features/chat/UICardChatBase.h"

#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/social/LoaderRankingData.h"
#include "client/features/chat/ChatLook.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Format.h"
#include "engine/ui/Label.h"

namespace vanta {
namespace {

// Of a whisper its partner; of what the client says itself nobody.
std::string NamePrefix(const ChatMessage& line) {
    const std::string& name = line.type == eChattingType::Whisper ? line.WhisperPartner() : line.senderName;
    // Neither brackets nor a space are left over when there is no name to show.
    if (line.type == eChattingType::System || name.empty()) return {};
    // Only the name goes through PlainText, as the colour tag around it has to work as markup.
    return Format("<color=#{0}>[{1}]</color> ", ChatLook::GetCharNameColor().ToText(), PlainText(name));
}

std::string ShownText(const ChatMessage& line) {
    std::string prefix = NamePrefix(line);
    // The text is the client's own, with the coloured name put in; line.message is not shown.
    if (line.IsMemberNotice()) return Localization::Format("UI_Chatting_GuildMember_Connect_alarm", prefix);
    // Only lines made by the client may keep their markup; what players typed is made plain.
    return prefix + (line.isCustomMsg ? line.message : PlainText(line.message));
}

int GradeIconId(const ChatMessage& line) {
    // An own whisper shows the addressee's name but carries the player's grade, so whispers get no
    // grade icon.
    if (line.type == eChattingType::Whisper) return 0;
    return DataManager::Get<LoaderRankingData>().GetRankingGradeIconId(line.rankingGradeType);
}

}

void UICardChatBase::SetData(const ChatMessage& line) {
    _data = line;
    bool isNotice = line.type == eChattingType::Notify;
    bool isOrder = line.type == eChattingType::Order;
    bool isWhisper = line.type == eChattingType::Whisper;
    _objNoticeBox->SetActive(isNotice);
    _objLeadingBox->SetActive(isOrder);
    // Notices and orders have boxes of their own, which replace the coloured channel box.
    _imgStateBox->Object().SetActive(!isNotice && !isOrder);
    _imgStateBox->SetColor(ChatLook::GetChatBoxColor(line.type));
    _txtStateBox->SetText(ChatLook::ChatTypeToString(line.type));
    _txtStateBox->SetColor(ChatLook::GetChatBoxInTextColor(line.type));

    bool isMine = line.SenderIsMe();
    _objWhisperMeIcon->SetActive(isWhisper && isMine);
    _objWhisperOrderIcon->SetActive(isWhisper && !isMine);
    _imgRankGradeIcon->ShowIcon(GradeIconId(line));

    _msg->SetColor(ChatLook::GetChatTextColor(line.type));
    _msg->SetText(ShownText(line));
}

void UICardChatBase::Init() {
    _msg = Element<Label>("txt_message");
    _imgStateBox = Element<Graphic>("img_statebox");
    _txtStateBox = Element<Label>("txt_statebox");
    _objNoticeBox = Element("obj_noticebox");
    _objLeadingBox = Element("obj_leadingbox");
    _objWhisperMeIcon = Element("obj_whisperme");
    _objWhisperOrderIcon = Element("obj_whisperorder");
    _imgRankGradeIcon = Element<DynamicIcon>("img_rankicon");
}

}
