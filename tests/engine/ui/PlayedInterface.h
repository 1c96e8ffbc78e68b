#pragma once

#include <string>
#include <string_view>

#include <gmock/gmock.h>

#include "engine/base/Format.h"
#include "engine/content/Content.h"
#include "engine/content/Template.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"
#include "engine/object/ObjectRun.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Interface.h"
#include "engine/ui/ScreenCanvas.h"
#include "tests/TestFolder.h"

namespace engine {

// A UI whose units are the screen's pixels, and a player who operates it. Each of the player's steps takes a frame.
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

    Ref<SceneObject> Show(std::string_view text) {
        std::string address = "window" + std::to_string(++_shown);
        _folder.Write("content/" + address, text);
        Ref<SceneObject> window = content.Instantiate(address).Wait();
        window->SetParent(root, Placing::KeepLocal);
        return window;
    }

    // Where the children of an element are, from its left and top, and their sizes.
    static std::string Places(const Ref<SceneObject>& element) {
        std::array<Vector3, 4> around = element->Get<Rectangle>()->Corners();
        std::string places;
        for (const Ref<SceneObject>& child : element->Children()) {
            if (!child->IsActive()) continue;
            std::array<Vector3, 4> corners = child->Get<Rectangle>()->Corners();
            Vector3 size = corners[2] - corners[0];
            if (!places.empty()) places += "  ";
            places += Format("{0},{1} {2}x{3}", corners[1].x - around[1].x, around[1].y - corners[1].y, size.x, size.y);
        }
        return places;
    }

    void Do(Kind kind, Vector2 at) {
        input.Post({.kind = kind, .position = at});
        run.Step();
    }
    void Press(Vector2 at) { Do(Kind::TouchDown, at); }
    void Move(Vector2 to) { Do(Kind::TouchMove, to); }
    void Release(Vector2 at) { Do(Kind::TouchUp, at); }
    // Not so soon after another that it would be the second half of a double tap.
    void Click(Vector2 at) {
        run.Run(PointerEvents::DoubleTapTime);
        Press(at);
        Release(at);
    }

private:
    const TestFolder _folder;
    int _shown = 0;

protected:
    Content content{_folder.path + "/content", _folder.path + "/resources"};
    Device device;
    Input input;
    PointerEvents pointers;
    Interface interface;
    SteppedRun run;
    Ref<SceneObject> root = &SceneObject::Create("root")->Add<ScreenCanvas>()->Object();
};

}
