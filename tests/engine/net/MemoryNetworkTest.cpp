/*
 * Pins down the timing and the faults that MemoryNetwork can simulate, and how a Latency is read
 * from text. The server's end sends every frame back, so a request shows up as a word at both
 * ends. Time passes only through the run, so delays of seconds can be checked closely. The words
 * pile up over a test, and each expectation repeats all that was heard before.
 */
#include "engine/base/Clock.h"
#include "engine/base/Strings.h"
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

    // The server listens under an empty address and is still reached by this one.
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
    // The distance must be two frames whether the request is made early or late in its frame.
    for (Phase phase : {Phase::Input, Phase::Answers, Phase::Drawing}) {
        int64_t requestFrame = 0;
        Subscription asking = FrameLoop::At(phase).Subscribe([&] {
            // The phase comes round in every frame, but only the first may ask, or answerFrame
            // would belong to a later request.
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

    // The delay applies to each direction: 2 seconds there and 2 back. Nothing is heard after 3.9
    // seconds, and the answer is there after 4.2.
    network.delay = 2;
    Ask();
    EXPECT_EQ(HeardAfter(3.9), "failed connected ");
    EXPECT_EQ(HeardAfter(0.3), "failed connected ask ");

    Ask();
    // The second request is still on its way, so the cut loses it: neither end hears another
    // "ask".
    network.Cut();
    EXPECT_FALSE(client->IsConnected());
    EXPECT_EQ(HeardAfter(10), "failed connected ask closed ");
    EXPECT_EQ(serverEnd.Heard(), "ask closed ");
}

TEST_F(MemoryNetworkTest, ADeafClientIsStillHeard) {
    Connect();
    run.Run(1);
    // Only what goes to the client is held back. Its request still reaches the server, and the
    // answer follows once the client hears again.
    network.isDeaf = true;
    Ask();
    EXPECT_EQ(HeardAfter(1), "connected ");
    EXPECT_EQ(serverEnd.Heard(), "ask ");
    network.isDeaf = false;
    EXPECT_EQ(HeardAfter(0.1), "connected ask ");

    network.isDeaf = true;
    Ask();
    run.Run(1);
    // An answer still held back at the cut is lost, so the client hears "closed" without a second
    // "ask".
    network.Cut();
    network.isDeaf = false;
    EXPECT_EQ(HeardAfter(1), "connected ask closed ");
    EXPECT_EQ(serverEnd.Heard(), "ask ask closed ");
}

TEST_F(MemoryNetworkTest, JitterAndStallsKeepTheOrder) {
    Connect();
    run.Run(1);
    network.delay = *Latency::Parse("0.3-0.8+7");
    double longestSilence = 0;
    double last = Clock::RealTime();
    std::vector<std::string> asked{"connected"};
    clientEnd.onFrame = [&](TestEnd&, std::string_view) {
        longestSilence = std::max(longestSilence, Clock::RealTime() - last);
        last = Clock::RealTime();
    };
    // The numbers 100 to 998 all have three digits, as the header "0003" says.
    for (int i = 100; i < 999; ++i) {
        asked.push_back(std::to_string(i));
        client->Send("0003" + asked.back());
        // Requests follow each other by 0.3 seconds while delays differ by up to 0.5, so a later
        // frame could overtake an earlier one if order were not kept.
        run.Run(0.3);
    }
    EXPECT_EQ(HeardAfter(10), Join(asked, " ") + " ");
    // More than half of the longest stall shows that stalls do happen. The upper bound is one full
    // stall and the longest delay in both directions: 7 + 2 * 0.8 = 8.6 seconds.
    EXPECT_GT(longestSilence, 3.5);
    EXPECT_LT(longestSilence, 7 + 2 * 0.8);
}

TEST(LatencyTest, IsReadFromWords) {
    auto read = [](std::string_view text) {
        std::optional<Latency> latency = Latency::Parse(text);
        // An empty vector stands for a text that was refused.
        return latency ? std::vector{latency->least, latency->most, latency->longestStall} : std::vector<float>();
    };
    // A single number is both the least and the most.
    EXPECT_EQ(read("0.3"), (std::vector{0.3f, 0.3f, 0.0f}));
    EXPECT_EQ(read("0.3-0.8"), (std::vector{0.3f, 0.8f, 0.0f}));
    EXPECT_EQ(read("0.3-0.8+7"), (std::vector{0.3f, 0.8f, 7.0f}));
    // Among these are a range that runs backwards, a plus sign with no stall behind it, and "nan",
    // which common number parsers accept.
    for (std::string_view wrong : {"", "-0.3", "0.8-0.3", "0.3+", "0.3-0.8-1", "nan", "slow"}) {
        EXPECT_FALSE(Latency::Parse(wrong)) << wrong;
    }
}
