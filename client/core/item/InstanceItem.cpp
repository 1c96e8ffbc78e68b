/*
 * Joins the server's record of an item with its row in the item table. Copy or a constructor looks
 * the row up and keeps it, and the questions about the item's kind then read it through Cell, Is
 * and LinksTo. The lists equipSlot and equipSlotLR are indexed by equipment set, so FillEquipSets
 * has to size them before SetEquip or WornAt is called. The cooldown is kept apart from the
 * record: Copy leaves it as it is.
 */
#include "client/core/item/InstanceItem.h"

#include <algorithm>

#include "client/core/Neighbours.h"
#include "client/core/text/Localization.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderStatGroupData.h"
#include "client/data/loaders/character/LoaderUseClassData.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/item/LoaderItemEnchantData.h"
#include "client/data/loaders/shop/LoaderTradeData.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "client/protocol/Trade.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"

namespace vanta {

InstanceItem::InstanceItem(const ItemPacket& pk) {
    Copy(pk);
}

// The buff is not looked up here: seData() stays null until Copy is called.
InstanceItem::InstanceItem(int itemId, int64_t count, int enchantLevel, int renewedId)
    : ItemPacket{.itemId = itemId, .count = count, .enchantLevel = enchantLevel, .renewedId = renewedId},
      _itemData(DataManager::Get<LoaderItemData>().GetItemData(itemId)) {
    FillEquipSets();
}

InstanceItem::InstanceItem(const TradeItemPacket& offer)
    : InstanceItem(offer.itemId, offer.count, offer.enchantLevel, offer.renewedId) {
    optionStatList = offer.optionStatList;
}

void InstanceItem::Copy(const ItemPacket& pk) {
    ItemPacket::Copy(pk);
    // A count of -1 becomes 0. ItemUtil::AddCounts relies on counts that are not negative.
    count = std::max<int64_t>(count, 0);
    FillEquipSets();
    _itemData = DataManager::Get<LoaderItemData>().GetItemData(itemId);
    // This reads the row set just above, so the two lines can't change places. The null also
    // clears the buff of an item that was here before.
    _seData = IsSkillBuffItem() ? DataManager::Get<LoaderSkillBuff>().GetSkillBuff(_itemData->ItemFunction) : nullptr;
}

std::string InstanceItem::GetNameLocalized() const {
    return Localization::Get(Cell(&ItemData::ItemName));
}

std::string InstanceItem::GetNameWithLevel() const {
    return enchantLevel > 0 ? Format("+{0} {1}", enchantLevel, GetNameLocalized()) : GetNameLocalized();
}

StatOptions InstanceItem::GetModuleList() const {
    StatOptions modules;
    auto append = [&](Row<StatOptions> options) {
        if (options) modules.insert(modules.end(), options->begin(), options->end());
    };
    append(DataManager::Get<LoaderStatGroupData>().GetStatListByGroupId(Cell(&ItemData::StatGroupId)));
    int enchantGroup = Cell(&ItemData::EnchantGroup);
    if (enchantLevel <= 0 || enchantGroup <= 0) return modules;
    append(DataManager::Get<LoaderItemEnchantData>().GetItemEnchantStatList(enchantGroup, enchantLevel));
    return modules;
}

void InstanceItem::SetEquip(eEquipSlotType slotType, eEquipSlotLR slotLR) {
    auto set = static_cast<size_t>(GamePlayer::Get().EquipSet());
    equipSlotLR[set] = static_cast<int32_t>(slotLR);
    // Adds the side stored just above: a type of value 5 with a side of value 1 becomes 6.
    equipSlot[set] = static_cast<int32_t>(slotType) + equipSlotLR[set];
}

void InstanceItem::FillEquipSets() {
    size_t sets = EnumValues<eEquipSetType>().size();
    // Slots that are already there keep their values, and new ones start at 0, which means not
    // worn.
    equipSlot.resize(sets);
    equipSlotLR.resize(sets);
}

void InstanceItem::FillEmptyOptionStatList() {
    // Raised to 0 before the cast, since -1 as size_t would ask for an enormous list.
    auto slots = static_cast<size_t>(std::max(Cell(&ItemData::AttachOptionSlot), 0));
    // The list can only grow: with 3 slots {7} becomes {7, 0, 0}, and a longer list keeps its
    // options.
    if (optionStatList.size() < slots) optionStatList.resize(slots);
}

bool InstanceItem::IsEmptyOptionStatList() const {
    // One free slot is enough: {7, 0} gives true, while {7, 8} and a list without slots give
    // false.
    return Contains(optionStatList, 0);
}

bool InstanceItem::CanUseItem(eCharacterClass classType) const {
    return DataManager::Get<LoaderUseClassData>().IsEnableUse(Cell(&ItemData::ClassType), classType);
}

bool InstanceItem::IsEquipedItem() const {
    return EquipSlotType(GamePlayer::Get().EquipSet()) != eEquipSlotType::None;
}

bool InstanceItem::IsEquipedSetItem() const {
    return std::ranges::any_of(equipSlot, [](int32_t slot) { return slot > 0; });
}

bool InstanceItem::IsEquipment() const {
    return VantaCommon::IsEquipment(Cell(&ItemData::ItemCategory));
}

bool InstanceItem::IsCashAccessory() const {
    return Is({eItemType::Bracelet, eItemType::SpiralCore, eItemType::CrossLink});
}

bool InstanceItem::IsBrokenItem() const {
    // Asks for the row first, so that an item without one is not broken, whatever type the
    // configuration names.
    return _itemData && _itemData->ItemViewType == DataManager::Get<LoaderConstantConfig>().GetBrokenItemViewType();
}

bool InstanceItem::IsEnchantable(bool canEnchantOnly) const {
    int maxLevel = DataManager::Get<LoaderItemEnchantData>().GetItemEnchantMaxLevel(Cell(&ItemData::EnchantGroup));
    // With a highest level of 10, an unlocked item passes at 9 but not at 10.
    return IsEquipment() && (!canEnchantOnly || (!isLocked && enchantLevel < maxLevel));
}

bool InstanceItem::IsTradableItem() const {
    constexpr auto Trade = static_cast<int32_t>(eItemMoveType::Trade);
    // MoveType is a set of bits. The bit for trade is not enough: the item also needs a row in the
    // trade table.
    return (Cell(&ItemData::MoveType) & Trade) != 0 && DataManager::Get<LoaderTradeData>().GetTradeData(itemId);
}

bool InstanceItem::IsTeleportItem() const {
    eLinkDataTable table = Cell(&ItemData::LinkDataTable);
    return Is({eItemType::RandomTeleportStone}) || table == eLinkDataTable::TeleportData ||
           table == eLinkDataTable::TeleportLinkData;
}

bool InstanceItem::Is(std::initializer_list<eItemType> types) const {
    return Contains(types, Cell(&ItemData::ItemType));
}

bool InstanceItem::LinksTo(eLinkDataTable table) const {
    // ItemFunction is the id within the linked table, and 0 means that there is no link.
    return Cell(&ItemData::LinkDataTable) == table && Cell(&ItemData::ItemFunction) != 0;
}

void InstanceItem::SetLimitCooltime(DateTime time, int seconds) {
    // The end and the total change together or not at all. With 30 seconds left of 30, a new
    // cooldown of 10 seconds leaves both alone.
    if (time <= _endCooldown) return;
    _endCooldown = time;
    _totalCooldown = seconds;
}

bool InstanceItem::IsCooldownRunning() const {
    return _endCooldown != DateTime() && _endCooldown > TroskUtil::ServerTime();
}

int InstanceItem::GetLeftCooldownMs() const {
    if (!IsCooldownRunning()) return 0;
    // The clock is read a second time here and may have passed the end, hence the 0. The upper
    // bound, almost 25 days, keeps the cast to int defined.
    return static_cast<int>(
        std::clamp<double>((_endCooldown - TroskUtil::ServerTime()).TotalMilliseconds(), 0, INT32_MAX));
}

float InstanceItem::GetLeftCooldownPer() const {
    // With 3000 ms left of 10 seconds this is 3000 / 10000 = 0.3. A total of 0 is kept out of the
    // division.
    return IsCooldownRunning() && _totalCooldown > 0 ? GetLeftCooldownMs() / (_totalCooldown * 1000.0f) : 1;
}

}
