// Quests: what is counted and paid for them, and what follows.

#include <algorithm>
#include <string>
#include <tuple>
#include <vector>

#include <gmock/gmock.h>

#include "client/core/util/BitFlag.h"
#include "client/data/loaders/quest/LoaderQuestData.h"
#include "client/protocol/Goods.h"
#include "client/protocol/Quest.h"
#include "client/protocol/Teleport.h"
#include "demo/server/Characters.h"
#include "demo/server/Goods.h"
#include "demo/server/Health.h"
#include "demo/server/Quests.h"
#include "demo/server/Tables.h"
#include "demo/server/Travel.h"
#include "engine/base/Clock.h"
#include "tests/demo/server/ServerWorld.h"
#include "tests/demo/server/Traveller.h"

using namespace vanta;
using testing::ElementsAre;
using testing::UnorderedElementsAre;
using Result = ePacketCommonResult;
using enum eQuestAction;

namespace {

// Plays quests through a connected client and checks both what the server holds and what the
// client is told. Ask and ann.Send carry the requests, while Quests() reaches into the server to
// give or fulfil a quest without playing it. Replies and unasked notices wait in the client until
// Take removes them, so reading them in the wrong order loses or mixes them up. Much of the
// server's work happens as time passes, so run.Run has to follow a jump or a step of the clock
// before its effects can be checked.
constexpr int32_t Cave = 3;
constexpr int32_t Slime = 1001;
constexpr int32_t Wolf = 1002;
constexpr int32_t Elder = 2001;
constexpr int32_t LeatherArmor = 201;
constexpr int32_t Potion = 401;
constexpr int32_t RuinsReward = 404;
constexpr int32_t Trial = 202;
constexpr int32_t TempleKnight = 11;
constexpr Vector2 Meadow{-52, -42};
constexpr Vector2 Ruin{95, 105};

// Player 7 has entered before a test begins, which needs the server that the base class has
// started. The accessors look the player up anew at each call, so they also hold after StartServer
// has replaced the server, when a kept reference would dangle.
class QuestsTest : public ServerWorld {
protected:
    QuestsTest() { ann.Enter(7); }

    demo::Player& Ann() { return PlayerOf(7); }
    demo::Actor& Hero() { return Ann().Body(); }
    demo::Quests Quests() { return demo::Quests(Ann()); }
    // This is the server's own record and not a copy, so a test sees the present state even if the
    // client has not been told of it.
    QuestPacket& Quest(int32_t questId) { return Ann().Hero().quests.quests.At(questId); }
    int64_t Gold() { return Ann().Household().purse.At(eItemType::Gold); }
    // The hero stays where he is if no such body is in the zone. If there are several, he ends
    // beside the last one visited.
    void StandBeside(int32_t bodyId) {
        for (auto& [zId, actor] : Ann().CurrentZone().actors) {
            if (actor.body->Id == bodyId) Hero().JumpTo(actor.position + Vector2{1, 0}, 0);
        }
    }
    Result Ask(int32_t questId, eQuestAction action, int32_t param = 0) {
        // Older notices are of the same type as the reply and would be taken for it. Whatever News
        // should report must therefore be read before the next Ask.
        while (ann.Take<SC_QuestAction>()) {
        }
        return ann.Ask<SC_QuestAction>(CS_QuestAction{questId, param, action}).result;
    }
    // The quests of which the client has been told since, with their states, and refusals.
    std::vector<std::string> News() {
        std::vector<std::string> news;
        while (auto action = ann.Take<SC_QuestAction>()) {
            const QuestPacket& quest = action->questPacketData;
            // A refusal is listed by the name of its result alone, without the quest it belongs
            // to.
            news.push_back(action->result == Result::Success ? Format("{0} {1}", quest.questId, quest.state)
                                                             : std::string(EnumName(action->result)));
        }
        return news;
    }
    // Counts entries and not units, so the loop ends only because each armor given takes an entry
    // of its own.
    void FillBag() {
        while (std::ssize(Ann().Hero().items) < demo::Goods(Ann()).SlotCount()) demo::Goods(Ann()).Give(LeatherArmor);
    }
    // The same, of those that a fight has advanced, with their first count.
    std::vector<std::string> Counts(int32_t questId) {
        std::vector<std::string> news;
        while (auto event = ann.Take<SC_BattleEvent>()) {
            for (const QuestActionPacket& action : event->questActionList) {
                const QuestPacket& quest = action.questPacketData;
                // One kill can advance several quests at once, as a wolf does with 301 and 304, so
                // the others are passed over.
                if (quest.questId != questId) continue;
                EXPECT_EQ(action.charId, Ann().place.charId);
                news.push_back(Format("{0} {1}", quest.proceedingValueCountList.at(0), quest.state));
            }
        }
        return news;
    }

