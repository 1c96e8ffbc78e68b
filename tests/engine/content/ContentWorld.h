/*
 * Gives a test a folder of its own, a Content that reads from it, frames that pass when the test
 * steps them, and the texts logged meanwhile.
 */
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/content/ContentFaults.h"
#include "engine/content/Template.h"
#include "engine/object/ObjectRun.h"
#include "tests/TestFolder.h"

namespace engine {

// A world with a content folder of its own, which the test writes.
class ContentWorld : public testing::Test {
protected:
    void Write(const std::string& address, std::string_view text) { testFolder.Write(address, text); }

    Ref<SceneObject> Instance(std::string_view address) { return content.Instantiate(address).Wait(); }

    // Order matters: each member uses those above it, and they go in reverse, so the content ends
    // before its folder.
    const TestFolder testFolder;
    const std::string& folder = testFolder.path;
    Content content{folder + "/content", folder + "/resources"};
    SteppedRun run;

    std::vector<std::string> logged;
    // Declared after the list it fills, so it stops listening before the list is gone.
    Subscription log = Log::Written().Subscribe([this](const LogEntry& entry) { logged.push_back(entry.text); });
};

}
