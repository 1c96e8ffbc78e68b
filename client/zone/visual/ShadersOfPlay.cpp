#include "client/zone/visual/ShadersOfPlay.h"

#include <string_view>

#include "engine/graphics/Material.h"
#include "engine/graphics/Shader.h"

namespace vanta {

ShaderPreparation ShadersOfPlay() {
    using Use = ShaderPreparation::Use;
    ShaderPreparation preparation;
    preparation.AddPostEffects();
    for (const Shader* shader : Shader::All()) {
        std::string_view name = shader->Name();
        Material material(name);
        if (name.starts_with("Zone/")) {
            if (name.ends_with("_Hide")) material.SetFloat("_FadesInPlaces", 1);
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
        if (isPlain || name == "Zone/Glow_Flicker" || name == "Zone/SpaceTransition") {
            material.surface = Surface::Transparent;
            preparation.Add(material, Use::Rigid);
        }
        if (name == "World/Particle") {
            for (Surface surface : {Surface::Transparent, Surface::Glowing}) {
                material.surface = surface;
                preparation.Add(material, Use::Rigid);
            }
        }
    }
    return preparation;
}

}
