#pragma once

#include <functional>
#include <memory>

namespace vanta {

// What an attempt of the player has brought, while a touch or an animation still hides it. The handler of the reply
// makes it, and whatever shows the outcome keeps it:
//
//     OnCast(HiddenOutcome([caught] { ShowCatch(caught); }));
//
// If all let go of it before anyone calls OnSeen, `tell` runs once the character plays: nothing was open to show it, or
// death, a journey or a lost connection has closed that.
class HiddenOutcome {
public:
    HiddenOutcome() = default;
    explicit HiddenOutcome(std::function<void()> tell);

    // For what nothing can show: `tell` runs once the character plays. It may be null.
    static void TellInPlay(std::function<void()> tell);

    // It is shown from now on, and has to be kept for as long. What disappears at once still counts as unseen.
    void OnSeen() const;

private:
    struct Untold;

    std::shared_ptr<Untold> _untold;
};

}
