#pragma once

#include <cstdint>
#include <set>

#include "client/protocol/Trade.h"
#include "demo/server/Player.h"

namespace vanta::demo {

// The exchange, where players sell to each other. What the server itself sells and buys there is in Stalls.h.
class Market {
public:
    static constexpr TimeSpan OnSale{3 * TimeSpan::TicksPerDay};

    explicit Market(World& world) : _world(world) {}

    // Null if it is gone.
    TradeRecord* Find(int64_t idx);
    // From now on it is on sale. The reference is valid until something else is offered or removed.
    TradeRecord& Offer(int64_t charId, TradeItemPacket item);
    // Somebody has paid for it. The seller is told soon.
    void Sell(TradeRecord& trade);
    void Withdraw(const TradeRecord& trade);
    // Only until the server ends.
    bool WasWithdrawn(int64_t idx) const { return _withdrawn.contains(idx); }
    // Nobody will come for what that character has here.
    void Forget(int64_t charId);
    // Tells the player if proceeds or unsold items wait for it.
    void Announce(const Player& player) const;

    // Of an item: what a single one usually costs. 0 for one that the tables lack.
    static double UsualPrice(int32_t itemId, int32_t enchantLevel);
    SC_TradeItemPriceCheck Prices(int32_t itemId, int32_t enchantLevel) const;

    // What comes to its end, and what the traders do.
    void Step();

private:
    void Remove(const TradeRecord& trade);
    void CountSale(const TradeItemPacket& item);
    // What was sold in so many days up to that one.
    TradePriceInfoPacket SalesOf(int32_t itemId, int32_t enchantLevel, DateTime lastDay, int days) const;
    void Expire();
    void TellSellers();

    World& _world;
    std::set<int64_t> _withdrawn;
    // By character: whose offers have been sold or have expired, until they are told.
    std::set<int64_t> _sellersWithNews;
    DateTime _nextStep;
    DateTime _nextDelivery;
};

// What the seller gets of a price.
int32_t ProceedsOf(int32_t price);
// Into the character's history, at the item's `selledTime`.
void RememberPurchase(CharacterRecord& character, const TradeItemPacket& item);
void RememberSale(CharacterRecord& character, const TradeItemPacket& item);

}