    Traveller ann{run, server->Port()};
};

}

TEST_F(QuestsTest, AnEntryTellsOfAllQuestsAndOpensNoTalk) {
    EXPECT_EQ(ann.info.mainQuestId, 1);
    const auto& table = demo::Tables::Get<LoaderQuestData>();
    std::vector<int32_t> open;
    for (const QuestPacket& quest : ann.info.questInfoPacketList) {
        EXPECT_EQ(quest.proceedingCallEventIdList.size(), quest.proceedingValueCountList.size()) << quest.questId;
        // A quest without a starting dialogue has nothing to read. For the others the talk must
        // already have ended, or the client would open it on entry.
        bool isRead =
            table.GetQuestData(quest.questId)->StartDialogueId == 0 || quest.talkState == eQuestTalkState::TalkEnd;
        EXPECT_TRUE(isRead) << quest.questId;
        if (quest.state != eQuestState::Completed) open.push_back(quest.questId);
    }
    EXPECT_THAT(open,
                UnorderedElementsAre(1, 101, 102, 202, 301, 302, 303, 304, 305, 307, 308, 401, 402, 403, 501, 502));

    // No client enters with the newcomer, so Update is called by hand before the list is read.
    auto& newcomer = demo::AddCharacter(Ann(), "Newcomer", eCharacterClass::Archer);
    demo::Quests quests(server->world, newcomer);
    quests.Update();
    std::vector<int32_t> first;
    for (const QuestPacket& quest : quests.List()) {
        EXPECT_EQ(quest.state, eQuestState::Proceeding);
        first.push_back(quest.questId);
    }
    EXPECT_THAT(first, UnorderedElementsAre(1, 301, 302, 303, 304));
}

