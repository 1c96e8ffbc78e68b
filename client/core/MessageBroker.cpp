/*
 * Maps each listener to the handlers it declared on being added, and calls those whose type
 * matches the message.
 */
#include "client/core/MessageBroker.h"

#include "client/core/Filling.h"
#include "engine/base/Log.h"
#include "engine/base/TypeName.h"

namespace vanta {

void MessageBroker::Add(IListener& listener) {
    if (_listenerInfos.Has(&listener)) return;
    auto handlers = std::make_shared<MessageHandlers>();
    listener.DeclareHandlers(*handlers);
    _listenerInfos.Add(&listener, std::move(handlers));
}

void MessageBroker::Deliver(IListener* listener, AnyMessage message) {
    // An earlier handler in the same round may have removed this listener.
    if (!_listenerInfos.Has(listener)) return;
    std::shared_ptr<const MessageHandlers> handlers = _listenerInfos.At(listener);
    // A handler may send another message; when that is delivered, Message gives the outer one
    // again.
    Filling<AnyMessage> delivering(_message, message);
    try {
        for (const MessageHandlers::Entry& handler : handlers->_handlers) {
            if (*handler.type == *message.type) handler.call(message.value);
        }
    } catch (...) {
        Log::CurrentException("a listener to " + ShortTypeName(*message.type));
    }
}

void MessageBroker::DeliverToAll(AnyMessage message) {
    // Copied first, since handlers may add or remove listeners while the round goes on.
    std::vector<IListener*> listeners;
    for (const auto& [listener, handlers] : _listenerInfos) listeners.push_back(listener);
    for (IListener* listener : listeners) Deliver(listener, message);
}

}
