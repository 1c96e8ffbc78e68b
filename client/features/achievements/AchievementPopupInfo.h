#pragma once

#include <string>

#include "client/data/Row.h"
#include "client/data/records/Achievement.h"
#include "client/protocol/enums/Achievement.h"

namespace vanta {

// What the achievement popup announces. Only a notice of another player has a name.
struct AchievementPopupInfo {
    eAchievementPopupType Type = eAchievementPopupType::None;
    Row<AchievementData> Data;
    std::string Name;
};

}
