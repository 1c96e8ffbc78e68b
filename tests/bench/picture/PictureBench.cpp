/*
 * Times whole frames of the sample village in several settings, each against clearing and reading
 * back a picture of the same size, and then the frame cost of controls that do not move. The
 * settings of the first part build on each other: canvas, world alone, bloom, high range and half
 * scale are switched on one live scene, so their order decides what each line means. The second
 * part runs in an engine of its own, because the video driver is chosen before an engine is built.
 */
#include <cstdio>
#include <cstdlib>

#include "engine/Engine.h"
#include "engine/content/Template.h"
#include "engine/graphics/Picture.h"
#include "engine/object/ObjectRun.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScreenCanvas.h"
#include "engine/world/PostVolume.h"
#include "engine/world/WorldDrawing.h"
#include "tests/bench/Comparison.h"

using namespace engine;

namespace {

constexpr int Elements = 2'000;

Ref<SceneObject> AddCanvas() {
    return &SceneObject::Create("canvas")->Add<ScreenCanvas>()->Object();
}

// The sample village behind a screen full of controls, against an empty picture of the same size.
void BenchScene(SteppedRun& run) {
    Content::Instance().LoadScene("Sample/Village.scene").Wait();
    Ref<SceneObject> canvas = AddCanvas();
    Asset<Template> controls = Content::Instance().Load<Template>("Sample/Controls.txt").Wait();
    SceneObject::Copy(controls->Root(), canvas);
    canvas->Find<Image>()->Object().SetActive(false);
    run.Run(0.5);

    GraphicsDevice& device = GraphicsDevice::Instance();
    // Reading the screen back makes the frame wait for its finished picture. The empty side reads
    // back too, so that this cost is in both.
    auto draw = [&] {
        run.Step();
        bench::Keep(device.ReadScreen());
    };
    auto clear = [&] {
        device.Begin({.clearColor = Color(), .clearDepth = true});
        bench::Keep(device.ReadScreen());
    };
    bench::Compare("picture/scene", draw, clear);
    std::printf("  %d draw calls, %d triangles\n", device.Counts().drawCalls, device.Counts().triangles);
    // From here on the controls are out of the picture, and what remains is the world.
    canvas->SetActive(false);
    bench::Compare("picture/world", draw, clear);
    Ref<PostVolume> volume = SceneObject::Create("volume")->Add<PostVolume>();
    bench::Compare("picture/bloom", draw, clear);
    WorldDrawing::Instance().highDynamicRange = true;
    bench::Compare("picture/bloom-high-range", draw, clear);
    volume->Object().Destroy();
    // The volume is gone again, but the high range set above still holds for this measurement.
    WorldDrawing::Instance().renderScale = 0.5f;
    bench::Compare("picture/half-scale", draw, clear);
    WorldDrawing::Instance().renderScale = 1;
    Scenes::RemoveAll();
    Ref<SceneObject> alone = AddCanvas();
    SceneObject::Copy(controls->Root(), alone);
    run.Run(0.5);
    bench::Compare("picture/interface", draw, clear);
    alone->Destroy();
}

// What elements that stand still cost beyond being drawn: nothing is drawn here.
void BenchStillElements(SteppedRun& run) {
    auto step = [&] { run.Step(); };
    // In seconds, and only a start for the minimum: a frame faster than one second replaces it.
    double empty = 1;
    double full = 1;
    // The fastest of 200 frames is kept, since disturbances by other programs only ever add time.
    for (int i = 0; i < 200; ++i) empty = std::min(empty, bench::Seconds(step));
    Ref<SceneObject> canvas = AddCanvas();
    for (int i = 0; i < Elements; ++i) {
        Rectangle& element = SceneObject::Create("element", canvas)->Add<Image>()->Element();
        element.SetSizeDelta({20, 20});
        // 50 in a row, 24 units apart, which leaves 4 between elements of 20. Element 123 is in
        // column 23 and row 2, at -48 and -432.
        element.SetAnchoredPosition({i % 50 * 24.0f - 600, i / 50 * 24.0f - 480});
    }
    // Time for the new elements to be laid out, so that the frames measured next find them at
    // rest.
    run.Run(0.5);
    for (int i = 0; i < 200; ++i) full = std::min(full, bench::Seconds(step));
    std::printf("a frame of %d still elements takes %.1f us more than an empty one\n", Elements, (full - empty) * 1e6);
}

}

int main() {
    // The 0 keeps a driver that is already set in the environment.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    {
        Engine engine({.title = "bench", .width = 1280, .height = 720, .silent = true});
        SteppedRun run;
        BenchScene(run);
    }
    // A window that cannot draw only counts.
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    // The first engine has ended with its block, so this one starts afresh and meets the new
    // driver setting.
    Engine engine({.title = "bench", .width = 1280, .height = 720, .silent = true});
    SteppedRun run;
    BenchStillElements(run);
}
