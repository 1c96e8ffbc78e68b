#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/content/RenderSettings.h"
#include "engine/graphics/DrawCall.h"
#include "engine/graphics/ShaderValues.h"
#include "engine/object/Ref.h"
#include "engine/world/ParticleMesh.h"
#include "engine/world/ShadowMap.h"

namespace engine {

class Camera;
class Material;
class Renderer;
class RenderTexture;
class Sun;

// Renders one camera's view: shadows first, then opaque surfaces front to back, then transparent ones back to front.
class WorldPicture {
public:
    // `sun` may be null, and the target for the screen.
    void Draw(const Camera& camera, RenderTexture* target, const Sun* sun, const std::vector<Ref<Renderer>>& renderers);

private:
    // A part of a mesh that is to be drawn. It has all that is needed of its renderer, which may have left the
    // processor's cache by then.
    struct Part {
        Renderer* renderer = nullptr;
        size_t number = 0;
        const Mesh* mesh = nullptr;
        IndexRange range;
        const Material* material = nullptr;
        float distance = 0;
        // Its world matrices, from this one of _places on.
        uint32_t firstPlace = 0;
        uint32_t placeCount = 0;
        bool isMirrored = false;
        bool isOnBones = false;
        bool isOfParticles = false;
        bool isTextured = false;
        bool hasOverrides = false;
        // What sets its light apart, as a combination of the values below.
        int ownLight = 0;
        // Where it belongs among the solid ones: roughly by distance, then by what the device has to change for it.
        // Only copies of one another have the same, but for a rare chance.
        uint32_t kind = 0;

        void SetKind(int band);
    };
    // How the camera sees a renderer.
    struct View {
        float distance;
        bool isSeen;
        bool castsShadow;
        // So that its coarse parts will do.
        bool isSmall;
    };
    enum class Output { Colors, Depths, Shadows };
    static constexpr int WithoutSun = 1;
    static constexpr int WithoutShadows = 2;
    static constexpr int WithLightMap = 4;

    void Collect(const Camera& camera, const std::vector<Ref<Renderer>>& renderers);
    void AddParts(Renderer& renderer, const View& view);
    static bool IsHalfClearBody(const Part& part);
    int OwnLight(const Renderer& renderer, const Mesh& mesh) const;
    void SortParts();
    void SortByKind(std::vector<Part>& parts);
    void SetView(const Camera& camera, const RenderTexture* target);
    void SetLight(Color ambient);
    void SetFog(const Camera& camera, const Fog& fog);
    void DrawShadows();
    // Draws those from `first` on that can be drawn at once, and returns the next part.
    size_t DrawParticles(std::span<const Part> parts, size_t first);
    void DrawParts(std::span<const Part> parts, Output output);
    std::span<const Matrix> PlacesOf(std::span<const Part> parts);
    void SetOwnLight(const Part& part);

    // The state of the view that is being rendered.
    const Sun* _sun = nullptr;
    bool _hasShadows = false;
    ShadowMap _shadows;
    Matrix _toClip;
    // What is smaller at a distance of 1 is left out, or coarse.
    float _leastSize = 0;
    float _leastFineSize = 0;
    std::vector<Part> _solid;
    std::vector<Part> _transparent;
    // While they are sorted.
    std::vector<Part> _unsorted;
    // The transparent bodies, which must not show what is inside them.
    std::vector<Part> _halfClear;
    std::vector<Part> _shadowed;
    ParticleMesh _particles;
    // Those of all renderers, and of the copies that are drawn at once.
    std::vector<Matrix> _places;
    std::vector<Matrix> _copies;
    ShaderValues _placeValues;
    // Those of parts whose light is set apart.
    ShaderValues _ownLightValues;
    // Without what the sun adds.
    Vector4 _ambient;
};

}
