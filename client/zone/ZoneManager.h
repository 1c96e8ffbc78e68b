#pragma once

#include <deque>
#include <functional>
#include <string_view>
#include <utility>
#include <vector>

#include "client/core/Singleton.h"
#include "client/core/Switch.h"
#include "client/net/AwaitedReply.h"
#include "client/net/NetworkManager.h"
#include "client/net/PacketHandlers.h"
#include "client/protocol/Account.h"
#include "client/protocol/Battle.h"
#include "client/protocol/Cheat.h"
#include "client/protocol/Contents.h"
#include "client/protocol/FieldObject.h"
#include "client/protocol/GuildPlace.h"
#include "client/protocol/Login.h"
#include "client/protocol/Movement.h"
#include "client/protocol/QuickSlot.h"
#include "client/protocol/Skill.h"
#include "client/protocol/StatBonus.h"
#include "client/protocol/Sync.h"
#include "client/protocol/Teleport.h"
#include "client/protocol/ZoneEntry.h"
#include "client/protocol/ZoneNotice.h"
#include "client/zone/ZCCRef.h"
#include "engine/base/Event.h"

namespace vanta {

class AdditionalStreamingEventData;
class ZoneBattleCharacter;
class ZoneCharacter;
struct FrameEventAttackNormal;

// Takes in what the server says about the zone: who is there, where they move, and what happens to the player. It lives
// with its zone's scene, and handles packets from InitHandler until ReleaseHandler.
class ZoneManager : public SceneSingleton<ZoneManager> {
public:
    static const PacketHandlers<ZoneManager> Handlers;
    // A hit is shown when the attacker's control plays its event, instead of at the time at which it should.
    static inline bool new_hit_sync = false;

    void InitHandler();
    void ReleaseHandler();

    // The zone is loaded. Play begins with the reply.
    void SendZonePlayReady();
    // Asks for the way out. The reply leads to another zone, or to the lobby.
    static void SendZoneLeave(eZoneChangeType changeType);
    // The same, once no zone is being loaded any more. Only the last one counts.
    void ReservedSendZoneLeave(eZoneChangeType changeType);
    // An object that reacts to the game has come into the zone, or is removed.
    static void OnStreamingObjectEvent(AdditionalStreamingEventData& event, bool remove);
    // Asks for a journey, within the zone or out of it. Nothing is sent unless the player may depart.
    template <Packet Request>
    void Depart(const Request& request, bool isFree = false) {
        if (MayDepart(isFree)) _journey = NetworkManager::Instance().Send(request);
    }
    // Most journeys are paid for, so the player takes one at a time. Only a free one may be asked for while the server
    // has not agreed to another.
    bool MayDepart(bool isFree = false) const { return !(isFree ? _leave : _journey).IsAwaited(); }
    // The player is on a journey, from the request on until the character can act at its end.
    bool IsTeleporting() const { return _hasLeft || !MayDepart() || _cTeleportZone.Running(); }
    // Lets go once the present journey is over, however it ends.
    void KeepUntilArrival(Switch::Hold hold) { StartRoutine(Keep(std::move(hold))); }

    // Nothing that is under way here goes on. The hub still takes in what the server says, until the next zone loads.
    void OnZoneLeft();

private:
    // Of the player's own character.
    struct TeleportInfo {
        CharacterPacket character;
        // The _deaths of that moment.
        int deaths = 0;
    };

    // Entering the zone, and coming back to it after a lost connection (ZoneManager.cpp).
    void Process_SC_Login(const SC_Login& packet);
    void Process_SC_CancelLeaveAccount(const SC_CancelLeaveAccount& packet);
    void Process_SC_ZonePlayReady(const SC_ZonePlayReady& packet);
    void Process_SC_ZoneFastLogin(const SC_ZonePlayReadyForFastLogin& packet);
    void BeginPlay();
    void BeginQuestsIn(float seconds);
    // The interface is shown some time after the arrival. Whoever leaves before that needs it all the same.
    void ShowUIAfterPlayReady();
    Routine RevealUI();
    void EndArrival();
    static Routine SendZoneLeaveAfterLoading(eZoneChangeType changeType);

