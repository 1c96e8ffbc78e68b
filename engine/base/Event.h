#pragma once

#include <concepts>
#include <cstdint>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace engine {

class EventListeners {
public:
    virtual ~EventListeners() = default;
    virtual void Remove(uint64_t id) = 0;
    virtual bool Has(uint64_t id) const = 0;
};

// Keeps a listener subscribed for as long as it lives. Safe to keep after the event itself is gone.
class Subscription {
public:
    Subscription() = default;
    Subscription(std::weak_ptr<EventListeners> listeners, uint64_t id) : _listeners(std::move(listeners)), _id(id) {}
    Subscription(Subscription&& other) noexcept
        : _listeners(std::move(other._listeners)), _id(std::exchange(other._id, 0)) {}
    Subscription& operator=(Subscription&& other) noexcept {
        if (this == &other) return *this;
        Leave();
        _listeners = std::move(other._listeners);
        _id = std::exchange(other._id, 0);
        return *this;
    }
    ~Subscription() { Leave(); }

    void Leave() {
        if (auto listeners = _listeners.lock()) listeners->Remove(_id);
        _listeners.reset();
    }

    // Leaves the listener subscribed for as long as the event lives.
    void Release() { _listeners.reset(); }

    bool Active() const {
        auto listeners = _listeners.lock();
        return listeners && listeners->Has(_id);
    }

private:
    std::weak_ptr<EventListeners> _listeners;
    uint64_t _id = 0;
};

// Calls its listeners in the order in which they subscribed. A listener may unsubscribe, subscribe others, or destroy
// the event's owner while it is being called: removed listeners are skipped, new ones are called from the next time on.
// An exception from a listener ends the call and propagates to the caller.
template <class... Args>
class Event {
public:
    using Listener = std::function<void(Args...)>;

    Event() = default;
    Event(const Event&) = delete;
    Event& operator=(const Event&) = delete;
    ~Event() { Clear(); }

    [[nodiscard]] Subscription Subscribe(Listener listener) {
        if (!_list) _list = std::make_shared<List>();
        uint64_t id = ++_list->lastId;
        _list->slots.push_back(std::make_unique<Slot>(Slot{id, std::move(listener)}));
        return Subscription(_list, id);
    }

    // One that needs none of the arguments may take none.
    template <std::invocable Call>
        requires(!std::invocable<Call, Args...>)
    [[nodiscard]] Subscription Subscribe(Call call) {
        return Subscribe(Listener([call = std::move(call)](const auto&...) mutable { call(); }));
    }

    // A listener that stays until Clear().
    template <class Call>
    void Add(Call listener) {
        Subscribe(std::move(listener)).Release();
    }

    void Clear() {
        if (!_list) return;
        for (auto& slot : _list->slots) slot->id = 0;
        _list->stale = true;
        _list->Sweep();
    }

    bool Empty() const { return !_list || _list->LiveCount() == 0; }

    void operator()(Args... args) const {
        Visit([&](const Listener& listener) { listener(args...); });
    }

    // The same, but an exception from one listener does not stop the others: `failed` runs inside the catch block.
    void CallEach(const std::function<void()>& failed, Args... args) const {
        Visit([&](const Listener& listener) {
            try {
                listener(args...);
            } catch (...) {
                failed();
            }
        });
    }

private:
    template <class Call>
    void Visit(Call&& callListener) const {
        if (!_list) return;
        auto list = _list;
        typename List::Call call(*list);
        size_t count = list->slots.size();
        for (size_t i = 0; i < count; ++i) {
            Slot& slot = *list->slots[i];
            if (slot.id != 0) callListener(slot.call);
        }
    }

    struct Slot {
        uint64_t id;
        Listener call;
    };

    struct List : EventListeners {
        // Slots are removed only when no call is iterating over them.
        struct Call {
            explicit Call(List& list) : list(list) { ++list.calls; }
            ~Call() {
                --list.calls;
                list.Sweep();
            }
            List& list;
        };

        void Remove(uint64_t id) override {
            for (auto& slot : slots) {
                if (slot->id != id) continue;
                slot->id = 0;
                break;
            }
            stale = true;
            Sweep();
        }

        bool Has(uint64_t id) const override {
            for (auto& slot : slots) {
                if (slot->id == id) return true;
            }
            return false;
        }

        size_t LiveCount() const {
            size_t count = 0;
            for (auto& slot : slots) count += slot->id != 0;
            return count;
        }

        void Sweep() {
            if (calls > 0 || !stale) return;
            stale = false;
            // Listeners may own subscriptions, so they are destroyed after the list is consistent again.
            std::vector<std::unique_ptr<Slot>> gone;
            size_t kept = 0;
            for (auto& slot : slots) {
                if (slot->id == 0) {
                    gone.push_back(std::move(slot));
                } else {
                    std::swap(slots[kept++], slot);
                }
            }
            slots.resize(kept);
        }

        std::vector<std::unique_ptr<Slot>> slots;
        uint64_t lastId = 0;
        int calls = 0;
        bool stale = false;
    };

    std::shared_ptr<List> _list;
};

}
