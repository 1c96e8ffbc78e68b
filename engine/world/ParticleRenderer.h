#pragma once

#include <vector>

#include "engine/particles/ParticleSystem.h"
#include "engine/world/Renderer.h"

namespace engine {

// How particles lie: towards the camera, or flat on the ground on which their object stands, with the top of their
// picture forward.
DECLARE_ENUM(ParticleFacing, int32_t, Camera, Up);

// Shows a ParticleSystem in the world. The particles of all that share a material are drawn at once, after every other
// surface of their sorting order; none casts a shadow.
class ParticleRenderer : public Renderer {
public:
    using Needs = ParticleSystem;

    ParticleRenderer() { castsShadow = false; }

    ParticleFacing facing = ParticleFacing::Camera;
    // Without a material they are soft dots, which shine by themselves or are as bright as the day is.
    bool shines = true;

    Box Bounds() override;

    template <class Visitor>
    static void Members(Visitor&& member) {
        Renderer::Members(member);
        member("facing", &ParticleRenderer::facing);
        member("shines", &ParticleRenderer::shines);
    }

protected:
    void OnEnabled() override;

private:
    const Mesh* MeshNow() override;
    void AddPlaces(std::vector<Matrix>&) const override {}
    bool IsOfParticles() const override { return true; }
    void AddParticles(ParticleMesh& mesh) override;
};

}
