// Takes the pictures that are made of the sample's own models: the portraits of those who speak, some of them animated,
// of the classes and of bosses, the icons of pets, the two movies of the login, the cards of faces and hair, the
// dungeons and the pictures of events. Run it from the top of the repository.

#include <cstdlib>
#include <vector>

#include "demo/tools/studio/Backdrops.h"
#include "demo/tools/studio/EventPictures.h"
#include "demo/tools/studio/MovieFile.h"
#include "demo/tools/studio/Portraits.h"
#include "engine/Engine.h"
#include "engine/base/CommandLine.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/base/Unicode.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/object/ObjectRun.h"
#include "engine/world/Camera.h"
#include "engine/world/Sun.h"

using namespace engine;

namespace {

constexpr int PerSecond = 24;
// All clips that loop come out even in this time.
constexpr int MovieSeconds = 12;
constexpr int LookSize = 144;

// Each shot moves the world on by one picture's time before the screen is read, so successive
// shots of a movie show motion at its true speed.
Picture Shoot(SteppedRun& run, Vector3 from, Vector3 at) {
    SceneObject& camera = Camera::Main()->Object();
    camera.SetPosition(from);
    camera.SetRotation(Quaternion::Look(at - from));
    run.Step(1.0 / PerSecond);
    return GraphicsDevice::Instance().ReadScreen();
}

// The camera sways once, so that the end meets the beginning.
void Film(SteppedRun& run, const std::string& path, Vector3 from, Vector3 at, float sway) {
    WriteMovie(MovieForm::Mp4, path, MovieSeconds * PerSecond, PerSecond, [&](int number) {
        // Picture 288 would close the circle and equal picture 0, but the last one is 287, so no
        // picture is doubled where the movie repeats.
        float angle = 2 * Pi * static_cast<float>(number) / (MovieSeconds * PerSecond);
        return Shoot(run, from + Vector3{std::sin(angle), 0, 0.3f * std::cos(angle)} * sway, at);
    });
}

// The square in its middle.
Picture Shrink(const Picture& screen) {
    // At 1280 by 720 each small pixel is the mean of 5 by 5, and 280 columns are left out on
    // either side.
    int step = screen.Height() / LookSize;
    int left = (screen.Width() - screen.Height()) / 2;
    Picture small(LookSize, LookSize);
    for (int i = 0; i < LookSize * LookSize; ++i) {
        int x = i % LookSize, y = i / LookSize;
        Color mean;
        for (int k = 0; k < step * step; ++k) {
            // The first sample has weight 1 and so replaces whatever the mean began with.
            mean =
                Lerp(mean, screen.At(left + x * step + k % step, y * step + k / step), 1 / static_cast<float>(k + 1));
        }
        small.At(x, y) = mean;
    }
    return small;
}

void TakeLooks(SteppedRun& run, const std::string& type) {
    Ref<SceneObject> model = PlaceHero(type);
    // A still pose keeps the head in place, as its position is measured once for all six cards.
    model->Get<ClipPlayer>()->Stop();
    // Plain clothes hide neither face nor hair.
    for (auto gear : {"arms", "body"}) model->Child(gear)->SetActive(false);
    Ref<SceneObject> clothes =
        Content::Instance().Instantiate(Format("Art/Piece/pc_{0}_body.glb", ToLower(type))).Wait();
    run.Step();
    // The name is searched in the whole scene, not in this model, so the heroes taken before must
    // be gone by now. The small lift moves the aim from the bone up towards the middle of the
    // head.
    Vector3 head = SceneObject::FindActive("Bip001 Head")->Position() + Vector3{0, 0.11f, 0};
    for (std::string kind : {"face", "hair"}) {
        for (int shown = 1; shown <= 3; ++shown) {
            for (int look = 1; look <= 3; ++look) {
                // The kind that is not being shown stays at its first look: the card for hair 2
                // has face 1 and hair 2.
                model->Child(Format("face_{0}", look))->SetActive(look == (kind == "face" ? shown : 1));
                model->Child(Format("hair_{0}", look))->SetActive(look == (kind == "hair" ? shown : 1));
            }
            // A face is seen almost from the front, hair from the side and a little from the
            // front.
            Vector3 away = kind == "face" ? Vector3{0.1f, 0, 1} : Vector3{1.3f, 0, 0.7f};
            Files::Write(Format("demo/content/Art/Icon_RuntimeLoad/Look/{0}_{1}{2}.png", type, kind, shown),
                         Shrink(Shoot(run, head + away, head)).ToPng());
        }
    }
    clothes->Destroy();
    model->Destroy();
}

// Its movies, and the cards of faces and hair.
void TakeLogin(SteppedRun& run) {
    // Also the order from left to right in the second movie. The village has an object of each
    // name.
    constexpr const char* Heroes[] = {"Knight", "Archer", "Wizard", "Warrior", "Cleric", "Assassin"};
    Content::Instance().LoadScene("Sample/Village.scene").Wait();
    std::vector<Ref<SceneObject>> heroes;
    // They turn a little towards the middle.
    auto place = [](SceneObject& hero, Vector3 at) {
        hero.SetPosition(at);
        hero.SetRotation(Quaternion::Euler({0, 180 + 4 * at.x, 0}));
    };
    for (auto type : Heroes) {
        // The village's own figure only lends its place to the finer model and then goes, so that
        // the two do not stand in each other.
        Ref<SceneObject> usual = SceneObject::FindActive(type);
        heroes.push_back(PlaceHero(type));
        place(*heroes.back(), usual->Position());
        usual->Destroy();
    }
    Film(run, "client/resources/VantaDownload_F.mp4", {0, 1.7f, -11}, {0, 1.2f, 0}, 1);

    // Before the village, at both sides of the title's buttons.
    SceneObject::FindActive("People")->Destroy();
    // Three heroes on each side, with a gap of 3.9 between: -3.85, -2.9, -1.95, then 1.95, 2.9 and
    // 3.85. The outer ones stand a little further back.
    float x = -3.85f;
    for (const Ref<SceneObject>& hero : heroes) {
        place(*hero, {x, 0, -4.8f + 0.2f * std::abs(x)});
        x += x < -2 || x > 0 ? 0.95f : 3.9f;
    }
    Film(run, "demo/data/movies/VantaTitle_F.mp4", {0, 1.9f, -11}, {0, 3.4f, 20}, 0.25f);
    for (const Ref<SceneObject>& hero : heroes) hero->Destroy();

    // The cards need a plain ground. This takes the village apart for good, so both movies must
    // have been filmed before.
    for (auto name : {"Ground", "Village", "Woods"}) SceneObject::FindActive(name)->Destroy();
    Scenes::FindLive<Sun>()->Object().SetRotation(Quaternion::Euler({15, 200, 0}));
    Camera::Main()->background = Color::FromRgba(0x2A323FFF);
    Camera::Main()->fieldOfView = 20;
    for (auto type : Heroes) TakeLooks(run, type);
}

struct Series {
    const char* option;
    const char* help;
    void (*take)(SteppedRun& run);
};
// They run in this order, whatever the order of the options. The series that need an empty place
// stand before the login, which loads a scene.
constexpr Series AllSeries[] = {
    {"--portraits", "only the portraits", TakePortraits},
    {"--heroes", "only the classes", TakeHeroes},
    {"--bosses", "only the bosses", TakeBosses},
    {"--pets", "only the icons of pets", TakePets},
    {"--login", "only the login's movies, and the cards of faces and hair", TakeLogin},
    {"--dungeons", "only the dungeons", vanta::TakeBackdrops},
    {"--events", "only the pictures of events", vanta::TakeEventPictures},
};

}

int main(int count, char** arguments) try {
    CommandLine line(
        "studio",
        "Takes the portraits of those who speak, of the classes and of bosses, the icons of pets, the login's movies, "
        "the cards of faces and hair, the dungeons and the pictures of events, over the old ones.");
    std::vector<const Series*> chosen;
    for (const Series& series : AllSeries) {
        line.Add(series.option, series.help, [&](std::string_view) {
            // Remembers the entry's address in AllSeries, by which the loop below finds it again.
            // An option given twice still runs its series once.
            chosen.push_back(&series);
            return true;
        });
    }
    if (std::optional<int> exitCode = line.Read(count, arguments)) return *exitCode;
    // The last argument keeps a driver that the environment already names. This must happen before
    // the engine starts, when SDL reads it.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    Engine engine({.title = "Studio", .width = 1280, .height = 720, .silent = true});
    SteppedRun run;
    for (const Series& series : AllSeries) {
        // Without options all series are taken.
        if (chosen.empty() || Contains(chosen, &series)) series.take(run);
    }
} catch (const std::exception& failure) {
    Log::Error(failure.what());
    return 1;
}
