#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "client/core/Singleton.h"
#include "client/platform/sdk/ResultAPI.h"

namespace vanta::orrin {

using onResult = std::function<void(const ResultAPI&)>;

// A callback for the SDK's asynchronous results, and how many it expects.
struct Listener {
    std::function<void(const Json& answer)> hear;
    // The methods under whose names the result may arrive; without any, that of the request.
    std::vector<std::string> answeredAs;
    // For a view: it is notified of each of these events once.
    std::set<std::string> events;
    // It receives every result of its method, until another listener replaces it.
    bool stays = false;
};

// The game's half of the bridge to the publisher's SDK. A call goes out as JSON and gets an immediate reply; its
// listener is kept under a number for the results, which arrive in later frames. A listener may be null, and outlives
// its caller, so it should capture a Ref. Neither requests nor results are logged, as they contain keys and tokens.
class ORRINEnginePlugin : public PersistentSingleton<ORRINEnginePlugin> {
public:
    static void InitPlugin() { Instance(); }
    // The reply is a JSON null without an SDK, and when it is not valid JSON.
    static Json callNative(std::string_view className, std::string_view methodName, Json::Object parameters = {},
                           Listener listener = {});
    void callEngine(std::string_view answerText);

protected:
    void OnCreated() override;

private:
    struct Waiting : Listener {
        std::string className;
    };

    int32_t pushHandler(std::string_view className, std::string_view methodName, Listener listener);
    std::function<void(const Json&)> popHandler(const Json& answer);

    int32_t _handlerId = 0;
    std::map<int32_t, Waiting> _callbackHandler;
    // By class and method.
    std::map<std::pair<std::string, std::string>, Listener> _stayingHandler;
    Subscription _answers;
};

// A listener that gets the ResultAPI, and what each of the readers parses from the SDK's message.
template <class Callback, class... Readers>
Listener Answer(Callback callback, Readers... read) {
    if (!callback) return {};
    return {[=](const Json& answer) { callback(ResultAPI(answer["resultAPI"]), read(answer)...); }};
}

// Readers of one member of the SDK's message: a record, one that may be absent or empty, a list of them.
template <class T>
auto ReadOne(const char* name) {
    return [name](const Json& answer) { return T::Read(answer[name]); };
}

template <class T>
auto ReadOptional(const char* name) {
    return [name](const Json& answer) {
        return answer[name].Members().empty() ? std::nullopt : std::optional(T::Read(answer[name]));
    };
}

template <class T>
auto ReadList(const char* name) {
    return [name](const Json& answer) {
        std::vector<T> records;
        for (const Json& item : answer[name].Items()) records.push_back(T::Read(item));
        return records;
    };
}

// The member of exactly that name.
template <DeclaredEnum E>
E ReadName(const Json& name, E otherwise) {
    return FindEnum<E>(name.AsText()).value_or(otherwise);
}

// The SDK's own log.
struct Logger {
    static void log(std::string_view msg);
    // Escaped for an ASCII-only JSON string.
    static std::string jsonEncoding(std::string_view text);
};

}
