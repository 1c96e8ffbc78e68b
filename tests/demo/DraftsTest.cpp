/*
 * Guards the drafts that the fill tool writes into templates. One test searches the template files
 * of both content folders for a grid left over from a draft and reports its file and line. The
 * other runs Draft::WithKeys on small texts and compares the outcome exactly, including order and
 * indentation.
 */
#include <gtest/gtest.h>

#include "demo/tools/fill/Draft.h"
#include "engine/base/Files.h"
#include "engine/content/TemplateText.h"
#include "engine/ui/Interface.h"

using namespace engine;

TEST(DraftsTest, NoTemplateStillHasTheDraftThatFillAdded) {
    int templates = 0;
    for (std::string folder : {"demo/content/", "client/resources/"}) {
        for (const std::string& file : Files::ListAll(folder)) {
            if (!file.ends_with(".prefab") && !file.ends_with(".txt") && !file.ends_with(".frame")) continue;
            std::string text = Files::ReadText(folder + file).value_or("");
            ++templates;
            // The plain search spares most of the work of parsing; the parse then tells a real key
            // from the same letters elsewhere in a line, and supplies the line number.
            if (text.find(Draft::GridKey) == std::string::npos) continue;
            for (const TemplateLine& line : ReadTemplateText(text, file)) {
                if (line.key != Draft::GridKey) continue;
                ADD_FAILURE() << folder << file << ":" << line.number
                              << ": arrange these elements, then remove the line";
            }
        }
    }
    // Without this the test would pass if the folders were missing or empty.
    EXPECT_GT(templates, 0);
}

TEST(DraftsTest, FillAddsWhatIsMissingToOneGridByTheKindOfItsPrefix) {
    KeyPrefixes prefixes;
    Interface interface;
    // The button comes from a template, the title from that template's frame.
    const std::string popup = "a use=UI/Popup/UISimplePopup.prefab\n";
    EXPECT_EQ(Draft::WithKeys(popup, "a", {"btn_yes", "txt_title"}), popup);

    // The button is asked for twice but may appear once. The line added at the end shows that the
    // second call puts its elements inside the existing grid, before whatever follows it.
    std::string text = Draft::WithKeys("a", "a", {"btn_go", "tglgroup_a", "toggleGroup", "btn_go"}) + "  last\n";
    EXPECT_EQ(Draft::WithKeys(text, "a", {"btn_go", "scrollsnap_x", "table_root", "label_name", "sr_items"}), R"(a
  obj_draft GridLayout Fitter columns=4 cellSize=240,72 spacing=16,16
    btn_go use=UI/Button.frame text="go"
    tglgroup_a
    toggleGroup
    scrollsnap_x
    table_root
    label_name style=text text="name"
    sr_items use=UI/List.frame
  last
)");
}
