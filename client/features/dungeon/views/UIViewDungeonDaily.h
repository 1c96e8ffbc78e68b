#pragma once

#include <optional>

#include "client/data/records/Dungeon.h"
#include "client/features/dungeon/DungeonRewards.h"
#include "client/features/dungeon/views/DungeonPrice.h"
#include "client/features/dungeon/views/UICardDailyDungeon.h"
#include "client/ui/UIView.h"
#include "client/ui/lists/CardTabs.h"

namespace vanta {

struct DailyDungeonInfo;

// The daily dungeons, and the chosen one: its mission, rewards, and the entries that are left. Its button enters it,
// or buys another entry when there is none.
class UIViewDungeonDaily : public UIView {
protected:
    void OnInitalize() override;
    void OnActive() override;
    void OnDeactive() override { Element("category_2")->SetActive(false); }
    void OnRefresh(bool refreshBody) override;

private:
    // Null until one is selected.
    const DailyDungeonInfo* Selected() const;
    void OnDaily();
    void OnAction();
    void OnEnter(const DailyDungeonInfo& dungeon);
    void OnCharge(const DailyDungeonInfo& dungeon);
    void UiReload_DailyDungeonContent();
    void ShowTickets(const DailyDungeonInfo& dungeon);
    void ShowAction(const DailyDungeonInfo& dungeon);
    void UiReload_RewardCards();

    RowList<DailyDungeon> _dungeons;
    std::optional<CardTabs<UICardDailyDungeon>> _dailyCards;
    std::optional<DungeonRewards> _rewards;
    std::optional<DungeonPrice> _price;
};

}
