/*
 * Creates each pool once, either in Init or when an object is first popped or pushed.
 */
#include "client/core/MemoryPoolManager.h"

namespace vanta {

void MemoryPoolManager::Init() {
    for (size_t i = 0; i < Count; ++i) {
        auto pool = static_cast<eMemoryPool>(i);
        if (Factory make = FactoryOf(pool)) Open(pool, make);
    }
}

MemoryPoolManager::Factory& MemoryPoolManager::FactoryOf(eMemoryPool pool) {
    // Local, so that it exists when the first Pooled object registers, whichever source is
    // initialized first.
    static std::array<Factory, Count> factories{};
    return factories.at(static_cast<size_t>(pool));
}

void* MemoryPoolManager::Open(eMemoryPool pool, Factory make) {
    // In the order of eMemoryPool.
    static constexpr Size Sizes[Count] = {{50, 25}, {100, 50}, {50'000, 50'000}, {100'000, 100'000}};
    auto index = static_cast<size_t>(pool);
    // An existing pool is kept, as objects taken from it still point into its batches.
    if (!_pools.at(index)) _pools[index] = make(Sizes[index]);
    return _pools[index].get();
}

}
