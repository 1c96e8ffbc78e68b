#pragma once

#include <functional>
#include <string>

#include "client/features/chat/ChatMessage.h"
#include "client/ui/UIBase.h"

namespace vanta {

class UICardChatBox;

// What the player can do about whoever has said a line.
class ChatUserMenu : public UICard {
public:
    std::function<void(const std::string& name)> onWhisper;
    // An action has closed it.
    std::function<void()> onDone;

    void Open(const ChatMessage& line);
    // After a long press on that card, which bears the selection mark meanwhile.
    void OpenFor(UICardChatBox& card);
    bool IsOpenFor(const UICardChatBox& card) const { return _marked.Get() == &card; }
    // The card gets another line. The menu stays as it is.
    void Unmark(const UICardChatBox& card) {
        if (IsOpenFor(card)) Mark(nullptr);
    }
    void Close() override;

    // These have no button.

    static void Report(const ChatMessage& line);
    static void Greet(const ChatMessage& line);
    static void EndFriendship(const ChatMessage& line);

protected:
    void Init() override;
    void OnShow() override;

private:
    void SetAction(std::string_view key, std::function<void()> action);
    // What the sender is to the player.
    void ShowRelations();
    void AskForFriendship() const;
    void Watch() const;
    void Mark(Ref<UICardChatBox> card);

    ChatMessage _line;
    Ref<UICardChatBox> _marked;
};

}
