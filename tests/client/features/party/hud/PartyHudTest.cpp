/*
 * Drives the party panel of the HUD by telling the client server packets and reading back what its
 * cards, buttons and gauges show. A test makes up a party with PartyOf, invites or meets players
 * by name, and looks at the cards through helpers that turn the same name into a character id. The
 * first name of a party leads it, so the order of names decides what "me" may do. The server
 * answers no party packet here, so each reply has to be told by the test itself.
 */
#include "client/combat/SkillInfoManager.h"
#include "client/features/hud/map/UIMinimap_V2.h"
#include "client/features/hud/nameplates/UIMarkerBase.h"
#include "client/features/hud/nameplates/UINameplateBase.h"
#include "client/features/party/UIWidgetPartyPopup.h"
#include "client/features/party/hud/UIHUDParty.h"
#include "client/features/party/hud/UIHUDPartyBut.h"
#include "client/ui/UIManager.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollBar.h"
#include "tests/client/features/party/PartyWorld.h"

namespace vanta {
namespace {

class PartyHudTest : public PartyWorld {
protected:
    // Use this rather than Invite where the cards are read next; the wait gives the panel time to
    // show the new one.
    void InviteAndWait(const std::string& name) {
        Invite(name);
        Me().Wait(0.4);
    }

    // The content is looked up afresh on each call, so hold no result across a Tell that may
    // change the cards.
    static std::vector<Ref<UIHUDPartyCard>> Cards() {
        return SceneObject::FindActive("obj_content")->FindAll<UIHUDPartyCard>();
    }
    static std::string Names() {
        std::vector<std::string> names;
        for (const Ref<UIHUDPartyCard>& card : Cards()) names.push_back(card->Element<Label>("txt_name")->Text());
        return Join(names, " ");
    }
    // Cards are matched by id, and IdOf uses only the first letter: "Anna" is 90065, and so would
    // be "Alan". Names in one test therefore need different initials. Use the reference at once,
    // since the Refs from Cards() are gone on return.
    static UIHUDPartyCard& CardOf(std::string_view name) {
        for (const Ref<UIHUDPartyCard>& card : Cards()) {
            if (card->CharacterId() == IdOf(name)) return *card;
        }
        throw std::runtime_error("it has no card");
    }
    static float Fill(std::string_view name, std::string_view gauge) {
        return CardOf(name).Element<Image>(gauge)->Fill();
    }
    static bool CanTouch(std::string_view name) { return CardOf(name).Element<Button>("btn_party")->IsInteractable(); }
    void Touch(std::string_view name, std::string_view button) {
        Me().Tap(*CardOf(name).Element<Rectangle>(button));
        Me().Wait(0.1);
    }
    // Looks at Anna's card only, whoever else is in the party.
    static size_t CountIcons(std::string_view line) {
        return CardOf("Anna").Element(line)->FindAll<UIHUDPartyBuffIcon>().size();
    }
    // Sets and their only buffs.
    static BuffPacket Buff(std::pair<int32_t, int32_t> ids) {
        // The pair is set first, buff second: {2, 12} becomes set 2 and buff 12. Both are int32_t,
        // so a swapped pair would still compile.
        return {.buffId = ids.second, .skillBuffSetId = ids.first, .remainApplyTime = 60};
    }
};

TEST_F(PartyHudTest, ThePanelStandsInThePlaceOfTheButtonWhileThereIsAParty) {
    EXPECT_TRUE(Me().Sees("UIHUDPartyBut") && !Me().Sees("UIHUDParty"));
    Tell(PartyOf({"me", "Anna"}));
    EXPECT_TRUE(Me().Sees("UIHUDParty") && !Me().Sees("UIHUDPartyBut"));
    EXPECT_EQ(TextOf("txt_distribution"), "자유 획득/일반");
    // An empty list gives party id 0 and leader 0, which the client takes as having no party.
    Tell(PartyOf({}));
    EXPECT_TRUE(Me().Sees("UIHUDPartyBut") && !Me().Sees("UIHUDParty"));
    Me().Push("btn_party");
    EXPECT_TRUE(UIManager::Instance().GetActiveUI<UIWidgetPartyPopup>());
}

TEST_F(PartyHudTest, AnInvitationShowsOnTheButtonUntilItIsAnswered) {
    Ref<SceneObject> dot = UIManager::Instance().GetUI<UIHUDPartyBut>()->Element("obj_reddot");
    EXPECT_FALSE(dot->IsActive() || Me().Sees("obj_tooltip"));
    Tell(RequestOf("Anna"));
    Me().Wait(2);
    EXPECT_TRUE(Me().Sees("obj_tooltip"));
    Tell(RequestOf("Bert"));
    // Now 3.2 seconds have passed since Anna's request but only 1.2 since Bert's, so a tooltip
    // timed from the latest request would still be there.
    Me().Wait(1.2);
    EXPECT_FALSE(Me().Sees("obj_tooltip")) << "the second request does not prolong it";
    EXPECT_TRUE(dot->IsActive());
    Party().RejectRequestAll();
    EXPECT_FALSE(dot->IsActive());
}

TEST_F(PartyHudTest, MembersComeFirstAndOnlyALeaderWithRoomInvites) {
    Tell(PartyOf({"me", "Anna", "Bert"}));
    EXPECT_EQ(Names(), "Anna Bert");
    Me().Push("btn_invite");
    AwaitText("UI_Party_PopUp_Invite_Title");
    Me().Push("btn_no");
    InviteAndWait("Carl");
    InviteAndWait("Dora");
    // Pending invitations take up room: the player, two members and two invited make five, and the
    // invite button goes. The player has no card.
    EXPECT_EQ(Names(), "Anna Bert Carl Dora");
    EXPECT_FALSE(Me().Sees("btn_invite"));

    // The second one accepts.
    Tell(PartyOf({"me", "Anna", "Bert", "Dora"}));
    EXPECT_EQ(Names(), "Anna Bert Dora Carl");
    Touch("Carl", "btn_invitecancel");
    // The touch merely sends the request. The server's Cancel is told by hand below, and the card
    // is checked after that.
    EXPECT_EQ(TakeSent<CS_PartyAction>().back().actionType, ePartyActionType::Cancel);
    Tell(RequestOf("me", ePartyActionType::Cancel));
    EXPECT_EQ(Names(), "Anna Bert Dora");
    EXPECT_TRUE(Me().Sees("btn_invite"));

    // Dora is named first and so leads, which takes the invite button from the player although a
    // party of three has room.
    Tell(PartyOf({"Dora", "me", "Bert"}));
    EXPECT_EQ(Names(), "Dora Bert");
    EXPECT_FALSE(Me().Sees("btn_invite"));
    EXPECT_TRUE(CardOf("Dora").Element("obj_leader")->IsActive());
    EXPECT_FALSE(CardOf("Bert").Element("obj_leader")->IsActive());
}

TEST_F(PartyHudTest, AnInvitationFillsItsBarAndLeavesNothingOnTheCard) {
    Tell(PartyOf({"me", "Anna"}));
    InviteAndWait("Bert");
    auto passed = [] { return CardOf("Bert").Element<ScrollBar>("sb_invitewaitprogress")->HandleSize(); };
    EXPECT_EQ(Fill("Bert", "img_hp"), 0);
    Me().Wait(PartyManager::InviteWaitTime() / 2);
    // The 0.4 seconds of InviteAndWait count as well, so the bar stands a little past half. The
    // tolerance covers that as long as they are at most a twentieth of the whole wait.
    EXPECT_NEAR(passed(), 0.5f, 0.05f);
    Tell(PartyOf({"me", "Anna", "Bert"}));
    // The card of the invited Bert now serves the member, so the empty gauge has to be filled from
    // his hpRatio of 100.
    EXPECT_EQ(Fill("Bert", "img_hp"), 1);
    EXPECT_FALSE(CardOf("Bert").Element("obj_invitewaitprogress")->IsActive());
    InviteAndWait("Carl");
    Me().Wait(PartyManager::InviteWaitTime());
    EXPECT_EQ(Names(), "Anna Bert") << "nobody has answered";
}

TEST_F(PartyHudTest, ATouchAimsTheWaitingSkillAtAMemberWhoIsNear) {
    constexpr int32_t Oath = 1015;
    Ref<ZoneBattleCharacter> anna = Meet("Anna");
    Tell(PartyOf({"me", "Anna", "Bert"}));
    // Ratios travel as percentages and gauges run from 0 to 1, so 40 shows as 0.4.
    Tell(SC_PartyStatSync{.partyMemberCharId = IdOf("Anna"), .hpRatio = 40, .mpRatio = 70, .level = 2});
    EXPECT_FLOAT_EQ(Fill("Anna", "img_hp"), 0.4f);
    EXPECT_FLOAT_EQ(Fill("Anna", "img_mp"), 0.7f);
    EXPECT_TRUE(CanTouch("Anna"));
    // Only Anna was met in the zone; Bert is a member without a character there.
    EXPECT_FALSE(CanTouch("Bert")) << "he is in no sight";

    SkillInfoManager& skills = SkillInfoManager::Instance();
    // Clears any earlier target, so that the next check sees only what the touch does.
    skills.instanceTarget.Reset();
    Touch("Anna", "btn_party");
    EXPECT_FALSE(skills.instanceTarget.GetZC()) << "no skill waits";
    skills.SetInstanceSkill(Oath);
    Touch("Anna", "btn_party");
    EXPECT_EQ(skills.instanceTarget.GetZC()->zId, anna->zId);

    // She is still in the zone but 41 away instead of 4, so distance alone makes the card
    // untouchable.
    anna->SetPosition(Hero().Position() + Vector3{41, 0, 0});
    Me().Wait(0.2);
    EXPECT_FALSE(CanTouch("Anna"));
}

TEST_F(PartyHudTest, ShowsFiveBuffsAndFiveDebuffsOfWhoeverIsNear) {
    constexpr std::pair<int32_t, int32_t> Buffs[] = {{2, 12}, {4, 14}, {10, 20}, {12, 22}, {18, 51}, {28, 68}};
    constexpr std::pair<int32_t, int32_t> Poison{7, 17};
    constexpr std::pair<int32_t, int32_t> Mastery{21, 61};
    Ref<ZoneBattleCharacter> anna = Meet("Anna");
    anna->seControl.AddSkillBuff(Buff(Mastery));
    Tell(PartyOf({"me", "Anna"}));
    Me().Wait(0.2);
    // Mastery was added before the party formed, so this also covers buffs the card finds when it
    // is made.
    EXPECT_EQ(CountIcons("obj_buff"), 0) << "the party does not see it";
    for (const auto& ids : Buffs) anna->seControl.AddSkillBuff(Buff(ids));
    anna->seControl.AddSkillBuff(Buff(Poison));
    Me().Wait(0.1);
    EXPECT_EQ(CountIcons("obj_buff"), 5);
    EXPECT_EQ(CountIcons("obj_debuff"), 1);
    // Six buffs are set and five fit. Taking one away leaves five to show, and only the second
    // removal brings the line down to four.
    anna->seControl.RemoveSkillBuff(Buff(Buffs[0]));
    Me().Wait(0.1);
    EXPECT_EQ(CountIcons("obj_buff"), 5) << "the sixth has taken its place";
    anna->seControl.RemoveSkillBuff(Buff(Buffs[1]));
    Me().Wait(0.1);
    EXPECT_EQ(CountIcons("obj_buff"), 4);

    // She leaves and comes back, all at once.
    for (auto leave : {&ZoneObjectManager::DespawnCharacter, &ZoneObjectManager::EscapeCharacter}) {
        (ZoneObjectManager::Instance().*leave)(anna->zId, 0);
        // Meet makes a new character with the same id. The card must drop the old one's buffs and
        // follow the new object, which the buff added next proves.
        anna = Meet("Anna");
        EXPECT_EQ(CountIcons("obj_buff"), 0);
        anna->seControl.AddSkillBuff(Buff(Buffs[0]));
        Me().Wait(0.1);
        EXPECT_EQ(CountIcons("obj_buff"), 1);
    }
}

TEST_F(PartyHudTest, IconsStayVisibleWhileOthersAreAdded) {
    constexpr std::pair<int32_t, int32_t> Wall{2, 12};
    constexpr std::pair<int32_t, int32_t> Rage{4, 14};
    Ref<ZoneBattleCharacter> anna = Meet("Anna");
    anna->seControl.AddSkillBuff(Buff(Wall));
    Tell(PartyOf({"me", "Anna"}));
    auto areVisible = [] {
        std::vector<Ref<Image>> buffs = CardOf("Anna").Element("obj_buff")->FindAll<Image>();
        return !buffs.empty() && buffs[0]->IsEnabled() && CardOf("Anna").Element<Image>("img_classicon")->IsEnabled();
    };
    // The images may take a while to appear at first. After this, each check follows its change
    // without a wait, so even a brief disappearance while the line is rebuilt would be caught.
    Me().Await("the icons", areVisible, 5);
    anna->seControl.AddSkillBuff(Buff(Wall));
    EXPECT_TRUE(areVisible()) << "it is renewed";
    anna->seControl.AddSkillBuff(Buff(Rage));
    EXPECT_TRUE(areVisible());
    Invite("Bert");
    EXPECT_TRUE(areVisible());
}

TEST_F(PartyHudTest, TheAttackPadLeadsToTheTargetOfTheLeader) {
    Ref<ZoneBattleCharacter> wolf = Summon(Wolf, Hero().Position() + Vector3{-6, 0, 0}, 90001);
    auto isMarked = [&] { return static_cast<bool>(wolf->Nameplate->Object().Find<UIMarkerAssist>()); };
    EXPECT_FALSE(Me().Sees("btn_assist"));
    Tell(PartyOf({"me", "Anna"}));
    EXPECT_TRUE(Me().Sees("btn_assist"));
    Tell(PartyOf({"Anna", "me"}));
    // A member gets the button only once the leader has named a target.
    EXPECT_FALSE(Me().Sees("btn_assist") || isMarked());

    constexpr int32_t FarAway = 4711;
    // No character is given this zid, so the push finds nothing to aim at and the button must
    // stay.
    Tell(SC_PartyLeaderTarget{.leaderTargetZid = FarAway, .isSet = true});
    Me().Push("btn_assist");
    EXPECT_TRUE(Me().Sees("btn_assist")) << "the player may try again from nearer";
    Tell(SC_PartyLeaderTarget{.leaderTargetZid = wolf->zId, .isSet = true});
    EXPECT_TRUE(isMarked());
    Me().Push("btn_assist");
    EXPECT_EQ(Controller().curEnemy(), wolf);
    EXPECT_FALSE(Me().Sees("btn_assist"));
    Tell(SC_PartyLeaderTarget{.leaderTargetZid = wolf->zId, .isSet = true});
    EXPECT_TRUE(Me().Sees("btn_assist")) << "the leader asks again";
    // The packet names no target, only a reason, and still has to take the marker off the wolf.
    Tell(SC_PartyLeaderTarget{.reason = ePartyTargetReason::TimeOut});
    EXPECT_FALSE(isMarked());
}

TEST_F(PartyHudTest, TheMinimapShowsTheParty) {
    const MinimapView& map = *UIManager::Instance().GetUI<UIMinimap_V2>();
    Ref<ZoneBattleCharacter> anna = Meet("Anna");
    // Filter is asked directly, so no redraw of the map is needed. Being met is not enough for an
    // icon; membership is.
    EXPECT_EQ(map.Filter(*anna), MinimapView::eMinimapIcon::None);
    Tell(PartyOf({"me", "Anna"}));
    EXPECT_EQ(map.Filter(*anna), MinimapView::eMinimapIcon::party);
}

}
}
