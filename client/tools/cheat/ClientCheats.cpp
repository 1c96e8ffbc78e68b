/*
 * Looks a cheat up in the display, item and play tables, in that order, and turns float arguments
 * into whole numbers.
 */
#include "client/tools/cheat/ClientCheats.h"

#include <cmath>

#include "engine/base/Lists.h"

namespace vanta {

const ClientCheat* FindClientCheat(std::string_view name) {
    for (std::span<const ClientCheat> cheats : {DisplayCheats(), ItemCheats(), PlayCheats()}) {
        if (auto* found = FindBy(cheats, name, &ClientCheat::command)) return found;
    }
    return nullptr;
}

std::optional<int> ToWhole(float number) {
    constexpr float Limit = 2147483648.f;
    // Casting a float outside the range of int is undefined, and the comparison also turns NaN
    // away. 2.9 gives 2, -2.9 gives -2.
    return std::abs(number) < Limit ? std::optional(static_cast<int>(number)) : std::nullopt;
}

std::optional<int> WholeAt(CheatArgs args, size_t index) {
    return index < args.size() ? ToWhole(args[index]) : std::nullopt;
}

}
