/*
 * Lists the items that a product's reward consists of, one card for each, and opens an item's
 * details from its card. The details popup is shared by all the cards, so it is closed both when
 * another product is listed and when a card is hidden.
 */
#include "client/features/bmstore/UICardBMPackage.h"

#include "client/core/item/ItemUtil.h"
#include "client/features/inventory/detail/UIPopupItemDetail.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/cards/UICardItemSlot.h"

namespace vanta {

REGISTER_KIND(UICardBMPackage, "UI/BMStore/UICardBMPackage.prefab");

void UICardBMPackage::ShowItems(CachedCards<UICardBMPackage>& cards, const BMStoreData& product) {
    // It tells about an item of the product before.
    UIManager::Instance().CloseUI<UIPopupItemDetail>();
    ItemUtil::Items items = ItemUtil::GetRewardItems(product.RewardConfirmID);
    // The handler keeps its own copy of the items, because it stays in the list after this method
    // has returned.
    cards.OnReloaded = [items](int index, UICardBMPackage& card) { card.SetData(items[index]); };
    cards.Reload(static_cast<int>(items.size()));
}

void UICardBMPackage::OnHide() {
    // Existing may give null, so a card can also be hidden when there is no manager.
    if (UIManager* windows = UIManager::Existing()) windows->CloseUI<UIPopupItemDetail>();
}

void UICardBMPackage::SetData(const std::shared_ptr<InstanceItem>& item) {
    static constexpr ItemDetailRequest Detail{.posType = ItemDetailRequest::PosType::CenterRight,
                                              .isDisabledButton = true};
    Ref<UICardItemSlot> slot = Element<UICardItemSlot>("obj_itemSlot");
    // All functions go off before those of a reward slot go on; the other way round nothing would
    // be left on.
    slot->UseFunctions(UICardItemSlot::All, false);
    slot->UseFunctions(UICardItemSlot::REWARD_ITEM_SLOT_ATTR, true);
    slot->detail = Detail;
    slot->SetData(item);
    SetText("txt_packageName", item->GetNameLocalized());
    SetButtonClickHandler("btn_Detail", [item] { GameInventory::Get().ShowItemDetail(item, Detail); });
}

}
