// What a newly created character is taught, from its landing to its first quest.

#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/quest/LoaderTutorialData.h"
#include "client/data/loaders/zone/LoaderTeleportLinkData.h"
#include "client/navigation/GroundPlane.h"
#include "client/protocol/CashStore.h"
#include "client/protocol/Collection.h"
#include "client/protocol/Crafting.h"
#include "client/protocol/Inventory.h"
#include "client/protocol/ItemGrowth.h"
#include "client/protocol/Lobby.h"
#include "client/protocol/Teleport.h"
#include "client/protocol/Trade.h"
#include "client/protocol/Tutorial.h"
#include "demo/server/Health.h"
#include "demo/server/Tables.h"
#include "demo/server/Travel.h"
#include "tests/demo/server/ServerWorld.h"
#include "tests/demo/server/Traveller.h"

using namespace vanta;
using Result = ePacketCommonResult;
using testing::Contains;
using testing::ElementsAre;
using testing::Field;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

// Held in the achievements only once the reward of the last step is claimed: the class loop checks
// that it is absent just before and present just after.
constexpr int32_t StoreOffer = 600002;
constexpr int32_t Village = 1;
constexpr int32_t Landing = 24;
constexpr int32_t HomeStone = 402;
// Used up by an Enchant step on whichever weapon its row names, and by one test on another weapon.
constexpr int32_t WeaponScroll = 416;
constexpr int32_t Hide = 501;
constexpr int32_t Herb = 503;
constexpr int32_t CallScroll = 721;

// The tests bring a fresh character to a chosen step with Create and GoOnTo, then compare two
// views: what the server's replies say through ann, and what its own records hold through Ann().
// Do plays one step by the means open to a client, except for kills, which are dealt directly in
// the zone. GoOnTo repeats Do and the claim of the reward until the wanted group is the current
// step.
class TutorialTest : public ServerWorld {
protected:
    // Returns when it stands at the landing.
    void Create(eCharacterClass type) {
        // Set before the sign-in, because player 7 is to create its character here and not to find
        // one.
        server->world.conditions.startState = "nobody";
        ann.SignIn(7);
        // Called for the requests it makes, the choice of group 2 and the user info; the names it
        // returns are dropped.
        ann.Names(2);
        EXPECT_EQ(ann.Ask<SC_Create_Character>(CS_Create_Character{"Ann", type}).result, Result::Success);
        ann.Enter(7);
    }

    // Looked up anew at each call, so it also works after StartServer has put another server in
    // place.
    demo::Player& Ann() { return PlayerOf(7); }
    // The lookup is dereferenced unchecked, so the id must have a row. Don't pass a StepId of 0.
    static const TutorialData& RowOf(int32_t tutorialId) {
        return *demo::Tables::Get<LoaderTutorialData>().GetTutorialData(tutorialId);
    }
    // 0 means that no tutorial is in progress, which is what ends the loop in GoOnTo early.
    int32_t StepId() { return Ann().Hero().tutorial ? Ann().Hero().tutorial->tutorialId : 0; }

    // The id stays 0 for InfoAll, which asks about the whole list and not about one step.
    SC_TutorialAction Ask(eTutorialActionType action, int32_t tutorialId = 0) {
        return ann.Ask<SC_TutorialAction>(CS_TutorialAction{action, tutorialId});
    }
    // Of the first one that is such an item, or teaches that skill.
    int64_t SerialOf(int32_t itemId, int32_t skillId = 0) {
        // The row of each item is read before either test is made, so whatever the character holds
        // needs a row in the item table.
        for (const ItemPacket& item : Ann().Hero().items) {
            const ItemData& row = *demo::Tables::Get<LoaderItemData>().GetItemData(item.itemId);
            // The check for 0 keeps a plain search by item from also matching a book whose
            // ItemFunction is 0.
            bool isBook = skillId != 0 && row.ItemType == eItemType::SkillBook && row.ItemFunction == skillId;
            if (isBook || item.itemId == itemId) return item.serial;
        }
        // No failure is raised here. The caller sends the 0 as a serial, and the result of that
        // request is what the test judges.
        return 0;
    }
    // One call kills one actor. The dead are skipped because they can still be in the zone, so
    // repeated calls reach the next living one of that body.
    void Kill(int32_t bodyId) {
        for (auto& [zId, actor] : Ann().CurrentZone().actors) {
            if (actor.body->Id != bodyId || actor.IsDead()) continue;
            // Taking exactly its HP leaves none. The last argument is Ann's own zId, which lets
            // the kill count for her.
            return demo::ChangeHealth(Ann().CurrentZone(), actor, -actor.HP, 0, Ann().Body().zId);
        }
        // Not fatal: the test goes on, and later checks on the count will fail as well.
        ADD_FAILURE() << "there is no " << bodyId;
    }
    Result Use(int64_t serial) { return ann.Ask<SC_UseItem>(CS_UseItem{serial, 1}).result; }

