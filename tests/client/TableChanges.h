#pragma once

#include <functional>
#include <type_traits>
#include <utility>
#include <vector>

#include "client/Namespace.h"

namespace vanta {

// What a test changes in the rows of tables, until it ends. Those tables must not be loaded again before.
class TableChanges {
public:
    TableChanges() = default;
    TableChanges(const TableChanges&) = delete;
    TableChanges& operator=(const TableChanges&) = delete;
    ~TableChanges() { Restore(); }

    // A cell, or a whole row.
    template <class T>
    void Set(const T& place, std::type_identity_t<T> value) {
        T& changed = const_cast<T&>(place);
        _restores.push_back([&changed, usual = std::exchange(changed, std::move(value))] { changed = usual; });
    }

    // The last change first, since several may be of the same place.
    void Restore() {
        for (; !_restores.empty(); _restores.pop_back()) _restores.back()();
    }

private:
    std::vector<std::function<void()>> _restores;
};

}
