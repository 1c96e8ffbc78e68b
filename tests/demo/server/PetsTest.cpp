// Pets: how they come, what they learn, and what becomes of several of them.

#include <deque>
#include <optional>
#include <vector>

#include <gmock/gmock.h>

#include "client/protocol/CashStore.h"
#include "client/protocol/Inventory.h"
#include "client/protocol/Pet.h"
#include "demo/server/Goods.h"
#include "demo/server/Pets.h"
#include "tests/demo/server/HeroWorld.h"

using namespace vanta;
using Result = ePacketCommonResult;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

// Sends the requests of a pet owner and checks the replies, the record on the server and the buffs
// that others see. The fixture starts without pets; a test puts the ones it needs straight into
// the record and then summons, feeds, combines or exchanges them through the client. Whatever is
// left to chance is preset with Chance, which has to come before the request that draws. Because
// the record is shared by all steps of a test, later steps often put a pet in again to reset its
// level and copies.
constexpr int32_t GreyPup = 11003;
constexpr int32_t SandyFox = 11004;
// Pets whose ids share their thousands are of one rank in these tests: 11003 and 11004 can be
// combined with each other, but not with 12001.
constexpr int32_t DewSlime = 12001;
constexpr int32_t EmberSlime = 13001;
constexpr int32_t CaveBat = 13002;
constexpr int32_t FrostWolf = 13003;
constexpr int32_t MossOwl = 13004;
constexpr int32_t StormBat = 14001;
constexpr int32_t MoonWolf = 14002;
constexpr int32_t DawnDrake = 15001;
// It has no levels.
constexpr int32_t BrownBat = 11002;

constexpr int32_t CallScroll = 721;
constexpr int32_t CompanionCall = 701;
constexpr int32_t GreatCall = 723;
constexpr int32_t Berries = 731;
constexpr int32_t Cake = 736;
constexpr int32_t AwakeningStone = 737;
constexpr int32_t NewTricks = 738;
constexpr int32_t PupCard = 741;

// Products of the cash store, bought with CS_BM_Buy, unlike the items above, which are used from
// the bag.
constexpr int32_t Companions = 16;
constexpr int32_t ElevenCompanions = 29;
// The buff that comes with any pet summoned here, after the pet's own buffs. It carries the pet's
// id.
constexpr int32_t Summon = 901;
// Of any list, the first and the last.
constexpr double First = 0;
constexpr double Last = 0.9999;

// Works on Ann's record directly for the preparations, and through her client for what is tested.
class PetsTest : public HeroWorld {
protected:
    PetsTest() {
        // Sends the current pet away while the record still has it; emptying the record first
        // could leave its buffs on the body.
        demo::Pets(Ann()).Dismiss();
        Hero().pets = {};
        // It would bring buffs of its own.
        Hero().guild = {};
        // Lets the server act on these changes before a test begins to look at buffs.
        run.Run(0.2);
    }

    // Hides the server's class of the same name within the fixture, which is why that one is
    // written demo::Pets.
    demo::PetsRecord& Pets() { return Hero().pets; }
    // Replaces a pet of the same id completely, so it also resets level, experience, copies and
    // awakening. The reference points into the record, so a test can watch later changes through
    // it.
    PetPacket& Give(int32_t petId, int32_t copies = 0, int32_t level = 1) {
        PetPacket& pet = Pets().owned.Set(petId, {.petId = petId, .stack = copies, .level = level});
        // The experience at which a level begins: 300 for level 2 and 31500 for level 15. A pet
        // with a level but no experience would not fit the server's own reckoning.
        if (level > 1) pet.exp = 150 * (level - 1) * level;
        return pet;
    }
    // Goes through the server's own code, which gives the exchange its number and its time of
    // expiry; only the count of redraws is set by hand.
    PetChangePacket& GiveExchange(int32_t petId, int32_t redraws = 0) {
        PetChangePacket& exchange = demo::Pets(Ann()).AddExchange(petId);
        exchange.redrawCount = redraws;
        return exchange;
    }
    // The shares are used up in the order given, one for each draw.
    void Chance(std::deque<double> shares) { server->world.dice.Preset(std::move(shares)); }

