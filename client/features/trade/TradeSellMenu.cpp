/*
 * Joins two lists: the player's own offers, kept by TradeContents, and the bag's tradable items,
 * kept by InventoryManager. Open fills the bag at once and requests the offers, which SetSellList
 * draws from TradeContents. A touch on a bag item or a button of an offer goes through
 * CheckPrices, which opens a popup only after the prices have come. Init must run first, since it
 * finds both lists and reads the tax that the total of the sales needs. New items that were listed
 * are remembered in _newItems until ForgetNewItems clears their marks.
 */
#include "client/features/trade/TradeSellMenu.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/trade/UICardTradeSell.h"
#include "client/features/trade/popups/UIPopupTradeDecisionBuy.h"
#include "client/features/trade/popups/UIPopupTradeDecisionSell.h"
#include "client/ui/LateWindow.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/WaitingSign.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(TradeSellMenu);

namespace {

constexpr int32_t SellSlots = UICardItemSlot::Usable | UICardItemSlot::Selectable |
                              UICardItemSlot::LongPressDetailInfo | UICardItemSlot::SimpleTooltip |
                              UICardItemSlot::StackText | UICardItemSlot::UseableText | UICardItemSlot::NewItemIcon |
                              UICardItemSlot::GradeBackground | UICardItemSlot::EnchantLevel |
                              UICardItemSlot::IconRaycast | UICardItemSlot::AttachedOption | UICardItemSlot::Broken |
                              UICardItemSlot::ApprisalIcon;

const Color CountOfOtherTab = Color::FromBytes(154, 163, 178);

eItemCategory CategoryOf(const InstanceItem& item) {
    return CellOf(item.itemData(), &ItemData::ItemCategory);
}

bool IsSold(const TradeItemPtr& offer) {
    return offer->State() == eTradeItemState::Selled;
}

// Sales come first, then what has progressed most.
auto OrderOfOffer(const TradeItemPtr& offer) {
    // The sort is ascending, so progress is negated: a sold offer counts as -255 and precedes one
    // in state 2, which counts as -2. Among equals the earlier expiry wins, then the shorter list
    // of options.
    int progress = IsSold(offer) ? 255 : offer->state;
    return std::tuple(-progress, offer->expireTime, offer->optionStatList.size());
}

// What is new comes first, then what the character can use.
auto OrderOfItem(const InventoryManager::ItemPtr& item) {
    // False sorts before true, hence the negated tests. Rank, enchant level, itemId and serial are
    // negated to put the highest first: level 7 becomes -7 and precedes level 3. The serial comes
    // last to give otherwise equal items a fixed order, which this unstable sort would not keep by
    // itself.
    return std::tuple(!item->newItem, !item->CanUseItem(GamePlayer::Get().CharacterClass()), CategoryOf(*item),
                      CellOf(item->itemData(), &ItemData::ItemType),
                      -static_cast<int>(CellOf(item->itemData(), &ItemData::ItemRank)), -item->enchantLevel,
                      -item->itemId, -item->serial);
}

}

void TradeSellMenu::Init() {
    _offers = Element<ReusableScrollRect>("sellScrolView");
    // The cards call both callbacks without testing them, and an empty std::function throws, so
    // they have to be set here.
    _offers->LoadBaseItem<UICardTradeSell>([this](UICardTradeSell& card) {
        card.onReRegistration = [this](const TradeItemPtr& offer) { OnReRegistration(offer); };
        card.onCheckPrice = [this](const TradeItemPtr& offer) { OnCheckPriceItem(offer); };
    });
    SetUpBag();
    // A card passes the idx of its own offer to this request, while this button passes 0 in its
    // place.
    SetButtonClickHandler("btn_calculate_all", [] { TradeContents::Instance().ReqTradeAccounts(0); });
    _tax = static_cast<float>(DataManager::Get<LoaderConstantConfig>().Expect("Tax").Value1);
    SetText("lbl_tradetaxRate",
            Localization::Get("UI_Trade_TaxText") + " " + Localization::Format("UI_Trade_TaxRate", _tax));
}

