/*
 * Fills the two kinds of category cards: each stores what it stands for, to be asked for later,
 * and shows a localized name.
 */
#include "client/features/crafting/UICardCraftCategory.h"

#include "client/core/text/Localization.h"
#include "client/data/records/Crafting.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardCraftCategory, "UI/Craft/UICardCraftCategory.prefab");
REGISTER_KIND(UICardCraftCategorySub, "UI/Craft/UICardCraftCategorySub.prefab");

void UICardCraftCategory::SetData(eMainCategoryMenu tag) {
    _tag = tag;
    // The key comes from the enumerator's name, so renaming one needs a matching text.
    ShowName(Localization::Get(Format("Craft_{0}", EnumName(tag))));
}

void UICardCraftCategorySub::SetData(const CraftingCategory& category) {
    _categoryId = category.Id;
    ShowName(Localization::Get(category.AddCategoryName));
}

}
