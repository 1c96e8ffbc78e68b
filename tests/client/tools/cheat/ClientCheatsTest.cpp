// The cheats that the client carries out by itself, called by their names.

#include <gmock/gmock.h>

#include "client/combat/SkillScopeDraw.h"
#include "client/core/GameConfig.h"
#include "client/core/util/DevicePrefs.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/pet/LoaderPetData.h"
#include "client/features/hud/nameplates/UINameplateBase.h"
#include "client/features/pets/PetContents.h"
#include "client/platform/PerformanceManager.h"
#include "client/protocol/Cheat.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/tools/cheat/ClientCheats.h"
#include "client/tools/cheat/DebugPickObject.h"
#include "client/tools/cheat/UICheatbox.h"
#include "client/tools/devkit/MCommandItem.h"
#include "client/tools/devkit/MDebug.h"
#include "client/tools/devkit/VArevorMain.h"
#include "client/ui/BookmarkList.h"
#include "client/ui/UIManager.h"
#include "client/zone/streaming/ZoneStreaming.h"
#include "demo/server/Player.h"
#include "engine/base/Lists.h"
#include "tests/client/CheatLines.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

using testing::Each;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// The cheats run inside a played world with its server, so a test can look at what a cheat changes
// in the client, at the lines it composes and at the requests that reach the server.
class ClientCheatsTest : public PlayWorld {
protected:
    // The commands of the assistant are no longer there.
    ~ClientCheatsTest() override { MDebug::commandItemList().clear(); }

    // Fails only where the name is not found. That a cheat is found says nothing of its
    // parameters: "cam 99" and "craftmaterial" without a number pass here too, so their effect has
    // to be checked apart.
    static void Run(std::string_view cheat) { EXPECT_TRUE(CheatCommand::RunClientCheat(cheat)) << cheat; }
    // What the cheat composes.
    static std::vector<std::string> LinesOf(std::string_view cheat) {
        // The collector is made before the cheat runs and ends with the call, so each call returns
        // the lines of its own cheat.
        CheatLines lines;
        Run(cheat);
        return lines.Take();
    }
    // What the server is asked for since the last call.
    std::vector<std::string> Asked() {
        // A request needs a moment to go out. Tests also rely on this pause to let the server's
        // answer come back before they look at its effect.
        Me().Wait(0.2);
        std::vector<std::string> asked;
        for (const CS_Cheat& request : TakeSent<CS_Cheat>()) asked.push_back(request.cheatStr);
        return asked;
    }
};

TEST_F(ClientCheatsTest, OnlyNamesOfTheCatalogueAreCheats) {
    // Names are compared with their case and without a slash: "fps" and "gametime" are cheats,
    // "FPS" and "/gametime" are not. An item line is meant for the server and is refused here as
    // well.
    for (const char* line : {"", " ", "FPS", "additem 301 1", "/gametime"}) {
        EXPECT_FALSE(CheatCommand::RunClientCheat(line)) << line;
    }
}

TEST_F(ClientCheatsTest, EachPieceBetweenSlashesIsARequest) {
    // Empty pieces are dropped and each other piece gets one slash in front. "//a 1//b/" splits
    // into "a 1" and "b" with nothing around them, which makes two requests.
    const std::pair<const char*, std::vector<std::string>> cases[] = {
        {"", {}},
        {"additem 301 1", {"/additem 301 1"}},
        {"/teleportbyp", {"/teleportbyp"}},
        {"//a 1//b/", {"/a 1", "/b"}},
    };
    for (const auto& [text, requests] : cases) {
        CheatCommand::SendCheatToServer(text);
        EXPECT_EQ(Asked(), requests) << text;
    }
    AwaitText("send cheat - /b");
}

