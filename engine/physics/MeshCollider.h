#pragma once

#include "engine/physics/Collider.h"
#include "engine/physics/CollisionMesh.h"

namespace engine {

// Hit from both sides of its triangles. Triggers do not detect it.
class MeshCollider : public Collider {
public:
    const std::shared_ptr<const CollisionMesh>& Mesh() const { return _mesh; }
    void SetMesh(const std::shared_ptr<const CollisionMesh>& mesh) { Change(_mesh, mesh); }

    ColliderShape Shape() const override { return _mesh; }

    template <class Visitor>
    static void Members(Visitor&& member) {
        Collider::Members(member);
        member("mesh", &MeshCollider::Mesh, &MeshCollider::SetMesh);
    }

private:
    std::shared_ptr<const CollisionMesh> _mesh;
};

// The mesh is set from code; copies share it.
inline bool ReadFieldValue(std::string_view, std::shared_ptr<const CollisionMesh>&, const FieldReferences&) {
    return false;
}

}
