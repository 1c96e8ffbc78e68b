#pragma once

#include "client/Namespace.h"
#include "engine/object/ComponentKind.h"

namespace vanta {

// Lets the clip that swaps two potions change which of them lies over the other.
class HUDPotionSlotComponents : public Component {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("front", &HUDPotionSlotComponents::FrontPotionSlot);
        member("back", &HUDPotionSlotComponents::BackPotionSlot);
        member("ChangeSibling", &HUDPotionSlotComponents::ChangeSibling);
    }

    Ref<SceneObject> FrontPotionSlot;
    Ref<SceneObject> BackPotionSlot;

    // 1 brings the back one to the top, 2 the front one.
    void ChangeSibling(int value);
};

}