TEST_F(QuestsTest, TheMainChainLeadsThroughBothEpisodes) {
    const auto& table = demo::Tables::Get<LoaderQuestData>();
    Hero().JumpTo(Meadow, 0);
    EXPECT_EQ(Ask(1, ReqTalkComplete), Result::CannotCompleteTalkQuest);
    StandBeside(Elder);
    EXPECT_EQ(Ask(1, ReqTalkComplete), Result::Success);
    // The talk only fulfils the quest. Its reward is a step of its own, and a second talk in
    // between is refused.
    EXPECT_EQ(Quest(1).state, eQuestState::RewardAndComplete);
    // The client claims by itself after such a reply.
    EXPECT_EQ(Ask(1, ReqTalkComplete), Result::CompletedTalkQuest);
    int64_t gold = Gold();
    // Sent without Ask, because Ask would take the first notice for itself and News has to see
    // both: the quest that ends and the one that follows.
    ann.Send(CS_QuestAction{1, 0, ReqRewardAndComplete});
    EXPECT_THAT(News(), ElementsAre("1 Completed", "2 Proceeding"));
    EXPECT_EQ(Gold(), gold + 100);
    EXPECT_EQ(Ask(1, ReqRewardAndComplete), Result::CannotReward);

    // The wolf must not count for quest 2, and neither does the fourth slime: the counts told are
    // 1, 2 and 3, and the third fulfils the quest.
    Kill(Ann(), Wolf);
    Kill(Ann(), Slime, 4);
    EXPECT_THAT(Counts(2), ElementsAre("1 Proceeding", "2 Proceeding", "3 RewardAndComplete"));
    EXPECT_EQ(Ask(2, ReqRewardAndComplete), Result::Success);
    // Three wolves are not enough for quest 3, which is fulfilled only after the two slimes below.
    Kill(Ann(), Wolf, 3);
    EXPECT_EQ(Quest(3).state, eQuestState::Proceeding);
    Kill(Ann(), Slime, 2);
    EXPECT_EQ(Ask(3, ReqRewardAndComplete), Result::Success);
    Kill(Ann(), Wolf, 3);
    News();
    EXPECT_EQ(Ask(4, ReqRewardAndComplete), Result::Success);

    // The server claims it, and the next one has to be accepted.
    News();
    // Being at the place is what fulfils quest 5. The server notices it while it runs, not at the
    // jump itself.
    Hero().JumpTo(Ruin, 0);
    run.Run(0.5);
    EXPECT_THAT(News(), ElementsAre("5 RewardAndComplete", "5 Completed", "6 NeedAccept"));
    // A quest that waits to be accepted cannot be completed by a talk, and accepting works only
    // once.
    EXPECT_EQ(Ask(6, ReqTalkComplete), Result::CannotCompleteTalkQuest);
    EXPECT_EQ(Ask(6, ReqAccept), Result::Success);
    EXPECT_EQ(Ask(6, ReqAccept), Result::InvaildQuestAction);

    // Follows the links from quest to quest until one has none. Each claim must bring the next
    // quest, or the following round would fail; Fulfil spares the test the play in between.
    for (int32_t questId = 6; questId != 0; questId = table.GetQuestData(questId)->LinkQuest) {
        Quests().Fulfil(questId);
        EXPECT_EQ(Ask(questId, ReqRewardAndComplete), Result::Success) << questId;
    }
    // After the last claim the main quest stays at 10, completed, instead of becoming none.
    EXPECT_EQ(Quests().MainQuestId(), 10);
    EXPECT_EQ(Quest(10).state, eQuestState::Completed);
    // An episode brings its other quests.
    EXPECT_EQ(Quest(104).state, eQuestState::NeedAccept);
}

TEST_F(QuestsTest, WhatIsNotThePlayersIsRefused) {
    // Quest 2 is not yet the player's, so its id is refused whatever the action. Quest 1 is under
    // way, so there the action or the missing fulfilment is the reason.
    for (const auto& [questId, action, result] : std::vector<std::tuple<int32_t, eQuestAction, Result>>{
             {2, ReqAccept, Result::InvalidQuestId},
             {2, ReqRewardAndComplete, Result::InvalidQuestId},
             {-1, ReqTalkComplete, Result::InvalidQuestId},
             {1, ReqAccept, Result::InvaildQuestAction},
             {1, ReqGiveUp, Result::InvaildQuestAction},
             {1, ReqRewardAndComplete, Result::CannotReward},
             {1, static_cast<eQuestAction>(9), Result::InvaildQuestAction},
             {102, ReqTalkComplete, Result::CannotCompleteTalkQuest},
             {102, ReqClassChangeAndComplete, Result::CannotReward},
             {Trial, ReqClassChangeAndComplete, Result::CannotReward}}) {
        EXPECT_EQ(Ask(questId, action), result) << questId << ' ' << EnumName(action);
    }
    // The unknown quest is sent without waiting for a reply; what matters is that it does not cost
    // the player the connection.
    ann.Send(CS_QuestTalkAction{999, eQuestTalkState::TalkEnd});
    EXPECT_TRUE(ann.IsConnected());

    Quests().Give(6);
    // The level is lowered after the quest was given, so it is the acceptance that has to check
    // it.
    Ann().Hero().info.charProfile.level = 1;
    EXPECT_EQ(Ask(6, ReqAccept), Result::NotMatchLevel);
}

