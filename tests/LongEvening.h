#pragma once

#include <cstdint>
#include <set>
#include <string>
#include <vector>

#include "client/features/achievements/UIAchievementWindow.h"
#include "client/features/character/UIWidgetStatEquips.h"
#include "client/features/enchant/UIWindowEnchant.h"
#include "client/features/hud/LockUIBatterySaving.h"
#include "client/features/hud/menu/HUDMenu.h"
#include "client/features/inventory/UIWidgetInventory.h"
#include "client/features/options/UIOptionWindow.h"
#include "client/features/party/PartyManager.h"
#include "client/features/pets/PetContents.h"
#include "client/features/pets/UIPetWindow.h"
#include "client/features/quests/QuestManager.h"
#include "client/features/quests/UIQuestWindow.h"
#include "client/features/renewed/UIRenewedWindow.h"
#include "client/features/skills/UIWidgetSkill.h"
#include "client/features/storage/UIWindowStorage.h"
#include "client/net/NetworkManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "demo/server/Characters.h"
#include "demo/server/Goods.h"
#include "demo/server/Health.h"
#include "demo/server/Quests.h"
#include "demo/server/ScriptedPlayers.h"
#include "demo/server/Zone.h"
#include "demo/tools/QuickStart.h"
#include "demo/tools/SampleServers.h"
#include "engine/base/Clock.h"

namespace vanta {

inline size_t CountObjects(const std::vector<Ref<SceneObject>>& objects) {
    size_t count = objects.size();
    for (const Ref<SceneObject>& object : objects) count += CountObjects(object->Children());
    return count;
}

// What a long evening of automatic play consists of, over and over: fights, full bags, potions, quests, deaths,
// journeys, windows, pets and a party that come and go, and a lost connection. A round leaves nothing behind, once all
// pooled characters have been used.
class LongEvening {
public:
    // The veteran stands in the lobby.
    LongEvening(Newcomer& player, SampleServers& servers) : _me(player), _servers(servers) {
        _me.EnterZone();
        for (const ItemPacket& item : OnServer().Hero().items) _belongings.insert(item.serial);
        for (QuickSlotPacket& slot : OnServer().Hero().quickSlots) slot.isAuto = true;
        ReturnToLobby();
    }

    void EnterZone() { _me.EnterZone(); }
    void ReturnToLobby() { _me.ReturnToLobby(); }

    // Half of the fights are in the village's meadow, half in the cave.
    void PlayRound(double secondsOfFights) {
        GatherParty();
        CallPet();
        for (int64_t place : {Meadow, AmongSkeletons}) {
            GoTo(place);
            Supply();
            Hunt(secondsOfFights / 4);
            FillBag();
            Hunt(secondsOfFights / 4);
            Die();
        }
        Supply();
        DoErrand();
        LookIntoWindows();
        ChangeCompany();
        LoseConnection();
    }
    // Without a break, as whoever has gone to bed.
    void HuntInCave(double seconds) {
        if (SceneLoader::Instance().CurrentZoneId() != Cave) GoTo(AmongSkeletons);
        Supply();
        Hunt(seconds);
    }

    int64_t Experience() { return demo::Goods(OnServer()).Amount(eItemType::Exp); }

private:
    // Rows of TeleportLinkData.
    static constexpr int64_t Meadow = 13;
    static constexpr int64_t AmongSkeletons = 18;
    static constexpr int32_t Cave = 3;
    // Slimes at the lake.
    static constexpr int32_t Errand = 102;
    static constexpr int32_t Gold = 1;
    static constexpr int32_t Ring = 301;
    static constexpr int32_t Potion = 401;
    static constexpr int32_t Tonic = 405;
    // It calls a pet.
    static constexpr int32_t PetScroll = 721;
    static constexpr int32_t SnowFox = 12004;
    static constexpr int32_t MoonWolf = 14002;

    demo::Player& OnServer() { return _servers.game.world.players.at(QuickStart::PlayerId); }
    static ZonePlayer& Controller() { return ZonePlayer::Instance(); }
    static bool IsPlaying() {
        return NetworkManager::Instance().IsConnected() && SceneLoader::Instance().IsZone() &&
               !LoadingManager::Instance().isLoading() && Controller().IsReadyComplited() &&
               Controller().IsPlayerReady();
    }

    // They come along on all journeys.
    void GatherParty() {
        for (const auto& [uId, player] : _servers.game.world.players) {
            // The rival is no company, and a party has only so many invitations.
            if (!player.IsScripted() || uId == demo::Garrick) continue;
            const ProfilePacket& other = player.Hero().info.charProfile;
            PartyManager::Instance().Invite(other.charId, other.name, demo::ClassOf(player.Hero()), other.level);
        }
        _me.Await("company", [] { return PartyManager::Instance().GetMyPartyMembers().size() == 5; });
    }

    // In place of the one before.
    void CallPet() {
        int32_t petId = PetContents::CurrentPetID() == MoonWolf ? SnowFox : MoonWolf;
        auto hasCome = [petId] { return PetContents::CurrentPetID() == petId; };
        // The quick slot calls one, too, and may be first. Then the scrolls need a while.
        for (int attempt = 0; attempt < 5 && !hasCome(); ++attempt) {
            PetContents::SaveLastSelectPetSummon(petId);
            _me.Wait(1);
        }
        _me.Await("the pet", hasCome);
    }

