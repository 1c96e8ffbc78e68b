/*
 * Shows the parts of one item set, how many of them are worn, and what the set adds at each step.
 * SetData drives it all and runs again with the same item whenever the equipment changes. The
 * parts are filled at once, the stat cards only when their template has loaded. While the item
 * stays the same, existing cards are kept and just told the new count. The static count methods
 * also serve the item detail popup.
 */
#include "client/features/inventory/detail/UIPopupSetItem.h"

#include <algorithm>

#include "client/core/text/Localization.h"
#include "client/data/Columns.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/item/LoaderItemSetData.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/ui/UITooltip.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(UIPopupSetItem, "UI/Inventory/UIPopupSetItem.prefab");

namespace {

const LoaderItemSetData& ItemSets() {
    return DataManager::Get<LoaderItemSetData>();
}

bool IsAnyWorn(const std::vector<int>& itemIds, const InventoryManager::Items& worn) {
    return std::ranges::any_of(worn, [&](const auto& item) { return Contains(itemIds, item->itemId); });
}

}

// Without a player the list is empty, so the counts read 0 and no part is marked.
InventoryManager::Items UIPopupSetItem::WornOfSet(int setId) {
    ZonePlayer* player = ZonePlayer::Existing();
    return player ? player->Equipment().GetEquipSetItem(setId) : Items();
}

std::string UIPopupSetItem::WornCountText(int setId) {
    auto worn = static_cast<int>(WornOfSet(setId).size());
    std::string_view key =
        worn < 1 ? "UI_Item_Detail_PopUp_CurrentEquipCount" : "UI_ItemSet_Detail_PopUp_CurrentEquipCount";
    return Localization::Format(key, worn, ItemSets().GetItemSetTotalCount(setId));
}

void UIPopupSetItem::SetData(const InventoryManager::ItemPtr& item) {
    // Compared before _curItem is overwritten; afterwards it would be true for every item.
    bool isSameItem = item == _curItem;
    _curItem = item;
    // No item counts as set 0.
    Row<ItemSetData> set = ItemSets().GetItemSetData(item ? CellOf(item->itemData(), &ItemData::ItemSet) : 0);
    if (!set) return Close();

    Items worn = WornOfSet(set->ItemSetId);
    int count = static_cast<int>(worn.size());
    std::string counts = WornCountText(set->ItemSetId);
    SetText("txt_setitemtitle", Localization::Get(set->ItemSetName));
    SetText("txt_setequipcount", counts);
    SetText("txt_bottomsetequipcount", counts);
    SetActive("obj_setline", count > 0);

    // Built once, as they depend on the table and not on the set. Both are read with the same
    // index, so there must be as many group columns as name columns.
    static const auto names = NumberedColumns<Text, ItemSetData>("ItemSetEquipGroupName{0:D2}");
    static const auto groupIds = NumberedColumns<int32_t, ItemSetData>("ItemSetEquipGroupId{0:D2}");
    for (size_t i = 0; i < names.size(); ++i) SetPartItem(i, names[i](*set), groupIds[i](*set), worn);

    // Taking off one of three worn parts passes 2 to the existing cards. An empty list can mean
    // that a load is still under way with an old count, so a new load is started then.
    isSameItem && !_setStatList.empty() ? StatUpdate(count) : ShowSetStats(set->ItemSetId, count);
}

void UIPopupSetItem::Init() {
    for (std::string_view key : {"btn_cancel", "btn_confirm", "btn_close"}) {
        SetCloseButton(key, eUISoundType::buttonClick);
    }
}

void UIPopupSetItem::OnShow() {
    if (ZonePlayer* player = ZonePlayer::Existing()) {
        ListenWhileShown(player->Equipment().OnEquipUpdate, [this] { OnEquipUpdate(); });
    }
}

