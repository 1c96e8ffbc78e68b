// Quick slots, skills from books, and buffs: what the server keeps, allows and tells.

#include <algorithm>
#include <functional>
#include <limits>
#include <map>
#include <optional>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

#include <gmock/gmock.h>

#include "client/protocol/Inventory.h"
#include "client/protocol/QuickSlot.h"
#include "client/protocol/Teleport.h"
#include "demo/server/Buffs.h"
#include "demo/server/Gear.h"
#include "demo/server/Goods.h"
#include "demo/server/Health.h"
#include "demo/server/Stats.h"
#include "tests/demo/server/ServerWorld.h"
#include "tests/demo/server/Traveller.h"

using namespace vanta;
using Result = ePacketCommonResult;
using testing::Contains;
using testing::IsEmpty;
using testing::Not;
using testing::Pair;
using enum eQuickSlotActionType;
using enum eQuickSlotEntityType;

namespace {

constexpr int64_t ToCave = 4;
// Skills of a knight.
constexpr int32_t ShieldBash = 1011;
constexpr int32_t Oath = 1015;
constexpr int32_t ShieldMastery = 1021;

constexpr int32_t Blade = 131;
constexpr int32_t Potion = 401;
constexpr int32_t Tonic = 405;
constexpr int32_t GreatTonic = 406;
constexpr int32_t HoneyCake = 420;
constexpr int32_t SoulStone = 421;
constexpr int32_t OathSeal = 422;
constexpr int32_t Lantern = 423;
constexpr int32_t BookOfOath = 431;
constexpr int32_t BookOfShields = 432;
constexpr int32_t BookOfWarriors = 433;
constexpr int32_t Ore = 502;

constexpr int32_t Burdened = 2;
constexpr int32_t Overloaded = 3;
constexpr int32_t GreatVigour = 32;
constexpr int32_t WellFed = 33;
constexpr int32_t Festival = 34;
constexpr int32_t Shields = 61;
constexpr int32_t OathSet = 18;

// Ann plays here as a client, while the tests also look straight into the server's world. The
// traveller is optional because each return, also after a restart of the server, needs a new one.
class SkillsTest : public ServerWorld {
protected:
    // A guild would bring buffs of its own.
    SkillsTest() {
        // This is set before the first sign-in, since several tests compare the whole set of buffs
        // and would fail over one more.
        server->world.conditions.startState = "guildless";
        ComeBack();
    }

    // To the server that runs now.
    void ComeBack() {
        // The former traveller is destroyed first, without a farewell, and the port is read again
        // from the server that is running at this moment.
        ann.emplace(run, server->Port());
        ann->Enter(7);
    }
    // Looked up at each call, so that after a restart a test does not work on a player of the
    // former server.
    demo::Player& Ann() { return PlayerOf(7); }
    demo::CharacterRecord& Hero() { return Ann().Hero(); }
    // Returns 0 if no unworn item has this id. The tests use that both to see that an item has
    // been used up and to send a serial that names nothing.
    int64_t SerialOf(int32_t itemId) {
        auto item = std::ranges::find_if(
            Hero().items, [itemId](const ItemPacket& other) { return other.itemId == itemId && !demo::IsWorn(other); });
        return item == Hero().items.end() ? 0 : item->serial;
    }
    // Does not check that she has the item: without one the server is asked for serial 0.
    Result Use(int32_t itemId) { return ann->Ask<SC_UseItem>(CS_UseItem{SerialOf(itemId), 1}).result; }
    void GoToCave() {
        // The order counts: the server is asked for the journey, then she leaves the old zone, and
        // only Arrive enters the new one. A test below stops before Arrive to leave her between
        // the two.
        ann->Ask<SC_TeleportFollow>(CS_Teleport{eTeleportType::Fixed, ToCave});
        ann->Leave(eZoneChangeType::ZoneMove);
        ann->Arrive();
    }

