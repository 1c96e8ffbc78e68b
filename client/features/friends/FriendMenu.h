#pragma once

#include <functional>
#include <string_view>

#include "client/features/friends/UICardFriendList.h"

namespace vanta {

// What the player can do about the selected entry of the friend window.
class FriendMenu : public UICard {
public:
    // Sent and Received are requests, to somebody and from somebody.
    enum class Kind { Friend, Sent, Received, Watched, Member };

    // The player has chosen one of its actions.
    std::function<void()> onDone;

    // Also fills it again.
    void Open(Kind kind, const FriendListEntry& entry);
    void Close() override { Object().SetActive(false); }

protected:
    void Init() override;

private:
    void SetAction(std::string_view key, std::function<void()> action);
    void Invite() const;
    void ChangeMemo() const;
    void AskForFriendship() const;
    void Watch() const;

    Kind _kind{};
    FriendListEntry _entry;
};

}
