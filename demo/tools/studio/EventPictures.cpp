#include "demo/tools/studio/EventPictures.h"

#include <algorithm>

#include "client/core/util/Ground.h"
#include "client/zone/streaming/ZoneStreaming.h"
#include "demo/tools/studio/ZonePictures.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/content/Content.h"
#include "engine/content/RenderSettings.h"
#include "engine/motion/ClipPlayer.h"

namespace vanta {
namespace {

// What is added to the zone is in Sample/Event/NAME.prefab: its light, the camera and the point that it looks at, and
// things, whose heights count from the ground. Whoever is named after one of their clips holds its pose, what is called
// `field` lies on the slope, and a `clearing` is free of what grows and stands in the zone, as far as its scale tells.
struct EventView {
    const char* name;
    const char* scene;
    Vector2 place;
    float hour;
    bool isBanner = false;
};

constexpr const char* Countryside = "Zone/Village.scene";
constexpr const char* GuildCourt = "Zone/GuildHall.scene";
constexpr EventView EventViews[] = {
    {"Harvest", Countryside, {0, 0}, 20.5f},
    {"Road", Countryside, {50, 70}, 8},
    {"Weeks", Countryside, {-30, -30}, 14},
    {"Hearth", GuildCourt, {0, 0}, 21},
    {"Market", Countryside, {0, 0}, 13},
    {"Days", Countryside, {0, 0}, 6.8f},
    {"BG_Event_01", Countryside, {0, 0}, 9, true},
    {"BG_Event_02", Countryside, {0, 0}, 14, true},
    {"BG_Event_03", Countryside, {0, 0}, 17.6f, true},
};

// A little darker below, where cards and texts stand.
void ShadeBelow(Picture& picture) {
    for (int i = 0; i < picture.Width() * picture.Height(); ++i) {
        int y = i / picture.Width();
        float below = 1 - static_cast<float>(y) / static_cast<float>(picture.Height());
        ColorBytes& pixel = picture.At(i % picture.Width(), y);
        Color seen = pixel;
        float light = 1 - 0.3f * std::clamp(1.6f * below - 0.6f, 0.0f, 1.0f);
        pixel = Color{seen.r * light, seen.g * light, seen.b * light, 1};
        // With fewer shades, which nobody can tell apart, the file is a third smaller.
        for (uint8_t* part : {&pixel.r, &pixel.g, &pixel.b}) *part |= 3;
    }
}

// From now on the hour only tells whether lamps are lit.
void TakeLight(DayNightController& dayNight) {
    dayNight.light->SetEnabled(false);
    dayNight.light = {};
    dayNight.dayAmbientColor = dayNight.nightAmbientColor = dayNight.dayFogColor = dayNight.nightFogColor = {};
}

void Clear(Vector3 middle, float reach) {
    for (const Ref<SceneObject>& thing : ZoneStreaming::Instance().Object().Children()) {
        Vector3 way = thing->Position() - middle;
        if (Vector2{way.x, way.z}.Length() < reach) thing->SetActive(false);
    }
}

void Arrange(SceneObject& thing) {
    if (thing.Name() == "clearing") Clear(thing.Position(), thing.LocalScale().x);
    TroskUtil::Ground ground = TroskUtil::GetGround(thing.Position());
    thing.SetPosition(InWorld(thing.Position()));
    if (thing.Name() == "field") thing.SetRotation(Quaternion::FromTo({0, 1, 0}, ground.normal));
    Ref<ClipPlayer> player = thing.Get<ClipPlayer>();
    if (!player || !player->Find(thing.Name())) return;
    player->Stop();
    player->Sample(thing.Name(), 0.5);
}

void Take(SteppedRun& run, const EventView& view) {
    EnterZone(run, view.scene, {view.place.x, 0, view.place.y}, view.hour);
    TakeLight(*ZoneStreaming::Instance().dayNight);
    Ref<SceneObject> set = Content::Instance().Instantiate(Format("Sample/Event/{0}.prefab", view.name)).Wait();
    run.Run(1);
    for (const Ref<SceneObject>& thing : set->Children()) Arrange(*thing);
    Ref<Camera> camera = set->Child("camera")->Get<Camera>();
    camera->Object().SetRotation(Quaternion::Look(set->Child("aim")->Position() - camera->Object().Position()));
    camera->background = RenderSettings::Instance().fog.color;
    Picture picture = view.isBanner ? Photograph(*camera, 420, 130) : Photograph(*camera, 1360, 816);
    if (!view.isBanner) ShadeBelow(picture);
    Files::Write(Format("demo/content/Art/Icon_RuntimeLoad/Event/{0}.png", view.name), picture.ToPng());
}

}

void TakeEventPictures(SteppedRun& run) {
    for (const EventView& view : EventViews) Take(run, view);
}

}
