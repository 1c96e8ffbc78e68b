#pragma once

#include <string>

#include "client/features/tutorial/DragTutorialComponent.h"
#include "client/features/tutorial/PadTutorialComponent.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/features/tutorial/TutorialUIBase.h"
#include "demo/tools/Player.h"

namespace vanta {

// Null if the tutorial shows none.
inline Ref<TutorialUIBase> ShownGuide() {
    TutorialContents* tutorial = TutorialContents::Existing();
    return tutorial ? tutorial->Screens().Guide() : nullptr;
}

// The guide's step that waits for the player. 0 for none.
inline int ShownGuideStep() {
    Ref<TutorialUIBase> guide = ShownGuide();
    const auto* scene = guide ? guide->CurrentScene() : nullptr;
    return scene && !guide->IsWaiting() ? scene->Step : 0;
}

// Does what the step asks for. False as long as what it points at is not there.
inline bool TakeGuideStep(Player& player, int step) {
    std::string touch = TutorialUIBase::GetTouchUIEventKey(step);
    Ref<SceneObject> area = SceneObject::FindActive(touch);
    if (!area) return false;
    if (area->Get<PadTutorialComponent>()) {
        player.Press(touch);
        player.Move({0, 60});
        player.Wait(1.5);
        player.Release();
    } else if (area->Get<DragTutorialComponent>()) {
        player.Drag(touch, {0, -40});
    } else {
        player.Tap(touch);
    }
    return true;
}

}
