// The tabs with the guild's skills and its hall.

#include <gmock/gmock.h>

#include "client/data/DataManager.h"
#include "client/data/GuildParams.h"
#include "client/data/loaders/guild/LoaderGuildPlace.h"
#include "client/features/guild/UIGuildWindow.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "demo/server/Goods.h"
#include "demo/server/GuildSkills.h"
#include "demo/server/Guilds.h"
#include "demo/server/World.h"
#include "engine/ui/Button.h"
#include "tests/client/TextIn.h"
#include "tests/client/features/guild/GuildWindowWorld.h"

namespace vanta {
namespace {

// Tests the guild window's tabs for the hall and the skills, and at the end what the skills do for
// a member's health. The tests open a tab, tell the client what the server would say, and check
// buttons, texts and requests. Several packets arrive while a popup or a result is still open,
// because the window must then neither pay for something else nor lose track of the level.
class GuildAssetsTest : public GuildWindowWorld {
protected:
    static bool CanPush(std::string_view button) {
        Ref<SceneObject> found = SceneObject::FindActive(button);
        return found && found->Get<Button>()->IsInteractable();
    }
};

// Adds a short way to describe the state of the hall and one to read its three buttons as a single
// text.
class GuildHallTest : public GuildAssetsTest {
protected:
    // In seconds, the unit in which the packets give the time left.
    static constexpr int Day = 86'400;

