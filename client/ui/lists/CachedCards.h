#pragma once

#include <functional>
#include <vector>

#include "client/ui/lists/BaseCachedCards.h"

namespace vanta {

// Cards that their owner fills:
//
//     _rewards.emplace(Element("obj_rewards"));
//     _rewards->OnReloaded = [this](int index, UICardItemSlot& card) { card.SetData(_items[index]); };
//     _rewards->Reload(count);
template <class T>
class CachedCards : public BaseCachedCards {
public:
    std::function<void()> OnStarted;
    std::function<void(int index, T& card)> OnRemoved;
    std::function<void(int index, T& card)> OnReloaded;
    std::function<void()> OnCompleted;

    // `cardType` is T or derived from it.
    explicit CachedCards(Ref<SceneObject> content, bool createUIPool = false,
                         const ComponentKind& cardType = ComponentKind::Of<T>())
        : BaseCachedCards(content, cardType, createUIPool) {}

    void ClearAllEvents() {
        OnStarted = nullptr;
        OnRemoved = nullptr;
        OnReloaded = nullptr;
        OnCompleted = nullptr;
    }

    std::vector<Ref<T>> Cards() const {
        std::vector<Ref<T>> cards;
        for (const Ref<UIBase>& card : BaseCards()) cards.push_back(static_cast<T*>(card.Get()));
        return cards;
    }

protected:
    // These call copies, since a callback may clear or replace itself.
    void OnStart() override {
        if (auto callback = OnStarted) callback();
    }
    void OnRemove(int index, UIBase& card) override {
        if (auto callback = OnRemoved) callback(index, static_cast<T&>(card));
    }
    void OnReload(int index, UIBase& card) override {
        if (auto callback = OnReloaded) callback(index, static_cast<T&>(card));
    }
    void OnComplete() override {
        if (auto callback = OnCompleted) callback();
    }
};

// Cards that fill themselves, each from one entry: `void OnReloaded(const Data&)`.
template <class T, class Data>
class CachedCardList : public BaseCachedCards {
public:
    explicit CachedCardList(Ref<SceneObject> content, bool createUIPool = false)
        : BaseCachedCards(content, ComponentKind::Of<T>(), createUIPool) {}

    // Copies the entries of a list or a map.
    template <class Entries>
    void Reload(const Entries& list) {
        _list = std::vector<Data>(std::begin(list), std::end(list));
        BaseCachedCards::Reload(static_cast<int>(_list.size()));
    }

protected:
    void OnReload(int index, UIBase& card) override {
        if constexpr (requires(T& typed, Data& entry) { typed.OnReloaded(entry); }) {
            static_cast<T&>(card).OnReloaded(_list[index]);
        } else {
            static_cast<T&>(card).OnReloaded(_list[index].first, _list[index].second);
        }
    }

private:
    std::vector<Data> _list;
};

// The same from a map: `void OnReloaded(const Key&, const Value&)`.
template <class T, class Key, class Value>
using CachedCardDictinary = CachedCardList<T, std::pair<Key, Value>>;

}
