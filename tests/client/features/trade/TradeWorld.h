#pragma once

#include <functional>
#include <string_view>
#include <utility>
#include <vector>

#include "client/features/trade/TradeContents.h"
#include "client/features/trade/TradeFilter.h"
#include "client/features/trade/UITradeWindow.h"
#include "client/ui/UIManager.h"
#include "demo/server/Market.h"
#include "demo/server/World.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {

// A player in the village, and an exchange at which nothing is offered but what the test puts there.
class TradeWorld : public BagWorld {
protected:
    // Rows of ItemData: a sword with enchant levels, and what comes in stacks.
    static constexpr int Blade = 121;
    static constexpr int Potion = 401;

    TradeWorld() {
        Conditions().stocksMarket = false;
        Offers().clear();
        Record().tradePurchases.clear();
        Record().tradeSales.clear();
        TradeFilter::searchOption = {};
    }

    static TradeContents& Trade() { return TradeContents::Instance(); }
    static Ref<UITradeWindow> Window() { return UIManager::Instance().GetActiveUI<UITradeWindow>(); }

    // All that the server has, also what is sold or has expired.
    std::vector<demo::TradeRecord>& Offers() { return ServerPlayer().world.realm.trades; }
    // Someone else offers this. The server chooses its ids. The result is valid until the next offer.
    demo::TradeRecord& Offer(TradeItemPacket item) { return Add(0, std::move(item)); }
    // The player does.
    demo::TradeRecord& OfferOwn(TradeItemPacket item, eTradeItemState state = eTradeItemState::Selling) {
        demo::TradeRecord& offer = Add(Record().info.charProfile.charId, std::move(item));
        offer.item.state = static_cast<uint8_t>(state);
        return offer;
    }

    void Open() {
        UITradeWindow::Open();
        Me().Await("the exchange", [] { return static_cast<bool>(Window()); });
        Me().Wait(0.5);
    }
    // The world around it may have elements of the same names.
    void Push(std::string_view key) {
        Me().Tap(*Window()->Element<Rectangle>(key));
        Me().Wait(0.3);
    }
    // What one of the window's lists shows, entry by entry.
    template <class Entry, class Member>
    static auto Listed(std::string_view list, Member member) {
        std::vector<std::decay_t<std::invoke_result_t<Member, const Entry&>>> shown;
        for (const ListData& entry : Window()->Element<ReusableScrollRect>(list)->GetDataList()) {
            shown.push_back(std::invoke(member, *entry.Get<Entry>()));
        }
        return shown;
    }
    // Touches an entry that is in sight.
    void Pick(std::string_view list, int index) {
        Me().Tap(*Window()->Element<ReusableScrollRect>(list)->GetSlot(index));
        Me().Wait(0.3);
    }

private:
    demo::TradeRecord& Add(int64_t charId, TradeItemPacket item) {
        item.serial = ++ServerPlayer().world.realm.lastItemSerial;
        return ServerPlayer().world.market.Offer(charId, std::move(item));
    }
};

}
