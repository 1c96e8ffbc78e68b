/*
 * Shows a price on top of the common question and decides whether yes can be pressed. Display
 * looks up the item row for name and icon, while HasEnough compares the amount with a balance or
 * an item count. The currency id may be an item or a price type, so both helpers treat those
 * special values before ordinary items.
 */
#include "client/ui/popups/UICurrencyPopup.h"

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/ui/ClientConst.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UICurrencyPopup, "UI/Popup/UICurrencyPopup.prefab");

namespace {

// Some callers name the currency by its ePriceType in place of an item.
constexpr int MileagePrice = static_cast<int>(ePriceType::Mileage);
constexpr int CashPrice = static_cast<int>(ePriceType::Cash);
constexpr int MileageItem = 7;

// Whether the player can pay. The case labels have to stay distinct for this to compile, so a new
// constant must not share a value with another.
bool HasEnough(int currencyItemId, int64_t amount) {
    switch (currencyItemId) {
        case ClientConst::GOLD_ITEMID:
            return UIUtil::CheckBalance(ePriceType::Gold, amount);
        case ClientConst::DIA_ITEMID:
            return UIUtil::CheckBalance(ePriceType::Diamond, amount);
        case MileagePrice:
        case MileageItem:
            return UIUtil::CheckBalance(ePriceType::Mileage, amount);
        case ClientConst::TOKEN_ITEMID:
            // A token price counts as not enough, so yes stays off unless canInteractNotEnough is
            // set.
            return false;
        case CashPrice:
            return UIUtil::CheckBalance(ePriceType::Cash, amount);
        default:
            return GameInventory::Get().GetItemStackCount(currencyItemId) >= amount;
    }
}

std::optional<int> IconOf(int currencyItemId, Row<ItemData> item) {
    // Tested before the row, because a price type is no item id and a row found under that number
    // would give the wrong icon.
    if (currencyItemId == MileagePrice || currencyItemId == MileageItem) {
        return UIUtil::GetIconIDByPriceType(ePriceType::Mileage);
    }
    if (currencyItemId == CashPrice) return UIUtil::GetIconIDByPriceType(ePriceType::Cash);
    return item ? std::optional(item->IconId) : std::nullopt;
}

}

void UICurrencyPopup::Display(const PopupCurrencyParam& param) {
    // Has to come first, since it enables yes and the price decides about that below.
    DisplayQuestion(param);
    Row<ItemData> item = DataManager::Get<LoaderItemData>().GetItemData(param.currencyItemId);
    const std::string& name =
        param.currencyInfo.empty() ? CellOf(item, &ItemData::ItemName).Value() : param.currencyInfo;
    SetText("txt_currencyinfo", Localization::Get(name));

    bool hasEnough = HasEnough(param.currencyItemId, param.amount);
    // With a balance of 1000, an amount of 1500 is written in red. An amount below 1 is shown as
    // free.
    SetText("txt_amount",
            param.amount < 1 ? Localization::Get("UI_QuestTeleportPopUp_FreeText") : Format("{0:N0}", param.amount),
            hasEnough ? Color() : Color{1, 0, 0, 1});
    // canInteractNotEnough overrides both the balance and the caller's condition. The condition is
    // not even called then, nor when the balance falls short.
    Element<Button>("btn_yes")->SetInteractable(param.canInteractNotEnough ||
                                                (hasEnough && (!param.interactCondition || param.interactCondition())));

    std::optional<int> icon = IconOf(param.currencyItemId, item);
    SetActive("img_currency", icon.has_value());
    if (icon) UIManager::Instance().LoadIconSpriteAsync(*icon, Element<Image>("img_currency"));
}

}
