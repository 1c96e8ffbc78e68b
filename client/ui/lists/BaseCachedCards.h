#pragma once

#include <vector>

#include "client/core/CoroutineManager.h"
#include "client/ui/UIBase.h"

namespace vanta {

// A short, non-virtualised row of cards of one kind under one element. They come from UIManager's pool and return to
// it, at the latest when this is destroyed. See CachedCards.
class BaseCachedCards : public DisposableObject {
public:
    // With `createUIPool` the template is requested now, else with the first card.
    BaseCachedCards(Ref<SceneObject> content, const ComponentKind& cardType, bool createUIPool = false);
    ~BaseCachedCards() override { Dispose(); }

    using DisposableObject::Dispose;
    void Dispose(bool removeUIPool);

    // Resizes to `count` cards and has all of them filled, replacing a pending reload. Synchronous unless cards are
    // removed or their template is still loading. Without a template it completes with no cards.
    void Reload(int count);
    // For a routine to await.
    While WaitForReload() const { return _processReload->WaitForFinish(); }

    bool IsLoaded() const { return _isLoaded; }
    int Count() const { return static_cast<int>(_cards.size()); }
    const std::vector<Ref<UIBase>>& BaseCards() const { return _cards; }
    const Ref<SceneObject>& Content() const { return _content; }

protected:
    virtual void OnStart() {}
    virtual void OnRemove(int /*index*/, UIBase& /*card*/) {}
    virtual void OnReload(int /*index*/, UIBase& /*card*/) {}
    virtual void OnComplete() {}
    void OnDispose() override;

private:
    Routine Run(int count, int run);
    void RemoveLast();

    Ref<SceneObject> _content;
    const ComponentKind& _cardType;
    std::vector<Ref<UIBase>> _cards;
    Executor _processReload = CoroutineManager::Create();
    // Counts the reloads, so that a reload stops if its callback starts another one.
    int _runs = 0;
    bool _isLoaded = false;
};

}
