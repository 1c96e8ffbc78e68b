// The cash store.

#include "client/protocol/CashStore.h"

#include <algorithm>
#include <optional>
#include <vector>

#include "client/data/VantaCommon.h"
#include "client/data/loaders/event/LoaderEventHubPage.h"
#include "client/data/loaders/reward/LoaderRewardConfirm.h"
#include "client/data/loaders/shop/LoaderBMStoreData.h"
#include "demo/server/Achievements.h"
#include "demo/server/Deeds.h"
#include "demo/server/Drops.h"
#include "demo/server/Goods.h"
#include "demo/server/Pets.h"
#include "demo/server/Purchases.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"

namespace vanta::demo {
namespace {

// Of a product.
constexpr int32_t MostAtOnce = 1000;
// The SalesDecision of what the store lists for all.
constexpr int32_t Listed = 1;

// For requests that cannot go on without the product. The lists below look it up themselves,
// because they skip an unknown one instead of refusing.
const BMStoreData& FindProduct(int32_t id) {
    Row<BMStoreData> product = Tables::Get<LoaderBMStoreData>().GetBMStoreData(id);
    if (!product) throw Refusal(Result::InvalidBMStoreId);
    return *product;
}

// Ids that the table does not have are left out, so the reply can be shorter than the request, and
// the client has to match entries by product and not by place.
SC_BM_BuyList TellPurchases(Player& player, const CS_BM_BuyList& request) {
    SC_BM_BuyList reply{.result = Result::Success};
    for (int32_t id : request.idList) {
        Row<BMStoreData> product = Tables::Get<LoaderBMStoreData>().GetBMStoreData(id);
        if (product) reply.buyList.push_back(Purchases(player).CountOf(*product));
    }
    return reply;
}

// Goes through the pages of all events, whether or not they are open now. IsOffered checks that
// when something is bought.
SC_EventBMList TellEventPurchases(Player& player, const CS_EventBMList&) {
    SC_EventBMList reply{.result = Result::Success};
    for (const EventHubPageInfo& page : Tables::Get<LoaderEventHubPage>().GetEventDatas()) {
        Row<BMStoreData> product = Tables::Get<LoaderBMStoreData>().GetBMStoreData(page.BMStoreID);
        if (product) reply.eventBMList.push_back(Purchases(player).CountOf(*product));
    }
    return reply;
}

// By an event's page, or an offer that an achievement has opened for a while. Nothing else sells what is not listed.
bool IsOffered(Player& player, const BMStoreData& product) {
    std::vector<AchievementPacket> achievements = Achievements(player).List();
    // States beyond Completed count too, so the offer does not end when the achievement moves on.
    // With a Duration of 3600, one completed at 12:00 opens the offer until just before 13:00.
    auto isOpen = [&](const PopUpStoreData& offer) {
        return std::ranges::any_of(achievements, [&](const AchievementPacket& each) {
            return each.achievementId == offer.AchievementID && each.state >= eAchievementState::Completed &&
                   player.world.now < each.completeDate + TimeSpan::FromSeconds(offer.Duration);
        });
    };
    for (const auto& [id, offer] : Tables::Get<LoaderBMStoreData>().GetPopUpStoreDatas()) {
        if (offer->BMStoreID == product.ID && isOpen(*offer)) return true;
    }
    return std::ranges::any_of(Tables::Get<LoaderEventHubPage>().GetEventDatas(), [&](const EventHubPageInfo& page) {
        return page.BMStoreID == product.ID && LoaderEventHubPage::CheckAvailableEvent(page, player.world.now);
    });
}

// Throws a Refusal unless the player can buy it now.
void CheckSale(Player& player, const BMStoreData& product) {
    // One moment for all the checks. A sale has begun at StartDate itself, and a hero whose level
    // equals LimitLevel may buy. What is not listed or offered is refused with the same result as
    // a sale at the wrong time.
    DateTime now = player.world.now;
    if (IsSaleOver(product, now) || product.StartDate > now) throw Refusal(Result::InvalidBuyBmDate);
    if (product.SalesDecision != Listed && !IsOffered(player, product)) throw Refusal(Result::InvalidBuyBmDate);
    if (player.Hero().info.charProfile.level < product.LimitLevel) throw Refusal(Result::NotEnoughBuyLevel);
}

// Cash is not among them: Buy charges nothing for it and does not ask. Other kinds of price are
// refused here, before anything is taken for them.
eItemType CurrencyOf(ePriceType price) {
    switch (price) {
        case ePriceType::Gold:
            return eItemType::Gold;
        case ePriceType::Diamond:
            return eItemType::Dia;
        case ePriceType::Mileage:
            return eItemType::Mileage;
        default:
            throw Refusal(Result::InvalidCurrencyItemType);
    }
}

// What it gives, so many times.
std::vector<ItemPacket> DrawContents(Player& player, const BMStoreData& product, int32_t count) {
    return DrawRewards(Tables::Get<LoaderRewardConfirm>().GetRewardGroupData(product.RewardConfirmID), count,
                       player.world.dice);
}

// Currencies are no reason to let a purchase wait in the storage.
bool NeedsBag(const ItemPacket& item) {
    return !VantaCommon::IsCurrencyType(RowOf(item).ItemType);
}

// The contents are drawn first, since the draw decides whether a product that always waits has to.
// If so, this draw is dropped and TakeOut makes a new one later. Three bought at once become three
// entries, each with its own idx, so that they can be taken out one by one.
void GiveContents(Player& player, Goods& goods, const BMStoreData& product, int32_t count) {
    std::vector<ItemPacket> contents = DrawContents(player, product, count);
    if (product.SkipInventory == BMStoreData::AlwaysWaits && std::ranges::any_of(contents, NeedsBag)) {
        for (int32_t i = 0; i < count; ++i) {
            int64_t idx = ++player.world.realm.lastStoreEntry;
            player.Household().storeStorage.push_back({idx, product.ID, player.world.now});
        }
        return;
    }
    Result result = goods.GiveAll(contents);
    if (result != Result::Success) throw Refusal(result);
}

// The draw knows the reward group only, so the product's id is added here for the client.
SC_PetDrawList DrawPets(Player& player, const BMStoreData& summoning, int32_t count) {
    SC_PetDrawList draw = Pets(player).Draw(summoning.RewardConfirmID, count);
    draw.drawBMStoreId = summoning.ID;
    return draw;
}

// The client is told of pets after the reply.
void Buy(Player& player, const CS_BM_Buy& request) {
    const BMStoreData& product = FindProduct(request.BMId);
    CheckSale(player, product);
    // The bounds also keep the products below within 64 bits.
    if (request.count < 1 || request.count > MostAtOnce) throw Refusal(Result::InvalidAmount);
    // Counted before the price is paid and the contents are given, so this relies on a refusal
    // further down undoing it.
    BMPacket bought = Purchases(player).Add(product, request.count);
    Goods goods(player, {eItemFromType::BMStore});
    // Widened before it is multiplied: 1000 pieces at 3,000,000 cost 3,000,000,000, which 32 bits
    // with a sign cannot hold.
    int64_t price = int64_t{product.Price} * request.count;
    // There is nobody to take real money, so what costs some is free.
    if (price > 0 && product.PriceType != ePriceType::Cash) goods.Charge(CurrencyOf(product.PriceType), price);
    // Comes after the charge, so that what a purchase earns cannot help to pay for it. Products
    // for cash earn it as well.
    if (product.Mileage > 0) goods.AddCurrency(eItemType::Mileage, int64_t{product.Mileage} * request.count);
    std::optional<SC_PetDrawList> draw;
    if (product.StoreCategory == eStoreCategory::Summon) {
        draw = DrawPets(player, product, request.count);
    } else {
        GiveContents(player, goods, product, request.count);
    }
    // Told once, when price, mileage and contents are all settled, and before the reply.
    goods.Tell();
    Deeds(player).BuyInStore(product.ID);
    player.Send(SC_BM_Buy{Result::Success, bought});
    if (draw) player.Send(*draw);
}

SC_CashItemStorageList TellStorage(Player& player, const CS_CashItemStorageList&) {
    return {player.Household().storeStorage};
}

// All of them, or none. What the tables have no more stays.
void TakeOut(Player& player, const CS_PopFromCashItemStorage& request) {
    std::vector<CashItemStoragePacket>& storage = player.Household().storeStorage;
    Goods goods(player, {eItemFromType::BMStore});
    std::vector<int64_t> taken;
    std::vector<SC_PetDrawList> draws;
    // An idx that is named twice is refused the second time, as its entry is erased by then.
    for (int64_t idx : request.idxList) {
        auto entry = std::ranges::find(storage, idx, &CashItemStoragePacket::idx);
        if (entry == storage.end()) throw Refusal(Result::InvalidCashItemStorage);
        Row<BMStoreData> product = Tables::Get<LoaderBMStoreData>().GetBMStoreData(entry->bmStoreId);
        // Such an entry is neither erased nor named in the reply. If the request holds nothing
        // else, it is refused below.
        if (!product) continue;
        if (product->StoreCategory == eStoreCategory::Summon) {
            // Kept until the reply has gone out, in the same order as in Buy. An entry stands for
            // one piece, hence the count of 1.
            draws.push_back(DrawPets(player, *product, 1));
        } else if (Result result = goods.GiveAll(DrawContents(player, *product, 1)); result != Result::Success) {
            throw Refusal(result);
        }
        // Erasing makes the iterator invalid, so it comes after the last use of the entry.
        storage.erase(entry);
        taken.push_back(idx);
    }
    if (taken.empty()) throw Refusal(Result::InvalidBMStoreId);
    goods.Tell();
    player.Send(SC_PopFromCashItemStorage{Result::Success, taken});
    for (const SC_PetDrawList& draw : draws) player.Send(draw);
}

const Requests cashStoreRequests = {
    {Stage::Zone, Buy, RefusedBy<SC_BM_Buy>()},
    {Stage::Zone, TakeOut, RefusedBy<SC_PopFromCashItemStorage>()},
    {Stage::Zone, TellPurchases},
    {Stage::Zone, TellEventPurchases},
    {Stage::Zone, TellStorage},
};

}
}