TEST_F(QuestsTest, WhatWasAcceptedCanBeGivenUpAndBeginsAnew) {
    Hero().JumpTo(Meadow, 0);
    EXPECT_EQ(Ask(102, ReqAccept), Result::Success);
    Kill(Ann(), Slime);
    EXPECT_EQ(Quest(102).proceedingValueCountList, std::vector{1});
    // Giving up keeps the quest in the list but returns it to NeedAccept with its count at 0, so
    // the slime killed before is lost.
    EXPECT_EQ(Ask(102, ReqGiveUp), Result::Success);
    EXPECT_EQ(Quest(102).state, eQuestState::NeedAccept);
    EXPECT_EQ(Quest(102).proceedingValueCountList, std::vector{0});
}

TEST_F(QuestsTest, AFullBagKeepsTheRewardWaiting) {
    Quests().Give(2);
    Quests().Fulfil(2);
    FillBag();
    // A refused reward must leave everything as it was: the state, the gold and the absence of
    // quest 3. Paying the gold before looking for room would break this.
    int64_t gold = Gold();
    EXPECT_EQ(Ask(2, ReqRewardAndComplete), Result::InventoryFull);
    EXPECT_EQ(Quest(2).state, eQuestState::RewardAndComplete);
    EXPECT_EQ(Gold(), gold);
    EXPECT_FALSE(Ann().Hero().quests.quests.Has(3));

    // Keeps the first 20 entries and drops the rest, which makes room for the same claim to
    // succeed.
    Ann().Hero().items.resize(20);
    EXPECT_EQ(Ask(2, ReqRewardAndComplete), Result::Success);
    EXPECT_EQ(Gold(), gold + 300);
}

TEST_F(QuestsTest, ARewardThatComesByItselfWaitsForRoomAndSaysSoOnce) {
    Quests().Give(5);
    // A stack of the reward already in the bag could take in more without a free slot. It has to
    // go before the bag is filled, as removing it afterwards would leave room.
    std::erase_if(Ann().Hero().items, [](const ItemPacket& item) { return item.itemId == RuinsReward; });
    FillBag();
    // Lets the notices that follow from Give arrive and discards them, so that the next News
    // starts with the arrival at the ruin.
    run.Run(0.1);
    News();
    Hero().JumpTo(Ruin, 0);
    // Long enough for several attempts, yet the full bag may be reported only once.
    run.Run(10);
    EXPECT_THAT(News(), ElementsAre("5 RewardAndComplete", "InventoryFull"));

    Ann().Hero().items.resize(20);
    // Nobody asks for the reward here: the server has to try again by itself within these seconds.
    run.Run(4);
    EXPECT_THAT(News(), ElementsAre("5 Completed", "6 NeedAccept"));
}

TEST_F(QuestsTest, WhoeverLosesTheConnectionOnTheFirstEntryFindsTheMainStoryAllTheSame) {
    // Puts the character back to where a first entry leaves it if the client is gone before it is
    // done: hidden and without quests.
    Ann().Hero().quests = {};
    Ann().Body().isHidden = true;
    Traveller back(run, server->Port());
    EXPECT_EQ(back.Resume(ann), Result::Success);
    EXPECT_EQ(back.Take<SC_ZonePlayReadyForFastLogin>().value().myInfo.mainQuestId, 1);
}

