#pragma once

#include <functional>
#include <vector>

#include "client/ui/UITab.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// Cards below one element, of which one is selected.
template <class Card>
class CardTabs {
public:
    std::function<void(int index, Card& card)> onFill;
    // Which one is selected after a reload; the first one without it.
    std::function<int()> chooseFirst;
    std::function<void(int index)> onSelected;

    explicit CardTabs(Ref<SceneObject> content) : _cards(content) {
        _cards.OnReloaded = [this](int index, Card& card) {
            card.OnSelect(_tab, false);
            onFill(index, card);
            _tab.AddTarget(&card);
        };
        _cards.OnCompleted = [this] { _tab.Select(chooseFirst ? chooseFirst() : 0); };
        _tab.SetSelectedCallback([this](UITab&, int index) { onSelected(index); });
    }

    // Nothing is selected until all cards are there.
    void Reload(int count) {
        _tab.Clear();
        _cards.Reload(count);
    }
    void Refresh() {
        for (const Ref<Card>& card : Cards()) card->Refresh();
    }

    // Selects none if there is no such card.
    void Select(int index) { _tab.Select(index); }
    // Null if none is.
    Ref<Card> Selected() const { return _tab.GetSelectedTarget<Card>(); }
    std::vector<Ref<Card>> Cards() const { return _cards.Cards(); }

private:
    UITab _tab;
    CachedCards<Card> _cards;
};

}
