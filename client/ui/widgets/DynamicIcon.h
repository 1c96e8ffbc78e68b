#pragma once

#include "client/Namespace.h"
#include "engine/ui/Image.h"

namespace vanta {

// Shows an icon by its row in the table. An icon that any of them has shown before is there at once.
class DynamicIcon : public Image {
public:
    // It is off until the icon has come. -1 leaves what it shows.
    void SetIcon(int iconId);
    bool IsLoaded() const { return IsEnabled(); }

    // Only SetIcon counts.
    void SetSprite(Asset<Sprite>) override {}

private:
    void Apply(Asset<Sprite> sprite);

    int _iconId = -1;
};

}
