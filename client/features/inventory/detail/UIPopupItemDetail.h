#pragma once

#include <array>
#include <cstdint>

#include "client/features/inventory/detail/UIItemDetailColumn.h"
#include "client/ui/cards/ItemDetailRequest.h"
#include "engine/content/Loading.h"

namespace vanta {

class UIPopupItemDetailCompare;

// All about one item, and what can be done with it. Beside it the items are compared that are worn in its place.
//
// It follows the bag: an item that goes closes it, and one that the bag has anew takes the place of the old one.
class UIPopupItemDetail : public UIItemDetailColumn {
public:
    using PosType = ItemDetailRequest::PosType;

    // Opens it. One that shows the same item already is left unchanged.
    static void Open(const ItemPtr& item, const ItemDetailRequest& request);

    eUIPositionType GetPositionType() const override { return eUIPositionType::RightNext; }
    bool EquipGem() const override { return true; }

    // Without an item, or with none left of it, the popup closes. `useFunction` has the flags of ItemDetailRequest.
    void SetItem(const ItemPtr& item, PosType type, int32_t useFunction);
    void SetItem(const ItemPtr& item, const ItemDetailRequest& request);
    // The bag has changed in these.
    void UpdateItemInfo(const InventoryManager::Items& items);
    // Of an item that is only displayed no button works.
    void SetDisabledButton(bool disabled) { _isDisabledButton = disabled; }
    // Dims what is behind it. In the middle of the screen it always does.
    void SetBackBlock(bool shown);
    void ComparePopupCloseUI();

    static bool IsBoxItem(const InstanceItem& item);
    // What the character wears in the item's place: the left one before the right one. Nothing if it is the item
    // itself.
    static InventoryManager::Items GetCompareTarget(const InstanceItem& item);

protected:
    void Init() override;
    void OnShow() override;

private:
    // The changed item is the shown one, of its kind, for its slot, or of its set.
    bool IsAffectedBy(const InstanceItem& changed) const;
    void PlaceFrame();
    void ShowBox();
    std::string BoxDetailInfo() const;

    // Its buttons and the comparison (UIPopupItemDetailButtons.cpp).

    void BindButtons();
    void SetButtonData();
    void ShowSetCount();
    void OnClickSetItem();
    void OnClickEnchant();
    void OnClickRenewed();
    void OnClickCollection();
    void OnClickTrade();
    void OnClickCompare();
    void OnClickBoxDetail();
    bool IsComparing() const;
    // Or only renews the columns that are open.
    void ShowComparison(bool onlyOpen = false);

    int32_t _func = ItemDetailRequest::All;
    PosType _positionType = PosType::RightNext;
    bool _isDisabledButton = false;
    bool _isBackBlock = false;
    bool _isShowBoxDetail = false;
    // The item was in the bag when it was shown.
    bool _isOfBag = false;
    Loading<Asset<Template>> _compareTemplate;
    std::array<Ref<UIPopupItemDetailCompare>, 2> _compared;
};

}
