/*
 * Plays a character from the client's side, so that tests can sign in, enter zones, move, fight
 * and read what the server reports. Enter signs in, selects a character and arrives; after that
 * each change of zone is a Leave followed by Arrive. Requests with an answer wait for it, while
 * steps and skills are only sent, and their effects are collected later by NewsOf and Blows. The
 * position is kept here and moved on with each step, and the skills are used from it.
 */
#pragma once

#include <map>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "client/navigation/GroundPlane.h"
#include "client/protocol/Battle.h"
#include "client/protocol/Movement.h"
#include "client/protocol/Sync.h"
#include "client/protocol/ZoneEntry.h"
#include "engine/base/Format.h"
#include "tests/demo/server/Visitor.h"

namespace vanta {

// A visitor whose character is in a zone.
class Traveller : public Visitor {
public:
    using Visitor::Visitor;

    // Plays the veteran.
    void Enter(int64_t playerId) {
        // Kept for Resume, with which another traveller can take over this session.
        _login = SignIn(playerId);
        _name = Names(2).at(0);
        int64_t charId = Ask<SC_UserInfo>(CS_UserInfo()).characterInfoList.at(0).charProfile.charId;
        Ask<SC_Select_Character>(CS_Select_Character{charId});
        Arrive();
    }
    void Arrive() {
        // The order is fixed: enter the zone, spawn, then report ready. The spawn also replaces
        // the position, which is no longer valid in a new zone.
        zone = Ask<SC_ZoneEnter>(CS_ZoneEnter{.charName = _name});
        Spawn();
        info = Ask<SC_ZonePlayReady>(CS_ZonePlayReady()).myInfo;
    }
    void Spawn() { _body = Ask<SC_ZoneMySpawn>(CS_ZoneMySpawn()).actorSyncPacket.characterPacket; }
    ePacketCommonResult Leave(eZoneChangeType type) { return Ask<SC_ZoneLeave>(CS_ZoneLeave{type}).result; }
    // Goes where the server has told it to.
    SC_ZoneForceChange FollowOrder() {
        std::optional<SC_ZoneForceChange> order = Take<SC_ZoneForceChange>();
        if (!order) throw std::runtime_error("the server has not sent it anywhere");
        Leave(order->zoneChangeType);
        Arrive();
        return *order;
    }
    // As the other one, which has lost its connection.
    ePacketCommonResult Resume(const Traveller& other, eLoginType where = eLoginType::FastZoneLogin) {
        // Takes over the identity but neither the position nor the known actors. The caller has to
        // arrive afterwards if the login succeeds.
        _login = other._login;
        _name = other._name;
        return Ask<SC_Login>(CS_OrrinLogin{.loginType = where,
                                           .player_id = _login.addedUid,
                                           .playerToken = "token",
                                           .uId = _login.addedUid,
                                           .visitorKey = _login.visitorKey})
            .result;
    }

    Vector2 Position() const { return _body.position.GetPosition2D(); }
    // The second step goes nowhere and only tells the server that the movement has ended.
    void Walk(Vector2 way) {
        Step(way, eMoveType::Move);
        Step({}, eMoveType::Stop);
    }
    void Step(Vector2 way, eMoveType type) {
        ZelkPositionPacket from = _body.position;
        // Moved on at once, without waiting for the server, so the next step starts where this one
        // was meant to end.
        _body.position.SetPosition(from.Position() + ToVector3(way));
        Send(CS_UserMove{{{.destPos = _body.position, .curPos = from, .state = type}}});
    }
    // What it has been told since it was last asked, of actors whose names begin like this.
    std::vector<std::string> NewsOf(std::string_view name) {
        std::vector<std::string> told;
        auto tell = [&](int32_t zId, auto what) {
            // An actor of which it does not know is a fault.
            const std::string& who = _known.at(zId);
            if (who.starts_with(name)) told.push_back(Format("{0} {1}", what, who));
        };
        // Within one event the actors come first, since moves and changes carry only a zId and
        // need the name learned here.
        while (auto news = Take<SC_SyncEvent>()) {
            for (const ActorSyncPacket& actor : news->actorSyncList) {
                int32_t zId = actor.characterPacket.zId;
                bool isGone = actor.actionSyncType == eActionSyncType::Disappear;
                if (!isGone) _known[zId] = actor.profilePacket.name.Value();
                tell(zId, actor.actionSyncType);
                // Forgotten only after the news has been told, which still needs the name. Any
                // later word of this actor then counts as a fault.
                if (isGone) _known.erase(zId);
            }
            for (const MoveSyncPacket& move : news->moveCharList) tell(move.zId, move.actorMoveType);
            for (const auto& [zId, change] : news->actorChangedInfoDic) tell(zId, change.flag);
        }
        return told;
    }

    void Use(int32_t skillId, int32_t targetZid) { Send(CS_BattleEvent{skillId, _body.position, targetZid}); }
    // What it has been told of fights since it was last asked; throws for a refusal.
    std::vector<BattleActionResultPacket> Blows() {
        // A refusal throws at once: blows gathered so far are lost, and later events stay in the
        // queue.
        std::vector<BattleActionResultPacket> blows;
        while (auto event = Take<SC_BattleEvent>()) {
            if (event->result != ePacketCommonResult::Success) {
                throw std::runtime_error(std::string(EnumName(event->result)));
            }
            std::ranges::copy(event->battleActionList, std::back_inserter(blows));
        }
        return blows;
    }

    SC_ZoneEnter zone;
    MyActorDetailInfoPacket info;

private:
    SC_Login _login;
    std::string _name;
    CharacterPacket _body;
    // Names by zId, kept from one call of NewsOf to the next.
    std::map<int32_t, std::string> _known;
};

}
