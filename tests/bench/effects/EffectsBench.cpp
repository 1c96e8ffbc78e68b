/*
 * Measures what particles and effects cost. First a drawn engine compares frames of the village
 * with and without rain, sand and night. Then, on an idle graphics device, a system of 20,000
 * particles runs against a plain loop with the same numbers, and 100 copies of each of two skill
 * effects are timed. Each bench function steps the run it is given and removes its own objects at
 * the end, so that the next one does not pay for them.
 */
#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <functional>
#include <string>
#include <vector>

#include "client/zone/streaming/ZoneStreaming.h"
#include "engine/Engine.h"
#include "engine/content/Content.h"
#include "engine/content/Template.h"
#include "engine/device/Device.h"
#include "engine/graphics/Picture.h"
#include "engine/object/ObjectRun.h"
#include "engine/world/Camera.h"
#include "engine/world/ParticleRenderer.h"
#include "engine/world/WorldDrawing.h"
#include "tests/bench/Comparison.h"
#include "tests/bench/Frames.h"

using namespace engine;

namespace {

// Shared by the plain loop and the particle system, as is the gravity, so that both do the same
// amount of work.
constexpr int Count = 20'000;
constexpr float Gravity = 3;

struct Corner {
    Vector3 position;
    Vector2 uv;
    ColorBytes color;
};

// What a plain loop has to do for a frame: move each particle, and write the corners of its square.
class PlainParticles {
public:
    // Upward speeds from 0 to 9.9, the range that the particle system gets as its start speed.
    PlainParticles() {
        for (int i = 0; i < Count; ++i) _velocities[i] = {0, i % 100 / 10.0f, 0};
    }

