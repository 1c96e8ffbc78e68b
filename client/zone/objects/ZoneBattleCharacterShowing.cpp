// How a character comes into sight, and goes.

#include "client/core/Client.h"
#include "client/core/Neighbours.h"
#include "client/core/Waiters.h"
#include "client/core/sound/SoundManager.h"
#include "client/player/ZonePlayer.h"
#include "client/zone/objects/ZoneBattleCharacter.h"
#include "client/zone/visual/BattleCharacterModel.h"
#include "client/zone/visual/EffectManager.h"
#include "engine/world/Camera.h"

namespace vanta {

using namespace ActionConstants;

// A character that is already on show keeps what it is doing: a player's character its current
// chart, others a queued simulation action. If no queued action can be set, the queue is cleared
// and the standing or dead pose is chosen as for a new one.
void ZoneBattleCharacter::WaitAniamtionInit() {
    if (!_battleControl) return;
    if (Object().IsActive() && !_createdNew) {
        if (IsPC() && _battleControl->GetCurrentChart()) return;
        if (actionQueuingInfo.SetSimulationAction(*_battleControl)) return;
        actionQueuingInfo.Clear();
    }
    SetSpawnAnimation();
}

void ZoneBattleCharacter::SetModelAlpha(float alpha) {
    alpha > 0 ? SetNameplate() : SetNameplate(false);
    if (Ref<BattleCharacterModel> model = BattleModel()) model->SetAlpha(alpha);
}

void ZoneBattleCharacter::ApplyShadow(bool forceOff) {
    if (Ref<BattleCharacterModel> model = BattleModel()) model->ApplyShadow(forceOff);
    if (!_decalShadow) return;
    // The decal stands in for a real shadow, so it shows only where the model casts none, and
    // never under a body hidden by death.
    _decalShadow->SetActive(!forceOff && !_isHiddenByDead && !BattleCharacterModel::CastsShadow(this));
}

void ZoneBattleCharacter::SetLayer(int layer) {
    if (_model) _model->SetLayer(layer);
}

void ZoneBattleCharacter::ShowSpawnEffect(bool isAppear) {
    constexpr int AppearSound = 200001;
    constexpr int DisappearSound = 200000;
    EffectManager::Instance().PlayEffect("Skill/Command/FX_PotalEF01.prefab", Object().Position(), false, 3);
    SoundManager::PlaySound(isAppear ? AppearSound : DisappearSound, &Object());
}

void ZoneBattleCharacter::SetDespawnAnimation() {
    Ref<BattleCharacterModel> model = BattleModel();
    if (!model || !_battleControl) return;
    // The waiting chart is set even when the character is out of view or hidden; only the effects
    // that follow are skipped then.
    _battleControl->SetActiveActionChart(CRC_CODE_ACTION_WAIT, true);
    if (!IsInView() || CharacterStatus.GetTime(UpdatableAbnType::Hide) > 0) return;
    if (IsPC() && !IsMyPC && !ZonePlayer::IsTeleporting()) ShowSpawnEffect(false);
    model->SetFX(MaterialFXType::Dissolve, BattleCharacterModel::DissolveOut);
}

void ZoneBattleCharacter::SetSpawnAnimation() {
    if (!_battleControl) return;
    // This must be read before _createdNew is cleared below, or a player's character would never
    // get its spawn chart.
    bool spawns = _createdNew && _battleControl->HasActionChart(CRC_CODE_ACTION_SPAWN);
    if (_createdNew && IsPC()) {
        _createdNew = false;
        if (!GameScenes::Get().IsInLoadingSequence()) ShowSpawnEffect(true);
    } else if (_createdNew && Object().IsActive()) {
        StartRoutine(PlaySpawnDissolve());
    }
    int32_t alive = spawns ? CRC_CODE_ACTION_SPAWN : CRC_CODE_ACTION_WAIT;
    _battleControl->SetActiveActionChart(Dead() ? CRC_CODE_ACTION_DEAD : alive, true);
    // Another's character that arrives dead is hidden at once, without the five seconds that
    // HideObjectByDead allows.
    if (!IsMyPC) HideDeadBody();
}

Routine ZoneBattleCharacter::PlaySpawnDissolve() {
    // Returning early leaves _createdNew set. The model is tested again after each wait, since it
    // can be dropped in between.
    Ref<BattleCharacterModel> model = BattleModel();
    // It is still to come, and appears then.
    if (!model) co_return;
    // A model whose clips were all there is still being set up.
    if (!model->HasFX()) co_await NextFrame();
    if (model && IsInView()) {
        model->SetFX(MaterialFXType::Dissolve, BattleCharacterModel::DissolveIn);
        co_await NextFrame();
    }
    co_await NextFrame();
    // The mesh is turned on only after the dissolve has had two frames to start, or after one
    // frame when the character is out of view and has no dissolve.
    if (model) model->ShowMesh(true);
    _createdNew = false;
}

void ZoneBattleCharacter::HideObjectByDead() {
    constexpr float LiesFor = 5;
    ClearDeadEffect();
    _coHideDeadObject.Stop();
    // The routine runs on the client, so stopping this object's own routines does not end it;
    // UnlessLeft drops it if the object has been reused. Stopping the earlier one restarts the
    // five seconds.
    _coHideDeadObject = vanta::StartRoutine(Client::Instance(), UnlessLeft([this] { HideDeadBody(); }), LiesFor);
}

void ZoneBattleCharacter::HideDeadBody() {
    // A respawn within the delay does not cancel the routine, so death is checked again here.
    if (!Dead()) return;
    _isHiddenByDead = true;
    if (_model) _model->Object().SetActive(false);
    if (_decalShadow) _decalShadow->SetActive(false);
}

bool ZoneBattleCharacter::IsInView() const {
    Ref<Camera> camera = Camera::Main();
    // Without a camera the point is zero, which fails the strict comparisons and counts as out of
    // view. Only the object's position is tested, not its extent, and a depth of 0 or less lies
    // behind the camera.
    Vector3 point = camera ? camera->WorldToViewport(Object().Position()) : Vector3();
    return point.x > 0 && point.x < 1 && point.y > 0 && point.y < 1 && point.z > 0;
}

}
