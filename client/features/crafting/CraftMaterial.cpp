/*
 * Tells whether a material can be traded, and writes what is held against what is needed.
 */
#include "client/features/crafting/CraftMaterial.h"

#include "client/core/item/InstanceItem.h"
#include "client/core/text/Localization.h"
#include "engine/base/Format.h"

namespace vanta {

bool CraftMaterial::IsTradable() const {
    return InstanceItem(ItemId(), 1).IsTradableItem();
}

std::string_view HeldColor(bool isEnough) {
    return isEnough ? "#9CB753FF" : "#CC4024FF";
}

// The colour goes by the total held, and holding exactly the needed number counts as enough.
std::string HeldText(CraftStock::Amount held, int64_t needed) {
    return Format("<color={0}>{1}{2}</color> / {3}", HeldColor(held.Total() >= needed), held.bag,
                  Localization::Format("UI_Creafting_storage_Count", held.warehouse), needed);
}

}
