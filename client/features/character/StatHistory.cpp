/*
 * Splits the total of one stat into the sources it comes from. Of takes the total from the
 * character and gathers points, elixirs, worn items, the base of the class and finished
 * collections; what none of them explains becomes the rest. The helpers add up the options for
 * that stat, either from a list at hand or from a group found by its id. Nothing is kept between
 * calls.
 */
#include "client/features/character/StatHistory.h"

#include "client/core/item/InstanceItem.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderCharacterStat.h"
#include "client/data/loaders/character/LoaderStatGroupData.h"
#include "client/data/loaders/item/LoaderItemSetData.h"
#include "client/features/character/StatEquipStruct.h"
#include "client/features/collections/CollectionContents.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/player/PlayerInfo.h"
#include "client/player/ZonePlayer.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {
namespace {

// Values below `least` are left out; the default lets all of them through. Options without Data
// are skipped.
int32_t ValueOf(const StatOptions& options, eStatType stat, int32_t least = INT32_MIN) {
    int32_t sum = 0;
    for (const StatOption& option : options) {
        if (option.Data && option.Data->StatType == stat && option.Value >= least) sum += option.Value;
    }
    return sum;
}

// A group that is not found adds 0.
int32_t ValueOfGroup(int32_t statGroupId, eStatType stat, int32_t least = INT32_MIN) {
    Row<StatOptions> options = DataManager::Get<LoaderStatGroupData>().GetStatListByGroupId(statGroupId);
    return options ? ValueOf(*options, stat, least) : 0;
}

int32_t ValueOfItems(eStatType stat) {
    int32_t sum = 0;
    OrderedMap<int32_t, int> piecesOfSets;
    for (const auto& item : InventoryManager::Instance().GetAllEquipedItem(false)) {
        sum += ValueOf(item->GetModuleList(), stat);
        // What an attached option takes away counts with the rest.
        for (int32_t option : item->optionStatList) sum += ValueOfGroup(option, stat, 1);
        // Pieces are counted over all items first, because what a set gives depends on how many of
        // it are worn.
        if (int32_t set = CellOf(item->itemData(), &ItemData::ItemSet)) ++piecesOfSets.GetOrAdd(set);
    }
    for (const auto& [set, pieces] : piecesOfSets) {
        Row<Lookup<int, int>> options = DataManager::Get<LoaderItemSetData>().GetOptionStatDic(set);
        if (!options) continue;
        for (const auto& [needed, statGroupId] : *options) {
            // The steps of a set add up: with 4 pieces worn, the options that need 2 and those
            // that need 4 both count.
            if (needed <= pieces) sum += ValueOfGroup(statGroupId, stat);
        }
    }
    return sum;
}

}

StatHistory StatHistory::Of(eStatType stat) {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc || stat == eStatType::None) return {};
    StatHistory history{.total = pc->CharacterStatus.WholeStat(stat),
                        .points = StatEquipStruct::GetMyPureStatPoint(stat),
                        .items = ValueOfItems(stat),
                        .elixirs = PlayerInfo::Instance().GetElixirStat(stat)};
    std::optional first =
        DataManager::Get<LoaderCharacterStat>().GetStatDic(pc->CharacterData->CharacterStatGroupId, 1);
    // For other stats the base stays 0, and whatever the first level gives ends up in the rest.
    if (first && VantaCommon::IsPcStatBalance(stat)) history.base = (*first)[stat];
    const CollectionContents& collections = CollectionContents::Instance();
    for (eCollectionType type : EnumValues<eCollectionType>()) {
        history.collections += ValueOf(collections.GetCompletedCategoryTypeEffect(type), stat);
    }
    // This comes last, as it needs all other parts. A total of 100 with base 20, points 30, items
    // 25, collections 5 and elixirs 10 leaves 10. It can be below 0, for example when an attached
    // option takes something away, since ValueOfItems leaves that out.
    history.rest =
        history.total - history.base - history.points - history.items - history.collections - history.elixirs;
    return history;
}

}
