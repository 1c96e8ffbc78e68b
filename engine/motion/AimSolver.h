#pragma once

#include <vector>

#include "engine/object/SceneObject.h"

namespace engine {

// Turns a row of bones, on top of whatever moves them, so that what they carry points to a target.
class AimSolver : public Component {
public:
    // It hangs on the last bone, and its forward axis does the aiming.
    Ref<SceneObject> aim;
    // Where it counts as pointing before the bones are turned, so that a clip keeps its own nods and sways.
    Ref<SceneObject> pin;
    Ref<SceneObject> target;
    // How much of the turn is made.
    float weight = 1;
    // The widest turn, in degrees. For targets beyond it the turn gets less again, to none right behind.
    float reach = 75;

    // The first is the nearest to the root. Each takes its share of what those before it have left.
    void AddBone(Ref<SceneObject> bone, float share);

protected:
    void OnLateFrame() override;
    void OnDisabled() override { TurnBack(); }

private:
    struct Bone {
        Ref<SceneObject> object;
        float share;
        // Its own rotation, and the one that it was given in its place.
        Quaternion before;
        Quaternion after;
    };

    Vector3 Goal() const;
    void TurnBack();

    std::vector<Bone> _bones;
};

}
