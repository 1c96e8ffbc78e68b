/*
 * Photographs models one at a time in an otherwise empty place and writes the pictures into the
 * content folder. The Take functions share one course: build a Studio, load a model, turn it, aim
 * the camera, step the run, stop the clip player and sample a chosen pose by hand. TakeClear draws
 * that pose on black and on white to work out its transparency, and the functions after it add
 * rim, edge, ground or halo. Each model is destroyed before the next is loaded, so that no two
 * share a picture.
 */
#include "demo/tools/studio/Portraits.h"

#include <algorithm>
#include <cmath>

#include "demo/tools/studio/MovieFile.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/content/Content.h"
#include "engine/content/RenderSettings.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/Picture.h"
#include "engine/graphics/RenderTexture.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/object/SceneObject.h"
#include "engine/world/Camera.h"
#include "engine/world/Sun.h"

namespace engine {
namespace {

// Each pixel is the mean of so many on both axes.
constexpr int Fine = 3;
// For the portraits that move: 3 seconds make 36 pictures.
constexpr int PerSecond = 12;

// The name is also the path below the portrait folder, without its ending, so a name with a slash
// lands in a subfolder.
struct Sitter {
    const char* name;
    const char* model;
    const char* clip;
    // Of the middle of the picture, in metres, and how much of the world it shows.
    float height;
    float extent;
    // 0 for a picture that stands still.
    float seconds = 0;
};

constexpr Sitter Sitters[] = {
    {"elder", "Art/Villager/Elder.glb", "PORTRAIT", 1.37f, 0.78f},
    {"sage", "Art/Villager/Sage.glb", "PORTRAIT", 1.5f, 1.04f},
    {"miner", "Art/Villager/Miner.glb", "PORTRAIT", 1.52f, 0.9f},
    {"guard", "Art/Villager/Guard.glb", "PORTRAIT", 1.49f, 0.9f},
    {"ferryman", "Art/Villager/Ferryman.glb", "PORTRAIT", 1.4f, 0.92f},
    {"smith", "Art/Body/Warrior.glb", "WAIT", 1.44f, 1.02f},
    {"Quest/n_merchant_stuff_A", "Art/Villager/Merchant.glb", "PORTRAIT", 1.4f, 0.84f},
    {"Quest/n_merchant_equipment_A", "Art/Villager/Armourer.glb", "PORTRAIT", 1.42f, 0.84f},
    {"Quest/n_merchant_skillbook_A", "Art/Villager/Bookseller.glb", "PORTRAIT", 1.4f, 0.84f},
    {"Quest/n_merchant_special_A", "Art/Villager/Trader.glb", "PORTRAIT", 1.5f, 0.84f},
    {"Quest/n_merchant_purchase_A", "Art/Villager/Dealer.glb", "PORTRAIT", 1.32f, 0.84f},
    {"Quest/n_merchant_event_A", "Art/Villager/Showman.glb", "PORTRAIT", 1.4f, 0.9f},
    {"overlord", "Art/Monster/Overlord.glb", "WAIT", 2.7f, 2.15f, 3},
};

struct HeroView {
    const char* type;
    const char* clip;
    double time;
    // Of the model, in degrees.
    float turn;
    // Of the middle of the picture, in metres.
    Vector2 middle;
    float extent;
    uint32_t light;
};

// In the order of their ids.
constexpr HeroView HeroViews[] = {
    {"Knight", "Victory", 0.4, 14, {0, 1.36f}, 1.6f, 0x3C6FB4FF},
    {"Warrior", "Idle", 0, -24, {0.09f, 1.4f}, 1.42f, 0xB4442FFF},
    {"Assassin", "Victory", 0.4, 14, {-0.04f, 1.28f}, 1.44f, 0x7B50A8FF},
    {"Archer", "Idle", 0, 4, {-0.16f, 1.22f}, 1.46f, 0x5DAA4CFF},
    {"Cleric", "Strike", 0.15, -24, {0.02f, 1.22f}, 1.25f, 0xE5B450FF},
    {"Wizard", "Strike", 0.6, -24, {-0.06f, 1.36f}, 1.4f, 0x3E9AC8FF},
};
constexpr int HeroWidth = 450, HeroHeight = 630;

struct BossView {
    const char* name;
    // Behind it.
    uint32_t light;
};

constexpr BossView BossViews[] = {{"PaleWarden", 0x5AB4F0FF}, {"EmberKing", 0xF06A24FF}};
constexpr int BossWidth = 412, BossHeight = 592;

// How a kind of pet fits into its icon, told like that of a sitter.
struct PetView {
    std::string_view kind;
    float height;
    float extent;
    float time = 0;
};

constexpr PetView PetViews[] = {{"slime", 0.27f, 0.66f}, {"bat", 0.57f, 0.7f, 0.1f}, {"wolf", 0.47f, 0.64f},
                                {"fox", 0.49f, 0.68f},   {"owl", 0.42f, 0.64f},      {"drake", 0.46f, 0.68f}};
// Some drivers compile shaders anew for icons whose sides are no powers of two.
constexpr int PetSize = 256;

// An empty place with a camera and a light.
class Studio {
public:
    // The camera looks along a turn of 180 degrees, and the sun shines 38 degrees aside from that
    // and 32 from above, so the side that the camera sees is lit. Light and shade are the colours
    // of the sun and of the ambient light.
    Studio(int width, int height, Color light, Color shade) : camera(*SceneObject::Create("camera")->Add<Camera>()) {
        _sun = SceneObject::Create("sun")->Add<Sun>();
        _sun->Object().SetRotation(Quaternion::Euler({32, 180 + 38, 0}));
        _sun->color = light;
        _sun->intensity = 1.35f;
        // This setting is shared and outlasts the studio; the next studio puts its own in place.
        RenderSettings::Instance().ambient = shade;
        camera.target = std::make_shared<RenderTexture>(width * Fine, height * Fine);
        // A narrow angle puts the camera far away, which keeps near parts from looking too large.
        camera.fieldOfView = 14;
    }
    // A copy would destroy the same camera and sun a second time.
    Studio(const Studio&) = delete;
    ~Studio() {
        camera.Object().Destroy();
        _sun->Object().Destroy();
    }

