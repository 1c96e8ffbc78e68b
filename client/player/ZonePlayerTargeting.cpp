// Whom the player attacks or talks to.

#include <algorithm>
#include <limits>
#include <utility>

#include "client/combat/BattleCharacterControl.h"
#include "client/core/util/ProjectExtension.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/features/friends/ObservationManager.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/hud/nameplates/UINameplateBase.h"
#include "client/features/party/PartyManager.h"
#include "client/features/quests/QuestManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/player/navigation/PathfindManager.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/content/Content.h"

namespace vanta {
namespace {

constexpr float AggroPointMax = 1000;

// Each kind of target has a band of scores; within it, the nearest wins.
constexpr int FirstBand = 80000;
// A path score stays within about 1000 and the random part below 100, so neighbouring bands cannot
// meet. With option value 0 a character gets 79001 at the very least, even after the penalty, and
// with option value 1 it gets about 71100 at most.
constexpr int BandWidth = 10000;
// What the present target loses, so that another one is found.
constexpr int PresentTargetPenalty = 1000;

// A character as the player's options see it.
class SearchedCharacter : public ManualAttackTarget {
public:
    // Keeps only a reference, so it must not outlive the character. AddManualTarget makes one for
    // a single test and drops it.
    explicit SearchedCharacter(const ZoneBattleCharacter& character) : _character(character) {}

