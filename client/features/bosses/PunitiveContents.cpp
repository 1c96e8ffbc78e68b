/*
 * Runs the announced fight as a state machine, pushed on by the server's notices and by two
 * coroutines. Those notices that name an event pass through Follow and store their times or
 * outcome before GoTo, because the reactions in OnState read these fields. While the fight is
 * awaited, AwaitBattle guards the way and moves Start on to BattleReady, and Alarm queues the
 * warnings. Reset stops the coroutines, opens the way and leads back to None. A lost connection
 * takes an awaited fight back to Start, but resets any other and keeps in _told how far it had
 * come.
 */
#include "client/features/bosses/PunitiveContents.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "client/core/GameSteps.h"
#include "client/core/Neighbours.h"
#include "client/core/item/InstanceItem.h"
#include "client/core/text/Localization.h"
#include "client/core/util/Ground.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/dungeon/LoaderPunitiveData.h"
#include "client/data/loaders/zone/LoaderTeleportData.h"
#include "client/data/loaders/zone/LoaderTeleportLinkData.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/features/bosses/UIBossMessagePopup.h"
#include "client/features/bosses/UIBossResultPopup.h"
#include "client/features/bosses/UIPunitiveCount.h"
#include "client/features/bosses/UIPunitivePopup.h"
#include "client/net/NetworkManager.h"
#include "client/player/PlayerInfo.h"
#include "client/player/ZonePlayer.h"
#include "client/protocol/Punitive.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/zone/ZoneManager.h"
#include "client/zone/objects/ZoneBattleCharacter.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "client/zone/visual/EffectManager.h"

