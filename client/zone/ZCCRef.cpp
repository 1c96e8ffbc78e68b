/*
 * Notes a character's zone id in Set and compares it on each GetZC, which lets go of the target
 * once they differ.
 */
#include "client/zone/ZCCRef.h"

#include "client/zone/objects/ZoneBattleCharacter.h"

namespace vanta {

void ZCCRef::Set(Ref<ZoneCharacter> zcc) {
    _target = zcc;
    _targetZid = zcc ? zcc->zId : 0;
}

Ref<ZoneCharacter> ZCCRef::GetZC() const {
    if (_target && _target->zId != _targetZid) _target = nullptr;
    return _target;
}

Ref<ZoneBattleCharacter> ZCCRef::GetBattleZC() const {
    return dynamic_cast<ZoneBattleCharacter*>(GetZC().Get());
}

// Has to run before zId changes; afterwards nothing would match, and GetZC would drop the target.
void ZCCRef::onChangeZID(int32_t before, int32_t after) {
    if (_target && _target->zId == before) _targetZid = after;
}

}
