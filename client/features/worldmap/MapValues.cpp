/*
 * Registers the three components that map assets carry as values.
 */
#include "client/features/worldmap/MapValues.h"

namespace vanta {

REGISTER_KIND(ZoneMapPositionValue);
REGISTER_KIND(WorldMapPositionValue);
REGISTER_KIND(WorldMapArea);

}
