#include "client/features/storage/UICartComponentByStorage.h"

#include <algorithm>
#include <limits>

#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/storage/StorageContents.h"
#include "client/features/storage/UIWindowStorage.h"
#include "client/ui/UIUtil.h"
#include "engine/ui/Slider.h"

namespace vanta {

InventoryManager::ItemPtr UICartComponentByStorage::GetSource(int64_t serial) const {
    return IsTakingOut() ? StorageContents::Instance().GetItem(serial) : InventoryManager::Instance().GetItem(serial);
}

int64_t UICartComponentByStorage::CountLeft(const InstanceItem& source) const {
    int64_t left = source.count;
    for (const BriefItem& entry : LstCartItems()) {
        if (entry.serial == source.serial) left -= entry.count;
    }
    return left;
}

bool UICartComponentByStorage::CanAddCart(int /*itemId*/, int64_t serial) const {
    InventoryManager::ItemPtr source = GetSource(serial);
    if (!source || CountLeft(*source) <= 0) return false;
    return IsTakingOut() ? !source->IsEquipedSetItem() : UIWindowStorage::IsStoragePutItem(*source);
}

void UICartComponentByStorage::AddItemToCart(const InstanceItem& item, int count) {
    if (!CanAddCart(item.itemId, item.serial)) return;
    InventoryManager::ItemPtr source = GetSource(item.serial);
    int fee = IsTakingOut() ? DataManager::Get<LoaderConstantConfig>().Expect("StorageLookforPrice").Value2 : 0;
    AddStacks(BriefItem(*source, 0, fee), static_cast<int>(std::min<int64_t>(count, CountLeft(*source))));
    Parents()->UpdateAddCartItem(item.itemId, item.serial);
}

void UICartComponentByStorage::OnClickCartSlot(int index) {
    UICartComponent::OnClickCartSlot(index);
    Parents()->OnClickCartSlot(index);
}

void UICartComponentByStorage::SubInit() {
    SetButtonClickHandlerRef("btn_plus", [this] { OnClickIncCount(1); });
    SetButtonClickHandlerRef("btn_minus", [this] { OnClickIncCount(-1); });
    SetButtonClickHandlerRef("btn_upMax", [this] { OnClickIncCount(std::numeric_limits<int>::max()); });
    SetButtonClickHandlerRef("btn_calc", [this] { OnClickShowPad(); });
    SetButtonClickHandlerRef("btn_reset", [this] { OnClickFunc(FuncReset); });
}

void UICartComponentByStorage::UpdateCartUI() {
    UICartComponent::UpdateCartUI();
    RefreshShopSliderValue();
}

void UICartComponentByStorage::UpdateCalcInfoDesc() {
    UICartComponent::UpdateCalcInfoDesc();
    bool isSelected = Parents() && Parents()->GetSelectedItemId() > 0;
    UIUtil::Interactable(GetUIEventObjectRef<Button>("btn_plus"), isSelected);
    UIUtil::Interactable(GetUIEventObjectRef<Button>("btn_minus"), isSelected);
    UIBaseFunction::SetText(GetUIEventObjectRef<Label>("lbl_count"),
                            Format("{0:N0}", GetSumStackCountBySelectedItem()));
}

void UICartComponentByStorage::RefreshShopSliderValue() {
    Ref<Slider> bar = GetUIEventObjectRef<Slider>("slr_weight");
    if (!bar) return;
    float rate = InventoryManager::Instance().InventoryFillRate(IsTakingOut() ? GetTotalWeight() : -GetTotalWeight());
    bar->SetValue(rate);
    UIBaseFunction::SetText(GetUIEventObjectRef<Label>("lbl_weightrate"), Format("{0:P0}", rate));
    UIBaseFunction::SetColor(GetUIEventObjectRef<Image>("img_weight"), InventoryManager::GetFillRateColor(rate));
}

std::string UICartComponentByStorage::GetTitleName(eCartType type) const {
    if (type == eCartType::StorageGet) return "UI_Featured_Storage_Seek_Goods";
    return type == eCartType::StoragePut ? "UI_Featured_Storage_Keep_Goods" : "";
}

std::string UICartComponentByStorage::GetCostTitleName(eCartType type) const {
    if (type == eCartType::StorageGet) return "UI_Featured_Storage_Seek_Gold";
    return type == eCartType::StoragePut ? "UI_Featured_Storage_Keep_Gold" : "";
}

}
