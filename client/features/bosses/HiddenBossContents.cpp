/*
 * Follows the hidden boss through the server's packets and tells the player about it.
 * SetHiddenBossInfo stores the boss, its end and whether the player may enter;
 * OnNotifyHiddenBossState turns the status into an offer, a countdown or the closing messages.
 * These wait in the UI manager's queue, so they check again when their turn comes whether they
 * still apply. _told holds the status already announced, and _returnTime when the player is sent
 * home.
 */
#include "client/features/bosses/HiddenBossContents.h"

#include <algorithm>
#include <utility>

#include "client/core/GameSteps.h"
#include "client/core/text/Localization.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/dungeon/LoaderHiddenBossData.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/features/bosses/UIBossMessagePopup.h"
#include "client/features/bosses/UIBossResultPopup.h"
#include "client/net/NetworkManager.h"
#include "client/player/ZonePlayer.h"
#include "client/protocol/HiddenBoss.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/zone/ZoneManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {
namespace {

using Status = eHiddenBossStatusType;

const ContentsManager::Registered<HiddenBossContents> hiddenBossContents;

// Entering the game and renewing send the same request, and the reply rebuilds the state through
// SetHiddenBossInfo.
const EnterGame::Step askHiddenBoss(EnterGame::HiddenBoss, HiddenBossContents::ReqHiddoenBossInfo);
const Renew::Step renewHiddenBoss(Renew::HiddenBoss, HiddenBossContents::ReqHiddoenBossInfo);
const HaltZone::Step haltHiddenBoss(HaltZone::HiddenBoss, [] {
    if (HiddenBossContents* boss = HiddenBossContents::Existing()) boss->OnConnectionLost();
});

// Before the player learns how long it takes to be sent home.
constexpr TimeSpan Announcements(10 * TimeSpan::TicksPerSecond);

bool IsGone(Status status) {
    return status == Status::Dead || status == Status::Expired;
}

// From the end of the fight until the player is sent home.
TimeSpan TimeAfterwards() {
    return TimeSpan::FromMinutes(DataManager::Get<LoaderConstantConfig>().Expect("HiddenBossExitWaitTime").Value1);
}

void ShowMessage(std::string_view key, TimeSpan time, bool displayRemainTime = false) {
    UIManager::Instance().ShowUI<UIHiddenBossMessagePopup>(
        [=](UIHiddenBossMessagePopup& popup) { popup.UiShow(Localization::Get(key), time, displayRemainTime); });
}

}

const PacketHandlers<HiddenBossContents> HiddenBossContents::Handlers = {
    &HiddenBossContents::SetHiddenBossInfo, &HiddenBossContents::Process_SC_HiddenBossZoneEnter};

double HiddenBossContents::RemainBossExpireTimeSec() const {
    return (_expireTime - TroskUtil::ServerTime()).TotalSeconds();
}

Row<ZoneSettingData> HiddenBossContents::BossZone() const {
    Row<HiddenBossConnectData> spawn = DataManager::Get<LoaderHiddenBossData>().GetHiddenBossConnectData(_hiddenBossId);
    return spawn ? DataManager::Get<LoaderZoneSettingData>().GetZoneData(spawn->zoneId) : nullptr;
}

bool HiddenBossContents::IsAboveNeedLevel() const {
    Row<ZoneSettingData> zone = BossZone();
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    // Also false while the boss's zone or the player's character cannot be found.
    return zone && pc && pc->Level() >= zone->EntryLevel;
}

bool HiddenBossContents::IsInBossZone() {
    Row<ZoneSettingData> zone = SceneLoader::Instance().loadZoneSettingData();
    return zone && zone->ZoneType == eZoneType::HiddenBoss;
}

void HiddenBossContents::ReqHiddoenBossInfo() {
    NetworkManager::Instance().Send(CS_HiddenBossInfo());
}

void HiddenBossContents::ReqEnterHiddenBossZone() {
    ZoneManager::Instance().Depart(CS_HiddenBossZoneEnter());
}

void HiddenBossContents::SetHiddenBossInfo(const SC_HiddenBossInfo& packet) {
    // A failed reply leaves the state as it was.
    if (packet.result != ePacketCommonResult::Success) return;
    _hiddenBossId = packet.hiddenBossId;
    // The remaining seconds become a fixed moment: 90 received at 12:00:00 give 12:01:30 on the
    // server's clock.
    _expireTime = TroskUtil::ServerTime() + TimeSpan::FromSeconds(packet.remainExpireTime);
    _canEnter = packet.enterable;
    // Comes last, because what it calls reads the fields set above.
    OnNotifyHiddenBossState(packet.type);
}

void HiddenBossContents::Process_SC_HiddenBossZoneEnter(const SC_HiddenBossZoneEnter& packet) {
    UIManager::Instance().ShowPacketResultMessage(packet.result);
}

