/*
 * Shows one material or the gold cost on a card, with what is held against what is needed, and
 * runs a group of buttons that closes itself. SetData and SetGold are alternative ways to fill it,
 * and only SetData stores the material that the buttons read when they are tapped. The owner has
 * to set the callbacks before the player can tap, since they are called without a check.
 */
#include "client/features/crafting/UICardCraftMaterial.h"

#include "client/core/CurrencyHelper.h"
#include "client/core/item/InstanceItem.h"
#include "client/ui/ClientConst.h"
#include "client/ui/UIUtil.h"
#include "client/ui/cards/UICardItemSlot.h"

namespace vanta {

REGISTER_KIND(UICardCraftMaterial, "UI/Craft/UICardCraftMaterial.prefab");

namespace {

constexpr float CLOSE_DELAYTIME = 3;

}

void UICardCraftMaterial::Init() {
    using enum UICardItemSlot::Functions;
    Ref<UICardItemSlot> icon = Element<UICardItemSlot>("obj_icon");
    icon->SetUp(LongPressDetailInfo | SimpleTooltip | StackText | GradeBackground | EnchantLevel);
    SetButtonClickHandler("btn_showbuttongroup", [this] { OnBtnButtonGroup(); });
    OnButton("btn_linkcraftingitem", [this] { onLink(_material.Items().recipeId); });
    OnButton("btn_itemchange", [this] { onChange(_material); });
    OnButton("btn_exchange", [this] { onExchange(_material.ItemId()); });
    CloseButtonGroup();
}

void UICardCraftMaterial::SetData(const CraftMaterial& material, const CraftStock& stock, int crafts) {
    _material = material;
    LoaderCraftingMaterial::Pair items = material.Items();
    // The second item takes precedence unless its id is 0: with first 500 and second 0 the card
    // shows 500, with second 501 it shows 501.
    ShowItem(items.second != 0 ? items.second : items.first, material.CountFor(crafts), material.EnchantLevel());
    SetText("txt_count", HeldText(material.Held(stock), material.CountFor(crafts)));
    SetActive("btn_linkcraftingitem", items.recipeId > 0);
    SetActive("btn_itemchange", material.HasSubstitutes());
    SetActive("btn_exchange", material.IsTradable());
    SetActive("btn_showbuttongroup", items.recipeId > 0 || material.HasSubstitutes() || material.IsTradable());
}

void UICardCraftMaterial::SetGold(int64_t needed) {
    ShowItem(ClientConst::GOLD_ITEMID, needed, 0);
    int64_t gold = CurrencyHelper::Currency().Gold;
    SetText("txt_count", Format("<color={0}>{1:N0}</color> / {2:N0}", HeldColor(gold >= needed), gold, needed));
    // Gold has nothing to make, swap or buy. Hiding the opener also keeps the buttons from acting
    // on a material left by an earlier SetData.
    SetActive("btn_showbuttongroup", false);
}

void UICardCraftMaterial::ShowItem(int itemId, int64_t count, int enchantLevel) {
    auto item = std::make_shared<InstanceItem>(itemId, count, enchantLevel);
    UIUtil::ShowItemName(Element<Label>("txt_itemname"), *item);
    Element<UICardItemSlot>("obj_icon")->SetData(std::move(item));
}

void UICardCraftMaterial::OnBtnButtonGroup() {
    onOpenGroup();
    SetActive("obj_buttongroup", true);
    // CloseButtonGroup cancels this by its key, so a group closed early and opened again is not
    // shut by the older timer.
    CallLater("Close", CLOSE_DELAYTIME, [this] { CloseButtonGroup(); });
}

void UICardCraftMaterial::OnButton(std::string_view key, std::function<void()> action) {
    SetButtonClickHandler(key, [this, action = std::move(action)] {
        // Closing comes first, because the action may take the player to another recipe or window.
        CloseButtonGroup();
        action();
    });
}

void UICardCraftMaterial::CloseButtonGroup() {
    CancelCalls("Close");
    SetActive("obj_buttongroup", false);
}

}
