// Collections take items for good, and make their owner stronger.

#include <tuple>
#include <utility>
#include <vector>

#include <gmock/gmock.h>

#include "client/protocol/Collection.h"
#include "client/protocol/Contents.h"
#include "client/protocol/Goods.h"
#include "client/protocol/Inventory.h"
#include "client/protocol/ItemGrowth.h"
#include "demo/server/Goods.h"
#include "tests/demo/server/HeroWorld.h"

using namespace vanta;
using Result = ePacketCommonResult;
using testing::ElementsAre;
using testing::UnorderedElementsAre;

namespace {

// Of the veteran's, the first two are complete.
constexpr int32_t Arms = 1001;
constexpr int32_t Stores = 1202;
// So is this one of pets.
constexpr int32_t CleverTails = 2203;
// The veteran has already registered two of its three items, so a lunch is all that it lacks.
constexpr int32_t Picnic = 1003;
// It needs armour at these enchant levels.
constexpr int32_t TemperedSentinel = 1204;
// Wants the five pieces from Helmet to Boots, whose numbers follow one another, without any
// enchantment. One test loops over that range, and BrokenArmor lies just outside it.
constexpr int32_t Sentinel = 1201;
constexpr int32_t OldFeast = 1502;

constexpr int32_t Helmet = 211;
constexpr int32_t Armor = 212;
constexpr int32_t Boots = 215;
constexpr int32_t BrokenArmor = 216;
constexpr int32_t TeleportScroll = 402;
constexpr int32_t Lunch = 425;

// Items are put into the bag directly on the server, and their serials are then offered to a
// collection by request, as a client would do it.
class CollectionsTest : public HeroWorld {
protected:
    // In a slot of its own, unless it stacks.
    int64_t Give(int32_t itemId, int64_t count = 1, int32_t level = 0) {
        demo::Goods(Ann()).Give({.itemId = itemId, .count = count, .enchantLevel = level});
        // The last item in the bag is the one just given only if it took a new slot. For something
        // that stacks, the bag must hold none of it beforehand.
        return Items().back().serial;
    }
    SC_RegisterItemCollection Register(int32_t collectionId, int64_t serial) {
        return ann.Ask<SC_RegisterItemCollection>(CS_RegisterItemCollection{collectionId, serial});
    }
};

}

TEST_F(CollectionsTest, TheVeteransAreTold) {
    SC_CollectionInfo info = ann.Ask<SC_CollectionInfo>(CS_CollectionInfo());
    EXPECT_EQ(info.result, Result::Success);
    EXPECT_THAT(info.completedCollectionIdList, ElementsAre(Arms, Stores, CleverTails));
    // Copied into pairs so that they can be compared without regard to their order.
    std::vector<std::pair<eCollectionType, int32_t>> counts;
    for (const auto& [type, count] : info.materialCountList) counts.emplace_back(type, count);
    // Without the one of the festival.
    EXPECT_THAT(counts,
                UnorderedElementsAre(std::pair(eCollectionType::Item, 14), std::pair(eCollectionType::EnchantFail, 1),
                                     std::pair(eCollectionType::Pet, 23)));
}

TEST_F(CollectionsTest, TheLastItemCompletesACollection) {
    int64_t lunches = Give(Lunch, 2);
    // Lets the packets caused by the gift arrive, so that they are counted as earlier ones and
    // removed from the list below.
    run.Run(0.1);
    size_t earlier = ann.Waiting().size();
    // Sent without taking the reply, so that reply and notice both stay in the queue and their
    // order can be checked: the client is told the result before the change of its goods.
    ann.Send(CS_RegisterItemCollection{Picnic, lunches});
    std::vector<ePacketId> order = ann.Waiting();
    order.erase(order.begin(), order.begin() + static_cast<ptrdiff_t>(earlier));
    EXPECT_THAT(order, ElementsAre(ePacketId::SC_RegisterItemCollection, ePacketId::SC_NotifyGoods));
    SC_RegisterItemCollection reply = ann.Take<SC_RegisterItemCollection>().value();
    EXPECT_EQ(reply.result, Result::Success);
    EXPECT_EQ(reply.collectionPacket.state, eCollectionState::Completed);
    EXPECT_THAT(reply.collectionPacket.collectionList, ElementsAre(505, 420, Lunch));
    // One of the two lunches is used up. The other shows that the repeated request fails because
    // the collection is complete, not for want of an item.
    EXPECT_EQ(CountOf(Lunch), 1);
    EXPECT_EQ(Register(Picnic, lunches).result, Result::AlreadyCompletedCollection);
}

