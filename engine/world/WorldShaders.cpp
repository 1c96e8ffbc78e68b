/*
 * Holds the GLSL sources for lit, unlit and shadow drawing, and picks the variant of a shader that
 * a part needs. LitSurface fills the pieces of a SurfaceCode into the templates, adds a shadow
 * form under the word SHADOW where the pieces change the outline, and puts the code for places in
 * front. The functions at the end ask Shader::With for a variant by word, and take a shader that
 * comes back as itself to have no use for that word.
 */
#include "engine/world/WorldShaders.h"

#include "engine/base/Strings.h"
#include "engine/graphics/Material.h"

// All read the places of their meshes from `_Places`, and what WorldPicture sets for the whole picture. Words between
// dollar signs stand for the pieces of a SurfaceCode.
namespace engine {
namespace {

// Light is worked out at the vertices, with and without the sun, as bright as the eye sees it. All that is left for
// each pixel is to mix the two by its shadow.
constexpr std::string_view LitVertex = R"(
uniform mat4 _ToShadow;
uniform float _ShadowMargin;
uniform vec3 _Ambient;
uniform vec3 _SunLight;
uniform vec3 _ToSun;
uniform vec3 _Eye;
uniform vec3 _FogColor;
uniform float _Seconds;
uniform vec4 _BaseColor;
in vec3 position;
in vec3 normal;
in vec2 uv;
in vec4 color;
out vec2 surfacePoint;
out vec4 shadedColor;
out vec3 sunlitColor;
out vec3 shadowPoint;
out float fog;
#ifdef LIGHT_MAP
in vec2 uv2;
out vec2 lampPoint;
out vec3 lampColor;
#endif
$common$

void main() {
    mat4 place = Place();
#ifdef LIGHT_MAP
    // What a place has no use for tells its part of the map.
    lampPoint = uv2 * vec2(place[0].w, place[1].w) + vec2(place[2].w, place[3].w);
    place[0].w = place[1].w = place[2].w = 0.0;
    place[3].w = 1.0;
#endif
    vec4 point = place * vec4(position, 1.0);
    $shape$
    // Stands upright on surfaces that are stretched, too. Without a length there is no direction, and NaN would spread
    // from one pixel over the whole bloom.
    vec3 outward = normal * inverse(mat3(place));
    float squaredLength = dot(outward, outward);
    outward = squaredLength > 0.0 ? outward * inversesqrt(squaredLength) : vec3(0.0);
    gl_Position = _ToClip * point;
    surfacePoint = uv;

    vec4 ownColor = _BaseColor * color;
    vec3 glow = vec3(0.0);
    $vertex$
    vec3 sky = _Ambient * (0.7 + 0.3 * outward.y);
    vec3 sun = _SunLight * max(dot(outward, _ToSun), 0.0);
    shadedColor = vec4(ownColor.rgb * sqrt(sky) + glow, ownColor.a);
    sunlitColor = ownColor.rgb * sqrt(sky + sun) + glow;
    vec3 probe = point.xyz + outward * _ShadowMargin;
#ifdef BONES
    // Arms and what they hold are too thin for the map: on their own body they would only leave blotches.
    probe += _ToSun * 0.8;
#endif
    shadowPoint = (_ToShadow * vec4(probe, 1.0)).xyz;
#ifdef LIGHT_MAP
    lampColor = ownColor.rgb;
#endif

    fog = FogAt(point);
}
)";

// For surfaces that are half clear, or gone here and there.
constexpr std::string_view PixelStart = R"(
#define PASSED in
uniform float _PixelSize;

float Speckle() { return fract(52.9829 * fract(dot(gl_FragCoord.xy, vec2(0.06711, 0.00584)))); }
)";

// The shadow map is read at two points, one to each side, and half their sum is the sun's share:
// one lit and one shaded give 0.5. At a fineness of 0 a single read counts twice. Light here is as
// bright as the eye sees it, so lamps are added by squares: 0.6 and 0.8 make 1. `$pixel$` comes
// before the fog and can still change `seen`.
constexpr std::string_view LitPixel = R"(
uniform sampler2D _BaseMap;
uniform sampler2DShadow _ShadowMap;
uniform vec3 _ShadowBlur;
uniform float _Fineness;
uniform vec3 _FogColor;
uniform float _Cutoff;
in vec2 surfacePoint;
in vec4 shadedColor;
in vec3 sunlitColor;
in vec3 shadowPoint;
in float fog;
#ifdef LIGHT_MAP
uniform sampler2D _LightMap;
in vec2 lampPoint;
in vec3 lampColor;
#endif
out vec4 color;
$common$

