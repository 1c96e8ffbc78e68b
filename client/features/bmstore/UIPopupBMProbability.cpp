/*
 * Ties the popup's class to the prefab it is built from.
 */
#include "client/features/bmstore/UIPopupBMProbability.h"

namespace vanta {

REGISTER_KIND(UIPopupBMProbability, "UI/BMStore/UIPopupBMProbability.prefab");

}
