// Whom the character fights by itself, and what it picks up.

#include "client/combat/SkillInfoManager.h"
#include "client/core/util/BitFlag.h"
#include "client/core/util/ProjectExtension.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/item/LoaderItemConfigData.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/data/records/Zone.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/party/PartyManager.h"
#include "client/features/quests/QuestManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/PlayerAutoPlay.h"
#include "client/player/ZonePlayer.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/zone/objects/ZoneCharacterDropObject.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"

namespace vanta {
namespace {

// Used around a task's place once the character has arrived. Until then the task's searchDistance
// applies, which is 5 for a mission of the tutorial.
constexpr float QuestBattleDistance = 45;
constexpr float QuestInteractionDistance = 5;

bool IsWantedByLootType(const ItemData& item) {
    using enum ItemOnlyGainFlag;
    auto takes = [](ItemOnlyGainFlag kind) { return BitFlag::Is(VantaOptions::control.ObtainOnlyItemFlag, kind); };
    Row<ItemViewType> view = DataManager::Get<LoaderItemConfigData>().GetItemViewTypeData(item.ItemViewType);
    switch (CellOf(view, &ItemViewType::LootType)) {
        case eLootType::LootConsume:
            return takes(Consume);
        case eLootType::LootMaterial:
            return takes(Material);
        case eLootType::LootScroll:
            return takes(Scroll);
        default:
            // Equipment passes here even if the player does not take other things, because
            // IsWanted has already sorted it by rank.
            return takes(Etc) || item.EquipSlotType != eEquipSlotType{};
    }
}

// By the player's options, in percent of what the bag can hold.
float MostWeightForLoot() {
    ItemGainWeight limit = VantaOptions::control.ObtainItemWeight;
    if (limit == ItemGainWeight::Max) return 100;
    const char* name = limit == ItemGainWeight::Panelty1 ? "ItemLootWeightPenalty01" : "ItemLootWeightPenalty02";
    // The value is a percentage, which the caller compares with the fill rate times 100.
    return static_cast<float>(DataManager::Get<LoaderConstantConfig>().Expect(name).Value1);
}

// The bag has a place for one more of it.
bool HasRoomFor(const ItemData& item) {
    InventoryManager& bag = InventoryManager::Instance();
    if (bag.GetEmptySlotCount() > 0 || VantaCommon::IsCurrencyType(item.ItemType)) return true;
    // With a stack of 100, 250 held leave a stack of 50 that can still grow, while 200 or none at
    // all would need a new slot. The test of Stack comes first, so there is no division by 0.
    return item.Stack > 1 && bag.GetItemStackCount(item.ItemId) % item.Stack != 0;
}

// With it the bag may be too heavy to go on fighting. How many of it lie there is not known.
bool EndsBattle(const ItemData& item) {
    constexpr float MostForBattle = 0.99f;
    // The fill rate is asked for as if one piece were already in the bag. A thing without weight
    // cannot end the fight.
    return item.ItemWeight > 0 && InventoryManager::Instance().InventoryFillRate(item.ItemWeight) >= MostForBattle;
}

// The lowest of equipment: by the rules of a party that shares its loot, or else by the player's options.
eItemRank LowestRankForLoot() {
    const PartyManager& party = PartyManager::Instance();
    PartyLoot loot = party.CheckCurrentDistributionAndItemRank();
    bool isShared = party.HaveParty() && loot.distributionType != ePartyDistributionType::Free;
    return isShared ? loot.itemRank : VantaOptions::control.ObtainEquipItemRank;
}

bool IsWanted(const ItemData& item, bool isAuto) {
    // The rank of equipment counts for the player's own touch as well; the choice of kinds below
    // counts only for automatic play.
    if (item.EquipSlotType != eEquipSlotType{} && item.ItemRank < LowestRankForLoot()) return false;
    return !isAuto || IsWantedByLootType(item);
}

}

// The candidate with the highest score. Of equal ones the first stays.
struct PlayerAutoPlay::Best {
    Ref<ZoneCharacter> target;
    int score = 0;

