#include "engine/device/ScriptedSdk.h"

#include "engine/base/DataError.h"
#include "engine/base/Log.h"

namespace engine {
namespace {

Json Success() {
    Json result;
    result.Set("errorCode", 0);
    result.Set("code", 0);
    return result;
}

}

std::string ScriptedSdk::CallNative(const std::string& text) {
    Json request;
    try {
        request = Json::Parse(text);
    } catch (const DataError& failure) {
        Log::Error(std::string("a request to the SDK is ") + failure.what());
    }
    Asked(request);

    // A listener may have changed the script, or asked for more.
    Json entry = _table[request["class"].AsText() + "." + request["method"].AsText()];
    for (const Json& members : entry["answers"].Items()) {
        Json answer;
        for (const char* name : {"class", "method", "handler"}) {
            if (const Json* member = request.Find(name)) answer.Set(name, *member);
        }
        answer.Set("resultAPI", Success());
        for (auto& [name, value] : members.Members()) answer.Set(name, value);
        Say(answer);
    }
    return entry["reply"].IsObject() ? entry["reply"].ToText() : "{}";
}

}
