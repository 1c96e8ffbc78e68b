#include "engine/world/WorldPicture.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "engine/content/RenderSettings.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/RenderTexture.h"
#include "engine/graphics/Shader.h"
#include "engine/object/SceneObject.h"
#include "engine/world/Camera.h"
#include "engine/world/Frustum.h"
#include "engine/world/Renderer.h"
#include "engine/world/Sun.h"

namespace engine {
namespace {

// As many as the shaders have places for.
constexpr size_t MostAtOnce = 64;

// Shares of the full brightness.
constexpr float AmbientShare = 0.5f;
constexpr float SunShare = 0.7f;

const ValueName ToClip = "_ToClip";
const ValueName Places = "_Places";

// Colours are told as the eye sees them; light adds up otherwise.
Vector4 LightOf(Color color, float share) {
    return {color.r * color.r * share, color.g * color.g * share, color.b * color.b * share, 0};
}

bool IsTransparent(const Material& material) {
    return material.surface >= Surface::Transparent;
}

}

void WorldPicture::Draw(const Camera& camera, const Sun* sun, const std::vector<Ref<Renderer>>& renderers) {
    bool hasShadows = sun && sun->castsShadows;
    if (hasShadows) _shadows.Aim(camera, *sun);
    Collect(camera, hasShadows, renderers);
    if (hasShadows) DrawShadows();

    SetLight(camera, sun);
    SetFog(camera);
    GraphicsDevice& device = GraphicsDevice::Instance();
    device.globals.SetMatrix(ToClip, camera.Projection() * camera.View());
    Pass pass{.target = camera.target.get(), .clearDepth = true};
    if (!camera.overlay) pass.clearColor = camera.background;
    device.Begin(pass);
    DrawParts(_solid);
    DrawParts(_transparent);
}

void WorldPicture::Collect(const Camera& camera, bool hasShadows, const std::vector<Ref<Renderer>>& renderers) {
    _solid.clear();
    _transparent.clear();
    _shadowed.clear();
    Frustum seen(camera.Projection() * camera.View());
    Frustum lit(_shadows.ToClip());
    Vector3 eye = camera.Object().Position();
    Vector3 forward = camera.Object().Forward();
    for (const Ref<Renderer>& listed : renderers) {
        Renderer& renderer = *listed;
        if (!camera.layers.Has(renderer.Object().Layer())) continue;
        Box bounds = renderer.Bounds();
        bool isSeen = seen.Meets(bounds);
        bool castsShadow = hasShadows && renderer.castsShadow && lit.Meets(bounds);
        const Mesh* mesh = isSeen || castsShadow ? renderer.MeshNow() : nullptr;
        if (!mesh) continue;
        float distance = Dot(bounds.center - eye, forward);
        for (size_t i = 0; i < renderer.materials.size() && i < std::max<size_t>(mesh->parts.size(), 1); ++i) {
            const Material* material = renderer.materials[i].get();
            if (!material) continue;
            Part part{&renderer, i, mesh, mesh->parts.empty() ? IndexRange() : mesh->parts[i], material, distance};
            if (isSeen) (IsTransparent(*material) ? _transparent : _solid).push_back(part);
            if (castsShadow && !IsTransparent(*material)) _shadowed.push_back(part);
        }
    }
    auto key = [](const Part& part) {
        return std::tuple(part.material->GetShader(), part.material, part.mesh, part.range.first, part.distance);
    };
    std::sort(_solid.begin(), _solid.end(), [&](const Part& a, const Part& b) { return key(a) < key(b); });
    std::sort(_shadowed.begin(), _shadowed.end(), [&](const Part& a, const Part& b) { return key(a) < key(b); });
    std::stable_sort(_transparent.begin(), _transparent.end(),
                     [](const Part& a, const Part& b) { return a.distance > b.distance; });
}

void WorldPicture::SetLight(const Camera&, const Sun* sun) {
    ShaderValues& globals = GraphicsDevice::Instance().globals;
    RenderSettings* settings = RenderSettings::Existing();
    globals.SetVector("_Ambient", LightOf(settings ? settings->ambient : Color(), AmbientShare));
    Vector3 toSun = sun ? -sun->Object().Forward() : Vector3{0, 1, 0};
    globals.SetVector("_ToSun", {toSun.x, toSun.y, toSun.z, 0});
    globals.SetVector("_SunLight", sun ? LightOf(sun->color, sun->intensity * SunShare) : Vector4());
    bool hasShadows = sun && sun->castsShadows;
    globals.SetTexture("_ShadowMap", hasShadows ? _shadows.Texture() : nullptr);
    globals.SetMatrix("_ToShadow", _shadows.ToTexture());
    globals.SetFloat("_ShadowMargin", 1.5f * _shadows.PointSize());
}

void WorldPicture::SetFog(const Camera& camera) {
    ShaderValues& globals = GraphicsDevice::Instance().globals;
    RenderSettings* settings = RenderSettings::Existing();
    Fog fog = settings ? settings->fog : Fog();
    globals.SetColor("_FogColor", fog.color);
    // The distance from the camera, and what becomes of it.
    Matrix view = camera.View();
    Vector4 plane{view.m[0][2], view.m[1][2], view.m[2][2], view.m[3][2]};
    float curve = 0, scale = 0, start = 0;
    float end = std::max(fog.end, 0.01f);
    if (fog.enabled && fog.mode == FogMode::Linear) {
        scale = 1 / std::max(fog.end - fog.start, 0.01f);
        start = fog.start;
    } else if (fog.enabled) {
        // Nearly nothing is seen at the end.
        curve = fog.mode == FogMode::Exponential ? 1 : 2;
        scale = (fog.mode == FogMode::Exponential ? 4 : 2) / end;
    }
    globals.SetVector("_FogPlane", {plane.x * scale, plane.y * scale, plane.z * scale, (plane.w - start) * scale});
    globals.SetFloat("_FogCurve", curve);
}

void WorldPicture::DrawShadows() {
    GraphicsDevice::Instance().globals.SetMatrix(ToClip, _shadows.ToClip());
    _shadows.Begin();
    DrawParts(_shadowed, Shader::Find("World/Shadow"));
}

void WorldPicture::DrawParts(const Parts& parts, const Shader* shader) {
    for (size_t i = 0; i < parts.size();) {
        const Part& first = parts[i];
        _places.clear();
        do {
            _places.push_back(parts[i].renderer->PlaceNow());
            ++i;
        } while (i < parts.size() && _places.size() < MostAtOnce && parts[i].mesh == first.mesh &&
                 parts[i].range == first.range && parts[i].material == first.material &&
                 !parts[i].renderer->HasOverrides() && !first.renderer->HasOverrides());
        _placed.SetMatrices(Places, _places);
        DrawCall call = first.material->Draw(*first.mesh);
        call.range = first.range;
        call.instances = static_cast<int>(_places.size());
        if (shader) call.shader = shader;
        call.values = {first.material, &first.renderer->overrides, &first.renderer->PartOverrides(first.number),
                       &_placed};
        GraphicsDevice::Instance().Draw(call);
    }
}

}
