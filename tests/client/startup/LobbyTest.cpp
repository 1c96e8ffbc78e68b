/*
 * Drives the character lobby like a player, by touches, keys and typed names, against a server
 * whose answers can be dropped or delayed. A test enters the lobby, creates the characters it
 * needs, and then compares what is shown with the lobby's state and the packets that were sent.
 * Much depends on time: the rides of the camera, the stalls of unanswered requests, and the wait
 * before a deletion. The order and length of the waits are therefore part of each test.
 */
#include <gmock/gmock.h>

#include "client/combat/BattleCharacterControl.h"
#include "client/core/util/Colors.h"
#include "client/core/util/ServerTime.h"
#include "client/core/util/StringHash.h"
#include "client/startup/lobby/LobbyTimelineAssets.h"
#include "client/startup/lobby/UILobbyListButton.h"
#include "client/startup/lobby/UILobbySelect.h"
#include "client/startup/lobby/ZoneCharacterLobby.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Slider.h"
#include "tests/client/startup/StartWorld.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;
using enum eCharacterClass;

constexpr int32_t LeatherArmour = 201;

class LobbyTest : public StartWorld {
protected:
    // Their ids and slots count from 1.
    void EnterWith(std::vector<std::string> names) {
        // An empty lobby opens the creation by itself, so the first name needs no push on the add
        // button. A later name equal to the first would skip that push as well, so the names must
        // differ.
        EnterLobby();
        for (const std::string& name : names) {
            if (name != names.front()) Me().AddCharacter();
            Me().Create(Warrior, name);
        }
    }

    // The default is the phrase that the popup accepts, blank included. The character that is
    // selected at the moment is the one meant.
    void Delete(std::string phrase = "삭 제") {
        Me().Push("btnDelete");
        Me().Write("InputField", std::move(phrase));
        Me().Push("btn_yes");
    }

    // Actions are compared by the hash of their names. The character must exist.
    static bool Plays(int64_t charId, std::string_view action) {
        return Lobby().GetCharacter(charId)->BattleControl()->ActionCode() == TroskUtil::GetCrcHashCode(action);
    }

    static UILobbyCreate& Creation() { return *UIManager::Find<UILobbyCreate>(); }
    // Joins the names of the visible face and hair parts in the order of the model's children,
    // each followed by a blank. The order changes when a part is exchanged.
    static std::string HeadOf(std::string_view type) {
        std::string shown;
        for (const auto& part : SceneObject::FindActive(type)->Child("Model")->Children()) {
            bool isOfHead = part->Name().starts_with("face") || part->Name().starts_with("hair");
            if (isOfHead && part->IsActive()) shown += part->Name() + " ";
        }
        return shown;
    }
};

TEST(LobbyRosterTest, ANewCharacterTakesThePlaceOfTheOneThatWentLast) {
    LobbyRoster roster;
    auto add = [&](int64_t id) { roster.Add({{.charId = id}}); };
    for (int id : {1, 2, 3, 4}) add(id);
    // Places 1 and 3 fall empty, in this order. So 5 takes the place of 3, 6 that of 1, and 7 goes
    // to the end. Adding 2 again makes no second entry, and the order is 6, 2, 5, 4, 7.
    for (int id : {1, 3}) roster.Remove(id);
    EXPECT_EQ(roster.FirstId(), 2);
    for (int id : {5, 6, 7, 2}) add(id);
    std::string order;
    roster.ForEach([&](const lobbyCharacterInfo& info) { order += std::to_string(info.charProfile.charId); });
    EXPECT_EQ(order, "62547");
}

TEST_F(LobbyTest, ClassesAreLookedAtOneAtATime) {
    EnterLobby();
    Me().AwaitCreation();
    Me().TouchStage(1);
    Me().Wait(0.6);
    // The camera is still on its way to the first class, so another one is refused.
    EXPECT_FALSE(Creation().SetSelectCharacter(2));
    Me().Push("btnUndo");
    Me().Wait(2);
    // The way back was pushed too early as well and has changed nothing.
    EXPECT_EQ(Creation().GetTimelineState(), eLobbyTimelineState::SelectionIng);
    EXPECT_EQ(TextOf("txt_classname"), "기사");
    Me().Push("job_toggle_1");
    EXPECT_EQ(TextOf("txt_classname"), "성전 기사");

    // The next one may be chosen as soon as the camera is back.
    Me().Tap("btnUndo");
    Me().Wait(0.3);
    // 0.3 seconds after the way back the camera is still travelling; after a full second the next
    // class is accepted.
    EXPECT_FALSE(Creation().SetSelectCharacter(6));
    Me().Wait(0.7);
    EXPECT_EQ(Creation().GetTimelineState(), eLobbyTimelineState::BackToStandby);
    Me().ChooseClass(Wizard);
    EXPECT_EQ(TextOf("txt_classname"), "마법사");

    // With no character to go back to, the way back leads to the login.
    Me().Hit(Key::Escape);
    Me().Wait(2);
    Me().Hit(Key::Escape);
    Me().Push("btn_yes");
    Me().AwaitLogin();
    EXPECT_FALSE(Me().Sees("UILobbyCreate"));
}

