#pragma once

#include <optional>
#include <string>

#include <gtest/gtest.h>

#include "demo/server/Health.h"
#include "demo/server/Zone.h"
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
    // Monsters of the kind appear beside the player's character, and die by it.
    void Kill(demo::Player& killer, int32_t bodyId, int times = 1) {
        demo::Zone& zone = killer.CurrentZone();
        for (int i = 0; i < times; ++i) {
            Vector2 place = killer.Body().position + Vector2{0, 2};
            demo::Actor& monster = zone.Add(demo::Actor({._tableId = bodyId, .name = "Foe", .level = 1}), place, 0);
            demo::Die(zone, monster, killer.Body().zId);
        }
        run.Run(0.1);
    }

    const TestFolder folder;
    const std::string file = folder.path + "/characters";
    Warnings warnings;
    MemoryNetwork network;
    SteppedRun run;
    std::optional<SteppedServer> server;
};

}
