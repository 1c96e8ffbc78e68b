#include "demo/tools/studio/Portraits.h"

#include <algorithm>
#include <cmath>

#include "demo/tools/studio/MovieFile.h"
#include "engine/base/Files.h"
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

constexpr int Width = 640;
constexpr int Height = 720;
// Each pixel is the mean of so many on both axes.
constexpr int Fine = 3;
constexpr int PerSecond = 12;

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
    {"Quest/n_merchant_stuff_A", "Art/Villager/Merchant.glb", "PORTRAIT", 1.4f, 0.84f},
    {"Quest/n_merchant_equipment_A", "Art/Villager/Armourer.glb", "PORTRAIT", 1.42f, 0.84f},
    {"Quest/n_merchant_skillbook_A", "Art/Villager/Bookseller.glb", "PORTRAIT", 1.4f, 0.84f},
    {"Quest/n_merchant_special_A", "Art/Villager/Trader.glb", "PORTRAIT", 1.5f, 0.84f},
    {"Quest/n_merchant_purchase_A", "Art/Villager/Dealer.glb", "PORTRAIT", 1.32f, 0.84f},
    {"Quest/n_merchant_event_A", "Art/Villager/Showman.glb", "PORTRAIT", 1.4f, 0.9f},
    {"overlord", "Art/Monster/Overlord.glb", "WAIT", 2.7f, 2.15f, 3},
};

Picture Look(Camera& camera, Color background) {
    camera.background = background;
    camera.Draw();
    return GraphicsDevice::Instance().Read(*camera.target);
}

// What differs between a black and a white ground is clear.
Picture TakeClear(Camera& camera) {
    Picture onBlack = Look(camera, {0, 0, 0, 1});
    Picture onWhite = Look(camera, {1, 1, 1, 1});
    Picture small(Width, Height, {0, 0, 0, 0});
    for (int i = 0; i < Width * Height; ++i) {
        int x = i % Width, y = i / Width;
        Color sum{0, 0, 0, 0};
        for (int k = 0; k < Fine * Fine; ++k) {
            Color dark = onBlack.At(x * Fine + k % Fine, y * Fine + k / Fine);
            Color light = onWhite.At(x * Fine + k % Fine, y * Fine + k / Fine);
            sum.r += dark.r;
            sum.g += dark.g;
            sum.b += dark.b;
            sum.a += 1 - (light.g - dark.g);
        }
        if (sum.a <= 0) continue;
        small.At(x, y) = Color{sum.r / sum.a, sum.g / sum.a, sum.b / sum.a, sum.a / (Fine * Fine)};
    }
    return small;
}

// A soft light from behind, on the edges that look to the upper right.
void AddRim(Picture& picture) {
    constexpr int Reach = 7;
    constexpr Color Light{1, 0.93f, 0.75f};
    auto alpha = [&](int x, int y) -> float {
        return x < Width && y < Height ? static_cast<float>(picture.At(x, y).a) / 255 : 1;
    };
    // Towards the light, so that what it reads has not been changed.
    for (int y = 0; y < Height; ++y) {
        for (int x = 0; x < Width; ++x) {
            Color color = picture.At(x, y);
            if (color.a == 0) continue;
            float open = 0;
            for (int step = 1; step <= Reach; ++step) open += (1 - alpha(x + step, y + step / 2)) / Reach;
            Color lit = Lerp(color, Light, 0.65f * open * open);
            picture.At(x, y) = Color{lit.r, lit.g, lit.b, color.a};
        }
    }
}

// Steps that nobody sees make an animation half as large.
void Coarsen(Picture& picture) {
    for (ColorBytes& pixel : picture.Pixels()) {
        for (uint8_t* part : {&pixel.r, &pixel.g, &pixel.b}) *part = static_cast<uint8_t>((*part & 0xFC) | *part >> 6);
        if (pixel.a == 0) pixel = {0, 0, 0, 0};
    }
}

}

void TakePortraits(SteppedRun& run) {
    Ref<Camera> camera = SceneObject::Create("camera")->Add<Camera>();
    Ref<Sun> sun = SceneObject::Create("sun")->Add<Sun>();
    sun->Object().SetRotation(Quaternion::Euler({32, 180 + 38, 0}));
    sun->color = Color::FromRgba(0xFFEBCCFF);
    sun->intensity = 1.35f;
    RenderSettings::Instance().ambient = Color::FromRgba(0xDCCFC8FF);
    camera->target = std::make_shared<RenderTexture>(Width * Fine, Height * Fine);
    camera->fieldOfView = 14;
    for (const Sitter& sitter : Sitters) {
        Ref<SceneObject> model = Content::Instance().Instantiate(sitter.model).Wait();
        // They look at the text beside them.
        model->SetRotation(Quaternion::Euler({0, -24, 0}));
        float away = sitter.extent / 2 / std::tan(camera->fieldOfView / 2 * DegreesToRadians);
        camera->Object().SetPosition({0, sitter.height, away});
        camera->Object().SetRotation(Quaternion::Euler({0, 180, 0}));
        run.Step();
        model->Get<ClipPlayer>()->Stop();
        auto take = [&](int number) {
            model->Get<ClipPlayer>()->Sample(sitter.clip, static_cast<double>(number) / PerSecond);
            Picture picture = TakeClear(*camera);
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
    camera->Object().Destroy();
    sun->Object().Destroy();
}

}
