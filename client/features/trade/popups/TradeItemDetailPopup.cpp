/*
 * Fills the parts shared by the popups that ask about one item: title, icon, details, price
 * figures and a graph of five days. SetPrices keeps the figures of every period, so that the
 * toggles can switch between them through ShowPeriod without another request. The graph is drawn
 * once for each reply and does not follow the toggles. Derived popups call Init from their own,
 * then SetPrices and ShowItem in either order.
 */
#include "client/features/trade/popups/TradeItemDetailPopup.h"

#include <algorithm>
#include <array>
#include <utility>

#include "client/core/text/Localization.h"
#include "client/features/inventory/detail/ItemDetailBlocks.h"
#include "client/features/trade/TradeCardBase.h"
#include "client/features/trade/popups/UIPopupTradeBuyResult.h"
#include "client/ui/UIUtil.h"
#include "engine/ui/Polyline.h"

namespace vanta {
namespace {

// From left to right, with the oldest day first and today last.
constexpr std::array<float, 5> GraphDayPointX = {-235, -117, 0, 117, 235};
// The lowest average lies at -75 and the highest at 75, so the graph is 150 high.
constexpr float HalfHeight = 75;
// The key that servers leave free in the averages of the days before.
constexpr int32_t Today = 1;

}

void TradeItemDetailPopup::ShowTitle(UIBase& popup, const InstanceItem& item) {
    Row<ItemData> row = item.itemData();
    if (!row) return popup.SetText("lbl_itemname", "");
    std::string name = UIUtil::GetItemName(row->ItemName, item.enchantLevel, true, false);
    popup.SetText("lbl_itemname", UIUtil::GetItemGradeAndType(*row) + '\n' + name,
                  UIUtil::GetItemGradeColor(row->ItemRank));
}

void TradeItemDetailPopup::Init() {
    constexpr std::pair<const char*, eTradePricePeriod> Periods[] = {{"toggleDay", eTradePricePeriod::Daily},
                                                                     {"toggleWeek", eTradePricePeriod::Weekly},
                                                                     {"toggleMonth", eTradePricePeriod::Monthly}};
    for (auto [key, period] : Periods) {
        SetToggleChangeHandler(key, [this, period](bool isOn) {
            // The handler also hears of a toggle that goes off, which must not choose its period.
            if (!isOn) return;
            _period = period;
            ShowPeriod();
        });
    }
    Element<UICardItemSlot>("icon")->SetUp(TradeCardBase::TRADE_OFFER_ATTR);
}

void TradeItemDetailPopup::ShowItem(const ItemPtr& item) {
    ShowTitle(*this, *item);
    Element<UICardItemSlot>("icon")->SetData(item);
    SetActive("obj_details", static_cast<bool>(item->itemData()));
    if (item->itemData()) Element<ItemDetailBlocks>("obj_details")->SetItem(item);
}

void TradeItemDetailPopup::ShowBuyPrice(UIBase& popup, int64_t price) {
    int64_t diamonds = UIUtil::GetBalance(ePriceType::Diamond);
    // The price is compared with the balance at this moment; a balance that equals the price
    // counts as enough and keeps the default colour.
    popup.SetText("lbl_buyprice1", UIUtil::GetTradePrice(price));
    popup.SetText("lbl_buyprice2", UIUtil::GetTradePrice(diamonds),
                  diamonds < price ? UIUtil::GetImpossibleColor() : Color());
}

void TradeItemDetailPopup::SetPrices(const SC_TradeItemPriceCheck& prices) {
    _priceInfo = prices.priceInfo;
    ShowPeriod();
    DrawLineGraph(prices);
}

void TradeItemDetailPopup::Buy(const TradeItems& items) {
    // Looked up before buying, because the popup may already have closed by the time Buy returns.
    // Disabling the button keeps a second click from buying the same items again; if nothing could
    // be bought, it stays usable.
    Ref<Button> button = Element<Button>("btnOK");
    bool isBuying = UIPopupTradeBuyResult::Buy(items, Guarded([this] { Close(); }));
    if (isBuying && button) UIUtil::Interactable(button, false);
}

// A period without an entry shows a count of 0, hides the price images and puts a notice in place
// of the three prices. An entry whose price is 0 shows a plain "0" instead.
void TradeItemDetailPopup::ShowPeriod() {
    const TradePriceInfoPacket* sales = _priceInfo.Find(_period);
    SetText("lbl_tradetime", UIUtil::GetTradeTimeString(sales ? sales->dateIdx : 0));
    SetText("lbl_tradecount", Format("{0:N0}", sales ? sales->count : 0));
    auto show = [&](std::string_view kind, double TradePriceInfoPacket::* price) {
        SetActive(Format("img_trade{0}price", kind), sales != nullptr);
        double value = sales ? sales->*price : 0;
        std::string text = value == 0 ? "0" : UIUtil::GetTradeUnitPriceFormat(value, true);
        SetText(Format("lbl_trade{0}price", kind), sales ? text : Localization::Get("시세 정보 없음"));
    };
    show("max", &TradePriceInfoPacket::maxPrice);
    show("avg", &TradePriceInfoPacket::avgPrice);
    show("min", &TradePriceInfoPacket::minPrice);
}

// Averages of 100, 200 and 300 with 200 for today make four values. One more 100 is put in front
// to reach five, the range is 200, and the heights become -75, -75, 0, 75 and 0.
void TradeItemDetailPopup::DrawLineGraph(const SC_TradeItemPriceCheck& prices) {
    std::vector<float> averages;
    for (auto [day, average] : prices.avgPriceInfo) {
        if (day != Today) averages.push_back(static_cast<float>(average));
    }
    const TradePriceInfoPacket* today = prices.priceInfo.Find(eTradePricePeriod::Daily);
    averages.push_back(today ? static_cast<float>(today->avgPrice) : 0);
    // The last point is always today's, and days that the reply lacks lie at the bottom.
    constexpr size_t Days = GraphDayPointX.size();
    // Drops values from the front, so that today's, added last, is kept.
    if (averages.size() > Days) averages.erase(averages.begin(), averages.end() - Days);
    auto [least, most] = std::ranges::minmax(averages);
    averages.insert(averages.begin(), Days - averages.size(), least);
    // Equal averages would otherwise divide by zero; with a range of 1 they all lie at the bottom.
    float range = std::max(most - least, 1.0f);
    std::vector<Vector2> points;
    for (size_t i = 0; i < Days; ++i) {
        points.push_back({GraphDayPointX[i], 2 * HalfHeight * (averages[i] - least) / range - HalfHeight});
    }
    Element<Polyline>("obj_linerenderer")->SetPoints(std::move(points));
    // The labels count back from today, so label 0 gets 0 days and label 4 gets -4, the reverse of
    // the order of the points.
    for (int i = 0; i < std::ssize(GraphDayPointX); ++i) {
        UIUtil::UpdateDayFormattedText(Element<Label>(Format("lbl_graph_day_minus_{0}", i)), -i);
    }
}

}
