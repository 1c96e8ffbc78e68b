#pragma once

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <type_traits>
#include <vector>

namespace bench {

// Keeps the compiler from optimising away an unused value.
template <class T>
inline void Keep(const T& value) {
    asm volatile("" : : "r,m"(value) : "memory");
}

// Work that returns seconds has measured them itself.
template <class Work>
double Seconds(Work& work) {
    if constexpr (std::is_same_v<decltype(work()), double>) return work();
    auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

// Runs both in turn, so that whatever else the machine does affects both alike, and compares their fastest rounds.
// Prints "ratio NAME VALUE": how many times as fast as `theirs` `ours` is.
template <class Ours, class Theirs>
void Compare(const char* name, Ours ours, Theirs theirs, int rounds = 50) {
    double ourBest = Seconds(ours);
    double theirBest = Seconds(theirs);
    for (int i = 0; i < rounds; ++i) {
        ourBest = std::min(ourBest, Seconds(ours));
        theirBest = std::min(theirBest, Seconds(theirs));
    }
    std::printf("%-28s ours %9.1f us, theirs %9.1f us\n", name, ourBest * 1e6, theirBest * 1e6);
    std::printf("ratio %s %.2f\n", name, theirBest / ourBest);
}

}
