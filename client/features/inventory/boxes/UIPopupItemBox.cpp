/*
 * Offers the first item of each reward group of a box and asks for the group whose item the player
 * picks. SetData fills two lists that run in parallel, and the position of the picked item in one
 * gives the group in the other. The confirm button stays hidden until something is picked. A
 * single box is opened directly, while several go through UIPopupOpenItemBox, which calls the same
 * request with the chosen count.
 */
#include "client/features/inventory/boxes/UIPopupItemBox.h"

#include <algorithm>

#include "client/core/item/ItemUtil.h"
#include "client/features/inventory/boxes/UIPopupOpenItemBox.h"
#include "client/ui/UIManager.h"
#include "client/ui/cards/UICardItemSlot.h"

namespace vanta {

REGISTER_KIND(UIPopupItemBox, "UI/Inventory/UIPopupItemBox.prefab");

void UIPopupItemBox::SetData(const ItemPtr& box) {
    _boxSerial = box->serial;
    _rewards.clear();
    _groupIds.clear();
    SetActive("btn_yes", false);
    SetText("txt_boxtitle", box->GetNameLocalized());
    for (int groupId : box->itemData() ? ItemUtil::GetBoxRewardGroups(*box->itemData()) : std::vector<int>()) {
        ItemIdCount reward = ItemUtil::GetRewardGroupFirstItem(groupId);
        auto item = std::make_shared<InstanceItem>(reward.itemId, reward.count);
        // An item without a row is left out of both lists, so that their positions keep matching.
        if (!item->itemData()) continue;
        _rewards.push_back(item);
        _groupIds.push_back(groupId);
    }
    ShowItems(_rewards);
    SetActive("obj_contents", !_rewards.empty());
    SetActive("txt_choose", !_rewards.empty());
    SetActive("txt_empty", _rewards.empty());
}

void UIPopupItemBox::Init() {
    UIItemBoxBase::Init();
    SetCloseButton("bg_block");
    using enum UICardItemSlot::Functions;
    SetUpItems("obj_contents",
               Usable | LongPressDetailInfo | SimpleTooltip | StackText | NewItemIcon | GradeBackground | EnchantLevel |
                   CheckTarget | AttachedOption | Broken,
               false);
}

void UIPopupItemBox::OnClickSlot(const ItemPtr& item) {
    if (Pick(item)) SetActive("btn_yes", true);
}

void UIPopupItemBox::OnItemSelectConfirmed() {
    // The box is looked up by serial again, as it may have left the bag since SetData. Without it,
    // or with nothing picked, the popup simply stays open.
    ItemPtr box = InventoryManager::Instance().GetItem(_boxSerial);
    auto picked = std::ranges::find(_rewards, Picked());
    if (!box || picked == _rewards.end()) return;
    // The request outlives this popup.
    auto request = [groupId = _groupIds[picked - _rewards.begin()]](const ItemPtr& opened, int count) {
        InventoryManager::Instance().ItemSelectedFromBox(groupId, opened, count);
    };
    if (box->count > 1) {
        UIManager::Instance().ShowUI<UIPopupOpenItemBox>([serial = _boxSerial, request](UIPopupOpenItemBox& popup) {
            // Looked up once more when the next popup is set up, so that it starts from the
            // current record or closes if there is none.
            ItemPtr left = InventoryManager::Instance().GetItem(serial);
            left ? popup.SetData(left, request) : popup.Close();
        });
    } else {
        request(box, 1);
    }
    Close();
}

}
