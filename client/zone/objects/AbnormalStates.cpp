/*
 * Runs the timed states of one battle character, such as stun, sleep, stone, hiding and
 * provocation. The time left is kept in CharacterStatus; SetUpdatableAbnTime stores it and starts
 * the routine of that type, which applies its effects frame by frame while Lasts holds and then
 * calls Undo. A state is ended early by setting its time below zero, and death ends it too. Clear
 * stops the running routines from outside and has to call Undo for them, and Resume starts them
 * again from the stored times. Restrictions are flags shared by all the states, so each state sets
 * and resets only its own.
 */
#include "client/zone/objects/AbnormalStates.h"

#include <optional>
#include <utility>

#include "client/combat/SkillInfoManager.h"
#include "client/core/util/BitFlag.h"
#include "client/data/VantaConst.h"
#include "client/data/records/Buff.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/hud/UIHUDScreenHall.h"
#include "client/features/party/PartyManager.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "client/zone/visual/BattleCharacterModel.h"

namespace vanta {

using namespace ActionConstants;
using Type = UpdatableAbnType;

namespace {

// A buff that is not listed has no routine here. Confuse is a type with a routine, but no buff
// leads to it, so SetSpecialAbnormal does not start it.
std::optional<Type> TypeOf(eSkillBuffType buffType) {
    switch (buffType) {
        case eSkillBuffType::StiffenDeBuff:
            return Type::Rigid;
        case eSkillBuffType::StunDeBuff:
            return Type::Stun;
        case eSkillBuffType::ProvokeDeBuff:
            return Type::Provoke;
        case eSkillBuffType::FreezingDeBuff:
            return Type::Freezing;
        case eSkillBuffType::StoneDeBuff:
            return Type::Stone;
        case eSkillBuffType::SleepDeBuff:
            return Type::Sleep;
        case eSkillBuffType::HideBuff:
            return Type::Hide;
        case eSkillBuffType::BlindDeBuff:
            return Type::Blind;
        default:
            return {};
    }
}

// The states that stop the character in its tracks. Hiding, blindness, provocation and confusion
// do not.
bool IsFixing(Type type) {
    return type == Type::Rigid || type == Type::Stun || type == Type::Sleep || type == Type::Stone ||
           type == Type::Freezing;
}

// Beasts stand still instead.
void Sway(BattleCharacterControl& control) {
    bool canSway = control.HasActionChart(CRC_CODE_ACTION_GROGGY);
    int32_t action = canSway ? CRC_CODE_ACTION_GROGGY : control.CheckAniTriger(CRC_CODE_ACTION_WAIT);
    // Called in every frame of a stun or sleep. Without this test the action would start over each
    // time and never get past its beginning.
    if (control.ActionCode() != action) control.SetActiveActionChart(action, true);
}

void NotifyCanUse(ZoneBattleCharacter& character) {
    if (auto* pc = dynamic_cast<ZoneCharacterPC*>(&character)) pc->ChangedCanUse();
}

}

void AbnormalStates::SetSpecialAbnormal(eSkillBuffType buffType, bool enable, float remainTime) {
    // Silence has no time and no routine. It is a plain flag, and TypeOf then gives nothing, so
    // the function ends below.
    if (buffType == eSkillBuffType::SilenceDebuff) _owner.CharacterStatus.IsSilence = enable;
    std::optional<Type> type = TypeOf(buffType);
    if (!type) return;
    // With -1 no routine is started, but Lasts turns false, and the one that is running ends by
    // itself and undoes its effects.
    SetUpdatableAbnTime(*type, enable ? remainTime : -1);
    // Halts now and does not wait for the first step of the routine.
    if (enable && IsFixing(*type)) _owner.Halt();
    // Called at the start and at the end, as both change what can be used.
    if (type == Type::Stun || type == Type::Sleep) NotifyCanUse(_owner);
    ZonePlayer* player = ZonePlayer::Existing();
    // Only the start of hiding goes further. Whoever hides is no longer a target, and if it is the
    // player's own character, auto play ends as well.
    if (type != Type::Hide || !enable || !player) return;
    if (_owner.IsMyPC) player->AutoPlay().ClearAutoPlay(false, true, true);
    player->ReleaseTarget(&_owner);
}

void AbnormalStates::SetUpdatableAbnTime(Type type, float remainTime) {
    // The time is stored even for the dead, though no routine is started for them.
    _owner.CharacterStatus.SetUpdatableAbnTime(type, remainTime);
    if (remainTime <= 0 || _owner.Dead()) return;
    // Each type has a slot of its own, so renewing a stun leaves a running sleep alone.
    _owner.StartRoutine(_coUpdatableAbn.at(static_cast<size_t>(type)), GetAbnUpdateFunc(type));
}

void AbnormalStates::Clear() {
    for (size_t i = 0; i < _coUpdatableAbn.size(); ++i) {
        // Types without a running routine have nothing to undo, and their stored time stays.
        if (!_coUpdatableAbn[i].Running()) continue;
        _coUpdatableAbn[i].Stop();
        // Whoever leaves in hiding is not seen to leave.
        if (static_cast<Type>(i) == Type::Hide) continue;
        _owner.CharacterStatus.SetUpdatableAbnTime(static_cast<Type>(i), 0);
        // A stopped routine does not reach its own Undo, so it is done here.
        Undo(static_cast<Type>(i));
    }
    _owner.restrict = eRestrictionFlag::None;
}

void AbnormalStates::Resume() {
    for (Type type : EnumValues<Type>()) {
        // Sets the stored time to itself, for the sake of the routine that this starts. A
        // character with 3 seconds of hiding left, which Clear has kept, hides for those 3
        // seconds. Max is not a state.
        if (type != Type::Max && Lasts(type)) SetUpdatableAbnTime(type, _owner.CharacterStatus.GetTime(type));
    }
}

Routine AbnormalStates::GetAbnUpdateFunc(Type type) {
    switch (type) {
        case Type::Sleep:
            return UpdateGroggyTime(type, eRestrictionFlag::Sleep);
        case Type::Stun:
            return UpdateGroggyTime(type, eRestrictionFlag::Stun);
        case Type::Rigid:
            return UpdateRigidTime();
        case Type::Hide:
            return UpdateHidingTime();
        case Type::Confuse:
            return UpdateConfuseTime();
        case Type::Stone:
            return UpdateStatueTime(type, eRestrictionFlag::Stone, MaterialFXType::Stone);
        case Type::Freezing:
            return UpdateStatueTime(type, eRestrictionFlag::Freezing, MaterialFXType::Freezing);
        case Type::Blind:
            return UpdateBlindTime();
        default:
            // Provoke comes here by default. A new type without a case of its own would be run as
            // a provocation.
            return UpdateProvokeTime();
    }
}

Routine AbnormalStates::UpdateGroggyTime(Type type, eRestrictionFlag flag) {
    while (Lasts(type)) {
        // Set again in every frame, so it holds even if something else resets it meanwhile.
        BitFlag::Set(_owner.restrict, flag);
        _owner.Halt();
        if (_owner.BattleControl()) Sway(*_owner.BattleControl());
        co_await NextFrame();
    }
    Undo(type);
    // The swaying ends in the battle stance. A dead character must keep the action of its death.
    if (_owner.BattleControl() && !_owner.Dead()) {
        _owner.BattleControl()->SetActiveActionChart(CRC_CODE_ACTION_WAITBATTLE, true);
    }
}

// The flinch lasts as long as the character is stiff.
Routine AbnormalStates::UpdateRigidTime() {
    // Read once at the start, as the full length is needed and the time left keeps shrinking. It
    // is above zero, since no routine is started otherwise.
    float seconds = _owner.CharacterStatus.GetTime(Type::Rigid);
    while (Lasts(Type::Rigid)) {
        BitFlag::Set(_owner.restrict, eRestrictionFlag::Stiffen);
        BattleCharacterControl* control = _owner.BattleControl();
        if (control && IsDamageAction(control->ActionCode())) {
            // An action that ends at 0.6 and a stiffness of 1.2 seconds give a speed of 0.5, so
            // the flinch fills the whole time. Other actions keep their speed.
            control->ActiveChart().DefaultActionSpeed = control->GetCurrentChart()->actionEndTime / seconds;
        }
        co_await NextFrame();
    }
    Undo(Type::Rigid);
}

Routine AbnormalStates::UpdateHidingTime() {
    // -1 before the first frame.
    float alpha = -1;
    Ref<BattleCharacterModel> hidden;
    while (Lasts(Type::Hide)) {
        int64_t charId = _owner.GetCharacterID();
        // Asked anew in every frame, as party and guild may change while the character hides.
        bool isSeen = _owner.IsMyPC || PartyManager::Instance().IsPartyMember(charId) ||
                      GuildManager::Instance().IsMyGuildMember(charId);
        // Friends see the character at half strength, others not at all. The value before is kept
        // to notice a change: when a member leaves the party, 0.5 turns into 0, the model vanishes
        // and the player loses it as a target. The -1 at the start differs from both, so the first
        // frame counts as a change.
        float before = std::exchange(alpha, isSeen ? 0.5f : 0);
        if (alpha != before) {
            _owner.SetModelAlpha(alpha);
            ZonePlayer* player = isSeen ? nullptr : ZonePlayer::Existing();
            if (player) player->ReleaseTarget(&_owner);
        }
        Ref<BattleCharacterModel> model = _owner.BattleModel();
        // The model may be replaced during hiding, and a new one needs the layer again. The first
        // model differs from the empty Ref, so it is covered too.
        if (model != hidden) _owner.SetLayer(VantaConst::idxLayerMonsterMesh());
        hidden = model;
        if (model) model->SetAlpha(alpha);
        co_await NextFrame();
    }
    Undo(Type::Hide);
}

Routine AbnormalStates::UpdateConfuseTime() {
    while (Lasts(Type::Confuse)) {
        BitFlag::Set(_owner.restrict, eRestrictionFlag::Confuse);
        co_await NextFrame();
    }
    Undo(Type::Confuse);
}

Routine AbnormalStates::UpdateStatueTime(Type type, eRestrictionFlag flag, MaterialFXType look) {
    while (Lasts(type)) {
        BitFlag::Set(_owner.restrict, flag);
        _owner.Halt();
        if (_owner.BattleControl()) _owner.BattleControl()->Context().IsHeld = true;
        if (_owner.BattleModel()) _owner.BattleModel()->SetFX(look);
        co_await NextFrame();
    }
    Undo(type);
}

Routine AbnormalStates::UpdateBlindTime() {
    if (ZonePlayer* player = _owner.IsMyPC ? ZonePlayer::Existing() : nullptr) player->ReleaseTarget(nullptr);
    // Shown for the player's own character only. Undo closes it when the blindness ends.
    if (_owner.IsMyPC) UIManager::Instance().ShowUI<UIHUDScreenHall>(nullptr);
    while (Lasts(Type::Blind)) co_await NextFrame();
    Undo(Type::Blind);
}

Routine AbnormalStates::UpdateProvokeTime() {
    // Both holds live in the routine, so input and auto play are given back when it ends, and also
    // when Clear stops it.
    Switch::Hold moveInput;
    Switch::Hold autoPlay;
    if (ZonePlayer* player = _owner.IsMyPC ? ZonePlayer::Existing() : nullptr) {
        moveInput = player->EnableMoveInput.HoldOff();
        // Auto play is paused only if it is fighting. Otherwise this hold stays empty.
        if (player->AutoPlay().IsBattleAutoPlay()) autoPlay = player->AutoPlay().PauseAutoPlay();
        player->ResetCurEnemy();
        player->StopPCAction();
    }
    while (Lasts(Type::Provoke)) {
        // Tried in every frame, though a blow is struck only when the player is idle.
        if (_owner.IsMyPC) AttackProvoker();
        co_await NextFrame();
    }
    Undo(Type::Provoke);
}

// Death ends every state, whatever time is left.
bool AbnormalStates::Lasts(Type type) const {
    return !_owner.Dead() && _owner.CharacterStatus.GetTime(type) > 0;
}

// Called at the end of each routine and by Clear, so what a routine changes on the character has
// to be taken back here and not in the routine itself.
void AbnormalStates::Undo(Type type) {
    switch (type) {
        case Type::Sleep:
            return Release(eRestrictionFlag::Sleep);
        case Type::Stun:
            return Release(eRestrictionFlag::Stun);
        case Type::Rigid:
            return Release(eRestrictionFlag::Stiffen);
        case Type::Confuse:
            return Release(eRestrictionFlag::Confuse);
        case Type::Stone:
        case Type::Freezing:
            // If it is the other one as well, that holds it again in the next frame.
            if (_owner.BattleControl()) _owner.BattleControl()->Context().IsHeld = false;
            if (_owner.BattleModel()) _owner.BattleModel()->SetFX(MaterialFXType::None);
            return Release(type == Type::Stone ? eRestrictionFlag::Stone : eRestrictionFlag::Freezing);
        case Type::Hide:
            _owner.SetModelAlpha(1);
            return _owner.SetLayer(-1);
        case Type::Provoke:
            return EndProvocation();
        case Type::Blind:
            // Uses Existing, so that undoing does not depend on a UI being there.
            if (UIManager* ui = UIManager::Existing(); ui && _owner.IsMyPC) ui->CloseUI<UIHUDScreenHall>();
            return;
        default:
            return;
    }
}

void AbnormalStates::Release(eRestrictionFlag flag) {
    // Only this flag is reset. A character that was both stunned and asleep stays restricted by
    // the other one.
    BitFlag::Reset(_owner.restrict, flag);
    // A push has ended, and what the servers said of its moves meanwhile did not count.
    _owner.ResetLerp();
    _owner.animationMoveState = eMoveType::Stop;
    // After the reset, so that what can be used is judged without this restriction.
    NotifyCanUse(_owner);
}

void AbnormalStates::AttackProvoker() const {
    ZonePlayer& player = ZonePlayer::Instance();
    // Stands before the returns below, so the player's own attacks stay barred even in frames
    // without a blow. EndProvocation allows them again.
    player.OnAttackAllowed(false);
    SkillInfoManager& skills = SkillInfoManager::Instance();
    SkillInfo* blow = skills.GetPlayerSkill(skills.NormalAttackSkillId());
    // Waits until the last blow is over, so that the next command does not cut it short.
    if (!blow || player.currentState() != ZonePlayer::eState::Idle) return;
    for (const SkillBuffInstance& buff : _owner.seControl.BuffList()) {
        if (CellOf(buff.seData, &SkillBuff::SkillBuffType) != eSkillBuffType::ProvokeDeBuff) continue;
        Ref<ZoneBattleCharacter> provoker = ZoneObjectManager::Instance().FindBattleCharacterByZid(buff.casterZid);
        if (player.IsValidAttackTarget(provoker) == TargetTestResult::Ok) player.CommandSkill(&blow->Skill(), provoker);
        // The first provoking buff in the list decides. If its caster is no valid target, no blow
        // is struck, and a second provoker is not tried.
        return;
    }
}

// The counterpart of AttackProvoker, for the player's own character only. Without it attacks would
// stay barred after the provocation.
void AbnormalStates::EndProvocation() {
    ZonePlayer* player = _owner.IsMyPC ? ZonePlayer::Existing() : nullptr;
    if (!player) return;
    player->Target().SetAutoState(PlayerTarget::eAutoState::None);
    player->OnAttackAllowed(true);
}

}
