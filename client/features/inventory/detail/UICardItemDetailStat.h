#pragma once

#include <string>
#include <string_view>

#include "client/ui/UIBase.h"

namespace vanta {

// A block of an item's details: its stats. It is as high as its texts.
class UICardItemDetailStat : public UICard {
public:
    // Names and values have a line for each stat. A touch on the names shows the tooltip, unless that is empty.
    void SetData(std::string_view title, std::string_view name, std::string_view values, std::string tooltip);

protected:
    void Init() override;

private:
    std::string _tooltip;
};

}
