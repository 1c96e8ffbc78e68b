/*
 * Lists the items that can stand in for one material and passes the player's pick, or the recipe
 * for making one, to the owner. SetData collects the valid choices and hands the card list a
 * callback that fills each card and connects its buttons. Either button closes the popup. The
 * owner sets onSelect and onLink before a card can be tapped.
 */
#include "client/features/crafting/popups/UIPopupItemChange.h"

#include "client/core/item/InstanceItem.h"
#include "client/data/DataManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/cards/UICardItemSlot.h"

namespace vanta {

REGISTER_KIND(UICardItemChange, "UI/Craft/UICardItemChange.prefab");
REGISTER_KIND(UIPopupItemChange, "UI/Craft/UIPopupItemChange.prefab");

void UICardItemChange::Init() {
    using enum UICardItemSlot::Functions;
    Ref<UICardItemSlot> icon = Element<UICardItemSlot>("obj_icon");
    icon->SetUp(LongPressDetailInfo | SimpleTooltip | StackText | GradeBackground | EnchantLevel);
    SetButtonClickHandler("btn_changeitem", [this] { onSelect(); });
    SetButtonClickHandler("btn_quicklink", [this] { onLink(_changeMaterialLinkCraftingDataId); });
}

void UICardItemChange::SetData(const CraftMaterial& material, const CraftStock& stock, int crafts, bool isSelected) {
    int64_t needed = material.CountFor(crafts);
    CraftStock::Amount held = material.Held(stock);
    auto item = std::make_shared<InstanceItem>(material.ItemId(), needed, material.EnchantLevel());
    UIUtil::ShowItemName(Element<Label>("txt_itemname"), *item);
    SetText("txt_itemcount", HeldText(held, needed));
    Element<UICardItemSlot>("obj_icon")->SetData(std::move(item));
    _changeMaterialLinkCraftingDataId = material.Items().recipeId;
    SetActive("obj_selecteditem", isSelected);
    SetActive("btn_changeitem", !isSelected);
    // The link is offered only for an item that is not selected, is short and has a recipe. With 4
    // held of 10 needed it shows, with 10 of 10 it does not.
    SetActive("btn_quicklink", !isSelected && held.Total() < needed && _changeMaterialLinkCraftingDataId > 0);
}

void UIPopupItemChange::Init() {
    SetCloseButton("btn_closepopup");
    SetCloseButton("btn_bg");
    SetCloseButton("btn_no");
    _cards.emplace(Element("obj_itemchangelistcontent"));
}

void UIPopupItemChange::SetData(const CraftMaterial& material, const CraftStock& stock, int crafts) {
    std::vector<CraftMaterial> choices;
    // A material line has choices 0 to 3, and those without an item are left out. A position in
    // the list can thus differ from the choice: if only 0 and 2 are filled, card 1 holds choice 2.
    // That is why the selected card is found by choice, not by index.
    for (int choice = 0; choice < 4; ++choice) {
        CraftMaterial each{material.line, choice};
        if (each.ItemId() > 0) choices.push_back(each);
    }
    // The choices and the stock are copied, since the callback is kept for as long as the card
    // list may use it.
    _cards->OnReloaded = [this, choices, stock, crafts, chosen = material.choice](int index, UICardItemChange& card) {
        const CraftMaterial& each = choices[index];
        card.SetData(each, stock, crafts, each.choice == chosen);
        card.onSelect = [this, each] {
            onSelect(each);
            Close();
        };
        card.onLink = [this](int recipeId) {
            // The callback is copied before Close, so that the call after it does not depend on
            // the popup still existing.
            auto link = onLink;
            Close();
            link(recipeId);
        };
    };
    _cards->Reload(static_cast<int>(choices.size()));
}

}
