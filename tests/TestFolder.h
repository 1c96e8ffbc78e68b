#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>
#include <string_view>

#include <gtest/gtest.h>
#include <stdlib.h>

#include "engine/base/Files.h"

namespace engine {

// A temporary folder, which is deleted with the test.
class TestFolder {
public:
    TestFolder() {
        if (!mkdtemp(path.data())) throw std::runtime_error("no folder can be made: " + path);
    }
    ~TestFolder() { std::filesystem::remove_all(path); }
    TestFolder(const TestFolder&) = delete;
    TestFolder& operator=(const TestFolder&) = delete;

    // Also creates the file's parent folders.
    void Write(const std::string& file, std::string_view bytes) const {
        std::filesystem::path whole = path + "/" + file;
        Files::CreateFolder(whole.parent_path());
        if (std::filesystem::is_symlink(whole)) std::filesystem::remove(whole);
        Files::Write(whole, bytes);
    }

    // Mirrors another folder, whose files Write leaves alone. Returns its own path.
    const std::string& Mirror(const std::string& other) const {
        namespace fs = std::filesystem;
        std::string from = fs::absolute(other);
        for (const fs::directory_entry& entry : fs::recursive_directory_iterator(from)) {
            std::string to = path + entry.path().string().substr(from.size());
            entry.is_directory() ? void(fs::create_directory(to)) : fs::create_symlink(entry, to);
        }
        return path;
    }

    std::string path = testing::TempDir() + "test_XXXXXX";
};

}