    Result Use(int32_t itemId, int32_t parameter = 0) {
        // Gives three at a time and only when there is none, so a test that counts items can do so
        // before and after.
        if (CountOf(itemId) == 0) demo::Goods(Ann()).Give(itemId, 3);
        Hero().itemCooldowns.Clear();
        return ann.Ask<SC_UseItem>(CS_UseItem{.serial = Spare(itemId).serial, .count = 1, .parameter = parameter})
            .result;
    }
    SC_PetItemAction Act(int32_t petId, ePetItemActionType type, int32_t itemId, int32_t count) {
        return ann.Ask<SC_PetItemAction>(CS_PetItemAction{petId, itemId, count, type});
    }
    SC_PetInfo Info() { return ann.Ask<SC_PetInfo>(CS_PetInfo()); }
    // Leaves out ids up to 900, so that other buffs of the hero do not disturb the comparison.
    // Summon, at 901, is the lowest the tests look for.
    std::vector<int32_t> Buffs() {
        std::vector<int32_t> ids;
        for (const demo::Buff& buff : Ann().Body().buffs) {
            if (buff.row->Id > 900) ids.push_back(buff.row->Id);
        }
        return ids;
    }
    // What all who see the character have been told of buffs: those that have come as they are, others below 0.
    std::vector<int32_t> TakeBuffNews() {
        std::vector<int32_t> news;
        // Takes the waiting packets away, so each call tells only what is new.
        for (const BattleActionResultPacket& blow : ann.Blows()) {
            for (const auto& [zId, buffs] : blow.buffDic) {
                for (const BuffPacket& buff : buffs) {
                    news.push_back(buff.state == eSEPackageState::Remove ? -buff.buffId : buff.buffId);
                }
            }
        }
        return news;
    }
    template <class Reply, class Request>
    void Refuse(Result result, const Request& request) {
        // Names the expected result in a failure, which tells the cases apart where this is called
        // in a loop.
        SCOPED_TRACE(EnumName(result));
        ExpectRefusal<Reply>(result, request);
    }
};

}

TEST_F(PetsTest, ASummonedPetComesWithItsBuffsAndReplacesTheOneBefore) {
    Give(GreyPup);
    // A wolf that is grown up and has chosen a skill brings three buffs, where the pup brings two.
    Give(FrostWolf, 0, 15).selectedBuffId = 925;
    EXPECT_EQ(Use(CallScroll, GreyPup), Result::Success);
    EXPECT_THAT(Buffs(), ElementsAre(9110031, Summon));
    // Throws away the news of the pup's arrival, so that the next look shows the exchange alone.
    ann.Blows();
    EXPECT_EQ(Use(CallScroll, FrostWolf), Result::Success);
    // The old pet's buffs go before the new one's come, and in reverse: Summon came last and
    // leaves first.
    EXPECT_THAT(TakeBuffNews(), ElementsAre(-Summon, -9110031, 9130032, 925, Summon));
    // Whoever comes later sees it too, and so does a client that begins anew.
    std::vector<BuffPacket> seen = ann.Ask<SC_ZoneMySpawn>(CS_ZoneMySpawn()).actorSyncPacket.buffList;
    // Summon is the last buff, and its petId is how a newcomer's client knows which pet to show.
    EXPECT_EQ(seen.back().petId, FrostWolf);
    EXPECT_GT(Info().petPacketList.at(1).lastSummonDate, Info().petPacketList.at(0).lastSummonDate);

    EXPECT_EQ(ann.Ask<SC_PetCancel>(CS_PetCancel()).result, Result::Success);
    EXPECT_THAT(Buffs(), IsEmpty());
    Refuse<SC_PetCancel>(Result::NotSummonedPet, CS_PetCancel());
    // Without this the scroll could be refused for its cooldown before anyone asks whether the pet
    // is owned.
    Hero().itemCooldowns.Clear();
    Refuse<SC_UseItem>(Result::CannotSummonPetByNotAdded,
                       CS_UseItem{.serial = Spare(CallScroll).serial, .count = 1, .parameter = DawnDrake});
}

TEST_F(PetsTest, APetGoesWithItsOwnerToAnotherZone) {
    Give(GreyPup);
    ASSERT_EQ(Use(CallScroll, GreyPup), Result::Success);
    // Prepares the move by hand, as a journey would, before the client leaves and arrives.
    Ann().place.isLeaving = true;
    ASSERT_EQ(ann.Leave(eZoneChangeType::ZoneMove), Result::Success);
    ann.Arrive();
    // The buffs are read from the body after the arrival, so they have to be put on again if the
    // new zone brings a new body.
    EXPECT_THAT(Buffs(), ElementsAre(9110031, Summon));
    EXPECT_EQ(Ann().Body().buffs.back().petId, GreyPup);
}

