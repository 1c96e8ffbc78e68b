/*
 * Sets up the item list for the enchant window: which functions its slots have, and a centered
 * detail popup without the enchant and lock functions.
 */
#include "client/features/enchant/EnchantScrollView.h"

namespace vanta {

REGISTER_KIND(EnchantScrollView);

EnchantScrollView::EnchantScrollView()
    : ItemScrollView(
          ENCHANT_ITEMSLOT_FUNCTION,
          {.posType = ItemDetailRequest::PosType::Center,
           .functions = ItemDetailRequest::All & ~(ItemDetailRequest::Enchantable | ItemDetailRequest::Lockable),
           .isDisabledButton = true}) {}

}
