#include "client/features/inventory/detail/UIItemDetailColumn.h"

#include <algorithm>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/VantaConst.h"
#include "client/data/loaders/character/LoaderUseClassData.h"
#include "client/data/loaders/item/LoaderItemConfigData.h"
#include "client/data/loaders/item/LoaderItemEnchantData.h"
#include "client/data/loaders/item/LoaderItemNotLossData.h"
#include "client/features/inventory/detail/ItemDetailBlocks.h"
#include "client/features/inventory/detail/UICardItemDetailClass.h"
#include "client/ui/ClientConst.h"
#include "client/ui/UIManager.h"
#include "client/ui/UITooltip.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

// A sign in the header, which lights up if the item has that property, and then tells of it.
struct PropertySign {
    std::string_view button;
    std::string_view icon;
    std::string_view select;
    std::string_view text;
    bool (*has)(const ItemData& row);
};

bool StaysAtDeath(const ItemData& row) {
    using enum eItemCategory;
    return row.TimePeriodType == eTimePeriodType::EndTime ||
           !Contains(std::array{Weapon, Defense, Accessory}, row.ItemCategory) ||
           DataManager::Get<LoaderItemNotLossData>().IsItemNotLossData(row.ItemId);
}

constexpr PropertySign propertySigns[] = {
    {"btn_nowarehouseicon", "obj_nowarehouseicon", "obj_nowarehouseselect", "OBRANTIX_IVENTORY_POPUP_STORAGE_AVAILABLE",
     [](const ItemData& row) { return (row.MoveType & static_cast<int32_t>(eItemMoveType::Warehouse)) != 0; }},
    {"btn_deaddropitemicon", "obj_deaddropitemicon", "obj_deaddropitemselect", "OBRANTIX_IVENTORY_POPUP_DEATH_DROP",
     StaysAtDeath},
    {"btn_nolockitemicon", "obj_nolockitemicon", "obj_nolockitemselect", "OBRANTIX_IVENTORY_POPUP_CANNOT_LOCKED",
     [](const ItemData& row) { return row.Lock; }},
    {"btn_noautoitemicon", "obj_noautoitemicon", "obj_noatoitemselect", "OBRANTIX_IVENTORY_POPUP_UNABLE_AUTO",
     [](const ItemData& row) { return row.AutoUse; }},
    {"btn_noremoveitem", "obj_noremoveitemicon", "obj_noremoveitemselect", "OBRANTIX_IVENTORY_POPUP_NOT_REMOVEITEM",
     [](const ItemData& row) { return !row.Remove; }},
};

int SafeLevelOf(const ItemData& row) {
    return DataManager::Get<LoaderItemEnchantData>().GetMaxSafetyEnchantLevel(row.EnchantGroup);
}

}

std::string UIItemDetailColumn::EnchantInfo(const InstanceItem& item) {
    int group = CellOf(item.itemData(), &ItemData::EnchantGroup);
    Row<StatOptions> options =
        DataManager::Get<LoaderItemEnchantData>().GetItemEnchantStatList(group, item.enchantLevel);
    std::string text;
    for (const StatOption& option : options ? *options : StatOptions()) {
        if (!option.Data) continue;
        bool isRate = VantaCommon::IsCalculationAs_Per(option.Data);
        if (!text.empty()) text += '\n';
        text += UIUtil::GetStatName(option.Data->StatType) + ' ';
        text += isRate ? Format("{0}%", option.Value / 100.0) : Format("+{0}", option.Value);
    }
    return text;
}

void UIItemDetailColumn::Init() {
    SetButtonClickHandler("btn_lockitem", [this] { OnClickLock(); });
    auto explain = [this](std::string_view button, auto text) {
        SetButtonClickHandler(button, [this, button, text] {
            if (_item) UITooltip::ShowTooltip(text(*_item->itemData()), Element<Rectangle>(button));
        });
    };
    explain("btn_safetyenchanticon", [](const ItemData& row) {
        return Localization::Format("OBRANTIX_IVENTORY_POPUP_ENHANCED_SAFETY", SafeLevelOf(row));
    });
    for (const PropertySign& sign : propertySigns) {
        explain(sign.button, [&sign](const ItemData&) { return Localization::Get(sign.text); });
    }
}

void UIItemDetailColumn::SetIconFunctions(int32_t functions) {
    Icon().UseFunctions(UICardItemSlot::All, false);
    Icon().UseFunctions(functions, true);
}

void UIItemDetailColumn::Fill(const ItemPtr& item, const InstanceItem* compared, bool isLockable) {
    _item = item;
    const ItemData& row = *item->itemData();
    SetTitleData(row);
    SetItemTitleData(row, isLockable);
    SetItemDetailTimePeriod(row);
    Element<ItemDetailBlocks>("obj_blocks")->SetItem(item, compared);
    SetBottomData(row);
}

