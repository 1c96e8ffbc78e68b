#pragma once

#include "engine/base/Color.h"
#include "engine/object/Ref.h"
#include "engine/world/Renderer.h"

namespace engine {

class SceneObject;

// A straight strip between two objects, which turns its face to the camera: lightning, a ray, a rope. Its material is
// one for particles ("World/Particle"), whose picture lies lengthwise from left to right.
class BeamRenderer : public Renderer {
public:
    BeamRenderer() { castsShadow = false; }

    // Without both nothing is seen.
    Ref<SceneObject> start;
    Ref<SceneObject> end;
    // In units, whatever the scale of its object.
    float width = 1;
    // The length of the picture, which is repeated if its texture is; 0 stretches it over all of the strip.
    float pictureLength = 0;
    // How many pictures pass by in a second, on their way to the end.
    float scroll = 0;
    Color color;

    Box Bounds() override;

    template <class Visitor>
    static void Members(Visitor&& member) {
        Renderer::Members(member);
        member("start", &BeamRenderer::start);
        member("end", &BeamRenderer::end);
        member("width", &BeamRenderer::width);
        member("pictureLength", &BeamRenderer::pictureLength);
        member("scroll", &BeamRenderer::scroll);
        member("color", &BeamRenderer::color);
    }

private:
    const Mesh* MeshNow() override;
    void AddPlaces(std::vector<Matrix>&) const override {}
    bool IsOfParticles() const override { return true; }
    void AddParticles(ParticleMesh& mesh) override;
};

}
