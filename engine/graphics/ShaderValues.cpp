/*
 * Gives each uniform name a small number and stores values in a list keyed by it. Interning is
 * shared by the whole process and guarded by a mutex; the value lists have no lock. Setters go
 * through Place, which keeps one entry for a name, and getters go through Find, falling back to
 * zeros or null.
 */
#include "engine/graphics/ShaderValues.h"

#include <deque>
#include <mutex>
#include <unordered_map>

namespace engine {
namespace {

struct Names {
    std::mutex mutex;
    // They never move.
    std::deque<std::string> texts;
    // The keys are views into texts, which is why those strings must stay where they are.
    std::unordered_map<std::string_view, uint32_t> numbers;
};

Names& KnownNames() {
    // Never destroyed, so names can be made and read by static objects at start and exit.
    static auto* names = new Names;
    return *names;
}

}

ValueName::ValueName(std::string_view name) {
    Names& names = KnownNames();
    std::lock_guard lock(names.mutex);
    auto found = names.numbers.find(name);
    if (found == names.numbers.end()) {
        const std::string& text = names.texts.emplace_back(name);
        // The number is the position in texts: the first name gets 0, the second 1.
        found = names.numbers.emplace(text, static_cast<uint32_t>(names.texts.size() - 1)).first;
    }
    _number = found->second;
}

const std::string& ValueName::Text() const {
    Names& names = KnownNames();
    std::lock_guard lock(names.mutex);
    // The reference outlives the lock, which is fine as a stored text is neither changed nor
    // removed.
    return names.texts[_number];
}

void ShaderValues::SetVector(ValueName name, Vector4 value) {
    // An entry has room for a vector, a texture and matrices at once; setting one leaves the
    // others as they were.
    Place(name).vector = value;
}

void ShaderValues::SetTexture(ValueName name, std::shared_ptr<Texture> texture) {
    Place(name).texture = std::move(texture);
}

void ShaderValues::SetMatrices(ValueName name, std::span<const Matrix> matrices) {
    Place(name).matrices.assign(matrices.begin(), matrices.end());
}

Vector4 ShaderValues::GetVector(ValueName name) const {
    const Value* value = Find(name);
    return value ? value->vector : Vector4();
}

Color ShaderValues::GetColor(ValueName name) const {
    Vector4 value = GetVector(name);
    return {value.x, value.y, value.z, value.w};
}

std::shared_ptr<Texture> ShaderValues::GetTexture(ValueName name) const {
    const Value* value = Find(name);
    return value ? value->texture : nullptr;
}

void ShaderValues::Add(const ShaderValues& others) {
    // Replaces the whole entry, so a texture set here is lost if the other entry of that name has
    // just a vector.
    for (const Value& value : others._values) Place(value.name) = value;
}

const ShaderValues::Value* ShaderValues::Find(ValueName name) const {
    for (const Value& value : _values) {
        if (value.name == name) return &value;
    }
    return nullptr;
}

// The reference holds only until the next new name, which may move the list.
ShaderValues::Value& ShaderValues::Place(ValueName name) {
    if (const Value* value = Find(name)) return const_cast<Value&>(*value);
    return _values.emplace_back(Value{name, {}, {}, {}});
}

}
