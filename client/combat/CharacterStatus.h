#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "client/data/Row.h"
#include "client/protocol/enums/Stat.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

struct CharacterBase;

// A character's health, and the speeds that the servers send for it.
class CharacterStatus {
public:
    Event<const CharacterStatus&> OnPCStatEvent;
    bool IsSilence = false;

    // For a new character: also removes the listeners.
    void Reset(Row<CharacterBase> data);
    void Notify() const { OnPCStatEvent(*this); }

    // The setters raise no event.
    int32_t HP() const { return _hp; }
    int32_t MP() const { return _mp; }
    void SetHP(int32_t hp) { _hp = hp; }
    void SetMP(int32_t mp) { _mp = mp; }

    // Percentages are fractions: 0.2 is 20%. Only they can be forced.
    float GetStatValue(eStatType stat) const;
    void SetForceValue(eStatType stat, float value);
    float GetMoveSpeed() const;

private:
    Row<CharacterBase> _data;
    int32_t _hp = 0;
    int32_t _mp = 0;
    OrderedMap<eStatType, float> _statPerValueDic;
};

}
