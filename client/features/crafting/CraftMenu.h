#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "client/features/crafting/CraftingState.h"
#include "client/features/crafting/UICardCraftCategory.h"
#include "client/features/crafting/UICardCraftItemList.h"
#include "client/protocol/enums/Character.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/CachedCards.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "client/ui/widgets/ClassDropdown.h"

namespace vanta {

struct ItemData;

// The recipes of a tab: its menus, for some of them a list of categories, and the recipes of one category. What can be
// made now comes first.
class CraftMenu : public UICard {
public:
    // The player has chosen it, or it is the first of a list that has opened. Null if that has none.
    std::function<void(Row<CraftingData>)> onChoose;

    void SetState(CraftingState& state) { _state = &state; }

    // Opens a tab at its first menu; that of weapons at those of the player's class.
    void CreateMainCategory(eCraftingCategory tab);
    // Opens the category of a recipe that has been chosen elsewhere, and marks it there.
    void ShowRecipe(const CraftingData& recipe, const CraftingCategory& category);
    // What the player has, or the bookmarks, may have changed.
    void Refresh() override;

    // For the tutorial. Null if there is none.
    Ref<UICardCraftCategory> GetMenuCard(eMainCategoryMenu tag) const;
    // Scrolls to the recipe of that item.
    Ref<UICardCraftItemList> GetTargetCard(const ItemData& item);

protected:
    void Init() override;

private:
    using Recipes = std::vector<InstanceCraftingData>;

    void OpenTab(eCraftingCategory tab, eCharacterClass filter);
    void OnMainCategory(eMainCategoryMenu tag);
    void OpenMenu(eMainCategoryMenu tag);
    void OnSubCategory(int categoryId);
    void ShowSubCategories(bool isShown);
    void MarkCategories();
    // Lists a category, and chooses its first recipe for the class.
    void OpenCategory(int categoryId);
    void ListRecipes();
    Recipes SetSortCraftItemList() const;
    int IndexOf(int recipeId) const;
    void Choose(Row<CraftingData> recipe);
    void MarkRecipe(int recipeId);

    CraftingState* _state = nullptr;
    eCraftingCategory _tab{};
    eMainCategoryMenu _currMainCategory{};
    int _currentExpandCategory = 0;
    // None for all classes.
    eCharacterClass _currentFilterId{};
    int _recipeId = 0;

    std::optional<CachedCards<UICardCraftCategory>> _uiMainCategory;
    std::optional<CachedCards<UICardCraftCategorySub>> _uiExpandCategory;
    std::optional<ClassDropdown> _classFilter;
    Ref<ReusableScrollRect> _list;
    Recipes _instanceCraftDataList;
};

}
