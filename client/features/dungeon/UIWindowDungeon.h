#pragma once

#include <memory>
#include <optional>
#include <string_view>

#include "client/features/dungeon/views/UICardDungeonTop.h"
#include "client/ui/UIBase.h"
#include "client/ui/UITopStateBar.h"
#include "client/ui/UIViewGroup.h"
#include "client/ui/lists/CardTabs.h"

namespace vanta {

// The dungeons: a view for the daily ones, and one for those with a limited time. DungeonContents opens it.
class UIWindowDungeon : public UIBase, public ITopBar {
public:
    // For what the player lacks. The template names it; it is red until a window has opened.
    static const Color& ImpossibleColor() { return _impossibleColor; }

    eUIDrawType GetDrawType() const override { return eUIDrawType::Screen; }
    void SetTopBar() override;
    void OnClose() override;
    void Refresh() override;

    // The picture behind all, from the icons of DungeonContents. With 0 all is black.
    void SetBackgroundImage(int iconTableID);

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override { CancelCalls(FollowDay); }

private:
    static constexpr std::string_view FollowDay = "FollowDay";

    void ShowTabs();

    inline static Color _impossibleColor{1, 0, 0, 1};

    std::optional<CardTabs<UICardDungeonTop>> _topCards;
    std::shared_ptr<UIViewGroup> _viewGroup;
};

}
