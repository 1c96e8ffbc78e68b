/*
 * Shows one exchange offer in a list and opens the amount window for it. The item slot and the
 * button lead to the same handler, which ignores a sold-out offer.
 */
#include "client/features/events/pages/UICardExchangeList.h"

#include "client/features/events/pages/UIPopupExchange.h"
#include "client/ui/UIManager.h"
#include "client/ui/cards/UICardItemSlot.h"

namespace vanta {

REGISTER_KIND(UICardExchangeList, "UI/Event/Exchange/UICardExchangeList.prefab");

void UICardExchangeList::Init() {
    using enum UICardItemSlot::Functions;
    Ref<UICardItemSlot> slot = Element<UICardItemSlot>("obj_itemslot");
    // The slot must be usable for its use function to serve as a click.
    slot->SetUp((REWARD_ITEM_SLOT_ATTR | Usable) & ~SimpleTooltip);
    slot->OverrideUseFunction([this](const auto&) { OnClickExchange(); }, {});
    SetButtonClickHandler("btn_exchange", [this] { OnClickExchange(); });
}

void UICardExchangeList::SetData(const ExchangeOffer& offer) {
    _offer = offer;
    _offer.Show(*this);
    SetActive("obj_soldout", _offer.TimesLeft() == 0);
}

void UICardExchangeList::OnClickExchange() const {
    // There is no row until SetData, and TimesLeft would dereference it.
    if (!_offer.row || _offer.TimesLeft() == 0) return;
    if (_offer.TimesPossible() == 0) {
        UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_EventExchange_NoItem");
    }
    UIPopupExchange::Open(_offer);
}

}
