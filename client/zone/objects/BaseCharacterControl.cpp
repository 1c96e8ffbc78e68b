/*
 * Ties a control to its character and answers where that stands, faces and how large it is;
 * Position and Rotation need ResetCharacter first.
 */
#include "client/zone/objects/BaseCharacterControl.h"

#include "client/zone/objects/ZoneCharacter.h"
#include "client/zone/visual/ModelBase.h"

namespace vanta {

void BaseCharacterControl::ResetCharacter(ZoneCharacter& character) {
    CharacterRef.Set(&character);
    Trans = &character.Object();
}

Vector3 BaseCharacterControl::Position() const {
    return Trans->Position();
}

Vector3 BaseCharacterControl::Rotation() const {
    return Trans->Forward();
}

// Only x is read, which holds for a model scaled evenly on all axes.
float BaseCharacterControl::GetModelScale() const {
    Ref<ZoneCharacter> owner = CharacterRef.GetZC();
    return owner && owner->Model() ? owner->Model()->Object().LocalScale().x : 1;
}

}
