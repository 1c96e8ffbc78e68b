/*
 * Answers SDK requests from a JSON table. CallNative parses the request, raises Asked, picks a
 * response, applies its changes to the variables, sends the answers now or when the page closes,
 * and returns the reply. _table holds the script and the variables' first values, while _state
 * holds the guest's id and whatever has been set since, and is what gets saved. Answers go out
 * through CallEngine, so they arrive after CallNative rather than inside it.
 */
#include "engine/device/ScriptedSdk.h"

#include <algorithm>
#include <random>

#include "engine/base/DataError.h"
#include "engine/base/Files.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/device/StoredJson.h"

namespace engine {
namespace {

constexpr std::string_view Guest = "guest";

Json Success() {
    return Json::Object{{"errorCode", 0}, {"code", 0}};
}

}

ScriptedSdk::ScriptedSdk(Json table, std::string stateFile)
    : _table(std::move(table)), _stateFile(std::move(stateFile)) {
    LoadStoredJson(_stateFile, [this](const Json& file) {
        // It once held the guest's id alone.
        Json state = file.IsObject() ? file : Json::Object{{std::string(Guest), file}};
        // Throwing leaves _state null and has the file set aside; the constructor then makes a new
        // guest.
        if (state[Guest].AsInt64() < 1) throw DataError("no guest");
        _state = std::move(state);
    });
    if (_state.IsNull()) Apply(Json::Object{{"newGuest", true}});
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
    Json response = ResponseTo(request);
    // Before the answers, so that they carry the new values: a response that sets "friends" to
    // ["Ann"] already answers "$friends" with Ann.
    Apply(response);
    const Json* page = response.Find("page");
    if (page && showPage) {
        // The page may close long after this call has returned, so the callback holds copies of
        // the request and the response. It also uses this object, which must still exist then.
        showPage(page->AsText(), [this, request, response] { Answer(request, response); });
    } else {
        Answer(request, response);
    }
    return response["reply"].IsNull() ? "{}" : Fill(response["reply"]);
}

void ScriptedSdk::Answer(const Json& request, const Json& response) const {
    for (const Json& members : response["answers"].Items()) {
        Json answer;
        for (const char* name : {"class", "method", "handler"}) {
            if (const Json* member = request.Find(name)) answer.Set(name, *member);
        }
        answer.Set("resultAPI", Success());
        // After the default result, so that a "resultAPI" in the table replaces it.
        for (auto& [name, value] : members.Members()) answer.Set(name, value);
        CallEngine(Fill(answer));
    }
}

Json ScriptedSdk::ResponseTo(const Json& request) const {
    const Json& entry = _table[request["class"].AsText() + "." + request["method"].AsText()];
    // A single response is taken as it is; its "when" is looked at only within a list.
    if (!entry.IsList()) return entry;
    auto applies = [&](const Json& response) {
        // A member of the request goes before a variable of the same name. Without a "when" there
        // is nothing to fail, so such a response applies to any request and belongs at the end of
        // the list.
        return std::ranges::all_of(response["when"].Members(), [&](const Json::Member& condition) {
            const Json* asked = request.Find(condition.name);
            return condition.value == (asked ? *asked : Variable(condition.name));
        });
    };
    auto* found = FindIf(entry.Items(), applies);
    return found ? *found : Json();
}

const Json& ScriptedSdk::Variable(std::string_view name) const {
    // A value that has been set hides the one in the table.
    const Json* changed = _state.Find(name);
    return changed ? *changed : _table["variables"][name];
}

std::string ScriptedSdk::Fill(const Json& json) const {
    std::string text = json.ToText();
    auto fill = [&](std::string_view name) {
        // The quotes are replaced as well, so the value goes in as JSON: "$friends" becomes
        // ["Ann"], not a string. A "$friends" within a longer string stays as it is.
        text = ReplaceAll(text, "\"$" + std::string(name) + "\"", Variable(name).ToText());
    };
    for (const Json::Member& variable : _table["variables"].Members()) fill(variable.name);
    // Last, so that the value of any variable may contain "$guest".
    fill(Guest);
    return text;
}

void ScriptedSdk::Apply(const Json& response) {
    if (response["newGuest"].AsBool()) MakeGuest();
    for (const auto& [name, value] : response["set"].Members()) _state.Set(name, value);
    // Or-ed, so that an earlier write that failed stays due even if this response changes nothing.
    _isUnsaved |= response["newGuest"].AsBool() || response["set"].IsObject();
    Save();
}

void ScriptedSdk::Save() {
    if (_isUnsaved && !_stateFile.empty()) _isUnsaved = !Files::Replace(_stateFile, _state.ToText());
}

void ScriptedSdk::MakeGuest() {
    std::random_device random;
    int64_t any = std::uniform_int_distribution<int64_t>(1, 999'999'999)(random);
    // Both ways give at least 1, as the constructor refuses a smaller id in the file. Without a
    // file the ids are 1, 2, 3 and so on, the same in each run.
    _state.Set(Guest, _stateFile.empty() ? _state[Guest].AsInt64() + 1 : any);
}

}
