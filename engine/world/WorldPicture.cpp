/*
 * Turns what one camera sees into draw calls. Draw sets up the camera's and the sun's matrices,
 * Collect weeds out renderers by layer, frustum and size, and AddParts splits the rest into Part
 * records, listed as solid, transparent, half clear or casting a shadow. SortParts then orders the
 * lists, and DrawParts joins neighbours that are copies of one another into one instanced call.
 * Matrices lie in one shared list that parts point into by index, and light goes through the
 * device's globals, with a second set of values for parts whose light differs.
 */
#include "engine/world/WorldPicture.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <numeric>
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

// Of solid parts that others are seen through.
constexpr int LastBand = 31;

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

// So many that seldom two different values have the same.
uint32_t BitsOf(uint64_t value, int count) {
    // The product wraps at 64 bits. Its upper bits are taken because all bits of the value can
    // reach them. `count` must be at least 1, as a shift by 64 is undefined.
    return static_cast<uint32_t>(value * 0x9E3779B97F4A7C15 >> (64 - count));
}
uint32_t BitsOf(const void* thing, int count) {
    return BitsOf(reinterpret_cast<uintptr_t>(thing), count);
}

// The shader finds it in the row that is the same in all places.
void SetLightMapPart(Matrix& place, Vector4 part) {
    // The vertex shader reads these as `place[i].w`, scales the second texture point by x and y,
    // adds z and w, and puts back 0, 0, 0, 1. With the part {0.25, 0.25, 0.5, 0}, the point (0.5,
    // 0.5) becomes (0.625, 0.125).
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
    // The picture's height at distance d is 2 * d / m[1][1], so these are sizes at distance 1.
    // With m[1][1] = 2 and quality 1, _leastSize is 0.015, and a body 100 away is left out if
    // smaller than 1.5.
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

    // DrawShadows has left the sun's matrix in `_ToClip`, so the camera's goes in only now.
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
    // The first half clear body in drawing order. What comes before it is drawn first; then the
    // depths of all such bodies are laid down, and the rest gets its colours against them. Without
    // such a body, `behind` is the full count and the last two calls have nothing to draw.
    size_t behind = std::ranges::find_if(transparent, IsHalfClearBody) - transparent.begin();
    DrawParts(transparent.first(behind), Output::Colors);
    DrawParts(_halfClear, Output::Depths);
    DrawParts(transparent.subspan(behind), Output::Colors);
    _ownLightValues.SetTexture(LightMap, nullptr);
}

bool WorldPicture::IsHalfClearBody(const Part& part) {
    return part.material->surface == Surface::Transparent && part.isOnBones;
}

