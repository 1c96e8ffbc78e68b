#include "client/core/item/InstanceItem.h"

#include <algorithm>

#include "client/core/Neighbours.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderStatGroupData.h"
#include "client/data/loaders/character/LoaderUseClassData.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/item/LoaderItemEnchantData.h"
#include "engine/base/Lists.h"

namespace vanta {

InstanceItem::InstanceItem(const ItemPacket& pk)
    : _itemData(DataManager::Get<LoaderItemData>().GetItemData(pk.itemId)) {
    Copy(pk);
}

InstanceItem::InstanceItem(int itemId, int64_t count, int enchantLevel, int renewedId)
    : ItemPacket{.itemId = itemId, .count = count, .enchantLevel = enchantLevel, .renewedId = renewedId},
      _itemData(DataManager::Get<LoaderItemData>().GetItemData(itemId)) {}

bool InstanceItem::CanUseItem(eCharacterClass classType) const {
    return DataManager::Get<LoaderUseClassData>().IsEnableUse(_itemData->ClassType, classType);
}

bool InstanceItem::IsEquipedItem() const {
    return EquipSlotType(GamePlayer::Get().EquipSet()) != eEquipSlotType::None;
}

bool InstanceItem::IsBrokenItem() const {
    return _itemData->ItemViewType == DataManager::Get<LoaderConstantConfig>().GetBrokenItemViewType();
}

StatOptions InstanceItem::GetModuleList() const {
    StatOptions modules;
    auto append = [&](Row<StatOptions> options) {
        if (options) modules.insert(modules.end(), options->begin(), options->end());
    };
    append(DataManager::Get<LoaderStatGroupData>().GetStatListByGroupId(_itemData->StatGroupId));
    if (enchantLevel <= 0 || _itemData->EnchantGroup <= 0) return modules;
    append(DataManager::Get<LoaderItemEnchantData>().GetItemEnchantStatList(_itemData->EnchantGroup, enchantLevel));
    return modules;
}

bool InstanceItem::IsEmptyOptionStatList() const {
    return Contains(optionStatList, 0);
}

void InstanceItem::SetLimitCooltime(DateTime time, int seconds) {
    if (time <= _endCooldown) return;
    _endCooldown = time;
    _totalCooldown = seconds;
}

bool InstanceItem::IsCooldownRunning() const {
    return _endCooldown != DateTime() && _endCooldown > TroskUtil::ServerTime();
}

int InstanceItem::GetLeftCooldownMs() const {
    if (!IsCooldownRunning()) return 0;
    return static_cast<int>(
        std::clamp<double>((_endCooldown - TroskUtil::ServerTime()).TotalMilliseconds(), 0, INT32_MAX));
}

float InstanceItem::GetLeftCooldownPer() const {
    return IsCooldownRunning() && _totalCooldown > 0 ? GetLeftCooldownMs() / (_totalCooldown * 1000.0f) : 1;
}

}
