/*
 * Follows requests from the moment they are sent to their reply, their time-out or their loss,
 * with a server that ignores them all. Leaves() sends one and tells whether it arrived, Answer()
 * delivers a reply of the test's choice, and AwaitedReply tells whether a request is still waited
 * for. The rules under test depend on each other: an equal request can be held back while the
 * first waits, a reply ends the oldest request it fits, and whatever ends a request must release
 * that request's lock and no other.
 */
#include "client/protocol/Account.h"
#include "client/protocol/Achievement.h"
#include "client/protocol/Character.h"
#include "client/protocol/Crafting.h"
#include "client/protocol/Friend.h"
#include "client/protocol/Goods.h"
#include "client/protocol/Inventory.h"
#include "client/protocol/ItemGrowth.h"
#include "client/protocol/Mail.h"
#include "client/protocol/Movement.h"
#include "client/protocol/Pvp.h"
#include "tests/client/net/ServedWorld.h"

using namespace vanta;

namespace {

// The server says nothing by itself, so that the test decides what is answered.
class SentRequestsTest : public ServedWorld<MemoryNetwork> {
protected:
    SentRequestsTest() {
        Connect();
        // Counts the requests that are then ignored as well, which is how Leaves() can tell that
        // one has arrived.
        server.world.conditions.overhear = [this](std::string_view) { ++heard; };
        std::set<ePacketId> all(EnumValues<ePacketId>().begin(), EnumValues<ePacketId>().end());
        Ignore(std::move(all));
    }

    // Whether the request has reached the server.
    template <Packet T>
    bool Leaves(const T& request) {
        int before = heard;
        AwaitedReply reply = network.Send(request);
        run.Run(0.1);
        // What the client says about the request must agree with what the server has heard.
        EXPECT_EQ(reply.IsSent(), heard > before);
        return heard > before;
    }
    template <Packet T>
    void Answer(const T& reply) {
        server.Notify(reply);
        run.Run(0.1);
    }

    int heard = 0;
};

}

TEST_F(SentRequestsTest, TheSameRequestWaitsForItsReply) {
    CS_EnchantItem enchant{.sourceItemSerial = 7};
    EXPECT_TRUE(Leaves(enchant));
    EXPECT_FALSE(Leaves(enchant));
    // The request that was held back has not taken a second lock, which no reply would release.
    EXPECT_EQ(network.LockPacketCount(), 1);
    EXPECT_TRUE(Leaves(CS_EnchantItem{.sourceItemSerial = 8}));
    // Nobody handles it here.
    Answer(SC_EnchantItem());
    // The empty reply has ended the oldest request, the one for 7, so 8 is still waiting.
    EXPECT_FALSE(Leaves(CS_EnchantItem{.sourceItemSerial = 8}));
    Answer(SC_EnchantItem());
    EXPECT_TRUE(Leaves(enchant));

    // A reward is paid once, whatever else is claimed meanwhile.
    EXPECT_TRUE(Leaves(CS_AchievementReward{1}) && Leaves(CS_AchievementReward{2}));
    // Both are compared with all waiting claims and not just with the latest: 1 is held back
    // although 2 was sent after it.
    EXPECT_FALSE(Leaves(CS_AchievementReward{1}) || Leaves(CS_AchievementReward{2}));

    // On, off and on again means on.
    for (eItemLockType type : {eItemLockType::Lock, eItemLockType::Unlock, eItemLockType::Lock}) {
        // The third equals the first, which still waits, but it goes out because the opposite was
        // sent in between. Holding it back would leave the item unlocked.
        EXPECT_TRUE(Leaves(CS_ItemLock{7, type}));
    }
    // No other reply would show that the server has skipped it.
    EXPECT_TRUE(Leaves(CS_ReserveLeaveAccount()) && Leaves(CS_ReserveLeaveAccount()));
    // Each step counts.
    EXPECT_TRUE(Leaves(CS_UserMove()) && Leaves(CS_UserMove()));
}

TEST_F(SentRequestsTest, ALostConnectionFreesAll) {
    int lost = 0;
    network.OnReplyLost.Add([&] { ++lost; });
    AwaitedReply reply = network.Send(CS_MailList());
    LoseConnection();
    run.Run(0.1);
    EXPECT_FALSE(reply.IsAwaited());
    EXPECT_EQ(lost, 1);
    // A request without a connection is not sent and must not be remembered as waiting either, or
    // the one after the reconnect would be held back.
    EXPECT_FALSE(network.Send(CS_MailList()).IsSent());
    Connect();
    EXPECT_TRUE(Leaves(CS_MailList()));
}

