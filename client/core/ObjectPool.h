#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "client/Namespace.h"
#include "engine/content/Loading.h"
#include "engine/content/Template.h"
#include "engine/object/SceneObject.h"

namespace vanta {

// What the pools of all classes share.
class ObjectPoolBase {
public:
    // Resources: synchronously, from what the program ships with. AssetAddress: from the content, in a later frame.
    enum class eLoadType { Resources, AssetAddress };

    // Returned objects are parked below a new object in `parent`. Those parked before are forgotten.
    void InitPool(std::string_view fullName, Ref<SceneObject> parent, eLoadType loadType);
    // Whether the template has loaded. Until then the pool hands out nothing.
    bool IsUseablePool() const { return Resource() != nullptr; }

    // Destroys what is parked.
    void ClearPool();
    // The pool's own object and its template are destroyed too. Objects that are handed out stay.
    void DestroyPool();

protected:
    Ref<SceneObject> Take();
    void Take(std::function<void(Ref<SceneObject>)> onLoad);
    void Park(SceneObject& object);

private:
    Asset<Template> Resource() const { return _builtIn ? _builtIn : _loading.Result(); }
    Ref<SceneObject> TakeParked();

    std::vector<Ref<SceneObject>> _poolStack;
    Ref<SceneObject> _parent;
    std::string _fullName;
    Asset<Template> _builtIn;
    Loading<Asset<Template>> _loading;
};

// A pool of reusable copies of one template. A copy that has no T gets one.
template <class T>
class ObjectPool : public ObjectPoolBase {
public:
    // The object is active.
    Ref<T> Get() {
        Ref<SceneObject> object = Take();
        return object ? object->GetOrAdd<T>() : nullptr;
    }
    // A parked object is delivered synchronously, a new one in a later frame.
    void Get(std::function<void(Ref<T>)> onLoad) {
        Take([onLoad = std::move(onLoad)](Ref<SceneObject> object) {
            Ref<T> component = object->GetOrAdd<T>();
            if (onLoad) onLoad(component);
        });
    }
    // Does nothing for null, or for an object that is already parked.
    void Release(Ref<T> component) {
        if (component) Park(component->Object());
    }
};

}
