#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/Shader.h"
#include "tests/engine/graphics/DrawnWorld.h"

using namespace engine;

namespace {

const Shader flat("Test/Flat", R"(
    uniform mat4 _ToClip;
    in vec3 position;
    void main() { gl_Position = _ToClip * vec4(position, 1.0); }
)",
                  R"(
    uniform vec4 _BaseColor;
    out vec4 color;
    void main() { color = _BaseColor; }
)");

struct Corner {
    Vector3 position;
    static constexpr std::array Parts = {VertexPart{VertexInput::Position, VertexFormat::Float3}};
};

}

TEST_F(DrawnWorld, ATriangleCoversItsPixels) {
    Mesh triangle;
    triangle.SetVertices(std::vector<Corner>{{{-1, -1, 0}}, {{-1, 1, 0}}, {{1, -1, 0}}});
    triangle.SetIndices(std::vector<uint32_t>{0, 1, 2});
    Material red("Test/Flat");
    red.SetColor("_BaseColor", {1, 0, 0, 1});
    graphics->Begin({.clearColor = Color{0, 0, 1, 1}, .clearDepth = true});
    graphics->Draw(red.Draw(triangle));
    Picture picture = graphics->ReadScreen();
    EXPECT_EQ(picture.At(2, 2), ColorBytes(255, 0, 0));
    EXPECT_EQ(picture.At(61, 45), ColorBytes(0, 0, 255));
}
