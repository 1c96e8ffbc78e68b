#pragma once

#include <functional>

#include "client/features/cart/BriefItem.h"
#include "client/ui/UIBase.h"
#include "client/ui/cards/UICardItemSlot.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// A product of a shop, with its price and how many more the player may buy; or an entry of the auto-sell list: an
// item, or a whole group.
class UICardNpcShop : public UICard, public IReusableItem {
public:
    // Set by the shop's window.
    bool isSale = false;
    std::function<void(int itemId)> onSelect;

    // An InstanceShopItem.
    void UpdateItemData(const ListData& data) override;

    // What is common to the shop's cards.

    // A touch shows the item's name, and a long press its details.
    static void SetUpIcon(UICardItemSlot& icon);
    // The item, or else the group that its product stands for, in "icon" and "iconBG", and its name.
    static void ShowItem(UIBase& card, const std::shared_ptr<InstanceShopItem>& item);

protected:
    void Init() override;

private:
    void SetUpProductIcon();
    void Select() const;
    void ShowLimit();
    std::string LimitText(int used) const;
    void ShowDetail() const;

    std::shared_ptr<InstanceShopItem> _item;
    Color _limitColor;
};

}
