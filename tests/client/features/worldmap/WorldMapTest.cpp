#include <gmock/gmock.h>

#include "client/data/DataManager.h"
#include "client/data/loaders/zone/LoaderTeleportLinkData.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/quests/UIQuestWindow.h"
#include "client/features/worldmap/UIWorldMapWindow.h"
#include "client/features/worldmap/WorldMapContents.h"
#include "client/features/worldmap/places/UICardMapPlace.h"
#include "client/features/worldmap/places/UICardZoneSpot.h"
#include "client/platform/options/VantaOptions.h"
#include "client/ui/UINeighbours.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Slider.h"
#include "tests/client/TableChanges.h"
#include "tests/client/TextIn.h"
#include "tests/client/features/party/PartyWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Rows of TeleportLinkData.
constexpr int Village = 1;
constexpr int Bridge = 2;
constexpr int Ruin = 5;
constexpr int Mine = 6;
constexpr int Lake = 7;
constexpr int DeepHall = 25;
constexpr int NorthMeadow = 28;
constexpr int SouthMeadow = 29;

constexpr int Gorge = 31;

constexpr int Vale = 1;
constexpr int Cave = 3;
constexpr int Trial = 5;

class WorldMapTest : public PartyWorld {
protected:
    WorldMapTest() {
        Me().Push("btn_map");
        Me().Wait(1.5);
    }

    static UIWorldMapWindow& Map() { return *UIManager::Instance().GetActiveUI<UIWorldMapWindow>(); }
    static std::vector<Ref<UIMapPointIcon>> Icons() { return Map().Object().FindAll<UIMapPointIcon>(); }
    static UIMapPointIcon& Icon(int place) {
        for (const Ref<UIMapPointIcon>& icon : Icons()) {
            if (icon->LinkData()->Id == place) return *icon;
        }
        throw std::runtime_error("it is not on the map");
    }
    static std::vector<int> OnMap() {
        std::vector<int> places;
        for (const Ref<UIMapPointIcon>& icon : Icons()) places.push_back(icon->LinkData()->Id);
        return places;
    }
    static std::vector<Ref<UICardZoneSpot>> Rows() {
        std::vector<Ref<UICardZoneSpot>> rows = Map().Object().FindAll<UICardZoneSpot>();
        std::erase_if(rows, [](const Ref<UICardZoneSpot>& row) { return !row->LinkData(); });
        return rows;
    }
    static std::vector<int> OnList() {
        std::vector<int> places;
        for (const Ref<UICardZoneSpot>& row : Rows()) places.push_back(row->LinkData()->Id);
        return places;
    }
    // On the map, on the list and on the card; 0 is none.
    static std::vector<int> Selected() {
        std::vector<int> places(3);
        for (const Ref<UIMapPointIcon>& icon : Icons()) {
            if (icon->Element("obj_select")->IsActive()) places[0] = icon->LinkData()->Id;
        }
        for (const Ref<UICardZoneSpot>& row : Rows()) {
            if (row->selectToggle()->IsOn()) places[1] = row->LinkData()->Id;
        }
        Ref<UICardMapPlace> card = UIManager::Instance().GetActiveUI<UICardMapPlace>();
        if (card) places[2] = CellOf(card->Data(), &TeleportLinkData::Id);
        return places;
    }
    void TouchRow(size_t row) {
        Me().Tap(Rows().at(row)->RectTransform());
        Me().Wait(1.2);
    }
    void Push(const std::string& key) {
        Me().Push(key);
        Me().Wait(0.3);
    }
    void Zoom(float zoom) {
        Map().Element<Slider>("slr_scale")->SetValue(zoom);
        Me().Wait(0.1);
    }

