/*
 * Looks up the object's Rectangle on each call, relying on its presence.
 */
#include "engine/ui/ElementPart.h"

#include "engine/object/SceneObject.h"

namespace engine {

Rectangle& ElementPart::Element() const {
    return *Object().Get<Rectangle>();
}

}