TEST_F(LobbyTest, ThePlayerCanQuitWhileTheNextLoginLoadsItsTextsAnew) {
    EnterWith({"Ann"});
    Me().Hit(Key::Escape);
    AwaitText("Data_TitleStep_DataReset_1");
    // The first Escape led back to the title, which is loading now. Another one in the middle of
    // that must still bring up the question about quitting.
    Me().Hit(Key::Escape);
    AwaitText("SystemMessage_Featured_MessageBox_End");
    Me().Push("btn_yes");
    EXPECT_TRUE(game->device.wantsQuit);
}

TEST_F(LobbyTest, TheLanguageOfTheSettingsIsSpoken) {
    ClientSettings::Instance().language = Language::English;
    EnterLobby();
    Me().ChooseClass(Knight);
    EXPECT_EQ(TextOf("txt_classname"), "Knight");
}

TEST_F(LobbyTest, TheStagesKeepTheirWidthInViewOnANarrowerScreen) {
    auto expectSameWidth = [&] {
        // Sets the width, steps one frame so that the camera can adapt, and returns where the
        // places stand as shares of the width.
        auto across = [&](int screenWidth) {
            game->device.screen.width = screenWidth;
            game->run.Step();
            std::vector<float> shares;
            for (const auto& place : Scenes::FindAllLive<LobbyCharacterIdentify>()) {
                shares.push_back(Camera::Main()->WorldToViewport(place->Object().Position()).x);
            }
            return shares;
        };
        std::vector<float> narrow = across(1440);
        EXPECT_EQ(narrow.size(), 6u);
        // The narrow shares are taken first and kept, as both measurements use the same camera.
        // The screen is left at 1920.
        EXPECT_THAT(narrow, testing::Pointwise(testing::FloatNear(0.001f), across(1920)));
    };
    EnterLobby();
    // Narrow before the creation opens, so its camera also has to start out right, not just follow
    // a change.
    game->device.screen.width = 1440;
    Me().AwaitCreation();
    expectSameWidth();
    Me().Create(Warrior, "Ada");
    expectSameWidth();

    // A slot's mark, placed once, stays above it.
    for (int width : {1440, 2520}) {
        game->device.screen.width = width;
        game->run.Step();
        EXPECT_NEAR(Scenes::FindAllLive<UILobbyListButton>().at(1)->Object().Position().x,
                    Camera::Main()->WorldToScreen(Lobby().CharacterSpawnRoots().at(1)->Position()).x, 10);
    }
}

TEST_F(LobbyTest, TheLooksThatAreSeenAreThoseThatAreSent) {
    EnterLobby();
    Me().ChooseClass(Knight);
    Me().OpenLooks();
    EXPECT_EQ(IntToColor(Creation().GetCustomInfo().faceColor).ToText(), "E3B08AFF");
    // Cards count from 0 and parts from 1, so card 2 is face_3.
    Me().ChooseCard("gridFace", 2);
    Me().Wait(30);
    EXPECT_EQ(HeadOf("Knight"), "hair_1 face_3 ");

    // Going back forgets them.
    Me().Push("btnUndo");
    Me().Wait(1);
    EXPECT_EQ(HeadOf("Knight"), "face_1 hair_1 ");
    Me().OpenLooks();
    EXPECT_EQ(Creation().GetCustomInfo().faceId, 0);

    auto hair = [] { return IntToColor(Creation().GetCustomInfo().hairColor).ToText(); };
    Me().Push("toggleHair");
    Me().Push("toggle_hair_2");
    EXPECT_EQ(hair(), "C9A15AFF");
    SceneObject::FindActive("hairShadeSlide")->Get<Slider>()->SetValue(0);
    // The lowest shade is a middle grey. Half of 255 is 127.5, so either neighbour will do.
    EXPECT_THAT(hair(), testing::AnyOf("808080FF", "7F7F7FFF"));
    Me().ChooseCard("gridHair", 1);
    Me().Push("btnCustomReset");
    // The reset undoes both the colour and the chosen hair.
    EXPECT_EQ(hair(), "8A5A34FF");
    EXPECT_EQ(HeadOf("Knight"), "face_1 hair_1 ");
    // The colour must also reach the renderer, not just the info that will be sent.
    Color shown = SceneObject::FindActive("hair_1")->Get<SkinnedRenderer>()->overrides.GetColor("_BaseColor");
    EXPECT_EQ(shown.ToText(), "8A5A34FF");

    Me().ChooseCard("gridHair", 2);
    // Kept before the name is typed, to be compared with what the request carries.
    CustomizeInfo chosen = Creation().GetCustomInfo();
    Me().TypeName("Ada");
    Me().ConfirmName();
    Me().AwaitSelection();
    EXPECT_TRUE(IsSame(TakeSent<CS_Create_Character>().at(0).charCustom, chosen));
    EXPECT_TRUE(Me().Sees("pc_knight_hair03"));
}

