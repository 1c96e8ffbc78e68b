/*
 * Builds five lit surfaces for bodies that dissolve, fade, or turn to stone, ice or another
 * substance. Each is put together from pieces of shader code that LitSurface receives by stage:
 * declarations, shape, vertex, cutout and pixel. The pieces depend on each other by name, so they
 * have to be combined with care: Veins needs `bodyPoint`, which the shape stage fills, and the
 * edge of a dissolving body uses `left` from its cutout.
 */
#include "client/Namespace.h"
#include "engine/world/WorldShaders.h"

// What befalls characters. Where a body is gone, so is its shadow.
namespace vanta {
namespace {

// Patterns cling to a body, since they follow its places at rest.
constexpr std::string_view BodyPoint = R"(
PASSED vec3 bodyPoint;

// From 0 to 1.
float Veins(vec3 spot) {
    float coarse = dot(sin(9.0 * spot), cos(9.0 * spot.yzx));
    float fine = dot(sin(31.0 * spot.zxy), cos(31.0 * spot));
    return clamp(0.5 + 0.24 * coarse + 0.1 * fine, 0.0, 1.0);
}
)";

// Needed in the shape stage of a surface that calls Veins, or its pattern would have no place to
// start from.
constexpr std::string_view PassBodyPoint = "bodyPoint = position;";

constexpr std::string_view DissolveValues = R"(
uniform float _DissolveAmount;
uniform vec4 _MainColor;
uniform vec4 _EdgeColor;
uniform vec4 _SpecularColor;
)";

// A highlight that is strongest where the surface faces halfway between the eye and the sun; a
// power of 12 keeps it fairly broad. The `max` keeps sides that face away from giving `pow` a
// negative base.
constexpr std::string_view DissolveLight = R"(
    vec3 halfway = normalize(normalize(_Eye - point.xyz) + _ToSun);
    glow += _MainColor.rgb + _SpecularColor.rgb * pow(max(dot(outward, halfway), 0.0), 12.0);
)";

// It is whole at 0.7 and gone at -1.
constexpr std::string_view DissolveCutout = R"(
    float left = 1.12 * clamp((_DissolveAmount + 1.0) / 1.7, 0.0, 1.0) - Veins(bodyPoint);
    if (left <= 0.0) discard;
)";

// Colours a band of 0.12 next to the holes. At an amount of 0.7 `left` is at least 1.12 - 1 =
// 0.12, so a whole body shows no edge; at -0.15 the limit is 0.56, and spots whose Veins are just
// below that glow.
constexpr std::string_view DissolveEdge = R"(
    seen.rgb = mix(1.2 * _EdgeColor.rgb, seen.rgb, smoothstep(0.0, 0.12, left));
)";

// At 0 or less nothing is drawn. A shadow cannot be half clear, so it loses single pixels instead
// and thins out as the value falls.
constexpr std::string_view HalfClear = R"(
    if (_AlphaClipping <= 0.0) discard;
#ifdef SHADOW
    if (Speckle() >= _AlphaClipping) discard;
#endif
)";

// It crumbles below 0.7, the value at which it rests.
constexpr std::string_view StoneCutout = R"(
    if (Veins(bodyPoint) >= 1.5 * _AlphaClipping) discard;
)";

constexpr std::string_view StoneVertex = R"(
    float brightness = dot(ownColor.rgb, vec3(0.3, 0.59, 0.11));
    ownColor.rgb = vec3(0.62, 0.6, 0.57) * (0.55 + 0.6 * brightness);
)";

constexpr std::string_view StonePixel = R"(
    float grain = Veins(2.3 * bodyPoint);
    seen.rgb *= (0.72 + 0.5 * grain) * (1.0 - 0.45 * smoothstep(0.04, 0.0, abs(Veins(bodyPoint) - 0.5)));
)";

// The rim is 0 where the surface faces the eye and 1 where it turns away; squaring it keeps the
// light near the outline.
constexpr std::string_view IceVertex = R"(
    float brightness = dot(ownColor.rgb, vec3(0.3, 0.59, 0.11));
    float rim = 1.0 - max(dot(outward, normalize(_Eye - point.xyz)), 0.0);
    ownColor.rgb = mix(vec3(0.3, 0.58, 0.86), vec3(0.62, 0.84, 0.97), brightness);
    glow += 0.75 * rim * rim * vec3(0.6, 0.85, 1.0);
)";

// Bluer spots are denser: at a value of 0.7, a blue of 1 gives an opacity of 0.94 and a blue of 0
// gives 0.64.
constexpr std::string_view IcePixel = R"(
    seen.a *= clamp(1.2 * _AlphaClipping + 0.3 * seen.b - 0.2, 0.0, 1.0);
    seen.rgb += 0.22 * smoothstep(0.05, 0.0, abs(Veins(0.8 * bodyPoint) - 0.5));
)";

// From `_Dark` to `_Light`, by how bright each spot was, with light around the edges.
constexpr std::string_view SubstanceVertex = R"(
    float brightness = dot(ownColor.rgb, vec3(0.3, 0.59, 0.11));
    ownColor.rgb = mix(_Dark.rgb, _Light.rgb, brightness);
    float rim = 1.0 - max(dot(outward, normalize(_Eye - point.xyz)), 0.0);
    glow += rim * rim * _Rim.rgb;
)";

// The declarations of BodyPoint come first, for the surfaces whose later stages call Veins.
std::string AndBodyPoint(std::string_view code) {
    return std::string(BodyPoint) + std::string(code);
}

const Shader dissolving = LitSurface("Character/Dissolve", {.common = AndBodyPoint(DissolveValues),
                                                            .shape = std::string(PassBodyPoint),
                                                            .vertex = std::string(DissolveLight),
                                                            .cutout = std::string(DissolveCutout),
                                                            .pixel = std::string(DissolveEdge)});
const Shader transparent = LitSurface("Character/Transparent", {.common = "uniform float _AlphaClipping;",
                                                                .cutout = std::string(HalfClear),
                                                                .pixel = "seen.a *= _AlphaClipping;"});
// At 0.7 the limit in the cutout is 1.05, above the highest value of Veins, so the stone is whole.
// At 0.4 it is 0.6, and spots from there up are gone; at 0 nothing is left.
const Shader stone = LitSurface("Character/Stone", {.common = AndBodyPoint("uniform float _AlphaClipping;"),
                                                    .shape = std::string(PassBodyPoint),
                                                    .vertex = std::string(StoneVertex),
                                                    .cutout = std::string(StoneCutout),
                                                    .pixel = std::string(StonePixel)});
// Ice shares its cutout with the transparent surface, so it fades as a whole instead of breaking
// up along the pattern.
const Shader ice = LitSurface("Character/Ice", {.common = AndBodyPoint("uniform float _AlphaClipping;"),
                                                .shape = std::string(PassBodyPoint),
                                                .vertex = std::string(IceVertex),
                                                .cutout = std::string(HalfClear),
                                                .pixel = std::string(IcePixel)});
// It has no cutout and no pixel stage: the body stays whole, and the recolouring is done per
// vertex. A brightness of 0.25 lies a quarter of the way from `_Dark` to `_Light`.
const Shader substance =
    LitSurface("Character/Substance", {.common = "uniform vec4 _Dark;\nuniform vec4 _Light;\nuniform vec4 _Rim;",
                                       .vertex = std::string(SubstanceVertex)});

}
}
