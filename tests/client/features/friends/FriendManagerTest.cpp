// What the client knows of the player's friends, and what it tells the player of them.

#include "client/features/friends/FriendManager.h"
#include "client/ui/RedDotManager.h"
#include "demo/server/Friends.h"
#include "demo/server/ScriptedPlayers.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

// Runs the friend manager against the demo server and against notices made by hand. The first kind
// plays both sides, the player through FriendManager and Odile through LetOdile, and compares
// relation, message and badge. The second kind goes through Tell and shows how each type of notice
// changes the three lists of friends, sent requests and received ones.
class FriendManagerTest : public PlayWorld {
protected:
    using enum eFriendActionType;
    using Relation = eFriendReserveType;

    static FriendManager& Friends() { return FriendManager::Instance(); }
    demo::Player& Odile() { return servers->game.world.players.at(demo::Odile); }
    static bool HasBadge() { return RedDotManager::Instance().IsDirty(eRedDotFlag::Friend); }

    // Acts on the server as Odile, so the client learns of it just by the notice that follows.
    // Actions other than these four do nothing.
    void LetOdile(eFriendActionType action) {
        demo::Friends friends(Odile());
        std::string me = ServerPlayer().Hero().info.charProfile.name;
        if (action == Invite) friends.Ask(me);
        if (action == Accept) friends.Accept(me);
        if (action == Reject) friends.Reject(me);
        if (action == Dissolve) friends.Dissolve(me);
    }
    static FriendInfoPacket Record(int64_t charId, std::string_view name, Relation relation,
                                   eFriendActorDirtyFlag change = eFriendActorDirtyFlag::None) {
        // The relation is cast to the packet's plain number, so a test can also send a value the
        // enum does not name.
        return {.charId = charId, .charName = name, .dirtyFlag = change, .reserveType = static_cast<uint8_t>(relation)};
    }
};

// The steps form a chain: each starts from the relation that the one before left, so they cannot
// be reordered or dropped singly. The same action gives different messages depending on who acts:
// Reject by the player withdraws his own request, by Odile it turns it down.
TEST_F(FriendManagerTest, ThePlayerIsToldWhatBecomesOfEachRequest) {
    enum { Player, Other };
    struct {
        int who;
        eFriendActionType action;
        Relation relation;
        std::string_view message;
    } steps[] = {
        {Player, Invite, Relation::Invite, "SystemMessage_Communication_ReceiveRequest"},
        {Player, Reject, Relation::None, "SystemMessage_Community_Request_Self_Cancel"},
        {Player, Invite, Relation::Invite, "SystemMessage_Communication_ReceiveRequest"},
        {Other, Reject, Relation::None, "SystemMessage_Community_SendRequest_Rejected"},
        {Player, Invite, Relation::Invite, "SystemMessage_Communication_ReceiveRequest"},
        {Other, Accept, Relation::Completed, "SystemMessage_Community_SendRequest_Accepted"},
        {Player, Dissolve, Relation::None, "SystemMessage_Community_DeleteFriend"},
        {Other, Invite, Relation::Accept, "SystemMessage_Communication_SendRequest"},
        {Other, Reject, Relation::None, "SystemMessage_Community_ReceiveRequst_Self_Cancel"},
        {Other, Invite, Relation::Accept, "SystemMessage_Communication_SendRequest"},
        {Player, Reject, Relation::None, "SystemMessage_Community_Request_Reject"},
        {Other, Invite, Relation::Accept, "SystemMessage_Communication_SendRequest"},
        {Player, Accept, Relation::Completed, "SystemMessage_Community_Request_Accept"},
        {Other, Dissolve, Relation::None, "SystemMessage_Community_FriendDeleted"},
    };
    // Those that the veteran has already light the badge, too.
    Friends().SendFriendAction(RejectAll);
    Me().Wait(0.1);
    int64_t charId = Odile().place.charId;
    for (const auto& [who, action, relation, message] : steps) {
        who == Player ? Friends().SendFriendAction(action, "Odile") : LetOdile(action);
        Me().Wait(0.2);
        AwaitText(Localization::Format(message, "Odile"));
        EXPECT_EQ(Friends().GetFriendReserveType(charId), relation) << message;
        // A new request is possible only with no relation at all. The badge is lit only by a
        // request that waits for the player's answer, not by one he has sent.
        EXPECT_EQ(Friends().CanFriendRequest("Odile"), relation == Relation::None) << message;
        EXPECT_EQ(HasBadge(), relation == Relation::Accept) << message;
    }
}

