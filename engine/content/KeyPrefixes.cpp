/*
 * Finds a key's kinds by trying ever shorter beginnings of it, so the longest registered prefix
 * wins.
 */
#include "engine/content/KeyPrefixes.h"

namespace engine {

std::vector<std::string> KeyPrefixes::KindsOf(std::string_view key) const {
    for (size_t length = key.size(); length > 0; --length) {
        auto found = _kinds.find(key.substr(0, length));
        if (found != _kinds.end()) return found->second;
    }
    return {};
}

}
