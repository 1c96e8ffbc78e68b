/*
 * Makes the object for a new component singleton, inactive so that the instance can be set before
 * callbacks run, and refuses once the program is quitting.
 */
#include "client/core/Singleton.h"

#include <stdexcept>

#include "engine/base/TypeName.h"

namespace vanta {

Ref<SceneObject> PrepareSingletonObject(const std::type_info& type) {
    if (FrameLoop::IsQuitting()) throw std::logic_error("the program closes, and there is no " + TypeName(type));
    Ref<SceneObject> object = SceneObject::Create("(Singleton)" + TypeName(type));
    object->SetActive(false);
    return object;
}

}
