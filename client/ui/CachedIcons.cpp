/*
 * Loads icons ahead of use and hands them out by table id. Preload reserves an entry through
 * Expect and starts the load, Wait ends when no load is pending, and Get then finds the sprite.
 */
#include "client/ui/CachedIcons.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/presentation/LoaderIconData.h"
#include "client/ui/UIManager.h"
#include "engine/base/Files.h"

namespace vanta {

void CachedIcons::Preload(int iconTableID) {
    if (auto store = Expect(iconTableID)) UIManager::LoadIconSpriteAsync(iconTableID, store);
}

void CachedIcons::Preload(eAtlasTypes atlasType, int iconTableID) {
    auto store = Expect(iconTableID);
    if (!store) return;
    std::string path = DataManager::Get<LoaderIconData>().GetIconPath(iconTableID);
    UIManager::Instance().LoadSpriteFromAtlas(atlasType, std::string(AssetName(path)), store);
}

Asset<Sprite> CachedIcons::Get(int iconTableID) const {
    auto found = _icons->sprites.find(iconTableID);
    // Null for an id that was not preloaded and also for one whose load has not ended.
    return found == _icons->sprites.end() ? nullptr : found->second;
}

Until CachedIcons::Wait() const {
    return Until([icons = std::weak_ptr(_icons)] { return icons.expired() || icons.lock()->pending == 0; });
}

std::function<void(Asset<Sprite>)> CachedIcons::Expect(int iconTableID) {
    // The empty entry is made before the load starts, so a second Preload of the same id gets no
    // callback and loads nothing.
    if (iconTableID == 0 || !_icons->sprites.emplace(iconTableID, nullptr).second) return nullptr;
    ++_icons->pending;
    // Holds the icons weakly, so a load that ends after they are gone does nothing.
    return [weak = std::weak_ptr(_icons), iconTableID](Asset<Sprite> sprite) {
        std::shared_ptr<Icons> icons = weak.lock();
        if (!icons) return;
        icons->sprites[iconTableID] = std::move(sprite);
        --icons->pending;
    };
}

}