TEST_F(SentRequestsTest, WhatIsNeverAnsweredIsGivenUp) {
    AwaitedReply mails = network.Send(CS_MailList());
    AwaitedReply sales = network.Send(CS_TradeSellList());
    AwaitedReply money = network.Send(CS_CurrencyInfo());
    run.Run(4);
    // The server has skipped the mails; the gateway answers the sales.
    Answer(SC_CurrencyInfo());
    // The money was asked for after the mails, so its reply shows that the server has gone past
    // them.
    EXPECT_FALSE(money.IsAwaited());
    EXPECT_TRUE(mails.IsAwaited()) << "its reply may take a little longer";
    run.Run(2);
    EXPECT_FALSE(mails.IsAwaited());
    EXPECT_TRUE(sales.IsAwaited());

    // Without such a proof it may be a stall.
    EXPECT_TRUE(Leaves(CS_MailList()));
    // The limit is about a minute: after 50 seconds an equal request is still held back, after 61
    // it may go out.
    run.Run(50);
    EXPECT_FALSE(Leaves(CS_MailList()));
    run.Run(11);
    EXPECT_TRUE(Leaves(CS_MailList()));
}

TEST_F(SentRequestsTest, WhatIsGivenUpLocksTheScreenNoLonger) {
    Catcher<SC_ItemCraft> crafts;
    network.BindHandler(crafts);
    int late = 0;
    auto count = [&] { ++late; };
    // A time-out may have released the lock by then, or comes later.
    for (float timeOut : {0, 3, 10}) {
        SCOPED_TRACE(timeOut);
        late = 0;
        CS_EnchantItem enchant{.sourceItemSerial = 7};
        timeOut > 0 ? network.SendPacketWithTimeoutDelegate(enchant, count, timeOut) : network.Send(enchant);
        run.Run(4);
        network.Send(CS_MailList());
        Answer(SC_MailList());
        // About four seconds have passed. The time-out of three has released its lock, and in the
        // other cases the enchant is still given a little longer despite the proof.
        EXPECT_EQ(network.LockPacketCount(), timeOut == 3 ? 0 : 1);
        AwaitedReply craft = network.Send(CS_ItemCraft{1});
        run.Run(2);
        // At about six seconds the enchant has been given up and its lock is gone, so the one that
        // is left belongs to the craft.
        EXPECT_EQ(network.LockPacketCount(), 1) << "the craft is under way";
        run.Run(6);
        // At about twelve seconds the time-out of ten has run as well. It must not release a lock
        // that its request no longer holds.
        EXPECT_EQ(network.LockPacketCount(), 1);
        // Giving a request up does not swallow its time-out: the callback still runs, and just
        // once.
        EXPECT_EQ(late, timeOut > 0 ? 1 : 0);
        EXPECT_TRUE(craft.IsAwaited());
        Answer(SC_ItemCraft());
        EXPECT_EQ(network.LockPacketCount(), 0);
    }
}

TEST_F(SentRequestsTest, InAZoneTheClientAsksForTheProof) {
    scenes.scene = eCurrentSceneType::Zone;
    // As for one who is dead, and can send nothing else.
    AwaitedReply life = network.Send(CS_Resurrection());
    run.Run(4.9);
    int before = heard;
    run.Run(20);
    // Between 4.9 and 24.9 seconds the client sends one request of its own and does not repeat it.
    EXPECT_EQ(heard, before + 1);
    EXPECT_TRUE(life.IsAwaited()) << "it may be a stall";
    Answer(SC_CurrencyInfo());
    // The short extra time for a late reply has long passed, so the proof ends the wait at once.
    EXPECT_FALSE(life.IsAwaited());
}

TEST_F(SentRequestsTest, AHandlerLearnsWhichRequestIsAnswered) {
    Catcher<SC_MailRead> handler;
    network.BindHandler(handler);
    auto answered = [&] {
        auto request = network.Answered<CS_MailRead>();
        return request ? request->mailId : 0;
    };
    // 0 without one.
    auto learnt = [&] {
        // A result of -1 would mean that the handler has not run at all, unlike the 0 for a reply
        // without a request.
        int64_t mailId = -1;
        handler.then = [&](const SC_MailRead&) {
            // A request for the mail list is waiting too, but asking for a type other than the one
            // being answered yields nothing.
            EXPECT_FALSE(network.Answered<CS_MailList>());
            // Sending from within the handler must not change which request counts as answered.
            network.Send(CS_MailRead{9});
            mailId = answered();
        };
        Answer(SC_MailRead());
        EXPECT_EQ(answered(), 0) << "nothing is being handled";
        return mailId;
    };
    network.Send(CS_MailList());
    network.Send(CS_MailRead{1});
    network.Send(CS_MailRead{2});
    EXPECT_EQ(learnt(), 1);
    EXPECT_EQ(learnt(), 2);
    // This reply belongs to the 9 that the handler itself sent, behind 1 and 2.
    EXPECT_EQ(learnt(), 9);
    run.Run(SentRequests::LongestStall + 1);
    EXPECT_EQ(learnt(), 0) << "it has been given up";

    handler.then = [](const SC_MailRead&) { throw std::runtime_error("broken"); };
    Answer(SC_MailRead());
    // The throw must not leave the request behind as the one being answered.
    EXPECT_EQ(answered(), 0);
    EXPECT_THAT(logged, testing::ElementsAre("broken"));
}

