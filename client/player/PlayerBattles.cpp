/*
 * Keeps track of who has lately fought the player's character, and for how long that still counts.
 * Hits from either side go through RecentBattleAttacker, which gives the enemy a fresh countdown,
 * marks its nameplate and puts off the end of the battle state. UpdateRecentBattle lowers the
 * countdowns in fixed steps and ends the state once its time is over. The questions about fights
 * are answered from these tables and times.
 */
#include "client/player/PlayerBattles.h"

#include <algorithm>

#include "client/data/VantaConst.h"
#include "client/features/hud/nameplates/UINameplateBase.h"
#include "client/features/interaction/UIPickingInterection.h"
#include "client/player/ZonePlayer.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "engine/base/Clock.h"

namespace vanta {
namespace {

// In seconds.
constexpr double BattleStateTime = 20;
// Shorter than the battle state: 15 seconds after the last contact with a player the character may
// still be in battle, but IsPvPState is already false.
constexpr double BattleContactTime = 10;
constexpr float RecentCheckInterval = 0.25f;

}

void PlayerBattles::OnDamaged(ZoneCharacter& attacker) {
    if (attacker.IsMyPC || !_player.PC()) return;
    if (_player.PC()->Dead()) MurdererName = attacker.GetDisplayName();
    if (attacker.IsPC()) {
        OnHitByPlayer(attacker.zId);
        if (_player.AutoPlay().IsBattleAutoPlay()) _player.Alarms().AddPvPDamagedAlram();
    }
    // Counts hits, whatever their damage.
    ++DamageAggroTable.GetOrAdd(attacker.zId);
    RecentBattleAttacker(attacker, true);
}

void PlayerBattles::OnAttack(ZoneCharacter& enemy) {
    if (enemy.IsMyPC) return;
    if (enemy.Dead()) {
        if (_player.curEnemy().Get() == &enemy) _player.ResetCurEnemy();
        if (enemy.IsPC()) _player.Alarms().AddKillAlram();
    }
    // An enemy that has just died still prolongs the battle state, but gets no new mark on its
    // nameplate.
    RecentBattleAttacker(enemy, false);
}

void PlayerBattles::OnBlowBegun(int32_t attackerZid) {
    // Kept in a table of its own, so that a mere attempt neither marks the nameplate nor prolongs
    // the battle state.
    _recentBlows.Set(attackerZid, VantaConst::GetConstaintConfig("BattleDurationTime", 0));
}

bool PlayerBattles::IsAnyoneFighting() const {
    return std::ranges::any_of(ZoneObjectManager::Instance().BattleCharacterDictionary(), [this](const auto& entry) {
        const auto& [zid, other] = entry;
        return !other->Dead() && (IsFighting(zid) || IsAboutToAttack(*other));
    });
}

// PC() must not be null here, as its position is read.
bool PlayerBattles::IsAboutToAttack(const ZoneBattleCharacter& other) const {
    const CharacterBase& row = *other.CharacterData;
    return other.IsMonster() && row.AggressiveType == eAggressiveType::FirstAttack &&
           DistanceXZ(other.Position(), _player.PC()->Position()) < static_cast<float>(row.SightRange);
}

void PlayerBattles::UpdateRecentBattle(float dt) {
    _untilNextCheck -= dt;
    if (_untilNextCheck > 0) return;
    // An entry of 1 second goes to 0.75, 0.5, 0.25 and 0, and is removed at the fourth check.
    _untilNextCheck = RecentCheckInterval;
    bool isOver = Clock::RealTime() >= _battleStateEnd;
    // Asked only while the state is on, as SetBattleState(false) would otherwise clear the aggro
    // table at every check.
    if (isOver && _player.PC() && _player.PC()->IsBattleState()) SetBattleState(false);
    for (bool areAttackers : {true, false}) Fade(areAttackers, RecentCheckInterval);
    for (auto& [zid, left] : _recentBlows) {
        left -= RecentCheckInterval;
        if (left <= 0) _recentBlows.Remove(zid);
    }
    if (_player.IsRecoveryCameraTime()) _player.SetRecentCommandTime();
}

void PlayerBattles::SetBattleState(bool battle) {
    if (!_player.PC()) return;
    // Without a new end time the next check could find the old one passed and end the state at
    // once.
    if (battle) SaveBattleStateTime();
    _player.PC()->SetBattleState(battle ? eBattleState::Battle : eBattleState::Normal);
    if (!battle) ClearAggroTable();
}

void PlayerBattles::SaveBattleStateTime() {
    _battleStateEnd = Clock::RealTime() + BattleStateTime;
}

bool PlayerBattles::HasRecentBattleTarget(int32_t zid) const {
    auto is = [zid](const ZCCRef& last) { return last.GetZC() && last.GetZC()->zId == zid; };
    return is(_lastBattlePlayer) || is(_lastBattleMonster);
}

bool PlayerBattles::IsInBattleSince(double time) const {
    return _player.PC() && _player.PC()->IsBattleState() && Clock::RealTime() - time < BattleContactTime;
}

void PlayerBattles::RecentBattleAttacker(ZoneCharacter& enemy, bool isAttacker) {
    Recent& recent = RecentOnes(isAttacker);
    // Must be asked before Set, after which the enemy would always be known and its nameplate
    // would never get the mark.
    bool isNew = !recent.Has(enemy.zId);
    recent.Set(enemy.zId, VantaConst::GetConstaintConfig("BattleDurationTime", 0));
    if (isNew && enemy.Nameplate && !enemy.Dead()) {
        isAttacker ? enemy.Nameplate->OnAddRecentAttacker() : enemy.Nameplate->OnAddRecentDamageDealt();
    }
    if (&enemy == _player.currentPickingZC().Get()) UIPickingInterection::ActivePickingMenu(nullptr, false);
    if (enemy.IsPC()) {
        _lastBattlePlayer.Set(&enemy);
        _lastBattlePvPTime = Clock::RealTime();
    } else if (enemy.IsMonster()) {
        _lastBattleMonster.Set(&enemy);
        _lastBattlePvETime = Clock::RealTime();
    }
    SaveBattleStateTime();
}

void PlayerBattles::Fade(bool areAttackers, float seconds) {
    Recent& recent = RecentOnes(areAttackers);
    for (auto& [zid, left] : recent) {
        left -= seconds;
        if (left > 0) continue;
        Ref<ZoneBattleCharacter> enemy = ZoneObjectManager::Instance().FindBattleCharacterByZid(zid);
        recent.Remove(zid);
        // An enemy that is no longer found has no nameplate to unmark, so only its entry goes.
        if (!enemy || !enemy->Nameplate) continue;
        areAttackers ? enemy->Nameplate->OnRemoveRecentAttacker() : enemy->Nameplate->OnRemoveRecentDamageDealt();
    }
}

}