TEST_F(CollectionsTest, OnlyACompleteCollectionMakesStronger) {
    int32_t before = Ann().Body().maxHP;
    for (int32_t itemId = Helmet; itemId <= Boots; ++itemId) {
        // Checked at the start of each pass, so it covers the state after none to four of the five
        // pieces. Only the fifth brings the 80 points.
        EXPECT_EQ(Ann().Body().maxHP, before);
        ASSERT_EQ(Register(Sentinel, Give(itemId)).result, Result::Success);
        run.Run(0.2);
    }
    EXPECT_EQ(Ann().Body().maxHP, before + 80);
    // Coming back from the lobby must neither lose the bonus nor add it a second time.
    ann.Leave(eZoneChangeType::GotoLobby);
    ann.Arrive();
    EXPECT_EQ(Ann().Body().maxHP, before + 80);
}

TEST_F(CollectionsTest, WhatEnchantingBreaksFitsItsCollection) {
    struct {
        int32_t itemId;
        int32_t scrollId;
        int32_t brokenId;
        int32_t collectionId;
    } cases[] = {{143, 416, 122, 1601}, {141, 416, 142, 1601}, {Armor, 417, BrokenArmor, 1602}, {309, 621, 310, 1602}};
    // Drops what the veteran has registered before, since a broken item already in its collection
    // could not be registered again.
    Hero().collections.Clear();
    for (const auto& [itemId, scrollId, brokenId, collectionId] : cases) {
        SCOPED_TRACE(itemId);
        Items().clear();
        Give(scrollId);
        // The first level at which it can break.
        int64_t serial = Give(itemId, 1, 3);
        // Fixes the next roll near the top of its range, which makes the enchantment fail and
        // break the item.
        server->world.dice.Preset({0.9999});
        ASSERT_EQ(ann.Ask<SC_EnchantItem>(CS_EnchantItem{serial, scrollId}).result, Result::DestoryItemByEnchant);
        EXPECT_EQ(Register(collectionId, Spare(brokenId).serial).result, Result::Success);
    }
}

TEST_F(CollectionsTest, AnItemIsAnnouncedOnceItHasTheLevelThatIsWanted) {
    constexpr int32_t Sword = 111;
    constexpr int32_t Scroll = 416;
    Items().clear();
    Give(Scroll, 2);
    int64_t sword = Give(Sword);
    run.Run(0.1);
    // Removes the notices that the gifts themselves may have caused, so that those below come from
    // enchanting.
    while (ann.Take<SC_ContentNotify>()) {
    }
    // The first success brings the sword to a level that a collection wants, and the second takes
    // it past that, so only the first is announced.
    for (bool isWanted : {true, false}) {
        ASSERT_EQ(ann.Ask<SC_EnchantItem>(CS_EnchantItem{sword, Scroll}).result, Result::Success);
        auto notice = ann.Take<SC_ContentNotify>();
        ASSERT_EQ(notice.has_value(), isWanted);
        if (notice) EXPECT_EQ(notice->notifyInfoList.at(0).type, eContentNotifyType::Collection);
    }
}

TEST_F(CollectionsTest, WhatIsRefusedStaysInTheBag) {
    using enum Result;
    int64_t plain = Give(Armor);
    int64_t tempered = Give(Armor, 1, 4);
    int64_t locked = Give(Armor);
    // Has to follow directly after the gift, because it locks whatever is last in the bag.
    Items().back().isLocked = true;
    int64_t worn = Give(Armor);
    ASSERT_EQ(ann.Ask<SC_EquipItem>(CS_EquipItem{.serial = worn}).result, Success);
    // The same kind of armour is offered in several states, so that each row fails for one reason.
    // The level has to match exactly: a piece at level 4 is refused where a plain one is wanted,
    // with the same result as a plain one where a higher level is wanted.
    const std::tuple<Result, int32_t, int64_t> cases[] = {
        {NotFoundCollection, 1, plain},
        {WrongCollectionAction, OldFeast, Spare(TeleportScroll).serial},
        {NotFoundInventoryItem, Sentinel, 1},
        {NotFoundInventoryItem, Sentinel, -1},
        {InvalidCollectionMaterial, Sentinel, Give(BrokenArmor)},
        {CannotDoItByItemLock, Sentinel, locked},
        {CannotRegisterEquipedItem, Sentinel, worn},
        {NotEnoughEnhancedLevel, Sentinel, tempered},
        {NotEnoughEnhancedLevel, TemperedSentinel, plain},
    };
    for (const auto& [result, collectionId, serial] : cases) {
        ExpectRefusal<SC_RegisterItemCollection>(result, CS_RegisterItemCollection{collectionId, serial});
    }
    // What is worn in the other set can go.
    ann.Ask<SC_EquipSwitching>(CS_EquipSwitching{eEquipSetType::Set_2});
    EXPECT_EQ(Register(Sentinel, worn).result, Success);
}
