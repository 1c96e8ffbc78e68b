/*
 * Leads from a tab through a menu and a category to a list of recipes, and reports the chosen
 * recipe through onChoose. Each step stores its choice in a member and then calls the next:
 * OpenMenu sets the menu, OpenCategory the category, and ListRecipes builds the list from the
 * category and the class filter. ShowRecipe takes a shorter way for a recipe chosen elsewhere and
 * only marks it. SetState has to come before a list is built, as its entries come from the state.
 */
#include "client/features/crafting/CraftMenu.h"

#include <algorithm>

#include "client/core/Neighbours.h"
#include "client/core/sound/SoundManager.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderUseClassData.h"
#include "client/data/loaders/crafting/LoaderCraftingCategory.h"
#include "client/data/loaders/crafting/LoaderCraftingData.h"
#include "client/data/records/Item.h"
#include "client/features/crafting/CraftUtil.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(CraftMenu);

namespace {

constexpr int ChoiceSound = 100003;

const LoaderCraftingCategory& Categories() {
    return DataManager::Get<LoaderCraftingCategory>();
}

// Of the tab for weapons: the menu with those of the player's class.
eMainCategoryMenu OwnWeapons() {
    eClassGroup own = DataManager::Get<LoaderUseClassData>().GetClassGroup(GamePlayer::Get().CharacterClass());
    RowList<CraftingCategory> weapons = Categories().GetMainCategoryInfo(eCraftingCategory::Weapon);
    auto* found = FindBy(weapons, static_cast<int>(own), &CraftingCategory::UseClassId);
    // If no menu belongs to the class group, the first weapon menu is taken.
    return CellOf(found ? *found : RowAt(weapons, 0), &CraftingCategory::MainCategoryMenu);
}

// There is a menu for the weapons of each class.
eCharacterClass UsualFilter(eCraftingCategory tab) {
    return tab == eCraftingCategory::Weapon ? eCharacterClass::None : GamePlayer::Get().CharacterClass();
}

bool Admits(eCharacterClass filter, const CraftingData& recipe) {
    // None lets a recipe through without asking the class table.
    return filter == eCharacterClass::None ||
           DataManager::Get<LoaderUseClassData>().IsEnableUse(recipe.UseClassId, filter);
}

}

void CraftMenu::Init() {
    _uiMainCategory.emplace(Element("obj_categorycontent"));
    _uiExpandCategory.emplace(Element("obj_expandcategorylistcontent"));
    // Opening the current category again lists it with the new filter and chooses a recipe from
    // that list, since the old choice may be filtered out.
    _classFilter.emplace(Element<Dropdown>("btn_classfilter"), [this](eCharacterClass filter) {
        SoundManager::PlaySound(ChoiceSound);
        _currentFilterId = filter;
        OpenCategory(_currentExpandCategory);
    });
    SetButtonClickHandler("btn_expandcategoryclose", [this] { ShowSubCategories(false); });
    _list = Element<ReusableScrollRect>("obj_listmenu");
    _list->LoadBaseItem<UICardCraftItemList>([this](UICardCraftItemList& card) {
        card.onClick = [this](const CraftingData& recipe) { Choose(&recipe); };
        card.onBookmark = [this, &card](const CraftingData& recipe, bool isMarked) {
            if (!_state->bookmarks.Set(recipe.Id, isMarked)) card.ShowBookmark(false);
        };
        // A card can come to show another recipe, so both marks are set again from the recipe that
        // it holds now.
        card.onUpdated = [this](UICardCraftItemList& shown) {
            shown.ShowSelect(shown.Recipe().Id == _recipeId);
            shown.ShowBookmark(_state->bookmarks.Has(shown.Recipe().Id));
        };
    });
}

void CraftMenu::CreateMainCategory(eCraftingCategory tab) {
    // The tab and the filter have to be set first, because OpenMenu and the list read them.
    OpenTab(tab, UsualFilter(tab));
    std::vector<eMainCategoryMenu> tags = Categories().GetMainCategoryTags(tab);
    if (!tags.empty()) OpenMenu(tab == eCraftingCategory::Weapon ? OwnWeapons() : tags.front());
    // OpenMenu unfolds the categories, but a newly opened tab starts with them folded.
    ShowSubCategories(false);
}

