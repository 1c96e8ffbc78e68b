/*
 * Plays the growth of a pet from both ends: a test gives the server a pet and items, touches the
 * pet window as a player would, and then compares the server's record with what the window shows.
 * Open hands over the pet and shows a tab, Push and Confirm act, and ServersPet and ServersStock
 * read the truth behind the labels. Requests have to travel and come back, so waits stand between
 * a touch and its check. Some tests drop, delay or cut the replies to see what the client makes of
 * that.
 */
#include <functional>
#include <string>

#include "client/data/DataManager.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "client/features/pets/popups/UIPopupPetResult.h"
#include "client/ui/cards/UICardSEModule.h"
#include "tests/client/TextIn.h"
#include "tests/client/features/pets/PetWorld.h"

namespace vanta {
namespace {

// What pets eat: 100 and 2500 of experience in one.
constexpr int32_t Berries = 731;
constexpr int32_t Honey = 735;
constexpr int32_t AwakeningStone = 737;
constexpr int32_t SkillScroll = 738;

class PetGrowthTest : public PetWorld {
protected:
    // Empties the bag on the server first and then lets the client ask for it, so that both start
    // from nothing and a test can count on exactly what it gives.
    PetGrowthTest() {
        Record().items.clear();
        InventoryManager::AskInventoryData();
    }

    // The window shows the only pet of its player.
    void Open(const PetPacket& pet, void (UIPetWindow::*showTab)()) {
        Own({pet});
        // A window that is already open is kept and only gets another pet, so a test may hold on
        // to a tab across several calls.
        if (!Window()) OpenWindow();
        ((*Window()).*showTab)();
        Me().Wait(0.5);
    }
    void OpenLevels(const PetPacket& pet) { Open(pet, &UIPetWindow::ShowPetLevelUpTab); }
    void OpenSkills(const PetPacket& pet) { Open(pet, &UIPetWindow::ShowPetSkillTab); }

