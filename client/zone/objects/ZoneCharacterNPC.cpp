/*
 * Gives an NPC or monster its battle control, its body and its behavior in a talk. Spawn sets up
 * the control first and asks for the model in the callback of its script; OnLoadModelAfter then
 * ties the loaded body to that control. ActiveInteraction starts the talk and a routine that turns
 * the NPC to the player until that character moves.
 */
#include "client/zone/objects/ZoneCharacterNPC.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/zone/LoaderNpcData.h"
#include "client/features/losses/UIWidgetPKDrop.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/visual/BattleCharacterModel.h"

namespace vanta {

void ZoneCharacterNPC::Spawn(int32_t dataKey) {
    ZoneBattleCharacter::Spawn(dataKey);
    InitNPCType();
    BattleCharacterControl& control = CreateBattleCharacterInstance();
    control.SetDataId(dataKey, 0);
    control.ResetCharacter(*this);
    // Without its script it stands there all the same.
    control.Initialize(UnlessLeft([this](bool) { SetModel(CharacterData->ModelId); }), true);
}

void ZoneCharacterNPC::Respawn(const CharacterPacket& character) {
    ZoneBattleCharacter::Respawn(character);
    // The waiting action replaces whatever chart was active before.
    if (BattleControl()) BattleControl()->SetActiveActionChart(ActionConstants::CRC_CODE_ACTION_WAIT, false);
}

void ZoneCharacterNPC::UpdateDelta(float deltaTime) {
    ZoneBattleCharacter::UpdateDelta(deltaTime);
    if (BattleControl()) BattleControl()->Update(deltaTime);
}

void ZoneCharacterNPC::ActiveInteraction() {
    StartRoutine(_coLookAtPlayer, LookAtPlayer());
    if (BattleControl()) BattleControl()->ActiveTalk();
}

eLoadLevelFlag ZoneCharacterNPC::GetLoadLevelFlag() const {
    using enum eLoadLevelFlag;
    return BitFlag::Of(UpdateLocomotion, UseStatusEffect, LoadAllAnimation);
}

void ZoneCharacterNPC::LoadModel(int32_t modelId, OnModelLoaded onLoaded) {
    if (ReserveModelLoad(modelId, onLoaded)) return;
    // Passed as a copy, since LoadBody still needs the callback; only that last use may move it.
    ZoneBattleCharacter::LoadModel(modelId, onLoaded);
    LoadBody(std::move(onLoaded));
}

void ZoneCharacterNPC::OnLoadModelAfter(Ref<SceneObject> modelObject, int32_t modelId) {
    ZoneBattleCharacter::OnLoadModelAfter(modelObject, modelId);
    Ref<BattleCharacterModel> model = modelObject ? modelObject->GetOrAdd<BattleCharacterModel>() : nullptr;
    if (model) {
        _model = model;
        model->SetModelId(modelId);
        model->PutUnder(Object());
        // Spawn creates the control before it asks for the model, so it exists by now.
        model->SetControl(*BattleControl());
        // One that has just spawned is shown as it appears.
        model->ShowMesh(!_createdNew);
        model->SetAnimation();
        model->CreateFX();
        model->InitWeaponModel(CharacterData->ModelId);
        ApplyShadow(false);
        seControl.OnNewBody();
    }
    // The local copy lets the listener replace or clear the field while it runs. It is called even
    // when no body was loaded, so it can't count on a model.
    if (auto listener = onModelLoadComplited) listener(*this);
}

void ZoneCharacterNPC::InitNPCType() {
    Row<NpcData> row = DataManager::Get<LoaderNpcData>().GetCharacterInteractionNpcData(CharacterData->Id);
    // Assigned even without a row, so that the type from an earlier spawn doesn't stay.
    npcFuncType = CellOf(row, &NpcData::NpcFuncType);
    if (row) IsFixedObject = true;
}

Routine ZoneCharacterNPC::LookAtPlayer() {
    Ref<ZoneCharacterPC> player = ZonePlayer::FindPC();
    // The reference is tested again in each frame, as the player's character may vanish meanwhile.
    // If that one is already moving, the loop is skipped and the NPC turns straight back.
    while (player && player->Loco.IsStop()) {
        // Without force only Loco's direction changes, and UpdateTransform makes the turn smooth.
        SetRotation(player->Position() - Position(), false);
        co_await NextFrame();
    }
    SetRotation(SpawnRotation, false);
    // Walking away from such an NPC also closes the window that ZoneCharacterBehavior opened for
    // it.
    if (IsResotreNPC()) UIManager::Instance().CloseUI<UIWidgetPKDrop>();
}

}
