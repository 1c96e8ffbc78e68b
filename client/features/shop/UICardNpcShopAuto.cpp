/*
 * Lets the player set the auto-buy count of the shown product by slider or key pad; both ways end
 * in OnChangedValue, which writes the count straight into the shared product, from which the shop
 * window later saves its list.
 */
#include "client/features/shop/UICardNpcShopAuto.h"

#include "client/features/shop/UICardNpcShop.h"
#include "client/ui/popups/UIKeyPadPopup.h"

namespace vanta {

REGISTER_KIND(UICardNpcShopAuto, "UI/Shop/UICardNpcShopAuto.prefab");

void UICardNpcShopAuto::Init() {
    UICardNpcShop::SetUpIcon(*Element<UICardItemSlot>("icon"));
    _count = Element<Slider>("sr_count");
    _count->Changed.Add([this](float value) { OnChangedValue(static_cast<int>(value)); });
    SetButtonClickHandler("btn_tooltip", [this] { AskForCount(); });
}

void UICardNpcShopAuto::UpdateItemData(const ListData& data) {
    // While there is no item OnChangedValue returns at once, so a change reported by the slider
    // during its setup is not written into the old product or the new one.
    _item = nullptr;
    std::shared_ptr<InstanceShopItem> item = data.Shared<InstanceShopItem>();
    Object().SetActive(item != nullptr);
    if (!item) return;
    UICardNpcShop::ShowItem(*this, item);
    // A limit above 0 takes precedence: with a limit of 5 and an AutoBuyCount of 100 the slider
    // ends at 5, with a limit of 0 at 100.
    int limit = item->shopData->LimitedAbleCount;
    _count->SetMaximum(static_cast<float>(limit > 0 ? limit : item->shopData->AutoBuyCount));
    _count->SetValueSilently(static_cast<float>(item->autoCount));
    _item = item;
    OnChangedValue(static_cast<int>(_count->Value()));
}

void UICardNpcShopAuto::OnChangedValue(int count) {
    if (!_item) return;
    _item->autoCount = count;
    SetText("lbl_gold", Format("{0:N0}", count));
}

void UICardNpcShopAuto::AskForCount() {
    UIKeyPadPopup::ShowPad({
        .maxNumber = static_cast<int>(_count->Maximum()),
        .fn = Guarded([this, item = _item](int count) {
            // The list may have been scrolled since.
            if (item == _item) _count->SetValue(static_cast<float>(count));
        }),
        .isBackBlock = true,
    });
}

}
