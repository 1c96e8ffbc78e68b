#pragma once

#include <cmath>

#include "client/core/Client.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/net/NetworkManager.h"
#include "client/player/ZonePlayer.h"
#include "client/player/camera/CameraManager.h"
#include "client/protocol/Goods.h"
#include "client/zone/objects/ZoneCharacterDropObject.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "demo/server/Drops.h"
#include "demo/server/Health.h"
#include "demo/server/Player.h"
#include "demo/server/Zone.h"
#include "tests/client/FeatureWorld.h"

namespace vanta {

// The veteran, or another start state, stands in the village.
class PlayWorld : public FeatureWorld {
protected:
    explicit PlayWorld(std::string startState = "veteran") : FeatureWorld(std::move(startState)) {
        EnterZone();
        // What was reported on the way in is no test's concern.
        TakeSent<CS_UserMove>();
    }

    // Rows of CharacterBase.
    static constexpr int32_t Slime = 1001;
    static constexpr int32_t Wolf = 1002;
    static constexpr int32_t Elder = 2001;
    // No quest sends the veteran to her.
    static constexpr int32_t Sage = 2006;
    // One of ItemData.
    static constexpr int32_t Potion = 401;
    // Where nothing of the interface is in the way of the world.
    static constexpr Vector2 FreeSpot{1200, 300};

    static ZonePlayer& Controller() { return ZonePlayer::Instance(); }
    static int64_t MyId() { return Client::Account().CurrentSelectCharacterID(); }
    static std::string MyName() { return Client::Account().CurrentSelectCharacter()->name.Value(); }
    static ZoneCharacterPC& Hero() { return *Controller().PC(); }
    static std::string PlayingAction() {
        const ActionChart* chart = Hero().BattleControl()->GetCurrentChart();
        return chart ? chart->strActionName : "(none)";
    }

    static Ref<ZoneCharacter> FindByRow(int32_t tableId) {
        return ZoneObjectManager::Instance().FindCharacterByTableId(tableId);
    }

    // Returns once the player can act there.
    void GoToTheCave() {
        constexpr int32_t WayOutOfTheVillage = 4;
        Controller().SendTeleport(eTeleportType::Fixed, WayOutOfTheVillage);
        Me().Await("the way out", [] { return LoadingManager::Instance().isLoading(); }, 5);
        Me().AwaitZone();
        Me().Await("the play", [] { return ZonePlayer::IsExistInstance() && Controller().IsReadyComplited(); });
    }
    void Die() {
        demo::Actor& body = ServerPlayer().Body();
        demo::ChangeHealth(ServerPlayer().CurrentZone(), body, -body.HP, 0, body.zId);
    }

    // A thing that lies so far from the character, for an hour. It is that one's, or with 0 anybody's.
    Ref<ZoneCharacter> LayDown(int32_t dropId, Vector2 offset, int64_t owner = MyId(), int32_t itemId = Potion) {
        DateTime later = servers->game.world.now + TimeSpan::FromHours(1);
        Vector2 place = ServerPlayer().Body().position + offset;
        Drops()[dropId] = {
            .itemId = itemId, .count = 1, .position = place, .ownerCharId = owner, .freedom = later, .end = later};
        Ref<ZoneCharacter> thing;
        auto isSeen = [&] {
            thing = ZoneObjectManager::Instance().FindDropObjectById(dropId);
            return static_cast<bool>(thing);
        };
        Me().Await("the thing", isSeen, 3);
        // Its plate follows.
        Me().Wait(0.5);
        return thing;
    }
    std::map<int32_t, demo::Drop>& Drops() { return ServerPlayer().CurrentZone().drops; }

    // The bag weighs so many percent of what the character can carry.
    static void FillBag(float percent) {
        CharacterStatus& status = Hero().CharacterStatus;
        float limit = InventoryManager::Instance().InventoryItemTotalWeight() * 100 / percent;
        float more = std::floor(limit - status.GetStatValue(eStatType::MaxWeight));
        status.StatTotal.AddStatValueTmp(eStatType::MaxWeight, static_cast<int64_t>(more));
        status.Notify();
    }

    // The server says so, whatever it knows.
    template <Packet T>
    void Tell(const T& packet) {
        servers->game.Notify(packet);
        Me().Wait(0.1);
    }
    // What the server has not answered counts as lost by then.
    void GiveUpReplies() { Me().Wait(SentRequests::LongestReply + 0.2); }
    // After a lost connection, through whatever the player is asked.
    void AwaitReconnection() {
        PressOnUntil([] { return NetworkManager::Instance().IsConnected() && Controller().IsPlayerReady(); });
    }
    // Loses the connection, and is back.
    void Reconnect() {
        servers->game.Disconnect();
        Me().Wait(1);
        AwaitReconnection();
        Me().Wait(1);
    }
    // Someone whom only the client knows appears at that place.
    Ref<ZoneBattleCharacter> Summon(int32_t tableId, Vector3 place, int32_t zid = 90001) {
        SC_SyncEvent event;
        event.actorSyncList = {Appearing(tableId, place, zid)};
        servers->game.Notify(event);
        Me().Wait(0.3);
        return ZoneObjectManager::Instance().FindBattleCharacterByZid(zid);
    }
    static ActorSyncPacket Appearing(int32_t tableId, Vector3 place, int32_t zid) {
        ActorSyncPacket actor{.actionSyncType = eActionSyncType::Appear};
        actor.profilePacket = {._tableId = tableId, .name = "Someone", .level = 1};
        actor.characterPacket = {.zId = zid, .HP = 10, .maxHP = 10, .position = {place, 0}};
        return actor;
    }
};

}
