/*
 * Fills two labels, names and values, from a single lookup of the item's stat group, so that both
 * columns come from the same data.
 */
#include "client/features/crafting/popups/UIPopupCraftInfo.h"

#include "client/data/records/Item.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UIPopupCraftInfo, "UI/Craft/UIPopupCraftInfo.prefab");

void UIPopupCraftInfo::SetData(const ItemData& resultItem) {
    StatColumns stats = UIUtil::GetItemStaticModuleToString(resultItem.StatGroupId);
    SetText("txt_fixname", stats.names);
    SetText("txt_fixvalue", stats.values);
}

}
