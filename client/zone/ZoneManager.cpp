/*
 * Brings the player into a zone, back into it after a lost connection, and out of it again. A
 * normal entry goes from SendZonePlayReady to Process_SC_ZonePlayReady, a resumed one from
 * Process_SC_Login to Process_SC_ZoneFastLogin. Both run the TakeOver steps first and then
 * BeginPlay, which needs the character those steps prepare. Leaving starts with SendZoneLeave,
 * whose reply is kept in the manager to block further journeys, and OnZoneLeft stops the routines
 * and delayed calls that belong to the zone.
 */
#include "client/zone/ZoneManager.h"

#include "client/core/Client.h"
#include "client/core/ContentsManager.h"
#include "client/core/GameSteps.h"
#include "client/core/Waiters.h"
#include "client/core/text/Localization.h"
#include "client/core/util/ServerTime.h"
#include "client/features/buffs/BuffContents.h"
#include "client/features/chat/ChatManager.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/hud/HUDSet.h"
#include "client/features/hud/UIWidgetDeadScreenMask.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/pvp/PvpHistoryContents.h"
#include "client/features/quests/QuestManager.h"
#include "client/net/NetworkManager.h"
#include "client/net/PacketEntries.h"
#include "client/platform/options/GraphicOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/player/camera/CameraManager.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/UIUtil.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "client/zone/objects/ZonePet.h"
#include "client/zone/streaming/AdditionalStreamingEventData.h"
#include "client/zone/streaming/WeatherManager.h"
#include "client/zone/streaming/ZoneStreaming.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

// The name under which BeginQuestsIn schedules its call and OnZoneLeft cancels it, so both must
// use this one.
constexpr std::string_view QuestsBegin = "quests";

void ShowCanvases(bool show) {
    using enum eUIDrawType;
    UIManager& ui = UIManager::Instance();
    for (eUIDrawType canvas : {Popup, Screen}) ui.HideCanvas(canvas, show);
    // The widget canvas also depends on the camera: at the level Lowest it is given false even
    // when the other canvases are to be shown.
    ui.HideCanvas(Widget, show && GameView::Get().CurrentUILevel() != CameraUILevel::Lowest);
    ShowHUDCanvases(show);
}

// LastPosition is what Process_SC_Login hands to the clean-up when a connection is resumed. The
// player stays in the zone then, so the teleport queue and the running routines are kept, and
// Process_SC_ZoneFastLogin looks at them afterwards.
const ClearZone::Step endJourneys(ClearZone::Journeys, [](eZoneChangeType change) {
    ZoneManager* zone = ZoneManager::Existing();
    if (zone && change != eZoneChangeType::LastPosition) zone->OnZoneLeft();
});

// Only Process_SC_ZoneFastLogin sets resumed. It has checked that the player's character exists,
// which is why the result of FindPC is used here without a check. If the player turns out not to
// be ready, the step goes on as for a normal entry.
const TakeOver::Step readyZone(TakeOver::Zone, [](const MyActorDetailInfoPacket&, Arrival arrival) {
    if (const SC_ZonePlayReadyForFastLogin* state = arrival.resumed) {
        ZonePlayer::FindPC()->Resume(state->skillSlotPacket, state->buffList, state->curHp, state->curMp);
        if (ZonePlayer::Instance().IsPlayerReady()) return BuffContents::Instance().InitPlayerBuff();
        // The connection was lost before play had begun.
    }
    ContentsManager::Instance().ReadyZone();
    GraphicOptions::SetPreset(-1);
});

void KeepAccount() {
    NetworkManager::Instance().Send(CS_CancelLeaveAccount());
    NetworkManager::Instance().AwaitAnswer();
}

}

