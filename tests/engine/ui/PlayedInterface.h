#pragma once

#include <gmock/gmock.h>

#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"
#include "engine/object/ObjectRun.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Interface.h"

namespace engine {

// An interface whose units are the screen's pixels, and a player who operates it. Each of the player's steps takes a
// frame.
class PlayedInterface : public testing::Test {
protected:
    using Kind = InputEvent::Kind;

    // By the lower left corner.
    template <class T>
    Ref<T> Add(Rect area, Ref<SceneObject> parent = {}) {
        Ref<SceneObject> element = SceneObject::Create("element", parent ? parent : root);
        element->Add<Graphic>();
        Ref<Rectangle> rectangle = element->Get<Rectangle>();
        rectangle->SetAnchor(Anchor::BottomLeft);
        rectangle->SetAnchoredPosition({area.x, area.y});
        rectangle->SetSizeDelta({area.width, area.height});
        return element->GetOrAdd<T>();
    }

    void Do(Kind kind, Vector2 at) {
        input.Post({.kind = kind, .position = at});
        run.Step();
    }
    void Press(Vector2 at) { Do(Kind::TouchDown, at); }
    void Move(Vector2 to) { Do(Kind::TouchMove, to); }
    void Release(Vector2 at) { Do(Kind::TouchUp, at); }
    void Click(Vector2 at) {
        Press(at);
        Release(at);
    }

    Device device;
    Input input;
    PointerEvents pointers;
    Interface interface;
    SteppedRun run;
    Ref<SceneObject> root = &SceneObject::Create("root")->Add<Canvas>()->Object();
};

}
