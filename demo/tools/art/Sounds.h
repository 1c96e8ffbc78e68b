#pragma once

#include <map>
#include <string>

namespace engine::art {

// Clicks and chimes by their names, each as the bytes of a WAV file.
std::map<std::string, std::string> MakeSounds();

}
