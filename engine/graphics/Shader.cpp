#include "engine/graphics/Shader.h"

#include <map>

namespace engine {
namespace {

std::map<std::string, const Shader*, std::less<>>& Registered() {
    static auto* shaders = new std::map<std::string, const Shader*, std::less<>>;
    return *shaders;
}

}

Shader::Shader(std::string_view name, std::string_view vertexSource, std::string_view pixelSource,
               ShaderValues defaults)
    : _name(name), _vertexSource(vertexSource), _pixelSource(pixelSource), _defaults(std::move(defaults)) {
    Registered().insert_or_assign(_name, this);
}

Shader::~Shader() {
    auto found = Registered().find(_name);
    if (found->second == this) Registered().erase(found);
}

const Shader* Shader::Find(std::string_view name) {
    auto found = Registered().find(name);
    return found == Registered().end() ? nullptr : found->second;
}

}
