/*
 * Carries one pooled object through the life of a zone character, from its table row and server
 * packets to its return to the pool. Spawning fills in the row, places the object without
 * smoothing and then settles whether it is dead. Models load asynchronously, and two counters, one
 * for stays and one for model requests, let late answers be recognized and dropped. Leaving clears
 * the identity first and removes the object afterwards, possibly after a delay, so whatever
 * removal needs has to survive the clearing.
 */
#include "client/zone/objects/ZoneCharacter.h"

#include "client/core/Client.h"
#include "client/core/Neighbours.h"
#include "client/core/Waiters.h"
#include "client/core/sound/AudioSourceAgent.h"
#include "client/core/text/Localization.h"
#include "client/core/util/ClientPathUtil.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/character/LoaderCharacterModel.h"
#include "client/features/chat/world/UIChatplateBoxBase.h"
#include "client/features/hud/nameplates/UINameplateBase.h"
#include "client/features/pvp/PvpHistoryContents.h"
#include "client/player/PlayerInfo.h"
#include "client/player/ZonePlayer.h"
#include "client/protocol/Actor.h"
#include "client/zone/objects/BaseCharacterControl.h"
#include "client/zone/objects/ZoneCharacterBehavior.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "client/zone/visual/EffectManager.h"
#include "client/zone/visual/ModelBase.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/content/TemplateShare.h"

