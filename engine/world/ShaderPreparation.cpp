/*
 * Queues a tiny draw for each shader variant and performs the draws one by one. Add and AddTexts
 * fill the queue, and each call of Next takes its first step and draws it on the targets of its
 * kind: world steps on the small pictures and the screen, shadow steps on the small shadow map,
 * interface steps on the screen alone. Post effects, once asked for, go before the queue and take
 * a call of Next for themselves.
 */
#include "engine/world/ShaderPreparation.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/base/Lists.h"
#include "engine/device/Device.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/Material.h"
#include "engine/ui/InterfaceShader.h"
#include "engine/world/Bloom.h"
#include "engine/world/ParticleMesh.h"
#include "engine/world/WorldShaders.h"

namespace engine {
namespace {

// A triangle without a size.
template <class V>
std::shared_ptr<const Mesh> Nothing() {
    // Its three vertices are equal, so it covers no pixel, yet the draw call is a real one.
    auto mesh = std::make_shared<Mesh>();
    mesh->SetVertices(std::vector<V>(3));
    mesh->SetIndices(std::array<uint32_t, 3>{0, 1, 2});
    return mesh;
}

}

void ShaderPreparation::Add(const Material& material, Use use) {
    if (!material.GetShader()) return;
    if (use == Use::Interface) {
        _steps.push_back({material.GetShader(), InterfaceShader::State, Nothing<InterfaceShader::Vertex>(),
                          Target::Screen, material});
    } else if (use == Use::Particles) {
        DrawState state = material.State();
        state.cull = Cull::None;
        _steps.push_back({material.GetShader(), state, Nothing<ParticleMesh::Vertex>(), Target::World, material});
    } else {
        AddSurface(material, use);
    }
}

void ShaderPreparation::AddSurface(const Material& material, Use use) {
    const Shader* shader = ShaderOfSurface(material, material.Has("_BaseMap"));
    const Shader* shadow = ShaderOfShadow(material);
    std::shared_ptr<const Mesh> mesh;
    if (use == Use::Skinned) {
        mesh = Nothing<SkinnedVertex>();
        shader = &OnBones(*shader);
        shadow = &OnBones(*shadow);
    } else if (use == Use::LightMapped) {
        mesh = Nothing<LightMappedVertex>();
        // Only the visible shader has a variant for light maps; the shadow is drawn with the same
        // one as that of a rigid mesh.
        shader = &OnLightMap(*shader);
    } else {
        mesh = Nothing<Vertex>();
    }
    AddOnce({shader, material.State(), mesh, Target::World, material});
    // The depth of a half clear body is drawn before its colours.
    if (use == Use::Skinned && material.surface == Surface::Transparent)
        AddOnce({shader, {.colorWrite = false}, mesh, Target::World, material});
    if (CastsShadow(material)) AddOnce({shadow, {.colorWrite = false}, mesh, Target::Shadow});
}

void ShaderPreparation::AddOnce(const Step& step) {
    // Mesh, target and values are not compared. Two rigid materials that share a shadow shader,
    // for example, queue it once.
    auto isSame = [&](const Step& other) { return other.shader == step.shader && other.state == step.state; };
    if (std::none_of(_steps.begin(), _steps.end(), isSame)) _steps.push_back(step);
}

void ShaderPreparation::AddTexts() {
    // More are seldom seen at once.
    constexpr int MostPages = 3;
    auto page = std::make_shared<Texture>(1, 1, TextureFormat::Alpha8);
    for (int textures = 1; textures <= InterfaceShader::MostTextures; textures *= 2) {
        Step step{&InterfaceShader::For(textures), InterfaceShader::State, Nothing<InterfaceShader::Vertex>(),
                  Target::Screen};
        for (int i = 0; i < std::min(textures, MostPages); ++i) {
            // The step is kept from round to round, so its pages add up: the variant for 4
            // textures is queued with one, then two, then three of them set, each a mix of formats
            // of its own.
            step.values.SetTexture(InterfaceShader::TextureName(i), page);
            _steps.push_back(step);
        }
    }
}

bool ShaderPreparation::Next() {
    GraphicsDevice* device = GraphicsDevice::Existing();
    if (!device) return false;
    // Clears the request, so that the effects are drawn once; the answer then depends on the queue
    // alone.
    if (std::exchange(_hasPostEffects, false)) {
        DrawPostEffects();
        return !_steps.empty();
    }
    if (_steps.empty()) return false;
    Step step = TakeFirst(_steps);
    auto drawOn = [&](RenderTexture* target) {
        device->Begin({.target = target});
        device->Draw({.mesh = step.mesh.get(), .shader = step.shader, .state = step.state, .values = {&step.values}});
    };
    if (step.target == Target::World) {
        // A world shader is drawn up to three times, as each target may have another format: here,
        // on the half float picture if the device can draw on it, and on the screen below.
        drawOn(_picture.get());
        if (Device::Instance().drawsHalfFloats) drawOn(_brightPicture.get());
    }
    drawOn(step.target == Target::Shadow ? _shadowMap.get() : nullptr);
    return !_steps.empty();
}

void ShaderPreparation::DrawPostEffects() {
    // Without intensity nothing is added.
    Bloom().AddTo(nullptr, 1, 0, TextureFormat::Rgba8);
    Bloom().AddTo(_picture.get(), 1, 0, TextureFormat::Rgba8);
    if (Device::Instance().drawsHalfFloats) Bloom().AddTo(_brightPicture.get(), 1, 0, TextureFormat::RgbaHalf);
}

}