    // The window must be open and have a card by that key.
    static UIBase& Tab(std::string_view key) { return *Window()->Element<UICard>(key); }
    static std::string Level() { return TextIn(Tab("obj_petlevel"), "lbl_petlevel"); }
    // The values of the stats that it gives, with a star for each that a young one does not give.
    static std::string Strength() {
        std::string lines;
        for (const Ref<UICardSEModule>& line :
             Tab("obj_petlevel").Element("levelStatGroup")->FindAll<UICardSEModule>()) {
            // This color marks a value that a young pet lacks; the star carries the mark over into
            // plain text, as in "+4%*, ".
            bool isNew = line->Element<Label>("lbl_name")->GetColor() == *Color::Parse("#F0C566");
            lines += TextIn(*line, "lbl_value") + (isNew ? "*, " : ", ");
        }
        return lines;
    }
    static bool CanPush(UIBase& tab, std::string_view button) { return tab.Element<Button>(button)->IsInteractable(); }
    // Taps the place of the button whether or not it can be used, so a test can also touch one
    // that has to do nothing. CanPush asks for the state instead.
    void Push(UIBase& tab, std::string_view button) { Me().Tap(*tab.Element<Rectangle>(button)); }
    void Confirm() {
        Me().Push("btn_yes");
        Me().Wait(0.5);
    }
    const PetPacket& ServersPet(int32_t petId) { return *Record().pets.owned.Find(petId); }
    // Adds up the whole bag, since an item may lie there in several stacks; 0 if there is none.
    int64_t ServersStock(int32_t itemId) {
        int64_t count = 0;
        for (const ItemPacket& item : Record().items) count += item.itemId == itemId ? item.count : 0;
        return count;
    }
};

TEST_F(PetGrowthTest, AFoodButtonGivesOneAndAnotherEachSecondThatItIsHeld) {
    Give(Berries, 10);
    OpenLevels({.petId = FrostWolf, .level = 1});
    UIBase& berries = Tab("obj_levelupmaterial0");
    Push(berries, "btn_itemlevelupmaterial");
    Me().Wait(0.5);
    EXPECT_EQ(ServersPet(FrostWolf).exp, 100);
    // Each full second of the 3.2 brings one more. With the first tap that makes four berries: 4 *
    // 100 = 400 of experience, and 10 - 4 = 6 left.
    Me().Hold(*berries.Element<Rectangle>("btn_itemlevelupmaterial"), 3.2);
    // Leaves the bar time to catch up with the server before the level is read.
    Me().Wait(2);
    EXPECT_EQ(ServersPet(FrostWolf).exp, 400);
    EXPECT_EQ(Level(), "Lv.2/15") << "the bar has followed";
    EXPECT_EQ(TextIn(berries, "lbl_itemlevelupmaterialcount"), "6");
}

TEST_F(PetGrowthTest, AMealThatFailsCanBeTriedAgain) {
    Give(Berries, 10);
    OpenLevels({.petId = FrostWolf, .level = 1});
    auto feed = [this] {
        Push(Tab("obj_levelupmaterial0"), "btn_itemlevelupmaterial");
        Me().Wait(0.5);
        return ServersPet(FrostWolf).exp;
    };
    // Only the server's bag is emptied. The client still believes in its ten berries, so the
    // button sends a request, which the server refuses.
    std::vector<ItemPacket> bag = std::exchange(Record().items, {});
    EXPECT_EQ(feed(), 0) << "refused";
    Record().items = std::move(bag);
    Conditions().ignored = {ePacketId::CS_PetItemAction};
    EXPECT_EQ(feed(), 0) << "without a reply";
    // The server would answer again, but the client still waits for the lost reply and holds back
    // another meal. Once GiveUpReplies has ended that wait, one touch brings exactly 100, so none
    // of the earlier ones was paid for later.
    Conditions().ignored.clear();
    EXPECT_EQ(feed(), 0) << "it may still come";
    GiveUpReplies();
    EXPECT_EQ(feed(), 100);
}

TEST_F(PetGrowthTest, AWindowThatIsOpenedAgainKnowsWhatIsUnderWay) {
    Give(Berries, 100);
    Give(SkillScroll, 5);
    Conditions().ignored = {ePacketId::CS_PetItemAction};
    const PetPacket wolf{.petId = FrostWolf, .level = 10, .exp = 13'500};
    OpenLevels(wolf);
    Push(Tab("obj_petlevel"), "btn_autolevelup");
    // Closing must not make the client forget the request. If it did, the new window would offer
    // the button again and a second request would go out for the same food.
    Window()->Close();
    Me().Wait(0.2);
    OpenLevels(wolf);
    EXPECT_FALSE(CanPush(Tab("obj_petlevel"), "btn_autolevelup"));
    Push(Tab("obj_levelupmaterial0"), "btn_itemlevelupmaterial");
    // That is the request of the level button; the tap on the berries was held back.
    EXPECT_EQ(TakeSent<CS_PetItemAction>().size(), 1);
    // Five scrolls and level 10 would allow a skill, so only the pending meal blocks this button.
    // It is free as soon as the reply is given up.
    OpenSkills(wolf);
    EXPECT_FALSE(CanPush(Tab("obj_petskill"), "btn_skillup"));
    GiveUpReplies();
    EXPECT_TRUE(CanPush(Tab("obj_petskill"), "btn_skillup"));
}

TEST_F(PetGrowthTest, ALevelIsCompletedByTheBestFoodAndNoMoreThanItTakes) {
    Give(Berries, 100);
    Give(Honey, 1);
    // It needs 3000 more.
    OpenLevels({.petId = FrostWolf, .level = 10, .exp = 13'500});
    // A second touch before the reply pays for nothing.
    for (int i = 0; i < 2; ++i) Push(Tab("obj_petlevel"), "btn_autolevelup");
    // 3000 is one honey at 2500 and five berries at 100, so the honey is gone and 100 - 5 = 95
    // berries remain. More would be missing if the second touch had paid as well.
    Me().Wait(3);
    EXPECT_EQ(ServersPet(FrostWolf).level, 11);
    EXPECT_EQ(ServersStock(Honey), 0);
    EXPECT_EQ(ServersStock(Berries), 95);
    EXPECT_EQ(Level(), "Lv.11/15");
}

TEST_F(PetGrowthTest, TheLevelButtonKnowsWhetherTheFoodSuffices) {
    struct Case {
        std::string_view what;
        PetPacket pet;
        int64_t honey;
        std::string_view level;
        std::string_view caption;
        bool canRise;
    };
    // So many that their experience does not fit into 32 bits.
    constexpr int64_t Plenty = 1'717'987;
    // One honey brings 2500 of the 3000 that level 10 lacks. Plenty brings 1,717,987 * 2500 =
    // 4,294,967,500, which is 2^32 + 204: cut to 32 bits it would look like 204, and the button
    // would stay off.
    const Case cases[] = {
        {"too little", {.petId = FrostWolf, .level = 10, .exp = 13'500}, 1, "Lv.10/15", "레벨 올리기", false},
        {"plenty", {.petId = FrostWolf, .level = 10, .exp = 13'500}, Plenty, "Lv.10/15", "레벨 올리기", true},
        {"fully grown",
         {.petId = EmberSlime, .level = 15, .exp = 31'500},
         9,
         "Lv.<color=#FF9F1E>15</color>/15",
         "완료",
         false},
        {"awakened",
         {.petId = StormBat, .level = 15, .exp = 31'500, .isAwakening = true},
         9,
         "Lv.15/20",
         "레벨 올리기",
         true},
        {"without levels", {.petId = 11002, .level = 1}, 9, "Lv.1/1", "완료", false},
        {"beyond the table", {.petId = FrostWolf, .level = 99}, 9, "Lv.?", "완료", false},
    };
    for (const Case& next : cases) {
        SCOPED_TRACE(next.what);
        // Give adds to the bag, so both sides are emptied for each case; otherwise the honey of
        // the case before would count, too.
        Record().items.clear();
        InventoryManager::AskInventoryData();
        Give(Honey, next.honey);
        OpenLevels(next.pet);
        EXPECT_EQ(Level(), next.level);
        UIBase& tab = Tab("obj_petlevel");
        EXPECT_EQ(TextIn(tab, "lbl_levelup"), next.caption);
        EXPECT_EQ(CanPush(tab, "btn_autolevelup"), next.canRise);
    }
}

TEST_F(PetGrowthTest, TheStrengthOfAPetGrowsWithItsLastLevel) {
    constexpr int32_t SnowFox = 12004;
    // In brackets stands what is still to come: "+4% (+4%)" at level 14 becomes "+8%" at 15. The
    // starred stat is missing at 13 and there from 14 on.
    const std::pair<int, std::string_view> cases[] = {
        {13, "+4%, +4, "}, {14, "+4% (+4%), +4 (+4), +4%*, "}, {15, "+8%, +8, +4%*, "}};
    for (auto [level, strength] : cases) {
        OpenLevels({.petId = SnowFox, .level = level});
        EXPECT_EQ(Strength(), strength);
    }
}

TEST_F(PetGrowthTest, AGrownPetCanBeAwakenedAndThenLearnsMore) {
    // A try costs three stones: five leave two, which is too few for another, and the one given
    // later makes three again.
    Give(AwakeningStone, 5);
    OpenLevels({.petId = StormBat, .level = 15, .exp = 31'500});
    UIBase& tab = Tab("obj_petlevel");
    ASSERT_TRUE(tab.Element("obj_petawaken")->IsActive());
    // Set before the touch, because the server rolls when the request arrives. 0.99 fails, and the
    // 0 further down succeeds.
    servers->game.world.dice.Preset({0.99});
    Push(tab, "btn_awaken");
    Confirm();
    EXPECT_FALSE(ServersPet(StormBat).isAwakening);
    EXPECT_FALSE(CanPush(tab, "btn_awaken")) << "two stones are left";

    // The result of the failed try is closed so that the next taps reach the window.
    UIManager::Instance().CloseUI<UIPopupPetResult>();
    Give(AwakeningStone, 1);
    servers->game.world.dice.Preset({0});
    Push(tab, "btn_awaken");
    Confirm();
    // Awakening lifts the limit from 15 to 20 and leaves the level itself as it is; the part of
    // the tab that offered it goes away.
    EXPECT_TRUE(ServersPet(StormBat).isAwakening);
    EXPECT_FALSE(tab.Element("obj_petawaken")->IsActive());
    EXPECT_EQ(Level(), "Lv.15/20");
}

TEST_F(PetGrowthTest, APetLearnsAnotherSkill) {
    Give(SkillScroll, 1);
    OpenSkills({.petId = FrostWolf, .level = 9, .selectedBuffId = 922});
    UIBase& tab = Tab("obj_petskill");
    EXPECT_FALSE(CanPush(tab, "btn_skillup")) << "it is too young";
    // Level 10 is enough where 9 was not. The window has stayed open, so tab still means the same
    // card.
    OpenSkills({.petId = FrostWolf, .level = 10, .selectedBuffId = 922});
    Push(tab, "btn_skillup");
    Confirm();
    EXPECT_EQ(ServersPet(FrostWolf).selectedBuffId, 926);
    // 922 belongs to the first slot and 926 to the second, so the mark has to move along with the
    // server's choice.
    EXPECT_FALSE(Tab("obj_skillslot0").Element("obj_equip")->IsActive());
    EXPECT_TRUE(Tab("obj_skillslot1").Element("obj_equip")->IsActive());
    EXPECT_FALSE(CanPush(tab, "btn_skillup")) << "the scroll is used up";
}

TEST_F(PetGrowthTest, WhatChanceHasBroughtIsToldToWhoHasLeftItsTab) {
    Give(SkillScroll, 5);
    Give(AwakeningStone, 5);
    const PetPacket wolf{.petId = FrostWolf, .level = 10};
    const PetPacket bat{.petId = StormBat, .level = 15, .exp = 31'500};
    // Both expected texts are looked up as the client does it, so the test depends on no language.
    std::string skill = Localization::Get(DataManager::Get<LoaderSkillBuff>().GetSkillBuff(926)->skillBuffName);
    std::string failure = Localization::Get("UI_Beyond _Result_Screen_Title_2");
    struct Case {
        std::string_view what;
        PetPacket pet;
        void (UIPetWindow::*showTab)();
        const char* button;
        std::string text;
        std::function<void()> leave;
    };
    // The reply still arrives, but the window that asked for it is gone.
    auto close = [] { Window()->Close(); };
    // The reply is lost.
    auto cut = [this] {
        // With the reply gone for good, the outcome can only be told from what the client learns
        // once it is connected again.
        servers->network.Cut();
        Reconnect();
    };
    for (const Case& that :
         {Case{"a skill", wolf, &UIPetWindow::ShowPetSkillTab, "btn_skillup", skill, close},
          Case{"a skill, cut", wolf, &UIPetWindow::ShowPetSkillTab, "btn_skillup", skill, cut},
          Case{"awakening, cut", bat, &UIPetWindow::ShowPetLevelUpTab, "btn_awaken", failure, cut}}) {
        SCOPED_TRACE(that.what);
        Open(that.pet, that.showTab);
        // So near to 1 the wolf gets skill 926 and the awakening of the bat fails.
        servers->game.world.dice.Preset({0.9999});
        Me().Push(that.button);
        // The delay begins only now, so that opening the window is not slowed. After 0.6 seconds
        // the request has arrived, but the reply, which takes another 0.5, has not.
        servers->network.delay = 0.5;
        Me().Tap("btn_yes");
        Me().Wait(0.6);
        servers->network.delay = 0;
        that.leave();
        Me().Await("the message", [&] { return TextOf("txt_toast1").ends_with(": " + that.text); }, 10);
        // The first two cases expect the same words, so the old toast has to be gone before the
        // next case looks for its own.
        Me().Wait(5);
    }
}

}
}
