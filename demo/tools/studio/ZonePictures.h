#pragma once

#include <string_view>

#include "engine/graphics/Picture.h"
#include "engine/object/ObjectRun.h"
#include "engine/world/Camera.h"

// For pictures that are taken in the sample's zones.
namespace vanta {

// Loads a zone with the scenery around a place. The hour counts where there are days.
void EnterZone(engine::SteppedRun& run, std::string_view scene, engine::Vector3 place, float hour);
// A place whose height counts from the ground.
engine::Vector3 InWorld(engine::Vector3 place);
// With smooth edges.
engine::Picture Photograph(engine::Camera& camera, int width, int height);

}
