#include <array>
#include <vector>

#include <GLES3/gl3.h>

#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/graphics/CountingDevice.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/RenderTexture.h"
#include "engine/graphics/Shader.h"
#include "tests/TestFolder.h"
#include "tests/engine/graphics/DrawnWorld.h"

using namespace engine;

namespace {

constexpr ColorBytes Red(255, 0, 0);
constexpr ColorBytes Green(0, 255, 0);
constexpr ColorBytes Blue(0, 0, 255);

constexpr const char* PlacedVertices = R"(
    uniform vec4 _Offset;
    layout(std140) uniform _Places { mat4 places[4]; };
    in vec3 position;
    in vec2 uv;
    in vec4 color;
    out vec2 place;
    out vec4 tint;
    void main() {
        gl_Position = places[gl_InstanceID] * vec4(position + _Offset.xyz, 1.0);
        place = uv;
        tint = color;
    }
)";
const Shader painted("Test/Painted", PlacedVertices, R"(
    uniform sampler2D _Picture;
    uniform vec4 _Color;
    in vec2 place;
    in vec4 tint;
    out vec4 color;
    void main() { color = texture(_Picture, place) * _Color * tint; }
)",
                     [] {
                         ShaderValues defaults;
                         defaults.SetColor("_Color", {});
                         defaults.SetMatrix("_Places", Matrix());
                         return defaults;
                     }());
const Shader shaded("Test/Shaded", PlacedVertices, R"(
    uniform sampler2DShadow _Shadow;
    in vec2 place;
    in vec4 tint;
    out vec4 color;
    void main() { color = vec4(vec3(texture(_Shadow, vec3(place, 0.5))), 1.0); }
)",
                    painted.Defaults());

struct Corner {
    Vector3 position;
    Vector2 uv;
    static constexpr std::array Parts = {VertexPart{VertexInput::Position, VertexFormat::Float3},
                                         VertexPart{VertexInput::Uv, VertexFormat::Float2}};
};

class GlesDeviceTest : public DrawnWorld {
protected:
    GlesDeviceTest() {
        // As large as the screen, seen from its front.
        quad.SetVertices(std::vector<Corner>{
            {{-1, -1, 0}, {0, 0}}, {{-1, 1, 0}, {0, 1}}, {{1, 1, 0}, {1, 1}}, {{1, -1, 0}, {1, 0}}});
        quad.SetIndices(std::vector<uint32_t>{0, 1, 2, 0, 2, 3});
    }

    static ShaderValues Colored(ColorBytes color) {
        ShaderValues values;
        values.SetColor("_Color", color);
        return values;
    }
    void Paint(ColorBytes color, DrawState state = {}, float depth = 0) {
        ShaderValues values = Colored(color);
        values.SetVector("_Offset", {0, 0, depth, 0});
        graphics->Draw({.mesh = &quad, .shader = &painted, .state = state, .values = {&values}});
    }
    void Show(std::shared_ptr<Texture> texture) {
        ShaderValues values;
        values.SetTexture("_Picture", std::move(texture));
        graphics->Draw({.mesh = &quad, .shader = &painted, .values = {&values}});
    }
    ColorBytes Seen(int x = 32, int y = 24) { return graphics->ReadScreen().At(x, y); }

    Mesh quad;
};

}

TEST_F(GlesDeviceTest, DrawsWhatTheStateSays) {
    graphics->Begin({.clearColor = Blue, .clearDepth = true});
    EXPECT_EQ(Seen(), Blue);
    Paint(Red, {.cull = Cull::Front});
    EXPECT_EQ(Seen(), Blue);
    Paint(Red);
    EXPECT_EQ(Seen(), Red);
    Paint(Green, {}, 0.5f);
    EXPECT_EQ(Seen(), Red) << "it lies behind";
    Paint(Green, {.depthTest = false, .depthWrite = false}, 0.5f);
    EXPECT_EQ(Seen(), Green);
    Paint({255, 0, 0, 51}, {.blend = Blend::Alpha});
    EXPECT_EQ(Seen(), ColorBytes(51, 204, 0));
    Paint({0, 0, 255, 51}, {.blend = Blend::Add});
    EXPECT_EQ(Seen(), ColorBytes(51, 204, 51));

    ShaderValues blue = Colored(Blue);
    graphics->Draw({.mesh = &quad, .shader = &painted, .scissor = PixelArea{10, 0, 20, 48}, .values = {&blue}});
    EXPECT_EQ(Seen(9), ColorBytes(51, 204, 51));
    EXPECT_EQ(Seen(10), Blue);
    EXPECT_EQ(Seen(30), ColorBytes(51, 204, 51));

    graphics->Begin({.viewport = PixelArea{0, 0, 32, 48}, .clearColor = Red});
    EXPECT_EQ(Seen(31), Red);
    EXPECT_EQ(Seen(32), ColorBytes(51, 204, 51)) << "only the viewport is cleared";
}

