#pragma once

#include <cstdint>
#include <vector>

#include "client/ui/UIBase.h"

namespace vanta {

// A block of an item's details: the options attached to it, each with the colour of its quality.
class UICardItemDetailAttachOptionStat : public UICard {
public:
    // As the item has them: stat groups.
    void UiSetData(const std::vector<int32_t>& ids);
};

}
