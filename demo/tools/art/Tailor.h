#pragma once

#include "demo/tools/art/Clay.h"
#include "demo/tools/art/Figure.h"

namespace engine::art {

// A piece of a garment that begins here and ends where the next one begins.
struct Band {
    // How far along the limb.
    float along = 0;
    // How far it stands off the body.
    float loose = 0;
    Color color;
    // How much further it stands off at its end.
    float flare = 0;
};

// Cuts flesh and clothes to one figure. The last band of a garment only tells where it ends.
class Tailor {
public:
    Tailor(const Figure& figure, bool woman) : _figure(figure), _at(figure.at), _woman(woman) {}

    // From between the legs (0) to the neck (1).
    Solid Trunk(const std::vector<Band>& bands) const;
    // A strip on the chest or back, through places told by how far up the trunk they are and by the angle around it:
    // 0 is the right side, 90 the front.
    Solid Ribbon(const std::vector<Vector2>& places, float width, float loose, Color color) const;
    // From the shoulder (0) past the elbow (1) to the wrist (2). `sides`: 0 for the right one, Left, or both.
    Solid Sleeves(const std::vector<Band>& bands, std::vector<int> sides = {0, Left}) const;
    // From the hip (0) past the knee (1) to the ankle (2).
    Solid Trousers(const std::vector<Band>& bands) const;
    // From the waist (0) to the ground (1).
    Solid Skirt(const std::vector<Band>& bands) const;
    // A strip of a skirt `spread` degrees wide, such as a tabard, a coat's tail or a plate on the thigh. `middle`: 0 is
    // the right side, 90 the front. Its middle hangs lower by `tip`.
    Solid Panel(const std::vector<Band>& bands, float middle, float spread, float tip = 0) const;
    // Hangs down the back to a share of the way to the ground, `spread` degrees wide. Over a wide robe it needs room.
    Solid Cloak(float length, float spread, float flare, Color color, Color lining, Color hem, float room = 0) const;
    Solid Gloves(Color color, float loose = 0) const;
    Solid Shoes(Color color, float loose = 0) const;

    Clay Face(Color color) const;
    Solid Nose(Color color) const;
    // Eyes, brows and mouth.
    Solid Features(const Clay& face, Color iris, Color brow) const;

    // A place as Ribbon has them.
    Vector3 OnTrunk(Vector2 place, float loose) const;
    // The middle of the head, and how large it is compared with a usual one.
    Vector3 Skull() const { return _at[Head] + Vector3{0, 0.115f, 0.01f} * Size(); }
    float Size() const { return _figure.build.head; }

private:
    Vector3 TrunkAxis(float along) const;

    const Figure& _figure;
    const std::vector<Vector3>& _at;
    bool _woman;
};

}
