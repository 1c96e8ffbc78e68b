/*
 * Registers the component kind for pets, whose methods are in the header.
 */
#include "client/zone/visual/PetModel.h"

namespace vanta {

REGISTER_KIND(PetModel);

}