// Each entry is only a pointer to a method, so the packet that it takes is known from the
// parameter type alone.
const PacketHandlers<ZoneManager> ZoneManager::Handlers = {
    &ZoneManager::Process_SC_Login,
    &ZoneManager::Process_SC_CancelLeaveAccount,
    &ZoneManager::Process_SC_ZonePlayReady,
    &ZoneManager::Process_SC_ZoneFastLogin,
    &ZoneManager::Process_SC_SyncEvent,
    &ZoneManager::Process_SC_UserMove,
    &ZoneManager::Process_SC_SyncFieldObject,
    &ZoneManager::Process_SC_BattleEvent,
    &ZoneManager::Process_SC_BattleCancel,
    &ZoneManager::Process_SC_Teleport,
    &ZoneManager::Process_SC_TeleportFollow,
    &ZoneManager::Process_SC_ZoneForceChange,
    &ZoneManager::Process_SC_GuildPlaceTeleportInfo,
    &ZoneManager::Process_SC_Resurrection,
    &ZoneManager::Process_SC_PickupItem,
    &ZoneManager::Process_SC_DeadInfo,
    &ZoneManager::Process_SC_QuickslotAction,
    &ZoneManager::Process_SC_SkillLevelUp,
    &ZoneManager::Process_SC_StatBonus,
    &ZoneManager::Process_SC_NotifyMessage,
    &ZoneManager::Process_SC_AreaWeatherNotify,
    &ZoneManager::Process_SC_ContentNotify,
    &ZoneManager::Process_SC_ZoneTimeAttackStart,
    &ZoneManager::Process_SC_Cheat,
    &ZoneManager::Process_SC_Cheat_StatValuePer,
    &ZoneManager::Process_SC_Cheat_DropLimit,
    &ZoneManager::Process_SC_Cheat_CraftLimit,
};

// The subscribed function holds this, so ReleaseHandler has to run before the manager goes away.
void ZoneManager::InitHandler() {
    NetworkManager::Instance().BindHandler(*this);
    _lostReplies = NetworkManager::Instance().OnReplyLost.Subscribe([this] { OnReplyLost(); });
}

void ZoneManager::ReleaseHandler() {
    if (NetworkManager* network = NetworkManager::Existing()) network->UnBindHandler(*this);
    _lostReplies = {};
    EndArrival();
}

// RevealUI is what brings back the canvases that ShowUIAfterPlayReady has turned off. If it is cut
// short, they have to be shown here. Running is asked before Stop, since afterwards it could no
// longer tell.
void ZoneManager::EndArrival() {
    if (_coShowUI.Running()) ShowCanvases(true);
    _coShowUI.Stop();
}

void ZoneManager::OnStreamingObjectEvent(AdditionalStreamingEventData& event, bool remove) {
    GuildManager* guild = GuildManager::Existing();
    if (event.eventCondition == SEventCondition::GuildHouseInOut && guild) guild->OnStreamingEvent(event, remove);
}

// Once _hasLeft is set, IsTeleporting holds even though the teleport routine is stopped and its
// queue emptied below. The managers are looked up with a null check, as some may already be gone
// when a zone is cleared.
void ZoneManager::OnZoneLeft() {
    _hasLeft = true;
    EndArrival();
    if (QuestManager* quests = QuestManager::Existing()) quests->Talk().HoldBack();
    if (ZonePlayer* player = ZonePlayer::Existing()) player->SetPlayerReady(false);
    _cTeleportZone.Stop();
    _coResurrection.Stop();
    _coReservedLeave.Stop();
    _teleportQueue.clear();
    CancelCalls(QuestsBegin);
    // An answer may still be awaited, for instance that to CS_ZonePlayReady, and the wait must not
    // outlast the zone.
    if (NetworkManager* network = NetworkManager::Existing()) network->OnAnswered();
}

void ZoneManager::SendZonePlayReady() {
    NetworkManager::Instance().Send(CS_ZonePlayReady());
    NetworkManager::Instance().AwaitAnswer();
}

