#pragma once

#include "client/combat/action/ActionData.h"
#include "client/data/records/Character.h"

namespace vanta::demo {

// What a kind of character can do. It is loaded once for the process. Null if it has no script, or a corrupt one, which
// is logged.
const ActionData* ScriptOf(const CharacterBase& body);

}
