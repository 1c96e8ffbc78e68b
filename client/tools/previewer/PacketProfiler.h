#pragma once

#include <atomic>
#include <cstddef>
#include <cstdint>
#include <deque>

#include "client/core/Singleton.h"
#include "client/protocol/enums/PacketId.h"
#include "engine/base/DateTime.h"

namespace vanta {

// Records the packets that pass while it plays, for a viewer. One thread at a time uses it.
class PacketProfiler : public Singleton<PacketProfiler> {
public:
    // The newest ones are kept.
    static constexpr size_t MostRecords = 100'000;

    struct PacketRecord {
        ePacketId packetId{};
        // Local.
        DateTime time;
        bool isSend = false;
        int32_t size = 0;
    };

    PacketProfiler() { _exists = true; }
    // Without creating it.
    static bool IsExists() { return _exists; }

    // Anew.
    void Start();
    void Stop() { _isPlaying = false; }
    // Does nothing unless it plays. The size is in bytes.
    void Record(ePacketId packetId, int32_t size, bool isSend);

    const std::deque<PacketRecord>& Queue() const { return _queue; }
    bool IsPlaying() const { return _isPlaying; }
    DateTime StartTime() const { return _startTime; }
    TimeSpan ProgressTime() const { return DateTime::Now() - _startTime; }

private:
    static inline std::atomic<bool> _exists = false;

    std::deque<PacketRecord> _queue;
    bool _isPlaying = false;
    DateTime _startTime;
};

}
