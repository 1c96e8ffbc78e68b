/*
 * Fills three lists of recipe cards from the shared crafting state: the bookmarks and two columns
 * of suggestions. For the suggestions it goes through the equipment slots, takes a category and a
 * rank from what is worn, and asks the recipe table twice per slot. The cards of the lists share
 * one setup, so a click or a bookmark works the same in each. SetState has to come before
 * SetMainPage, as the lists read the state.
 */
#include "client/features/crafting/CraftMainPage.h"

#include "client/core/Neighbours.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/crafting/LoaderCraftingCategory.h"
#include "client/data/loaders/crafting/LoaderCraftingData.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/inventory/InventoryManager.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(CraftMainPage);

namespace {

// The category whose recipes suit an equipment slot, and the rank of what is worn there.
struct SlotCategory {
    int id = 0;
    eItemRank rank = eItemRank::Normal;
};

// A worn item gives the category by its type, together with its own rank. For an empty slot the
// category comes from the slot itself, and the rank stays Normal.
SlotCategory CategoryOf(eEquipSlotType slot, const InventoryManager::Items& worn) {
    auto* item = FindIf(worn, [slot](const InventoryManager::ItemPtr& each) {
        return CellOf(each->itemData(), &ItemData::EquipSlotType) == slot;
    });
    if (!item) return {DataManager::Get<LoaderCraftingCategory>().FindCraftingCategoryId(slot)};
    const ItemData& row = *(*item)->itemData();
    return {DataManager::Get<LoaderCraftingData>().GetCraftingCategoryIdToItemType(row.ItemType), row.ItemRank};
}

}

void CraftMainPage::Init() {
    _bookmarks.emplace(Element("obj_bookmarkcontent"));
    // The index is turned round: with three ids, card 0 shows ids[2] and card 2 shows ids[0].
    _bookmarks->OnReloaded = [this](int index, UICardCraftItemList& card) {
        const std::vector<int>& ids = _state->bookmarks.Ids();
        SetUpCard(card);
        // The newest first.
        card.SetData(
            _state->EntryOf(DataManager::Get<LoaderCraftingData>().GetCraftingData(ids[ids.size() - 1 - index])));
    };
    _best = Element<CraftSuggestions>("obj_best");
    _recommended = Element<CraftSuggestions>("obj_recommended");
    for (const Ref<CraftSuggestions>& column : {_best, _recommended}) {
        // The page's onClick is looked up at the click, so it may be set after Init.
        column->onClick = [this](int recipeId) { onClick(recipeId); };
        column->setUp = [this](UICardCraftItemList& card) { SetUpCard(card); };
    }
}

void CraftMainPage::SetMainPage() {
    CreateBookmarkList();
    ShowSuggestions();
}

void CraftMainPage::CreateBookmarkList() {
    SetActive("obj_bookmarkitemempty", _state->bookmarks.Ids().empty());
    _bookmarks->Reload(static_cast<int>(_state->bookmarks.Ids().size()));
}

void CraftMainPage::ShowSuggestions() {
    const auto& recipes = DataManager::Get<LoaderCraftingData>();
    InventoryManager::Items worn = InventoryManager::Instance().GetAllEquipedItem(false);
    eCharacterClass own = GamePlayer::Get().CharacterClass();
    CraftSuggestions::Recipes best;
    CraftSuggestions::Recipes recommended;
    auto add = [this](CraftSuggestions::Recipes& list, const CraftingData& recipe) {
        // A result with Id 0 is left out, so a slot can add to both lists, to one or to neither.
        if (recipe.Id != 0) list.push_back(_state->EntryOf(&recipe));
    };
    for (eEquipSlotType slot : EnumValues<eEquipSlotType>()) {
        // None keeps the default id of 0 and is skipped below, like a slot without a category.
        SlotCategory category = slot != eEquipSlotType::None ? CategoryOf(slot, worn) : SlotCategory();
        if (category.id < 1) continue;
        add(best, recipes.FindCraftingItem(category.id, category.rank, true, own));
        add(recommended, recipes.FindCraftingItem(category.id, category.rank, false, own));
    }
    _best->Show(std::move(best));
    _recommended->Show(std::move(recommended));
}

void CraftMainPage::SetUpCard(UICardCraftItemList& card) {
    card.ShowSelect(false);
    card.onClick = [this](const CraftingData& recipe) { onClick(recipe.Id); };
    card.onUpdated = [this](UICardCraftItemList& shown) {
        shown.ShowBookmark(_state->bookmarks.Has(shown.Recipe().Id));
    };
    // If the bookmark is refused, the mark on the card is taken back. Otherwise the bookmark list
    // is built anew, and both columns renew their marks because the same recipe may be shown there
    // too.
    card.onBookmark = [this, &card](const CraftingData& recipe, bool isMarked) {
        if (!_state->bookmarks.Set(recipe.Id, isMarked)) return card.ShowBookmark(false);
        CreateBookmarkList();
        _best->ShowMarks();
        _recommended->ShowMarks();
    };
}

}
