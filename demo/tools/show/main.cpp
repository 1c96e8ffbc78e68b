// Shows a window, a model or a scene, in a window or as a picture for which no screen is needed.

#include <cstdlib>
#include <functional>
#include <stdexcept>

#include "demo/tools/Complaints.h"
#include "demo/tools/Player.h"
#include "demo/tools/SampleGame.h"
#include "engine/Engine.h"
#include "engine/base/CommandLine.h"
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

using namespace vanta;

namespace {

void ShowElement(const Template& element) {
    Ref<SceneObject> canvas = SceneObject::Create("canvas");
    canvas->Add<ScreenCanvas>();
    SceneObject::Copy(element.Root(), canvas);
}

// Low and high start inverted, so the first box sets both. Boxes centred on x 0 with size 2 and on
// 5 with size 4 reach from -1 to 7. If no renderer is live, low stays infinite and a default box
// is returned.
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

// The template only decides the way: a rectangle at its root makes it a window, which is copied
// onto a canvas; otherwise the address is loaded once more as a scene. Throws when that yields
// neither camera, renderer nor canvas.
void Show(const std::string& address, const Template& shown) {
    if (shown.Root()->Get<Rectangle>()) return ShowElement(shown);
    Content::Instance().LoadScene(address).Wait();
    // Nearly any text reads as a template, of objects that are nothing but names.
    if (!Camera::Main() && !Scenes::FindLive<Renderer>() && !Scenes::FindLive<ScreenCanvas>()) {
        throw std::runtime_error(address + " is no window, model or scene: there is nothing to see");
    }
    if (!Camera::Main()) LightAndLookAt(BoundsOfAll());
}

using Action = std::function<void(Player&)>;

// Empty if the word is no action.
Action ReadAction(std::string_view word) {
    size_t end = word.find('=');
    if (end == word.npos) return {};
    std::string_view name = word.substr(0, end);
    // Copied into a string because the actions run long after the word was read, and each keeps
    // its own copy.
    std::string what(word.substr(end + 1));
    if (name == "type") return [=](Player& player) { player.Type(what); };
    if (name == "hover") return [=](Player& player) { player.Hover(what); };
    if (name == "click") return [=](Player& player) { player.Tap(what); };
    // Static, so the lambda uses this one counter instead of a copy. It is raised when the action
    // runs: two holds press with fingers 1 and 2.
    static int fingers = 0;
    if (name == "hold") return [=](Player& player) { player.Press(what, ++fingers); };
    // Parsed here and not when the action runs, so that wait=abc already yields no action while
    // the arguments are read.
    std::optional<double> seconds = Parse<double>(what);
    if (name == "wait" && seconds) return [=](Player& player) { player.Wait(*seconds); };
    return {};
}

struct Options {
    std::string address;
    std::string file;
    std::vector<Action> actions;
    int width = 1280;
    int height = 720;
};

// The returned line writes into options through references, so options has to outlive it.
CommandLine DescribeOptions(Options& options) {
    CommandLine line("show", "Shows a window, a model or a scene. Fails if the log has warnings.");
    line.Add("ADDRESS", "its path below demo/content or client/resources", options.address);
    line.Add("[FILE.png]", "writes a picture instead of opening a window", [&](std::string_view file) {
        options.file = file;
        return file.ends_with(".png");
    });
    // An empty function equals nullptr, so this is false for a word that ReadAction did not
    // accept.
    line.Add("[ACTION...]", "before the picture: hover=KEY click=KEY hold=KEY type=TEXT wait=SECONDS",
             [&](std::string_view word) { return options.actions.emplace_back(ReadAction(word)) != nullptr; });
    line.AddSize(options.width, options.height);
    return line;
}

void TakePicture(const Options& options, const Template& shown) {
    SteppedRun run;
    Executor texts = LoadSampleTexts();
    // The texts load while frames go by, which the run has to supply. Show comes after, so it
    // finds them loaded.
    run.RunUntil([&] { return !texts->IsRunning(); });
    Show(options.address, shown);
    run.Run(0.5);
    Player player(run);
    for (const Action& action : options.actions) {
        action(player);
        player.Wait(0.2);
    }
    // A failure is logged, and so fails the program.
    Files::Write(options.file, GraphicsDevice::Instance().ReadScreen().ToPng());
}

}

// The whole body is the try block, so failures of the engine's start and of Show land in the
// handler, where the locals are already gone.
int main(int count, char** arguments) try {
    Options options;
    if (std::optional<int> exitCode = DescribeOptions(options).Read(count, arguments)) return *exitCode;
    // Only a picture does without a screen. The variable is set before the engine starts, and 0
    // leaves one that is already there.
    if (!options.file.empty()) setenv("SDL_VIDEODRIVER", "offscreen", 0);
    Engine engine(
        {.title = options.address, .width = options.width, .height = options.height, .silent = !options.file.empty()});
    if (Device::Instance().graphicsName.empty()) throw std::runtime_error("nothing can be drawn here");
    Complaints complaints;
    Asset<Template> shown = Content::Instance().Load<Template>(options.address).Wait();
    if (!shown) return 1;

    if (options.file.empty()) {
        WindowedRun run(engine.GetWindow());
        // The texts finish loading while the run goes on, so the showing is handed over as a
        // follow-up before Run starts.
        CoroutineManager::Wait(LoadSampleTexts(), [&] {
            // Unless there is something to see.
            Device::Instance().wantsQuit = true;
            // If this throws, the reset below is skipped and the request to quit stands, so no
            // empty window stays open.
            Show(options.address, *shown);
            Device::Instance().wantsQuit = false;
        });
        run.Run();
    } else {
        TakePicture(options, *shown);
    }
    return complaints.ExitCode();
} catch (const std::exception& failure) {
    Log::Error(failure.what());
    return 1;
}
