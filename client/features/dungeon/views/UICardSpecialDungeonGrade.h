#pragma once

#include "client/data/Row.h"
#include "client/data/records/Dungeon.h"
#include "client/ui/cards/TabCard.h"

namespace vanta {

// One grade of a special dungeon.
class UICardSpecialDungeonGrade : public TabCard {
public:
    UICardSpecialDungeonGrade() : TabCard("grade_button") {}

    const Row<DungeonData>& DungeonTableData() const { return _dungeon; }
    void UiSetData(Row<DungeonData> dungeon);
    void Refresh() override;
    // For whoever has never had its level.
    bool IsLockCondition() const;

private:
    Row<DungeonData> _dungeon;
};

}
