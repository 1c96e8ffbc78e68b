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

    void OnSeen() const {
        if (_tell) *_tell = nullptr;
    }

private:
    std::shared_ptr<std::function<void()>> _tell;
};

}