void UIItemDetailColumn::PlaceAt(Rectangle& column, const Rectangle& marker) {
    column.SetAnchorMin(marker.AnchorMin());
    column.SetAnchorMax(marker.AnchorMax());
    column.SetPivot(marker.Pivot());
    column.SetAnchoredPosition(marker.AnchoredPosition());
}

void UIItemDetailColumn::SetTitleData(const ItemData& row) {
    std::string type =
        Localization::Get(DataManager::Get<LoaderItemConfigData>().GetItemViewTypeString(row.ItemViewType));
    SetText("label_ItemType", Format("[{0}] / {1}", UIUtil::ToItemGradeString(row.ItemRank), type),
            UIUtil::GetItemGradeColor(row.ItemRank));
    SetText("label_name", _item->GetNameWithLevel());
}

void UIItemDetailColumn::SetItemTitleData(const ItemData& row, bool isLockable) {
    // A touch on what comes next selects it first.
    if (Icon().Item() != _item) Icon().GetSelectToggle()->SetOn(false);
    Icon().SetData(_item);
    SetActive("btn_lockitem", _item->serial > 0 && row.Lock && isLockable);
    SetActive("img_lock", _item->isLocked);
    SetActive("img_unlock", !_item->isLocked);
    ShowProperties(row);
    ShowRank(row.ItemRank);
    ShowUseClass(row.ClassType);
}

void UIItemDetailColumn::ShowProperties(const ItemData& row) {
    bool isEnchantable = row.EnchantGroup != 0 && !_item->IsBrokenItem();
    SetActive("btn_safetyenchanticon", isEnchantable);
    if (isEnchantable) SetText("txt_safetyenchant", Format("{0}", SafeLevelOf(row)));
    for (const PropertySign& sign : propertySigns) {
        bool isLit = sign.has(row);
        UIUtil::Interactable(Element<Button>(sign.button), isLit);
        UIUtil::SetUIColor(Element<Image>(sign.icon), isLit);
        SetActive(sign.select, isLit);
    }
}

void UIItemDetailColumn::ShowRank(eItemRank rank) {
    if (std::exchange(_shownRank, rank) == rank) return;
    std::string_view sprite = "inven_normal";
    if (rank == eItemRank::Quality) sprite = "inven_quality";
    if (rank == eItemRank::Rare) sprite = "inven_rare";
    if (rank == eItemRank::Epic) sprite = "inven_epic";
    if (rank == eItemRank::Legendary) sprite = "inven_legendary";
    auto show = Guarded([this, rank](Asset<Sprite> loaded) {
        if (loaded && _shownRank == rank) SetImage("obj_itemrankbg", std::move(loaded));
    });
    UIManager::Instance().LoadSpriteFromAtlas(eAtlasTypes::Common, std::string(sprite), show);
}

void UIItemDetailColumn::ShowUseClass(int useClassId) {
    SetActive("card_class", useClassId != ClientConst::USECLASS_IMPOSSIBLE);
    if (useClassId == ClientConst::USECLASS_IMPOSSIBLE) return;
    static const std::vector<eCharacterClass> nobody;
    auto classes = DataManager::Get<LoaderUseClassData>().GetUseClassData(useClassId);
    const std::vector<eCharacterClass>* listed = classes ? &*classes : &nobody;
    Element<UICardItemDetailClass>("card_class")
        ->SetData(useClassId == VantaConst::ALL_POSSIBLE_USECLASS_ID ? nullptr : listed);
}

void UIItemDetailColumn::SetItemDetailTimePeriod(const ItemData& row) {
    bool isTimed = row.TimePeriodType == eTimePeriodType::EndTime;
    SetActive("obj_timeperiod", isTimed);
    if (isTimed) SetText("txt_timeperiod", Localization::Get(row.TimePeriodDescription));
}

void UIItemDetailColumn::SetBottomData(const ItemData& row) {
    SetText("txt_attachOption", Localization::Get("UI_ItemDetail_AttachOption"),
            row.AttachOptionSlot < 1 ? Color::FromBytes(136, 136, 136) : Color());
    float weight = row.ItemWeight * static_cast<float>(std::max<int64_t>(_item->count, 1));
    if (weight >= 0) SetText("txt_weight", Format("{0}", weight));
}

void UIItemDetailColumn::OnClickLock() {
    if (!_item) return;
    // Until the server can have answered.
    constexpr float Block = 1;
    InventoryManager::ItemLock(_item, !_item->isLocked);
    SetButtonBlock("btn_lockitem", Block);
}

}
