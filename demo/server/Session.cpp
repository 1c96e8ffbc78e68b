#include "demo/server/Session.h"

namespace vanta::demo {

void Session::SendBytes(std::string bytes) {
    auto kept = std::make_shared<std::string>(std::move(bytes));
    _connection->Send(*kept, [kept] {});
}

void Session::OnFrame(std::string_view frame) {
    std::lock_guard lock(_shared.lock);
    if (_shared.isClosing) return;
    if (_shared.conditions.overhear) _shared.conditions.overhear(frame);
    ePacketId id = PacketHeader::Read(frame).id;
    if (_shared.conditions.hangsUpAt.erase(id) > 0) return Close();
    if (!_shared.conditions.ignored.contains(id)) Handle(id, frame.substr(PacketHeader::HEADER_SIZE));
}

void Session::OnClosed() {
    std::lock_guard lock(_shared.lock);
    _hasEnded = true;
}

}