void WorldPicture::Collect(const Camera& camera, const std::vector<Ref<Renderer>>& renderers) {
    _solid.clear();
    _transparent.clear();
    _halfClear.clear();
    _shadowed.clear();
    _places.clear();
    Frustum seen(_toClip);
    Frustum shadowed(_shadows.ToClip());
    Vector3 eye = camera.Object().Position();
    Vector3 forward = camera.Object().Forward();
    for (const Ref<Renderer>& renderer : renderers) {
        if (!camera.layers.Has(renderer->Object().Layer())) continue;
        Box bounds = renderer->Bounds();
        bool isSeen = seen.Meets(bounds);
        // A renderer out of sight still counts if its shadow may fall into view: it must meet the
        // shadow map's frustum and lie within the longest shadow's reach of the camera's.
        bool castsShadow = _hasShadows && renderer->castsShadow && _sun->layers.Has(renderer->Object().Layer()) &&
                           shadowed.Meets(bounds) && seen.Meets(bounds, _shadows.Longest());
        // That of its far side, so that the ground comes after what stands on it.
        float distance = Dot(bounds.center - eye, forward) + bounds.size.Length() / 2;
        // What stands nowhere cannot be put in order.
        if (!(isSeen || castsShadow) || !std::isfinite(distance)) continue;
        // An orthographic picture is equally high at every distance, so the limits for distance 1
        // hold as they are.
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
    // Of distance: each is twice as far away as the one before.
    int band = std::ilogb(std::max(view.distance, 1.0f));
    int ownLight = OwnLight(renderer, *mesh);
    bool hasOverrides = renderer.HasOverrides();
    auto isTextured = [&](size_t part) {
        const ShaderValues* own = renderer.FindPartOverrides(part);
        return renderer.materials[part]->Has(BaseMap) || renderer.overrides.Has(BaseMap) || (own && own->Has(BaseMap));
    };
    // Kept as an index and not a pointer, as _places may move in memory while later renderers add
    // to it.
    auto firstPlace = static_cast<uint32_t>(_places.size());
    renderer.AddPlaces(_places);
    auto placeCount = static_cast<uint32_t>(_places.size()) - firstPlace;
    size_t count = std::min(renderer.materials.size(), std::max<size_t>(mesh->parts.size(), 1));
    for (size_t i = 0; i < count; ++i) {
        const Material* material = renderer.materials[i].get();
        if (!material) continue;
        IndexRange range = mesh->parts.empty() ? IndexRange() : mesh->parts[i];
        IndexRange coarse = i < mesh->coarseParts.size() ? mesh->coarseParts[i] : range;
        Part part{.renderer = &renderer,
                  .number = i,
                  .mesh = mesh,
                  .range = coarse,
                  .material = material,
                  .distance = view.distance,
                  .firstPlace = firstPlace,
                  .placeCount = placeCount,
                  .isMirrored = isMirrored,
                  .isOnBones = renderer.IsOnBones(),
                  .isOfParticles = renderer.IsOfParticles(),
                  .isTextured = isTextured(i),
                  .hasOverrides = hasOverrides};
        bool isSolid = material->surface < Surface::Transparent;
        // Goes before the test for sight, as a renderer out of view may still throw a shadow. The
        // stored copy keeps the coarse range and an ownLight of 0, so casters that are lit
        // differently can still share a call.
        if (view.castsShadow && CastsShadow(*material) && !part.isOfParticles) {
            part.SetKind(0);
            _shadowed.push_back(part);
        }
        if (!view.isSeen || renderer.isShadowOnly) continue;
        if (!view.isSmall) part.range = range;
        part.ownLight = ownLight;
        // A shader without a variant for light maps would take the numbers in the matrix's last
        // row as part of the place and distort the mesh, so PlacesOf must not write them.
        if (ownLight & WithLightMap && !ReadsLightMap(*material)) part.ownLight &= ~WithLightMap;
        // Places to fade at are told by overrides.
        bool fades = hasOverrides && material->State().blend == Blend::Alpha;
        // Must wait until range and ownLight are final, because both go into the kind. Fading
        // parts blend with what is behind them, so they go to the last band.
        part.SetKind(fades ? LastBand : band);
        (isSolid ? _solid : _transparent).push_back(part);
        if (IsHalfClearBody(part)) _halfClear.push_back(part);
    }
}

int WorldPicture::OwnLight(const Renderer& renderer, const Mesh& mesh) const {
    int own = 0;
    if (_sun && !_sun->layers.Has(renderer.Object().Layer())) own |= WithoutSun;
    if (!renderer.receivesShadows) own |= WithoutShadows;
    // A negative number means no light map. Parts on bones get none either: with a light map,
    // PlacesOf passes on a single matrix for each part, and their other bones would be lost.
    if (renderer.lightMap < 0 || renderer.IsOnBones()) return own;
    const auto& maps = WorldDrawing::Instance().lightMaps;
    // A number past the end of the list or an empty entry counts as no map. SetOwnLight relies on
    // this and looks the map up without a test.
    auto map = static_cast<size_t>(renderer.lightMap);
    return map < maps.size() && maps[map] && HasLightMapPoints(mesh) ? own | WithLightMap : own;
}

// From the top: 5 bits of band, 4 of shader, 8 of material, 15 of mesh, range and light. A flat
// ground 100 by 100 centred 20 ahead has half a diagonal of 70.7, so its distance is 90.7 and its
// band 6. A crate of side 1 at the same spot has 20.9 and band 4, and is drawn first.
void WorldPicture::Part::SetKind(int band) {
    // ownLight is at most 7, so times 8 leaves room for it: first 300 with light 5 gives 2405.
    // Mirroring and the number of the light map are not in the kind; DrawParts compares those
    // itself.
    uint32_t surface = BitsOf(mesh, 15) ^ BitsOf(range.first * 8 + ownLight, 15);
    kind = static_cast<uint32_t>(band) << 27 | BitsOf(material->GetShader(), 4) << 23 | BitsOf(material, 8) << 15 |
           surface;
}

// By its digits, as a crowd has thousands of parts: comparing them would take longer than all else that is done here.
void WorldPicture::SortByKind(std::vector<Part>& parts) {
    constexpr int DigitBits = 8;
    // Four rounds, from the lowest digit to the highest. Each keeps the order of equal digits,
    // without which the work of the earlier rounds would be lost.
    for (int shift = 0; shift < 32; shift += DigitBits) {
        auto digit = [shift](const Part& part) { return part.kind >> shift & ((1 << DigitBits) - 1); };
        std::array<uint32_t, 1 << DigitBits> places{};
        for (const Part& part : parts) ++places[digit(part)];
        // Turns counts into the index where each digit's run begins: 2, 0, 3 becomes 0, 2, 2.
        std::exclusive_scan(places.begin(), places.end(), places.begin(), 0u);
        _unsorted.resize(parts.size());
        std::swap(_unsorted, parts);
        for (const Part& part : _unsorted) parts[places[digit(part)]++] = part;
    }
}

void WorldPicture::SortParts() {
    // What is hidden by something near is cheap, and so are many of a kind in a row.
    SortByKind(_solid);
    SortByKind(_shadowed);
    // Of one order, particles come last, all of a kind at once. The kinds have the same order in each run.
    auto kind = [](const Part& part) {
        // The name comes before the address, which only parts materials of the same name. For all
        // but particles both are empty, and distance decides, negated to put 30 before 10. Collect
        // has dropped NaN distances, which would break the ordering the sort needs.
        const Renderer& renderer = *part.renderer;
        const Material* ofParticles = part.isOfParticles ? part.material : nullptr;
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
    // This is 0.7 of a texel, about 0.00068 at a width of 1024. The pixel shader looks this far to
    // either side, with z at 0 so that the compared depth stays the same.
    float blur = 0.7f / static_cast<float>(_shadows.Texture()->Width());
    globals.SetVector("_ShadowBlur", {blur, blur, 0, 0});
    // A value, not a variant: compiling a zone's shaders anew would freeze the game when the player changes the
    // quality.
    globals.SetFloat("_Fineness", WorldDrawing::Instance().quality < 2 ? 0 : 1);
}

// Packs the fog into a plane whose dot product with a world point gives its depth in the view,
// shifted and scaled. Linear fog from 20 to 100 has a share of 0.0125, so depth 60 gives 0.5.
// Disabled fog leaves the share, and so the whole plane, at 0.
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
        // Both curves leave exp(-4), about 0.018, of clear sight at the end, since 4 to the power
        // of 1 and 2 to the power of 2 are both 4.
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

// The first part is taken even if it has overrides, so the result is greater than `first` and the
// loop in DrawParts moves on. Others join only if they share its material and neither side has
// overrides, which is why the first part's overrides can serve for the whole call.
size_t WorldPicture::DrawParticles(std::span<const Part> parts, size_t first) {
    const Part& part = parts[first];
    size_t next = first;
    _particles.Clear();
    do {
        parts[next++].renderer->AddParticles(_particles);
    } while (next < parts.size() && parts[next].isOfParticles && parts[next].material == part.material &&
             !parts[next].hasOverrides && !part.hasOverrides);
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
        if (first.isOfParticles) {
            i = DrawParticles(parts, i);
            continue;
        }
        // Different parts may share a kind by chance, so the real values are compared. A part on
        // bones stands alone, since its matrices are bones and not copies.
        auto isAlike = [&](const Part& part) {
            return !first.isOnBones && part.mesh == first.mesh && part.range == first.range &&
                   part.material == first.material && part.isMirrored == first.isMirrored &&
                   part.ownLight == first.ownLight &&
                   (!(first.ownLight & WithLightMap) || part.renderer->lightMap == first.renderer->lightMap) &&
                   !part.hasOverrides && !first.hasOverrides;
        };
        size_t next = i + 1;
        while (next < parts.size() && next - i < MostPlaces && isAlike(parts[next])) ++next;
        ShaderValues& placeValues = first.ownLight ? _ownLightValues : _placeValues;
        placeValues.SetMatrices(Places, PlacesOf(parts.subspan(i, next - i)));
        if (first.ownLight) SetOwnLight(first);
        DrawCall call = first.material->Draw(*first.mesh);
        call.range = first.range;
        call.instances = static_cast<int>(next - i);
        i = next;
        call.values = {first.material, nullptr, nullptr, &placeValues};
        if (first.hasOverrides) {
            call.values[1] = &first.renderer->overrides;
            call.values[2] = first.renderer->FindPartOverrides(first.number);
        }
        call.shader = output == Output::Shadows ? ShaderOfShadow(*first.material)
                                                : ShaderOfSurface(*first.material, first.isTextured);
        if (first.isOnBones && call.shader) call.shader = &OnBones(*call.shader);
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

// Of a single part on bones, or of copies.
std::span<const Matrix> WorldPicture::PlacesOf(std::span<const Part> parts) {
    // A lone part hands on its whole stretch of _places, with all its bones. Otherwise one matrix
    // of each part is copied, which also keeps the light map numbers out of _places, where other
    // parts of the renderer use the same matrix. The next call may overwrite _copies.
    const Part& first = parts.front();
    bool hasMap = first.ownLight & WithLightMap;
    if (parts.size() == 1 && !hasMap) return std::span(_places).subspan(first.firstPlace, first.placeCount);
    _copies.clear();
    for (const Part& part : parts) {
        _copies.push_back(_places[part.firstPlace]);
        if (hasMap) SetLightMapPart(_copies.back(), part.renderer->lightMapPart);
    }
    return _copies;
}

// Each value is set every time, as the set is shared and would otherwise still hold those of the
// part before. It copies from the globals, so SetLight must have run.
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
