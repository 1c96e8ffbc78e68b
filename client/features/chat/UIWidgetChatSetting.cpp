/*
 * Lets the player choose which kinds of lines the chat shows, set the greeting for the guild and
 * look after the blocked players. Options and greeting go straight to ChatManager. Opening the
 * block list only sends a request; the reply arrives as an event and fills _blockedUsers, from
 * which the cards are drawn by index. Whoever changes that vector must therefore reload the cards.
 */
#include "client/features/chat/UIWidgetChatSetting.h"

#include <algorithm>
#include <utility>

#include "client/core/text/Localization.h"
#include "client/features/chat/ChatManager.h"
#include "client/features/chat/ChatPolicy.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UIWidgetChatSetting, "UI/Chat/UIWidgetChatSetting.prefab");

void UIWidgetChatSetting::Init() {
    SetCloseButton("btnCloseOption");
    InitFilters();
    InitGreeting();

    _blockPopup = Element("blocklist");
    _blockPopup->SetActive(false);
    _blockCards.emplace(Element("obj_blocked"), true);
    _blockCards->OnReloaded = [this](int index, UICardBlockList& card) {
        const UserChatBlockPacket& user = _blockedUsers[static_cast<size_t>(index)];
        // The settings may close before the player confirms.
        auto remove = Guarded([this](int64_t charId) { RemoveBlocked(charId); });
        // Only the removal from the list depends on this window: the request to unblock goes out
        // even if the settings have closed.
        auto unblock = [remove](const std::string& name, int64_t charId) {
            ChatManager::Instance().UserBlockAction(eChatBlockActionType::UnBlock, name);
            remove(charId);
        };
        card.SetData(unblock, user.charName.Value(), user.charId);
    };
    ShowCount();
    SetButtonClickHandler("ShowBlockList",
                          UIBaseFunction::OncePerDoubleTap([this] { ShowBlockList(!_blockPopup->IsActiveSelf()); }));
    SetButtonClickHandler("btnCloseBlockList", [this] { ShowBlockList(false); }, eUISoundType::closeBtnClick);
    ListenUntilDestroyed(ChatManager::Instance().OnReceiveBlockAction, [this](const SC_ChatBlockAction& reply) {
        // A reply that arrives after the popup was closed is dropped, so it does not fill the list
        // that closing has emptied.
        if (!_blockPopup->IsActiveSelf()) return;
        // Only InfoAll replaces the list. After any other action the count is redrawn, which
        // RemoveBlocked leaves to this place.
        reply.actionType == eChatBlockActionType::InfoAll ? ShowBlocked(reply.resultList) : ShowCount();
    });
}

void UIWidgetChatSetting::OnDelete() {
    _blockCards->Dispose(true);
}

void UIWidgetChatSetting::OnStackBackBtn(BackButton& back) {
    // The back button closes the block list first; only with that closed does it concern the
    // settings themselves.
    if (!_blockPopup->IsActiveSelf()) return;
    back = {false, false};
    ShowBlockList(false);
}

void UIWidgetChatSetting::InitFilters() {
    constexpr std::pair<const char*, eChatDisplayFilter> Filters[] = {
        {"toggle_Near", eChatDisplayFilter::CF_General}, {"toggle_Whole", eChatDisplayFilter::CF_All},
        {"toggle_Party", eChatDisplayFilter::CF_Party},  {"toggle_Whisper", eChatDisplayFilter::CF_Whisper},
        {"toggle_Guild", eChatDisplayFilter::CF_Guild},  {"toggle_System", eChatDisplayFilter::CF_System},
    };
    for (auto [key, filter] : Filters) {
        Ref<Toggle> toggle = Element<Toggle>(key);
        // Set silently and before the handler is added, so that showing the stored option does not
        // set it again.
        toggle->SetOnSilently(ChatManager::Instance().IsOptionOn(filter));
        // The sound is that of the option.
        toggle->Changed.Add([filter](bool on) { ChatManager::Instance().SetChatDisplayOption(filter, on); });
    }
}

void UIWidgetChatSetting::InitGreeting() {
    SetText("txt_guildgreetplaceholder", ChatManager::Instance().GetGuildGreedMessage());
    _guildGreet = Element<InputField>("guildgreet");
    _guildGreet->characterLimit = ChatManager::MaxMessageLength;
    _guildGreet->filter = UIUtil::FilterInput;
    _guildGreet->Ended.Add([this](const std::string&) { SubmitGreeting(); });
}

void UIWidgetChatSetting::SubmitGreeting() {
    std::string greeting = _guildGreet->Text();
    // Emptied in any case, so the text is taken out first; the greeting in force is shown as the
    // placeholder.
    _guildGreet->SetText("");
    // Leaving the field without submitting discards what was typed and keeps the old greeting.
    if (!UIManager::IsInputSummit(_guildGreet)) return;
    // Submitting nothing goes back to the standard greeting.
    if (greeting.empty()) greeting = Localization::Get("UI_Chatting_GuildGreetNormal");
    SetText("txt_guildgreetplaceholder", greeting);
    ChatManager::Instance().SetGuildGreetMessage(greeting);
}

void UIWidgetChatSetting::ShowBlockList(bool show) {
    _blockPopup->SetActive(show);
    if (show) return ChatManager::Instance().UserBlockAction(eChatBlockActionType::InfoAll, "");
    ShowBlocked({});
    // ShowBlocked has just switched this text on for the empty list. It is hidden again, so that
    // the next opening does not claim that nobody is blocked before the reply is there.
    SetActive("BlockEmptyText", false);
}

void UIWidgetChatSetting::ShowBlocked(std::vector<UserChatBlockPacket> users) {
    _blockedUsers = std::move(users);
    _blockCards->Reload(static_cast<int>(_blockedUsers.size()));
    SetActive("BlockEmptyText", _blockedUsers.empty());
    ShowCount();
}

void UIWidgetChatSetting::RemoveBlocked(int64_t charId) {
    // By id and not by index, since the list may have been replaced while the player was
    // confirming. An id that is gone changes nothing.
    std::erase_if(_blockedUsers, [charId](const UserChatBlockPacket& user) { return user.charId == charId; });
    _blockCards->Reload(static_cast<int>(_blockedUsers.size()));
    SetActive("BlockEmptyText", _blockedUsers.empty());
}

void UIWidgetChatSetting::ShowCount() {
    // Three blocked players with a limit of 50 give "3/50".
    SetText("BlockCountText", Format("{0}/{1}", _blockedUsers.size(), ChatPolicy::Limit("MaxBlockUser", 50)));
}

}
