/*
 * Tries the small tools with which developers probe the client: a panel for frame rate and
 * cameras, a list of zones, loading by address, an endless list and a window that closes itself.
 * Tools drawn without the normal interface are found by their text and tapped there, while windows
 * are pushed by the names of their parts. Time passes only as the tests step the game, so they can
 * look just before and just after something is due.
 */
#include <gmock/gmock.h>

#include "client/data/DataManager.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/player/camera/CameraManager.h"
#include "client/tools/cheat/AssetAddressTester.h"
#include "client/tools/cheat/StreamingTestWindow.h"
#include "client/tools/cheat/TestGUIOptions.h"
#include "client/tools/cheat/UITest.h"
#include "client/tools/cheat/UITestTemplate.h"
#include "tests/client/FeatureWorld.h"

namespace vanta {
namespace {

class ProbesTest : public FeatureWorld {
protected:
    void TapTool(std::string_view text) {
        std::optional<Vector2> place = Gui::Find(text);
        // A failed assertion leaves this helper but not the test, so the message lists what was on
        // the screen instead.
        ASSERT_TRUE(place) << text << " is not among\n" << Gui::ShownTexts();
        Me().Tap({place->x, place->y});
        // The tap takes effect with a frame, so the next search sees the changed panel.
        game->run.Step();
    }
    static size_t CountOf(std::string_view name) {
        size_t count = 0;
        for (const Ref<SceneObject>& root : Scenes::Active().Roots()) count += root->Name() == name;
        return count;
    }
};

TEST_F(ProbesTest, ThePanelShowsTheFrameRateAndSetsTheLimit) {
    TestGUIOptions::Instance();
    for (auto [seconds, text] : {std::pair{1.0 / 5, "FPS:05.00 / 60"}, {1.0 / 120, "FPS:120.00 / 60"}}) {
        // The shown rate is settled only after many frames: 200 steps are 40 seconds at the slow
        // rate and under 2 at the fast one.
        for (int i = 0; i < 200; ++i) game->run.Step(seconds);
        EXPECT_THAT(Gui::ShownTexts(), testing::HasSubstr(text));
    }
    // Meanwhile the number on the button changes.
    TapTool("FPS:120.00 / 60");
    TapTool("15");
    EXPECT_EQ(game->device.targetFrameRate, 15);
    TapTool("unlimit");
    // A negative rate stands for no limit.
    EXPECT_EQ(game->device.targetFrameRate, -1);
    TapTool("Hide");
    EXPECT_EQ(Gui::ShownTexts(), "UnHide\n");
    TapTool("UnHide");
    EXPECT_THAT(Gui::ShownTexts(), testing::HasSubstr("unlimit"));
}

TEST_F(ProbesTest, ThePanelSwitchesCameras) {
    EnterZone();
    TestGUIOptions::Instance();
    game->run.Run(0.1);
    TapTool("CameraView");
    TapTool("TopView");
    EXPECT_EQ(CameraManager::Instance().CamaraViewType(), eCamaraViewType::TopView);
}

TEST_F(ProbesTest, TheTablesAreLoadedAndTheirZonesListed) {
    SceneObject::Create("zones")->Add<StreamingTestWindow>();
    game->run.Step();
    // The tool has to start the loading itself, which this shows before the wait.
    EXPECT_FALSE(DataManager::Instance().IsLoaded());
    Me().Await("the tables", [] { return DataManager::Instance().IsLoaded(); });
    game->run.Run(0.1);
    size_t zones = DataManager::Get<LoaderZoneSettingData>().GetZoneSettingDataList().Size();
    EXPECT_GT(zones, 1);
    EXPECT_EQ(Split(Gui::ShownTexts(), "\n", EmptyPieces::Drop).size(), zones);
}

TEST_F(ProbesTest, ContentIsCopiedAndReleasedByItsAddress) {
    Ref<SceneObject> object = SceneObject::Create("tester");
    // The address has to be set before the component starts, so the object is inactive while it is
    // prepared.
    object->SetActive(false);
    Ref<AssetAddressTester> tester = object->Add<AssetAddressTester>();
    tester->existItem1 = "character/item/RecruitSword.prefab";
    object->SetActive(true);
    game->run.Run(1);
    // The copies come and go in a cycle: 22 after 1 second, none after 4, and 22 again after 15.
    EXPECT_EQ(CountOf("RecruitSword"), 22);
    game->run.Run(3);
    EXPECT_EQ(CountOf("RecruitSword"), 0);
    game->run.Run(11);
    EXPECT_EQ(CountOf("RecruitSword"), 22);
    // Whatever becomes of the tester.
    object->SetActive(false);
    // An inactive tester must still release what it has loaded, or the copies would stay in the
    // scene.
    game->run.Run(3);
    EXPECT_EQ(CountOf("RecruitSword"), 0);

    // Nothing has been logged so far, so the messages below come from the failing load.
    EXPECT_EQ(Logged(), "");
    // The missing content comes first and must not keep the existing one from being loaded.
    tester->TestLoadFailItems({tester->failItem2, tester->existItem1});
    game->run.Run(4);
    EXPECT_EQ(CountOf("RecruitSword"), 1);
    EXPECT_THAT(Logged(),
                testing::AllOf(testing::HasSubstr("notExistingItem1"), testing::HasSubstr("notExistingItem2")));
}

TEST_F(ProbesTest, KeysScrollTheEndlessList) {
    Ref<SceneObject> list = Content::Instance().Instantiate("Sample/EndlessList.prefab").Wait();
    game->run.Run(0.1);
    Player::Place middle("view");
    auto shown = [&] {
        std::string numbers;
        for (const Ref<Label>& label : list->FindAll<Label>()) {
            float distance = Player::Place(*label->Object().Get<Rectangle>()).point.y - middle.point.y;
            // Only a row within 50 of the middle counts. Two such rows would run together into one
            // number.
            if (std::abs(distance) < 50) numbers += label->Text();
        }
        return numbers;
    };
    std::string atFirst = shown();
    Me().Hit(Key::W);
    game->run.Run(0.1);
    // This key jumps ten rows at once, without waiting for a scroll.
    EXPECT_EQ(std::stoi(shown()), std::stoi(atFirst) + 10);
    Me().Hit(Key::E);
    game->run.Run(3);
    // This key scrolls slowly: the goal is not reached after 3 seconds but is after 6. It is the
    // row before the first, as the list is endless.
    EXPECT_NE(std::stoi(shown()), std::stoi(atFirst) - 1);
    game->run.Run(3);
    // The last one is at the top.
    EXPECT_EQ(std::stoi(shown()), std::stoi(atFirst) - 1);
    Me().Hit(Key::Q);
    game->run.Run(0.1);
    EXPECT_EQ(shown(), atFirst);
}

TEST_F(ProbesTest, TheWindowRemovesItselfAfterAPress) {
    EnterZone();
    UIManager::Instance().ShowUI<UITestTemplate>();
    EXPECT_EQ(TextOf("text_btn"), "이름이 바뀐 버튼입니다");
    Me().Push("some_btn");
    EXPECT_EQ(TextOf("text_btn"), "3초 후 지워집니다");
    // The two looks, at 2.5 and 3.5 seconds, enclose the announced 3.
    game->run.Run(2.5);
    EXPECT_TRUE(Newcomer::Sees("some_btn"));
    game->run.Run(1);
    EXPECT_FALSE(Newcomer::Sees("some_btn"));
}

}
}