    bool IsPC() const override { return _character.IsPC(); }
    bool IsMonster() const override { return _character.IsMonster(); }
    bool IsInBattleWithPlayer() const override {
        return ZonePlayer::Instance().Battles().IsBattleTarget(_character.zId);
    }
    bool IsObserved() const override {
        return ObservationManager::Instance().IsObservation(_character.GetCharacterID());
    }
    bool IsEnemyOfGuild() const override {
        const InstanceMyGuildData& guild = GuildManager::Instance().GetMyGuild();
        return guild.IsEnermy(_character.GetCharacterID()) ||
               guild.IsHostile(_character.CharacterInfo.GetGuildInfo().id);
    }
    bool IsQuestTargetMonster() const override {
        return QuestManager::Instance().Targets().IsQuestTargetMonster(_character.CharacterData->Id);
    }
    eAggressiveType AggressiveType() const override { return _character.CharacterData->AggressiveType; }
    eGrade Grade() const override { return _character.CharacterData->Grade; }

private:
    const ZoneBattleCharacter& _character;
};

}

// The interaction is tried first because it may decide what the player does with the character.
// The target changes only if none came of it, and a chase that is under way is then turned towards
// the new enemy.
void ZonePlayer::SetCurEnemy(Ref<ZoneCharacter> zcc, bool forceInteration) {
    TryInteraction(zcc, forceInteration, false);
    // The player may already want something else after what the character is at.
    if (curEnemy() == zcc || IsInteractingWith(zcc)) return;
    _target.Set(zcc);
    if (currentState() == eState::Chase) AimAtEnemy(_cmdCur);
}

// Leaves the command with its former target if it is no skill against enemies, if the character is
// provoked, or if the present enemy cannot be attacked.
void ZonePlayer::AimAtEnemy(PlayerCommand& cmd) const {
    if (!cmd.IsSkillForEnemy() || IsProvoked()) return;
    if (IsValidAttackTarget(curEnemy()) == TargetTestResult::Ok) cmd.SetTarget(curEnemy());
}

void ZonePlayer::AttackOnceFree(Ref<ZoneCharacter> target) {
    // A command has a partner to respect only while an interaction runs. Picking up a drop counts
    // as one too, but may be broken off.
    Ref<ZoneCharacter> partner = currentState() == eState::Interaction ? _cmdCur.GetTarget() : nullptr;
    // Nobody runs from a talk to fight.
    bool isTalking = partner && !partner->IsDropObject();
    if (isTalking || IsProvoked() || IsValidAttackTarget(target) != TargetTestResult::Ok) return;
    // Whoever was picked before it would be preferred for skills.
    Ref<ZoneCharacter> picked = currentPickingZC();
    // FindManualTarget takes a valid pick before the current enemy, so a pick left standing would
    // draw the next skill away from this target.
    if (picked != target && IsValidAttackTarget(picked) == TargetTestResult::Ok) ForgetPick();
    EndWalks();
    // A walk ends here unless the command after it is already meant for this target, in which case
    // it may be the way there.
    if (_cmdCur.type == ePlayerCommandType::Move && _cmdNext.GetTarget() != target) StopPCAction();
    // The call after this one names no character, so the target has to be set before it.
    SetCurEnemy(target, false);
    _target.AttackOnceFree();
}

bool ZonePlayer::IsStriking(const Ref<ZoneCharacter>& target) const {
    return currentState() == eState::Skill && _cmdCur.GetTarget() == target;
}

// Takes the target of the running skill, which need not be the current enemy, and keeps attacking
// it. Outside a skill against an enemy, or once that target is no longer valid, nothing changes.
void ZonePlayer::GoOnFighting() {
    bool isStriking = currentState() == eState::Skill && _cmdCur.IsSkillForEnemy();
    if (isStriking && IsValidAttackTarget(_cmdCur.GetTarget()) == TargetTestResult::Ok) {
        _target.Want(_cmdCur.GetTarget(), PlayerTarget::eAutoState::Attack);
    }
}

void ZonePlayer::ResetCurEnemy() {
    _autoPlay.ResetAutoState();
    _target.Set(nullptr);
}

// Null releases whatever the target is. A character that is not the current enemy leaves the
// target alone, so callers may pass any that goes away.
void ZonePlayer::ReleaseTarget(Ref<ZoneCharacter> zc) {
    if (!zc || curEnemy() == zc) ResetCurEnemy();
}

// Accepts null. A zId of 0 counts as no character at all.
bool ZonePlayer::IsValidZC(const Ref<ZoneCharacter>& zc) {
    return zc && zc->IsActiveAndEnabled() && zc->zId != 0 && !zc->Dead();
}

bool ZonePlayer::IsProvoked() const {
    return _pc && _pc->CharacterStatus.GetTime(UpdatableAbnType::Provoke) > 0;
}

// Has a side effect: each call during a provocation shows the message, so ask IsProvoked where
// only the state is wanted.
bool ZonePlayer::RefusesAsProvoked() const {
    if (IsProvoked()) UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_Abnormal_Disable");
    return IsProvoked();
}

// The general tests come first and apply to everyone. What is not a player passes after them
// wherever it stands; only players are judged by area as well.
TargetTestResult ZonePlayer::IsValidAttackTarget(Ref<ZoneCharacter> target) const {
    using enum TargetTestResult;
    if (!target || target == _pc || !IsValidTarget(_pc) || !IsValidTarget(target)) return Fail;
    if (_unReachableTargets.contains(target->zId) || target->IsNPC() || target->IsPortal()) return Fail;
    if (!IsTargetable(target)) return Fail;
    if (!target->IsPC()) return Ok;

    eAreaType own = PCAreaType();
    // The player's own area is judged before the target's. If both stand in a town, the result
    // therefore names the player's side, not the target's.
    if (own == eAreaType::Safety || own == eAreaType::Town) return FailedPCAttackInNonPvpArea;
    int area = PathfindManager::Instance().GetArea(target->Position());
    Row<ZoneSettingData> zone = SceneLoader::Instance().loadZoneSettingData();
    eAreaType its = CellOf(CellOf(zone, &ZoneSettingData::AreaSettings)[area], &AreaSettingData::AreaType);
    return its == eAreaType::Town ? FailedPCAttackTargetInNonPvpArea : Ok;
}

bool ZonePlayer::IsValidTarget(Ref<ZoneCharacter> target) {
    // The cast gives null for a null target as well as for a character that cannot fight, so both
    // fail at the first test below.
    auto* fighter = dynamic_cast<ZoneBattleCharacter*>(target.Get());
    return fighter && IsValidZC(target) && fighter->BattleControl() && fighter->BattleControl()->GetCurrentChart();
}

bool ZonePlayer::IsBystander(const Ref<ZoneCharacter>& zc) const {
    if (!zc || !zc->IsPC() || zc == _pc) return false;
    // Having another player as the target is not enough to count as fighting; the automatic state
    // must be Attack too.
    bool isAttacked = curEnemy() == zc && _target.AutoState() == PlayerTarget::eAutoState::Attack;
    return !isAttacked && !_battles.IsFighting(zc->zId);
}

// A hidden character can still be targeted by members of its party or guild. Null is never
// targetable.
bool ZonePlayer::IsTargetable(const Ref<ZoneCharacter>& target) {
    return target && (target->CharacterStatus.GetTime(UpdatableAbnType::Hide) <= 0 ||
                      PartyManager::Instance().IsPartyMember(target->GetCharacterID()) ||
                      GuildManager::Instance().IsMyGuildMember(target->GetCharacterID()));
}

// True means that the target should be left to whoever is fighting it. Players, bosses and the
// current enemy are exempt, so a fight that has begun is not given up.
bool ZonePlayer::CheckMannerMode(const ZoneBattleCharacter& target) const {
    constexpr int FirstBossGrade = 100;
    bool isBoss = static_cast<int>(target.CharacterData->Grade) >= FirstBossGrade;
    if (!VantaOptions::control.IsMannerMode || target.IsPC() || isBoss || curEnemy().Get() == &target) return false;
    // A last attacker of 0 stands for nobody, and the player's own hits do not make the target
    // someone else's.
    return target.IsBattleState() && target.LastAttackerZid > 0 && target.LastAttackerZid != _pc->zId;
}

// Tries the picked character, then the current enemy, then a search over all fighters. It is more
// than a query: it refills _canAttackTargetList, and may change the enemy and end automatic play.
Ref<ZoneBattleCharacter> ZonePlayer::FindManualTarget() {
    _canAttackTargetList.Clear();
    bool isByKind = VantaOptions::control.IsManualAttackSearch;
    if (IsValidAttackTarget(currentPickingZC()) == TargetTestResult::Ok) {
        if (currentPickingZC()->IsPC()) _autoPlay.ClearAutoPlay(false, false, false);
        SetCurEnemy(currentPickingZC(), false);
        // With the search by kind a pick settles the matter. Without it the pick has only become
        // the enemy, and must still pass the distance test below; a pick too far away gives way to
        // the search.
        if (isByKind) return _target.GetFighter();
    }
    if (!isByKind && IsValidAttackTarget(curEnemy()) == TargetTestResult::Ok &&
        DistanceXZ(curEnemy()->Position(), _pc->Position()) < DEFAULT_SEARCH_ATTACK_DISTANCE) {
        return _target.GetFighter();
    }

    // Starts at the highest value so that the first matching kind is accepted whatever its rank.
    // AddManualTarget lowers it from then on.
    int bestRank = std::numeric_limits<int>::max();
    for (const auto& [zid, zcc] : ZoneObjectManager::Instance().BattleCharacterDictionary()) {
        if (IsValidAttackTarget(zcc) != TargetTestResult::Ok) continue;
        if (isByKind) {
            if (zcc->IsInView()) AddManualTarget(*zcc, bestRank);
            continue;
        }
        // Of the players, those count who have hit the character.
        if (zcc->IsPC() && !_battles.DamageAggroTable.Has(zid)) continue;
        // The cast cuts off the fraction: a path of 12.3 gives 987, and one of 999.5 gives 0,
        // which keeps the character out of the list.
        int point = static_cast<int>(CalcPathDistAggroPoint(*zcc, DEFAULT_SEARCH_ATTACK_DISTANCE));
        if (point > 0) _canAttackTargetList.Set(zid, point);
    }
    // Of equal ones the first wins.
    auto best = std::ranges::max_element(_canAttackTargetList, {}, [](const auto& entry) { return entry.second; });
    if (best == _canAttackTargetList.end() || best->second <= 0) return {};
    // These were left out of the search above by IsValidAttackTarget. They get another chance only
    // after a different target has been found; clearing them earlier would offer them again at
    // once.
    _unReachableTargets.clear();
    return ZoneObjectManager::Instance().FindBattleCharacterByZid(best->first);
}

// The search may find nothing while the current enemy is valid but beyond the search distance. A
// skill is then still aimed at that enemy.
Ref<ZoneBattleCharacter> ZonePlayer::FindSkillTarget() {
    Ref<ZoneBattleCharacter> target = FindManualTarget();
    if (target || IsValidAttackTarget(curEnemy()) != TargetTestResult::Ok) return target;
    return _target.GetFighter();
}

// Under the best of its kinds, and only if no better kind has been found before.
void ZonePlayer::AddManualTarget(ZoneBattleCharacter& zcc, int& bestRank) {
    int point = static_cast<int>(CalcPathDistAggroPoint(zcc, DEFAULT_SEARCH_ATTACK_DISTANCE));
    if (point < 1) return;
    for (eManualAttackOption option : EnumValues<eManualAttackOption>()) {
        int rank = ManualFlag(option);
        // A lower rank is better, and bestRank is shared by all characters of a search. Once a
        // kind has matched, worse ones no longer count for those that follow, while an equal one
        // does.
        if (bestRank < rank || (VantaOptions::control.ManualAttackSearchFlag & rank) == 0 ||
            !IsTargetManualAttackOption(option, SearchedCharacter(zcc))) {
            continue;
        }
        bestRank = rank;
        if (_canAttackTargetList.Has(zcc.zId)) continue;
        // An enemy at a path of 5 falls from 995 to -5. Even with the highest random part it loses
        // to one of the same kind at a path of 300, which has 700.
        if (curEnemy().Get() == &zcc) point -= PresentTargetPenalty;
        int band = FirstBand - static_cast<int>(option) * BandWidth;
        // For option value 1 the band is 80000 - 10000 = 70000, so a path of 300 gives 70700 and
        // up to 99 more. The random part can reorder characters whose paths differ by less than
        // 100.
        _canAttackTargetList.Set(zcc.zId, point + band + Random::Shared().Below(100));
    }
}

// The straight distance only sorts out early, which saves a path search; the score comes from the
// path. A target 20 away by a path of 35 gets 965. Callers must test for more than 0, since very
// long paths give negative scores.
float ZonePlayer::CalcPathDistAggroPoint(const ZoneCharacter& target, float maxDistance) const {
    if (DistanceXZ(_pc->Position(), target.Position()) >= maxDistance) return 0;
    NNInfo end = _pc->Loco.MakeNNInfo(ToVector2(target.Position()));
    NNInfo start = _pc->Loco.NNPosition();
    if (!start.HasNode() || !end.HasNode()) return 0;
    float length = PathfindManager::Instance().CalculatePathLength(start, end, _pc->Loco.AuthBit());
    return length > 0 ? AggroPointMax - length : 0;
}

void ZonePlayer::ClearMark() {
    if (_objTargetMark) Content::Instance().ReleaseInstance(_objTargetMark);
}

void ZonePlayer::LookAtTarget() {
    if (curEnemy() && curEnemy() != _pc) StartRoutine(_coLookAtTarget, coLookAtTarget());
}

void ZonePlayer::OnTargetChanged() {
    Ref<ZoneCharacter> target = curEnemy();
    MoveTargetMark();
    // Asks for an existing manager so that a change of target does not create one. The party is
    // told 0 when there is no target.
    if (PartyManager* party = PartyManager::Existing()) party->SetMyTarget(target ? target->zId : 0);
    UINameplateBase::SetTargetingZC(_target.GetFighter());
}

void ZonePlayer::MoveTargetMark() {
    Ref<ZoneCharacter> target = curEnemy();
    if (!_objTargetMark) {
        if (target) LoadTargetMark();
        return;
    }
    // Without a target the mark waits, switched off, under the player's own object, so that it
    // does not stay attached to the former target.
    _objTargetMark->SetParent(target ? &target->Object() : &Object(), Placing::KeepLocal);
    _objTargetMark->SetLocalPosition({});
    _objTargetMark->SetActive(static_cast<bool>(target));
}

void ZonePlayer::LoadTargetMark() {
    // Loading takes time, and the target may change meanwhile. Without the flag each change would
    // make another mark. It is reset even if loading brings nothing, so a later target tries
    // again.
    if (std::exchange(_isTargetMarkLoading, true)) return;
    auto show = [this](Ref<SceneObject> mark) {
        _isTargetMarkLoading = false;
        _objTargetMark = mark;
        // There may be another target by now, or none.
        if (mark) MoveTargetMark();
    };
    Content::Instance().Instantiate("character/common/TargetMark.prefab", &Object()).Then(Guarded(show));
}

Routine ZonePlayer::coLookAtTarget() {
    while (_pc && curEnemy() && _pc->Loco.IsStop()) {
        // Only the direction on the ground counts; a difference in height does not tilt the
        // character.
        Vector3 wanted = ToVector3(ToVector2(curEnemy()->Position() - _pc->Position())).Normalized();
        if (Equal(_pc->Loco.Forward(), wanted)) break;
        // The frame time is the share of the remaining turn: 0.02 seconds cover 2% of it, so the
        // turn slows towards its end. The limit of 1 prevents overshooting after a frame longer
        // than a second.
        _pc->SetRotation(Lerp(_pc->Loco.Forward(), wanted, std::min(Clock::FrameTime(), 1.0f)), true);
        co_await NextFrame();
    }
}

}
