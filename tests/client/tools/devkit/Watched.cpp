/*
 * Registers the two component classes of the header as kinds.
 */
#include "tests/client/tools/devkit/Watched.h"

namespace vanta {

REGISTER_KIND(Vehicle);
REGISTER_KIND(Coach);

}
