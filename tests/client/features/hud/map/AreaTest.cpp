// What the upper right corner tells of the area, and the way to its NPCs.

#include <algorithm>

#include <gmock/gmock.h>

#include "client/data/DataManager.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/features/hud/map/UIClock.h"
#include "client/features/hud/map/UIMapMenu.h"
#include "client/features/hud/map/UIMinimapNpcList.h"
#include "client/features/hud/map/UIMinimap_V2.h"
#include "client/startup/scenes/LoadingManager.h"
#include "client/zone/streaming/ZoneStreaming.h"
#include "engine/device/Preferences.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

using testing::MatchesRegex;

class AreaTest : public PlayWorld {
protected:
    // The places on the village's list.
    static constexpr size_t ElderCard = 0, GuideCard = 2;
    static constexpr Vector3 ElderPlace{2.2f, 0.5f, 6.5f};

    static UIMapMenu& Menu() { return *UIManager::Instance().GetActiveUI<UIMapMenu>(); }
    // The list must be open, since only an active object is found. Each call collects the cards
    // anew.
    static std::vector<Ref<UICardMapNpcList>> Cards() {
        return SceneObject::FindActive("gridContents")->FindAll<UICardMapNpcList>();
    }
    static std::vector<std::string> Listed() {
        std::vector<std::string> texts;
        for (const auto& card : Cards()) texts.push_back(card->Element<Label>("lbl_titlename")->Text());
        return texts;
    }
    // Its place on the list, or -1.
    static int Selected() {
        // The cards are kept in a variable because the position is the distance between two
        // iterators, and both must belong to the same vector.
        std::vector<Ref<UICardMapNpcList>> cards = Cards();
        auto found = std::ranges::find_if(cards, [](auto& card) { return card->Element("obj_select")->IsActive(); });
        return found == cards.end() ? -1 : static_cast<int>(found - cards.begin());
    }
    // The wait makes the next touch one of its own. Without it, two touches of a card would count
    // as a double tap.
    void Touch(size_t card) {
        Me().ChooseCard("gridContents", card);
        Me().Wait(0.6);
    }
    // In the village.
    static Row<AreaSettingData> Area(int areaId) {
        // The zone is fixed at 1, so this gives the village's areas wherever the hero is.
        return DataManager::Get<LoaderZoneSettingData>().GetZoneData(1)->AreaSettings[areaId];
    }
};

TEST_F(AreaTest, AnAreaHasItsNameAndItsNpcs) {
    EXPECT_EQ(Menu().Element<Label>("lbl_areaname")->Text(), Localization::Get("Area_Village"));
    EXPECT_EQ(Menu().Element<Label>("lbl_areatype")->Text(), Localization::Get("UI_Area_Type_Town"));
    EXPECT_EQ(Listed().size(), 14u);
    // The card shows the title first and the name in brackets on a second line.
    EXPECT_EQ(Listed().at(GuideCard),
              Format("{0}\n({1})", Localization::Get("Npc_Guide_Title"), Localization::Get("Npc_Guide")));

    Me().Tap("btn_minimap");
    EXPECT_FALSE(Me().Sees("gridContents"));
    Me().Wait(0.3);
    Me().Tap("btn_npclist");
    EXPECT_TRUE(Me().Sees("gridContents") && Me().Sees("btn_minimap") && !Me().Sees("btn_npclist"));

    // The menu is told of another area while the hero stays where he is. This one has no NPCs, so
    // the list button has nothing to open.
    Menu().UpdateAreaName(Area(2));
    EXPECT_EQ(Menu().Element<Label>("lbl_areaname")->Text(), Localization::Get("Area_Meadow"));
    Me().Wait(0.3);
    Me().Tap("btn_npclist");
    EXPECT_FALSE(Me().Sees("gridContents")) << "nobody lives there";

    // The list waits for the end of a loading screen, unless the player is elsewhere by then.
    LoadingManager::Instance().Loading(eLoadingType::Fade);
    Menu().UpdateAreaName(Area(1));
    Me().Wait(0.5);
    EXPECT_FALSE(Me().Sees("gridContents"));
    // The village's list was put off until the loading ends. This change comes before that, so the
    // list must not appear afterwards.
    Menu().UpdateAreaName(Area(2));
    LoadingManager::Instance().LoadingEnd();
    Me().Await("the end of the loading", [] { return !LoadingManager::Instance().isLoading(); });
    Me().Wait(0.5);
    EXPECT_FALSE(Me().Sees("gridContents"));
    Menu().UpdateAreaName(Area(1));
    // Without a loading screen there is nothing to wait for, and the list opens almost at once.
    Me().Wait(0.1);
    EXPECT_TRUE(Me().Sees("gridContents"));
}

