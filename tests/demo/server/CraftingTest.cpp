// Making items of others, and taking them apart.

#include <algorithm>
#include <limits>
#include <tuple>
#include <vector>

#include <gmock/gmock.h>

#include "client/data/loaders/crafting/LoaderCraftingData.h"
#include "client/data/loaders/crafting/LoaderCraftingMaterial.h"
#include "client/protocol/Crafting.h"
#include "client/protocol/Inventory.h"
#include "client/protocol/Warehouse.h"
#include "demo/server/Characters.h"
#include "demo/server/Goods.h"
#include "demo/server/Tables.h"
#include "tests/client/TableChanges.h"
#include "tests/demo/server/HeroWorld.h"

using namespace vanta;
using Result = ePacketCommonResult;
using testing::ElementsAre;

namespace {

constexpr int32_t Sword = 111;
constexpr int32_t CaptainBlade = 121;
constexpr int32_t GuardSword = 131;
constexpr int32_t Shield = 151;
constexpr int32_t Cap = 203;
constexpr int32_t Dawnbringer = 141;
constexpr int32_t Potion = 401;
constexpr int32_t Hide = 501;
constexpr int32_t Ore = 502;
constexpr int32_t Herb = 503;
constexpr int32_t OakLog = 506;
constexpr int32_t Emerald = 507;
constexpr int32_t Crystal = 508;
// As a failure gives it: not for trade.
constexpr int32_t BoundEmerald = 520;
constexpr int32_t StarIron = 510;
constexpr int32_t Ingot = 512;
constexpr int32_t MoonSilver = 515;
constexpr int32_t Steel = 517;

constexpr int32_t SwordRecipe = 110101;
constexpr int32_t GuardSwordRecipe = 110102;
constexpr int32_t CaptainBladeRecipe = 110103;
constexpr int32_t HelmetRecipe = 220102;
constexpr int32_t PotionRecipe = 410101;
constexpr int32_t BagExtension = 510104;
constexpr int32_t Festival = 520101;
constexpr int32_t PastFestival = 520102;

// A purse, and nothing else.
class CraftingTest : public HeroWorld {
protected:
    // The tests compare exact counts and whole bags, so nothing that the hero usually owns may
    // remain.
    CraftingTest() {
        Items().clear();
        Warehouse().clear();
    }

    std::vector<ItemPacket>& Warehouse() { return Ann().Household().warehouse; }
    // The result is the serial of the last item in the bag. That is the new item only if it took a
    // slot of its own at the end, so the tests use it for equipment and for a first potion.
    int64_t Give(int32_t itemId, int64_t count = 1, int32_t level = 0) {
        demo::Goods(Ann()).Give({.itemId = itemId, .count = count, .enchantLevel = level});
        return Items().back().serial;
    }
    void Store(int32_t itemId, int64_t count) { demo::Goods(Ann()).Store({.itemId = itemId, .count = count}); }
    // So that the character can carry that much more.
    void FillUpTo(int64_t weight) {
        // Adds ore one by one for as long as more than the wanted amount still fits. With 20, it
        // goes on while 21 pieces would fit, and stops with room for 20. A bag that has less room
        // from the start is left as it is.
        demo::Goods goods(Ann());
        while (goods.CheckRoom({{.itemId = Ore, .count = weight + 1}}) == Result::Success) goods.Give(Ore);
    }
    // Reads the first counter of the quest, and throws if the quest has none.
    int32_t CountFor(int32_t questId) { return Hero().quests.quests.At(questId).proceedingValueCountList.at(0); }
    int64_t Gold() { return demo::Goods(Ann()).Amount(eItemType::Gold); }
    SC_ItemCraft Craft(int32_t recipeId, int32_t count, std::vector<int32_t> materials) {
        return ann.Ask<SC_ItemCraft>(CS_ItemCraft{recipeId, count, std::move(materials)});
    }
    int32_t Remaining(int32_t recipeId) {
        return ann.Ask<SC_CraftingLimit>(CS_CraftingLimit{recipeId}).remainCraftingCount;
    }
};

}

