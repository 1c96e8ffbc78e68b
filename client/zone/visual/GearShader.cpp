#include "client/Namespace.h"
#include "engine/world/WorldShaders.h"

// What heroes and villagers wear and hold, each in one mesh with one material.
namespace vanta {
namespace {

// The alpha of a vertex tells what it is made of: 1 is dull, 0.9 polished metal, 0.8 shines by itself. Effects that
// make a body half clear hardly show the difference. Metal mirrors a bright sky, a dark horizon, the ground and the
// sun.
constexpr std::string_view Finish = R"(
    float finish = 10.0 * (1.0 - color.a);
    float polish = max(1.0 - abs(finish - 1.0), 0.0);
    float shining = max(finish - 1.0, 0.0);
    vec3 mirrored = reflect(normalize(point.xyz - _Eye), outward);
    float ground = 1.02 - 0.26 * smoothstep(-0.85, -0.5, mirrored.y);
    float reflected = mix(ground, 1.3 - 0.3 * max(mirrored.y, 0.0), smoothstep(-0.5, -0.2, mirrored.y));
    reflected += 0.6 * pow(max(dot(mirrored, _ToSun), 0.0), 16.0);
    glow += shining * ownColor.rgb * (1.05 + 0.15 * sin(2.5 * _Seconds + 4.0 * (position.y - position.z)));
    ownColor = vec4(ownColor.rgb * (1.0 - 0.8 * shining) * mix(1.0, reflected, polish), _BaseColor.a);
)";

const Shader gear = LitSurface("Character/Gear", {.vertex = std::string(Finish)});

}
}
