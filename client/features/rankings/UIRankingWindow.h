#pragma once

#include <optional>

#include "client/features/rankings/UICardRankMenu.h"
#include "client/protocol/enums/Ranking.h"
#include "client/ui/UITopStateBar.h"
#include "client/ui/lists/CachedCards.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "engine/ui/Dropdown.h"

namespace vanta {

class UICardRankList;

// The boards of characters, of all classes or of one group, a range of places at a time; and what each range brings.
class UIRankingWindow : public UIBase, public ITopBar {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Screen; }
    void SetTopBar() override;
    void OnClose() override { Close(); }

protected:
    void Init() override;
    void OnShow() override;

private:
    void CreateMenu();
    void CreateRanges();
    void OnClickCategory(eRankingCategory category);
    void ShowGroup(eClassGroup group);
    void ShowRange(int index);
    void OnBoard(eClassGroup group);
    void UpdateList();
    void ShowMyRanking(bool isShown);
    Routine FollowTime();

    eRankingCategory _currentCategory{};
    // None stands for all classes.
    eClassGroup _currentClassMenu{};
    std::optional<CachedCards<UICardRankMenu>> _menu;
    Ref<Dropdown> _dropdown;
    Ref<ReusableScrollRect> _rankScroll;
    Ref<UICardRankList> _myRank;
};

}
