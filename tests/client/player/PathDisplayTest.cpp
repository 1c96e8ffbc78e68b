/*
 * Checks the trail of markers that PathDisplay lays from a walking character to its destination,
 * on a drawn ground of 60 columns and 20 rows. A test starts the character's Loco, calls Show with
 * the destination and then moves the walker with Trail, which runs the world for a moment and
 * describes the visible markers as text. The display keeps its state between those calls, so their
 * order is part of each case.
 */
#include "client/player/PathDisplay.h"
#include "client/zone/objects/ZoneCharacter.h"
#include "engine/physics/Physics.h"
#include "tests/client/DrawnGround.h"
#include "tests/client/GameWorld.h"

namespace vanta {
namespace {

class PathDisplayTest : public GameWorld<Physics> {
protected:
    PathDisplayTest() {
        LoadDrawnGround(std::vector(20, std::string(60, '.')));
        // Each prefab holds just its name, by which Trail tells the two kinds of marker apart.
        for (const char* name : {"MovePoint", "MoveEndPoint"}) {
            folder.Write(Format("content/Util/{0}.prefab", name), name);
        }
    }

    // Where the markers are along the way, and that of the destination.
    std::string Trail(Vector2 walker) {
        character->Loco.SetPosition(ToVector3(walker));
        run.Run(0.1);
        std::vector<float> places;
        std::string end;
        for (const Ref<SceneObject>& marker : display->Object().Children()) {
            if (marker->IsActive() && marker->Name() == "MovePoint") places.push_back(marker->Position().x);
            if (marker->IsActive() && marker->Name() == "MoveEndPoint")
                end = Format("end at {0:F1}", marker->Position().x);
        }
        // Without markers on the way only the end is told, and an empty text means that nothing is
        // visible.
        if (places.empty()) return end;
        auto [first, last] = std::ranges::minmax(places);
        return Format("{0}: {1:F1} to {2:F1}{3}", places.size(), first, last, end.empty() ? end : ", " + end);
    }

    Ref<ZoneCharacter> character = SceneObject::Create("Walker")->Add<ZoneCharacter>();
    Ref<PathDisplay> display = SceneObject::Create("Player")->Add<PathDisplay>();
};

TEST_F(PathDisplayTest, TenMarkersAheadOfTheCharacterLeadToTheEnd) {
    character->Loco.Init(0.5f, {1, 0, 2}, {1, 0, 0}, 5);
    display->Show(character, {55, 0, 2});
    // The markers are 1.5 apart: 4.0 + 9 * 1.5 = 17.5.
    EXPECT_EQ(Trail({1, 2}), "10: 4.0 to 17.5");
    EXPECT_EQ(Trail({13, 2}), "10: 14.5 to 28.0");
    EXPECT_EQ(Trail({25, 2}), "10: 26.5 to 40.0");
    EXPECT_EQ(Trail({13, 2}), "10: 14.5 to 28.0") << "also on the way back";
    Trail({25, 2});
    Trail({37, 2});
    EXPECT_EQ(Trail({46, 2}), "5: 47.5 to 53.5, end at 55.0");
    EXPECT_EQ(Trail({53, 2}), "");
    EXPECT_EQ(display->Object().ChildCount(), 11u) << "they are used again";
    EXPECT_EQ(Trail({1, 2}), "") << "it is over";
}

TEST_F(PathDisplayTest, WhoStraysFarGetsANewTrail) {
    character->Loco.Init(0.5f, {1, 0, 2}, {1, 0, 0}, 5);
    display->Show(character, {55, 0, 2});
    std::string trail = Trail({13, 2});
    // Four beside the way keeps the trail, fourteen does not.
    EXPECT_EQ(Trail({13, 6}), trail);
    EXPECT_NE(Trail({13, 16}), trail);
    LoadDrawnGround({"."});
    EXPECT_EQ(Trail({30, 16}), "") << "no way leads there";
}

TEST_F(PathDisplayTest, ItIsHiddenAlsoWhileItLoadsAndWithoutTheCharacter) {
    character->Loco.Init(0.5f, {1, 0, 2}, {1, 0, 0}, 5);
    display->Show(character, {55, 0, 2});
    // Hidden before the world has run once, so nothing may appear later either.
    display->Hide();
    EXPECT_EQ(Trail({1, 2}), "");
    display->Show(character, {55, 0, 2});
    EXPECT_NE(Trail({1, 2}), "");
    character->Object().Destroy();
    run.Run(0.1);
    for (const Ref<SceneObject>& marker : display->Object().Children()) EXPECT_FALSE(marker->IsActive());
}

}
}