void HiddenBossContents::OnNotifyHiddenBossState(Status status) {
    // A repeated end would queue its messages again. A repeated Spawned goes on, as its end time
    // or the right to enter may differ.
    if (status == _status && IsGone(status)) return;
    if (status == Status::Spawned) {
        _returnTime = {};
    } else if (_status == Status::Spawned) {
        // With a configured wait of 1 minute this is 70 seconds from now. An end that follows None
        // leaves the earlier time alone.
        _returnTime = TroskUtil::ServerTime() + Announcements + TimeAfterwards();
    }
    // After a lost connection, which leaves the status unknown, the server repeats what the player has been told.
    bool isRepeated = status == _told && _status == Status::None;
    // With Dead told and _status None, another Dead keeps _told, while Spawned clears it and is
    // announced.
    if (!isRepeated) _told = Status::None;
    _status = status;
    switch (status) {
        case Status::None:
            return SetOffered(false);
        case Status::Spawned:
            return OnSpawned();
        case Status::Dead:
        case Status::Expired:
            _countdown.Close();
            SetOffered(false);
            return TellEnd();
    }
}

void HiddenBossContents::OnSpawned() {
    // Comes before the check of _canEnter, as whoever is inside sees the time in either case.
    ShowCountdown();
    if (!_canEnter || !BossZone()) return;
    SetOffered(true);
    if (IsInBossZone() || _told == _status) return;
    UIManager::Instance().AddShowQueue<UIHiddenBossMessagePopup>(Guarded([this] {
        // The offer may have been withdrawn while the message waited.
        if (!IsOffered()) return;
        _told = _status;
        ShowMessage("SystemMessage_2051", TimeSpan::FromSeconds(3));
    }));
}

void HiddenBossContents::TellEnd() {
    if (!IsGone(_status) || !IsInBossZone()) return;
    // Outdates the messages still queued by an earlier call, since QueueWhileThere compares this
    // number when their turn comes. Entering the zone meanwhile therefore does not show them
    // twice.
    ++_telling;
    // Whoever has seen the result is told just the time until the return.
    if (_told == _status) return TellReturn();
    bool isKilled = _status == Status::Dead;
    QueueWhileThere<UIHiddenBossMessagePopup>([isKilled] {
        ShowMessage(isKilled ? "SystemMessage_HiddenBoss_KillSuccess" : "SystemMessage_HiddenBoss_KillFail",
                    TimeSpan::FromSeconds(1));
    });
    QueueWhileThere<UIHiddenBossResultPopup>([this, isKilled] {
        // Set with the result, not with the message before it, so that a sequence cut short
        // earlier is told again in full.
        _told = _status;
        UIManager::Instance().ShowUI<UIHiddenBossResultPopup>(
            [isKilled](UIHiddenBossResultPopup& popup) { popup.UiShow(isKilled); });
        TellReturn();
    });
}

void HiddenBossContents::TellReturn() {
    QueueWhileThere<UIHiddenBossMessagePopup>([this] {
        // Worked out when shown. With a wait of 60 seconds, 65 left are shown as 60 and 40 as 40;
        // once the time has passed, nothing appears.
        TimeSpan left = std::min(_returnTime - TroskUtil::ServerTime(), TimeAfterwards());
        if (left >= TimeSpan()) ShowMessage("SystemMessage_HiddenBoss_ReturnToBase", left, true);
    });
}

// Whoever has left, or has lost the connection, does not see it any more.
template <class T>
void HiddenBossContents::QueueWhileThere(std::function<void()> show) {
    UIManager::Instance().AddShowQueue<T>(Guarded([this, telling = _telling, show = std::move(show)] {
        if (IsInBossZone() && IsGone(_status) && telling == _telling) show();
    }));
}

// Also for those who come back after a lost connection.
void HiddenBossContents::ShowCountdown() {
    if (_status != Status::Spawned || !IsInBossZone() || RemainBossExpireTimeSec() <= 0) return;
    // The zone needs no check for null here, since IsInBossZone has just found it.
    _countdown.Show(_expireTime, SceneLoader::Instance().loadZoneSettingData()->Id);
}

void HiddenBossContents::SetOffered(bool isOffered) {
    _isOffered = isOffered;
    OnChanged();
}

void HiddenBossContents::OnReset() {
    // Unlike Reset alone, this also forgets what was told, so the next spawn or end is announced
    // anew.
    Reset();
    _told = Status::None;
    _returnTime = {};
}

void HiddenBossContents::OnEnterZone() {
    // The status may be known before the zone is entered, so both are tried; they return at once
    // if they do not apply.
    ShowCountdown();
    TellEnd();
}

void HiddenBossContents::Reset() {
    // _told and _returnTime stay, because recognising a repeated status after None depends on
    // them.
    _status = Status::None;
    _countdown.Close();
    SetOffered(false);
}

}