    void GoTo(int64_t link) {
        Controller().SendTeleport(eTeleportType::Fixed, link);
        _me.Wait(1);
        _me.Await("the end of the journey", [] { return IsPlaying() && !Controller().IsTeleporting(); });
        _me.Wait(2);
    }

    // As after a visit to the shop: the loot is sold, and there are potions again.
    void Supply() {
        std::vector<int64_t> loot;
        for (const ItemPacket& item : OnServer().Hero().items) {
            if (!_belongings.contains(item.serial)) loot.push_back(item.serial);
        }
        demo::Goods goods(OnServer());
        for (int64_t serial : loot) {
            ItemPacket& item = goods.Find(serial);
            goods.Take(item, item.count);
        }
        for (auto [itemId, count] : {std::pair(Potion, 300), {Tonic, 10}, {PetScroll, 10}}) {
            goods.TakeAny(itemId, CountInBag(itemId));
            goods.Give(itemId, count);
        }
        goods.Give(Gold, 1000);
    }

    int64_t CountInBag(int32_t itemId) {
        int64_t count = 0;
        for (const ItemPacket& item : OnServer().Hero().items) count += item.itemId == itemId ? item.count : 0;
        return count;
    }

    // With what weighs little, so that the hunt goes on.
    void FillBag() {
        demo::Goods goods(OnServer());
        while (static_cast<int32_t>(OnServer().Hero().items.size()) < goods.SlotCount()) goods.Give(Ring);
    }

    void Hunt(double seconds) {
        Controller().AutoPlay().StartAutoBattle();
        for (double end = Clock::GameTime() + seconds; !Clock::HasReached(end);) {
            _me.Wait(5);
            if (!Newcomer::Sees("btn_respawn")) continue;
            Return();
            Controller().AutoPlay().StartAutoBattle();
        }
        Controller().AutoPlay().ClearAutoPlay(true, true, true);
    }

    void Die() {
        demo::Actor& body = OnServer().Body();
        demo::ChangeHealth(OnServer().CurrentZone(), body, -body.HP, 0, body.zId);
        Return();
    }
    void Return() {
        // The store's offer for a full bag may cover the button.
        if (Newcomer::Sees("obj_bmpopupobject")) {
            _me.Hit(Key::Escape);
            _me.Wait(0.5);
        }
        _me.Push("btn_respawn");
        _me.Await("its life", [] { return !HUDMenu::IsPCDead(); });
        _me.Wait(1);
    }

    // The server offers it again each time.
    void DoErrand() {
        GoTo(Meadow);
        OnServer().Hero().quests.quests.Remove(Errand);
        demo::Quests(OnServer()).Give(Errand);
        _me.Wait(0.5);
        QuestManager& quests = QuestManager::Instance();
        quests.RequestQuestAction(Errand, eQuestAction::ReqAccept);
        _me.Wait(0.5);
        quests.SetAutoQuest(quests.FindMyQuest(Errand));
        _me.Wait(30);
        demo::Quests(OnServer()).Fulfil(Errand);
        _me.Wait(0.5);
        quests.CheckAndReqRewardAndComplete(Errand);
        quests.SetAutoQuest(nullptr);
        _me.Wait(3);
        Controller().AutoPlay().ClearAutoPlay(true, true, true);
    }

    void LookIntoWindows() {
        LookInto<UIWidgetInventory>();
        LookInto<UIWidgetSkill>();
        LookInto<UIWidgetStatEquips>();
        LookInto<UIQuestWindow>();
        LookInto<UIAchievementWindow>();
        LookInto<UIRenewedWindow>();
        LookInto<UIWindowEnchant>();
        LookInto<UIWindowStorage>();
        LookInto<UIPetWindow>();
        LookInto<UIOptionWindow>();
        LookInto<LockUIBatterySaving>();
    }
    template <class T>
    void LookInto() {
        UIManager::Instance().ShowUI<T>(nullptr);
        _me.Await("the window", [] { return UIManager::Instance().GetActiveUI<T>().Get() != nullptr; });
        _me.Wait(1.5);
        UIManager::Instance().CloseUI<T>();
        _me.Wait(0.5);
    }

    // Those whom the server plays leave; others come in their place.
    void ChangeCompany() {
        demo::World& world = _servers.game.world;
        for (auto& [uId, player] : world.players) {
            if (player.IsScripted()) world.parties.Forget(player);
        }
        std::erase_if(world.players, [](const auto& entry) { return entry.second.IsScripted(); });
        _me.Wait(3);
    }

    void LoseConnection() {
        _servers.network.Cut();
        _me.Wait(1);
        _me.Await("the connection", [this] {
            if (Newcomer::Sees("btn_yes")) _me.Tap("btn_yes");
            return IsPlaying();
        });
        _me.Wait(2);
    }

    Newcomer& _me;
    SampleServers& _servers;
    std::set<int64_t> _belongings;
};

}
