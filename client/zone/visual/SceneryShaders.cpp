#include "client/Namespace.h"
#include "engine/world/WorldShaders.h"

// What the zones are made of. `_RainVal` and `_SandVal` tell how wet and how dusty it is, `_nightOn` whether windows
// are lit. Most is worked out at the vertices, since much of the screen is scenery.
namespace vanta {
namespace {

constexpr std::string_view Weather = R"(
uniform float _RainOn;
uniform float _RainVal;
uniform float _SandVal;

float Rain() { return _RainOn * _RainVal; }
)";

// Roofs and ground get wetter and dustier than walls.
constexpr std::string_view Weathered = R"(
    float upward = max(outward.y, 0.0);
    float wet = Rain() * (0.4 + 0.6 * upward);
    ownColor.rgb *= 1.0 - 0.4 * wet;
    glow += 0.16 * wet * upward * _FogColor;
    ownColor.rgb = mix(ownColor.rgb, vec3(0.80, 0.66, 0.45), _SandVal * (0.12 + 0.45 * upward));
)";

// From 0 to 1, soft, and the same at a place for all times.
constexpr std::string_view Patches = R"(
float Random(vec2 cell) { return fract(sin(dot(cell, vec2(12.9898, 78.233))) * 43758.5453); }

float Patches(vec2 place) {
    vec2 cell = floor(place);
    vec2 within = smoothstep(0.0, 1.0, place - cell);
    float low = mix(Random(cell), Random(cell + vec2(1.0, 0.0)), within.x);
    float high = mix(Random(cell + vec2(0.0, 1.0)), Random(cell + vec2(1.0, 1.0)), within.x);
    return mix(low, high, within.y);
}
)";

// They gather here and there on what is level.
constexpr std::string_view PuddleValues = R"(
PASSED vec3 puddle;
)";

constexpr std::string_view Puddles = R"(
    // Turned, so that no pattern shows along the axes.
    vec2 turned = vec2(0.8 * point.x + 0.6 * point.z + 3.7, 0.7 * point.z - 0.5 * point.x);
    float hollow = smoothstep(0.4, 0.65, Patches(0.13 * point.xz + 0.5));
    puddle = vec3(0.7 * turned, Rain() * hollow * smoothstep(0.95, 0.99, outward.y));
)";

constexpr std::string_view PuddleEdges = R"(
    if (_Fineness * Rain() > 0.0) {
        vec2 wave = sin(puddle.xy + 1.4 * sin(1.3 * puddle.yx));
        float pool = smoothstep(0.6, 0.72, wave.x * wave.y * puddle.z);
        seen.rgb = mix(seen.rgb, 0.45 * seen.rgb + 0.38 * _FogColor, pool);
    }
)";

constexpr std::string_view Moss = R"(
    float moss = smoothstep(0.45, 0.9, outward.y + 0.5 * Patches(1.3 * point.xz) - 0.25);
    ownColor.rgb = mix(ownColor.rgb, _MossColor.rgb, moss * _MossColor.a);
)";

// The higher above its root, the farther a plant sways.
constexpr std::string_view Swaying = R"(
    float gust = _Wind * (1.0 + Rain() + 1.5 * _SandVal) * min(0.03 * max(position.y, 0.0), 0.12);
    float phase = 0.35 * place[3].x + 0.2 * place[3].z + 0.6 * position.y;
    point.x += gust * (sin(1.3 * _Seconds + phase) + 0.5 * sin(3.1 * _Seconds + 2.0 * phase + position.x));
    point.z += gust * 0.6 * sin(1.7 * _Seconds + phase + position.z);
)";

constexpr std::string_view LitByNight = R"(
    glow += _nightOn * _EmissionColor.rgb;
)";

constexpr std::string_view Flickering = R"(
    float beat = dot(place[3].xyz, vec3(1.7, 2.3, 1.1));
    glow = ownColor.rgb * (0.88 + 0.07 * sin(9.0 * _Seconds + beat) + 0.05 * sin(23.0 * _Seconds + 2.0 * beat));
    ownColor.rgb = vec3(0.0);
)";

constexpr std::string_view Pulsing = R"(
    glow = ownColor.rgb * _EmissionColor.rgb * (0.75 + 0.25 * sin(0.9 * _Seconds + 0.5 * (point.x + point.z)));
)";

// Heaps of clouds all around the camera, light above and dark below, before the dome of the sky.
constexpr std::string_view CloudVertex = R"(
#ifdef SHADOW
void main() { gl_Position = vec4(0.0, 0.0, 2.0, 1.0); }
#else
uniform vec3 _Ambient;
uniform vec3 _SunLight;
uniform vec3 _Eye;
uniform vec3 _FogColor;
uniform vec4 _ColorPeak;
uniform vec4 _ColorValley;
in vec3 position;
in vec3 normal;
out vec3 skyColor;

void main() {
    mat3 place = mat3(Place());
    vec3 way = place * position;
    vec3 direction = normalize(way);
    gl_Position = _ToClip * vec4(_Eye + 100.0 * direction, 1.0);
    gl_Position.z = gl_Position.w * (0.999 + 0.000001 * length(way));

    float upward = 0.5 + 0.5 * normalize(place * normal).y;
    vec3 light = 2.1 * sqrt(_Ambient + 0.5 * _SunLight);
    skyColor = mix(_ColorValley.rgb, _ColorPeak.rgb, upward) * light;
    skyColor = mix(_FogColor, skyColor, smoothstep(-0.05, 0.25, direction.y));
}
#endif
)";

