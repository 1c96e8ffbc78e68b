#pragma once

#include <functional>
#include <memory>
#include <typeinfo>
#include <utility>
#include <vector>

#include "client/Namespace.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// One listener's handlers, by message type. Any type can be a message; only the exact type matches.
class MessageHandlers {
public:
    // The handler takes the message or nothing.
    template <class Message, class Handler>
    void Listen(Handler handler) {
        _handlers.push_back({&typeid(Message), [handler](const void* message) {
                                 if constexpr (std::is_invocable_v<Handler>) {
                                     handler();
                                 } else {
                                     handler(*static_cast<const Message*>(message));
                                 }
                             }});
    }

private:
    friend class MessageBroker;

    struct Entry {
        const std::type_info* type;
        std::function<void(const void*)> call;
    };

    std::vector<Entry> _handlers;
};

// It has to be removed from a broker before it is destroyed.
class IListener {
public:
    virtual ~IListener() = default;
    // Called once, when the listener is added.
    virtual void DeclareHandlers(MessageHandlers&) {}
};

// Delivers messages synchronously. An exception from a handler is logged, and skips only that listener's remaining
// handlers.
class MessageBroker {
public:
    void Add(IListener& listener);
    void Remove(IListener& listener) { _listenerInfos.Remove(&listener); }
    void Clear() { _listenerInfos.Clear(); }

    template <class T>
    void Send(IListener& listener, const T& message) {
        Deliver(&listener, {&typeid(T), &message});
    }
    // To all, in the order in which they were added. A listener that is added meanwhile does not receive it.
    template <class T>
    void Notify(const T& message) {
        DeliverToAll({&typeid(T), &message});
    }

    // The message that is being delivered, if it is a T.
    template <class T>
    const T* Message() const {
        return *_message.type == typeid(T) ? static_cast<const T*>(_message.value) : nullptr;
    }

private:
    struct AnyMessage {
        const std::type_info* type = &typeid(void);
        const void* value = nullptr;
    };

    void Deliver(IListener* listener, AnyMessage message);
    void DeliverToAll(AnyMessage message);

    // Shared, as a handler may remove its own listener.
    OrderedMap<IListener*, std::shared_ptr<const MessageHandlers>> _listenerInfos;
    AnyMessage _message;
};

}
