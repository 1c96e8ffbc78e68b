#pragma once

#include <functional>

#include "client/Namespace.h"
#include "client/protocol/enums/Character.h"
#include "engine/ui/Dropdown.h"

namespace vanta {

// Lets the player choose a class, or all of them, which is None.
class ClassDropdown {
public:
    explicit ClassDropdown(Ref<Dropdown> dropdown, std::function<void(eCharacterClass)> onChange);

    // Does not call back.
    void Choose(eCharacterClass characterClass);

private:
    Ref<Dropdown> _dropdown;
};

}
