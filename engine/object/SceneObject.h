#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <utility>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/object/ComponentKind.h"
#include "engine/object/Ref.h"

namespace engine {

class ObjectRoots;
class Scene;

enum class Placing { KeepLocal, KeepWorld };
enum class Search { ActiveOnly, WithInactive };

// A named object of a scene: a transform, children, and components that give it its behaviour.
//
// It owns its children and components; everyone else holds a Ref. Destroying it runs OnDisabled for the whole tree,
// then OnDestroyed, parent first, with everything still reachable, so that a callback can save a child by moving it
// away. Then all references to the rest become null together and the call returns; memory is freed at the end of the
// frame.
class SceneObject final : public Tracked {
public:
    // A new active object: the last child of `parent`, or a root of the active scene.
    static Ref<SceneObject> Create(std::string_view name, Ref<SceneObject> parent = {});
    // Copies the whole tree of an object or template, its fields and references within it included. Everything is in
    // place before the first callback runs. The copy keeps the original's local or world transform,
    static Ref<SceneObject> Copy(Ref<SceneObject> source, Ref<SceneObject> parent = {},
                                 Placing placing = Placing::KeepLocal);
    // or gets the given world position and rotation.
    static Ref<SceneObject> Copy(Ref<SceneObject> source, Ref<SceneObject> parent, Vector3 position,
                                 Quaternion rotation);
    // An active object of the loaded scenes, survivors included.
    static Ref<SceneObject> FindActive(std::string_view name);

    ~SceneObject() override;

    void Destroy();
    static void Destroy(Ref<Component> component);
    // Keeps the object and its descendants when its scene is unloaded. It becomes a root and belongs to no scene.
    void Survive();
    void MoveTo(Scene& scene);

    const std::string& Name() const { return _name; }
    std::string DebugName() const override { return _name; }
    void SetName(std::string_view name) { _name = name; }
    int Layer() const { return _layer; }
    void SetLayer(int layer) { _layer = layer; }
    // A word by which code knows what kind of object it is; empty for most.
    const std::string& Tag() const { return _tag; }
    void SetTag(std::string_view tag) { _tag = tag; }
    // False for the objects of a template.
    bool IsLive() const;
    // Null for survivors and templates.
    Ref<Scene> GetScene() const;

    // Its own active flag. The object is active when its parents are too.
    void SetActive(bool active);
    bool IsActiveSelf() const { return _activeSelf; }
    bool IsActive() const { return _active; }

    // The hierarchy. An order past the end means the last position.
    Ref<SceneObject> Parent() const { return _parent; }
    void SetParent(Ref<SceneObject> parent, Placing placing = Placing::KeepWorld);
    size_t ChildCount() const { return _children.size(); }
    Ref<SceneObject> Child(size_t index) const;
    Ref<SceneObject> Child(std::string_view name) const;
    // A snapshot: children may be moved and destroyed while it is iterated.
    std::vector<Ref<SceneObject>> Children() const;
    size_t Order() const;
    void SetOrder(size_t order);
    void SetFirst() { SetOrder(0); }
    void SetLast() { SetOrder(SIZE_MAX); }
    bool IsWithin(const SceneObject& other) const;

    template <class T>
    Ref<T> Add() {
        return static_cast<T*>(&AddComponent(ComponentKind::Of<T>()));
    }
    Ref<Component> Add(const ComponentKind& kind) { return &AddComponent(kind); }
    // By class, base class or interface.
    template <class T>
    Ref<T> Get() const;
    Ref<Component> Get(const ComponentKind& kind) const;
    template <class T>
    Ref<T> GetOrAdd() {
        Ref<T> found = Get<T>();
        return found ? found : Add<T>();
    }
    Ref<Component> GetOrAdd(const ComponentKind& kind) {
        Ref<Component> found = Get(kind);
        return found ? found : Add(kind);
    }
    std::vector<Ref<Component>> Components() const;

    // In this object and its descendants, itself first, depth first.
    template <class T>
    Ref<T> Find(Search search = Search::ActiveOnly) const;
    template <class T>
    std::vector<Ref<T>> FindAll(Search search = Search::ActiveOnly) const;
    // The nearest one on this object or an ancestor.
    template <class T>
    Ref<T> FindAbove() const;

    // Calls the named operation of every component that has it.
    void Call(std::string_view operation, int argument = 0);