TEST_F(QuestsTest, MissionsCountPotionsAndWhateverDiesInTheVale) {
    Hero().JumpTo(Meadow, 0);
    // One wolf advances two missions at the same time.
    Kill(Ann(), Wolf);
    EXPECT_EQ(Quest(301).proceedingValueCountList, std::vector{1});
    EXPECT_EQ(Quest(304).proceedingValueCountList, std::vector{1});
    // One use and then five are reported, yet the count must be 2: it stops at the goal instead of
    // running on to 6. Both kinds of potion are reported to the same mission.
    Quests().CountDeed(eSubType::ItemUse, Potion + 1, 1);
    Quests().CountDeed(eSubType::ItemUse, Potion, 5);
    EXPECT_EQ(Quest(302).proceedingValueCountList, std::vector{2});
    EXPECT_EQ(Quest(302).state, eQuestState::RewardAndComplete);
}

TEST_F(QuestsTest, AGroupPaysOnceForAllOfItsQuests) {
    constexpr int32_t Daily = 31;
    constexpr int32_t Monthly = 33;
    auto claim = [&](int32_t group) {
        // The server also sends these statistics unasked when a quest of a group is claimed, so
        // leftovers are removed before the reply is awaited.
        while (ann.Take<SC_QuestStatistics>()) {
        }
        return ann.Ask<SC_QuestStatistics>(CS_QuestStatistics{group, eQuestStatisticsAction::ReqRewardAndComplete});
    };
    int64_t dia = Ann().Household().purse.At(eItemType::Dia);
    SC_QuestStatistics reply = claim(Monthly);
    EXPECT_EQ(reply.result, Result::Success);
    EXPECT_EQ(reply.groupRewardId, Monthly);
    EXPECT_EQ(reply.questStatisticsPacketList.at(0).state, eQuestStatState::Completed);
    EXPECT_EQ(Ann().Household().purse.At(eItemType::Dia), dia + 50);
    EXPECT_EQ(claim(Monthly).result, Result::InvalidStateForQuestStatReward);

    // With none, one or two of the three quests claimed, the group still refuses to pay. Each
    // claim of a quest makes the server send the group's statistics by itself, and only after the
    // third does the group pay.
    for (int32_t questId : {301, 302, 303}) {
        EXPECT_EQ(claim(Daily).result, Result::InvalidStateForQuestStatReward);
        Quests().Fulfil(questId);
        EXPECT_EQ(Ask(questId, ReqRewardAndComplete), Result::Success);
        EXPECT_EQ(ann.Take<SC_QuestStatistics>().value().groupRewardId, Daily);
    }
    EXPECT_EQ(claim(Daily).result, Result::Success);
    // An unknown group gets the same refusal as one that is unfinished or already paid.
    EXPECT_EQ(claim(999).result, Result::InvalidStateForQuestStatReward);
}

TEST_F(QuestsTest, ADayBeginsAtFiveWithNewMissions) {
    // Steps the clock by hours and returns the quests begun anew. The list is empty if no reset
    // was told, so the first check below expects silence.
    auto reset = [&](double hours) {
        Clock::StepReal(hours * 3600);
        run.Run(0.5);
        std::vector<int32_t> begun;
        auto news = ann.Take<SC_QuestReset>();
        if (!news) return begun;
        EXPECT_TRUE(news->isDailyReset);
        for (const QuestPacket& quest : news->questPacketList) begun.push_back(quest.questId);
        return begun;
    };
    // It is noon of a Monday, the first of the year.
    EXPECT_THAT(reset(16.9), ElementsAre());
    EXPECT_EQ(Quest(303).state, eQuestState::RewardAndComplete);
    // From noon, 16.9 hours lead to 4:54 on Tuesday, before the day begins. Another 0.2 hours, or
    // 12 minutes, lead to 5:06. Mission 303, fulfilled but not claimed, starts over and its reward
    // lapses.
    EXPECT_THAT(reset(0.2), UnorderedElementsAre(301, 302, 303, 401, 402));
    EXPECT_EQ(Quest(303).state, eQuestState::Proceeding);
    EXPECT_EQ(Quest(306).state, eQuestState::Completed);
    // Six days after Tuesday the 2nd is Monday the 8th, so the weekly quests begin as well, in the
    // same notice as the daily ones.
    EXPECT_THAT(reset(6 * 24), UnorderedElementsAre(301, 302, 303, 304, 305, 307, 308, 401, 402, 403));
    // Another 24 days lead to the 1st of February, so 306 begins too, and the record of group 33
    // is gone.
    EXPECT_THAT(reset(24 * 24), UnorderedElementsAre(301, 302, 303, 304, 305, 306, 307, 308, 401, 402, 403));
    EXPECT_FALSE(Ann().Hero().quests.groups.Has(33));
}

