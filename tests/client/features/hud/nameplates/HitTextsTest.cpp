/*
 * Checks the words that float at a character for a moment after a blow, such as a critical hit or
 * a miss. Each test calls Show on the player's own character, then looks for the texts on the
 * billboard canvas, with waits for them to load and to vanish. Preset random numbers make the
 * place of a text predictable.
 */
#include "client/features/hud/nameplates/UIDamageTextBase.h"
#include "client/ui/UIManager.h"
#include "engine/base/Random.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

class HitTextsTest : public PlayWorld {
protected:
    using enum eCombatFloatingCondition;

    static size_t Shown() { return UIManager::Instance().GetBillboardCanvas()->FindAll<UIDamageTextBase>().size(); }
};

TEST_F(HitTextsTest, EachOutcomeHasItsWordForAMomentAndResistanceHasNone) {
    for (eCombatFloatingCondition outcome : {Maximum, Critical, Double, Resist, Miss}) {
        UIDamageTextBase::Show(outcome, &Hero());
    }
    Me().Wait(0.3);
    EXPECT_EQ(Shown(), 4u);
    Me().Wait(1);
    EXPECT_EQ(Shown(), 0u);
    // One critical text was used before and is free again; the second call finds none left. Both
    // must count at once, without a wait.
    UIDamageTextBase::Show(Critical, &Hero());
    UIDamageTextBase::Show(Critical, &Hero());
    EXPECT_EQ(Shown(), 2u) << "one of them anew";
}

TEST_F(HitTextsTest, ItAppearsInTheRangeOfItsRowAndStays) {
    constexpr double Most = 0.999;
    // Each text takes two numbers, so the first text gets the low end of both ranges and the
    // second the high end.
    Random::Shared().Preset({0, 0, Most, Most});
    std::vector<Vector2> places;
    for (int i = 0; i < 2; ++i) {
        UIDamageTextBase::Show(Critical, &Hero());
        Me().Wait(0.2);
        Ref<UIDamageTextCritical> text = Scenes::FindLive<UIDamageTextCritical>();
        places.push_back(text->RectTransform().AnchoredPosition());
        // The first text must be gone before the second is shown, or FindLive could return the
        // wrong one.
        Me().Wait(1);
    }
    Vector2 screen = UIManager::Instance().UIScreenSize();
    // The ranges are given for a screen of 1920 by 1080 and scaled to the real one: at a width of
    // 960, 99 becomes 49.5.
    EXPECT_NEAR(places[1].x - places[0].x, 99 * screen.x / 1920, 0.5);
    EXPECT_NEAR(places[1].y - places[0].y, 19 * screen.y / 1080, 0.5);
}

}
}
