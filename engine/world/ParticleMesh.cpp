/*
 * Gathers particle systems and beams and writes them as quads into one mesh that is rewritten for
 * each use. Aim takes the camera's place and directions, which Finish needs and from which callers
 * build their views, so it comes before Add. Added systems are kept as pointers and must live
 * until Finish, which leaves the lists filled until Clear.
 */
#include "engine/world/ParticleMesh.h"

#include <algorithm>

#include "engine/object/SceneObject.h"
#include "engine/world/Camera.h"

namespace engine {

void ParticleMesh::Aim(const Camera& camera) {
    _eye = camera.Object().Position();
    _forward = camera.Object().Forward();
    _right = camera.Object().Right();
    _up = camera.Object().Up();
    _hasDepth = !camera.orthographic;
    // In perspective, 2 / m[1][1] is the height of the view at distance 1. With 90 degrees that is
    // 2, so 1000 pixels make 0.002 each. The lower limit avoids dividing by a height of 0.
    _pixel = 2 / (camera.Projection().m[1][1] * std::max(camera.Size().y, 1.0f));
}

const Mesh* ParticleMesh::Finish() {
    size_t count = _beams.size();
    // Living must match the number of particles that ForEach visits, as the room is set here and
    // Write does not check it.
    for (const Shown& shown : _shown) count += shown.system->Living();
    if (count == 0) return nullptr;
    Vertex* next = _mesh.RewriteVertices<Vertex>(count * Mesh::CornersOfQuad).data();
    for (const Shown& shown : _shown) next = Write(shown, next);
    for (const Beam& beam : _beams) next = Write(beam, next);
    _mesh.IndexQuads();
    return &_mesh;
}

ParticleMesh::Vertex* ParticleMesh::Write(const Shown& shown, Vertex* next) const {
    float nearer = _hasDepth ? shown.nearer : 0;
    shown.system->ForEach(shown.view, [&next, nearer, eye = _eye, forward = _forward](
                                          Vector3 center, Vector3 aside, Vector3 upwards, ColorBytes color) {
        // Smaller and nearer by the same share, it covers the same pixels.
        Vector3 away = center - eye;
        float depth = Dot(away, forward);
        // With `nearer` 0.5, a particle at depth 5 keeps 0.9 of its way and size. The lower limit
        // on the depth keeps the share above a half, so one close to the eye is not pulled through
        // it.
        float left = 1 - nearer / std::max(depth, 2 * nearer + 0.01f);
        center = eye + away * left;
        aside = aside * left;
        upwards = upwards * left;
        *next++ = {center - aside - upwards, {0, 0}, color};
        *next++ = {center - aside + upwards, {0, 1}, color};
        *next++ = {center + aside + upwards, {1, 1}, color};
        *next++ = {center + aside - upwards, {1, 0}, color};
    });
    return next;
}

ParticleMesh::Vertex* ParticleMesh::Write(const Beam& beam, Vertex* next) const {
    Vector3 way = beam.end - beam.start;
    auto depthOf = [&](Vector3 point) { return Dot(point - _eye, _forward); };
    auto aside = [&](Vector3 point) {
        float width = beam.inPixels ? beam.width * _pixel * (_hasDepth ? depthOf(point) : 1) : beam.width;
        return Cross(way, _hasDepth ? _eye - point : -_forward).Normalized() * (width / 2);
    };
    // One that narrows towards the camera has no width behind it.
    auto inFront = [&](Vector3 point, Vector3 other) {
        constexpr float Nearest = 0.01f;
        float depth = depthOf(point);
        // Only pixel widths in perspective grow with depth and would turn negative behind the eye.
        // From depth -1 to 3, the cut lies 1.01 / 4 of the way along.
        bool isCut = beam.inPixels && _hasDepth && depth < Nearest && depthOf(other) > Nearest;
        return isCut ? Lerp(point, other, (Nearest - depth) / (depthOf(other) - depth)) : point;
    };
    Vector3 start = inFront(beam.start, beam.end);
    Vector3 end = inFront(beam.end, beam.start);
    // Taken after the cut, so each width fits the depth of its shortened end.
    Vector3 atStart = aside(start);
    Vector3 atEnd = aside(end);
    float last = beam.picture + beam.pictures;
    *next++ = {start - atStart, {beam.picture, 0}, beam.color};
    *next++ = {start + atStart, {beam.picture, 1}, beam.color};
    *next++ = {end + atEnd, {last, 1}, beam.color};
    *next++ = {end - atEnd, {last, 0}, beam.color};
    return next;
}

}
