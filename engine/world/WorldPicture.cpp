#include "engine/world/WorldPicture.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <string_view>
#include <tuple>

#include "engine/base/Clock.h"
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
#include "engine/world/WorldDrawing.h"
#include "engine/world/WorldShaders.h"

namespace engine {
namespace {

// How much of the full brightness white light gives.
constexpr float AmbientShare = 0.5f;
constexpr float SunShare = 0.7f;

// What moves by the sine of `_Seconds`, times whole thousandths, goes on smoothly when they begin anew.
constexpr double Cycle = 2000 * std::numbers::pi;

struct Quality {
    // What is smaller is left out, or drawn with fewer triangles. As shares of the picture's height.
    float leastSize;
    float leastFineSize;
    // Of the shadow map, in texels.
    int shadowSide;
};

// By WorldDrawing::quality.
constexpr Quality Qualities[] = {{0.03f, 0.5f, 512}, {0.015f, 0.5f, 1024}, {0.004f, 0.22f, 1024}, {0, 0.1f, 2048}};

const ValueName ToClip = "_ToClip";
const ValueName Places = "_Places";
const ValueName Ambient = "_Ambient";
const ValueName BaseMap = "_BaseMap";
const ValueName LightMap = "_LightMap";
const ValueName ShadowTexture = "_ShadowMap";
const ValueName SunLight = "_SunLight";

// Colours are told as the eye sees them, but light adds up by its amount.
Vector4 LightOf(Color color, float share) {
    return {color.r * color.r * share, color.g * color.g * share, color.b * color.b * share, 0};
}

bool HasLightMapPoints(const Mesh& mesh) {
    return std::any_of(mesh.Layout().begin(), mesh.Layout().end(),
                       [](const VertexPart& part) { return part.input == VertexInput::Uv2; });
}

bool IsTextured(const DrawCall& call) {
    return std::ranges::any_of(call.values, [](const ShaderValues* values) { return values && values->Has(BaseMap); });
}

// The shader finds it in the row that is the same in all places.
void SetLightMapPart(Matrix& place, Vector4 part) {
    const float numbers[] = {part.x, part.y, part.z, part.w};
    for (int i = 0; i < 4; ++i) place.m[i][3] = numbers[i];
}

Cull Opposite(Cull cull) {
    return cull == Cull::Back ? Cull::Front : cull == Cull::Front ? Cull::Back : Cull::None;
}

}

void WorldPicture::Draw(const Camera& camera, RenderTexture* target, const Sun* sun,
                        const std::vector<Ref<Renderer>>& renderers) {
    const Quality& quality = Qualities[std::clamp(WorldDrawing::Instance().quality, 0, 3)];
    Matrix projection = camera.Projection();
    _leastSize = 2 * quality.leastSize / projection.m[1][1];
    _leastFineSize = 2 * quality.leastFineSize / projection.m[1][1];
    _toClip = projection * camera.View();
    _particles.Aim(camera);
    _sun = sun;
    _hasShadows = sun && sun->castsShadows;
    if (_hasShadows) _shadows.Aim(camera, *sun, quality.shadowSide);
    Collect(camera, renderers);
    SortParts();
    // What moves does so in its shadow, too. Numbers that grew for ever would lose their fractions.
    GraphicsDevice::Instance().globals.SetFloat("_Seconds", static_cast<float>(std::fmod(Clock::GameTime(), Cycle)));
    if (_hasShadows) DrawShadows();

    SetView(camera, target);
    const RenderSettings* settings = RenderSettings::Existing();
    bool isApart = camera.ownLight || !settings;
    SetLight(camera.ownLight ? Color{0, 0, 0} : settings ? settings->ambient : Color());
    SetFog(camera, isApart ? Fog() : settings->fog);
    GraphicsDevice& device = GraphicsDevice::Instance();
    Pass pass{.target = target, .clearDepth = true};
    if (!camera.overlay) pass.clearColor = camera.background;
    device.Begin(pass);
    DrawParts(_solid, Output::Colors);
    // What lies behind half clear bodies is seen through them, but not their own far side.
    std::span<const Part> transparent = _transparent;
    size_t behind = std::ranges::find_if(transparent, IsHalfClearBody) - transparent.begin();
    DrawParts(transparent.first(behind), Output::Colors);
    DrawParts(_halfClear, Output::Depths);
    DrawParts(transparent.subspan(behind), Output::Colors);
    _ownLightValues.SetTexture(LightMap, nullptr);
}

bool WorldPicture::IsHalfClearBody(const Part& part) {
    return part.material->surface == Surface::Transparent && part.renderer->IsOnBones();
}

void WorldPicture::Collect(const Camera& camera, const std::vector<Ref<Renderer>>& renderers) {
    _solid.clear();
    _transparent.clear();
    _halfClear.clear();
    _shadowed.clear();
    Frustum seen(_toClip);
    Frustum shadowed(_shadows.ToClip());
    Vector3 eye = camera.Object().Position();
    Vector3 forward = camera.Object().Forward();
    for (const Ref<Renderer>& renderer : renderers) {
        if (!camera.layers.Has(renderer->Object().Layer())) continue;
        Box bounds = renderer->Bounds();
        bool isSeen = seen.Meets(bounds);
        bool castsShadow = _hasShadows && renderer->castsShadow && _sun->layers.Has(renderer->Object().Layer()) &&
                           shadowed.Meets(bounds) && seen.Meets(bounds, _shadows.Longest());
        // That of its far side, so that the ground comes after what stands on it.
        float distance = Dot(bounds.center - eye, forward) + bounds.size.Length() / 2;
        // What stands nowhere cannot be put in order.
        if (!(isSeen || castsShadow) || !std::isfinite(distance)) continue;
        float away = camera.orthographic ? 1 : (bounds.center - eye).Length();
        float size = bounds.size.Length();
        // What has no size yet may get one when it is drawn, as beams do.
        if (size > 0 && size < away * _leastSize) continue;
        AddParts(*renderer, {distance, isSeen, castsShadow, size < away * _leastFineSize});
    }
}

void WorldPicture::AddParts(Renderer& renderer, const View& view) {
    renderer.MarkSeen();
    const Mesh* mesh = renderer.MeshNow();
    if (!mesh) return;
    bool isMirrored = renderer.Object().World().IsMirrored();
    int band = std::ilogb(std::max(view.distance, 1.0f));
    int ownLight = OwnLight(renderer, *mesh);
    size_t count = std::min(renderer.materials.size(), std::max<size_t>(mesh->parts.size(), 1));
    for (size_t i = 0; i < count; ++i) {
        const Material* material = renderer.materials[i].get();
        if (!material) continue;
        IndexRange range = mesh->parts.empty() ? IndexRange() : mesh->parts[i];
        IndexRange coarse = i < mesh->coarseParts.size() ? mesh->coarseParts[i] : range;
        Part part{&renderer, i, mesh, coarse, material, isMirrored, view.distance, band};
        bool isSolid = material->surface < Surface::Transparent;
        if (view.castsShadow && CastsShadow(*material) && !renderer.IsOfParticles()) _shadowed.push_back(part);
        if (!view.isSeen || renderer.isShadowOnly) continue;
        if (!view.isSmall) part.range = range;
        part.ownLight = ownLight;
        if (ownLight & WithLightMap && !ReadsLightMap(*material)) part.ownLight &= ~WithLightMap;
        (isSolid ? _solid : _transparent).push_back(part);
        if (IsHalfClearBody(part)) _halfClear.push_back(part);
    }
}

int WorldPicture::OwnLight(const Renderer& renderer, const Mesh& mesh) const {
    int own = 0;
    if (_sun && !_sun->layers.Has(renderer.Object().Layer())) own |= WithoutSun;
    if (!renderer.receivesShadows) own |= WithoutShadows;
    if (renderer.lightMap < 0 || renderer.IsOnBones()) return own;
    const auto& maps = WorldDrawing::Instance().lightMaps;
    auto map = static_cast<size_t>(renderer.lightMap);
    return map < maps.size() && maps[map] && HasLightMapPoints(mesh) ? own | WithLightMap : own;
}

void WorldPicture::SortParts() {
    // What is hidden by something near is cheap, and so are many of a kind in a row: roughly by distance, then by kind.
    auto order = [](const Part& part) {
        return std::tuple(part.band, part.material->GetShader(), part.material, part.mesh, part.range.first,
                          part.ownLight, part.distance);
    };
    std::sort(_solid.begin(), _solid.end(), [&](const Part& a, const Part& b) { return order(a) < order(b); });
    std::sort(_shadowed.begin(), _shadowed.end(), [](const Part& a, const Part& b) {
        return std::tuple(a.material, a.mesh, a.range.first) < std::tuple(b.material, b.mesh, b.range.first);
    });
    // Of one order, particles come last, all of a kind at once. The kinds have the same order in each run.
    auto kind = [](const Part& part) {
        const Renderer& renderer = *part.renderer;
        const Material* ofParticles = renderer.IsOfParticles() ? part.material : nullptr;
        return std::tuple(renderer.sortingLayer, renderer.sortingOrder, ofParticles != nullptr,
                          ofParticles ? std::string_view(ofParticles->name) : "", ofParticles, -part.distance);
    };
    std::stable_sort(_transparent.begin(), _transparent.end(),
                     [&](const Part& a, const Part& b) { return kind(a) < kind(b); });
}

void WorldPicture::SetView(const Camera& camera, const RenderTexture* target) {
    ShaderValues& globals = GraphicsDevice::Instance().globals;
    globals.SetMatrix(ToClip, _toClip);
    Vector3 eye = camera.Object().Position();
    globals.SetVector("_Eye", {eye.x, eye.y, eye.z, 0});
    float width = target ? static_cast<float>(target->Width()) : camera.Size().x;
    globals.SetFloat("_PixelSize", 1 / std::max(width, 1.0f));
}

void WorldPicture::SetLight(Color ambient) {
    ShaderValues& globals = GraphicsDevice::Instance().globals;
    _ambient = LightOf(ambient, AmbientShare);
    Vector4 sunLight = _sun ? LightOf(_sun->color, _sun->intensity * SunShare) : Vector4();
    float bounce = _sun ? _sun->bounce : 0;
    globals.SetVector(Ambient, {_ambient.x + sunLight.x * bounce, _ambient.y + sunLight.y * bounce,
                                _ambient.z + sunLight.z * bounce, 0});
    Vector3 toSun = _sun ? -_sun->Object().Forward() : Vector3();
    globals.SetVector("_ToSun", {toSun.x, toSun.y, toSun.z, 0});
    globals.SetVector(SunLight, sunLight);
    globals.SetTexture(ShadowTexture, _hasShadows ? _shadows.Texture() : nullptr);
    globals.SetMatrix("_ToShadow", _shadows.ToTexture());
    globals.SetFloat("_ShadowMargin", 2 * _shadows.PointSize());
    float blur = 0.7f / static_cast<float>(_shadows.Texture()->Width());
    globals.SetVector("_ShadowBlur", {blur, blur, 0, 0});
}

void WorldPicture::SetFog(const Camera& camera, const Fog& fog) {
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
    DrawParts(_shadowed, Output::Shadows);
}

size_t WorldPicture::DrawParticles(std::span<const Part> parts, size_t first) {
    const Part& part = parts[first];
    size_t next = first;
    _particles.Clear();
    do {
        parts[next++].renderer->AddParticles(_particles);
    } while (next < parts.size() && parts[next].renderer->IsOfParticles() && parts[next].material == part.material &&
             !parts[next].renderer->HasOverrides() && !part.renderer->HasOverrides());
    if (const Mesh* mesh = _particles.Finish()) {
        DrawCall call = part.material->Draw(*mesh);
        call.range = _particles.Range();
        call.state.cull = Cull::None;
        call.values = {part.material, &part.renderer->overrides, part.renderer->FindPartOverrides(part.number)};
        GraphicsDevice::Instance().Draw(call);
    }
    return next;
}

void WorldPicture::DrawParts(std::span<const Part> parts, Output output) {
    GraphicsDevice& device = GraphicsDevice::Instance();
    for (size_t i = 0; i < parts.size();) {
        const Part& first = parts[i];
        if (first.renderer->IsOfParticles()) {
            i = DrawParticles(parts, i);
            continue;
        }
        bool isOnBones = first.renderer->IsOnBones();
        auto isAlike = [&](const Part& part) {
            return !isOnBones && part.mesh == first.mesh && part.range == first.range &&
                   part.material == first.material && part.isMirrored == first.isMirrored &&
                   part.ownLight == first.ownLight &&
                   (!(first.ownLight & WithLightMap) || part.renderer->lightMap == first.renderer->lightMap) &&
                   !part.renderer->HasOverrides() && !first.renderer->HasOverrides();
        };
        _places.clear();
        do {
            const Renderer& renderer = *parts[i++].renderer;
            renderer.AddPlaces(_places);
            if (first.ownLight & WithLightMap) SetLightMapPart(_places.back(), renderer.lightMapPart);
        } while (i < parts.size() && _places.size() < MostPlaces && isAlike(parts[i]));
        ShaderValues& placeValues = first.ownLight ? _ownLightValues : _placeValues;
        placeValues.SetMatrices(Places, _places);
        if (first.ownLight) SetOwnLight(first);
        DrawCall call = first.material->Draw(*first.mesh);
        call.range = first.range;
        call.instances = isOnBones ? 1 : static_cast<int>(_places.size());
        call.values = {first.material, &first.renderer->overrides, first.renderer->FindPartOverrides(first.number),
                       &placeValues};
        call.shader = output == Output::Shadows ? ShaderOfShadow(*first.material)
                                                : ShaderOfSurface(*first.material, IsTextured(call));
        if (isOnBones && call.shader) call.shader = &OnBones(*call.shader);
        if (first.ownLight & WithLightMap && call.shader) call.shader = &OnLightMap(*call.shader);
        if (output != Output::Colors) {
            call.state.blend = Blend::None;
            call.state.depthWrite = true;
            call.state.colorWrite = false;
        }
        if (first.isMirrored) call.state.cull = Opposite(call.state.cull);
        device.Draw(call);
    }
}

void WorldPicture::SetOwnLight(const Part& part) {
    const ShaderValues& globals = GraphicsDevice::Instance().globals;
    bool hasSun = !(part.ownLight & WithoutSun);
    _ownLightValues.SetVector(Ambient, hasSun ? globals.GetVector(Ambient) : _ambient);
    _ownLightValues.SetVector(SunLight, hasSun ? globals.GetVector(SunLight) : Vector4());
    bool hasShadows = !(part.ownLight & WithoutShadows);
    _ownLightValues.SetTexture(ShadowTexture, hasShadows ? globals.GetTexture(ShadowTexture) : nullptr);
    bool hasMap = part.ownLight & WithLightMap;
    _ownLightValues.SetTexture(LightMap,
                               hasMap ? WorldDrawing::Instance().lightMaps[part.renderer->lightMap] : nullptr);
}

}
