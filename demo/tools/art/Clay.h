#pragma once

#include <functional>
#include <vector>

#include "demo/tools/art/Solid.h"

namespace engine::art {

// How far a point is from a surface; negative inside.
using Form = std::function<float(Vector3)>;

Form Ball(Vector3 center, Vector3 radii);
// Two balls and all that lies between them: an arm, a horn, a neck.
Form Limb(Vector3 from, float fromRadius, Vector3 to, float toRadius);
Form Slab(Vector3 center, Vector3 half, float round, Vector3 angles = {});
Form Ring(Vector3 center, float radius, float thickness, Vector3 angles = {});
// What lies behind a plane.
Form Behind(Vector3 point, Vector3 normal);

// Rounded pieces that melt into one another, made into a mesh that bends with the bones its pieces belong to.
//     Clay body;
//     body.On(Spine, cloth).Add(Ball({0, 1.2f, 0}, {0.2f, 0.3f, 0.15f})).Add(Limb(...));
class Clay {
public:
    // `blend`: how far the colours and bones of its pieces run into one another.
    explicit Clay(float blend = 0.025f) : _blend(blend) {}

    // What is added from here on has this colour and follows this bone.
    Clay& On(int bone, Color color);
    // `melt`: how far it flows into what is there.
    Clay& Add(Form form, float melt = 0.03f);
    Clay& Cut(Form form, float melt = 0.005f);

    float Distance(Vector3 point) const;
    Vector3 Normal(Vector3 point) const;
    // The nearest point of the surface.
    Vector3 Onto(Vector3 point) const;

    // The surface in squares of about `cell`. What lies deeper than `depth` in one of the covers is left out.
    Solid Mesh(float cell, const std::vector<const Clay*>& covers = {}, float depth = 0.012f) const;
    // A flat patch that lies on the surface where a line from `center` along -`out` meets it: an eye, a mouth. Its ends
    // are raised by `bend`.
    Solid Patch(Vector3 center, Vector3 out, Vector2 radii, Color color, float lift, float roll = 0,
                float bend = 0) const;

private:
    struct Piece {
        Form form;
        float melt;
        bool cut;
        int bone;
        Color color;
    };

    Vertex At(Vector3 position) const;

    float _blend;
    std::vector<Piece> _pieces;
    int _bone = 0;
    Color _color;
};

}