    // Who is there, and where they go (ZoneManagerSync.cpp).
    void Process_SC_SyncEvent(const SC_SyncEvent& packet);
    void Process_SC_UserMove(const SC_UserMove& packet);
    void Process_SC_SyncFieldObject(const SC_SyncFieldObject& packet);
    static void ProcessActor(const ActorSyncPacket& sync);
    static void ProcessBehaviorState(const MoveSyncPacket& move);
    static void ProcessChangedInfo(int32_t zid, const UserActorPacket& actor);

    // Fights (ZoneManagerBattle.cpp).
    void Process_SC_BattleEvent(const SC_BattleEvent& packet);
    void Process_SC_BattleCancel(const SC_BattleCancel& packet);
    void ProcessBattleEvent(const BattleActionResultPacket& action);
    static void ProcessBattleEventAction_Start(const BattleActionResultPacket& action);
    // The hit of the attacker's script; null for a mere move, and if it is not found.
    const FrameEventAttackNormal* ProcessActionResult_FrameEvent(const BattleActionResultPacket& action);
    void LaunchProjectiles(const BattleActionResultPacket& action, float delay);
    void DrawDamageText(const BattleActionResultPacket& action, const FrameEventAttackNormal& hit);
    static void DamageText(int32_t damageFlag, const ZCCRef& target);
    static void ProcessBattleEventAction_LevelUp(const BattleActionResultPacket& action);
    static void ProcessSkillBuff(const BattleActionResultPacket& action, const FrameEventAttackNormal* hit);
    static void ProcessLearnedSkillEvent(int32_t zid, int32_t skillGroupId);

    // Journeys and returns to life (ZoneManagerTeleport.cpp).
    void Process_SC_Teleport(const SC_Teleport& packet);
    void Process_SC_TeleportFollow(const SC_TeleportFollow& packet);
    void Process_SC_ZoneForceChange(const SC_ZoneForceChange& packet);
    void Process_SC_GuildPlaceTeleportInfo(const SC_GuildPlaceTeleportInfo& packet);
    void Process_SC_Resurrection(const SC_Resurrection& packet);
    // The character's health counts at once, and its place when that has loaded.
    TeleportInfo BeginMove(ZoneBattleCharacter& pc, const CharacterPacket& character) const;
    void TeleportZone(TeleportInfo teleport);
    Routine TeleportZoneProcess();
    Routine TeleportSpawn(TeleportInfo teleport);
    Routine Keep(Switch::Hold hold);
    Routine coResurrection(TeleportInfo teleport);

    // Notices (ZoneManagerNotices.cpp).
    void Process_SC_PickupItem(const SC_PickupItem& packet);
    void Process_SC_DeadInfo(const SC_DeadInfo& packet);
    void Process_SC_QuickslotAction(const SC_QuickSlotAction& packet);
    void Process_SC_SkillLevelUp(const SC_SkillLevelUp& packet);
    void Process_SC_StatBonus(const SC_StatBonus& packet);
    void Process_SC_NotifyMessage(const SC_NotifyMessage& packet);
    void Process_SC_AreaWeatherNotify(const SC_AreaWeatherNotify& packet);
    void Process_SC_ContentNotify(const SC_ContentNotify& packet);
    void Process_SC_ZoneTimeAttackStart(const SC_ZoneTimeAttackStart& packet);
    void Process_SC_Cheat(const SC_Cheat& packet);
    void Process_SC_Cheat_StatValuePer(const SC_Cheat_StatValuePer& packet);
    void Process_SC_Cheat_DropLimit(const SC_Cheat_DropLimit& packet);
    void Process_SC_Cheat_CraftLimit(const SC_Cheat_CraftLimit& packet);

    void OnReplyLost();

    bool _hasLeft = false;
    AwaitedReply _journey;
    // The last part of a journey to another zone.
    AwaitedReply _leave;
    Subscription _lostReplies;
    RoutineHandle _coShowUI;
    RoutineHandle _coReservedLeave;
    // The first one is being served.
    std::deque<TeleportInfo> _teleportQueue;
    // Given once all hits of a packet are shown, since a hit looks for the shots that still await theirs.
    std::vector<std::function<void()>> _projectileResults;
    // Those of the player's own character.
    int _deaths = 0;
    RoutineHandle _cTeleportZone;
    RoutineHandle _coResurrection;
};

}
