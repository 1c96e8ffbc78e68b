/*
 * Ties colliders to the Physics module: enabling adds them, disabling removes them, and later
 * changes are passed on only while a body exists.
 */
#include "engine/physics/Collider.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"

namespace engine {

REGISTER_KIND(BoxCollider);
REGISTER_KIND(CapsuleCollider);
REGISTER_KIND(MeshCollider);

void Collider::SetTrigger(bool trigger) {
    if (trigger == _trigger) return;
    _trigger = trigger;
    if (!_body) return;
    // Physics lists triggers only when adding, so the collider is taken out and added again once
    // the flag is set.
    OnDisabled();
    OnEnabled();
}

void Collider::OnEnabled() {
    if (Physics* physics = Physics::Existing()) physics->Add(*this);
}

void Collider::OnDisabled() {
    if (Physics* physics = Physics::Existing()) physics->Remove(*this);
}

void Collider::TellChanged() {
    if (!_body) return;
    if (Physics* physics = Physics::Existing()) physics->NoteChanged(*this);
}

}
