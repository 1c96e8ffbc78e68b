/*
 * Registers the cloud and fog parameters as kinds of component.
 */
#include "client/zone/streaming/CineParam.h"

namespace vanta {

REGISTER_KIND(CineParam_Cloud);
REGISTER_KIND(CineParam_Fog);

}
