#pragma once

#include <string_view>

#include "engine/base/DataError.h"
#include "engine/content/Content.h"

namespace vanta {

// Loads a scene beside the others, for a routine to await: `Ref<Scene> scene = co_await SceneToCome(address);`. If the
// routine is stopped meanwhile, the scene is unloaded as soon as it comes. Throws DataError if there is none.
class SceneToCome : public Until {
public:
    explicit SceneToCome(std::string_view address)
        : SceneToCome(Content::Instance().LoadScene(address, SceneMode::Additive)) {}
    SceneToCome(const SceneToCome&) = delete;
    ~SceneToCome() {
        if (!_isAwaited) return;
        _loading.Then([](Ref<Scene> scene) {
            if (scene) Content::Instance().UnloadScene(scene);
        });
    }

    Ref<Scene> await_resume() {
        _isAwaited = false;
        if (!_loading.Result()) throw DataError("a scene is missing: " + _loading.Error());
        return _loading.Result();
    }

private:
    explicit SceneToCome(const Loading<Ref<Scene>>& loading)
        : Until([loading] { return loading.Done(); }), _loading(loading) {}

    Loading<Ref<Scene>> _loading;
    bool _isAwaited = true;
};

}