// Static, so that it also works where there is no zone. The request is then sent all the same, but
// no reply is kept.
void ZoneManager::SendZoneLeave(eZoneChangeType changeType) {
    ZoneManager* zone = Existing();
    // The server may have let the character go to another zone already, and would refuse.
    if (changeType == eZoneChangeType::GotoLobby && zone && zone->_leave.IsAwaited())
        return SceneLoader::Instance().ReturnToLobbyOnArrival();
    // The server takes nothing more from a character that it lets go.
    ZonePlayer* player = ZonePlayer::Existing();
    // Paused before the request goes out. With a zone, the hold passes to KeepUntilArrival;
    // without one, it ends with this method.
    Switch::Hold pause = player ? player->AutoPlay().PauseAutoPlay() : nullptr;
    AwaitedReply reply =
        NetworkManager::Instance().Send(CS_ZoneLeave{changeType, InventoryManager::Instance().GetAllItemIndex()});
    if (reply.IsSent()) SceneLoader::Instance().BeginJourney();
    if (!zone) return;
    // MayDepart looks at _leave for free journeys and at _journey for the others, so setting both
    // blocks either kind. This comes before KeepUntilArrival, which waits for the journey that is
    // set here.
    zone->_journey = zone->_leave = std::move(reply);
    zone->KeepUntilArrival(std::move(pause));
}

void ZoneManager::ReservedSendZoneLeave(eZoneChangeType changeType) {
    StartRoutine(_coReservedLeave, SendZoneLeaveAfterLoading(changeType));
}

// A fast login either resumes the zone or ends in the disconnect popup. The question about an
// account that is being deleted is asked only for another kind of login with the result
// LeaveWaitTime.
void ZoneManager::Process_SC_Login(const SC_Login& packet) {
    if (packet.loginType == eLoginType::FastZoneLogin && packet.result == Result::Success) {
        TroskUtil::SetServerTime(packet.serverTime);
        return Client::Instance().CleanupFromFastZoneLogin(eZoneChangeType::LastPosition);
    }
    if (packet.loginType == eLoginType::FastZoneLogin || packet.result != Result::LeaveWaitTime) {
        return NetworkManager::Instance().ShowDisconnectPopup_ToLogin(packet.result);
    }
    // From here on the player has to answer, not the server, so the wait is ended before the popup
    // opens.
    NetworkManager::Instance().OnAnswered();
    std::string left = UIUtil::GetTimeStringRestore(packet.remainLeaveSeconds);
    // Dismissing the popup does the same as choosing yes. Only no sends CS_CancelLeaveAccount.
    UIManager::Instance().ShowPopup(PopupYesNoParam{.title = "UI_Account_delete_Delay_Title",
                                                    .body = Localization::Format("UI_Account_delete_Delay_Check", left),
                                                    .yes = "UI_Account_delete_Delay_Progress",
                                                    .no = "UI_Account_delete_Delay_Cancel",
                                                    .onYes = SceneLoader::ReturnToLogin,
                                                    .onNo = KeepAccount,
                                                    .onDismissed = SceneLoader::ReturnToLogin});
}

// Even a successful cancellation leads back to the login, not on into the game.
void ZoneManager::Process_SC_CancelLeaveAccount(const SC_CancelLeaveAccount& packet) {
    if (packet.result != Result::Success) return NetworkManager::Instance().ShowDisconnectPopup_ToLogin(packet.result);
    SceneLoader::ReturnToLogin();
}

void ZoneManager::Process_SC_ZonePlayReady(const SC_ZonePlayReady& packet) {
    NetworkManager::Instance().OnAnswered();
    if (packet.result != Result::Success) return NetworkManager::Instance().ShowDisconnectPopup_ToLogin(packet.result);
    // The empty arrival marks a first entry, so readyZone prepares the whole zone. It must be done
    // before the interface is shown and play begins.
    TakeOver::Run(packet.myInfo, {});
    ShowUIAfterPlayReady();
    BeginPlay();
    WeatherManager::Instance().SetWeather(packet.weatherType);
}

