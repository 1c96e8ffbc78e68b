#pragma once

#include "client/ui/UIBase.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "engine/ui/Dropdown.h"

namespace vanta {

// What the player has bought and sold, the latest first.
class TradeHistoryMenu : public UICard {
public:
    void Open();
    void SetShowAccountHistoryList();

protected:
    void Init() override;

private:
    Ref<ReusableScrollRect> _list;
    // Its entries are those of eAccountGroup.
    Ref<Dropdown> _filter;
};

}
