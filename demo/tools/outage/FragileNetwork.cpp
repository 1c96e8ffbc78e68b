#include "demo/tools/outage/FragileNetwork.h"

#include "client/wire/PacketHeader.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/object/FrameLoop.h"

namespace vanta {

FragileNetwork::FragileNetwork(MemoryNetwork& servers, int moment)
    : NetworkTap(servers), _servers(servers), _moment(moment), _frames(FrameLoop::At(Phase::Answers).Subscribe([this] {
          if (_delayed && Clock::Frame() != _delayed->frame) CutAfter(std::exchange(_delayed, {})->what);
      })) {
    onSent = [this](std::string_view frame) { OnSent(PacketHeader::Read(frame).id); };
    onReceived = [this](std::string_view frame) {
        if (IsMoment()) CutAfter(Format("{0} has come", PacketHeader::Read(frame).id));
    };
}

void FragileNetwork::OnSent(ePacketId id) {
    if (IsMoment()) return CutAfter(Format("{0} has left", id));
    if (IsMoment()) _delayed = {Clock::Frame(), Format("{0} has been handled", id)};
}

void FragileNetwork::CutAfter(std::string what) {
    _cut = std::move(what);
    _servers.Cut();
}

}
