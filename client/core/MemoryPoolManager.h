#pragma once

#include <array>
#include <memory>

#include "client/core/Filling.h"
#include "client/core/MemoryPool.h"

namespace vanta {

enum class eMemoryPool { CharacterControl, ShootElement, StreamingTemplate, KdNode, Max };

// The pools of the zone world, so that its steps do not allocate. A pooled class names its pool, and registers itself
// in its source:
//
//     static constexpr eMemoryPool Pool = eMemoryPool::KdNode;
//     const MemoryPoolManager::Pooled<KdTreeNode> pooled;
class MemoryPoolManager {
    struct Size {
        size_t first;
        size_t increase;
    };
    using AnyPool = std::shared_ptr<void>;
    using Factory = AnyPool (*)(Size);

public:
    template <class T>
    struct Pooled : Filling<Factory> {
        Pooled() : Filling(FactoryOf(T::Pool), Make<T>) {}
    };

    // Fills the pools in advance.
    void Init();

    template <class T>
    T& Pop() {
        return PoolOf<T>().Pop();
    }
    // Calls the object's Clear, if it has one.
    template <class T>
    void Push(T& data) {
        if constexpr (requires { data.Clear(); }) data.Clear();
        PoolOf<T>().Push(data);
    }

private:
    static constexpr size_t Count = static_cast<size_t>(eMemoryPool::Max);

    static Factory& FactoryOf(eMemoryPool pool);
    template <class T>
    static AnyPool Make(Size size) {
        return std::make_shared<MemoryPool<T>>(size.first, size.increase);
    }
    template <class T>
    MemoryPool<T>& PoolOf() {
        return *static_cast<MemoryPool<T>*>(Open(T::Pool, Make<T>));
    }
    void* Open(eMemoryPool pool, Factory make);

    std::array<AnyPool, Count> _pools;
};

}
