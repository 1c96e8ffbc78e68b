/*
 * Keeps one currency and price, shows them in an icon and a label, and uses the same pair for the
 * balance check and the question put to the player. Show must therefore come before CheckBalance,
 * AskToEnter and Ask. Changes to items or money repaint the label by themselves.
 */
#include "client/features/dungeon/views/DungeonPrice.h"

#include <utility>

#include "client/core/Client.h"
#include "client/core/PopupParam.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/data/records/Item.h"
#include "client/features/dungeon/DungeonContents.h"
#include "client/features/dungeon/UIWindowDungeon.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/ui/UIBaseFunction.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"

namespace vanta {

// The usual colour is read here, before ShowAmount can turn the label red; read later, it might be
// red itself.
DungeonPrice::DungeonPrice(Ref<Image> icon, Ref<Label> amount)
    : _icon(icon), _amount(amount), _usualColor(amount->GetColor()) {
    // Both subscriptions call back into this object by its address, so it must not be moved or
    // copied while they last.
    _items = InventoryManager::Instance().OnItemsChanged.Subscribe([this] { ShowAmount(); });
    _money = Client::Account().onCashChangeDel.Subscribe([this] { ShowAmount(); });
}

void DungeonPrice::Show(eItemType currency, int64_t price) {
    _currency = currency;
    _price = price;
    Row<ItemData> item = DungeonContents::GetCurrencyItemInfo(currency).item;
    UIBaseFunction::SetImage(_icon, DungeonContents::Instance().Icons().Get(CellOf(item, &ItemData::IconId)));
    ShowAmount();
}

void DungeonPrice::ShowAmount() const {
    // Having exactly the price is enough: at a price of 500, holding 500 keeps the usual colour
    // and 499 turns it red.
    bool isEnough = DungeonContents::GetCurrencyItemInfo(_currency).amount >= _price;
    UIBaseFunction::SetText(_amount, Format("{0:N0}", _price),
                            isEnough ? _usualColor : UIWindowDungeon::ImpossibleColor());
}

// Only diamonds and gold are checked; for another currency the answer is true, even if the label
// is red.
bool DungeonPrice::CheckBalance() const {
    if (_currency == eItemType::Dia && !UIUtil::CheckBalance(ePriceType::Diamond, _price)) {
        UIManager::Instance().ShowCashReqPopup(_price);
        return false;
    }
    if (_currency == eItemType::Gold && !UIUtil::CheckBalance(ePriceType::Gold, _price)) {
        UIManager::Instance().ShowGoldReqPopup();
        return false;
    }
    return true;
}

void DungeonPrice::AskToEnter(int zoneId, std::function<void()> enter) const {
    Row<ZoneSettingData> zone = DataManager::Get<LoaderZoneSettingData>().GetZoneData(zoneId);
    std::string name = Localization::Get(CellOf(zone, &ZoneSettingData::ZoneNameKey));
    Ask("UI_DungeonEnter_Message_PopUp_Title", Localization::Format("UI_DungeonEnter_Message_PopUp_Desc_1", name),
        "UI_DungeonEnter_Message_PopUp_OK_1", "UI_DungeonEnter_Message_PopUp_Cancel_1", std::move(enter));
}

// The popup's currency and amount are those of the last Show, while the texts and the action come
// from the caller.
void DungeonPrice::Ask(std::string_view title, std::string_view body, std::string_view yes, std::string_view no,
                       std::function<void()> onYes) const {
    PopupCurrencyParam popup;
    popup.title = title;
    popup.body = body;
    popup.yes = yes;
    popup.no = no;
    popup.onYes = std::move(onYes);
    popup.currencyItemId = CellOf(DungeonContents::GetCurrencyItemInfo(_currency).item, &ItemData::ItemId);
    popup.amount = _price;
    UIManager::Instance().ShowPopup(popup);
}

}
