#include "demo/server/Session.h"

namespace vanta::demo {
namespace {

// A client that sends faster than it is served is cut off.
constexpr size_t MaxQueuedBytes = 4 * PacketHeader::MAX_FRAME_SIZE;

}

void Session::Flush() {
    if (_outgoing.empty()) return;
    auto kept = std::make_shared<std::string>(std::exchange(_outgoing, {}));
    _connection->Send(*kept, [kept] {});
}

void Session::OnFrame(std::string_view frame) {
    if (_queuedBytes += frame.size(); _queuedBytes > MaxQueuedBytes) return _connection->Close();
    _arrivals.Push({.from = this, .frame = std::string(frame)});
}

void Session::Close() {
    Flush();
    _isClosed = true;
    _connection->Close();
}

}
