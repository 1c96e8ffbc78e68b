/*
 * Shows the time left of a boss fight in the window that dungeons use too. The zone it was opened
 * for is remembered, and 0 means that there is nothing to close.
 */
#include "client/features/bosses/BossCountdown.h"

#include <utility>

#include "client/features/dungeon/UIDungeonTime.h"
#include "client/ui/UIManager.h"
#include "engine/base/Lists.h"

namespace vanta {

void BossCountdown::Show(DateTime end, int32_t zoneId) {
    _zoneId = zoneId;
    UIDungeonTime::ShowTime({.EndTime = end, .ActiveZones = {zoneId}});
}

void BossCountdown::Close() {
    // Cleared at once, so that a second Close does nothing.
    int32_t zoneId = std::exchange(_zoneId, 0);
    if (zoneId == 0 || !UIManager::Existing()) return;
    // Null while it is loading.
    Ref<UIDungeonTime> countdown = UIManager::Find<UIDungeonTime>();
    // A window still loading cannot be asked for its zones, so it is closed unchecked.
    if (!countdown || Contains(countdown->Info().ActiveZones, zoneId)) UIManager::Instance().CloseUI<UIDungeonTime>();
}

}
