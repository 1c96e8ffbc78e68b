#pragma once

#include <vector>

#include "client/core/ObjectPool.h"
#include "client/core/Singleton.h"
#include "client/player/input/UIClickEffectComponent.h"

namespace vanta {

// Shows a short effect wherever the first finger touches the screen, except on what is tagged "DisableClickEffect".
class BrisaInputModule : public PersistentSingleton<BrisaInputModule> {
public:
    // From now on the effects are shown on this canvas. Those that are playing end.
    void ChangeScene(Ref<SceneObject> uiEffectCanvas);

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    // The first finger has gone down, and not on something with that tag.
    static bool IsClickEvent();
    void ShowEffect(Vector2 position);

    ObjectPool<UIClickEffectComponent> _clickEffectPool;
    std::vector<Ref<UIClickEffectComponent>> _activeEffectList;
    Ref<SceneObject> _uiEffectCanvas;
};

}
