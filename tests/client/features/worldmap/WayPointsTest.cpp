#include <gmock/gmock.h>

#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/features/worldmap/WorldMapContents.h"
#include "client/features/worldmap/waypoints/UICardTeleportSpot.h"
#include "client/features/worldmap/waypoints/UIPopupWayPointEdit.h"
#include "client/features/worldmap/waypoints/UIWidgetTeleportSave.h"
#include "client/protocol/Teleport.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "demo/server/Tables.h"
#include "engine/ui/Dropdown.h"
#include "tests/client/TextIn.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;

class WayPointsTest : public BagWorld {
protected:
    static constexpr int32_t Waystone = 545;

    // The oldest first.
    void Know(std::vector<std::string> titles) {
        Record().wayPoints.clear();
        for (const std::string& title : titles) {
            int64_t number = ++Record().lastWayPoint;
            DateTime date = ServerPlayer().world.now + TimeSpan::FromSeconds(static_cast<double>(number));
            Record().wayPoints.push_back({.idx = number, .zoneId = 1, .posZ = 20, .title = title, .regDate = date});
        }
        WorldMapContents::ReqWayPointList();
        Me().Wait(0.1);
    }
    void Open() {
        Me().Push("btn_waypoint");
        Me().Wait(0.3);
    }
    static UIWidgetTeleportSave& Window() { return *UIManager::Instance().GetActiveUI<UIWidgetTeleportSave>(); }
    static std::vector<Ref<UICardTeleportSpot>> Cards() {
        std::vector<Ref<UICardTeleportSpot>> cards = Window()
                                                         .Element<ReusableScrollRect>("scroll_places")
                                                         ->reusableContent()
                                                         .GetSlotObjectList<UICardTeleportSpot>();
        std::erase_if(cards, [](const Ref<UICardTeleportSpot>& card) { return !card->IsActive(); });
        return cards;
    }
    // The selected one in brackets, and new ones with an asterisk.
    static std::vector<std::string> Listed() {
        std::vector<std::string> titles;
        for (const Ref<UICardTeleportSpot>& card : Cards()) {
            std::string title = TextIn(*card, "lbl_title") + (card->Element("obj_reddot")->IsActive() ? "*" : "");
            titles.push_back(card->Element("obj_select")->IsActive() ? "[" + title + "]" : title);
        }
        return titles;
    }
    void Save(const std::string& name) {
        Window().Element<InputField>("input_name")->SetText("");
        if (!name.empty()) Me().Write("input_name", name);
        Me().Push("btn_save");
        Me().Wait(0.3);
    }
    std::vector<int64_t> Journeys() {
        std::vector<int64_t> places;
        for (const CS_Teleport& request : TakeSent<CS_Teleport>()) {
            EXPECT_EQ(request.type, eTeleportType::Custom);
            places.push_back(request.targetValue);
        }
        return places;
    }
};

TEST_F(WayPointsTest, ThePlayerChoosesTheirOrder) {
    Know({"Mill", "oak", "Bridge"});
    Open();
    struct Case {
        int choice;
        std::vector<std::string> titles;
    };
    const Case cases[] = {
        {1, {"Mill", "oak", "[Bridge]"}},
        {2, {"oak", "Mill", "[Bridge]"}},
        {3, {"[Bridge]", "Mill", "oak"}},
        {0, {"[Bridge]", "oak", "Mill"}},
    };
    for (const auto& [choice, titles] : cases) {
        Window().Element<Dropdown>("btn_drop")->SetValue(choice);
        EXPECT_EQ(Listed(), titles) << choice;
    }
    Window().Element<Dropdown>("btn_drop")->SetValue(3);
    Save("Zoo");
    EXPECT_THAT(Listed(), ElementsAre("Zoo*", "[Bridge]", "Mill", "oak")) << "a new place is on top in any order";
    Window().Close();
    Open();
    EXPECT_THAT(Listed(), ElementsAre("[Bridge]", "Mill", "oak", "Zoo")) << "the order is remembered";
}

TEST_F(WayPointsTest, APlaceIsSavedUnderItsNameOrThatOfTheArea) {
    Know({});
    Open();
    EXPECT_TRUE(Window().Element("obj_empty")->IsActive());
    EXPECT_EQ(TextIn(Window(), "lbl_regcount"), "<color=#ffd34e>0</color>/100");
    Save("A name of 25 characters!!");
    Save("");
    EXPECT_THAT(Listed(), ElementsAre(Localization::Get("Area_Village") + "*", "[A name of 25 chara*]"));
    EXPECT_FALSE(Window().Element("obj_empty")->IsActive());

    Row<AreaSettingData> area = Controller().GetAreaSettingData();
    // As if the server had the character elsewhere.
    tables.Set(demo::Tables::Get<LoaderZoneSettingData>().GetAreaSettingData(area->ZoneId, area->AreaId)->CanRemember,
               false);
    Save("Here");
    AwaitText("UIPK_CannotTeleportArea");
    tables.Set(area->CanRemember, false);
    Save("Here");
    AwaitText("SystemMessage_RememberPlace_RegistrationImpossibleArea");
    EXPECT_EQ(Record().wayPoints.size(), 2u);
}

