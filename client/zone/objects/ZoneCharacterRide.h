#pragma once

#include "client/zone/objects/ZoneNonBattleCharacter.h"
#include "client/zone/visual/RideModel.h"

namespace vanta {

class BattleCharacterModel;

// A mount. Its model takes the rider's on its saddle, and comes below the rider's object.
class ZoneCharacterRide : public ZoneNonBattleCharacter {
public:
    // The one that sits there from now on, which may be a new body of the same rider.
    void SetPassengerModel(Ref<BattleCharacterModel> rider);

protected:
    eLoadLevelFlag GetLoadLevelFlag() const override {
        return BitFlag::Of(eLoadLevelFlag::HideNamePlate, eLoadLevelFlag::HideChatPlate);
    }
    void LoadModel(int32_t modelId, OnModelLoaded onLoaded) override {
        ZoneNonBattleCharacter::LoadModel(modelId, onLoaded);
        LoadBody(onLoaded);
    }
    void OnLoadModelAfter(Ref<SceneObject> modelObject, int32_t modelId) override;

private:
    Ref<BattleCharacterModel> _parentsModel;
};

}
