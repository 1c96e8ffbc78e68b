#pragma once

#include "engine/object/ObjectRun.h"

namespace vanta {

// The pictures of the dungeons, for their window and its list, in their own zones: Art/Icon_RuntimeLoad/dungeon.
void TakeBackdrops(engine::SteppedRun& run);

}
