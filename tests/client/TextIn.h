#pragma once

#include <string>
#include <string_view>

#include "client/ui/UIBase.h"
#include "engine/ui/Label.h"

namespace vanta {

// What a label of this card or window shows: nothing if it is hidden.
inline std::string TextIn(UIBase& card, std::string_view label) {
    return card.Element(label)->IsActive() ? card.Element<Label>(label)->Text() : "";
}

}