    // What the server tells the client, and not its own state, which is Ann().Body(). The skills
    // and buffs are compared in this form.
    ActorSyncPacket Body() { return ann->Ask<SC_ZoneMySpawn>(CS_ZoneMySpawn()).actorSyncPacket; }
    // By skill.
    std::map<int32_t, int32_t> SkillLevels() {
        std::map<int32_t, int32_t> levels;
        for (const SkillPacket& skill : Body().skillSlotPacket) levels[skill.skillId] = skill.level;
        return levels;
    }
    // By buff.
    std::map<int32_t, int32_t> Stacks() {
        std::map<int32_t, int32_t> stacks;
        for (const BuffPacket& buff : Body().buffList) stacks[buff.buffId] = buff.stack;
        return stacks;
    }

    // The serial matters for slots of type Item, which name one particular item; skills and
    // consumables are named by their id alone.
    SC_QuickSlotAction Change(eQuickSlotActionType action, int32_t slot, eQuickSlotEntityType type, int32_t id,
                              int64_t serial = 0) {
        return ann->Ask<SC_QuickSlotAction>(CS_QuickSlotAction{serial, id, type, slot, action});
    }
    // What each slot holds; automatic ones have a negative id.
    std::map<int32_t, int32_t> Slots() {
        std::map<int32_t, int32_t> slots;
        for (const QuickSlotPacket& slot : Hero().quickSlots) {
            // A second entry for the same slot makes emplace fail, and so the test. An automatic
            // Tonic reads as -405, a plain one as 405.
            EXPECT_TRUE(slots.emplace(slot.quickSlotIndex, slot.isAuto ? -slot.entityId : slot.entityId).second);
        }
        return slots;
    }

    std::optional<Traveller> ann;
};

}

TEST_F(SkillsTest, QuickSlotsAreFilledSwappedAndKept) {
    // The veteran may have slots of its own, and the comparisons below are of the whole map.
    Hero().quickSlots.clear();
    // The answer names a slot that was emptied because its content has moved, and -1 if there was
    // none.
    EXPECT_EQ(Change(Add, 0, Skill, ShieldBash).removedSlotIndex, -1);
    // Slot 49 is the last one. The serial sent along with a consumable is dropped, so 0 comes back
    // for 12345.
    EXPECT_EQ(Change(Add, 49, ConsumeItem, Tonic, 12345).itemSerial, 0);
    EXPECT_EQ(Change(AutoOn, 49, ConsumeItem, Tonic).result, Result::Success);
    EXPECT_EQ(Slots(), (std::map<int32_t, int32_t>{{0, ShieldBash}, {49, -Tonic}}));

    // A swap is two of these.
    EXPECT_EQ(Change(Add, 0, ConsumeItem, Tonic).removedSlotIndex, 49);
    // The step before has put the tonic over the skill in slot 0, so the skill is in no slot by
    // now and nothing has to be emptied for it.
    EXPECT_EQ(Change(Add, 49, Skill, ShieldBash).removedSlotIndex, -1);
    EXPECT_EQ(Change(AutoOn, 49, Skill, ShieldBash).result, Result::Success);
    EXPECT_EQ(Change(Add, 7, Item, Blade, SerialOf(Blade)).result, Result::Success);
    std::map<int32_t, int32_t> slots{{0, Tonic}, {7, Blade}, {49, -ShieldBash}};
    EXPECT_EQ(Slots(), slots);

    run.Run(1);
    StartServer();
    ComeBack();
    EXPECT_EQ(Slots(), slots);
    // Slots reads the record on the server; this is the list that the client got on its arrival.
    // Both have to survive the restart.
    EXPECT_EQ(ann->info.quickSlotPacketList.size(), 3u);
    EXPECT_EQ(Change(Remove, 0, ConsumeItem, Tonic).removedSlotIndex, 0);
    EXPECT_EQ(Change(AutoOff, 49, Skill, ShieldBash).result, Result::Success);
    EXPECT_EQ(Slots(), (std::map<int32_t, int32_t>{{7, Blade}, {49, ShieldBash}}));
}