TEST_F(CraftingTest, EachOfSeveralCraftsHasItsOwnLuck) {
    // Each craft takes a sword, 3 ingots, 4 logs and 500 gold. Three crafts need 9 ingots: the bag
    // gives its 5 and the warehouse 4 of its 10, which leaves 6.
    Give(Sword, 3);
    Give(Ingot, 5);
    Give(OakLog, 12);
    Store(Ingot, 10);
    int64_t gold = Gold();
    // One roll for each craft: a low one is a great success and makes the better blade, a middle
    // one makes the guard sword, and a high one fails and leaves three pieces of ore.
    server->world.dice.Preset({0.05, 0.5, 0.95});
    SC_ItemCraft reply = Craft(GuardSwordRecipe, 3, {Ingot, OakLog, Sword});
    ASSERT_EQ(reply.result, Result::Success);
    EXPECT_THAT((std::vector{reply.greatSuccessCount, reply.successCount, reply.failCount}), ElementsAre(1, 1, 1));
    // The bag comes first.
    ASSERT_EQ(reply.remainMaterialList.size(), 1u);
    // Whatever was used up is not in this list. The swords, the logs and the ingots of the bag are
    // all gone, so the stack in the warehouse is the single entry.
    EXPECT_EQ(reply.remainMaterialList.front().serial, Warehouse().front().serial);
    EXPECT_EQ(reply.remainMaterialList.front().count, 6);
    EXPECT_EQ(CountOf(Warehouse(), Ingot), 6);
    EXPECT_EQ(Gold(), gold - 1500);
    std::vector<std::pair<int32_t, int64_t>> bag;
    for (const ItemPacket& item : Items()) bag.emplace_back(item.itemId, item.count);
    EXPECT_THAT(bag,
                testing::UnorderedElementsAre(std::pair(CaptainBlade, 1), std::pair(GuardSword, 1), std::pair(Ore, 3)));
}

// The recipe takes a sword at +3, two pieces of steel or of what stands in for it, and silver or gems.
TEST_F(CraftingTest, ALineTakesWhatWasChosenForIt) {
    struct Case {
        int32_t material;
        std::vector<int32_t> choices;
        Result result;
    };
    // The choices may come in any order. Star iron and moon silver can stand in for steel, but
    // ingots cannot. A request is refused if a line has no choice, if the chosen material is not
    // in the bag, or if one choice is repeated for all lines.
    const Case cases[] = {
        {Steel, {GuardSword, Steel, Emerald}, Result::Success},
        {StarIron, {GuardSword, Emerald, StarIron}, Result::Success},
        {MoonSilver, {GuardSword, Emerald, MoonSilver}, Result::Success},
        {MoonSilver, {GuardSword, Emerald, Steel}, Result::NotEnoughItemCount},
        {Steel, {GuardSword, Emerald}, Result::NotEnoughItemCount},
        {Steel, {Steel, Steel, Steel}, Result::NotEnoughItemCount},
        {Ingot, {GuardSword, Emerald, Ingot}, Result::NotEnoughItemCount},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(testing::PrintToString(c.choices));
        // Each case needs the same bag, as the successful ones use up what they take.
        Items().clear();
        Give(GuardSword);
        // There is a plain guard sword beside the one at +3, so the test can tell whether the
        // recipe picks the right one.
        int64_t tempered = Give(GuardSword, 1, 3);
        Give(c.material, 2);
        Give(Emerald);
        Give(BoundEmerald);
        server->world.dice.Preset({0.5});
        EXPECT_EQ(Craft(CaptainBladeRecipe, 1, c.choices).result, c.result);
        // Used as a number below: one blade if it was made, none if not.
        bool isMade = c.result == Result::Success;
        EXPECT_EQ(CountOf(CaptainBlade), isMade);
        // Choosing the emerald also takes the bound one. The line needs two gems and the bag has
        // one of each, so both must go.
        for (int32_t itemId : {c.material, Emerald, BoundEmerald}) EXPECT_EQ(CountOf(itemId) == 0, isMade);
        EXPECT_EQ(CountOf(GuardSword), isMade ? 1 : 2);
        // The count alone would not show which of the two swords is gone; the serial does.
        EXPECT_EQ(std::ranges::count(Items(), tempered, &ItemPacket::serial), !isMade);
    }
}