void main() {
#ifdef UNTEXTURED
    vec4 surface = vec4(1.0);
#else
    vec4 surface = texture(_BaseMap, surfacePoint);
#endif
#ifdef CUTOUT
    if (surface.a < _Cutoff) discard;
#endif
    $cutout$
    vec3 blur = _Fineness * _ShadowBlur;
    float sunShare = texture(_ShadowMap, shadowPoint + blur);
    sunShare += _Fineness > 0.0 ? texture(_ShadowMap, shadowPoint - blur) : sunShare;
    vec3 light = mix(shadedColor.rgb, sunlitColor, 0.5 * sunShare);
#ifdef LIGHT_MAP
    vec3 lamps = lampColor * texture(_LightMap, lampPoint).rgb;
    light = sqrt(light * light + lamps * lamps);
#endif
    vec4 seen = vec4(surface.rgb * light, surface.a * shadedColor.a);
    $pixel$
    color = vec4(mix(seen.rgb, _FogColor, clamp(fog, 0.0, 1.0)), seen.a);
}
)";

// For what shines by itself, such as flames and the sky.
constexpr std::string_view UnlitVertex = R"(
uniform vec4 _BaseColor;
in vec3 position;
in vec2 uv;
in vec4 color;
out vec2 surfacePoint;
out vec4 ownColor;

void main() {
    gl_Position = _ToClip * Place() * vec4(position, 1.0);
    surfacePoint = uv;
    ownColor = _BaseColor * color;
}
)";

// `$shape$` runs here as in LitVertex, so that the shadow moves with the surface. Such a piece can
// count on `place`, `point`, `position`, `uv` and `_Seconds`, but not on `normal` or `color`,
// which are not declared here.
constexpr std::string_view ShadowVertex = R"(
uniform float _Seconds;
in vec3 position;
in vec2 uv;
out vec2 surfacePoint;
$common$

void main() {
    mat4 place = Place();
    vec4 point = place * vec4(position, 1.0);
    $shape$
    gl_Position = _ToClip * point;
    surfacePoint = uv;
}
)";

constexpr std::string_view ShadowPixel = R"(
uniform sampler2D _BaseMap;
uniform float _Cutoff;
in vec2 surfacePoint;
$common$

void main() {
#ifdef CUTOUT
    if (texture(_BaseMap, surfacePoint).a < _Cutoff) discard;
#endif
    $cutout$
}
)";

// The places are those of the copies of a mesh, or those of its bones.
constexpr std::string_view PlaceOfVertex = R"(
uniform mat4 _ToClip;
#ifdef BONES
uniform _Places { mat4 places[MOST_BONES]; };
in vec4 bones;
in vec4 weights;

mat4 Place() {
    ivec4 bone = ivec4(bones);
    return places[bone.x] * weights.x + places[bone.y] * weights.y + places[bone.z] * weights.z +
           places[bone.w] * weights.w;
}
#else
uniform _Places { mat4 places[MOST_COPIES]; };

mat4 Place() { return places[gl_InstanceID]; }
#endif
)";

// The pieces go in one after another, so a word such as `$shape$` inside `common` is filled too,
// but not the other way round.
std::string Filled(std::string_view source, const SurfaceCode& code) {
    std::string text = ReplaceAll(source, "$common$", code.common);
    text = ReplaceAll(text, "$shape$", code.shape);
    text = ReplaceAll(text, "$vertex$", code.vertex);
    text = ReplaceAll(text, "$cutout$", code.cutout);
    return ReplaceAll(text, "$pixel$", code.pixel);
}

// A surface with a shape of its own has a shadow shader of its own.
std::string WithShadow(std::string_view surface, std::string_view shadow, const SurfaceCode& code) {
    std::string source = Filled(surface, code);
    // Such a surface gets no SHADOW block, so ShaderOfShadow finds no variant of it and takes
    // plainShadow, which all of them can share.
    if (code.shape.empty() && code.cutout.empty()) return source;
    return "#ifdef SHADOW\n" + Filled(shadow, code) + "#else\n" + source + "#endif\n";
}