    // From the middle of what is seen of the map, in UI units.
    static Vector2 Seen(UIBase& icon) {
        Rect place = Map().Element<Rectangle>("scrollview")->AreaOf(icon.RectTransform());
        return {place.x + place.width / 2, place.y + place.height / 2};
    }
    static std::vector<Ref<UIDungeonPointIcon>> Markers(std::string_view kind) {
        std::vector<Ref<UIDungeonPointIcon>> markers = Map().Object().FindAll<UIDungeonPointIcon>();
        std::erase_if(markers, [kind](const auto& marker) { return !marker->Element(kind)->IsActive(); });
        return markers;
    }
    static std::vector<Vector2> Companions() {
        std::vector<Vector2> places;
        for (const Ref<UIDungeonPointIcon>& marker : Markers("obj_party")) places.push_back(marker->Positon());
        return places;
    }
    void TellPlaces(std::vector<ActorPosPacket> places) {
        Tell(SC_WorldMapSync{Result::Success, std::move(places)});
        Me().Wait(0.1);
    }
    static std::string Picture() {
        Ref<RawImage> picture = Map().Element<RawImage>("localMap");
        return picture->IsActiveAndEnabled() ? picture->GetTexture()->name : "";
    }
    static UIWorldAreaIcon& NameOf(size_t zone) { return *Map().Object().FindAll<UIWorldAreaIcon>().at(zone); }
};

TEST_F(WorldMapTest, TheCharacterIsInTheMiddleAndPlacesAreWhereTheyBelong) {
    ASSERT_EQ(Markers("obj_myPC").size(), 1u);
    Vector2 hero = Seen(*Markers("obj_myPC")[0]);
    EXPECT_LT(hero.Length(), 2);
    // 385 units of the world are as wide as the map, which is 1920 units at a zoom of 1.
    for (float zoom : {1.0f, 2.0f, 3.0f}) {
        Zoom(zoom);
        Vector2 way = Seen(Icon(Ruin)) - Seen(Icon(Lake));
        Vector2 wayInWorld{98 - 64, 109 + 104};
        EXPECT_LT((way - wayInWorld * (zoom * 1920 / 385)).Length(), 1) << zoom;
    }
    Zoom(1.9f);
    EXPECT_EQ(TextIn(Icon(Village), "lbl_name"), "");
    Zoom(2);
    EXPECT_NE(TextIn(Icon(Village), "lbl_name"), "");
}

TEST_F(WorldMapTest, ZoomingKeepsWhatIsInTheMiddle) {
    TouchRow(2);
    ASSERT_LT(Seen(Icon(Ruin)).Length(), 2);
    for (float zoom : {3.0f, 1.7f, 2.0f}) {
        Zoom(zoom);
        EXPECT_LT(Seen(Icon(Ruin)).Length(), 2) << zoom;
    }
}

TEST_F(WorldMapTest, APlaceIsSelectedEverywhere) {
    // Those with a part of the zone in their names come last: 남쪽, 북쪽.
    ASSERT_THAT(OnList(), ElementsAre(Village, Bridge, Ruin, Mine, Lake, SouthMeadow, NorthMeadow));
    EXPECT_THAT(OnMap(), ElementsAre(Village, Bridge, Ruin, Mine, Lake, SouthMeadow, NorthMeadow));
    Me().Tap(Icon(Village).RectTransform());
    Me().Wait(1.2);
    EXPECT_THAT(Selected(), ElementsAre(Village, Village, Village));
    TouchRow(4);
    EXPECT_THAT(Selected(), ElementsAre(Lake, Lake, Lake));
    TouchRow(4);
    EXPECT_THAT(Selected(), ElementsAre(0, 0, 0));
    TouchRow(2);
    Push("btnClose");
    EXPECT_THAT(Selected(), ElementsAre(0, 0, 0));
}

TEST_F(WorldMapTest, TheCardStaysInSight) {
    Zoom(1);
    for (size_t row = 0; row < 7; ++row) {
        TouchRow(row);
        Rect card = Map()
                        .Element<Rectangle>("scrollview")
                        ->AreaOf(UIManager::Instance().GetActiveUI<UICardMapPlace>()->RectTransform());
        Rect seen = Map().Element<Rectangle>("scrollview")->Area();
        EXPECT_EQ(card, card.Common(seen)) << row;
    }
}

TEST_F(WorldMapTest, APlaceOfADungeonIsInSightAndCanBeSelected) {
    Map().SetData(Trial);
    Me().Wait(1);
    EXPECT_FALSE(Me().Sees("ani_list"));
    Me().Tap(Icon(Gorge).RectTransform());
    Me().Wait(1.2);
    EXPECT_TRUE(Me().Sees("btn_teleport"));
    Push("btnClose");
    EXPECT_FALSE(Me().Sees("btn_teleport"));
}

