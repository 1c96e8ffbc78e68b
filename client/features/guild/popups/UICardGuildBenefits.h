#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// What a level brings a guild: room for members, and what is new.
class UICardGuildBenefits : public UICard {
public:
    void SetData(int level);
};

}
