/*
 * Keeps one process-wide table of request handlers, keyed by server type and packet id. Requests
 * objects fill it as they are constructed, and Find looks entries up. A found Request can then
 * check the player's stage before it is handled or refused.
 */
#include "demo/server/Requests.h"

#include <map>
#include <stdexcept>

#include "engine/base/Format.h"

namespace vanta::demo {
namespace {

using RequestKey = std::pair<eClientSessionType, ePacketId>;

std::map<RequestKey, Request>& AllRequests() {
    // Built on first use, so Requests objects in other sources can register during static
    // initialization in whatever order they run.
    static std::map<RequestKey, Request> all;
    return all;
}

// The sign-in has an id for each platform.
bool IsPlatformSignIn(ePacketId id) {
    return id == ePacketId::CS_OrrinLogin_IOS || id == ePacketId::CS_OrrinLogin_AOS ||
           id == ePacketId::CS_OrrinLogin_Windows;
}

}

Result Request::Check(const Session& session) const {
    if (!_stage || (session.player && session.player->IsAt(*_stage))) return Result::Success;
    if (!session.player || !session.player->IsAt(Stage::SignedIn)) return Result::InvalidUserState;
    // A signed-in player with groupId 0 gets this even for a Zone request; with groupId 3 the same
    // request gives NotFoundAcotrInZone.
    if (session.player->place.groupId == 0) return Result::NotFoundServerGroup;
    return *_stage == Stage::Zone ? Result::NotFoundAcotrInZone : Result::InvalidUserState;
}

void Request::ReleaseScreen(Session& session, const PacketInfo& request) {
    if (request.mark != ePacketMark::Lock) return;
    // Its reply has the next id.
    auto reply = static_cast<ePacketId>(static_cast<int>(request.packetType) + 1);
    auto header = PacketHeader{PacketHeader::HEADER_SIZE, reply, eThrowPacketType::GameToGateway}.Bytes();
    session.SendBytes({header.data(), header.size()});
}

Requests::Requests(eClientSessionType server, std::initializer_list<Request> requests) {
    for (const Request& request : requests) {
        // emplace never overwrites, so a duplicate key yields false and reaches the throw.
        if (AllRequests().emplace(RequestKey(server, request.Id()), request).second) continue;
        throw std::logic_error(Format("{0} has two handlers", request.Id()));
    }
}

const Request* Requests::Find(eClientSessionType server, ePacketId id) {
    // Platform sign-ins share the handler registered under CS_OrrinLogin.
    auto found = AllRequests().find({server, IsPlatformSignIn(id) ? ePacketId::CS_OrrinLogin : id});
    return found == AllRequests().end() ? nullptr : &found->second;
}

}
