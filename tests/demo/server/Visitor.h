/*
 * Lets a test talk to the demo server packet by packet. Frames that arrive are kept in a list
 * until Take removes the oldest of the wanted type, so notices that nobody asked for don't get in
 * the way of a reply. Sending also runs the shared SteppedRun for a moment, which is when the
 * server can answer. Ask joins the two, and SignIn and Names are built on it.
 */
#pragma once

#include <algorithm>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "client/protocol/Lobby.h"
#include "client/protocol/Login.h"
#include "client/wire/DataProtoModel.h"
#include "client/wire/PacketData.h"
#include "demo/server/DemoServer.h"
#include "engine/net/Network.h"
#include "engine/object/ObjectRun.h"

namespace vanta {

// A client that speaks the protocol alone, for tests of the demo server.
class Visitor : public ConnectionListener {
public:
    // The run is kept by reference and must outlive the visitor. Running it here gives the
    // connection time to be made.
    Visitor(SteppedRun& run, int port) : _run(run) {
        _connection = Network::Instance().NewClient(PacketFraming, *this);
        _connection->Connect(demo::DemoServer::Address, port);
        _run.Run(0.1);
    }

    bool IsConnected() const { return _connection->IsConnected(); }
    void Disconnect() { _connection->Close(); }
    void SendBytes(std::string_view bytes) {
        _connection->Send(bytes);
        _run.Run(0.1);
    }
    template <Packet T>
    void Send(const T& packet) {
        PacketData frame;
        frame.Serialize(packet);
        SendBytes(frame.GetBuffers());
    }

    // The oldest one that has come, or nullopt.
    template <Packet T>
    std::optional<T> Take() {
        auto frame = std::ranges::find(_frames, T::Info.packetType,
                                       [](const std::string& bytes) { return PacketHeader::Read(bytes).id; });
        if (frame == _frames.end()) return std::nullopt;
        // Read before the erase, because the view points into the frame.
        auto packet = DataProtoModel::Read<T>(std::string_view(*frame).substr(PacketHeader::HEADER_SIZE));
        _frames.erase(frame);
        return packet;
    }
    // Of all that has come and was not taken, the oldest first.
    std::vector<ePacketId> Waiting() const {
        std::vector<ePacketId> ids;
        for (const std::string& frame : _frames) ids.push_back(PacketHeader::Read(frame).id);
        return ids;
    }
    // Takes the oldest reply of its type, so one left over from before would be returned in place
    // of the new one.
    template <Packet Reply, Packet T>
    Reply Ask(const T& request) {
        Send(request);
        std::optional<Reply> reply = Take<Reply>();
        if (!reply) throw std::runtime_error("the server has not replied");
        return *reply;
    }

    SC_Login SignIn(int64_t playerId) {
        return Ask<SC_Login>(
            CS_OrrinLogin{.platform = eLoginPlatform::AOS, .player_id = playerId, .playerToken = "token"});
    }
    std::vector<std::string> Names(int32_t group) {
        // The group is chosen first, since the characters are asked for without naming one.
        Ask<SC_Select_ServerGroup>(CS_Select_ServerGroup{group});
        std::vector<std::string> names;
        for (const auto& character : Ask<SC_UserInfo>(CS_UserInfo()).characterInfoList) {
            names.push_back(character.charProfile.name);
        }
        return names;
    }

private:
    void OnConnected(bool) override {}
    // Copied, as a view doesn't own its bytes.
    void OnFrame(std::string_view frame) override { _frames.emplace_back(frame); }
    void OnClosed() override {}

    SteppedRun& _run;
    std::vector<std::string> _frames;
    // Declared last and so destroyed first, while the list of frames still exists.
    std::unique_ptr<ClientConnection> _connection;
};

}
