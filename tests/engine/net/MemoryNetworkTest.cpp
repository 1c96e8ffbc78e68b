#include "engine/base/Clock.h"
#include "engine/net/MemoryNetwork.h"
#include "engine/object/FrameLoop.h"
#include "tests/engine/net/ConnectionEnds.h"

using namespace engine;

namespace {

class MemoryNetworkTest : public testing::Test {
protected:
    MemoryNetworkTest() {
        serverEnd.onFrame = [](TestEnd& end, std::string_view frame) { end.SendCopy(frame); };
        clientEnd.onFrame = [this](TestEnd&, std::string_view) { answerFrame = Clock::Frame(); };
    }

    void Connect() { client->Connect("10.0.0.1", server->Port()); }
    void Ask() { client->Send("0003ask"); }
    std::string HeardAfter(double seconds) {
        run.Run(seconds);
        return clientEnd.Heard();
    }

    MemoryNetwork network;
    SteppedRun run;
    TestEnd clientEnd;
    TestEnd serverEnd;
    int64_t answerFrame = 0;
    std::unique_ptr<ClientConnection> client = network.NewClient(Readable, clientEnd);
    std::unique_ptr<Server> server = network.Listen("", 7000, Readable, [this](std::unique_ptr<Connection> connection) {
        serverEnd.connection = std::move(connection);
        return &serverEnd;
    });
};

}

TEST_F(MemoryNetworkTest, AnAnswerComesInTheSecondFrameAfterItsRequest) {
    Connect();
    run.Run(1);
    for (Phase phase : {Phase::Input, Phase::Answers, Phase::Drawing}) {
        int64_t requestFrame = 0;
        Subscription asking = FrameLoop::At(phase).Subscribe([&] {
            if (requestFrame != 0) return;
            requestFrame = Clock::Frame();
            Ask();
        });
        run.Run(1);
        EXPECT_EQ(answerFrame - requestFrame, 2) << "asked in phase " << static_cast<int>(phase);
    }
}

TEST_F(MemoryNetworkTest, ATestCanRefuseDelayAndCut) {
    network.refusesConnects = true;
    Connect();
    EXPECT_EQ(HeardAfter(1), "failed ");
    network.refusesConnects = false;
    Connect();
    EXPECT_EQ(HeardAfter(1), "failed connected ");

    network.delay = 2;
    Ask();
    EXPECT_EQ(HeardAfter(3.9), "failed connected ");
    EXPECT_EQ(HeardAfter(0.3), "failed connected ask ");

    Ask();
    network.Cut();
    EXPECT_FALSE(client->IsConnected());
    EXPECT_EQ(HeardAfter(10), "failed connected ask closed ");
    EXPECT_EQ(serverEnd.Heard(), "ask closed ");
}

TEST_F(MemoryNetworkTest, ADeafClientIsStillHeard) {
    Connect();
    run.Run(1);
    network.isDeaf = true;
    Ask();
    EXPECT_EQ(HeardAfter(1), "connected ");
    EXPECT_EQ(serverEnd.Heard(), "ask ");
    network.isDeaf = false;
    EXPECT_EQ(HeardAfter(0.1), "connected ask ");

    network.isDeaf = true;
    Ask();
    run.Run(1);
    network.Cut();
    network.isDeaf = false;
    EXPECT_EQ(HeardAfter(1), "connected ask closed ");
    EXPECT_EQ(serverEnd.Heard(), "ask ask closed ");
}
