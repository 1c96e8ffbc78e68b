// How a skill that the player has chosen reaches the server.

#include "client/combat/BattleCharacterControl.h"
#include "client/combat/SkillInfoManager.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/net/NetworkManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/PlayerStates.h"
#include "client/player/ZonePlayer.h"
#include "client/protocol/Battle.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "engine/base/Clock.h"

namespace vanta {

using namespace ActionConstants;

// Only reserves the skill; UpdateReservedSkill carries it out later. The result is true in any
// case and says nothing about success.
bool ZonePlayer::UseActiveSkill(int32_t skillId) {
    SkillInfoManager::Instance().SetReserveSkill(skillId);
    return true;
}

bool ZonePlayer::IsUnderWayInVain(int32_t skillId) const {
    Ref<ZoneBattleCharacter> target =
        ZoneObjectManager::Instance().FindBattleCharacterByZid(_skillRequests.TargetOf(skillId));
    // A target that can no longer be found does not count as dead, so the answer is then false.
    return target && target->Dead();
}

bool ZonePlayer::UseInstanceSkill(int32_t skillId, Ref<ZoneCharacter> target) {
    // TryPlayerSkill reads the target from here when the reservation comes up, as the reservation
    // itself holds only the skill.
    SkillInfoManager::Instance().instanceTarget.Set(target);
    return UseActiveSkill(skillId);
}

bool ZonePlayer::ProcessSkill(const SkillInfo& skill, Ref<ZoneBattleCharacter> target) {
    // Both kinds go to the player's own character, and the target passed in is ignored. An
    // instance skill reaches somebody else by way of TryPlayerSkill.
    if (skill.IsSelfSkill() || skill.IsInstanceTargetSkill()) {
        return skill.CheckSelfBuffStatusEffect(_pc) && CommandSkill(skill.SkillRow(), _pc);
    }
    return skill.CheckTargetFilter(target) && CommandSkill(skill.SkillRow(), target);
}

// While a skill is reserved, the others stand back for it, except normal attacks. With 40
// reserved, 40 and a normal attack pass, but 41 does not.
bool ZonePlayer::CheckReservedSkill(const SkillInfo& skill) const {
    const SkillInfoManager& skills = SkillInfoManager::Instance();
    return !skills.HasReservedSkill() || skills.reservedSkillID == skill.SkillBaseId() || skill.IsNormalAttackSkill();
}

bool ZonePlayer::UseSlottedSkill(Ref<ZoneBattleCharacter> target, bool withNormalAttacks) {
    for (const SkillInfo* skill : SkillInfoManager::Instance().GetSlottedSkill()) {
        if (skill->IsNormalAttackSkill() && !withNormalAttacks) continue;
        if (!CheckReservedSkill(*skill) || !skill->CanSkill()) continue;
        if (!skill->CheckSkillAvailable(_pc->CharacterStatus, true, false)) {
            skill->TempHasPassedSkillItemCheck(true);
        } else if (ProcessSkill(*skill, target)) {
            // One command per call is enough, and the order of the slots decides which skill comes
            // first.
            return true;
        }
    }
    return false;
}

bool ZonePlayer::CanSkill(int32_t skillId) const {
    const SkillInfo* skill = SkillInfoManager::Instance().GetPlayerSkill(skillId);
    return skill && skill->CanSkill() && skill->CheckSkillAvailable(_pc->CharacterStatus, false, false);
}

// True means that the attempt is over because fights between players are not allowed here. Other
// results show nothing, so that the caller can still look for another target.
bool ZonePlayer::ShowSkillFailMessage(TargetTestResult result) {
    constexpr int NoFightsHere = 201;
    if (result == TargetTestResult::FailedPCAttackTargetInNonPvpArea) {
        UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_24");
        return true;
    }
    if (result != TargetTestResult::FailedPCAttackInNonPvpArea) return false;
    UIManager::Instance().ShowSystemMessage(NoFightsHere);
    return true;
}

bool ZonePlayer::RequestSkill(const PlayerCommand& cmd) {
    constexpr double nonresponseCriterion = 3;
    if (!UseSkill(cmd.skillBaseId, cmd.GetTarget())) return false;
    SkillInfoManager& skills = SkillInfoManager::Instance();
    // Normal attacks go on while the skill that the player has chosen waits for its reply.
    if (skills.readySkillID != 0 && skills.readySkillID != cmd.skillBaseId) return true;
    skills.sendSkillID = cmd.skillBaseId;
    // CheckReadySkill stops waiting at this moment: a request at game time 100 is given up from
    // 103 on.
    _skillReplyLimit = Clock::GameTime() + nonresponseCriterion;
    return true;
}

void ZonePlayer::OnSkillRefused(ePacketCommonResult result) {
    // Taken out before the result is looked at, so that the request also goes for results that ask
    // for nothing more.
    SkillRequests::Request refused = _skillRequests.TakeRefused();
    switch (result) {
        case ePacketCommonResult::FailedSkillUseByBehaviorState:
            if (_pc) _pc->CancelAction(eBattleCancelType::None);
            return;
        case ePacketCommonResult::FailedSkillUseByCooltime:
            return SkillInfoManager::Instance().OnCoolTimeRefused(refused.skillId);
        case ePacketCommonResult::FailedSkillByAttackComboState:
            return ResetCommand();
        case ePacketCommonResult::InVaildTarget:
            return OnTargetRefused(refused);
        default:
            return;
    }
}

void ZonePlayer::OnTargetRefused(const SkillRequests::Request& refused) {
    if (refused.targetZid == 0) return;
    SkillInfoManager& skills = SkillInfoManager::Instance();
    // May be null, if the target has already left the zone; the test below allows for that.
    Ref<ZoneBattleCharacter> target = ZoneObjectManager::Instance().FindBattleCharacterByZid(refused.targetZid);
    bool isForEnemy = skills.GetSkillInfo(refused.skillId).IsForEnemy();
    // An ally can be fought all the same.
    if (isForEnemy) AddUnReachableTargets(refused.targetZid);
    // A monster has most likely died, but a player may be in the same party.
    if (!isForEnemy || (target && target->IsPC() && !target->Dead())) {
        UIManager::Instance().ShowPacketResultMessage(ePacketCommonResult::InVaildTarget);
    }
    // A skill that the player has chosen for it is over, and can be chosen for another one at once.
    if (skills.readySkillID == 0 || skills.sendSkillID != skills.readySkillID) return;
    // It may be under way anew, for somebody else.
    int32_t wanted = _skillRequests.TargetOf(skills.readySkillID);
    // If no target is known for the ready skill, the refused skill decides, otherwise the refused
    // target does. A ready skill that has since been requested for target 12 survives a refusal
    // for target 11.
    bool isRefused = wanted == 0 ? refused.skillId == skills.readySkillID : wanted == refused.targetZid;
    if (isRefused) skills.ClearReserveSkill(true);
}

// Takes in that a skill has begun: the request is settled first, then the command, the skill state
// and the chosen skill follow.
void ZonePlayer::SetUseSkill(int32_t skillId, int32_t targetZid) {
    _skillRequests.OnBegun({skillId, targetZid});
    // A buff that was cast by itself does not replace the skill that is still on the way to its target.
    bool isStillToSend = _cmdCur.type == ePlayerCommandType::Skill && currentState() != eState::Skill;
    // SendBattleCancel sends this id. If skill 7 is still to be sent while buff 9 begins, the
    // command keeps 7.
    if (!isStillToSend) _cmdCur.skillBaseId = skillId;
    _states[static_cast<size_t>(eState::Skill)]->OnSkillStart(*this);
    // A buff on the player's own character, or a blow at somebody else, does not count as an
    // attack on the current target.
    if (curEnemy() && curEnemy()->zId == targetZid) _target.OnAttacked();
    SkillInfoManager& skills = SkillInfoManager::Instance();
    // The server chooses which normal attack follows.
    if (skills.sendSkillID == skillId || skills.readySkillID == 0) skills.sendSkillID = 0;
    skills.SetSkillStart(skillId);
    OnSkillBegun();
}

void ZonePlayer::SendBattleCancel() {
    CS_BattleCancel cancel;
    cancel.cancelType = eBattleCancelType::AndMove;
    // The id is that of the current command, which SetUseSkill brings into line with the skill
    // that has begun.
    cancel.skillId = _cmdCur.skillBaseId;
    NetworkManager::Instance().Send(cancel);
}

void ZonePlayer::UpdateSelfSkill() {
    constexpr double StandingTime = 10;
    if (!_pc || _pc->Dead() || !_pc->BattleControl()) return;
    // Standing counts only for a while after the last step, which AnimateMove notes. With a last
    // step at 50, the character stands in this sense until 60, and at 61 no longer.
    bool stands = _pc->Loco.IsStop() && Clock::RealTime() <= LastMoveTime + StandingTime;
    if (VantaOptions::control.AutoBuffWithControl && !stands) return;
    // A buff must not cut into an action that cannot be broken off.
    if (!IsBreakableAction(_pc->BattleControl()->ActionCode())) return;
    for (const SkillInfo* skill : SkillInfoManager::Instance().GetBuffSlottedSkill()) {
        if (!skill->CanSkill() || !skill->CheckSkillAvailable(_pc->CharacterStatus, true, false) ||
            !skill->CheckSelfBuffStatusEffect(_pc)) {
            continue;
        }
        // Goes straight to the server without becoming a command, so the current one stays in
        // place. The return below keeps it to one buff per call.
        UseSkill(skill->SkillBaseId(), _pc);
        return;
    }
}

// The choice, the requests and the input flag go together, so that none of them speaks of a skill
// the others have forgotten.
void ZonePlayer::ForgetSkills() {
    SkillInfoManager::Instance().ClearRequests();
    _skillRequests.Clear();
    NowInputStateFlag &= ~CI_SKILLACT;
}

// Tells whether a skill against an enemy has lost its point. It is kept as long as it can be paid
// for and is ready within a second. Failing that, a valid target, automatic play, an errand or a
// fight still keeps it. With 0.8 seconds of cooldown left and enough mana it stays; with 3 seconds
// left, one of those reasons is needed.
bool ZonePlayer::IsOutdated(const SkillInfo& skill) const {
    constexpr float Patience = 1;
    bool hasJustBeenChosen = Clock::GameTime() < SkillInfoManager::Instance().reserveTime + Patience;
    // Right after the choice the cost is not held against the skill, so a short lack does not undo
    // the touch at once.
    bool canPay = hasJustBeenChosen || skill.CheckSkillCost(_pc->CharacterStatus, false);
    if (!skill.IsForEnemy() || (canPay && skill.RemainCoolTime() <= Patience)) return false;
    // Whom the player has touched before, it is for, also if that was amid the fight, or if something is picked up now.
    Ref<ZoneCharacter> touched = _target.GetFighter();
    // Whoever is being fought comes first. The pick stands in only if it is not a bystander.
    if (!touched && !IsBystander(currentPickingZC())) touched = currentPickingZC();
    bool hasTarget = IsValidAttackTarget(touched) == TargetTestResult::Ok;
    return !hasTarget && !_autoPlay.HasAutoPlay() && _target.AutoState() == PlayerTarget::eAutoState::None &&
           !_battles.IsAnyoneFighting();
}

void ZonePlayer::UpdateReservedSkill() {
    // During a skill that cannot be cancelled the reservation is left as it is and looked at again
    // later.
    if (!_pc || ((NowInputStateFlag & CI_SKILL) != 0 && !_pc->IsCancelable)) return;
    SkillInfoManager& skills = SkillInfoManager::Instance();
    // A ready skill has already been commanded, so it is watched here and not commanded a second
    // time.
    if (skills.readySkillID != 0) return CheckReadySkill();
    const SkillInfo* skill = skills.ReservedSkill();
    if (!skill) return;
    if (IsOutdated(*skill)) return skills.ClearReserveSkill(true);
    if (WaitsForErrand(*skill)) return;
    // It waits for mana, but neither what it consumes nor room in the bag comes by itself.
    if (!skill->TempHasPassedSkillItemCheck(true) || !InventoryManager::CheckWeight()) {
        return skills.ClearReserveSkill(true);
    }
    // Asked beforehand because TryPlayerSkill answers Impossible when the skill's own CanSkill
    // fails, and that would end the reservation. Here the skill simply stays reserved.
    if (!CanSkill(skill->SkillBaseId())) return;
    SkillAttempt attempt = TryPlayerSkill(skill->SkillBaseId());
    // A normal attack is never ready, so its start would not end the reservation.
    bool isDone = attempt == SkillAttempt::Commanded && skill->IsNormalAttackSkill();
    if (isDone || attempt == SkillAttempt::Impossible) skills.ClearReserveSkill(true);
}

// One that is about to be carried out, or waits for the server's reply, may have lost its point.
void ZonePlayer::CheckReadySkill() {
    SkillInfoManager& skills = SkillInfoManager::Instance();
    const SkillInfo* skill = skills.GetPlayerSkill(skills.readySkillID);
    // The ready skill may sit in the current command or still wait in the next one, so both are
    // tested with this.
    auto isToCarryOut = [&](const PlayerCommand& cmd) {
        return cmd.type == ePlayerCommandType::Skill && cmd.skillBaseId == skills.readySkillID;
    };
    bool isSent = skills.sendSkillID == skills.readySkillID;
    // Once sent, the skill has until the reply limit. Before that, it has to be in one of the two
    // commands, or nothing would ever send it.
    if (isSent ? Clock::HasReached(_skillReplyLimit) : !isToCarryOut(_cmdCur) && !isToCarryOut(_cmdNext)) {
        // If it is still reserved, it is tried again.
        skills.ClearReadySkill();
        skills.sendSkillID = 0;
    }
    if (skill && WaitsForErrand(*skill)) return;
    Ref<ZoneCharacter> target = skills.instanceTarget.GetZC();
    // An instance target that is missing does not count as dead; only one that is still there and
    // has died ends the skill here.
    bool isTargetDead = skill && skill->IsInstanceTargetSkill() && target && target->Dead();
    // A hit may keep the character from a skill on itself. That is tried again, unless the player wants something else.
    bool needsEnemy = !skill || skill->IsForEnemy();
    // A request without a reply stands in for the enemy, as the fight may be about to begin. If
    // the reply limit has just passed, sendSkillID is already zero and no longer helps.
    bool hasEnemy = !needsEnemy || _target.GetFighter() || skills.sendSkillID != 0;
    bool isFree = !_cmdCur.HasCommand() && !_cmdNext.HasCommand();
    // A command for a skill, an errand or fight, or automatic play shows that the skill is still
    // wanted. With no command at all, a skill that needs no enemy is wanted too.
    bool isWanted = _cmdCur.type == ePlayerCommandType::Skill || _cmdNext.type == ePlayerCommandType::Skill ||
                    _target.AutoState() != PlayerTarget::eAutoState::None || _autoPlay.HasAutoPlay() ||
                    (isFree && !needsEnemy);
    if (isTargetDead || !hasEnemy || !isWanted) skills.ClearReserveSkill(true);
}

bool ZonePlayer::IsForSelf(const SkillInfo& skill) const {
    return skill.IsSelfSkill() ||
           (skill.IsInstanceTargetSkill() && SkillInfoManager::Instance().instanceTarget.Is(_pc));
}

// A walk to a touched place holds up skills for enemies and allies alike, an errand only those for
// enemies. What the player casts on itself does not wait.
bool ZonePlayer::WaitsForErrand(const SkillInfo& skill) const {
    if (!SkillInfoManager::Instance().waitsForErrand || IsForSelf(skill)) return false;
    // An ally needs help sooner than a thing is picked up.
    return _isTouchMoving || (skill.IsForEnemy() && _target.AutoState() == PlayerTarget::eAutoState::Interaction);
}

// Commanded means that the order was given, NotYet that the reservation stays for another try, and
// Impossible that UpdateReservedSkill drops it.
ZonePlayer::SkillAttempt ZonePlayer::TryPlayerSkill(int32_t skillId) {
    using enum SkillAttempt;
    SkillInfoManager& skills = SkillInfoManager::Instance();
    const SkillInfo* skill = skills.GetPlayerSkill(skillId);
    if (!skill || !skill->IsValid()) return Impossible;
    if (_autoPlay.CheckAutoCancelByInventoryWeight(eAutoPlayType::None)) {
        UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_Weight_Disable");
        return Impossible;
    }
    if (!skill->CheckSkillAbnormal()) {
        UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_Abnormal_Disable");
        return Impossible;
    }
    if (!skill->CanSkill()) return Impossible;
    // What is lacking here may still come, so the reservation is kept.
    if (!skill->CheckSkillAvailable(_pc->CharacterStatus, false, true)) return NotYet;
    if (skill->IsSelfSkill()) return CommandSkill(skill->SkillRow(), _pc) ? Commanded : NotYet;
    if (!skill->IsInstanceTargetSkill()) return TrySkillOnEnemy(*skill);
    Ref<ZoneCharacter> target = skills.instanceTarget.GetZC();
    // The chosen target is gone, and no other one is sought in its place.
    if (!target) return Impossible;
    return CommandSkill(skill->SkillRow(), target) ? Commanded : NotYet;
}

ZonePlayer::SkillAttempt ZonePlayer::TrySkillOnEnemy(const SkillInfo& skill) {
    using enum SkillAttempt;
    constexpr int NoTarget = 303;
    // Tests the current enemy before a target is sought, so the player learns why nothing happens
    // where fights are not allowed.
    if (ShowSkillFailMessage(IsValidAttackTarget(curEnemy()))) return Impossible;
    if (Ref<ZoneBattleCharacter> target = FindSkillTarget()) {
        return skill.CheckTargetFilter(target) && CommandSkill(skill.SkillRow(), target) ? Commanded : NotYet;
    }
    // Automatic play may still find somebody, and a current enemy may still come within reach, so
    // there is no message and another try follows.
    if (_autoPlay.HasAutoPlay() || curEnemy()) return NotYet;
    UIManager::Instance().ShowSystemMessage(NoTarget);
    return Impossible;
}

// Needs the player's own character, whose position goes along; the target alone is tested here.
bool ZonePlayer::UseSkill(int32_t skillId, const Ref<ZoneCharacter>& target) {
    if (!target) return false;
    // Noted before it is sent, so that SetUseSkill and OnSkillRefused can match the reply to it.
    _skillRequests.Add({skillId, target->zId});
    NetworkManager::Instance().Send(CS_BattleEvent{skillId, _pc->Loco.GetZelkPosition(), target->zId});
    return true;
}

}