TEST_F(QuestsTest, AKnightBecomesATempleKnightAndFightsOn) {
    Hero().JumpTo(Meadow, 0);
    Kill(Ann(), Wolf, 3);
    // The wolves have fulfilled the trial, but the plain claim is refused: it has to name the new
    // class, and 21 is not one this knight may take.
    EXPECT_EQ(Ask(Trial, ReqRewardAndComplete), Result::CannotReward);
    EXPECT_EQ(Ask(Trial, ReqClassChangeAndComplete, 21), Result::InvalidClassChangeCharId);
    // Older events are discarded, so that the class told below can only come from this change.
    while (ann.Take<SC_SyncEvent>()) {
    }
    size_t skills = Hero().skills.size();
    EXPECT_EQ(Ask(Trial, ReqClassChangeAndComplete, TempleKnight), Result::Success);
    run.Run(0.5);
    int32_t told = 0;
    while (auto news = ann.Take<SC_SyncEvent>()) {
        const UserActorPacket* change = news->actorChangedInfoDic.Find(Hero().zId);
        // An event can hold other changes of the same actor, so the flag decides whether the class
        // id in it means anything.
        if (change && BitFlag::Is(change->flag, eUserActorDirtyFlag::ChangeClass)) told = change->changedCharTableId;
    }
    EXPECT_EQ(told, TempleKnight);
    EXPECT_EQ(Hero().body->CharacterClass, eCharacterClass::TempleKnight);

    // Also in the next zone, and after a restart.
    EXPECT_EQ(ann.Leave(eZoneChangeType::ZoneMove), Result::Success);
    // The new server starts from the same file, so what is checked below must have been saved
    // there. The client is a new one too, connected to the new server's port.
    StartServer();
    Traveller again(run, server->Port());
    again.Enter(7);
    EXPECT_EQ(Hero().body->Id, TempleKnight);
    EXPECT_EQ(Hero().skills.size(), skills);
    EXPECT_EQ(Quest(Trial).state, eQuestState::Completed);
}

TEST_F(QuestsTest, AQuestTakesItsPlayerToItsPlaceForMoney) {
    Quests().Give(7);
    int64_t gold = Gold();
    ann.Send(CS_Teleport{eTeleportType::Quest, 7});
    // The teleport only tells the client to follow. The player changes zones when the client
    // leaves and arrives, but the 30 gold are already paid.
    EXPECT_TRUE(ann.Take<SC_TeleportFollow>());
    EXPECT_EQ(Gold(), gold - 30);
    ann.Leave(eZoneChangeType::ZoneMove);
    ann.Arrive();
    EXPECT_EQ(Ann().place.zoneId, Cave);
    EXPECT_EQ(Ask(7, ReqTalkComplete), Result::Success);
}

TEST_F(QuestsTest, EveryPlaceOfAQuestCanBeReached) {
    const auto& table = demo::Tables::Get<LoaderQuestData>();
    // Ids without a row, and quests without a teleport, are skipped. Quests numbered 600 or more
    // would need a higher bound to be covered.
    for (int32_t questId = 1; questId < 600; ++questId) {
        Row<QuestData> quest = table.GetQuestData(questId);
        if (!quest || quest->MoveTeleportId == 0) continue;
        demo::Destination place = demo::FollowLink(server->world, quest->MoveTeleportId);
        EXPECT_EQ(place.zoneId, quest->MoveZoneId) << questId;
    }
}
