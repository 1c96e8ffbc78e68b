#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>

#include <stdlib.h>

namespace vanta {

// That of a device on which the game has never run. It is deleted at the end.
struct NewHome {
    std::string path = std::filesystem::temp_directory_path() / "vanta_XXXXXX";

    NewHome() {
        if (!mkdtemp(path.data())) throw std::runtime_error("no folder can be made: " + path);
    }
    ~NewHome() { std::filesystem::remove_all(path); }
    NewHome(const NewHome&) = delete;
};

}
