// What players gamble with: enchanting, options, and the restoring of what has broken.

#include <algorithm>
#include <deque>
#include <map>
#include <string>
#include <tuple>
#include <vector>

#include <gmock/gmock.h>

#include "client/data/loaders/item/LoaderItemRenewedData.h"
#include "client/protocol/Goods.h"
#include "client/protocol/Inventory.h"
#include "client/protocol/ItemGrowth.h"
#include "client/protocol/Option.h"
#include "client/protocol/ZoneNotice.h"
#include "client/protocol/enums/Option.h"
#include "demo/server/Announcements.h"
#include "demo/server/Goods.h"
#include "demo/server/Tables.h"
#include "tests/demo/server/HeroWorld.h"

using namespace vanta;
using Result = ePacketCommonResult;
using testing::ElementsAre;

namespace {

constexpr int32_t Sword = 111;
constexpr int32_t Dawnbringer = 141;
constexpr int32_t BrokenDawnbringer = 142;
constexpr int32_t Armor = 212;
constexpr int32_t BrokenArmor = 216;
constexpr int32_t Potion = 401;
constexpr int32_t WeaponScroll = 416;
constexpr int32_t ArmorScroll = 417;
constexpr int32_t DarkScroll = 602;
constexpr int32_t BlessedScroll = 603;
constexpr int32_t ArtisanScroll = 604;
constexpr int32_t RingScroll = 621;
constexpr int32_t RuneDust = 661;
constexpr int32_t RuneCrystal = 662;
constexpr int32_t Letter = 671;

// A draw below the chance succeeds, so 0 wins wherever there is a chance at all, and 0.9999 loses
// unless success is certain. BadLuck holds two draws because a failure may be followed by a second
// one, on whether the item breaks.
const std::deque<double> Luck{0};
const std::deque<double> BadLuck{0.9999, 0.9999};

// Items are put straight into the bag and named by their serials, the dice are preset, and then
// ann asks the server as a client would. Tests compare the reply with the bag and the gold, so
// what is told and what is done must agree.
class ForgeTest : public HeroWorld {
protected:
    ForgeTest() {
        // What the veteran has would get in the way.
        for (ItemPacket& item : Items()) item.isLocked = true;
        for (int32_t itemId = WeaponScroll; itemId <= ArmorScroll; ++itemId) Give(itemId, 10);
        for (int32_t itemId : {DarkScroll, BlessedScroll, ArtisanScroll, RingScroll, RuneDust, RuneCrystal, Letter}) {
            Give(itemId, 10);
        }
        run.Run(0.2);
    }

    demo::Goods Bag() { return demo::Goods(Ann()); }
    // Apart from stacks that are there already.
    int64_t Give(int32_t itemId, int64_t count = 1, int32_t level = 0, int32_t renewedId = 0) {
        // Takes the next serial of the realm itself, so it cannot collide with items that the
        // server makes later. Adding to the bag may move the other items in memory, so tests keep
        // serials, not pointers.
        int64_t serial = ++server->world.realm.lastItemSerial;
        Items().push_back({.itemId = itemId,
                           .count = count,
                           .serial = serial,
                           .equipSlot = {0, 0},
                           .equipSlotLR = {0, 0},
                           .enchantLevel = level,
                           .renewedId = renewedId,
                           .slotIndex = 1000 + static_cast<int32_t>(serial)});
        return serial;
    }
    // Gives nullptr when the item is gone. The pointer holds only until the bag changes.
    const ItemPacket* Find(int64_t serial) {
        auto item = std::ranges::find(Items(), serial, &ItemPacket::serial);
        return item == Items().end() ? nullptr : &*item;
    }
    // Of those that are not locked.
    int64_t CountOf(int32_t itemId) {
        int64_t count = 0;
        for (const ItemPacket& item : Items()) count += item.itemId == itemId && !item.isLocked ? item.count : 0;
        return count;
    }
    int64_t Gold() { return Bag().Amount(eItemType::Gold); }

    // A directLevel of 0 asks for an ordinary attempt; any other value, even a negative one, asks
    // to go directly to that level.
    SC_EnchantItem Enchant(int64_t serial, int32_t scroll, int32_t directLevel = 0) {
        return ann.Ask<SC_EnchantItem>(CS_EnchantItem{serial, scroll, directLevel != 0, directLevel});
    }
};

}

