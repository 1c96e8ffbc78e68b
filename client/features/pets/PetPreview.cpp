/*
 * Creates its pet object on the first call and loads a model only when the id differs from the one
 * already shown.
 */
#include "client/features/pets/PetPreview.h"

#include "client/zone/objects/ZonePet.h"

namespace vanta {

REGISTER_KIND(PetPreview);

void PetPreview::ShowPet(const PetData& row) {
    if (!_pet) _pet = SceneObject::Create("Pet", &Stage())->Add<ZonePet>();
    if (_pet->PetId() == row.Id) return;
    _pet->LoadPet(row.Id);
    _pet->Object().SetLocalPosition({0, row.UIPositionY, 0});
    _pet->Object().SetLocalScale(Vector3{1, 1, 1} * row.UIModelScale);
    TurnBack();
}

}
