/*
 * Lets a test be the finger and the keyboard of a gui. The helpers post input and step the run, so
 * that the gui has drawn and answered before they return. A test first subscribes what it draws,
 * then finds widgets by the text they show.
 */
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include <gmock/gmock.h>

#include "engine/content/Content.h"
#include "engine/device/Device.h"
#include "engine/graphics/CountingDevice.h"
#include "engine/gui/Gui.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"
#include "engine/object/ObjectRun.h"

namespace engine {

// A Gui, and somebody who touches what it shows. Each step takes a frame.
class TouchedGui : public testing::Test {
protected:
    using Kind = InputEvent::Kind;

    void Do(Kind kind, Vector2 at) {
        input.Post({.kind = kind, .position = at});
        run.Step();
    }
    // The widget that shows this text; the `index`-th of them.
    void Tap(std::string_view text, int index = 0) {
        // Draws a frame first, so that Find knows what is shown now.
        run.Step();
        std::optional<Vector2> place = Gui::Find(text, index);
        // A failed assertion leaves only this function, and the calling test goes on.
        ASSERT_TRUE(place) << text << " is not among\n" << Gui::ShownTexts();
        Do(Kind::TouchDown, *place);
        Do(Kind::TouchUp, *place);
    }
    void Type(std::string_view text) {
        input.Post({.kind = Kind::Text, .text = std::string(text)});
        run.Step();
        run.Step();
    }
    void Strike(Key key) {
        input.Post({.kind = Kind::KeyDown, .key = key});
        input.Post({.kind = Kind::KeyUp, .key = key});
        run.Step();
        run.Step();
    }

    Content content{"demo/content", "client/resources"};
    Device device;
    Input input;
    PointerEvents pointers;
    CountingDevice graphics;
    Gui gui;
    // Comes last and so is destroyed first, while the gui and the input are still there.
    SteppedRun run;
};

}
