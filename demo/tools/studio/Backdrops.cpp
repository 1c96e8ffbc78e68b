/*
 * Photographs scenes set up from a table: each entry names a zone, a viewpoint, the air and the
 * figures that stand there. TakeBackdrops works through the table one entry at a time. For each,
 * the zone is entered, the figures are placed and posed, and a second passes; then fog, ambient
 * light and sun are overwritten and a camera made for the entry takes the picture. Fog and ambient
 * light are global settings, so every entry sets them anew and relies on nothing that the one
 * before left.
 */
#include "demo/tools/studio/Backdrops.h"

#include <algorithm>
#include <cmath>

#include "client/Namespace.h"
#include "demo/tools/studio/ZonePictures.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/content/Content.h"
#include "engine/content/RenderSettings.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/world/Camera.h"
#include "engine/world/Renderer.h"
#include "engine/world/Sun.h"

namespace vanta {
namespace {

// Who or what stands there for the picture.
struct Extra {
    const char* address;
    // These are x and z on the map; the height comes from the ground there.
    Vector2 place;
    float heading = 0;
    float size = 1;
    // Null leaves the model as it is loaded, so things without a ClipPlayer can stand there too.
    // Otherwise the pose at `time` in this clip is held.
    const char* clip = nullptr;
    double time = 0;
};

// Replaces the zone's own fog, ambient light and sun. Colours are packed as RGBA, and FF at the
// end is opaque.
struct Air {
    uint32_t fog;
    float fogStart;
    float fogEnd;
    uint32_t ambient;
    uint32_t sun;
    float sunlight;
};

struct Backdrop {
    // Becomes the file name, with Banner appended for the second picture, so it must be unique in
    // the table.
    const char* name;
    const char* scene;
    // Of the camera and what it looks at. Heights count from the ground.
    Vector3 from;
    Vector3 at;
    Air air;
    std::vector<Extra> extras;
    float fieldOfView = 42;
    // Of the day, in a zone that has days.
    float hour = 12;
    bool hasBanner = false;
    bool hasFrost = false;
};

constexpr const char* Cave = "Zone/Cave.scene";
constexpr const char* Vale = "Zone/Village.scene";
constexpr Air Depths{0x1A1430FF, 14, 62, 0xA08FD0FF, 0xC4B4F0FF, 0.75f};
constexpr Air Camp{0x1C130FFF, 12, 50, 0xB09880FF, 0xFFD9A8FF, 0.8f};

constexpr const char* Slime = "Art/Monster/Slime.glb";
constexpr const char* Skeleton = "Art/Monster/Skeleton.glb";
constexpr const char* Captain = "Art/Monster/BoneCaptain.glb";
constexpr const char* Wolf = "Art/Monster/Wolf.glb";
constexpr const char* Bat = "Art/Monster/Bat.glb";
constexpr const char* Ice = "Art/World/BlueCrystals.glb";

// Built at the first call and kept until the program ends, so references into it stay valid.
const std::vector<Backdrop>& Backdrops() {
    static const std::vector<Backdrop> all{
        {.name = "Gloomdeep",
         .scene = Cave,
         .from = {9, 2.6f, -13},
         .at = {16.5f, 2.4f, 2},
         .air = Depths,
         .extras = {{Skeleton, {11.5f, -5.5f}, 205, 1, "WALK", 0.2},
                    {Skeleton, {14.6f, -4}, 215, 1, "WAIT", 0.4},
                    {Skeleton, {13.6f, 0.5f}, 190, 1, "WALK", 0.6}},
         .hasBanner = true},
        {.name = "DuskCourt",
         .scene = Vale,
         .from = {119, 3.4f, 129},
         .at = {137, 3.6f, 147},
         .air = {0xB0646EFF, 26, 120, 0x84709CFF, 0xFF9A5CFF, 1.2f},
         .extras = {{"Art/Monster/Overlord.glb", {132, 142}, 225, 1, "WAIT", 0},
                    {Skeleton, {128, 143.5f}, 205, 1.1f, "WAIT", 0.3},
                    {Skeleton, {133.5f, 138}, 245, 1.1f, "WAIT", 0.8}},
         .hour = 19.2f,
         .hasBanner = true},
        {.name = "FrostHollow",
         .scene = Cave,
         .from = {5, 3, -16},
         .at = {16, 2.8f, 3},
         .air = {0x6A94B8FF, 10, 62, 0xC4E0FFFF, 0xE8F6FFFF, 0.9f},
         .extras = {{Ice, {9, -4}, 30, 1.5f},
                    {Ice, {20, 2}, 100, 2.4f},
                    {Ice, {13, 5}, 200, 3.2f},
                    {Ice, {17, -8}, 300, 1.1f},
                    {Ice, {4, 1}, 150, 2.2f},
                    {Wolf, {9.6f, -8.6f}, 205, 1.4f, "WAIT", 0},
                    {Wolf, {13, -7}, 225, 1.25f, "WAIT", 0.5}},
         .hasBanner = true,
         .hasFrost = true},
        {.name = "SlimeFlood",
         .scene = Cave,
         .from = {-38, 3.2f, -37.5f},
         .at = {-31, 0.8f, -25},
         .air = {0x10241EFF, 12, 55, 0x9CC8B0FF, 0xD0F0D8FF, 0.8f},
         .extras = {{Slime, {-33.6f, -29.5f}, 210, 2.3f, "WAIT", 0},
                    {Slime, {-36.2f, -31.5f}, 195, 1, "WAIT", 0.3},
                    {Slime, {-34.6f, -33}, 215, 1.1f, "WAIT", 0.6},
                    {Slime, {-31.8f, -32.6f}, 235, 1, "WAIT", 0.9},
                    {Slime, {-36.6f, -28}, 190, 1.3f, "WAIT", 0.2},
                    {Slime, {-30, -29.5f}, 235, 1.3f, "WAIT", 0.5},
                    {Slime, {-34, -25}, 200, 1.4f, "WAIT", 0.8},
                    {Slime, {-29.4f, -25.4f}, 220, 2, "WAIT", 0.1},
                    {Slime, {-31.5f, -21}, 210, 1.4f, "WAIT", 0.4},
                    {Slime, {-26.5f, -28.4f}, 240, 1.2f, "WAIT", 0.7}}},
        {.name = "LostMiner",
         .scene = Cave,
         .from = {48, 3, -36.6f},
         .at = {58, 1.8f, -27.5f},
         .air = Camp,
         .extras = {{"Art/Villager/Miner.glb", {52.6f, -29.6f}, 222, 1, "PORTRAIT", 0},
                    {Skeleton, {59, -22}, 215, 1, "WAIT", 0.2},
                    {Skeleton, {62, -25.5f}, 240, 1, "WALK", 0.4},
                    {Bat, {57.5f, -28.5f}, 225, 1.3f, "WAIT", 0.1}}},
        {.name = "BoneHunt",
         .scene = Cave,
         .from = {29, 2.6f, 43},
         .at = {36.4f, 2.6f, 56},
         .air = Depths,
         .extras = {{Captain, {32.8f, 49.4f}, 205, 1.35f, "WAIT", 0},
                    {Captain, {37, 53}, 215, 1.35f, "WAIT", 0.5},
                    {Captain, {31.2f, 54.5f}, 190, 1.35f, "WAIT", 0.9}}},
        {.name = "LastLantern",
         .scene = Cave,
         .from = {-6, 3.4f, -66},
         .at = {8, 2.2f, -59.5f},
         .air = {0x0E0B12FF, 10, 42, 0x8C7C98FF, 0xD8C0A0FF, 0.5f},
         .extras = {{"Art/Body/Archer.glb", {2.2f, -61.4f}, 78, 1, "RUN", 0.2}}},
        {.name = "GreatFlood",
         .scene = Cave,
         .from = {-46, 4.6f, 17},
         .at = {-30, 0.4f, 34},
         .air = {0x0C1C30FF, 14, 60, 0x90B4E0FF, 0xC4E0FFFF, 0.8f},
         .extras = {{Slime, {-38, 25}, 215, 3.6f, "WAIT", 0},
                    {Slime, {-41.6f, 24.5f}, 200, 1.4f, "WAIT", 0.4},
                    {Slime, {-38.5f, 21}, 230, 1.2f, "WAIT", 0.8},
                    {Slime, {-35, 20.5f}, 235, 1.6f, "WAIT", 0.2},
                    {Slime, {-31, 21}, 240, 2.4f, "WAIT", 0.6},
                    {Slime, {-42.5f, 30}, 195, 2.2f, "WAIT", 0.1}}},
    };
    return all;
}

// Darker to the sides, where lists and texts stand.
void ShadeSides(Picture& picture, float shade) {
    for (int i = 0; i < picture.Width() * picture.Height(); ++i) {
        int x = i % picture.Width();
        // Distance from a line at 46% of the width, as a share of the wider side: 0 on the line, 1
        // at the right edge and 0.85 at the left.
        float aside = std::abs(static_cast<float>(x) / static_cast<float>(picture.Width()) - 0.46f) / 0.54f;
        ColorBytes& pixel = picture.At(x, i / picture.Width());
        // Shading begins where aside is 0.25 and is full from 0.875 on. At a width of 1600, the
        // columns from about 520 to 952 stay as they are; with a shade of 0.55, the right edge
        // goes 55% of the way to the dark colour.
        pixel = Lerp(pixel, {0.03f, 0.04f, 0.06f, 1}, shade * std::clamp(1.6f * aside - 0.4f, 0.0f, 1.0f));
    }
}

// A shade of 0 keeps the sides as bright as the middle, as for banners.
void Take(Camera& camera, int width, int height, float shade, std::string_view name) {
    Picture picture = Photograph(camera, width, height);
    ShadeSides(picture, shade);
    Files::Write(Format("demo/content/Art/Icon_RuntimeLoad/dungeon/{0}.png", name), picture.ToPng());
}

void Place(const Extra& extra) {
    Ref<SceneObject> model = Content::Instance().Instantiate(extra.address).Wait();
    model->SetPosition(InWorld({extra.place.x, 0, extra.place.y}));
    model->SetRotation(Quaternion::Euler({0, extra.heading, 0}));
    model->SetLocalScale(Vector3{1, 1, 1} * extra.size);
    if (!extra.clip) return;
    // Stopped first, or the second that runs after all are placed would carry the pose onwards.
    model->Get<ClipPlayer>()->Stop();
    model->Get<ClipPlayer>()->Sample(extra.clip, extra.time);
}

// Snow lies on what looks up, and all else is pale.
void Freeze() {
    for (const Ref<Renderer>& renderer : Scenes::FindAllLive<Renderer>()) {
        for (Asset<Material>& material : renderer->materials) {
            if (!material || material->ShaderName() == "World/Unlit") continue;
            // Materials are shared assets: tinting the loaded one would also change whatever else
            // uses it, even in later backdrops.
            material = material->Copy();
            material->SetColor("_BaseColor", {1.5f, 1.75f, 2, 1});
            material->SetColor("_MossColor", {0.95f, 0.98f, 1, 1});
        }
    }
}

void Take(SteppedRun& run, const Backdrop& backdrop) {
    EnterZone(run, backdrop.scene, backdrop.at, backdrop.hour);
    for (const Extra& extra : backdrop.extras) Place(extra);
    // Comes after the extras are placed, so that the frost reaches them too.
    if (backdrop.hasFrost) Freeze();
    run.Run(1);

    // The air is set after that second has run, so nothing that happens in it can overwrite these
    // values.
    const Air& air = backdrop.air;
    RenderSettings::Instance().fog = {
        .enabled = true, .color = Color::FromRgba(air.fog), .start = air.fogStart, .end = air.fogEnd};
    RenderSettings::Instance().ambient = Color::FromRgba(air.ambient);
    // Each scene in the table needs a live sun, whose colour and strength are replaced here.
    Ref<Sun> sun = Scenes::FindLive<Sun>();
    sun->color = Color::FromRgba(air.sun);
    sun->intensity = air.sunlight;

    SceneObject& eye = *SceneObject::Create("eye");
    eye.SetPosition(InWorld(backdrop.from));
    // Both points are first raised by the ground beneath them, so the view tilts with the slope
    // between them.
    eye.SetRotation(Quaternion::Look(InWorld(backdrop.at) - InWorld(backdrop.from)));
    Ref<Camera> camera = eye.Add<Camera>();
    // Where nothing is drawn, the picture gets the colour that the fog fades to, so distant things
    // blend into it.
    camera->background = RenderSettings::Instance().fog.color;
    camera->fieldOfView = backdrop.fieldOfView;
    Take(*camera, 1600, 900, 0.55f, backdrop.name);
    if (backdrop.hasBanner) {
        // Same place, narrower view: 42 degrees become 23.1 for the flat strip of 640 by 256.
        camera->fieldOfView = 0.55f * backdrop.fieldOfView;
        Take(*camera, 640, 256, 0, Format("{0}Banner", backdrop.name));
    }
    // Gone before the next backdrop, which makes its own.
    eye.Destroy();
}

}

void TakeBackdrops(SteppedRun& run) {
    for (const Backdrop& backdrop : Backdrops()) Take(run, backdrop);
}

}
