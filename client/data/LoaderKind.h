#pragma once

#include <cstddef>
#include <memory>
#include <string_view>
#include <typeinfo>

#include "client/protocol/enums/Table.h"

namespace vanta {

class BaseLoader;

size_t NewLoaderSlot();

// A small unique index for each loader class.
template <class T>
size_t LoaderSlot() {
    static const size_t slot = NewLoaderSlot();
    return slot;
}

// A loader class, its table file, and who reads it when.
struct LoaderKind {
    const std::type_info* type;
    size_t slot;
    std::unique_ptr<BaseLoader> (*create)();

    // Of the JSON form; empty for a loader that fetches other files.
    std::string_view fileName;
    eReadType readType;
    // Lower ones are read and linked first.
    int priority;

    bool CanRead(eStreamEnv env) const;
};

template <class T>
LoaderKind DataLoader(std::string_view fileName, eReadType readType, int loadPriority = 1) {
    auto create = []() -> std::unique_ptr<BaseLoader> { return std::make_unique<T>(); };
    return {&typeid(T), LoaderSlot<T>(), create, fileName, readType, loadPriority};
}

}
