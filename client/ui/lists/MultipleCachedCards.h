#pragma once

#include <functional>
#include <map>
#include <set>
#include <vector>

#include "client/ui/lists/BaseCachedCards.h"

namespace vanta {

// A row of cards of several kinds, in the order in which the kinds are given.
class MultipleCachedCards : public DisposableObject {
public:
    using Kinds = std::vector<const ComponentKind*>;

    std::function<void()> OnStarted;
    // By its position in the row.
    std::function<void(int index, UIBase& card)> OnReloaded;
    std::function<void()> OnCompleted;

    explicit MultipleCachedCards(Ref<SceneObject> content) : _content(content) {}
    ~MultipleCachedCards() override { Dispose(); }

    void ClearAllEvents();

    // The kinds whose pools CreateUIPool creates and RemoveUIPool removes.
    template <class T>
    void AddCardType() {
        _cardTypes.insert(&ComponentKind::Of<T>());
    }
    template <class T>
    void RemoveCardType() {
        _cardTypes.erase(&ComponentKind::Of<T>());
    }
    void CreateUIPool();
    void RemoveUIPool();

    using DisposableObject::Dispose;
    void Dispose(bool removeUIPool);

    // Removes all cards; the new ones are added from the next frame on.
    void Reload(Kinds types);

protected:
    void OnDispose() override;

private:
    Routine Run(Kinds types);

    Ref<SceneObject> _content;
    std::set<const ComponentKind*> _cardTypes;
    std::map<const ComponentKind*, BaseCachedCards> _cards;
    Executor _processReload = CoroutineManager::Create();
};

}
