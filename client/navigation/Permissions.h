#pragma once

#include <cstdint>

namespace vanta {

// Permissions have a bit for each gate that is open to a character. These open all.
constexpr uint64_t AllPermitted = ~uint64_t{0};
constexpr uint32_t PermissionBits = 64;

// Whether the gates that a trigger guards are open. 0 is no gate.
constexpr bool CheckAuth(uint64_t permissions, uint32_t trigger) {
    return trigger == 0 || (permissions >> trigger % PermissionBits & 1) != 0;
}

}
