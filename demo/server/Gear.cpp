/*
 * Keeps track of what a character wears and sums up what that gives it. There is no separate list
 * of worn gear: each item stores its slot and side for both sets, and slot 0 means that it is not
 * worn in that set. PutOn, TakeOff and ChooseSet change these numbers or the chosen set and then
 * rebuild the list that others see. StatsOfGear and SkillsOfGear store nothing and work everything
 * out anew from the items at each call.
 */
#include "demo/server/Gear.h"

#include <algorithm>
#include <map>

#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderStatGroupData.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/crafting/LoaderCollectionData.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/item/LoaderItemEnchantData.h"
#include "client/data/loaders/item/LoaderItemSetData.h"
#include "demo/server/Characters.h"
#include "demo/server/Goods.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "engine/base/Lists.h"

namespace vanta::demo {
namespace {

// Throws std::out_of_range for a set that the item has no entry for.
int32_t& SlotOf(ItemPacket& item, eEquipSetType set) {
    return item.equipSlot.at(static_cast<size_t>(set));
}

void Set(ItemPacket& item, eEquipSetType set, int32_t slot, eEquipSlotLR side) {
    SlotOf(item, set) = slot;
    item.equipSlotLR.at(static_cast<size_t>(set)) = static_cast<int32_t>(side);
}

// What others see.
void ShowGear(CharacterRecord& character) {
    std::vector<OtherItemPacket>& seen = character.info.viewItemList;
    seen.clear();
    for (const ItemPacket& item : character.items) {
        auto slot = static_cast<int32_t>(item.EquipSlotType(character.equipSet));
        if (slot != 0) seen.push_back({item.itemId, slot, true});
    }
}

// Null if nothing is worn there in the chosen set.
ItemPacket* FindWorn(CharacterRecord& character, eEquipSlotType slot) {
    return FindBy(character.items, slot,
                  [&](const ItemPacket& other) { return other.EquipSlotType(character.equipSet); });
}

// The order of the checks decides which reason the player gets when several apply. The level limit
// is inclusive: an item for level 30 is refused at 29 and allowed at 30.
void CheckWearer(const CharacterRecord& character, const ItemData& item) {
    if (item.EquipSlotType == eEquipSlotType::None) throw Refusal(Result::NoEquipItem);
    if (IsBroken(item)) throw Refusal(Result::BrokenItemCanNotEquip);
    if (!Tables::Get<LoaderItemData>().IsEnableUse(item.ItemId, ClassOf(character))) {
        throw Refusal(Result::NotMatchClassType);
    }
    if (item.UseLvLimit > character.info.charProfile.level) throw Refusal(Result::NotEnoughEquipLevel);
}

// There are slots with two sides, but two items of a group are never worn together.
void CheckSide(const CharacterRecord& character, const ItemPacket& item, const ItemData& row, eEquipSlotLR side) {
    bool isSide = side == eEquipSlotLR::LeftOrNone ||
                  (side == eEquipSlotLR::Right && VantaCommon::IsEquipItemLR(row.EquipSlotType));
    if (!isSide) throw Refusal(Result::NotEquipSlotLR);
    if (row.UseGroup == 0) return;
    for (const ItemPacket& other : character.items) {
        // An item on the same side is no conflict, since PutOn replaces it. With a ring of group 5
        // on the left, a second one of that group is refused on the right but may take the place
        // of the first. The item itself is left out, so it can change sides.
        bool isBeside = &other != &item && other.EquipSlotType(character.equipSet) == row.EquipSlotType &&
                        other.EquipSlotLR(character.equipSet) != side;
        if (isBeside && RowOf(other).UseGroup == row.UseGroup) throw Refusal(Result::CannotEquipBySameItem);
    }
}

}

bool IsWorn(const ItemPacket& item) {
    return std::ranges::any_of(item.equipSlot, [](int32_t slot) { return slot != 0; });
}

bool IsBroken(const ItemData& item) {
    return item.ItemViewType == Tables::Get<LoaderConstantConfig>().GetBrokenItemViewType();
}

// Both checks come before the first change, so a Refusal leaves the character as it was. The
// returned serial names only a weapon or shield that had to go for the other, not the item
// replaced in the same slot.
int64_t PutOn(CharacterRecord& character, ItemPacket& item, eEquipSlotLR side) {
    const ItemData& row = RowOf(item);
    CheckWearer(character, row);
    CheckSide(character, item, row, side);

    eEquipSetType set = character.equipSet;
    // The side is part of the stored number, so the two sides of a slot type count as different
    // slots and the loop clears only the one that is needed.
    int32_t slot = static_cast<int32_t>(row.EquipSlotType) + static_cast<int32_t>(side);
    for (ItemPacket& other : character.items) {
        if (SlotOf(other, set) == slot) Set(other, set, 0, eEquipSlotLR::LeftOrNone);
    }
    Set(item, set, slot, side);

    // The new item is already in place here, so if both are found and the weapon needs two hands,
    // the one that is not the new item goes.
    ItemPacket* weapon = FindWorn(character, eEquipSlotType::MainWeapon);
    ItemPacket* shield = FindWorn(character, eEquipSlotType::SubEquip);
    int64_t removed = 0;
    if (weapon && shield && VantaCommon::IsTwoHandWeapon(RowOf(*weapon).ItemType)) {
        ItemPacket& former = &item == weapon ? *shield : *weapon;
        removed = former.serial;
        Set(former, set, 0, eEquipSlotLR::LeftOrNone);
    }
    ShowGear(character);
    return removed;
}

void TakeOff(CharacterRecord& character, ItemPacket& item) {
    Set(item, character.equipSet, 0, eEquipSlotLR::LeftOrNone);
    ShowGear(character);
}

// No item needs to change, because each keeps its slots for both sets.
void ChooseSet(CharacterRecord& character, eEquipSetType set) {
    character.equipSet = set;
    ShowGear(character);
}

Lookup<eStatType, int32_t> StatsOfGear(const CharacterRecord& character) {
    Lookup<eStatType, int32_t> sums;
    // A missing row adds nothing, so items without options, enchantment or set bonus need no check
    // of their own.
    auto add = [&](Row<StatOptions> options) {
        if (!options) return;
        for (const StatOption& option : *options) sums.GetOrAdd(option.Data->StatType) += option.Value;
    };
    const auto& groups = Tables::Get<LoaderStatGroupData>();
    std::map<int32_t, int> parts;
    for (const ItemPacket& item : character.items) {
        Row<ItemData> row = Tables::Get<LoaderItemData>().GetItemData(item.itemId);
        if (!row || item.EquipSlotType(character.equipSet) == eEquipSlotType::None) continue;
        add(groups.GetStatListByGroupId(row->StatGroupId));
        add(Tables::Get<LoaderItemEnchantData>().GetItemEnchantStatList(row->EnchantGroup, item.enchantLevel));
        for (int32_t groupId : item.optionStatList) add(groups.GetStatListByGroupId(groupId));
        // Counts items, not different ones: two of the same ring make two parts.
        if (row->ItemSet > 0) ++parts[row->ItemSet];
    }
    for (const auto& [setId, count] : parts) {
        // The bonuses of a set add up: three worn parts give those for one, two and three parts,
        // not just the last.
        for (int worn = 1; worn <= count; ++worn) {
            add(Tables::Get<LoaderItemSetData>().GetSetItemStatOption(setId, worn));
        }
    }
    for (const auto& [stat, points] : character.growth.given) sums.GetOrAdd(stat) += points;
    for (const auto& [id, collection] : character.collections) {
        if (collection.state != eCollectionState::Completed) continue;
        Row<CollectionData> row = Tables::Get<LoaderCollectionData>().GetCollectionData(id);
        add(groups.GetStatListByGroupId(CellOf(row, &CollectionData::StatGroupId)));
    }
    return sums;
}

// An item whose ItemSkill is 0 has none. Two worn items with the same skill give two entries, each
// with its own enchant level.
std::vector<SkillPacket> SkillsOfGear(const CharacterRecord& character) {
    std::vector<SkillPacket> skills;
    for (const ItemPacket& item : character.items) {
        if (item.EquipSlotType(character.equipSet) == eEquipSlotType::None) continue;
        int32_t skillId = CellOf(Tables::Get<LoaderItemData>().GetItemData(item.itemId), &ItemData::ItemSkill);
        if (skillId != 0) skills.push_back({skillId, item.enchantLevel});
    }
    return skills;
}

}