TEST_F(ClientCheatsTest, ItemsComeAsLinesForTheServer) {
    // Times(1) demands exactly one such line, while a plain Contains would also accept the item
    // twice.
    EXPECT_THAT(LinesOf("skillmaterialitem 2.9"), testing::Contains("additem 50310071 2").Times(1));
    EXPECT_THAT(LinesOf("skillmaterialitem 2 3"), testing::Contains("additem 50310011 100"));
    EXPECT_THAT(LinesOf("petscroll"), SizeIs(10));
    EXPECT_THAT(LinesOf("manyseinsert"), SizeIs(29));
    EXPECT_THAT(LinesOf("getequip"), testing::Contains("additem 309 1").Times(2)) << "there are two fingers for rings";
    EXPECT_THAT(LinesOf("myequipmodels"), testing::Not(IsEmpty()));

    // A number halfway between two ids goes to the even one: 110101.5 rises to 110102 and 110102.5
    // falls to it. Cutting off the fraction would give 110101 for the first.
    EXPECT_EQ(LinesOf("craftmaterial 110101.5"), LinesOf("craftmaterial 110102"));
    EXPECT_EQ(LinesOf("craftmaterial 110102.5"), LinesOf("craftmaterial 110102"));
    EXPECT_THAT(LinesOf("craftmaterial 110101"), ElementsAre("additem 502 5", "additem 506 2"));
    // An unknown id and a missing one both compose nothing, so the message that follows each is
    // what tells the two cases apart.
    EXPECT_THAT(LinesOf("craftmaterial 1"), IsEmpty());
    AwaitText("[debug] 사용할 수 없는 인덱스 입니다");
    EXPECT_THAT(LinesOf("craftmaterial"), IsEmpty());
    AwaitText("추가 파라메터를 넣어야 사용 가능합니다");
}

TEST_F(ClientCheatsTest, NumbersAreTakenAsTheyAreMeant) {
    // Here the fraction is cut off, not rounded: 30.9 gives 30. A missing number and one beyond
    // the range of an int then leave the limit at 30.
    Run("fps 30.9");
    EXPECT_EQ(Device::Instance().targetFrameRate, 30);
    Run("fps");
    Run("fps 1e30");
    EXPECT_EQ(Device::Instance().targetFrameRate, 30);

    // Exactly two numbers are required. With one or three the interval stays at 1, and the pause
    // before each reading gives a wrongly accepted value time to show.
    for (const char* ignored : {"demandedinterval 3", "demandedinterval 1 2 3"}) Run(ignored);
    Me().Wait(0.1);
    EXPECT_EQ(PerformanceManager::GetDemandInterval(), 1);
    Run("demandedinterval 1 2");
    Me().Wait(0.1);
    EXPECT_EQ(PerformanceManager::GetDemandInterval(), 2);

    // The view in use is remembered because a missing number and 99, which is no view, have to
    // leave it as it is.
    eCamaraViewType before = CameraManager::Instance().CamaraViewType();
    Run("cam");
    Run("cam 99");
    EXPECT_EQ(CameraManager::Instance().CamaraViewType(), before);
    Run("cam 1");
    EXPECT_EQ(CameraManager::Instance().CamaraViewType(), eCamaraViewType{1});
}

TEST_F(ClientCheatsTest, NoNumberIsTooMuchForACheat) {
    // They end the play, or warn of a message that the tables lack.
    constexpr std::string_view LeftOut[] = {"disconnect", "kicked", "shutdown", "clientsystemmessage"};
    // The cheats come from the catalogue itself, so a cheat added to one of these lists is tried
    // without a change here. All run in the same world, each in the state that the earlier ones
    // left.
    for (std::span<const ClientCheat> cheats : {DisplayCheats(), ItemCheats(), PlayCheats()}) {
        for (const ClientCheat& cheat : cheats) {
            if (Contains(LeftOut, cheat.command)) continue;
            // In turn: no number, one too large for an int, negative ones, and the largest int
            // followed by a huge negative number and a fraction.
            for (const char* numbers : {"", "1e30", "-1 -1", "2147483647 -1e30 0.5"}) {
                std::string line = Format("{0} {1}", cheat.command, numbers);
                Run(line);
                Me().Wait(0.1);
                // The pause before this lets work that a cheat leaves to later frames write its
                // errors while the line that caused them is still known.
                EXPECT_EQ(Logged(), "") << line;
            }
        }
    }
}

TEST_F(ClientCheatsTest, SwitchesAreOnEverySecondTime) {
    // The first round switches everything on and the second off again. Hiding the interface shows
    // the other way round: the menu button is gone while the switch is on.
    for (bool isOn : {true, false}) {
        for (const char* cheat : {"showscope", "showdamage", "hideui"}) Run(cheat);
        EXPECT_EQ(SkillScopeDraw::IsOn, isOn);
        EXPECT_EQ(GameConfig::showDamage, isOn);
        EXPECT_EQ(Me().Sees("btn_menu_Menu"), !isOn);
    }
}