void CraftMenu::ShowRecipe(const CraftingData& recipe, const CraftingCategory& category) {
    eCraftingCategory tab = category.CraftingTopCategory;
    // Within the same tab the player's filter is kept; another tab starts with its usual one. If
    // the recipe would be hidden by it, the filter falls back to all classes.
    eCharacterClass filter = tab == _tab ? _currentFilterId : UsualFilter(tab);
    if (!Admits(filter, recipe)) filter = eCharacterClass::None;
    if (tab != _tab || filter != _currentFilterId) OpenTab(tab, filter);
    // The members are set directly, because OpenMenu would choose a recipe of its own and report
    // it through onChoose.
    _currMainCategory = category.MainCategoryMenu;
    _currentExpandCategory = category.Id;
    ShowSubCategories(false);
    MarkCategories();
    // The list has to be built before the recipe's place in it can be found.
    ListRecipes();
    MarkRecipe(recipe.Id);
    _list->MoveToScroll(IndexOf(recipe.Id));
}

void CraftMenu::Refresh() {
    // The chosen recipe stays as it is, and onChoose is not called.
    ListRecipes();
}

Ref<UICardCraftCategory> CraftMenu::GetMenuCard(eMainCategoryMenu tag) const {
    for (const Ref<UICardCraftCategory>& card : _uiMainCategory->Cards()) {
        if (card->Tag() == tag) return card;
    }
    return {};
}

Ref<UICardCraftItemList> CraftMenu::GetTargetCard(const ItemData& item) {
    // If several recipes make the item, the first in the list's present order is taken.
    auto found = std::ranges::find(_instanceCraftDataList, item.ItemId, [](const InstanceCraftingData& entry) {
        return entry.craftingData->CraftingItemID;
    });
    if (found == _instanceCraftDataList.end()) return {};
    int index = static_cast<int>(found - _instanceCraftDataList.begin());
    _list->MoveToScroll(index);
    // The slot is asked for after scrolling to it, and can still be null.
    Ref<Rectangle> slot = _list->GetSlot(index);
    return slot ? slot->Object().Get<UICardCraftItemList>() : nullptr;
}

void CraftMenu::OpenTab(eCraftingCategory tab, eCharacterClass filter) {
    _tab = tab;
    _currentFilterId = filter;
    _classFilter->Choose(filter);
    SetActive("btn_classfilter", tab != eCraftingCategory::Weapon);
    std::vector<eMainCategoryMenu> tags = Categories().GetMainCategoryTags(tab);
    // The tags are copied into the handler, which may run after this method has returned.
    _uiMainCategory->OnReloaded = [this, tags](int index, UICardCraftCategory& card) {
        card.SetData(tags[index]);
        card.onClick = UIBaseFunction::OncePerDoubleTap([this, tag = tags[index]] { OnMainCategory(tag); });
    };
    // The marks go through the cards, so they are set once these are there.
    _uiMainCategory->OnCompleted = [this] { MarkCategories(); };
    _uiMainCategory->Reload(static_cast<int>(tags.size()));
}

void CraftMenu::OnMainCategory(eMainCategoryMenu tag) {
    // A tap on another menu opens it; a tap on the current one folds or unfolds its categories.
    if (tag != _currMainCategory) return OpenMenu(tag);
    ShowSubCategories(!Element("obj_expandcategory")->IsActiveSelf());
}

void CraftMenu::OpenMenu(eMainCategoryMenu tag) {
    // Set before the calls below, which mark and list by the current menu.
    _currMainCategory = tag;
    RowList<CraftingCategory> categories = Categories().GetCraftingCategoryList(_tab, tag);
    OpenCategory(CellOf(RowAt(categories, 0), &CraftingCategory::Id));
    ShowSubCategories(true);
}

void CraftMenu::OnSubCategory(int categoryId) {
    ShowSubCategories(false);
    // A tap on the category that is already open just folds the list, so the chosen recipe is
    // kept.
    if (categoryId != _currentExpandCategory) OpenCategory(categoryId);
}

