/*
 * Feeds the client made-up packets along with what the servers really send: frames reported by the
 * tap teach the generator, and on runs of the answers phase a few invented frames are injected now
 * and then.
 */
#pragma once

#include "client/wire/PacketHeader.h"
#include "demo/tools/NetworkTap.h"
#include "demo/tools/monkey/Diary.h"
#include "demo/tools/monkey/Nonsense.h"
#include "engine/object/FrameLoop.h"

namespace vanta {

// Between what the servers send it also sends the client nonsense, at random moments. Create it after the servers.
class MadServer {
public:
    MadServer(MemoryNetwork& servers, Random& random, Diary& diary) : _random(random), _diary(diary), _tap(servers) {
        _tap.onReceived = [this](std::string_view frame) { _nonsense.Learn(frame); };
    }

private:
    static constexpr int FramesBetween = 15;

    void Talk() {
        // One run in 15 gets past this, and it then sends one to three frames.
        if (_random.Below(FramesBetween) > 0) return;
        for (int more = 1 + _random.Below(3); more > 0; --more) {
            std::string frame = _nonsense.NextFrame();
            _diary.Note(Format("the server sends {0}", PacketHeader::Read(frame).id));
            _tap.Inject(frame);
        }
    }

    Random& _random;
    Diary& _diary;
    NetworkTap _tap;
    Nonsense _nonsense{_random};
    Subscription _frames = FrameLoop::At(Phase::Answers).Subscribe([this] { Talk(); });
};

}
