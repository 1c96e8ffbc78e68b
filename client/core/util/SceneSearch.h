#pragma once

#include <vector>

#include "client/Namespace.h"
#include "engine/object/Scene.h"

namespace vanta {

// Attaches the object at the parent's position and rotation. It keeps its local scale.
inline void PutOn(SceneObject& object, Ref<SceneObject> parent) {
    object.SetParent(parent, Placing::KeepLocal);
    object.SetLocalPosition({});
    object.SetLocalRotation({});
}

// False if the object has none.
template <class T>
bool DestroyComponent(SceneObject& object) {
    Ref<T> component = object.Get<T>();
    if (!component) return false;
    SceneObject::Destroy(component);
    return true;
}

// All in the scene, also on inactive objects.
template <class T>
std::vector<Ref<T>> GetComponentsInScene(const Scene& scene = Scenes::Active()) {
    std::vector<Ref<T>> all;
    for (const Ref<SceneObject>& root : scene.Roots()) {
        for (Ref<T> found : root->FindAll<T>(Search::WithInactive)) all.push_back(found);
    }
    return all;
}

// The first active one in the scene, else the first anywhere.
template <class T>
Ref<T> FindObjectOfTypeInScene(Ref<Scene> scene) {
    for (const Ref<SceneObject>& root : scene ? scene->Roots() : std::vector<Ref<SceneObject>>()) {
        if (Ref<T> found = root->Find<T>()) return found;
    }
    return Scenes::FindLive<T>();
}

}
