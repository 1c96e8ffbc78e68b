#pragma once

#include <vector>

#include "client/Namespace.h"
#include "engine/motion/AimSolver.h"
#include "engine/motion/Tween.h"

namespace vanta {

class ModelBase;

// Lets the character of its object look at something, with head, neck and a little of the spine. It ends with the body
// that it was made for; without one it does nothing.
class CharacterAim : public Component {
public:
    // It is off, with a weight of 1. A model without a head gets none.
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
