/*
 * Keeps holds and failures as prefixes and tests load addresses against them.
 */
#include "engine/content/ContentFaults.h"

#include <algorithm>

namespace engine {

// Drops holds by their own prefix: LetGo("UI/") ends Hold("UI/Login"), but LetGo("UI/Login")
// leaves Hold("UI/") in force.
void ContentFaults::LetGo(std::string_view addresses) {
    std::erase_if(_held, [&](const std::string& held) { return held.starts_with(addresses); });
}

bool ContentFaults::IsAmong(const std::vector<std::string>& beginnings, std::string_view address) {
    return std::any_of(beginnings.begin(), beginnings.end(),
                       [&](const std::string& beginning) { return address.starts_with(beginning); });
}

}
