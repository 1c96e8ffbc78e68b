/*
 * Runs the characters of players in the zone, one's own and those of others, from spawn to
 * removal. IsMyPC divides them: one's own is handed to ZonePlayer, which takes over its changed
 * info and the animation of its movement, while the others are served here from their packets.
 * Spawn sets up the battle control with the morph group and asks for the armor model once the
 * script has answered, so a new morph has to be set before it. In each frame UpdateDelta advances
 * the control and then, for one's own, lets the input lead from the playing action into another.
 */
#include "client/zone/objects/ZoneCharacterPC.h"

#include <cmath>

#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/features/arena/ArenaContents.h"
#include "client/features/hud/nameplates/UINameplateBase.h"
#include "client/player/ZonePlayer.h"
#include "client/protocol/Actor.h"
#include "client/zone/objects/CharacterAim.h"
#include "client/zone/objects/HeadModel.h"
#include "client/zone/objects/ZoneCharacterRide.h"
#include "client/zone/streaming/ZoneStreaming.h"
#include "client/zone/visual/BattleCharacterModel.h"
#include "engine/base/Lists.h"

namespace vanta {

using namespace ActionConstants;

namespace {

// No field holds the container; it is found again by this name, so creating and destroying must
// use the same one.
constexpr std::string_view CameraObjects = "CameraObjects";

// Also one that the last step has passed over whole.
bool IsOpen(const ActionBranch& branch, const AnimationTimeInfo& time) {
    // Fractions are cut off, so a branch for frames 10 to 12 is still open at 12.8. A step from
    // 9.5 to 14.2 misses the range, but it ends past 12 and began before 10, so the second test
    // opens the branch.
    double frame = std::trunc(time.CurrentFrame());
    return (branch.StartFrame <= frame && frame <= branch.EndFrame) ||
           (frame >= branch.EndFrame && time.StepStartFrame() <= branch.StartFrame);
}

}

void ZoneCharacterPC::InitBattleInfo(const ActorSyncPacket& actor, bool) {
    InitVisualEquipList(actor.otherEquipItemPacket);
    InitSkillSlot(actor.skillSlotPacket);
    // The first buff with a morph group decides, and later ones are ignored. Without one the group
    // is 0.
    auto* morphs = FindIf(actor.buffList, [](const BuffPacket& buff) { return buff.morphGroupId > 0; });
    int32_t group = morphs ? morphs->morphGroupId : 0;
    // The player's own keeps its body from zone to zone.
    Morph(group, CharacterData->CharacterClass, group != GetMorphGroupId());
}

void ZoneCharacterPC::Spawn(int32_t dataKey) {
    ZoneBattleCharacter::Spawn(dataKey);
    BattleCharacterControl& control = CreateBattleCharacterInstance();
    control.SetDataId(dataKey, GetMorphGroupId());
    control.ResetCharacter(*this);
    // Without its script it stands there all the same.
    control.Initialize(UnlessLeft([this](bool) { SetModel(GetArmorModelID()); }), CheckReLoadActionData(false));
}

void ZoneCharacterPC::Respawn(const CharacterPacket& character) {
    RefreshEquipFlags();
    ZoneBattleCharacter::Respawn(character);
    if (_hair) _hair->ChangeColor(CharacterInfo.GetCustomizeInfo());
    // The rest is for one's own character. SetPC comes first, before anything is stopped or
    // declared dead through the player.
    if (!IsMyPC) return;
    ZonePlayer& player = ZonePlayer::Instance();
    player.SetPC(this, true);
    player.AutoPlay().StopMoveToArea();
    player.StopPCAction();
    // It may have been killed while the place loaded.
    if (Dead()) player.CommandDead();
    if (ZoneStreaming* streaming = ZoneStreaming::Existing()) streaming->SetStreamTarget(&Object());
    Loco.SetSimulate(true);
}

void ZoneCharacterPC::Despawn(float delay) {
    RemovePet();
    ZoneBattleCharacter::Despawn(delay);
    // Releases the player's character only if it is still this one; another may have taken its
    // place.
    if (ZonePlayer::FindPC().Get() == this) ZonePlayer::Instance().ReleasePC();
}

void ZoneCharacterPC::Escape(float delay) {
    RemovePet();
    ZoneBattleCharacter::Escape(delay);
    // Unlike Despawn, this clears the equipment but doesn't release the character from the player.
    if (ZonePlayer::FindPC().Get() == this) ZonePlayer::Instance().Equipment().ClearEquip();
}

void ZoneCharacterPC::UpdateDelta(float deltaTime) {
    ZoneBattleCharacter::UpdateDelta(deltaTime);
    if (BattleControl()) BattleControl()->Update(deltaTime);
    // Comes after the control's update, so that branches are tested against the frames just
    // played.
    if (BattleControl() && IsMyPC) UpdateBranches();
}

void ZoneCharacterPC::SetDead(bool dead) {
    if (dead) UnRideModel();
    ZoneBattleCharacter::SetDead(dead);
}

void ZoneCharacterPC::Resume(const std::vector<SkillPacket>& skills, const std::vector<BuffPacket>& buffs, int32_t hp,
                             int32_t mp) {
    RefreshEquipFlags();
    InitSkillSlot(skills);
    // Has to be read before SetDead overwrites it, as only a real return to life undoes the layer,
    // the death effect and the nameplate.
    bool wasDead = Dead();
    SetDead(hp < 1);
    if (wasDead && !Dead()) {
        SetLayer(-1);
        ClearDeadEffect();
        if (Nameplate) Nameplate->OnRespawn();
    }
    // It may have been about to return to life.
    bool lies = BattleControl() && BattleControl()->ActionCode() == CRC_CODE_ACTION_DEAD;
    // Compares the state with the action that plays. It corrects both mismatches: one that is dead
    // but doesn't lie gets the death action, and one that lives but still lies gets the waiting
    // one. If they agree, the playing action goes on.
    if (BattleControl() && Dead() != lies) {
        BattleControl()->SetActiveActionChart(Dead() ? CRC_CODE_ACTION_DEAD : CRC_CODE_ACTION_WAIT, true);
    }
    // The dead have no abnormal states.
    seControl.SetList(buffs);
    RefreshMorph();
    CharacterStatus.SetHP(hp);
    CharacterStatus.SetMP(mp);
    // Sent once, after both values are in place, so that listeners don't see new health beside old
    // mana.
    CharacterStatus.Notify();
}

void ZoneCharacterPC::SetMySpawn(int32_t zid) {
    zId = zid;
    // The id is set first, so that the control is tied anew to a character that already carries
    // it.
    if (BattleControl()) BattleControl()->ResetCharacter(*this);
}

std::string ZoneCharacterPC::GetDisplayName() const {
    // In the arena the others go by their class instead of their name: class 3 is looked up as
    // Character_Name_3.
    if (!IsMyPC && ArenaContents::IsArenaPlaying()) {
        return Localization::Get(Format("Character_Name_{0}", static_cast<int>(CharacterData->CharacterClass)));
    }
    return PlainText(CharacterInfo.Name);
}

bool ZoneCharacterPC::SetLevel(int32_t preLevel, int32_t level, int32_t hp, int32_t mp) {
    if (!ZoneBattleCharacter::SetLevel(preLevel, level, hp, mp)) return false;
    if (!IsMyPC) return true;
    CharacterStatus.InitializeDefault(level);
    // The given values come after InitializeDefault, so that they have the last word. Unchanged
    // leaves what it has set.
    if (hp != Unchanged) CharacterStatus.SetHP(hp);
    if (mp != Unchanged) CharacterStatus.SetMP(mp);
    CharacterStatus.Notify();
    return true;
}

bool ZoneCharacterPC::ClassChange(int32_t characterId) {
    Row<CharacterBase> row = DataManager::Get<LoaderCharacterBase>().GetCharacterBaseData(characterId);
    // Refuses an unknown id, one that is no player class, and the class the character already has.
    if (!row || row->CharacterBaseType != eCharacterBaseType::PC || CompareTableId(characterId)) return false;
    // The same morph may look otherwise on the new class.
    Morph(GetMorphGroupId(), row->CharacterClass, false);
    CharacterStatus.ChangeClass(row);
    if (IsMyPC) CharacterStatus.InitializeDefault(Level());
    // Comes last, because Spawn reads the morph group, which has just been set for the new class.
    Spawn(characterId);
    return true;
}

bool ZoneCharacterPC::ApplyChangedInfo(const UserActorPacket& actor) {
    if (IsMyPC) return ZonePlayer::Instance().ApplyChangedInfo(actor);
    ZoneBattleCharacter::ApplyChangedInfo(actor);
    // The flags tell which parts of the packet count; a part without its flag isn't read.
    auto has = [&](eUserActorDirtyFlag flag) { return BitFlag::Is(actor.flag, flag); };
    if (has(eUserActorDirtyFlag::ChangedEquipItem)) ApplyChangedEquipment(actor.changedEquipItemPacket);
    if (has(eUserActorDirtyFlag::Levelup)) SetLevel(Level(), actor.level, Unchanged, Unchanged);
    if (has(eUserActorDirtyFlag::ChangeClass)) ClassChange(actor.changedCharTableId);
    return false;
}

void ZoneCharacterPC::AddSkill(int32_t skillBaseId, int32_t level) {
    Row<SkillBaseData> row = DataManager::Get<LoaderSkillBaseData>().GetSkillBaseData(skillBaseId);
    if (!row) return;
    // Asked before Set, which would make every skill look known. The animation clips are set anew
    // only for a new skill, not for a new level of an old one.
    bool isNew = !_skillSlotDic.Has(skillBaseId);
    _skillSlotDic.Set(skillBaseId, SkillPacket::MakeSkillData(skillBaseId, level, row->ReuseCycleTime));
    if (isNew && BattleModel()) BattleModel()->SetAnimationClipInfo();
}

void ZoneCharacterPC::SetControllable(bool isControllable) {
    bool before = IsControllable();
    ZoneBattleCharacter::SetControllable(isControllable);
    // Compares what IsControllable returns before and after, not the argument, so listeners hear
    // of real changes only.
    if (IsControllable() != before) onCanUseChanged(IsControllable());
}

void ZoneCharacterPC::ResetStatusInstance() {
    SetMovable(true);
    SetControllable(true);
}

bool ZoneCharacterPC::IsSkillAction() const {
    const ActionChart* chart = BattleControl() ? BattleControl()->GetCurrentChart() : nullptr;
    return chart && chart->IsSkillAction;
}

void ZoneCharacterPC::CancelAction(eBattleCancelType cancelType) {
    // The other kinds of cancel have no effect here.
    if (cancelType != eBattleCancelType::ComboAttack) return;
    if (BattleControl()) BattleControl()->ClearNextSkill();
    ZonePlayer* player = ZonePlayer::Existing();
    if (IsMyPC && player) player->AutoPlay().ResetAutoState();
}

void ZoneCharacterPC::AnimateMove(float speed) {
    // The mount is animated as well as the rider, whoever the rider is.
    if (_ride && _ride->Model()) _ride->Model()->AnimateMove(speed);
    if (!IsMyPC) return ZoneBattleCharacter::AnimateMove(speed);
    if (ZonePlayer* player = ZonePlayer::Existing()) player->AnimateMove(speed);
}

void ZoneCharacterPC::RefreshMoveSpeed() {
    // With the same speed the running move is left undisturbed; otherwise the path would be
    // started afresh on each call.
    if (Loco.Speed == MoveSpeed()) return;
    // Set before the move is resumed, so that the new path starts with it.
    Loco.Speed = MoveSpeed();
    ResumeMoveDest();
}

void ZoneCharacterPC::CorrectionPosition(const ZelkPositionPacket& position) {
    // The correction passes through UpdateTransform: with a _lerpVelocity above 0 a gap of 5 is
    // closed by gliding, while one of 40 is jumped.
    SetPosition(position.Position(), position.Forward());
}

void ZoneCharacterPC::SetLayer(int layer) {
    ZoneBattleCharacter::SetLayer(layer);
    if (_face) _face->SetLayer(layer);
    if (_hair) _hair->SetLayer(layer);
}

void ZoneCharacterPC::CreateAim(Ref<SceneObject> camera) {
    _aim = Object().GetOrAdd<CharacterAim>();
    // The component may be left from an earlier aim, so it is cleared first. Without a camera or a
    // model it stays empty.
    _aim->Clear();
    if (camera && _model) _aim->CreateAim(*_model, *camera);
}

void ZoneCharacterPC::AimOn(bool isViewCamera) {
    if (_aim) _aim->AimOn(isViewCamera);
}

bool ZoneCharacterPC::IsAimOn() const {
    return _aim && _aim->IsOn();
}

void ZoneCharacterPC::AimWeight(float weight, float duration) {
    if (_aim) _aim->SetWeight(weight, duration);
}

void ZoneCharacterPC::ClearAim() {
    // The field is emptied first, so that AimOn and AimWeight do nothing from here on and IsAimOn
    // is false.
    if (Ref<CharacterAim> aim = std::exchange(_aim, nullptr)) aim->Clear();
}

Ref<SceneObject> ZoneCharacterPC::GetCameraObjectContainer() {
    Ref<SceneObject> container = Object().Child(CameraObjects);
    return container ? container : SceneObject::Create(CameraObjects, &Object());
}

void ZoneCharacterPC::DestroyCameraObject() {
    if (Ref<SceneObject> container = Object().Child(CameraObjects)) container->Destroy();
}

eLoadLevelFlag ZoneCharacterPC::GetLoadLevelFlag() const {
    using enum eLoadLevelFlag;
    return BitFlag::Of(UpdateLocomotion, UseStatusEffect, LoadSkillAnimation);
}

void ZoneCharacterPC::Clear() {
    ZoneBattleCharacter::Clear();
    ClearAim();
    _isAssembling = false;
    _hiddenWeapons.clear();
    // Listeners are dropped too, so whoever wants to hear from the character's next use must
    // register again.
    onCanUseChanged.Clear();
    onPCModelLoadComplited = nullptr;
}

void ZoneCharacterPC::RemoveCharacter() {
    UnRideModel();
    DropHead();
    DropModel(_deleteModel);
    _morphInfo = {};
    ZoneBattleCharacter::RemoveCharacter();
}

// What the player does meanwhile may lead out of the playing chart.
void ZoneCharacterPC::UpdateBranches() {
    ZonePlayer* player = ZonePlayer::Existing();
    if (!player) return;
    BattleCharacterControl& control = *BattleControl();
    ActiveActionChart& active = control.ActiveChart();
    // Identifies the run of the chart that is playing. Switching charts below can change it, and
    // the loop then ends before it uses its index on the branches of another chart.
    uint32_t play = active.Play();
    for (size_t i = 0; active.Play() == play && i < active._firedBranches.size(); ++i) {
        // _firedBranches runs parallel to the chart's list: entry i tells whether branch i has had
        // its turn in this run.
        const ActionBranch& branch = active.Chart()->lstActionBranch[i];
        if (active._firedBranches[i] || !IsOpen(branch, control.AniInfo())) continue;

        int64_t input = player->NowInputStateFlag;
        // Fits only if exactly one of the two cancels is shared by input and branch. If both are,
        // met equals neither and the test below decides.
        if (int64_t met = input & branch.Input; met == CI_SKILLCANCEL || met == CI_MOVECANCEL) {
            active._firedBranches[i] = true;
            player->SendBattleCancel();
            // The cancel is used up, so that no later branch or frame answers it again.
            player->NowInputStateFlag &= ~met;
            continue;
        }
        // Apart from a move cancel the input must match exactly: a further flag rules the branch
        // out, and a branch with Input 0 fits only while nothing else is set.
        if (branch.Input != (input & ~CI_MOVECANCEL)) continue;
        active._firedBranches[i] = true;
        // The first follow-up chosen stays. A later branch counts as fired but doesn't replace it.
        if (active._nextActionCode != 0) continue;

        active._blendTerm = branch.BlendTime;
        if (!control.HasActionChart(branch.TargetActionCode)) continue;
        // Such a target is only noted for the end of the action; the others cut in at once.
        if (branch.WaitActionEnd) {
            active._nextActionCode = branch.TargetActionCode;
        } else {
            control.SetActiveActionChart(branch.TargetActionCode, false);
        }
    }
}

}