TEST_F(ForgeTest, AScrollRaisesKeepsLowersOrBreaks) {
    using enum Result;
    struct Case {
        int32_t scroll;
        int32_t level;
        // The draws in their order. For the blessed scroll the first decides on success. After a
        // success the second says how far it goes: from 4, a 0 leads to 5 and 0.9999 to 7, but
        // from 9 only to 10. After a failure the second decides whether the item breaks.
        std::deque<double> dice;
        Result result;
        int32_t reached;
        int64_t price;
        int64_t scrolls = 1;
        int32_t directLevel = 0;
    };
    // Raising costs 100 times the level to be reached, for each step. Going directly from 1
    // towards 9 stops at 3, so it takes two scrolls and 200 + 300 = 500 gold. Steps up to 3
    // succeed even with the worst draw.
    const Case cases[] = {
        {WeaponScroll, 2, BadLuck, Success, 3, 300},
        {WeaponScroll, 5, Luck, Success, 6, 600},
        {WeaponScroll, 5, BadLuck, DestoryItemByEnchant, 5, 600},
        {WeaponScroll, 0, BadLuck, Success, 2, 300, 2, 2},
        // Only as far as it is safe.
        {WeaponScroll, 1, BadLuck, Success, 3, 500, 2, 9},
        {DarkScroll, 8, BadLuck, Success, 7, 800},
        {ArtisanScroll, 9, BadLuck, NoChangeItemByEnchant, 9, 1000},
        {BlessedScroll, 4, {0, 0}, Success, 5, 500},
        {BlessedScroll, 4, {0, 0.9999}, Success, 7, 500},
        {BlessedScroll, 9, {0, 0.9999}, Success, 10, 1000},
        {BlessedScroll, 4, {0.9999, 0}, NoChangeItemByEnchant, 4, 500},
        {BlessedScroll, 4, BadLuck, DestoryItemByEnchant, 4, 500},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(testing::Message() << c.scroll << " at " << c.level << " to " << c.reached);
        int64_t serial = Give(Dawnbringer, 1, c.level);
        int64_t gold = Gold();
        int64_t scrolls = CountOf(c.scroll);
        // Counted anew for each case, since earlier cases leave broken items behind.
        int64_t broken = CountOf(BrokenDawnbringer);
        server->world.dice.Preset(c.dice);
        SC_EnchantItem reply = Enchant(serial, c.scroll, c.directLevel);
        // Draws that this case did not use must not decide the next one.
        server->world.dice.Preset({});
        EXPECT_EQ(reply.result, c.result);
        EXPECT_EQ(reply.enchantLevel, c.reached);
        EXPECT_EQ(Gold(), gold - c.price);
        EXPECT_EQ(CountOf(c.scroll), scrolls - c.scrolls);
        bool isBroken = c.result == DestoryItemByEnchant;
        EXPECT_EQ(reply.brokenItemId, isBroken ? BrokenDawnbringer : 0);
        EXPECT_EQ(CountOf(BrokenDawnbringer), broken + isBroken);
        // Has to stop the test on failure, because the item is used through Find below.
        ASSERT_EQ(Find(serial) == nullptr, isBroken);
        if (isBroken) {
            // What is left of the item comes last in the bag and keeps the level at which it
            // broke.
            EXPECT_EQ(Items().back().enchantLevel, c.level);
            EXPECT_FALSE(reply.failedItemList.empty());
        } else {
            EXPECT_EQ(Find(serial)->enchantLevel, c.reached);
        }
    }
}

TEST_F(ForgeTest, ABrokenItemIsTakenOffAndLeavesWhatTheReplyNames) {
    int64_t serial = Give(Armor, 1, 7);
    ASSERT_EQ(ann.Ask<SC_EquipItem>(CS_EquipItem{.serial = serial}).result, Result::Success);
    // Counts the whole bag by item, locked ones included, so the comparison at the end also
    // notices changes to things that have no part in this.
    std::map<int32_t, int64_t> before;
    for (const ItemPacket& item : Items()) before[item.itemId] += item.count;
    server->world.dice.Preset(BadLuck);
    SC_EnchantItem reply = Enchant(serial, ArmorScroll);
    ASSERT_EQ(reply.result, Result::DestoryItemByEnchant);
    EXPECT_EQ(reply.brokenItemId, BrokenArmor);
    ASSERT_EQ(reply.failedItemList.size(), 3u);
    std::map<int32_t, int64_t> after;
    for (const ItemPacket& item : Items()) after[item.itemId] += item.count;
    // Turns the old counts into the expected ones: armor and scroll go, the broken armor and the
    // parts named in the reply come. Another Armor has to be in the bag, as a count lowered to 0
    // would stay in this map but be missing from the other.
    --before[Armor];
    --before[ArmorScroll];
    ++before[BrokenArmor];
    for (const ItemIdCount& part : reply.failedItemList) before[part.itemId] += part.count;
    EXPECT_EQ(after, before);
    EXPECT_TRUE(std::ranges::none_of(Ann().Hero().info.viewItemList,
                                     [](const OtherItemPacket& item) { return item.itemId == Armor; }));
}

