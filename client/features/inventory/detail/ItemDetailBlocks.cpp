/*
 * Fills the blocks of an item's details from its record and the data tables. SetItem works out the
 * contents of each block in turn, and the helpers at the top return an empty text where there is
 * nothing to tell. Show turns that into a hidden block and a null card, so the callers fill a card
 * only if it exists and is needed. Each block is shown or hidden anew on every call, so nothing of
 * a former item stays visible.
 */
#include "client/features/inventory/detail/ItemDetailBlocks.h"

#include <algorithm>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/crafting/LoaderCraftingData.h"
#include "client/data/loaders/crafting/LoaderCraftingMaterial.h"
#include "client/data/loaders/item/LoaderItemConfigData.h"
#include "client/data/loaders/shop/LoaderShopItemData.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "client/data/loaders/skill/LoaderSkillEnchantRate.h"
#include "client/features/inventory/detail/UICardItemDetailAppraisal.h"
#include "client/features/inventory/detail/UICardItemDetailAttachOptionStat.h"
#include "client/features/inventory/detail/UICardItemDetailDesc.h"
#include "client/features/inventory/detail/UICardItemDetailItemSkill.h"
#include "client/features/inventory/detail/UICardItemDetailStat.h"
#include "client/features/inventory/detail/UICardItemDetailUtilization.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(ItemDetailBlocks);

namespace {

// Only for potions and buff potions, whose ItemFunction is the key of a buff. A time of zero or
// less gives an empty text, which hides the block.
std::string DurationText(const ItemData& row) {
    if (row.ItemType != eItemType::Potion && row.ItemType != eItemType::BuffPotion) return {};
    Row<SkillBuff> buff = DataManager::Get<LoaderSkillBuff>().GetSkillBuff(row.ItemFunction);
    int seconds = CellOf(buff, &SkillBuff::UseApplyTimeMax);
    return seconds > 0 ? UIUtil::GetTimeString2(seconds) : std::string();
}

// A count of 1 is not told, and neither is that of Exp and GuildExp, however large it is.
std::string CountText(const InstanceItem& item, const ItemData& row) {
    bool isPoints = row.ItemType == eItemType::Exp || row.ItemType == eItemType::GuildExp;
    return item.count > 1 && !isPoints ? Format("{0:N0}", item.count) : std::string();
}

// Gathers localization keys first, the gain routes before crafting and the shop, and translates
// them while joining. Two places read as "A / B", since the separator is added only once there is
// text before it. Currency gets no text at all.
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

template <class Card>
Ref<Card> ItemDetailBlocks::Show(std::string_view key, bool hasContents) {
    Ref<Card> card = GetUIEventObject<Card>(key);
    // The card is hidden here even though null is returned for it, so a block that is no longer
    // needed disappears without any work by the caller.
    if (card) card->Object().SetActive(hasContents);
    return hasContents ? card : nullptr;
}

void ItemDetailBlocks::SetItem(const InventoryManager::ItemPtr& item, const InstanceItem* compared) {
    // The row is used without a check, so the caller must make sure that there is one.
    const ItemData& row = *item->itemData();
    ShowText("card_type", "OBRANTIX_IVENTORY_POPUP_ITEM_TYPE",
             Localization::Get(DataManager::Get<LoaderItemConfigData>().GetItemViewTypeString(row.ItemViewType)));
    std::string stats = UIUtil::GetCompareItemStat(*item, compared).strStat;
    if (auto card = Show<UICardItemDetailStat>("card_stats", !stats.empty())) {
        card->SetData(Localization::Get("UI_ItemDetail_Window_Category_StatusEffect"), stats, {}, {});
    }
    // An id of 0 stands for no option: {0, 0, 0} hides the block, while {0, 41, 0} shows it and
    // passes on the whole list, zeros included.
    bool hasOptions = std::ranges::any_of(item->optionStatList, [](int32_t id) { return id != 0; });
    if (auto card = Show<UICardItemDetailAttachOptionStat>("card_options", hasOptions)) {
        card->UiSetData(item->optionStatList);
    }
    ShowSkill(*item);
    ShowText("card_duration", "OBRANTIX_IVENTORY_POPUP_CONTINUING_TIME", DurationText(row));
    ShowText("card_count", "UI_Mail_ItemCount", CountText(*item, row));
    ShowText("card_autouse", "OBRANTIX_IVENTORY_POPUP_AUTOMATIC_USE",
             row.AutoUse ? Localization::Get("OBRANTIX_IVENTORY_POPUP_POSSIBLE") : std::string());
    ShowText("card_obtain", "OBRANTIX_IVENTORY_POPUP_OBTAIN", ObtainText(row));
    // The block appears only if the lookup in the crafting materials gives something above zero.
    bool isMaterial = DataManager::Get<LoaderCraftingMaterial>().GetCraftingMaterialItem(row.ItemId) > 0;
    if (auto card = Show<UICardItemDetailUtilization>("card_utilization", isMaterial)) card->SetData(item);
    ShowText("card_description", "UI_ItemDetail_Window_Category_Desc", Localization::Get(row.ItemDescription));
    if (auto card = Show<UICardItemDetailAppraisal>("card_restore", item->IsBrokenItem())) {
        card->SetData(item->renewedId);
    }
}

// The translated name decides whether there is a block. The skill's row is dereferenced only after
// that check, so keep the early return ahead of those uses.
void ItemDetailBlocks::ShowSkill(const InstanceItem& item) {
    Row<SkillBaseData> skill = DataManager::Get<LoaderSkillBaseData>().GetSkillBaseData(item.itemData()->ItemSkill);
    std::string name = Localization::Get(CellOf(skill, &SkillBaseData::SkillName));
    auto card = Show<UICardItemDetailItemSkill>("card_skill", !name.empty());
    if (!card) return;
    std::string text;
    if (!skill->SkillDescription.Empty()) {
        // The chance in the description is the base rate plus the one for the item's enchant
        // level: 10 and 5 are told as 15. A skill without a description still shows its name, with
        // an empty text.
        int rate = skill->SkillActivationRate + DataManager::Get<LoaderSkillEnchantRate>().GetSkillEnchantRate(
                                                    skill->SkillEnchantRateID, item.enchantLevel);
        text = Localization::Format(skill->SkillDescription, rate);
    }
    card->SetData(item.itemData()->ItemSkill, skill,
                  UIUtil::ParseColorTag(name, UIUtil::GetItemGradeColor(skill->SkillRank)), text, item.IsEquipedItem());
}

// An empty text hides the block together with its title, so callers pass an empty string to leave
// it out.
void ItemDetailBlocks::ShowText(std::string_view key, std::string_view titleKey, std::string_view text) {
    if (auto card = Show<UICardItemDetailDesc>(key, !text.empty())) card->SetData(Localization::Get(titleKey), text);
}

}
