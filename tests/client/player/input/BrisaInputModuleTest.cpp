/*
 * Checks the effect that marks a touch: where it appears, how long it plays, that it is reused,
 * and what suppresses it. The tests send touches through the simulated player and count the
 * effects found on the effect canvas.
 */
#include "client/player/input/BrisaInputModule.h"
#include "client/ui/UIManager.h"
#include "tests/client/ui/UIWorld.h"

namespace vanta {
namespace {

class BrisaInputModuleTest : public UIWorld {
protected:
    static std::vector<Ref<UIClickEffectComponent>> Playing() {
        return UI().GetCanvas(eUIDrawType::UIEffect)->FindAll<UIClickEffectComponent>();
    }
};

TEST_F(BrisaInputModuleTest, ATouchShowsAnEffectForHalfASecond) {
    player.Press({300, 200});
    ASSERT_EQ(Playing().size(), 1u);
    Ref<UIClickEffectComponent> effect = Playing().front();
    EXPECT_EQ(effect->Object().Position(), (Vector3{300, 200, 0}));
    // Only the first finger has one.
    player.Press({600, 200}, 1);
    // At 0.45 seconds the effect still plays and at 0.55 it is gone, which brackets the half
    // second.
    player.Wait(0.45);
    EXPECT_EQ(Playing().size(), 1u);
    player.Wait(0.1);
    EXPECT_EQ(Playing().size(), 0u);

    // It is used again.
    for (int finger : {1, 0}) input.Post({.kind = InputEvent::Kind::TouchUp, .finger = finger});
    player.Wait(0.1);
    player.Tap({900, 500});
    EXPECT_EQ(Playing(), std::vector{effect});
    EXPECT_EQ(effect->Object().Position(), (Vector3{900, 500, 0}));

    BrisaInputModule::Instance().ChangeScene(UI().GetCanvas(eUIDrawType::HUD));
    EXPECT_EQ(Playing().size(), 0u);
}

TEST_F(BrisaInputModuleTest, WhatIsTaggedShowsNone) {
    // The sign has no tag of its own; the one on its parent counts for it. The plain image is
    // tapped last, so its effect cannot be counted for the other two.
    Show("both Rectangle\n  quiet Image tag=DisableClickEffect\n    sign Image\n  plain Image position=300,0");
    for (auto [key, effects] : {std::pair{"quiet", 0u}, {"sign", 0u}, {"plain", 1u}}) {
        player.Tap(key);
        EXPECT_EQ(Playing().size(), effects) << key;
    }
}

}
}
