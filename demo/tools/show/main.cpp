// Shows a window, a model or a scene, in a window or as a picture for which no screen is needed.

#include <cstdio>
#include <cstdlib>

#include "demo/tools/Player.h"
#include "engine/Engine.h"
#include "engine/base/Files.h"
#include "engine/base/Parse.h"
#include "engine/content/Template.h"
#include "engine/graphics/Picture.h"
#include "engine/object/ObjectRun.h"
#include "engine/ui/ScreenCanvas.h"
#include "engine/window/WindowedRun.h"
#include "engine/world/Camera.h"
#include "engine/world/Renderer.h"
#include "engine/world/Sun.h"

using namespace engine;

namespace {

void ShowElement(const Template& element) {
    Ref<SceneObject> canvas = SceneObject::Create("canvas");
    canvas->Add<ScreenCanvas>();
    SceneObject::Copy(element.Root(), canvas);
}

Box BoundsOfAll() {
    Vector3 low{INFINITY, INFINITY, INFINITY};
    Vector3 high = -low;
    for (const Ref<Renderer>& renderer : Scenes::FindAllLive<Renderer>()) {
        Box box = renderer->Bounds();
        low = Min(low, box.center - box.size / 2);
        high = Max(high, box.center + box.size / 2);
    }
    return IsFinite(low) ? Box::Between(low, high) : Box();
}

// Models come without light, and without anyone who looks at them.
void LightAndLookAt(const Box& box) {
    if (!Scenes::FindLive<Sun>()) {
        SceneObject::Create("sun")->Add<Sun>()->Object().SetRotation(Quaternion::Euler({40, 210, 0}));
    }
    Ref<Camera> camera = SceneObject::Create("camera")->Add<Camera>();
    camera->fieldOfView = 30;
    // Bodies face forward, so they are seen from there.
    Vector3 direction = Vector3{-0.3f, 0.25f, 1}.Normalized();
    camera->Object().SetPosition(box.center + direction * (box.size.Length() * 1.6f + camera->nearPlane));
    camera->Object().SetRotation(Quaternion::Look(-direction));
}

// False when there is no such thing to do.
bool Do(Player& player, std::string_view action, const std::string& what) {
    if (action == "type") {
        player.Type(what);
    } else if (action == "hover") {
        player.Hover(what);
    } else if (action == "click") {
        player.Tap(what);
    } else if (action == "hold") {
        static int fingers = 0;
        player.Press(what, ++fingers);
    } else if (action != "wait") {
        return false;
    }
    player.Wait(action == "wait" ? Parse<double>(what).value_or(0) : 0.2);
    return true;
}

void Show(const std::string& address, const Template& shown) {
    if (shown.Root()->Get<Rectangle>()) return ShowElement(shown);
    Content::Instance().LoadScene(address).Wait();
    if (!Camera::Main()) LightAndLookAt(BoundsOfAll());
}

struct Options {
    std::string address;
    std::string file;
    Vector2 size{1280, 720};
    std::vector<std::pair<std::string, std::string>> actions;
};

bool ReadOptions(int count, char** arguments, Options& options) {
    if (count < 2) return false;
    options.address = arguments[1];
    for (int i = 2; i < count; ++i) {
        std::string_view word = arguments[i];
        size_t end = word.find('=');
        if (i == 2 && end == std::string_view::npos) {
            options.file = word;
            continue;
        }
        std::string name(word.substr(0, end));
        std::string value(word.substr(std::min(end, word.size() - 1) + 1));
        if (name != "size") {
            options.actions.emplace_back(name, value);
        } else if (!ReadFieldValue(value, options.size)) {
            return false;
        }
    }
    return true;
}

int Fail(const char* problem) {
    std::fprintf(stderr, "%s\n", problem);
    return 1;
}

int FailOptions() {
    return Fail(
        "usage: show ADDRESS [FILE.png] [size=WIDTH,HEIGHT] [ACTION...]\n"
        "before a picture a player may act: hover=KEY click=KEY hold=KEY type=TEXT wait=SECONDS");
}

}

int main(int count, char** arguments) {
    Options options;
    if (!ReadOptions(count, arguments, options)) return FailOptions();
    if (!options.file.empty()) setenv("SDL_VIDEODRIVER", "offscreen", 0);
    Engine engine({.title = options.address,
                   .width = static_cast<int>(options.size.x),
                   .height = static_cast<int>(options.size.y),
                   .silent = !options.file.empty()});
    if (Device::Instance().graphicsName.empty()) return Fail("nothing can be drawn here");
    Asset<Template> shown = Content::Instance().Load<Template>(options.address).Wait();
    if (!shown) return 1;

    if (options.file.empty()) {
        WindowedRun run(engine.GetWindow());
        Show(options.address, *shown);
        run.Run();
        return 0;
    }
    SteppedRun run;
    Show(options.address, *shown);
    run.Run(0.5);
    Player player(run);
    for (auto& [action, what] : options.actions) {
        if (!Do(player, action, what)) return FailOptions();
    }
    return Files::Write(options.file, GraphicsDevice::Instance().ReadScreen().ToPng()) ? 0 : 1;
}
