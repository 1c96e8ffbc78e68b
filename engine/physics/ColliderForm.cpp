/*
 * Turns a collider's shape into a world-space form that answers rays, sphere sweeps and overlap
 * tests, mostly through Bullet. ColliderForm::Of lets FormMaker apply the object's scale, rotation
 * and position, then drops forms with unusable bounds. Boxes and capsules become one convex shape
 * with a rigid placement; meshes keep their triangles in mesh space and move queries or candidates
 * between the spaces. Casts report a hit as a fraction of the given way, which the caller turns
 * into a distance.
 */
#include "engine/physics/ColliderForm.h"

#include <algorithm>

#include <BulletCollision/CollisionShapes/btBoxShape.h>
#include <BulletCollision/CollisionShapes/btCapsuleShape.h>
#include <BulletCollision/CollisionShapes/btSphereShape.h>
#include <BulletCollision/CollisionShapes/btTriangleShape.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkConvexCast.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>
#include <BulletCollision/NarrowPhaseCollision/btVoronoiSimplexSolver.h>
#include <LinearMath/btAabbUtil2.h>

#include "engine/object/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/CollisionMesh.h"
#include "engine/physics/LibraryVector.h"

namespace engine {
namespace {

// The search tree multiplies the sides of boxes around several colliders, which has to stay finite.
constexpr float Farthest = 1e12f;

btTransform At(Vector3 position) {
    return btTransform(btQuaternion::getIdentity(), To<btVector3>(position));
}

Vector3 Absolute(Vector3 v) {
    return {std::abs(v.x), std::abs(v.y), std::abs(v.z)};
}

using Contact = ColliderForm::Contact;

// Bullet measures between the shapes without their margins and returns false when those cores
// intersect, so the margins are added back here. A sphere's core is its centre and its margin the
// radius: with radius 0.5 it touches a sharp box at core distance 0.4, as 0.4 <= 0.5 + 0.
bool AreTouching(const btConvexShape& a, const btTransform& placeA, const btConvexShape& b, const btTransform& placeB) {
    btGjkEpaSolver2::sResults result;
    btVector3 guess = placeB.getOrigin() - placeA.getOrigin();
    if (!btGjkEpaSolver2::Distance(&a, placeA, &b, placeB, guess, result)) return true;
    return result.distance <= a.getMargin() + b.getMargin();
}

// Nothing is met by what starts inside.
std::optional<Contact> Meet(const btConvexShape& target, const btTransform& place, Vector3 start, Vector3 way,
                            float radius) {
    btSphereShape sphere(radius);
    btVoronoiSimplexSolver simplex;
    btGjkConvexCast cast(&sphere, &target, &simplex);
    btConvexCast::CastResult result;
    if (!cast.calcTimeOfImpact(At(start), At(start + way), place, place, result)) return {};
    Vector3 normal = From(result.m_normal);
    // The fraction places the sphere's centre; stepping back by the radius against the normal
    // reaches the surface. For a ray the radius is 0 and the two coincide.
    return Contact{result.m_fraction, start + way * result.m_fraction - normal * radius, normal};
}

std::optional<Contact> MeetOrTouch(const btConvexShape& target, const btTransform& place, Vector3 start, Vector3 way,
                                   float radius) {
    // Tested first, because Meet finds nothing from an overlapping start. The way must not be
    // zero, or the normal has no direction.
    if (AreTouching(btSphereShape(radius), At(start), target, place)) return Contact{0, start, -way / way.Length()};
    return Meet(target, place, start, way, radius);
}

class ConvexForm : public ColliderForm {
public:
    ConvexForm(std::unique_ptr<btConvexShape> shape, Vector3 position, Quaternion rotation)
        : _shape(std::move(shape)),
          _place(btQuaternion(rotation.x, rotation.y, rotation.z, rotation.w), To<btVector3>(position)) {}

    Box Bounds() const override {
        btVector3 low, high;
        _shape->getAabb(_place, low, high);
        return {From((low + high) / 2), From(high - low)};
    }
    std::optional<Contact> MeetRay(Vector3 start, Vector3 way) const override {
        return Meet(*_shape, _place, start, way, 0);
    }
    std::optional<Contact> MeetSphere(Vector3 start, Vector3 way, float radius) const override {
        return MeetOrTouch(*_shape, _place, start, way, radius);
    }
    bool Touches(const ColliderForm& other) const override {
        // A mesh form fails the cast and so counts as not touching, whichever of the two is asked.
        auto* convex = dynamic_cast<const ConvexForm*>(&other);
        return convex && AreTouching(*_shape, _place, *convex->_shape, convex->_place);
    }

protected:
    const btTransform& Place() const { return _place; }

private:
    std::unique_ptr<btConvexShape> _shape;
    btTransform _place;
};

class BoxForm : public ConvexForm {
public:
    BoxForm(Vector3 size, Vector3 position, Quaternion rotation)
        : ConvexForm(Sharp(size), position, rotation), _half(To<btVector3>(size / 2)) {}

