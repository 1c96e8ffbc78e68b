/*
 * Checks that a listener which logs and throws neither hears its own entry nor lets the exception
 * reach the caller of Log::Error.
 */
#include <stdexcept>

#include <gtest/gtest.h>

#include "engine/base/Log.h"

using namespace engine;

TEST(Log, IsNotBroughtDownByAListener) {
    int heard = 0;
    Subscription listener = Log::Written().Subscribe([&](const LogEntry&) {
        ++heard;
        // Handing this entry back to the listener would recurse without end.
        Log::Error("no window to show this in");
        throw std::runtime_error("no window");
    });
    EXPECT_NO_THROW(Log::Error("first"));
    Log::Error("second");
    EXPECT_EQ(heard, 2);
}
