/*
 * Brings a row of pooled cards to a wanted count and has them filled through virtual callbacks.
 * Run removes cards from the end or takes new ones from the pool, then calls OnReload for each and
 * OnComplete last. A callback may start another reload or dispose of the row, so goesOn compares
 * the run's number with _runs between the steps.
 */
#include "client/ui/lists/BaseCachedCards.h"

#include "client/ui/UIManager.h"

namespace vanta {

BaseCachedCards::BaseCachedCards(Ref<SceneObject> content, const ComponentKind& cardType, bool createUIPool)
    : _content(content), _cardType(cardType) {
    if (createUIPool) UIManager::Instance().CreateUIPool(cardType);
}

void BaseCachedCards::Dispose(bool removeUIPool) {
    Dispose();
    if (UIManager* manager = UIManager::Existing(); manager && removeUIPool) manager->RemoveUIPool(_cardType);
}

void BaseCachedCards::Reload(int count) {
    if (!IsDisposed()) _processReload->Start(Run(std::max(0, count), ++_runs));
}

void BaseCachedCards::OnDispose() {
    // Makes a run that is disposed of by its own callback stop at its next check.
    ++_runs;
    _processReload->Dispose();
    while (!_cards.empty()) RemoveLast();
}

Routine BaseCachedCards::Run(int count, int run) {
    auto goesOn = [this, run] { return run == _runs && _content; };
    _isLoaded = false;
    OnStart();
    // Cards destroyed elsewhere are dropped first, so that Count and the indices fit the living
    // ones.
    std::erase(_cards, nullptr);
    if (Count() > count) {
        while (goesOn() && Count() > count) {
            OnRemove(Count() - 1, *_cards.back());
            // Checked again, since OnRemove may have emptied the row.
            if (goesOn()) RemoveLast();
        }
        co_await NextFrame();
    } else if (Count() < count) {
        Loading<> pool = UIManager::Instance().CreateUIPool(_cardType);
        if (!pool.Done()) co_await pool;
        for (int i = Count(); i < count && goesOn() && UIManager::Instance().IsPoolReady(_cardType); ++i) {
            UIManager::Instance().PopPoolObjectAsync(_cardType, {.parent = _content}, [this](UIBase& card) {
                card.Object().SetLocalScale({1, 1, 1});
                _cards.push_back(&card);
            });
        }
    }
    for (int i = 0; goesOn() && i < Count(); ++i) OnReload(i, *_cards[i]);
    if (!goesOn()) co_return;
    _isLoaded = true;
    OnComplete();
}

void BaseCachedCards::RemoveLast() {
    Ref<UIBase> card = _cards.back();
    _cards.pop_back();
    if (UIManager* manager = UIManager::Existing()) manager->PushPoolObject(card, _cardType);
}

}
