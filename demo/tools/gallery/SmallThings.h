#pragma once

#include <set>
#include <string>

#include "client/ui/UIBase.h"

namespace vanta {

// Lists what is too small for a phone: texts, and the places that a finger touches.
class SmallThings {
public:
    // In what this window shows. Each thing is listed once.
    void Look(const UIBase& window);

private:
    void Tell(const UIBase& window, const Component& part, float size, float least);

    std::set<std::string> _told;
};

}
