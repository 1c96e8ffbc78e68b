// Journeys within the zone and out of it, and returns to life.

#include "client/combat/BattleCharacterControl.h"
#include "client/core/ContentsManager.h"
#include "client/core/Neighbours.h"
#include "client/core/Waiters.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/zone/LoaderTeleportLinkData.h"
#include "client/features/hud/UIDeadInformation.h"
#include "client/features/losses/PKDropContents.h"
#include "client/features/quickslots/QuickslotContents.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/net/NetworkManager.h"
#include "client/player/ZonePlayer.h"
#include "client/startup/scenes/LoadingManager.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/zone/ZoneManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "client/zone/objects/ZonePet.h"
#include "client/zone/streaming/ZoneStreaming.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

// Gives the key of a system message, or nothing for kinds that are carried out without a word. The
// keys are spelled out because they do not all follow the enumerators: RemoveGuild has a key that
// ends in Delete.
std::string_view ReasonOf(eZoneForceChangeType type) {
    switch (type) {
        case eZoneForceChangeType::GuildPlace_TimeOut:
            return "GuildPlace_TimeOut";
        case eZoneForceChangeType::GuildPlace_Upgrade:
            return "GuildPlace_Upgrade";
        case eZoneForceChangeType::GuildPlace_RemoveGuild:
            return "GuildPlace_Delete";
        default:
            return {};
    }
}

}

void ZoneManager::OnReplyLost() {
    // The server does not let the player out, or has skipped the request.
    if (!_hasLeft && _leave.HasEnded() && NetworkManager::Instance().IsConnected())
        SceneLoader::Instance().EndJourney();
    // Uses Existing, as a lost reply may be noticed when there is no player.
    ZonePlayer* player = ZonePlayer::Existing();
    if (!player || !player->resurrection.HasEnded()) return;
    // The old request is cleared before a new one is offered, so this does not fire again for the
    // same wait. Once the player has left the zone it is cleared without a new offer.
    player->resurrection = {};
    if (!_hasLeft) player->OfferResurrection();
}

void ZoneManager::Process_SC_Teleport(const SC_Teleport& packet) {
    if (packet.result != Result::Success) return UIManager::Instance().ShowPacketResultMessage(packet.result);
    Ref<ZoneBattleCharacter> character = ZoneObjectManager::Instance().FindBattleCharacterByZid(packet.character.zId);
    if (!character) return;
    // The walk ends before the character is moved, or it might go on towards its old goal from the
    // new place.
    character->Loco.Stop(character->IsMyPC);
    // Somebody else is seen elsewhere from now on, and that is all.
    if (!character->IsMyPC) return ZoneObjectManager::ReSpawnCharacter(*character, packet.character);
    // BeginMove applies the state in the packet now, while the move itself waits in the queue for
    // loading.
    TeleportZone(BeginMove(*character, packet.character));
    UIManager::Instance().CloseScreenAndWidgetAndPopup();
    ZonePlayer::Instance().Rewards().CleanupQueueAndExecuteNewHUD();
}

void ZoneManager::Process_SC_TeleportFollow(const SC_TeleportFollow& packet) {
    // Success moves nobody yet. It only starts the leaving of this zone.
    if (packet.result == Result::Success) return SendZoneLeave(eZoneChangeType::ZoneMove);
    UIManager::Instance().ShowPacketResultMessage(packet.result);
}

void ZoneManager::Process_SC_ZoneForceChange(const SC_ZoneForceChange& packet) {
    UIManager& ui = UIManager::Instance();
    if (packet.result != Result::Success) return ui.ShowPacketResultMessage(packet.result);
    std::string_view reason = ReasonOf(packet.zoneForceChangeType);
    // The reason is told before the leave is arranged. An empty one shows nothing, and the leave
    // goes ahead all the same.
    if (!reason.empty()) ui.ShowSystemMessageLocalized(reason);
    ReservedSendZoneLeave(packet.zoneChangeType);
}

void ZoneManager::Process_SC_GuildPlaceTeleportInfo(const SC_GuildPlaceTeleportInfo& packet) {
    UIManager& ui = UIManager::Instance();
    ZonePlayer* player = ZonePlayer::Existing();
    switch (packet.result) {
        case Result::Success:
            // Success makes an offer and does not teleport by itself. It takes both a known link
            // and a player; otherwise nothing happens.
            if (Row<TeleportLinkData> link =
                    DataManager::Get<LoaderTeleportLinkData>().GetTeleportLinkData(packet.teleportLinkId);
                link && player) {
                player->OfferTeleport(*link, eTeleportType::Guild);
            }
            return;
        case Result::Place_NotRent:
            return ui.ShowPacketResultMessage(packet.result);
        case Result::Place_NotFoundInfo:
            return ui.ShowSystemMessageLocalized("SystemMessage_GuildTeleportNPC_EnterFail_02");
        case Result::NotGuildJoined:
            return ui.ShowSystemMessageLocalized("SystemMessage_GuildTeleportNPC_EnterFail_01");
        case Result::NotFoundGuild:
            return ui.ShowSystemMessageLocalized("UIPK_NotGuildJoined");
        default:
            return;
    }
}

