#include <atomic>

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/net/TcpNetwork.h"
#include "tests/engine/net/ConnectionEnds.h"

using namespace engine;

TEST(TcpNetworkTest, APeerThatReadsNothingIsDroppedBeforeItFillsTheMemory) {
    TcpNetwork network;
    SteppedRun run;
    TestEnd end;
    std::atomic<bool> accepted = false;
    auto server = network.Listen("127.0.0.1", 0, Readable, [&](std::unique_ptr<Connection> connection) {
        end.connection = std::move(connection);
        accepted = true;
        return &end;
    });
    int peer = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(static_cast<uint16_t>(server->Port()))};
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    ASSERT_EQ(connect(peer, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
    ASSERT_TRUE(StepUntil(run, [&] { return accepted.load(); }));

    const std::string frame(1 << 20, 'x');
    int sent = 0;
    std::atomic<int> back = 0;
    while (sent < 1000 && end.connection->Send(frame, [&] { ++back; })) ++sent;
    EXPECT_LT(sent, 100);
    EXPECT_TRUE(StepUntil(run, [&] { return end.Heard() == "closed "; }));
    EXPECT_EQ(back, sent + 1);
    close(peer);
}
