#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "client/features/chat/ChatLineList.h"
#include "client/features/chat/ChatPartnerPage.h"
#include "client/features/chat/ChatUserMenu.h"
#include "client/features/chat/ChatWhisperPage.h"
#include "client/protocol/Chat.h"
#include "client/ui/UIBase.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"

namespace vanta {

// The chat: its lines by channel, the line that the player types, and the whispers. Closing only hides it.
//
// The tab decides which lines are seen, the channel where the player's own go.
class UIWidgetChat : public UIBase, public IKeptBetweenZones {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Widget; }
    eUIPositionType GetPositionType() const override { return eUIPositionType::Left; }
    bool HideWhenClose() const override { return true; }

    // For other windows, which have just opened it: if the server finds this player, a whisper can be typed at once.
    void SetWhisperTarget(const std::string& name);
    // Nearby if it cannot be used. With `notify` as if the player had chosen it; otherwise what is being typed stays.
    void SetDropdown(eChattingType channel, bool notify = false);
    void ActivateInputField();
    // For a field that is only just appearing: focuses and empties it after a moment.
    static Routine CoActivateInputField(Ref<InputField> input);

protected:
    void Init() override;
    void OnDelete() override;
    void OnShow() override;
    void OnHide() override;
    void OnStackBackBtn(BackButton& back) override;

private:
    enum class eChatTap { Chat, Party, Guild, WhisperTarget, WhisperChat };
    struct TabToggle {
        eChatTap tab;
        const char* key;
    };
    static constexpr TabToggle TabToggles[] = {
        {eChatTap::Chat, "tapchat"},
        {eChatTap::Party, "tapparty"},
        {eChatTap::Guild, "tapguild"},
        {eChatTap::WhisperTarget, "tapwhisper"},
    };
    void InitTabs();
    void InitInput();
    void InitLines();
    void InitWhispers();

    void ChangeTab(eChatTap tab);
    void ShowTab(eChatTap tab);
    bool IsWhispering() const { return _curChatTap >= eChatTap::WhisperTarget; }
    // Otherwise the player is told why not.
    static bool CanChat(eChattingType channel);
    static bool HasChatServer();
    void ChangeChannel(eChattingType channel);
    void ShowChannel(eChattingType channel);

    // What is typed next is a line, or whom to whisper to.
    void AwaitLine(std::string_view placeholder);
    void AwaitPartner();
    void OnSubmit(const std::string& text);
    void SendLine(const std::string& text);

    // The player has pointed at this one. Whatever is typed from now on is for nobody else, also before the server has
    // replied, and if it does not find that player.
    void WhisperTo(const std::string& name);
    void CheckWhisperTarget(const std::string& name);
    void OnWhisperCheckResult(ePacketCommonResult result, const ChatInfoPacket& info);
    void BeginWhisper(const std::string& name);
    void OpenConversation(const std::string& partner);
    const std::string& WhisperTarget() const;

    void OnChatToggleChanged(const ChatMessage& line, bool isOn);
    void OnChatLongPress(UICardChatBox& card);
    void CloseUserMenu();
    void DeselectLines();

    eChatTap _curChatTap = eChatTap::Chat;
    eChattingType _currChatType = eChattingType::Near;

    Ref<Dropdown> _channels;
    Ref<InputField> _input;
    bool _awaitsPartner = false;

    // To whom whispers go from the tab of all lines; on the page of a conversation they go to its partner.
    std::string _whisperTarget;
    // Who is being checked, until the reply comes or something else is to be typed. Other replies come too late.
    std::optional<std::string> _checked;
    double _whisperCheckTime = 0;

    Ref<ChatLineList> _lines;
    Ref<ChatPartnerPage> _partners;
    Ref<ChatWhisperPage> _conversation;
    Ref<ChatUserMenu> _userMenu;
};

}
