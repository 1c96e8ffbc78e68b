#pragma once

#include <memory>

#include "client/Namespace.h"

namespace vanta {

// On, unless somebody holds it off. Several may, and each lets go when it is done, in any order:
//
//     Switch::Hold hold = ZonePlayer::EnableMoveInput.HoldOff();
class Switch {
public:
    // Lets go when it is destroyed, or set to null.
    using Hold = std::shared_ptr<const void>;

    Switch() = default;
    Switch(const Switch&) = delete;
    Switch& operator=(const Switch&) = delete;

    [[nodiscard]] Hold HoldOff() const { return _holds; }
    explicit operator bool() const { return _holds.use_count() == 1; }
    // All let go.
    void Release() { _holds = std::make_shared<char>(); }

private:
    Hold _holds = std::make_shared<char>();
};

}
