#pragma once

#include <cstdint>
#include <string_view>

#include "client/features/trade/TradeItems.h"
#include "client/ui/UIBase.h"
#include "client/ui/cards/UICardItemSlot.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// What the rows of the exchange's lists have in common: an item's icon and its name.
class TradeCardBase : public UICard, public IReusableItem {
public:
    static constexpr int32_t TRADE_ITEM_ATTR = UICardItemSlot::LongPressDetailInfo | UICardItemSlot::SimpleTooltip |
                                               UICardItemSlot::StackText | UICardItemSlot::CanNotUseImage |
                                               UICardItemSlot::GradeBackground | UICardItemSlot::EnchantLevel |
                                               UICardItemSlot::AttachedOption | UICardItemSlot::Broken;
    // Whether a broken item has been appraised is known of single items, and not of a kind of them.
    static constexpr int32_t TRADE_OFFER_ATTR = TRADE_ITEM_ATTR | UICardItemSlot::ApprisalIcon;

    void UpdateItemData(const ListData& data) final;

protected:
    void Init() override { Element<UICardItemSlot>("icon")->SetUp(TRADE_OFFER_ATTR); }
    // Another entry, or the same one with other values.
    virtual void Show(const ListData& data) = 0;

    void ShowIcon(std::shared_ptr<InstanceItem> item) { Element<UICardItemSlot>("icon")->SetData(std::move(item)); }
    const InstanceItem& ShownItem() { return *Element<UICardItemSlot>("icon")->Item(); }
    void ShowName(Row<ItemData> item, int enchantLevel, std::string_view key = "lbl_itemname");
    // Adds or removes the bookmark, as the star was switched. If there are too many, the star goes out again.
    void SetBookMark(std::string_view star, int itemId, bool isOn);
};

}
