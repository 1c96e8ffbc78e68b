/*
 * A popup that passes the items it is given straight to a scrolling list.
 */
#pragma once

#include "client/core/item/ItemUtil.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

// All that a dungeon can give.
class UIPopupDungeonRewardList : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

    // Init must have run before, since it sets _list.
    void UiShow(const ItemUtil::Items& displayItems) { _list->SetData(displayItems); }

protected:
    void Init() override;

private:
    Ref<ReusableScrollRect> _list;
};

}