ShaderValues Defaults() {
    ShaderValues values;
    values.SetColor("_BaseColor", Color());
    values.SetFloat("_Cutoff", 0.5f);
    return values;
}

// Built from UnlitPixel and FogFunction, which are defined further down. That works because those
// are string views of literals, set before any constructor runs at the start; as std::string they
// would not exist yet.
const Shader lit = LitSurface("World/Lit", {});
const Shader unlit("World/Unlit", Placed(UnlitVertex), UnlitPixel, Defaults());
const Shader plainShadow("World/Shadow", Placed(Filled(ShadowVertex, {})), Filled(ShadowPixel, {}), Defaults());

const Shader& OfSurface(const Shader& shader, const Material& material) {
    return material.surface == Surface::Cutout ? shader.With("CUTOUT") : shader;
}

const Shader& OfTexture(const Shader& shader, bool isTextured) {
    return isTextured ? shader : shader.With("UNTEXTURED");
}

}

const std::string_view UnlitPixel = R"(
uniform sampler2D _BaseMap;
in vec2 surfacePoint;
in vec4 ownColor;
out vec4 color;

void main() { color = texture(_BaseMap, surfacePoint) * ownColor; }
)";

// Linear fog is left unclamped, so that it runs evenly over large triangles, and LitPixel clamps
// it. For the curves, negative depths are cut to 0, as pow of a negative number is undefined. With
// curve 2, depth 0.5 gives 1 - exp(-0.25), about 0.22.
const std::string_view FogFunction = R"(
uniform vec4 _FogPlane;
uniform float _FogCurve;

float FogAt(vec4 point) {
    float depth = dot(_FogPlane, point);
    return _FogCurve == 0.0 ? depth : 1.0 - exp(-pow(max(depth, 0.0), _FogCurve));
}
)";

// PASSED is `out` for vertices and `in` for pixels, so one line in `common`, which goes into both,
// can declare a value that passes between them.
Shader LitSurface(std::string_view name, const SurfaceCode& code, const ShaderValues& defaults) {
    ShaderValues values = Defaults();
    values.Add(defaults);
    return {name, Placed("#define PASSED out\n" + std::string(FogFunction) + WithShadow(LitVertex, ShadowVertex, code)),
            std::string(PixelStart) + WithShadow(LitPixel, ShadowPixel, code), values};
}

// MOST_COPIES comes from MostPlaces, which also limits the runs in DrawParts, so no instance
// reaches past the array. PlaceOfVertex begins with a line break, which ends the second define.
std::string Placed(std::string_view vertexSource) {
    return "#define MOST_COPIES " + std::to_string(MostPlaces) + "\n#define MOST_BONES " + std::to_string(MostBones) +
           std::string(PlaceOfVertex) + std::string(vertexSource);
}

const Shader* ShaderOfSurface(const Material& material, bool isTextured) {
    const Shader* shader = material.GetShader();
    return shader ? &OfTexture(OfSurface(*shader, material), isTextured) : nullptr;
}

// Never null: without a shader both pointers are null and equal, and plainShadow is taken, just as
// for a shader whose SHADOW variant is itself.
const Shader* ShaderOfShadow(const Material& material) {
    const Shader* shader = material.GetShader();
    const Shader* own = shader ? &shader->With("SHADOW") : nullptr;
    return &OfSurface(own == shader ? plainShadow : *own, material);
}

// A transparent surface casts one only if its shader has a shadow form of its own. Any surface
// ordered after Transparent casts none.
bool CastsShadow(const Material& material) {
    if (material.surface < Surface::Transparent) return true;
    const Shader* shader = material.GetShader();
    return shader && material.surface == Surface::Transparent && &shader->With("SHADOW") != shader;
}

const Shader& OnBones(const Shader& shader) {
    return shader.With("BONES");
}

const Shader& OnLightMap(const Shader& shader) {
    return shader.With("LIGHT_MAP");
}

// False without a shader. AddParts asks this before it lets light map numbers into the matrices.
bool ReadsLightMap(const Material& material) {
    const Shader* shader = material.GetShader();
    return shader && &OnLightMap(*shader) != shader;
}

}
