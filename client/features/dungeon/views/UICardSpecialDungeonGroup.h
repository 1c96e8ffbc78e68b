#pragma once

#include "client/data/records/Dungeon.h"
#include "client/data/records/Zone.h"
#include "client/ui/cards/TabCard.h"

namespace vanta {

struct ItemData;

// A group of special dungeons, with the time that is left there, and a button for items that add to it.
class UICardSpecialDungeonGroup : public TabCard {
public:
    UICardSpecialDungeonGroup() : TabCard("group_button") {}

    // Its lowest grade, and the first area of that one's zone.
    const Row<DungeonData>& DungeonTableData() const { return _dungeon; }
    const Row<AreaSettingData>& AreaTableData() const { return _area; }
    void UiSetData(Row<DungeonData> dungeon);
    void Refresh() override;
    // For whoever has never had its level.
    bool IsLockCondition() const;
    // The first charge item that is in the bag, else the first of all; null if nothing adds to the time.
    Row<ItemData> GetChargeItemData() const;

protected:
    void Init() override;

private:
    void ShowTime();
    void OnCharge();

    Row<DungeonData> _dungeon;
    Row<AreaSettingData> _area;
    Row<DungeonStayTimeCharging> _charging;
    // Those that cannot be traded come first.
    RowList<ItemData> _chargeItems;
    Color _levelColor;
    Color _timeColor;
};

}
