// The dungeons with a limited time in their window.

#include <gmock/gmock.h>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/dungeon/LoaderDungeonData.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/features/dungeon/views/UICardSpecialDungeonGrade.h"
#include "client/features/dungeon/views/UICardSpecialDungeonGroup.h"
#include "client/features/inventory/InventoryManager.h"
#include "demo/server/Goods.h"
#include "tests/client/TableChanges.h"
#include "tests/client/features/dungeon/DungeonWorld.h"

namespace vanta {
namespace {

using testing::IsEmpty;
using testing::SizeIs;

// Opens the window of the time-limited dungeons, sets the times through TellTimes and checks the
// group cards, the choice of a grade, the refusals and the charging of more time. Card and Grades
// look the window's parts up anew on every call, so a check sees what the last touch or message
// has left there. Row and tables reach the client's data tables, while Give goes through the
// server's goods and waits for the client to follow. OpenSpecial has to come before anything that
// reads the window.
class SpecialDungeonViewTest : public DungeonWorld {
protected:
    static constexpr int32_t GloomSand = 541;
    static constexpr int32_t GloomHourglass = 542;

    static Ref<UICardSpecialDungeonGroup> Card(int index) {
        return Window().Object().FindAll<UICardSpecialDungeonGroup>().at(index);
    }
    // An empty list means that the chosen group offers no choice, not that it has no dungeon.
    static std::vector<Ref<UICardSpecialDungeonGrade>> Grades() {
        return Window().Element("grade_content")->FindAll<UICardSpecialDungeonGrade>();
    }
    static const DungeonData& Row(int32_t id) { return *DataManager::Get<LoaderDungeonData>().GetDungeonData(id); }
    // The pause lets the new item reach the client's bag, which is where the card looks for
    // something to charge with.
    void Give(int itemId) {
        demo::Goods(ServerPlayer()).Give(itemId, 1);
        Me().Wait(0.1);
    }
    int32_t ItemToCharge() { return Card(0)->GetChargeItemData()->ItemId; }

