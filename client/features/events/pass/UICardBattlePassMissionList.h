#pragma once

#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// A mission that earns points for a pass.
class UICardBattlePassMissionList : public UICard, public IReusableItem {
public:
    void UpdateItemData(const ListData& data) override;
};

}
