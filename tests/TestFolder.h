#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>
#include <string_view>

#include <gtest/gtest.h>
#include <stdlib.h>

#include "engine/base/Files.h"

namespace engine {

// A new folder on the disk, which goes with the test.
class TestFolder {
public:
    TestFolder() {
        if (!mkdtemp(path.data())) throw std::runtime_error("no folder can be made: " + path);
    }
    ~TestFolder() { std::filesystem::remove_all(path); }
    TestFolder(const TestFolder&) = delete;
    TestFolder& operator=(const TestFolder&) = delete;

    // With the folders above the file.
    void Write(const std::string& file, std::string_view bytes) const {
        std::filesystem::path whole = path + "/" + file;
        Files::CreateFolder(whole.parent_path());
        Files::Write(whole, bytes);
    }

    std::string path = testing::TempDir() + "test_XXXXXX";
};

}
