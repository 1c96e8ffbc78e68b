#pragma once

#include "engine/object/ObjectRun.h"

namespace vanta {

// What stands behind the pages of events, and the banners of the attendance: Art/Icon_RuntimeLoad/Event.
void TakeEventPictures(engine::SteppedRun& run);

}
