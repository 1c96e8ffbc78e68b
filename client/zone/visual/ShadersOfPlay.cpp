#include "client/zone/visual/ShadersOfPlay.h"

#include <string_view>

#include "engine/graphics/Material.h"
#include "engine/graphics/Picture.h"
#include "engine/graphics/Shader.h"
#include "engine/graphics/Texture.h"

namespace vanta {
namespace {

// Drivers may compile a shader anew for a texture with mipmaps, or one whose sides are no powers of two.
std::shared_ptr<Texture> TextureOf(int side, TextureFilter filter = TextureFilter::Smooth) {
    auto texture = std::make_shared<Texture>(Picture(side, side));
    texture->filter = filter;
    return texture;
}

}

ShaderPreparation ShadersOfPlay() {
    using Use = ShaderPreparation::Use;
    ShaderPreparation preparation;
    preparation.AddPostEffects();
    preparation.AddTexts();
    for (const Shader* shader : Shader::All()) {
        std::string_view name = shader->Name();
        Material material(name);
        if (name == "Interface/Minimap") material.SetTexture("_MainTex", TextureOf(4, TextureFilter::Mipmaps));
        if (name == "Zone/SpaceTransition") material.SetTexture("_renderTex", TextureOf(3));
        if (name.starts_with("Interface/")) preparation.Add(material, Use::Interface);
        if (name.starts_with("Zone/")) {
            if (name.ends_with("_Hide")) material.SetFloat("_FadesInPlaces", 1);
            // Only the ground's have sides that are powers of two.
            if (!name.starts_with("Zone/TileBase")) material.SetTexture("_LightMap", TextureOf(3));
            preparation.Add(material, Use::Rigid);
            preparation.Add(material, Use::LightMapped);
        }
        // Bodies, and what they hold.
        bool isPlain = name == "World/Lit" || name == "World/Unlit";
        if (isPlain || name.starts_with("Character/")) {
            bool isHalfClear = name == "Character/Transparent" || name == "Character/Ice";
            if (isHalfClear) material.surface = Surface::Transparent;
            preparation.Add(material, Use::Rigid);
            preparation.Add(material, Use::Skinned);
        }
        // Water, the glow of lamps, and the way into the zone.
        if (isPlain || name.starts_with("Zone/Glow_Flicker") || name == "Zone/SpaceTransition") {
            material.surface = Surface::Transparent;
            preparation.Add(material, Use::Rigid);
        }
    }
    // Large pictures of the interface are drawn alone.
    Material picture("Interface/Standard");
    picture.SetTexture("_MainTex", TextureOf(3));
    preparation.Add(picture, Use::Interface);
    // Soft dots, and pictures.
    Material particles("World/Particle");
    particles.surface = Surface::Transparent;
    preparation.Add(particles, Use::Particles);
    particles.SetTexture("_BaseMap", TextureOf(4));
    preparation.Add(particles, Use::Particles);
    return preparation;
}

}