    using GuildWindowWorld::Tell;
    // Sends the whole state at once: the player's grade, the guild's level, the hall and the
    // seconds left. A placeId of 0 means that the info names no hall. The base class's Tell would
    // be hidden by this one without the using above, and the last line needs it.
    void Tell(Grade own, int level, int placeId, int secondsLeft) {
        GuildPacket guild = GuildOf(OwnGuild, "Evenfall");
        guild.level = level;
        Tell(SC_GuildInfo{Result::Success, Member("me", own), guild, {placeId, secondsLeft}});
    }
    // The buttons that are there, in brackets if they are of no use.
    static std::string Offers() {
        std::string offers;
        for (std::string name : {"rent", "extend", "enter"}) {
            std::string button = "btn_place_" + name;
            // A hidden button adds nothing, and each visible one ends with a blank. For example,
            // "extend (enter) " means that there is no rent button and that enter is disabled.
            if (Newcomer::Sees(button)) offers += CanPush(button) ? name + " " : "(" + name + ") ";
        }
        return offers;
    }
    static const GuildPlace& Hall() { return *DataManager::Get<LoaderGuildPlace>().GetFirstGuildPlace(); }
};

TEST_F(GuildHallTest, OffersWhatTheGuildAndThePlayerCanDo) {
    struct {
        Grade own;
        int level;
        int placeId;
        int secondsLeft;
        std::string_view offers;
    } cases[] = {
        {Grade::Master, 3, 0, 0, "rent "},
        {Grade::Master, 1, 0, 0, "(rent) "},
        {Grade::ViceMaster, 3, 0, 0, ""},
        {Grade::Master, 3, 1, Day, "extend enter "},
        {Grade::Member, 3, 1, Day, "enter "},
        // Right after the first rent, before the guild's info names the hall.
        {Grade::Master, 3, 0, Day, "extend (enter) "},
    };
    Join(Grade::Master);
    OpenTab("tgl_topbar_place");
    // All cases run in the same open window, so each also checks that the buttons of the one
    // before are taken back.
    for (const auto& [own, level, placeId, secondsLeft, offers] : cases) {
        Tell(own, level, placeId, secondsLeft);
        EXPECT_EQ(Offers(), offers) << level << " " << placeId << " " << secondsLeft;
    }
}

TEST_F(GuildHallTest, IsGoneWhenTheRentRunsOut) {
    Join(Grade::Master);
    OpenTab("tgl_topbar_place");
    Tell(Grade::Master, 3, 1, 3);
    EXPECT_EQ(Offers(), "extend enter ");
    EXPECT_THAT(TextIn(*Window(), "txt_place_rent_remainingtime"), testing::StartsWith("00:0"));
    // One second more than the rent has left. The test tells nothing in between, so the tab has to
    // notice the end by itself.
    Me().Wait(4);
    EXPECT_EQ(Offers(), "rent ");
}

TEST_F(GuildHallTest, TheRentRunsOnlySoFarAhead) {
    Join(Grade::Master);
    OpenTab("tgl_topbar_place");
    // The most days that may be left for another rent to fit. With a maximum of 30 days and rents
    // of 7 it would be 23: at 24 and a half days left, 24 count and the extension is refused,
    // while at 23 and a half it is 23 plus 7 and just fits.
    int most = (Hall().MaxRentDay - Hall().RentDay) * Day;
    Tell(Grade::Master, 3, 1, most + Day + Day / 2);
    Me().Push("btn_place_extend");
    AwaitText(Localization::Format("UIPK_GuildPlaceRentMax", Hall().MaxRentDay));
    EXPECT_FALSE(Newcomer::Sees("btn_yes"));

    // Only whole days count.
    Tell(Grade::Master, 3, 1, most + Day / 2);
    Me().Push("btn_place_extend");
    Me().Push("btn_yes");
    EXPECT_THAT(TakeSent<CS_GuildPlaceRent>(),
                testing::ElementsAre(testing::Field(&CS_GuildPlaceRent::type, eGuildPlaceActionType::Extension)));
    // The refusal is shown, and it also ends the waiting, so the button can be pushed again below.
    Tell(SC_GuildPlaceRent{Result::Place_NotEnoughCost});
    AwaitText("UIPK_Place_NotEnoughCost");

    // Leaves the player one gold short of the rent.
    demo::Goods(ServerPlayer()).Pay(eItemType::Gold, UIUtil::GetBalance(ePriceType::Gold) - Hall().RentGold + 1);
    Me().Push("btn_place_extend");
    // The question still appears, with the price in the colour for what cannot be paid, but
    // confirming it sends nothing.
    EXPECT_EQ(Window()->Element<Label>("txt_place_extend_cost")->GetColor(), UIUtil::GetImpossibleColor());
    Me().Push("btn_yes");
    EXPECT_THAT(TakeSent<CS_GuildPlaceRent>(), testing::IsEmpty());
}

TEST_F(GuildHallTest, IsPaidForOnceWhileTheReplyIsOnItsWay) {
    Join(Grade::Master);
    OpenTab("tgl_topbar_place");
    Tell(Grade::Master, 3, 1, Day);
    Me().Push("btn_place_extend");
    Me().Push("btn_yes");
    // The first request has no reply yet, so a second push must not even ask.
    Me().Push("btn_place_extend");
    EXPECT_FALSE(Newcomer::Sees("btn_yes"));
    Tell(SC_GuildPlaceRent{Result::Success, eGuildPlaceActionType::Extension, 8 * Day});
    Me().Push("btn_place_extend");
    EXPECT_TRUE(Newcomer::Sees("btn_yes"));
}

// Prepares a member with seals to pay with and a set of learned skills, and plays the server's
// reports of attempts, be they the player's own or another member's.
class GuildSkillTabTest : public GuildAssetsTest {
protected:
    using Param = eGuildParamType;
    using enum eGuildActionType;

    // The item that an attempt on a skill costs.
    static constexpr int32_t Seal = 525;
    // Rows of GuildSkill, whose cards are numbered from 0. The first one has ten levels, and the second one five.
    static constexpr int Blades = 1;
    static constexpr int Spears = 2;

