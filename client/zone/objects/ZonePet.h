#pragma once

#include <cstdint>
#include <functional>

#include "client/data/Row.h"
#include "client/data/records/Pet.h"
#include "client/zone/visual/PetModel.h"

namespace vanta {

class ZoneCharacterPC;

// A pet. In a zone it walks beside its owner; on a stage or in a window it has none, and stands where its object is.
class ZonePet : public Component {
public:
    // Receives whether there is a model now.
    using OnPetModelReady = std::function<void(bool)>;

    // Appears beside its owner. Null if there is no such pet.
    static Ref<ZonePet> CreatePet(ZoneCharacterPC& owner, int32_t petId);

    // Another pet takes the place of the one before, which is seen until then.
    void LoadPet(int32_t petId, OnPetModelReady onPetModelReady = {});
    // It goes, and so does one that is still loading.
    void RemoveModel();
    // For a stage: its size there, the same along all axes, and its height above the object.
    void PlaceModel(float scale, float height);
    // With its object.
    void RemovePet() { Object().Destroy(); }

    // 0 for none.
    int32_t PetId() const { return CellOf(_data, &PetData::Id); }
    Ref<PetModel> Model() const { return _model; }
    // At once, after its owner has been put elsewhere.
    void PetSetPostion();
    // By itself it does so when its model has come, unless a zone is still loading.
    void ShowSpawnEffect();

protected:
    void OnFrame() override;

private:
    void OnPetCreate(Ref<SceneObject> model);
    // Towards its owner, on the ground.
    void Follow(Vector3 from, Vector3 way, float distance);
    // While it stands its multiplier is 1.
    void Animate(bool moves, float multiplier);

    Row<PetData> _data;
    Ref<ZoneCharacterPC> _owner;
    Ref<PetModel> _model;
    // Counts the loads, so that one that has been superseded is dropped.
    int _loads = 0;
    float _speed = 0;
};

}
