#pragma once

#include <cstdint>
#include <string_view>

#include "client/data/StatOption.h"
#include "client/ui/UIBase.h"

namespace vanta {

// What a pet or a morph adds to a stat of its owner.
class UICardSEModule : public UICard {
public:
    void Set(const StatOption& option, bool isHighlighted = false);
    // With what is gained by the next value, if that differs.
    void Set(const StatOption& option, int32_t nextStatValue);
    // Any other value: "+3", or as a percentage.
    void Set(std::string_view nameKey, float value, bool isRate);

private:
    void Show(std::string_view name, std::string_view value, bool isNameHighlighted, bool isValueHighlighted);
};

}