    // The last number of each learned skill is its level, so {Blades, 0, 3} stands for level 3.
    // The seals are given before the tab opens, so that a lack of them does not disable the
    // button.
    void Begin(std::vector<GuildSkillPacket> learned) {
        demo::Goods(ServerPlayer()).Give(Seal, 500);
        Join(Grade::Member);
        Tell(SC_GuildSkillInfo{Result::Success, std::move(learned)});
        OpenTab("tgl_topbar_skill");
    }
    // Selects the card, whose number is one less than the skill's, and opens the question. The
    // test confirms it by itself, so that something can happen in between.
    void AskFor(int skill) {
        Me().Push(Format("obj_guildskill{0}", skill - 1));
        Me().Push("btn_passiveskilladdorenchant");
    }
    // The level is the one that was tried for, not the one held: a failed 5 leaves the skill at 4.
    // Success travels as a text in the parameter's third field.
    void TellAttempt(std::string_view who, int skill, int level, bool hasSucceeded) {
        Tell(EnchantGuildSkill, {{Param::RequestInfo, IdOf(who)},
                                 {Param::GuildSkillId, skill},
                                 {Param::GuildSkillEnchantLevel, level},
                                 {Param::GuildSkillSuccess, 0, hasSucceeded ? "True" : "False"}});
    }
    static std::string Selected() { return TextIn(*Window(), "txt_selectedpassiveskillname"); }
};

TEST_F(GuildSkillTabTest, APlayerPaysForWhatItHasConfirmed) {
    Begin({{Blades, 0, 3}});
    AskFor(Spears);
    // Noted before the report comes in, to prove that the selection really moves to the other
    // skill.
    std::string spears = Selected();
    // That skill is selected now, behind the popup.
    TellAttempt("Ada", Blades, 4, true);
    EXPECT_NE(Selected(), spears);
    Me().Push("btn_yes");
    std::vector<CS_GuildAction> sent = TakeSent<CS_GuildAction>();
    ASSERT_EQ(sent.size(), 1u);
    // Spears has not been learned yet, so the request is to add it. It must name the skill from
    // the question and not the one selected since.
    EXPECT_EQ(sent[0].type, AddGuildSkill);
    EXPECT_EQ(GuildParams::ValueOf(sent[0].paramList, Param::GuildSkillId), Spears);
}

TEST_F(GuildSkillTabTest, AStepThatAnotherHasTakenIsNotPaidForAtTheNextPrice) {
    Begin({{Blades, 0, 3}});
    AskFor(Blades);
    // The question was about the step from 3 to 4, which Ada has now taken. Confirming it must not
    // buy the step to 5 unasked.
    TellAttempt("Ada", Blades, 4, true);
    Me().Push("btn_yes");
    EXPECT_TRUE(TakeSent<CS_GuildAction>().empty());
    // The player is asked anew.
    Me().Push("btn_yes");
    std::vector<CS_GuildAction> sent = TakeSent<CS_GuildAction>();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(GuildParams::ValueOf(sent[0].paramList, Param::GuildSkillEnchantLevel), 5);
}

TEST_F(GuildSkillTabTest, OnlyOwnAttemptsShowTheirResult) {
    Begin({{Blades, 0, 3}});
    // Another member's success raises the level to 4 but opens no result.
    TellAttempt("Ada", Blades, 4, true);
    EXPECT_FALSE(Newcomer::Sees("obj_passiveskill_enchantresult"));
    TellAttempt("me", Blades, 5, false);
    EXPECT_TRUE(Newcomer::Sees("obj_passiveskill_enchantfailed"));
    EXPECT_EQ(Guild().Skills().LevelOf(Blades), 4);
    Me().Push("btn_passiveskill_enchantfailedclose");
    TellAttempt("me", Blades, 5, true);
    EXPECT_TRUE(Newcomer::Sees("obj_passiveskill_enchantsuccess"));
    EXPECT_FALSE(Newcomer::Sees("obj_passiveskill_enchantfailed") || Newcomer::Sees("canvasGroup"));
    EXPECT_EQ(Guild().Skills().LevelOf(Blades), 5);
    Me().Push("btn_passiveskill_enchantresultclose");
    EXPECT_TRUE(Newcomer::Sees("canvasGroup")) << "the top bar is back";
    // Opens a result once more, this time for the back key, which must close the result and leave
    // the window.
    TellAttempt("me", Blades, 6, true);
    Me().Hit(Key::Escape);
    Me().Wait(0.3);
    EXPECT_FALSE(Newcomer::Sees("obj_passiveskill_enchantresult"));
    EXPECT_TRUE(Window()) << "the back key closes one after the other";
}

TEST_F(GuildSkillTabTest, OwnSuccessIsToldOnceWithTheWindowOpen) {
    Begin({{Blades, 0, 3}});
    TellAttempt("me", Blades, 4, true);
    // The same success arrives a second time in another packet. The window has shown it already,
    // so no toast may follow, whereas Ada's gets one.
    Tell(SC_EnchantGuildSkill{Blades, 4, IdOf("me")});
    EXPECT_FALSE(Newcomer::Sees("txt_toast1"));
    Tell(SC_EnchantGuildSkill{Blades, 4, IdOf("Ada")});
    EXPECT_TRUE(Newcomer::Sees("txt_toast1"));
}

TEST_F(GuildSkillTabTest, OwnFailureIsToldUnlessTheWindowShowsIt) {
    Begin({{Blades, 0, 3}});
    std::string failure = Localization::Format("System_GuildSkill_EnchantFail", Selected());
    auto isTold = [&] {
        Me().Wait(0.5);
        // Compares the text too, since a toast about something else may be showing.
        return Newcomer::Sees("txt_toast1") && TextOf("txt_toast1") == failure;
    };
    TellAttempt("me", Blades, 4, false);
    EXPECT_FALSE(isTold());
    Me().Push("btn_passiveskill_enchantfailedclose");
    EXPECT_FALSE(isTold()) << "the player has seen it";
    UIManager::Instance().CloseUI<UIGuildWindow>();
    // Neither another's failure nor the player's own success may bring the message of failure.
    TellAttempt("Ada", Blades, 4, false);
    TellAttempt("me", Blades, 4, true);
    EXPECT_FALSE(isTold());
    TellAttempt("me", Blades, 5, false);
    EXPECT_TRUE(isTold());
}

TEST_F(GuildSkillTabTest, ThePriceIsGoneWhenTheResultCloses) {
    Begin({{Blades, 0, 3}});
    TellAttempt("me", Blades, 4, false);
    // Leaves a single seal while the result covers the price, so the tab has to count again when
    // the result closes.
    demo::Goods(ServerPlayer()).TakeAny(Seal, InventoryManager::Instance().GetItemStackCount(Seal) - 1);
    Me().Push("btn_passiveskill_enchantfailedclose");
    EXPECT_THAT(TextIn(*Window(), "txt_passiveskillmaterialcount"), testing::StartsWith("1/"));
    EXPECT_FALSE(CanPush("btn_passiveskilladdorenchant"));
}

TEST_F(GuildSkillTabTest, NothingFollowsTheHighestLevel) {
    // Spears has five levels, so one step is left.
    Begin({{Spears, 0, 4}});
    AskFor(Spears);
    Me().Push("btn_yes");
    EXPECT_FALSE(CanPush("btn_passiveskilladdorenchant")) << "one request at a time";
    // The reply ends the waiting, but at level 5 the button stays disabled.
    TellAttempt("me", Spears, 5, true);
    Me().Wait(2);
    EXPECT_FALSE(CanPush("btn_passiveskilladdorenchant"));
    EXPECT_EQ(TextIn(*Window(), "txt_passiveskilladdorenchant"), Localization::Get("UI_GuildInfo_LevelMax"));
}

TEST_F(PlayWorld, TheSkillsOfTheGuildStrengthenItsMembers) {
    constexpr int32_t Hearts = 8;
    const demo::Actor& body = ServerPlayer().Body();
    const CharacterStatus& status = Hero().CharacterStatus;
    int32_t before = 0;
    // The skill is learned, raised and lost again, and the greatest health has to change each
    // time.
    for (int32_t level : {1, 4, 0}) {
        // Written straight into the server's world, without a request; the wait below gives the
        // change time to reach the client.
        auto& skills = ServerPlayer().world.guilds.Of(ServerPlayer().Hero())->skills;
        skills.clear();
        if (level > 0) skills = {demo::GuildSkillAt(Hearts, level)};
        Me().Wait(0.3);
        // Compares with the value of the round before and stores the new one in the same step.
        EXPECT_NE(std::exchange(before, body.maxHP), body.maxHP);
        // The client's figures have to follow the server's, the current health as well as the
        // greatest.
        EXPECT_EQ(status.MaxHP(), body.maxHP);
        EXPECT_EQ(status.HP(), body.HP);
    }
}

}
}
