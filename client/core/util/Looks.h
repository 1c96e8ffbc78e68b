#pragma once

#include "client/Namespace.h"
#include "engine/base/Maths.h"

namespace engine {
class Camera;
class Material;
class Renderer;
}

// Cameras and materials.
namespace vanta::TroskUtil {

// For a camera whose texture is shown over the whole screen: the point's position on the screen, without its depth. For
// any other camera, its own projection.
Vector3 WorldToScreenPointRT(const Camera& camera, Vector3 worldPosition);

// How far the ground that a camera sees reaches from its target: towards the camera, and away from it.
struct SeenGround {
    float near;
    // The largest float if the upper edge of the view never meets the ground.
    float far;
};
SeenGround CameraDistanceFrustrum(const Camera& camera, Vector3 target);

// The material keeps its shader. Of a lit one only the surface properties are copied. Either may be null.
void CopyMaterialProperties(Material* material, const Material* from);

// The material that takes the colour of the skin, or that of the face or hair; -1 if there is none.
int GetCustomizingBodyMaterialIndex(const Renderer& renderer);
int GetCustomizingFaceMaterialIndex(const Renderer& renderer);

}