    // What the step asks for, with nothing but what the character has by then.
    void Do(const TutorialData& step) {
        // What this id refers to depends on the mission: a body for Kill, an item for Equip,
        // UseItem and Enchant, a skill for UseSkillBook. Crafting and ShopBuyItem pass it on as
        // the first field of their request.
        int32_t target = step.TypeCheckTableId;
        switch (step.TutorialMissionType) {
            using enum eTutorialMissionType;
            case Kill:
                // Inside the switch the plain name Kill is the enumerator, so the method needs
                // this->.
                for (int i = 0; i < step.MissionClearCount; ++i) this->Kill(target);
                // A kill is no request, so nothing has run the server yet. It needs this time to
                // count the deaths.
                return run.Run(0.2);
            case Equip:
                EXPECT_EQ(ann.Ask<SC_EquipItem>(CS_EquipItem{.serial = SerialOf(target)}).result, Result::Success);
                return;
            case UseItem:
                EXPECT_EQ(Use(SerialOf(target)), Result::Success);
                return;
            case UseSkillBook:
                // The step names the skill, not the book, so the book is found by what it teaches.
                // Item id 0 is passed to match no item.
                EXPECT_EQ(Use(SerialOf(0, target)), Result::Success);
                return;
            case Enchant:
                EXPECT_EQ(ann.Ask<SC_EnchantItem>(CS_EnchantItem{SerialOf(target), WeaponScroll}).result,
                          Result::Success);
                return;
            case Crafting:
                EXPECT_EQ(ann.Ask<SC_ItemCraft>(CS_ItemCraft{target, 1, {Hide, Herb}}).result, Result::Success);
                return;
            case ShopBuyItem:
                EXPECT_EQ(ann.Ask<SC_BM_Buy>(CS_BM_Buy{target, 1}).result, Result::Success);
                return;
            case PetSummon:
                // The one from the store is there already.
                EXPECT_EQ(ann.Ask<SC_UseItem>(CS_UseItem{.serial = SerialOf(CallScroll),
                                                         .count = 1,
                                                         .parameter = Ann().Hero().pets.owned.begin()->first})
                              .result,
                          Result::Success);
                return;
            default:
                // The other missions are reported by the client itself, and one report has to
                // complete them. If a mission that the server checks ended up here, the report
                // would be refused and GoOnTo would show the step as not done.
                Ask(eTutorialActionType::AddMissionCount, step.Id);
        }
    }
    // Does all steps up to the one of this group.
    void GoOnTo(int32_t groupId) {
        // Stops in front of the group without doing its step, so the caller finds it as the
        // current one. The limit of ten keeps a step that can't be completed from looping forever;
        // the checks inside have reported it by then.
        for (int i = 0; i < 10 && StepId() != 0 && RowOf(StepId()).GroupId != groupId; ++i) {
            // Kept, because StepId moves on once the reward is claimed, while the claim and the
            // messages need the step that was done.
            int32_t id = StepId();
            Do(RowOf(id));
            EXPECT_EQ(Ann().Hero().tutorial->state, eTutorialState::RewardAndComplete) << id;
            EXPECT_THAT(Ask(eTutorialActionType::ReqRewardAndComplete, id).resultTutorialList, SizeIs(2)) << id;
        }
    }
    // The server must have ordered the move already, by a teleport or a used stone. Leaving comes
    // first, then the arrival in the new zone.
    void Travel() {
        ann.Leave(eZoneChangeType::ZoneMove);
        ann.Arrive();
    }

    // The base class is constructed before this member, so the server is there when its port is
    // asked for.
    Traveller ann{run, server->Port()};
};

}

