#pragma once

#include <vector>

#include "client/Namespace.h"
#include "engine/motion/AimSolver.h"
#include "engine/motion/Tween.h"

namespace vanta {

class ModelBase;

// Look-at IK: turns the head, neck and a little of the spine of its object's character towards a target. It ends with
// the model that it was created for; without one it does nothing.
class CharacterAim : public Component {
public:
    // It starts disabled, with a weight of 1. A model without a head gets none.
    void CreateAim(ModelBase& model, SceneObject& destTransform);
    void Clear();

    void ChangeDestTarget(SceneObject& target);
    void AimOn(bool on);
    bool IsOn() const { return _aimIK && _aimIK->IsEnabled(); }
    bool IsValid() const { return _aimIK && _aimIK->aim && _aimIK->pin && _aimIK->target; }
    void SetWeight(float weight, float duration);

protected:
    void OnDestroyed() override { Clear(); }

private:
    Ref<SceneObject> CreatePoint(std::string_view name, SceneObject& parent);

    Ref<AimSolver> _aimIK;
    std::vector<Ref<SceneObject>> _points;
    Tween _blend;
};

}