TEST_F(LobbyTest, TwoQuickTouchesOnAClassDoNotSkipItsLooks) {
    EnterLobby();
    Me().ChooseClass(Archer);
    // The place is taken once, so the second touch lands on the same spot whatever is shown there
    // by then.
    Newcomer::Place place(*SceneObject::FindActive("btnCreate")->Get<Rectangle>());
    for (int touch = 0; touch < 2; ++touch) Me().Tap(place);
    Me().Wait(1);
    EXPECT_FALSE(Me().Sees("inputNickname"));
    EXPECT_TRUE(Me().Sees("btnCustomCreate"));
}

TEST_F(LobbyTest, ANameThatCannotBeIsToldAndStaysTyped) {
    EnterWith({"Taken"});
    Me().AddCharacter();
    Me().ChooseClass(Archer);
    Me().OpenLooks();
    // The flag tells whether the server is the one to refuse the name. The first three are stopped
    // before a request. "taken" differs from "Taken" in its case alone and still counts as a
    // duplicate.
    const std::tuple<const char*, const char*, bool> cases[] = {{"", "UI_Lobby_Create_PopUp_Fail_2", false},
                                                                {"TheAdmin", "UI_InsultsFilter_Name", false},
                                                                {"a b", "UIPK_InvalidCharacterName", false},
                                                                {"x", "UIPK_InvalidCharacterNameLength", true},
                                                                {"taken", "UIPK_DuplicatedCharacterName", true}};
    auto field = [] { return SceneObject::FindActive("inputNickname")->Get<InputField>(); };
    for (auto [name, message, reachesServer] : cases) {
        Me().TypeName(name);
        reachesServer ? Me().ConfirmName() : Me().Push("btnOK");
        AwaitText(message);
        EXPECT_EQ(field()->Text(), name);
        EXPECT_TRUE(field()->HasFocus()) << name;
        Me().Push("btnClose");
    }
    Me().TypeName("abcdefghij가나다라k");
    // Of 15 characters 13 stay. The final k is not let in either after the one before it was cut.
    EXPECT_EQ(field()->Text(), "abcdefghij가나다");
}

TEST_F(LobbyTest, ABlankThatAPhoneAddsBehindANameIsNoPartOfIt) {
    EnterLobby();
    Me().Create(Archer, "Ada ");
    EXPECT_EQ(TextOf("txtUserName"), "Ada");
}

TEST_F(LobbyTest, TouchesAndArrowsSelectAndAFullRosterTakesNoMore) {
    EnterWith({"Ann", "Bob", "Cid", "Dee"});
    std::string visited;
    // The last one created is selected at first, so the first step right wraps around to Ann. The
    // arrows follow the places on the stage, which are not in the order of creation.
    for (auto arrow : {"btnRightArrow", "btnRightArrow", "btnRightArrow", "btnLeftArrow"}) {
        Me().Push(arrow);
        visited += TextOf("txtUserName");
    }
    EXPECT_EQ(visited, "AnnCidBobCid");

    Me().TouchStage(1);
    // Cid was selected last, so he is the one who steps back while Ann comes forward.
    EXPECT_TRUE(Plays(1, "LOBBYSELECTSTART") && Plays(3, "LOBBYDESELECTSTART"));
    Me().Wait(4);
    EXPECT_TRUE(Plays(1, "LOBBYSELECTIDLE") && Plays(3, "LOBBYDESELECTIDLE"));
    // All four places are taken, and neither a touch on a further stage nor the add button opens
    // the creation.
    Me().TouchStage(5);
    AwaitText("UI_Lobby_Character_Slot_Need");
    Me().Push("btnAdd");
    AwaitText("SystemMessage_LobbyCharacter_Slot_2");

    Me().Hit(Key::Escape);
    Me().AwaitLogin();
    Me().Push("btn_lobby");
    Me().AwaitSelection();
    // Coming back from the login builds the characters anew, and none may be left over from the
    // first visit.
    EXPECT_EQ(Lobby().CharacterObjects().size(), 4u);
}

