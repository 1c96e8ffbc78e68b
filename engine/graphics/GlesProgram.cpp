/*
 * Compiles and links a shader, finds the uniforms, samplers and blocks it reads, and feeds them
 * for each draw call. Construction gives each name a slot; Use then points the slots at the given
 * values and passes them on to OpenGL. Plain uniforms are compared with their last value and
 * skipped when equal, blocks are refilled each time, and samplers only note their texture, which
 * the device binds afterwards. A program that fails to link keeps the name 0 and must not be used.
 */
#include "engine/graphics/GlesProgram.h"

#include <algorithm>
#include <string>
#include <utility>

#include <GLES3/gl3.h>

#include "engine/base/Log.h"
#include "engine/graphics/Shader.h"
#include "engine/graphics/Vertex.h"

namespace engine {
namespace {

// Goes before both sources, as the version has to come first. The std140 layout gives blocks a
// fixed arrangement, so Fill can copy matrices as they are. The last line makes error messages
// count from the shader's own first line.
constexpr const char* Beginning =
    "#version 300 es\n"
    "precision highp float;\n"
    "precision highp int;\n"
    "precision highp sampler2DShadow;\n"
    "layout(std140) uniform;\n"
    "#line 1\n";

// Each input's location is its enum value, the same number that GlesMesh enables, so a mesh's
// vertex array works with different programs.
constexpr std::pair<VertexInput, const char*> Inputs[] = {
    {VertexInput::Position, "position"}, {VertexInput::Normal, "normal"}, {VertexInput::Uv, "uv"},
    {VertexInput::Color, "color"},       {VertexInput::Bones, "bones"},   {VertexInput::Weights, "weights"},
    {VertexInput::Uv2, "uv2"},
};

using GetNumber = decltype(glGetProgramiv);
using GetText = decltype(glGetProgramInfoLog);

std::string MessageOf(GLuint object, GetNumber getNumber, GetText getText) {
    GLint length = 0;
    getNumber(object, GL_INFO_LOG_LENGTH, &length);
    // The reported length includes the closing zero, and the second call writes back the length
    // without it: a log of 20 characters reports 21 and is cut to 20. At least one character is
    // reserved for an empty log.
    std::string message(std::max(length, 1), '\0');
    getText(object, length, &length, message.data());
    message.resize(length);
    return message;
}

// Errors are not checked here: a stage that fails to compile makes linking fail, and the
// constructor then logs the messages of both stages.
GLuint Compile(GLenum stage, const std::string& source) {
    GLuint shader = glCreateShader(stage);
    const char* parts[] = {Beginning, source.c_str()};
    glShaderSource(shader, 2, parts, nullptr);
    glCompileShader(shader);
    return shader;
}

}

GlesProgram::GlesProgram(const std::shared_ptr<void>& device, GlesContext& context, const Shader& shader)
    : DeviceObject(device), _context(context), _program(glCreateProgram()) {
    GLuint stages[] = {Compile(GL_VERTEX_SHADER, shader.VertexSource()),
                       Compile(GL_FRAGMENT_SHADER, shader.PixelSource())};
    for (GLuint stage : stages) glAttachShader(_program, stage);
    // Locations only take effect at the next link, so this has to come before it.
    for (auto [input, name] : Inputs) glBindAttribLocation(_program, static_cast<GLuint>(input), name);
    glLinkProgram(_program);
    GLint linked = 0;
    glGetProgramiv(_program, GL_LINK_STATUS, &linked);
    if (linked) {
        // FindUniforms sets sampler units, which works on the program in use.
        _context.UseProgram(_program);
        FindUniforms(shader);
        FindBlocks();
    } else {
        std::string message = "shader " + shader.Name() + ": ";
        for (GLuint stage : stages) message += MessageOf(stage, glGetShaderiv, glGetShaderInfoLog);
        Log::Error(message + MessageOf(_program, glGetProgramiv, glGetProgramInfoLog));
        // Leaves 0 behind, which makes Works() false and keeps the destructor from deleting it
        // again.
        _context.DeleteProgram(std::exchange(_program, 0));
    }
    // Comes last because the logs are read from the stages. OpenGL keeps attached stages until
    // their program is deleted.
    for (GLuint stage : stages) glDeleteShader(stage);
}

GlesProgram::~GlesProgram() {
    if (IsLost() || !Works()) return;
    for (const Block& block : _blocks) glDeleteBuffers(1, &block.buffer);
    _context.DeleteProgram(_program);
}

void GlesProgram::FindUniforms(const Shader& shader) {
    GLint count = 0;
    glGetProgramiv(_program, GL_ACTIVE_UNIFORMS, &count);
    for (GLint i = 0; i < count; ++i) {
        char text[256];
        GLint length = 0;
        GLenum type = 0;
        glGetActiveUniform(_program, i, sizeof(text), nullptr, &length, &type, text);
        GLint location = glGetUniformLocation(_program, text);
        // Those of a block have none.
        if (location < 0) continue;
        // An array is called "name[0]".
        std::string_view name = text;
        // Cuts the index off, so that "bones[0]" is found under the name "bones".
        int slot = AddSlot(name.substr(0, name.find('[')));
        switch (type) {
            case GL_SAMPLER_2D:
            case GL_SAMPLER_2D_SHADOW: {
                // Units are handed out in the order of discovery, from 0. They stay fixed, so the
                // uniform is set just this once.
                int unit = static_cast<int>(_samplers.size());
                _samplers.push_back({slot, unit, type == GL_SAMPLER_2D_SHADOW, nullptr});
                glUniform1i(location, unit);
                break;
            }
            case GL_FLOAT:
            case GL_FLOAT_VEC2:
            case GL_FLOAT_VEC3:
            case GL_FLOAT_VEC4:
            case GL_FLOAT_MAT4:
                // The empty list of last values differs from any real value, so the first Set
                // always reaches OpenGL.
                _uniforms.push_back({slot, location, length, type, {}});
                break;
            default:
                Log::Error("shader " + shader.Name() + ": " + text + " is no float, vector, mat4 or sampler2D");
        }
    }
}

void GlesProgram::FindBlocks() {
    GLint count = 0;
    glGetProgramiv(_program, GL_ACTIVE_UNIFORM_BLOCKS, &count);
    for (GLint i = 0; i < count; ++i) {
        char name[256];
        glGetActiveUniformBlockName(_program, i, sizeof(name), nullptr, name);
        Block& block = _blocks.emplace_back(Block{AddSlot(name), 0, 0});
        glGetActiveUniformBlockiv(_program, i, GL_UNIFORM_BLOCK_DATA_SIZE, &block.size);
        // Block i reads from binding point i, the same number that Use passes to Fill.
        glUniformBlockBinding(_program, i, i);
        glGenBuffers(1, &block.buffer);
    }
}

int GlesProgram::AddSlot(std::string_view name) {
    size_t number = ValueName(name).Number();
    // The table is indexed by the name's number and grows as needed: number 7 in an empty table
    // makes 8 entries, of which the first 7 stay -1.
    if (number >= _slotOfName.size()) _slotOfName.resize(number + 1, -1);
    _slotOfName[number] = static_cast<int>(_slots.size());
    _slots.push_back(nullptr);
    return _slotOfName[number];
}

void GlesProgram::Use(std::span<const ShaderValues* const> layers) {
    // Forgets the pointers of the previous draw call, whose values may no longer exist.
    std::fill(_slots.begin(), _slots.end(), nullptr);
    for (const ShaderValues* layer : layers) {
        if (!layer) continue;
        for (const ShaderValues::Value& value : layer->All()) {
            size_t number = value.name.Number();
            // Names the program does not read are skipped. A later layer replaces the whole value,
            // with its vector, matrices and texture.
            if (number < _slotOfName.size() && _slotOfName[number] >= 0) _slots[_slotOfName[number]] = &value;
        }
    }
    // The glUniform calls in Set act on the program in use.
    _context.UseProgram(_program);
    for (Uniform& uniform : _uniforms) Set(uniform);
    for (size_t i = 0; i < _blocks.size(); ++i) Fill(_blocks[i], static_cast<int>(i));
    for (Sampler& sampler : _samplers) {
        const ShaderValues::Value* value = _slots[sampler.slot];
        sampler.texture = value ? value->texture.get() : nullptr;
    }
}

void GlesProgram::Set(Uniform& uniform) {
    // Stands in for values that are not given, so that a uniform does not keep what an earlier
    // draw call set.
    static const ShaderValues::Value none{"", {}, {}, {Matrix()}};
    const ShaderValues::Value& value = _slots[uniform.slot] ? *_slots[uniform.slot] : none;
    bool isMatrix = uniform.type == GL_FLOAT_MAT4;
    // A value may come without matrices, and the first one is accessed below.
    const std::vector<Matrix>& matrices = value.matrices.empty() ? none.matrices : value.matrices;
    // Never more than the shader declares: an array of 4 that is given 6 matrices takes the first
    // 4.
    int count = isMatrix ? std::min(uniform.count, static_cast<int>(matrices.size())) : 1;
    const float* numbers = isMatrix ? &matrices[0].m[0][0] : &value.vector.x;
    // Vectors are compared with all 4 floats even if the uniform uses fewer; 2 matrices make 32
    // floats.
    std::span<const float> all(numbers, isMatrix ? 16 * count : 4);
    if (std::equal(all.begin(), all.end(), uniform.last.begin(), uniform.last.end())) return;
    uniform.last.assign(all.begin(), all.end());
    switch (uniform.type) {
        case GL_FLOAT:
            glUniform1fv(uniform.location, 1, numbers);
            break;
        case GL_FLOAT_VEC2:
            glUniform2fv(uniform.location, 1, numbers);
            break;
        case GL_FLOAT_VEC3:
            glUniform3fv(uniform.location, 1, numbers);
            break;
        case GL_FLOAT_VEC4:
            glUniform4fv(uniform.location, 1, numbers);
            break;
        case GL_FLOAT_MAT4:
            glUniformMatrix4fv(uniform.location, count, GL_FALSE, numbers);
            break;
    }
}

void GlesProgram::Fill(const Block& block, int binding) {
    // This also binds the buffer to the general uniform target, which the calls below write to.
    glBindBufferBase(GL_UNIFORM_BUFFER, binding, block.buffer);
    const ShaderValues::Value* value = _slots[block.slot];
    // Cut to what the block holds: 6 matrices of 64 bytes are 384 bytes, of which a block of 256
    // takes 4 matrices.
    size_t size = value ? std::min(value->matrices.size() * sizeof(Matrix), static_cast<size_t>(block.size)) : 0;
    // New memory each time: draw calls that are under way go on reading the old one.
    glBufferData(GL_UNIFORM_BUFFER, block.size, nullptr, GL_STREAM_DRAW);
    if (size > 0) glBufferSubData(GL_UNIFORM_BUFFER, 0, static_cast<GLsizeiptr>(size), value->matrices.data());
}

}
