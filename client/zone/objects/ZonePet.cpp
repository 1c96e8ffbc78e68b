/*
 * Loads a pet's model and lets it trail its owner. CreatePet sets the owner before LoadPet,
 * because OnPetCreate places the pet only if it has one. The model arrives through a callback,
 * which _loads guards against newer requests. From then on OnFrame picks a speed by distance,
 * Follow moves the pet along the ground, and Animate fits its steps to that speed.
 */
#include "client/zone/objects/ZonePet.h"

#include <algorithm>

#include "client/core/Neighbours.h"
#include "client/core/sound/SoundManager.h"
#include "client/core/util/ClientPathUtil.h"
#include "client/core/util/Ground.h"
#include "client/core/util/ProjectExtension.h"
#include "client/core/util/SceneSearch.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterModel.h"
#include "client/data/loaders/pet/LoaderPetData.h"
#include "client/player/ZonePlayer.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "client/zone/visual/EffectManager.h"
#include "engine/base/Clock.h"
#include "engine/content/Content.h"
#include "engine/content/TemplateShare.h"

namespace vanta {

REGISTER_KIND(ZonePet);

namespace {

constexpr std::string_view SpawnEffect = "Skill/Command/FX_Spawn_Pet_EF01.prefab";
constexpr float SpawnEffectTime = 3;
constexpr int SpawnSound = 100085;

// Distances count from where it rests behind its owner.
constexpr float _petDistanceFromOwner = 1.75f;
// Less than _petDistanceFromOwner, so on level ground a pet that has just been placed counts as
// arrived and stands still.
constexpr float BesideOwner = 1.5f;
constexpr float Rests = 0.1f;
constexpr float SlowsDown = 2;
constexpr float CatchesUp = 3;
constexpr float IsLost = 30;

// Speeds are in units per second.
constexpr float UsualSpeed = 4;
constexpr float _accel = 3;
constexpr float _maxSpeedPer = 1.2f;

Vector3 PlaceBeside(const ZoneCharacterPC& owner) {
    return TroskUtil::GetGroundPosition(owner.Object().Position() + owner.Object().Right() * BesideOwner);
}

}

Ref<ZonePet> ZonePet::CreatePet(ZoneCharacterPC& owner, int32_t petId) {
    if (!DataManager::Get<LoaderPetData>().GetPetData(petId)) return {};
    Ref<SceneObject> object =
        SceneObject::Create(Format("PET_{0}_{1}", owner.zId, petId), &ZoneObjectManager::Instance().Object());
    Ref<ZonePet> pet = object->Add<ZonePet>();
    pet->_owner = &owner;
    pet->LoadPet(petId);
    return pet;
}

void ZonePet::LoadPet(int32_t petId, OnPetModelReady onPetModelReady) {
    _data = DataManager::Get<LoaderPetData>().GetPetData(petId);
    Row<CharacterModel> row =
        DataManager::Get<LoaderCharacterModel>().GetCharacterModelData(CellOf(_data, &PetData::ModelId));
    std::string address = ClientPathUtil::GetPath_ModelTemplate(CellOf(row, &CharacterModel::PrefabData));
    // Each request takes the next number. If load 2 starts before load 1 has arrived, load 1 finds
    // that 2 != 1 and ends without a model or a call to onPetModelReady.
    auto onLoaded = Guarded([this, load = ++_loads, onPetModelReady](Asset<Template> source) {
        if (_loads != load) return;
        OnPetCreate(TemplateShare::Copy(source));
        if (onPetModelReady) onPetModelReady(static_cast<bool>(_model));
    });
    Content::Instance().Load<Template>(address).Then(onLoaded);
}

void ZonePet::OnPetCreate(Ref<SceneObject> model) {
    if (_model) _model->Clear();
    _model = model ? model->Get<PetModel>() : nullptr;
    if (!_model) {
        // Without a PetModel nothing here could clear the copy later, so it is destroyed now, and
        // the callback receives false.
        if (model) model->Destroy();
        return;
    }
    _model->SetModelId(_data->ModelId);
    _model->PutUnder(Object());
    if (_model->ModelData()) _model->SetModelSize(GetModelScale(*_model->ModelData()));
    // Without an owner OnFrame does nothing, so the waiting pose is set here once.
    if (!_owner) return _model->PlayAnimation(eAnimatorTrigger::Wait);
    PetSetPostion();
    if (!GameScenes::Get().IsInLoadingSequence()) ShowSpawnEffect();
}

void ZonePet::ShowSpawnEffect() {
    EffectManager::Instance().PlayEffect(SpawnEffect, Object().Position(), false, SpawnEffectTime);
    SoundManager::PlaySound(SpawnSound, &Object());
}

void ZonePet::RemoveModel() {
    // Makes a load under way stale. Without it that load could still reach OnPetCreate, which
    // reads _data after it has been set to null.
    ++_loads;
    _data = nullptr;
    if (Ref<PetModel> model = std::exchange(_model, nullptr)) model->Clear();
}

// Needs a model, so wait until OnPetModelReady has received true.
void ZonePet::PlaceModel(float scale, float height) {
    _model->SetModelSize(Vector3{1, 1, 1} * scale);
    _model->Object().SetLocalPosition({0, height, 0});
}

void ZonePet::PetSetPostion() {
    if (!_owner) return;
    Object().SetPosition(PlaceBeside(*_owner));
    // Measured after the move, from the new place. The height is left out below so that the pet
    // turns without tilting.
    Vector3 way = _owner->Object().Position() - Object().Position();
    Object().SetRotation(Quaternion::Look({way.x, 0, way.z}));
    _speed = UsualSpeed;
}

void ZonePet::OnFrame() {
    if (!_owner || !_model) return;
    // It would give away where a hidden one is.
    _model->Object().SetActive(_owner->IsMyPC || ZonePlayer::IsTargetable(_owner));
    Vector3 position = Object().Position();
    Vector3 way = _owner->Object().Position() - position;
    // An owner 4.75 units away gives 3. Closer than 1.75 the result is negative, which counts as
    // resting too.
    float distance = way.Length() - _petDistanceFromOwner;
    if (distance <= Rests) {
        _speed = UsualSpeed;
        return Animate(false, 1);
    }
    float run = _owner->MoveSpeed();
    float change = Clock::FrameTime() * _accel;
    if (distance > IsLost) {
        position = PlaceBeside(*_owner);
    } else if (distance < SlowsDown) {
        // Never below 1, so that the pet still arrives.
        _speed = std::max(1.0f, _speed - change);
    } else {
        // With an owner who runs at 5, the pet builds up to 6 while more than 3 units behind, and
        // is cut to 5 at once when it comes within 3.
        _speed = std::min(_speed + change, distance > CatchesUp ? run * _maxSpeedPer : run);
    }
    Follow(position, way.Normalized(), distance);
    // The usual speed of 4 gives a multiplier of 1, a speed of 6 gives 1.2, and the lowest, 1,
    // gives 0.7.
    Animate(true, (_speed - UsualSpeed) / 10 + 1);
}

void ZonePet::Follow(Vector3 from, Vector3 way, float distance) {
    // A step is no longer than the distance left, so a long frame does not carry the pet past its
    // resting point.
    Vector3 position = from + way * std::min(distance, Clock::FrameTime() * _speed);
    Object().SetPosition(TroskUtil::GetGroundPosition(position));
    Object().SetRotation(Quaternion::Look({way.x, 0, way.z}));
}

void ZonePet::Animate(bool moves, float multiplier) {
    _model->PlayAniSetMoveSpeed(moves ? 1 : 0);
    _model->PlayAniMultiMoveSpeed(multiplier);
}

}
