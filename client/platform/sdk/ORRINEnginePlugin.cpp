/*
 * Sends requests to the native side as JSON and brings later answers back to the listeners that
 * wait for them. callNative builds the request, has pushHandler file the listener, and returns the
 * parsed immediate reply. Later texts come through the subscription made in OnCreated to
 * callEngine, where popHandler picks the listener. One map holds the listeners of single requests
 * and views by number, the other those that stay.
 */
#include "client/platform/sdk/ORRINEnginePlugin.h"

#include "engine/base/DataError.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/base/Unicode.h"
#include "engine/device/NativeBridge.h"

namespace vanta::orrin {
namespace {

constexpr std::string_view TargetObject = "ORRINEnginePlugin";
constexpr std::string_view Platform = "engine";
constexpr int32_t NoHandler = -1;

// The parser's reason is left out: it quotes the text.
Json ParseQuietly(std::string_view text) {
    try {
        return Json::Parse(text);
    } catch (const DataError&) {
        Log::Warning("the SDK has said something that is no JSON");
        return {};
    }
}

}

Json ORRINEnginePlugin::callNative(std::string_view className, std::string_view methodName, Json::Object parameters,
                                   Listener listener) {
    NativeBridge* native = NativeBridge::Existing();
    if (!native) return {};
    Json request = Json::Object{
        {"targetObject", TargetObject}, {"class", className}, {"method", methodName}, {"platform", Platform}};
    // The listener is filed before the request goes out, so an answer that arrives during
    // CallNative already finds it. An empty callback gets no number.
    if (listener.hear) request.Set("handler", Instance().pushHandler(className, methodName, std::move(listener)));
    for (auto& [name, value] : parameters) request.Set(name, std::move(value));
    return ParseQuietly(native->CallNative(request.ToText()));
}

void ORRINEnginePlugin::callEngine(std::string_view answerText) {
    Json answer = ParseQuietly(answerText);
    if (auto hear = popHandler(answer)) hear(answer);
}

void ORRINEnginePlugin::OnCreated() {
    if (NativeBridge* native = NativeBridge::Existing()) {
        _answers = native->Called.Subscribe([this](const std::string& text) { callEngine(text); });
    }
}

// A staying listener uses up a number too, although it is found by class and method.
int32_t ORRINEnginePlugin::pushHandler(std::string_view className, std::string_view methodName, Listener listener) {
    if (listener.answeredAs.empty()) listener.answeredAs.emplace_back(methodName);
    if (listener.stays) {
        _stayingHandler[{std::string(className), std::string(methodName)}] = std::move(listener);
    } else {
        _callbackHandler[_handlerId] = {std::move(listener), std::string(className)};
    }
    return _handlerId++;
}

// Staying listeners are looked up first. Others need the right number, class and method name; an
// answer that fails one of these leaves the listener waiting.
std::function<void(const Json&)> ORRINEnginePlugin::popHandler(const Json& answer) {
    std::string className = answer["class"].AsText();
    std::string method = answer["method"].AsText();
    int32_t id = answer["handler"].AsInt(NoHandler);
    if (auto staying = _stayingHandler.find({className, method}); staying != _stayingHandler.end()) {
        return id == NoHandler && className == "Promotion" ? nullptr : staying->second.hear;
    }

    auto found = _callbackHandler.find(id);
    if (found == _callbackHandler.end()) return nullptr;
    Waiting& waiting = found->second;
    if (waiting.className != className || !Contains(waiting.answeredAs, method)) return nullptr;
    bool isView = !waiting.events.empty();
    // Each expected event is struck from the set: with OPEN and CLOSE, a second OPEN is dropped,
    // and the set is empty once both have come, which ends the wait.
    if (isView && waiting.events.erase(ToUpper(answer["promotionEventType"].AsText())) == 0) return nullptr;
    // Copied, because the erase below destroys the original.
    auto hear = waiting.hear;
    if (waiting.events.empty()) _callbackHandler.erase(found);
    return hear;
}

void Logger::log(std::string_view msg) {
    ORRINEnginePlugin::callNative("Logger", "log", {{"tag", ""}, {"level", "L"}, {"msg", jsonEncoding(msg)}});
}

std::string Logger::jsonEncoding(std::string_view text) {
    constexpr std::u16string_view Special = u"\\\"\b\t\n\f\r";
    constexpr std::string_view Letters = "\\\"btnfr";
    std::string encoded;
    for (char16_t unit : Utf16View(text)) {
        // The two constants run in parallel: a tab has index 3 in Special, and Letters has the t
        // at index 3.
        if (size_t special = Special.find(unit); special != Special.npos) {
            encoded += {'\\', Letters[special]};
        } else if (unit < ' ' || unit > '~') {
            // A character beyond 16 bits consists of two UTF-16 units and so becomes two escapes.
            encoded += ToLower(Format("\\u{0:X4}", static_cast<int>(unit)));
        } else {
            encoded += static_cast<char>(unit);
        }
    }
    return encoded;
}

}