TEST_F(AreaTest, ATouchLeadsToTheNpc) {
    Touch(GuideCard);
    EXPECT_EQ(Selected(), GuideCard);
    // A touch on another card changes the goal of a walk that is under way, and only one card is
    // marked.
    Touch(ElderCard);
    EXPECT_EQ(Selected(), ElderCard);
    // On arrival the NPC becomes the hero's target and the mark on the list goes out.
    Me().Await("the Elder", [] { return Controller().curEnemy() == FindByRow(Elder); }, 20);
    EXPECT_EQ(Selected(), -1);
    EXPECT_LT(DistanceXZ(Hero().Position(), ElderPlace), 4);
    Touch(GuideCard);
    Me().Await("btn_yes");
}

TEST_F(AreaTest, WhoeverIsThereAlreadySpeaksAtOnce) {
    // The first walk only brings the hero to the guide. After that, each round touches the card of
    // someone who is within reach already.
    Touch(GuideCard);
    Me().Await("btn_yes");
    Vector3 place = Hero().Position();
    for (const char* state : {"standing", "amid a blow"}) {
        SCOPED_TRACE(state);
        Me().Push("btn_no");
        Me().Wait(4);
        // The state is compared as a string_view, because two plain pointers would be compared by
        // address and not by their text.
        if (state != std::string_view("standing")) {
            Controller().AutoPlay().SetBattleSearchTarget(Summon(Wolf, Hero().Position() + Vector3{0, 0, -1}));
            // The touch has to fall into the blow itself, so the test waits until the hero is
            // using a skill on the wolf beside him.
            Me().Await("the blow", [] { return Controller().currentState() == ZonePlayer::eState::Skill; }, 5);
        }
        Touch(GuideCard);
        // There is no walk to make, so the mark has gone by the end of the touch.
        EXPECT_EQ(Selected(), -1);
        Me().Await("btn_yes");
        EXPECT_LT(DistanceXZ(Hero().Position(), place), 0.1f);
    }
}

TEST_F(AreaTest, ThePlayerCanEndTheWalk) {
    Touch(GuideCard);
    // This comes 0.6 seconds after the first, so it counts as a second touch and calls the walk
    // off.
    Touch(GuideCard);
    EXPECT_EQ(Selected(), -1);
    EXPECT_TRUE(Hero().Loco.IsStop());

    // No wait follows here, so the touch on the next line comes at once. If both counted, the
    // second would end the walk and nothing would be marked.
    Me().ChooseCard("gridContents", GuideCard);
    Touch(GuideCard);
    EXPECT_EQ(Selected(), GuideCard) << "a double tap is one touch";
    Me().Hold(Key::S, 1.2);
    EXPECT_EQ(Selected(), -1);
    // The hero must also stay where he is once the key is released, and not take up the old walk
    // again.
    Me().Wait(1);
    EXPECT_TRUE(Hero().Loco.IsStop());

    Touch(GuideCard);
    // A place near the hero but off his way, so that reaching it shows that the touch on the
    // ground has replaced the walk to the guide.
    Vector3 place = Hero().Position() + Vector3{3, 0, -3};
    Me().Tap(Newcomer::OnScreen(place));
    Me().Await("the touched place", [&] { return DistanceXZ(Hero().Position(), place) < 1; }, 5);
    EXPECT_EQ(Selected(), -1);

    Touch(GuideCard);
    Controller().AutoPlay().StartAutoBattle();
    EXPECT_EQ(Selected(), -1);
    EXPECT_TRUE(Controller().AutoPlay().IsBattleAutoPlay());
}

TEST_F(AreaTest, TheClockFillsByDayAndByNight) {
    struct Case {
        float hour;
        bool isDay;
        float fill;
    };
    // The sun rises at 5 and sets at 21.
    for (const Case& c : {Case{13, true, 0.5f}, {1, false, 0.5f}, {5, true, 0}}) {
        // The day has 16 hours, and 13 is 8 of them after sunrise, so the clock is half full. The
        // night has 8, and 1 is the fourth after sunset, counted across midnight. At 5 the day has
        // just begun and the clock is empty.
        ZoneStreaming::Instance().DebugTime(c.hour);
        Me().Wait(1.1);
        EXPECT_EQ(Me().Sees("bg_day"), c.isDay) << c.hour;
        EXPECT_EQ(Me().Sees("bg_night"), !c.isDay) << c.hour;
        // The time of the game runs on during the wait, so the fill is only compared roughly.
        EXPECT_NEAR(SceneObject::FindActive("timer")->Get<Image>()->Fill(), c.fill, 0.02f) << c.hour;
    }

    // The setting has to be in place before the clock is created, which is why the test makes a
    // new clock instead of using the one on the HUD.
    Preferences::Instance().SetInt("EnablePosition", 1);
    Ref<UIClock> forDevelopers = UIManager::Instance().CreateUI<UIClock>();
    Me().Wait(2);
    EXPECT_THAT(forDevelopers->Element<Label>("debugtext")->Text(),
                MatchesRegex("\\(.*, .*\\)  fps:[0-9][0-9]\\.[0-9]\nServerTime : .*, GameTime : .*\nRenderScale : .*, "
                             "Screen : [0-9]+x[0-9]+\nCpuLevel : .*, GpuLevel : .*, DemandInterval : .*\n"
                             "TemperatureLevel : .*"));
}

}
}