TEST_F(ClientCheatsTest, TheHourStandsStillWhereItIsSet) {
    // The fraction is a part of an hour, so 21.5 becomes 21:30. The server is told the same number
    // unchanged.
    Run("gametime 21.5");
    EXPECT_THAT(Asked(), ElementsAre("/gametime 21.5"));
    Me().Wait(60);
    EXPECT_EQ(ZoneStreaming::Instance().GetTime(), Vector3(21, 30, 0));
    // Only the hour of the zone is held. The client's idea of the server's time goes on and lags
    // by less than a second after the minute of waiting.
    EXPECT_LT((servers->game.world.now - TroskUtil::ServerTime()).TotalSeconds(), 1);
}

TEST_F(ClientCheatsTest, TheServerTakesThePlayerAnywhere) {
    Vector3 place = FindByRow(Elder)->Position() + Vector3{3, 0, 0};
    Run(Format("teleportbyp {0} {1}", place.x, place.z));
    Me().Await("the jump", [&] { return DistanceXZ(Hero().Position(), place) < 2; });

    // Drops the request of the first jump, so that the list below holds what the next cheat alone
    // asks for.
    TakeSent<CS_Cheat>();
    // Two numbers are a place in this zone and three begin with the zone. One number is neither:
    // the usage is shown and the request goes out without it.
    Run("teleportbyp 1");
    AwaitText("순간이동 치트키");
    EXPECT_THAT(Asked(), ElementsAre("/teleportbyp"));

    // The zone is cut to a whole number, 3.9 to 3. Its id changes before the character can be
    // played, hence the two waits.
    Run("teleportbyp 3.9 0 0");
    Me().Await("the cave", [] { return SceneLoader::Instance().CurrentZoneId() == 3; });
    Me().Await("the play", [] { return Controller().IsReadyComplited(); });
}

TEST_F(ClientCheatsTest, AllPetsCome) {
    auto areAllOwned = [] {
        auto isOwned = [](const PetData& pet) { return static_cast<bool>(PetContents::Instance().FindPet(pet.Id)); };
        return std::ranges::all_of(DataManager::Get<LoaderPetData>().GetPetDataList(), isOwned);
    };
    // Without this the test would pass for a player who had all pets from the start.
    EXPECT_FALSE(areAllOwned());
    Run("petopenall");
    // The request has another name than the cheat. Reading it first also waits long enough for the
    // pets to arrive before they are counted.
    EXPECT_THAT(Asked(), ElementsAre("/petallopen"));
    EXPECT_TRUE(areAllOwned());
}

TEST_F(ClientCheatsTest, TheWorldTourGoesOnUntilItIsStopped) {
    Vector3 start = Hero().Position();
    // An unknown way must not start the tour. Without a number it starts, and 0 ends it, though
    // not in the middle of a way.
    Run("worldtour 3");
    Me().Wait(5);
    EXPECT_LT(DistanceXZ(Hero().Position(), start), 0.1f) << "there is no such way to go";
    Run("worldtour");
    Me().Wait(10);
    EXPECT_GT(DistanceXZ(Hero().Position(), start), 3);
    Run("worldtour 0");
    // It still completes its way.
    Me().Await("the end", [] { return Hero().Loco.IsStop(); }, 120);
    // A further wait after the stop shows that no next way begins.
    Me().Wait(5);
    EXPECT_TRUE(Hero().Loco.IsStop());
    Hero().Die();
    Run("worldtour");
    Me().Wait(5);
    EXPECT_TRUE(Hero().Loco.IsStop()) << "the dead do not walk";
}

TEST_F(ClientCheatsTest, TheConnectionEndsAsItDoesOtherwise) {
    // The order matters: after the disconnection the client has to be connected again before the
    // shutdown can lead it to the login, and the last cheat is run from there.
    Run("disconnect");
    AwaitText("Data_ReAccess_Confirm");
    AwaitReconnection();
    Run("shutdown");
    AwaitText("UI_AutoShutDown_Desc");
    Me().Push("btn_yes");
    Me().AwaitLogin();
    Run("kicked");
    AwaitText("치트로 인해 Kick 되었습니다.");
}

