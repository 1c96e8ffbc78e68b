#pragma once

#include "demo/tools/art/Model.h"

namespace engine::art {

struct Skeleton {
    explicit Skeleton(size_t count) : bones(count), at(count) {}

    // Places are within the body at rest; those of parents are set before those of their children.
    void Set(int bone, const char* name, int parent, Vector3 position);
    // Where bones have come to, given where each is in its parent.
    std::vector<Matrix> PlacesOf(const std::vector<Placement>& placements) const;

    std::vector<Bone> bones;
    // Where each bone is at rest, within the body.
    std::vector<Vector3> at;
};

// Brings a skeleton into a pose, told as the turns of its bones within the body. Parents come first.
class Bending {
public:
    explicit Bending(const Skeleton& skeleton);

    // A turn against its posture at rest, and a shift against where its parent carries it.
    void Turn(int bone, Quaternion turn, Vector3 shift = {});
    void Follow(int bone) { Turn(bone, _turns[_bones[bone].parent]); }
    // Bends two bones so that the third reaches a place; the joint between them moves towards `pole`, which at rest is
    // `restPole`.
    void Reach(int upper, int lower, int end, Vector3 target, Vector3 pole, Vector3 restPole);

    // Where a point that is fixed to a bone has come to, from where it is at rest.
    Vector3 Within(int bone, Vector3 atRest) const { return _places[bone] + _turns[bone] * (atRest - _at[bone]); }
    Quaternion TurnOf(int bone) const { return _turns[bone]; }

    std::vector<Placement> Placements() const;

private:
    const std::vector<Bone>& _bones;
    const std::vector<Vector3>& _at;
    std::vector<Quaternion> _turns;
    std::vector<Vector3> _places;
};

}
