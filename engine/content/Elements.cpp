/*
 * Finds objects by name, in a depth-first walk that visits a parent before its children.
 * FindElement walks anew for each call; Elements walks once and then looks up in its index.
 */
#include "engine/content/Elements.h"

namespace engine {

Ref<SceneObject> FindElement(SceneObject& top, std::string_view key) {
    // Without this, an empty key would match the first nameless object.
    if (key.empty()) return {};
    if (top.Name() == key) return &top;
    for (size_t i = 0; i < top.ChildCount(); ++i) {
        if (Ref<SceneObject> found = FindElement(*top.Child(i), key)) return found;
    }
    return {};
}

Elements::Elements(const std::vector<Ref<SceneObject>>& tops, const Filter& hidesChildren) {
    for (const Ref<SceneObject>& top : tops) Add(*top, hidesChildren);
}

Ref<SceneObject> Elements::Find(std::string_view key) const {
    const Ref<SceneObject>* found = _byKey.Find(key);
    return found ? *found : Ref<SceneObject>();
}

void Elements::Add(SceneObject& object, const Filter& hidesChildren) {
    // TryAdd keeps an entry that is already there, so the first in tree order wins here too.
    if (!object.Name().empty()) _byKey.TryAdd(object.Name(), &object);
    if (hidesChildren && hidesChildren(object)) return;
    for (size_t i = 0; i < object.ChildCount(); ++i) Add(*object.Child(i), hidesChildren);
}

}
