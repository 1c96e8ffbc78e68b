/*
 * Builds a mixed row of cards one at a time, from one BaseCachedCards group per kind. Reload
 * starts the Run routine, which empties the groups, waits a frame and then raises the group of
 * each requested kind by one, waiting for its card before going on. The callbacks report the
 * start, each card and the end.
 */
#include "client/ui/lists/MultipleCachedCards.h"

#include "client/ui/UIManager.h"

namespace vanta {

void MultipleCachedCards::ClearAllEvents() {
    OnStarted = nullptr;
    OnReloaded = nullptr;
    OnCompleted = nullptr;
}

void MultipleCachedCards::CreateUIPool() {
    for (const ComponentKind* type : _cardTypes) UIManager::Instance().CreateUIPool(*type);
}

void MultipleCachedCards::RemoveUIPool() {
    if (!UIManager::Existing()) return;
    for (const ComponentKind* type : _cardTypes) UIManager::Instance().RemoveUIPool(*type);
}

void MultipleCachedCards::Dispose(bool removeUIPool) {
    Dispose();
    if (removeUIPool) RemoveUIPool();
}

void MultipleCachedCards::Reload(Kinds types) {
    if (!IsDisposed()) _processReload->Start(Run(std::move(types)));
}

void MultipleCachedCards::OnDispose() {
    // The routine goes first, as it works on `_cards` across its waits.
    _processReload->Dispose();
    for (auto& [type, cards] : _cards) cards.Dispose();
}

// It calls copies, since a callback may clear or replace itself.
Routine MultipleCachedCards::Run(Kinds types) {
    if (auto callback = OnStarted) callback();
    for (auto& [type, cards] : _cards) cards.Reload(0);
    co_await NextFrame();
    for (int index = 0; index < std::ssize(types) && _content; ++index) {
        // For the kinds A, B, A, group A grows to 1, B to 1 and A to 2. The reference outlasts the
        // wait, since a map does not move its elements.
        BaseCachedCards& cards = _cards.try_emplace(types[index], _content, *types[index]).first->second;
        int had = cards.Count();
        cards.Reload(had + 1);
        if (!cards.IsLoaded()) co_await cards.WaitForReload();
        // The content may have gone during the wait. A card that did not load is left out without
        // ending the row.
        if (!_content || cards.Count() <= had) continue;
        if (auto callback = OnReloaded) callback(index, *cards.BaseCards().back());
    }
    if (auto callback = OnCompleted; callback && _content) callback();
}

}
