#pragma once

#include <functional>

namespace vanta {

// Asks for the password of a guild, a number of up to four digits. Without one `onPassword` does not run.
void AskPassword(std::function<void(int)> onPassword);

}
