/*
 * Tests what TcpNetwork does with a peer that stops reading, falls silent or can no longer be
 * reached. The peer is a plain socket which the fixture connects to the network's server, so a
 * test can misuse it in ways that a client of the network would not. The options of the network's
 * own socket are read by finding its descriptor in this process. The tests run on real sockets and
 * real time, and they need Linux.
 */
#include <atomic>

#include <linux/filter.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/net/TcpNetwork.h"
#include "tests/engine/net/ConnectionEnds.h"

using namespace engine;

namespace {

// A peer that is no part of the network, connected to one of its ends.
class TcpNetworkTest : public testing::Test {
protected:
    // The server is a member with an initializer, so it already listens when this body runs. The
    // wait at the end guarantees that end.connection is set before a test uses it.
    explicit TcpNetworkTest(std::chrono::seconds longestSilence = std::chrono::seconds(20)) : network(longestSilence) {
        sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(static_cast<uint16_t>(server->Port()))};
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        EXPECT_EQ(connect(peer, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
        EXPECT_TRUE(StepUntil(run, [&] { return accepted.load(); }));
    }
    ~TcpNetworkTest() override { close(peer); }

    // The network's own socket, which it lends nobody.
    int SocketOfEnd() const {
        // The peer's own address is the remote address of the network's socket, so the scan looks
        // for the descriptor whose other side has the peer's port. Descriptors that are not
        // connected sockets fail getpeername and are passed over. The peer itself does not match,
        // since its other side is the server's port.
        sockaddr_in wanted{};
        socklen_t size = sizeof wanted;
        getsockname(peer, reinterpret_cast<sockaddr*>(&wanted), &size);
        for (int descriptor = 0; descriptor < 1000; ++descriptor) {
            sockaddr_in other{};
            size = sizeof other;
            if (getpeername(descriptor, reinterpret_cast<sockaddr*>(&other), &size) != 0) continue;
            if (other.sin_family != AF_INET || other.sin_port != wanted.sin_port) continue;
            return descriptor;
        }
        return -1;
    }
    int OptionOfEnd(int level, int option) const {
        // Stays -1 if the socket is not found or the option cannot be read, which none of the
        // expected values equals.
        int value = -1;
        socklen_t size = sizeof value;
        getsockopt(SocketOfEnd(), level, option, &value, &size);
        return value;
    }

    TcpNetwork network;
    SteppedRun run;
    TestEnd end;
    std::atomic<bool> accepted = false;
    std::unique_ptr<Server> server =
        network.Listen("127.0.0.1", 0, Readable, [this](std::unique_ptr<Connection> connection) {
            end.connection = std::move(connection);
            // Set only after the connection is stored, because the constructor waits for this flag
            // and the tests then use the connection.
            accepted = true;
            return &end;
        });
    const int peer = socket(AF_INET, SOCK_STREAM, 0);
};

class DeadLinkTest : public TcpNetworkTest {
protected:
    static constexpr std::chrono::seconds LongestSilence{4};

    DeadLinkTest() : TcpNetworkTest(LongestSilence) {}

    void SetUp() override {
        // The system sets size to the number of bytes it filled in; fewer than the whole structure
        // means that the later fields are unknown.
        tcp_info info;
        socklen_t size = sizeof info;
        getsockopt(peer, IPPROTO_TCP, TCP_INFO, &info, &size);
        if (size < sizeof info) GTEST_SKIP() << "an emulated system does not tell when anything has last arrived";
    }

    // Nothing reaches the peer any more, so its system acknowledges nothing.
    void Cut() const {
        // A filter of one instruction that keeps 0 bytes of each packet. The packets are dropped
        // before TCP sees them, so the sender gets no acknowledgement.
        sock_filter none = BPF_STMT(BPF_RET | BPF_K, 0);
        sock_fprog filter{1, &none};
        EXPECT_EQ(setsockopt(peer, SOL_SOCKET, SO_ATTACH_FILTER, &filter, sizeof filter), 0);
    }
};

}

TEST_F(TcpNetworkTest, APeerThatReadsNothingIsDroppedBeforeItFillsTheMemory) {
    const std::string frame(1 << 20, 'x');
    int sent = 0;
    std::atomic<int> back = 0;
    while (sent < 1000 && end.connection->Send(frame, [&] { ++back; })) ++sent;
    // Each frame is one mebibyte, so the connection must be given up before 100 of them are
    // waiting.
    EXPECT_LT(sent, 100);
    EXPECT_TRUE(StepUntil(run, [&] { return end.Heard() == "closed "; }));
    // The send that was refused returns its buffer too, hence one more than were accepted.
    EXPECT_EQ(back, sent + 1);
}

// Otherwise a phone that only listens would never learn that its network has gone.
TEST_F(TcpNetworkTest, AQuietPeerIsAskedEveryFiveSecondsWhetherItIsThere) {
    EXPECT_EQ(OptionOfEnd(SOL_SOCKET, SO_KEEPALIVE), 1);
    EXPECT_EQ(OptionOfEnd(IPPROTO_TCP, TCP_KEEPIDLE), 5);
    EXPECT_EQ(OptionOfEnd(IPPROTO_TCP, TCP_KEEPINTVL), 5);
    // In milliseconds, unlike the two above: the fixture's default of 20 seconds.
    EXPECT_EQ(OptionOfEnd(IPPROTO_TCP, TCP_USER_TIMEOUT), 20'000);
}

TEST_F(DeadLinkTest, EndsTheConnectionHoweverMuchIsStillSentAndAQuietOneGoesOn) {
    TestEnd quiet, other;
    auto quietServer = network.Listen("127.0.0.1", 0, Readable, [&](std::unique_ptr<Connection> connection) {
        other.connection = std::move(connection);
        return &other;
    });
    auto client = network.NewClient(Readable, quiet);
    client->Connect("127.0.0.1", quietServer->Port());

    // The system's own limit, which a slow network puts off.
    int none = 0;
    // Zero switches the limit back to the system's default, so the connection can only end in time
    // through the network's own check.
    EXPECT_EQ(setsockopt(SocketOfEnd(), IPPROTO_TCP, TCP_USER_TIMEOUT, &none, sizeof none), 0);
    Cut();
    auto start = std::chrono::steady_clock::now();
    EXPECT_TRUE(StepUntil(run, [&] {
        // Sending in every round keeps unacknowledged bytes under way, and this traffic must not
        // pass for a sign of life. The result is ignored, since sends may fail once the connection
        // has ended.
        end.connection->Send("0005hello");
        return end.Heard() == "closed ";
    }));
    EXPECT_LT(std::chrono::steady_clock::now() - start, LongestSilence + std::chrono::seconds(2));
    // Gives a wrongly ended quiet connection time to report it. By now it has been silent for
    // longer than the dead one was allowed to be.
    std::this_thread::sleep_for(std::chrono::milliseconds(500));
    EXPECT_EQ(quiet.Heard(), "connected ");
}
