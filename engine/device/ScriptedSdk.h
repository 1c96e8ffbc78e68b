#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/base/Json.h"
#include "engine/device/NativeBridge.h"

namespace engine {

// A fake of the publisher's SDK, driven by a table of its responses to each method of each class:
//
//     {
//         "variables": { "friends": [] },
//         "Settings.getZone": { "reply": { "getZone": "test" } },
//         "News.show": { "answers": [ { "event": "OPEN" }, { "event": "CLOSE" } ] },
//         "Account.signIn": { "answers": [ { "id": "$guest", "friends": "$friends" } ] },
//         "Account.invite": [
//             { "when": { "name": "Ann" }, "set": { "friends": [ "Ann" ] }, "answers": [ {} ] },
//             { "answers": [ { "resultAPI": { "errorCode": -1 } } ] }
//         ]
//     }
//
// The reply is returned at once, the "answers" follow as callbacks. Each also carries the class, method and handler of
// the request, and a result of success unless the table has another. What is not in the table gets an empty reply and
// no callback. Of several responses the first applies whose "when" has the values of the request or of variables.
//
// The answers to what opens a page of the SDK come when it is closed. The response names it: "page": "Help".
//
// "$name" is replaced by that variable, also in the values of those declared before it. What a response has "set" is
// kept on the device. "$guest" is the id of its guest account: made at the first start, until a response with
// "newGuest": true makes another.
class ScriptedSdk : public NativeBridge {
public:
    // Without a file to keep them in, the variables begin anew in each run, and the guest's id counts from 1.
    explicit ScriptedSdk(Json table = {}, std::string stateFile = {});
    ~ScriptedSdk() override { Save(); }

    std::string CallNative(const std::string& request) override;
    // Raised for every request.
    Event<const Json&> Asked;
    // Shows a page, and calls `close` once the player has read it. Without it pages close at once.
    std::function<void(const std::string& page, std::function<void()> close)> showPage;

    // Changes its response to "Class.method".
    void Script(std::string_view method, Json entry) { _table.Set(method, std::move(entry)); }
    // Sends an unsolicited message.
    void Say(const Json& answer) { CallEngine(answer.ToText()); }

private:
    Json ResponseTo(const Json& request) const;
    void Answer(const Json& request, const Json& response) const;
    const Json& Variable(std::string_view name) const;
    std::string Fill(const Json& text) const;
    void Apply(const Json& response);
    void Save();
    void MakeGuest();

    Json _table;
    std::string _stateFile;
    // The variables that differ from the table's.
    Json _state;
    // A write that has failed is tried again with the next request, and at the end.
    bool _isUnsaved = false;
};

}
