/*
 * Checks what an Event does when its listeners change it, destroy it or throw during a call.
 */
#include <stdexcept>
#include <string>

#include <gtest/gtest.h>

#include "engine/base/Event.h"

using namespace engine;

TEST(Event, CallsInOrderOverTheListAsItStood) {
    Event<int> event;
    std::string calls;
    // Declared ahead of the first listener, which captures both by reference and changes them
    // while the event runs.
    Subscription second, late;
    Subscription first = event.Subscribe([&](int value) {
        calls += "a" + std::to_string(value);
        second.Leave();
        late = event.Subscribe([&](int) { calls += "late"; });
    });
    second = event.Subscribe([&](int) { calls += "b"; });
    Subscription third = event.Subscribe([&](int) { calls += "c"; });
    // The second listener is gone before its turn and is skipped; the late one waits for the next
    // call.
    event(1);
    EXPECT_EQ(calls, "a1c");
    first.Leave();
    event(2);
    EXPECT_EQ(calls, "a1cclate");
}

TEST(Event, AListenerMayDestroyTheOwner) {
    auto event = std::make_unique<Event<>>();
    int calls = 0;
    Subscription first = event->Subscribe([&] {
        ++calls;
        // The event dies in the middle of its own call, which must then end without reaching the
        // second listener.
        event.reset();
    });
    Subscription second = event->Subscribe([&] { ++calls; });
    (*event)();
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(second.Active());
}

TEST(Event, AFailureEndsTheCallAndReachesTheCaller) {
    Event<> event;
    int calls = 0;
    event.Add([] { throw std::runtime_error("no"); });
    event.Add([&] { ++calls; });
    EXPECT_THROW(event(), std::runtime_error);
    EXPECT_EQ(calls, 0);
    // CallEach goes on after a failure and runs this handler for it: 10 for the throw plus 1 from
    // the second listener.
    event.CallEach([&] { calls += 10; });
    EXPECT_EQ(calls, 11);
    event.Clear();
    event();
    EXPECT_TRUE(event.Empty());
}
