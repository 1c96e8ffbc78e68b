/*
 * Fills a reusable list slot with one offer, its achievement's subtitle and a countdown to its
 * end. The list's owner must set onClick and isSelected first: both are called without a check,
 * and an empty std::function throws.
 */
#include "client/features/bmstore/UICardBMBuyCondition.h"

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/quest/LoaderAchievementData.h"
#include "client/features/bmstore/BMPopupStoreContents.h"
#include "client/ui/widgets/Countdown.h"

namespace vanta {

REGISTER_KIND(UICardBMBuyCondition, "UI/BMStore/UICardBMBuyCondition.prefab");

void UICardBMBuyCondition::Init() {
    SetButtonClickHandler("btn_Condition", [this] { onClick(*_offer); });
}

void UICardBMBuyCondition::UpdateItemData(const ListData& data) {
    _offer = data.Get<PopUpStoreData>();
    // A slot without an offer is hidden and left as it is, since all that follows reads the row.
    Object().SetActive(static_cast<bool>(_offer));
    if (!_offer) return;
    Row<AchievementData> achievement =
        DataManager::Get<LoaderAchievementData>().GetAchievementData(_offer->AchievementID);
    SetText("txt_Condition", Localization::Get(CellOf(achievement, &AchievementData::AchievementSubTitle)));
    SetActive("obj_btn_selected", isSelected(*_offer));
    Element<Countdown>("txt_RemainTime")->Start(BMPopupStoreContents::Instance().GetEndDateByPopUpStoreID(_offer->ID));
}

}
