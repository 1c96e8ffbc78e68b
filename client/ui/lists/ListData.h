#pragma once

#include <memory>
#include <typeinfo>

#include "client/data/Row.h"

namespace vanta {

// An entry of a list, of whatever type its owner and its slots agree on; or none. What is shared stays shared, a row
// stays that row, and any other value is copied once. Two entries are equal if they are the very same object.
//
// Classes that are listed as their base say so there: `using ListedAs = InstanceItem;`.
class ListData {
public:
    ListData() = default;
    template <class T>
    ListData(std::shared_ptr<T> shared) {
        if constexpr (requires { typename T::ListedAs; }) {
            Hold<typename T::ListedAs>(std::move(shared));
        } else {
            Hold<T>(std::move(shared));
        }
    }
    template <class T>
    ListData(Row<T> row) : ListData(std::shared_ptr<const T>(std::shared_ptr<void>(), row ? &*row : nullptr)) {}
    template <class T>
    explicit ListData(const T& value) : ListData(std::make_shared<const T>(value)) {}

    explicit operator bool() const { return _entry != nullptr; }
    bool operator==(const ListData& other) const { return _entry == other._entry; }

    template <class T>
    bool Is() const {
        return _entry && (*_type == typeid(T*) || *_type == typeid(const T*));
    }
    // None for none. Both throw std::bad_cast for another type, the second also for what was not given as shared.
    template <class T>
    const T* Get() const {
        if (_entry && !Is<T>()) throw std::bad_cast();
        return static_cast<const T*>(_entry.get());
    }
    template <class T>
    std::shared_ptr<T> Shared() const {
        if (_entry && *_type != typeid(T*)) throw std::bad_cast();
        return std::const_pointer_cast<T>(std::static_pointer_cast<const T>(_entry));
    }

private:
    template <class T>
    void Hold(std::shared_ptr<T> entry) {
        _entry = std::move(entry);
        _type = &typeid(T*);
    }

    std::shared_ptr<const void> _entry;
    const std::type_info* _type = nullptr;
};

}
