#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <typeinfo>

#include "client/data/Row.h"

namespace vanta {

// A type-erased, nullable list entry, of whatever type the owner and the slots agree on. A shared pointer stays shared,
// a table row stays that row, and any other value is copied once. Entries compare by identity.
//
// Classes that are listed as their base declare that in the base: `using ListedAs = InstanceItem;`. Classes whose
// objects are replaced while they are listed have an `int64_t ListKey() const`, by which the new object is known as the
// same.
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
    // Also if the object has been replaced.
    bool StandsForSame(const ListData& other) const {
        return *this == other || (_key && _key == other._key && *_type == *other._type);
    }

    template <class T>
    bool Is() const {
        return _entry && (*_type == typeid(T*) || *_type == typeid(const T*));
    }
    // Null for a null entry. Both throw std::bad_cast for another type, the second also if the entry was not given as a
    // shared pointer.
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
        if constexpr (requires { entry->ListKey(); }) {
            if (entry) _key = entry->ListKey();
        }
        _entry = std::move(entry);
        _type = &typeid(T*);
    }

    std::shared_ptr<const void> _entry;
    const std::type_info* _type = nullptr;
    std::optional<int64_t> _key;
};

}