TEST_F(SentRequestsTest, ATimeOutEndsWithItsOwnReply) {
    Catcher<SC_ItemCraft> crafts;
    Catcher<SC_EnchantItem> enchants;
    network.BindHandler(crafts);
    network.BindHandler(enchants);
    std::string late;
    network.SendPacketWithTimeoutDelegate(CS_EnchantItem{.sourceItemSerial = 7}, [&] { late += "enchant "; }, 5);
    network.SendPacketWithTimeoutDelegate(CS_ItemCraft{1}, [&] { late += "craft "; }, 5);
    Answer(SC_ItemCraft());
    run.Run(6);
    // The craft was sent later but answered first, and its reply cancelled its own time-out and
    // not that of the older enchant.
    EXPECT_EQ(late, "enchant ");
    EXPECT_EQ(network.LockPacketCount(), 0);

    // A late reply unlocks nothing that another request has locked since.
    network.SendPacketWithTimeoutDelegate(CS_EnchantItem{.sourceItemSerial = 8}, nullptr, 3);
    run.Run(4);
    network.Send(CS_ItemCraft{2});
    Answer(SC_EnchantItem{.sourceItemSerial = 8});
    // The time-out has already released the enchant's lock after three seconds, so the remaining
    // one is the craft's and must survive the late reply.
    EXPECT_EQ(network.LockPacketCount(), 1);
    Answer(SC_ItemCraft());
    EXPECT_EQ(network.LockPacketCount(), 0);
}

TEST_F(SentRequestsTest, NewsOfSomethingElseEndsNoRequest) {
    // Sends the request, delivers the reply and tells whether that ended the wait. The refusal
    // afterwards clears a request that is still waiting, so that the next case starts without it.
    // The result is therefore taken before the refusal is sent.
    auto isEndedBy = [&]<Packet Request, Packet Reply>(const Request& request, const Reply& reply) {
        Catcher<Reply> handler;
        network.BindHandler(handler);
        AwaitedReply awaited = network.Send(request);
        Answer(reply);
        bool isEnded = !awaited.IsAwaited();
        // Refusals end all.
        if constexpr (requires { Reply().result; }) Answer(Reply{.result = ePacketCommonResult::FailedZoneEnter});
        EXPECT_TRUE(isEnded || !awaited.IsAwaited());
        return isEnded;
    };
    using enum ePacketCommonResult;
    CS_QuestAction quest{.questId = 3};
    // The reply is a success for quest 4 while 3 was asked for, so the request goes on waiting.
    EXPECT_FALSE(isEndedBy(quest, SC_QuestAction{Success, {.questId = 4}}));
    EXPECT_TRUE(isEndedBy(quest, SC_QuestAction{Success, {.questId = 3}}));
    EXPECT_FALSE(isEndedBy(CS_QuestStatistics{7}, SC_QuestStatistics{Success, 8}));
    EXPECT_FALSE(isEndedBy(CS_GuildAction{eGuildActionType::Give}, SC_GuildAction{Success, eGuildActionType::Leave}));
    CS_EnchantItem enchant{.sourceItemSerial = 6};
    EXPECT_FALSE(isEndedBy(enchant, SC_EnchantItem{Success, 5}));
    EXPECT_TRUE(isEndedBy(enchant, SC_EnchantItem{Success, 6}));
    EXPECT_FALSE(isEndedBy(CS_ItemOptionAttach{6}, SC_ItemOptionAttach{Success, 5}));
    EXPECT_FALSE(isEndedBy(CS_PvpHistoryTaunt{5}, SC_PvpHistoryTaunt{Success, "", "", eTauntTargetType::LoserGuild}));
    EXPECT_TRUE(isEndedBy(CS_PvpHistoryTaunt{5}, SC_PvpHistoryTaunt{Success, "", "", eTauntTargetType::Winner}));

    // The lists of friends are answered by a notice, and nothing else is.
    CS_FriendAction list{.actionType = eFriendActionType::InfoAll};
    EXPECT_TRUE(isEndedBy(list, SC_FriendInfoNotify()));
    AwaitedReply invitation = network.Send(CS_FriendAction{eFriendActionType::Invite, "Mira"});
    EXPECT_TRUE(isEndedBy(list, SC_FriendInfoNotify()));
    // The invitation is older than the second list request and has the same type, yet the notice
    // passed over it: what a reply fits counts before age.
    EXPECT_TRUE(invitation.IsAwaited());
}
