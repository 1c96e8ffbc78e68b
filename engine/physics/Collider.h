#pragma once

#include <memory>
#include <variant>

#include "engine/base/Maths.h"
#include "engine/object/ComponentKind.h"

namespace engine {

class CollisionMesh;

// Stands upright. The height includes the caps.
struct Capsule {
    Vector3 center;
    float radius = 0;
    float height = 0;
};

using ColliderShape = std::variant<Box, Capsule, std::shared_ptr<const CollisionMesh>>;

// A collision shape for raycasts and sweeps, on its object's layer. It follows its object's transform, and takes part
// while it is enabled and its object active.
class Collider : public Component {
public:
    // A trigger reports the colliders that touch it (see TriggerListener). Raycasts hit it like any other collider.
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
    // Its entry in the broad phase; null while the collider is disabled or inactive.
    std::shared_ptr<Body> _body;
};

}