void TradeSellMenu::SetUpBag() {
    constexpr std::pair<const char*, eMenuTab> Tabs[] = {{"tapshowall", eMenuTab::All},
                                                         {"tapshowequip", eMenuTab::Equip},
                                                         {"tapshowuse", eMenuTab::Consume},
                                                         {"tapshowetc", eMenuTab::Etc}};
    // The tab is captured by value, because the handler runs long after the loop variable is gone.
    for (auto [key, tab] : Tabs) SetTabHandler(key, [this, tab] { OnChangedSellMenu(tab); });
    _bag = Element<InventoryScrollView>("inventoryScrolView");
    _bag->SetCustomItemUpdate(true);
    _bag->SetShowType(InventoryScrollView::eShowType::All, false, false, false);
    // All functions are switched off first, so that what stays on is just what SellSlots names.
    _bag->ItemFunctions(UICardItemSlot::All, false);
    _bag->ItemFunctions(SellSlots, true);
    _bag->SetItemTooltipPosType(ItemDetailRequest::PosType::Center);
    _bag->SetDetailPopupDisabledButton(true);
    // The use button of the bag registers an item for sale here. The check accepts everything,
    // since an item that the character cannot use can still be sold.
    _bag->SetCustomUseFunction([this](const InventoryManager::ItemPtr& item) { OnClickSlot(item); },
                               [](const InstanceItem&) { return true; },
                               Localization::Get("UI_Btn_Common_pickRegister"));
}

void TradeSellMenu::OnShow() {
    ListenWhileShown(InventoryManager::Instance().OnItemsChanged,
                     [this](const InventoryManager::Items& items) { UpdateInventory(items); });
}

void TradeSellMenu::Open() {
    // The bag is refilled in full on opening, as the listener from OnShow is there only for
    // changes that come while the menu is shown.
    RefreshInventoryItemDatas();
    ShowWhetherAnyIsSold();
    _offers->MoveToScroll(0);
    AwaitedReply reply = TradeContents::Instance().ReqSellList();
    // The sign is for a blank list only. Offers from an earlier visit stay visible without it, and
    // so does the notice that there are none. SetSellList ends the wait by bringing up one or the
    // other; otherwise it ends when the reply is no longer awaited.
    Element<WaitingSign>("sellWaiting")->ShowWhile([this, reply] {
        bool isBlank = _offers->GetDataList().empty() && !Element("obj_empty_sell")->IsActiveSelf();
        return isBlank && reply.IsAwaited();
    });
}

bool TradeSellMenu::IsOf(eMenuTab tab, const InstanceItem& item) {
    // Equipment is decided before the category, so an item that is equipment never appears under
    // Consume, whatever its category says. Thus the three narrower tabs do not overlap, and
    // together they hold everything that All does.
    bool isConsumed = CategoryOf(item) == eItemCategory::Consume;
    switch (tab) {
        case eMenuTab::Equip:
            return item.IsEquipTypeItem();
        case eMenuTab::Consume:
            return isConsumed && !item.IsEquipTypeItem();
        case eMenuTab::Etc:
            return !isConsumed && !item.IsEquipTypeItem();
        default:
            return true;
    }
}

void TradeSellMenu::OnChangedSellMenu(eMenuTab tab) {
    _tab = tab;
    RefreshInventoryItemDatas();
}

void TradeSellMenu::RefreshInventoryItemDatas() {
    // No particular item has changed here, so the list of changes is empty; the entries are read
    // anew from the bag in any case.
    UpdateInventory({});
    _bag->MoveToScroll(0);
}

void TradeSellMenu::UpdateInventory(const InventoryManager::Items& items) {
    InventoryManager::Items listed = InventoryManager::Instance().GetTradeItemList();
    // The counts need the whole list, so they are taken before the filter. With 5 pieces of
    // equipment and 3 consumables, counting after the filter for Equip would give 0 for Consume.
    RefreshInventoryCount(listed);
    std::erase_if(listed, [this](const InventoryManager::ItemPtr& item) { return !IsOf(_tab, *item); });
    std::ranges::sort(listed, {}, OrderOfItem);
    for (const InventoryManager::ItemPtr& item : listed) {
        // The flag itself stays set, because the sort puts new items first and they would
        // otherwise move at the next update. The set takes a serial once, however often the list
        // is refreshed.
        if (item->newItem) _newItems.insert(item->serial);
    }
    _bag->UpdateEntries(std::vector<ListData>(listed.begin(), listed.end()), items);
}

void TradeSellMenu::RefreshInventoryCount(const InventoryManager::Items& items) {
    constexpr std::pair<const char*, eMenuTab> Counts[] = {{"slotcount", eMenuTab::All},
                                                           {"lblEquipSlotCount", eMenuTab::Equip},
                                                           {"lblUseSlotCount", eMenuTab::Consume},
                                                           {"lblEtcSlotCount", eMenuTab::Etc}};
    for (auto [key, tab] : Counts) {
        // The count for Etc can be smaller than its list: with 4 items of category ETC and 2 of
        // other kinds, the tab lists 6 but shows 4. All still counts the 6.
        auto count = std::ranges::count_if(items, [tab](const InventoryManager::ItemPtr& item) {
            // Runes and what calls companions are listed there as well, but not counted.
            bool isCounted = tab != eMenuTab::Etc || CategoryOf(*item) == eItemCategory::ETC;
            return isCounted && IsOf(tab, *item);
        });
        SetText(key, std::to_string(count), tab == _tab ? Color() : CountOfOtherTab);
    }
}

