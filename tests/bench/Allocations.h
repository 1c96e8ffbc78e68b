#pragma once

#include <atomic>
#include <cstdlib>
#include <new>

// Counts what a program allocates. For its one source.
namespace bench {

inline std::atomic<long> allocations = 0;

}

void* operator new(size_t size) {
    ++bench::allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept {
    std::free(memory);
}
void operator delete(void* memory, size_t) noexcept {
    std::free(memory);
}
