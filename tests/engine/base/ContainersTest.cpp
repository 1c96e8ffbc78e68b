/*
 * Checks two containers: ArgumentList, which hands out a value only under its exact type, and
 * ConcurrentQueue, which several threads fill while one empties it.
 */
#include <memory>
#include <thread>
#include <vector>

#include <gtest/gtest.h>

#include "engine/base/ArgumentList.h"
#include "engine/base/ConcurrentQueue.h"

using namespace engine;

namespace {
// Both enums have the same names and numbers, so only the type itself can tell them apart.
enum class Trigger { Start, Stop };
enum class OtherTrigger { Start, Stop };
}

TEST(ArgumentList, AnswersTheExactTypeOnly) {
    // The literal is kept as a std::string and is asked for as one below.
    ArgumentList arguments(Trigger::Stop, 7, "text");
    ASSERT_NE(arguments.Get<Trigger>(0), nullptr);
    EXPECT_EQ(*arguments.Get<Trigger>(0), Trigger::Stop);
    EXPECT_EQ(arguments.Get<OtherTrigger>(0), nullptr);
    EXPECT_EQ(arguments.Get<long>(1), nullptr);
    EXPECT_EQ(*arguments.Get<std::string>(2), "text");
    EXPECT_EQ(arguments.Get<int>(3), nullptr);
    // The source is not const, so a constructor template taking anything could win over the copy
    // constructor and wrap the list as one argument. The size would then be 1.
    ArgumentList copy(arguments);
    EXPECT_EQ(copy.Size(), 3u);
}

TEST(ConcurrentQueue, KeepsTheOrderOfEachWriter) {
    constexpr int Writers = 4, Each = 5000;
    ConcurrentQueue<std::unique_ptr<std::pair<int, int>>> queue;
    std::vector<std::thread> writers;
    for (int writer = 0; writer < Writers; ++writer) {
        writers.emplace_back([&queue, writer] {
            for (int i = 0; i < Each; ++i) queue.Push(std::make_unique<std::pair<int, int>>(writer, i));
        });
    }
    int next[Writers] = {};
    int received = 0;
    // Called by the receiving thread alone, so the counters need no lock. Numbers must rise by one
    // within a writer, while writers may mix freely.
    auto receive = [&](auto& value) {
        ++received;
        return value->second == next[value->first]++;
    };
    bool ordered = true;
    while (received < Writers * Each) {
        for (int i = 0; i < 3; ++i) {
            if (auto value = queue.Pop()) ordered &= receive(*value);
        }
        for (auto& value : queue.TakeAll()) ordered &= receive(value);
    }
    for (std::thread& writer : writers) writer.join();
    EXPECT_TRUE(ordered);
    EXPECT_FALSE(queue.Pop());
}
