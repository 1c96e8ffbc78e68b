#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// The mission of a daily dungeon, in the HUD's list of quests.
class UICardQuestHUDDailyDungeonMission : public UICard {
public:
    // Stays as it is if there is none of that id.
    void UiSetData(int dailyDungeonTableID);
};

}
