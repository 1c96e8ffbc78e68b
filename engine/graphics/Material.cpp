/*
 * Turns one line of text into a drawable material and derives the fixed draw state from its
 * settings. Decode takes the shader from the first line and stores each remaining word as a
 * setting or shader value, while texture addresses are only noted. Link later swaps those
 * addresses for textures, so a decoded material has none of them before that. Draw can be called
 * at any time and reads the settings as they are then.
 */
#include "engine/graphics/Material.h"

#include "engine/base/DataError.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/content/TemplateText.h"
#include "engine/graphics/Shader.h"
#include "engine/graphics/Texture.h"
#include "engine/object/FieldValue.h"

namespace engine {
namespace {

// A material that has it is solid, but its shader makes it half clear in places.
const ValueName FadesInPlaces = "_FadesInPlaces";

}

Material::Material(std::string_view shader) : _shaderName(shader), _shader(Shader::Find(shader)) {
    if (!_shader) Log::Error("no shader " + _shaderName);
}

Asset<Material> Material::Decode(std::string text, const std::string& address) {
    std::vector<TemplateLine> lines = ReadTemplateText(text, address);
    if (lines.empty()) throw DataError("it is empty");
    const TemplateLine& line = lines.front();
    const std::string* shader = line.FindValue("shader");
    if (!shader) throw DataError("it names no shader");
    auto material = std::make_shared<Material>(*shader);
    // Words after the name are independent: one that cannot be read is reported and the rest still
    // apply. Only the missing text or shader ends the decoding with an exception.
    material->name = line.key.empty() ? AssetName(address) : line.key;
    for (const TemplateWord& word : line.words) {
        if (word.name == "shader") continue;
        bool read = word.name == "surface" ? ReadFieldValue(word.value, material->surface)
                    : word.name == "cull"  ? ReadFieldValue(word.value, material->cull)
                                           : material->ReadValue(word);
        if (!read) ReportTemplate(address, line.number, word);
    }
    return material;
}

// A number, four of them, a colour, or else the address of a texture.
bool Material::ReadValue(const TemplateWord& word) {
    // The first reader that accepts the text decides the type, and whatever none accepts counts as
    // an address. So _Cutoff=0.5 is stored as the vector (0.5, 0, 0, 0), while Art/Stone.texture
    // waits for Link.
    if (!word.isValue) return false;
    float number = 0;
    Vector4 vector;
    Color color;
    if (ReadFieldValue(word.value, number)) {
        SetFloat(word.name, number);
    } else if (ReadFieldValue(word.value, vector)) {
        SetVector(word.name, vector);
    } else if (ReadFieldValue(word.value, color)) {
        SetColor(word.name, color);
    } else {
        _textureAddresses.emplace_back(word.name, word.value);
    }
    return true;
}

void Material::Link(AssetLinks& links) {
    for (auto& [name, address] : _textureAddresses) SetTexture(name, links.Get<Texture>(address));
    // The addresses stay while something is still loading, so that a further call can set the
    // textures. Once they are cleared, another call no longer overwrites textures set since.
    if (!links.Waiting()) _textureAddresses.clear();
}

DrawState Material::State() const {
    // Relies on the order of Surface: Transparent and Glowing come last. Those two write no depth.
    // A solid material with _FadesInPlaces is blended but still writes depth; the presence of the
    // name counts, so even a value of 0 turns blending on.
    bool seeThrough = surface >= Surface::Transparent;
    Blend blend = surface == Surface::Glowing        ? Blend::Add
                  : seeThrough || Has(FadesInPlaces) ? Blend::Alpha
                                                     : Blend::None;
    return {.blend = blend, .depthTest = depthTest, .depthWrite = !seeThrough, .cull = cull};
}

DrawCall Material::Draw(const Mesh& mesh) const {
    return {.mesh = &mesh, .shader = _shader, .state = State(), .values = {this}};
}

}
