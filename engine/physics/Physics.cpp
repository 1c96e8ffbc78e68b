/*
 * Keeps enabled colliders in a Bullet bounding volume tree and answers ray, sphere and overlap
 * queries from it. Changes are only noted as they come; Follow renews the noted forms and leaves
 * before a query, so many moves in between cost one renewal. Casts narrow the ray to a piece near
 * each candidate and ask its form for the exact hit. Each fixed step gathers the trigger overlaps
 * and hands them to TriggerContacts.
 */
#include "engine/physics/Physics.h"

#include <algorithm>

#include <BulletCollision/BroadphaseCollision/btDbvt.h>

#include "engine/base/Layers.h"
#include "engine/object/FrameLoop.h"
#include "engine/physics/ColliderForm.h"
#include "engine/physics/LibraryVector.h"
#include "engine/physics/TriggerContacts.h"

namespace engine {
namespace {

btDbvtVolume Volume(const Box& box) {
    return btDbvtVolume::FromCE(To<btVector3>(box.center), To<btVector3>(box.size / 2));
}

template <class Visit>
class LeafVisitor : public btDbvt::ICollide {
public:
    explicit LeafVisitor(Visit visit) : _visit(visit) {}
    void Process(const btDbvtNode* leaf) override { _visit(*leaf); }

private:
    Visit _visit;
};

}

// A collider in the search tree.
struct Collider::Body {
    Collider& collider;
    // Null until the first Follow, and whenever the shape has nothing to hit.
    std::unique_ptr<ColliderForm> form = nullptr;
    // None when there is no form.
    btDbvtNode* leaf = nullptr;
    // True while the collider waits in World::changed, so that this body is listed once.
    bool changed = false;
};

struct Physics::World {
    btDbvt tree;
    // Scratch space shared by casts and overlap queries, so a visitor must not start another
    // query.
    btNodeStack nodes;
    std::vector<Ref<Collider>> changed;
    std::vector<Collider*> triggers;
    TriggerContacts contacts;
    Subscription fixedStep;

    // Brings the tree up to date with what has changed since the last question.
    void Follow() {
        for (const Ref<Collider>& collider : changed) {
            Collider::Body* body = collider ? collider->_body.get() : nullptr;
            // Skips colliders that are gone or disabled. One that was disabled and enabled again
            // before a query can be listed twice: the first entry clears the flag and the second
            // does nothing.
            if (!body || !std::exchange(body->changed, false)) continue;
            body->form = ColliderForm::Of(*collider);
            TakeOut(*body);
            if (body->form) body->leaf = tree.insert(Volume(body->form->Bounds()), body);
        }
        // Much that comes at once, as with a scene, makes a crooked tree.
        if (changed.size() * 2 > static_cast<size_t>(tree.m_leaves)) tree.optimizeTopDown();
        changed.clear();
    }

    void TakeOut(Collider::Body& body) {
        if (btDbvtNode* leaf = std::exchange(body.leaf, nullptr)) tree.remove(leaf);
    }

    // Calls `found` with the first hit of each collider.
    template <class Found>
    void Cast(const Ray& ray, float radius, uint32_t layers, Found found) {
        Follow();
        Vector3 direction = ray.direction / ray.direction.Length();
        // A zero direction is no longer finite after the division and is refused here; the last
        // test also refuses a NaN length.
        if (!IsFinite(direction) || !IsFinite(ray.origin) || !(ray.length > 0)) return;
        LeafVisitor meet([&](const btDbvtNode& leaf) {
            const Collider::Body& body = *static_cast<Collider::Body*>(leaf.data);
            SceneObject& object = body.collider.Object();
            if (!(Layers::Mask(object.Layer()) & layers)) return;
            // Only the piece that can meet the collider counts: numbers along a long way are less precise.
            float middle = Dot(From(leaf.volume.Center()) - ray.origin, direction);
            // Half the diagonal of the bounds plus the radius. With middle 100 and reach 2 the
            // piece runs from 98 to 102, or to the ray's end if that is nearer; over the full
            // piece, share 0.5 gives distance 98 + 4 * 0.5 = 100.
            float reach = leaf.volume.Extents().length() + radius;
            float from = std::max(middle - reach, 0.0f);
            float length = std::min(middle + reach, ray.length) - from;
            if (!(length > 0)) return;
            Vector3 start = ray.origin + direction * from, way = direction * length;
            auto contact = radius > 0 ? body.form->MeetSphere(start, way, radius) : body.form->MeetRay(start, way);
            // What is too small to have a side is not met.
            if (!contact || !IsFinite(contact->normal)) return;
            found(RayHit{contact->point, contact->normal, from + length * contact->share, &body.collider, &object});
        });
        btVector3 inverse;
        unsigned signs[3];
        btVector3 along = To<btVector3>(direction), room(radius, radius, radius);
        for (int axis = 0; axis < 3; ++axis) {
            // An axis that the ray does not move along gets a huge value in place of a division by
            // zero.
            inverse[axis] = along[axis] == 0 ? BT_LARGE_FLOAT : 1 / along[axis];
            signs[axis] = inverse[axis] < 0;
        }
        // Widening each node by the radius lets a sphere reach colliders that its centre line
        // misses. The length is a true distance here because the direction has length 1.
        tree.rayTestInternal(tree.m_root, To<btVector3>(ray.origin), {}, inverse, signs, ray.length, -room, room, nodes,
                             meet);
    }

