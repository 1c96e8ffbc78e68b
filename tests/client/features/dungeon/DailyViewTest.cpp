// The daily dungeons in their window.

#include <gmock/gmock.h>

#include "client/core/CurrencyHelper.h"
#include "client/core/text/Localization.h"
#include "client/features/dungeon/views/UICardDailyDungeon.h"
#include "demo/server/Goods.h"
#include "tests/client/features/dungeon/DungeonWorld.h"

namespace vanta {
namespace {

using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

// Open of DungeonWorld has to come before Card, which looks for the cards in the active window.
class DailyDungeonViewTest : public DungeonWorld {
protected:
    // The index counts from 0 in the order in which the cards are found, so the card at 2 is
    // BoneHunt, whose id is 3. An index beyond the last card throws.
    static Ref<UICardDailyDungeon> Card(int index) { return Window().Object().FindAll<UICardDailyDungeon>().at(index); }
};

TEST_F(DailyDungeonViewTest, TheButtonEntersOrBuysAnEntry) {
    Open();
    // One state of a dungeon as the server reports it, with the texts and the button it has to
    // lead to.
    struct Case {
        DailyDungeonPacket entries;
        std::string_view title, count, caption, price;
        bool isUsable;
    };
    constexpr std::string_view Daily = "UI_DungeonIn_Count";
    constexpr std::string_view Extra = "UI_DungeonIn_AddCount";
    constexpr std::string_view Enter = "UI_Dungeon_Daily_EnterButton";
    constexpr std::string_view Buy = "UI_Dungeon_Daily_buyButton";
    // There are 2 free entries a day and up to 3 bought ones. With none left the button sells one
    // for 50, until 3 are bought and it is disabled. An entry that is left costs 100 to use, even
    // a bought one, while going back to a dungeon under way costs 0.
    for (const Case& c : {Case{Entries(SlimeFlood, 2), Daily, "> / 2", Enter, "100", true},
                          Case{Entries(SlimeFlood, 0), Extra, "> / 3", Buy, "50", true},
                          Case{Entries(SlimeFlood, 1, 1), Extra, "> / 3", Enter, "100", true},
                          Case{Entries(SlimeFlood, 0, 3), Extra, "> / 3", Buy, "50", false},
                          Case{Entries(SlimeFlood, 0, 0, true), Daily, "> / 2", Enter, "0", true}}) {
        SCOPED_TRACE(Format("{0} left, {1} bought", c.entries.enterableCount, c.entries.buyCount));
        // The window stays open through all the cases, so each new list has to change what it
        // already shows.
        TellDailies({c.entries});
        EXPECT_EQ(TextIn(Window(), "ticket_title_text2"), Localization::Get(c.title));
        // The text is compared from the sign before the slash on, so this checks the total but not
        // the number of entries left.
        EXPECT_THAT(TextIn(Window(), "ticket_text2"), HasSubstr(std::string(c.count)));
        EXPECT_EQ(TextIn(Window(), "enter_button_text2"), Localization::Get(c.caption));
        EXPECT_EQ(TextIn(Window(), "currency_text2"), c.price);
        EXPECT_EQ(IsUsable("enter_button2"), c.isUsable);
        EXPECT_EQ(Window().Element("playing_object2")->IsActive(), c.entries.isExistProceed);
    }
}

TEST_F(DailyDungeonViewTest, EntersAndBuysAfterAQuestion) {
    Open();
    Touch(*Card(2), "daily_button");
    Touch(Window(), "enter_button2");
    // Nothing may be sent before the question is answered with yes.
    EXPECT_THAT(TakeSent<CS_EnterDailyDungeon>(), IsEmpty());
    Me().Push("btn_yes");
    std::vector<CS_EnterDailyDungeon> entered = TakeSent<CS_EnterDailyDungeon>();
    ASSERT_THAT(entered, SizeIs(1));
    EXPECT_EQ(entered[0].dungeonId, BoneHunt);
    // A refusal leaves all as it is.
    Tell(SC_EnterDailyDungeon{Result::InventoryFull, BoneHunt});
    AwaitText("SystemMessage_Inventory_Slot_NotIn");
    EXPECT_TRUE(FindWindow());

    // With no entry left, the same button now buys. The purchase must not enter the dungeon as
    // well, hence the second check below.
    TellDailies({Entries(BoneHunt, 0)});
    Touch(Window(), "enter_button2");
    Me().Push("btn_yes");
    EXPECT_THAT(TakeSent<CS_DailyDungeonBuyTicket>(), SizeIs(1));
    EXPECT_THAT(TakeSent<CS_EnterDailyDungeon>(), IsEmpty());
}

// The question was asked about a free way back. If that way closes before the answer, yes would
// spend the one entry left, which the player has not agreed to, so nothing may be sent.
TEST_F(DailyDungeonViewTest, AWayBackThatIsOverTakesNoOtherEntryUnasked) {
    Open();
    TellDailies({Entries(SlimeFlood, 1, 0, true)});
    Touch(Window(), "enter_button2");
    TellDailies({Entries(SlimeFlood, 1)});
    Me().Push("btn_yes");
    EXPECT_THAT(TakeSent<CS_EnterDailyDungeon>(), IsEmpty());
}

TEST_F(DailyDungeonViewTest, ANewDayBringsItsFreeEntriesWhileTheWindowIsOpen) {
    Open();
    TellDailies({Entries(SlimeFlood, 0)});
    Me().Wait(2);
    // The requests sent so far are taken out, so the next count holds just those that the new day
    // causes.
    TakeSent<CS_DailyDungeonList>();
    TroskUtil::SetServerTime(TroskUtil::ServerTime() + TimeSpan::FromDays(1));
    Me().Wait(2);
    // One request has to go out within the two seconds, not one for every moment that the old list
    // is out of date.
    EXPECT_THAT(TakeSent<CS_DailyDungeonList>(), SizeIs(1));
    TellTimes();
    TellDailies({Entries(SlimeFlood, 2)});
    EXPECT_EQ(TextIn(Window(), "enter_button_text2"), Localization::Get("UI_Dungeon_Daily_EnterButton"));
    // The answer carries the new date, so the window has no reason to ask again.
    Me().Wait(2);
    EXPECT_THAT(TakeSent<CS_DailyDungeonList>(), IsEmpty());
}

// Both dungeons need a purchase, but while the first one is unanswered the button stays disabled,
// whichever card is selected. A refusal is an answer too and enables it again.
TEST_F(DailyDungeonViewTest, BuysOneEntryAtATime) {
    Open();
    TellDailies({Entries(SlimeFlood, 0), Entries(BoneHunt, 0)});
    for (int card : {0, 2, 0}) {
        Touch(*Card(card), "daily_button");
        Touch(Window(), "enter_button2");
        // The question comes up for the first card only, so pushing yes depends on whether it is
        // there.
        if (Newcomer::Sees("btn_yes")) Me().Push("btn_yes");
    }
    EXPECT_THAT(TakeSent<CS_DailyDungeonBuyTicket>(), SizeIs(1));
    EXPECT_FALSE(IsUsable("enter_button2"));
    Tell(SC_DailyDungeBuyTicket{Result::InventoryFull});
    EXPECT_TRUE(IsUsable("enter_button2"));
}

TEST_F(DailyDungeonViewTest, CannotBeEnteredFromTheWildsNorWithoutGold) {
    // One less than the 100 that an entry costs.
    CurrencyHelper::SetGold(99, eItemFromType::None);
    Open();
    Touch(Window(), "enter_button2");
    EXPECT_FALSE(Newcomer::Sees("btn_yes"));
    auto price = Window().Element<Label>("currency_text2");
    EXPECT_EQ(price->GetColor(), UIWindowDungeon::ImpossibleColor());
    // The colour of the price has to follow the gold while the window is open.
    CurrencyHelper::SetGold(1000, eItemFromType::None);
    EXPECT_NE(price->GetColor(), UIWindowDungeon::ImpossibleColor());
    Me().Hit(Key::Escape);

    // There is gold enough by now, so the place alone can be the reason for the refusal. The
    // assertion below makes sure that it is not a town.
    demo::Transport(ServerPlayer(), {1, {0, 60}});
    Me().Wait(3);
    ASSERT_NE(Controller().PCAreaType(), eAreaType::Town);
    Open();
    Touch(Window(), "enter_button2");
    AwaitText("SystemMessage_NoSafety");
    EXPECT_FALSE(Newcomer::Sees("btn_yes"));
}

TEST_F(DailyDungeonViewTest, ALockedDungeonCanOnlyBeLookedAt) {
    Open();
    // The rest would prove nothing if this dungeon were open to a new character.
    ASSERT_TRUE(Card(4)->IsLocked());
    Touch(*Card(4), "daily_button");
    EXPECT_TRUE(Card(4)->Element("lock_selected_object")->IsActive());
    EXPECT_FALSE(IsUsable("enter_button2"));
    Touch(*Card(0), "daily_button");
    EXPECT_EQ(Card(0)->GetCurrentState(), UICardDailyDungeon::eState::Selected);
    EXPECT_FALSE(Card(4)->Element("lock_selected_object")->IsActive());
    EXPECT_TRUE(IsUsable("enter_button2"));

    // So much experience raises the level far enough to unlock the dungeon, and the card in the
    // open window has to show it without being opened anew.
    demo::Goods(ServerPlayer()).Give(demo::ExperienceItem, 3'000'000);
    Me().Wait(0.3);
    EXPECT_FALSE(Card(4)->Element("state_object3")->IsActive()) << "the character has grown meanwhile";
}

}
}
