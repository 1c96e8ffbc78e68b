#pragma once

#include <cstdint>
#include <functional>

#include "client/core/ContentsBase.h"
#include "client/data/Row.h"
#include "client/features/bosses/BossCountdown.h"
#include "client/net/PacketHandlers.h"
#include "client/protocol/enums/Dungeon.h"
#include "engine/base/DateTime.h"
#include "engine/base/Event.h"

namespace vanta {

struct SC_HiddenBossInfo;
struct SC_HiddenBossZoneEnter;
struct ZoneSettingData;

// A boss that appears for a while in a zone of its own. The server says when it does, who may go there, and when it is
// gone.
class HiddenBossContents : public ContentsBase<HiddenBossContents> {
public:
    static constexpr ContentsType Type = ContentsType::HiddenBoss;
    static const PacketHandlers<HiddenBossContents> Handlers;

    // The player may go there now, or no longer.
    Event<> OnChanged;

    // A row of HiddenBossData; 0 until the server has told of one.
    int32_t HiddenBossId() const { return _hiddenBossId; }
    // Below 0 once its time is over.
    double RemainBossExpireTimeSec() const;
    bool IsOffered() const { return _isOffered && RemainBossExpireTimeSec() > 0; }
    // Null if the boss, or its place, is unknown.
    Row<ZoneSettingData> BossZone() const;
    // Of the character's present level.
    bool IsAboveNeedLevel() const;
    static bool IsInBossZone();

    static void ReqHiddoenBossInfo();
    static void ReqEnterHiddenBossZone();

    // The server tells of it again when the player is back.
    void OnConnectionLost() { Reset(); }

protected:
    // The next character may be too weak for it.
    void OnReset() override;
    void OnEnterZone() override;
    // What still waits would be shown on the way.
    void OnExitZone() override { ++_telling; }

private:
    void SetHiddenBossInfo(const SC_HiddenBossInfo& packet);
    // On success the journey begins by itself.
    void Process_SC_HiddenBossZoneEnter(const SC_HiddenBossZoneEnter& packet);
    void OnNotifyHiddenBossState(eHiddenBossStatusType status);
    void OnSpawned();
    // To those who are there, also if they come later.
    void TellEnd();
    void TellReturn();
    template <class T>
    void QueueWhileThere(std::function<void()> show);
    void ShowCountdown();
    void SetOffered(bool isOffered);
    void Reset();

    int32_t _hiddenBossId = 0;
    DateTime _expireTime;
    eHiddenBossStatusType _status = eHiddenBossStatusType::None;
    // What the player has been told of it. The server says it again after a lost connection.
    eHiddenBossStatusType _told = eHiddenBossStatusType::None;
    // Raised to drop the messages that are still queued.
    int _telling = 0;
    // When the player is sent home, by the server's clock; long ago if that is unknown.
    DateTime _returnTime;
    // Whether this character may go there.
    bool _canEnter = false;
    bool _isOffered = false;
    BossCountdown _countdown;
};

}
