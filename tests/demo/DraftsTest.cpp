#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "engine/content/TemplateText.h"

using namespace engine;

TEST(DraftsTest, NoTemplateStillHasTheDraftThatFillAdded) {
    int templates = 0;
    for (std::string folder : {"demo/content/", "client/resources/"}) {
        for (const std::string& file : Files::ListAll(folder)) {
            if (!file.ends_with(".prefab") && !file.ends_with(".txt") && !file.ends_with(".frame")) continue;
            std::string text = Files::ReadText(folder + file).value_or("");
            ++templates;
            if (text.find("obj_draft") == std::string::npos) continue;
            for (const TemplateLine& line : ReadTemplateText(text, file)) {
                if (line.key != "obj_draft") continue;
                ADD_FAILURE() << folder << file << ":" << line.number
                              << ": arrange these elements, then remove the line";
            }
        }
    }
    EXPECT_GT(templates, 0);
}