TEST_F(CraftingTest, WhatIsLockedOrWornIsNoMaterial) {
    Give(Ingot, 3);
    Give(OakLog, 4);
    Give(Sword);
    Items().back().isLocked = true;
    int64_t worn = Give(Sword);
    ASSERT_EQ(ann.Ask<SC_EquipItem>(CS_EquipItem{.serial = worn}).result, Result::Success);
    // The sword was put on in one set, and now the other set is in use. It still counts as worn,
    // though the character does not wear it at the moment.
    ann.Ask<SC_EquipSwitching>(CS_EquipSwitching{eEquipSetType::Set_2});
    Store(Sword, 1);
    Warehouse().back().isLocked = true;
    // The warehouse leaves a locked item out of the list that it sends for crafting.
    EXPECT_TRUE(ann.Ask<SC_WarehousePartialInfo>(CS_WarehousePartialInfo()).itemList.empty());
    ExpectRefusal<SC_ItemCraft>(Result::NotEnoughItemCount, CS_ItemCraft{GuardSwordRecipe, 1, {Ingot, OakLog, Sword}});
    // Freeing this one sword is enough. The other two are still locked or worn, so the craft must
    // take the one from the warehouse, which is then empty.
    Warehouse().back().isLocked = false;
    EXPECT_EQ(Craft(GuardSwordRecipe, 1, {Ingot, OakLog, Sword}).result, Result::Success);
    EXPECT_TRUE(Warehouse().empty());
}

TEST_F(CraftingTest, EachLimitCountsForItsOwn) {
    struct Case {
        int32_t recipeId;
        int32_t limit;
        std::vector<int32_t> materials;
        // Who else uses up the same limit: another player on this server, a player of another
        // server group, and another character of the same account.
        bool isOthersToo;
        bool isForAllServers;
        bool isForAccount;
    };
    // From the widest limit to the narrowest: shared by all server groups, by one group, by one
    // account, and by one character.
    const Case cases[] = {
        {510101, 100, {StarIron, 516}, true, true, true},
        {510102, 50, {Herb, Crystal}, true, false, true},
        {510103, 5, {OakLog, Emerald}, false, false, true},
        {BagExtension, 2, {Hide, 518}, false, false, false},
    };
    Traveller ben(run, server->Port());
    ben.Enter(8);
    Traveller stranger(run, server->Port());
    stranger.Enter(9);
    constexpr int32_t Dawn = 1;
    // The stranger gets a copy of his household under the other group before he is moved there, so
    // that he has one in the group he now belongs to.
    PlayerOf(9).Account().households.At(Dawn) = PlayerOf(9).Household();
    PlayerOf(9).place.groupId = Dawn;
    int64_t hero = Ann().place.charId;
    int64_t second = demo::AddCharacter(Ann(), "Second", eCharacterClass::Knight).info.charProfile.charId;
    // The hero has crafted before. Without this, the first question would not find the full limit.
    Hero().crafts = {};
    for (const Case& c : cases) {
        SCOPED_TRACE(c.recipeId);
        Items().clear();
        for (int32_t itemId : c.materials) Give(itemId, 100);
        auto remainingFor = [&](Traveller& other) {
            return other.Ask<SC_CraftingLimit>(CS_CraftingLimit{c.recipeId}).remainCraftingCount;
        };
        // What the other two have left is noted first, because the test looks at how it changes
        // and not at a fixed number.
        int32_t bens = remainingFor(ben);
        int32_t strangers = remainingFor(stranger);
        // Asking for the remaining count must not change anything that the server keeps for
        // everybody, so the state is compared before and after the question.
        demo::Realm before = server->world.realm;
        EXPECT_EQ(Remaining(c.recipeId), c.limit);
        EXPECT_TRUE(IsSame(server->world.realm, before));
        EXPECT_EQ(Craft(c.recipeId, 1, c.materials).remainCraftingCount, c.limit - 1);
        EXPECT_EQ(Remaining(c.recipeId), c.limit - 1);
        EXPECT_EQ(remainingFor(ben), c.isOthersToo ? bens - 1 : bens);
        EXPECT_EQ(remainingFor(stranger), c.isForAllServers ? strangers - 1 : strangers);
        // The same connection now speaks for the second character. This has to be undone before
        // the next craft, which is meant for the hero.
        Ann().place.charId = second;
        EXPECT_EQ(Remaining(c.recipeId), c.isForAccount ? c.limit - 1 : c.limit);
        Ann().place.charId = hero;
        // One craft is spent, so asking for the full limit is one too many: 100, for example, with
        // 99 left.
        ExpectRefusal<SC_ItemCraft>(Result::NotEnoughLimitedCraftRemainCount,
                                    CS_ItemCraft{c.recipeId, c.limit, c.materials});
    }
}