TEST_F(LobbyTest, ACharacterIsSeenWithoutItsGearAndHasTimelinesOfItsOwn) {
    EnterWith({"Ann"});
    ZoneCharacterLobby& ann = *Lobby().GetCharacter(1);
    ann.EquipVisualItem(LeatherArmour, true);
    Me().Wait(2);
    int32_t dressed = ann.Model()->ModelID();
    ann.EquipBaseVisual();
    Me().Wait(2);
    // Makes sure that the armour did change the model; otherwise the next check would prove
    // nothing.
    EXPECT_NE(dressed, ann.CharacterData->ModelId);
    EXPECT_EQ(ann.Model()->ModelID(), ann.CharacterData->ModelId);

    Ref<LobbyTimelineAssets> assets = SceneObject::Create("Timelines")->Add<LobbyTimelineAssets>();
    // Both timelines go to number 2, in this order. Wave is therefore at index 1, index 2 is past
    // the end, and number 1 has none.
    for (auto name : {"Bow", "Wave"}) assets->AddTImelineInfo(2, *SceneObject::Create(name));
    EXPECT_FALSE(assets->GetTimelineInfo(1));
    ann.SetTimelineAssets(assets->GetTimelineInfo(2)->timeLines());
    EXPECT_EQ(ann.GetTimelineAssets(1)->Name(), "Wave");
    EXPECT_FALSE(ann.GetTimelineAssets(2));
}

TEST_F(LobbyTest, TheTimeToADeletionIsToldInWords) {
    EnterLobby();
    Me().AwaitCreation();
    // Less than a minute, or a time already past, is told as soon. Otherwise seconds are dropped
    // and at most two units are named: 90100 seconds are a day, an hour and 100 seconds, and the
    // rest is left out.
    const std::pair<int, const char*> cases[] = {
        {-5, "곧 삭제됩니다"}, {30, "곧 삭제됩니다"}, {150, "2분"}, {3700, "1시간 1분"}, {90100, "1일 1시간"}};
    for (auto [seconds, text] : cases) {
        EXPECT_EQ(UILobbySelect::GetTextDeleteTime(TroskUtil::ServerTime() + TimeSpan::FromSeconds(seconds)), text);
    }
    EXPECT_EQ(UILobbySelect::GetTendencyString(ePropensityType::Lawful), "chcreate_icon_tendency_lawful");
}

TEST_F(LobbyTest, ADeletionWaitsAndCanBeTakenBack) {
    EnterWith({"Ann"});
    Delete();
    AwaitText("SystemMessage_7");
    Me().Push("btn_yes");
    Me().AddCharacter();
    Me().Create(Archer, "Bob");
    Delete("wrong");
    AwaitText("UI_DeleteCharacter_Text_Fail");
    Me().Push("btn_yes");
    // Neither the attempt on Ann alone nor the wrong phrase got as far as a request.
    EXPECT_TRUE(TakeSent<CS_Delete_Character>().empty());

    Delete();
    Me().Wait(2);
    EXPECT_TRUE(Plays(2, "LobbyDeleteIng"));
    EXPECT_EQ(Lobby().GetSlotState(2), eLobbySlot::Dead);
    // The wait is 60 seconds, of which about 2 have passed.
    EXPECT_THAT(TextOf("UI_DeleteCharacter_Wait_Time"), testing::ContainsRegex(">5[78]초<"));
    Me().Push("btnDeleteCancle");
    Me().Push("btn_yes");
    Me().Wait(5);
    EXPECT_TRUE(Plays(2, "LOBBYSELECTIDLE"));

    Delete();
    // Taking it back ended the first wait, so the new one runs its full 60 seconds. Then the place
    // is empty and the selection moves on to Ann.
    Me().Wait(61);
    EXPECT_EQ(Lobby().GetSlotState(2), eLobbySlot::Empty);
    EXPECT_EQ(TextOf("txtUserName"), "Ann");
    EXPECT_FALSE(Me().Sees("pc_archer_body"));
}

