#pragma once

#include <map>
#include <memory>

#include "client/Namespace.h"
#include "client/protocol/enums/Ui.h"
#include "engine/base/Routine.h"
#include "engine/graphics/Sprite.h"

namespace vanta {

// Icons that a feature preloads and caches, by their ids in the icon table.
class CachedIcons {
public:
    // 0 is no icon.
    void Preload(int iconTableID);
    // From an atlas, where the sprite is named after the icon's file.
    void Preload(eAtlasTypes atlasType, int iconTableID);
    // Pending loads are dropped as well.
    void Clear() { _icons = std::make_shared<Icons>(); }

    // Null until it has loaded.
    Asset<Sprite> Get(int iconTableID) const;
    // No load is pending, though some may have failed.
    bool IsLoadedAllIcons() const { return _icons->pending == 0; }
    // For a routine to await.
    Until Wait() const;

private:
    struct Icons {
        std::map<int, Asset<Sprite>> sprites;
        int pending = 0;
    };

    // Null if it was already requested.
    std::function<void(Asset<Sprite>)> Expect(int iconTableID);

    std::shared_ptr<Icons> _icons = std::make_shared<Icons>();
};

}
