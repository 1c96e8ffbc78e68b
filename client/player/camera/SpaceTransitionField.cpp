/*
 * Covers the view with a picture of the previous camera, which breaks into shards and uncovers
 * what lies behind. SetCamera takes the picture and has to come first, then Active switches the
 * previous camera off and shows the pane, and Run starts the clip. SetOpening passes the progress
 * on to the shader, which moves the shards by it. The mesh is made once in OnCreated, and at the
 * end CoRun destroys the object.
 */
#include "client/player/camera/SpaceTransitionField.h"

#include <array>
#include <numeric>
#include <vector>

#include "client/player/camera/CameraManager.h"
#include "engine/base/Random.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/RenderTexture.h"
#include "engine/graphics/Shader.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/object/SceneObject.h"
#include "engine/world/Camera.h"

namespace vanta {

REGISTER_KIND(SpaceTransitionField);

namespace {

// Until the clip ChangeField has opened it.
constexpr float OpeningTime = 2.716f;
// Counted from the end of OpeningTime, so the object lives for 4.716 seconds after Run.
constexpr float TimeToStay = 2;

// It fills the view of any camera, whatever its shape, so the vertices need no place in the world: `position` is a
// shard's corner on the screen, whose edges are at -1 and 1. `normal` is the middle of the shard, and a number by which
// it differs from others; `color` is how far the corner is from each of the edges that glow.
const Shader spaceTransition("Zone/SpaceTransition", R"(
uniform sampler2D _renderTex;
uniform float _opening;
in vec2 position;
in vec3 normal;
in vec3 color;
out vec2 picturePoint;
out vec3 fromEdges;
out float heat;
out float strength;

void main() {
    vec2 size = vec2(textureSize(_renderTex, 0));
    vec2 aspect = vec2(size.x / size.y, 1.0);
    vec2 middle = normal.xy * aspect;
    float random = normal.z;
    // It begins in the middle, and reaches the corners last.
    float time = 1.6 * _opening - 0.12 - length(middle) / length(aspect) - 0.12 * random;
    heat = smoothstep(-0.2, 0.05, time);
    time = clamp(time / 0.45, 0.0, 1.0);
    strength = 1.0 - smoothstep(0.6, 1.0, time);

    // Each shard turns about an axis of its own, drifts outwards, and dwindles.
    float turn = time * time * (1.0 + 2.0 * random);
    vec3 axis = normalize(vec3(cos(40.0 * random), sin(40.0 * random), 0.4));
    vec3 corner = vec3(position * aspect - middle, 0.0) * (1.0 - time * time * time);
    corner = mix(dot(axis, corner) * axis, corner, cos(turn)) + cross(axis, corner) * sin(turn);
    vec2 drift = (0.6 * middle + vec2(0.0, 0.25 * random)) * time * time;
    vec3 point = vec3(middle + drift, -0.25 * random * time) + corner;

    float depth = 1.0 + 0.5 * point.z;
    gl_Position = vec4(point.xy / aspect, -0.99 * depth, depth);
    picturePoint = 0.5 + 0.5 * position;
    fromEdges = color;
}
)",
                             R"(
uniform sampler2D _renderTex;
uniform float _blendSize;
in vec2 picturePoint;
in vec3 fromEdges;
in float heat;
in float strength;
out vec4 color;

void main() {
    float edge = min(fromEdges.x, min(fromEdges.y, fromEdges.z));
    float glow = heat * (0.15 + 0.85 * smoothstep(0.25 * _blendSize, 0.0, edge));
    color = vec4(mix(texture(_renderTex, picturePoint).rgb, vec3(0.75, 0.93, 1.0), glow), strength);
}
)");

// A pane that is broken into uneven pieces with three or four corners.
class PaneMaker {
public:
    // The corners are placed before any piece is made, because neighbouring cells share them:
    // moved for each cell by itself, they would leave gaps. The 18 by 10 cells become two
    // triangles each, which makes 1080 vertices.
    Asset<Mesh> Make() {
        std::array<std::array<Vector2, Columns + 1>, Rows + 1> corners;
        for (int row = 0; row <= Rows; ++row) {
            for (int column = 0; column <= Columns; ++column) {
                corners[row][column] = {Place(column, Columns), Place(row, Rows)};
            }
        }
        for (int row = 0; row < Rows; ++row) {
            for (int column = 0; column < Columns; ++column) {
                AddPieces(corners[row][column], corners[row][column + 1], corners[row + 1][column + 1],
                          corners[row + 1][column]);
            }
        }
        std::vector<uint32_t> indices(_vertices.size());
        // Every vertex is used once, in order. Triangles cannot share any, since a vertex also
        // carries its shard's middle and its own distances from the edges.
        std::iota(indices.begin(), indices.end(), 0);
        auto mesh = std::make_shared<Mesh>();
        mesh->SetVertices(_vertices);
        mesh->SetIndices(indices);
        return mesh;
    }

private:
    static constexpr int Columns = 18;
    static constexpr int Rows = 10;

