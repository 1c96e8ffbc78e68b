/*
 * Checks the small map on the HUD: where its icons lie, whom they stand for, and how it behaves
 * when zones and settings change. The helpers turn a point on the screen back into a place in the
 * world by undoing what the map's material does, so icons can be compared with the characters they
 * mark. Who gets an icon is asked either of the filter directly or by summoning someone and
 * counting icons. The fixture switches the village from its list of NPCs to the map first, and the
 * helpers rely on that map being open.
 */
#include "client/features/hud/map/UIMapMenu.h"
#include "client/features/hud/map/UIMinimap.h"
#include "client/features/hud/map/UIMinimapScalar.h"
#include "client/features/hud/map/UIMinimap_V2.h"
#include "client/features/quests/QuestManager.h"
#include "client/features/worldmap/WorldMapAssets.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/navigation/PathfindManager.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

class MinimapTest : public PlayWorld {
protected:
    // In the village the list of NPCs comes first.
    MinimapTest() {
        Me().Push("btn_minimap");
        // The helpers use the active map without a check, so it has to be open before a test
        // begins.
        Me().Wait(0.3);
    }

    static constexpr int32_t Overlord = 1101;
    static constexpr int32_t Shopkeeper = 2002;
    // A place in the world on the ground plane, where the picture shows water.
    static constexpr Vector2 Lake{112, -118};

    static UIMinimap_V2& Map() { return *UIManager::Instance().GetActiveUI<UIMinimap_V2>(); }
    static std::vector<Ref<UIMinimapIcon>> Icons() { return Map().Element("icons")->FindAll<UIMinimapIcon>(); }
    static Vector2 MiddleOf(const Rectangle& element) {
        // The corners 0 and 2 lie opposite each other, so their mean is the middle even when the
        // element is turned.
        std::array<Vector3, 4> corners = element.Corners();
        return {(corners[0].x + corners[2].x) / 2, (corners[0].y + corners[2].y) / 2};
    }
    // The place in the world that the picture shows at this point of the screen.
    static Vector2 WorldAt(Vector2 screenPoint) {
        Ref<RawImage> background = Map().Element<RawImage>("background");
        // The share runs from -0.5 to 0.5 across the element, with 0 in the middle. Both axes are
        // divided by the width, so the background has to be square.
        Vector2 share = background->Element().FromScreen(screenPoint) / background->Element().Width();
        // Here x is how much of the picture is shown, and z and w are where that part begins. With
        // 0.2 shown from 0.4 on, the middle of the element gives 0.5 * 0.2 + 0.4 = 0.5, the middle
        // of the picture. Offset and size of the ground then turn this into a place in the world.
        Vector4 part = background->GetMaterial()->GetVector("_position");
        Vector2 onPicture{(share.x + 0.5f) * part.x + part.z, (share.y + 0.5f) * part.x + part.w};
        return PathfindManager::Instance().GetOffset() + onPicture * PathfindManager::Instance().GetSize().x;
    }
    static Color PictureAt(Vector2 place) {
        const PathfindManager& ground = PathfindManager::Instance();
        Asset<Texture> picture = Map().Element<RawImage>("background")->GetTexture();
        // One scale serves both axes: a picture 1024 pixels wide for a ground of 512 has 2 pixels
        // to a unit. The place has to lie on the picture.
        Vector2 pixel = (place - ground.GetOffset()) * (static_cast<float>(picture->Width()) / ground.GetSize().x);
        return picture->Pixel(static_cast<int>(pixel.x), static_cast<int>(pixel.y));
    }
    void Leave(const Ref<ZoneBattleCharacter>& character) {
        ZoneObjectManager::Instance().DespawnCharacter(character->zId, 0);
        // The icon does not have to vanish at once, so a count taken before this wait could still
        // include it.
        Me().Wait(0.3);
    }
};

