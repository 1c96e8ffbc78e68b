#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "client/Namespace.h"
#include "engine/base/Strings.h"

namespace vanta {

// What has happened in a test, in order.
inline std::vector<std::string> happened;

inline void Note(std::string what) {
    happened.push_back(std::move(what));
}

inline std::function<void()> Noting(std::string what) {
    return [what] { Note(what); };
}

// What has happened since the last call.
inline std::string Happened() {
    return Join(std::exchange(happened, {}), " ");
}

}