TEST_F(GlesDeviceTest, LaterValuesCount) {
    ShaderValues red = Colored(Red);
    ShaderValues green = Colored(Green);
    ShaderValues none;
    graphics->Begin({.clearDepth = true});
    auto draw = [&](std::array<const ShaderValues*, 4> values) {
        graphics->Draw({.mesh = &quad, .shader = &painted, .values = values});
        return Seen();
    };
    EXPECT_EQ(draw({}), ColorBytes());
    graphics->globals = Colored(Blue);
    EXPECT_EQ(draw({}), Blue);
    EXPECT_EQ(draw({&red, nullptr, &green, &none}), Green);
    EXPECT_EQ(draw({&red}), Red);
    EXPECT_EQ(draw({}), Blue);
}

TEST_F(GlesDeviceTest, TexturesShowTheirPixels) {
    Picture colors(4, 3);
    colors.At(0, 0) = Red;
    colors.At(3, 2) = Green;
    auto texture = std::make_shared<Texture>(colors);
    graphics->Begin({.clearDepth = true});
    Show(texture);
    // Each takes 16 pixels of the screen; their middles are pure.
    EXPECT_EQ(Seen(0, 0), Red);
    EXPECT_EQ(Seen(63, 47), Green);
    EXPECT_EQ(Seen(24, 24), ColorBytes());

    // A part is written, and the rest stays.
    std::array<ColorBytes, 2> pixels = {Blue, Blue};
    texture->Write({2, 0, 1, 2}, reinterpret_cast<uint8_t*>(pixels.data()));
    texture->filter = TextureFilter::Pixels;
    Show(texture);
    EXPECT_EQ(Seen(0, 0), Red);
    EXPECT_EQ(Seen(32, 0), Blue);
    EXPECT_EQ(Seen(47, 31), Blue);
    EXPECT_EQ(Seen(47, 32), ColorBytes());
    EXPECT_EQ(Seen(48, 0), ColorBytes());

    auto glyphs = std::make_shared<Texture>(1, 1, TextureFormat::Alpha8);
    uint8_t half = 102;
    glyphs->Write({0, 0, 1, 1}, &half);
    Show(glyphs);
    EXPECT_EQ(Seen(), ColorBytes(255, 255, 255, 102));
}

TEST_F(GlesDeviceTest, TexturesAreDrawnInto) {
    for (TextureFormat format : {TextureFormat::Rgba8, TextureFormat::RgbaHalf}) {
        auto target = std::make_shared<RenderTexture>(20, 10, 24, format);
        for (int i = 0; i < 2; ++i) {
            graphics->Begin({.target = target.get(), .clearColor = Green, .clearDepth = true});
            ShaderValues red = Colored(Red);
            graphics->Draw({.mesh = &quad, .shader = &painted, .scissor = PixelArea{0, 0, 10, 10}, .values = {&red}});
            Picture picture = target->Read();
            EXPECT_EQ(picture.Width(), 20);
            EXPECT_EQ(picture.At(9, 9), Red);
            EXPECT_EQ(picture.At(10, 0), Green);

            graphics->Begin({.clearDepth = true});
            Show(target);
            EXPECT_EQ(Seen(0), Red);
            EXPECT_EQ(Seen(63), Green);
            target->Release();
        }
    }
}

