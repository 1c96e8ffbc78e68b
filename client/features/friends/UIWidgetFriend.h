#pragma once

#include <vector>

#include "client/features/friends/FriendMenu.h"

namespace vanta {

class ReusableScrollRect;

// The friend window: friends with the requests in both directions, the guild's members, and the watch list. A touch on
// an entry opens its menu.
class UIWidgetFriend : public UIBase {
public:
    enum class eCommunityTab { Friend, Guild, Observation };
    enum class eRequestTap { Friend, Send, Receive };

    eUIDrawType GetDrawType() const override { return eUIDrawType::Widget; }
    eUIPositionType GetPositionType() const override { return eUIPositionType::Left; }
    void Refresh() override;
    // Whether a request waits for the player.
    void CheckRedDot();

protected:
    void Init() override;
    void OnShow() override;

private:
    using Entries = std::vector<FriendListEntry>;

    void ShowCommunityTab(eCommunityTab tab);
    void ShowRequestTab(eRequestTap tap);
    void ShowBars();
    FriendMenu::Kind ListedKind() const;
    Entries MakeEntries() const;
    void ShowCounts();
    void ShowEmpty(bool isListEmpty);
    void Select(int64_t charId);
    void AskWhomToAdd() const;

    eCommunityTab _curCommunityTab{};
    eRequestTap _curRequestTap{};
    Ref<ReusableScrollRect> _list;
    Ref<FriendMenu> _menu;
    // 0 for nobody.
    int64_t _selected = 0;
};

}