    void Step(float seconds) {
        // The share of speed that a drag of 0.1 leaves: about 0.9983 after a sixtieth of a second.
        float kept = 1 / (1 + 0.1f * seconds);
        for (int i = 0; i < Count; ++i) {
            _velocities[i].y -= Gravity * seconds;
            _velocities[i] = _velocities[i] * kept;
            _places[i] += _velocities[i] * seconds;
            // Age as a share of a life of 1000 seconds, so 0 is new and 1 is the end.
            _ages[i] += seconds / 1000;
            // The square shrinks from 0.1 to nothing over its life; at age 0.5 this is 0.025, half
            // of a side of 0.05.
            float half = 0.1f * (1 - _ages[i]) / 2;
            ColorBytes color = Lerp(Color{1, 0, 0}, Color{0, 0, 1}, _ages[i]);
            Vector3 right{half, 0, 0};
            Vector3 up{0, half, 0};
            Corner* corners = &_corners[i * 4];
            corners[0] = {_places[i] - right - up, {0, 0}, color};
            corners[1] = {_places[i] - right + up, {0, 1}, color};
            corners[2] = {_places[i] + right + up, {1, 1}, color};
            corners[3] = {_places[i] + right - up, {1, 0}, color};
        }
        // Nothing else reads the corners, so the compiler could otherwise drop the work of writing
        // them.
        bench::Keep(_corners.data());
    }

private:
    std::vector<Vector3> _places = std::vector<Vector3>(Count);
    std::vector<Vector3> _velocities = std::vector<Vector3>(Count);
    std::vector<float> _ages = std::vector<float>(Count);
    std::vector<Corner> _corners = std::vector<Corner>(Count * 4);
};

// Whole frames, from the clock to the draw call.
void BenchParticles(SteppedRun& run) {
    Ref<SceneObject> object = SceneObject::Create("particles");
    object->SetPosition({0, 0, 10});
    // Inactive until all its settings are in place, so that it does not start with half of them.
    object->SetActive(false);
    Ref<ParticleSystem> system = object->Add<ParticleSystem>();
    object->Add<ParticleRenderer>();
    // All particles come in one burst, and with a life of 1000 seconds none dies during the
    // measurement, so the count stays at 20,000.
    system->burst = system->most = Count;
    system->life = 1000;
    system->startSpeed = {0, 10};
    system->gravity = Gravity;
    system->drag = 0.1f;
    system->size = 0.1f;
    system->sizeOverLife = Gradient<float>({{0, 1}, {1, 0}});
    system->colorOverLife = Gradient<Color>({{0, {1, 0, 0}}, {1, {0, 0, 1}}});
    object->SetActive(true);
    PlainParticles plain;
    bench::Compare("effects/particles", [&] { run.Step(); }, [&] { plain.Step(1 / 60.0f); }, 300);
    std::printf("  %zu particles\n", system->Living());
    object->Destroy();
}

// Sets 100 copies in a grid before the camera, x from -5 to 4 and z from 10 to 19, and tells what
// a single frame of them costs.
void BenchEffects(SteppedRun& run, const std::string& address) {
    Asset<Template> effect = Content::Instance().Load<Template>(address).Wait();
    std::vector<Ref<SceneObject>> played;
    for (int i = 0; i < 100; ++i) {
        played.push_back(SceneObject::Copy(effect->Root()));
        played.back()->SetPosition({i % 10 - 5.0f, 0, 10.0f + i / 10});
    }
    // Lets the effects get going, since a frame at their very start would have few particles to
    // show.
    run.Run(0.1);
    auto step = [&] { run.Step(); };
    // Only one step is timed, and the draw calls and particles are read right after it, so that
    // all the numbers belong to the same moment.
    double seconds = bench::Seconds(step);
    size_t particles = 0;
    for (const Ref<ParticleSystem>& system : Scenes::FindAllLive<ParticleSystem>()) particles += system->Living();
    std::printf("100 x %s: %d draw calls, %zu particles, %.0f us\n", address.c_str(),
                GraphicsDevice::Instance().Counts().drawCalls, particles, seconds * 1e6);
    for (Ref<SceneObject>& object : played) object->Destroy();
}

// What something costs on the screen, in a view of the village. `show` switches it on and off in turn, so that whatever
// else the machine does affects both.
void CompareFrames(SteppedRun& run, const char* name, const std::function<void(bool)>& show) {
    auto draw = [&] {
        run.Step();
        // Reading the screen back waits until the picture is finished, so the time holds the
        // drawing too.
        bench::Keep(GraphicsDevice::Instance().ReadScreen());
    };
    run.Run(2);
    // The fastest frame without it at index 0 and with it at index 1, in seconds. A frame slower
    // than the starting second would not be recorded.
    double best[] = {1, 1};
    for (int i = 0; i < 200; ++i) {
        bool isShown = i % 2;
        // Switched before the clock starts, so that the call itself is not counted.
        show(isShown);
        best[isShown] = std::min(best[isShown], bench::Seconds(draw));
    }
    std::printf("%s: a frame of the village takes %.2f ms instead of %.2f ms\n", name, best[1] * 1000, best[0] * 1000);
}

void BenchWeather(SteppedRun& run) {
    // Has to come before the loop, which hangs the weather on the scene's main camera.
    Content::Instance().LoadScene("Sample/Village.scene").Wait();
    for (const char* air : {"Rain", "Sand"}) {
        Asset<Template> shown = Content::Instance().Load<Template>(std::string("System/") + air + ".txt").Wait();
        Ref<SceneObject> object = SceneObject::Copy(shown->Root(), &Camera::Main()->Object());
        CompareFrames(run, air, [&](bool isShown) {
            // Switches the renderers and leaves the particle systems enabled, so the difference
            // tells of drawing the particles rather than of moving them.
            for (const Ref<ParticleRenderer>& renderer : object->FindAll<ParticleRenderer>()) {
                renderer->SetEnabled(isShown);
            }
        });
        object->Destroy();
    }
    Scenes::RemoveAll();
}

// With its lamps, and their light on the ground and the houses.
void BenchNight(SteppedRun& run) {
    Ref<Scene> scene = Content::Instance().LoadScene("Zone/Village.scene").Wait();
    vanta::ZoneStreaming& zone = vanta::ZoneStreaming::CreateInScene(*scene);
    zone.Init();
    vanta::RoutineHandle streaming = zone.StartStream(Vector3());
    // Frames measured while the zone is still streaming in would include the loading.
    run.RunUntil([&] { return !streaming.Running(); });
    Ref<Camera> camera = SceneObject::Create("camera")->Add<Camera>();
    camera->fieldOfView = 40;
    camera->Object().SetPosition({-8, 9, -8});
    camera->Object().SetRotation(Quaternion::Euler({38, 45, 0}));
    CompareFrames(run, "Night", [&](bool isShown) {
        // Shown is midnight and hidden is noon, so the printed difference is that of night against
        // day.
        zone.SetTimeOfDay(isShown ? 0 : 12, true);
        zone.SetActiveDayNightObjects();
    });
    Scenes::RemoveAll();
}

// The engine lives only in this function, so it is gone before `main` sets up its own content and
// device.
void BenchPictures() {
    // The 0 keeps a video driver that the environment already names.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    Engine engine({.title = "bench", .width = 1280, .height = 720, .silent = true});
    SteppedRun run;
    BenchWeather(run);
    BenchNight(run);
}

}

int main() {
    BenchPictures();
    Content content("demo/content", "client/resources");
    Device device;
    bench::IdleDevice graphics;
    WorldDrawing drawing;
    SteppedRun run;
    SceneObject::Create("camera")->Add<Camera>();
    BenchParticles(run);
    BenchEffects(run, "Skill/Common/FX_Hit_EF01.prefab");
    BenchEffects(run, "Skill/Common/FX_LevelUp_EF01.prefab");
}
