// From the sign-in to the choice of a server group, and the deletion of an account.

#include <algorithm>
#include <limits>
#include <random>

#include "client/protocol/Account.h"
#include "client/protocol/Login.h"
#include "client/protocol/ZoneEntry.h"
#include "demo/server/Requests.h"
#include "demo/server/StartState.h"

namespace vanta::demo {
namespace {

constexpr int LeaveMinutes = 1;

// Without a text of its own, so that the notice's message is shown.
constexpr auto SignedInElsewhere = static_cast<eUserKickType>(3);

struct ServerGroup {
    ServerGroupPacket info;
    // What a new account finds there.
    std::string_view startState;
};

const std::vector<ServerGroup>& ServerGroups() {
    static const std::vector<ServerGroup> groups = {
        {{.groupId = 1,
          .name = "Dawn",
          .state = eServerGroupState::Open,
          .recommandType = eServerRecommandType::Recommand,
          .busyType = eServerBusyType::Normal},
         "newcomer"},
        {{.groupId = 2,
          .name = "Dusk",
          .state = eServerGroupState::Open,
          .recommandType = eServerRecommandType::New,
          .busyType = eServerBusyType::Idle},
         "veteran"},
    };
    return groups;
}

OrderedMap<int32_t, std::vector<CharacterSummaryData>> Summaries(const AccountRecord& account) {
    OrderedMap<int32_t, std::vector<CharacterSummaryData>> summaries;
    for (const auto& [groupId, characters] : account.characters) {
        for (const CharacterRecord& character : characters) {
            const ProfilePacket& profile = character.info.charProfile;
            summaries.GetOrAdd(groupId).push_back({profile.name, profile.level,
                                                   static_cast<eCharacterClass>(profile._tableId),
                                                   character.info.updateDate});
        }
    }
    return summaries;
}

void CreateAccount(World& world, int64_t uId) {
    AccountRecord& account = world.realm.accounts.Add(uId, {.uId = uId, .freeCash = 1000});
    for (const ServerGroup& group : ServerGroups()) {
        const std::string& other = world.conditions.startState;
        StartState::Find(other.empty() ? group.startState : other)(world, account, group.info.groupId);
    }
}

// Whoever the publisher has given an id and a token has an account. Null for anyone else.
Player* SignInAnew(World& world, const CS_OrrinLogin& request) {
    if (!world.realm.accounts.Has(request.player_id)) CreateAccount(world, request.player_id);
    Player& player = world.players.try_emplace(request.player_id, world, request.player_id).first->second;
    static std::random_device keys;
    player.visitorKey = std::uniform_int_distribution<int64_t>(1, std::numeric_limits<int64_t>::max())(keys);
    player.signInTime = world.now;
    player.place = {.stage = player.Account().leaveTime ? Stage::Leaving : Stage::SignedIn};
    return &player;
}

// After a lost connection. Null without the key of the last sign-in, or for a zone in which the player is not.
Player* Resume(World& world, const CS_OrrinLogin& request) {
    auto found = world.players.find(request.player_id);
    if (found == world.players.end() || request.uId != request.player_id) return nullptr;
    Player& player = found->second;
    if (player.visitorKey != request.visitorKey || !player.IsAt(Stage::SignedIn)) return nullptr;
    if (request.loginType == eLoginType::FastZoneLogin) return player.IsAt(Stage::Zone) ? &player : nullptr;
    if (player.IsAt(Stage::Zone)) player.place.stage = Stage::Lobby;
    return &player;
}

// Only one client plays for a player.
void DismissOthers(World& world, const Session& session, eLoginType how) {
    for (const auto& other : world.sessions) {
        if (other.get() == &session || other->player != session.player) continue;
        other->player = nullptr;
        if (how != eLoginType::Login || other->server == eClientSessionType::chat) {
            other->Close();
            continue;
        }
        // Its client disconnects by itself.
        other->Send(SC_UserKick{.targetUid = session.player->uId,
                                .notifyMessage = "다른 기기에서 접속했습니다.\nThis account has signed in elsewhere.",
                                .userKickType = SignedInElsewhere});
    }
}

void SignIn(World& world, Session& session, const CS_OrrinLogin& request) {
    bool isAnew = request.loginType == eLoginType::Login;
    SC_Login reply{.result = Result::Maintenance, .serverTime = world.now, .loginType = request.loginType};
    session.player = nullptr;
    if (!world.conditions.isUnderMaintenance) {
        bool isGenuine = request.player_id > 0 && !request.playerToken.Empty();
        if (isGenuine) session.player = isAnew ? SignInAnew(world, request) : Resume(world, request);
        if (!session.player)
            return isAnew ? session.Send(SC_OrrinLogin{Result::FailedLogin})
                          : session.Send(SC_Login{Result::FailedFastLogin});
        DismissOthers(world, session, request.loginType);
        reply.result = session.player->IsAt(Stage::Leaving) ? Result::LeaveWaitTime : Result::Success;
    }
    if (isAnew) session.Send(SC_OrrinLogin{Result::Success});

    if (reply.result == Result::LeaveWaitTime) {
        double left = (*session.player->Account().leaveTime - world.now).TotalSeconds();
        reply.remainLeaveSeconds = std::max(0, static_cast<int>(left));
    } else if (reply.result == Result::Success) {
        reply.addedUid = session.player->uId;
        reply.visitorKey = session.player->visitorKey;
        for (const ServerGroup& group : ServerGroups()) reply.serverGroupInfoList.push_back(group.info);
        reply.version = "demo";
        reply.characterInfoListDic = Summaries(session.player->Account());
    }
    session.Send(reply);
    if (reply.result == Result::Success && request.loginType == eLoginType::FastZoneLogin) {
        session.Send(SC_ZonePlayReadyForFastLogin{Result::Success});
    }
}

void SignOut(Player& player, const CS_Logout&) {
    player.place = {};
}

SC_ReserveLeaveAccount ReserveLeaving(Player& player, const CS_ReserveLeaveAccount&) {
    player.Account().leaveTime = player.world.now + TimeSpan::FromMinutes(LeaveMinutes);
    return {Result::Success, *player.Account().leaveTime};
}

SC_CancelLeaveAccount CancelLeaving(Player& player, const CS_CancelLeaveAccount&) {
    player.Account().leaveTime.reset();
    player.place = {};
    return {Result::Success};
}

SC_ConfirmLeaveAccount ConfirmLeaving(Player& player, const CS_ConfirmLeaveAccount&) {
    if (player.Account().leaveTime > player.world.now + TimeSpan::FromSeconds(1)) return {Result::InvalidUserState};
    player.world.realm.accounts.Remove(player.uId);
    player.place = {};
    return {Result::Success};
}

// Answers with SC_WaitingNumber while there is a queue.
void ChooseGroup(Player& player, const CS_Select_ServerGroup& request) {
    int32_t groupId = request.serverGroupId;
    const Conditions& conditions = player.world.conditions;
    auto hasId = [groupId](const ServerGroup& group) { return group.info.groupId == groupId; };
    player.place.awaitedGroupId = player.place.queueLength = 0;
    if (std::ranges::none_of(ServerGroups(), hasId)) {
        return player.Send(SC_Select_ServerGroup{Result::InvalidSelectServerGroupId, groupId});
    }
    if (conditions.isUnderMaintenance) return player.Send(SC_Select_ServerGroup{Result::Maintenance, groupId});
    if (conditions.queueLength > 0) {
        player.place.awaitedGroupId = groupId;
        player.place.queueLength = conditions.queueLength;
        return player.Send(SC_WaitingNumber{conditions.queueLength});
    }
    player.place = {.stage = Stage::Lobby, .groupId = groupId};
    player.Send(SC_Select_ServerGroup{Result::Success, groupId});
}

SC_CancelWaiting CancelWaiting(Player& player, const CS_CancelWaiting&) {
    player.place.awaitedGroupId = 0;
    return {};
}

const Tick moveQueue([](World& world) {
    for (auto& [uId, player] : world.players) {
        const Player::Place& place = player.place;
        if (place.awaitedGroupId != 0 && place.queueLength != world.conditions.queueLength) {
            ChooseGroup(player, {place.awaitedGroupId});
        }
    }
});

const Requests signInRequests = {
    {SignIn, RefusedBy<SC_Login>()},   {Stage::SignedIn, SignOut},
    {Stage::SignedIn, ReserveLeaving}, {Stage::Leaving, CancelLeaving},
    {Stage::Leaving, ConfirmLeaving},  {Stage::SignedIn, ChooseGroup, RefusedBy<SC_Select_ServerGroup>()},
    {Stage::SignedIn, CancelWaiting},
};

}
}
