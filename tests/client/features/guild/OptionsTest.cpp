// The settings of a guild.

#include <string>

#include <gmock/gmock.h>

#include "client/features/guild/popups/UIGuildOptionsPopup.h"
#include "client/features/guild/popups/UIGuildPositionInfoPopup.h"
#include "engine/ui/Button.h"
#include "tests/client/TextIn.h"
#include "tests/client/features/guild/GuildWindowWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using enum eGuildJoinType;

// Every test opens the popup through Open, works it by touch as a player would, and compares what
// the server is sent as one text per request. Popup() is looked up anew on each call, so a closed
// popup reads as null and the same helper also checks that it has gone.
class OptionsTest : public GuildWindowWorld {
protected:
    // The guild is told before the popup is shown, so the popup starts from this way of joining
    // and this introduction. Two members are the default because a guild with one can be
    // dissolved.
    void Open(eGuildJoinType type, int32_t members = 2) {
        GuildPacket guild = GuildOf(OwnGuild, "Evenfall");
        guild.memberCount = members;
        guild.joinType = static_cast<uint8_t>(type);
        guild.introduce = "We are many";
        TellGuild(Grade::Master, guild);
        UIManager::Instance().ShowUI<UIGuildOptionsPopup>();
        Me().Wait(0.3);
    }
    static Ref<UIGuildOptionsPopup> Popup() { return UIManager::Instance().GetActiveUI<UIGuildOptionsPopup>(); }
    static bool CanApply() { return Popup()->Element<Button>("OptionApplyBut")->IsInteractable(); }
    // Joins the names of all toggles that are on, so a single name also proves that the other
    // three are off. Two at once would read "AutoJoinDisable".
    static std::string Chosen() {
        std::string chosen;
        for (const char* type : {"AutoJoin", "NeedAccept", "Password", "Disable"}) {
            if (Popup()->Element<Toggle>(type)->IsOn()) chosen += type;
        }
        return chosen;
    }
    // Touching the toggle brings up the number pad, and each character becomes a button: '7' - '0'
    // gives btn_num7. Only digits may be passed. Whether the choice holds is up to the popup,
    // which refuses "999".
    void ChoosePassword(std::string_view digits) {
        Touch(*Popup(), "Password");
        for (char digit : digits) Me().Push(Format("btn_num{0}", digit - '0'));
        Me().Push("btn_ok");
    }
    // Actions hands over what was sent since it was last read, so a test can apply several times
    // and see one request each time.
    std::vector<std::string> Apply() {
        Touch(*Popup(), "OptionApplyBut");
        return Actions();
    }
    void Write(std::string_view button, std::string text) {
        Touch(*Popup(), button);
        Answer(std::move(text));
    }
};

TEST_F(OptionsTest, APasswordIsOnlySentWhenItIsNew) {
    // The guild already joins by password, so the toggle is on without any digits having been
    // typed. A change of the introduction alone must then send neither JoinType nor Password.
    Open(Password);
    EXPECT_EQ(Chosen(), "Password");
    Write("btn_introduce", "Oak and ash");
    EXPECT_THAT(Apply(), ElementsAre("SettingChange Introduce=Oak and ash"));
    ChoosePassword("1234");
    // New digits count as a change though the way of joining is the same. The introduction goes
    // along again because the server has not yet confirmed it.
    EXPECT_THAT(Apply(), ElementsAre("SettingChange JoinType=3 Password=1234 Introduce=Oak and ash"));
    // The answer names only the introduction, yet nothing may be left to apply, the password
    // included.
    Tell(eGuildActionType::SettingChange, {{.type = eGuildParamType::Introduce, .strValue = "Oak and ash"}});
    EXPECT_FALSE(CanApply());
    // It is not kept for later.
    ChoosePassword("4321");
    Touch(*Popup(), "AutoJoin");
    // The digits 4321 were typed but never applied, and choosing another way drops them.
    EXPECT_THAT(Apply(), ElementsAre("SettingChange JoinType=1"));
}

