/*
 * Answers from the data tables which materials go with which equipment and what they may yield,
 * and words the results for the player. For attached options the path runs from the two item types
 * to an ItemAttachOption row, from there by step to stat groups, and then to the options of each
 * group with their rates. Enchanting is separate: it checks scrolls against equipment, compares
 * stats and skill rates before and after, and turns the server's reply into text. Nothing is
 * stored here, so calls may come in any order once the tables are loaded.
 */
#include "client/core/item/EnchantUtil.h"

#include <algorithm>
#include <cstdlib>

#include "client/core/item/InstanceItem.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderStatData.h"
#include "client/data/loaders/character/LoaderStatGroupData.h"
#include "client/data/loaders/item/LoaderItemAttachOption.h"
#include "client/data/loaders/item/LoaderItemAttachOptionGroup.h"
#include "client/data/loaders/item/LoaderItemAttachOptionStat.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/protocol/ItemGrowth.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

eItemType TypeOf(const InstanceItem& item) {
    return CellOf(item.itemData(), &ItemData::ItemType);
}

Row<ItemAttachOption> AttachOptionOf(eItemType equipment, eItemType material) {
    return DataManager::Get<LoaderItemAttachOption>().GetItemAttachOptionData(equipment, material);
}

const std::vector<ItemAttachGroupData>& GroupsOfStep(const ItemAttachOption& attach, int step) {
    return DataManager::Get<LoaderItemAttachOptionGroup>().GetItemAttachGroupDataList(attach.AttachOptionGroupID, step);
}

// Any material other than AttachOption01 reads the second rate, so callers must have made sure
// that the type is one for attaching.
int32_t RateOf(const ItemAttachOptionStat& option, eItemType material) {
    return material == eItemType::AttachOption01 ? option.AttachOption01GetRate : option.AttachOption02GetRate;
}

// Those that the material can give.
RowList<ItemAttachOptionStat> OptionsOfGroup(int groupId, eItemType material) {
    RowList<ItemAttachOptionStat> options = DataManager::Get<LoaderItemAttachOptionStat>().GetAttachOptionList(groupId);
    // Ranges, value lists and step lists all read groups through this filter, so they agree on
    // what can be had. A row with the rates 500 and 0 stays for AttachOption01 and is dropped for
    // AttachOption02.
    std::erase_if(options, [material](Row<ItemAttachOptionStat> row) { return RateOf(*row, material) == 0; });
    return options;
}

// Nullopt if no row of the group is left for the material, so that the caller shows no range
// instead of one from 0 to 0.
std::optional<EnchantUtil::OptionRange> RangeOf(const ItemAttachGroupData& group, eItemType material) {
    std::optional<EnchantUtil::OptionRange> range;
    for (Row<ItemAttachOptionStat> row : OptionsOfGroup(group.optionStatGroupId, material)) {
        auto [stat, value] = EnchantUtil::GetItemAttachOptionStat(row->StatGroupDataId);
        // The first row sets the stat and both bounds, and later rows only widen them: 30, 10, 20
        // end as 10 to 30. The stats of later rows are not compared, so a group has to keep to one
        // stat. The rate is that of the whole group, not of a value in it.
        if (!range) range = EnchantUtil::OptionRange{stat, group.rate, value, value, group.optionStatGroupId};
        range->minimum = std::min(range->minimum, value);
        range->maximum = std::max(range->maximum, value);
    }
    return range;
}

}

// The group names its stat by text, hence the second lookup. A group whose stat name is unknown
// gives None and 0 too.
EnchantUtil::OptionStat EnchantUtil::GetItemAttachOptionStat(int statGroupTableID) {
    Row<StatGroupData> group = DataManager::Get<LoaderStatGroupData>().GetStatGroupData(statGroupTableID);
    if (!group) return {};
    Row<StatData> stat = DataManager::Get<LoaderStatData>().GetStatDataByName(group->StatData01);
    return stat ? OptionStat{stat->StatType, group->StatValue01} : OptionStat{};
}

std::string EnchantUtil::ToValueText(OptionStat option) {
    std::string_view sign = option.value < 0 ? "-" : "+";
    // Widened first, because the magnitude of the lowest int32_t does not fit into 32 bits. The
    // sign is written apart: -250 of a percentage stat becomes "-" and 2.5, thus "-2.5%", and 0
    // becomes "+0".
    int64_t magnitude = std::abs(int64_t{option.value});
    return VantaCommon::IsCalculationAs_Per(option.stat) ? Format("{0}{1}%", sign, static_cast<double>(magnitude) / 100)
                                                         : Format("{0}{1}", sign, magnitude);
}

