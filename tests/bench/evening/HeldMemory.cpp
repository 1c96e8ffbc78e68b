/*
 * Replaces the global `new` and `delete` to count the bytes each owner holds. Every block carries
 * a header just before it with its size and owner, so that freeing it lowers the right count
 * whichever owner is current then.
 */
#include "tests/bench/evening/HeldMemory.h"

#include <algorithm>
#include <atomic>
#include <cstdlib>
#include <new>

namespace bench {
namespace {

struct Header {
    size_t size;
    Owner owner;
};

std::atomic<size_t> held[static_cast<size_t>(Owner::Count)];
// Each thread starts as the client, whatever another thread has chosen.
thread_local Owner current = Owner::Client;

// The header lies within this room, so the room must be no smaller than the header.
size_t RoomFor(size_t alignment) {
    return std::max(alignment, size_t{__STDCPP_DEFAULT_NEW_ALIGNMENT__});
}

void* Take(size_t size, size_t alignment) {
    size_t room = RoomFor(alignment);
    // `aligned_alloc` wants a multiple of the alignment: with a room of 16, 20 bytes take 48.
    size_t whole = (room + size + room - 1) / room * room;
    auto* memory = static_cast<char*>(std::aligned_alloc(room, whole));
    if (!memory) throw std::bad_alloc();
    held[static_cast<size_t>(current)] += size;
    new (memory + room - sizeof(Header)) Header{size, current};
    return memory + room;
}

// Needs the alignment given to `Take`, since the start of the memory is found from it.
void Free(void* memory, size_t alignment) {
    if (!memory) return;
    const Header& header = static_cast<Header*>(memory)[-1];
    held[static_cast<size_t>(header.owner)] -= header.size;
    std::free(static_cast<char*>(memory) - RoomFor(alignment));
}

}

void Allocate(Owner owner) {
    current = owner;
}

size_t Held(Owner owner) {
    return held[static_cast<size_t>(owner)];
}

}

void* operator new(size_t size) {
    return bench::Take(size, 0);
}
void* operator new(size_t size, std::align_val_t alignment) {
    return bench::Take(size, static_cast<size_t>(alignment));
}
void operator delete(void* memory) noexcept {
    bench::Free(memory, 0);
}
void operator delete(void* memory, size_t) noexcept {
    bench::Free(memory, 0);
}
void operator delete(void* memory, std::align_val_t alignment) noexcept {
    bench::Free(memory, static_cast<size_t>(alignment));
}
void operator delete(void* memory, size_t, std::align_val_t alignment) noexcept {
    bench::Free(memory, static_cast<size_t>(alignment));
}
