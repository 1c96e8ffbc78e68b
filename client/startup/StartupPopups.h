#pragma once

#include <functional>
#include <string>
#include <string_view>

// The popups that login and lobby have in common.
namespace vanta {

// A confirmation whose Yes works only once the player has typed a phrase. All strings but the body are text keys.
struct TypedConfirmation {
    std::string title;
    std::string body;
    std::string phrase;
    // ASCII characters that are ignored in the phrase.
    std::string ignored;
    std::string yes;
    std::function<void()> onConfirmed;
};

void ShowTypedConfirmation(TypedConfirmation question);
// The callback runs however the notice is closed.
void ShowMaintenance(std::function<void()> onClosed);
// Shows why an action is refused. The body is display text, not a key.
void ShowRefusal(std::string body);

}