TEST_F(ClientCheatsTest, TheDeviceForgetsBookmarksOrAllPreferences) {
    // A key that has nothing to do with bookmarks, to tell the cheat that clears those from the
    // one that clears everything.
    DevicePrefs::SetInt("Anything", 1);
    const std::string bookmarks = BookmarkList::KeyOf("CraftBookmarkList");
    DevicePrefs::SetString(bookmarks, "1 2 ");
    Run("bookmarkclear");
    EXPECT_EQ(DevicePrefs::GetString(bookmarks), "");
    EXPECT_TRUE(DevicePrefs::HasKey("Anything"));
    Run("clrplayerprefab");
    EXPECT_FALSE(DevicePrefs::HasKey("Anything"));
}

TEST_F(ClientCheatsTest, TheAssistantComesAndGoesWithItsCommands) {
    for (bool isThere : {true, false, true}) {
        Run("varevor");
        EXPECT_EQ(VArevorMain::IsExistInstance(), isThere);
        // The list keeps its three commands while the assistant is away and gets no second set
        // when it returns.
        EXPECT_THAT(MDebug::commandItemList(), SizeIs(3));
        Me().Wait(0.1);
    }
    // Stands for a developer who fills in the parameter and presses the command. Command 1
    // switches the object of that name, command 2 runs a cheat line.
    auto invoke = [](int index, const char* param) {
        MCommandItem& command = *MDebug::commandItemList().at(index);
        command.param = param;
        command.Invoke();
    };
    CheatLines lines;
    invoke(2, "resetquest");
    EXPECT_THAT(lines.Take(), ElementsAre("resetquest"));

    Ref<SceneObject> lamp = SceneObject::Create("LampOfTheTest");
    // The lamp starts active, so the first call puts it out. The second has to find it although it
    // is inactive by then.
    for (bool isLit : {false, true}) {
        invoke(1, "LampOfTheTest");
        EXPECT_EQ(lamp->IsActive(), isLit);
    }
    invoke(1, "Nothing");
    Ref<SceneObject> nameless = SceneObject::FindActive("");
    // An object without a name does exist, so an empty parameter would match it if it were looked
    // up like other names.
    invoke(1, "");
    EXPECT_TRUE(nameless->IsActive()) << "nobody has chosen it";

    Run("teleportbyp 3 0 0");
    Me().Await("the cave", [] { return SceneLoader::Instance().CurrentZoneId() == 3; });
    Me().Await("the play", [] { return Controller().IsReadyComplited(); });
    invoke(2, "jumpquest 2");
    EXPECT_THAT(lines.Take(), ElementsAre("jumpquest 2")) << "the assistant travels along";
}

TEST_F(ClientCheatsTest, MessagesAreTriedWithoutTheServer) {
    Run("clientsystemmessage");
    AwaitText("치트창 시스템 메시지");
    Run("noticemessage 7");
    AwaitText("공지사항 메시지 테스트 입니다.");
    AwaitText("... 7");
}

TEST_F(ClientCheatsTest, ReportsGoToTheLog) {
    Ref<UINameplateBase> plate = FindByRow(Elder)->Nameplate;
    // Returned to the pool by hand, so that the report has one plate of this kind to count.
    UIManager::Instance().PushPoolObject(plate, plate->Kind());
    std::string logged;
    // Each entry ends with a line break, which lets the check below tell a count of 1 from one of
    // 10. The text is declared first and so outlives the subscription that writes to it.
    Subscription log = Log::Written().Subscribe([&](const LogEntry& entry) { logged += entry.text + "\n"; });
    Run("uipool");
    EXPECT_THAT(logged, testing::HasSubstr("UI - UINameplateNPC, left count - 1\n"));
    Run("quickslotinfo");
    EXPECT_THAT(logged, testing::HasSubstr("autoconsumeItems count - "));
}

TEST_F(ClientCheatsTest, DevelopersToolsOpen) {
    // Returns how many touch areas are listed a moment after the cheat. The parameter 1 turns the
    // display on and 2 turns it off.
    auto countPicked = [this](std::string_view cheat) {
        Run(cheat);
        Me().Wait(0.1);
        return DebugPickObject::Instance().RectList().size();
    };
    EXPECT_GT(countPicked("pickingshow 1"), 0u);
    EXPECT_EQ(countPicked("pickingshow 2"), 0u);
    Run("cheatman");
    Me().Await("the cheat box", [] { return static_cast<bool>(UIManager::Instance().GetActiveUI<UICheatbox>()); });
}

}
}