TEST_F(GlesDeviceTest, DepthTexturesTellWhatLiesInShadow) {
    auto shadow = std::make_shared<RenderTexture>(8, 8, 24, TextureFormat::Depth);
    graphics->Begin({.target = shadow.get(), .clearDepth = true});
    ShaderValues values;
    values.SetTexture("_Shadow", shadow);
    // Half of it lies behind something near.
    values.SetVector("_Offset", {-1, 0, -0.5f, 0});
    graphics->Draw({.mesh = &quad, .shader = &painted, .values = {&values}});
    values.SetVector("_Offset", {});
    graphics->Begin({.clearDepth = true});
    graphics->Draw({.mesh = &quad, .shader = &shaded, .values = {&values}});
    EXPECT_EQ(Seen(10), ColorBytes(0, 0, 0));
    EXPECT_EQ(Seen(50), ColorBytes(255, 255, 255));
    graphics->Draw({.mesh = &quad, .shader = &shaded});
    EXPECT_EQ(Seen(10), ColorBytes(255, 255, 255)) << "without a texture nothing lies in shadow";
}

TEST_F(GlesDeviceTest, InstancesHaveTheirOwnMatrices) {
    ShaderValues values = Colored(Red);
    // A small one at each side.
    values.SetMatrices("_Places", std::array{Matrix::Placed({-0.5f, 0, 0}, {}, {0.25f, 1, 1}),
                                             Matrix::Placed({0.5f, 0, 0}, {}, {0.25f, 1, 1})});
    graphics->Begin({.clearColor = Blue, .clearDepth = true});
    graphics->Draw({.mesh = &quad, .instances = 2, .shader = &painted, .values = {&values}});
    EXPECT_EQ(Seen(16), Red);
    EXPECT_EQ(Seen(32), Blue);
    EXPECT_EQ(Seen(48), Red);
}

TEST_F(GlesDeviceTest, AShaderWithAnErrorIsLoggedOnceAndDrawsNothing) {
    std::vector<std::string> logged;
    Subscription log = Log::Written().Subscribe([&](const LogEntry& entry) { logged.push_back(entry.text); });
    const Shader broken("Test/Broken", "void main() { nonsense }", "void main() {}");
    graphics->Begin({.clearColor = Blue, .clearDepth = true});
    for (int i = 0; i < 2; ++i) graphics->Draw({.mesh = &quad, .shader = &broken});
    EXPECT_EQ(Seen(), Blue);
    ASSERT_EQ(logged.size(), 1u);
    EXPECT_NE(logged.front().find("Test/Broken"), std::string::npos);
}

TEST_F(GlesDeviceTest, ResourcesOutliveTheDeviceAndServeTheNextOne) {
    const TestFolder folder;
    folder.Write("Green.png", Picture(1, 1, Green).ToPng());
    Content content(folder.path, "");
    for (const auto& texture :
         {std::make_shared<Texture>(Picture(1, 1, Green)), content.LoadNow<Texture>("Green.png")}) {
        for (bool draws : {true, false, true}) {
            graphics = nullptr;
            graphics = draws ? window.OpenGraphics() : std::make_unique<CountingDevice>();
            graphics->Begin({.clearDepth = true});
            Show(texture);
            if (draws) EXPECT_EQ(Seen(), Green);
            EXPECT_EQ(graphics->Counts().drawCalls, 1);
            EXPECT_EQ(graphics->Counts().triangles, 2);
        }
    }
}

TEST(NarrowWindowTest, ShowsTheScreenBetweenBlackBars) {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    Device device;
    Input input;
    Window window("test", 8, 10);
    std::unique_ptr<GraphicsDevice> graphics = window.OpenGraphics();
    if (device.graphicsName.empty()) GTEST_SKIP() << "this machine has no OpenGL ES 3";

    graphics->Begin({.clearColor = Blue});
    graphics->Begin({.viewport = PixelArea{0, 0, 8, 1}, .clearColor = Red});
    window.Present();

    std::array<ColorBytes, 10> column;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
    glReadPixels(4, 0, 1, 10, GL_RGBA, GL_UNSIGNED_BYTE, column.data());
    constexpr ColorBytes Black(0, 0, 0);
    EXPECT_EQ(column, (std::array{Black, Black, Red, Blue, Blue, Blue, Blue, Blue, Black, Black}));
}