TEST_F(PetsTest, ASummonedPetLearnsWithItsOwner) {
    PetPacket& pup = Give(GreyPup);
    PetPacket& fox = Give(SandyFox);
    ASSERT_EQ(Use(CallScroll, GreyPup), Result::Success);
    demo::Goods(Ann()).Give(demo::ExperienceItem, 1);
    // The pet gets half of its owner's experience, but for a single point it still gets 1 and not
    // 0.
    EXPECT_EQ(pup.exp, 1);
    demo::Goods(Ann()).Give(demo::ExperienceItem, 600);
    // Half of 600 on top of 1. Level 2 begins at 300, so this is enough for it.
    EXPECT_EQ(pup.exp, 301);
    EXPECT_EQ(pup.level, 2);
    // Only the pet that is out learns; the fox stays behind.
    EXPECT_EQ(fox.exp, 0);

    // Grown up, it is worth more at once.
    pup.level = 14;
    // One point short of level 15, which begins at 31500.
    pup.exp = 31499;
    demo::Goods(Ann()).Give(demo::ExperienceItem, 1000);
    EXPECT_EQ(pup.level, 15);
    // Half of 1000 would lead to 31999, but experience stops where the highest level begins.
    EXPECT_EQ(pup.exp, 31500);
    // The buff changes from 9110031 to 9110032 without another summon.
    EXPECT_THAT(Buffs(), ElementsAre(9110032, Summon));
}

TEST_F(PetsTest, FoodRaisesItsLevelUpToTheHighest) {
    using enum ePetItemActionType;
    Give(GreyPup);
    Give(BrownBat);
    demo::Goods(Ann()).Give(Berries, 4);
    demo::Goods(Ann()).Give(Cake, 20);
    // Counted after the gift, as the hero may own some already.
    int64_t berries = CountOf(Berries);
    int64_t cakes = CountOf(Cake);
    SC_PetItemAction fed = Act(GreyPup, Exp, Berries, 4);
    EXPECT_EQ(fed.petData->level, 2);
    // Each berry is worth 100. Level 2 needs 300 and level 3 needs 900, so 400 ends at level 2.
    EXPECT_EQ(fed.petData->exp, 400);
    EXPECT_EQ(CountOf(Berries), berries - 4);
    // It leaves what it cannot use.
    EXPECT_EQ(Act(GreyPup, Exp, Cake, 20).petData->level, 15);
    // From 400 to 31500 there are 31100 missing, which seven cakes cover; the other thirteen stay
    // in the bag.
    EXPECT_EQ(CountOf(Cake), cakes - 7);

    // The pup is at its highest level by now, the bat has no levels, the drake is not owned, and
    // None is no kind of action.
    const struct {
        Result result;
        CS_PetItemAction request;
    } cases[] = {
        {Result::CannotAcquireExpPet, {GreyPup, Cake, 1, Exp}},
        {Result::CannotAcquireExpPet, {BrownBat, Cake, 1, Exp}},
        {Result::NotFoundPetEntity, {DawnDrake, Cake, 1, Exp}},
        {Result::InvalidPetItemActionType, {GreyPup, Cake, 1, None}},
    };
    for (const auto& [result, request] : cases) Refuse<SC_PetItemAction>(result, request);
    // Back to level 1, so that the refusals below are about the food and not about a pet that can
    // learn no more.
    Give(GreyPup);
    Refuse<SC_PetItemAction>(Result::InvalidPetMaterial, CS_PetItemAction{GreyPup, CallScroll, 1, Exp});
    Refuse<SC_PetItemAction>(Result::InvalidAmount, CS_PetItemAction{GreyPup, Cake, -1, Exp});
    // Takes the hero's whole stock, not just what this test gave.
    demo::Goods(Ann()).TakeAny(Berries, CountOf(Berries));
    Refuse<SC_PetItemAction>(Result::NotEnoughMaterial, CS_PetItemAction{GreyPup, Berries, 1, Exp});
}

