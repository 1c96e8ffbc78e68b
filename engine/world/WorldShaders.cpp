#include "engine/world/WorldShaders.h"

#include "engine/base/OrderedMap.h"

// All read the places of their meshes from `_Places`, and what WorldPicture sets for the whole picture.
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
uniform vec4 _FogPlane;
uniform float _FogCurve;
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

void main() {
    mat4 place = Place();
    vec4 point = place * vec4(position, 1.0);
    // Stands upright on surfaces that are stretched, too.
    vec3 outward = normalize(normal * inverse(mat3(place)));
    gl_Position = _ToClip * point;
    surfacePoint = uv;

    vec4 ownColor = _BaseColor * color;
    vec3 sky = _Ambient * (0.7 + 0.3 * outward.y);
    vec3 sun = _SunLight * max(dot(outward, _ToSun), 0.0);
    shadedColor = vec4(ownColor.rgb * sqrt(sky), ownColor.a);
    sunlitColor = ownColor.rgb * sqrt(sky + sun);
    shadowPoint = (_ToShadow * vec4(point.xyz + outward * _ShadowMargin, 1.0)).xyz;

    float depth = dot(_FogPlane, point);
    fog = _FogCurve == 0.0 ? depth : 1.0 - exp(-pow(max(depth, 0.0), _FogCurve));
}
)";

constexpr std::string_view LitPixel = R"(
uniform sampler2D _BaseMap;
uniform sampler2DShadow _ShadowMap;
uniform vec3 _ShadowBlur;
uniform vec3 _FogColor;
uniform float _Cutoff;
in vec2 surfacePoint;
in vec4 shadedColor;
in vec3 sunlitColor;
in vec3 shadowPoint;
in float fog;
out vec4 color;

void main() {
    vec4 surface = texture(_BaseMap, surfacePoint);
#ifdef CUTOUT
    if (surface.a < _Cutoff) discard;
#endif
    float sunShare = texture(_ShadowMap, shadowPoint + _ShadowBlur) + texture(_ShadowMap, shadowPoint - _ShadowBlur);
    vec3 light = mix(shadedColor.rgb, sunlitColor, 0.5 * sunShare);
    color = vec4(mix(surface.rgb * light, _FogColor, clamp(fog, 0.0, 1.0)), surface.a * shadedColor.a);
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

constexpr std::string_view UnlitPixel = R"(
uniform sampler2D _BaseMap;
in vec2 surfacePoint;
in vec4 ownColor;
out vec4 color;

void main() { color = texture(_BaseMap, surfacePoint) * ownColor; }
)";

constexpr std::string_view ShadowVertex = R"(
in vec3 position;
in vec2 uv;
out vec2 surfacePoint;

void main() {
    gl_Position = _ToClip * Place() * vec4(position, 1.0);
    surfacePoint = uv;
}
)";

constexpr std::string_view ShadowPixel = R"(
uniform sampler2D _BaseMap;
uniform float _Cutoff;
in vec2 surfacePoint;

void main() {
#ifdef CUTOUT
    if (texture(_BaseMap, surfacePoint).a < _Cutoff) discard;
#endif
}
)";

// The places are those of the copies of a mesh, or those of its bones.
constexpr std::string_view PlaceOfVertex = R"(
uniform mat4 _ToClip;
#ifdef BONES
uniform _Places { mat4 places[BONES]; };
in vec4 bones;
in vec4 weights;

mat4 Place() {
    ivec4 bone = ivec4(bones);
    return places[bone.x] * weights.x + places[bone.y] * weights.y + places[bone.z] * weights.z +
           places[bone.w] * weights.w;
}
#else
uniform _Places { mat4 places[COPIES]; };

mat4 Place() { return places[gl_InstanceID]; }
#endif
)";

// A vertex shader that asks for the place of its vertex.
std::string Placed(std::string_view source) {
    return "#define COPIES " + std::to_string(MostPlaces) + std::string(PlaceOfVertex) + std::string(source);
}

std::string Cutout(std::string_view source) {
    return "#define CUTOUT\n" + std::string(source);
}

ShaderValues Defaults() {
    ShaderValues values;
    values.SetColor("_BaseColor", Color());
    values.SetFloat("_Cutoff", 0.5f);
    return values;
}

const Shader unlit("World/Unlit", Placed(UnlitVertex), UnlitPixel, Defaults());

}

const Shader LitShader("World/Lit", Placed(LitVertex), LitPixel, Defaults());
const Shader LitCutoutShader("World/Lit/Cutout", Placed(LitVertex), Cutout(LitPixel), Defaults());
const Shader ShadowShader("World/Shadow", Placed(ShadowVertex), ShadowPixel, Defaults());
const Shader ShadowCutoutShader("World/Shadow/Cutout", Placed(ShadowVertex), Cutout(ShadowPixel), Defaults());

const Shader& OnBones(const Shader& shader) {
    static auto& made = *new OrderedMap<std::string, std::unique_ptr<Shader>>;
    std::unique_ptr<Shader>& variant = made.GetOrAdd(shader.Name());
    if (!variant) {
        std::string vertex = "#define BONES " + std::to_string(MostBones) + "\n" + shader.VertexSource();
        variant = std::make_unique<Shader>(shader.Name() + "/Bones", vertex, shader.PixelSource(), shader.Defaults());
    }
    return *variant;
}

}
