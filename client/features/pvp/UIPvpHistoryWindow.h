#pragma once

#include <array>

#include "client/features/pvp/UIPvpSubPanel.h"
#include "client/net/AwaitedReply.h"
#include "client/protocol/enums/Pvp.h"
#include "client/ui/UITopStateBar.h"

namespace vanta {

// The player's fights with other players, and the board of all who fight, in five tabs. Whoever has no board to look at
// yet sees the records. It keeps the board up to date by itself.
class UIPvpHistoryWindow : public UIBase, public ITopBar {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Screen; }
    void SetTopBar() override { UITopStateBar::SetMenu(ScreenContentsType::PvpHistory, this); }
    void OnClose() override;

protected:
    void Init() override;
    void OnShow() override;

private:
    static constexpr size_t Tabs = static_cast<size_t>(ePvpHistoryMenu::Max);

    void Refresh() override;
    void ShowTab(ePvpHistoryMenu tab);
    UIPvpSubPanel& Panel() const { return *_panels[static_cast<size_t>(_shown)]; }
    Routine FollowBoard();

    ePvpHistoryMenu _shown = ePvpHistoryMenu::Main;
    std::array<Ref<UIPvpSubPanel>, Tabs> _panels;
    AwaitedReply _boardReply;
};

}