TEST_F(PetsTest, AwakeningTakesStonesAndMayFail) {
    using enum ePetItemActionType;
    Give(StormBat, 0, 15);
    // At the same level as the storm bat, so the refusal below is about the kind of pet and not
    // its level.
    Give(GreyPup, 0, 15);
    demo::Goods(Ann()).Give(AwakeningStone, 6);
    int64_t stones = CountOf(AwakeningStone);
    Refuse<SC_PetItemAction>(Result::NotAwakeningPet, CS_PetItemAction{GreyPup, AwakeningStone, 3, Transcend});
    Chance({0.7});
    SC_PetItemAction failed = Act(StormBat, Transcend, AwakeningStone, 3);
    // A failed attempt is still a valid request, so the result is Success and isRewarded tells how
    // it went.
    EXPECT_EQ(failed.result, Result::Success);
    EXPECT_FALSE(failed.isRewarded);
    EXPECT_FALSE(failed.petData->isAwakening);
    // A share of 0.5 succeeds where 0.7 failed: the lower the number, the better the chance.
    Chance({0.5});
    EXPECT_TRUE(Act(StormBat, Transcend, AwakeningStone, 3).isRewarded);
    // Two attempts at three stones each: the failed one costs as much as the other, while the
    // refused request for the pup took nothing.
    EXPECT_EQ(CountOf(AwakeningStone), stones - 6);
    Refuse<SC_PetItemAction>(Result::AlreadyAwakenPet, CS_PetItemAction{StormBat, AwakeningStone, 3, Transcend});

    // There are five levels more.
    demo::Goods(Ann()).Give(Cake, 20);
    EXPECT_EQ(Act(StormBat, Exp, Cake, 20).petData->level, 20);
    // Puts in a new bat that is not awakened and is one level short of 15.
    Give(StormBat, 0, 14);
    Refuse<SC_PetItemAction>(Result::CannotAwakenPetByLevel, CS_PetItemAction{StormBat, AwakeningStone, 3, Transcend});
}

TEST_F(PetsTest, ItLearnsAnotherOfItsOwnSkills) {
    using enum ePetItemActionType;
    Give(EmberSlime, 0, 10);
    demo::Goods(Ann()).Give(NewTricks, 3);
    Chance({First});
    EXPECT_EQ(Act(EmberSlime, SkillChange, NewTricks, 1).petData->selectedBuffId, 921);
    // The same share now gives 924, because the skill it already has, 921, is left out of the
    // choice.
    Chance({First});
    EXPECT_EQ(Act(EmberSlime, SkillChange, NewTricks, 1).petData->selectedBuffId, 924);
    // One level below the 10 that was enough above.
    Give(EmberSlime, 0, 9);
    Refuse<SC_PetItemAction>(Result::CannotChangeSkillPet, CS_PetItemAction{EmberSlime, NewTricks, 1, SkillChange});
    // At level 10 the pup still cannot change a skill, so the level alone is not what decides.
    Give(GreyPup, 0, 10);
    Refuse<SC_PetItemAction>(Result::CannotChangeSkillPet, CS_PetItemAction{GreyPup, NewTricks, 1, SkillChange});
}