TEST_F(CraftingTest, ALimitedRecipeIsOpenForADayAfterItsEnd) {
    Give(OakLog, 2);
    Give(711, 6);
    // A reference into the table's own row, since that is the value which has to be changed.
    const DateTime& end = demo::Tables::Get<LoaderCraftingData>().GetCraftingData(Festival)->CraftEndDate;
    TableChanges tables;
    tables.Set(end, server->world.now - TimeSpan::FromHours(23));
    EXPECT_EQ(Craft(Festival, 1, {OakLog, 711}).result, Result::Success);
    // The two times lie an hour on either side of the 24 hours: 23 hours after the end it still
    // works, 25 hours after it does not.
    tables.Set(end, server->world.now - TimeSpan::FromHours(25));
    ExpectRefusal<SC_ItemCraft>(Result::NotEnableLimitCraftingPeriod, CS_ItemCraft{Festival, 1, {OakLog, 711}});
}

TEST_F(CraftingTest, WhatHasOptionsIsUsedLast) {
    Give(Ingot, 6);
    Give(OakLog, 8);
    // The sword with an option comes first in the bag, so taking swords by their order would use
    // it up. Two crafts need two of the three swords, and even the one in the warehouse goes
    // before this one.
    int64_t best = Give(Sword);
    Items().back().optionStatList = {601};
    Give(Sword);
    Store(Sword, 1);
    EXPECT_EQ(Craft(GuardSwordRecipe, 2, {Ingot, OakLog, Sword}).result, Result::Success);
    EXPECT_TRUE(Warehouse().empty());
    EXPECT_EQ(std::ranges::count(Items(), best, &ItemPacket::serial), 1);
}

// A refusal gives everything back, so one that depended on the dice would let players try until they are lucky.
TEST_F(CraftingTest, NoOutcomeCanBeSortedOut) {
    demo::Goods(Ann()).Give(Shield);
    // The materials lie in the warehouse, so crafting does not make the bag any lighter and the
    // room stays what it was filled up to.
    Store(Cap, 1);
    Store(Steel, 2);
    Store(Ingot, 5);
    // Enough for a helmet, but not for the ingots that a failure leaves; for feathers, but not for the shield's iron.
    FillUpTo(20);
    // One roll would succeed and the other would fail, yet both requests get the same refusal. The
    // room must therefore be checked for the worst outcome before the roll can matter.
    for (double share : {0.5, 0.95}) {
        server->world.dice.Preset({share, 0.9});
        ExpectRefusal<SC_ItemCraft>(Result::TakeFailByWeightOver, CS_ItemCraft{HelmetRecipe, 1, {Cap, Steel, Ingot}});
        // The dice are set again, so that the second request meets the same rolls whether or not
        // the first one used any.
        server->world.dice.Preset({share, 0.9});
        ExpectRefusal<SC_ResolveItem>(Result::TakeFailByWeightOver, CS_ResolveItem{{Spare(Shield).serial}});
    }
}

TEST_F(CraftingTest, WhoeverCarriesTooMuchCanLightenTheBag) {
    int64_t sword = Give(Sword);
    // So many ingots are more than the character can carry. Taking the sword apart must work all
    // the same, or an overloaded player could not get rid of anything this way.
    Give(Ingot, 999);
    EXPECT_EQ(ann.Ask<SC_ResolveItem>(CS_ResolveItem{{sword}}).result, Result::Success);
}

