#pragma once

#include <algorithm>
#include <memory>
#include <vector>

namespace vanta {

// Plain objects for use again and again. They are made in batches and belong to the pool: each stays where it is until
// the pool goes, whether it has been given back or not.
template <class T>
class MemoryPool {
public:
    MemoryPool(size_t size, size_t increaseCount) : _increaseCount(std::max<size_t>(increaseCount, 1)) {
        CreateItem(size);
    }

    // How many can be taken before more are made.
    size_t Count() const { return _stackList.size(); }

    // The one that came back last.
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