TEST_F(OptionsTest, WithoutAPasswordTheWayOfJoiningStays) {
    Open(NeedAccept);
    Touch(*Popup(), "Password");
    // Leaving the number pad without a password puts the toggle back to what was chosen before.
    Me().Hit(Key::Escape);
    Me().Wait(0.3);
    EXPECT_EQ(Chosen(), "NeedAccept");
    // Three digits are too few and change nothing, while the four of "1000" further down are
    // taken.
    ChoosePassword("999");
    EXPECT_EQ(Chosen(), "NeedAccept");
    EXPECT_FALSE(CanApply());
    ChoosePassword("1000");
    EXPECT_EQ(Chosen(), "Password");
    EXPECT_TRUE(CanApply());
    // Changes are measured against the guild's saved settings and not by counting touches: back at
    // NeedAccept there is nothing to apply, and the password typed before is forgotten.
    Touch(*Popup(), "Disable");
    Touch(*Popup(), "NeedAccept");
    EXPECT_FALSE(CanApply());
}

TEST_F(OptionsTest, TextsHaveTheirLimits) {
    Open(AutoJoin);
    // A Hangul syllable weighs more than a Latin letter: "숲" passes where "a" fails, and the two
    // syllables of "참나" pass as a title where the three letters of "Oak" do not. "admins" is
    // refused for the word itself, as both shorter and longer introductions are taken.
    struct {
        std::string_view button;
        std::string_view label;
        std::string text;
        bool isTaken;
    } cases[] = {{"btn_introduce", "txt_introduce", "a", false},
                 {"btn_introduce", "txt_introduce", "숲", true},
                 {"btn_introduce", "txt_introduce", "admins", false},
                 {"btn_introduce", "txt_introduce", std::string(32, 'a'), true},
                 {"btn_title_member", "txt_title_member", "Oak", false},
                 {"btn_title_member", "txt_title_member", "    ", false},
                 {"btn_title_member", "txt_title_member", "", false},
                 {"btn_title_member", "txt_title_member", "참", false},
                 {"btn_title_member", "txt_title_member", "참나", true},
                 {"btn_title_member", "txt_title_member", "Acorn", true}};
    for (const auto& [button, label, text, isTaken] : cases) {
        // Read anew for each case, since a text that is taken replaces the one before. "admins"
        // must leave "숲" standing, not the introduction the guild began with.
        std::string before = TextIn(*Popup(), label);
        Write(button, text);
        EXPECT_EQ(TextIn(*Popup(), label), isTaken ? text : before) << text;
    }
    Write("btn_title_master", "Old oak");
    // One request carries the last text taken for each field: the 32 letters have replaced "숲",
    // and "Acorn" has replaced "참나". The way of joining is untouched and so not mentioned.
    EXPECT_THAT(Apply(), ElementsAre(Format("SettingChange Introduce={0} MasterTitle=Old oak MemberTitle=Acorn",
                                            std::string(32, 'a'))));
}

TEST_F(OptionsTest, ChangesAreNotLostByAccident) {
    Open(AutoJoin);
    Touch(*Popup(), "Disable");
    // With a change unsaved, both the close button and Escape ask first, and "no" keeps the popup
    // open.
    Touch(*Popup(), "btn_close");
    Me().Push("btn_no");
    ASSERT_TRUE(Popup());
    Me().Hit(Key::Escape);
    Me().Push("btn_no");
    ASSERT_TRUE(Popup());
    // After reverting there is no difference left, so closing goes through without a question.
    Touch(*Popup(), "OptionRevertBut");
    EXPECT_EQ(Chosen(), "AutoJoin");
    Touch(*Popup(), "btn_close");
    EXPECT_FALSE(Popup());
    Open(AutoJoin);
    Touch(*Popup(), "Disable");
    Touch(*Popup(), "btn_close");
    Me().Push("btn_yes");
    EXPECT_FALSE(Popup());
    // Actions has not been read before in this test, so this covers both rounds: neither reverting
    // nor giving up the changes sends anything.
    EXPECT_THAT(Actions(), IsEmpty());
}

