#pragma once

#include <memory>
#include <variant>

#include "engine/base/Maths.h"
#include "engine/object/ComponentKind.h"

namespace engine {

class CollisionMesh;

// Stands upright. The height includes the round ends.
struct Capsule {
    Vector3 center;
    float radius = 0;
    float height = 0;
};

using ColliderShape = std::variant<Box, Capsule, std::shared_ptr<const CollisionMesh>>;

// A form in space that rays and sweeps find, on its object's layer. It follows its object's place and scale, and is
// there while it is enabled and its object active.
class Collider : public Component {
public:
    // A trigger tells of the colliders that touch it (see TriggerListener). Rays find it like any other.
    bool IsTrigger() const { return _trigger; }
    void SetTrigger(bool trigger);

    virtual ColliderShape Shape() const = 0;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("trigger", &Collider::IsTrigger, &Collider::SetTrigger);
    }

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnMoved() override { TellChanged(); }

    template <class Value>
    void Change(Value& value, const Value& to) {
        if (value == to) return;
        value = to;
        TellChanged();
    }

private:
    friend class Physics;
    struct Body;

    void TellChanged();

    bool _trigger = false;
    // Its part in the search; none while it is not there.
    std::shared_ptr<Body> _body;
};

}