    Vector3 LocalPosition() const { return _placer ? _placer->PlaceInParent() : _localPosition; }
    Quaternion LocalRotation() const { return _localRotation; }
    Vector3 LocalScale() const { return _localScale; }
    void SetLocalPosition(Vector3 position);
    void SetLocalRotation(Quaternion rotation);
    void SetLocalScale(Vector3 scale);
    Vector3 Position() const { return World().Position(); }
    Quaternion Rotation() const;
    // The world scale; only approximate where parents are both rotated and scaled non-uniformly.
    Vector3 Scale() const;
    void SetPosition(Vector3 position);
    void SetRotation(Quaternion rotation);
    Vector3 Right() const { return Rotation() * Vector3{1, 0, 0}; }
    Vector3 Up() const { return Rotation() * Vector3{0, 1, 0}; }
    Vector3 Forward() const { return Rotation() * Vector3{0, 0, 1}; }
    const Matrix& World() const;
    // Only for a Placer whose object's position has changed.
    void MarkMoved();

private:
    friend class ObjectRoots;
    struct Subtree;

    explicit SceneObject(std::string_view name) : _name(name) {}

    // A copy that is not attached yet.
    static std::unique_ptr<SceneObject> CopyTree(const SceneObject& source);
    std::unique_ptr<SceneObject> CopyObjects(Copies& copies) const;
    void CopyFields(const SceneObject& source, const Copies& copies);
    // Below a parent or in the active scene, keeping its local transform; not active yet.
    static SceneObject& AttachNew(std::unique_ptr<SceneObject> object, SceneObject* parent);

    std::vector<std::unique_ptr<SceneObject>>& Siblings() const;
    std::unique_ptr<SceneObject> Detach();
    void Attach(std::unique_ptr<SceneObject> self, SceneObject* parent, ObjectRoots* roots);
    ObjectRoots* Roots() const;
    void MoveTo(ObjectRoots& roots);

    bool ShouldBeActive() const;
    // Updates the tree's active state from its own and its parents' flags, and runs the callbacks.
    void FollowActive();
    static void Activate(const std::vector<SceneObject*>& tops);
    void Deactivate();
    bool TellDestroyed();

    Component& AddComponent(const ComponentKind& kind);
    Component& PutComponent(const ComponentKind& kind);
    template <class T>
    static T* As(Component& component);
    template <class T, class Visitor>
    bool Visit(Search search, Visitor&& visit) const;

    // Sets the world transform, whatever the parent's is.
    void PlaceInWorld(Vector3 position, Quaternion rotation, Vector3 scale);
    void TellChildrenChanged();

    std::string _name;
    std::string _tag;
    SceneObject* _parent = nullptr;
    // For a root: the list that holds it.
    ObjectRoots* _roots = nullptr;
    std::vector<std::unique_ptr<SceneObject>> _children;
    std::vector<std::unique_ptr<Component>> _components;
    int _layer = 0;
    bool _activeSelf = true;
    bool _active = false;
    bool _dying = false;

    mutable bool _worldStale = true;
    // Whether a component wants to be notified of moves.
    bool _tellsMoved = false;
    bool _tellsChildrenChanged = false;
    Placer* _placer = nullptr;
    Vector3 _localPosition;
    Quaternion _localRotation;
    Vector3 _localScale{1, 1, 1};
    mutable Matrix _world;
};

template <class T>
T* SceneObject::As(Component& component) {
    if constexpr (std::derived_from<T, Component>) {
        if (typeid(component) == typeid(T)) return static_cast<T*>(&component);
    }
    return dynamic_cast<T*>(&component);
}

template <class T>
Ref<T> SceneObject::Get() const {
    for (auto& component : _components) {
        if (T* found = As<T>(*component)) return Ref<T>(found, component->GetLife());
    }
    return {};
}

template <class T, class Visitor>
bool SceneObject::Visit(Search search, Visitor&& visit) const {
    if (search == Search::ActiveOnly && !_active) return false;
    for (auto& component : _components) {
        T* found = As<T>(*component);
        if (found && visit(Ref<T>(found, component->GetLife()))) return true;
    }
    for (auto& child : _children) {
        if (child->template Visit<T>(search, visit)) return true;
    }
    return false;
}

template <class T>
Ref<T> SceneObject::Find(Search search) const {
    Ref<T> first;
    Visit<T>(search, [&](Ref<T> found) {
        first = found;
        return true;
    });
    return first;
}

template <class T>
std::vector<Ref<T>> SceneObject::FindAll(Search search) const {
    std::vector<Ref<T>> all;
    Visit<T>(search, [&](Ref<T> found) {
        all.push_back(found);
        return false;
    });
    return all;
}

template <class T>
Ref<T> SceneObject::FindAbove() const {
    for (const SceneObject* object = this; object; object = object->_parent) {
        if (Ref<T> found = object->Get<T>()) return found;
    }
    return {};
}

// A component field names the object that carries it.
template <class T>
bool ReadFieldValue(std::string_view text, Ref<T>& value, const FieldReferences& references) {
    Ref<SceneObject> object = references.Find(text);
    Ref<T> found = object ? object->template Get<T>() : Ref<T>();
    if (!found) return false;
    value = found;
    return true;
}

}