    // Ground is often a box, and rays ask for ground most of all.
    std::optional<Contact> MeetRay(Vector3 start, Vector3 way) const override {
        // In its own space the box is aligned to the axes. The fraction found there holds in the
        // world too, since both ends are moved alike.
        btVector3 from = Place().invXform(To<btVector3>(start)), to = Place().invXform(To<btVector3>(start + way));
        btScalar share = 1;
        btVector3 inward;
        // The normal stays zero when the ray starts inside the box, which counts as no hit.
        if (!btRayAabb(from, to, -_half, _half, share, inward) || inward.isZero()) return {};
        btVector3 point = from.lerp(to, share);
        int across = inward.absolute().maxAxis();
        // Puts the coordinate exactly on the face, where lerp may leave a rounding error. A ray
        // falling on a box 2 high has an inward y of -1, so the point's y becomes 1.
        point[across] = -inward[across] * _half[across];
        return Contact{share, From(Place()(point)), From(Place().getBasis() * -inward)};
    }

private:
    // The library rounds the edges unless told otherwise.
    static std::unique_ptr<btConvexShape> Sharp(Vector3 size) {
        auto box = std::make_unique<btBoxShape>(To<btVector3>(size / 2));
        box->setMargin(0);
        return box;
    }

    btVector3 _half;
};

class MeshForm : public ColliderForm {
public:
    MeshForm(std::shared_ptr<const CollisionMesh> mesh, const Matrix& toWorld)
        : _mesh(std::move(mesh)), _toWorld(toWorld), _toMesh(toWorld.Inverse()) {}

    Box Bounds() const override { return _mesh->Bounds()->Moved(_toWorld); }

    std::optional<Contact> MeetRay(Vector3 start, Vector3 way) const override {
        auto hit = _mesh->FirstHit(_toMesh.Point(start), _toMesh.Direction(way));
        if (!hit) return {};
        // The normal is built from edges already in the world, because uneven scale would tilt a
        // normal moved as a direction. It is then turned against the way, whichever side of the
        // triangle was hit.
        Vector3 edge = _toWorld.Direction(hit->triangle[1] - hit->triangle[0]);
        Vector3 normal = Cross(edge, _toWorld.Direction(hit->triangle[2] - hit->triangle[0]));
        normal = normal / normal.Length();
        return Contact{hit->share, _toWorld.Point(hit->point), Dot(normal, way) > 0 ? -normal : normal};
    }

    std::optional<Contact> MeetSphere(Vector3 start, Vector3 way, float radius) const override {
        Vector3 around = Vector3{2, 2, 2} * radius;
        // Covers the whole sweep before it is moved into mesh space: radius 0.5 along (4, 0, 0)
        // gives size (5, 1, 1).
        Box room = Box{start + way / 2, Absolute(way) + around}.Moved(_toMesh);
        std::optional<Contact> first;
        for (const CollisionMesh::Triangle& corners : _mesh->Within(room)) {
            // Candidates are tested in the world, since under uneven scale the sphere would not be
            // a sphere in mesh space.
            btTriangleShape triangle(To<btVector3>(_toWorld.Point(corners[0])),
                                     To<btVector3>(_toWorld.Point(corners[1])),
                                     To<btVector3>(_toWorld.Point(corners[2])));
            triangle.setMargin(0);
            auto contact = MeetOrTouch(triangle, btTransform::getIdentity(), start, way, radius);
            if (contact && (!first || contact->share < first->share)) first = contact;
        }
        return first;
    }
    bool Touches(const ColliderForm&) const override { return false; }

private:
    std::shared_ptr<const CollisionMesh> _mesh;
    Matrix _toWorld;
    Matrix _toMesh;
};

// Builds the form of a collider's shape where its object stands.
struct FormMaker {
    const SceneObject& object;
    // Read in any case: an object whose place nobody has read tells of no further moves.
    const Matrix& world = object.World();
    Vector3 scale = Absolute(object.Scale());

    std::unique_ptr<ColliderForm> operator()(const Box& box) const {
        return std::make_unique<BoxForm>(Absolute(Scale(box.size, scale)), world.Point(box.center), object.Rotation());
    }
    std::unique_ptr<ColliderForm> operator()(const Capsule& capsule) const {
        // Round caps cannot follow uneven scale, so the larger of x and z sets the radius. Bullet
        // takes the height without the caps: height 2 and radius 0.5 leave 1. At a y scale of 0.25
        // the result would be -0.5 and is raised to 0, which makes a sphere.
        float radius = std::abs(capsule.radius) * std::max(scale.x, scale.z);
        float straight = std::max(capsule.height * scale.y - 2 * radius, 0.0f);
        return std::make_unique<ConvexForm>(std::make_unique<btCapsuleShape>(radius, straight),
                                            world.Point(capsule.center), object.Rotation());
    }
    std::unique_ptr<ColliderForm> operator()(const std::shared_ptr<const CollisionMesh>& mesh) const {
        if (!mesh || !mesh->Bounds()) return nullptr;
        return std::make_unique<MeshForm>(mesh, world);
    }
};

}

std::unique_ptr<ColliderForm> ColliderForm::Of(const Collider& collider) {
    FormMaker maker{collider.Object()};
    // A zero scale also leaves the world matrix without the inverse that a mesh form needs.
    if (maker.scale.x == 0 || maker.scale.y == 0 || maker.scale.z == 0) return nullptr;
    std::unique_ptr<ColliderForm> form = std::visit(maker, collider.Shape());
    if (!form) return nullptr;
    Box bounds = form->Bounds();
    // A NaN in the bounds makes the comparison false, so it ends in null as well.
    return bounds.center.Length() + bounds.size.Length() < Farthest ? std::move(form) : nullptr;
}

}
