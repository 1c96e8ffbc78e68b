#include "client/features/inventory/detail/UIItemDetailColumn.h"

#include <algorithm>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/VantaConst.h"
#include "client/data/loaders/character/LoaderUseClassData.h"
#include "client/data/loaders/crafting/LoaderCraftingData.h"
#include "client/data/loaders/item/LoaderItemConfigData.h"
#include "client/data/loaders/item/LoaderItemEnchantData.h"
#include "client/data/loaders/item/LoaderItemNotLossData.h"
#include "client/data/loaders/shop/LoaderShopItemData.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "client/data/loaders/skill/LoaderSkillEnchantRate.h"
#include "client/features/inventory/detail/UICardItemDetailAppraisal.h"
#include "client/features/inventory/detail/UICardItemDetailAttachOptionStat.h"
#include "client/features/inventory/detail/UICardItemDetailClass.h"
#include "client/features/inventory/detail/UICardItemDetailDesc.h"
#include "client/features/inventory/detail/UICardItemDetailItemSkill.h"
#include "client/features/inventory/detail/UICardItemDetailStat.h"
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

std::string DurationText(const ItemData& row) {
    if (row.ItemType != eItemType::Potion && row.ItemType != eItemType::BuffPotion) return {};
    Row<SkillBuff> buff = DataManager::Get<LoaderSkillBuff>().GetSkillBuff(row.ItemFunction);
    int seconds = CellOf(buff, &SkillBuff::UseApplyTimeMax);
    return seconds > 0 ? UIUtil::GetTimeString2(seconds) : std::string();
}

std::string CountText(const InstanceItem& item, const ItemData& row) {
    bool isPoints = row.ItemType == eItemType::Exp || row.ItemType == eItemType::GuildExp;
    return item.count > 1 && !isPoints ? Format("{0:N0}", item.count) : std::string();
}

std::string ObtainText(const ItemData& row) {
    if (row.ItemCategory == eItemCategory::Currency) return {};
    std::vector<std::string> places = DataManager::Get<LoaderItemConfigData>().GetItemGainRoute(row.ItemId);
    if (DataManager::Get<LoaderCraftingData>().GetIsCraftingItem(row.ItemId)) places.push_back("UI_MainMenu_Making");
    if (DataManager::Get<LoaderShopItemData>().GetIsShopItemData(row.ItemId)) places.push_back("UI_MainMenu_Shop");
    std::string text;
    for (const std::string& place : places) text += (text.empty() ? "" : " / ") + Localization::Get(place);
    return text;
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
    SetDetailStatus(row, compared);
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

void UIItemDetailColumn::SetDetailStatus(const ItemData& row, const InstanceItem* compared) {
    std::string stats = UIUtil::GetCompareItemStat(*_item, compared).strStat;
    SetActive("card_stats", !stats.empty());
    if (!stats.empty()) {
        Element<UICardItemDetailStat>("card_stats")
            ->SetData(Localization::Get("UI_ItemDetail_Window_Category_StatusEffect"), stats, {}, {});
    }
    std::vector<int32_t> options = _item->optionStatList;
    std::erase(options, 0);
    SetActive("card_options", !options.empty());
    if (!options.empty()) Element<UICardItemDetailAttachOptionStat>("card_options")->UiSetData(options);
    ShowItemSkill(row);
    ShowText("card_duration", "OBRANTIX_IVENTORY_POPUP_CONTINUING_TIME", DurationText(row));
    ShowText("card_count", "UI_Mail_ItemCount", CountText(*_item, row));
    ShowText("card_autouse", "OBRANTIX_IVENTORY_POPUP_AUTOMATIC_USE",
             row.AutoUse ? Localization::Get("OBRANTIX_IVENTORY_POPUP_POSSIBLE") : std::string());
    ShowText("card_obtain", "OBRANTIX_IVENTORY_POPUP_OBTAIN", ObtainText(row));
    ShowText("card_description", "UI_ItemDetail_Window_Category_Desc", Localization::Get(row.ItemDescription));
    SetActive("card_restore", _item->IsBrokenItem());
    if (_item->IsBrokenItem()) Element<UICardItemDetailAppraisal>("card_restore")->SetData(_item->renewedId);
}

void UIItemDetailColumn::ShowItemSkill(const ItemData& row) {
    Row<SkillBaseData> skill = DataManager::Get<LoaderSkillBaseData>().GetSkillBaseData(row.ItemSkill);
    std::string name = Localization::Get(CellOf(skill, &SkillBaseData::SkillName));
    SetActive("card_skill", !name.empty());
    if (name.empty()) return;
    std::string text;
    if (!skill->SkillDescription.Empty()) {
        int rate = skill->SkillActivationRate + DataManager::Get<LoaderSkillEnchantRate>().GetSkillEnchantRate(
                                                    skill->SkillEnchantRateID, _item->enchantLevel);
        text = Localization::Format(skill->SkillDescription, rate);
    }
    Element<UICardItemDetailItemSkill>("card_skill")
        ->SetData(row.ItemSkill, skill, UIUtil::ParseColorTag(name, UIUtil::GetItemGradeColor(skill->SkillRank)), text,
                  IsEquiped());
}

void UIItemDetailColumn::ShowText(std::string_view card, std::string_view titleKey, std::string_view text) {
    SetActive(card, !text.empty());
    if (!text.empty()) Element<UICardItemDetailDesc>(card)->SetData(Localization::Get(titleKey), text);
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
