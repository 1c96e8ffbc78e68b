#include "demo/server/Session.h"

namespace vanta::demo {
namespace {

// A client that sends faster than it is served is cut off. Each frame counts for some bytes more than it has.
constexpr size_t MaxQueuedBytes = 4 * PacketHeader::MAX_FRAME_SIZE;
constexpr size_t BytesPerFrame = 4096;

}

void Session::Flush() {
    if (_outgoing.empty()) return;
    auto kept = std::make_shared<std::string>(std::exchange(_outgoing, {}));
    _connection->Send(*kept, [kept] {});
}

void Session::OnFrame(std::string_view frame) {
    _queuedBytes += BytesPerFrame + frame.size();
    if (_queuedBytes <= MaxQueuedBytes) return _arrivals.Push({.from = this, .frame = std::string(frame)});
    _isClosed = true;
    _connection->Close();
}

void Session::OnTaken(const std::string& frame) {
    _queuedBytes -= BytesPerFrame + frame.size();
}

void Session::Close() {
    Flush();
    _isClosed = true;
    _connection->Close();
}

}
