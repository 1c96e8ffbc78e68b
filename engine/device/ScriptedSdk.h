#pragma once

#include <string>
#include <string_view>

#include "engine/base/Json.h"
#include "engine/device/NativeBridge.h"

namespace engine {

// A fake of the publisher's SDK, driven by a table of its responses to each method of each class:
//
//     {
//         "Settings.getZone": { "reply": { "getZone": "test" } },
//         "Account.signIn": { "answers": [ { "player": { "id": 7 } } ] },
//         "News.show": { "answers": [ { "event": "OPEN" }, { "event": "CLOSE" } ] }
//     }
//
// The reply is returned at once, the "answers" follow as callbacks. Each also carries the class, method and handler of
// the request, and a result of success unless the table has another. What is not in the table gets an empty reply and
// no callback.
//
// "$guest" in an answer becomes the id of this device's guest account. It is made at the first start and kept, until a
// method with "newGuest": true makes another.
class ScriptedSdk : public NativeBridge {
public:
    // Without a file to keep it in, the guest's id counts from 1 in each run.
    explicit ScriptedSdk(Json table = {}, std::string guestFile = {});

    std::string CallNative(const std::string& request) override;
    // Raised for every request.
    Event<const Json&> Asked;

    // Changes its response to "Class.method".
    void Script(std::string_view method, Json entry) { _table.Set(method, std::move(entry)); }
    // Sends an unsolicited message.
    void Say(const Json& answer) { CallEngine(answer.ToText()); }

private:
    void MakeGuest();

    Json _table;
    std::string _guestFile;
    int64_t _guest = 0;
};

}
