// The bag by its requests: what the server allows, and what it tells.

#include <algorithm>
#include <limits>
#include <map>
#include <set>
#include <vector>

#include <gmock/gmock.h>

#include "client/data/VantaCommon.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/protocol/FieldObject.h"
#include "client/protocol/Goods.h"
#include "client/protocol/Inventory.h"
#include "client/protocol/StatBonus.h"
#include "demo/server/Characters.h"
#include "demo/server/Goods.h"
#include "demo/server/Health.h"
#include "demo/server/Stats.h"
#include "demo/server/Tables.h"
#include "tests/demo/server/HeroWorld.h"

using namespace vanta;
using Result = ePacketCommonResult;
using testing::ElementsAre;
using enum eNotifyItemStatus;

namespace {

constexpr int32_t Gold = 1;
constexpr int32_t GreatSword = 132;
constexpr int32_t BrokenBlade = 142;
constexpr int32_t Shield = 151;
constexpr int32_t Armor = 212;
constexpr int32_t TwinRing = 309;
constexpr int32_t Potion = 401;
constexpr int32_t TravelBox = 403;
constexpr int32_t GreaterPotion = 404;
constexpr int32_t PointElixir = 409;
constexpr int32_t StrengthElixir = 410;
constexpr int32_t ResetScroll = 411;
constexpr int32_t BagScroll = 413;
constexpr int32_t LuckyBox = 414;
constexpr int32_t ChoiceBox = 415;
constexpr int32_t SlotDeed = 418;
constexpr int32_t Ore = 502;

class BagTest : public HeroWorld {
protected:
    // The reply is returned as it came, refusals included, so the tests can check the result
    // themselves.
    SC_UseItem Use(int32_t itemId, int32_t count = 1, int32_t parameter = 0) {
        return ann.Ask<SC_UseItem>(CS_UseItem{Spare(itemId).serial, count, parameter});
    }
    SC_EquipItem Equip(int64_t serial, eEquipSlotLR side = eEquipSlotLR::LeftOrNone) {
        return ann.Ask<SC_EquipItem>(CS_EquipItem{.serial = serial, .slotLR = side});
    }
    // A drop at the hero's feet.
    int32_t Drop(int32_t itemId, int64_t count = 1) {
        // The id comes from the zone's own counter, raised before use, so the drop does not take
        // the last id the zone gave out.
        demo::Zone& zone = Ann().CurrentZone();
        DateTime end = server->world.now + TimeSpan::FromSeconds(60);
        zone.drops.emplace(++zone.lastDropId, demo::Drop{itemId, count, Ann().Body().position, 0, end, end});
        return zone.lastDropId;
    }
    // Until the bag has no empty slot.
    void Fill() {
        // The loop ends only if each Give adds an entry to Items(). An item that stacks would join
        // its pile and never fill the bag.
        demo::Goods goods(Ann());
        while (std::ssize(Items()) < goods.SlotCount()) goods.Give(BrokenBlade);
    }
};

}