std::string EnchantUtil::ToOptionText(OptionStat option) {
    Row<StatData> stat = DataManager::Get<LoaderStatData>().GetStatDataByType(option.stat);
    return Localization::Get(CellOf(stat, &StatData::Name)) + " " + ToValueText(option);
}

std::vector<EnchantUtil::OptionLine> EnchantUtil::GetItemAllAttachOptionsProperty(
    const std::vector<int32_t>& statGroupTableIDs) {
    std::vector<OptionLine> lines;
    for (int32_t id : statGroupTableIDs) {
        // Counts finished lines, not ids, so empty slots don't use up the room: 0, 5, 0, 7 still
        // gives the lines of 5 and 7.
        if (lines.size() == UI_ATTACHOPTION_SLOT_MAX_COUNT) break;
        if (id == 0) continue;
        lines.push_back({ToOptionText(GetItemAttachOptionStat(id)), GetItemAttachOptionStatColor(id)});
    }
    return lines;
}

Color EnchantUtil::GetStatColor(eStatColorType type) {
    constexpr uint32_t Colors[] = {0xABABABFF, 0xABABABFF, 0x5B7E23FF, 0x3E78C7FF, 0xB94135FF, 0x8F47B8FF};
    auto index = static_cast<size_t>(type);
    // The colors stand in the order of the enum's values, so a new value needs an entry at its
    // place. One beyond the table gets a default Color.
    return index < std::size(Colors) ? Color::FromRgba(Colors[index]) : Color();
}

eStatColorType EnchantUtil::GetItemAttachOptionStatColorType(int statGroupTableID) {
    return DataManager::Get<LoaderItemAttachOptionStat>().GetStatColorType(statGroupTableID);
}

Row<ItemAttachOption> EnchantUtil::FindAttachOption(const InstanceItem& equipment, const InstanceItem& material) {
    // The slots are checked apart from the table, whose rows know only item types: an item without
    // slots is turned down even if its type has a row.
    if (CellOf(equipment.itemData(), &ItemData::AttachOptionSlot) < 1) return {};
    return AttachOptionOf(TypeOf(equipment), TypeOf(material));
}

std::vector<std::vector<EnchantUtil::OptionRange>> EnchantUtil::GetItemAllAttachableOptions(
    const InstanceItem& equipment, eItemType material) {
    Row<ItemAttachOption> attach = AttachOptionOf(TypeOf(equipment), material);
    if (!attach) return {};
    // One list for each slot, and a slot without options keeps its empty list, so that the index
    // still tells the slot. Index 0 asks the tables for step 1.
    std::vector<std::vector<OptionRange>> steps(CellOf(equipment.itemData(), &ItemData::AttachOptionSlot));
    for (size_t i = 0; i < steps.size(); ++i) {
        for (const ItemAttachGroupData& entry : GroupsOfStep(*attach, static_cast<int>(i) + 1)) {
            std::optional<OptionRange> range = RangeOf(entry, material);
            if (range) steps[i].push_back(*range);
        }
    }
    return steps;
}

std::vector<EnchantUtil::ValueRate> EnchantUtil::GetItemAttachOptionStatList(int statGroupsId, eItemType material) {
    std::vector<ValueRate> values;
    for (Row<ItemAttachOptionStat> row : OptionsOfGroup(statGroupsId, material)) {
        // Rows are not merged, so a value that stands in two rows comes twice, each time with its
        // own rate.
        values.push_back({GetItemAttachOptionStat(row->StatGroupDataId).value, RateOf(*row, material)});
    }
    return values;
}

EnchantUtil::AttachableOption EnchantUtil::GetAttachableOption(int32_t statGroupTableID) {
    return {statGroupTableID, GetItemAttachOptionStat(statGroupTableID),
            GetItemAttachOptionStatColorType(statGroupTableID)};
}

