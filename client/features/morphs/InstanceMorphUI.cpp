/*
 * Compares morph groups to tell whether the character looks like this; without character or row,
 * it does not.
 */
#include "client/features/morphs/InstanceMorphUI.h"

#include "client/player/ZonePlayer.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {

bool InstanceMorphUI::IsWorn() const {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    return pc && morphData && pc->GetMorphGroupId() == GetMorphGroupId();
}

}
