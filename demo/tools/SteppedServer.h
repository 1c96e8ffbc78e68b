#pragma once

#include "demo/server/DemoServer.h"
#include "engine/object/FrameLoop.h"

namespace vanta {

// The demo server in a stepped run. It takes a step in each frame, after the network.
class SteppedServer : public demo::DemoServer {
public:
    using DemoServer::DemoServer;

private:
    Subscription _steps = FrameLoop::At(Phase::Answers).Subscribe([this] { Step(); });
};

}
