/*
 * Builds and steers the look-at solver of a character's model. The solver works with three points
 * that hang from other objects: the target from whatever is looked at, the aim from the head, the
 * pin from the character. CreateAim comes first, then AimOn lets it take effect, while SetWeight
 * sets or blends its strength.
 */
#include "client/zone/objects/CharacterAim.h"

#include "client/zone/visual/ModelBase.h"

namespace vanta {

void CharacterAim::CreateAim(ModelBase& model, SceneObject& destTransform) {
    Clear();
    Ref<SceneObject> head = model.FindBone(eCacheBoneType::Head);
    if (!head) return;
    _aimIK = model.Object().Add<AimSolver>();
    _aimIK->SetEnabled(false);
    _aimIK->target = CreatePoint("AimTarget", destTransform);
    _aimIK->aim = CreatePoint("Aim", *head);
    _aimIK->pin = CreatePoint("AimPin", Object());
    // One unit ahead of the head at first. As a child of the character it turns with the body, not
    // with the head.
    _aimIK->pin->SetPosition(head->Position() + Object().Forward());
    // The share grows towards the head: 0.1 for the spine, 0.25 for the neck, 1 for the head
    // itself.
    _aimIK->AddBone(model.FindBone(eCacheBoneType::Spine), 0.1f);
    _aimIK->AddBone(model.FindBone("Bip001 Neck"), 0.25f);
    _aimIK->AddBone(head, 1);
}

void CharacterAim::Clear() {
    if (_aimIK) SceneObject::Destroy(_aimIK);
    // The points have other parents, so they would outlast the solver. One whose parent was
    // destroyed may already be gone, hence the check.
    for (const Ref<SceneObject>& point : std::exchange(_points, {})) {
        if (point) point->Destroy();
    }
}

// The local offset is kept, so the point moves over to the new target at once.
void CharacterAim::ChangeDestTarget(SceneObject& target) {
    if (IsValid()) _aimIK->target->SetParent(&target, Placing::KeepLocal);
}

void CharacterAim::AimOn(bool on) {
    if (_aimIK) _aimIK->SetEnabled(on);
}

void CharacterAim::SetWeight(float weight, float duration) {
    // A blend that still runs would overwrite the new weight in the following frames.
    _blend.Stop();
    if (duration > 0) {
        _blend = Tween::To<&AimSolver::weight>(_aimIK, weight, duration);
    } else if (_aimIK) {
        _aimIK->weight = weight;
    }
}

Ref<SceneObject> CharacterAim::CreatePoint(std::string_view name, SceneObject& parent) {
    return _points.emplace_back(SceneObject::Create(name, &parent));
}

}
