#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "engine/object/Ref.h"

namespace vanta {

class ZoneBattleCharacter;
class ZoneCharacter;

// A weak reference to a character. Characters are pooled, so it also becomes null once the object is reused for another
// character, with another zone id.
class ZCCRef {
public:
    void Set(Ref<ZoneCharacter> zcc);
    void Reset() { *this = {}; }

    Ref<ZoneCharacter> GetZC() const;
    Ref<ZoneBattleCharacter> GetBattleZC() const;
    bool Is(Ref<ZoneCharacter> zcc) const { return GetZC() == zcc; }

    // Follows a character that is about to get another zone id.
    void onChangeZID(int32_t before, int32_t after);

private:
    mutable Ref<ZoneCharacter> _target;
    int32_t _targetZid = 0;
};

}
