/*
 * Implements the tree of objects: ownership, active state, moves between parents and destruction.
 * An object is held by its parent's child list or, as a root, by an ObjectRoots, and each move is
 * a Detach followed by an Attach. FollowActive then compares the cached active state with what the
 * flags and parents imply, and runs callbacks only on a difference. Callbacks can change the tree
 * at nearly any point, so walks use snapshots or indices, and conditions are tested again after a
 * callback returns.
 */
#include "engine/object/SceneObject.h"

#include <algorithm>

#include "engine/object/FrameLoop.h"
#include "engine/object/Scene.h"

namespace engine {

// A tree as it stands, for walks whose callbacks may change it. What is destroyed meanwhile keeps its memory to the end
// of the frame, so the entries stay readable.
struct SceneObject::Subtree {
    enum class Order { ParentsFirst, ChildrenFirst };

    std::vector<SceneObject*> objects;

    explicit Subtree(SceneObject& top, Order order = Order::ParentsFirst) { Add(top, order); }
    explicit Subtree(const std::vector<SceneObject*>& tops, Order order = Order::ParentsFirst) {
        for (SceneObject* top : tops) Add(*top, order);
    }

    // For A with children B and C, ParentsFirst gives A, B, C and ChildrenFirst gives B, C, A.
    void Add(SceneObject& object, Order order) {
        if (order == Order::ParentsFirst) objects.push_back(&object);
        for (auto& child : object._children) Add(*child, order);
        if (order == Order::ChildrenFirst) objects.push_back(&object);
    }

