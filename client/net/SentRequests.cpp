/*
 * Remembers sent frames until their replies come or they are given up. Add stores them in sending
 * order, and the other methods rely on that: Find and NeedsProof look from the newest, OnReply
 * from the oldest. Time alone removes nothing; GiveUp has to be called for it.
 */
#include "client/net/SentRequests.h"

#include <algorithm>
#include <ranges>
#include <utility>

#include "client/Namespace.h"
#include "client/net/Replies.h"
#include "engine/base/Clock.h"

namespace vanta {

double SentRequests::Request::Waited() const {
    return Clock::RealTime() - time;
}

std::shared_ptr<const SentRequests::Request> SentRequests::Find(std::string_view frame) const {
    ePacketId id = PacketHeader::Read(frame).id;
    if (IsRepeatable(id)) return nullptr;
    // After frames A and B of one id, a repeated A counts as new, because B came last; for a claim
    // the search goes on and finds the first A.
    for (const auto& request : _requests | std::views::reverse) {
        if (request->id != id) continue;
        if (request->frame == frame) return request;
        if (!IsClaim(id)) return nullptr;
    }
    return nullptr;
}

std::shared_ptr<const SentRequests::Request> SentRequests::Add(std::string_view frame, ePacketMark mark) {
    PacketHeader header = PacketHeader::Read(frame);
    if (!IsReplyAwaited(header.id)) return nullptr;
    Request request{header.id, header.throwType, std::string(frame), Clock::RealTime(), mark};
    return _requests.emplace_back(std::make_shared<Request>(std::move(request)));
}

std::optional<SentRequests::Request> SentRequests::OnReply(ePacketId reply, const void* packet) {
    auto answers = [&](const auto& request) { return Answers(reply, packet, request->id, request->Body()); };
    auto answered = std::ranges::find_if(_requests, answers);
    if (answered == _requests.end()) return {};
    // A later request of the same routing has been answered, so these may be given up after 5
    // seconds instead of 60.
    for (auto earlier = _requests.begin(); earlier != answered; ++earlier) {
        if ((*earlier)->throwType == (*answered)->throwType) (*earlier)->isOvertaken = true;
    }
    Request request = std::move(**answered);
    _requests.erase(answered);
    return request;
}

bool SentRequests::GiveUp() {
    if (_requests.empty()) return false;
    return std::erase_if(_requests, [](const auto& request) {
               return request->Waited() > (request->isOvertaken ? LongestReply : LongestStall);
           }) > 0;
}

int SentRequests::LockCount() const {
    return static_cast<int>(std::ranges::count(_requests, ePacketMark::Lock, &Request::mark));
}

// Looks at the newest request to the game server alone: while that has waited no more than 5
// seconds, its reply may still show what became of the earlier ones.
bool SentRequests::NeedsProof() const {
    auto fromLast = _requests | std::views::reverse;
    auto last = std::ranges::find(fromLast, eThrowPacketType::GatewayToGame, &Request::throwType);
    return last != fromLast.end() && (*last)->Waited() > LongestReply;
}

bool SentRequests::Clear() {
    return !std::exchange(_requests, {}).empty();
}

}