// Takes types instead of items, so the step is not checked against the slots of any item. Entries
// follow the order of the groups and then of their rows, without their rates.
std::vector<EnchantUtil::AttachableOption> EnchantUtil::GetItemAllAttachableOptionsByStep(eItemType equipment,
                                                                                          eItemType material,
                                                                                          int step) {
    Row<ItemAttachOption> attach = AttachOptionOf(equipment, material);
    if (!attach) return {};
    std::vector<AttachableOption> options;
    for (const ItemAttachGroupData& entry : GroupsOfStep(*attach, step)) {
        for (Row<ItemAttachOptionStat> row : OptionsOfGroup(entry.optionStatGroupId, material)) {
            options.push_back(GetAttachableOption(row->StatGroupDataId));
        }
    }
    return options;
}

bool EnchantUtil::IsMatchingEnchantItem(const InstanceItem& equipment, const InstanceItem& material,
                                        bool checkDoomEnchant) {
    if (!equipment.itemData() || !VantaCommon::IsSuitableEnchantScroll(*equipment.itemData(), TypeOf(material))) {
        return false;
    }
    // Only a doomed scroll on an item of level 0 fails here, and only if the caller asks for the
    // check.
    return !checkDoomEnchant || !material.IsDoomedEnchantScroll() || equipment.enchantLevel > 0;
}

bool EnchantUtil::CompareToEnchant(const InstanceItem& source, const InstanceItem& target, bool checkDoomEnchant) {
    // If the source is not equipment, the target is taken for it unchecked; with two materials it
    // is left to the scroll check to refuse the pair.
    return source.IsEquipment() ? IsMatchingEnchantItem(source, target, checkDoomEnchant)
                                : IsMatchingEnchantItem(target, source, checkDoomEnchant);
}

bool EnchantUtil::CompareToAttachOption(const InstanceItem& source, const InstanceItem& target) {
    return source.IsEquipment() ? CanAttachableOption(source, target) : CanAttachableOption(target, source);
}

// With A 5 and B 3 before, and B 3 and C 2 after, the result is B NotChanged, C New from 0 to 2,
// and A Deleted from 5 to 0.
std::vector<EnchantUtil::StatChange> EnchantUtil::GetDiffAllStatConditions(const OrderedMap<eStatType, float>& before,
                                                                           const OrderedMap<eStatType, float>& after) {
    std::vector<StatChange> changes;
    for (const auto& [stat, value] : after) {
        const float* former = before.Find(stat);
        eStatCondition condition = !former            ? eStatCondition::New
                                   : *former != value ? eStatCondition::Changed
                                                      : eStatCondition::NotChanged;
        changes.push_back({stat, condition, former ? *former : 0, value});
    }
    for (const auto& [stat, value] : before) {
        if (!after.Find(stat)) changes.push_back({stat, eStatCondition::Deleted, value, 0});
    }
    return changes;
}

// The skill is taken from `before` for both lookups, so the two rates differ by enchant level
// alone. If either level has no rate there is no result, as half a comparison can't be shown.
std::optional<EnchantUtil::SkillRates> EnchantUtil::GetItemSkillRate(const InstanceItem& before,
                                                                     const InstanceItem& after) {
    const auto& skills = DataManager::Get<LoaderSkillBaseData>();
    int skill = CellOf(before.itemData(), &ItemData::ItemSkill);
    std::optional<int> former = skills.GetSkillEnchantRate(skill, before.enchantLevel);
    std::optional<int> next = skills.GetSkillEnchantRate(skill, after.enchantLevel);
    return former && next ? std::optional(SkillRates{*former, *next}) : std::nullopt;
}

std::string EnchantUtil::ToOutcomeText(const SC_EnchantItem& reply) {
    // Built from the id in the reply just to ask for the scroll's kind and name, so it does not
    // depend on the used scroll still being in the inventory.
    InstanceItem scroll(static_cast<int>(reply.materialItemId), 1);
    switch (reply.result) {
        case ePacketCommonResult::DestoryItemByEnchant:
            return Localization::Get("UIPK_DestoryItemByEnchant");
        case ePacketCommonResult::NoChangeItemByEnchant:
            return Localization::Get("UIPK_NoChangeItemByEnchant");
        case ePacketCommonResult::Success:
            return scroll.IsDoomedEnchantScroll()
                       ? Localization::Format("SystemMessage_DarkEnchant_01", scroll.GetNameLocalized())
                       : Localization::Get("UI_Enchant_Success");
        // Callers have to expect the empty text and show nothing for it, or a message of their
        // own.
        default:
            return {};
    }
}

}
