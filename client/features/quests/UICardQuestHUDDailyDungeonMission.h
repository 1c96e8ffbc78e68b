#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

struct DailyDungeonInfo;

// The mission of a daily dungeon, in the HUD's list of quests.
class UICardQuestHUDDailyDungeonMission : public UICard {
public:
    void UiSetData(const DailyDungeonInfo& dungeon);
};

}
