/*
 * Fills a bounded queue of packet records: Start empties it, and Record drops the oldest at
 * 100,000 before adding.
 */
#include "client/tools/previewer/PacketProfiler.h"

namespace vanta {

void PacketProfiler::Start() {
    _queue.clear();
    _startTime = DateTime::Now();
    _isPlaying = true;
}

void PacketProfiler::Record(ePacketId packetId, int32_t size, bool isSend) {
    if (!_isPlaying) return;
    if (_queue.size() == MostRecords) _queue.pop_front();
    _queue.push_back({packetId, DateTime::Now(), isSend, size});
}

}
