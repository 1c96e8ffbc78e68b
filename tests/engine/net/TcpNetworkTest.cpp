#include <atomic>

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
    TcpNetworkTest() {
        sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(static_cast<uint16_t>(server->Port()))};
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        EXPECT_EQ(connect(peer, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
        EXPECT_TRUE(StepUntil(run, [&] { return accepted.load(); }));
    }
    ~TcpNetworkTest() override { close(peer); }

    // Of the network's own socket, which it lends nobody.
    int OptionOfEnd(int level, int option) const {
        sockaddr_in wanted{};
        socklen_t size = sizeof wanted;
        getsockname(peer, reinterpret_cast<sockaddr*>(&wanted), &size);
        for (int descriptor = 0; descriptor < 1000; ++descriptor) {
            sockaddr_in other{};
            size = sizeof other;
            if (getpeername(descriptor, reinterpret_cast<sockaddr*>(&other), &size) != 0) continue;
            if (other.sin_family != AF_INET || other.sin_port != wanted.sin_port) continue;
            int value = -1;
            size = sizeof value;
            getsockopt(descriptor, level, option, &value, &size);
            return value;
        }
        return -1;
    }

    TcpNetwork network;
    SteppedRun run;
    TestEnd end;
    std::atomic<bool> accepted = false;
    std::unique_ptr<Server> server =
        network.Listen("127.0.0.1", 0, Readable, [this](std::unique_ptr<Connection> connection) {
            end.connection = std::move(connection);
            accepted = true;
            return &end;
        });
    const int peer = socket(AF_INET, SOCK_STREAM, 0);
};

}

TEST_F(TcpNetworkTest, APeerThatReadsNothingIsDroppedBeforeItFillsTheMemory) {
    const std::string frame(1 << 20, 'x');
    int sent = 0;
    std::atomic<int> back = 0;
    while (sent < 1000 && end.connection->Send(frame, [&] { ++back; })) ++sent;
    EXPECT_LT(sent, 100);
    EXPECT_TRUE(StepUntil(run, [&] { return end.Heard() == "closed "; }));
    EXPECT_EQ(back, sent + 1);
}

// Otherwise a phone that only listens would never learn that its network has gone.
TEST_F(TcpNetworkTest, AQuietPeerIsAskedEveryFiveSecondsWhetherItIsThere) {
    EXPECT_EQ(OptionOfEnd(SOL_SOCKET, SO_KEEPALIVE), 1);
    EXPECT_EQ(OptionOfEnd(IPPROTO_TCP, TCP_KEEPIDLE), 5);
    EXPECT_EQ(OptionOfEnd(IPPROTO_TCP, TCP_KEEPINTVL), 5);
    EXPECT_EQ(OptionOfEnd(IPPROTO_TCP, TCP_USER_TIMEOUT), 20'000);
}
