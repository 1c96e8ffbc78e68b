/*
 * Keeps spare copies of windows for reuse, and loads the sprites, icons and fonts that windows
 * show. A pool holds the loading of its template and a list of resting cards: CreateUIPool starts
 * the loading, PopPoolObjectAsync waits for it and places a card, and PushPoolObject takes one
 * back. FindReadyPool decides for the others whether a pool can be used. On the sprite side an
 * icon id leads to a sprite in an atlas or to a file, and AwaitSprite keeps the image hidden until
 * its latest request is answered.
 */
#include <algorithm>

#include "client/core/text/L10NTextManager.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/presentation/LoaderIconData.h"
#include "client/ui/UIManager.h"
#include "engine/base/Strings.h"
#include "engine/content/Content.h"
#include "engine/content/Template.h"
#include "engine/graphics/Atlas.h"
#include "engine/graphics/Sprite.h"
#include "engine/text/Font.h"
#include "engine/ui/Layout.h"

namespace vanta {

namespace {

// In the order of eAtlasTypes.
constexpr std::string_view Atlases[] = {"common", "hud",   "lobby",   "pet",  "party",
                                        "guild",  "skill", "enchant", "shop", "petCollection"};

// An empty path takes `nodeDataPath` as it is, without the prefix. When the sprite fails to load,
// the callback gets `UI/debug_noresource` in its place.
void LoadIconFile(std::string_view path, UIManager::OnSprite onLoad) {
    std::string address =
        path.empty() ? std::string(LoaderIconData::nodeDataPath) : Format("{0}{1}", LoaderIconData::prefix, path);
    Content::Instance().Load<Sprite>(address).Then([onLoad = std::move(onLoad)](Asset<Sprite> sprite) {
        if (onLoad) onLoad(sprite ? sprite : Content::Instance().LoadNow<Sprite>("UI/debug_noresource"));
    });
}

}

Loading<Asset<Template>> UIManager::LoadUI(const std::string& address, std::function<void(Asset<Template>)> onLoad) {
    Loading<Asset<Template>> loading = Content::Instance().Load<Template>(address);
    if (onLoad) loading.Then(std::move(onLoad));
    return loading;
}

Loading<> UIManager::CreateUIPool(const ComponentKind& uiType, std::string_view path, Action onCreated) {
    // The key is the address of the kind, so a kind must stay where it is. A fresh entry holds an
    // empty loading, which has to pass for a failed one below or the first load would not start.
    // Later calls share the loading, and their path is ignored unless it failed.
    Loading<Asset<Template>>& source = _pools[&uiType].source;
    // One that has failed is tried again.
    if (source.Done() && !source.Succeeded()) {
        source = Content::Instance().Load<Template>(path.empty() ? uiType.Address() : path);
    }
    if (onCreated) {
        // By now the load may have failed or the pool may have been removed, so it is looked up
        // afresh.
        source.Then(Guarded([this, &uiType, onCreated = std::move(onCreated)] {
            if (FindReadyPool(uiType)) onCreated();
        }));
    }
    return source;
}

void UIManager::RemoveUIPool(const ComponentKind& uiType) {
    // The pool leaves the map before its cards are destroyed, so code that runs as they go no
    // longer finds it. Cards in use are not in the list and live on; PushPoolObject destroys them
    // later unless a new pool is ready.
    auto removed = _pools.extract(&uiType);
    if (!removed) return;
    for (const Ref<UIBase>& card : removed.mapped().cards) {
        if (card) card->Object().Destroy();
    }
}

// With a ready pool `onLoad` runs before this returns; otherwise the call repeats itself once the
// template has loaded.
void UIManager::PopPoolObjectAsync(const ComponentKind& uiType, CardPlace place, OnLoad<UIBase> onLoad) {
    if (!FindReadyPool(uiType)) {
        // A Ref reads as empty once its object is gone. `hadParent` tells a parent that has
        // vanished during the loading, where no card is popped, from one that was not given, where
        // the root of the pools serves.
        CreateUIPool(uiType, place.path, [this, &uiType, place, hadParent = static_cast<bool>(place.parent), onLoad] {
            if (place.parent || !hadParent) PopPoolObjectAsync(uiType, place, onLoad);
        });
        return;
    }
    Ref<SceneObject> parent = place.parent ? place.parent : _poolItemsRoot;
    Ref<UIBase> card = PopPoolObject(uiType, parent);
    if (parent) card->Object().SetParent(parent, Placing::KeepLocal);
    // Set after the parent, since a local position is measured from it.
    card->Object().SetLocalPosition(place.localPosition);
    card->Object().SetRotation(place.rotation);
    // The layout may have placed it already, when its Init read a size.
    if (Layout* layout = Layout::Existing()) layout->ContentChanged(card->RectTransform());
    // OnPop finds the card in its place, and the caller fills it after that.
    if (auto* poolable = dynamic_cast<PoolableUI*>(card.Get())) poolable->OnPop();
    if (onLoad) onLoad(*card);
}

// Takes the card that was pushed last, and makes a new one when no live card is left. `parent`
// serves a new card alone: a reused one still hangs where it rested, and the caller has to move
// it.
Ref<UIBase> UIManager::PopPoolObject(const ComponentKind& uiType, Ref<SceneObject> parent) {
    Pool* pool = FindReadyPool(uiType);
    if (!pool) return {};
    while (!pool->cards.empty()) {
        Ref<UIBase> card = pool->cards.back();
        pool->cards.pop_back();
        // One that rests in its place goes with its parent.
        if (!card) continue;
        card->_isInPool = false;
        return card;
    }
    return Instantiate(uiType, *pool->source.Result(), parent);
}

void UIManager::PushPoolObject(Ref<UIBase> obj, const ComponentKind& uiType) {
    // The exchange sets the mark and tells whether it was there already. A card pushed twice is
    // thus listed once; otherwise two pops would hand out the same card.
    if (!obj || std::exchange(obj->_isInPool, true)) return;
    if (!FindReadyPool(uiType)) return obj->Object().Destroy();
    // Away moves to the root without being switched off, OffInPlace is switched off but stays
    // under its parent, and another value does both.
    UIBase::PoolRest rest = obj->RestInPool();
    if (rest != UIBase::PoolRest::Away) obj->Object().SetActive(false);
    if (rest != UIBase::PoolRest::OffInPlace) obj->Object().SetParent(_poolItemsRoot, Placing::KeepLocal);
    if (auto* poolable = dynamic_cast<PoolableUI*>(obj.Get())) poolable->OnPush();
    _pools[&uiType].cards.push_back(obj);
}

std::string UIManager::DebugShowPoolCount() const {
    std::vector<std::string> lines;
    for (const auto& [uiType, pool] : _pools) {
        auto left = std::ranges::count_if(pool.cards, [](const Ref<UIBase>& card) { return static_cast<bool>(card); });
        lines.push_back(Format("UI - {0}, left count - {1}", uiType->Name(), left));
    }
    std::ranges::sort(lines);
    return Join(lines, "\n");
}

std::string UIManager::GetAtlasAddress(eAtlasTypes atlas) {
    auto index = static_cast<size_t>(atlas);
    // Index 2 gives `Art/UIAtlas/atlas_lobby.spriteatlas`; index 10 is past the end, so it is
    // reported and the common atlas is taken.
    if (index >= std::size(Atlases)) {
        ShowSystemMessage(Format("처리되지 않은 아틀라스 타입. atlas - {0}", atlas));
        index = 0;
    }
    return Format("Art/UIAtlas/atlas_{0}.spriteatlas", Atlases[index]);
}

void UIManager::LoadSpriteFromAtlas(eAtlasTypes atlasType, std::string spriteName, OnSprite onLoadSprite) {
    auto take = Guarded([this, atlasType, spriteName = std::move(spriteName),
                         onLoadSprite = std::move(onLoadSprite)](Asset<Atlas> atlas) {
        Asset<Sprite> sprite = atlas ? atlas->Find(spriteName) : nullptr;
        if (!atlas) {
            ShowSystemMessage(Format("없는 아틀라스 생성 요청. atlasType - {0}, atlasAddress - {1}", atlasType,
                                     GetAtlasAddress(atlasType)));
        } else if (!sprite) {
            ShowSystemMessage(
                Format("아틀라스 - {0}, 안에 없는 Sprite 생성 요청 - {1}", GetAtlasAddress(atlasType), spriteName));
        }
        if (onLoadSprite) onLoadSprite(sprite);
    });
    // Once the common atlas has loaded, the callback runs before this returns.
    if (atlasType == eAtlasTypes::Common && _commonAtlas.Succeeded()) return take(_commonAtlas.Result());
    Content::Instance().Load<Atlas>(GetAtlasAddress(atlasType)).Then(take);
}

void UIManager::LoadSpriteAsync(std::string_view address, Ref<Image> image) {
    Content::Instance().Load<Sprite>(address).Then(AwaitSprite(image, nullptr));
}

void UIManager::LoadIconSpriteAsync(int iconId, Ref<Image> icon, Action onLoad) {
    // Comes before the loading starts, so the image is off and its request is numbered when the
    // answer arrives.
    OnSprite show = AwaitSprite(icon, std::move(onLoad));
    if (!DataManager::Get<LoaderIconData>().GetIconData(iconId)) return LoadIconFile({}, show);
    LoadIconSpriteAsync(iconId, show);
}

void UIManager::LoadIconSpriteAsync(int iconId, OnSprite onLoad) {
    Row<IconData> row = DataManager::Get<LoaderIconData>().GetIconData(iconId);
    if (!row || row->AtlasType == eAtlasType::None) {
        return LoadIconFile(DataManager::Get<LoaderIconData>().GetIconPath(iconId), std::move(onLoad));
    }
    // The row's eAtlasType is turned into eAtlasTypes here: whatever is neither None nor Common is
    // looked for in the HUD atlas.
    Instance().LoadSpriteFromAtlas(row->AtlasType == eAtlasType::Common ? eAtlasTypes::Common : eAtlasTypes::Hud,
                                   row->PrefabData, std::move(onLoad));
}

void UIManager::ChangeFont(SceneObject& obj) {
    L10NTextManager* texts = L10NTextManager::Existing();
    if (!texts || !texts->CurFont()) return;
    // Two fonts count as one family when the first two characters of their names agree. With
    // `AbOne` current, a label in `AbTwo` keeps its font, while one in `CdOne` or without a font
    // is changed.
    std::string family = texts->CurFont()->Name().substr(0, 2);
    for (const Ref<Label>& text : obj.FindAll<Label>(Search::WithInactive)) {
        if (!text->GetFont() || !text->GetFont()->Name().starts_with(family)) text->SetFont(texts->CurFont());
    }
}

UIManager::Pool* UIManager::FindReadyPool(const ComponentKind& uiType) {
    auto pool = _pools.find(&uiType);
    return pool != _pools.end() && pool->second.source.Succeeded() ? &pool->second : nullptr;
}

// Numbers the requests so that a late answer cannot overwrite a newer one. If an image asks for
// one icon as request 7 and for another as request 8, the answer to 7 finds 8 noted and leaves the
// image alone. `onLoad` is still called for both.
UIManager::OnSprite UIManager::AwaitSprite(Ref<Image> image, Action onLoad) {
    int request = ++_spriteRequests;
    if (image) {
        image->SetEnabled(false);
        // An answer for an image that is gone does not erase its entry, so such entries are
        // cleared out here.
        std::erase_if(_awaitedSprites, [](const auto& awaited) { return !awaited.first; });
        _awaitedSprites[image] = request;
    }
    return Guarded([this, request, image, onLoad = std::move(onLoad)](Asset<Sprite> sprite) {
        auto awaited = _awaitedSprites.find(image);
        if (image && awaited != _awaitedSprites.end() && awaited->second == request) {
            _awaitedSprites.erase(awaited);
            image->SetEnabled(sprite != nullptr);
            image->SetSprite(std::move(sprite));
        }
        if (onLoad) onLoad();
    });
}

}