TEST_F(SkillsTest, SenselessSlotsAreRefused) {
    // One known slot, so that the cases for Remove and AutoOn can miss it by its type, its id or
    // its action.
    Hero().quickSlots = {{.quickSlotIndex = 3, .entityType = ConsumeItem, .entityId = Tonic}};
    constexpr int32_t Max = std::numeric_limits<int32_t>::max();
    for (int32_t slot : {-1, 50, Max, -Max})
        EXPECT_EQ(Change(Add, slot, Skill, ShieldBash).result, Result::InvalidAmount);
    // Each row is wrong in some way: a skill not learned yet, ids that do not exist, ore as a
    // consumable, a blade without its serial or with that of a potion, an empty slot to clear, a
    // slot named with the wrong content, and enum values out of range.
    for (const auto& [action, slot, type, id, serial] :
         std::vector<std::tuple<eQuickSlotActionType, int32_t, eQuickSlotEntityType, int32_t, int64_t>>{
             {Add, 0, Skill, Oath, 0},
             {Add, 0, Skill, -5, 0},
             {Add, 0, ConsumeItem, Ore, 0},
             {Add, 0, ConsumeItem, 99999, 0},
             {Add, 0, Item, Blade, 0},
             {Add, 0, Item, Blade, SerialOf(Potion)},
             {Add, 0, None, 0, 0},
             {Add, 0, static_cast<eQuickSlotEntityType>(9), Tonic, 0},
             {Remove, 0, ConsumeItem, Tonic, 0},
             {Remove, 3, Skill, Tonic, 0},
             {AutoOn, 3, ConsumeItem, Potion, 0},
             {static_cast<eQuickSlotActionType>(9), 3, ConsumeItem, Tonic, 0}}) {
        EXPECT_NE(Change(action, slot, type, id, serial).result, Result::Success) << slot << " " << id;
    }
    // The lantern may lie in a slot, so only the switch to automatic use is refused and the slot
    // itself remains.
    Change(Add, 4, ConsumeItem, Lantern);
    EXPECT_NE(Change(AutoOn, 4, ConsumeItem, Lantern).result, Result::Success) << "its row does not allow it";
    EXPECT_EQ(Slots(), (std::map<int32_t, int32_t>{{3, Tonic}, {4, Lantern}}));
}

TEST_F(SkillsTest, BooksTeachForGood) {
    // Given first, so that the refusal is about the class and not about a missing book.
    demo::Goods(Ann()).Give(BookOfWarriors);
    EXPECT_EQ(Use(BookOfWarriors), Result::NotMatchClassType);
    // Stats are worked out from the body anew each time, so this number stays as it was before the
    // passive skill.
    int32_t defense = demo::Stats(Ann().Body())[eStatType::PhysicalDefense];
    EXPECT_EQ(Use(BookOfShields), Result::Success);
    EXPECT_EQ(Use(BookOfOath), Result::Success);
    EXPECT_THAT(SkillLevels(), Contains(Pair(Oath, testing::Ge(1))));
    EXPECT_THAT(Stacks(), Contains(Pair(Shields, 1))) << "a passive skill works from now on";
    EXPECT_GT(demo::Stats(Ann().Body())[eStatType::PhysicalDefense], defense);
    EXPECT_EQ(SerialOf(BookOfShields), 0);

    // A second one is refused, and not used up.
    demo::Goods(Ann()).Give(BookOfShields);
    EXPECT_EQ(Use(BookOfShields), Result::CannotSkillLearn);
    EXPECT_NE(SerialOf(BookOfShields), 0);

    // The buff of a passive skill has to be there again after a change of zone and after a
    // restart, without the book being read once more.
    GoToCave();
    EXPECT_THAT(Stacks(), Contains(Pair(Shields, 1)));
    run.Run(1);
    StartServer();
    ComeBack();
    EXPECT_THAT(SkillLevels(), Contains(Pair(ShieldMastery, testing::_)));
    EXPECT_THAT(Stacks(), Contains(Pair(Shields, 1)));
}

