#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "client/core/ContentsBase.h"
#include "client/core/SimpleFSM.h"
#include "client/data/Row.h"
#include "client/features/bosses/BossCountdown.h"
#include "client/net/PacketHandlers.h"
#include "engine/base/DateTime.h"
#include "engine/base/Event.h"

namespace vanta {

class InstanceItem;
struct PunitiveData;
struct SC_PunitiveEndNotify;
struct SC_PunitiveNotify;
struct SC_PunitiveResultNotify;
struct SC_PunitiveStartNotify;
struct SC_PunitiveZoneEnter;
struct ZoneSettingData;

// A subjugation: a fight against a boss at an announced time. Volunteers gather in its zone, behind a door that opens
// when the fight starts. The server tells of each step.
class PunitiveContents : public ContentsBase<PunitiveContents> {
public:
    enum class PunitiveState { None, Start, BattleReady, BattleStart, BattleUpdate, BattleResult, BattleEnd, End };

    static constexpr ContentsType Type = ContentsType::Punitive;
    static const PacketHandlers<PunitiveContents> Handlers;

    // Another step, or another alarm before the fight.
    Event<> OnChanged;

    PunitiveState State() const { return _fsm.State(); }
    // Null without an event.
    Row<PunitiveData> Data() const;
    // Until the fight starts. Below 0 once it has.
    TimeSpan RemainStartTime() const;
    // How near that is, from 0 to 3. -1 if volunteers are not awaited.
    int32_t GetPunitiveAlarmStep() const;
    static constexpr int32_t AlarmSteps = 4;
    // Minutes and seconds until the fight.
    std::string WaitTimeText() const;
    bool IsInPunitiveZone() const;
    // 0 without an event.
    int32_t GetNeedLevel() const;
    // Of the highest level that the character has reached. False without an event.
    bool IsAboveNeedLevel() const;
    // The rare ones first, and then those that the player's class can use.
    static bool Sort_RewardItems(const std::shared_ptr<InstanceItem>& a, const std::shared_ptr<InstanceItem>& b);

    void Request_EnterPunitiveZone() const;

    // A fight is over, until the server tells of it again. What is announced stays so: the server does that only once.
    void OnConnectionLost();
    void OnReconnected();

protected:
    void OnCreate() override;
    void OnReset() override { Reset(); }
    void OnCleanup() override;
    void OnEnterZone() override { LeaveFight(); }

private:
    void Process_SC_PunitiveNotify(const SC_PunitiveNotify& packet);
    void Process_SC_PunitiveZoneEnter(const SC_PunitiveZoneEnter& packet);
    void Process_SC_PunitiveStartNotify(const SC_PunitiveStartNotify& packet);
    void Process_SC_PunitiveResultNotify(const SC_PunitiveResultNotify& packet);
    void Process_SC_PunitiveEndNotify(const SC_PunitiveEndNotify& packet);
    // False if that event is unknown.
    bool Follow(int32_t punitiveId);
    Row<ZoneSettingData> Zone() const;

    void GoTo(PunitiveState state) { _fsm.DoTransition(state, true); }
    void OnState(PunitiveState state);
    void Announce();
    void CountDown();
    void StartBattle();
    void ShowResult();
    void Reset();
    void LeaveFight();

    bool IsAlarmDue(int step) const;
    Routine Alarm();
    Routine AwaitBattle();
    // `alarm` is a number from 1 on; its minutes are in the text.
    void QueueMessage(int systemMessageId, int alarm = 0);
    bool IsAlarmNews(int alarm) const;
    Routine RememberAlarm(int alarm);

    // The way to the fight.
    void GuardWay();
    void OpenWay();
    void CreateDoor();
    void EnableMove(bool enable) const;

    SimpleFSM<PunitiveState> _fsm{PunitiveState::None};
    Subscription _entered;
    int32_t _punitiveTableId = 0;
    // By the server's clock.
    DateTime _startTime = DateTime::Max();
    DateTime _endTime = DateTime::Max();
    DateTime _returnTime = DateTime::Max();
    bool _isVictory = false;
    // The step of a fight that was shown before the connection was lost. The server tells of it again.
    PunitiveState _told = PunitiveState::None;
    // The last alarm that the player has seen; 0 for none.
    int _seenAlarm = 0;
    BossCountdown _countdown;
    // The gate before the fight; 0 until the server has let the player in.
    int32_t _authAreaId = 0;
    bool _isWayClosed = false;
    // The ticket of its effect.
    int64_t _door = 0;
};

}
