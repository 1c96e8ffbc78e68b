#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/graphics/DeviceResource.h"
#include "engine/graphics/ShaderValues.h"

namespace engine {

// A GPU program, looked up by name. Its owner keeps its sources, in GLSL ES 3.00 without a version line, in its own
// source file and registers it there:
//
//     const Shader flat("World/Flat", R"(
//         uniform mat4 _ToClip;
//         in vec3 position;
//         void main() { gl_Position = _ToClip * vec4(position, 1.0); }
//     )", R"(
//         uniform vec4 _BaseColor;
//         out vec4 color;
//         void main() { color = _BaseColor; }
//     )");
//
// The vertex attributes are `position`, `normal`, `uv`, `color`, `bones`, `weights` and `uv2`; clip space is that of
// OpenGL ES. Every other value is looked up by its name (ShaderValues.h). A value that is not given is zero, or a white
// texture.
class Shader : public DeviceResource {
public:
    // `defaults` apply where a material does not set a value.
    Shader(std::string_view name, std::string_view vertexSource, std::string_view pixelSource,
           ShaderValues defaults = {});
    ~Shader();

    // Null when no such shader is registered.
    static const Shader* Find(std::string_view name);
    // In the order of their names, without variants.
    static std::vector<const Shader*> All();

    // The variant whose sources begin with `#define WORD`; the shader itself when they don't mention the word. Variants
    // last as long as their shader.
    const Shader& With(std::string_view word) const;

    const std::string& Name() const { return _name; }
    const std::string& VertexSource() const { return _vertexSource; }
    const std::string& PixelSource() const { return _pixelSource; }
    const ShaderValues& Defaults() const { return _defaults; }

private:
    struct Variant {
        std::string word;
        std::unique_ptr<const Shader> shader;
    };

    Shader(const Shader& origin, std::string_view word);

    std::string _name;
    std::string _vertexSource;
    std::string _pixelSource;
    ShaderValues _defaults;
    mutable std::vector<Variant> _variants;
};

}
