#pragma once

#include <string_view>

#include "client/ui/UIBase.h"

namespace vanta {

// A line of the table that shows what each grade of a guild may do.
class UICardGuildPositionInfo : public UICard {
public:
    void SetData(std::string_view nameStringKey, bool masterFlag, bool viceMasterFlag, bool memberFlag);
};

}