    std::vector<RayHit> CastAll(const Ray& ray, float radius, uint32_t layers) {
        std::vector<RayHit> hits;
        Cast(ray, radius, layers, [&](const RayHit& hit) { hits.push_back(hit); });
        std::sort(hits.begin(), hits.end(), [](auto& a, auto& b) { return a.distance < b.distance; });
        return hits;
    }
};

Physics::Physics() : _world(std::make_unique<World>()) {
    _world->fixedStep = FrameLoop::At(Phase::FixedStep).Subscribe([this] { UpdateContacts(); });
}

Physics::~Physics() = default;

std::optional<RayHit> Physics::FirstHit(const Ray& ray, uint32_t layers) {
    std::optional<RayHit> first;
    _world->Cast(ray, 0, layers, [&](const RayHit& hit) {
        if (!first || hit.distance < first->distance) first = hit;
    });
    return first;
}

std::vector<RayHit> Physics::AllHits(const Ray& ray, uint32_t layers) {
    return _world->CastAll(ray, 0, layers);
}

std::vector<RayHit> Physics::SweepSphere(const Ray& ray, float radius, uint32_t layers) {
    return _world->CastAll(ray, radius, layers);
}

void Physics::Add(Collider& collider) {
    // The body comes first, as NoteChanged reads it. The form and leaf wait for the next Follow.
    collider._body = std::make_shared<Collider::Body>(collider);
    NoteChanged(collider);
    if (collider.IsTrigger()) _world->triggers.push_back(&collider);
}

void Physics::Remove(Collider& collider) {
    if (!collider._body) return;
    std::erase(_world->triggers, &collider);
    // The leaf points at the body, so it leaves the tree before the body goes. An entry left in
    // the changed list is skipped by Follow.
    _world->TakeOut(*collider._body);
    collider._body.reset();
}

void Physics::NoteChanged(Collider& collider) {
    if (std::exchange(collider._body->changed, true)) return;
    _world->changed.push_back(&collider);
}

std::vector<Ref<Collider>> Physics::Touching(const Collider& collider) {
    _world->Follow();
    std::vector<Ref<Collider>> touching;
    const Collider::Body* body = collider._body.get();
    if (!body || !body->form) return touching;
    LeafVisitor visitor([&](const btDbvtNode& leaf) {
        const Collider::Body& other = *static_cast<Collider::Body*>(leaf.data);
        if (&other != body && body->form->Touches(*other.form)) touching.push_back(&other.collider);
    });
    _world->tree.collideTVNoStackAlloc(_world->tree.m_root, Volume(body->form->Bounds()), _world->nodes, visitor);
    return touching;
}

void Physics::UpdateContacts() {
    std::vector<TriggerContact> now;
    // Contacts are gathered in full before any listener runs, since a listener may enable or
    // disable colliders and so alter the list of triggers.
    for (Collider* trigger : _world->triggers) {
        for (const Ref<Collider>& other : Touching(*trigger)) {
            if (!other->IsTrigger() && &other->Object() != &trigger->Object()) now.push_back({trigger, other});
        }
    }
    _world->contacts.Update(std::move(now));
}

}
