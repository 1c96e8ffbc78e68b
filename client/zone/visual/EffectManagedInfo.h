#pragma once

#include "client/Namespace.h"
#include "engine/object/SceneObject.h"

namespace vanta {

// Marks an effect's template as one that EffectManager plays.
class EffectManagedInfo : public Component {};

}
