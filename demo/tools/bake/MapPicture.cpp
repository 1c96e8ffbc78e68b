/*
 * Draws the zone once through a camera that looks straight down without perspective, at twice the
 * final resolution, and averages the result. Other cameras, fog and the objects of the night are
 * switched off before the one step that draws. They are not switched on again, so whatever uses
 * the scene afterwards finds it that way.
 */
#include "demo/tools/bake/MapPicture.h"

#include <memory>

#include "client/data/VantaConst.h"
#include "client/navigation/NavMeshFile.h"
#include "client/zone/streaming/AdditionalStreamingData.h"
#include "engine/base/Layers.h"
#include "engine/content/RenderSettings.h"
#include "engine/graphics/RenderTexture.h"
#include "engine/object/ObjectRun.h"
#include "engine/object/Scene.h"
#include "engine/object/SceneObject.h"
#include "engine/world/Camera.h"

namespace vanta {
namespace {

constexpr int MapSide = 2048;
// Each point is the mean of so many by so many.
constexpr int Fineness = 2;
constexpr float EyeHeight = 500;

// Both sides of the picture must be multiples of Fineness, or the last points are dropped.
Picture Shrink(const Picture& fine) {
    Picture small(fine.Width() / Fineness, fine.Height() / Fineness);
    for (int y = 0; y < small.Height(); ++y) {
        for (int x = 0; x < small.Width(); ++x) {
            int sums[3] = {};
            for (int i = 0; i < Fineness * Fineness; ++i) {
                const ColorBytes& point = fine.At(x * Fineness + i % Fineness, y * Fineness + i / Fineness);
                sums[0] += point.r;
                sums[1] += point.g;
                sums[2] += point.b;
            }
            // In steps that nobody sees, but which halve the file.
            auto mean = [](int sum) { return static_cast<uint8_t>(sum / (Fineness * Fineness) / 4 * 4); };
            // A sum of 603 has the mean 150, which becomes 148.
            small.At(x, y) = {mean(sums[0]), mean(sums[1]), mean(sums[2]), 255};
        }
    }
    return small;
}

}

Picture TakeMapPicture(SteppedRun& run, const NavMeshFile& mesh) {
    for (const Ref<Camera>& camera : Camera::All()) camera->SetEnabled(false);
    RenderSettings::Instance().fog.enabled = false;
    // By day no lamp glows.
    for (const Ref<AdditionalStreamingData>& marker : Scenes::FindAllLive<AdditionalStreamingData>()) {
        marker->DayNightActive(false);
    }
    // The map is a square, so half of one side serves both directions: offset -100 and size 200
    // put the eye above 0.
    auto half = static_cast<float>(mesh.mapSizeX) / 2;
    Ref<SceneObject> eye = SceneObject::Create("map");
    eye->SetPosition(
        {static_cast<float>(mesh.mapOffsetX) + half, EyeHeight, static_cast<float>(mesh.mapOffsetY) + half});
    eye->SetRotation(Quaternion::Euler({90, 0, 0}));
    Ref<Camera> camera = eye->Add<Camera>();
    // Without the sky.
    camera->layers.bits &= ~Layers::Mask(VantaConst::idxLayerBackground());
    camera->orthographic = true;
    // This is half the height of the view. The target is square, so the view covers exactly the
    // map.
    camera->orthographicSize = half;
    camera->target = std::make_shared<RenderTexture>(MapSide * Fineness, MapSide * Fineness);
    run.Step();
    // Only after the step does the target hold the scene, and it has to be read before its camera
    // goes.
    Picture picture = Shrink(camera->target->Read());
    eye->Destroy();
    return picture;
}

}