TEST_F(SkillsTest, AnOathCostsItsMaterialsAndBringsASetOfBuffs) {
    Use(BookOfOath);
    int64_t stones = demo::Goods(Ann()).Find(SerialOf(SoulStone)).count;
    // Blows throws if the server has refused the skill, which is what EXPECT_THROW waits for
    // below. The oath is aimed at Ann herself.
    auto swear = [&] {
        ann->Use(Oath, Ann().Body().zId);
        run.Run(3);
        return ann->Blows();
    };
    swear();
    // By buff, the set it belongs to. The comparison is exact: the oath brings these three and no
    // other buff is active.
    std::map<int32_t, int32_t> sets;
    for (const BuffPacket& buff : Body().buffList) sets[buff.buffId] = buff.skillBuffSetId;
    EXPECT_EQ(sets, (std::map<int32_t, int32_t>{{51, OathSet}, {52, OathSet}, {53, OathSet}}));
    EXPECT_EQ(demo::Goods(Ann()).Find(SerialOf(SoulStone)).count, stones - 1);

    EXPECT_THROW(swear(), std::runtime_error) << "it cools down";
    // Long enough for the cooldown to pass; otherwise the refusal below would prove nothing about
    // the missing seal.
    run.Run(30);
    demo::Goods(Ann()).TakeAny(OathSeal, demo::Goods(Ann()).Find(SerialOf(OathSeal)).count);
    EXPECT_THROW(swear(), std::runtime_error) << "a material is missing";
    EXPECT_EQ(demo::Goods(Ann()).Find(SerialOf(SoulStone)).count, stones - 1) << "a refusal costs nothing";
}

