// How a player's character is put together.

#include "client/core/util/ClientPathUtil.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderCharacterFace.h"
#include "client/data/loaders/character/LoaderCharacterHair.h"
#include "client/data/loaders/character/LoaderCharacterModel.h"
#include "client/data/loaders/character/LoaderClassData.h"
#include "client/data/records/Character.h"
#include "client/player/camera/CameraManager.h"
#include "client/zone/objects/HeadModel.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneCharacterRide.h"
#include "client/zone/visual/BattleCharacterModel.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/content/TemplateFormat.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/world/Camera.h"

namespace vanta {
namespace {

// Last resort of LoadModel, when even the class's own body has failed to load. With an object in
// hand, the usual path through OnLoadModelAfter and CompleteModel can still run to its end.
Ref<SceneObject> MakeStandIn() {
    Ref<SceneObject> body = SceneObject::Create("Missing");
    TemplateFormat::Of(".glb")->showMissing(*body);
    return body;
}

}

// Routines end when the object is hidden.
void ZoneCharacterPC::OnEnabled() {
    // _isAssembling outlives the stopped routine and shows that a body is unfinished. Unless the
    // wait began again here, that body would stay inactive and the former one would be shown for
    // good.
    if (_isAssembling) StartRoutine(_coOnLoadedComplete, CompleteModel());
    if (!_hiddenWeapons.empty() && BattleControl()) StartRoutine(_changeWaitAnimation, ChangeWeaponAnimation());
}

void ZoneCharacterPC::LoadModel(int32_t modelId, OnModelLoaded onLoaded) {
    if (ReserveModelLoad(modelId, onLoaded) || modelId == 0) return;
    ZoneBattleCharacter::LoadModel(modelId, onLoaded);
    DropHead();
    // A body that was never complete goes, and the one that is seen is the model again.
    _coOnLoadedComplete.Stop();
    // Example: A is seen, B is still being assembled and C is asked for. B is dropped and A moves
    // from _deleteModel back to _model, so that OnLoadModelAfter can later keep A on show while C
    // is assembled. If B was the first body, there is no A and _model becomes null.
    if (std::exchange(_isAssembling, false)) {
        DropModel(_model);
        _model = std::exchange(_deleteModel, nullptr);
        if (BattleModel()) BattleModel()->GiveClipsToControl();
    }
    LoadBody([this, onLoaded](Ref<SceneObject> body, int32_t id) {
        if (!body && id != CharacterData->ModelId) return LoadModel(CharacterData->ModelId, onLoaded);
        if (!body) body = MakeStandIn();
        // OnLoadModelAfter fetches this component and uses it without a null check, so it has to
        // be there before onLoaded runs.
        body->GetOrAdd<BattleCharacterModel>();
        onLoaded(body, id);
    });
    EquipHeadModel();
}

void ZoneCharacterPC::OnLoadModelAfter(Ref<SceneObject> modelObject, int32_t modelId) {
    Ref<BattleCharacterModel> model = modelObject->Get<BattleCharacterModel>();
    _deleteModel = std::exchange(_model, model);
    model->SetModelId(modelId);
    model->PutUnder(ModelParent());
    model->SetControl(*BattleControl());
    model->ChangeBodyColor(CharacterInfo.GetCustomizeInfo());
    model->ShowMesh(true);
    model->SetAnimation();
    model->CreateFX();
    model->InitWeaponModel(IsMorph() ? GetArmorModelID() : CharacterData->ModelId);
    PushCombineBody();
    if (auto listener = onModelLoadComplited) listener(*this);
}

Ref<BattleCharacterModel> ZoneCharacterPC::ShownBody() const {
    return dynamic_cast<BattleCharacterModel*>((_isAssembling ? _deleteModel : _model).Get());
}

void ZoneCharacterPC::PushCombineBody() {
    _model->Object().SetActive(false);
    _isAssembling = true;
    // Parts that arrived before the body were turned away by CombineHead, because _isAssembling
    // was not set yet. This call, after the flag is set, joins them.
    CombineHead();
    StartRoutine(_coOnLoadedComplete, CompleteModel());
}

void ZoneCharacterPC::EquipHeadModel() {
    Row<CharacterModel> body = DataManager::Get<LoaderCharacterModel>().GetCharacterModelData(_modelId);
    // Other bodies get no separate face or hair. _headPartsOnTheirWay then stays 0, and
    // CompleteModel waits for the body alone.
    if (!body || body->ModelType != eModelType::Armor) return;
    const CustomizeInfo& looks = CharacterInfo.GetCustomizeInfo();

    Row<CharacterFace> face =
        DataManager::Get<LoaderCharacterFace>().GetCharacterFaceData(CharacterData->Id, looks.faceId);
    const std::string& faceName = CellOf(face, &CharacterFace::FaceFileName);
    LoadHeadPart(_face, faceName, ClientPathUtil::GetPath_ModelTemplate(faceName));

    // Faces are looked up by the class itself, but hair by its base class, so classes with the
    // same base share their hair rows.
    int32_t baseClass = DataManager::Get<LoaderClassData>().GetBaseClassId(CharacterData->Id);
    Row<CharacterHair> hair = DataManager::Get<LoaderCharacterHair>().GetCharacterHairData(baseClass, looks.hairId);
    const std::string& hairName = CellOf(hair, &CharacterHair::HairFileName);
    LoadHeadPart(_hair, hairName, ClientPathUtil::GetPath_Hair(hairName));

    // A missing row does not hold up the character: its body is completed without that part.
    if (face && hair) return;
    Log::Warning(Format("the class {0} lacks face {1} or hair {2}", CharacterData->Id, looks.faceId, looks.hairId));
}

template <class Part>
void ZoneCharacterPC::LoadHeadPart(Ref<Part>& part, std::string_view name, std::string address) {
    if (!VantaCommon::IsValidDataAssetString(name)) return;
    ++_headPartsOnTheirWay;
    LoadModelPart(address, [this, &part](Ref<SceneObject> object) {
        // Counted down before the null check, so that a failed load cannot keep CompleteModel
        // waiting. With face and hair under way the count is 2; the face arrives and it is 1, the
        // hair fails and it is 0.
        --_headPartsOnTheirWay;
        if (!object) return;
        // It stays unseen until CombineHead has joined it to the body; otherwise a loose head
        // would show beside the former model.
        object->SetActive(false);
        object->SetParent(&Object(), Placing::KeepLocal);
        part = object->GetOrAdd<Part>();
        CombineHead();
    });
}

void ZoneCharacterPC::CombineHead() {
    if (!_isAssembling) return;
    for (Ref<HeadModelBase> part : {Ref<HeadModelBase>(_face), Ref<HeadModelBase>(_hair)}) {
        // This runs once for the body and again for each part that arrives, so parts already
        // joined are skipped. One that Combine refuses stays inactive and is tried again on the
        // next call.
        if (!part || part->IsCombined() || !part->Combine(*_model)) continue;
        part->ChangeColor(CharacterInfo.GetCustomizeInfo());
        part->Object().SetActive(true);
    }
}

// What has joined a body goes with that.
void ZoneCharacterPC::DropHead() {
    _headPartsOnTheirWay = 0;
    for (Ref<HeadModelBase> part : {Ref<HeadModelBase>(_face), Ref<HeadModelBase>(_hair)}) {
        if (part && !part->IsCombined()) part->Object().Destroy();
    }
    _face = nullptr;
    _hair = nullptr;
}

Routine ZoneCharacterPC::CompleteModel() {
    co_await Until([this] { return _headPartsOnTheirWay == 0 && !BattleModel()->IsLoading(); });
    ShowCompleteModel();
    // The local copy keeps the function alive if the listener replaces or clears
    // onPCModelLoadComplited during the call.
    if (auto listener = onPCModelLoadComplited) listener(*this);
}

void ZoneCharacterPC::ShowCompleteModel() {
    // Cleared first: from here on IsModelComplete is true and ShownBody means the new body.
    _isAssembling = isEquipItemChange = false;
    _model->Object().SetActive(!_isHiddenByDead);
    ApplyShadow(false);
    if (IsMyPC) {
        CreateAim(Camera::Main() ? &Camera::Main()->Object() : nullptr);
        CameraManager* camera = CameraManager::Existing();
        // A fresh aim is disabled, so in this view it has to be switched on again after each
        // change of body.
        if (camera && camera->CamaraViewType() == eCamaraViewType::FullShotView) {
            AimOn(true);
            AimWeight(0.9f, 1.5f);
        }
    }
    // The former body's clip player is handed over here, so this must come before DropModel. The
    // first body has no predecessor and passes null.
    BattleControl()->ResumeAnimation(_deleteModel ? _deleteModel->Object().Get<ClipPlayer>() : nullptr);
    if (_ride) _ride->SetPassengerModel(BattleModel());
    DropModel(_deleteModel);
    seControl.OnNewBody();
}

}
