/*
 * Runs two idle timers against real time, one towards logout and one towards the battery-saving
 * screen. Init supplies the limits, and OnFrame then either resets the logout timer, where idling
 * does not count, or checks it. The battery timer is looked at only in frames in which the logout
 * is not due. An empty time means that its timer is not running.
 */
#include "client/platform/ShutDownManager.h"

#include "client/core/Client.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/net/NetworkManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/protocol/Account.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "engine/base/Clock.h"
#include "engine/input/Input.h"

namespace vanta {

bool ShutDownManager::Init() {
    // Nothing has been touched at this point, so the call can be repeated until the tables are
    // there.
    if (!DataManager::Instance().IsLoaded()) return false;
    if (!std::exchange(_initialized, true)) {
        // The logout limit is looked up on the first successful call only. Value1 is multiplied by
        // 60, so 30 becomes 1800 seconds; without the row the default of 6000 stays.
        Row<ConstantConfig> limit =
            DataManager::Get<LoaderConstantConfig>().GetConstantCofigData("NonPlayerShutDownTime");
        if (limit) _nonPlayerShutDownTime = limit->Value1 * 60.0;
    }
    // Another account may have signed in.
    SetBatterySavingWaitingTime();
    ResetState();
    return true;
}

void ShutDownManager::SetBatterySavingWaitingTime() {
    // Only a running timer is restarted. An empty one stays empty, so changing the option does not
    // start a wait by itself.
    if (_batterySavingLastInputTime) _batterySavingLastInputTime = Clock::RealTime();
    SaveBattery option = VantaOptions::control.TimeOption;
    if (option == SaveBattery::OFF) {
        _nonPlayerBatterySavingTime = 0;
    } else if (option >= SaveBattery::Option1 && option <= SaveBattery::Option3) {
        // The key's number is one above the option's value, in two digits: a value of 1 reads
        // "SleepingMode_02".
        std::string key = Format("SleepingMode_{0:00}", static_cast<int>(option) + 1);
        _nonPlayerBatterySavingTime = DataManager::Get<LoaderConstantConfig>().Expect(key).Value1 * 60.0;
    }
}

void ShutDownManager::OnBatterySavingEnded() {
    _batterySavingLastInputTime = Clock::RealTime();
}

void ShutDownManager::ResetState() {
    _lastInputTime.reset();
    _tryDisconnect = false;
}

double ShutDownManager::CurrentWaitingTime() const {
    return _lastInputTime ? Clock::RealTime() - *_lastInputTime : 0;
}

void ShutDownManager::ProcessLogOut() {
    NetworkManager::Instance().Send(CS_Logout{eUserLogoutType::TimeOut});
    if (UIManager* ui = UIManager::Existing()) ui->CloseLockUI();
}

void ShutDownManager::OnFrame() {
    if (!CanCheckShutdown()) {
        ResetState();
    } else if (!_tryDisconnect) {
        CheckShutdown();
    }
    Client::Instance().CheckBackgroundByPromotion();
}

bool ShutDownManager::CanCheckShutdown() {
    NetworkManager* network = NetworkManager::Existing();
    GameScenes& scenes = GameScenes::Get();
    if (!network || !network->IsConnected() || scenes.IsInLoadingSequence() || scenes.IsLoading()) return false;
    return scenes.CurrentSceneType() == eCurrentSceneType::Lobby ||
           scenes.CurrentSceneType() == eCurrentSceneType::Zone;
}

void ShutDownManager::CheckShutdown() {
    // After a reset the first check starts the timer here, so time spent loading or disconnected
    // never counts as idle.
    if (!_lastInputTime || Input::Instance().IsAnythingHeld() || GamePlayer::Get().IsActing()) {
        _lastInputTime = Clock::RealTime();
    }
    // Once this is true OnFrame makes no further checks, so the logout is sent once; ResetState
    // arms it again.
    _tryDisconnect = CurrentWaitingTime() > _nonPlayerShutDownTime;
    _tryDisconnect ? ProcessLogOut() : CheckBatterySaving();
}

void ShutDownManager::CheckBatterySaving() {
    GamePlayer& player = GamePlayer::Get();
    bool isLeftToItself = player.IsAutoBattle() && GameScenes::Get().CurrentSceneType() == eCurrentSceneType::Zone &&
                          !Input::Instance().IsAnythingHeld();
    // In a zone the timer restarts in each frame unless automatic battle runs with nothing held,
    // so the wait measures unattended fighting only.
    if (player.IsInZone() && !isLeftToItself) _batterySavingLastInputTime = Clock::RealTime();

    if (!_batterySavingLastInputTime || _nonPlayerBatterySavingTime <= 0) return;
    if (Clock::RealTime() <= *_batterySavingLastInputTime + _nonPlayerBatterySavingTime) return;
    // Emptied so that the screen is not opened again in the next frame. OnBatterySavingEnded, or a
    // frame of attended play in a zone, starts it anew.
    _batterySavingLastInputTime.reset();
    GameHUD::Get().OnMenuButton(eMenuType::BatterySaving);
}

}
