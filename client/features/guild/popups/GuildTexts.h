#pragma once

#include <functional>
#include <string>

// What players write about themselves and their guild.
namespace vanta {

// Asks for some words that the members of a guild will read about the player. `onText` gets none that are banned.
void AskForGuildIntroduction(std::function<void(const std::string& text)> onText);

// False if there is a banned word in it, which the player is told.
bool CheckGuildText(const std::string& text);

}
