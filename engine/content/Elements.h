#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/object/SceneObject.h"

namespace engine {

// The elements of a window or template are found by key, which is the object's name: the first one in tree order wins,
// also while it is inactive. Null if not found.
Ref<SceneObject> FindElement(SceneObject& top, std::string_view key);

// The same for many look-ups: indexes the elements as they are at construction.
class Elements {
public:
    using Filter = std::function<bool(const SceneObject&)>;

    Elements() = default;
    // An object for which `hidesChildren` holds is found, but nothing below it.
    explicit Elements(const std::vector<Ref<SceneObject>>& tops, const Filter& hidesChildren = nullptr);

    Ref<SceneObject> Find(std::string_view key) const;

private:
    void Add(SceneObject& object, const Filter& hidesChildren);

    OrderedMap<std::string, Ref<SceneObject>> _byKey;
};

}