TEST_F(MinimapTest, IconsLieWhereThePictureShowsTheirPlaces) {
    // The picture is loaded in the background, and reading a pixel needs it to be there.
    Me().Await("the picture", [] { return Map().Element<RawImage>("background")->GetTexture() != nullptr; });
    // Blue clearly outweighs red over water. If the picture were upside down, this place would
    // show other ground.
    EXPECT_GT(PictureAt(Lake).b, 1.5f * PictureAt(Lake).r) << "north is up on the picture";

    auto distance = [](Vector2 a, Vector2 b) { return (a - b).Length(); };
    Vector2 arrow = MiddleOf(*Map().Element<Rectangle>("icon_mypc"));
    EXPECT_LT(distance(WorldAt(arrow), Hero().Position2D()), 0.5f);
    // Counted before the boss appears, so that one more icon proves that the last in the list is
    // his.
    size_t others = Icons().size();
    // Behind the hero, as the camera sees it.
    Ref<ZoneBattleCharacter> boss = Summon(Overlord, Hero().Position() + Vector3{9, 0, 9});
    ASSERT_EQ(Icons().size(), others + 1);
    Vector2 icon = MiddleOf(Icons().back()->RectTransform());
    EXPECT_LT(distance(WorldAt(icon), boss->Position2D()), 0.5f);
    // The boss stands diagonally to the world's axes but straight above the arrow on the map, so
    // the map is turned the way the camera looks.
    EXPECT_GT(icon.y, arrow.y + 5);
    EXPECT_NEAR(icon.x, arrow.x, 1);
    Vector3 up = Icons().back()->Object().Up();
    // The map is turned, but its icons must not turn with it.
    EXPECT_NEAR(up.y, 1, 0.01f) << "it stands upright";

    Map().SetMagnification(4);
    Me().Wait(0.3);
    // The point of the arrow from before is used again, so this also shows that the hero keeps his
    // place on the map when the scale changes.
    EXPECT_LT(distance(WorldAt(arrow), Hero().Position2D()), 0.5f);
    EXPECT_LT(distance(WorldAt(MiddleOf(Icons().back()->RectTransform())), boss->Position2D()), 0.5f);
}

TEST_F(MinimapTest, ATouchBesideTheButtonsAtTheTopIsNoneOnTheWorld) {
    // The layout depends on the width of the screen, so the gaps between buttons are tried on
    // several. The safe area has to change along with it.
    for (int width : {1440, 1920, 2520}) {
        game->device.screen.width = width;
        game->device.screen.safeArea.width = static_cast<float>(width);
        Me().Wait(0.2);
        // A walk to a far place serves as the detector: a touch that got through to the world
        // would break it off, and IsQuestAutoPlay() would turn false.
        Controller().AutoPlay().StartAutoTask(
            {.zoneId = SceneLoader::Instance().CurrentZoneId(), .place = Hero().Position() + Vector3{0, 0, -30}});
        for (const Ref<SceneObject>& panel : Map().Object().Children()) {
            if (!panel->Get<Image>()) continue;
            Vector3 corner = panel->Get<Rectangle>()->Corners()[0];
            // The point lies 8 pixels inside a corner of the panel, on its surface but away from
            // the buttons in its middle.
            Me().Tap({corner.x + 8, corner.y + 8});
            EXPECT_TRUE(Controller().AutoPlay().IsQuestAutoPlay()) << width << ", " << corner.x;
        }
    }
}

TEST_F(MinimapTest, ItShowsThoseWhoMatterNearby) {
    using enum MinimapView::eMinimapIcon;
    // Without quests the elder has no reason for an icon, while the shopkeeper has one by trade.
    QuestManager::Instance().SetReceiveQuest({}, 0);
    Me().Wait(0.3);
    EXPECT_EQ(Map().Filter(*FindByRow(Shopkeeper)), NPCShop);
    EXPECT_EQ(Map().Filter(*FindByRow(Elder)), None) << "he offers nothing";
    // The hero has an arrow of his own and must not get an icon as well.
    EXPECT_EQ(Map().Filter(Hero()), None);

    size_t others = Icons().size();
    auto appears = [&](int32_t row, float distance) {
        Ref<ZoneBattleCharacter> someone = Summon(row, Hero().Position() + Vector3{distance, 0, 0});
        // The count is taken without a wait, so an icon has to be there as soon as its character
        // is.
        bool isShown = Icons().size() > others;
        Leave(someone);
        EXPECT_EQ(Icons().size(), others) << "it has left";
        return isShown;
    };
    // The reach shrinks as the scale grows: a scale of 2 gives 50 units. The two checks that
    // follow lie half a unit inside and outside of it.
    float radius = 100 / VantaOptions::minimap.savedRadarScale;
    EXPECT_TRUE(appears(Overlord, radius - 0.5f));
    EXPECT_FALSE(appears(Overlord, radius + 0.5f));
    // The wolf is well within reach, so it is its kind that leaves it out and not the distance.
    EXPECT_FALSE(appears(Wolf, 5));

    Ref<ZoneBattleCharacter> overlord = Summon(Overlord, Hero().Position() + Vector3{5, 0, 0});
    overlord->SetDead(true);
    // The overlord got an icon at this distance while alive, so only his death can be the reason
    // now.
    EXPECT_EQ(Map().Filter(*overlord), None);
}

