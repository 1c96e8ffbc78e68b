#pragma once

#include <string_view>

#include "client/ui/UIBase.h"

namespace vanta {

// What a skill does, in some sentences.
class UICardSkillDetailExplain : public UICard {
public:
    // Hides the card if there is none.
    void UiSetData(std::string_view text);
};

}