// Places count from 0 but elements from 1: idx 0 fills btn_partitem_1. A place needs both a name
// and a group, otherwise it is hidden.
void UIPopupSetItem::SetPartItem(size_t idx, std::string_view nameKey, int groupId, const Items& worn) {
    std::string button = Format("btn_partitem_{0}", idx + 1);
    std::string name = Format("txt_partitemname_{0}", idx + 1);
    bool isUsed = !nameKey.empty() && groupId != 0;
    SetActive(button, isUsed);
    SetActive(name, isUsed);
    if (!isUsed) return;

    bool isWorn = IsAnyWorn(ItemSets().GetEquipItemIdList(groupId), worn);
    // The group's row is checked before its rank is asked for; without one, even a worn part keeps
    // the default colour.
    Color color = isWorn && ItemSets().GetItemSetEquipGroupData(groupId)
                      ? UIUtil::GetItemGradeColor(ItemSets().GetGroupRank(groupId))
                      : GetUIEventObjectMetaColor("partnamedefaultcolor");
    SetText(name, Localization::Get(nameKey), color);
    SetImageColor(Format("img_underline_{0}", idx + 1), color);
    SetActive(Format("obj_setmark_{0}", idx + 1), isWorn);
    // Set anew each time, because the same button stands for another group when the popup shows
    // another set.
    SetButtonClickHandler(button, [this, button, groupId] { ShowToolTip(Element<Rectangle>(button), groupId); });
}

void UIPopupSetItem::ShowToolTip(Ref<Rectangle> button, int groupId) const {
    Row<ItemSetEquipGroup> group = ItemSets().GetItemSetEquipGroupData(groupId);
    if (!group || !_curItem) return;
    static const auto itemIds = NumberedColumns<int32_t, ItemSetEquipGroup>("RequierEquipItemId{0:D2}");
    // Asked for at the click and not captured with the handler, so the tooltip matches what is
    // worn now.
    Items worn = WornOfSet(CellOf(_curItem->itemData(), &ItemData::ItemSet));
    std::string text;
    for (const auto& itemId : itemIds) {
        Row<ItemData> item = DataManager::Get<LoaderItemData>().GetItemData(itemId(*group));
        // Ids without an item row are skipped before the line break is added, so they leave no
        // blank lines.
        if (!item) continue;
        if (!text.empty()) text += '\n';
        text += IsAnyWorn({item->ItemId}, worn) ? UIUtil::GetColoredName(*item) : Localization::Get(item->ItemName);
    }
    UITooltip::ShowTooltip(text, button, UITooltip::PosType::Right);
}

void UIPopupSetItem::ShowSetStats(int setId, int wornCount) {
    ClearSetStatList();
    // If two loads, 1 and 2, are started before the first ends, _statLoad is 2 by then. Load 1
    // creates nothing and load 2 makes the cards, which would otherwise appear twice.
    UIManager::LoadUI<UICardSetItemStat>(Guarded([this, setId, wornCount, load = ++_statLoad](Asset<Template> source) {
        if (source && load == _statLoad) CreateSetStats(*source, setId, wornCount);
    }));
}

void UIPopupSetItem::CreateSetStats(const Template& source, int setId, int wornCount) {
    Row<Lookup<int, int>> steps = ItemSets().GetOptionStatDic(setId);
    if (!steps) return;
    for (const auto& [count, statGroupId] : *steps) {
        Ref<UICardSetItemStat> card = UIManager::Instantiate<UICardSetItemStat>(source, Element("obj_setstatcontent"));
        if (!card) return;
        card->SetData(count, statGroupId, wornCount);
        _setStatList.push_back(card);
    }
}

void UIPopupSetItem::StatUpdate(int wornCount) {
    for (const Ref<UICardSetItemStat>& card : _setStatList) card->UpdateUI(wornCount);
}

void UIPopupSetItem::ClearSetStatList() {
    // The cards' objects hang in the popup's content element, so dropping the references alone
    // would not remove them.
    for (const Ref<UICardSetItemStat>& card : _setStatList) card->Object().Destroy();
    _setStatList.clear();
}

}
