/*
 * Builds the player's dungeon state from the data tables and answers questions about zones, drops
 * and currencies. OnReset fills three maps: timed groups, what charges them, and daily dungeons.
 * The server's packets then only update entries which are already there, so a reset has to come
 * before any list. The static lookups go from a zone to its table row, and from the row's group or
 * id to the entry in those maps.
 */
#include "client/features/dungeon/DungeonContents.h"

#include <algorithm>
#include <tuple>

#include "client/core/Neighbours.h"
#include "client/core/item/InstanceItem.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/dungeon/LoaderDungeonData.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/zone/LoaderTeleportData.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/startup/scenes/SceneLoader.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

const ContentsManager::Registered<DungeonContents> dungeonContents;

// The tuple is compared from left to right, smallest first. The rank is negated so that 5 comes
// before 3, and false sorts before true, which puts what the class cannot use first within a
// category. The item id comes last, so that two different items never tie.
auto RewardOrder(const InstanceItem& item) {
    const ItemData& row = *item.itemData();
    return std::tuple(-static_cast<int>(row.ItemRank), row.ItemCategory,
                      item.CanUseItem(GamePlayer::Get().CharacterClass()), row.ItemType, row.ItemId);
}

}

// One stale entry is enough. With no daily dungeons in the tables the list counts as valid.
bool DungeonContents::IsInvalid_DailyDungeonList() const {
    return std::ranges::any_of(_dailies, [](const auto& entry) { return !entry.second.IsValidData(); });
}

bool DungeonContents::IsSpecialDungeonZone(int32_t zoneId) {
    Row<DungeonData> dungeon = DataManager::Get<LoaderDungeonData>().GetDungeonDataByZoneId(zoneId);
    return dungeon && dungeon->DungeonType == eDungeonType::Normal;
}

bool DungeonContents::IsDailyDungeonZone(int32_t zoneId) {
    return static_cast<bool>(DataManager::Get<LoaderDungeonData>().GetDailyDungeonByZoneId(zoneId));
}

const SpecialDungeonGroupInfo* DungeonContents::TryGetSpecialDungeonInfo(int32_t zoneId) {
    Row<DungeonData> dungeon = DataManager::Get<LoaderDungeonData>().GetDungeonDataByZoneId(zoneId);
    // The groups hold only those that OnReset found for the Normal type, so a dungeon of a group
    // outside them gives null too.
    return dungeon ? Instance()._groups.Find(dungeon->DungeonGroup) : nullptr;
}

const DailyDungeonInfo* DungeonContents::TryGetDailyDungeonInfo(int32_t zoneId) {
    Row<DailyDungeon> dungeon = DataManager::Get<LoaderDungeonData>().GetDailyDungeonByZoneId(zoneId);
    return dungeon ? Instance()._dailies.Find(dungeon->Id) : nullptr;
}

const DailyMissionInfo* DungeonContents::CurrentMission() {
    // The pointer leads into _dailies, which OnReset clears, so ask again instead of keeping it.
    const DailyDungeonInfo* dungeon = TryGetDailyDungeonInfo(SceneLoader::Instance().CurrentZoneId());
    return dungeon ? &dungeon->MissionInfo : nullptr;
}

DungeonContents::CurrencyItem DungeonContents::GetCurrencyItemInfo(eItemType currency) {
    const auto& items = DataManager::Get<LoaderItemData>();
    int itemId = items.GetCurrencyItemId(currency);
    return {items.GetItemData(itemId), InventoryManager::Instance().GetBalance(itemId)};
}

ItemUtil::Items DungeonContents::CollectDungeonDropItems(int32_t zoneId) {
    auto places = DataManager::Get<LoaderTeleportData>().GetTeleportDataList(zoneId);
    if (!places) return {};
    // Ids are gathered before any item is made, so a drop shared by two monsters becomes one
    // entry, with a count of 1.
    std::vector<int> itemIds;
    for (const TeleportData& place : *places) {
        for (int32_t monsterId : place.monsterIds) {
            Row<CharacterBase> monster = DataManager::Get<LoaderCharacterBase>().GetCharacterBaseData(monsterId);
            if (!monster) continue;
            for (const auto& drop : ItemUtil::GetDrops(*monster)) AddOnce(itemIds, drop->itemId);
        }
    }
    ItemUtil::Items drops;
    for (int id : itemIds) drops.push_back(std::make_shared<InstanceItem>(id, 1));
    std::ranges::sort(drops, CompareTo_DungeonRewardItem);
    return drops;
}

bool DungeonContents::CompareTo_DungeonRewardItem(const std::shared_ptr<InstanceItem>& a,
                                                  const std::shared_ptr<InstanceItem>& b) {
    return RewardOrder(*a) < RewardOrder(*b);
}

void DungeonContents::OnReset() {
    const auto& dungeons = DataManager::Get<LoaderDungeonData>();
    _groups.Clear();
    for (const auto& [group, dungeon] : dungeons.ToDungeonDataListByGroupFirst(eDungeonType::Normal)) {
        // Only the group number is set here. The times stay at 0 until
        // Process_SC_DungeonTimeLimitList replaces the entry.
        _groups.Add(group, SpecialDungeonGroupInfo({.dungeonGroup = group}));
    }
    _chargings.Clear();
    for (const ItemData& item : DataManager::Get<LoaderItemData>().GetItemDatas()) {
        if (item.ItemType != eItemType::DungeonStayTimeCharging) continue;
        Row<DungeonStayTimeCharging> row = dungeons.GetDungeonChargeData(item.ItemFunction);
        if (!row) continue;
        Charging& charging = _chargings.GetOrAdd(row->DungeonGroup);
        // Several items can charge one group. The first one's row stands for the group, and the
        // others only join the list.
        if (!charging.row) charging.row = row;
        charging.items.push_back(&item);
    }
    _dailies.Clear();
    for (Row<DailyDungeon> row : dungeons.ToDailyDungeonDataList()) _dailies.Add(row->Id, DailyDungeonInfo(*row));
}

}
