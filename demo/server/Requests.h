#pragma once

#include <functional>
#include <initializer_list>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

#include "client/protocol/enums/PacketResult.h"
#include "client/wire/DataProtoModel.h"
#include "client/wire/PacketData.h"
#include "demo/server/World.h"

namespace vanta::demo {

using Result = ePacketCommonResult;

// Thrown by a handler, or by what it calls, to refuse the request: nothing that it has changed in the records remains.
class Refusal : public std::runtime_error {
public:
    explicit Refusal(Result result) : runtime_error(std::string(EnumName(result))), result(result) {}
    // With a reply that holds more than the result.
    template <Packet T>
    Refusal(Result result, T answer) : Refusal(result) {
        answer.result = result;
        PacketData frame;
        frame.Serialize(answer);
        reply = frame.GetBuffers();
    }

    const Result result;
    // Empty without one.
    std::string reply;
};

// Names the reply of a handler that returns none.
template <Packet Reply>
struct RefusedBy {};

// A request that the server handles: where the player has to be for it, and the function. What that returns is the
// reply; one that returns nothing sends what there is to send itself. Whoever is elsewhere, or whose changes cannot be
// saved, gets the reply with a refusal in it instead.
class Request {
public:
    template <Packet Reply, Packet T>
    Request(Stage stage, Reply (*handle)(Player&, const T&)) : Request(T::Info, stage, RefuseWith<Reply>) {
        _handle = [handle](World&, Session& session, std::string_view body) {
            session.Send(handle(*session.player, DataProtoModel::Read<T>(body)));
        };
    }
    template <Packet T>
    Request(Stage stage, void (*handle)(Player&, const T&)) : Request(T::Info, stage, nullptr) {
        SetHandler(handle);
    }
    template <Packet Reply, Packet T>
    Request(Stage stage, void (*handle)(Player&, const T&), RefusedBy<Reply>)
        : Request(T::Info, stage, RefuseWith<Reply>) {
        SetHandler(handle);
    }
    // These are for whoever is connected.
    template <Packet T>
    Request(void (*handle)(World&, Session&, const T&)) : Request(T::Info, std::nullopt, nullptr) {
        SetHandler(handle);
    }
    template <Packet Reply, Packet T>
    Request(void (*handle)(World&, Session&, const T&), RefusedBy<Reply>)
        : Request(T::Info, std::nullopt, RefuseWith<Reply>) {
        SetHandler(handle);
    }

    ePacketId Id() const { return _info.packetType; }
    // Success if the player is where the request is possible.
    Result Check(const Session& session) const;
    // Throws DataError if the body does not decode.
    void Handle(World& world, Session& session, std::string_view body) const { _handle(world, session, body); }
    void Refuse(Session& session, Result result) const {
        _refuse ? _refuse(session, result) : ReleaseScreen(session, _info);
    }

    // If the request has locked the player's screen: releases it by a reply without a body, which counts as a refusal.
    static void ReleaseScreen(Session& session, const PacketInfo& request);

private:
    using Refuser = void (*)(Session&, Result);

    Request(const PacketInfo& info, std::optional<Stage> stage, Refuser refuse)
        : _info(info), _stage(stage), _refuse(refuse) {}

    template <Packet T>
    void SetHandler(void (*handle)(Player&, const T&)) {
        _handle = [handle](World&, Session& session, std::string_view body) {
            handle(*session.player, DataProtoModel::Read<T>(body));
        };
    }

    template <Packet T>
    void SetHandler(void (*handle)(World&, Session&, const T&)) {
        _handle = [handle](World& world, Session& session, std::string_view body) {
            handle(world, session, DataProtoModel::Read<T>(body));
        };
    }

    template <Packet Reply>
    static void RefuseWith(Session& session, Result result) {
        Reply reply;
        if constexpr (requires { reply.result = result; }) reply.result = result;
        session.Send(reply);
    }

    PacketInfo _info;
    std::optional<Stage> _stage;
    std::function<void(World&, Session&, std::string_view body)> _handle;
    Refuser _refuse;
};

// The requests of one subject, at the end of its source:
//
//     const Requests lobbyRequests = {
//         {Stage::Lobby, CreateCharacter},
//         {Stage::Lobby, DeleteCharacter},
//     };
class Requests {
public:
    // Throws std::logic_error if one has a handler already.
    Requests(std::initializer_list<Request> requests) : Requests(eClientSessionType::game, requests) {}
    Requests(eClientSessionType server, std::initializer_list<Request> requests);

    // Null if nothing handles it.
    static const Request* Find(eClientSessionType server, ePacketId id);
};

}
