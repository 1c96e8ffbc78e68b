/*
 * Fills the header, icon, blocks and footer of a column from one item and its row. Fill stores the
 * item first, because the helpers that it calls read it from the member, and so does the lock
 * button later. The background for the rank is loaded on its own and may arrive after the rest.
 * Derived windows choose what the icon can do, call Fill and place the column.
 */
#include "client/features/inventory/detail/UIItemDetailColumn.h"

#include <algorithm>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/item/LoaderItemEnchantData.h"
#include "client/features/inventory/detail/ItemDetailBlocks.h"
#include "client/features/inventory/detail/ItemProperties.h"
#include "client/features/inventory/detail/UICardItemDetailClass.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"

namespace vanta {

std::string UIItemDetailColumn::EnchantInfo(const InstanceItem& item) {
    int group = CellOf(item.itemData(), &ItemData::EnchantGroup);
    Row<StatOptions> options =
        DataManager::Get<LoaderItemEnchantData>().GetItemEnchantStatList(group, item.enchantLevel);
    std::string text;
    // Without a row for this group and level the loop has nothing to run over, and the text stays
    // empty.
    for (const StatOption& option : options ? *options : StatOptions()) {
        if (!option.Data) continue;
        bool isRate = VantaCommon::IsCalculationAs_Per(option.Data);
        if (!text.empty()) text += '\n';
        text += UIUtil::GetStatName(option.Data->StatType) + ' ';
        // Rates are stored in hundredths of a percent: 250 is told as 2.5%, while a plain 12
        // becomes +12.
        text += isRate ? Format("{0}%", option.Value / 100.0) : Format("+{0}", option.Value);
    }
    return text;
}

void UIItemDetailColumn::Init() {
    SetButtonClickHandler("btn_lockitem", [this] { OnClickLock(); });
}

void UIItemDetailColumn::SetIconFunctions(int32_t functions) {
    // Everything is switched off first, so functions from an earlier call or the prefab do not
    // remain.
    Icon().UseFunctions(UICardItemSlot::All, false);
    Icon().UseFunctions(functions, true);
}

// The item must not be null either, as its row is read at once.
void UIItemDetailColumn::Fill(const ItemPtr& item, const InstanceItem* compared, bool isLockable) {
    _item = item;
    const ItemData& row = *item->itemData();
    SetTitleData(row);
    SetItemTitleData(row, isLockable);
    SetItemDetailTimePeriod(row);
    Element<ItemDetailBlocks>("obj_blocks")->SetItem(item, compared);
    SetBottomData(row);
}

// Anchors, pivot and position are taken together, since the position has a meaning only relative
// to the other two. The marker's size is not read.
void UIItemDetailColumn::PlaceAt(Rectangle& column, const Rectangle& marker) {
    column.SetAnchorMin(marker.AnchorMin());
    column.SetAnchorMax(marker.AnchorMax());
    column.SetPivot(marker.Pivot());
    column.SetAnchoredPosition(marker.AnchoredPosition());
}

void UIItemDetailColumn::SetTitleData(const ItemData& row) {
    SetText("label_ItemType", UIUtil::GetItemGradeAndType(row), UIUtil::GetItemGradeColor(row.ItemRank));
    SetText("label_name", _item->GetNameWithLevel());
}

void UIItemDetailColumn::SetItemTitleData(const ItemData& row, bool isLockable) {
    // A touch on what comes next selects it first.
    if (Icon().Item() != _item) Icon().GetSelectToggle()->SetOn(false);
    Icon().SetData(_item);
    // Items without a serial, such as those only displayed, cannot be locked; the row and the
    // caller must allow it, too.
    SetActive("btn_lockitem", _item->serial > 0 && row.Lock && isLockable);
    SetActive("img_lock", _item->isLocked);
    SetActive("img_unlock", !_item->isLocked);
    Element<ItemProperties>("obj_properties")->SetItem(*_item);
    ShowRank(row.ItemRank);
    Element<UICardItemDetailClass>("card_class")->SetData(row.ClassType);
}

void UIItemDetailColumn::ShowRank(eItemRank rank) {
    // The new rank is stored and the old one compared in one step. The member is empty at first
    // and equals no rank then, so the first call does load.
    if (std::exchange(_shownRank, rank) == rank) return;
    std::string_view sprite = "inven_normal";
    if (rank == eItemRank::Quality) sprite = "inven_quality";
    if (rank == eItemRank::Rare) sprite = "inven_rare";
    if (rank == eItemRank::Epic) sprite = "inven_epic";
    if (rank == eItemRank::Legendary) sprite = "inven_legendary";
    // Another item may be shown by the time the sprite arrives. Comparing the rank again keeps a
    // late sprite from replacing the newer one.
    auto show = Guarded([this, rank](Asset<Sprite> loaded) {
        if (loaded && _shownRank == rank) SetImage("obj_itemrankbg", std::move(loaded));
    });
    UIManager::Instance().LoadSpriteFromAtlas(eAtlasTypes::Common, std::string(sprite), show);
}

void UIItemDetailColumn::SetItemDetailTimePeriod(const ItemData& row) {
    bool isTimed = row.TimePeriodType == eTimePeriodType::EndTime;
    SetActive("obj_timeperiod", isTimed);
    if (isTimed) SetText("txt_timeperiod", Localization::Get(row.TimePeriodDescription));
}

void UIItemDetailColumn::SetBottomData(const ItemData& row) {
    SetText("txt_attachOption", Localization::Get("UI_ItemDetail_AttachOption"),
            row.AttachOptionSlot < 1 ? Color::FromBytes(136, 136, 136) : Color());
    // A count of 0 weighs as one piece: at 0.5 each, a count of 0 gives 0.5 and a count of 3 gives
    // 1.5.
    float weight = row.ItemWeight * static_cast<float>(std::max<int64_t>(_item->count, 1));
    if (weight >= 0) SetText("txt_weight", Format("{0}", weight));
}

void UIItemDetailColumn::OnClickLock() {
    if (!_item) return;
    // Until the server can have answered.
    constexpr float Block = 1;
    // This asks for the opposite of the present state. The lock images are not touched here; they
    // follow with the next Fill.
    InventoryManager::ItemLock(_item, !_item->isLocked);
    SetButtonBlock("btn_lockitem", Block);
}

}
