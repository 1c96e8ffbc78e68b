// In which area of the zone the player is.

#include <utility>

#include "client/core/sound/SoundManager.h"
#include "client/core/text/Localization.h"
#include "client/core/util/StringHash.h"
#include "client/data/records/Zone.h"
#include "client/features/guild/GuildManager.h"
#include "client/player/ZonePlayer.h"
#include "client/player/navigation/PathfindManager.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/ui/popups/UISystemMessage.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Clock.h"

namespace vanta {
namespace {

// A row of the system messages.
constexpr int AreaEntered = 2041;

}

// Outside of all areas the row is null, and CellOf then gives 0.
eAreaType ZonePlayer::PCAreaType() const {
    return CellOf(_pcAreaData, &AreaSettingData::AreaType);
}

// The timer starts at 0, so the first call looks the area up at once. A forced call starts the two
// seconds anew as well.
void ZonePlayer::UpdatePCAreaType(bool forced) {
    constexpr float Interval = 2;
    _updateAreaTimer -= Clock::FrameTime();
    if (!forced && _updateAreaTimer > 0) return;
    _updateAreaTimer = Interval;

    int areaId = _pc ? PathfindManager::Instance().GetArea(_pc->Position()) : 0;
    Row<ZoneSettingData> zone = SceneLoader::Instance().loadZoneSettingData();
    _pcAreaData = CellOf(zone, &ZoneSettingData::AreaSettings)[areaId];
    // The exchange stores the new id while it compares the old one. Going from area 3 to 5 it
    // yields 3 and tells the listeners; two seconds later it yields 5, and they hear nothing.
    // Listeners also get the null row on leaving all areas, but ChangePlayerArea reads the row and
    // must not run without one.
    if (std::exchange(_lastAreaId, areaId) != areaId || forced) {
        OnAreaChange(_pcAreaData);
        if (_pcAreaData) ChangePlayerArea();
    }
    Ref<ZoneCharacter> enemy = curEnemy();
    // A stun or the player's thumb may hold the character up.
    bool isOnTheWay = enemy == _cmdCur.GetTarget() || enemy == _cmdNext.GetTarget() ||
                      _target.AutoState() == PlayerTarget::eAutoState::Interaction;
    // The current enemy may be an NPC, too. It is kept while a command, current or waiting, leads
    // to it. Height does not count in the distance.
    if (_pc && enemy && !isOnTheWay && enemy->IsNPC() &&
        DistanceXZ(_pc->Position(), enemy->Position()) > enemy->CharacterData->InteractionRadius) {
        ResetCurEnemy();
    }
}

void ZonePlayer::ChangePlayerArea() {
    // The queue may run this later, when the character has left the area or the zone. So it checks
    // both again, and names the area of that moment.
    auto showName = Guarded([this] {
        if (!SceneLoader::Instance().IsZone() || !_pcAreaData) return;
        UIManager::Instance().ShowSystemMessage(AreaEntered, {Localization::Get(_pcAreaData->AreaNameKey.Value())});
    });
    UIManager::Instance().AddShowQueue<UISystemMessage>(showName,
                                                        TroskUtil::GetCrcHashCode(_pcAreaData->AreaNameKey.Value()));
    if (!_pcAreaData->MainBGM.empty()) SoundManager::PlaySound(_pcAreaData->MainBGM.front());
    if (GuildManager* guild = GuildManager::Existing()) guild->OnChangedAreaType();
    _lastZoneId = SceneLoader::Instance().CurrentZoneId();
}

}
