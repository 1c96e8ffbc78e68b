/*
 * Fills the cards of the menu from which a board is chosen, one kind for a group of classes and
 * one for a single class. Each card keeps the value it was given, so that its owner can ask it
 * later which choice it stands for.
 */
#include "client/features/rankings/UICardRankMenu.h"

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderClassData.h"
#include "client/data/loaders/character/LoaderUseClassData.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(UICardRankMenu, "UI/Ranking/UICardRankMenu.prefab");
REGISTER_KIND(UICardRankMenuSub, "UI/Ranking/UICardRankMenuSub.prefab");

void UICardRankMenu::SetData(eClassGroup group, std::string_view name) {
    _group = group;
    ShowName(name);
    // A group has no icon of its own here; it borrows that of its advanced class.
    eCharacterClass advanced = DataManager::Get<LoaderUseClassData>().GetAdvancedClass(group);
    Element<DynamicIcon>("img_class")->ShowIcon(UIUtil::GetClassFillterIconId(advanced));
}

void UICardRankMenuSub::SetData(eCharacterClass characterClass) {
    _class = characterClass;
    const std::vector<int>& baseClasses = DataManager::Get<LoaderClassData>().GetBaseClassIdList();
    bool isBase = Contains(baseClasses, static_cast<int>(characterClass));
    // Only the label differs: Class() still returns the base class.
    ShowName(isBase ? Localization::Get("UI_Rank_Total") : UIUtil::GetClassName(characterClass));
}

}
