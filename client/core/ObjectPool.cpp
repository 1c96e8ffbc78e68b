/*
 * Keeps copies of one template for reuse. Returned objects wait inactive on a stack under the
 * pool's own parent object, and both forms of Take look there before they make a new copy.
 * InitPool has to run first, and nothing is handed out until the template is there.
 */
#include "client/core/ObjectPool.h"

#include "engine/base/Files.h"
#include "engine/base/Lists.h"
#include "engine/content/Content.h"

namespace vanta {

// Starts over by dropping every reference the pool holds, without destroying what they refer to;
// that takes a DestroyPool before.
void ObjectPoolBase::InitPool(std::string_view fullName, Ref<SceneObject> parent, eLoadType loadType) {
    *this = {};
    _parent = SceneObject::Create(AssetName(fullName), parent);
    _fullName = fullName;
    if (loadType == eLoadType::Resources) {
        _builtIn = Content::Instance().LoadNow<Template>(fullName);
    } else {
        _loading = Content::Instance().Load<Template>(fullName);
    }
}

void ObjectPoolBase::ClearPool() {
    // The stack is emptied before the first Destroy, so code that reaches the pool during the loop
    // can't change the list being walked.
    for (const Ref<SceneObject>& object : std::exchange(_poolStack, {})) {
        if (object) object->Destroy();
    }
}

void ObjectPoolBase::DestroyPool() {
    ClearPool();
    if (_parent) _parent->Destroy();
    *this = {};
}

Ref<SceneObject> ObjectPoolBase::Take() {
    if (!IsUseablePool()) return {};
    if (Ref<SceneObject> parked = TakeParked()) return parked;
    Ref<SceneObject> object = SceneObject::Copy(Resource()->Root());
    object->SetActive(true);
    return object;
}

// While the template is not loaded, the callback is dropped and never runs. The continuation holds
// only `onLoad`, not the pool, so the pool may go before the copy arrives.
void ObjectPoolBase::Take(std::function<void(Ref<SceneObject>)> onLoad) {
    if (!IsUseablePool()) return;
    if (Ref<SceneObject> parked = TakeParked()) return onLoad(parked);
    Content::Instance().Instantiate(_fullName).Then([onLoad = std::move(onLoad)](Ref<SceneObject> object) {
        if (object) onLoad(object);
    });
}

void ObjectPoolBase::Park(SceneObject& object) {
    Ref<SceneObject> returned = &object;
    // An object parked twice would later be handed to two takers at once.
    if (Contains(_poolStack, returned)) return;
    _poolStack.push_back(returned);
    object.SetParent(_parent);
    object.SetActive(false);
}

Ref<SceneObject> ObjectPoolBase::TakeParked() {
    while (!_poolStack.empty()) {
        Ref<SceneObject> object = _poolStack.back();
        _poolStack.pop_back();
        // Park never adds null, so a null entry has lost its object since; it is discarded and the
        // next one tried.
        if (!object) continue;
        object->SetActive(true);
        return object;
    }
    return {};
}

}
