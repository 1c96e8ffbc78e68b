#pragma once

#include <array>
#include <vector>

#include "engine/graphics/Mesh.h"
#include "engine/particles/ParticleSystem.h"

namespace engine {

class Camera;

// The particles and beams of one draw call, as a camera sees them.
class ParticleMesh {
public:
    struct Vertex {
        Vector3 position;
        Vector2 uv;
        ColorBytes color;

        static constexpr std::array Parts = {VertexPart{VertexInput::Position, VertexFormat::Float3},
                                             VertexPart{VertexInput::Uv, VertexFormat::Float2},
                                             VertexPart{VertexInput::Color, VertexFormat::Shares4}};
    };

    void Aim(const Camera& camera);
    // Those that face the camera lie along these directions.
    Vector3 Right() const { return _right; }
    Vector3 Up() const { return _up; }

    // A strip that faces the camera. From `picture` on, so many pictures lie along it.
    struct Beam {
        Vector3 start;
        Vector3 end;
        float width;
        float picture;
        float pictures;
        ColorBytes color;
        // Its width counts in pixels, however far away it is.
        bool inPixels = false;
    };

    void Clear() {
        _shown.clear();
        _beams.clear();
    }
    void Add(const Beam& beam) { _beams.push_back(beam); }
    // They look as they would in their places, but hide what is up to `nearer` before them. So they do not end in a
    // line where they meet the ground.
    void Add(const ParticleSystem& system, const ParticleSystem::View& view, float nearer) {
        _shown.push_back({&system, view, nearer});
    }
    // Null when there is nothing to see.
    const Mesh* Finish();
    IndexRange Range() const { return {0, _mesh.VertexCount() / Mesh::CornersOfQuad * Mesh::IndicesOfQuad}; }

private:
    struct Shown {
        const ParticleSystem* system;
        ParticleSystem::View view;
        float nearer;
    };

    // Returns the place after the last.
    Vertex* Write(const Shown& shown, Vertex* next) const;
    Vertex* Write(const Beam& beam, Vertex* next) const;

    Vector3 _eye;
    Vector3 _forward;
    Vector3 _right;
    Vector3 _up;
    // The height of one, at a distance of 1 if there is any depth.
    float _pixel = 0;
    bool _hasDepth = true;
    std::vector<Shown> _shown;
    std::vector<Beam> _beams;
    Mesh _mesh{Mesh::Use::Rewritten};
};

}