TEST_F(BagTest, APotionHealsAndIsToldWithItsCooldown) {
    // Low enough that any healing shows in the comparison below.
    Ann().Body().HP = 10;
    int64_t before = CountOf(Potion);
    SC_UseItem reply = Use(Potion);
    EXPECT_EQ(reply.result, Result::Success);
    EXPECT_EQ(reply.remainCount, before - 1);
    EXPECT_GT(reply.limitCooltime, server->world.now);
    EXPECT_GT(Ann().Body().HP, 10);
    SC_NotifyGoods notice = ann.Take<SC_NotifyGoods>().value();
    ASSERT_EQ(notice.notifyItemPacketList.size(), 1u);
    // Part of the pile is left, so its one entry is an Update with the new count and not a Delete.
    EXPECT_EQ(notice.notifyItemPacketList[0].status, Update);
    EXPECT_EQ(notice.notifyItemPacketList[0].notifyItem.count, before - 1);

    // The same potion is stopped by its own cooldown, another kind by the one they share. The
    // shared one is over a second later, when GreaterPotion works.
    EXPECT_EQ(Use(Potion).result, Result::CannotUseItemByCooltime);
    EXPECT_EQ(Use(GreaterPotion).result, Result::CannotUseItemByGroupCooltime);
    run.Run(1);
    EXPECT_EQ(Use(GreaterPotion).result, Result::Success);
    // The use of GreaterPotion has started cooldowns of its own, so time passes again before the
    // refusals that have other causes.
    run.Run(1);
    EXPECT_EQ(Use(Potion, 2).result, Result::InvalidAmount);
    // Spare gives the server's own item and not a copy, so setting the lock here changes what the
    // next request finds.
    Spare(Potion).isLocked = true;
    EXPECT_EQ(Use(Potion).result, Result::CannotDoItByItemLock);
    Spare(Potion).isLocked = false;
    // Far more than the hero's health, so it dies; the dead cannot use items.
    demo::ChangeHealth(Ann().CurrentZone(), Ann().Body(), -10'000, 0, 0);
    EXPECT_EQ(Use(Potion).result, Result::CannotUseItemByUncontrolled);
    // Four more requests for this potion were refused since the first, and none of them cost a
    // piece.
    EXPECT_EQ(CountOf(Potion), before - 1);
}

TEST_F(BagTest, AfterARestartWithAnEarlierDatePotionsCanBeUsed) {
    Use(Potion);
    // Moving the saved ends an hour ahead looks to the server as if its clock had gone back by an
    // hour. Ends that lie so far off must not count, or the potion would stay blocked all that
    // time.
    for (auto* ends : {&Hero().itemCooldowns, &Hero().groupCooldowns}) {
        for (auto& [id, end] : *ends) end = end + TimeSpan::FromHours(1);
    }
    EXPECT_EQ(Use(Potion).result, Result::Success);
}

TEST_F(BagTest, OneNoticeTellsOfBoxesAndWhatWasInThem) {
    int64_t potions = CountOf(Potion);
    EXPECT_EQ(Use(TravelBox, 3).result, Result::Success);
    SC_NotifyGoods notice = ann.Take<SC_NotifyGoods>().value();
    std::vector<std::tuple<int32_t, eNotifyItemStatus, eItemFromType, int32_t>> told;
    for (const NotifyItemPacket& item : notice.notifyItemPacketList) {
        told.emplace_back(item.notifyItem.itemId, item.status, item.itemFromType, item.itemFromId);
    }
    using enum eItemFromType;
    // The order matters as well: first the used boxes, which have no source, then the contents,
    // each naming the box it came from. The entry for the boxes is a Delete because these three
    // were all there were.
    EXPECT_THAT(told, ElementsAre(std::tuple(TravelBox, Delete, None, 0), std::tuple(Potion, Update, Item, TravelBox),
                                  std::tuple(402, Update, Item, TravelBox)));
    // Three boxes with five potions each are told as one entry with the final count, 15 more than
    // before, and not as three.
    EXPECT_EQ(notice.notifyItemPacketList[1].notifyItem.count, potions + 3 * 5);

    // The third argument names the choice. 1 is not among those of this box, while 42002 stands
    // for the shield.
    EXPECT_EQ(Use(ChoiceBox, 1, 1).result, Result::CannotUseItem);
    int64_t shields = CountOf(Shield);
    EXPECT_EQ(Use(ChoiceBox, 2, 42002).result, Result::Success);
    EXPECT_EQ(CountOf(Shield), shields + 2);
    // With at least 200 in the bag, the refusal of 101 cannot be for want of boxes; it is the
    // number used at once that is too high.
    demo::Goods(Ann()).Give(LuckyBox, 200);
    EXPECT_EQ(Use(LuckyBox, 101).result, Result::InvalidAmount);
}

TEST_F(BagTest, AFullOrHeavyBagTakesOnlyWhatFits) {
    auto pickUp = [&](int32_t itemId, int64_t count = 1) {
        int32_t drop = Drop(itemId, count);
        SC_PickupItem reply = ann.Ask<SC_PickupItem>(CS_PickupItem{drop});
        EXPECT_EQ(reply.zId, drop);
        // The drop must leave the zone exactly when the pickup succeeds. Otherwise an item would
        // be lost, or could be picked up twice.
        EXPECT_EQ(Ann().CurrentZone().drops.contains(drop), reply.result != Result::Success);
        return reply.result;
    };
    Fill();
    // Armor needs a slot of its own and there is none. One potion joins the pile already there,
    // but 999 more do not fit on it and are refused as a whole. Gold takes no slot.
    EXPECT_EQ(pickUp(Armor), Result::InventoryFull);
    EXPECT_EQ(pickUp(Potion), Result::Success);
    EXPECT_EQ(pickUp(Potion, 999), Result::InventoryFull);
    EXPECT_EQ(pickUp(Gold, 5), Result::Success);
    // The box stays, too.
    EXPECT_EQ(Use(ChoiceBox, 1, 42002).result, Result::InventoryFull);
    EXPECT_EQ(CountOf(ChoiceBox), 3);

    // Frees one slot. Two boxes would give two shields, which need two, and the third box stays
    // behind, so using them frees nothing either.
    ann.Ask<SC_ItemDelete>(CS_ItemDelete{Spare(BrokenBlade).serial, 1});
    EXPECT_EQ(Use(ChoiceBox, 2, 42002).result, Result::InventoryFull);
    // Give does not refuse for want of room, unlike a pickup, so it can bring the bag over its
    // weight.
    demo::Goods(Ann()).Give(Ore, 800);
    demo::Goods(Ann()).Give(501, 900);
    // Weight now stops the ore, while gold can still be taken: it passes both limits.
    EXPECT_EQ(pickUp(Ore), Result::TakeFailByWeightOver);
    EXPECT_EQ(pickUp(Gold, 5), Result::Success);
}

TEST_F(BagTest, WhateverHadNoSlotMovesUp) {
    Fill();
    // The bag is full already, so these 15 are kept without a slot and wait in the order they
    // came.
    demo::Goods(Ann()).Give(Armor, 15);
    std::vector<int64_t> queue;
    for (const ItemPacket& item : Items()) queue.push_back(item.serial);
    // Items() has the newest at its end, so its last 15 serials are the queue.
    queue.erase(queue.begin(), queue.end() - 15);
    auto overSlots = [&] {
        std::vector<int64_t> serials;
        for (const ItemPacket& item : ann.Ask<SC_InventoryItem>(CS_InventoryItem()).overSlotItemList) {
            serials.push_back(item.serial);
        }
        return serials;
    };
    EXPECT_EQ(overSlots(), queue);

    for (int i = 0; i < 3; ++i) {
        // A copy, since the deletion below removes the item whose serial and slot are still
        // needed.
        ItemPacket gone = Spare(BrokenBlade);
        // Old notices are cleared away first, so the next one taken is about this deletion.
        while (ann.Take<SC_NotifyGoods>()) {
        }
        EXPECT_EQ(ann.Ask<SC_ItemDelete>(CS_ItemDelete{gone.serial, 1}).result, Result::Success);
        auto told = ann.Take<SC_NotifyGoods>()->notifyItemPacketList;
        // One entry for the deleted blade and one for the armor that takes over its slot. The
        // first in the queue goes first, and the client needs the second entry to show it in its
        // new place.
        ASSERT_EQ(told.size(), 2u);
        EXPECT_EQ(told[1].notifyItem.serial, queue.front());
        EXPECT_EQ(told[1].notifyItem.slotIndex, gone.slotIndex);
        queue.erase(queue.begin());
    }

    int64_t scrolls = CountOf(BagScroll);
    int32_t slots = demo::Goods(Ann()).SlotCount();
    SC_InventorExpand more = ann.Ask<SC_InventorExpand>(CS_InventorExpand{eInventoryExpandCurrencyType::Item});
    EXPECT_EQ(more.currentInventoryCount, slots + 10);
    EXPECT_EQ(CountOf(BagScroll), scrolls - 1);
    // Of 15 that waited, three moved up with the deletions and ten more with the new slots. The
    // last two of the remaining twelve still wait, in their old order.
    EXPECT_THAT(overSlots(), ElementsAre(queue[10], queue[11]));
}

TEST_F(BagTest, NobodyWearsWhatDoesNotGoTogether) {
    using enum eEquipSlotLR;
    // Refused for the hero's class. The same sword is put on at the end of the test, once the
    // class has been changed.
    EXPECT_EQ(Equip(Spare(GreatSword).serial).result, Result::NotMatchClassType);
    EXPECT_EQ(Equip(Spare(BrokenBlade).serial).result, Result::BrokenItemCanNotEquip);
    EXPECT_EQ(Equip(Spare(Potion).serial).result, Result::NoEquipItem);
    EXPECT_EQ(Equip(12345).result, Result::NotFoundInventoryItem);
    // An item that has no left and right may not name a side.
    EXPECT_EQ(Equip(Spare(203).serial, Right).result, Result::NotEquipSlotLR);

    demo::Goods(Ann()).Give(TwinRing);
    int64_t twin = Spare(TwinRing).serial;
    // A client can send any number as a side, so a value beyond the known ones must be refused and
    // not used to work out a slot.
    EXPECT_EQ(Equip(twin, static_cast<eEquipSlotLR>(2)).result, Result::NotEquipSlotLR);
    EXPECT_EQ(Equip(twin, Right).result, Result::Success);
    demo::Goods(Ann()).Give(TwinRing);
    int64_t other = Spare(TwinRing).serial;
    // Two of the same ring may not be worn together. On the right, where the first one sits, the
    // second takes its place, so there is never more than one.
    EXPECT_EQ(Equip(other).result, Result::CannotEquipBySameItem);
    EXPECT_EQ(Equip(other, Right).result, Result::Success);
    // Whatever is replaced must lose its slot number, or two items would claim the same place in
    // the first set.
    EXPECT_EQ(demo::Goods(Ann()).Find(twin).equipSlot[0], 0);
    EXPECT_EQ(ann.Ask<SC_ItemDelete>(CS_ItemDelete{other, 1}).result, Result::CannotRemoveEquipedItem);

    // Two hands have no room for a shield.
    demo::Goods(Ann()).Give(Shield);
    EXPECT_EQ(Equip(Spare(Shield).serial).result, Result::Success);
    int64_t shield = 0;
    for (const ItemPacket& item : Items()) {
        // The worn shield is looked up by its place in the current set, as its serial is needed to
        // check what the sword pushes out.
        if (item.EquipSlotType(Hero().equipSet) == eEquipSlotType::SubEquip) shield = item.serial;
    }
    // Changes the class directly in the record, so that the great sword refused above is now
    // allowed.
    Hero().info.charProfile._tableId = 2;
    SC_EquipItem reply = Equip(Spare(GreatSword).serial);
    EXPECT_EQ(reply.result, Result::Success);
    // The reply has to name the shield as taken off, because the client did not ask for that.
    EXPECT_EQ(reply.removedSubSerial, shield);
    EXPECT_EQ(reply.removedMainSerial, 0);
}

TEST_F(BagTest, PointsComeWithLevelsAndElixirsAndGoToStats) {
    using enum eStatType;
    // An empty request spends nothing and is answered with the present state, so the test uses
    // give({}) to read it.
    auto give = [&](OrderedMap<eStatType, int32_t> points) { return ann.Ask<SC_StatBonus>(CS_StatBonus{points}); };
    int32_t points = give({}).remainStatPoint;
    EXPECT_EQ(points, ann.info.bonusStatPoint);
    ASSERT_GE(points, 6);

    run.Run(0.2);
    // Clears away earlier news, so that the LevelUp found below belongs to this gift.
    ann.Blows();
    demo::Goods(Ann()).Give(demo::ExperienceItem, 8000);
    run.Run(0.2);
    SC_NotifyGoods gain = ann.Take<SC_NotifyGoods>().value();
    EXPECT_TRUE(gain.isLevelUp);
    EXPECT_EQ(gain.addExp, 8000);
    auto news = ann.Blows();
    auto growth = std::ranges::find(news, eBattleActionType::LevelUp, &BattleActionResultPacket::actionType);
    ASSERT_NE(growth, news.end());
    // ann.info still holds what was told at entry. The news carries the new total, not the gain,
    // and a total of three more points to spend.
    EXPECT_EQ(growth->exp, ann.info.exp + 8000);
    EXPECT_EQ(growth->statPoint, points + 3);

    int32_t strength = demo::Stats(Ann().Body())[STR];
    SC_StatBonus given = give({{STR, 2}, {CON, 1}});
    // Three points came with the level and three were just spent, so the balance is back at its
    // first value. That makes the next request, for one STR and that many DEX, exactly one point
    // too dear.
    EXPECT_EQ(given.remainStatPoint, points);
    EXPECT_EQ(given.curStr, 2);
    run.Run(0.2);
    EXPECT_EQ(demo::Stats(Ann().Body())[STR], strength + 2);
    // All or nothing.
    EXPECT_EQ(give({{STR, 1}, {DEX, points}}).result, Result::NotEnoughStatPoint);
    // A negative value would hand points back for nothing, and MaxHP is no stat that points can
    // buy.
    EXPECT_EQ(give({{STR, -1}}).result, Result::InvaildStatValue);
    EXPECT_EQ(give({{MaxHP, 1}}).result, Result::InvaildStatKey);
    // Still 2: none of the refused requests was carried out in part, not even the one whose STR
    // could have been paid.
    EXPECT_EQ(give({}).curStr, 2);

    EXPECT_EQ(Use(PointElixir).result, Result::Success);
    EXPECT_EQ(Use(StrengthElixir).result, Result::Success);
    // Two from points and one from the elixir.
    EXPECT_EQ(give({}).curStr, 3);
    EXPECT_EQ(Use(ResetScroll).result, Result::Success);
    SC_StatBonus reset = give({});
    // The point elixir left points + 1, and the reset gives back the three that were spent, which
    // makes points + 4. Strength from the elixir was not bought with points, so it stays at 1.
    EXPECT_EQ(reset.remainStatPoint, points + 4);
    EXPECT_EQ(reset.curStr, 1);
    EXPECT_EQ(reset.elixirStr, 1);
}

TEST_F(BagTest, ADeedForMoreCharactersThanTheLobbyHoldsIsKept) {
    int32_t most = demo::Tables::Get<LoaderConstantConfig>().GetMaxCharacterSlotCount();
    // As many deeds as there can be slots. Since the account has some slots from the start, a deed
    // is left over for the refusal.
    demo::Goods(Ann()).Give(SlotDeed, most);
    while (demo::CharacterSlotCount(Ann()) < most) ASSERT_EQ(Use(SlotDeed).result, Result::Success);
    // The refusal must come before the deed is spent, or the player would lose it for nothing.
    ExpectRefusal<SC_UseItem>(Result::OverSlotCharacterCount, CS_UseItem{Spare(SlotDeed).serial, 1, 0});
    // Some have used one before that was refused.
    ++Ann().Household().moreCharacters;
    // The count stays at the limit even when the household's own number goes beyond it.
    EXPECT_EQ(demo::CharacterSlotCount(Ann()), most);
}

TEST_F(BagTest, ADeathCostsExperienceThatIsToldWithTheReturnToLife) {
    // Gives the hero experience to lose, with a level well above the first.
    demo::Goods(Ann()).Give(demo::ExperienceItem, 60'000);
    run.Run(0.2);
    ann.Blows();
    int32_t level = Hero().info.charProfile.level;
    demo::ChangeHealth(Ann().CurrentZone(), Ann().Body(), -10'000, 0, 0);
    // A shot may still kill a foe.
    demo::Goods(Ann()).Give(demo::ExperienceItem, 10);
    run.Run(0.2);
    int64_t loss = ann.Take<SC_DeadInfo>().value().dropExp;
    // The loss is told as a negative number, which is why it is added and not subtracted further
    // down.
    EXPECT_LT(loss, 0);
    ann.Blows();
    ann.Ask<SC_Resurrection>(CS_Resurrection());
    run.Run(0.2);
    auto news = ann.Blows();
    auto growth = std::ranges::find(news, eBattleActionType::LevelUp, &BattleActionResultPacket::actionType);
    ASSERT_NE(growth, news.end());
    // The total at entry, plus the 60,000 before the death and the 10 after it, less the loss.
    EXPECT_EQ(growth->exp, ann.info.exp + 60'010 + loss);
    // The news is of the kind LevelUp though the level is what it was before the death: here it
    // serves to tell the new total of experience.
    EXPECT_EQ(growth->level, level);
}

TEST_F(BagTest, ExperienceEndsWithTheLastLevel) {
    for (int i = 0; i < 2; ++i) demo::Goods(Ann()).Give(demo::ExperienceItem, 300'000);
    EXPECT_EQ(Hero().info.charProfile.level, 10);
    // 600,000 were given, but the total stops at 70,000 when the last level is reached; the rest
    // is dropped.
    EXPECT_EQ(demo::Goods(Ann()).Amount(eItemType::Exp), 70'000);
}

TEST_F(BagTest, TheVeteranCarriesALotWithEase) {
    double weight = 0;
    // The weight in the table is for one piece, so a pile weighs that times its count.
    for (const ItemPacket& item : Items()) weight += demo::RowOf(item).ItemWeight * static_cast<double>(item.count);
    EXPECT_LT(weight / demo::Stats(Ann().Body())[eStatType::MaxWeight], 0.45);

    EXPECT_EQ(ann.Ask<SC_EquipSwitching>(CS_EquipSwitching{eEquipSetType::Set_2}).result, Result::Success);
    EXPECT_GT(Hero().info.viewItemList.size(), 15u);
    // The two sets share no item, so switching never has to move one from set to set.
    EXPECT_TRUE(std::ranges::none_of(
        Items(), [](const ItemPacket& item) { return item.equipSlot[0] != 0 && item.equipSlot[1] != 0; }));
}

namespace {

// Sends whatever a client could, and believes what it is told.
class RandomBagTest : public BagTest {
protected:
    RandomBagTest() {
        // The client's picture of the bag begins with the entry packet and from then on changes by
        // notices alone. The list of items without a slot is not read here, so the hero must start
        // with none, or the first check would fail.
        for (const ItemPacket& item : ann.info.inventoryList) _told[item.serial] = item.count;
        _gold = ann.info.gold;
        _exp = ann.info.exp;
    }

    void Act() {
        // Twelve equal chances: three for using an item, two for equipping, one for each of the
        // others. The default is reached by 11.
        switch (random.Below(12)) {
            case 0:
            case 1:
            case 2:
                // Real choices of a box are mixed with numbers that mean nothing, and counts may
                // be zero, negative or huge.
                Try<SC_UseItem>(CS_UseItem{AnySerial(), AnyCount(), AnyOf({0, 1, 42001, 42003, 42005})});
                return;
            case 3:
            case 4:
                // Repeated values make the sensible ones likelier. The rare 2 and -1 are sides
                // that do not exist.
                Try<SC_EquipItem>(CS_EquipItem{AnySerial(), static_cast<eEquipSlotLR>(AnyOf({0, 0, 1, 1, 2, -1})),
                                               static_cast<eEquipActionType>(AnyOf({0, 0, 0, 1, 2})),
                                               random.Below(9) ? Hero().equipSet : eEquipSetType::Set_2});
                return;
            case 5:
                Try<SC_EquipSwitching>(CS_EquipSwitching{static_cast<eEquipSetType>(AnyOf({0, 1, 2}))});
                return;
            case 6:
                Try<SC_ItemLock>(CS_ItemLock{AnySerial(), static_cast<eItemLockType>(AnyOf({0, 0, 1}))});
                return;
            case 7: {
                // One time in five the largest possible count, which must not overflow when it is
                // compared or subtracted.
                int64_t count = random.Below(5) ? AnyCount() : std::numeric_limits<int64_t>::max();
                Try<SC_ItemDelete>(CS_ItemDelete{AnySerial(), count});
                return;
            }
            case 8: {
                CS_InventorySlotIndex request;
                int64_t a = AnySerial();
                int64_t b = AnySerial();
                // A client swaps two items by sending both new slots. One time in four only the
                // first half is sent, which would put two items into one slot if it were taken as
                // it is. Both serials may also be the same.
                request.changedSlotIndexDic.Set(a, SlotOf(b));
                if (random.Below(4)) request.changedSlotIndexDic.Set(b, SlotOf(a));
                Try<SC_InventorySlotIndex>(request);
                return;
            }
            case 9:
                Try<SC_InventorExpand>(CS_InventorExpand{static_cast<eInventoryExpandCurrencyType>(AnyOf({0, 1, 2}))});
                return;
            case 10:
                // The drop is made first, so the request names one that exists and a refusal comes
                // from the bag's own limits.
                Try<SC_PickupItem>(
                    CS_PickupItem{Drop(AnyOf({Gold, Potion, LuckyBox, Shield, Ore}), AnyOf({1, 7, 998}))});
                return;
            default:
                // Such as a reward that nobody can refuse.
                demo::Goods(Ann()).Give(AnyOf({Gold, demo::ExperienceItem, Armor, TravelBox, ChoiceBox}), 3);
        }
    }

    void Check() {
        // The order is needed: the world runs on so that the notices go out, then they are read,
        // and only then is the client's picture compared with the server's.
        run.Run(0.2);
        Listen();
        demo::Goods goods(Ann());
        std::map<int64_t, int64_t> counts;
        std::set<int32_t> slots;
        // Pairs of a set and a slot number, as the same slot may be filled once in each set.
        std::set<std::pair<size_t, int32_t>> places;
        for (const ItemPacket& item : Items()) {
            const ItemData& row = demo::RowOf(item);
            EXPECT_TRUE(counts.emplace(item.serial, item.count).second);
            // A row whose Stack is 0 still allows one piece. An empty pile must never stay in the
            // bag.
            EXPECT_THAT(item.count, testing::AllOf(testing::Ge(1), testing::Le(std::max(1, row.Stack))));
            EXPECT_TRUE(slots.insert(item.slotIndex).second);
            for (size_t set = 0; set < 2; ++set) {
                // 0 means that the item is not worn in this set.
                if (item.equipSlot.at(set) == 0) continue;
                EXPECT_TRUE(places.emplace(set, item.equipSlot[set]).second);
                // The slot number is the slot's type plus the side, so the right one of a pair has
                // a number of its own.
                EXPECT_EQ(item.equipSlot[set], static_cast<int32_t>(row.EquipSlotType) + item.equipSlotLR.at(set));
            }
        }
        EXPECT_GE(*slots.begin(), 0);
        auto inBag = std::distance(slots.begin(), slots.lower_bound(goods.SlotCount()));
        // Counts the slot numbers within the bag. With 100 slots, 40 items must all be inside, and
        // of 103 exactly 100, with three waiting: nothing may wait while a slot is empty.
        EXPECT_EQ(inBag, std::min<ptrdiff_t>(std::ssize(Items()), goods.SlotCount()));
        // Compares serials and counts both ways, so a change the client was not told of fails just
        // as a false notice does.
        EXPECT_EQ(_told, counts);
        EXPECT_EQ(_gold, goods.Amount(eItemType::Gold));
        EXPECT_EQ(_exp, goods.Amount(eItemType::Exp));
    }

    // A fixed seed, so that a failure comes again at the same step.
    Random random{4};
    int successes = 0;
    int refusals = 0;

private:
    int32_t AnyOf(std::initializer_list<int32_t> values) { return values.begin()[random.Below(std::ssize(values))]; }
    int64_t AnySerial() {
        // One time in twenty a serial that should belong to no item. The other branch needs at
        // least one item in the bag.
        return random.Below(20) ? Items()[random.Below(std::ssize(Items()))].serial : AnyOf({0, -1, 1'000'000});
    }
    int32_t AnyCount() { return AnyOf({1, 1, 1, 2, 3, 100, 0, -1, std::numeric_limits<int32_t>::max()}); }
    int32_t SlotOf(int64_t serial) {
        // The iterator is compared with the end from a second call, so Items() must refer to the
        // same container each time.
        auto item = std::ranges::find(Items(), serial, &ItemPacket::serial);
        return item == Items().end() ? AnyOf({-1, 7, 99, 100, 5000}) : item->slotIndex;
    }
    template <class Reply, class Request>
    void Try(const Request& request) {
        ++(ann.Ask<Reply>(request).result == Result::Success ? successes : refusals);
    }
    void Listen() {
        while (auto notice = ann.Take<SC_NotifyGoods>()) {
            for (const NotifyItemPacket& item : notice->notifyItemPacketList) {
                int64_t serial = item.notifyItem.serial;
                // Add must be used for unknown serials and nothing but them. An Update or Delete
                // for an item the client never heard of fails here.
                EXPECT_EQ(_told.contains(serial), item.status != Add);
                // The casts give both branches the type void, which the conditional needs since
                // erase and the assignment yield different things.
                item.status == Delete ? void(_told.erase(serial)) : void(_told[serial] = item.notifyItem.count);
            }
            for (const NotifyCurrencyPacket& currency : notice->notifyCurrencyPacketList) {
                auto type = static_cast<eItemType>(currency.notifyCurrency.currencyType);
                // The amount is the new total, so it replaces the old one.
                if (type == eItemType::Gold) _gold = currency.notifyCurrency.amount;
            }
            // With a new level the total comes in the LevelUp news read below, which replaces the
            // sum, so the gain is not added here.
            if (!notice->isLevelUp) _exp += notice->addExp;
        }
        for (const BattleActionResultPacket& news : ann.Blows()) {
            if (news.actionType == eBattleActionType::LevelUp) _exp = news.exp;
        }
    }

    std::map<int64_t, int64_t> _told;
    int64_t _gold = 0;
    int64_t _exp = 0;
};

}

TEST_F(RandomBagTest, WhateverIsRequestedTheBagStaysInOrderAndIsToldInFull) {
    // Stops at the first failure: the client's picture would stay wrong, and the later rounds
    // would repeat the same error.
    for (int i = 0; i < 1500 && !HasFailure(); ++i) {
        Act();
        Check();
    }
    // Both numbers must be well above zero, or the test could pass because nearly everything was
    // refused, or nearly nothing.
    EXPECT_GT(successes, 300);
    EXPECT_GT(refusals, 300);
    ann.Leave(eZoneChangeType::GotoLobby);
    ann.Arrive();
    // A new entry splits the bag into items with a slot and items without one. Together they must
    // make up the whole.
    EXPECT_EQ(ann.info.inventoryList.size() + ann.info.overSlotList.size(), Items().size());
}
