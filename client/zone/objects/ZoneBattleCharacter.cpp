/*
 * Takes a fighting character through its life: arrival, stats, stance, movement, death, return and
 * removal. InitBattleInfo precedes Spawn, and the status calls follow it. Actions go through a
 * battle control that is borrowed from a pool and can be null, so most steps check for it. The
 * bits of _aniTrigerFlag hold the stance and decide which action shows a change of it. Range tests
 * combine plain distance with the pathfinder's answers.
 */
#include "client/zone/objects/ZoneBattleCharacter.h"

#include "client/combat/SkillInfoManager.h"
#include "client/core/Client.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/character/LoaderCharacterModel.h"
#include "client/features/hud/nameplates/UINameplateBase.h"
#include "client/player/ZonePlayer.h"
#include "client/player/navigation/PathfindManager.h"
#include "client/protocol/Actor.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "client/zone/visual/BattleCharacterModel.h"

namespace vanta {

using namespace ActionConstants;
using VantaCommon::IsValidDataAssetString;

void ZoneBattleCharacter::InitBattleInfo(const ActorSyncPacket& actor, bool addQueue) {
    // While there is no battle control yet, this only sets the flag and plays nothing.
    SetBattleState(actor.characterPacket.battleState);
    _needLoadedQueue = addQueue;
}

void ZoneBattleCharacter::Spawn(int32_t dataKey) {
    ZoneCharacter::Spawn(dataKey);
    // The shadow is sized by the row in CharacterData, hence after the base call.
    if (!_decalShadow) CreateDecalShadow();
}

void ZoneBattleCharacter::CalculateStatus(const ActorSyncPacket& actor) {
    for (const BuffPacket& buff : actor.buffList) seControl.AddSkillBuff(buff);
}

void ZoneBattleCharacter::CalculateOtherStatus(const ActorSyncPacket& actor) {
    for (const auto& [stat, value] : actor.otherAdditionalStatPerDic) CharacterStatus.SetForceValue(stat, value);
    CalculateStatus(actor);
    // Worked out last, so that it can take in both the forced stats and the buffs.
    Loco.Speed = MoveSpeed();
}

void ZoneBattleCharacter::InitHPMP(const CharacterPacket& character) {
    // A player's maximum is not taken from this packet.
    if (!IsPC()) CharacterStatus.SetMaxHP(character.maxHP);
    CharacterStatus.SetHP(character.HP);
    CharacterStatus.SetMP(character.MP);
    CharacterStatus.Notify();
}

void ZoneBattleCharacter::Respawn(const CharacterPacket& character) {
    // The record says what has become of it.
    CancelCalls(Hits);
    ZoneCharacter::Respawn(character);
    SetLayer(-1);
    if (Ref<BattleCharacterModel> model = BattleModel()) model->SetFX(MaterialFXType::None);
    // The order of the tests matters: one who is still dead keeps the mark for a later respawn.
    // Otherwise the mark is used up, even if there is no finished model to show yet.
    if (!Dead() && std::exchange(_isHiddenByDead, false) && _model && IsModelComplete()) {
        _model->Object().SetActive(true);
        ApplyShadow(false);
    }
    SetSpawnAnimation();
    _abnormalStates.Resume();
}

void ZoneBattleCharacter::Despawn(float delay) {
    ZoneCharacter::Despawn(delay);
    // Last, because OnLeft may give up the battle control, which the base call still finds in
    // place.
    OnLeft();
}

void ZoneBattleCharacter::Escape(float delay) {
    ZoneCharacter::Escape(delay);
    OnLeft();
}

void ZoneBattleCharacter::UpdateDelta(float deltaTime) {
    ZoneCharacter::UpdateDelta(deltaTime);
    if (_battleControl) _battleControl->Context().Update(deltaTime);
}

void ZoneBattleCharacter::ShowLocomotion() {
    ZoneCharacter::ShowLocomotion();
    if (!_decalShadow || !_decalShadow->IsActive()) return;
    // The shadow is a child of the character, so the normal is brought into the character's space.
    // On level ground it stays (0, 1, 0) however the character turns about the vertical, and the
    // comparison below ends the work there.
    Vector3 normal = Object().Rotation().Inverse() * _groundNormal;
    if (Equal(normal, _decalShadowNormal)) return;
    _decalShadowNormal = normal;
    _decalShadow->SetLocalRotation(Quaternion::FromTo({0, 1, 0}, normal));
}

void ZoneBattleCharacter::SetDead(bool dead) {
    if (dead == Dead()) return;
    ZoneCharacter::SetDead(dead);
    // A return to life needs no more than the base call; all that follows belongs to dying.
    if (!dead) return;
    Halt();
    // Also ends the battle stance, without playing the sheathing of the weapon.
    _aniTrigerFlag = eAniFlag::None;
    if (ZonePlayer* player = ZonePlayer::Existing()) {
        player->SetDeadPickingObj(*this);
        player->ReleaseTarget(this);
    }
    CharacterInfo.SetPurple(TroskUtil::ServerTime());
    if (Nameplate) Nameplate->OnDead();
    // Monsters, NPCs and the player's own character are not hidden here.
    if (!IsPC() || IsMyPC) return;
    HideObjectByDead();
    // One who comes into view dead is not seen at all.
    if (!_model) HideDeadBody();
}

void ZoneBattleCharacter::SetBattleState(eBattleState battleState) {
    bool isBattle = battleState == eBattleState::Battle;
    if (isBattle == IsBattleState()) return;
    // Before PlayStanceChange, which reads this flag to choose between drawing and sheathing.
    SetAniTrigger(eAniFlag::IsBattle, isBattle);
    if (IsPC() && _battleControl) PlayStanceChange();
}

bool ZoneBattleCharacter::ApplyChangedInfo(const UserActorPacket& actor) {
    // Takes over a stat only if its flag is set and the packet also carries a value. The result
    // tells whether it did, so the speed is worked out anew only when needed.
    auto force = [&](eUserActorDirtyFlag flag, eStatType stat) {
        const float* value = BitFlag::Is(actor.flag, flag) ? actor.changedStatDic.Find(stat) : nullptr;
        if (value) CharacterStatus.SetForceValue(stat, *value);
        return value != nullptr;
    };
    if (BitFlag::Is(actor.flag, eUserActorDirtyFlag::BattleState)) SetBattleState(actor.battleState);
    if (force(eUserActorDirtyFlag::MoveSpeed, eStatType::IncreaseMoveSpeedPer)) Loco.Speed = MoveSpeed();
    force(eUserActorDirtyFlag::AttackSpeed, eStatType::IncreaseAttackSpeedPer);
    force(eUserActorDirtyFlag::CastingSpeed, eStatType::IncreaseCastSpeedPer);
    return false;
}

void ZoneBattleCharacter::SetAniTrigger(eAniFlag flag, bool set) {
    BitFlag::Switch(_aniTrigerFlag, flag, set);
}

float ZoneBattleCharacter::MoveSpeed() const {
    // Without a control the row's speed counts unchanged. A rate of 1.2 on a speed of 5 gives 6.
    float rate = _battleControl ? _battleControl->GetAddAnimationSpeedRate(ActionAddSpeedRateType::AASR_MOVES) : 1;
    return rate * CellOf(CharacterData, &CharacterBase::Speed);
}

float ZoneBattleCharacter::GetRunSpeed() const {
    return _battleControl ? _battleControl->ActiveChart().DefaultMoveSpeed : 0;
}

void ZoneBattleCharacter::AnimateMove(float speed) {
    if (!_battleControl || Dead() || !_battleControl->GetCurrentChart() || _battleControl->Context().IsHeld) return;
    if (speed > 0) {
        // A weapon that is drawn over a run is seen until that starts anew.
        bool isDrawing = _battleControl->IsActiveMoving() && _battleControl->ActiveChart().Blended;
        if (!isDrawing) _battleControl->SetActiveActionChart(CRC_CODE_ACTION_RUN, false);
    } else if (animationMoveState == eMoveType::Stop && _battleControl->IsActiveMoving()) {
        _battleControl->SetActiveActionChart(CRC_CODE_ACTION_WAIT, false);
    }
}

void ZoneBattleCharacter::ReLoadAction(bool loadEx) {
    if (!_battleControl) return;
    // The row belongs to the control's action id, which need not be the character's own.
    Row<CharacterBase> row =
        DataManager::Get<LoaderCharacterBase>().GetCharacterBaseData(_battleControl->GetActionDataId());
    LoadAction(CellOf(row, loadEx ? &CharacterBase::ActionScriptEx : &CharacterBase::ActionScript));
}

bool ZoneBattleCharacter::IsTargetInRange(const ZoneCharacter& target, float range) const {
    float targetRadius = target.CharacterControl() ? target.Radius() : 1;
    // CanShot measures between centres, so both radii are added. With radii of 0.5 and 1 and a
    // range of 3, the centres may be up to 4.5 apart. A target without a control counts with a
    // radius of 1.
    return CanShot(target.Position(), targetRadius + Radius() + range, targetRadius);
}

bool ZoneBattleCharacter::CanShot(Vector3 destination, float range, float targetRadius) const {
    float distance = DistanceXZ(Position(), destination);
    // Bodies that overlap always reach each other, even off the mesh.
    if (distance < Radius() + targetRadius) return true;
    // The way is at least as long as the straight line, so a target too far off is ruled out
    // before the costlier searches.
    if (range < distance) return false;
    NNInfo start = Loco.NNPosition();
    NNInfo end = Loco.MakeNNInfo(ToVector2(destination));
    if (!start.HasNode() || !end.HasNode()) return false;

    PathfindManager& paths = PathfindManager::Instance();
    NNInfo reached;
    // Only the verdict is used; the point that was reached is not.
    ePathfindResult flight = paths.GetStraightEndPosition(start, destination, Loco.AuthBit(), PathMove::fly, reached);
    if (flight == ePathfindResult::BlockedArea) return false;
    float length = paths.CalculatePathLength(start, end, Loco.AuthBit());
    // A length of 0 means that no way was found. With a range of 4.5, a target 4 away in a
    // straight line but 6 on foot is out of reach.
    return length > 0 && length < range;
}

float ZoneBattleCharacter::CalcPathDist(const ZoneCharacter& target) const {
    NNInfo start = Loco.NNPosition();
    NNInfo end = Loco.MakeNNInfo(target.Position2D());
    bool isOnMesh = start.HasNode() && end.HasNode();
    float length = isOnMesh ? PathfindManager::Instance().CalculatePathLength(start, end, Loco.AuthBit()) : 0;
    return length > 0 ? length : DistanceXZ(Position(), target.Position());
}

Ref<BattleCharacterModel> ZoneBattleCharacter::BattleModel() const {
    return dynamic_cast<BattleCharacterModel*>(_model.Get());
}

void ZoneBattleCharacter::DelayedReservedModelLoad(OnModelLoaded onLoaded) {
    // An id of 0 means that no load was put off.
    if (_reservedModelId != 0) LoadModel(_reservedModelId, std::move(onLoaded));
}

ZoneBattleCharacter::HeldItem ZoneBattleCharacter::GetWeaponModelPrafabInfo(eCacheBoneType boneType,
                                                                            int32_t baseModelId) const {
    Row<CharacterModel> row = DataManager::Get<LoaderCharacterModel>().GetCharacterModelData(baseModelId);
    std::string name = BattleCharacterModel::WeaponOf(row, boneType);
    if (name.empty()) return {};
    // In the hand of a body, it grows with that.
    return {name, IsValidDataAssetString(row->PrefabData) ? 1 : row->ModelScale};
}

void ZoneBattleCharacter::Clear() {
    seControl.Clear();
    _abnormalStates.Clear();
    ZoneCharacter::Clear();
    // Its last hits land all the same.
    for (const HitInfo& hit : std::exchange(_hitEventList, {})) {
        if (Ref<ZoneBattleCharacter> target = hit.target.GetBattleZC()) target->ProcessDamageActionImm(hit);
    }
    _execFrameEvent = nullptr;
}

void ZoneBattleCharacter::RemoveCharacter() {
    _coHideDeadObject.Stop();
    ReleaseBattleControl();
    TargetRef.Reset();
    actionQueuingInfo.Clear();
    _aniTrigerFlag = eAniFlag::None;
    _isMovable = _isControllable = true;
    _isHiddenByDead = false;
    ZoneCharacter::RemoveCharacter();
}

BattleCharacterControl& ZoneBattleCharacter::CreateBattleCharacterInstance() {
    // Paired with ReleaseBattleControl, which returns it to the same pool.
    if (!_battleControl) _battleControl = &Client::MemPoolMgr().Pop<BattleCharacterControl>();
    return *_battleControl;
}

void ZoneBattleCharacter::InitSkillSlot(const std::vector<SkillPacket>& skillSlots) {
    _skillSlotDic.Clear();
    for (const SkillPacket& skill : skillSlots) _skillSlotDic.TryAdd(skill.skillId, skill);
    if (!IsMyPC) return;
    SkillInfoManager::Instance().SetSkillInfo(skillSlots);
    // Reads the bare hands flag, which therefore has to be up to date before this call.
    SkillInfoManager::Instance().SetNormalAttackSkill(IsBareHands());
}

void ZoneBattleCharacter::LoadAction(const std::string& scriptName) {
    if (!_battleControl || !IsValidDataAssetString(scriptName)) return;
    _battleControl->LoadActionData(scriptName, UnlessLeft([this](bool isLoaded) {
                                       // The script may arrive later, so the model is looked up
                                       // only now; it may have been replaced or removed since the
                                       // request.
                                       if (isLoaded && BattleModel()) BattleModel()->SetAnimation();
                                   }));
}

bool ZoneBattleCharacter::ReserveModelLoad(int32_t modelId, const OnModelLoaded& onLoaded) {
    // Asking uses up the mark, so after InitBattleInfo only the first load waits in the queue and
    // later ones go ahead directly.
    if (!std::exchange(_needLoadedQueue, false)) return false;
    _reservedModelId = modelId;
    ZoneObjectManager::Instance().AddLoadedQueue({this, onLoaded});
    return true;
}

// Needs a battle control; the caller checks. Bare hands have nothing to draw and just wait. A
// small weapon in battle state, for instance, gives WEAPONOUTSMALL.
void ZoneBattleCharacter::PlayStanceChange() {
    int32_t drawing = IsEquipSmall() ? CRC_CODE_ACTION_WEAPONOUTSMALL : CRC_CODE_ACTION_WEAPONOUT;
    int32_t sheathing = IsEquipSmall() ? CRC_CODE_ACTION_WEAPONINSMALL : CRC_CODE_ACTION_WEAPONIN;
    int32_t action = IsBareHands() ? CRC_CODE_ACTION_WAIT : IsBattleState() ? drawing : sheathing;
    if (_battleControl->IsActiveMoving()) {
        // From no weight on, as the arms are in full swing.
        _battleControl->SetBlendAnimation(action, true, 0);
    } else if (IsBreakableAction(_battleControl->ActionCode())) {
        _battleControl->SetActiveActionChart(action, true);
    }
}

void ZoneBattleCharacter::CreateDecalShadow() {
    Ref<SceneObject> original = ZoneObjectManager::Instance().DecalShadowOriginal();
    if (!original) return;
    _decalShadow = SceneObject::Copy(original, &Object());
    _decalShadow->SetActive(false);
    _decalShadow->SetLocalPosition({});
    _decalShadowNormal = {0, 1, 0};
    // The radius is doubled to a diameter: 0.5 gives a scale of 1 across.
    _decalShadow->SetLocalScale({2 * CharacterData->Radius, 1, 2 * CharacterData->Radius});
}

void ZoneBattleCharacter::OnLeft() {
    // The player's own character keeps its control until it is removed or destroyed.
    if (!IsMyPC) ReleaseBattleControl();
    if (_decalShadow) _decalShadow->Destroy();
}

void ZoneBattleCharacter::ReleaseBattleControl() {
    // The pointer is cleared first, so the several ways out may each call this and the control is
    // returned only once. The pool is reached through Client, which may be gone by the time the
    // object is destroyed.
    BattleCharacterControl* control = std::exchange(_battleControl, nullptr);
    if (control && Client::Existing()) Client::MemPoolMgr().Push(*control);
}

}