    TableChanges tables;
};

TEST_F(SpecialDungeonViewTest, AGroupTellsItsTimeInMinutes) {
    OpenSpecial();
    struct Case {
        int used, charged;
        std::string text;
        float basic, all;
    };
    // A full bar stands for 7200 seconds. With 1800 used and 1830 charged, the basic part is (3600
    // - 1800) / 7200 = 0.25 and the whole (3600 + 1830 - 1800) / 7200 = 0.504. The text drops the
    // seconds: 3630 left read as one hour and no minutes, 60 left as one minute, and 59 left
    // already count as expired while the bar is not yet empty. Using more than there is gives 0,
    // not a negative fill.
    for (const Case& c : {Case{0, 0, Localization::Format("UI_Dungeon_StayTimeDisplay", 1, 0), 0.5f, 0.5f},
                          Case{1800, 1830, Localization::Format("UI_Dungeon_StayTimeDisplay", 1, 0), 0.25f, 0.504f},
                          Case{3540, 0, Localization::Format("UI_Dungeon_StayTimeDisplay", 0, 1), 0.0083f, 0.0083f},
                          Case{3541, 0, Localization::Get("UI_Dungeon_TimeExpire"), 0.0082f, 0.0082f},
                          Case{5000, 0, Localization::Get("UI_Dungeon_TimeExpire"), 0, 0}}) {
        SCOPED_TRACE(c.used);
        TellTimes({{Gloomdeep, c.used, 3600, c.charged, {}}});
        EXPECT_EQ(TextIn(*Card(0), "remaintime_text"), c.text);
        EXPECT_NEAR(Card(0)->Element<Image>("basic_progress")->Fill(), c.basic, 0.001);
        EXPECT_NEAR(Card(0)->Element<Image>("charge_progress")->Fill(), c.all, 0.001);
    }
}

TEST_F(SpecialDungeonViewTest, AGradeIsChosenWhereThereAreSeveral) {
    OpenSpecial();
    TellTimes({{Gloomdeep, 0, 3600, 0, {}}, {DuskCourt, 0, 3600, 0, {}}});
    ASSERT_THAT(Grades(), SizeIs(3));
    EXPECT_TRUE(IsUsable("enter_button1"));
    // The third grade can be looked at, price included, even though the hero may not enter it.
    Touch(*Grades()[2], "grade_button");
    EXPECT_EQ(TextIn(Window(), "currency_text1"), "2,000");
    // It asks for level 8.
    EXPECT_FALSE(IsUsable("enter_button1"));

    // This group has a single dungeon, so neither a list of grades nor a grade's name appears, and
    // the entry goes straight to dungeon 4 once it is confirmed.
    Touch(*Card(1), "group_button");
    EXPECT_THAT(Grades(), IsEmpty());
    EXPECT_EQ(TextIn(Window(), "grade_text1"), "");
    EXPECT_EQ(TextIn(Window(), "currency_text1"), "20");
    Touch(Window(), "enter_button1");
    Me().Push("btn_yes");
    std::vector<CS_DungeonTimeLimitEnter> entered = TakeSent<CS_DungeonTimeLimitEnter>();
    ASSERT_THAT(entered, SizeIs(1));
    EXPECT_EQ(entered[0].dungeonId, 4);

    // With two of three hidden there is no choice, but still a grade; with all hidden nothing to enter.
    tables.Set(Row(1).ViewCondition, false);
    tables.Set(Row(3).ViewCondition, false);
    // The conditions have changed behind the window's back; touching the card makes it work out
    // the group's dungeons again.
    Touch(*Card(0), "group_button");
    EXPECT_THAT(Grades(), IsEmpty());
    EXPECT_EQ(TextIn(Window(), "grade_text1"), Localization::Get(Row(2).DungeonKindName));
    tables.Set(Row(2).ViewCondition, false);
    // The first card is still the chosen one, so the choice goes to the other card and back to be
    // made anew.
    Touch(*Card(1), "group_button");
    Touch(*Card(0), "group_button");
    EXPECT_FALSE(IsUsable("enter_button1"));
    EXPECT_EQ(TextIn(Window(), "name_text1"), "");
}

TEST_F(SpecialDungeonViewTest, RefusesWhoeverHasNoTimeOrTooLowALevel) {
    OpenSpecial();
    // All 3600 basic seconds are used and none are charged, so nothing is left.
    TellTimes({{Gloomdeep, 3600, 3600, 0, {}}});
    Touch(Window(), "enter_button1");
    AwaitText("SystemMessage_Dungeon_TimeOut");
    // The time is still used up, yet now the level is what the player hears about: it is tested
    // before the time.
    tables.Set(DataManager::Get<LoaderZoneSettingData>().GetZoneData(Row(1).ZoneSettingDataId)->EntryLevel, 90);
    Touch(Window(), "enter_button1");
    AwaitText("UIPK_NotEnoughZoneEnterLevel");
    // Neither refusal may get as far as the question whether to enter.
    EXPECT_FALSE(Newcomer::Sees("btn_yes"));
}

TEST_F(SpecialDungeonViewTest, ChargesWithWhatCannotBeTradedFirst) {
    // Empties the bag of both items first, so that the steps below decide alone what there is to
    // charge with.
    for (int32_t id : {GloomSand, GloomHourglass}) {
        demo::Goods(ServerPlayer()).TakeAny(id, InventoryManager::Instance().GetItemStackCount(id));
    }
    OpenSpecial();
    Touch(*Card(0), "charge_button");
    AwaitText(Localization::Format("SystemMessage_TimeDungeon_NotItem", Localization::Get("Zone_Gloomdeep")));
    Me().Push("btn_yes");
    // The hourglass comes first and is still passed over once there is sand, so the order of
    // arrival does not matter. A locked sand does not count, and the hourglass takes its place.
    Give(GloomHourglass);
    EXPECT_EQ(ItemToCharge(), GloomHourglass);
    Give(GloomSand);
    EXPECT_EQ(ItemToCharge(), GloomSand);
    InventoryManager::ItemPtr sand = InventoryManager::Instance().GetItemsByItemID(GloomSand).front();
    sand->isLocked = true;
    EXPECT_EQ(ItemToCharge(), GloomHourglass);
    sand->isLocked = false;
    // The server leaves the request unanswered, which keeps the client waiting through the second
    // touch below.
    Conditions().ignored.insert(ePacketId::CS_UseItem);
    Touch(*Card(0), "charge_button");
    Me().Push("btn_yes");
    std::vector<CS_UseItem> used = TakeSent<CS_UseItem>();
    ASSERT_THAT(used, SizeIs(1));
    // The request names the very stack that the card had picked, by its serial.
    EXPECT_EQ(used[0].serial, sand->serial);
    Touch(*Card(0), "charge_button");
    EXPECT_FALSE(Newcomer::Sees("btn_yes")) << "nobody is asked for more before the reply";

    // By the time of the reply the last one has gone.
    Conditions().ignored.erase(ePacketId::CS_UseItem);
    // Ends the wait for the reply that was never sent; until then the card would not ask again.
    GiveUpReplies();
    Touch(*Card(0), "charge_button");
    Me().Push("btn_yes");
    AwaitText("SystemMessage_2063");
}

}
}
