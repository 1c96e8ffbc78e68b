// Frames through the whole session, there and back over loopback: written, sent, received, decoded and handled in the
// frame loop. Against it stands a bare loop that writes the same bytes to the same echo and reads them again.
#include <array>
#include <string>
#include <thread>

#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/read.hpp>
#include <asio/write.hpp>

#include "client/net/NetworkManager.h"
#include "client/protocol/Movement.h"
#include "engine/net/TcpNetwork.h"
#include "engine/object/ObjectRun.h"
#include "tests/bench/Comparison.h"

using namespace vanta;
using asio::ip::tcp;

namespace {

// So few that some rounds are not disturbed by whatever else the machine does.
constexpr int FramesInRound = 200;

// Gives one client back what it sends, until that closes.
class Echo {
public:
    tcp::endpoint Address() const { return _acceptor.local_endpoint(); }

private:
    void Serve() {
        tcp::socket socket = _acceptor.accept();
        socket.set_option(tcp::no_delay(true));
        std::array<char, 64 << 10> bytes;
        for (std::error_code error; !error;) {
            size_t count = socket.read_some(asio::buffer(bytes), error);
            if (!error) asio::write(socket, asio::buffer(bytes, count), error);
        }
    }

    asio::io_context _context;
    tcp::acceptor _acceptor{_context, {asio::ip::address_v4::loopback(), 0}};
    std::jthread _thread{[this] { Serve(); }};
};

// The packet that a walking player sends most.
CS_UserMove Move() {
    UserMoveInfo step{.destPos = {{125.3f, 8.2f, -340.75f}, 90}, .curPos = {{124.1f, 8.15f, -340.02f}, 88}};
    return {{step}};
}

class WholeSession : public Tracked {
public:
    static const PacketHandlers<WholeSession> Handlers;

    WholeSession() {
        _manager.BindHandler(*this);
        _manager.ConnectServer(_echo.Address().address().to_string(), _echo.Address().port());
        // The first frame waits for the connection.
        _run.Step();
    }

    void Exchange(int count) {
        _due = count;
        for (int i = 0; i < count; ++i) _manager.Send(_move);
        while (_due > 0) _run.Step(0);
    }

private:
    void Count(const CS_UserMove& move) { _due -= static_cast<int>(move.moveInfoList.size()); }

    Echo _echo;
    TcpNetwork _network;
    SteppedRun _run;
    NetworkManager& _manager = NetworkManager::Instance();
    const CS_UserMove _move = Move();
    int _due = 0;
};

const PacketHandlers<WholeSession> WholeSession::Handlers = {&WholeSession::Count};

class BareLoop {
public:
    BareLoop() {
        _socket.connect(_echo.Address());
        _socket.set_option(tcp::no_delay(true));
        PacketData frame;
        frame.Serialize(Move());
        _frameSize = frame.GetBuffers().size();
        for (int i = 0; i < FramesInRound; ++i) _bytes += frame.GetBuffers();
    }

    void Exchange(int count, int framesInWrite) {
        for (int i = 0; i < count; i += framesInWrite) {
            asio::write(_socket, asio::buffer(_bytes, framesInWrite * _frameSize));
        }
        asio::read(_socket, asio::buffer(_bytes, count * _frameSize));
    }

private:
    Echo _echo;
    asio::io_context _context;
    tcp::socket _socket{_context};
    size_t _frameSize;
    std::string _bytes;
};

}

int main() {
    WholeSession session;
    BareLoop bare;
    // So many frames are sent before their echo is waited for.
    auto compare = [&](const char* name, int burst, int framesInWrite) {
        auto ours = [&] {
            for (int i = 0; i < FramesInRound; i += burst) session.Exchange(burst);
        };
        auto theirs = [&] {
            for (int i = 0; i < FramesInRound; i += burst) bare.Exchange(burst, framesInWrite);
        };
        bench::Compare(name, ours, theirs, 300);
    };
    compare("net_one_by_one", 1, 1);
    compare("net_bursts_of_10", 10, 1);
    compare("net_bursts_of_100", 100, 1);
    // The bare loop knows all of a burst beforehand here, and makes one write of it.
    compare("net_bursts_in_one_write", 100, 100);
}
