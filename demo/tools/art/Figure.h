#pragma once

#include <array>
#include <vector>

#include "demo/tools/art/Bending.h"

namespace engine::art {

// The bones of a body that walks upright. Those of the right side are followed at once by those of the left.
enum FigureBone {
    RootBone,
    Hips,
    Spine,
    Chest,
    Neck,
    Head,
    HeadEffect,
    Shoulder,
    UpperArm = Shoulder + 2,
    Forearm = UpperArm + 2,
    Hand = Forearm + 2,
    Weapon = Hand + 2,
    Thigh = Weapon + 2,
    Calf = Thigh + 2,
    Foot = Calf + 2,
    // Three in a row, down the back.
    Cloak = Foot + 2,
    FigureBoneCount = Cloak + 3
};
constexpr int Left = 1;

struct Build {
    float height = 1.75f;
    // Shares of a usual body.
    float shoulders = 1;
    float hips = 1;
    float girth = 1;
    float arms = 1;
    float legs = 1;
    float head = 1;
};

// A posture as a person would describe it; where the joints bend follows from it. All members are floats, so that
// postures can be blended.
struct Pose {
    struct Grip {
        // From the middle of the chest, as seen by someone who stands upright and faces where the chest does.
        Vector3 at;
        // Where a weapon in this hand points, and where its edge does.
        Vector3 points{0, 0, 1};
        Vector3 edge{0, -1, 0};
        // Which way the elbow sticks out.
        Vector3 elbow{0, -1, -0.6f};
    };
    struct Step {
        // From where the foot stands at rest.
        Vector3 at;
        // Pitch lifts the heel.
        float pitch = 0;
        float yaw = 0;
    };

    // From where the hips are at rest.
    Vector3 hips;
    Vector3 hipsTurn;
    Vector3 spineTurn;
    Vector3 headTurn;
    std::array<Grip, 2> hands;
    std::array<Step, 2> feet;
    // Share by which the left hand holds the weapon in the right one, and how far along.
    float bothHands = 0;
    float bothHandsAlong = -0.2f;
    // All of it to the right, around where it stands.
    float spin = 0;
};

// The skeleton of one build, and the placements of its bones in a pose.
class Figure : public Skeleton {
public:
    // How far the right arm, and the weapon bone with it, hangs aside at rest.
    static constexpr float ArmAngle = 46.2f;

    explicit Figure(const Build& build = {});

    const Build build;

    std::vector<Placement> Take(const Pose& pose) const;
};

}