void ZoneManager::Process_SC_Resurrection(const SC_Resurrection& packet) {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc) return;
    // Whatever the answer is, the request has been answered. Clearing it keeps OnReplyLost from
    // taking it for a lost one.
    ZonePlayer::Instance().resurrection = {};
    if (packet.result != Result::Success) {
        // It may be under way already, if the player has asked twice. In the next zone the character may live.
        if (!_coResurrection.Running() && !_hasLeft) ZonePlayer::Instance().OfferResurrection();
        return;
    }
    UIManager::Instance().CloseUI<UIDeadInformation>();
    UIManager::Instance().ShowHUD(true, true);
    TutorialContents::Instance().RestartTutorial();
    PKDropContents::ReqPKDropItemList();
    // The character takes up its waiting action at once, while coResurrection has yet to load the
    // place.
    if (pc->BattleControl()) pc->BattleControl()->SetActiveActionChart(ActionConstants::CRC_CODE_ACTION_WAIT, true);
    // BeginMove runs before the routine starts, so the character already has the HP of the packet
    // when TeleportSpawn reads it back.
    StartRoutine(_coResurrection, coResurrection(BeginMove(*pc, packet.character)));
}

// Puts battle state, HP and MP on the character at once, since TeleportSpawn takes them from there
// later and not from the packet. The count of deaths at this moment goes along, to show a death
// during loading.
ZoneManager::TeleportInfo ZoneManager::BeginMove(ZoneBattleCharacter& pc, const CharacterPacket& character) const {
    pc.SetBattleState(character.battleState);
    pc.InitHPMP(character);
    return {character, _deaths};
}

void ZoneManager::TeleportZone(TeleportInfo teleport) {
    // An entry stays at the front until its journey is done. A second journey during the first
    // makes the size 2, and the running loop takes it up next. A size of 1 means that no loop is
    // at work on the queue.
    _teleportQueue.push_back(std::move(teleport));
    // The end of the last journey may still be under way. It is left out, as the new one ends in the same way.
    if (_teleportQueue.size() == 1) StartRoutine(_cTeleportZone, TeleportZoneProcess());
}

Routine ZoneManager::TeleportZoneProcess() {
    while (!_teleportQueue.empty()) {
        while (GameScenes::Get().IsInLoadingSequence()) co_await NextFrame();
        // TeleportSpawn gets its own copy of the entry, so journeys pushed while it loads cannot
        // disturb it.
        co_await LoadingManager::Instance().Loading(eLoadingType::MoveInZone, TeleportSpawn(_teleportQueue.front()));
        _teleportQueue.pop_front();
    }
    // From here on the queue is empty, so several journeys in a row share one ending.
    ContentsManager::Instance().MoveArea();
    co_await Waiters::Seconds(0.5f);
    ZonePlayer::Instance().PlayReady();
    // Looked up after the wait, as the character may have gone meanwhile. The pet follows once its
    // owner stands in the new place.
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (Ref<ZonePet> pet = pc ? pc->GetPetInfo() : nullptr) pet->PetSetPostion();
    BeginQuestsIn(1);
}

Routine ZoneManager::TeleportSpawn(TeleportInfo teleport) {
    // The surroundings are loaded before the character is placed there. All that is read from it
    // below is read after this wait.
    co_await ZoneStreaming::Instance().StartStream(teleport.character.position.Position());
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc) co_return;
    // The server may have said more while the place loaded.
    teleport.character.battleState = pc->IsBattleState() ? eBattleState::Battle : eBattleState::Normal;
    // If the packet said 100 and a blow during loading left 60, the character is placed with 60.
    // Using the packet's value would undo the blow on the screen.
    teleport.character.HP = pc->CharacterStatus.HP();
    teleport.character.MP = pc->CharacterStatus.MP();
    // The place was still loading when it was killed there. It may have returned to life elsewhere since.
    if (teleport.deaths != _deaths) {
        // A different count of deaths and a living character mean that this journey is out of
        // date. The place where the character stands now is loaded instead, and it is not moved.
        if (!pc->Dead()) {
            co_await ZoneStreaming::Instance().StartStream(&pc->Object());
            co_return;
        }
        // Still dead, so it is placed at the goal as a dead one.
        teleport.character.HP = 0;
    }
    ZoneObjectManager::ReSpawnCharacter(*pc, teleport.character);
    ZonePlayer::Instance().UpdatePCAreaType(true);
    // The ground around has been loaded anew, so the height at which each character stands is
    // worked out again, not just the player's.
    for (const auto& [zid, character] : ZoneObjectManager::Instance().BattleCharacterDictionary()) {
        character->RecalculateGroundPosition();
    }
    co_await NextFrame();
}

// The hold is a parameter by value and so belongs to the routine. It is given back when the
// routine ends, which is when the teleport is over, or at once if the hold is empty.
Routine ZoneManager::Keep(Switch::Hold hold) {
    while (hold && IsTeleporting()) co_await NextFrame();
}

Routine ZoneManager::coResurrection(TeleportInfo teleport) {
    // Goes straight to TeleportSpawn, without the queue and the LoadingManager of
    // TeleportZoneProcess. The steps below also run if TeleportSpawn has ended early.
    co_await TeleportSpawn(std::move(teleport));
    ZonePlayer::Instance().ShowSpawnEffect(true);
    QuickslotContents::Instance().AutoUse().InvokeAutoUseItemAll();
}

}
