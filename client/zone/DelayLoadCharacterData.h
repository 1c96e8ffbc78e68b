#pragma once

#include <utility>

#include "client/zone/objects/ZoneBattleCharacter.h"

namespace vanta {

// A character that waits for its turn to load its model.
class DelayLoadCharacterData {
public:
    DelayLoadCharacterData(Ref<ZoneBattleCharacter> zbc, ZoneCharacter::OnModelLoaded onResult)
        : _zbc(zbc), _onResult(std::move(onResult)) {}

    // Only the first call has an effect.
    void Load() {
        if (Ref<ZoneBattleCharacter> zbc = std::exchange(_zbc, nullptr)) zbc->DelayedReservedModelLoad(_onResult);
    }

private:
    Ref<ZoneBattleCharacter> _zbc;
    ZoneCharacter::OnModelLoaded _onResult;
};

}