TEST_F(TutorialTest, EachClassCanDoAllStepsWithWhatItGets) {
    for (int i = 1; i <= 6; ++i) {
        auto type = static_cast<eCharacterClass>(i);
        SCOPED_TRACE(EnumName(type));
        // Drops the character of the round before, so that player 7 can create Ann again. The
        // round before has ended in the lobby, so nobody is being played at this point.
        server->world.realm = {};
        Create(type);
        EXPECT_EQ(ann.zone.zoneId, Landing);
        EXPECT_THAT(ann.info.tutorialPacketList, SizeIs(1));
        EXPECT_THAT(ann.info.questInfoPacketList, IsEmpty());
        GoOnTo(1010);
        // For the knight, who learns to give them.
        EXPECT_GT(Ann().Hero().growth.points, 0);
        GoOnTo(1033);

        // Kept for the requests after the journey, when the step is reported and claimed by its
        // id.
        int32_t last = StepId();
        const TutorialData& row = RowOf(last);
        // The last step comes in two kinds. One has its own teleport, asked for with the id of the
        // step; the other expects the home stone to be used. Both must end in the village.
        if (row.TutorialPrefab == "LockTutorialZoneMove") {
            ann.Send(CS_Teleport{eTeleportType::Tutorial, last});
            // A teleport into another zone is answered with SC_TeleportFollow, one within the zone
            // with SC_Teleport.
            EXPECT_EQ(ann.Take<SC_TeleportFollow>().value().result, Result::Success);
        } else {
            EXPECT_EQ(Use(SerialOf(HomeStone)), Result::Success);
        }
        Travel();
        EXPECT_EQ(ann.zone.zoneId, Village);
        // Class 1 gets skill 1011, class 6 gets 6011.
        int32_t firstSkill = 1000 * i + 11;
        EXPECT_THAT(ann.info.quickSlotPacketList, Contains(Field(&QuickSlotPacket::entityId, firstSkill)));
        EXPECT_FALSE(Ann().Hero().achievements.held.Has(StoreOffer));
        // What the client does on its arrival.
        EXPECT_EQ(Ask(eTutorialActionType::AddMissionCount, last).resultTutorialList.at(0).state,
                  eTutorialState::RewardAndComplete);
        // The arrival alone doesn't finish the tutorial. This claim ends it, and with it come the
        // first quest and the offer.
        SC_TutorialAction end = Ask(eTutorialActionType::ReqRewardAndComplete, last);
        EXPECT_EQ(end.resultTutorialList.at(0).state, eTutorialState::Completed);
        EXPECT_FALSE(end.isTutorialActivated);
        EXPECT_TRUE(Ann().Hero().quests.quests.Has(1));
        EXPECT_TRUE(Ann().Hero().achievements.held.Has(StoreOffer));
        EXPECT_THAT(Ask(eTutorialActionType::InfoAll).resultTutorialList, IsEmpty());
        // The next round signs in and creates a character again, which starts from the lobby.
        ann.Leave(eZoneChangeType::GotoLobby);
    }
}

// Group 1010 is not the same lesson for all classes. For the warrior it is about the scroll, and
// enchanting the sword 112 has to complete it too.
TEST_F(TutorialTest, NoScrollIsWastedOnAnotherItem) {
    Create(eCharacterClass::Warrior);
    GoOnTo(1010);
    constexpr int32_t RecruitsSword = 112;
    EXPECT_EQ(ann.Ask<SC_EnchantItem>(CS_EnchantItem{SerialOf(RecruitsSword), WeaponScroll}).result, Result::Success);
    EXPECT_EQ(Ann().Hero().tutorial->state, eTutorialState::RewardAndComplete);
}

TEST_F(TutorialTest, NobodyHasToLearnASkillTwice) {
    Create(eCharacterClass::Wizard);
    constexpr int32_t Bandage = 9102;
    // Put there before the step begins. GoOnTo then stops at the step without doing it, so finding
    // it complete means that the server saw the skill by itself.
    Ann().Hero().skills.push_back(Bandage);
    GoOnTo(1010);
    EXPECT_EQ(Ann().Hero().tutorial->state, eTutorialState::RewardAndComplete);
}

