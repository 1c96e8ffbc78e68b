#pragma once

#include <map>
#include <memory>

#include "client/Namespace.h"
#include "client/protocol/enums/Ui.h"
#include "engine/base/Routine.h"
#include "engine/graphics/Sprite.h"

namespace vanta {

// Icons that a feature wants to have at hand, by their rows in the table.
class CachedIcons {
public:
    // 0 is no icon.
    void Preload(int iconTableID);
    // From an atlas, where it has the name of its file.
    void Preload(eAtlasTypes atlasType, int iconTableID);
    // What is still on its way is dropped as well.
    void Clear() { _icons = std::make_shared<Icons>(); }

    // None until it has come.
    Asset<Sprite> Get(int iconTableID) const;
    // None is on its way any more, whether it has come or not.
    bool IsLoadedAllIcons() const { return _icons->pending == 0; }
    // For a routine to await.
    Until Wait() const;

private:
    struct Icons {
        std::map<int, Asset<Sprite>> sprites;
        int pending = 0;
    };

    // None if it has been asked for before.
    std::function<void(Asset<Sprite>)> Expect(int iconTableID);

    std::shared_ptr<Icons> _icons = std::make_shared<Icons>();
};

}
