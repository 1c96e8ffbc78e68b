/*
 * Seats a rider's body on a mount, whichever of the two is ready first. SetPassengerModel
 * remembers the rider and stops there while the mount has no model; OnLoadModelAfter calls it
 * again once the model is set up.
 */
#include "client/zone/objects/ZoneCharacterRide.h"

#include "client/combat/action/ActionConstants.h"
#include "client/core/util/ProjectExtension.h"
#include "client/zone/visual/BattleCharacterModel.h"

namespace vanta {

void ZoneCharacterRide::SetPassengerModel(Ref<BattleCharacterModel> rider) {
    _parentsModel = rider;
    Ref<RideModel> mount = dynamic_cast<RideModel*>(_model.Get());
    if (!mount || !rider) return;
    rider->PlayRideAnimation(mount, [rider] {
        if (rider) rider->PlayAnimation(ActionConstants::CRC_CODE_ACTION_WAIT);
    });
}

void ZoneCharacterRide::OnLoadModelAfter(Ref<SceneObject> modelObject, int32_t modelId) {
    ZoneNonBattleCharacter::OnLoadModelAfter(modelObject, modelId);
    Ref<RideModel> mount = modelObject ? modelObject->Get<RideModel>() : nullptr;
    if (!mount) {
        if (modelObject) modelObject->Destroy();
        // Without a RideModel nobody can be seated, so the whole mount goes, not just the loaded
        // object.
        return Object().Destroy();
    }
    _model = mount;
    mount->SetModelId(modelId);
    mount->PutUnder(Object());
    mount->SetControl(*CharacterControl());
    if (mount->ModelData()) mount->SetModelSize(GetModelScale(*mount->ModelData()));
    SetPassengerModel(_parentsModel);
}

}