    std::vector<Component*> Components() const {
        std::vector<Component*> components;
        for (SceneObject* object : objects) {
            for (auto& component : object->_components) components.push_back(component.get());
        }
        return components;
    }
};

Ref<SceneObject> SceneObject::Create(std::string_view name, Ref<SceneObject> parent) {
    SceneObject& object = AttachNew(std::unique_ptr<SceneObject>(new SceneObject(name)), parent.Get());
    // Comes after attaching, because the active state depends on the parent or the root list.
    object.FollowActive();
    return &object;
}

SceneObject& SceneObject::AttachNew(std::unique_ptr<SceneObject> object, SceneObject* parent) {
    SceneObject& attached = *object;
    attached.Attach(std::move(object), parent, parent ? nullptr : &Scenes::Active()._roots);
    return attached;
}

Ref<SceneObject> SceneObject::FindActive(std::string_view name) {
    for (const Ref<SceneObject>& root : Scenes::LiveRoots()) {
        for (SceneObject* object : Subtree(*root).objects) {
            if (object->_active && object->_name == name) return object;
        }
    }
    return {};
}

SceneObject::~SceneObject() = default;

void SceneObject::Destroy() {
    if (_dying) return;
    // From here ShouldBeActive is false for this object and so for its whole tree; a nested
    // Destroy returns at once, and SetParent refuses to move it.
    _dying = true;
    // Also when it is inactive: it may be so since this moment, with callbacks still to come.
    Deactivate();
    // Rounds repeat until no component reports that it still had to be told, which catches
    // children and components added by the callbacks.
    while (TellDestroyed()) {
    }
    std::unique_ptr<SceneObject> self = Detach();
    // Collected only after the callbacks, so a child that was moved away is not among them. No
    // callback runs in this loop, so none can see the tree half gone.
    for (SceneObject* object : Subtree(*this).objects) {
        object->_dying = true;
        object->EndLife();
        for (auto& component : object->_components) component->EndLife();
    }
    FrameLoop::FreeAtEndOfFrame(std::move(self));
}

// A callback may save a child that has not been told yet, destroy it by itself, or move others in. Who has been told
// cannot leave any more, so nobody is told before the parent. Answers whether another round is needed.
bool SceneObject::TellDestroyed() {
    bool again = false;
    _dying = true;
    // Indices, not iterators: a callback may add to or remove from these lists.
    for (size_t i = 0; i < _components.size(); ++i) again |= _components[i]->RunDestroyed();
    for (size_t i = 0; i < _children.size(); ++i) again |= _children[i]->TellDestroyed();
    return again;
}

void SceneObject::Destroy(Ref<Component> component) {
    if (!component || component->_dying) return;
    Component& dying = *component;
    dying._dying = true;
    // Runs while the component is still in the list and its Refs still work.
    dying.RunDestroyed();
    dying.StopRoutines();
    // A callback may have destroyed the whole object.
    if (!component) return;
    auto& list = dying._object->_components;
    // Searched only now, as the callbacks may have shifted its position.
    auto place = std::find_if(list.begin(), list.end(), [&](auto& owned) { return owned.get() == &dying; });
    std::unique_ptr<Component> owned = std::move(*place);
    list.erase(place);
    // The placer is part of the component, so the object must let go of it before the memory is
    // freed. The position then comes from the stored local one again.
    if (Placer* placer = owned->_kind->PlacerOf(*owned); placer && placer == owned->_object->_placer) {
        owned->_object->_placer = nullptr;
        owned->_object->MarkMoved();
    }
    owned->EndLife();
    FrameLoop::FreeAtEndOfFrame(std::move(owned));
}

void SceneObject::Survive() {
    MoveTo(ObjectRoots::Survivors());
}
void SceneObject::MoveTo(Scene& scene) {
    MoveTo(scene._roots);
}

void SceneObject::MoveTo(ObjectRoots& roots) {
    // First makes it a root within its present list, keeping its world transform; the step below
    // carries it over to the other list.
    SetParent({}, Placing::KeepWorld);
    // Tested after SetParent, whose callbacks may have moved or destroyed the object.
    if (_roots == &roots || _dying) return;
    Attach(Detach(), nullptr, &roots);
    FollowActive();
}

bool SceneObject::IsLive() const {
    return Roots()->AreLive();
}

Ref<Scene> SceneObject::GetScene() const {
    ObjectRoots* roots = Roots();
    return roots ? roots->_scene : nullptr;
}

void SceneObject::SetActive(bool active) {
    if (_activeSelf == active) return;
    _activeSelf = active;
    if (_parent) _parent->TellChildrenChanged();
    // Under an inactive parent only the flag changes: the computed state stays false and no
    // callback runs.
    FollowActive();
}

bool SceneObject::ShouldBeActive() const {
    if (_dying || !_activeSelf) return false;
    // Reads the parent's cached state, so parents must be updated before their children. A root
    // counts as active only in a live list, which keeps templates inactive.
    return _parent ? _parent->_active : _roots && _roots->AreLive();
}

void SceneObject::FollowActive() {
    bool active = ShouldBeActive();
    if (active == _active) return;
    if (active) {
        Activate({this});
    } else {
        Deactivate();
    }
}

void SceneObject::Activate(const std::vector<SceneObject*>& tops) {
    Subtree tree(tops);
    // All flags are set before any callback, so the first one already sees the whole tree as
    // active.
    for (SceneObject* object : tree.objects) object->_active = object->ShouldBeActive();
    auto isActive = [](Component* component) { return component->GetLife().Lasts() && component->_object->_active; };
    // Creation runs children first, so a parent's callback finds its descendants' components
    // created; enabling then goes parents first.
    for (Component* component : Subtree(tops, Subtree::Order::ChildrenFirst).Components()) {
        // Asked for each component in turn, since an earlier callback may have destroyed it or
        // switched its object off.
        if (isActive(component)) component->RunCreated();
    }
    for (Component* component : tree.Components()) {
        if (isActive(component)) component->FollowActive();
    }
}

void SceneObject::Deactivate() {
    Subtree tree(*this);
    for (SceneObject* object : tree.objects) object->_active = object->ShouldBeActive();
    for (Component* component : tree.Components()) {
        if (!component->GetLife().Lasts() || component->_object->_active) continue;
        component->FollowActive();
        // Tested again because the callback may have reactivated the object, whose routines must
        // then go on.
        if (!component->_object->_active) component->StopRoutines();
    }
}

void SceneObject::SetParent(Ref<SceneObject> parent, Placing placing) {
    SceneObject* to = parent.Get();
    // What is being destroyed cannot be saved any more.
    if (to == _parent || _dying) return;
    // Checked before anything is detached, so the tree is unchanged when this throws. IsWithin
    // also counts the object itself.
    if (to && to->IsWithin(*this)) throw std::logic_error("an object cannot stand below itself: " + _name);
    // Must be read before Detach, which clears both the parent and the list. An object that loses
    // its parent becomes a root in the list its tree already belonged to.
    ObjectRoots* roots = to ? nullptr : Roots();
    if (placing == Placing::KeepWorld) {
        // Read under the old parent; after Attach the same local values would mean another place
        // in the world.
        Vector3 position = Position();
        Quaternion rotation = Rotation();
        Vector3 scale = Scale();
        Attach(Detach(), to, roots);
        PlaceInWorld(position, rotation, scale);
    } else {
        Attach(Detach(), to, roots);
    }
    // Runs after the placement, so callbacks find the object where it belongs.
    FollowActive();
    for (size_t i = 0; i < _components.size(); ++i)
        _components[i]->Notify(&Component::OnParentChanged, "OnParentChanged");
}

Ref<SceneObject> SceneObject::Child(size_t index) const {
    if (index >= _children.size()) throw std::out_of_range(_name + " has no child " + std::to_string(index));
    return _children[index].get();
}

Ref<SceneObject> SceneObject::Child(std::string_view name) const {
    for (auto& child : _children) {
        if (child->_name == name) return child.get();
    }
    return {};
}

std::vector<Ref<SceneObject>> SceneObject::Children() const {
    std::vector<Ref<SceneObject>> children;
    children.reserve(_children.size());
    for (auto& child : _children) children.push_back(child.get());
    return children;
}

size_t SceneObject::Order() const {
    auto& siblings = Siblings();
    return std::find_if(siblings.begin(), siblings.end(), [&](auto& s) { return s.get() == this; }) - siblings.begin();
}

void SceneObject::SetOrder(size_t order) {
    auto& siblings = Siblings();
    auto from = siblings.begin() + Order();
    // Clamped to the last index, which is how SetLast can pass SIZE_MAX.
    auto to = siblings.begin() + std::min(order, siblings.size() - 1);
    // Rotating keeps the others in their relative order. In A B C D, moving A to 2 gives B C A D,
    // and moving D to 1 gives A D B C.
    if (from < to) {
        std::rotate(from, from + 1, to + 1);
    } else {
        std::rotate(to, from, from + 1);
    }
    if (_parent) _parent->TellChildrenChanged();
}

bool SceneObject::IsWithin(const SceneObject& other) const {
    for (const SceneObject* object = this; object; object = object->_parent) {
        if (object == &other) return true;
    }
    return false;
}

std::vector<Ref<Component>> SceneObject::Components() const {
    std::vector<Ref<Component>> components;
    components.reserve(_components.size());
    for (auto& component : _components) components.push_back(component.get());
    return components;
}

Ref<Component> SceneObject::Get(const ComponentKind& kind) const {
    for (auto& component : _components) {
        if (kind.Fits(*component)) return component.get();
    }
    return {};
}

Component& SceneObject::AddComponent(const ComponentKind& kind) {
    // The needed component goes in first, with its own needs before it, so it is already there
    // when this one's callbacks run.
    if (const ComponentKind* needed = kind.Needs(); needed && !Get(*needed)) AddComponent(*needed);
    Component& component = PutComponent(kind);
    // On an inactive object the callbacks wait until Activate reaches the component.
    if (_active) {
        component.RunCreated();
        component.FollowActive();
    }
    return component;
}

Component& SceneObject::PutComponent(const ComponentKind& kind) {
    std::unique_ptr<Component> component = kind.Create();
    // Both links are set before the component enters the list, where other code can find it.
    component->_object = this;
    component->_kind = &kind;
    _components.push_back(std::move(component));
    // Flags are only added here, so one component that listens is enough to turn them on for the
    // object.
    _tellsMoved |= kind.UsesMoved();
    _tellsChildrenChanged |= kind.UsesChildrenChanged();
    if (Placer* placer = kind.PlacerOf(*_components.back())) {
        // With several placers, the one added last decides the position.
        _placer = placer;
        MarkMoved();
    }
    return *_components.back();
}

void SceneObject::Call(std::string_view operation, int argument) {
    for (const Ref<Component>& component : Components()) {
        // The list is a snapshot, so an operation called earlier may have destroyed this
        // component.
        if (!component) continue;
        if (const Operation* found = component->Kind().FindOperation(operation)) found->Call(*component, argument);
    }
}

std::vector<std::unique_ptr<SceneObject>>& SceneObject::Siblings() const {
    // Needs an attached object: between Detach and Attach both links are null.
    return _parent ? _parent->_children : _roots->_objects;
}

std::unique_ptr<SceneObject> SceneObject::Detach() {
    auto& siblings = Siblings();
    auto place = siblings.begin() + Order();
    std::unique_ptr<SceneObject> self = std::move(*place);
    siblings.erase(place);
    // Told after the erase, so the parent's child list no longer contains this object.
    if (_parent) _parent->TellChildrenChanged();
    _parent = nullptr;
    _roots = nullptr;
    // The caller now holds the only ownership; dropping the result would delete the object.
    return self;
}

void SceneObject::Attach(std::unique_ptr<SceneObject> self, SceneObject* parent, ObjectRoots* roots) {
    // Both links come first, because Siblings picks the list from them.
    _parent = parent;
    _roots = parent ? nullptr : roots;
    Siblings().push_back(std::move(self));
    if (_parent) _parent->TellChildrenChanged();
    // The world transform depends on the parent, so a new one makes it out of date even if the
    // local values stay.
    MarkMoved();
}

ObjectRoots* SceneObject::Roots() const {
    // Only a root stores its list, so the walk goes to the top; the result is null while the tree
    // is detached.
    const SceneObject* top = this;
    while (top->_parent) top = top->_parent;
    return top->_roots;
}

}