TEST_F(SkillsTest, SkillsGetBetterWithTheCharacter) {
    int32_t before = SkillLevels().at(ShieldBash);
    // Experience is handed over like goods, under an item id of its own. The server then gets a
    // moment to raise the level and to tell of it.
    demo::Goods(Ann()).Give(demo::ExperienceItem, 300'000);
    run.Run(0.3);
    int32_t after = SkillLevels().at(ShieldBash);
    EXPECT_GT(after, before);
    // A skill may rise by several levels in a row. Later news replaces earlier news, so the last
    // level told is compared with the one in the spawn data.
    std::map<int32_t, int32_t> told;
    while (auto news = ann->Take<SC_SkillLevelUp>()) told[news->skillId] = news->level;
    EXPECT_THAT(told, Contains(Pair(ShieldBash, after)));
}

TEST_F(SkillsTest, BuffsStackReplaceWeakerOnesAndTravelAlong) {
    // The fourth cake is still eaten with success, but the stack stays at 3.
    for (int stack : {1, 2, 3, 3}) {
        EXPECT_EQ(Use(HoneyCake), Result::Success);
        EXPECT_THAT(Stacks(), Contains(Pair(WellFed, stack)));
        run.Run(3);
    }
    EXPECT_EQ(Use(Tonic), Result::Success);
    EXPECT_EQ(Use(GreatTonic), Result::Success);
    EXPECT_EQ(Use(Lantern), Result::Success);
    run.Run(11);
    // The weaker tonic cannot replace the stronger one that still works, so it is refused and must
    // not be used up.
    int64_t tonics = demo::Goods(Ann()).Find(SerialOf(Tonic)).count;
    EXPECT_EQ(Use(Tonic), Result::CannotUseItem);
    EXPECT_EQ(demo::Goods(Ann()).Find(SerialOf(Tonic)).count, tonics);

    GoToCave();
    std::map<int32_t, int32_t> all{{WellFed, 3}, {GreatVigour, 1}, {Festival, 1}};
    EXPECT_EQ(Stacks(), all);
    // The time left is compared too: the buff has to go on from where it was, not start again in
    // the new zone.
    for (const BuffPacket& buff : Body().buffList) {
        if (buff.buffId == GreatVigour)
            EXPECT_THAT(buff.remainApplyTime, testing::AllOf(testing::Gt(280), testing::Lt(290)));
    }
    // An event lasts through a death.
    demo::ChangeHealth(Ann().CurrentZone(), Ann().Body(), -10'000, 0, 0);
    // Food and tonic end with the death, while the buff of the lantern remains until its own time
    // is over.
    EXPECT_EQ(Stacks(), (std::map<int32_t, int32_t>{{Festival, 1}}));
    run.Run(1800);
    EXPECT_THAT(Stacks(), IsEmpty());
}

TEST_F(SkillsTest, WhatWasDrunkWaitsForWhoeverIsAway) {
    // Each way ends with Ann away from the zone or the server gone. ComeBack then has to find the
    // tonic with most of its time left, however long she was away.
    const std::vector<std::pair<std::string, std::function<void()>>> ways = {
        {"to the lobby",
         [this] {
             ann->Leave(eZoneChangeType::GotoLobby);
             // Ten minutes are more than the tonic lasts, so it can only be found again if its
             // time stands still in the lobby.
             run.Run(600);
         }},
        {"on a journey",
         [this] {
             ann->Ask<SC_TeleportFollow>(CS_Teleport{eTeleportType::Fixed, ToCave});
             // No Arrive follows: she has left one zone and is not in the next.
             ann->Leave(eZoneChangeType::ZoneMove);
         }},
        {"without a farewell", [] {}},
        {"while the server is off", [this] { StartServer(); }},
        {"by a lost connection",
         [this] {
             // The character stays for some minutes.
             for (demo::Buff& buff : Ann().Body().buffs) buff.end = buff.end + TimeSpan::FromSeconds(310);
             // Time goes on for the buffs while the character still stands in the zone, hence the
             // longer ends set above. The ten minutes cover that stay and some time after it.
             ann->Disconnect();
             run.Run(600);
         }},
    };
    for (const auto& [way, leave] : ways) {
        SCOPED_TRACE(way);
        Use(GreatTonic);
        Use(Lantern);
        leave();
        ComeBack();
        // The festival buff passes from zone to zone but does not wait for somebody who is away.
        EXPECT_EQ(Stacks(), (std::map<int32_t, int32_t>{{GreatVigour, 1}}));
        EXPECT_GT(Body().buffList.at(0).remainApplyTime, 200);
    }
}

TEST_F(SkillsTest, AHeavyBagIsABurden) {
    // Brings the bag to about this share of the weight limit. If 60 are missing and an ore weighs
    // 10, she gets 60 / 10 + 1 = 7 ores and ends just above the share; if she is 60 over it, 7 are
    // taken and she ends just below. The one more makes up for the cast, which rounds down.
    auto carry = [&](double share) {
        double limit = demo::Stats(Ann().Body())[eStatType::MaxWeight];
        double each = demo::RowOf({.itemId = Ore}).ItemWeight;
        double missing = limit * share - demo::WeightOf(Hero());
        if (missing > 0) {
            demo::Goods(Ann()).Give(Ore, static_cast<int64_t>(missing / each) + 1);
        } else {
            demo::Goods(Ann()).TakeAny(Ore, static_cast<int64_t>(-missing / each) + 1);
        }
        run.Run(0.3);
        return Stacks();
    };
    EXPECT_THAT(carry(0.59), IsEmpty());
    // ElementsAre compares the whole map, so the two burdens never count at once: the heavier one
    // replaces the lighter, and the other way round further down.
    EXPECT_THAT(carry(0.65), testing::ElementsAre(Pair(Burdened, 1)));
    EXPECT_THAT(carry(0.85), testing::ElementsAre(Pair(Overloaded, 1)));
    // Low enough that any healing within the next 30 seconds would show.
    Ann().Body().HP = 5;
    run.Run(30);
    EXPECT_EQ(Ann().Body().HP, 5) << "nothing returns, and nothing is lost";
    EXPECT_THAT(carry(0.65), testing::ElementsAre(Pair(Burdened, 1)));
    GoToCave();
    run.Run(0.3);
    EXPECT_THAT(Stacks(), testing::ElementsAre(Pair(Burdened, 1)));
    EXPECT_THAT(carry(0.59), IsEmpty());
}
