#pragma once

#include <vector>

#include "engine/object/SceneObject.h"

namespace engine {

// Aim IK: rotates a chain of bones, on top of their animation, so that `aim` points at a target.
class AimSolver : public Component {
public:
    // Attached to the last bone, and its forward axis does the aiming.
    Ref<SceneObject> aim;
    // Where `aim` is taken to point before the bones are rotated, so that a clip keeps its own nods and sways.
    Ref<SceneObject> pin;
    Ref<SceneObject> target;
    // How much of the rotation is applied.
    float weight = 1;
    // The largest rotation, in degrees. For targets beyond it the rotation decreases again, to zero directly behind.
    float reach = 75;

    // The first is the nearest to the root. Each takes its share of the rotation that those before it have left over.
    void AddBone(Ref<SceneObject> bone, float share);

protected:
    void OnLateFrame() override;
    void OnDisabled() override { TurnBack(); }

private:
    struct Bone {
        Ref<SceneObject> object;
        float share;
        // Its rotation before and after the solver has run.
        Quaternion before;
        Quaternion after;
    };

    Vector3 Goal() const;
    void TurnBack();

    std::vector<Bone> _bones;
};

}
