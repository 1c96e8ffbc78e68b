/*
 * Runs the chat window, where a tab picks the lines that are seen and the drop-down picks the
 * channel for what is typed. The two are kept in step: ChangeTab sets the drop-down, and
 * ChangeChannel leaves a tab on which the new channel would not be seen. Submitted text goes
 * through OnSubmit, which takes it either as the name of a whisper partner or as a line to send.
 * Lines come in through an event of ChatManager that stays connected while the window is merely
 * hidden.
 */
#include "client/features/chat/UIWidgetChat.h"

#include <algorithm>
#include <iterator>

#include "client/core/Waiters.h"
#include "client/core/sound/SoundManager.h"
#include "client/core/text/Localization.h"
#include "client/features/chat/ChatLook.h"
#include "client/features/chat/ChatManager.h"
#include "client/features/chat/UICardChatBox.h"
#include "client/features/chat/UIWidgetChatSetting.h"
#include "client/features/chat/world/UIHUDChatting.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/party/PartyManager.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"

namespace vanta {

REGISTER_KIND(UIWidgetChat, "UI/Chat/UIWidgetChat.prefab");

namespace {

constexpr int ChannelSound = 100005;

// In the order of the drop-down list.
constexpr eChattingType Channels[] = {eChattingType::Near,  eChattingType::Zone,  eChattingType::ServerGroup,
                                      eChattingType::Party, eChattingType::Guild, eChattingType::Whisper};

// The first for a channel that is not in the list.
int IndexOf(eChattingType channel) {
    // Guild gives 4; Alliance is not listed and gives 0, which is Near.
    const auto* found = std::ranges::find(Channels, channel);
    return found == std::end(Channels) ? 0 : static_cast<int>(found - std::begin(Channels));
}

// Why the channel cannot be used, as a text key; empty if it can.
std::string_view ReasonAgainst(eChattingType channel) {
    switch (channel) {
        case eChattingType::Guild:
        case eChattingType::Order:
            if (!GuildManager::Instance().HaveGuild()) return "SystemMessage_ChatImpossible_Guild";
            break;
        case eChattingType::Alliance:
        case eChattingType::Union:
            return "미구현 컨텐츠 타입의 대화";
        case eChattingType::Party:
            if (!PartyManager::Instance().HaveParty()) return "SystemMessage_ChatImpossible_Party";
            break;
        default:
            break;
    }
    // A guild or party is not enough: a channel that the display options hide is refused too.
    return ChatManager::Instance().IsChatToShowByOption(channel) ? "" : "UI_Chatting_DisplayOffTypeGuide";
}

}

// The order matters at the end: InitTabs calls ShowTab, which uses the user menu, the list of
// lines and both whisper pages, so all of these must have been looked up before.
void UIWidgetChat::Init() {
    SetCloseButton("btnClose");
    SetButtonClickHandler("SettingBut", [this] {
        CloseUserMenu();
        UIManager::Instance().ShowUI<UIWidgetChatSetting>();
    });
    _userMenu = Element<ChatUserMenu>("obj_userclick");
    _userMenu->onWhisper = [this](const std::string& name) { WhisperTo(name); };
    _userMenu->onDone = [this] { DeselectLines(); };
    ListenUntilDestroyed(ChatManager::Instance().ClearChat, [this] { CloseUserMenu(); });
    InitInput();
    InitLines();
    InitWhispers();
    InitTabs();
    ListenUntilDestroyed(PartyManager::Instance().OnMyPartyMemberChange, [this](const PartyChange& change) {
        // Only a party that has become empty matters, and only while its channel is selected.
        if (!change.current.empty() || _currChatType != eChattingType::Party) return;
        // Whoever is typing does not mean everybody.
        _input->DropFocus();
        // Notifying leads through ChangeChannel, which empties the field and also leaves the party
        // tab if that is open.
        SetDropdown(eChattingType::Near, true);
    });
}

void UIWidgetChat::OnDelete() {
    // Counterpart of LoadCards in InitLines; both are static, so the cards do not belong to one
    // list alone.
    ChatLineList::RemoveCards();
    _partners->RemoveCards();
}

void UIWidgetChat::OnShow() {
    auto showRedDot = [this] { SetActive("obj_reddot_whisper", ChatManager::Instance().IsNewWhisper()); };
    ListenWhileShown(ChatManager::Instance().OnChangeNewWhisper, showRedDot);
    // The event is heard only while the window is shown, so the dot is also set once by hand to
    // catch up with what happened before.
    showRedDot();
    ListenWhileShown(
        ChatManager::Instance().OnWhisperCheckResult,
        [this](ePacketCommonResult result, const ChatInfoPacket& info) { OnWhisperCheckResult(result, info); });
    _lines->ScrollToEnd();
    if (Ref<UIHUDChatting> lines = UIManager::Find<UIHUDChatting>()) lines->HideHudChat();
}

void UIWidgetChat::OnHide() {
    _input->DropFocus();
    CloseUserMenu();
    // Without this, a reply to a check from before the window was hidden could still be taken once
    // it is shown again.
    _checked.reset();
    if (UIManager* ui = UIManager::Existing()) ui->CloseUI<UIWidgetChatSetting>();
}

void UIWidgetChat::OnStackBackBtn(BackButton& back) {
    // With no menu open, the back button is left as it came; otherwise it is used up by closing
    // the menu.
    if (!_userMenu->IsActive()) return;
    back = {false, false};
    CloseUserMenu();
}

void UIWidgetChat::InitTabs() {
    for (const auto& [tab, key] : TabToggles) {
        SetToggleChangeHandler(key, [this, tab](bool isOn) {
            if (isOn) ChangeTab(tab);
        });
    }
    // ChangeTab would return at once here, because _curChatTap already starts as Chat, and the
    // pages would not be switched on and off.
    ShowTab(eChatTap::Chat);
}

void UIWidgetChat::InitLines() {
    ChatManager& chat = ChatManager::Instance();
    ChatLineList::LoadCards();
    _lines = Element<ChatLineList>("ChatScrollView");
    _lines->maxLines = chat.MaxChatCount();
    _lines->prepareCard = [this](UICardChatBox& card) {
        _userMenu->Unmark(card);
        card.onToggle = [this](const ChatMessage& line, bool isOn) { OnChatToggleChanged(line, isOn); };
        card.onLongPress = [this](UICardChatBox& pressed) { OnChatLongPress(pressed); };
    };
    _lines->SetLines(chat.GetChats());
    ListenUntilDestroyed(chat.OnReceiveChat, [this](const ChatMessage& line) { _lines->Add(line); });

    SetActive("btn_newmessage", false);
    SetButtonClickHandler("btn_newmessage", [this] { _lines->ScrollToEnd(); });
    ListenUntilDestroyed(_lines->AddedBelow, [this] { SetActive("btn_newmessage", true); });
    ListenUntilDestroyed(_lines->Moved, [this] {
        // Moving about among older lines keeps the button; it goes once the player is back at the
        // newest ones.
        if (!_lines->IsReadingOlder()) SetActive("btn_newmessage", false);
    });
}

void UIWidgetChat::ChangeTab(eChatTap tab) {
    if (tab == _curChatTap) return;
    bool isUsable = tab == eChatTap::Party   ? CanChat(eChattingType::Party)
                    : tab == eChatTap::Guild ? CanChat(eChattingType::Guild)
                                             : true;
    // The toggle that was pressed is already on, so the toggle of the tab that stays is switched
    // back on.
    if (!isUsable) return ShowTab(_curChatTap);
    // Has to come before the drop-down is set: ChangeChannel compares the channel with
    // _curChatTap, and with the old tab still in place it could jump to the tab of all lines.
    ShowTab(tab);
    switch (tab) {
        case eChatTap::Chat:
            _lines->ShowOnly({});
            // Any other channel may stay selected here. A whisper may come from the whisper pages,
            // so it falls back to Near; BeginWhisper sets it again after changing the tab.
            if (_currChatType == eChattingType::Whisper) _channels->SetValue(IndexOf(eChattingType::Near));
            break;
        case eChatTap::Party:
            _lines->ShowOnly(eChattingType::Party);
            _channels->SetValue(IndexOf(eChattingType::Party));
            break;
        case eChatTap::Guild:
            _lines->ShowOnly(eChattingType::Guild);
            _channels->SetValue(IndexOf(eChattingType::Guild));
            break;
        default:
            // Set silently and followed by a direct AwaitPartner, so that a name is asked for even
            // if Whisper was the channel already.
            ShowChannel(eChattingType::Whisper);
            AwaitPartner();
    }
}

void UIWidgetChat::ShowTab(eChatTap tab) {
    _curChatTap = tab;
    CloseUserMenu();
    for (const auto& [shown, key] : TabToggles) {
        // The page of a conversation has no toggle of its own: WhisperChat is 4 and is lowered to
        // WhisperTarget, 3, which keeps the whisper toggle on.
        if (shown == std::min(tab, eChatTap::WhisperTarget)) Element<Toggle>(key)->SetOnSilently(true);
    }
    SetActive("01_Chatting", !IsWhispering());
    _partners->Object().SetActive(tab == eChatTap::WhisperTarget);
    _conversation->Object().SetActive(tab == eChatTap::WhisperChat);
}

bool UIWidgetChat::CanChat(eChattingType channel) {
    std::string_view reason = ReasonAgainst(channel);
    if (!reason.empty()) UIManager::Instance().ShowSystemMessageLocalized(reason);
    return reason.empty();
}

bool UIWidgetChat::HasChatServer() {
    bool isConnected = NetworkManager::Instance().IsChatConnected();
    if (!isConnected) UIManager::Instance().ShowSystemMessageLocalized("UI_Chatting_ServerLost");
    return isConnected;
}

void UIWidgetChat::SetDropdown(eChattingType channel, bool notify) {
    // Near is the last resort and is not checked again, even if the display options hide it.
    int index = IndexOf(CanChat(channel) ? channel : eChattingType::Near);
    if (notify) return _channels->SetValue(index);
    ShowChannel(Channels[index]);
    // The same as AwaitLine apart from emptying the field, which is why that is not called here.
    _awaitsPartner = false;
    _checked.reset();
    SetText("chatplaceholder", Localization::Get("UI_Chatting_AddChatGuide"));
}

void UIWidgetChat::ChangeChannel(eChattingType channel) {
    if (channel == _currChatType) return;
    // Must be set before ChangeTab below, which looks at it: if it still said Whisper, choosing
    // Zone would end up at Near.
    _currChatType = channel;
    // The tab stays as it is until the partner is known; BeginWhisper then goes to the tab of all
    // lines.
    if (channel == eChattingType::Whisper) return AwaitPartner();
    bool isSeen = _curChatTap == eChatTap::Chat ||
                  (_curChatTap == eChatTap::Party && channel == eChattingType::Party) ||
                  (_curChatTap == eChatTap::Guild && channel == eChattingType::Guild);
    // For example, choosing Zone on the guild tab goes back to all lines, as the player's own line
    // would not be seen among those of the guild.
    if (!isSeen) ChangeTab(eChatTap::Chat);
    AwaitLine(Localization::Get("UI_Chatting_AddChatGuide"));
}

void UIWidgetChat::ShowChannel(eChattingType channel) {
    _currChatType = channel;
    _channels->SetValueSilently(IndexOf(channel));
}

void UIWidgetChat::InitInput() {
    std::vector<std::string> entries;
    // The entries follow the order of Channels, so the index that the drop-down reports can be
    // used on Channels directly.
    for (eChattingType channel : Channels) {
        entries.push_back(Format("<color={0}>{1}</color>", ChatLook::GetChatColorToHexString(channel),
                                 ChatLook::ChatTypeToString(channel)));
    }
    _channels = Element<Dropdown>("Dropdown");
    _channels->SetEntries(std::move(entries));
    ListenUntilDestroyed(_channels->Changed, [this](int index) {
        SoundManager::PlaySound(ChannelSound);
        ChangeChannel(Channels[index]);
    });

    _input = Element<InputField>("input_chat");
    _input->characterLimit = ChatManager::MaxMessageLength;
    _input->filter = UIUtil::FilterInput;
    ListenUntilDestroyed(_input->Ended, [this](const std::string& text) {
        if (UIManager::IsInputSummit(_input)) OnSubmit(text);
    });
    AwaitLine(Localization::Get("UI_Chatting_AddChatGuide"));
}

void UIWidgetChat::AwaitLine(std::string_view placeholder) {
    _awaitsPartner = false;
    // A reply still on its way belongs to what was typed before, and must not change a field that
    // now waits for something else.
    _checked.reset();
    _input->SetText({});
    SetText("chatplaceholder", placeholder);
}

void UIWidgetChat::AwaitPartner() {
    AwaitLine(Localization::Get("UI_Chatting_AddWhisperGuide"));
    // Set last, because AwaitLine clears it.
    _awaitsPartner = true;
}

// Near and empty text do without the chat server. While a partner is awaited the text is a name,
// and it is not removed here: the reply decides what becomes of it, and the player may already be
// typing the line behind it.
void UIWidgetChat::OnSubmit(const std::string& text) {
    // Comes before the returns below, so the player can go on typing whatever becomes of this
    // text.
    ActivateInputField();
    // What is typed stays for another attempt.
    if (!text.empty() && _currChatType != eChattingType::Near && !HasChatServer()) return;
    // Behind a name phones add a blank.
    if (_awaitsPartner) return CheckWhisperTarget(std::string(Trim(text)));
    _input->SetText({});
    SendLine(text);
}

void UIWidgetChat::SendLine(const std::string& text) {
    // The channel is checked first, so the player learns why it cannot be used even when
    // submitting nothing.
    if (!CanChat(_currChatType) || text.empty()) return;
    bool isWhisper = _currChatType == eChattingType::Whisper;
    ChatManager::Instance().SendChat(_currChatType, text, isWhisper ? WhisperTarget() : std::string());
}

void UIWidgetChat::ActivateInputField() {
    _input->TakeFocus();
}

// Static, with the reference held by the routine itself, so it does not depend on a chat window.
// The field may be destroyed during the wait, hence the check after it.
Routine UIWidgetChat::CoActivateInputField(Ref<InputField> input) {
    co_await Waiters::Seconds(0.2f);
    if (!input) co_return;
    input->TakeFocus();
    input->SetText({});
}

void UIWidgetChat::OnChatToggleChanged(const ChatMessage& line, bool isOn) {
    // On the tab of all lines, tapping a whisper answers its sender instead of opening the menu.
    // For the player's own whisper, WhisperTo only says that the name is their own.
    if (isOn && line.type == eChattingType::Whisper && _curChatTap == eChatTap::Chat) {
        WhisperTo(line.senderName);
        DeselectLines();
    } else if (line.IsMemberNotice()) {
        ChatManager::Instance().SendGuildGreet();
    } else {
        isOn ? _userMenu->Open(line) : _userMenu->Close();
    }
}

void UIWidgetChat::OnChatLongPress(UICardChatBox& card) {
    // Asked before the menu is closed, as the answer would be lost afterwards. A second long press
    // on the same card thus only closes the menu.
    bool isOpen = _userMenu->IsOpenFor(card);
    CloseUserMenu();
    if (!isOpen) _userMenu->OpenFor(card);
}

void UIWidgetChat::CloseUserMenu() {
    _userMenu->Close();
    DeselectLines();
}

void UIWidgetChat::DeselectLines() {
    _lines->DeselectAll();
    // The cards of both lists report to OnChatToggleChanged, so the selected line may be in
    // either.
    _conversation->Lines().DeselectAll();
}

}
