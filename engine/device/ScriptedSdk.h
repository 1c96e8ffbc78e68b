#pragma once

#include <string>
#include <string_view>

#include "engine/base/Json.h"
#include "engine/device/NativeBridge.h"

namespace engine {

// Stands in for the publisher's SDK, by a table of what it says to each method of each class:
//
//     {
//         "Settings.getZone": { "reply": { "getZone": "test" } },
//         "Account.signIn": { "answers": [ { "player": { "id": 7 } } ] },
//         "News.show": { "answers": [ { "event": "OPEN" }, { "event": "CLOSE" } ] }
//     }
//
// The reply goes back at once, the answers follow. Each also carries the class, method and handler of the request, and
// a result of success unless the table has another. What is not in the table gets an empty reply and no answer.
class ScriptedSdk : public NativeBridge {
public:
    explicit ScriptedSdk(Json table = {}) : _table(std::move(table)) {}

    std::string CallNative(const std::string& request) override;
    // Hears every request.
    Event<const Json&> Asked;

    // Changes what it says to "Class.method".
    void Script(std::string_view method, Json entry) { _table.Set(method, std::move(entry)); }
    // Says something by itself.
    void Say(const Json& answer) { CallEngine(answer.ToText()); }

private:
    Json _table;
};

}
