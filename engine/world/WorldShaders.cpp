#include "engine/graphics/Shader.h"

// The shaders of surfaces in the world. All read the places of their meshes from `_Places`, and what WorldPicture sets
// for the whole picture. Light is worked out at the vertices, with and without the sun, in the brightness that the eye
// sees, so that all that is left to do for each pixel is to mix the two by its shadow.
namespace engine {
namespace {

constexpr std::string_view LitVertex = R"(
uniform _Places { mat4 places[64]; };
uniform mat4 _ToClip;
uniform mat4 _ToShadow;
uniform vec4 _FogPlane;
uniform float _FogCurve;
uniform vec3 _Ambient;
uniform vec3 _SunLight;
uniform vec3 _ToSun;
uniform float _ShadowMargin;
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
    mat4 place = places[gl_InstanceID];
    vec4 point = place * vec4(position, 1.0);
    vec3 outward = normalize(mat3(place) * normal);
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
uniform highp sampler2DShadow _ShadowMap;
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
    vec3 light = mix(shadedColor.rgb, sunlitColor, texture(_ShadowMap, shadowPoint));
    color = vec4(mix(surface.rgb * light, _FogColor, clamp(fog, 0.0, 1.0)), surface.a * shadedColor.a);
}
)";

constexpr std::string_view ShadowVertex = R"(
uniform _Places { mat4 places[64]; };
uniform mat4 _ToClip;
in vec3 position;

void main() { gl_Position = _ToClip * places[gl_InstanceID] * vec4(position, 1.0); }
)";

constexpr std::string_view ShadowPixel = R"(
void main() {}
)";

ShaderValues White() {
    ShaderValues values;
    values.SetColor("_BaseColor", Color());
    return values;
}

const Shader lit("World/Lit", LitVertex, LitPixel, White());
const Shader shadow("World/Shadow", ShadowVertex, ShadowPixel);

}
}
