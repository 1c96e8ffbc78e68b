#pragma once

#include <memory>
#include <string_view>

#include "client/Namespace.h"
#include "client/protocol/enums/Model.h"
#include "engine/graphics/ShaderValues.h"

namespace vanta {

// A value of a shader that is handed on only when it has changed.
class MaterialPropertyInfo {
public:
    MaterialPropertyInfo(std::string_view property, PropertyType type);

    // A colour is all four components; a range has value, default, minimum and maximum; a texture tiling and offset.
    Vector4 vector;
    std::shared_ptr<Texture> texture;

    bool isChanged() const;
    void Update(ShaderValues& block);
    // A colour becomes white, and a range takes its default.
    void Reset();

private:
    ValueName _property;
    // Of a texture.
    ValueName _tiling;
    PropertyType _type;
    Vector4 _prevVector;
    std::shared_ptr<Texture> _prevTexture;
};

}
