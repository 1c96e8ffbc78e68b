#include "engine/world/ShaderPreparation.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/base/Lists.h"
#include "engine/device/Device.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/Material.h"
#include "engine/world/Bloom.h"
#include "engine/world/WorldShaders.h"

namespace engine {
namespace {

// A triangle without a size.
template <class V>
std::shared_ptr<const Mesh> Nothing() {
    auto mesh = std::make_shared<Mesh>();
    mesh->SetVertices(std::vector<V>(3));
    mesh->SetIndices(std::array<uint32_t, 3>{0, 1, 2});
    return mesh;
}

}

void ShaderPreparation::Add(const Material& material, Use use) {
    if (!material.GetShader()) return;
    const Shader* shadow = ShaderOfShadow(material);
    std::shared_ptr<const Mesh> mesh;
    if (use == Use::Skinned) {
        mesh = Nothing<SkinnedVertex>();
        shadow = &OnBones(*shadow);
    } else {
        mesh = use == Use::LightMapped ? Nothing<LightMappedVertex>() : Nothing<Vertex>();
    }
    for (bool isTextured : {false, true}) {
        const Shader* shader = ShaderOfSurface(material, isTextured);
        if (use == Use::Skinned) shader = &OnBones(*shader);
        if (use == Use::LightMapped) shader = &OnLightMap(*shader);
        Add({shader, material.State(), mesh, false});
        // The depth of a half clear body is drawn before its colours.
        if (use == Use::Skinned && material.surface == Surface::Transparent)
            Add({shader, {.colorWrite = false}, mesh, false});
    }
    if (CastsShadow(material)) Add({shadow, {.colorWrite = false}, mesh, true});
}

void ShaderPreparation::Add(const Step& step) {
    auto isSame = [&](const Step& other) { return other.shader == step.shader && other.state == step.state; };
    if (std::none_of(_steps.begin(), _steps.end(), isSame)) _steps.push_back(step);
}

bool ShaderPreparation::Next() {
    GraphicsDevice* device = GraphicsDevice::Existing();
    if (!device) return false;
    if (std::exchange(_hasPostEffects, false)) {
        DrawPostEffects();
        return !_steps.empty();
    }
    if (_steps.empty()) return false;
    Step step = TakeFirst(_steps);
    auto drawOn = [&](RenderTexture* target) {
        device->Begin({.target = target});
        device->Draw({.mesh = step.mesh.get(), .shader = step.shader, .state = step.state});
    };
    if (step.isShadow) {
        drawOn(_shadowMap.get());
    } else {
        drawOn(_picture.get());
        if (Device::Instance().drawsHalfFloats) drawOn(_brightPicture.get());
        drawOn(nullptr);
    }
    return !_steps.empty();
}

void ShaderPreparation::DrawPostEffects() {
    // Without intensity nothing is added.
    Bloom().AddTo(nullptr, 1, 0, TextureFormat::Rgba8);
    Bloom().AddTo(_picture.get(), 1, 0, TextureFormat::Rgba8);
    if (Device::Instance().drawsHalfFloats) Bloom().AddTo(_brightPicture.get(), 1, 0, TextureFormat::RgbaHalf);
}

}
