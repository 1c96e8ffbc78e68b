/*
 * Lists those of the given products that are on sale, once the player's purchase counts are known.
 * Show keeps the products and asks for the counts; List then runs at once if they are known, or
 * else when BMStoreContents raises OnSalesCounts, to which the grid listens only while enabled. A
 * card whose time is over asks again, which lists the products anew.
 */
#include "client/features/bmstore/BMProductGrid.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "client/core/util/ServerTime.h"
#include "client/features/bmstore/BMStoreContents.h"

namespace vanta {

REGISTER_KIND(BMProductGrid);

namespace {

constexpr std::string_view Renewal = "Renew";

}

RowList<BMStoreData> BMProductGrid::OnSale(RowList<BMStoreData> products) {
    const BMStoreContents& store = BMStoreContents::Instance();
    // The time is read once, so all products are judged by the same moment. A sold-out product is
    // removed only if SoldOutHide is set; otherwise the sort below moves it to the end.
    std::erase_if(products, [&store, now = TroskUtil::ServerTime()](Row<BMStoreData> product) {
        return IsSaleOver(*product, now) || product->StartDate > now ||
               (product->SoldOutHide && store.IsSoldOut(*product));
    });
    std::ranges::sort(products, {}, [&store](Row<BMStoreData> product) {
        // False sorts before true, which puts sold-out products last, and the id gives a fixed
        // order within both groups.
        return std::tuple(store.IsSoldOut(*product), product->ID);
    });
    return products;
}

void BMProductGrid::Show(RowList<BMStoreData> products, const RowList<BMStoreData>& others) {
    // The copy has to come before the move below, which takes the rows out of products.
    _counted = products;
    _counted.insert(_counted.end(), others.begin(), others.end());
    _products = std::move(products);
    // Those of another page would stand there until the counts arrive.
    SetData(RowList<BMStoreData>());
    RequestCounts();
}

Ref<UICardBMProduct> BMProductGrid::GetProductCard(int productId) {
    for (const Ref<UICardBMProduct>& card : reusableContent().GetSlotObjectList<UICardBMProduct>()) {
        if (card->ProductId() == productId) return card;
    }
    return {};
}

void BMProductGrid::OnCreated() {
    ReusableScrollRect::OnCreated();
    LoadBaseItem<UICardBMProduct>([this](UICardBMProduct& card) {
        // Several may end at once, but each notices that at its own moment of the second.
        card.onTimeOver = [this] {
            // The first card to end starts a wait of one second, and others that end meanwhile
            // find it pending, so one request serves them all.
            if (!HasCalls(Renewal)) CallLater(Renewal, 1, [this] { RequestCounts(); });
        };
    });
}

void BMProductGrid::OnEnabled() {
    ReusableScrollRect::OnEnabled();
    _salesCounts = BMStoreContents::Instance().OnSalesCounts.Subscribe([this] { List(); });
}

void BMProductGrid::OnDisabled() {
    _salesCounts = {};
    ReusableScrollRect::OnDisabled();
}

bool BMProductGrid::RequestCounts() {
    bool isKnown = BMStoreContents::Instance().ReqSalesCountListForBMDatas(_counted);
    if (isKnown) List();
    return isKnown;
}

void BMProductGrid::List() {
    RowList<BMStoreData> listed = OnSale(_products);
    SetData(listed);
    // The list after OnSale counts here, so this reports false also when products were given but
    // none of them is on sale.
    if (onListed) onListed(!listed.empty());
}

}
