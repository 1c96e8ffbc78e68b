/*
 * Loads icon sprites by id and shares them between instances through one cache. SetIcon records
 * the wanted id, then applies a cached sprite or requests it, and the recorded id later tells
 * whether the answer is still wanted.
 */
#include "client/ui/widgets/DynamicIcon.h"

#include <unordered_map>

#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(DynamicIcon);

namespace {

// None is ever dropped.
class SpriteResourceManager : public PersistentSingleton<SpriteResourceManager> {
public:
    std::unordered_map<int, Asset<Sprite>> sprites;
};

}

void DynamicIcon::SetIcon(int iconId) {
    // The id is stored even if it is -1, so asking for the earlier icon after that is not taken
    // for a repeat.
    if (std::exchange(_iconId, iconId) == iconId || iconId == -1) return;
    if (Asset<Sprite> known = SpriteResourceManager::Instance().sprites[iconId]) return Apply(std::move(known));
    SetEnabled(false);
    UIManager::LoadIconSpriteAsync(iconId, [self = Ref<DynamicIcon>(this), iconId](Asset<Sprite> sprite) {
        // Cached even if this icon is gone or wants another id by now.
        if (SpriteResourceManager* cache = SpriteResourceManager::Existing()) cache->sprites[iconId] = sprite;
        if (self && self->_iconId == iconId) self->Apply(std::move(sprite));
    });
}

void DynamicIcon::ShowIcon(int iconId) {
    Object().SetActive(iconId > 0);
    if (iconId > 0) SetIcon(iconId);
}

void DynamicIcon::Apply(Asset<Sprite> sprite) {
    SetEnabled(sprite != nullptr);
    Image::SetSprite(std::move(sprite));
}

}