    // From the front, `pitch` degrees from above.
    void Aim(float height, float extent, float pitch = 0, float side = 0) {
        // Half the extent must fill half the angle: 0.78 m at 14 degrees gives 0.39 / tan(7°),
        // about 3.18 m.
        float away = extent / 2 / std::tan(camera.fieldOfView / 2 * DegreesToRadians);
        Quaternion turn = Quaternion::Euler({pitch, 180, 0});
        // Stepping back along its own line of sight keeps the aimed point in the middle at
        // whatever pitch.
        camera.Object().SetPosition(Vector3{side, height, 0} - turn * Vector3{0, 0, away});
        camera.Object().SetRotation(turn);
    }

    Camera& camera;

private:
    Ref<Sun> _sun;
};

// Draws into the camera's target and reads that back, at Fine times the final size. The background
// stays set on the camera afterwards.
Picture Look(Camera& camera, Color background) {
    camera.background = background;
    camera.Draw();
    return GraphicsDevice::Instance().Read(*camera.target);
}

// What differs between a black and a white ground is clear.
Picture TakeClear(Camera& camera) {
    // Both drawings must show the same pose, since a difference between them is read as
    // transparency. So the run takes no step between them.
    Picture onBlack = Look(camera, {0, 0, 0, 1});
    Picture onWhite = Look(camera, {1, 1, 1, 1});
    Picture small(onBlack.Width() / Fine, onBlack.Height() / Fine, {0, 0, 0, 0});
    for (int i = 0; i < small.Width() * small.Height(); ++i) {
        int x = i % small.Width(), y = i / small.Width();
        Color sum{0, 0, 0, 0};
        // One counter walks the square of samples: k = 5 is column 2, row 1.
        for (int k = 0; k < Fine * Fine; ++k) {
            Color dark = onBlack.At(x * Fine + k % Fine, y * Fine + k / Fine);
            Color light = onWhite.At(x * Fine + k % Fine, y * Fine + k / Fine);
            sum.r += dark.r;
            sum.g += dark.g;
            sum.b += dark.b;
            // On black a pixel is its colour times alpha, and white adds 1 - alpha to that. With
            // green 0.3 on black and 0.7 on white, alpha is 0.6. One channel is enough, as both
            // grounds are grey.
            sum.a += 1 - (light.g - dark.g);
        }
        // Leaves the pixel clear, as the picture began, and avoids a division by zero.
        if (sum.a <= 0) continue;
        // The sums hold colour already multiplied by alpha, so dividing by the sum of alpha gives
        // the plain colour back: 0.3 / 0.6 is 0.5. Clear samples thus do not darken the edge.
        small.At(x, y) = Color{sum.r / sum.a, sum.g / sum.a, sum.b / sum.a, sum.a / (Fine * Fine)};
    }
    return small;
}

// A soft light from behind, on the edges that look to the upper right.
void AddRim(Picture& picture) {
    constexpr int Reach = 7;
    constexpr Color Light{1, 0.93f, 0.75f};
    auto alpha = [&](int x, int y) -> float {
        // Beyond the picture counts as solid, so a figure that is cut off by the border gets no
        // rim there. Lower bounds need no test, because the steps go only right and up.
        return x < picture.Width() && y < picture.Height() ? static_cast<float>(picture.At(x, y).a) / 255 : 1;
    };
    // Towards the light, so that what it reads has not been changed.
    for (int y = 0; y < picture.Height(); ++y) {
        for (int x = 0; x < picture.Width(); ++x) {
            Color color = picture.At(x, y);
            if (color.a == 0) continue;
            float open = 0;
            // The share of seven samples towards the upper right that is clear, from 0 deep inside
            // the figure to 1 at an open edge. Halving the step makes the way rise by about one
            // row in two columns.
            for (int step = 1; step <= Reach; ++step) open += (1 - alpha(x + step, y + step / 2)) / Reach;
            // Squaring keeps the light near the edge: half open gives 0.65 * 0.25, about 0.16, and
            // fully open 0.65.
            Color lit = Lerp(color, Light, 0.65f * open * open);
            picture.At(x, y) = Color{lit.r, lit.g, lit.b, color.a};
        }
    }
}

// The dark edge that all icons have.
Picture WithEdge(const Picture& picture) {
    constexpr int Reach = 5;
    const Color Ink = Color::FromRgba(0x14181FFF);
    // Writes go to a copy. Ink put into the source would be taken for the figure and spread
    // further with each pixel.
    Picture edged = picture;
    for (int y = 0; y < picture.Height(); ++y) {
        for (int x = 0; x < picture.Width(); ++x) {
            float around = 0;
            for (int v = std::max(y - Reach, 0); v <= std::min(y + Reach, picture.Height() - 1); ++v) {
                for (int u = std::max(x - Reach, 0); u <= std::min(x + Reach, picture.Width() - 1); ++u) {
                    // A round brush with a soft border: full up to a distance of 4.5 pixels, 0.5
                    // at 5 and nothing from 5.5.
                    float near = std::clamp(
                        Reach + 0.5f - std::hypotf(static_cast<float>(u - x), static_cast<float>(v - y)), 0.0f, 1.0f);
                    around = std::max(around, near * static_cast<float>(picture.At(u, v).a) / 255);
                }
            }
            if (around <= 0) continue;
            // The less the figure covers of what is now solid, the more ink shows. An own alpha of
            // 0.5 where the surroundings give 1 becomes half ink, half figure, and opaque.
            Color own = picture.At(x, y), all = Lerp(Ink, own, own.a / std::max(own.a, around));
            edged.At(x, y) = Color{all.r, all.g, all.b, std::max(own.a, around)};
        }
    }
    return edged;
}

// With a light behind the head. Names and numbers stand on the lowest part, which is almost black.
Picture OnDarkGround(const Picture& picture, Color light) {
    const Color Dark = Color::FromRgba(0x12161DFF);
    Picture whole = picture;
    for (int y = 0; y < picture.Height(); ++y) {
        for (int x = 0; x < picture.Width(); ++x) {
            float right = static_cast<float>(x) / static_cast<float>(picture.Width()) - 0.5f;
            float up = static_cast<float>(y) / static_cast<float>(picture.Height());
            // Strongest in the middle at 68% of the height, and falling off faster upwards and
            // downwards than to the sides.
            float glow = std::exp(-(right * right * 5 + (up - 0.68f) * (up - 0.68f) * 7));
            Color own = picture.At(x, y), ground = Lerp(Dark, light, 0.6f * glow);
            Color seen = Lerp(ground, {own.r, own.g, own.b, 1}, own.a);
            // Darkens figure and ground alike: by 0.85 at the bottom, by half of that at 16% of
            // the height, and not at all from 32% up.
            seen = Lerp(seen, Dark, 0.85f * std::clamp(1 - up / 0.32f, 0.0f, 1.0f));
            whole.At(x, y) = Color{seen.r, seen.g, seen.b, 1};
        }
    }
    return whole;
}

// In front of a light that fades towards the edges of the picture.
void AddHalo(Picture& picture, Color light) {
    for (int y = 0; y < picture.Height(); ++y) {
        for (int x = 0; x < picture.Width(); ++x) {
            Vector2 place{static_cast<float>(x) / static_cast<float>(picture.Width()) - 0.5f,
                          static_cast<float>(y) / static_cast<float>(picture.Height()) - 0.6f};
            // Reaches zero at a distance of 1 / 1.6 = 0.625, measured in shares of width and
            // height, from a centre at 60% of the height.
            float glow = std::max(1 - 1.6f * place.Length(), 0.0f);
            Color own = picture.At(x, y);
            // The glow is smoothed at both ends and fills just what the figure leaves clear. With
            // an own alpha of 0.5 and full glow, behind is 0.5 and the whole is opaque, half
            // figure and half light.
            float behind = (1 - own.a) * glow * glow * (3 - 2 * glow), all = own.a + behind;
            if (all <= 0) continue;
            Color seen = Lerp(light, own, own.a / all);
            picture.At(x, y) = Color{seen.r, seen.g, seen.b, all};
        }
    }
}

// Steps that nobody sees make an animation half as large.
void Coarsen(Picture& picture) {
    for (ColorBytes& pixel : picture.Pixels()) {
        // Keeps the upper six bits and repeats the top two in the lowest, so that 0 stays 0 and
        // 255 stays 255. The values 200 to 203 all become 203.
        for (uint8_t* part : {&pixel.r, &pixel.g, &pixel.b}) *part = static_cast<uint8_t>((*part & 0xFC) | *part >> 6);
        // A pixel whose alpha was rounded to zero can still carry a colour; one value for all of
        // them packs better.
        if (pixel.a == 0) pixel = {0, 0, 0, 0};
    }
}

}

// Hides the second and third of faces and hair, so the model must have all four of these children.
// Whoever calls this destroys the hero in the end.
Ref<SceneObject> PlaceHero(std::string_view type) {
    Ref<SceneObject> hero = Content::Instance().Instantiate(Format("Art/Preview/{0}.glb", type)).Wait();
    for (const char* other : {"face_2", "hair_2", "face_3", "hair_3"}) hero->Child(other)->SetActive(false);
    return hero;
}

void TakePortraits(SteppedRun& run) {
    Studio studio(640, 720, Color::FromRgba(0xFFEBCCFF), Color::FromRgba(0xDCCFC8FF));
    for (const Sitter& sitter : Sitters) {
        Ref<SceneObject> model = Content::Instance().Instantiate(sitter.model).Wait();
        // They look at the text beside them.
        model->SetRotation(Quaternion::Euler({0, -24, 0}));
        studio.Aim(sitter.height, sitter.extent);
        run.Step();
        // From here on the pose comes from Sample alone, so a picture depends on its number and
        // not on how long the run took.
        model->Get<ClipPlayer>()->Stop();
        // Takes picture `number` of the clip, 12 being one second in. WriteMovie calls it for each
        // number in turn; a still portrait uses just number 0.
        auto take = [&](int number) {
            model->Get<ClipPlayer>()->Sample(sitter.clip, static_cast<double>(number) / PerSecond);
            Picture picture = TakeClear(studio.camera);
            AddRim(picture);
            if (sitter.seconds > 0) Coarsen(picture);
            return picture;
        };
        std::string path = std::string("demo/content/Art/Portrait_RuntimeLoad/") + sitter.name;
        if (sitter.seconds > 0) {
            WriteMovie(MovieForm::AnimatedPng, path + ".bytes", static_cast<int>(sitter.seconds * PerSecond), PerSecond,
                       take);
        } else {
            Files::Write(path + ".png", take(0).ToPng());
        }
        model->Destroy();
    }
}

void TakeHeroes(SteppedRun& run) {
    Studio studio(HeroWidth, HeroHeight, Color::FromRgba(0xFFEBCCFF), Color::FromRgba(0xD4D0DCFF));
    // The place in the list, counted from 1, becomes the two digits in the file's name: the
    // Knight's is 01.
    for (int number = 1; const HeroView& view : HeroViews) {
        Ref<SceneObject> model = PlaceHero(view.type);
        model->SetRotation(Quaternion::Euler({0, view.turn, 0}));
        studio.Aim(view.middle.y, view.extent, 0, view.middle.x);
        run.Step();
        model->Get<ClipPlayer>()->Stop();
        model->Get<ClipPlayer>()->Sample(view.clip, view.time);
        Picture picture = TakeClear(studio.camera);
        // The rim has to come before the ground, because it looks for clear pixels and the ground
        // leaves none.
        AddRim(picture);
        Files::Write(Format("demo/content/Art/Icon_RuntimeLoad/PvpHistory/BG_Class_{0:00}.png", number++),
                     OnDarkGround(picture, Color::FromRgba(view.light)).ToPng());
        model->Destroy();
    }
}

void TakeBosses(SteppedRun& run) {
    Studio studio(BossWidth, BossHeight, Color::FromRgba(0xFFF4E6FF), Color::FromRgba(0xC8C4D4FF));
    for (const BossView& boss : BossViews) {
        Ref<SceneObject> model = Content::Instance().Instantiate(Format("Art/Monster/{0}.glb", boss.name)).Wait();
        model->SetRotation(Quaternion::Euler({0, -24, 0}));
        // Both bosses share this framing, so a further one has to fit into it or bring its own.
        studio.Aim(2.42f, 2.35f, 0, 0.06f);
        run.Step();
        model->Get<ClipPlayer>()->Stop();
        model->Get<ClipPlayer>()->Sample("WAIT", 0);
        Picture picture = TakeClear(studio.camera);
        AddRim(picture);
        // After the rim, which would take the halo's half solid pixels for a part of the figure.
        AddHalo(picture, Color::FromRgba(boss.light));
        Files::Write(Format("demo/content/Art/Icon_RuntimeLoad/boss/{0}.png", boss.name), picture.ToPng());
        model->Destroy();
    }
}

void TakePets(SteppedRun& run) {
    Studio studio(PetSize, PetSize, {1, 1, 1, 1}, {1, 1, 1, 1});
    for (const std::string& file : Files::List("demo/content/Art/Pet")) {
        std::string_view name = std::string_view(file).substr(0, file.rfind('.'));
        // The second part of the file's name, between underscores, is the kind. A new kind needs
        // its entry in PetViews before its file is added, as the view is used without a further
        // test.
        const PetView* view = std::ranges::find(PetViews, Split(name, "_").at(1), &PetView::kind);
        Ref<SceneObject> model = Content::Instance().Instantiate("Art/Pet/" + file).Wait();
        model->SetRotation(Quaternion::Euler({0, -22, 0}));
        studio.Aim(view->height, view->extent, 8);
        run.Step();
        model->Get<ClipPlayer>()->Stop();
        model->Get<ClipPlayer>()->Sample("WAIT", view->time);
        Files::Write(Format("demo/content/Art/Icon_RuntimeLoad/pet/{0}.png", name),
                     WithEdge(TakeClear(studio.camera)).ToPng());
        model->Destroy();
    }
}

}
