// Shows content without a screen: writes a picture of a window, a model or a scene, as it looks after some seconds.

#include <cstdio>
#include <cstdlib>

#include "engine/Engine.h"
#include "engine/base/Files.h"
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
    camera->Object().SetPosition(box.center + direction * (box.size.Length() * 1.6f + camera->nearPlane));
    camera->Object().SetRotation(Quaternion::Look(-direction));
}

int Fail(const char* problem) {
    std::fprintf(stderr, "%s\n", problem);
    return 1;
}

}

int main(int count, char** arguments) {
    if (count < 3 || count > 6) return Fail("usage: picture ADDRESS FILE.png [SECONDS [WIDTH HEIGHT]]");
    auto number = [&](int place, double otherwise) {
        return place < count ? Parse<double>(arguments[place]).value_or(otherwise) : otherwise;
    };
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    Engine engine({.title = "picture",
                   .width = static_cast<int>(number(4, 1280)),
                   .height = static_cast<int>(number(5, 720)),
                   .silent = true});
    if (Device::Instance().graphicsName.empty()) return Fail("nothing can be drawn here");

    SteppedRun run;
    Asset<Template> shown = Content::Instance().Load<Template>(arguments[1]).Wait();
    if (!shown) return 1;
    if (shown->Root()->Get<Rectangle>()) {
        ShowElement(*shown);
    } else {
        Content::Instance().LoadScene(arguments[1]).Wait();
        if (!Camera::Main()) LightAndLookAt(BoundsOfAll());
    }
    run.Run(number(3, 0.5));
    return Files::Write(arguments[2], GraphicsDevice::Instance().ReadScreen().ToPng()) ? 0 : 1;
}
