#pragma once

#include <string>
#include <string_view>

#include "client/ui/UIBase.h"

namespace vanta {

// A block of an item's details: a text with a title. It is as high as the text.
class UICardItemDetailDesc : public UICard {
public:
    // A touch on the text shows the tooltip, unless that is empty.
    void SetData(std::string_view title, std::string_view name, std::string tooltip = {}, bool inIsDisabled = false);

protected:
    void Init() override;

private:
    std::string _tooltip;
};

}
