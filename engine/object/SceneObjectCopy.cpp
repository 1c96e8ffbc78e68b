/*
 * Duplicates object trees in two passes. CopyObjects builds the new objects, components and
 * children and notes every original with its copy in a Copies; CopyFields then copies the
 * component fields with that list complete. A single tree is attached to its parent after both
 * passes, while AddCopies attaches between them. Activation comes last, when the fields are
 * filled.
 */
#include "engine/object/Scene.h"
#include "engine/object/SceneObject.h"

namespace engine {

Ref<SceneObject> SceneObject::Copy(Ref<SceneObject> source, Ref<SceneObject> parent, Placing placing) {
    SceneObject& copy = AttachNew(CopyTree(*source), parent.Get());
    // Needs the new parent in place, since PlaceInWorld works out local values against it.
    // Otherwise the source's local values stay, and under another parent the copy stands
    // elsewhere.
    if (placing == Placing::KeepWorld) copy.PlaceInWorld(source->Position(), source->Rotation(), source->Scale());
    copy.FollowActive();
    return &copy;
}

Ref<SceneObject> SceneObject::Copy(Ref<SceneObject> source, Ref<SceneObject> parent, Vector3 position,
                                   Quaternion rotation) {
    SceneObject& copy = AttachNew(CopyTree(*source), parent.Get());
    copy.SetPosition(position);
    copy.SetRotation(rotation);
    copy.FollowActive();
    return &copy;
}

std::vector<Ref<SceneObject>> ObjectRoots::AddCopies(const std::vector<Ref<SceneObject>>& sources) {
    // One list for all sources: the fields of the first are copied when the objects of the last
    // are already noted.
    Copies copies;
    std::vector<SceneObject*> added;
    for (const Ref<SceneObject>& source : sources) {
        std::unique_ptr<SceneObject> copy = source->CopyObjects(copies);
        // The plain pointer is taken before the move gives the ownership away.
        added.push_back(copy.get());
        added.back()->Attach(std::move(copy), nullptr, this);
    }
    for (size_t i = 0; i < added.size(); ++i) added[i]->CopyFields(*sources[i], copies);
    std::vector<Ref<SceneObject>> objects(added.begin(), added.end());
    if (_live) SceneObject::Activate(added);
    return objects;
}

std::unique_ptr<SceneObject> SceneObject::CopyTree(const SceneObject& source) {
    Copies copies;
    std::unique_ptr<SceneObject> copy = source.CopyObjects(copies);
    copy->CopyFields(source, copies);
    return copy;
}

// Components and children keep the source's order, because CopyFields pairs them by index.
std::unique_ptr<SceneObject> SceneObject::CopyObjects(Copies& copies) const {
    std::unique_ptr<SceneObject> copy(new SceneObject(_name));
    copies.Add(*this, *copy);
    copy->_tag = _tag;
    copy->_layer = _layer;
    copy->_activeSelf = _activeSelf;
    copy->_localPosition = _localPosition;
    copy->_localRotation = _localRotation;
    copy->_localScale = _localScale;
    copy->_components.reserve(_components.size());
    for (auto& component : _components) {
        Component& made = copy->PutComponent(component->Kind());
        made._enabled = component->_enabled;
        copies.Add(*component, made);
    }
    copy->_children.reserve(_children.size());
    for (auto& child : _children) {
        copy->_children.push_back(child->CopyObjects(copies));
        copy->_children.back()->_parent = copy.get();
    }
    return copy;
}

// This object must come from CopyObjects on `source`, with neither changed since: the indices are
// not checked.
void SceneObject::CopyFields(const SceneObject& source, const Copies& copies) {
    for (size_t i = 0; i < _components.size(); ++i) {
        for (auto& field : source._components[i]->Kind().Fields()) {
            field->Copy(*source._components[i], *_components[i], copies);
        }
    }
    for (size_t i = 0; i < _children.size(); ++i) _children[i]->CopyFields(*source._children[i], copies);
}

}
