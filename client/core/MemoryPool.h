#pragma once

#include <algorithm>
#include <memory>
#include <vector>

namespace vanta {

// A pool of reusable plain objects. They are created in batches and belong to the pool: each keeps its address until
// the pool is destroyed, whether it has been returned or not.
template <class T>
class MemoryPool {
public:
    MemoryPool(size_t size, size_t increaseCount) : _increaseCount(std::max<size_t>(increaseCount, 1)) {
        CreateItem(size);
    }

    // How many can be taken before more are created.
    size_t Count() const { return _stackList.size(); }

    // The one that was returned last.
    T& Pop() {
        if (_stackList.empty()) CreateItem(_increaseCount);
        T& top = *_stackList.back();
        _stackList.pop_back();
        return top;
    }
    // Once for each Pop; nothing checks that.
    void Push(T& data) { _stackList.push_back(&data); }

private:
    void CreateItem(size_t size) {
        T* batch = _batches.emplace_back(std::make_unique<T[]>(size)).get();
        for (size_t i = size; i > 0; --i) _stackList.push_back(&batch[i - 1]);
    }

    size_t _increaseCount;
    std::vector<std::unique_ptr<T[]>> _batches;
    std::vector<T*> _stackList;
};

}
