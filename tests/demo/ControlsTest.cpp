/*
 * Plays a user at a page of controls: events are posted to the input, the run is stepped so that
 * the engine handles them, and the state of the controls is then compared. The fixture puts the
 * page on a canvas and lets it run for a moment before a test touches it. Click and Drag are built
 * from Do, which posts one pointer event and steps once, while typed text is posted in batches and
 * handled by a single step.
 */
#include <gmock/gmock.h>

#include "engine/content/Content.h"
#include "engine/content/Elements.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"
#include "engine/motion/Motion.h"
#include "engine/object/ObjectRun.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Interface.h"
#include "engine/ui/ScreenCanvas.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"

namespace engine {
namespace {

using testing::ElementsAre;

// A player who operates the sample page of controls, as it is shown on a screen of 960 x 540 pixels.
class ControlsTest : public testing::Test {
protected:
    using Kind = InputEvent::Kind;

    ControlsTest() {
        device.screen = {.width = 960, .height = 540};
        Ref<SceneObject> canvas = SceneObject::Create("canvas");
        canvas->Add<ScreenCanvas>();
        page = content.Instantiate("Sample/Controls.txt", canvas).Wait();
        run.Run(0.2);
    }

    template <class T>
    Ref<T> Find(std::string_view key) {
        return FindElement(*page, key)->Get<T>();
    }

    // Corners 0 and 2 lie opposite each other, so their mean is the centre, even of a rotated
    // rectangle. The result is posted unchanged as a pointer position, which relies on the canvas
    // laying out its elements in pixels of the screen.
    Vector2 Middle(std::string_view key) {
        std::array<Vector3, 4> corners = Find<Rectangle>(key)->Corners();
        Vector3 middle = (corners[0] + corners[2]) * 0.5f;
        return {middle.x, middle.y};
    }

    void Do(Kind kind, Vector2 at) {
        input.Post({.kind = kind, .position = at});
        run.Step();
    }
    void Click(std::string_view key) {
        Do(Kind::TouchDown, Middle(key));
        Do(Kind::TouchUp, Middle(key));
    }
    // Spreads the way over ten moves with a step after each, so that the controls see a finger
    // that travels: {0, 150} becomes moves of 15 pixels. The release is at the point of the last
    // move.
    void Drag(Vector2 from, Vector2 way) {
        Do(Kind::TouchDown, from);
        for (int i = 1; i <= 10; ++i) Do(Kind::TouchMove, from + way * (i / 10.0f));
        Do(Kind::TouchUp, from + way);
    }

    Device device;
    Input input;
    PointerEvents pointers;
    Content content{"demo/content", "client/resources"};
    Motion motion;
    Interface interface;
    SteppedRun run;
    Ref<SceneObject> page;
};

TEST_F(ControlsTest, ButtonsAndTogglesAreClicked) {
    std::vector<std::string> clicked;
    for (const char* key : {"btn_normal", "btn_disabled", "btn_close"}) {
        // The key is captured by value because the loop variable is gone by the time a click calls
        // the handler.
        Find<Button>(key)->Clicked.Add([&clicked, key] { clicked.push_back(key); });
    }
    Click("btn_normal");
    Click("btn_disabled");
    Click("btn_close");
    EXPECT_THAT(clicked, ElementsAre("btn_normal", "btn_close"));

    Click("tgl_off");
    Click("tgl_disabled");
    EXPECT_TRUE(Find<Toggle>("tgl_off")->IsOn());
    EXPECT_TRUE(Find<Toggle>("tgl_disabled")->IsOn());
    // The first toggle is not clicked here; choosing the second has to switch it off.
    Click("tgl_second");
    EXPECT_FALSE(Find<Toggle>("tgl_first")->IsOn());
}

TEST_F(ControlsTest, SlidersAndListsAreDragged) {
    Ref<Slider> slider = Find<Slider>("slr_volume");
    Drag(Middle("slr_volume") + Vector2{18, 0}, {36, 0});
    EXPECT_NEAR(slider->Value(), 0.8f, 0.01f);

    Ref<ScrollView> list = Find<ScrollView>("scroll_items");
    int bought = 0;
    Find<Button>("btn_buy")->Clicked.Add([&] { ++bought; });
    // It begins on a button, which gives the finger up to the list.
    Drag(Middle("btn_buy"), {0, 150});
    run.Run(2);
    EXPECT_LT(list->Position().y, 0.7f);
    // Press and release both came from one finger that started on the button, yet a drag must not
    // count as a click.
    EXPECT_EQ(bought, 0);
}

TEST_F(ControlsTest, TextIsTypedInLatinAndKorean) {
    Ref<InputField> field = Find<InputField>("inp_empty");
    std::string ended;
    field->Ended.Add([&](const std::string& text) { ended = text; });
    Click("inp_empty");
    input.Post({.kind = Kind::Text, .text = "Ann "});
    // A syllable in composition is provisional: the second composition replaces the first, and the
    // Text event commits it. The field must therefore end up with the syllable once, not three
    // times.
    input.Post({.kind = Kind::Composition, .text = "하"});
    input.Post({.kind = Kind::Composition, .text = "한"});
    input.Post({.kind = Kind::Text, .text = "한"});
    run.Step();
    EXPECT_EQ(field->Text(), "Ann 한");
    // Has to remove the whole syllable, which is three bytes in UTF-8, and leave "Ann " with its
    // space.
    input.Post({.kind = Kind::KeyDown, .key = Key::Backspace});
    input.Post({.kind = Kind::KeyUp, .key = Key::Backspace});
    run.Step();
    // Clicking elsewhere ends the typing, and that is when the handler receives the text.
    Click("btn_normal");
    EXPECT_EQ(ended, "Ann ");
}

}
}
