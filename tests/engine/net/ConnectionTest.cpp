/*
 * Runs one set of connection tests over both TcpNetwork and MemoryNetwork. The fixture opens a
 * server and a client on the network that the parameter makes, and gives each accepted connection
 * a TestEnd of its own in serverEnds. Tests connect, send, and compare the words that both ends
 * have recorded. An end copies onServerFrame when it is accepted, so a test must set that before
 * it calls Connect.
 */
#include <atomic>
#include <stdexcept>
#include <vector>

#include "engine/net/MemoryNetwork.h"
#include "engine/net/TcpNetwork.h"
#include "tests/engine/net/ConnectionEnds.h"

using namespace engine;

namespace {

// A plain function for each network type, so that its address can be the test parameter and each
// test builds a fresh network.
template <class Back>
std::unique_ptr<Network> Make() {
    return std::make_unique<Back>();
}

// What holds whatever lies beneath.
class ConnectionTest : public testing::TestWithParam<std::unique_ptr<Network> (*)()> {
protected:
    ConnectionTest() {
        client = network->NewClient(Readable, clientEnd);
        server = network->Listen("127.0.0.1", 0, Readable, [this](std::unique_ptr<Connection> connection) {
            TestEnd& end = *serverEnds.emplace_back(std::make_unique<TestEnd>());
            end.onFrame = onServerFrame;
            end.connection = std::move(connection);
            // Counted last: a test that waits for the new count then finds the end in serverEnds
            // with its connection in place.
            ++accepted;
            return &end;
        });
    }

    // Answers the server's end.
    TestEnd& Connect() {
        // Waiting for more than the count before the call keeps an earlier connection from passing
        // for the new one.
        size_t before = accepted;
        client->Connect("127.0.0.1", server->Port());
        EXPECT_TRUE(StepUntil(run, [&] { return accepted > before && client->IsConnected(); }));
        return *serverEnds.back();
    }

    // What the end has heard a moment after it has heard as much as it should.
    std::string Heard(TestEnd& end, std::string_view expected) {
        // Waiting for the length alone would miss words that come too often, so 0.2 seconds more
        // are run. If the words never come, the wait gives up and the caller's comparison shows
        // what is missing.
        StepUntil(run, [&] { return end.Heard().size() >= expected.size(); });
        run.Run(0.2);
        return end.Heard();
    }

    // The order matters for destruction: server and client go first, while the ends and the
    // callback that they call still exist, and the network goes last.
    std::unique_ptr<Network> network = GetParam()();
    SteppedRun run;
    TestEnd clientEnd;
    std::vector<std::unique_ptr<TestEnd>> serverEnds;
    std::atomic<size_t> accepted = 0;
    std::function<void(TestEnd&, std::string_view)> onServerFrame;
    std::unique_ptr<ClientConnection> client;
    std::unique_ptr<Server> server;
};

// The frame still has its header, so sent back as it is it forms a valid frame.
void Echo(TestEnd& end, std::string_view frame) {
    end.SendCopy(frame);
}

}

TEST_P(ConnectionTest, TellsWhereItsOtherEndIs) {
    Connect();
    EXPECT_EQ(client->Peer().address, "127.0.0.1");
    EXPECT_EQ(client->Peer().port, server->Port());
}

TEST_P(ConnectionTest, FramesArriveWholeAndInOrderHoweverTheirBytesAreSent) {
    onServerFrame = Echo;
    TestEnd& serverEnd = Connect();
    // Three frames: "hello", an empty one and "abc". The end writes a space after each, so the
    // empty frame shows as the second space in "hello  abc ".
    const std::string frames = "0005hello00000003abc";
    std::string expected;
    // Cuts run from 0 to 20, through headers and bodies alike; at both extremes one of the two
    // parts is empty, and sending it must succeed too.
    for (size_t cut = 0; cut <= frames.size(); ++cut) {
        EXPECT_TRUE(client->Send(std::string_view(frames).substr(0, cut)));
        EXPECT_TRUE(client->Send(std::string_view(frames).substr(cut)));
        expected += "hello  abc ";
    }
    EXPECT_EQ(Heard(serverEnd, expected), expected);
    EXPECT_EQ(Heard(clientEnd, "connected " + expected), "connected " + expected);
}

TEST_P(ConnectionTest, EachAttemptHasOneResultAndEachConnectionOneEnd) {
    // Returning no listener turns the connection away after it was made, which the client hears as
    // "connected closed ".
    auto unkind = network->Listen("127.0.0.1", 0, Readable, [](std::unique_ptr<Connection>) { return nullptr; });
    auto connect = [&](int port) { client->Connect("127.0.0.1", port); };
    // This server is destroyed at the end of the statement, which leaves a port where nobody
    // listens.
    int deadPort = network->Listen("127.0.0.1", 0, Readable, nullptr)->Port();
    struct {
        const char* what;
        std::function<void()> run;
        // What the step adds to the client's words. The steps share one client and build on each
        // other: "closed twice" needs the connection that "let in" has left open.
        std::string heard;
    } steps[] = {
        {"no address", [&] { client->Connect("localhost", server->Port()); }, "failed "},
        {"no port", [&] { connect(70000); }, "failed "},
        {"nobody there", [&] { connect(deadPort); }, "failed "},
        {"turned away", [&] { connect(unkind->Port()); }, "connected closed "},
        {"let in", [&] { Connect(); }, "connected "},
        {"closed twice", [&] { client->Close(), client->Close(); }, "closed "},
        {"closed by the server", [&] { Connect().connection->Close(); }, "connected closed "},
        {"dropped by the server", [&] { Connect().connection.reset(); }, "connected closed "},
        {"connected anew while connected", [&] { Connect(), Connect(); }, "connected closed connected "},
    };
    std::string expected;
    for (auto& step : steps) {
        SCOPED_TRACE(step.what);
        step.run();
        expected += step.heard;
        EXPECT_EQ(Heard(clientEnd, expected), expected);
    }
    client->Close();
    EXPECT_FALSE(client->IsConnected());
    for (auto& end : serverEnds) {
        // An end without a connection has dropped it itself and is left out; the others must have
        // heard of the close exactly once.
        if (end->connection) EXPECT_EQ(Heard(*end, "closed "), "closed ");
    }
}