TEST_F(OptionsTest, WhatIsEditedWhileOthersAreSavedStays) {
    Open(AutoJoin);
    Write("btn_introduce", "Oak and ash");
    Touch(*Popup(), "Disable");
    // The result is dropped on purpose. Reading it empties the list, so the last Apply shows the
    // second request alone.
    Apply();
    Write("btn_title_member", "Acorn");
    Touch(*Popup(), "NeedAccept");
    // The answer to the first request arrives after further edits. The introduction has not been
    // touched since it was sent, so the server's wording replaces it, but the newer NeedAccept and
    // the member title must survive and still count as unsaved.
    Tell(eGuildActionType::SettingChange, {{.type = eGuildParamType::JoinType, .value = static_cast<int64_t>(Disable)},
                                           {.type = eGuildParamType::Introduce, .strValue = "Oak, ash"}});
    EXPECT_EQ(TextIn(*Popup(), "txt_introduce"), "Oak, ash") << "as the server has it";
    EXPECT_THAT(Apply(), ElementsAre("SettingChange JoinType=2 MemberTitle=Acorn"));
}

TEST_F(OptionsTest, WhatIsBeingSavedIsNotLostByClosing) {
    Open(AutoJoin);
    Touch(*Popup(), "Disable");
    Apply();
    EXPECT_FALSE(CanApply());
    // Disable is already on its way, so going back to AutoJoin is a change again and has to be
    // sent, although the guild last confirmed AutoJoin.
    Touch(*Popup(), "AutoJoin");
    EXPECT_THAT(Apply(), ElementsAre("SettingChange JoinType=1"));
    // The refusal leaves the guild at AutoJoin, which is also what is chosen, so there is nothing
    // to apply.
    Tell(eGuildActionType::SettingChange, {}, Result::InvalidGuildParam);
    EXPECT_FALSE(CanApply()) << "it is as it was";
    Touch(*Popup(), "Disable");
    Apply();
    // Disable is sent though not yet answered. Only unsent changes call for a question.
    Touch(*Popup(), "btn_close");
    EXPECT_FALSE(Popup()) << "there is nothing to ask";
}

TEST_F(OptionsTest, OnlyTheLastMemberDissolvesAGuild) {
    Open(AutoJoin);
    Touch(*Popup(), "DissolveBut");
    // With two members the touch does not even lead to the question.
    EXPECT_FALSE(Me().Sees("btn_yes"));
    Open(AutoJoin, 1);
    Touch(*Popup(), "DissolveBut");
    Me().Push("btn_yes");
    EXPECT_THAT(Actions(), ElementsAre("Dissolve"));
    EXPECT_FALSE(Popup());
}

TEST_F(OptionsTest, WhoeverHasHandedTheGuildOverLeavesItsSettings) {
    Open(AutoJoin);
    Touch(*Popup(), "Password");
    // The player's grade falls while the number pad lies over the popup, and both must go.
    TellGuild(Grade::Member);
    EXPECT_FALSE(Popup());
    EXPECT_FALSE(Me().Sees("btn_num1")) << "no password is wanted any more";
}

TEST_F(OptionsTest, PermissionsAreShownByGrade) {
    Open(AutoJoin);
    Touch(*Popup(), "MemberTipBut");
    Ref<UIGuildPositionInfoPopup> popup = UIManager::Instance().GetActiveUI<UIGuildPositionInfoPopup>();
    ASSERT_TRUE(popup);
    std::vector<std::string> rows;
    for (const Ref<UICardGuildPositionInfo>& card : popup->Object().FindAll<UICardGuildPositionInfo>()) {
        std::string row;
        for (const char* mark : {"obj_master_yes", "obj_vicemaster_yes", "obj_member_yes"}) {
            // One mark each for master, vice master and member, in that order: "++-" is a right
            // that plain members lack. All nine rows begin with "+", and only one is open to every
            // grade.
            row += card->Element(mark)->IsActive() ? "+" : "-";
        }
        rows.push_back(row);
    }
    EXPECT_THAT(rows, ElementsAre("++-", "++-", "++-", "+--", "+--", "++-", "+--", "+++", "+--"));
}

}
}
