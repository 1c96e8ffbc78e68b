#pragma once

#include "client/Namespace.h"
#include "engine/ui/Image.h"

namespace vanta {

// Shows an icon by its id in the icon table. An icon that any instance has shown before is cached and appears
// immediately.
class DynamicIcon : public Image {
public:
    // The image is disabled until the icon has loaded. -1 keeps the current icon.
    void SetIcon(int iconId);
    // The same, but without an icon, which is 0, its element is inactive.
    void ShowIcon(int iconId);
    bool IsLoaded() const { return IsEnabled(); }

    // Ignored: use SetIcon.
    void SetSprite(Asset<Sprite>) override {}

private:
    void Apply(Asset<Sprite> sprite);

    int _iconId = -1;
};

}