    void Offer(const Ref<ZoneCharacter>& candidate, int itsScore) {
        // From the starting score of 0, a candidate that scores 0 is refused and the target stays
        // null. The search for drops starts at -1 instead, so that it can also name a thing that
        // may not be taken.
        if (itsScore <= score) return;
        target = candidate;
        score = itsScore;
    }
};

Ref<ZoneBattleCharacter> PlayerAutoPlay::FindAutoBattleTarget() {
    const Setting_ControlOptions& options = VantaOptions::control;
    bool isAnywhere = options.IsUnLimitSearchDistance;
    float radius = isAnywhere ? ZonePlayer::DEFAULT_SEARCH_ATTACK_DISTANCE : options.FindTargetSearchDistance;
    Ref<ZoneCharacter> enemy = _player.curEnemy();
    // An enemy that is still within reach is kept without comparing it with others, so the
    // character does not waver between two that are about equally near.
    if (IsAttackable(enemy) && DistanceTo(enemy->Position()) < radius) {
        return dynamic_cast<ZoneBattleCharacter*>(enemy.Get());
    }
    if (Ref<ZoneBattleCharacter> attacker = FindAttacker(radius)) return attacker;

    Best best;
    for (const auto& [zid, zcc] : ZoneObjectManager::Instance().BattleCharacterDictionary()) {
        // Two circles apply: this one around the middle of the ground, and the one in ScoreOf
        // around the character. With a radius of 30 and the character 15 from the middle, an enemy
        // 25 farther out is 40 from the middle and is passed over.
        if (!isAnywhere && DistanceXZ(zcc->Position(), _pos) >= radius) continue;
        if (_player.CheckMannerMode(*zcc)) continue;
        best.Offer(zcc, ScoreOf(*zcc, radius, options.TargetPriority));
    }
    // The notes of what could not be reached are dropped only after a success, so those targets
    // get another chance later.
    if (best.target) _player.ClearUnReachableTargets();
    return dynamic_cast<ZoneBattleCharacter*>(best.target.Get());
}

DropItemFindingResult PlayerAutoPlay::FindAutoDropObjectTarget(Ref<ZoneCharacter>& target, bool isAuto,
                                                               eItemRank lowest) {
    float radius = VantaOptions::control.FindTargetSearchDistance;
    // Another touch on the button means the next thing, also before the server's reply.
    bool isGrasping = !isAuto && _player.currentState() == ZonePlayer::eState::Interaction;
    Ref<ZoneCharacter> grasped = isGrasping ? _player.cmdCur().GetTarget() : nullptr;
    auto isThere = [&](const Ref<ZoneCharacter>& zc) {
        // A thing that has just been touched is left out, and with it the shortcut for the present
        // target below, so another touch moves on to the next thing.
        if (!ZonePlayer::IsValidZC(zc) || !zc->IsDropObject() || zc == grasped) return false;
        // The player may still reach for what the character has given up by itself.
        return !isAuto || !_vainPursuits.Has(zc->zId);
    };
    Ref<ZoneCharacter> enemy = _player.curEnemy();
    // The present drop is kept without asking again for weight, room or owner, as it has been
    // chosen before.
    if (isThere(enemy) && DistanceTo(enemy->Position()) < radius) {
        target = enemy;
        return DropItemFindingResult::Ok;
    }
    // At a limit of 80, a fill rate of 0.8 already ends the search.
    if (InventoryManager::Instance().InventoryFillRate() * 100 >= MostWeightForLoot())
        return DropItemFindingResult::FailedInventoryWeight;
    Best best{.score = -1};
    bool lacksRoom = false;
    for (const auto& [zid, drop] : ZoneObjectManager::Instance().FieldObjectDictionary()) {
        if (!isThere(drop) || !drop->DropObjectData || _player.IsUnReachable(zid)) continue;
        const ItemData& item = *drop->DropObjectData;
        if (item.ItemRank < lowest || !IsWanted(item, isAuto)) continue;
        bool isForPlayer = IsForPlayer(*drop, isAuto);
        // A thing that the player may not have counts as fitting, so that it is reported for its
        // owner and not for a lack of room.
        bool fits = !isForPlayer || Fits(item, isAuto);
        if (!fits && isAuto) {
            // No way there has to be found.
            lacksRoom = true;
            continue;
        }
        // The way is worked out only for what may be taken. Everything else scores 0, which still
        // beats the starting -1 but loses to anything that can be reached.
        int score = isForPlayer ? static_cast<int>(_player.CalcPathDistAggroPoint(*drop, radius)) : 0;
        // Only the player's own touch gets here with a thing that does not fit. If it could be
        // reached, the lack of room is the reason to report; if not, it is offered like one that
        // may not be taken.
        if (fits || score <= 0) {
            best.Offer(drop, score);
        } else {
            lacksRoom = true;
        }
    }
    target = best.target;
    // The lack of room is told only if nothing better was found: one fitting drop with a score of
    // 40 gives Ok, however many others had no room. It goes before the two other failures, being
    // something the player can change.
    if (lacksRoom && best.score <= 0) return DropItemFindingResult::FailedInventoryEmptySlot;
    if (!target) return DropItemFindingResult::Fail;
    // Scores below 0 have never replaced the starting -1, so a target has either 0, which may not
    // be taken, or more.
    if (best.score == 0) return DropItemFindingResult::FailedHasnotPriority;
    _player.ClearUnReachableTargets();
    return DropItemFindingResult::Ok;
}

void PlayerAutoPlay::LeaveAlone(const ZoneCharacter& thing) {
    _vainPursuits.Add(thing.zId);
}

void PlayerAutoPlay::OnPickupRefused(const ZoneCharacterDropObject& drop, ePacketCommonResult result) {
    using enum ePacketCommonResult;
    // This thing is avoided whatever the reason was. If it was too much for the bag, the row is
    // noted below as well, and Fits then refuses others of the same item in automatic play.
    LeaveAlone(drop);
    bool wasTooMuch = result == InventoryFull || result == TakeFailByWeightOver;
    if (wasTooMuch && drop.DropObjectData) _itemsWithoutRoom.Add(drop.DropObjectData->ItemId);
}

bool PlayerAutoPlay::Fits(const ItemData& item, bool isAuto) const {
    if (!HasRoomFor(item)) return false;
    // The player's own touch needs only a free place. Automatic play also avoids items that were
    // refused before and, in a fight all around, those that would end it by their weight.
    return !isAuto || !(_itemsWithoutRoom.Has(item.ItemId) || (IsBattleAutoPlay() && EndsBattle(item)));
}

bool PlayerAutoPlay::IsForPlayer(const ZoneCharacterDropObject& drop, bool isAuto) const {
    if (!drop.IsOwnedByPlayer()) return false;
    bool isFreeForAll = drop.OwnerCharId == 0;
    // A drop with an owner, as well as the player's own touch, is settled here. Only a drop that
    // is free for all depends on the zone, when the player does not want such things.
    if (!isAuto || VantaOptions::control.ObtainOthers || !isFreeForAll) return true;
    Row<ZoneSettingData> zone = SceneLoader::Instance().loadZoneSettingData();
    return !zone || zone->ZoneType == eZoneType::PunitiveDungeon || zone->ZoneType == eZoneType::HiddenBoss;
}

bool PlayerAutoPlay::IsAttackable(const Ref<ZoneCharacter>& target) const {
    if (_player.IsValidAttackTarget(target) != TargetTestResult::Ok) return false;
    // An enemy that was given up is fought again as soon as it is at hand. Reading zId relies on
    // the test above refusing a null target.
    return !_vainPursuits.Has(target->zId) || IsAtHand(*target);
}

bool PlayerAutoPlay::IsAtHand(const ZoneCharacter& enemy) const {
    const SkillInfoManager& skills = SkillInfoManager::Instance();
    Row<SkillBaseData> blow = DataManager::Get<LoaderSkillBaseData>().GetSkillBaseData(skills.NormalAttackSkillId());
    constexpr float RangeUnit = 0.01f;
    return _player.Battles().IsBattleTarget(enemy.zId) ||
           _player.PC()->IsTargetInRange(enemy, CellOf(blow, &SkillBaseData::SkillAttackRange) * RangeUnit);
}

bool PlayerAutoPlay::GivesUp(const Ref<ZoneCharacter>& target) {
    // In seconds.
    constexpr double PatienceWithEnemies = 15;
    constexpr double PatienceWithDrops = 10;
    if (!target->IsDropObject() && IsAtHand(*target)) {
        // An enemy at hand counts as progress each time, so patience runs only while the character
        // is after somebody it cannot get at. Drops have no such exception.
        _vainPursuits.NoteProgress(target->zId);
        return false;
    }
    double patience = target->IsDropObject() ? PatienceWithDrops : PatienceWithEnemies;
    if (!_vainPursuits.GivesUp(target->zId, DistanceTo(target->Position()), patience)) return false;
    _player.ReleaseTarget(target);
    // The command is stopped only if it is meant for this target; one for somebody else goes on.
    if (_player.cmdCur().GetTarget() == target) _player.StopPCAction();
    return true;
}

float PlayerAutoPlay::DistanceTo(Vector3 place) const {
    // Height is left out, so a target on a floor above counts as near. The character has to exist.
    return DistanceXZ(_player.PC()->Position(), place);
}

// Of those in the table of aggro. It forgets whoever cannot be attacked, and all if the player does not want them to go
// first.
Ref<ZoneBattleCharacter> PlayerAutoPlay::FindAttacker(float radius) {
    bool goFirst = BitFlag::Is(VantaOptions::control.TargetPriority, TargetFlag::Attacker);
    OrderedMap<int32_t, int>& table = _player.Battles().DamageAggroTable;
    Best best;
    for (const auto& [zid, hits] : table) {
        Ref<ZoneBattleCharacter> zcc = ZoneObjectManager::Instance().FindBattleCharacterByZid(zid);
        if (goFirst && zcc && !zcc->IsPC() && IsAttackable(zcc)) {
            // The number of hits is not weighed. Among the attackers the score by the way there
            // decides, as in the other searches.
            best.Offer(zcc, static_cast<int>(_player.CalcPathDistAggroPoint(*zcc, radius)));
        } else {
            table.Remove(zid);
        }
    }
    if (best.target) _player.ClearUnReachableTargets();
    return dynamic_cast<ZoneBattleCharacter*>(best.target.Get());
}

Ref<ZoneCharacter> PlayerAutoPlay::FindTaskTarget() {
    if (_task.kind == AutoTask::eKind::Fight) return FindTaskEnemy();
    // Whom to talk to is searched for only near the task's place. Until then the result is null,
    // and CarryOutTask walks on.
    if (_task.kind != AutoTask::eKind::Talk || DistanceTo(_pos) > QuestInteractionDistance) return {};
    for (const Ref<ZoneBattleCharacter>& zcc : ZoneObjectManager::Instance().GetZccListByIDs(_task.targets)) {
        // Without the function no target counts as done. The first valid one is taken, whatever
        // its distance.
        bool isDone = _task.isTargetDone && _task.isTargetDone(*zcc->CharacterData);
        if (!isDone && ZonePlayer::IsValidZC(zcc)) return zcc;
    }
    return {};
}

Ref<ZoneCharacter> PlayerAutoPlay::FindTaskEnemy() {
    if (Ref<ZoneBattleCharacter> attacker = FindAttacker(ZonePlayer::DEFAULT_SEARCH_ATTACK_DISTANCE)) return attacker;
    _openTargets.clear();
    for (Row<CharacterBase> row : _task.targets) {
        // Targets whose share is done are left out, so the character does not go on killing what
        // no longer counts.
        if (!_task.isTargetDone || !_task.isTargetDone(*row)) _openTargets.push_back(row);
    }
    TargetFlag preferred = VantaOptions::control.TargetPriority;
    // This is a copy, so the player's option stays as it is. Without the bit, monsters of other
    // quests gain no lead over those of this task.
    BitFlag::Reset(preferred, TargetFlag::QuestTarget);
    Best best;
    for (const Ref<ZoneBattleCharacter>& zcc : ZoneObjectManager::Instance().GetZccListByIDs(_openTargets)) {
        // On the way only enemies close by are worth a stop; after arrival the whole surroundings
        // are searched.
        best.Offer(zcc, ScoreOf(*zcc, _hasArrived ? QuestBattleDistance : _task.searchDistance, preferred));
    }
    // At the place itself, others may make room for them.
    if (!best.target && _hasArrived && DistanceTo(_pos) <= _task.arriveDistance) {
        // The same score applies to everybody here, whether or not the task asks for them.
        for (const auto& [zid, zcc] : ZoneObjectManager::Instance().BattleCharacterDictionary()) {
            best.Offer(zcc, ScoreOf(*zcc, QuestBattleDistance, preferred));
        }
    }
    if (best.target) _player.ClearUnReachableTargets();
    return best.target;
}

int PlayerAutoPlay::ScoreOf(ZoneBattleCharacter& enemy, float radius, TargetFlag preferred) const {
    // The cheap tests come first, since working out the way is the costly part.
    if (DistanceTo(enemy.Position()) >= radius || enemy.IsPC() || !IsAttackable(&enemy)) return 0;
    int score = static_cast<int>(_player.CalcPathDistAggroPoint(enemy, radius));
    // The additions below must not lift somebody who cannot be reached above 0, or the character
    // would choose that one.
    if (score <= 0) return 0;
    if (BitFlag::Is(preferred, TargetFlag::QuestTarget) &&
        QuestManager::Instance().Targets().IsQuestTargetMonster(enemy.CharacterData->Id)) {
        score += TargetAggroPoint(TargetFlag::QuestTarget);
    }
    bool attacksFirst = enemy.CharacterData->AggressiveType == eAggressiveType::FirstAttack;
    if (attacksFirst && BitFlag::Is(preferred, TargetFlag::AggressiveCharacter)) {
        // The additions can outweigh the distance. With scores of 30 and 60 by the way and 50
        // added to the first, the farther enemy wins by 80 to 60.
        score += TargetAggroPoint(TargetFlag::AggressiveCharacter);
    }
    return score;
}

}
