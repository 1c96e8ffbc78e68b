#pragma once

#include <array>
#include <memory>
#include <span>
#include <vector>

#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"
#include "engine/ui/InterfaceShader.h"
#include "engine/ui/ScreenPlace.h"
#include "engine/ui/Shape.h"

namespace engine {

// The shapes of a canvas as triangles in screen pixels, batched into as few draw calls as their textures and materials
// allow.
class CanvasMesh {
public:
    // How a shape is drawn.
    struct Look {
        // Multiplies its colours.
        ColorBytes tint;
        Asset<Material> material;
        // The clip rectangle.
        Rect open;
        // Whether it is snapped to whole pixels, as suits what does not move.
        bool isSharp = true;
    };

    void Clear();
    void Add(const Shape& shape, const ScreenPlace& place, const Look& look);
    // Ends the current batch. Returns the number of draw calls.
    int Cut();

    // To be called once it has all its shapes.
    void Finish();
    // Issues a range of the draw calls, counted from 0. `frame` holds the shader values that they share.
    void Draw(int first, int last, const ShaderValues& frame);

private:
    using Vertex = InterfaceShader::Vertex;
    using Quad = std::array<Vertex, Mesh::CornersOfQuad>;
    struct Batch {
        Asset<Material> material;
        // Pages of glyphs come first, so that there are few mixes of formats: drivers may compile a shader for each.
        std::vector<std::shared_ptr<Texture>> textures;
        int pages = 0;
        // Both, for the shader.
        ShaderValues values;
        int firstQuad = 0;
        // How much of the screen it covers, recomputed for each shape.
        float pixels = 0;
    };

    // `toPixels` transforms a corner to screen space.
    template <class ToPixels>
    void AddQuads(const Shape& shape, const Rect& bounds, const Look& look, ToPixels toPixels);
    void AddClipped(const Quad& quad, const Rect& open);
    // What Vertex::texture is for this texture in the last batch, where it will cover `pixels` pixels; starts a new
    // batch where that is better.
    float Find(const std::shared_ptr<Texture>& texture, const Asset<Material>& material, float pixels);
    bool Joins(const std::shared_ptr<Texture>& texture, const Asset<Material>& material, float pixels) const;

    std::vector<Quad> _quads;
    std::vector<Batch> _batches;
    bool _isCut = true;
    Mesh _mesh{Mesh::Use::Rewritten};
};

}
