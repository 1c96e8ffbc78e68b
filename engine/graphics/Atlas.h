#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/content/Asset.h"

namespace engine {

class Sprite;

// Many sprites in one texture, so that they can be batched. A line without a name gives the image for the sprites below
// it:
//
//     - picture=Art/UIAtlas/common.png
//     Gold area=0,0,64,64
//     Panel area=64,0,32,32 border=12,12,12,12
//
// A sprite that fails to load becomes the placeholder.
class Atlas {
public:
    static Asset<Atlas> Decode(std::string text, const std::string& address);
    void Link(AssetLinks& links);

    // Null when it has no such sprite.
    Asset<Sprite> Find(std::string_view name) const;
    const OrderedMap<std::string, Asset<Sprite>>& Sprites() const { return _sprites; }

private:
    OrderedMap<std::string, Asset<Sprite>> _sprites;
};

}
