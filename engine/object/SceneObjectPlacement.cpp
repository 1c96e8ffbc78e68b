/*
 * Stores an object's placement relative to its parent and derives the world values through the
 * chain of parents. World setters convert to local values and go through the local setters, which
 * ignore an equal value. A change runs MarkMoved down the tree, and World rebuilds the cached
 * matrix when it is next asked for.
 */
#include "engine/object/SceneObject.h"

namespace engine {

void SceneObject::SetLocalPosition(Vector3 position) {
    // The placer takes over here: nothing is stored or marked by this method itself.
    if (_placer) return _placer->MoveInParent(position);
    if (position == _localPosition) return;
    _localPosition = position;
    MarkMoved();
}

void SceneObject::SetLocalRotation(Quaternion rotation) {
    if (rotation == _localRotation) return;
    _localRotation = rotation;
    MarkMoved();
}

void SceneObject::SetLocalScale(Vector3 scale) {
    if (scale == _localScale) return;
    _localScale = scale;
    MarkMoved();
}

Quaternion SceneObject::Rotation() const {
    return _parent ? _parent->Rotation() * _localRotation : _localRotation;
}

Vector3 SceneObject::Scale() const {
    return _parent ? engine::Scale(_parent->Scale(), _localScale) : _localScale;
}

void SceneObject::SetPosition(Vector3 position) {
    SetLocalPosition(_parent ? _parent->World().Inverse().Point(position) : position);
}

void SceneObject::SetRotation(Quaternion rotation) {
    SetLocalRotation(_parent ? _parent->Rotation().Inverse() * rotation : rotation);
}

const Matrix& SceneObject::World() const {
    if (_worldStale) {
        Vector3 position = LocalPosition();
        // Without own rotation or scale the parent's matrix differs just in its translation row.
        if (_parent && _localRotation == Quaternion() && _localScale == Vector3{1, 1, 1}) {
            // The same product, for the many that are only shifted.
            const Matrix& above = _parent->World();
            Vector3 place = above.Point(position);
            _world = above;
            _world.m[3][0] = place.x;
            _world.m[3][1] = place.y;
            _world.m[3][2] = place.z;
        } else {
            Matrix local = Matrix::Placed(position, _localRotation, _localScale);
            _world = _parent ? _parent->World() * local : local;
        }
        _worldStale = false;
    }
    return _world;
}

void SceneObject::PlaceInWorld(Vector3 position, Quaternion rotation, Vector3 scale) {
    SetPosition(position);
    SetRotation(rotation);
    Vector3 around = _parent ? _parent->Scale() : Vector3{1, 1, 1};
    // With 6 wanted under a parent's 2 the local scale is 3; under a parent's 0 it is 6, which
    // avoids dividing by zero.
    auto share = [](float whole, float part) { return part == 0 ? whole : whole / part; };
    SetLocalScale({share(scale.x, around.x), share(scale.y, around.y), share(scale.z, around.z)});
}

void SceneObject::MarkMoved() {
    // Whatever is below is stale already, since World on a child refreshes its parents too. Until
    // World is read again, further moves tell the components nothing.
    if (_worldStale) return;
    _worldStale = true;
    if (_tellsMoved) {
        for (auto& component : _components) component->OnMoved();
    }
    for (auto& child : _children) child->MarkMoved();
}

void SceneObject::TellChildrenChanged() {
    if (!_tellsChildrenChanged) return;
    for (auto& component : _components) component->OnChildrenChanged();
}

}
