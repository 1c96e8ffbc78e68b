/*
 * Ties the dot's card to its prefab; it needs no more.
 */
#include "client/features/bmstore/UICardBMFavoriteIndicator.h"

namespace vanta {

REGISTER_KIND(UICardBMFavoriteIndicator, "UI/BMStore/UICardBMFavoriteIndicator.prefab");

}
