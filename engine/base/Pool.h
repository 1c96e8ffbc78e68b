#pragma once

#include <cstddef>
#include <memory>
#include <utility>

namespace engine {

// A pool allocator for values of one type, with stable addresses. Memory is allocated in blocks, and freed slots are
// reused. All values must be destroyed before the pool.
template <class T>
class Pool {
public:
    Pool() = default;
    Pool(const Pool&) = delete;
    Pool& operator=(const Pool&) = delete;
    ~Pool() {
        while (_blocks) ::operator delete(std::exchange(_blocks, _blocks->next));
    }

    void Swap(Pool& other) noexcept {
        std::swap(_free, other._free);
        std::swap(_blocks, other._blocks);
    }

    bool IsFull() const { return !_free; }
    // Allocates room for `count` more values.
    void Grow(size_t count) {
        static_assert(alignof(Place) <= __STDCPP_DEFAULT_NEW_ALIGNMENT__);
        auto block = static_cast<Block*>(::operator new(sizeof(Block) + count * sizeof(Place)));
        block->next = std::exchange(_blocks, block);
        auto places = reinterpret_cast<Place*>(block + 1);
        for (size_t i = count; i > 0; --i) places[i - 1].next = std::exchange(_free, &places[i - 1]);
    }

    // There must be room.
    template <class... Arguments>
    T* Create(Arguments&&... arguments) {
        Place* next = _free->next;
        T* value = std::construct_at(reinterpret_cast<T*>(_free), std::forward<Arguments>(arguments)...);
        _free = next;
        return value;
    }
    void Destroy(T* value) {
        std::destroy_at(value);
        auto place = reinterpret_cast<Place*>(value);
        place->next = std::exchange(_free, place);
    }

private:
    union Place {
        Place* next;
        alignas(T) std::byte value[sizeof(T)];
    };
    // Its slots follow it in memory.
    struct alignas(Place) Block {
        Block* next;
    };

    Place* _free = nullptr;
    Block* _blocks = nullptr;
};

}
