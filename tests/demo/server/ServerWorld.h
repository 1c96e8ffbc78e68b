#pragma once

#include <optional>
#include <string>

#include <gtest/gtest.h>

#include "demo/tools/SteppedServer.h"
#include "engine/net/MemoryNetwork.h"
#include "engine/object/ObjectRun.h"
#include "tests/TestFolder.h"
#include "tests/Warnings.h"

namespace vanta {

// A demo server with its file, on a network in memory. A test fails if it leaves a warning.
class ServerWorld : public testing::Test {
protected:
    ServerWorld() { StartServer(); }
    ~ServerWorld() override { EXPECT_EQ(warnings.Take(), ""); }

    // Again, if it runs already.
    void StartServer() {
        server.reset();
        server.emplace(0, 0, file);
    }
    demo::Player& PlayerOf(int64_t playerId) { return server->world.players.at(playerId); }

    const TestFolder folder;
    const std::string file = folder.path + "/characters";
    Warnings warnings;
    MemoryNetwork network;
    SteppedRun run;
    std::optional<SteppedServer> server;
};

}