// The hole through which a character behind is seen. Its middle is told in widths of the picture, as is its diameter.
// Around it the surface becomes solid again within a share of that diameter.
constexpr std::string_view HoleValues = R"(
uniform vec3 _CutoutPos;
uniform float _CutoutSize;
uniform float _FalloffSize;
)";

constexpr std::string_view Hole = R"(
    float across = 2.0 * distance(gl_FragCoord.xy * _PixelSize, _CutoutPos.xy);
    if (across < _CutoutSize) discard;
    seen.a *= smoothstep(0.0, 1.0, (across - _CutoutSize) / max(_CutoutSize * _FalloffSize, 0.0001));
)";

// A dome around the camera, wherever that is. It is as bright as the light around, and ends in the fog.
constexpr std::string_view SkyVertex = R"(
#ifdef SHADOW
void main() { gl_Position = vec4(0.0, 0.0, 2.0, 1.0); }
#else
uniform vec3 _Ambient;
uniform vec3 _SunLight;
uniform vec3 _ToSun;
uniform vec3 _Eye;
uniform vec3 _FogColor;
uniform vec4 _BaseColor;
in vec3 position;
out vec3 skyColor;

void main() {
    vec3 direction = normalize(mat3(Place()) * position);
    gl_Position = _ToClip * vec4(_Eye + 100.0 * direction, 1.0);
    // Behind all else.
    gl_Position.z = gl_Position.w;

    float height = max(direction.y, 0.0);
    skyColor = _BaseColor.rgb * sqrt(2.0 * _Ambient);
    skyColor += 0.35 * sqrt(_SunLight) * pow(max(dot(direction, _ToSun), 0.0), 24.0);
    skyColor = mix(_FogColor, skyColor, smoothstep(0.02, 0.3, height));
}
#endif
)";

constexpr std::string_view SkyPixel = R"(
#ifdef SHADOW
void main() {}
#else
in vec3 skyColor;
out vec4 color;

void main() { color = vec4(skyColor, 1.0); }
#endif
)";

std::string Joined(std::initializer_list<std::string_view> pieces) {
    std::string text;
    for (std::string_view piece : pieces) text += piece;
    return text;
}

ShaderValues Colors(std::initializer_list<std::pair<std::string_view, Color>> colors) {
    ShaderValues values;
    for (auto [name, color] : colors) values.SetColor(name, color);
    return values;
}

// A surface and its variant with the hole.
struct Scenery {
    Scenery(const std::string& name, const SurfaceCode& code, const ShaderValues& defaults = {})
        : whole(LitSurface(name, code, WithRain(defaults))),
          opened(LitSurface(name + "_Hide", Opened(code), WithRain(defaults))) {}

    // Outside of the game, a material's `_RainVal` alone makes it wet.
    static ShaderValues WithRain(ShaderValues defaults) {
        defaults.SetFloat("_RainOn", 1);
        return defaults;
    }

    static SurfaceCode Opened(SurfaceCode code) {
        code.common += HoleValues;
        code.pixel += Hole;
        return code;
    }

    Shader whole;
    Shader opened;
};

ShaderValues WindDefaults() {
    ShaderValues values;
    values.SetFloat("_Wind", 1);
    return values;
}

const Scenery mostThings("Zone/CustomLitForRain", {.common = std::string(Weather), .vertex = std::string(Weathered)});
const Scenery paving("Zone/TileBaseLitForRain", {.common = Joined({Weather, Patches, PuddleValues}),
                                                 .vertex = Joined({Weathered, Puddles}),
                                                 .pixel = std::string(PuddleEdges)});
const Scenery rocks("Zone/MossRockForRain",
                    {.common = Joined({Weather, Patches, "uniform vec4 _MossColor;"}),
                     .vertex = Joined({Moss, Weathered})},
                    Colors({{"_MossColor", {0.36f, 0.47f, 0.22f, 0.8f}}}));
const Scenery plants("Zone/WindGrassTreeForRain",
                     {.common = Joined({Weather, "uniform float _Wind;"}),
                      .shape = std::string(Swaying),
                      .vertex = std::string(Weathered)},
                     WindDefaults());
const Scenery houses("Zone/NightEmissionForRain",
                     {.common = Joined({Weather, "uniform float _nightOn; uniform vec4 _EmissionColor;"}),
                      .vertex = Joined({Weathered, LitByNight})});
const Scenery flames("Zone/Glow_Flicker", {.vertex = std::string(Flickering)});
const Scenery lava("Zone/CustomLitForLava", {.common = "uniform vec4 _EmissionColor;", .vertex = std::string(Pulsing)},
                   Colors({{"_EmissionColor", {}}}));

const Shader clouds("Zone/Clouds", Placed(CloudVertex), SkyPixel,
                    Colors({{"_ColorPeak", {0.54f, 0.59f, 0.6f}}, {"_ColorValley", {0.4f, 0.43f, 0.47f}}}));
const Shader sky("Zone/Sky", Placed(SkyVertex), SkyPixel, Colors({{"_BaseColor", {0.36f, 0.6f, 0.92f}}}));

}
}
