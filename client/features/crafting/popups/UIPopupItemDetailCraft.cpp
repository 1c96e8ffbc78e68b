/*
 * Lists the recipes that use a given item and lets the player jump from one of them to the
 * crafting screen. SetData goes from the item to its material groups and from each group to its
 * recipes, and the list gives one recipe to each card. A card keeps only the recipe's id, which is
 * all the jump needs. The jump closes the detail windows and may first have to get past an open
 * trade window.
 */
#include "client/features/crafting/popups/UIPopupItemDetailCraft.h"

#include "client/core/item/InstanceItem.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/crafting/LoaderCraftingData.h"
#include "client/data/loaders/crafting/LoaderCraftingMaterial.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/crafting/UIScreenCraft.h"
#include "client/features/hud/menu/HUDMenu.h"
#include "client/features/inventory/detail/UIPopupItemDetail.h"
#include "client/features/trade/UITradeWindow.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/cards/UICardItemSlot.h"

namespace vanta {

REGISTER_KIND(UICardDetailCraft, "UI/Craft/UICardDetailCraft.prefab");
REGISTER_KIND(UIPopupItemDetailCraft, "UI/Craft/UIPopupItemDetailCraft.prefab");

namespace {

using enum UICardItemSlot::Functions;

}

void UICardDetailCraft::Init() {
    Element<UICardItemSlot>("obj_icon")
        ->SetUp(LongPressDetailInfo | SimpleTooltip | StackText | GradeBackground | AttachedOption | Broken);
    SetButtonClickHandler("btn_shortcutscraft", [this] { OnBtnShortcutsCraft(); });
}

void UICardDetailCraft::UpdateItemData(const ListData& data) {
    Object().SetActive(static_cast<bool>(data));
    if (!data) return;
    const CraftingData& recipe = *data.Get<CraftingData>();
    // Cards are reused while scrolling, so the id is replaced together with what is shown.
    _craftingId = recipe.Id;
    auto product = std::make_shared<InstanceItem>(recipe.CraftingItemID, 1);
    UIUtil::ShowItemName(Element<Label>("txt_itemname"), *product);
    Element<UICardItemSlot>("obj_icon")->SetData(std::move(product));
}

void UICardDetailCraft::OnBtnShortcutsCraft() {
    // While crafting is locked, the tap ends here and all windows stay open.
    if (!HUDMenu::CheckUnlocked(eMenuType::Crafting)) return;
    UIManager& windows = UIManager::Instance();
    // Captures a copy of the id instead of the card, because it runs after the popup that holds
    // the card has been closed.
    auto open = [id = _craftingId] {
        UIManager::Instance().ShowUI<UIScreenCraft>([id](UIScreenCraft& screen) { screen.ShowLinkCraft(id); });
    };
    // Looked up before the popups are closed, as the last step depends on it.
    Ref<UITradeWindow> exchange = windows.GetActiveUI<UITradeWindow>();
    windows.CloseUI<UIPopupItemDetail>();
    // This card goes with it.
    windows.CloseUI<UIPopupItemDetailCraft>();
    // Without a trade window the crafting screen opens at once. Otherwise the trade window is
    // asked and given the same function, and the screen is opened from here only if it answers
    // true.
    if (!exchange || exchange->OnCheckCloseWindowTrade(open)) open();
}

void UIPopupItemDetailCraft::Init() {
    Element<UICardItemSlot>("obj_materialicon")
        ->SetUp(LongPressDetailInfo | SimpleTooltip | StackText | GradeBackground);
    SetCloseButton("btn_close");
    SetCloseButton("btn_bg");
    _list = Element<ReusableScrollRect>("obj_nestedScrollView");
    _list->LoadBaseItem<UICardDetailCraft>();
}

void UIPopupItemDetailCraft::SetData(const InventoryManager::ItemPtr& item) {
    // Its details are those of any such item: the player has just come from those of this one.
    auto material = std::make_shared<InstanceItem>(item->itemId, item->count);
    UIUtil::ShowItemName(Element<Label>("txt_materialname"), *material);
    Element<UICardItemSlot>("obj_materialicon")->SetData(std::move(material));
    RowList<CraftingData> recipes;
    // Recipes name a group of materials instead of the item, so the search takes two steps.
    for (int group : DataManager::Get<LoaderCraftingMaterial>().GetCraftingMaterialList(item->itemId)) {
        for (Row<CraftingData> recipe : DataManager::Get<LoaderCraftingData>().GetCraftMaterialList(group)) {
            // A recipe whose product has no item data is left out, since its card could not show a
            // name or an icon.
            if (DataManager::Get<LoaderItemData>().GetItemData(recipe->CraftingItemID)) recipes.push_back(recipe);
        }
    }
    _list->SetData(recipes);
    // Tells the player that no recipe was found, including when all were left out above.
    SetActive("txt_empty", recipes.empty());
    _list->MoveToScroll(0);
}

}
