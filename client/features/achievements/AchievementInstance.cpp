/*
 * Joins the server's record of an achievement with its table row and counts progress from drops.
 * Creation looks up the row and, while the achievement is proceeding, subscribes to the one source
 * that suits its type: added items or changed gold. Both callbacks end in AddProceedingCount,
 * which caps the count, completes the achievement, stops the counting and tells the listeners.
 */
#include "client/features/achievements/AchievementInstance.h"

#include <algorithm>
#include <utility>

#include "client/core/Client.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/quest/LoaderAchievementData.h"
#include "client/features/inventory/InventoryManager.h"

namespace vanta {
namespace {

bool IsEquipment(eItemCategory category) {
    return category == eItemCategory::Weapon || category == eItemCategory::Defense ||
           category == eItemCategory::Accessory;
}

bool IsCounted(const ItemData& item, const AchievementData& achievement) {
    switch (achievement.AchievementType) {
        case eSubType::ItemType:
            return item.ItemType == static_cast<eItemType>(achievement.AchievementCheckId);
        case eSubType::AcquireType:
            return item.ItemCategory == static_cast<eItemCategory>(achievement.AchievementCheckId);
        // Of the types that subscribe to items, EquipmentTake is the one that ends up here; it has
        // no id to compare.
        default:
            return IsEquipment(item.ItemCategory);
    }
}

}

AchievementInstance::AchievementInstance(const AchievementPacket& packet, Row<AchievementData> data)
    : AchievementPacket(packet), _data(data) {
    if (state == eAchievementState::Proceeding) CountByItself();
}

AchievementInstance::Ptr AchievementInstance::Create(const AchievementPacket& packet) {
    Row<AchievementData> data = DataManager::Get<LoaderAchievementData>().GetAchievementData(packet.achievementId);
    return data ? Ptr(new AchievementInstance(packet, data)) : nullptr;
}

void AchievementInstance::CountByItself() {
    switch (_data->AchievementType) {
        case eSubType::ItemType:
        case eSubType::AcquireType:
        case eSubType::EquipmentTake:
            _counting = InventoryManager::Instance().OnAddItem.Subscribe(
                [this](const ItemData& item, int64_t count, eItemFromType source) { OnAddItem(item, count, source); });
            break;
        case eSubType::UseCurrencyItem:
        case eSubType::GoldItemTake:
            // For another currency nothing is subscribed, and the count stays as the server gave
            // it.
            if (_data->AchievementCheckId != static_cast<int>(eItemType::Gold)) break;
            _counting = Client::Account().AddOnCashGoldChangeDel(
                [this](int64_t, int64_t gold, eItemFromType source) { OnCashGoldChange(gold, source); });
            break;
        default:
            break;
    }
}

void AchievementInstance::OnCashGoldChange(int64_t gold, eItemFromType source) {
    // The balance is stored before the source is checked. From 100, a sale to 250 counts nothing,
    // and a drop to 270 then counts 20, not 170.
    int64_t gained = gold - std::exchange(_lastGold, gold);
    int64_t counted = _data->AchievementType == eSubType::GoldItemTake ? gained : -gained;
    if (source == eItemFromType::Drop && counted > 0) AddProceedingCount(counted);
}

void AchievementInstance::OnAddItem(const ItemData& item, int64_t count, eItemFromType source) {
    if (source == eItemFromType::Drop && IsCounted(item, *_data)) AddProceedingCount(count);
}

void AchievementInstance::AddProceedingCount(int64_t value) {
    // With 8 of 10 done and a value of 5, left is 2 and the count stops at 10. A count already
    // past the goal adds 0.
    int64_t left = int64_t{_data->CompleteCount} - proceedingCount;
    proceedingCount += static_cast<int32_t>(std::min(value, std::max<int64_t>(left, 0)));
    if (proceedingCount >= _data->CompleteCount) {
        state = eAchievementState::Completed;
        RemoveDelegate();
    }
    // Comes last, so that listeners see the new state as well as the count.
    OnRefreshEvent();
}

}
