#pragma once

#include "client/features/guild/tabs/UICardGuildApplyList.h"

namespace vanta {

// The same card, in a template whose elements have other keys.
class UICardGuildJoinRequest : public UICardGuildApplyList {
public:
    UICardGuildJoinRequest()
        : UICardGuildApplyList({"ClassIcon", "Name", "Introduce", "RegDate", "AcceptBut", "CancelBut"}) {}
};

}