TEST_F(CraftingTest, QuestsCountCraftsAndSalvage) {
    constexpr int32_t WeeklyCraft = 307;
    constexpr int32_t WeeklySalvage = 308;
    // The quests may already have some progress, so the counts are compared with what they were.
    int32_t crafts = CountFor(WeeklyCraft);
    int32_t salvages = CountFor(WeeklySalvage);
    Give(Herb, 2);
    EXPECT_EQ(Craft(PotionRecipe, 2, {Herb}).result, Result::Success);
    // Both crafts of the one request count, not the request.
    EXPECT_EQ(CountFor(WeeklyCraft), crafts + 2);
    EXPECT_EQ(ann.Ask<SC_ResolveItem>(CS_ResolveItem{{Give(Sword)}}).result, Result::Success);
    EXPECT_EQ(CountFor(WeeklySalvage), salvages + 1);
}

TEST_F(CraftingTest, ACraftThatIsRefusedTakesNothing) {
    using enum Result;
    constexpr int32_t Most = std::numeric_limits<int32_t>::max();
    Give(Ore, 999);
    Give(OakLog, 999);
    Give(Herb, 999);
    Give(711, 30);
    Give(StarIron);
    // Some cases break more than one rule, and so they fix the order of the checks. The largest
    // count lacks both gold and ore, and gold is named. The bag extension has no materials in the
    // bag, and the limit is named.
    const std::tuple<Result, CS_ItemCraft> cases[] = {
        {InvalidCraftingId, {1, 1, {}}},
        {CannotCraftingItemOverCount, {SwordRecipe, 0, {Ore, OakLog}}},
        {CannotCraftingItemOverCount, {SwordRecipe, -1, {Ore, OakLog}}},
        // More than a stack of potions.
        {CannotCraftingItemOverCount, {PotionRecipe, 200, {Herb}}},
        {NotEnoughCurrencyAmount, {SwordRecipe, Most, {Ore, OakLog}}},
        {NotEnoughItemCount, {SwordRecipe, 200, {Ore, OakLog}}},
        {NotEnoughLimitedCraftRemainCount, {BagExtension, 1, {Hide, 518}}},
        {NotEnableLimitCraftingPeriod, {PastFestival, 1, {711, StarIron}}},
    };
    for (const auto& [result, request] : cases) ExpectRefusal<SC_ItemCraft>(result, request);
    // The festival recipe that is still open works with the same bag, so the refusals have left it
    // usable.
    EXPECT_EQ(Craft(Festival, 1, {OakLog, 711}).result, Success);

    // In 32 bits, this many would cost next to nothing.
    demo::Goods(Ann()).AddCurrency(eItemType::Gold, 1'000'000'000'000);
    // Times five, this is 4,294,967,300, which is 4 in 32 bits. The gold was raised first, because
    // a lack of it would be reported before the materials are counted.
    ExpectRefusal<SC_ItemCraft>(NotEnoughItemCount, CS_ItemCraft{SwordRecipe, 858'993'460, {Ore, OakLog}});
    {
        // What costs nothing is bounded by the room for it.
        TableChanges tables;
        // With gold and materials at zero, neither can stop the largest count, so the check for
        // room has to cope with it.
        tables.Set(demo::Tables::Get<LoaderCraftingData>().GetCraftingData(SwordRecipe)->CraftingNeedGold, 0);
        for (auto line : demo::Tables::Get<LoaderCraftingMaterial>().GetMaterialItemList(SwordRecipe)) {
            tables.Set(line->MaterialIdCount, 0);
        }
        ExpectRefusal<SC_ItemCraft>(InventoryFull, CS_ItemCraft{SwordRecipe, Most, {Ore, OakLog}});
    }
    Give(Sword, 200);
    ExpectRefusal<SC_ItemCraft>(InventoryFull, CS_ItemCraft{SwordRecipe, 1, {Ore, OakLog}});
    // Drops the swords and keeps the first entries, where the materials are. There are free slots
    // again, so weight is the one thing left that can refuse the craft.
    Items().resize(5);
    Give(Ingot, 999);
    ExpectRefusal<SC_ItemCraft>(TakeFailByWeightOver, CS_ItemCraft{SwordRecipe, 1, {Ore, OakLog}});
}

