#pragma once

#include "client/core/Neighbours.h"

// What characters need of classes that do not exist yet, in the manner of core/Neighbours.h. Without providers a
// character is still placed, shown and animated.
namespace vanta {

class ZoneCharacter;

// The plates above a character's head.
class GamePlates : public Neighbour<GamePlates> {
public:
    virtual void SetNameplate(ZoneCharacter&, bool /*show*/) {}
    virtual void SetChatplate(ZoneCharacter&, bool /*show*/) {}
    virtual void OnRespawn(ZoneCharacter&) {}
    virtual void OnDead(ZoneCharacter&) {}
};

}
