/*
 * Checks that OrderedMap walks its entries in the order of adding, refuses duplicate and missing
 * keys as promised, and survives being changed or even destroyed while in use. Small tests pin
 * single rules, one bounds the time taken by awkward keys, and the last compares thousands of
 * random changes with a plain list.
 */
#include <ctime>
#include <map>
#include <random>

#include <gtest/gtest.h>

#include "engine/base/OrderedMap.h"

using namespace engine;

namespace {

// Joins the keys in walking order with a space after each, hence the space at the end of the
// expected texts.
template <class Map>
std::string Keys(const Map& map) {
    std::string keys;
    for (auto& [key, value] : map) keys += key + " ";
    return keys;
}

}

TEST(OrderedMap, KeepsTheOrderOfAdding) {
    OrderedMap<std::string, int> map{{"c", 1}, {"a", 2}, {"b", 3}};
    // Setting a present key changes the value and keeps its place. GetOrAdd starts a missing one
    // at zero, so d becomes 5.
    map.Set("a", 20);
    map.GetOrAdd("d") += 5;
    EXPECT_EQ(Keys(map), "c a b d ");
    EXPECT_EQ(map.At("a"), 20);
    EXPECT_EQ(map.At("d"), 5);

    EXPECT_TRUE(map.Remove("c"));
    EXPECT_FALSE(map.Remove("c"));
    // A key that was removed and added again goes to the end, not to its old place.
    map.Add("c", 6);
    EXPECT_EQ(Keys(map), "a b d c ");

    OrderedMap<std::string, int> copy = map;
    EXPECT_EQ(copy, map);
    copy.Clear();
    EXPECT_EQ(Keys(copy), "");
    EXPECT_EQ(map.Size(), 4u);
}

TEST(OrderedMap, RefusesWhatIsThereAndWhatIsNot) {
    OrderedMap<int, int> map{{7, 1}};
    EXPECT_THROW(map.Add(7, 2), std::invalid_argument);
    EXPECT_FALSE(map.TryAdd(7, 2));
    EXPECT_THROW(map.At(8), std::out_of_range);
    EXPECT_EQ(map.Find(8), nullptr);
    EXPECT_EQ(map.Size(), 1u);
    EXPECT_EQ(map.At(7), 1);
}

TEST(OrderedMap, EntriesMayBeRemovedDuringAWalk) {
    OrderedMap<int, int> map;
    for (int i = 0; i < 100; ++i) map.Add(i, i);
    int walked = 0;
    for (auto& [key, value] : map) {
        ++walked;
        // Worked out before the removal, since key refers into the entry about to go. Each step
        // removes itself and its follower, so 0, 2, 4 and so on are visited: 50 of 100.
        int next = key + 1;
        map.Remove(key);
        map.Remove(next);
    }
    EXPECT_EQ(walked, 50);
    EXPECT_TRUE(map.Empty());

    map = {{1, 1}, {2, 2}, {3, 3}};
    for (auto& entry : map) {
        EXPECT_EQ(entry.second, 1);
        // Clearing ends the walk after the first entry, and the map must take new entries
        // afterwards.
        map.Clear();
    }
    map.Add(2, 4);
    EXPECT_EQ(map.At(2), 4);
}

TEST(OrderedMap, MayBeDestroyedByWhatItRemoves) {
    using Map = OrderedMap<int, std::shared_ptr<void>>;
    for (bool all : {false, true}) {
        auto map = std::make_unique<Map>();
        Map& alive = *map;
        // A shared pointer to null still runs its deleter, which here destroys the map in the
        // middle of its own Remove or Clear. Neither may touch the map's members once the value is
        // gone.
        alive.Add(1, std::shared_ptr<void>(nullptr, [&](void*) { map.reset(); }));
        all ? alive.Clear() : void(alive.Remove(1));
        EXPECT_EQ(map, nullptr);
    }
}

// Without care many of these would meet in one place, and finding one would be a search through all of them.
TEST(OrderedMap, KeysOfIllWillAreFoundAsFast) {
    for (uint64_t factor : {0xF1DE83E19937733Du, uint64_t(1) << 32, uint64_t(1) << 46}) {
        OrderedMap<int64_t, int> map;
        // The processor's time, since others may keep it busy.
        std::clock_t start = std::clock();
        // Add throws on duplicates, so the keys must differ: 250000 is below 2 to the 18th, so
        // even a shift by 46 loses no bits. The shifted keys all have zeros in their low bits.
        for (uint64_t i = 0; i < 250'000; ++i) map.Add(static_cast<int64_t>(i * factor), 0);
        EXPECT_LT(std::clock() - start, 5 * CLOCKS_PER_SEC) << factor;
    }
}

TEST(OrderedMap, GrowsAgainAfterItHasShrunk) {
    for (int kept : {0, 1, 5}) {
        OrderedMap<int, int> map;
        for (int i = 0; i < 60; ++i) map.Add(i, i);
        for (int i = kept; i < 60; ++i) map.Remove(i);
        for (int i = 100; i < 160; ++i) map.Add(i, i);
        // With nothing kept, kept - 1 is -1 and must be absent; otherwise it is the last key that
        // was left.
        EXPECT_TRUE(map.Has(kept - 1) == (kept > 0) && map.Has(159) && !map.Has(50));
    }
}

// Random additions and removals, from a few entries to many and back, against a plain list.
TEST(OrderedMap, AgreesWithAListUnderChange) {
    OrderedMap<int, int> map;
    std::vector<std::pair<int, int>> list;
    // A fixed seed makes a failure repeatable.
    std::mt19937 random(1);
    for (int step = 0; step < 20000; ++step) {
        int key = static_cast<int>(random() % 512) * 1024;
        bool growing = step / 2500 % 2 == 0;
        auto found = std::find_if(list.begin(), list.end(), [&](auto& entry) { return entry.first == key; });
        // Phases of 2500 steps alternate between growing and shrinking, and one step in four goes
        // against its phase. While growing, three in four add and one removes.
        if (random() % 4 == 0 ? growing : !growing) {
            ASSERT_EQ(map.Remove(key), found != list.end());
            if (found != list.end()) list.erase(found);
        } else {
            ASSERT_EQ(map.TryAdd(key, step), found == list.end());
            if (found == list.end()) list.emplace_back(key, step);
        }
        ASSERT_EQ(map.Size(), list.size());
        // Sizes are compared at each step, the whole order only at every hundredth, as that walks
        // all entries.
        if (step % 100 != 0) continue;
        size_t i = 0;
        for (auto& [present, value] : map) ASSERT_EQ(std::pair(present, value), list[i++]);
        ASSERT_EQ(i, list.size());
    }
}