void ZoneManager::Process_SC_ZoneFastLogin(const SC_ZonePlayReadyForFastLogin& packet) {
    // A missing character is as final as a refusal, since resuming needs one to put the received
    // state on.
    if (packet.result != Result::Success || !ZonePlayer::FindPC())
        return NetworkManager::Instance().ShowDisconnectPopup_ToLogin(packet.result);
    NetworkManager::Instance().OnAnswered();
    TakeOver::Run(packet.myInfo, {&packet});
    // It was deleted with all other windows when the connection was lost.
    UIWidgetDeadScreenMask::ShowForPC();
    ForEachEntry("ZoneManager.Process_SC_ZoneFastLogin", packet.actorSyncList,
                 [](const ActorSyncPacket& sync) { ZoneObjectManager::Instance().SpawnCharacter(sync, false, false); });
    if (ZoneStreaming* streaming = ZoneStreaming::Existing()) streaming->ApplyShadow();
    UIManager::Instance().ShowHUD(true, true);
    // The lobby has hidden the names, and play may never have begun.
    if (!_coShowUI.Running()) ShowHUDCanvases(true);
    Renew::Run();
    BeginPlay();
    // The server may not know of its last steps, or the answer to a teleport may be lost. One that is under way ends
    // where the server has the character.
    if (_teleportQueue.empty() && !_coResurrection.Running()) ZonePlayer::Instance().ReportPlace();
    // These two calls otherwise come at the end of RevealUI, which a resumed zone does not start.
    QuestManager::Instance().Talk().ShowNextPortrait();
    PvpHistoryContents::Instance().ShowDelayTauntUI();
    ChatManager::Instance().CheckConnectToChat(false);
}

// The common end of a first entry and of a resumed one, so what is done here has to bear being
// repeated in the same zone.
void ZoneManager::BeginPlay() {
    ZonePlayer::Instance().AutoPlay().ClearAutoPlay(false, true, true);
    ZonePlayer::Instance().PlayReady();
    BeginQuestsIn(2);
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    // A character can arrive dead, and then no battle event of this zone announces it.
    if (pc && pc->Dead()) ZonePlayer::Instance().OnMyPCDead({});
    // Those that came during the load have not found their ground.
    for (const Ref<ZonePet>& pet : Scenes::FindAllLive<ZonePet>()) pet->PetSetPostion();
    Ref<ZonePet> pet = pc ? pc->GetPetInfo() : nullptr;
    // A pet whose model has not loaded yet gets no effect from here.
    if (pet && pet->Model()) pet->ShowSpawnEffect();
}

void ZoneManager::BeginQuestsIn(float seconds) {
    CallLater(QuestsBegin, seconds, [] { ZonePlayer::Instance().ReadyPlayerQuest(); });
}

void ZoneManager::ShowUIAfterPlayReady() {
    UIManager::Instance().ShowHUD(true, true);
    ShowCanvases(false);
    StartRoutine(_coShowUI, RevealUI());
}

// With the player ready after 4 seconds, the canvases appear at about 5.5. EndArrival may stop the
// routine at either wait.
Routine ZoneManager::RevealUI() {
    co_await Until([] { return ZonePlayer::Instance().IsReadyComplited(); });
    co_await Waiters::Seconds(1.5f);
    ShowCanvases(true);
    QuestManager::Instance().Talk().ShowNextPortrait();
    PvpHistoryContents::Instance().ShowDelayTauntUI();
}

// Without a loading sequence the loop is skipped and the request goes out at once. OnZoneLeft
// stops the routine if the zone is left while it waits.
Routine ZoneManager::SendZoneLeaveAfterLoading(eZoneChangeType changeType) {
    while (GameScenes::Get().IsInLoadingSequence()) co_await NextFrame();
    if (CameraManager* camera = CameraManager::Existing()) camera->ChangeCamera(camera->CamaraViewType(), true);
    SendZoneLeave(changeType);
}

}
