#include "demo/server/Session.h"

namespace vanta::demo {

void Session::Flush() {
    if (_outgoing.empty()) return;
    auto kept = std::make_shared<std::string>(std::exchange(_outgoing, {}));
    _connection->Send(*kept, [kept] {});
}

void Session::Close() {
    Flush();
    _isClosed = true;
    _connection->Close();
}

}