TEST_F(PetsTest, ADrawComesAfterTheReplyToWhatHasPaid) {
    // A normal pet, then a rare one.
    Chance({First, First, 0.75, First});
    // Remembers how much was waiting, to show that the item's use has brought something beyond its
    // reply.
    size_t earlier = ann.Waiting().size();
    ASSERT_EQ(Use(CompanionCall), Result::Success);
    EXPECT_GT(ann.Waiting().size(), earlier);
    // The list has to be the newest packet: the client gets the reply for the item first and the
    // pets afterwards.
    EXPECT_EQ(ann.Waiting().back(), ePacketId::SC_PetDrawList);
    SC_PetDrawList normal = ann.Take<SC_PetDrawList>().value();
    EXPECT_EQ(normal.drawItemId, CompanionCall);
    EXPECT_THAT(normal.petList, ElementsAre(11001));
    EXPECT_THAT(normal.changeList, IsEmpty());

    ASSERT_EQ(ann.Ask<SC_BM_Buy>(CS_BM_Buy{Companions, 1}).result, Result::Success);
    EXPECT_EQ(ann.Waiting().back(), ePacketId::SC_PetDrawList);
    SC_PetDrawList rare = ann.Take<SC_PetDrawList>().value();
    EXPECT_EQ(rare.drawBMStoreId, Companions);
    EXPECT_THAT(rare.petList, ElementsAre(EmberSlime));
    // A rare pet is not owned at once but waits as an exchange, while the normal one above went
    // straight to the owner.
    EXPECT_THAT(rare.changeList, SizeIs(1));
    SC_PetInfo info = Info();
    EXPECT_THAT(info.petPacketList, SizeIs(1));
    EXPECT_THAT(info.petChangePacketList, SizeIs(1));

    // All of eleven are there, one way or the other.
    ASSERT_EQ(Use(GreatCall), Result::Success);
    // The list of what was drawn names all eleven, including pets that came more than once and
    // those that wait as exchanges.
    EXPECT_THAT(ann.Take<SC_PetDrawList>()->petList, SizeIs(11));
    int64_t all = std::ssize(Info().petChangePacketList);
    // A pet drawn again becomes a copy, so each entry stands for itself and its stack. One from
    // the first call, one from the store and eleven from here make 13.
    for (const PetPacket& pet : Info().petPacketList) all += 1 + pet.stack;
    EXPECT_EQ(all, 13);

    // Spends all the diamonds, so that the purchase fails and no draw may follow it.
    demo::Goods(Ann()).Pay(eItemType::Dia, demo::Goods(Ann()).Amount(eItemType::Dia));
    Refuse<SC_BM_Buy>(Result::NotEnoughCurrencyAmount, CS_BM_Buy{ElevenCompanions, 1});
    EXPECT_FALSE(ann.Take<SC_PetDrawList>());
}

TEST_F(PetsTest, WhatIsNotAcceptedInTimeComesByItself) {
    // A time equal to now already counts as expired.
    GiveExchange(StormBat).expireDate = server->world.now;
    GiveExchange(CaveBat);
    // The tables have changed since it was drawn.
    GiveExchange(99999).expireDate = server->world.now;
    // Asking for the list is what turns an expired exchange into a pet.
    SC_PetInfo info = Info();
    ASSERT_THAT(info.petPacketList, SizeIs(1));
    EXPECT_EQ(info.petPacketList[0].petId, StormBat);
    // CaveBat still has time. The unknown 99999 has expired but cannot become a pet, so it stays
    // where it is instead of spoiling the reply.
    EXPECT_THAT(info.petChangePacketList, SizeIs(2));
}

TEST_F(PetsTest, ThreeOfARankBecomeOneOfTheNext) {
    // Just what the two combinations need: two and three copies of the pup and one of the fox.
    Give(GreyPup, 5);
    Give(SandyFox, 1);
    Give(DewSlime, 3);
    Give(BrownBat);
    auto combine = [](std::vector<PetCompositeUnit> units) { return CS_PetComposite{std::move(units)}; };
    Chance({First, First, First, First, First, First});
    SC_PetComposite reply =
        ann.Ask<SC_PetComposite>(combine({{{GreyPup, GreyPup, SandyFox}}, {{GreyPup, GreyPup, GreyPup}}}));
    EXPECT_EQ(reply.result, Result::Success);
    EXPECT_THAT(reply.petCompositeUnitList, SizeIs(2));
    ASSERT_THAT(reply.rewardPetList, SizeIs(2));
    // Both combinations gave the dew slime, whose three copies have become five.
    EXPECT_EQ(reply.rewardPetList.back().stack, 5);
    // The copies are spent, but the pets themselves are still owned.
    EXPECT_EQ(Pets().owned.At(GreyPup).stack, 0);
    EXPECT_EQ(Pets().owned.At(SandyFox).stack, 0);

    using enum ePacketCommonResult;
    Give(GreyPup, 2);
    Give(DawnDrake, 3);
    // With two copies the pup cannot be used three times, and the brown bat has no copy to give.
    // 11001 is not owned, the dew slime is of another rank, and above the drake there is no rank
    // to rise to. Two pets are too few for a combination, and a request without any is refused as
    // well.
    const struct {
        Result result;
        std::vector<PetCompositeUnit> units;
    } cases[] = {
        // The pet itself stays.
        {NotEnoughMaterial, {{{GreyPup, GreyPup, GreyPup}}}},
        {NotEnoughMaterial, {{{GreyPup, GreyPup, BrownBat}}}},
        {NotFoundPetEntity, {{{GreyPup, GreyPup, 11001}}}},
        {InvalidComposePetRank, {{{GreyPup, GreyPup, DewSlime}}}},
        {InvalidComposePetRank, {{{DawnDrake, DawnDrake, DawnDrake}}}},
        {InvalidComposePetCount, {{{GreyPup, GreyPup}}}},
        {InvalidComposePetCount, {}},
    };
    for (const auto& [result, units] : cases) Refuse<SC_PetComposite>(result, combine(units));
}