TEST_F(FriendManagerTest, AFriendWhoComesOnlineBeforeTheListIsNoRequest) {
    // The notice is about a connection, yet the friend is still unknown. She has to be added, but
    // without a message, as nothing was asked or accepted just now.
    Tell(SC_FriendInfoNotify{{Record(1, "Wren", Relation::Completed, eFriendActorDirtyFlag::ConnectionState)},
                             eFriendInfoType::Sync,
                             "Veteran1"});
    EXPECT_TRUE(Friends().IsFriend(1));
    for (const Ref<Label>& label : Scenes::FindAllLive<Label>()) {
        EXPECT_EQ(label->Text().find("Wren"), std::string::npos) << label->Text();
    }
}

TEST_F(FriendManagerTest, ListsReplaceOrAdd) {
    // Writes friends, sent requests and received requests, each closed by a slash, so a name in
    // the wrong list shows at once.
    auto names = [] {
        std::string all;
        for (const auto& list :
             {Friends().GetFriends(), Friends().GetSendWaitMembers(), Friends().GetAcceptWaitMembers()}) {
            for (const InstanceFriend& who : list) all += who.charName.Value() + " ";
            all += "/ ";
        }
        return all;
    };
    // A relation of 9 fits none of the three lists, so the record must appear in none.
    FriendInfoPacket odd = Record(4, "Odd", Relation(9));
    Tell(SC_FriendInfoNotify{{Record(1, "Ada", Relation::Completed), Record(2, "Ben", Relation::Invite), odd},
                             eFriendInfoType::All});
    EXPECT_EQ(names(), "Ada / Ben / / ");
    // This type adds to what is known: Ada stays although she is not named, Cid joins, and Ben
    // moves from the sent requests to the received ones without being left in both.
    Tell(SC_FriendInfoNotify{{Record(2, "Ben", Relation::Accept), Record(3, "Cid", Relation::Completed)},
                             eFriendInfoType::Reserve});
    EXPECT_EQ(names(), "Ada Cid / / Ben / ");
    // What nobody knows is not removed, and other notices say nothing.
    Tell(SC_FriendInfoNotify{{Record(7, "Gil", Relation::Completed, eFriendActorDirtyFlag::Delete)},
                             eFriendInfoType::Sync});
    // These notices are empty as well, but must not clear anything. Only the type All replaces the
    // lists, so the empty one below does clear them.
    for (auto type : {eFriendInfoType::None, eFriendInfoType(5)}) Tell(SC_FriendInfoNotify{{}, type});
    EXPECT_EQ(names(), "Ada Cid / / Ben / ");
    Tell(SC_FriendInfoNotify{{}, eFriendInfoType::All});
    EXPECT_EQ(names(), "/ / / ");
}

TEST_F(FriendManagerTest, ARefusalIsShownAndChangesNothing) {
    Friends().RequestFriend("Nobody");
    AwaitText("UIPK_NotFoundFriendMember");
    // The memo is kept on the sent request, so Odile has to be asked before one can be written.
    Friends().RequestFriend("Odile");
    Friends().SendFriendMemo("Odile", "longer than any memo");
    // The first memo has 20 characters and is kept, this one has 13 and is refused: the limit does
    // not go by the number of characters, and Hangul weighs more. The earlier memo must survive
    // the refusal.
    Friends().SendFriendMemo("Odile", "아주 아주 아주 긴 메모");
    AwaitText("UIPK_ExceedingFriendMemoMaxLength");
    EXPECT_EQ(Friends().GetSendWaitMembers().back().memo, "longer than any memo");
}

}
}
