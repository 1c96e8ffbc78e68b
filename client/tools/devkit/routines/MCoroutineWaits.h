#pragma once

#include <functional>
#include <optional>
#include <utility>

#include "client/tools/devkit/routines/MCoroutine.h"
#include "engine/net/HttpRequest.h"

namespace vanta {

template <class Wait>
class MCoroutineDelay : public MCoroutine {
public:
    explicit MCoroutineDelay(float delaySeconds) : _delayTime(delaySeconds) {}

protected:
    Routine Steps() override { co_await Wait(_delayTime); }

private:
    float _delayTime;
};

// By the device's clock, which also runs while the game is halted.
using MCoroutineRealtime = MCoroutineDelay<RealSeconds>;
// By game time.
using MCoroutineTime = MCoroutineDelay<Seconds>;

// Waits for the reply to a request, which it sends when it starts.
class MCoroutineWWW : public MCoroutine {
public:
    explicit MCoroutineWWW(std::function<HttpRequest()> send) : _send(std::move(send)) {}
    // Of the last start.
    const std::optional<HttpRequest>& request() const { return _request; }

protected:
    Routine Steps() override {
        _request = _send();
        co_await *_request;
    }

private:
    std::function<HttpRequest()> _send;
    std::optional<HttpRequest> _request;
};

}
