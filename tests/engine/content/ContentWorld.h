#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/content/ContentFaults.h"
#include "engine/content/Template.h"
#include "engine/object/ObjectRun.h"

namespace engine {

// A world with a content folder of its own, which the test writes.
class ContentWorld : public testing::Test {
protected:
    ~ContentWorld() override { std::filesystem::remove_all(folder); }

    void Write(const std::string& address, std::string_view text) {
        std::filesystem::path path = folder + "/" + address;
        Files::CreateFolder(path.parent_path());
        Files::Write(path, text);
    }

    Ref<SceneObject> Instance(std::string_view address) { return content.Instantiate(address).Wait(); }

    const std::string folder = testing::TempDir() + "content_test_" + std::to_string(::getpid());
    Content content{folder + "/content", folder + "/resources"};
    SteppedRun run;

    std::vector<std::string> logged;
    Subscription log = Log::Written().Subscribe([this](const LogEntry& entry) { logged.push_back(entry.text); });
};

}
