/*
 * Keeps a registry of shaders by name and builds variants of a shader on request. A public
 * construction registers the shader and destruction removes it, so a pointer from Find is good
 * only while its owner lives. Variants belong to their origin, are built at the first request and
 * stay out of the registry.
 */
#include "engine/graphics/Shader.h"

#include <algorithm>
#include <map>

namespace engine {
namespace {

std::map<std::string, const Shader*, std::less<>>& Registered() {
    // Created at first use and never destroyed, so shaders that are static objects can register
    // and unregister in any order at start and exit.
    static auto* shaders = new std::map<std::string, const Shader*, std::less<>>;
    return *shaders;
}

}

Shader::Shader(std::string_view name, std::string_view vertexSource, std::string_view pixelSource,
               ShaderValues defaults)
    : _name(name), _vertexSource(vertexSource), _pixelSource(pixelSource), _defaults(std::move(defaults)) {
    // A later shader of the same name takes the place of the earlier one.
    Registered().insert_or_assign(_name, this);
}

// With the word FOG, World/Flat becomes World/Flat/FOG, and both sources start by defining FOG.
Shader::Shader(const Shader& origin, std::string_view word)
    : _name(origin._name + "/" + std::string(word)),
      _vertexSource("#define " + std::string(word) + "\n" + origin._vertexSource),
      _pixelSource("#define " + std::string(word) + "\n" + origin._pixelSource),
      _defaults(origin._defaults) {}

Shader::~Shader() {
    auto found = Registered().find(_name);
    // A shader that was replaced, or a variant, must not remove another one's entry.
    if (found != Registered().end() && found->second == this) Registered().erase(found);
}

const Shader* Shader::Find(std::string_view name) {
    auto found = Registered().find(name);
    return found == Registered().end() ? nullptr : found->second;
}

std::vector<const Shader*> Shader::All() {
    std::vector<const Shader*> all;
    for (const auto& [name, shader] : Registered()) all.push_back(shader);
    return all;
}

const Shader& Shader::With(std::string_view word) const {
    auto found =
        std::find_if(_variants.begin(), _variants.end(), [&](const Variant& made) { return made.word == word; });
    if (found == _variants.end()) {
        bool isRead = _vertexSource.find(word) != std::string::npos || _pixelSource.find(word) != std::string::npos;
        // Stored even when neither source contains the word: the null pointer records that answer
        // and saves the next search. Variants sit behind pointers, so references handed out stay
        // valid when the list grows.
        found = _variants.insert(found, {std::string(word), nullptr});
        if (isRead) found->shader.reset(new Shader(*this, word));
    }
    return found->shader ? *found->shader : *this;
}

}
