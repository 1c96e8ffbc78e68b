/*
 * Holds one shader value and writes it to a block when it differs from what was last handed on.
 * Callers change `vector` and `texture` directly, and Update compares them with its copies.
 */
#include "client/zone/visual/MaterialPropertyInfo.h"

#include <string>

namespace vanta {
namespace {

Vector4 FirstValueOf(PropertyType type) {
    using enum PropertyType;
    if (type == Color) return {1, 1, 1, 1};
    if (type == TexEnv) return {1, 1, 0, 0};
    return type == Range ? Vector4{0, 0, 0, 1} : Vector4();
}

}

// The copy starts out equal, so a new property hands nothing on until someone changes it.
MaterialPropertyInfo::MaterialPropertyInfo(std::string_view property, PropertyType type)
    : vector(FirstValueOf(type)),
      _property(property),
      _tiling(std::string(property) + "_ST"),
      _type(type),
      _prevVector(vector) {}

bool MaterialPropertyInfo::isChanged() const {
    return vector != _prevVector || texture != _prevTexture;
}

void MaterialPropertyInfo::Update(ShaderValues& block) {
    using enum PropertyType;
    if (!isChanged()) return;
    if (_type == TexEnv) {
        // Until there is a texture, a new tiling waits too, and both are handed on together.
        if (!texture) return;
        block.SetTexture(_property, _prevTexture = texture);
        block.SetVector(_tiling, vector);
    } else if (_type == Float || _type == Range) {
        block.SetFloat(_property, vector.x);
        _prevVector.x = vector.x;
        return;
    } else {
        block.SetVector(_property, vector);
    }
    _prevVector = vector;
}

void MaterialPropertyInfo::Reset() {
    using enum PropertyType;
    if (_type == Range) {
        // Only the value changes: (0.7, 0.2, 0, 1) becomes (0.2, 0.2, 0, 1).
        vector.x = vector.y;
    } else if (_type == Float) {
        vector.x = 0;
    } else {
        vector = FirstValueOf(_type);
        texture = nullptr;
    }
}

}
