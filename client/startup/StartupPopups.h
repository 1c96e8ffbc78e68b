#pragma once

#include <functional>
#include <string>
#include <string_view>

// The popups that login and lobby have in common.
namespace vanta {

// A question whose yes counts only when the player has typed a phrase. All texts but the body are keys.
struct TypedConfirmation {
    std::string title;
    std::string body;
    std::string phrase;
    // Letters of ASCII that count for nothing in the phrase.
    std::string ignored;
    std::string yes;
    std::function<void()> onConfirmed;
};

void ShowTypedConfirmation(TypedConfirmation question);
// The callback runs however the notice goes.
void ShowMaintenance(std::function<void()> onClosed);
// Tells why something is not done. The body as it is read.
void ShowRefusal(std::string body);

}
