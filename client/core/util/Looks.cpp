/*
 * Helps with what is seen: it projects points for cameras that draw into a texture, works out how
 * much ground a camera covers, and copies or finds materials. The functions share no state; the
 * two index functions differ only in the word that they give to FindMaterial.
 */
#include "client/core/util/Looks.h"

#include <limits>

#include "client/core/util/Vectors.h"
#include "engine/base/Unicode.h"
#include "engine/device/Device.h"
#include "engine/graphics/Material.h"
#include "engine/object/SceneObject.h"
#include "engine/world/Camera.h"
#include "engine/world/Renderer.h"

namespace vanta::TroskUtil {
namespace {

constexpr std::string_view LitShader = "World/Lit";
constexpr std::string_view LitNumbers[] = {"_WorkflowMode",
                                           "_BaseColor",
                                           "_Cutoff",
                                           "_Smoothness",
                                           "_GlossMapScale",
                                           "_SmoothnessTextureChannel",
                                           "_Metallic",
                                           "_SpecColor",
                                           "_SpecularHighlights",
                                           "_EnvironmentReflections",
                                           "_BumpScale",
                                           "_OcclusionStrength",
                                           "_EmissionColor",
                                           "_Surface",
                                           "_Blend",
                                           "_AlphaClip",
                                           "_ZWrite",
                                           "_Cull",
                                           "_ReceiveShadows",
                                           "_QueueOffset",
                                           "_Color",
                                           "_Glossiness",
                                           "_GlossyReflections"};
constexpr std::string_view LitTextures[] = {"_BaseMap",      "_MetallicGlossMap", "_SpecGlossMap", "_BumpMap",
                                            "_OcclusionMap", "_EmissionMap",      "_MainTex"};

// The first whose name has the word in it, or has it not.
int FindMaterial(const Renderer& renderer, std::string_view word, bool hasWord) {
    // The names are put in lower case, so the word must be in lower case too. Empty slots are
    // skipped but still counted, so the result is an index into renderer.materials.
    for (int i = 0; i < std::ssize(renderer.materials); ++i) {
        const Asset<Material>& material = renderer.materials[i];
        if (material && (ToLower(material->name).find(word) != std::string::npos) == hasWord) return i;
    }
    return -1;
}

}

Vector3 WorldToScreenPointRT(const Camera& camera, Vector3 worldPosition) {
    Vector3 point = camera.WorldToScreen(worldPosition);
    if (!camera.target) return point;
    Vector2 screen = Device::Instance().screen.Size();
    // Scales from the camera's size to the screen's: with 960 by 540 and 1920 by 1080, the point
    // (480, 270) becomes (960, 540).
    return {point.x * (screen.x / camera.Size().x), point.y * (screen.y / camera.Size().y), 0};
}

SeenGround CameraDistanceFrustrum(const Camera& camera, Vector3 target) {
    constexpr float Endless = std::numeric_limits<float>::max();
    Vector3 position = camera.Object().Position();
    float distance = DistanceXZ(position, target);
    // The level distance from the camera at which a line of sight, tilted down by `pitch` degrees,
    // comes down to the target's height.
    auto reach = [&](float pitch) { return (position.y - target.y) / std::tan(pitch * DegreesToRadians); };
    float pitch = camera.Object().Rotation().EulerAngles().x;
    float lower = pitch + camera.fieldOfView / 2;
    float upper = pitch - camera.fieldOfView / 2;
    // An edge with a negative pitch points above the horizon and never comes down. Example: a
    // camera 10 above the target and 10 away, with a pitch of 45 and a field of view of 30, has
    // edges at 60 and 30 degrees. They reach about 5.8 and 17.3, so near is 4.2 and far is 7.3.
    return {lower < 0 ? Endless : distance - reach(lower), upper < 0 ? Endless : reach(upper) - distance};
}

void CopyMaterialProperties(Material* material, const Material* from) {
    if (!material || !from) return;
    // The shader of the source decides, not that of the material that is changed.
    if (from->ShaderName() != LitShader) return material->Add(*from);
    // Single numbers and colours alike are copied as vectors. What the source lacks keeps its
    // value in the material.
    for (ValueName name : LitNumbers) {
        if (from->Has(name)) material->SetVector(name, from->GetVector(name));
    }
    for (ValueName name : LitTextures) {
        if (from->Has(name)) material->SetTexture(name, from->GetTexture(name));
    }
}

int GetCustomizingBodyMaterialIndex(const Renderer& renderer) {
    return FindMaterial(renderer, "cmm_body", true);
}

int GetCustomizingFaceMaterialIndex(const Renderer& renderer) {
    // Takes the first material that is not an eye: for "Eye_L" and "Face" the result is 1.
    return FindMaterial(renderer, "eye", false);
}

}
