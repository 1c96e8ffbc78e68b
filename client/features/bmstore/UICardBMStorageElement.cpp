/*
 * Shows one stored purchase in a reusable list slot, with the time left to withdraw it. The slot
 * keeps only the entry's idx, which the confirm button sends, so a tap does not depend on the list
 * data still being there.
 */
#include "client/features/bmstore/UICardBMStorageElement.h"

#include "client/core/text/Localization.h"
#include "client/data/VantaCommon.h"
#include "client/features/bmstore/BMStoreContents.h"
#include "client/ui/widgets/Countdown.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

REGISTER_KIND(UICardBMStorageElement, "UI/BMStore/UICardBMStorageElement.prefab");

void UICardBMStorageElement::Init() {
    SetButtonClickHandler("btn_Confirm", [this] { BMStoreContents::ReqBMStorageRetrieve(_idx); });
}

void UICardBMStorageElement::UpdateItemData(const ListData& data) {
    const auto* entry = data.Get<InstanceCashItemStorage>();
    Object().SetActive(entry != nullptr);
    if (!entry) return;
    _idx = entry->idx;
    SetText("txt_Item", Localization::Get(CellOf(entry->bmData, &BMStoreData::PackageName)));
    SetText("txt_Explanation", Localization::Get(CellOf(entry->bmData, &BMStoreData::PackageSimple)));
    Element<DynamicIcon>("rect_ItemSlot")->ShowIcon(CellOf(entry->bmData, &BMStoreData::Icon));
    // An entry without a purchase time shows no withdrawal period. Otherwise the countdown ends
    // seven days after the purchase: bought on the 3rd, it runs until the 10th.
    bool isReturnable = entry->buyTime != DateTime();
    SetActive("obj_withdraw", isReturnable);
    Ref<Countdown> time = Element<Countdown>("txt_Time");
    time->Stop();
    if (isReturnable) time->Start(VantaCommon::AddDays(entry->buyTime, BMStoreContents::SUBSCRIBE_WITHDRAW_DAYS));
}

}
