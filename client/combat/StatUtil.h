#pragma once

#include <memory>

#include "client/data/Row.h"
#include "client/data/StatOption.h"
#include "client/protocol/enums/Player.h"
#include "client/protocol/enums/Stat.h"

namespace vanta {

class CharacterStat;
class CharacterStatus;
class InstanceItem;
struct CollectionData;

}

// What changes the stats of the player's own character. All changes that belong together end with one NotifyChanges.
namespace vanta::StatUtil {

// Adds the bits of what depends on the stat.
void RefreshStatFlag(eStatRefreshFlag& flag, eStatType statType);
// HP and MP keep to their maximum, what depends on the stats follows them, and the listeners are notified.
void NotifyChanges(CharacterStatus& status, eStatRefreshFlag changed);
void NotifyChanges(CharacterStatus& status);

// The new item is worn in place of the old one; either may be null.
void ApplyItemStatDiff(CharacterStat& statTotal, const std::shared_ptr<InstanceItem>& newItem,
                       const std::shared_ptr<InstanceItem>& oldItem);
// The same for what sets of items add. Call it once the player's equipment has changed.
void ApplySetItemStatDiff(CharacterStat& statTotal, const std::shared_ptr<InstanceItem>& newItem,
                          const std::shared_ptr<InstanceItem>& oldItem);

// The character has the bonuses of exactly these.
void ApplyCollectionStat(CharacterStatus& status, const RowList<CollectionData>& completed);

// What a buff adds for its bearer. Empty without a row.
const StatOptions& StatsOfBuff(int32_t buffId);

// How hard the player's character strikes, as the interface shows it.
int32_t GetAttackDamage();

}
