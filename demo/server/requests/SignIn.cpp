// From the sign-in to the choice of a server group, and the deletion of an account.

#include <algorithm>
#include <limits>
#include <random>

#include "client/protocol/Account.h"
#include "client/protocol/Login.h"
#include "client/protocol/Teleport.h"
#include "client/protocol/ZoneEntry.h"
#include "client/protocol/ZoneNotice.h"
#include "demo/server/Achievements.h"
#include "demo/server/Characters.h"
#include "demo/server/Dungeons.h"
#include "demo/server/Friends.h"
#include "demo/server/Goods.h"
#include "demo/server/Growth.h"
#include "demo/server/Mailbox.h"
#include "demo/server/MyInfo.h"
#include "demo/server/Quests.h"
#include "demo/server/Requests.h"
#include "demo/server/StartState.h"
#include "demo/server/Tables.h"
#include "demo/server/Travel.h"
#include "demo/server/WatchList.h"

namespace vanta::demo {
namespace {

// Leads a client from the sign-in to the lobby of a server group. SignIn admits a player anew or
// resumes one, detaches the player's other sessions and sends the welcome; ChooseGroup then lets
// the player in or makes them wait. The stage in the player's place decides which requests are
// served, and the key made at sign-in is what a later resume must show. Deleting an account takes
// a reservation, a wait and a confirmation. Two ticks move the queue and sign out those who stay
// away too long.
constexpr int LeaveMinutes = 1;
// How long a client can resume after a lost connection.
constexpr int AwayMinutes = 5;
// A new account gets its start state while its place is in this group.
constexpr int32_t VeteransGroup = 2;

// Without a text of its own, so that the notice's message is shown.
constexpr auto SignedInElsewhere = static_cast<eUserKickType>(3);

// Built once and shared. The welcome shows this list, ChooseGroup accepts only its ids, and a new
// account gets a household for each of them.
const std::vector<ServerGroupPacket>& ServerGroups() {
    static const std::vector<ServerGroupPacket> groups = {
        {.groupId = 1,
         .name = "Dawn",
         .state = eServerGroupState::Open,
         .recommandType = eServerRecommandType::Recommand,
         .busyType = eServerBusyType::Normal},
        {.groupId = VeteransGroup,
         .name = "Dusk",
         .state = eServerGroupState::Open,
         .recommandType = eServerRecommandType::New,
         .busyType = eServerBusyType::Idle},
    };
    return groups;
}

// A group without characters gets no entry, because the entry is made only when a character is
// found.
OrderedMap<int32_t, std::vector<CharacterSummaryData>> Summaries(const AccountRecord& account) {
    OrderedMap<int32_t, std::vector<CharacterSummaryData>> summaries;
    for (const auto& [groupId, household] : account.households) {
        for (const CharacterRecord& character : household.characters) {
            const ProfilePacket& profile = character.info.charProfile;
            summaries.GetOrAdd(groupId).push_back(
                {profile.name, profile.level, ClassOf(character), character.info.updateDate});
        }
    }
    return summaries;
}

// The households and the group must be set before the start state runs, since that gets nothing
// but the player to work on. SignInAnew replaces the place afterwards.
void CreateAccount(Player& player) {
    AccountRecord& account = player.world.realm.accounts.Add(player.uId, {.uId = player.uId});
    for (const ServerGroupPacket& group : ServerGroups()) account.households.GetOrAdd(group.groupId);
    player.place.groupId = VeteransGroup;
    StartState::Find(player.world.conditions.startState)(player);
}

// Whoever the publisher has given an id and a token has an account. Null for anyone else.
Player* SignInAnew(World& world, const CS_OrrinLogin& request) {
    // An existing player is kept as it is, so signing in a second time reuses the same object.
    Player& player = world.players.try_emplace(request.player_id, world, request.player_id).first->second;
    if (!world.realm.accounts.Has(player.uId)) CreateAccount(player);
    static std::random_device keys;
    // Each sign-in draws a new key, so an earlier client can no longer resume. The range starts at
    // 1, which keeps the key from being 0.
    player.visitorKey = std::uniform_int_distribution<int64_t>(1, std::numeric_limits<int64_t>::max())(keys);
    player.signInTime = player.lastSeen = world.now;
    // Called while the place still tells where the player was, because the next step overwrites
    // it.
    KeepBuffs(player);
    // A reserved deletion leads to the stage in which it can be cancelled or confirmed, instead of
    // to the choice of a group.
    player.place = {.stage = player.Account().leaveTime ? Stage::Leaving : Stage::SignedIn};
    return &player;
}

// After a lost connection. Null without the key of the last sign-in, or for a zone in which the player is not.
Player* Resume(World& world, const CS_OrrinLogin& request) {
    auto found = world.players.find(request.player_id);
    if (found == world.players.end() || request.uId != request.player_id) return nullptr;
    Player& player = found->second;
    // IsAt must hold for later stages as well, since a player in a zone has to pass this test and
    // the one below.
    if (player.visitorKey != request.visitorKey || !player.IsAt(Stage::SignedIn)) return nullptr;
    // Returns before the changes below: ResumeInZone needs the stage, the body and a journey under
    // way just as they were.
    if (request.loginType == eLoginType::FastZoneLogin) return player.IsAt(Stage::Zone) ? &player : nullptr;
    KeepBuffs(player);
    // Any other way of resuming leads no further than the lobby. Whoever had not chosen a group
    // yet stays at the earlier stage.
    if (player.IsAt(Stage::Zone)) player.place.stage = Stage::Lobby;
    // A journey ends there, too.
    player.place.isLeaving = false;
    return &player;
}

// Only one client plays for a player.
void DismissOthers(World& world, const Session& session, bool isAnew) {
    for (const auto& other : world.sessions) {
        if (other.get() == &session || other->player != session.player) continue;
        bool isChat = other->server == eClientSessionType::chat;
        // A client that resumes may still have its chat.
        if (isChat && !isAnew) continue;
        // Detached before it is closed or told, so that a late logout from the old client finds no
        // player and cannot sign out the new one.
        other->player = nullptr;
        // A new sign-in closes the old chat and sends the old game client a notice. A resume
        // closes the old game connection without one.
        if (isChat || !isAnew) {
            other->Close();
            continue;
        }
        // Its client disconnects by itself.
        other->Send(SC_UserKick{.targetUid = session.player->uId,
                                .notifyMessage = "다른 기기에서 접속했습니다.\nThis account has signed in elsewhere.",
                                .userKickType = SignedInElsewhere});
    }
}

// Null for whoever is not let in.
Player* Admit(World& world, const CS_OrrinLogin& request) {
    // Checked first, so that no player or account is made for such a request.
    if (request.player_id < 1 || request.playerToken.Empty()) return nullptr;
    return request.loginType == eLoginType::Login ? SignInAnew(world, request) : Resume(world, request);
}

SC_Login Welcome(const Player& player, eLoginType how) {
    SC_Login reply{.result = Result::Success, .serverTime = player.world.now, .loginType = how};
    // A leaving player gets only the time that remains, without a key or the groups. The leave
    // time is set here, as SignInAnew chooses this stage by it.
    if (player.IsAt(Stage::Leaving)) {
        double left = (*player.Account().leaveTime - player.world.now).TotalSeconds();
        reply.result = Result::LeaveWaitTime;
        // Fractions are cut off, so 42.9 seconds become 42, and a time already past becomes 0.
        reply.remainLeaveSeconds = std::max(0, static_cast<int>(left));
        return reply;
    }
    reply.addedUid = player.uId;
    reply.visitorKey = player.visitorKey;
    reply.serverGroupInfoList = ServerGroups();
    reply.version = "demo";
    reply.characterInfoListDic = Summaries(player.Account());
    return reply;
}

// The player's character still stands there.
void ResumeInZone(Player& player) {
    // The order matters: the quests and achievements are brought up to date first, so that the
    // character's information in the reply includes what they change.
    Actor& body = player.Body();
    body.isHidden = false;
    SC_SyncEvent around = player.sight.LookAnew(player.CurrentZone(), body);
    ActorSyncPacket own = body.ToSync(eActionSyncType::Appear, player.world.now);
    // The connection may have been lost before the character's first entry was complete.
    Quests(player.world, player.Hero()).Update();
    Achievements(player.world, player.Household(), player.Hero()).Update();
    player.toldExp = Goods(player).Amount(eItemType::Exp);
    player.Send(SC_ZonePlayReadyForFastLogin{.result = Result::Success,
                                             .myInfo = MyInfoOf(player),
                                             .actorSyncList = std::exchange(around.actorSyncList, {}),
                                             .buffList = std::move(own.buffList),
                                             .skillSlotPacket = std::move(own.skillSlotPacket),
                                             .curHp = body.HP,
                                             .curMp = body.MP});
    // The list of actors was moved into the reply above and an empty one left in its place, so
    // this sends the rest without repeating them.
    player.Send(around);
    TellGrowth(player, body);
    // Remembers what the client is told, so that later weather can be compared with it.
    player.toldWeather = player.world.weather.At(player);
    player.Send(SC_AreaWeatherNotify{player.toldWeather});
    // The death was told to the lost connection, so a client that resumes with a dead character
    // has to hear of it again.
    if (body.IsDead()) player.Send(player.lastDeath);
    player.world.parties.TellAnew(player);
    player.Send(SC_FriendInfoNotify{Friends(player).List(), eFriendInfoType::All});
    player.Send(SC_ObservationInfoNotify{WatchList(player).List(), eObservationActionType::InfoAll});
    Mailbox(player).Announce();
    Friends(player).Announce();
    player.world.market.Announce(player);
    Dungeons(player).Resume();
    // The leave to travel may have been lost with the connection, so it is given again.
    if (player.place.isLeaving) player.Send(SC_TeleportFollow{Result::Success});
}

void SignIn(World& world, Session& session, const CS_OrrinLogin& request) {
    bool isAnew = request.loginType == eLoginType::Login;
    // Cleared first, so that a refused sign-in leaves the session without a player, even if it had
    // one.
    session.player = nullptr;
    if (world.conditions.isUnderMaintenance) {
        // A new sign-in expects two answers. The first succeeds even now, and the second brings
        // the news of the maintenance.
        if (isAnew) session.Send(SC_OrrinLogin{Result::Success});
        return session.Send(SC_Login{Result::Maintenance});
    }
    session.player = Admit(world, request);
    if (!session.player) {
        return isAnew ? session.Send(SC_OrrinLogin{Result::FailedLogin})
                      : session.Send(SC_Login{Result::FailedFastLogin});
    }
    // Done before the welcome, so that no other game session still plays for this player when the
    // client goes on.
    DismissOthers(world, session, isAnew);
    if (isAnew) session.Send(SC_OrrinLogin{Result::Success});
    session.Send(Welcome(*session.player, request.loginType));
    // Comes after the welcome, which the client needs before the state of the zone.
    if (request.loginType == eLoginType::FastZoneLogin) ResumeInZone(*session.player);
}

// The buffs are kept before the place is cleared. The player object remains, and the next sign-in
// uses it again.
void LeaveGame(Player& player) {
    KeepBuffs(player);
    player.place = {};
}

void SignOut(World&, Session& session, const CS_Logout& request) {
    // The player is missing if another client has taken over, and then there is nobody to sign
    // out.
    if (session.player) LeaveGame(*session.player);
    session.player = nullptr;
    // An idle client waits to be told.
    if (request.userLogoutType != eUserLogoutType::TimeOut) return;
    session.Send(
        SC_UserKick{.userKickType = eUserKickType::UserKickByNotPlaying, .userLogoutType = request.userLogoutType});
}

// Only the time is noted and the stage stays the same. The next new sign-in finds that time and
// puts the player at the leaving stage.
SC_ReserveLeaveAccount ReserveLeaving(Player& player, const CS_ReserveLeaveAccount&) {
    player.Account().leaveTime = player.world.now + TimeSpan::FromMinutes(LeaveMinutes);
    return {Result::Success, *player.Account().leaveTime};
}

SC_CancelLeaveAccount CancelLeaving(Player& player, const CS_CancelLeaveAccount&) {
    player.Account().leaveTime.reset();
    // Cancelling also ends the stage, so the player has to sign in again, this time without a
    // leave time.
    player.place = {};
    return {Result::Success};
}

SC_ConfirmLeaveAccount ConfirmLeaving(Player& player, const CS_ConfirmLeaveAccount&) {
    // Allows one second, as the welcome cuts fractions off the remaining time and a countdown can
    // end early. If the time is 12:01:00, then 12:00:59 is accepted and 12:00:58 is not.
    if (player.Account().leaveTime > player.world.now + TimeSpan::FromSeconds(1)) return {Result::NotYetLeaveWaitTime};
    // The characters have to be forgotten while the account still holds them. Removing it first
    // would leave nothing to go through.
    for (auto& [groupId, household] : player.Account().households) {
        for (CharacterRecord& character : household.characters) ForgetCharacter(player.world, character);
    }
    player.world.realm.accounts.Remove(player.uId);
    player.place = {};
    return {Result::Success};
}

// Answers with SC_WaitingNumber while there is a queue.
void ChooseGroup(Player& player, const CS_Select_ServerGroup& request) {
    int32_t groupId = request.serverGroupId;
    const Conditions& conditions = player.world.conditions;
    // Ends any earlier wait, so a refusal or an admission leaves none behind. Only the queue below
    // sets it again.
    player.place.awaitedGroupId = player.place.queueLength = 0;
    if (std::ranges::count(ServerGroups(), groupId, &ServerGroupPacket::groupId) == 0) {
        return player.Send(SC_Select_ServerGroup{Result::InvalidSelectServerGroupId, groupId});
    }
    if (conditions.isUnderMaintenance) return player.Send(SC_Select_ServerGroup{Result::Maintenance, groupId});
    // Whoever comes back after a lost connection need not wait again.
    if (conditions.queueLength > 0 && player.place.groupId != groupId) {
        player.place.awaitedGroupId = groupId;
        // Keeps the number that was told, for moveQueue to compare with the current one.
        player.place.queueLength = conditions.queueLength;
        return player.Send(SC_WaitingNumber{conditions.queueLength});
    }
    // The group may be newer than the account.
    player.Account().households.GetOrAdd(groupId);
    player.place = {.stage = Stage::Lobby, .groupId = groupId};
    player.Send(SC_Select_ServerGroup{Result::Success, groupId});
}

SC_CancelWaiting CancelWaiting(Player& player, const CS_CancelWaiting&) {
    // A group of 0 stands for no wait, and moveQueue passes over such players.
    player.place.awaitedGroupId = 0;
    return {};
}

// Asks again for the waiting player whenever the queue changes. From 30 to 20 it tells the new
// number, at 0 it lets the player in, and maintenance ends the wait with a refusal. While the
// number stays the same nothing is sent.
const Tick moveQueue([](World& world) {
    for (auto& [uId, player] : world.players) {
        const Player::Place& place = player.place;
        bool hasMoved = place.queueLength != world.conditions.queueLength || world.conditions.isUnderMaintenance;
        // The request holds a copy of the group's id, which ChooseGroup needs, as it clears the
        // one in the place at once.
        if (place.awaitedGroupId != 0 && hasMoved) ChooseGroup(player, {place.awaitedGroupId});
    }
});

const Tick signOutThoseAway([](World& world) {
    for (auto& [uId, player] : world.players) {
        // The time moves on while a client plays for the player, so the minutes count from the
        // last tick that saw one.
        if (player.IsPlayed()) player.lastSeen = world.now;
        if (world.now > player.lastSeen + TimeSpan::FromMinutes(AwayMinutes)) LeaveGame(player);
    }
});

const Requests signInRequests = {
    {SignIn, RefusedBy<SC_Login>()},   {SignOut},
    {Stage::SignedIn, ReserveLeaving}, {Stage::Leaving, CancelLeaving},
    {Stage::Leaving, ConfirmLeaving},  {Stage::SignedIn, ChooseGroup, RefusedBy<SC_Select_ServerGroup>()},
    {Stage::SignedIn, CancelWaiting},
};

}
}
