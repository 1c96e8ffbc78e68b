/*
 * Keeps the stat total of the player's character up to date by adding what is new and subtracting
 * what is gone, instead of summing everything again. The functions for items, sets and collections
 * only change the total, so a subtraction has to match an earlier addition exactly. NotifyChanges
 * then closes a group of such changes. Apart from this, the code looks up the stats of a buff and
 * works out the attack damage that is shown.
 */
#include "client/combat/StatUtil.h"

#include "client/combat/CharacterStatus.h"
#include "client/core/GameSteps.h"
#include "client/core/item/InstanceItem.h"
#include "client/core/util/BitFlag.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderStatGroupData.h"
#include "client/data/loaders/item/LoaderItemSetData.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "client/data/records/Collection.h"
#include "client/player/ZonePlayer.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {
namespace {

using Item = std::shared_ptr<InstanceItem>;

// Also what buffs have changed before the controller had its character.
const TakeOver::Step notifyStats(TakeOver::Stats, [](const MyActorDetailInfoPacket&, Arrival) {
    // Without a character there is nothing to refresh. With one, both refresh flags are raised, as
    // this step does not know which stats have changed.
    if (Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC()) StatUtil::NotifyChanges(pc->CharacterStatus);
});

// `times` is a signed factor: 1 adds the group, and -1 takes the same group away again.
void AddStatGroup(CharacterStat& statTotal, int32_t groupId, int times) {
    statTotal.AddStats(DataManager::Get<LoaderStatGroupData>().GetStatListByGroupId(groupId), times);
}

void AddItem(CharacterStat& statTotal, const Item& item, int times) {
    // An item without a table row adds nothing at all, not even its modules or option groups. As
    // this holds for adding and removing alike, the total stays balanced.
    if (!item || !item->itemData()) return;
    StatOptions modules = item->GetModuleList();
    statTotal.AddStats(&modules, times);
    for (int32_t groupId : item->optionStatList) AddStatGroup(statTotal, groupId, times);
}

int32_t SetOf(const Item& item) {
    // 0 stands for no set; ApplySetItemStatDiff looks up only ids above it.
    return item ? CellOf(item->itemData(), &ItemData::ItemSet) : 0;
}

// What the set adds for exactly as many pieces as are worn, and `more`.
Row<StatOptions> SetStats(int32_t setId, int more) {
    // Counts what is worn at the moment of the call, so the result depends on whether the
    // equipment has already changed.
    int count = static_cast<int>(ZonePlayer::Instance().Equipment().GetEquipSetItem(setId).size());
    return DataManager::Get<LoaderItemSetData>().GetSetItemStatOption(setId, count + more);
}

// Each listed class has one kind of damage that counts for it. None for any other class makes
// GetAttackDamage return 0.
eStatType DamageOf(eCharacterClass characterClass) {
    using enum eCharacterClass;
    switch (characterClass) {
        case Knight:
        case Warrior:
        case Assassin:
        case TempleKnight:
        case DarkSlayer:
        case ShadowWalker:
            return eStatType::MeleeDamage;
        case Archer:
        case NightHunter:
            return eStatType::RangeDamage;
        case Cleric:
        case Wizard:
        case HighPriest:
        case ElementalMaster:
            return eStatType::MagicalDamage;
        default:
            return eStatType::None;
    }
}

}

// Bits are only set, not cleared, so one flag can be passed through a whole list of stats and
// gather what they touch.
void StatUtil::RefreshStatFlag(eStatRefreshFlag& flag, eStatType statType) {
    if (statType == eStatType::IncreaseMoveSpeedPer) BitFlag::Set(flag, eStatRefreshFlag::MoveSpeed);
    if (statType == eStatType::DecreaseCooltimePer) BitFlag::Set(flag, eStatRefreshFlag::CoolTime);
}

void StatUtil::NotifyChanges(CharacterStatus& status, eStatRefreshFlag changed) {
    // Comes before Notify, so that listeners find HP and MP already adjusted to the new maximum.
    status.AdjustHPMP();
    // The player object may not exist yet; then the flags are skipped, but the listeners are still
    // notified.
    if (ZonePlayer* player = ZonePlayer::Existing()) player->RefreshStatFlag(changed);
    status.Notify();
}

void StatUtil::NotifyChanges(CharacterStatus& status) {
    // For callers that do not know which stats have changed: everything that a flag stands for is
    // refreshed.
    NotifyChanges(status, BitFlag::Of(eStatRefreshFlag::MoveSpeed, eStatRefreshFlag::CoolTime));
}

void StatUtil::ApplyItemStatDiff(CharacterStat& statTotal, const Item& newItem, const Item& oldItem) {
    AddItem(statTotal, newItem, 1);
    AddItem(statTotal, oldItem, -1);
}

void StatUtil::ApplySetItemStatDiff(CharacterStat& statTotal, const Item& newItem, const Item& oldItem) {
    int32_t newSet = SetOf(newItem);
    int32_t oldSet = SetOf(oldItem);
    // As many pieces of it are worn as before.
    if (newSet == oldSet) return;
    // The equipment has already changed, so the old set now counts one piece fewer than before.
    // Taking off the third piece leaves 2, and 2 + 1 finds the bonus of the third, which goes,
    // while that of the second stays.
    if (oldSet > 0) statTotal.AddStats(SetStats(oldSet, 1), -1);
    // The new piece is already counted: putting on a third finds 3 and adds only the bonus for 3,
    // on top of those added earlier.
    if (newSet > 0) statTotal.AddStats(SetStats(newSet, 0), 1);
}

void StatUtil::ApplyCollectionStat(CharacterStatus& status, const RowList<CollectionData>& completed) {
    // The list kept from the last call says exactly what to take away, so calling this twice with
    // the same collections leaves the total as it was.
    for (Row<CollectionData> former : status.Collections) AddStatGroup(status.StatTotal, former->StatGroupId, -1);
    for (Row<CollectionData> collection : completed) AddStatGroup(status.StatTotal, collection->StatGroupId, 1);
    status.Collections = completed;
}

const StatOptions& StatUtil::StatsOfBuff(int32_t buffId) {
    // Lets the function return a reference even when the buff has no stats; it lives as long as
    // the program.
    static const StatOptions none;
    Row<SkillBuff> buff = DataManager::Get<LoaderSkillBuff>().GetSkillBuff(buffId);
    Row<StatOptions> stats =
        DataManager::Get<LoaderStatGroupData>().GetStatListByGroupId(CellOf(buff, &SkillBuff::StatGroupId));
    return stats ? *stats : none;
}

int32_t StatUtil::GetAttackDamage() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    eStatType classDamage = pc ? DamageOf(pc->CharacterData->CharacterClass) : eStatType::None;
    // This also covers a missing character, so `pc` is not null below.
    if (classDamage == eStatType::None) return 0;
    const CharacterStatus& status = pc->CharacterStatus;
    // Weapon damage counts by half: 10 for all, 50 of the class, 40 of the weapon and 5 added make
    // 10 + 50 + 20 + 5 = 85.
    return status.WholeStat(eStatType::AllDamage) + status.WholeStat(classDamage) +
           status.WholeStat(eStatType::WeaponDamage) / 2 + status.WholeStat(eStatType::AddDamage);
}

}
