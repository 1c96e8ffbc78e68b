/*
 * Hands the strip to a ParticleMesh as a single entry between its two objects. MeshNow stands in
 * as the sign that there is something to draw: AddParticles reads both objects unchecked, so it
 * may run only while MeshNow is not null.
 */
#include "engine/world/BeamRenderer.h"

#include <cmath>

#include "engine/base/Clock.h"
#include "engine/graphics/Mesh.h"
#include "engine/object/SceneObject.h"
#include "engine/world/ParticleMesh.h"

namespace engine {

REGISTER_KIND(BeamRenderer);

Box BeamRenderer::Bounds() {
    if (!start || !end) return {};
    Vector3 way = end->Position() - start->Position();
    Vector3 size{std::abs(way.x) + width, std::abs(way.y) + width, std::abs(way.z) + width};
    return {start->Position() + way * 0.5f, size};
}

const Mesh* BeamRenderer::MeshNow() {
    static const Mesh any;
    return start && end ? &any : nullptr;
}

void BeamRenderer::AddParticles(ParticleMesh& mesh) {
    Vector3 from = start->Position();
    Vector3 to = end->Position();
    // Whole pictures are dropped before the cast to float, which would blur the fraction of a
    // large number: 300.75 pictures leave 0.75.
    double passed = std::fmod(Clock::GameTime() * scroll, 1.0);
    float pictures = pictureLength > 0 ? Distance(from, to) / pictureLength : 1;
    mesh.Add({from, to, width, -static_cast<float>(passed), pictures, ColorBytes(color)});
}

}
