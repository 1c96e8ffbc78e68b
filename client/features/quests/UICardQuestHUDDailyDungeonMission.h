#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// The mission of a daily dungeon, in the HUD's list of quests.
class UICardQuestHUDDailyDungeonMission : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Card; }

    // Stays as it is if there is none of that id.
    void UiSetData(int dailyDungeonTableID);
};

}