void CraftMenu::ShowSubCategories(bool isShown) {
    RowList<CraftingCategory> categories = Categories().GetCraftingCategoryList(_tab, _currMainCategory);
    // Categories without AddCategory get no card here. A menu that has no others shows no list to
    // unfold, though OpenMenu still opens its first category.
    std::erase_if(categories, [](Row<CraftingCategory> category) { return !category->AddCategory; });
    SetActive("obj_expandcategory", isShown && !categories.empty());
    SetActive("btn_expandcategoryclose", isShown && !categories.empty());
    if (!isShown) return;
    _uiExpandCategory->OnReloaded = [this, categories](int index, UICardCraftCategorySub& card) {
        card.SetData(*categories[index]);
        card.onClick = [this, id = categories[index]->Id] { OnSubCategory(id); };
    };
    _uiExpandCategory->OnCompleted = [this] { MarkCategories(); };
    _uiExpandCategory->Reload(static_cast<int>(categories.size()));
}

void CraftMenu::MarkCategories() {
    for (const Ref<UICardCraftCategory>& card : _uiMainCategory->Cards()) {
        card->SetSelect(card->Tag() == _currMainCategory);
    }
    for (const Ref<UICardCraftCategorySub>& card : _uiExpandCategory->Cards()) {
        card->SetSelect(card->CategoryId() == _currentExpandCategory);
    }
}

void CraftMenu::OpenCategory(int categoryId) {
    _currentExpandCategory = categoryId;
    MarkCategories();
    ListRecipes();
    _list->MoveToScroll(0);
    // The table's first recipe may be missing from the list, for example because it is not open
    // yet. Then the first listed one is chosen, or null if the list is empty.
    Row<CraftingData> first =
        DataManager::Get<LoaderCraftingData>().FindCategoryFirstItem(categoryId, _currentFilterId);
    bool isListed = first && IndexOf(first->Id) >= 0;
    if (!isListed) first = _instanceCraftDataList.empty() ? nullptr : _instanceCraftDataList.front().craftingData;
    Choose(first);
}

void CraftMenu::ListRecipes() {
    _instanceCraftDataList = SetSortCraftItemList();
    _list->SetData(_instanceCraftDataList);
    SetActive("obj_craftlistmsg", _instanceCraftDataList.empty());
}

CraftMenu::Recipes CraftMenu::SetSortCraftItemList() const {
    Recipes recipes;
    for (Row<CraftingData> recipe :
         DataManager::Get<LoaderCraftingData>().GetCategoryCraftingItemList(_currentExpandCategory)) {
        if (Admits(_currentFilterId, *recipe) && CraftUtil::IsOpen(*recipe)) recipes.push_back(_state->EntryOf(recipe));
    }
    std::ranges::stable_sort(recipes, {}, [](const InstanceCraftingData& entry) {
        // False sorts before true, so what can be made now comes first, and within both groups the
        // lower Id. If 9 can be made but 3 and 7 cannot, the order is 9, 3, 7.
        return std::pair(!entry.isCrafting, entry.craftingData->Id);
    });
    return recipes;
}

int CraftMenu::IndexOf(int recipeId) const {
    auto found = std::ranges::find(_instanceCraftDataList, recipeId,
                                   [](const InstanceCraftingData& entry) { return entry.craftingData->Id; });
    // Gives -1 for a recipe that is not listed; OpenCategory relies on this.
    return found != _instanceCraftDataList.end() ? static_cast<int>(found - _instanceCraftDataList.begin()) : -1;
}

// Marks the recipe and reports it, whereas MarkRecipe alone leaves the listener out.
void CraftMenu::Choose(Row<CraftingData> recipe) {
    MarkRecipe(CellOf(recipe, &CraftingData::Id));
    onChoose(recipe);
}

void CraftMenu::MarkRecipe(int recipeId) {
    _recipeId = recipeId;
    for (const auto& card : _list->reusableContent().GetSlotObjectList<UICardCraftItemList>()) {
        // Inactive slots are passed over; onUpdated sets their mark by _recipeId when they show a
        // recipe.
        if (card->Object().IsActiveSelf()) card->ShowSelect(card->Recipe().Id == recipeId);
    }
}

}
