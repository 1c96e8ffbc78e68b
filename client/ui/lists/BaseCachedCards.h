#pragma once

#include <vector>

#include "client/core/CoroutineManager.h"
#include "client/ui/UIBase.h"

namespace vanta {

// A short row of cards of one kind below one element, all of them there at once. They come from UIManager's pool and go
// back to it, at the latest when this goes. See CachedCards.
class BaseCachedCards : public DisposableObject {
public:
    // With `createUIPool` the template is asked for now, else when the first card is.
    BaseCachedCards(Ref<SceneObject> content, const ComponentKind& cardType, bool createUIPool = false);
    ~BaseCachedCards() override { Dispose(); }

    using DisposableObject::Dispose;
    void Dispose(bool removeUIPool);

    // Brings it to so many cards and has all of them filled, in place of a reload that is under way. That happens
    // inside the call unless cards go, or their template has yet to come. Without a template it completes with none.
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
    // Counts the reloads, so that one whose callback begins another one knows that it is over.
    int _runs = 0;
    bool _isLoaded = false;
};

}