TEST_F(WayPointsTest, ADoubleTapSavesThePlaceOnce) {
    Know({});
    Open();
    for (int i = 0; i < 2; ++i) {
        Me().Tap("btn_save");
        Me().Wait(0.1);
    }
    Me().Wait(0.3);
    EXPECT_EQ(Record().wayPoints.size(), 1u);
}

TEST_F(WayPointsTest, AnotherAreaLeavesWhatThePlayerWrites) {
    Open();
    auto nameIn = [](const char* area) {
        for (Row<AreaSettingData> row : DataManager::Get<LoaderZoneSettingData>().GetAreaSettingDataList(1)) {
            if (row->AreaNameKey.Value() == area) Controller().OnAreaChange(row);
        }
        return Window().Element<InputField>("input_name")->Text();
    };
    EXPECT_EQ(nameIn("Area_Meadow"), Localization::Get("Area_Meadow"));
    Window().Element<InputField>("input_name")->SetText("");
    Me().Write("input_name", "Slimes");
    EXPECT_EQ(nameIn("Area_Village"), "Slimes");
    Me().Push("btn_save");
    Me().Wait(0.3);
    EXPECT_EQ(nameIn("Area_Meadow"), Localization::Get("Area_Meadow")) << "the next place is another one";
}

TEST_F(WayPointsTest, TheSelectedPlaceIsRenamedAndDeleted) {
    Know({"Bridge", "Mill", "Oak"});
    Open();
    Me().Tap(Cards().at(1)->RectTransform());
    Me().Push("btn_edit");
    Me().Write("InputField", "<b>Old</b> mill");
    Me().Push("btn_yes");
    Me().Wait(0.3);
    EXPECT_THAT(Listed(), ElementsAre("Oak", "[" + PlainText("<b>Old</b> mill") + "]", "Bridge"));
    Me().Push("btn_delete");
    Me().Push("btn_yes");
    Me().Wait(0.3);
    EXPECT_THAT(Listed(), ElementsAre("[Oak]", "Bridge"));
    EXPECT_EQ(Record().wayPoints.size(), 2u);

    Know({});
    for (const char* key : {"btn_edit", "btn_delete"}) {
        EXPECT_FALSE(Window().Element<Button>(key)->IsInteractable()) << key << " without any place";
    }
}

TEST_F(WayPointsTest, TheOtherPopupForNamesBeginsWithThePresentOne) {
    Know({"Mill"});
    UIManager::Instance().ShowUI<UIPopupWayPointEdit>()->SetData(*WorldMapContents::Instance().LstWayPoints().at(0));
    Me().Push("btn_yes");
    EXPECT_TRUE(Newcomer::Sees("UIPopupWayPointEdit")) << "the name is the same";
    Me().Write("input", "s");
    Me().Push("btn_yes");
    EXPECT_FALSE(Newcomer::Sees("UIPopupWayPointEdit"));
    EXPECT_EQ(Record().wayPoints.at(0).title, "Mills");
}

TEST_F(WayPointsTest, TwoTouchesAtOnceLeadThere) {
    Know({"Bridge", "Mill"});
    Open();
    auto touchTwice = [this](double pause) {
        // The card stays the same while its selection changes.
        Me().Tap(Cards().at(1)->RectTransform());
        Me().Wait(pause);
        Me().Tap(Cards().at(1)->RectTransform());
        Me().Wait(0.1);
    };
    touchTwice(0.5);
    EXPECT_THAT(Journeys(), ElementsAre());
    Me().Wait(0.5);
    touchTwice(0.2);
    EXPECT_THAT(Journeys(), ElementsAre(Record().wayPoints.at(0).idx));
    Me().Wait(2);
    EXPECT_NEAR(Hero().Position().z, 20, 1);
}

TEST_F(WayPointsTest, ATouchAsTheListMovesLeadsNowhere) {
    Know(std::vector<std::string>(20, "Mill"));
    Open();
    Window().Element<ReusableScrollRect>("scroll_places")->MoveToScroll(10);
    Me().Wait(0.5);
    auto touch = [this] {
        Me().Tap(*Cards().at(1)->Element<Rectangle>("btn_teleport"));
        Me().Wait(0.1);
    };
    Me().Tap("btn_save");
    Me().Wait(0.1);
    touch();
    EXPECT_THAT(Journeys(), ElementsAre()) << "the new place has come, and the list has returned to its top";
    Me().Wait(0.3);
    touch();
    EXPECT_THAT(Journeys(), ElementsAre(Record().wayPoints.at(19).idx));
}

TEST_F(WayPointsTest, AWaystoneOpensThemAndIsTheirPrice) {
    Know({"Mill"});
    demo::Goods(ServerPlayer()).TakeAny(Waystone, Bag().GetItemStackCount(Waystone) - 1);
    Me().Wait(0.1);
    Use(First(Waystone));
    Me().Wait(0.5);
    InventoryManager::ItemLock(First(Waystone), true);
    Me().Wait(0.1);
    EXPECT_EQ(TextIn(Window(), "lbl_itemcount"), "1");
    Me().Push("btn_teleport");
    Me().Wait(2);
    Open();
    EXPECT_EQ(TextIn(Window(), "lbl_itemcount"), "0");
    Journeys();
    Me().Push("btn_teleport");
    AwaitText("SystemMessage_RememberPlace_NotEnoughMoveItem");
    EXPECT_THAT(Journeys(), ElementsAre());
}

}
}
