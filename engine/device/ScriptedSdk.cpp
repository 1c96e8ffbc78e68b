#include "engine/device/ScriptedSdk.h"

#include <random>

#include "engine/base/DataError.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Parse.h"
#include "engine/base/Strings.h"

namespace engine {
namespace {

Json Success() {
    Json result;
    result.Set("errorCode", 0);
    result.Set("code", 0);
    return result;
}

}

ScriptedSdk::ScriptedSdk(Json table, std::string guestFile)
    : _table(std::move(table)), _guestFile(std::move(guestFile)) {
    if (!_guestFile.empty() && Files::Exists(_guestFile)) {
        _guest = Parse<int64_t>(Files::ReadText(_guestFile).value_or("")).value_or(0);
    }
    if (_guest < 1) MakeGuest();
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
    if (entry["newGuest"].AsBool()) MakeGuest();
    for (const Json& members : entry["answers"].Items()) {
        Json answer;
        for (const char* name : {"class", "method", "handler"}) {
            if (const Json* member = request.Find(name)) answer.Set(name, *member);
        }
        answer.Set("resultAPI", Success());
        for (auto& [name, value] : members.Members()) answer.Set(name, value);
        CallEngine(ReplaceAll(answer.ToText(), R"("$guest")", std::to_string(_guest)));
    }
    return entry["reply"].IsObject() ? entry["reply"].ToText() : "{}";
}

void ScriptedSdk::MakeGuest() {
    ++_guest;
    if (_guestFile.empty()) return;
    std::random_device random;
    _guest = std::uniform_int_distribution<int64_t>(1, 999'999'999)(random);
    Files::Write(_guestFile, std::to_string(_guest));
}

}
