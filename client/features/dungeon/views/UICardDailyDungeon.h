#pragma once

#include "client/data/records/Dungeon.h"
#include "client/data/records/Zone.h"
#include "client/ui/cards/TabCard.h"

namespace vanta {

// A daily dungeon, which has a look for each of its states.
class UICardDailyDungeon : public TabCard {
public:
    enum class eState { Normal, Selected, Locked };

    UICardDailyDungeon() : TabCard("daily_button") {}

    const Row<DailyDungeon>& DailyDungeonTableData() const { return _dungeon; }
    void UiSetData(Row<DailyDungeon> dungeon);
    void Refresh() override;
    eState GetCurrentState() const;
    // The character has not reached its level.
    bool IsLocked() const;

private:
    Row<DailyDungeon> _dungeon;
    Row<ZoneSettingData> _zone;
};

}
