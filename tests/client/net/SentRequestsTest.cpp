#include "client/protocol/Character.h"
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
    EXPECT_EQ(network.LockPacketCount(), 1);
    EXPECT_TRUE(Leaves(CS_EnchantItem{.sourceItemSerial = 8}));
    // Nobody handles it here.
    Answer(SC_EnchantItem());
    EXPECT_FALSE(Leaves(CS_EnchantItem{.sourceItemSerial = 8}));
    Answer(SC_EnchantItem());
    EXPECT_TRUE(Leaves(enchant));

    // On, off and on again means on.
    for (eItemLockType type : {eItemLockType::Lock, eItemLockType::Unlock, eItemLockType::Lock}) {
        EXPECT_TRUE(Leaves(CS_ItemLock{7, type}));
    }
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
    EXPECT_FALSE(money.IsAwaited());
    EXPECT_TRUE(mails.IsAwaited()) << "its reply may take a little longer";
    run.Run(2);
    EXPECT_FALSE(mails.IsAwaited());
    EXPECT_TRUE(sales.IsAwaited());

    // Without such a proof it may be a stall.
    EXPECT_TRUE(Leaves(CS_MailList()));
    run.Run(50);
    EXPECT_FALSE(Leaves(CS_MailList()));
    run.Run(11);
    EXPECT_TRUE(Leaves(CS_MailList()));
}

TEST_F(SentRequestsTest, AQuestionThatIsNeverAnsweredKeepsNoLaterOneWaiting) {
    network.Send(CS_PvpHistoryDetail{1});
    network.Send(CS_EnchantItem{.sourceItemSerial = 1});
    std::string details;
    std::string attempts;
    for (int64_t number : {2, 3, 4}) {
        run.Run(4);
        AwaitedReply detail = network.Send(CS_PvpHistoryDetail{number});
        AwaitedReply attempt = network.Send(CS_EnchantItem{.sourceItemSerial = number});
        Answer(SC_PvpHistoryDetail());
        Answer(SC_EnchantItem());
        details += detail.IsAwaited() ? "awaited " : "answered ";
        attempts += attempt.IsAwaited() ? "awaited " : "answered ";
    }
    EXPECT_EQ(details, "awaited answered answered ");
    EXPECT_EQ(attempts, "awaited awaited awaited ") << "a second one could cost the item";
}

TEST_F(SentRequestsTest, TheListOfFriendsIsAnsweredByItsNotice) {
    CS_FriendAction list{.actionType = eFriendActionType::InfoAll};
    EXPECT_TRUE(Leaves(list));
    EXPECT_FALSE(Leaves(list));
    Answer(SC_FriendInfoNotify());
    EXPECT_TRUE(Leaves(list));
}