TEST_P(ConnectionTest, AnAttemptThatIsGivenUpOrReplacedHasItsResultToo) {
    auto count = [&](std::string_view word) {
        std::string heard = clientEnd.Heard();
        int words = 0;
        for (size_t at = heard.find(word); at != heard.npos; at = heard.find(word, at + 1)) ++words;
        return words;
    };
    const int attempts = 40;
    // Even attempts are closed at once, odd ones are replaced by the next, and every third gets a
    // frame to make progress, so attempts are ended at different stages.
    for (int i = 0; i < attempts; ++i) {
        client->Connect("127.0.0.1", server->Port());
        if (i % 2 == 0) client->Close();
        if (i % 3 == 0) run.Step();
    }
    client->Close();
    EXPECT_FALSE(client->IsConnected());
    // Each attempt ends in one word, "failed" or "closed", so the two add up to 40. An attempt
    // that got as far as "connected" must be among the closed.
    EXPECT_TRUE(StepUntil(run, [&] { return count("failed") + count("closed") == attempts; }));
    EXPECT_EQ(count("connected"), count("closed"));
}

TEST_P(ConnectionTest, EveryBufferComesBackOnce) {
    std::atomic<int> back = 0;
    auto send = [&] { return client->Send("0003abc", [&] { ++back; }); };
    // A refused send gives its buffer back as well, and before it returns.
    EXPECT_FALSE(send());
    EXPECT_EQ(back, 1);
    Connect();
    for (int i = 0; i < 500; ++i) EXPECT_TRUE(send());
    client->Close();
    EXPECT_FALSE(send());
    Connect();
    for (int i = 0; i < 500; ++i) EXPECT_TRUE(send());
    // Destroying the client must hand back whatever is still held, without another frame: 1 + 500
    // + 1 + 500 = 1002.
    client.reset();
    EXPECT_EQ(back, 1002);
}

TEST_P(ConnectionTest, WhatWasSentBeforeACloseArrives) {
    onServerFrame = [](TestEnd& end, std::string_view) {
        end.SendCopy("0007goodbye");
        end.connection->Close();
    };
    TestEnd& serverEnd = Connect();
    client->Send("0004quit");
    EXPECT_EQ(Heard(clientEnd, "connected goodbye closed "), "connected goodbye closed ");
    EXPECT_EQ(serverEnd.Heard(), "quit closed ");
}

TEST_P(ConnectionTest, AFaultEndsItsConnectionAlone) {
    onServerFrame = [](TestEnd&, std::string_view frame) {
        if (frame == "0003bad") throw std::runtime_error("a body that cannot be read");
    };
    TestEnd otherEnd;
    auto other = network->NewClient(Readable, otherEnd);
    other->Connect("127.0.0.1", server->Port());
    // Makes sure that the other client's end is the first in serverEnds, where the last check
    // looks for it.
    ASSERT_TRUE(StepUntil(run, [&] { return accepted == 1; }));
    struct {
        std::string_view bytes;
        // In "0002ok-001x" a good frame comes before a header that reads as -1. "4997x" announces
        // 4 + 4997 = 5001 bytes, one above maxFrame. "what" is no number and leaves the length at
        // -1. TestEnd writes "bad" before the callback throws, and the frame behind it must not be
        // heard.
        std::string heard;
    } cases[] = {
        {"0002ok-001x", "ok closed "}, {"4997x", "closed "}, {"what?", "closed "}, {"0003bad0002ok", "bad closed "}};
    for (auto& [bytes, heard] : cases) {
        TestEnd& serverEnd = Connect();
        client->Send(bytes);
        EXPECT_EQ(Heard(serverEnd, heard), heard);
        EXPECT_TRUE(StepUntil(run, [&] { return !client->IsConnected(); }));
    }
    other->Send("0002ok");
    EXPECT_EQ(Heard(*serverEnds.front(), "ok "), "ok ");
}

TEST_P(ConnectionTest, AConnectionMayBeDroppedWhileItCalls) {
    // The end destroys its connection from inside that connection's callback. The second frame,
    // though already sent, must not reach it, nor a "closed".
    onServerFrame = [](TestEnd& end, std::string_view) { end.connection.reset(); };
    TestEnd& serverEnd = Connect();
    client->Send("0001a0001b");
    EXPECT_EQ(Heard(clientEnd, "connected closed "), "connected closed ");
    EXPECT_EQ(serverEnd.Heard(), "a ");
}

// The names go by position, so they must follow the order of the values.
INSTANTIATE_TEST_SUITE_P(, ConnectionTest, testing::Values(&Make<TcpNetwork>, &Make<MemoryNetwork>),
                         [](auto& back) { return back.index == 0 ? "Tcp" : "Memory"; });
