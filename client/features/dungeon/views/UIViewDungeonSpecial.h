#pragma once

#include <optional>

#include "client/data/records/Dungeon.h"
#include "client/features/dungeon/DungeonRewards.h"
#include "client/features/dungeon/views/DungeonPrice.h"
#include "client/features/dungeon/views/UICardSpecialDungeonGrade.h"
#include "client/features/dungeon/views/UICardSpecialDungeonGroup.h"
#include "client/ui/UIView.h"
#include "client/ui/lists/CardTabs.h"

namespace vanta {

// The groups of special dungeons, and one grade of the chosen one: its story, drops and price, and the way in.
class UIViewDungeonSpecial : public UIView {
protected:
    void OnInitalize() override;
    void OnActive() override;
    void OnDeactive() override { Element("category_1")->SetActive(false); }
    void OnRefresh(bool refreshBody) override;

private:
    void OnGroup();
    void OnGrade();
    void OnEnter() const;
    // These show the selected dungeon.
    void UiReload_Content();
    void UiReload_DropItems();
    void ShowAreaType();

    // Null if there is none.
    Row<DungeonData> _selected;
    RowList<DungeonData> _groups;
    RowList<DungeonData> _grades;
    std::optional<CardTabs<UICardSpecialDungeonGroup>> _groupCards;
    std::optional<CardTabs<UICardSpecialDungeonGrade>> _gradeCards;
    std::optional<DungeonRewards> _drops;
    std::optional<DungeonPrice> _price;
};

}