namespace vanta {
namespace {

const ContentsManager::Registered<PunitiveContents> punitiveContents;

// Existing may give null, and then there is nothing to halt.
const HaltZone::Step haltPunitive(HaltZone::Punitive, [] {
    if (PunitiveContents* event = PunitiveContents::Existing()) event->OnConnectionLost();
});
const Renew::Step resumePunitive(Renew::Punitive, [] { PunitiveContents::Instance().OnReconnected(); });

// Rows of the system messages.
constexpr int Announced = 5003;
constexpr int BattleBegins = 5004;
constexpr int BattleIsNear = 5007;

// Step 0 means that no alarm is due yet, so the 4 steps leave alarms 1 to 3.
constexpr int AlarmCount = PunitiveContents::AlarmSteps - 1;
// Before the start, in seconds: who is there by then takes part.
constexpr double CountTime = 10;

// Tuples compare from left to right. The rank is negated to put the highest first, and the usable
// test is inverted because false sorts before true. ItemId settles what is still equal, so the
// order does not depend on how the list came in.
auto RewardOrder(const InstanceItem& item) {
    const ItemData& row = *item.itemData();
    return std::tuple(-static_cast<int>(row.ItemRank), !item.CanUseItem(GamePlayer::Get().CharacterClass()),
                      row.ItemCategory, row.ItemType, row.ItemId);
}

}

const PacketHandlers<PunitiveContents> PunitiveContents::Handlers = {
    &PunitiveContents::Process_SC_PunitiveNotify,      &PunitiveContents::Process_SC_PunitiveZoneEnter,
    &PunitiveContents::Process_SC_PunitiveStartNotify, &PunitiveContents::Process_SC_PunitiveResultNotify,
    &PunitiveContents::Process_SC_PunitiveEndNotify,
};

Row<PunitiveData> PunitiveContents::Data() const {
    return DataManager::Get<LoaderPunitiveData>().GetPunitiveData(_punitiveTableId);
}

TimeSpan PunitiveContents::RemainStartTime() const {
    return _startTime - TroskUtil::ServerTime();
}

// Counts up while the next alarm is due, which relies on each alarm having fewer minutes than the
// one before. With alarms at, say, 10, 5 and 1 minutes and 4 minutes left, the first two are due
// and the third is not, so the step is 2.
int32_t PunitiveContents::GetPunitiveAlarmStep() const {
    if (State() != PunitiveState::Start) return -1;
    int32_t step = 0;
    while (step < AlarmCount && IsAlarmDue(step + 1)) ++step;
    return step;
}

std::string PunitiveContents::WaitTimeText() const {
    // A start that has passed shows as 00:00 and not as a negative time. The minutes are the total
    // and do not roll over into hours: 75 minutes and 5 seconds give 75:05.
    TimeSpan left = std::max(RemainStartTime(), TimeSpan());
    return Format("{0:00}:{1:00}", static_cast<int64_t>(left.TotalMinutes()), left.Seconds());
}

bool PunitiveContents::IsInPunitiveZone() const {
    Row<PunitiveData> data = Data();
    return data && data->PunitiveZone == SceneLoader::Instance().CurrentZoneId();
}

Row<ZoneSettingData> PunitiveContents::Zone() const {
    return DataManager::Get<LoaderZoneSettingData>().GetZoneData(CellOf(Data(), &PunitiveData::PunitiveZone));
}

int32_t PunitiveContents::GetNeedLevel() const {
    return CellOf(Zone(), &ZoneSettingData::EntryLevel);
}

bool PunitiveContents::IsAboveNeedLevel() const {
    // Without the test for a zone, the needed level of 0 would let everyone pass when there is no
    // event. The needed level itself is enough.
    return Zone() && PlayerInfo::Instance().TopLevel >= GetNeedLevel();
}

bool PunitiveContents::Sort_RewardItems(const std::shared_ptr<InstanceItem>& a,
                                        const std::shared_ptr<InstanceItem>& b) {
    return RewardOrder(*a) < RewardOrder(*b);
}

void PunitiveContents::Request_EnterPunitiveZone() const {
    // The answer comes as SC_PunitiveZoneEnter, whose handler stores the gate that GuardWay needs.
    ZoneManager::Instance().Depart(CS_PunitiveZoneEnter{_punitiveTableId});
}

// Start and BattleReady both fall back to Start with the event's id, start time and gate kept, so
// that OnReconnected can count down again. AwaitBattle then closes the way anew and returns to
// BattleReady if the time for it has come.
void PunitiveContents::OnConnectionLost() {
    if (State() != PunitiveState::Start && State() != PunitiveState::BattleReady) {
        PunitiveState told = State();
        Reset();
        // Only after Reset, which clears this field.
        _told = told;
        return;
    }
    // OnReconnected starts both coroutines again, so the old ones must not go on beside them.
    StopAllCoroutines();
    OpenWay();
    _fsm.DoTransition(PunitiveState::Start, false);
    OnChanged();
}

void PunitiveContents::OnReconnected() {
    if (State() == PunitiveState::Start) CountDown();
}

void PunitiveContents::OnCreate() {
    _entered = _fsm.OnState.Subscribe([this](PunitiveState state) { OnState(state); });
}

void PunitiveContents::OnCleanup() {
    Reset();
    ContentsBase::OnCleanup();
}

void PunitiveContents::Process_SC_PunitiveNotify(const SC_PunitiveNotify& packet) {
    // Comes first, since it may reset the event. An old fight that the player has left would
    // otherwise keep the state from being None, and the new event would not be announced.
    LeaveFight();
    if (!Follow(packet.punitiveId)) return;
    _startTime = packet.startTime;
    // A repeated notice during Start only renews the id and the time, without a second
    // announcement.
    if (State() == PunitiveState::None) GoTo(PunitiveState::Start);
}

void PunitiveContents::Process_SC_PunitiveZoneEnter(const SC_PunitiveZoneEnter& packet) {
    if (packet.result != ePacketCommonResult::Success) {
        return UIManager::Instance().ShowPacketResultMessage(packet.result);
    }
    // Opens a gate that may still be closed while its old id is known, as EnableMove works on
    // _authAreaId.
    OpenWay();
    _authAreaId = packet.triggerId;
}

void PunitiveContents::Process_SC_PunitiveStartNotify(const SC_PunitiveStartNotify& packet) {
    if (!Follow(packet.punitiveId)) return;
    _endTime = packet.endTime;
    GoTo(PunitiveState::BattleStart);
}

void PunitiveContents::Process_SC_PunitiveResultNotify(const SC_PunitiveResultNotify& packet) {
    if (!Follow(packet.punitiveId)) return;
    _isVictory = packet.isSuccess;
    _returnTime = packet.returnTime;
    GoTo(PunitiveState::BattleResult);
}

void PunitiveContents::Process_SC_PunitiveEndNotify(const SC_PunitiveEndNotify&) {
    // BattleEnd and End are only passed through: OnState goes on from one to the other and then to
    // Reset, which ends in None.
    GoTo(PunitiveState::BattleEnd);
}

// While the event's zone was loading its start may have passed, and with it all that was known of the event. So each
// notice says anew which one it is.
bool PunitiveContents::Follow(int32_t punitiveId) {
    // An unknown id leaves the event followed so far untouched.
    if (!DataManager::Get<LoaderPunitiveData>().GetPunitiveData(punitiveId)) return false;
    _punitiveTableId = punitiveId;
    return true;
}

void PunitiveContents::OnState(PunitiveState state) {
    OnChanged();
    switch (state) {
        case PunitiveState::Start:
            return Announce();
        case PunitiveState::BattleReady:
            UIManager::Instance().CloseUI<UIPunitivePopup>();
            return UIManager::Instance().ShowUI<UIPunitiveCount>([](UIPunitiveCount& count) { count.ShowTime(); });
        case PunitiveState::BattleStart:
            return StartBattle();
        case PunitiveState::BattleResult:
            return ShowResult();
        case PunitiveState::BattleEnd:
            UIManager::Instance().CloseUI<UIPunitiveMessagePopup>();
            return GoTo(PunitiveState::End);
        case PunitiveState::End:
            return Reset();
        default:
            return;
    }
}

void PunitiveContents::Announce() {
    // What was shown of an earlier fight must not silence the messages of this one.
    _told = PunitiveState::None;
    _seenAlarm = 0;
    QueueMessage(Announced);
    CountDown();
}

void PunitiveContents::CountDown() {
    GetCoroutineFromPool()->Start(AwaitBattle());
    GetCoroutineFromPool()->Start(Alarm());
}

void PunitiveContents::StartBattle() {
    UIManager::Instance().CloseUI<UIPunitiveCount>();
    // Data is not null here, because Follow has found the row before the state could become
    // BattleStart.
    _countdown.Show(_endTime, Data()->PunitiveZone);
    GoTo(PunitiveState::BattleUpdate);
    // The countdown is back on the screen by now; only the message is left out if it was shown
    // before the connection was lost. The exchange makes the memory count once. It is compared
    // with BattleUpdate because BattleStart gives way to that state at once.
    if (std::exchange(_told, PunitiveState::None) == PunitiveState::BattleUpdate) return;
    UIManager::Instance().ShowUI<UIPunitiveMessagePopup>(
        [](UIPunitiveMessagePopup& popup) { popup.UiShow_FromSystemMessageTable(BattleBegins); });
}

void PunitiveContents::ShowResult() {
    UIManager& ui = UIManager::Instance();
    // The banner is shown once, but the time until the return is shown again after a lost
    // connection.
    if (std::exchange(_told, PunitiveState::None) != PunitiveState::BattleResult) {
        ui.ShowUI<UIPunitiveResultPopup>(
            [isVictory = _isVictory](UIPunitiveResultPopup& popup) { popup.UiShow(isVictory); });
    }
    _countdown.Close();
    ui.ShowUI<UIPunitiveMessagePopup>([returnTime = _returnTime](UIPunitiveMessagePopup& popup) {
        popup.UiShow(Localization::Get("UI_Dungeon_TimeOut"), returnTime - TroskUtil::ServerTime(), true);
    });
}

void PunitiveContents::Reset() {
    StopAllCoroutines();
    // Must come before the gate's id is cleared, or the characters would not be freed at the gate
    // where they were held.
    OpenWay();
    _authAreaId = 0;
    _punitiveTableId = 0;
    // With the latest possible time as the start, nothing looks due while no event is known.
    _startTime = _endTime = _returnTime = DateTime::Max();
    _isVictory = false;
    _told = PunitiveState::None;
    _countdown.Close();
    // Ends the chain too: the transition to None below is not made a second time.
    if (State() == PunitiveState::None) return;
    UIManager::Instance().CloseUI<UIPunitivePopup>();
    UIManager::Instance().CloseUI<UIPunitiveCount>();
    GoTo(PunitiveState::None);
}

// Whoever has left during the fight is told no more of it.
void PunitiveContents::LeaveFight() {
    // Relies on the order of the enum, in which all that follows Start is nearer to the fight or
    // past it. An event in Start is kept in any zone, since volunteers may still be on their way.
    if (State() > PunitiveState::Start && !IsInPunitiveZone()) Reset();
}

bool PunitiveContents::IsAlarmDue(int step) const {
    return RemainStartTime().TotalMinutes() <= DataManager::Get<LoaderConstantConfig>().GetPunitiveAlertTimeMin(step);
}

// With alarms at, say, 10, 5 and 1 minutes and 4 minutes left, step 1 is passed over because step
// 2 is due, step 2 is queued at once, and step 3 waits until 1 minute is left.
Routine PunitiveContents::Alarm() {
    for (int step = 1; step <= AlarmCount; ++step) {
        // Whoever hears of the event late begins with the last alarm that is due.
        if (step < AlarmCount && IsAlarmDue(step + 1)) continue;
        co_await Until([this, step] { return IsAlarmDue(step); });
        // The wait can be long, and the fight may be in its last countdown by then.
        if (State() != PunitiveState::Start) co_return;
        QueueMessage(BattleIsNear, step);
        // The alarm step follows from the clock without a change of state, so listeners must be
        // told here.
        OnChanged();
    }
}

// Volunteers who are not there in time take no part.
Routine PunitiveContents::AwaitBattle() {
    while (State() == PunitiveState::Start || State() == PunitiveState::BattleReady) {
        GuardWay();
        if (State() == PunitiveState::Start) {
            double left = RemainStartTime().TotalSeconds();
            // The start has come and the state is still Start, so the player was not behind the
            // closed door in time. In BattleReady the loop runs on until the server's notice
            // changes the state.
            if (left <= 0) co_return GoTo(PunitiveState::End);
            // The door must be closed, which shows that the player was let in and has arrived.
            // Someone who arrives with 4 seconds left still gets here in the same frame in which
            // the door closes.
            if (_isWayClosed && left <= CountTime) GoTo(PunitiveState::BattleReady);
        }
        co_await NextFrame();
    }
    // Reached when the state has moved on, as at the start of the fight. A stopped coroutine does
    // not get here, so Reset and OnConnectionLost open the way themselves.
    OpenWay();
}

// What is shown before it may last until the message is out of date.
void PunitiveContents::QueueMessage(int systemMessageId, int alarm) {
    UIManager::Instance().AddShowQueue<UIPunitiveMessagePopup>(Guarded([=, this] {
        // Tested when the message's turn comes and not when it is queued. The announcement has
        // alarm 0 and needs only the state Start.
        if (State() != PunitiveState::Start || (alarm > 0 && !IsAlarmNews(alarm))) return;
        int minutes = alarm > 0 ? DataManager::Get<LoaderConstantConfig>().GetPunitiveAlertTimeMin(alarm) : 0;
        UIManager::Instance().ShowUI<UIPunitiveMessagePopup>(
            [=](UIPunitiveMessagePopup& popup) { popup.UiShow_FromSystemMessageTable(systemMessageId, minutes); });
        if (alarm > 0) GetCoroutineFromPool()->Start(RememberAlarm(alarm));
    }));
}

// After a lost connection the last one is queued again, for whoever has not seen it.
bool PunitiveContents::IsAlarmNews(int alarm) const {
    return alarm == GetPunitiveAlarmStep() && alarm != _seenAlarm && !NetworkManager::Instance().IsPlayerTold();
}

// The end of the connection may take it from the screen before.
Routine PunitiveContents::RememberAlarm(int alarm) {
    // If the connection is lost within these 2 seconds, this coroutine is stopped and the alarm
    // still counts as unseen.
    co_await Seconds(2);
    _seenAlarm = alarm;
}

// In every frame, since characters may come at any time.
void PunitiveContents::GuardWay() {
    const ZonePlayer* player = ZonePlayer::Existing();
    if (_authAreaId == 0 || !IsInPunitiveZone() || !player || !player->IsPlayerReady()) return OpenWay();
    // The exchange lets only the first frame create the door, while the characters are held anew
    // in each one.
    if (!std::exchange(_isWayClosed, true)) CreateDoor();
    EnableMove(false);
}

void PunitiveContents::OpenWay() {
    // Does nothing if the way is open, so it may be called in every frame and from any path that
    // ends the wait.
    if (!std::exchange(_isWayClosed, false)) return;
    if (EffectManager* effects = EffectManager::Existing()) effects->StopEffect(std::exchange(_door, 0));
    EnableMove(true);
}

void PunitiveContents::CreateDoor() {
    // Not null, since GuardWay has found the player in the event's zone, which needs the row.
    Row<PunitiveData> data = Data();
    Row<TeleportLinkData> link =
        DataManager::Get<LoaderTeleportLinkData>().GetTeleportLinkData(data->DoorTeleportLinkDataID);
    Row<TeleportData> place =
        link ? DataManager::Get<LoaderTeleportData>().GetTeleportData(data->PunitiveZone, link->TeleportKey) : nullptr;
    // Without a place no door is seen, but GuardWay still holds the characters.
    if (!place) return;
    _door = EffectManager::Instance().PlayCE(data->DoorCommonEffectDataID, [place](const Ref<EffectComponent>& door) {
        if (!door) return;
        door->Object().SetPosition(TroskUtil::GetGroundPosition(place->center));
        door->Object().SetRotation(Quaternion::Euler({0, static_cast<float>(place->angle), 0}));
    });
}

void PunitiveContents::EnableMove(bool enable) const {
    for (const auto& [zid, character] : ZoneObjectManager::Instance().BattleCharacterDictionary()) {
        if (character->IsPC()) character->Loco.SetAuth(_authAreaId, enable);
    }
}

}
