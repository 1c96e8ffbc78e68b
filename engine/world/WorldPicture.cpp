#include "engine/world/WorldPicture.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "engine/content/RenderSettings.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/RenderTexture.h"
#include "engine/object/SceneObject.h"
#include "engine/world/Camera.h"
#include "engine/world/Frustum.h"
#include "engine/world/Renderer.h"
#include "engine/world/Sun.h"
#include "engine/world/WorldShaders.h"

namespace engine {
namespace {

// How much of the full brightness white light gives.
constexpr float AmbientShare = 0.5f;
constexpr float SunShare = 0.7f;

const ValueName ToClip = "_ToClip";
const ValueName Places = "_Places";

// Colours are told as the eye sees them, but light adds up by its amount.
Vector4 LightOf(Color color, float share) {
    return {color.r * color.r * share, color.g * color.g * share, color.b * color.b * share, 0};
}

Cull Opposite(Cull cull) {
    return cull == Cull::Back ? Cull::Front : cull == Cull::Front ? Cull::Back : Cull::None;
}

const Shader* SurfaceShader(const Material& material) {
    const Shader* shader = material.GetShader();
    return material.surface == Surface::Cutout && shader == &LitShader ? &LitCutoutShader : shader;
}

const Shader* ShaderOfShadow(const Material& material) {
    return material.surface == Surface::Cutout ? &ShadowCutoutShader : &ShadowShader;
}

}

void WorldPicture::Draw(const Camera& camera, const Sun* sun, const std::vector<Ref<Renderer>>& renderers) {
    _toClip = camera.Projection() * camera.View();
    _hasShadows = sun && sun->castsShadows;
    if (_hasShadows) _shadows.Aim(camera, *sun);
    Collect(camera, renderers);
    SortParts();
    if (_hasShadows) DrawShadows();

    SetLight(sun);
    SetFog(camera);
    GraphicsDevice& device = GraphicsDevice::Instance();
    device.globals.SetMatrix(ToClip, _toClip);
    Pass pass{.target = camera.target.get(), .clearDepth = true};
    if (!camera.overlay) pass.clearColor = camera.background;
    device.Begin(pass);
    DrawParts(_solid, SurfaceShader);
    DrawParts(_transparent, SurfaceShader);
}

void WorldPicture::Collect(const Camera& camera, const std::vector<Ref<Renderer>>& renderers) {
    _solid.clear();
    _transparent.clear();
    _shadowed.clear();
    Frustum seen(_toClip);
    Frustum shadowed(_shadows.ToClip());
    Vector3 eye = camera.Object().Position();
    Vector3 forward = camera.Object().Forward();
    for (const Ref<Renderer>& renderer : renderers) {
        if (!camera.layers.Has(renderer->Object().Layer())) continue;
        Box bounds = renderer->Bounds();
        bool isSeen = seen.Meets(bounds);
        bool castsShadow =
            _hasShadows && renderer->castsShadow && shadowed.Meets(bounds) && seen.Meets(bounds, _shadows.Longest());
        // That of its far side, so that the ground comes after what stands on it.
        float distance = Dot(bounds.center - eye, forward) + bounds.size.Length() / 2;
        // What stands nowhere cannot be put in order.
        if ((isSeen || castsShadow) && std::isfinite(distance)) AddParts(*renderer, distance, isSeen, castsShadow);
    }
}

void WorldPicture::AddParts(Renderer& renderer, float distance, bool isSeen, bool castsShadow) {
    renderer.MarkSeen();
    const Mesh* mesh = renderer.MeshNow();
    if (!mesh) return;
    bool isMirrored = renderer.Object().World().IsMirrored();
    int band = std::ilogb(std::max(distance, 1.0f));
    size_t count = std::min(renderer.materials.size(), std::max<size_t>(mesh->parts.size(), 1));
    for (size_t i = 0; i < count; ++i) {
        const Material* material = renderer.materials[i].get();
        if (!material) continue;
        IndexRange range = mesh->parts.empty() ? IndexRange() : mesh->parts[i];
        Part part{&renderer, i, mesh, range, material, isMirrored, distance, band};
        bool isSolid = material->surface < Surface::Transparent;
        if (isSeen) (isSolid ? _solid : _transparent).push_back(part);
        if (castsShadow && isSolid) _shadowed.push_back(part);
    }
}

void WorldPicture::SortParts() {
    // What is hidden by something near is cheap, and so are many of a kind in a row: roughly by distance, then by kind.
    auto order = [](const Part& part) {
        return std::tuple(part.band, part.material->GetShader(), part.material, part.mesh, part.range.first,
                          part.distance);
    };
    std::sort(_solid.begin(), _solid.end(), [&](const Part& a, const Part& b) { return order(a) < order(b); });
    std::sort(_shadowed.begin(), _shadowed.end(), [](const Part& a, const Part& b) {
        return std::tuple(a.material, a.mesh, a.range.first) < std::tuple(b.material, b.mesh, b.range.first);
    });
    std::stable_sort(_transparent.begin(), _transparent.end(),
                     [](const Part& a, const Part& b) { return a.distance > b.distance; });
}

void WorldPicture::SetLight(const Sun* sun) {
    ShaderValues& globals = GraphicsDevice::Instance().globals;
    RenderSettings* settings = RenderSettings::Existing();
    globals.SetVector("_Ambient", LightOf(settings ? settings->ambient : Color(), AmbientShare));
    Vector3 toSun = sun ? -sun->Object().Forward() : Vector3();
    globals.SetVector("_ToSun", {toSun.x, toSun.y, toSun.z, 0});
    globals.SetVector("_SunLight", sun ? LightOf(sun->color, sun->intensity * SunShare) : Vector4());
    globals.SetTexture("_ShadowMap", _hasShadows ? _shadows.Texture() : nullptr);
    globals.SetMatrix("_ToShadow", _shadows.ToTexture());
    globals.SetFloat("_ShadowMargin", 2 * _shadows.PointSize());
    float blur = 0.7f / static_cast<float>(_shadows.Texture()->Width());
    globals.SetVector("_ShadowBlur", {blur, blur, 0, 0});
}

void WorldPicture::SetFog(const Camera& camera) {
    RenderSettings* settings = RenderSettings::Existing();
    Fog fog = settings ? settings->fog : Fog();
    float start = 0;
    float curve = 0;
    // How much of the fog lies within a unit of distance.
    float share = 0;
    if (fog.enabled && fog.mode == FogMode::Linear) {
        start = fog.start;
        share = 1 / std::max(fog.end - fog.start, 0.01f);
    } else if (fog.enabled) {
        // Next to nothing is seen at its end.
        curve = fog.mode == FogMode::Exponential ? 1 : 2;
        share = 4 / curve / std::max(fog.end, 0.01f);
    }
    ShaderValues& globals = GraphicsDevice::Instance().globals;
    globals.SetColor("_FogColor", fog.color);
    globals.SetFloat("_FogCurve", curve);
    Matrix view = camera.View();
    globals.SetVector("_FogPlane", {view.m[0][2] * share, view.m[1][2] * share, view.m[2][2] * share,
                                    (view.m[3][2] - start) * share});
}

void WorldPicture::DrawShadows() {
    GraphicsDevice::Instance().globals.SetMatrix(ToClip, _shadows.ToClip());
    _shadows.Begin();
    DrawParts(_shadowed, ShaderOfShadow);
}

void WorldPicture::DrawParts(const std::vector<Part>& parts, const Shader* (*shaderFor)(const Material& material)) {
    GraphicsDevice& device = GraphicsDevice::Instance();
    for (size_t i = 0; i < parts.size();) {
        const Part& first = parts[i];
        bool isOnBones = first.renderer->IsOnBones();
        auto isAlike = [&](const Part& part) {
            return !isOnBones && part.mesh == first.mesh && part.range == first.range &&
                   part.material == first.material && part.isMirrored == first.isMirrored &&
                   !part.renderer->HasOverrides() && !first.renderer->HasOverrides();
        };
        _places.clear();
        do {
            parts[i++].renderer->AddPlaces(_places);
        } while (i < parts.size() && _places.size() < MostPlaces && isAlike(parts[i]));
        _placeValues.SetMatrices(Places, _places);
        DrawCall call = first.material->Draw(*first.mesh);
        call.range = first.range;
        call.instances = isOnBones ? 1 : static_cast<int>(_places.size());
        call.shader = shaderFor(*first.material);
        if (isOnBones && call.shader) call.shader = &OnBones(*call.shader);
        if (first.isMirrored) call.state.cull = Opposite(call.state.cull);
        call.values = {first.material, &first.renderer->overrides, first.renderer->FindPartOverrides(first.number),
                       &_placeValues};
        device.Draw(call);
    }
}

}
