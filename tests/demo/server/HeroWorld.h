/*
 * Gives tests a ready player and direct access to the server's records of her. Requests go through
 * ann as a client would send them, while Hero and Items reach the same character inside the
 * server, so a test can arrange a state, ask for something and compare. Both sides share one
 * world.
 */
#pragma once

#include <algorithm>
#include <cstdint>
#include <stdexcept>
#include <vector>

#include "client/protocol/Goods.h"
#include "demo/server/Gear.h"
#include "engine/base/Members.h"
#include "tests/demo/server/ServerWorld.h"
#include "tests/demo/server/Traveller.h"

namespace vanta {

// Ann plays the veteran, whose items are at hand.
class HeroWorld : public ServerWorld {
protected:
    HeroWorld() { ann.Enter(7); }

    demo::Player& Ann() { return PlayerOf(7); }
    demo::CharacterRecord& Hero() { return Ann().Hero(); }
    std::vector<ItemPacket>& Items() { return Hero().items; }
    // Adds the entry if the purse has none, so it can be set as well as read.
    static int64_t& GoldOf(demo::Player& player) { return player.Household().purse.GetOrAdd(eItemType::Gold); }

    // The first of these that is worn in no set.
    static ItemPacket& Spare(std::vector<ItemPacket>& items, int32_t itemId) {
        auto item = std::ranges::find_if(
            items, [itemId](const ItemPacket& other) { return other.itemId == itemId && !demo::IsWorn(other); });
        if (item == items.end()) throw std::runtime_error("there is no spare one");
        return *item;
    }
    ItemPacket& Spare(int32_t itemId) { return Spare(Items(), itemId); }
    static int64_t CountOf(const std::vector<ItemPacket>& items, int32_t itemId) {
        int64_t count = 0;
        // Adds up the sizes of the stacks, not their number.
        for (const ItemPacket& item : items) count += item.itemId == itemId ? item.count : 0;
        return count;
    }
    int64_t CountOf(int32_t itemId) { return CountOf(Items(), itemId); }

    // Nothing changes by it, and nothing is told.
    template <class Reply, class Request>
    void ExpectRefusal(ePacketCommonResult result, const Request& request) {
        // A copy of the whole realm, taken after the caller has built its request, so what that
        // needed is already part of it.
        demo::Realm before = server->world.realm;
        while (ann.Take<SC_NotifyGoods>()) {
        }
        EXPECT_EQ(ann.Ask<Reply>(request).result, result);
        EXPECT_TRUE(IsSame(server->world.realm, before)) << EnumName(result);
        EXPECT_FALSE(ann.Take<SC_NotifyGoods>()) << EnumName(result);
    }

    Traveller ann{run, server->Port()};
};

}