TEST_F(PetsTest, TwentyCombinationsEarnAPick) {
    // One short of the 20 that a pick costs, so that the request is refused before the combination
    // and accepted after it.
    Pets().rareMixes = 19;
    Give(FrostWolf, 3);
    CS_PetSpecialPick pick{.selectedPetIdList = {StormBat, MoonWolf},
                           .actionType = ePetSpecialPickActionType::CompositeRare};
    Refuse<SC_PetSpecialPick>(Result::NotEnoughPetMixPoint, pick);
    SC_PetComposite combined = ann.Ask<SC_PetComposite>(CS_PetComposite{{{{FrostWolf, FrostWolf, FrostWolf}}}});
    EXPECT_EQ(combined.accPetCompositeRareCount, 20);
    // The pet from the combination waits as an exchange, as a rare one from a draw does.
    EXPECT_THAT(combined.changeList, SizeIs(1));

    // Too few, the same one twice, one of another rank, and one too many: a pick takes exactly two
    // different pets of the right rank.
    for (std::vector<int32_t> wrong :
         {std::vector{StormBat}, {StormBat, StormBat}, {StormBat, DawnDrake}, {StormBat, MoonWolf, 14003}}) {
        Refuse<SC_PetSpecialPick>(
            Result::InvalidSelectedPetList,
            CS_PetSpecialPick{.selectedPetIdList = wrong, .actionType = ePetSpecialPickActionType::CompositeRare});
    }
    // Chooses the second of the two pets in the request.
    Chance({Last});
    SC_PetSpecialPick reply = ann.Ask<SC_PetSpecialPick>(pick);
    EXPECT_EQ(reply.rewardPet->petId, MoonWolf);
    // The pick uses up the 20 points.
    EXPECT_EQ(reply.accPetCompositeRareCount, 0);
    EXPECT_TRUE(Pets().owned.Has(MoonWolf));
}

TEST_F(PetsTest, ADrawnPetCanBeExchangedFiveTimesAndThenChosen) {
    using enum ePetChangeActionType;
    int64_t id = GiveExchange(EmberSlime).idx;
    int64_t diamonds = demo::Goods(Ann()).Amount(eItemType::Dia);
    auto redraw = [id](std::vector<int32_t> excepted) { return CS_PetChange{id, std::move(excepted), Change}; };
    // The pet on offer has to be among the excepted ones; neither an empty list nor one with only
    // a pet of another rank will do.
    Refuse<SC_PetChange>(Result::NotMatchedExceptedPetListCount, redraw({}));
    Refuse<SC_PetChange>(Result::NotMatchedExceptedPetListCount, redraw({StormBat}));
    Chance({First});
    SC_PetChange reply = ann.Ask<SC_PetChange>(redraw({EmberSlime}));
    // With EmberSlime excepted, the first of its rank is the next one, CaveBat.
    EXPECT_EQ(reply.petChangePacket->petId, CaveBat);
    EXPECT_EQ(reply.petChangePacket->redrawCount, 1);
    EXPECT_EQ(demo::Goods(Ann()).Amount(eItemType::Dia), diamonds - 10);

    CS_PetSpecialPick pick{id, {FrostWolf, MossOwl}, ePetSpecialPickActionType::Change};
    // One redraw has been made and five are needed for the pick.
    Refuse<SC_PetSpecialPick>(Result::NotEnoughPetRedrawCount, pick);
    // Skips the other four redraws, which would cost diamonds and upset the sums below.
    Pets().exchanges.At(id).redrawCount = 5;
    Refuse<SC_PetChange>(Result::ExceedPetRedrawCount, redraw({EmberSlime}));
    Chance({First});
    EXPECT_EQ(ann.Ask<SC_PetSpecialPick>(pick).rewardPet->petId, FrostWolf);
    // The redraw cost 10 and the pick 100, so 110 in all; the refused requests cost nothing.
    EXPECT_EQ(demo::Goods(Ann()).Amount(eItemType::Dia), diamonds - 110);
    EXPECT_THAT(Info().petChangePacketList, IsEmpty());
    Refuse<SC_PetSpecialPick>(Result::NotFoundPetChangeEntity, pick);

    // Too late for another one, but not for this.
    id = GiveExchange(MossOwl).idx;
    // Expires the exchange without asking for the list, which would accept the pet by itself.
    Pets().exchanges.At(id).expireDate = server->world.now;
    Refuse<SC_PetChange>(Result::ExpiredPetChangeDate, CS_PetChange{id, {EmberSlime}, Change});
    EXPECT_EQ(ann.Ask<SC_PetChange>(CS_PetChange{id, {}, Confirm}).rewardPet->petId, MossOwl);
    // Accepting removes the exchange, so the same pet cannot be taken twice.
    Refuse<SC_PetChange>(Result::NotFoundPetChangeEntity, CS_PetChange{id, {}, Confirm});
    id = GiveExchange(EmberSlime).idx;
    demo::Goods(Ann()).Pay(eItemType::Dia, demo::Goods(Ann()).Amount(eItemType::Dia));
    Refuse<SC_PetChange>(Result::NotEnoughPetRedrawDia, CS_PetChange{id, {EmberSlime}, Change});
}