TEST_F(LobbyTest, ADeletionThatTheServerSkipsCanBeAskedForAgain) {
    EnterWith({"Ann", "Bob"});
    // First the question before the popup is dropped, then the deletion itself. Six seconds after
    // each, the next try must get through.
    Conditions().ignored = {ePacketId::CS_CharacterDeleteCheck};
    Me().Push("btnDelete");
    Me().Wait(6);
    Conditions().ignored = {ePacketId::CS_Delete_Character};
    Delete();
    Me().Wait(6);
    Conditions().ignored = {};
    Delete();
    Me().Wait(1);
    EXPECT_EQ(Lobby().GetSlotState(2), eLobbySlot::Dead);

    // Two touches open one popup.
    Me().Push("btnLeftArrow");
    // With the answer half a second away, the second tap comes before the popup can open. One no
    // must then be enough to close everything.
    servers->network.delay = 0.5;
    for (int i = 0; i < 2; ++i) {
        Me().Tap("btnDelete");
        Me().Wait(0.1);
    }
    Me().Wait(2);
    Me().Push("btn_no");
    Me().Wait(1);
    EXPECT_FALSE(Me().Sees("btn_yes"));
}

TEST_F(LobbyTest, ASkippedQuestionAboutADeletionKeepsNoOtherAway) {
    EnterWith({"Ann", "Bob"});
    Conditions().ignored = {ePacketId::CS_CharacterDeleteCheck};
    Me().Push("btnDelete");
    Conditions().ignored = {};
    // Bob's question is still unanswered when Ann is selected, and there is no wait in between.
    // Her own question must go out all the same.
    Me().Push("btnLeftArrow");
    Me().Push("btnDelete");
    EXPECT_TRUE(Me().Sees("btn_yes"));
}

TEST_F(LobbyTest, AQuestionAboutADeletionThatComesLateFollowsNobodyToAnotherStageOrIntoTheGame) {
    EnterWith({"Ann", "Bob"});
    // The delay lets the player leave the character before the answer comes: first for the
    // creation, further down for the game. The popup must not open in either place.
    servers->network.delay = 0.8;
    Me().Tap("btnDelete");
    Me().AddCharacter();
    Me().AwaitCreation();
    Me().Wait(2);
    EXPECT_FALSE(Me().Sees("btn_yes"));

    Me().Push("btnUndo");
    Me().AwaitSelection();
    Me().Tap("btnDelete");
    Me().Push("btnJoin");
    Me().Wait(3);
    EXPECT_FALSE(Me().Sees("btn_yes"));
}

TEST_F(LobbyTest, ADueDeletionGoesByTheServersClockAndIsAskedForOnce) {
    EnterWith({"Ann", "Bob"});
    Delete();
    // Set after the deletion was accepted, so what is ignored is the later request, made when the
    // wait is over. That one is the same kind of packet, so those sent so far are taken away
    // first.
    Conditions().ignored = {ePacketId::CS_Delete_Character};
    TakeSent<CS_Delete_Character>();
    // With the server's clock a minute back, 120 seconds remain instead of 60. Nothing may be sent
    // after 100, and the request is due by 122.
    TroskUtil::SetServerTime(TroskUtil::ServerTime() - TimeSpan::FromMinutes(1));
    Me().Wait(100);
    EXPECT_TRUE(TakeSent<CS_Delete_Character>().empty());

    Me().Wait(22);
    // An answer that the character was not found must not set off a second request.
    servers->game.Notify(SC_Delete_Character{Result::NotFoundCharacter, 2});
    Me().Wait(3);
    EXPECT_EQ(TakeSent<CS_Delete_Character>().size(), 1u);

    Conditions().ignored = {};
    Lobby().ReqUserInfo();
    Me().Wait(1);
    EXPECT_EQ(Lobby().LobbyCharacterCount(), 1u);
}

TEST_F(LobbyTest, AnIdlePlayerIsLoggedOutOnceAndReturnsToTheLogin) {
    EnterWith({"Ann"});
    Idle(59);
    // The touch starts the count anew: 118 idle seconds in two halves do no harm, while 64 in one
    // piece log the player out.
    Me().Tap({10, 500});
    Idle(59);
    EXPECT_TRUE(TakeSent<CS_Logout>().empty());
    Idle(5);
    std::vector<CS_Logout> sent = TakeSent<CS_Logout>();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0].userLogoutType, eUserLogoutType::TimeOut);
    Me().Push("btn_yes");
    Me().AwaitLogin();
}

}
}