    // Only the corners within the picture are moved.
    float Place(int number, int count) {
        float moved = number == 0 || number == count ? 0 : _random.Between(-0.35f, 0.35f);
        return 2 * (static_cast<float>(number) + moved) / static_cast<float>(count) - 1;
    }

    void AddPieces(Vector2 a, Vector2 b, Vector2 c, Vector2 d) {
        // The corners go around the cell, and a to c is the diagonal at which it is split. About
        // half of the cells stay whole: both triangles get the same middle and number, so the
        // shader moves them as one shard.
        if (_random.Below(2) == 0) {
            Vector2 middle = (a + b + c + d) * 0.25f;
            Vector3 shard{middle.x, middle.y, _random.Between(0.0f, 1.0f)};
            for (Vector2 corner : {b, d}) AddTriangle({a, corner, c}, shard, true);
            return;
        }
        // Here each triangle is a shard with a middle and a number of its own, so the two fly
        // apart.
        for (Vector2 corner : {b, d}) {
            Vector2 middle = (a + corner + c) * (1.0f / 3);
            AddTriangle({a, corner, c}, {middle.x, middle.y, _random.Between(0.0f, 1.0f)}, false);
        }
    }

    // Of one that is half a shard, the edge opposite its second corner lies within that shard.
    void AddTriangle(const std::array<Vector2, 3>& corners, Vector3 shard, bool isHalf) {
        // Each part of the colour is 1 at one corner and 0 along the edge opposite, and the shader
        // glows where the smallest is near 0. For half a shard the second part is 1 at all three
        // corners, so it never becomes the smallest near the diagonal, and no glowing line crosses
        // the shard.
        float within = isHalf ? 1 : 0;
        auto add = [&](Vector2 corner, Color fromEdges) {
            _vertices.push_back({{corner.x, corner.y, 0}, shard, {}, fromEdges});
        };
        add(corners[0], {1, within, 0});
        add(corners[1], {0, 1, 0});
        add(corners[2], {0, within, 1});
    }

    // Starts from the same number each time, so the pane always breaks in the same way.
    Random _random{5};
    std::vector<Vertex> _vertices;
};

}

// A null previous camera is allowed; the shader is then given no picture.
void SpaceTransitionField::SetCamera(Ref<Camera> previous, Ref<Camera> targetCamera) {
    _originalCam = previous;
    _targetCam = targetCamera;
    std::shared_ptr<RenderTexture> picture;
    if (previous) {
        Vector2 size = previous->Size();
        picture = std::make_shared<RenderTexture>(static_cast<int>(size.x), static_cast<int>(size.y));
        // The texture becomes the camera's target for a single drawing. The second swap gives the
        // camera its own target back and leaves the finished picture here.
        std::swap(previous->target, picture);
        previous->Draw();
        std::swap(previous->target, picture);
    }
    _renderer->overrides.SetTexture("_renderTex", picture);
}

// False, with nothing changed, if there is no target camera. The previous camera may be off from
// here on, since its picture has been taken.
bool SpaceTransitionField::Active() {
    if (!_targetCam) return false;
    if (_originalCam) _originalCam->SetEnabled(false);
    _renderer->Object().SetActive(true);
    return true;
}

// The caller gets the handle of the routine, which ends only after the object's destruction has
// been asked for.
RoutineHandle SpaceTransitionField::Run() {
    StartRoutine(_coRun, CoRun());
    return _coRun;
}

// The shards start one after the other as the value grows: one in the middle with the number 0 at
// 0.12 / 1.6 = 0.075, one close to a corner with the number 1 near 1.24 / 1.6 = 0.775. Before
// OnCreated has found the renderer, the value is only stored.
void SpaceTransitionField::SetOpening(float opening) {
    _opening = opening;
    if (_renderer) _renderer->overrides.SetFloat("_opening", opening);
}

void SpaceTransitionField::OnCreated() {
    // The pane may still be inactive, as Active is what shows it. The other methods mostly use
    // _renderer untested, so the object needs a MeshRenderer on itself or below it.
    _renderer = Object().Find<MeshRenderer>(Search::WithInactive);
    _renderer->SetMesh(PaneMaker().Make());
}

void SpaceTransitionField::OnEnabled() {
    _renderer->overrides.SetFloat("_blendSize", 1);
    _isAnimated = false;
}

// Leaves the same state as the end of the opening in CoRun, even if the object is disabled before
// that.
void SpaceTransitionField::OnDisabled() {
    _isAnimated = true;
}

Routine SpaceTransitionField::CoRun() {
    // The object has to have a ClipPlayer of its own; this is not tested.
    Object().Get<ClipPlayer>()->Play();
    co_await Seconds(OpeningTime);
    _isAnimated = true;
    // The manager is looked up only now, after the wait, when there may be a different one or
    // none.
    if (CameraManager* camera = CameraManager::Existing()) camera->ApplyPostEffects();
    co_await Seconds(TimeToStay);
    Object().Destroy();
}

}
