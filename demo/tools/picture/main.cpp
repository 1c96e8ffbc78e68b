// Shows content without a screen: writes a picture of a window, a model or a scene, as it looks after some seconds.

#include <cstdio>
#include <cstdlib>

#include "engine/Engine.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Parse.h"
#include "engine/content/Template.h"
#include "engine/graphics/Picture.h"
#include "engine/object/ObjectRun.h"
#include "engine/ui/Canvas.h"
#include "engine/world/Camera.h"
#include "engine/world/Renderer.h"
#include "engine/world/Sun.h"

using namespace engine;

namespace {

void ShowElement(const Template& element) {
    Ref<SceneObject> canvas = SceneObject::Create("canvas");
    canvas->Add<Canvas>();
    SceneObject::Copy(element.Root(), canvas);
}

// Low starts at plus infinity and high at minus infinity, so the first renderer replaces both.
// Boxes hold a centre and a full size: one centred on x 1 with size 2 covers 0 to 2, another
// centred on 4 with size 2 covers 3 to 5, and together they give centre 2.5 and size 5.
Box BoundsOfAll() {
    Vector3 low{INFINITY, INFINITY, INFINITY};
    Vector3 high = -low;
    for (const Ref<Renderer>& renderer : Scenes::FindAllLive<Renderer>()) {
        Box box = renderer->Bounds();
        Vector3 half = box.size * 0.5f;
        low = {std::min(low.x, box.center.x - half.x), std::min(low.y, box.center.y - half.y),
               std::min(low.z, box.center.z - half.z)};
        high = {std::max(high.x, box.center.x + half.x), std::max(high.y, box.center.y + half.y),
                std::max(high.z, box.center.z + half.z)};
    }
    // With no live renderer low is still infinite, and its sum with high would be no number.
    return IsFinite(low) ? Box{(low + high) * 0.5f, high - low} : Box();
}

// Models come without light, and without anyone who looks at them.
void LightAndLookAt(const Box& box) {
    if (!Scenes::FindLive<Sun>())
        SceneObject::Create("sun")->Add<Sun>()->Object().SetRotation(Quaternion::Euler({40, 210, 0}));
    Ref<Camera> camera = SceneObject::Create("camera")->Add<Camera>();
    camera->fieldOfView = 30;
    // Bodies face forward, so they are seen from there.
    Vector3 direction = Vector3{-0.3f, 0.25f, 1}.Normalized();
    // Steps back by 1.6 diagonals: a box of 2 by 1 by 2 has a diagonal of 3, so the camera stands
    // 4.8 plus the near plane from its centre.
    camera->Object().SetPosition(box.center + direction * (box.size.Length() * 1.6f + camera->nearPlane));
    camera->Object().SetRotation(Quaternion::Look(-direction));
}

// What a player does before the picture is taken.
class Player {
public:
    explicit Player(SteppedRun& run) : _run(run) {}

    // False when there is no such thing to do.
    bool Do(std::string_view action, const std::string& what) {
        if (action == "wait") {
            _run.Run(Parse<double>(what).value_or(0));
        } else if (action == "type") {
            Post({.kind = InputEvent::Kind::Text, .text = what});
        } else if (action == "hover") {
            Touch(InputEvent::Kind::TouchMove, 0, what);
        } else if (action == "click") {
            // Touch looks the element up anew each time, so the release goes to where it stands
            // 0.2 seconds after the press.
            Touch(InputEvent::Kind::TouchDown, 0, what);
            Touch(InputEvent::Kind::TouchUp, 0, what);
        } else if (action == "hold") {
            // Counts from 1, as finger 0 serves hover and click. No release follows, so the touch
            // lasts into the picture.
            Touch(InputEvent::Kind::TouchDown, ++_fingers, what);
        } else {
            return false;
        }
        return true;
    }

private:
    // Gives the program time to react to one event before the next is posted.
    void Post(InputEvent event) {
        Input::Instance().Post(std::move(event));
        _run.Run(0.2);
    }

    // A key without an active element that has a rectangle is logged and posts nothing. Do still
    // returns true, so the picture is taken all the same.
    void Touch(InputEvent::Kind kind, int finger, const std::string& key) {
        Ref<SceneObject> element = SceneObject::FindActive(key);
        Ref<Rectangle> rectangle = element ? element->Get<Rectangle>() : nullptr;
        if (!rectangle) return Log::Error("no element " + key);
        std::array<Vector3, 4> corners = rectangle->Corners();
        Vector3 middle = (corners[0] + corners[2]) * 0.5f;
        Post({.kind = kind, .finger = finger, .position = {middle.x, middle.y}});
    }

    SteppedRun& _run;
    int _fingers = 0;
};

int Fail(const char* problem) {
    std::fprintf(stderr, "%s\n", problem);
    return 1;
}

}

int main(int count, char** arguments) {
    const char* usage =
        "usage: picture ADDRESS FILE.png [size=WIDTH,HEIGHT] [ACTION...]\n"
        "actions: hover=KEY click=KEY hold=KEY type=TEXT wait=SECONDS";
    if (count < 3) return Fail(usage);
    std::vector<std::pair<std::string, std::string>> actions;
    Vector2 size{1280, 720};
    for (int i = 3; i < count; ++i) {
        std::string_view word = arguments[i];
        // Splits at the first sign only: type=a=b types a=b.
        size_t end = word.find('=');
        if (end == std::string_view::npos) return Fail(usage);
        actions.emplace_back(word.substr(0, end), word.substr(end + 1));
        // A size is no action: its value goes into the window size and the entry is taken off
        // again, so Player never sees it.
        if (actions.back().first != "size") continue;
        if (!ReadFieldValue(actions.back().second, size)) return Fail(usage);
        actions.pop_back();
    }

    // The 0 keeps a driver that the environment already names. This has to come before the engine,
    // as SDL reads it when video starts.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    Engine engine(
        {.title = "picture", .width = static_cast<int>(size.x), .height = static_cast<int>(size.y), .silent = true});
    if (Device::Instance().graphicsName.empty()) return Fail("nothing can be drawn here");

    SteppedRun run;
    Asset<Template> shown = Content::Instance().Load<Template>(arguments[1]).Wait();
    if (!shown) return 1;
    // A rectangle at the root marks a window. All else is loaded again as a scene, and gets a
    // camera only if it brings no main one.
    if (shown->Root()->Get<Rectangle>()) {
        ShowElement(*shown);
    } else {
        Content::Instance().LoadScene(arguments[1]).Wait();
        if (!Camera::Main()) LightAndLookAt(BoundsOfAll());
    }
    run.Run(0.5);
    Player player(run);
    for (auto& [action, what] : actions) {
        if (!player.Do(action, what)) return Fail(usage);
    }
    return Files::Write(arguments[2], GraphicsDevice::Instance().ReadScreen().ToPng()) ? 0 : 1;
}
