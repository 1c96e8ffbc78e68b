/*
 * Labels a category and colours it like an item grade. The category's number is used directly as
 * an item rank, so the two enums have to stay in step.
 */
#include "client/features/collections/UICollectionCategory.h"

#include "client/core/text/Localization.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICollectionCategory, "UI/Collection/UICollectionCategory.prefab");

Color UICollectionCategory::ColorOf(eCategoryType category) {
    return UIUtil::GetItemGradeColor(eItemRank{static_cast<int>(category)});
}

void UICollectionCategory::SetData(eCategoryType categoryTag) {
    _categoryTag = categoryTag;
    // None takes the text key UI_Collection_Menu_Total instead of one made from its own name.
    std::string_view name = categoryTag == eCategoryType::None ? "Total" : EnumName(categoryTag);
    ShowName(Localization::Get(Format("UI_Collection_Menu_{0}", name)));
    Element<Label>("txt_name_select")->SetColor(ColorOf(categoryTag));
}

}
