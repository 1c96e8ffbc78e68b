/*
 * Shows the first of the given recipes in full, with its product and costs, and hands the rest to
 * a list of cards. Show stores the recipes before anything is drawn, because the cards and the
 * clicks read them by position later. The owner has to set both callbacks before they are needed,
 * as they are called without a check.
 */
#include "client/features/crafting/CraftSuggestions.h"

#include <algorithm>

#include "client/core/item/InstanceItem.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/crafting/LoaderCraftingMaterial.h"
#include "client/ui/ClientConst.h"
#include "client/ui/UIExtension.h"
#include "client/ui/UIUtil.h"
#include "client/ui/cards/UICardItemSlot.h"

namespace vanta {

REGISTER_KIND(CraftSuggestions);

void CraftSuggestions::Init() {
    using enum UICardItemSlot::Functions;
    Ref<UICardItemSlot> icon = Element<UICardItemSlot>("obj_itemicon");
    icon->SetUp(Usable | LongPressDetailInfo | StackText | GradeBackground);
    icon->OverrideUseFunction([this](const auto&) { OpenFirst(); }, {});
    _materials.emplace(Element("obj_materials"));
    SetButtonClickHandler("btn_item", [this] { OpenFirst(); });
    _others.emplace(Element("obj_others"));
    _others->OnReloaded = [this](int index, UICardCraftItemList& card) {
        // Comes before SetData, which calls the card's onUpdated; a handler set afterwards would
        // miss that call.
        setUp(card);
        // The first recipe has its own place above, so card 0 shows recipe 1.
        card.SetData(_recipes[index + 1]);
    };
}

void CraftSuggestions::Show(Recipes recipes) {
    _recipes = std::move(recipes);
    SetActive("obj_first", !_recipes.empty());
    SetActive("obj_empty", _recipes.empty());
    if (!_recipes.empty()) ShowFirst();
    // The size is cast before subtracting, as an unsigned 0 - 1 would wrap around. An empty list
    // gives -1, raised to 0.
    _others->Reload(std::max(static_cast<int>(_recipes.size()) - 1, 0));
    UIExtension::MoveToTop(Element<ScrollView>("scroll_others"));
}

// Lets each card run its own handler instead of filling the list again. Each card needs an
// onUpdated by then.
void CraftSuggestions::ShowMarks() {
    for (const Ref<UICardCraftItemList>& card : _others->Cards()) card->onUpdated(*card);
}

// Needs at least one recipe, since front() of an empty vector is undefined.
void CraftSuggestions::OpenFirst() {
    onClick(_recipes.front().craftingData->Id);
}

void CraftSuggestions::ShowFirst() {
    const CraftingData& recipe = *_recipes.front().craftingData;
    SetActive("obj_disabled", !_recipes.front().isCrafting);
    auto product = std::make_shared<InstanceItem>(recipe.CraftingItemID, 1);
    UIUtil::ShowItemName(Element<Label>("txt_itemname"), *product);
    Element<UICardItemSlot>("obj_itemicon")->SetData(std::move(product));
    ItemUtil::Items costs;
    for (Row<CraftingMaterial> line :
         DataManager::Get<LoaderCraftingMaterial>().GetMaterialItemList(recipe.MaterialGroupId)) {
        int itemId = LoaderCraftingMaterial::PairsOf(*line).front().ItemId();
        costs.push_back(std::make_shared<InstanceItem>(itemId, line->MaterialIdCount, line->EnchantValue));
    }
    // Gold is added as an item like the others, so the same row shows it, after the materials.
    costs.push_back(std::make_shared<InstanceItem>(ClientConst::GOLD_ITEMID, recipe.CraftingNeedGold));
    _materials->Show(std::move(costs));
}

}
