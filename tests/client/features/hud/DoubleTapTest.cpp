// Players tap twice out of habit, and mean one touch.

#include "client/combat/SkillInfoManager.h"
#include "client/features/quickslots/QuickslotContents.h"
#include "client/features/quickslots/UIQuickslot.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/features/worldmap/waypoints/UIWidgetTeleportSave.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

class DoubleTapTest : public PlayWorld {
protected:
    // The second tap follows after 0.15 seconds, soon enough to count as the same touch. The
    // second that follows lets the effects of both taps finish before a test looks.
    void TapTwice(const Player::Place& place) {
        Me().Tap(place);
        Me().Wait(0.15);
        Me().Tap(place);
        Me().Wait(1);
    }
};

TEST_F(DoubleTapTest, ItTurnsThingsOnOnce) {
    const Rectangle& panel = *SceneObject::FindActive("panels")->Get<Rectangle>();
    // Taken before any tap, as the search case compares with it: if the second tap acted as well,
    // the panels could have moved from here.
    float shownAt = panel.AnchoredPosition().x;
    struct Case {
        const char* button;
        std::function<bool()> isOn;
    };
    // Each check runs after both taps. A button that took each of them as a touch would have
    // switched its thing on and off again, and the check would fail.
    const Case cases[] = {
        {"btn_character", [] { return UIQuickslotManager::Find()->IsExpandedQuickslot(); }},
        {"tapSearch", [&] { return Me().Sees("UIHUDSearch") && panel.AnchoredPosition().x == shownAt; }},
        {"btn_waypoint", [] { return Shown<UIWidgetTeleportSave>() != nullptr; }},
        {"btn_menu_MemoryPlace", [] { return Shown<UIWidgetTeleportSave>() != nullptr; }},
        {"btn_auto", [] { return Controller().AutoPlay().IsBattleAutoPlay(); }},
    };
    for (const auto& [button, isOn] : cases) {
        // Some of these buttons are only seen while the menu is open, so it is opened for those
        // that are missing.
        if (!Me().Sees(button)) Me().Push("btn_menu_Menu");
        Me().Wait(0.5);
        TapTwice(button);
        EXPECT_TRUE(isOn()) << button;
        // Whatever this case opened is closed again, or it could cover the button of the next one.
        UIManager::Instance().CloseScreenAndWidgetAndPopup();
        Me().Wait(0.5);
    }
}

TEST_F(DoubleTapTest, ItUsesASkillOnce) {
    constexpr int32_t Guard = 1014;
    QuickslotContents::Instance().SetQuickslot({{0, eQuickSlotEntityType::Skill, 0, Guard}});
    Me().Wait(0.5);
    TapTwice(UIQuickslotManager::Find()->FindSlot(0)->RectTransform());
    // The cooldown proves that the first tap used the skill. Without this check the next one would
    // also pass if neither tap had done anything.
    EXPECT_TRUE(SkillInfoManager::Instance().GetPlayerSkill(Guard)->IsCoolTime());
    EXPECT_FALSE(SkillInfoManager::Instance().HasReservedSkill()) << "it would begin again by itself";
}

TEST_F(DoubleTapTest, ItDoesNotBreakOffWhatItBegins) {
    // The wolf is summoned some way off and picked beforehand, so that the button has a target and
    // the second tap falls into an attack that has begun.
    Controller().Picking(Summon(Wolf, Hero().Position() + Vector3{-9, 0, 0}));
    TapTwice("btn_attack");
    EXPECT_EQ(Controller().Target().AutoState(), PlayerTarget::eAutoState::Attack);
    // Target and pick are dropped before the second half, so that the fight does not compete with
    // the looting.
    Controller().ResetCurEnemy();
    Controller().ReleasePick();
    Me().Wait(1);

    LayDown(78, {-4, 0});
    TapTwice("btnLooting");
    // The hero needs time to reach the drop. Had the second tap called him off, it would still be
    // lying there.
    Me().Wait(5);
    EXPECT_TRUE(Drops().empty());
}

}
}
