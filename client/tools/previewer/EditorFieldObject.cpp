/*
 * Registers EditorFieldObject as a component kind with the engine.
 */
#include "client/tools/previewer/EditorFieldObject.h"

#include "engine/object/ComponentKind.h"

namespace vanta {

REGISTER_KIND(EditorFieldObject);

}
