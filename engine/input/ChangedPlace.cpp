/*
 * Stores on an object the real time from which presses count again, and looks it up from anything
 * within that object.
 */
#include "engine/input/ChangedPlace.h"

#include "engine/base/Clock.h"
#include "engine/input/PointerEvents.h"
#include "engine/object/SceneObject.h"

namespace engine {

void ChangedPlace::Begin(SceneObject& object, double noticeTime) {
    PointerEvents::Instance().CancelClicks(object);
    object.GetOrAdd<ChangedPlace>()->_noticed = Clock::RealTime() + noticeTime;
}

void ChangedPlace::End(const SceneObject& object) {
    // Time 0 has passed already, so the component can stay.
    if (Ref<ChangedPlace> changed = object.Get<ChangedPlace>()) changed->_noticed = 0;
}

bool ChangedPlace::IsNoticed(const SceneObject& object) {
    Ref<ChangedPlace> changed = object.FindAbove<ChangedPlace>();
    return !changed || Clock::RealTime() >= changed->_noticed;
}

}
