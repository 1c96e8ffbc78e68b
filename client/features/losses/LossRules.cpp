/*
 * Reads the rules for one kind of loss from the constants and answers from them how long a loss
 * can be restored, what may pay for it and at what price. The constructor fills the limits and the
 * values of the two steps; the other methods change nothing. Which step applies follows from the
 * time left on the server's clock, so the same loss can give another answer later. Prices and
 * icons are looked up in the data tables at each call.
 */
#include "client/features/losses/LossRules.h"

#include <algorithm>

#include "client/core/text/Localization.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterExp.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/ui/ClientConst.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

using Currency = ePkDropCurrencyType;

}

LossRules::LossRules(eLossListItemType kind) : _kind(kind) {
    const auto& constants = DataManager::Get<LoaderConstantConfig>();
    // Constants come in two layouts: here each kind has its own row, with the kind written before
    // the name. With valueOfKind both kinds share a row, experience in Value1 and items in Value2.
    auto ofKind = [&](std::string_view name) -> const ConstantConfig& {
        return constants.Expect(Format("{0}{1}", kind, name));
    };
    auto valueOfKind = [&](std::string_view name) {
        const ConstantConfig& row = constants.Expect(name);
        return kind == eLossListItemType::Exp ? row.Value1 : row.Value2;
    };
    const ConstantConfig& restoreItem = ofKind("LossCurrencyRestoreItemId");
    restoreItemId = restoreItem.Value1;
    _restoreItemCount = restoreItem.Value2;
    const ConstantConfig& list = ofKind("LossList");
    slots = list.Value1;
    mostSlots = list.Value2;
    const ConstantConfig& steps = ofKind("LossKeepTimeSec");
    _keepTime = {steps.Value1, steps.Value2};
    const ConstantConfig& currencies = ofKind("LossRestoreType");
    _currencies = {currencies.Value1, currencies.Value2};
    extensionPrice = valueOfKind("LossListExtendDiaCost");
    freeRestorations = valueOfKind("LossFreeRestoreCount");
}

// Whatever is not of type Exp counts as an item.
eLossListItemType LossRules::KindOf(const InstanceItem& loss) {
    return CellOf(loss.itemData(), &ItemData::ItemType) == eItemType::Exp ? eLossListItemType::Exp
                                                                          : eLossListItemType::Item;
}

double LossRules::SecondsLeft(const InstanceItem& loss) {
    // Ten seconds past the limit gives 0 and not -10, so callers can compare with 0.
    return std::max((loss.limitCooltime - TroskUtil::ServerTime()).TotalSeconds(), 0.0);
}

Color LossRules::ColorOf(const InstanceItem& loss) const {
    constexpr double Urgent = 0.2;
    if (IsInFirstStep(loss)) return Color::FromBytes(240, 189, 65);
    // If the second step lasts 1000 seconds, the colour changes below 200 seconds left.
    return SecondsLeft(loss) < _keepTime[1] * Urgent ? UIUtil::GetImpossibleColor() : Color::FromBytes(233, 131, 75);
}

bool LossRules::Allows(const InstanceItem& loss, Currency currency) const {
    // With steps of 3600 and 7200 seconds, a loss with 8000 left uses entry 0; at exactly 7200 it
    // is already in the second step and uses entry 1.
    int allowed = _currencies[IsInFirstStep(loss) ? 0 : 1];
    // The shift binds before the mask. An `allowed` of 5, binary 101, permits the currencies with
    // the values 0 and 2.
    return SecondsLeft(loss) > 0 && (allowed >> static_cast<int>(currency) & 1) != 0;
}

int64_t LossRules::PriceOf(const InstanceItem& loss, Currency currency) const {
    constexpr int Heroes = 1;
    if (currency == Currency::Free) return 0;
    // A number of items, the same for each loss of this kind.
    if (currency == Currency::PkLossRecoveryItem) return _restoreItemCount;
    auto priceIn = [currency](const auto& row) {
        // A missing row makes the price 0.
        if (!row) return 0;
        return currency == Currency::Gold ? row->GoldRestoreCost : row->DiaRestoreCost;
    };
    return KindOf(loss) == eLossListItemType::Exp
               ? priceIn(DataManager::Get<LoaderCharacterExp>().GetExpData(Heroes, loss.charLevel))
               : priceIn(loss.itemData());
}

int64_t LossRules::Balance(Currency currency) const {
    switch (currency) {
        case Currency::Gold:
            return UIUtil::GetBalance(ePriceType::Gold);
        case Currency::Dia:
            return UIUtil::GetBalance(ePriceType::Diamond);
        case Currency::PkLossRecoveryItem:
            return InventoryManager::Instance().GetBalance(restoreItemId);
        case Currency::Free:
            // Free restorations are not a balance; PKDropContents counts how many are left.
            return 0;
    }
}

std::string LossRules::GetGuide() const {
    constexpr int Hour = 3600;
    int firstLevel = DataManager::Get<LoaderConstantConfig>().Expect("LossMinLevel").Value1;
    auto [first, second] = _keepTime;
    // Whole hours, the rest cut off: steps of 7200 and 79200 seconds give 24, 2 and 22.
    return Localization::Format(
        _kind == eLossListItemType::Exp ? "UI_DeathInfoGuide_PopUp_Desc_1" : "UI_DeathInfoGuide_PopUp_Desc_2",
        firstLevel, freeRestorations, (first + second) / Hour, first / Hour, second / Hour);
}

int LossRules::IconOf(Currency currency) const {
    int itemId = currency == Currency::Gold                 ? ClientConst::GOLD_ITEMID
                 : currency == Currency::Dia                ? ClientConst::DIA_ITEMID
                 : currency == Currency::PkLossRecoveryItem ? restoreItemId
                                                            : 0;
    return CellOf(DataManager::Get<LoaderItemData>().GetItemData(itemId), &ItemData::IconId);
}

}
