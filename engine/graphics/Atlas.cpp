/*
 * Builds an atlas in two steps. Decode turns each line of the text into a named sprite, carrying
 * the latest picture along, and Link then lets every sprite resolve its links. Sprites are
 * replaced only in Link, so one fetched with Find before that may not be the one the atlas ends up
 * with.
 */
#include "engine/graphics/Atlas.h"

#include "engine/base/DataError.h"
#include "engine/base/Log.h"
#include "engine/content/TemplateText.h"
#include "engine/graphics/Sprite.h"

namespace engine {

Asset<Atlas> Atlas::Decode(std::string text, const std::string& address) {
    auto atlas = std::make_shared<Atlas>();
    std::string picture;
    for (const TemplateLine& line : ReadTemplateText(text, address)) {
        const std::string* named = line.FindValue("picture");
        if (line.key.empty() && named) {
            picture = *named;
        } else {
            atlas->_sprites.Set(line.key, Sprite::FromLine(line, address, picture));
        }
    }
    return atlas;
}

void Atlas::Link(AssetLinks& links) {
    for (auto& [name, sprite] : _sprites) {
        // Caught for each sprite, so that one failure does not keep the rest from being linked.
        try {
            sprite->Link(links);
        } catch (const DataError& failure) {
            // Of a picture that is missing the log tells already.
            if (sprite->_texture) Log::Error(failure.what());
            sprite = Sprite::Placeholder();
            // The placeholder takes over the name, under which Find still returns it.
            sprite->name = name;
        }
    }
}

Asset<Sprite> Atlas::Find(std::string_view name) const {
    const Asset<Sprite>* found = _sprites.Find(name);
    return found ? *found : nullptr;
}

}
