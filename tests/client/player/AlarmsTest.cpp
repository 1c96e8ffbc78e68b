// What warns the player.

#include "client/core/item/InstanceItem.h"
#include "client/features/quickslots/QuickslotAutoUse.h"
#include "client/features/quickslots/UIHUDPotionSlot.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/PlayerAlarms.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

class AlarmsTest : public BagWorld {
protected:
    // These options are shared by the whole process, so what one test changes would carry over
    // into the next.
    AlarmsTest() { VantaOptions::notify.SetDefault(); }

    static PlayerAlarms& Alarms() { return Controller().Alarms(); }
    // Each alarm vibrates.
    int AlarmsIn(double seconds, const std::function<void()>& cause = [] {}) {
        // Taken before the cause runs, so that an alarm it sets off at once is counted too.
        int before = Device::Instance().vibrations;
        cause();
        Me().Wait(seconds);
        return Device::Instance().vibrations - before;
    }
};

TEST_F(AlarmsTest, ALimitThatIsCrossedIsToldOnceOrAgainAndAgain) {
    // The limit is crossed on the way from 0.5 to 0.39, and the further fall to 0.2 adds no alarm
    // of its own. Returning to 0.5 makes the alarm ready again for the second round, in which it
    // repeats twice within the next 22 seconds.
    for (bool isOnce : {true, false}) {
        VantaOptions::notify.AlramHPOnce = isOnce;
        Alarms().CheckHPRateAlram(0.5f);
        EXPECT_EQ(AlarmsIn(5), 0);
        Alarms().CheckHPRateAlram(0.39f);
        Alarms().CheckHPRateAlram(0.2f);
        EXPECT_EQ(AlarmsIn(5), 1);
        EXPECT_EQ(AlarmsIn(22), isOnce ? 0 : 2);
    }
}

TEST_F(AlarmsTest, TheBagIsWatchedWithoutAHUDToo) {
    UIManager::Instance().DeleteHUD();
    EXPECT_EQ(AlarmsIn(5), 0);
    constexpr int Ore = 501;
    float room = InventoryManager::MaxWeight() - Bag().InventoryItemTotalWeight();
    EXPECT_EQ(AlarmsIn(5, [&] { Give(Ore, static_cast<int64_t>(room) / 2); }), 1) << "its weight";

    ItemPtr potion = First(QuickslotAutoUse::GetHPPotionID(false));
    int limit = VantaOptions::notify.AlramHPPotionCount;
    // Brings the total to 1000. Using up a small second stack must then not pass for running
    // short, so the stacks have to be counted together.
    Give(potion->itemId, 1000 - potion->count);
    EXPECT_EQ(AlarmsIn(5, [&] { Lose(Bag().GetNextToUse(potion->itemId)); }), 0) << "the last one of a second stack";
    // Leaves one less than the limit: of 999 with a limit of 50, 950 are lost and 49 stay.
    EXPECT_EQ(AlarmsIn(5, [&] { Lose(potion, potion->count - limit + 1); }), 1) << "few potions";

    GoToTheCave();
    EXPECT_EQ(AlarmsIn(5), 0) << "nothing has changed on the way";
}

TEST_F(AlarmsTest, FewPotionsOfOneKindAreNoMatterOnceTheOtherIsChosen) {
    // The alarm has to be one that repeats, or the silence after the change below would prove
    // nothing.
    VantaOptions::notify.AlramHPPotionOnce = false;
    VantaOptions::notify.AlramInvenSlotVibe = false;
    ItemPtr ordinary = First(QuickslotAutoUse::GetHPPotionID(false));
    ItemPtr greater = First(QuickslotAutoUse::GetHPPotionID(true));
    Give(ordinary->itemId, 1000 - ordinary->count);
    UIHUDPotionSlot::Choose(false);
    // One greater potion is left. With false chosen its count matters, with true that of the
    // ordinary one, of which there are 1000.
    EXPECT_EQ(AlarmsIn(5, [&] { Lose(greater, greater->count - 1); }), 1);
    EXPECT_EQ(AlarmsIn(25, [] { UIHUDPotionSlot::Choose(true); }), 0);
    EXPECT_EQ(AlarmsIn(5, [] { UIHUDPotionSlot::Choose(false); }), 1);
}

TEST_F(AlarmsTest, OneSoundsAfterTheOtherAndAKillGoesFirst) {
    Alarms().CheckHPPotionAlram(49);
    // Starts below the limit, so that 0.99 crosses it.
    Alarms().CheckInventoryWeightAlram(0);
    Alarms().CheckInventoryWeightAlram(0.99f);
    VantaOptions::notify.AlramKillVibe = false;
    // Added last and yet first in turn. Its vibration is off, so it holds the other two back in
    // silence for a while, and they follow one by one.
    Alarms().AddKillAlram();
    EXPECT_EQ(AlarmsIn(2.5), 0) << "the kill";
    EXPECT_EQ(AlarmsIn(3.5), 1);
    EXPECT_EQ(AlarmsIn(4), 1);
    EXPECT_EQ(AlarmsIn(4), 0);
}

}
}