TEST_F(ForgeTest, EachSlotGetsAnOptionOfItsOwnAndOfTheRune) {
    int64_t serial = Give(Sword);
    struct Case {
        int32_t rune;
        int64_t count;
        int64_t price;
        std::vector<int32_t> options;
    };
    // Both runes are used on the same sword, so the second round also shows that new options
    // replace the old ones instead of joining them. With all draws at 0, dust gives 611, 621, 611
    // and crystal 612, 622, 612.
    for (const Case& wanted : {Case{RuneDust, 5, 1000, {611, 621, 611}}, {RuneCrystal, 2, 5000, {612, 622, 612}}}) {
        int64_t runes = CountOf(wanted.rune);
        int64_t gold = Gold();
        server->world.dice.Preset(std::deque<double>(6, 0));
        EXPECT_EQ(ann.Ask<SC_ItemOptionAttach>(CS_ItemOptionAttach{serial, wanted.rune}).result, Result::Success);
        EXPECT_EQ(Find(serial)->optionStatList, wanted.options);
        EXPECT_EQ(CountOf(wanted.rune), runes - wanted.count);
        EXPECT_EQ(Gold(), gold - wanted.price);
    }
}

TEST_F(ForgeTest, ALetterTellsWhatRestoresABrokenItem) {
    int64_t serial = Give(BrokenDawnbringer, 1, 8);
    const auto& tables = demo::Tables::Get<LoaderItemRenewedData>();
    int64_t letters = CountOf(Letter);
    SC_ItemAppraisal appraisal = ann.Ask<SC_ItemAppraisal>(CS_ItemAppraisal{serial});
    ASSERT_EQ(appraisal.result, Result::Success);
    // The appraisal is stored in the item itself, as the group of materials that will restore it.
    EXPECT_EQ(Find(serial)->renewedId, appraisal.materialGroupId);
    EXPECT_EQ(CountOf(Letter), letters - 1);

    std::vector<MaterialItemInfo> needs = tables.GetNeedsMaterialData(appraisal.materialGroupId);
    ASSERT_FALSE(needs.empty());
    // Gives exactly what is needed, so a count of 0 afterwards shows that the materials are used
    // up. They and the 13,000 gold are gone whether the attempt succeeds or not.
    auto attempt = [&](double luck) {
        for (const MaterialItemInfo& need : needs) Give(need.itemId, need.itemCount);
        server->world.dice.Preset({luck});
        int64_t gold = Gold();
        SC_ItemRenewed reply = ann.Ask<SC_ItemRenewed>(CS_ItemRenewed{serial});
        EXPECT_EQ(reply.result, Result::Success);
        EXPECT_EQ(Gold(), gold - 13'000);
        for (const MaterialItemInfo& need : needs) EXPECT_EQ(CountOf(need.itemId), 0);
        return reply.isRenewed;
    };
    // The chance is 0.6: a draw of exactly 0.6 fails, and 0.5999 succeeds.
    EXPECT_FALSE(attempt(0.6));
    // The appraisal outlives a failure, so the next attempt needs no new letter.
    EXPECT_EQ(Find(serial)->renewedId, appraisal.materialGroupId);
    EXPECT_FALSE(ann.Take<SC_NotifyMessage>());
    EXPECT_TRUE(attempt(0.5999));
    // The restored item is a new one with a serial of its own, at the end of the bag. Only the
    // level of 8 is carried over.
    EXPECT_FALSE(Find(serial));
    EXPECT_EQ(Items().back().itemId, Dawnbringer);
    EXPECT_EQ(Items().back().enchantLevel, 8);
    // The second parameter joins the item's id and its level: 141 is Dawnbringer, and 8 is what it
    // was restored with.
    EXPECT_THAT(ann.Take<SC_NotifyMessage>().value().msgList.at(0).paramList, ElementsAre("Veteran1", "#141#8"));
}

TEST_F(ForgeTest, LoweringAnItemIsNoFailure) {
    // Reads the progress of one achievement, which is compared before and after each attempt.
    auto failures = [&] {
        constexpr int32_t ThreeFailures = 100012;
        return Hero().achievements.held.At(ThreeFailures).proceedingCount;
    };
    int32_t before = failures();
    // The dark scroll takes the item from 8 to 7, which is its purpose and must not count. The
    // weapon scroll below really fails.
    Enchant(Give(Dawnbringer, 1, 8), DarkScroll);
    EXPECT_EQ(failures(), before);
    server->world.dice.Preset(BadLuck);
    Enchant(Give(Dawnbringer, 1, 8), WeaponScroll);
    EXPECT_EQ(failures(), before + 1);
}

TEST_F(ForgeTest, GreatSuccessesAreToldToAllOnceTheyAreConfirmed) {
    Traveller ben(run, server->Port());
    ben.Enter(8);
    int64_t serial = Give(Dawnbringer, 1, 6);
    // Returns how many messages ben gets for one attempt. Confirming twice must not tell the
    // others twice.
    auto told = [&](int32_t scroll) {
        server->world.dice.Preset(Luck);
        Enchant(serial, scroll);
        ann.Send(CS_ConfirmEnchantItem());
        ann.Send(CS_ConfirmEnchantItem());
        int count = 0;
        while (ben.Take<SC_NotifyMessage>()) ++count;
        return count;
    };
    // The sword goes from 6 to 7, to 8 and to 9, and only the last two are worth a message. The
    // dark scroll then lowers it, which is not told even though it succeeds.
    EXPECT_EQ(told(WeaponScroll), 0);
    EXPECT_EQ(told(WeaponScroll), 1);
    EXPECT_EQ(told(WeaponScroll), 1);
    EXPECT_EQ(told(DarkScroll), 0);
}

TEST_F(ForgeTest, WhoWishesSoIsNotNamed) {
    constexpr int32_t RestoredMessage = 2132;
    // The option is switched on first and off afterwards, so the test also shows that the name
    // comes back.
    for (bool hidesName : {true, false}) {
        ann.Ask<SC_SetGameOption>(
            CS_SetGameOption{{{static_cast<int32_t>(eGameOptionType::ItemGainNotifyNameHide), hidesName}}});
        demo::Announce(Ann(), RestoredMessage, {.itemId = Dawnbringer});
        run.Run(0.1);
        EXPECT_EQ(ann.Take<SC_NotifyMessage>().value().msgList.at(0).paramList.at(0), hidesName ? " " : "Veteran1");
    }
}

// The client shows results before the bag changes, but rolls new options from the item that it has been told of.
TEST_F(ForgeTest, RepliesAndNoticesHaveTheirOrder) {
    using Id = ePacketId;
    auto order = [&](const auto& request) {
        // Only what arrives after the request counts, so the packets that were already waiting are
        // cut off from the front. Kinds that may come in between at any time are then left out.
        size_t earlier = ann.Waiting().size();
        server->world.dice.Preset(Luck);
        ann.Send(request);
        std::vector<ePacketId> ids = ann.Waiting();
        ids.erase(ids.begin(), ids.begin() + static_cast<ptrdiff_t>(earlier));
        std::erase_if(ids, [](ePacketId id) {
            return id == Id::SC_SyncEvent || id == Id::SC_BattleEvent || id == Id::SC_AchievementAction ||
                   id == Id::SC_UserEventList;
        });
        return ids;
    };
    // No collection wants it at the next level, or there would be another notice.
    int64_t sword = Give(Sword, 1, 1);
    // It counts as appraised already, with group 2, so no letter is needed before it is restored.
    int64_t broken = Give(BrokenDawnbringer, 1, 0, 2);
    Give(515, 5);
    EXPECT_THAT(order(CS_EnchantItem{sword, WeaponScroll}), ElementsAre(Id::SC_EnchantItem, Id::SC_NotifyGoods));
    EXPECT_THAT(order(CS_ItemOptionAttach{sword, RuneDust}), ElementsAre(Id::SC_NotifyGoods, Id::SC_ItemOptionAttach));
    EXPECT_THAT(order(CS_ItemRenewed{broken}),
                ElementsAre(Id::SC_NotifyMessage, Id::SC_ItemRenewed, Id::SC_NotifyGoods));
}

TEST_F(ForgeTest, WhatIsRefusedChangesNothing) {
    using enum Result;
    // Each item is made to fail for one reason: one is at the highest level, one at 0 cannot be
    // lowered, one is broken but not appraised, and one is appraised but lacks its materials.
    int64_t sword = Give(Sword, 1, 3);
    int64_t best = Give(Sword, 1, 10);
    int64_t fresh = Give(Sword);
    int64_t broken = Give(BrokenDawnbringer);
    int64_t appraised = Give(BrokenDawnbringer, 1, 0, 1);
    int64_t potion = Give(Potion);
    int64_t locked = Give(Sword);
    int64_t lockedBroken = Give(BrokenDawnbringer);
    for (ItemPacket& item : Items()) item.isLocked |= item.serial == locked || item.serial == lockedBroken;
    Traveller ben(run, server->Port());
    ben.Enter(8);
    // A serial that exists, but in the bag of another player.
    int64_t foreign = PlayerOf(8).Hero().items.front().serial;

    const std::tuple<Result, CS_EnchantItem> enchants[] = {
        {NotFoundInventoryItem, {foreign, WeaponScroll}},
        {CannotDoItByItemLock, {locked, WeaponScroll}},
        {BrokenItemCanNotEnchant, {broken, WeaponScroll}},
        {NoItemEnchantData, {potion, WeaponScroll}},
        {InvalidEnchantScrollItem, {sword, Potion}},
        {InvalidEnchantScrollItem, {sword, -1}},
        {NotMatchEnchantScroll, {sword, RingScroll}},
        {CanNotMoreItemEnchant, {best, WeaponScroll}},
        {InvaildEnchantValue, {fresh, DarkScroll}},
        {CannotDirectEnchant, {sword, WeaponScroll, true, 5}},
        {CannotDirectEnchant, {fresh, WeaponScroll, true, -5}},
        {OnlyNormalScrollInDirectEnchant, {fresh, BlessedScroll, true, 3}},
    };
    for (const auto& [result, request] : enchants) ExpectRefusal<SC_EnchantItem>(result, request);
    ExpectRefusal<SC_ItemOptionAttach>(CannotAttachOptionItemType, CS_ItemOptionAttach{broken, RuneDust});
    ExpectRefusal<SC_ItemOptionAttach>(InvalidAttachOptionMaterialType, CS_ItemOptionAttach{sword, WeaponScroll});
    ExpectRefusal<SC_ItemOptionAttach>(CannotDoItByItemLock, CS_ItemOptionAttach{locked, RuneDust});
    ExpectRefusal<SC_ItemAppraisal>(NoRenewedItemData, CS_ItemAppraisal{sword});
    ExpectRefusal<SC_ItemAppraisal>(CannotRenewedByItemLock, CS_ItemAppraisal{lockedBroken});
    ExpectRefusal<SC_ItemRenewed>(CannotRenewedByNotAppraisal, CS_ItemRenewed{broken});
    ExpectRefusal<SC_ItemRenewed>(NotFoundRenewedMaterialItem, CS_ItemRenewed{appraised});

    // One scroll, two levels.
    Bag().TakeAny(WeaponScroll, CountOf(WeaponScroll) - 1);
    ExpectRefusal<SC_EnchantItem>(NotFoundEnchantMaterialItem, CS_EnchantItem{fresh, WeaponScroll, true, 2});
    Bag().TakeAny(Letter, CountOf(Letter));
    ExpectRefusal<SC_ItemAppraisal>(NotFoundRenewedIdentifyItem, CS_ItemAppraisal{broken});
    // One use of dust takes 5, so 4 are just too few.
    Bag().TakeAny(RuneDust, CountOf(RuneDust) - 4);
    ExpectRefusal<SC_ItemOptionAttach>(NotEnoughMaterialItemCount, CS_ItemOptionAttach{sword, RuneDust});
    // Leaves 99 gold, one less than the first level costs. The last weapon scroll is still there,
    // so only the gold is missing. The appraised item lacks its materials as before, but now the
    // gold is named, as it is checked first.
    Bag().Pay(eItemType::Gold, Gold() - 99);
    ExpectRefusal<SC_EnchantItem>(NotEnoughCurrencyAmount, CS_EnchantItem{fresh, WeaponScroll});
    ExpectRefusal<SC_ItemRenewed>(NotEnoughCurrencyAmount, CS_ItemRenewed{appraised});
}
