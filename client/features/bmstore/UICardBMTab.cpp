/*
 * Ties both kinds of tab to their prefabs.
 */
#include "client/features/bmstore/UICardBMTab.h"

namespace vanta {

REGISTER_KIND(UICardBMCategory, "UI/BMStore/UICardBMCategory.prefab");
REGISTER_KIND(UICardBMSubCategory, "UI/BMStore/UICardBMSubCategory.prefab");

}