TEST_F(WorldMapTest, FiltersHidePlacesOfTheirKind) {
    EXPECT_TRUE(Map().Element("obj_filter_on_Field")->IsActive());
    Me().Tap(*Map().Element<Rectangle>("btn_filter_Dungeon"));
    EXPECT_FALSE(Map().Element("obj_filter_on_Dungeon")->IsActive()) << "the vale has none";
    TouchRow(2);
    Push("btn_filter_Field");
    EXPECT_FALSE(Map().Element("obj_filter_on_Field")->IsActive());
    EXPECT_THAT(OnList(), ElementsAre(Village, Ruin));
    EXPECT_THAT(OnMap(), ElementsAre(Village, Ruin));
    EXPECT_THAT(Selected(), ElementsAre(0, 0, 0));
    Push("btn_filter_Castle");
    Push("btn_filter_Camp");
    EXPECT_TRUE(Me().Sees("txt_nolist"));
    Push("btn_filter_Field");
    EXPECT_THAT(OnMap(), ElementsAre(Bridge, Mine, Lake, SouthMeadow, NorthMeadow));
    Map().SetData(Cave);
    Me().Wait(0.5);
    EXPECT_TRUE(Map().Element("obj_filter_on_Dungeon")->IsActive());
    EXPECT_EQ(Map().Element<Graphic>("obj_filter_on_Dungeon")->Factor(), Color()) << "as dark as if there were none";
}

TEST_F(WorldMapTest, BookmarksHaveAListOfTheirOwn) {
    for (size_t row : {4, 2}) {
        TouchRow(row);
        Push("btn_bookmark");
    }
    EXPECT_EQ(OnMap().size(), 7u);
    Push("tab_BookMark");
    EXPECT_THAT(OnList(), ElementsAre(Lake, Ruin));
    EXPECT_THAT(OnMap(), ElementsAre(Lake, Ruin));
    EXPECT_EQ(TextIn(Map(), "lbl_BookMarkCount"), "2 / 10");
    TouchRow(1);
    Me().Tap(*Rows()[0]->Element<Rectangle>("btn_favorite"));
    Me().Wait(0.3);
    EXPECT_THAT(OnMap(), ElementsAre(Ruin));
    EXPECT_THAT(Selected(), ElementsAre(Ruin, Ruin, Ruin));
    Push("btn_bookmark");
    EXPECT_THAT(OnMap(), IsEmpty());
    EXPECT_THAT(Selected(), ElementsAre(0, 0, 0));
    EXPECT_TRUE(Me().Sees("txt_nobookmark"));
}

TEST_F(WorldMapTest, ADoubleTapCountsOnce) {
    auto tapTwice = [this](Player::Place place) {
        for (int i = 0; i < 2; ++i) {
            Me().Tap(place);
            Me().Wait(0.1);
        }
        Me().Wait(0.5);
    };
    TouchRow(2);
    tapTwice("btn_bookmark");
    tapTwice(*Rows().at(3)->Element<Rectangle>("btn_favorite"));
    EXPECT_EQ(WorldMapContents::Instance().TotalBookMarkCount(), 2);
    tapTwice("btn_filter_Field");
    EXPECT_FALSE(Map().Element("obj_filter_on_Field")->IsActive());
    Push("btn_world");
    Me().Wait(1);
    Vector2 mountain = Player::Place(NameOf(1).RectTransform()).point;
    tapTwice({mountain.x, mountain.y - 60});
    EXPECT_TRUE(Me().Sees("btn_enter"));
}

TEST_F(WorldMapTest, MembersOfThePartyAreShownWhereTheyAre) {
    Tell(PartyOf({"me", "Ann", "Ben"}));
    TellPlaces({{MyId(), 1, 2, Vale}, {IdOf("Ann"), 10, 20, Vale}, {IdOf("Ben"), 30, 40, Cave}});
    EXPECT_THAT(Companions(), ElementsAre(Vector2{10, 20}));
    Ref<UIDungeonPointIcon> ann = Markers("obj_party")[0];
    TellPlaces({{IdOf("Ann"), 11, 21, Vale}, {IdOf("Ben"), 30, 40, Cave}});
    EXPECT_THAT(Companions(), ElementsAre(Vector2{11, 21}));
    EXPECT_EQ(Markers("obj_party")[0], ann);
    EXPECT_EQ(Markers("obj_myPC").size(), 1u);

    Map().SetData(Cave);
    Me().Wait(0.5);
    EXPECT_THAT(Companions(), ElementsAre(Vector2{30, 40}));
    EXPECT_THAT(Markers("obj_myPC"), IsEmpty());
    Tell(PartyOf({"me", "Ann"}));
    EXPECT_THAT(Companions(), IsEmpty()) << "Ben has left";
}

