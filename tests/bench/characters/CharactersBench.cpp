// Frames in which 200 characters stand, run and strike, against ten times as many frames with 20. A ratio of 1 says
// that a character costs the same in a crowd. The graphics card's share is left out.

#include "demo/tools/SampleCharacters.h"
#include "demo/tools/SampleScripts.h"
#include "engine/content/Content.h"
#include "engine/motion/Motion.h"
#include "engine/physics/Physics.h"
#include "engine/world/Camera.h"
#include "engine/world/Sun.h"
#include "engine/world/WorldDrawing.h"
#include "tests/bench/Comparison.h"
#include "tests/bench/Frames.h"

using namespace vanta;

namespace {

// One frame at 60 a second, in seconds.
constexpr double Frame = 1.0 / 60;
constexpr int Frames = 120;

// Characters that appear only while they are measured. The constructor and Play both leave them
// hidden, so that two crowds can share one run without paying for each other.
class Crowd {
public:
    Crowd(SampleCharacters& characters, SteppedRun& run, int count) : _run(run) {
        for (int i = 0; i < count; ++i) {
            // Gives 18 different looks in turn: six of the first number, and three hair styles or
            // colours' worth of `i / 6 % 3` for each.
            ActorSyncPacket actor = characters.Actor(1 + i % 6, {i % 3, 0x7A4A2EFF, i / 6 % 3, 0x6B4226FF});
            // Rows of 20: 200 characters fill ten rows, with x from -10 to 9 and z from 0 to 9.
            actor.characterPacket.position = {{static_cast<float>(i % 20 - 10), 0, static_cast<float>(i / 20)}, 180};
            _all.push_back(characters.Spawn(actor));
        }
        run.Run(1);
        Show(false);
    }

    // A third each stands, runs, and strikes once a second.
    void Play(int frames) {
        Show(true);
        for (size_t i = 1; i < _all.size(); i += 3) SampleCharacters::SetRunning(*_all[i], true);
        for (int frame = 0; frame < frames; ++frame) {
            // Adding `i` spreads the strikes over 20 of the 60 frames: character 2 strikes in
            // frame 58, character 5 in frame 55.
            for (size_t i = 2; i < _all.size(); i += 3) {
                if ((frame + i) % 60 == 0) SampleCharacters::Play(*_all[i], "Attack1");
            }
            _run.Step(Frame);
        }
        Show(false);
    }

private:
    void Show(bool show) {
        for (const Ref<ZoneCharacterPC>& character : _all) character->Object().SetActive(show);
    }

    SteppedRun& _run;
    std::vector<Ref<ZoneCharacterPC>> _all;
};

// Plays 600 frames and divides by them, so that the whole and its phases are for a single frame.
void TellFrame(const char* name, Crowd& crowd) {
    constexpr int Count = 5 * Frames;
    bench::Phases phases;
    auto play = [&] { crowd.Play(Count); };
    double whole = bench::Seconds(play) * 1000;
    std::printf("a frame of %s: %.3f ms; charts %.3f, poses %.3f, drawing %.3f\n", name, whole / Count,
                phases.Milliseconds(Phase::FixedStep) / Count, phases.Milliseconds(Phase::Animation) / Count,
                phases.Milliseconds(Phase::Drawing) / Count);
}

}

int main() {
    Device device;
    Content content("demo/content", "client/resources");
    Physics physics;
    Motion motion;
    bench::IdleDevice graphics;
    WorldDrawing world;
    GamePlatform::Replaced<FineGraphics> options;
    SteppedRun run;
    SampleCharacters characters;
    if (!ConvertActionScripts("demo/content")) return 1;
    Ref<SceneObject> camera = SceneObject::Create("Camera");
    camera->Add<Camera>();
    camera->SetPosition({0, 3, -14});
    SceneObject::Create("Sun")->Add<Sun>()->Object().SetRotation(Quaternion::Euler({50, 0, 0}));

    Crowd many(characters, run, 200);
    Crowd few(characters, run, 20);
    // Both sides play 24,000 frames of a character, 200 x 120 and 20 x 1200, which is why equal
    // cost gives 1.
    bench::Compare("characters-200-against-20", [&] { many.Play(Frames); }, [&] { few.Play(10 * Frames); }, 5);
    TellFrame("20 in sight", few);
    TellFrame("200 in sight", many);
    // The camera looks along z, so from here the whole crowd is behind it.
    camera->SetPosition({0, 3, 500});
    TellFrame("200 out of sight", many);
}