TEST_F(MinimapTest, ItShowsWhomQuestsAskFor) {
    using enum MinimapView::eMinimapIcon;
    // The story leads to the elder and the slimes, the change of class to the guard and the wolves.
    constexpr int32_t Guard = 2005;
    std::vector<QuestPacket> quests;
    // All four are under way at once, so the filter must tell for each character which kind of
    // quest asks for it.
    for (int32_t id : {1, 2, 201, 202}) quests.push_back({.questId = id, .state = eQuestState::Proceeding});
    QuestManager::Instance().SetReceiveQuest(quests, 0);
    EXPECT_EQ(Map().Filter(*FindByRow(Elder)), NPCQuestMain);
    EXPECT_EQ(Map().Filter(*FindByRow(Guard)), NPCQuestClassChange);
    EXPECT_EQ(Map().Filter(*Summon(Slime, Hero().Position(), 90001)), MonsterQuestMain);
    EXPECT_EQ(Map().Filter(*Summon(Wolf, Hero().Position(), 90002)), MonsterQuestClassChange);
}

TEST_F(MinimapTest, AZoneWithoutAPictureStillHasIcons) {
    Map().UpdateMap("Village");
    // This follows at once, while the village's picture may still be loading. After the wait, a
    // picture that arrived late must not have been put on the map of another zone.
    Map().UpdateMap("Nowhere");
    Me().Wait(1);
    EXPECT_FALSE(Map().Element<RawImage>("background")->GetTexture());
    EXPECT_FALSE(Icons().empty());
}

TEST_F(MinimapTest, ThePictureOfTheNextZoneComesBehindItsLoadingScreen) {
    constexpr int32_t WayOutOfTheVillage = 4;
    // Throws away what was sent before, so that the wait below only ends with the message of this
    // journey.
    TakeSent<CS_ZoneMySpawn>();
    Controller().SendTeleport(eTeleportType::Fixed, WayOutOfTheVillage);
    Me().Await("the scenery", [this] { return !TakeSent<CS_ZoneMySpawn>().empty(); });
    // The client reports for its spawn while the loading screen is still up. The picture has to be
    // loaded by then, or the player would see the map without it.
    EXPECT_TRUE(WorldMapAssets::Instance().Minimap("Cave").Succeeded());
    Me().AwaitZone();
}

TEST_F(MinimapTest, ThePanelIsForTheOlderMap) {
    UIManager& windows = UIManager::Instance();
    MiniMapOptions& options = VantaOptions::minimap;
    float alpha = options.alpha;
    // The same call opens the panel and, further down, closes it again.
    UIMinimap_V2::OnClickMinimap();
    Me().Await("btn_lock");
    Me().Tap("magLevel2");
    windows.GetUI<UIMinimapScalar>()->SetAlpha(0);
    // For the newer map the scale is 2 here, while the same button sets 3 for the older one. The
    // transparency does not follow the panel at all.
    EXPECT_EQ(options.savedRadarScale, 2);
    EXPECT_EQ(options.alpha, alpha);
    UIMinimap_V2::OnClickMinimap();
    EXPECT_FALSE(Me().Sees("btn_lock"));
    windows.CloseUI<UIMinimapScalar>();

    // It has a button of the same name.
    windows.CloseUI<UIMapMenu>();
    Ref<UIMinimap> older = windows.ShowUI<UIMinimap>();
    Me().Tap("btn_minimap");
    Me().Await("btn_lock");
    // The first level comes last, so that its 2 is a real change from the 4 before it.
    for (auto [button, scale] : {std::pair("magLevel2", 3), {"magLevel3", 4}, {"magLevel1", 2}}) {
        Me().Push(button);
        EXPECT_EQ(options.savedRadarScale, static_cast<float>(scale));
    }
    windows.GetUI<UIMinimapScalar>()->SetAlpha(0.5f);
    // The map does not take the panel's value as it is: 0.5 becomes 0.45, and the same number is
    // stored in the options.
    EXPECT_NEAR(older->GetAlpha(), 0.45f, 0.001f);
    EXPECT_NEAR(options.alpha, 0.45f, 0.001f);
}

}
}
