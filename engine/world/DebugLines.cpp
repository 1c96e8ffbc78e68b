/*
 * Shows developers' lines by handing them to a renderer as particles. Draw puts a line into the
 * list of the renderer for its depth, which sits on an object of its own, adds its lines to the
 * particle mesh and drops those whose time is over. Left without lines it destroys its object, and
 * a later Draw makes a new one.
 */
#include "engine/world/DebugLines.h"

#include <algorithm>
#include <memory>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/graphics/Material.h"
#include "engine/object/ComponentKind.h"
#include "engine/object/SceneObject.h"
#include "engine/world/ParticleMesh.h"
#include "engine/world/Renderer.h"

namespace engine {
namespace {

// In pixels.
constexpr float Width = 2;

// All lines of one depth.
class LineRenderer : public Renderer {
public:
    struct Line {
        Vector3 start;
        Vector3 end;
        Color color;
        double endTime;
        int64_t lastFrame;
    };

    LineRenderer() { castsShadow = false; }

    // Wherever the lines are, none is left out.
    Box Bounds() override { return {{}, {1e6f, 1e6f, 1e6f}}; }

    std::vector<Line> lines;

protected:
    void OnFrame() override {
        // Both must hold: with 0 seconds the end time is reached at once, and the frame number
        // keeps the line until the frame it was drawn in is over.
        std::erase_if(
            lines, [](const Line& line) { return Clock::Frame() > line.lastFrame && Clock::HasReached(line.endTime); });
        if (lines.empty()) Object().Destroy();
    }

private:
    const Mesh* MeshNow() override {
        static const Mesh any;
        return &any;
    }
    void AddPlaces(std::vector<Matrix>&) const override {}
    bool IsOfParticles() const override { return true; }
    void AddParticles(ParticleMesh& mesh) override {
        for (const Line& line : lines) mesh.Add({line.start, line.end, Width, 0, 1, ColorBytes(line.color), true});
    }
};

REGISTER_KIND(LineRenderer);

LineRenderer& RendererOf(LineDepth depth) {
    // One for each depth, made at the first line and again after OnFrame has destroyed the object.
    static Ref<LineRenderer> renderers[2];
    Ref<LineRenderer>& renderer = renderers[static_cast<size_t>(depth)];
    if (!renderer) {
        Ref<SceneObject> object = SceneObject::Create("DebugLines");
        renderer = object->Add<LineRenderer>();
        auto material = std::make_shared<Material>("World/Particle");
        material->surface = Surface::Transparent;
        // In place of a soft dot.
        material->SetTexture("_BaseMap", nullptr);
        material->cull = Cull::None;
        // Hidden lines are covered by what stands before them; OverAll ones skip the test.
        material->depthTest = depth == LineDepth::Hidden;
        renderer->materials = {material};
    }
    return *renderer;
}

}

void DebugLines::Draw(Vector3 start, Vector3 end, Color color, float seconds, LineDepth depth) {
    RendererOf(depth).lines.push_back({start, end, color, Clock::GameTime() + seconds, Clock::Frame()});
}

}
