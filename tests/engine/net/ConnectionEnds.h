#pragma once

#include <charconv>
#include <chrono>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>

#include <gtest/gtest.h>

#include "engine/net/Network.h"
#include "engine/object/ObjectRun.h"

namespace engine {

// Frames that can be read in a test: "0005hello".
inline constexpr size_t LengthDigits = 4;
inline constexpr Framing Readable = {
    .headerSize = LengthDigits,
    .bodyLength = [](std::string_view header) -> int64_t {
        int length = -1;
        std::from_chars(header.data(), header.data() + header.size(), length);
        return length;
    },
    .maxFrame = 5000,
};

// One end of a connection, which records its callbacks.
class TestEnd : public ConnectionListener {
public:
    void OnConnected(bool success) override { Write(success ? "connected" : "failed"); }
    void OnClosed() override { Write("closed"); }
    void OnFrame(std::string_view frame) override {
        Write(frame.substr(LengthDigits));
        if (onFrame) onFrame(*this, frame);
    }

    std::string Heard() {
        std::lock_guard lock(_lock);
        return _heard;
    }

    // Sends bytes that need not outlive the call.
    void SendCopy(std::string_view bytes) {
        auto copy = std::make_shared<std::string>(bytes);
        connection->Send(*copy, [copy] {});
    }

    std::function<void(TestEnd&, std::string_view)> onFrame;

private:
    void Write(std::string_view word) {
        std::lock_guard lock(_lock);
        _heard += word;
        _heard += ' ';
    }

    std::mutex _lock;
    std::string _heard;

public:
    // Declared last, so that its callbacks stop before the other members are destroyed.
    std::unique_ptr<Connection> connection;
};

// Steps frames until the condition holds; sockets need time of the wall clock as well.
template <class Condition>
bool StepUntil(SteppedRun& run, Condition condition) {
    auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!condition()) {
        if (std::chrono::steady_clock::now() > end) return false;
        run.Step();
        std::this_thread::sleep_for(std::chrono::microseconds(100));
    }
    return true;
}

}
