/*
 * Registers the class of the popup together with its prefab.
 */
#include "client/features/bmstore/UIPopupBMProductDesc.h"

namespace vanta {

REGISTER_KIND(UIPopupBMProductDesc, "UI/BMStore/UIPopupProductDesc.prefab");

}