void TradeSellMenu::ForgetNewItems() {
    // Existing managers are looked up without creating them. If either is absent, the method
    // returns before the set is emptied, so the serials are kept for a later call.
    InventoryManager* bag = InventoryManager::Existing();
    RedDotManager* marks = RedDotManager::Existing();
    if (!bag || !marks || _newItems.empty()) return;
    // The set is emptied before the loop, which then works on its own copy. An item that has left
    // the bag meanwhile still loses its mark; it just has no flag to clear. The menu is refreshed
    // once, after all marks are gone.
    for (int64_t serial : std::exchange(_newItems, {})) {
        marks->RemoveItem(serial);
        if (InventoryManager::ItemPtr item = bag->GetItem(serial)) item->newItem = false;
    }
    RedDotManager::RefreshMenuUI(eRedDotFlag::Inventory);
}

void TradeSellMenu::OnClickSlot(const InventoryManager::ItemPtr& item) {
    if (!item) return;
    if (item->isLocked) return UIManager::Instance().ShowSystemMessageLocalized("UI_Featured_Trade_LockItem");
    CheckPrices(item->itemId, item->enchantLevel, [serial = item->serial](const SC_TradeItemPriceCheck& prices) {
        // Null if it was already on its way out when the player touched it.
        InventoryManager::ItemPtr left = InventoryManager::Instance().GetItem(serial);
        if (left) UIPopupTradeDecisionSell::Open(left, prices);
    });
}

void TradeSellMenu::OnReRegistration(const TradeItemPtr& offer) {
    // The callback holds the offer by shared pointer, so it outlives a list that is replaced
    // before the prices arrive.
    CheckPrices(offer->itemId, offer->enchantLevel,
                [offer](const SC_TradeItemPriceCheck& prices) { UIPopupTradeDecisionSell::Open(offer, prices); });
}

void TradeSellMenu::OnCheckPriceItem(const TradeItemPtr& offer) {
    CheckPrices(offer->itemId, offer->enchantLevel,
                [offer](const SC_TradeItemPriceCheck& prices) { UIPopupTradeDecisionBuy::ShowPrices(offer, prices); });
}

void TradeSellMenu::CheckPrices(int itemId, int enchantLevel, TradeContents::OnPrices open) {
    TradeContents::Instance().ReqTradeItemInfo(
        itemId, enchantLevel,
        Guarded([this, popup = LateWindow::Ask(), open = std::move(open)](const SC_TradeItemPriceCheck& prices) {
            if (IsActive() && popup.MayOpen()) open(prices);
        }));
}

void TradeSellMenu::SetSellList() {
    // This is a copy of the list, so sorting it leaves the order in TradeContents alone, though
    // the offers themselves are shared. The stable sort keeps offers that tie in the order they
    // came.
    TradeItems offers = TradeContents::Instance().LstSellItemInfo();
    std::ranges::stable_sort(offers, {}, OrderOfOffer);
    _offers->SetData(offers);
    int most = DataManager::Get<LoaderConstantConfig>().Expect("TradeSellRegisterMaxCount").Value1;
    SetText("lbl_sellcount", Localization::Format("UI_Trade_SalesRegistration", offers.size(), most));
    SetText("lbl_totalsell", UIUtil::GetTradePrice(GetTotalSellingPriceWithTax()));
    ShowWhetherAnyIsSold();
    SetActive("obj_empty_sell", offers.empty());
}

void TradeSellMenu::ShowWhetherAnyIsSold() {
    const TradeContents& trade = TradeContents::Instance();
    // One sold offer is enough to enable the button, but not while a collection is still running.
    UIUtil::Interactable(Element<Button>("btn_calculate_all"),
                         std::ranges::any_of(trade.LstSellItemInfo(), IsSold) && !trade.IsCollecting());
}

int64_t TradeSellMenu::GetTotalSellingPriceWithTax() const {
    // The tax is taken from each sale by itself, not from the sum. With one offer of 100 sold and
    // another of 50 still selling, the result is the proceeds of the 100 alone.
    return Sum(TradeContents::Instance().LstSellItemInfo(), [this](const TradeItemPtr& offer) {
        return IsSold(offer) ? VantaCommon::GetTradeProceeds(offer->price, _tax) : 0;
    });
}

}