TEST_F(CraftingTest, SeveralOutcomesNeedASlotEach) {
    constexpr int32_t SteelRecipe = 440102;
    // The materials are in the warehouse, so using them up does not free a slot in the bag.
    Store(Ingot, 100);
    Store(OakLog, 100);
    TableChanges tables;
    // Swords without weight can fill the slots while the weight limit stays out of it.
    tables.Set(demo::RowOf({.itemId = Sword}).ItemWeight, 0);
    int32_t slots = demo::Goods(Ann()).SlotCount();
    while (std::ssize(Items()) < slots - 1) Give(Sword);
    // One slot is free. Two crafts may end in two different things, and each would need its own
    // slot, so they are refused before the dice decide. A single craft leaves one thing and fits.
    ExpectRefusal<SC_ItemCraft>(Result::InventoryFull, CS_ItemCraft{SteelRecipe, 2, {Ingot, OakLog}});
    EXPECT_EQ(Craft(SteelRecipe, 1, {Ingot, OakLog}).result, Result::Success);
}

TEST_F(CraftingTest, EquipmentLeavesMoreTheBetterItWas) {
    int64_t sword = Give(Sword);
    int64_t dawnbringer = Give(Dawnbringer, 1, 7);
    // Each time the material, then how many.
    server->world.dice.Preset({0, 0, 0.5, 0.9});
    // The first two rolls are for the sword, which leaves one hide. The other two are for
    // Dawnbringer, a better item at +7, which leaves 38 pieces of moon silver.
    auto reply = ann.Ask<SC_ResolveItem>(CS_ResolveItem{{sword, dawnbringer}});
    ASSERT_EQ(reply.result, Result::Success);
    std::vector<std::pair<int32_t, int64_t>> remains;
    for (const ItemPacket& item : reply.resultItemList) remains.emplace_back(item.itemId, item.count);
    EXPECT_THAT(remains, ElementsAre(std::pair(Hide, 1), std::pair(MoonSilver, 38)));
    // Both pieces of equipment are gone, and the bag holds just the two stacks that the reply
    // named.
    EXPECT_EQ(Items().size(), 2u);
    EXPECT_EQ(CountOf(MoonSilver), 38);
}

TEST_F(CraftingTest, WhatCannotBeTakenApartStaysWhole) {
    using enum Result;
    int64_t sword = Give(Sword);
    int64_t potion = Give(Potion);
    int64_t locked = Give(Sword);
    Items().back().isLocked = true;
    int64_t worn = Give(Sword);
    ASSERT_EQ(ann.Ask<SC_EquipItem>(CS_EquipItem{.serial = worn}).result, Success);
    ann.Ask<SC_EquipSwitching>(CS_EquipSwitching{eEquipSetType::Set_2});
    // Apart from the last, each case puts a good sword before the bad entry, so the whole list
    // must be checked before anything is taken. The same serial twice counts as not found. The
    // list of 21 also repeats one serial, but its length is reported, so that is checked first.
    const std::tuple<Result, std::vector<int64_t>> cases[] = {
        {NotFoundInventoryItem, {sword, sword}},      {NotFoundInventoryItem, {sword, 1}},
        {CannotResolveCategoryType, {sword, potion}}, {CannotDoItByItemLock, {sword, locked}},
        {CannotEquipedForResolveItem, {sword, worn}}, {ExceedItemCountForResolveItem, std::vector<int64_t>(21, sword)},
    };
    for (const auto& [result, serials] : cases) ExpectRefusal<SC_ResolveItem>(result, CS_ResolveItem{serials});
    // So many swords leave no slot for what the salvage would yield.
    Give(Sword, 200);
    ExpectRefusal<SC_ResolveItem>(NotEnoughInventoryCapacity, CS_ResolveItem{{sword}});
}
