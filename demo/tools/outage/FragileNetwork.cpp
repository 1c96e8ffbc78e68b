/*
 * Watches the frames between client and servers, and breaks the connection after a chosen one.
 * Each sent or received frame is held against a counted moment or an awaited packet id, and a
 * match leads to BeginAfter, which cuts at once or leaves the client deaf until OnFrame cuts. What
 * the server has to handle first waits in _delayed until a later frame.
 */
#include "demo/tools/outage/FragileNetwork.h"

#include "client/wire/PacketHeader.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/object/FrameLoop.h"

namespace vanta {

FragileNetwork::FragileNetwork(MemoryNetwork& servers)
    : NetworkTap(servers), _servers(servers), _frames(FrameLoop::At(Phase::Answers).Subscribe([this] { OnFrame(); })) {
    onSent = [this](std::string_view frame) { OnSent(PacketHeader::Read(frame).id); };
    onReceived = [this](std::string_view frame) {
        ePacketId id = PacketHeader::Read(frame).id;
        if (IsMoment() || IsAwaited(id)) BeginAfter(Format("{0} has come", id));
    };
}

void FragileNetwork::CutAt(int moment) {
    _moment = moment;
    _moments = 0;
}

bool FragileNetwork::IsMoment() {
    if (!_moment || HasBegun()) return false;
    // Each call stands for an even moment and the odd one after it: with _moment 5 the third call
    // matches, as 5 / 2 and 6 / 2 - 1 are both 2.
    _moments += 2;
    return *_moment / 2 == _moments / 2 - 1;
}

bool FragileNetwork::IsAwaited(ePacketId id) {
    if (id != _packet) return false;
    _packet = ePacketId::Unknown;
    return true;
}

void FragileNetwork::OnSent(ePacketId id) {
    if (IsMoment()) return BeginAfter(Format("{0} has left", id));
    if (IsMoment() || IsAwaited(id)) _delayed = {Clock::Frame(), Format("{0} has been handled", id)};
}

void FragileNetwork::OnFrame() {
    if (_delayed && Clock::Frame() != _delayed->frame) BeginAfter(std::exchange(_delayed, {})->what);
    if (_servers.isDeaf && Clock::RealTime() >= _deafUntil) Cut();
}

void FragileNetwork::BeginAfter(std::string what) {
    _cause = std::move(what);
    if (!_moment || *_moment % 2 == 0) return Cut();
    _cause += ", deaf first";
    _servers.isDeaf = true;
    _deafUntil = Clock::RealTime() + DeafSeconds;
}

void FragileNetwork::Cut() {
    _servers.Cut();
    _servers.isDeaf = false;
    _hasCut = true;
}

}
