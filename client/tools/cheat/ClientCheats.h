#pragma once

#include <optional>
#include <span>
#include <string_view>

#include "client/Namespace.h"

namespace vanta {

// The numbers behind a cheat's name.
using CheatArgs = std::span<const float>;

// A cheat that the client carries out by itself. One that lacks a number does nothing, unless it has a default for it.
struct ClientCheat {
    std::string_view command;
    void (*run)(CheatArgs args);
};

// Null if there is none of that name.
const ClientCheat* FindClientCheat(std::string_view name);

// All of them, by subject. Of those with the same name the first counts.
std::span<const ClientCheat> DisplayCheats();
std::span<const ClientCheat> ItemCheats();
std::span<const ClientCheat> PlayCheats();

// Without its fraction. Nothing if it is too large,
std::optional<int> ToWhole(float number);
// or was not given.
std::optional<int> WholeAt(CheatArgs args, size_t index);

}