namespace vanta {
namespace {

// Throws if there is none.
Row<CharacterBase> RowOf(int32_t dataKey) {
    return &*DataManager::Get<LoaderCharacterBase>().GetCharacterBaseData(dataKey);
}

}

void ZoneCharacter::SetPCState(const ActorSyncPacket& actor) {
    int64_t charId = actor.profilePacket.charId;
    // Zero is excluded because an actor without a character id would otherwise match an account
    // with none selected. CreateCharacterInfo reads the result, so this has to run first.
    IsMyPC = charId != 0 && charId == Client::Account().CurrentSelectCharacterID();
}

void ZoneCharacter::CreateCharacterInfo(const ProfilePacket& profile, const GuildSummaryInfoPacket& guildInfo) {
    // The qualified call bypasses overrides and fills in defaults from the row, such as level 1,
    // which the profile then overwrites.
    ZoneCharacter::CreateCharacterInfo(profile._tableId);
    CharacterInfo.OnCharacterInfoChangeDel.Clear();
    CharacterInfo.Name = profile.name.Value();
    CharacterInfo.SetCharId(profile.charId);
    CharacterInfo.SetLevel(profile.level);
    CharacterInfo.SetPropensityGradeId(profile.propensityGradeId);
    CharacterInfo.SetPropensityValue(profile.propensityValue);
    CharacterInfo.SetCustomizeInfo(profile.charCustom);
    CharacterInfo.SetGuildInfo(guildInfo);
    // PlayerInfo is shared, so clearing it for another's character would wipe the player's own
    // bonuses.
    if (!IsMyPC) return;
    PlayerInfo::Instance().ClearBonusStat();
    PlayerInfo::Instance().ClearElixirStat();
    CharacterStatus.InitializeDefault(profile.level);
}

void ZoneCharacter::CreateCharacterInfo(int32_t dataKey) {
    CharacterData = RowOf(dataKey);
    CharacterInfo.Name = CharacterData->CharacterName.Value();
    CharacterInfo.SetLevel(1);
    CharacterInfo.SetPropensityGradeId(0);
    CharacterStatus.Reset(CharacterData);
}

void ZoneCharacter::Spawn(const ActorSyncPacket& actor, bool newSpawn) {
    const CharacterPacket& character = actor.characterPacket;
    CharacterData = RowOf(actor.profilePacket._tableId);
    zId = character.zId;
    _createdNew = newSpawn;
    SpawnRotation = character.position.Forward();
    // The rate is a percentage: a speed of 4 with a rate of 150 gives 6.
    Loco.Init(CharacterData->Radius, character.position.Position(), SpawnRotation,
              CharacterData->Speed * CharacterData->MoveSpeedRate * 0.01f);
    UpdateTransform(false);
    Spawn(CharacterData->Id);
    // This comes last because the flag is kept in the CharacterControl, which is null before the
    // character is spawned. An HP of 0 therefore brings it in dead and raises OnDeadEvent.
    SetDead(character.HP < 1);
}

void ZoneCharacter::Spawn(int32_t dataKey) {
    CharacterData = RowOf(dataKey);
    IsFixedObject = false;
    ResetLerp();
    // SetNameplate reads this flag, so it must be set first.
    _loadLevelFlag = GetLoadLevelFlag();
    SetNameplate();
    UIChatplateBoxBase::AttachChatplateAsync(this);
}

// The stay count does not change here, so callbacks wrapped by UnlessLeft before the death still
// run and have to check the state themselves.
void ZoneCharacter::Respawn(const CharacterPacket& character) {
    Object().SetActive(true);
    SetDead(character.HP < 1);
    ResetLerp();
    Loco.SetPosition(character.position.Position(), IsMyPC ? Vector3{0, 0, -1} : character.position.Forward());
    Loco.Collsion = true;
    UpdateTransform(false);
    ClearDeadEffect();
    if (Nameplate) Nameplate->OnRespawn();
}

void ZoneCharacter::Despawn(float delay) {
    // The listeners are told first, because Leave removes them.
    OnDisapperEvent();
    Leave(delay);
}

void ZoneCharacter::Escape(float delay) {
    Leave(delay);
}

void ZoneCharacter::UpdateDelta(float) {
    // The id is 0 once the character has left, which stops its movement while it waits to be
    // removed.
    if (zId > 0) UpdateLocomotion();
}

eCharacterBaseType ZoneCharacter::GetCharacterBaseType() const {
    return IsDropObject() ? eCharacterBaseType::FieldObject : CellOf(CharacterData, &CharacterBase::CharacterBaseType);
}

bool ZoneCharacter::IsCommonMonster() const {
    constexpr int FirstUncommonGrade = 100;
    // The monster test comes first because it is false without a row, so the grade is never read
    // through null. Grade 99 is common, 100 is not.
    return IsMonster() && static_cast<int>(CharacterData->Grade) < FirstUncommonGrade;
}

bool ZoneCharacter::IsNPC() const {
    eCharacterBaseType type = GetCharacterBaseType();
    return type == eCharacterBaseType::NPC || type == eCharacterBaseType::Enviornment;
}

bool ZoneCharacter::CompareTableId(int32_t tableId) const {
    return CharacterData && CharacterData->Id == tableId;
}

std::string ZoneCharacter::GetDisplayName() const {
    return Localization::Get(CharacterInfo.Name);
}

bool ZoneCharacter::SetLevel(int32_t, int32_t level, int32_t, int32_t) {
    if (level == Level()) return false;
    CharacterInfo.SetLevel(level);
    return true;
}

bool ZoneCharacter::Dead() const {
    return CharacterControl() && CharacterControl()->Dead;
}

// Each call with true raises OnDeadEvent, even for one already dead, so callers that may repeat
// have to check Dead() first. The last attacker is reset before the event, and OnDamaged has to
// follow this call for the killer to be recorded.
void ZoneCharacter::SetDead(bool dead) {
    Loco.Collsion = !dead;
    if (CharacterControl()) CharacterControl()->Dead = dead;
    LastAttackerZid = 0;
    if (dead) OnDeadEvent();
}

void ZoneCharacter::OnDamaged(ZoneCharacter& attacker) {
    LastAttackerZid = attacker.zId;
    ZonePlayer* player = ZonePlayer::Existing();
    if (IsMyPC && player) player->Battles().OnDamaged(attacker);
    if (IsMyPC && attacker.IsPC() && !attacker.IsMyPC && Dead()) PvpHistoryContents::OnDead();
}

void ZoneCharacter::OnAttack(ZoneCharacter& enemy) {
    ZonePlayer* player = ZonePlayer::Existing();
    if (IsMyPC && player) player->Battles().OnAttack(enemy);
    if (IsMyPC && enemy.IsPC() && !enemy.IsMyPC && enemy.Dead()) PvpHistoryContents::OnKill();
}

void ZoneCharacter::ClearDeadEffect() {
    EffectManager* effects = EffectManager::Existing();
    if (!effects) return;
    // The list is emptied as it is taken, so a second call does not stop the same tickets again.
    for (int64_t ticket : std::exchange(DeadEffectList, {})) effects->StopEffect(ticket);
}

float ZoneCharacter::Radius() const {
    return CharacterControl() ? CharacterControl()->Radius : 0;
}

float ZoneCharacter::Height() const {
    return CharacterControl() ? CharacterControl()->Height : 0;
}

void ZoneCharacter::SetCharacterBehavior(Ref<ZoneCharacterBehavior> behavior) {
    // The behavior must not be null, as it is initialized at once.
    _behavior = behavior;
    _behavior->Init(*this);
}

bool ZoneCharacter::HasInteractionBehaviour() const {
    return _behavior && _behavior->CanInteraction();
}

void ZoneCharacter::SetModel(int32_t modelId) {
    // The base LoadModel never calls back; an override has to do so, for instance through
    // LoadBody, before OnLoadModelAfter can run.
    LoadModel(modelId, [this](Ref<SceneObject> object, int32_t id) { OnLoadModelAfter(object, id); });
}

void ZoneCharacter::SetNameplate(bool show) {
    _showsNameplate = show && !HasLoadLevel(eLoadLevelFlag::HideNamePlate);
    // The nameplate is attached asynchronously, so Nameplate can still be null while
    // _showsNameplate is already true. Removal depends on the argument alone, not on the load
    // flag.
    if (_showsNameplate) UINameplateBase::AttachNameplateAsync(this);
    if (!show) UINameplateBase::RemoveNameplate(std::exchange(Nameplate, nullptr));
}

void ZoneCharacter::SetNameplate() {
    SetNameplate(!IsMyPC || GamePlatform::Get().ShowsMyName());
}

void ZoneCharacter::Clear() {
    zId = _modelId = _reservedModelId = LastAttackerZid = 0;
    // Raising both counters makes pending callbacks stale: one that captured stay 3 finds 4 and is
    // dropped. CharacterData and _model are kept on purpose, since the despawn animation and the
    // choice of pool still need them.
    ++_stay;
    ++_modelLoad;
    _behavior = nullptr;
    CharacterInfo.Clear();
    CharacterInfo.SetPurple({});
    OnDeadEvent.Clear();
    OnDisapperEvent.Clear();
    onModelLoadComplited = nullptr;
}

void ZoneCharacter::RemoveCharacter() {
    _coDelayRemove.Stop();
    if (EffectManager* effects = EffectManager::Existing()) effects->ReleaseEffectsOn(Object());
    // Effects, model and sounds are taken off before the object goes back to the pool, or the next
    // character to use it would inherit them.
    DropModel(_model);
    if (Ref<AudioSourceAgent> sounds = Object().Get<AudioSourceAgent>()) sounds->Cleanup();
    if (IsNonCharacter()) return Object().Destroy();
    ZoneObjectManager::Instance().PushBaseInstance(ZoneObjectManager::PoolOf(GetCharacterBaseType()), Object());
}

void ZoneCharacter::LoadModel(int32_t modelId, OnModelLoaded) {
    _modelId = modelId;
    _reservedModelId = 0;
    ++_modelLoad;
}

void ZoneCharacter::OnLoadModelAfter(Ref<SceneObject>, int32_t modelId) {
    // An answer for an id that is no longer wanted must not release the current model.
    if (CharacterControl() && modelId == _modelId) DropModel(_model);
}

void ZoneCharacter::LoadBody(OnModelLoaded onLoaded) {
    Row<CharacterModel> row = DataManager::Get<LoaderCharacterModel>().GetCharacterModelData(_modelId);
    std::string address = ClientPathUtil::GetPath_ModelTemplate(CellOf(row, &CharacterModel::PrefabData));
    if (address.empty()) Log::Warning(Format("the model {0} names no body", _modelId));
    LoadModelPart(address, [onLoaded, modelId = _modelId](Ref<SceneObject> body) { onLoaded(body, modelId); });
}

void ZoneCharacter::LoadModelPart(const std::string& address, std::function<void(Ref<SceneObject>)> onLoaded) {
    // The request number is captured now and compared before the template is copied. If a second
    // model is requested while the first loads, the first answer finds a higher number and makes
    // no copy.
    auto onResult = Guarded([this, load = _modelLoad, onLoaded](Asset<Template> source) {
        if (_modelLoad == load) onLoaded(TemplateShare::Copy(source));
    });
    Content::Instance().Load<Template>(address).Then(onResult);
}

void ZoneCharacter::DropModel(Ref<ModelBase>& model) {
    // The member is null before Clear runs, so nothing called from there can reach the model
    // through it.
    if (Ref<ModelBase> dropped = std::exchange(model, nullptr)) dropped->Clear();
}

void ZoneCharacter::Leave(float delay) {
    // Clear has to come before UnlessLeft below, which captures the stay count; in the other order
    // the delayed removal would count as stale and never run.
    Clear();
    ClearDeadEffect();
    SetNameplate(false);
    UIChatplateBoxBase::RemoveChatplate(std::exchange(Chatplate, nullptr));
    for (const Ref<Component>& component : Object().Components()) {
        component->CancelCalls();
        component->StopRoutines();
    }
    // An inactive object has nothing to fade, so it is removed at once, like one without a delay.
    if (delay <= 0 || !Object().IsActive()) return RemoveCharacter();

    if (!Dead()) SetDespawnAnimation();
    _coDelayRemove.Stop();
    // The client runs the delay, because this object's own routines have just been stopped. A
    // second leave replaces the earlier removal.
    _coDelayRemove = vanta::StartRoutine(Client::Instance(), UnlessLeft([this] { RemoveCharacter(); }), delay);
}

}