TEST_F(TutorialTest, OnlyWhatThePlayerHasDoneCounts) {
    Create(eCharacterClass::Archer);
    // The first step is one that the client reports.
    int32_t talk = StepId();
    EXPECT_EQ(Ask(eTutorialActionType::ReqRewardAndComplete, talk).result, Result::InvalidTutorialState);
    EXPECT_EQ(Ask(eTutorialActionType::Skip, talk).result, Result::InvalidTutorialState);
    EXPECT_EQ(Ask(eTutorialActionType::AddMissionCount, talk).result, Result::Success);
    // The client repeats it after a lost connection.
    EXPECT_THAT(Ask(eTutorialActionType::AddMissionCount, talk).resultTutorialList, SizeIs(1));
    EXPECT_EQ(Ask(eTutorialActionType::ReqRewardAndComplete, talk).result, Result::Success);
    // The step is no longer the current one after the first claim, so its reward can't be had
    // twice.
    EXPECT_EQ(Ask(eTutorialActionType::ReqRewardAndComplete, talk).result, Result::NotFoundTutorial);

    // The second step is a kill, which the server counts itself; a report from the client is
    // refused.
    EXPECT_EQ(Ask(eTutorialActionType::AddMissionCount, StepId()).result, Result::NeedToCheckTutorialByServer);
    Kill(RowOf(StepId()).TypeCheckTableId);
    run.Run(0.2);
    // Comes without being asked for, so it is taken and not requested.
    SC_TutorialNotify news = ann.Take<SC_TutorialNotify>().value();
    EXPECT_EQ(news.resultTutorialList.at(0).proceedingCount, 1);
    // One kill is not enough for this step.
    EXPECT_EQ(news.resultTutorialList.at(0).state, eTutorialState::Proceeding);

    // There is no way out before the last step, and nothing that a later one needs can be lost.
    ann.Send(CS_Teleport{eTeleportType::Fixed, 1});
    EXPECT_EQ(ann.Take<SC_Teleport>().value().result, Result::CannotProceedQuestByTutorial);
    EXPECT_EQ(ann.Ask<SC_ItemDelete>(CS_ItemDelete{SerialOf(401), 1}).result, Result::CannotRemoveItemType);
    // Resolving, collecting and selling would each take the bow away, so all three are tried with
    // the same serial.
    int64_t bow = SerialOf(114);
    EXPECT_EQ(ann.Ask<SC_ResolveItem>(CS_ResolveItem{{bow}}).result, Result::CannotProceedQuestByTutorial);
    EXPECT_EQ(ann.Ask<SC_RegisterItemCollection>(CS_RegisterItemCollection{1001, bow}).result,
              Result::CannotProceedQuestByTutorial);
    EXPECT_EQ(ann.Ask<SC_TradeSell>(CS_TradeSell{bow, 114, 1, 10}).result, Result::CannotProceedQuestByTutorial);
    // Answered with SC_Teleport, so the way of the step itself stays within the landing.
    ann.Send(CS_Teleport{eTeleportType::Tutorial, StepId()});
    EXPECT_EQ(ann.Take<SC_Teleport>().value().result, Result::Success);
}

TEST_F(TutorialTest, TheServerAndTheClientMayEndAtAnyTime) {
    Create(eCharacterClass::Warrior);
    GoOnTo(1002);
    Kill(RowOf(StepId()).TypeCheckTableId);
    // The same step as before the kill, since one kill doesn't complete it. It must be found again
    // after the restart.
    int32_t step = StepId();
    run.Run(2);
    // The connection of ann belonged to the server before, so a new traveller goes on from here.
    StartServer();
    Traveller later(run, server->Port());
    later.Enter(7);
    EXPECT_EQ(later.zone.zoneId, Landing);
    EXPECT_EQ(later.info.tutorialPacketList.at(0).tutorialId, step);
    EXPECT_EQ(later.info.tutorialPacketList.at(0).proceedingCount, 1);

    // In the village, a client that has not reported the arrival finds the last step done.
    demo::CharacterRecord& hero = Ann().Hero();
    // Written straight into the record while the character is being played. The change shows when
    // it leaves for the lobby and enters again.
    hero.tutorial = {.tutorialId = 10330, .state = eTutorialState::Proceeding};
    hero.quickSlots.clear();
    // Slots 0 to 4 are filled with items 401 to 405, so that the skill can't simply take the first
    // slot.
    for (int32_t slot = 0; slot < 5; ++slot) {
        hero.quickSlots.push_back(
            {.quickSlotIndex = slot, .entityType = eQuickSlotEntityType::ConsumeItem, .entityId = 401 + slot});
    }
    demo::KeepPlace(hero, demo::FollowLink(server->world, 1));
    later.Leave(eZoneChangeType::GotoLobby);
    later.Enter(7);
    EXPECT_EQ(later.info.tutorialPacketList.at(0).state, eTutorialState::RewardAndComplete);

    // The skill goes into a free slot that is shown.
    std::vector<int32_t> taken;
    for (const QuickSlotPacket& slot : later.info.quickSlotPacketList) taken.push_back(slot.quickSlotIndex);
    // The sixth entry is in slot 25, not in 5, the next number.
    EXPECT_THAT(taken, ElementsAre(0, 1, 2, 3, 4, 25));

    // But only once.
    hero.quickSlots.clear();
    later.Leave(eZoneChangeType::GotoLobby);
    later.Enter(7);
    EXPECT_THAT(later.info.quickSlotPacketList, IsEmpty());
}
