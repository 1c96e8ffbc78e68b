#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/input/Input.h"
#include "engine/object/ObjectRun.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Rectangle.h"

namespace engine {

// Plays a stepped run by injecting input on the same path as a real player's. Each step takes a frame.
class Player {
public:
    // The centre of an element, or of the first one that is shown with that key; or a point of the screen.
    struct Place {
        Vector2 point;

        Place(float x, float y) : point{x, y} {}
        Place(const Rectangle& element) {
            std::array<Vector3, 4> corners = element.Corners();
            point = {(corners[0].x + corners[2].x) / 2, (corners[0].y + corners[2].y) / 2};
        }
        Place(const char* key) : Place(Shown(key)) {}
        Place(const std::string& key) : Place(Shown(key)) {}
    };

    explicit Player(SteppedRun& run) : _run(run) {}

    void Wait(double seconds) { _run.Run(seconds); }
    void Hover(Place place) { Touch(InputEvent::Kind::TouchMove, place.point, 0); }
    void Press(Place place, int finger = 0) { Touch(InputEvent::Kind::TouchDown, place.point, finger); }
    void Move(Vector2 by) { Touch(InputEvent::Kind::TouchMove, _at + by, 0); }
    void Release() { Touch(InputEvent::Kind::TouchUp, _at, 0); }

    void Tap(Place place) {
        Press(place);
        Release();
    }

    void Hold(Place place, double seconds) {
        Press(place);
        Wait(seconds);
        Release();
    }

    // The finger rests before it lifts, so there is no fling.
    void Drag(Place place, Vector2 by) {
        Press(place);
        for (int step = 0; step < 4; ++step) Move(by / 4);
        Wait(0.5);
        Release();
    }

    void Type(std::string text) { Post({.kind = InputEvent::Kind::Text, .text = std::move(text)}); }

    void Hold(Key key, double seconds) {
        Post({.kind = InputEvent::Kind::KeyDown, .key = key});
        Wait(seconds);
        Post({.kind = InputEvent::Kind::KeyUp, .key = key});
    }

    void Hit(Key key) {
        Post({.kind = InputEvent::Kind::KeyDown, .key = key});
        Post({.kind = InputEvent::Kind::KeyUp, .key = key});
    }

protected:
    SteppedRun& _run;

private:
    static const Rectangle& Shown(std::string_view key) {
        Ref<SceneObject> element = SceneObject::FindActive(key);
        if (!element || !element->Get<Rectangle>()) {
            throw std::runtime_error("no element is shown: " + std::string(key));
        }
        return *element->Get<Rectangle>();
    }

    void Touch(InputEvent::Kind kind, Vector2 at, int finger) {
        _at = at;
        Post({.kind = kind, .finger = finger, .position = at});
    }

    void Post(InputEvent event) {
        Input::Instance().Post(std::move(event));
        _run.Step();
    }

    Vector2 _at;
};

}
