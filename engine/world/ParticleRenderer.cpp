/*
 * Draws a particle system through a ParticleMesh that others may share. OnEnabled supplies a soft
 * dot material where none is set, and AddParticles later brings the system up to date and adds it
 * with the directions in which its particles lie. The shader colours them without shading by
 * direction, since they have no normals.
 */
#include "engine/world/ParticleRenderer.h"

#include <algorithm>

#include "engine/graphics/Shader.h"
#include "engine/object/SceneObject.h"
#include "engine/particles/SoftDot.h"
#include "engine/world/ParticleMesh.h"
#include "engine/world/WorldShaders.h"

namespace engine {

REGISTER_KIND(ParticleRenderer);

namespace {

// `_Lit` is how much of its light comes from the sky and the sun. Fog hides particles by making them clear.
constexpr std::string_view ParticleVertex = R"(
uniform mat4 _ToClip;
uniform vec3 _Ambient;
uniform vec3 _SunLight;
uniform float _Lit;
uniform vec4 _BaseColor;
in vec3 position;
in vec2 uv;
in vec4 color;
out vec2 surfacePoint;
out vec4 ownColor;

void main() {
    vec4 point = vec4(position, 1.0);
    gl_Position = _ToClip * point;
    surfacePoint = uv;
    ownColor = _BaseColor * color;
    ownColor.rgb *= mix(vec3(1.0), sqrt(_Ambient + 0.5 * _SunLight), _Lit);
    ownColor.a *= 1.0 - clamp(FogAt(point), 0.0, 1.0);
}
)";

ShaderValues ParticleDefaults() {
    ShaderValues values;
    values.SetColor("_BaseColor", Color());
    values.SetTexture("_BaseMap", SoftDot());
    return values;
}

// The fog text goes first, as GLSL wants a function declared before main calls it.
const Shader particle("World/Particle", std::string(FogFunction) + std::string(ParticleVertex), UnlitPixel,
                      ParticleDefaults());

// How high the ground may rise around the object on which particles lie flat.
constexpr float FlatNearer = 0.35f;

Asset<Material> MakeDots(const char* name, float lit) {
    auto material = std::make_shared<Material>("World/Particle");
    material->name = name;
    material->surface = Surface::Transparent;
    material->SetFloat("_Lit", lit);
    return material;
}

}

void ParticleRenderer::OnEnabled() {
    // One material of each sort serves all renderers without their own, so these can be drawn
    // together. `shines` counts only while the list is empty; changing it afterwards does not swap
    // the material.
    static const Asset<Material> shining = MakeDots("ShiningDots", 0);
    static const Asset<Material> lit = MakeDots("LitDots", 1);
    if (materials.empty()) materials = {shines ? shining : lit};
    Renderer::OnEnabled();
}

Box ParticleRenderer::Bounds() {
    Ref<ParticleSystem> system = Object().Get<ParticleSystem>();
    return system ? system->Bounds() : Box();
}

// All share one, so that they are drawn together. What is drawn is the particles' own.
const Mesh* ParticleRenderer::MeshNow() {
    // The same address for every renderer, with no vertices in it.
    static const Mesh any;
    return &any;
}

void ParticleRenderer::AddParticles(ParticleMesh& mesh) {
    Ref<ParticleSystem> system = Object().Get<ParticleSystem>();
    if (!system || !system->IsActiveAndEnabled()) return;
    // Must come before the size is read and the system is added, so both see its present state.
    system->CatchUp();
    Vector3 scale = Object().Scale();
    ParticleSystem::View view{.place = Object().World(),
                              .scale = std::max({scale.x, scale.y, scale.z}),
                              .right = mesh.Right(),
                              .up = mesh.Up()};
    // Half the width of the largest particle: size 0.4 at scale 2 gives 0.4.
    float nearer = system->LargestSize() * view.scale / 2;
    if (facing == ParticleFacing::Up) {
        // Flat ones lie along the object's own right and forward, whatever the camera does, and
        // their size has no part in how far they are drawn forward.
        nearer = FlatNearer;
        view.right = Object().Right();
        view.up = Object().Forward();
    }
    mesh.Add(*system, view, nearer);
}

}
