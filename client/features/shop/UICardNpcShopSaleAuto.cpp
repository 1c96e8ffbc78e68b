/*
 * Keeps the tick of a card as 1 or 0 in the shared product's `autoCount`, from which the shop
 * window later saves the auto-sell list.
 */
#include "client/features/shop/UICardNpcShopSaleAuto.h"

#include "client/features/shop/UICardNpcShop.h"

namespace vanta {

REGISTER_KIND(UICardNpcShopSaleAuto, "UI/Shop/UICardNpcShopSaleAuto.prefab");

namespace {

constexpr int TickSound = 100005;

}

void UICardNpcShopSaleAuto::Init() {
    UICardNpcShop::SetUpIcon(*Element<UICardItemSlot>("icon"));
    SetToggleChangeHandler("tgl_check", [this](bool isOn) {
        UIBaseFunction::PlayUISound(TickSound);
        if (_item) _item->autoCount = isOn ? 1 : 0;
    });
}

void UICardNpcShopSaleAuto::UpdateItemData(const ListData& data) {
    _item = data.Shared<InstanceShopItem>();
    Object().SetActive(_item != nullptr);
    if (!_item) return;
    UICardNpcShop::ShowItem(*this, _item);
    // Silently, or showing another product on the card would count as a tick by the player, with
    // the sound and a write to `autoCount`.
    Element<Toggle>("tgl_check")->SetOnSilently(_item->IsRegistAuto());
}

}