TEST_F(PetsTest, NoTwoFavoritesShareAPlace) {
    Give(GreyPup).favoritePos = 1;
    Give(SandyFox).favoritePos = 2;
    Give(BrownBat);
    auto move = [](std::vector<PetFavoriteData> moves) { return CS_PetFavorites{std::move(moves)}; };
    // The two trade places in one request. Checked one by one, the first move would meet the fox
    // still at 2, so the places are judged as they are after all moves.
    EXPECT_EQ(ann.Ask<SC_PetFavorites>(move({{GreyPup, 2}, {SandyFox, 1}})).result, Result::Success);
    EXPECT_EQ(Pets().owned.At(GreyPup).favoritePos, 2);
    Refuse<SC_PetFavorites>(Result::DuplicatedFavoritePosition, move({{BrownBat, 2}}));
    // Position 10 is out of range, and one bad move refuses the whole request.
    Refuse<SC_PetFavorites>(Result::InvalidPetFavoritePosition, move({{SandyFox, 1, true}, {BrownBat, 10}}));
    Refuse<SC_PetFavorites>(Result::NotFoundPetEntity, move({{DawnDrake, 5}}));
    // The pup gives up its place in the same request that hands it to the bat.
    EXPECT_EQ(ann.Ask<SC_PetFavorites>(move({{GreyPup, 2, true}, {BrownBat, 2}})).result, Result::Success);
}

TEST_F(PetsTest, ANewPetEntersItsCollections) {
    constexpr int32_t AllSmall = 2001;
    constexpr int32_t OnePack = 2202;
    // The hero has these already, so they are taken away to be earned again.
    for (int32_t id : {AllSmall, OnePack}) Hero().collections.Remove(id);
    // The other pets that AllSmall asks for, leaving the pup as the missing one.
    for (int32_t petId : {11001, BrownBat, SandyFox}) demo::Pets(Ann()).Add(petId);
    run.Run(0.1);
    // Drops the notices for those three, so that the next one is about the pup.
    while (ann.Take<SC_RegisterPetCollectionNotify>()) {
    }
    ASSERT_EQ(Use(PupCard), Result::Success);
    SC_RegisterPetCollectionNotify notice = ann.Take<SC_RegisterPetCollectionNotify>().value();
    EXPECT_EQ(notice.materialId, GreyPup);
    // The pup counts for both collections that were taken away.
    EXPECT_THAT(notice.collectionList, SizeIs(2));
    EXPECT_THAT(notice.completedCollectionIdList, testing::Contains(AllSmall));
    // Another copy is nothing new.
    ASSERT_EQ(Use(PupCard), Result::Success);
    EXPECT_EQ(Pets().owned.At(GreyPup).stack, 1);
    EXPECT_FALSE(ann.Take<SC_RegisterPetCollectionNotify>());
}
