#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/ui/UIBase.h"

namespace vanta {

// The names of the wanted ones among all windows and cards that have a template.
template <class Wanted>
std::vector<std::string> NamesOfWindows(Wanted isWanted) {
    std::vector<std::string> names;
    for (const ComponentKind* kind : ComponentKind::All()) {
        if (kind->Address().empty()) continue;
        std::unique_ptr<Component> made = kind->Create();
        auto* window = dynamic_cast<const UIBase*>(made.get());
        if (window && isWanted(*window)) names.push_back(kind->Name());
    }
    return names;
}

}
