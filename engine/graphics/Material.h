#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/content/Asset.h"
#include "engine/graphics/DrawCall.h"
#include "engine/graphics/ShaderValues.h"

namespace engine {

class Shader;
struct TemplateWord;

// A cut-out surface is alpha-tested. Transparent and glowing ones are drawn after all others.
DECLARE_ENUM(Surface, int32_t, Opaque, Cutout, Transparent, Glowing);

// What a surface looks like: a shader and the values that it reads. All holders of one Asset share the material; Copy
// makes an independent one. Its address is that of a short text file:
//
//     Stone shader=World/Lit _BaseColor=#808080 _BaseMap=Art/Stone.texture
//     Leaves shader=World/Lit surface=Cutout cull=None _BaseMap=Art/Leaves.png _Cutoff=0.5
//
// of which it is the first line.
class Material : public ShaderValues {
public:
    // A shader that is not registered is logged, and nothing is drawn.
    explicit Material(std::string_view shader);

    static Asset<Material> Decode(std::string text, const std::string& address);
    void Link(AssetLinks& links);
    Asset<Material> Copy() const { return std::make_shared<Material>(*this); }

    const std::string& ShaderName() const { return _shaderName; }
    // Null when it is not registered.
    const Shader* GetShader() const { return _shader; }
    DrawState State() const;
    // A draw call with only this material set, for the caller to complete.
    DrawCall Draw(const Mesh& mesh) const;

    std::string name;
    Surface surface = Surface::Opaque;
    Cull cull = Cull::Back;
    // Without it, it is seen through whatever lies before it.
    bool depthTest = true;

private:
    bool ReadValue(const TemplateWord& word);

    std::string _shaderName;
    const Shader* _shader = nullptr;
    std::vector<std::pair<ValueName, std::string>> _textureAddresses;
};

}