TEST_F(WorldMapTest, APlaceCanBeSelectedBeforeTheMapArrives) {
    Map().SetData(Cave);
    Rows().at(1)->selectToggle()->SetOn(true);
    Me().Wait(1.5);
    EXPECT_THAT(Selected(), ElementsAre(DeepHall, DeepHall, DeepHall));
    EXPECT_LT(Seen(Icon(DeepHall)).Length(), 2);
}

TEST_F(WorldMapTest, OnlyTheMapOfTheShownZoneIsSeen) {
    std::string vale = Picture();
    EXPECT_NE(vale, "");
    // The map of the cave comes later.
    Map().SetData(Cave);
    EXPECT_EQ(Picture(), "");
    Map().SetData(Vale);
    Me().Wait(1);
    EXPECT_EQ(Picture(), vale);

    TableChanges tables;
    const Text& cave = DataManager::Get<LoaderZoneSettingData>().GetZoneData(Cave)->NavMeshName;
    tables.Set(cave, "Nowhere");
    Map().SetData(Cave);
    Me().Wait(1);
    EXPECT_EQ(Picture(), "");
    tables.Restore();
    Map().SetData(Cave);
    Me().Wait(1);
    EXPECT_NE(Picture(), "");
    EXPECT_NE(Picture(), vale);
    Push("btn_findmypivot");
    EXPECT_EQ(Picture(), vale);
}

TEST_F(WorldMapTest, AZoneIsChosenInTheModelOfTheWorld) {
    // The names load after the player has turned back.
    Map().Element<Button>("btn_world")->Clicked();
    Map().SetData(Vale);
    Me().Wait(1);

    GuildManager::Instance().EnemyTargetZoneId = Cave;
    Push("btn_world");
    Me().Wait(1);
    EXPECT_TRUE(NameOf(0).Element("obj_mycharacter")->IsActive());
    EXPECT_FALSE(NameOf(0).Element("obj_guild_enemy")->IsActive());
    EXPECT_TRUE(NameOf(1).Element("obj_guild_enemy")->IsActive());

    auto touchMountain = [this] {
        Vector2 name = Player::Place(NameOf(1).RectTransform()).point;
        Me().Tap({name.x, name.y - 60});
        Me().Wait(0.3);
    };
    touchMountain();
    EXPECT_TRUE(NameOf(1).Element("btn_enter")->IsActive());
    touchMountain();
    EXPECT_FALSE(Me().Sees("btn_enter"));
    touchMountain();
    Push("btn_enter");
    EXPECT_TRUE(Me().Sees("localMap"));
    EXPECT_EQ(TextIn(Map(), "lbl_zonename"), "반짝이는 동굴");
}

TEST_F(WorldMapTest, ClosingLeavesNothingBehind) {
    EXPECT_EQ(GameView::Get().CurrentUILevel(), CameraUILevel::Simple);
    GuildManager::Instance().EnemyTargetZoneId = Cave;
    TouchRow(2);
    Push("btn_bookmark");
    Push("btn_close");
    EXPECT_FALSE(UIManager::Instance().GetUI<UICardMapPlace>());
    EXPECT_EQ(GameView::Get().CurrentUILevel(), CameraUILevel::Default);
    EXPECT_EQ(GuildManager::Instance().EnemyTargetZoneId, 0);
    EXPECT_EQ(VantaOptions::worldmap.GetBookMark().Find(Vale)->size(), 1u);

    // A screen that opens from the map keeps the HUD hidden.
    Push("btn_map");
    UIManager::Instance().ShowUI<UIQuestWindow>();
    Me().Wait(0.5);
    EXPECT_FALSE(UIManager::Instance().GetUI<UIWorldMapWindow>());
    EXPECT_EQ(GameView::Get().CurrentUILevel(), CameraUILevel::Simple);
}

}
}
