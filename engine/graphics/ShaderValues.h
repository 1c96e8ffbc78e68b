#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Maths.h"

namespace engine {

class Texture;

// The name of a shader uniform, such as "_BaseColor". Constructing one interns it; comparing two is cheap, so cache
// those that are used in every frame.
class ValueName {
public:
    ValueName(std::string_view name);
    ValueName(const char* name) : ValueName(std::string_view(name)) {}
    ValueName(const std::string& name) : ValueName(std::string_view(name)) {}

    const std::string& Text() const;
    uint32_t Number() const { return _number; }
    bool operator==(const ValueName&) const = default;

private:
    uint32_t _number;
};

// Shader uniforms, by name. A material has them, a renderer may override some, and others are global. A name that is
// not there reads as zeros, or as no texture.
class ShaderValues {
public:
    void SetFloat(ValueName name, float value) { SetVector(name, {value, 0, 0, 0}); }
    void SetVector(ValueName name, Vector4 value);
    void SetColor(ValueName name, Color color) { SetVector(name, {color.r, color.g, color.b, color.a}); }
    void SetTexture(ValueName name, std::shared_ptr<Texture> texture);
    void SetMatrix(ValueName name, const Matrix& matrix) { SetMatrices(name, {&matrix, 1}); }
    // For `uniform NAME { mat4 ...[]; }` in the shader.
    void SetMatrices(ValueName name, std::span<const Matrix> matrices);

    float GetFloat(ValueName name) const { return GetVector(name).x; }
    Vector4 GetVector(ValueName name) const;
    Color GetColor(ValueName name) const;
    std::shared_ptr<Texture> GetTexture(ValueName name) const;
    bool Has(ValueName name) const { return Find(name); }

    // Copies all values from `others`.
    void Add(const ShaderValues& others);
    void Clear() { _values.clear(); }
    bool Empty() const { return _values.empty(); }

    struct Value {
        ValueName name;
        Vector4 vector;
        std::shared_ptr<Texture> texture;
        std::vector<Matrix> matrices;
    };
    const std::vector<Value>& All() const { return _values; }

private:
    const Value* Find(ValueName name) const;
    Value& Place(ValueName name);

    std::vector<Value> _values;
};

}
