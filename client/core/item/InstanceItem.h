#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>
#include <vector>

#include "client/core/item/ItemUtil.h"
#include "client/data/Row.h"
#include "client/data/StatOption.h"
#include "client/data/records/Buff.h"
#include "client/data/records/Item.h"
#include "client/protocol/Item.h"
#include "client/protocol/enums/Character.h"

namespace vanta {

struct TradeItemPacket;

// An item as lists and cards know it: the server's record, its row in the table, its cooldown, and the marks that
// windows put on it. One whose row is missing is of no kind, and has no stats.
class InstanceItem : public ItemPacket {
public:
    using ListedAs = InstanceItem;

    bool newItem = false;
    // It is rare, and has just been gained.
    bool needGainMessageDisplay = false;
    bool checkTarget = false;
    bool disableTarget = false;
    bool swapTarget = false;
    bool greyEmptyTarget = false;
    bool collectionComplete = false;

    explicit InstanceItem(const ItemPacket& pk);
    // These are only shown, and have no serial. The second is offered at the exchange.
    InstanceItem(int itemId, int64_t count, int enchantLevel = 0, int renewedId = 0);
    explicit InstanceItem(const TradeItemPacket& offer);

    // Takes a newer record, which may even be of another item. A count below 0 is none.
    void Copy(const ItemPacket& pk);

    // Null if the table lacks the id.
    Row<ItemData> itemData() const { return _itemData; }

    // The buff that using it gives, or null.
    Row<SkillBuff> seData() const { return _seData; }
    std::string GetNameLocalized() const;
    // "+3 Sword"; without an enchant level only the name.
    std::string GetNameWithLevel() const;
    // Its own stats, followed by those of its enchant level. The same stat may be there twice.
    StatOptions GetModuleList() const;

    // With both values None it is not worn any more. The other equipment set keeps its own.
    void SetEquip(eEquipSlotType slotType, eEquipSlotLR slotLR);
    void ClearInstanceTarget() { checkTarget = greyEmptyTarget = false; }

    // The slots for attached options: a free one is a 0.
    void FillEmptyOptionStatList();
    void ClearEmptyOptionStatList() { std::erase(optionStatList, 0); }
    bool IsEmptyOptionStatList() const;

    bool CanUseItem(eCharacterClass classType) const;
    // An eEquipSlotType plus its eEquipSlotLR, or 0.
    int WornAt(eEquipSetType set) const { return equipSlot.at(static_cast<size_t>(set)); }
    // In the set that is worn now, and in any.
    bool IsEquipedItem() const;
    bool IsEquipedSetItem() const;
    bool IsEquipTypeItem() const { return Cell(&ItemData::EquipSlotType) != eEquipSlotType::None; }
    // A weapon, armour or accessory.
    bool IsEquipment() const;
    bool IsWeaponItem() const { return Cell(&ItemData::ItemCategory) == eItemCategory::Weapon; }
    bool IsCashAccessory() const;
    bool IsBrokenItem() const;
    // With `canEnchantOnly` also not locked, and below its highest level.
    bool IsEnchantable(bool canEnchantOnly) const;
    bool IsTradableItem() const;

    bool IsStackItem() const { return Cell(&ItemData::Stack) > 1; }
    bool IsSkillBuffItem() const { return LinksTo(eLinkDataTable::StatusEffect); }
    bool IsSkillBuffGroupItem() const {
        return IsSkillBuffItem() && CellOf(_seData, &SkillBuff::skillBuffGroupID) != 0;
    }
    bool IsSkillBuffRemoveType() const { return Is({eItemType::StatusEffectRemove}); }
    bool IsSkillBookItem() const { return LinksTo(eLinkDataTable::SkillBaseData); }
    bool IsTeleportItem() const;

    bool IsEnchantScroll() const { return ScrollKind() != eEnchantScroll::None; }
    bool IsNormalEnchantScroll() const { return ScrollKind() == eEnchantScroll::Normal; }
    bool IsDoomedEnchantScroll() const { return ScrollKind() == eEnchantScroll::Doomed; }
    bool IsBlessedEnchantScroll() const { return ScrollKind() == eEnchantScroll::Blessed; }
    bool IsArtisanEnchantScroll() const { return ScrollKind() == eEnchantScroll::Artisan; }
    bool IsAttachOptionMaterial() const { return Is({eItemType::AttachOption01, eItemType::AttachOption02}); }

    // One that opens by itself is none of these.
    bool IsBox() const { return IsSelectBox() || Is({eItemType::RandomBox, eItemType::PackageBox}); }
    bool IsSelectBox() const { return Is({eItemType::SelectBox}); }
    bool IsMultipleNonSelectBox() const { return IsBox() && !IsSelectBox() && count > 0; }
    bool IsExceedElixir() const { return Is({eItemType::StatLimitExceedElixir}); }

    // By the server's clock. A cooldown is never shortened.
    void SetLimitCooltime(DateTime time, int seconds);
    bool IsCooldownRunning() const;
    int GetLeftCooldownMs() const;
    float GetLeftCooldownSec() const { return static_cast<float>(GetLeftCooldownMs()) * 0.001f; }
    // The remaining fraction; 1 without a cooldown.
    float GetLeftCooldownPer() const;

private:
    // Each set has an entry, also of an item that is only shown.
    void FillEquipSets();

    template <class Value>
    const Value& Cell(Value ItemData::* column) const {
        return CellOf(_itemData, column);
    }
    bool Is(std::initializer_list<eItemType> types) const;
    bool LinksTo(eLinkDataTable table) const;
    eEnchantScroll ScrollKind() const { return ItemUtil::GetEnchantScroll(Cell(&ItemData::ItemType)); }

    Row<ItemData> _itemData;
    Row<SkillBuff> _seData;
    DateTime _endCooldown;
    int _totalCooldown = 0;
};

}
