/*
 * Gives tests a canvas on which a template written as text becomes a window. Show writes the text
 * to a content file, loads it back through Content and hangs the result below the root; Places
 * then puts the layout of an element's children into one string that a test can compare.
 */
#pragma once

#include <string>
#include <string_view>

#include <gmock/gmock.h>

#include "engine/base/Format.h"
#include "engine/content/Content.h"
#include "engine/content/Template.h"
#include "engine/device/Device.h"
#include "engine/object/ObjectRun.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Interface.h"
#include "tests/TestFolder.h"

namespace engine {

// A screen of 1920 x 1080 pixels and as many units, on which templates are shown.
class TemplateScreen : public testing::Test {
protected:
    Ref<SceneObject> Show(std::string_view text) {
        // The running number gives each template a file of its own, so a second Show in a test
        // does not overwrite the first.
        std::string address = "window" + std::to_string(++_shown);
        testFolder.Write("content/" + address, text);
        Ref<SceneObject> window = content.Instantiate(address).Wait();
        window->SetParent(root, Placing::KeepLocal);
        return window;
    }

    // Where the children of an element are: from its left and top, and their sizes.
    static std::string Places(const Ref<SceneObject>& element) {
        std::array<Vector3, 4> around = element->Get<Rectangle>()->Corners();
        std::string places;
        for (const Ref<SceneObject>& child : element->Children()) {
            if (!child->IsActive()) continue;
            std::array<Vector3, 4> corners = child->Get<Rectangle>()->Corners();
            Vector3 size = corners[2] - corners[0];
            if (!places.empty()) places += "  ";
            // Index 1 is the upper left corner. World y grows upwards, so it is subtracted the
            // other way round to count downwards: a child 10 to the right and 20 below reads
            // "10,20 50x30".
            places += Format("{0},{1} {2}x{3}", corners[1].x - around[1].x, around[1].y - corners[1].y, size.x, size.y);
        }
        return places;
    }

    // Declared before the content, whose initializer reads its path.
    const TestFolder testFolder;
    Content content{testFolder.path + "/content", testFolder.path + "/resources"};
    Device device;
    Interface interface;
    SteppedRun run;
    Ref<SceneObject> root = &SceneObject::Create("root")->Add<Canvas>()->Object();

private:
    int _shown = 0;
};

}
