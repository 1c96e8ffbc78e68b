/*
 * Checks the map art against the table of zones. Zones that show a map must have a prefab with an
 * image, found by the name of their navigation mesh. On the world map, the areas must refer to
 * zones in the table, and the land under a zone's name must belong to the same area.
 */
#include <gtest/gtest.h>

#include "client/data/VantaConst.h"
#include "client/features/worldmap/MapValues.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Layers.h"
#include "engine/content/Content.h"
#include "engine/content/Template.h"
#include "engine/object/ObjectRun.h"
#include "engine/physics/Physics.h"

namespace vanta {
namespace {

class WorldMapTest : public testing::Test {
protected:
    Json zones = Json::Parse(
        *Files::ReadText("demo/content/Assets/ResourceBundles/Data/GameData/ZoneSettingData.json"))["ZoneSettingData"];
    Content content{"demo/content", "client/resources"};
    Physics physics;
    SteppedRun run;
};

TEST_F(WorldMapTest, EachZoneThatShowsAMapHasOne) {
    for (const Json& zone : zones.Items()) {
        if (!zone["ZoneUIMapViewType"].AsBool()) continue;
        std::string name = zone["NavMeshName"].AsText();
        auto map = content.Load<Template>(Format("Art/Icon_RuntimeLoad/MapImage/Zonemap/{0}.prefab", name)).Wait();
        // Stops at the first map that is missing, since the next line reaches into it.
        ASSERT_TRUE(map) << name;
        EXPECT_TRUE(map->Root()->Get<ZoneMapPositionValue>()->mapImage) << name;
    }
}

TEST_F(WorldMapTest, TheNamesOfZonesFloatOverLandThatSelectsThem) {
    ASSERT_TRUE(content.LoadScene("Art/Icon_RuntimeLoad/MapImage/Worldmap/WorldMap.prefab").Wait());
    std::vector<Ref<WorldMapArea>> areas = Scenes::FindAllLive<WorldMapArea>();
    EXPECT_FALSE(areas.empty());
    for (const Ref<WorldMapArea>& area : areas) {
        EXPECT_TRUE(
            std::ranges::any_of(zones.Items(), [&](const Json& zone) { return zone["Id"].AsInt() == area->zoneId; }));
        // Looks straight down from the place of the name, at most 10 units and on the UI layer
        // alone, so other colliders cannot stand in for the land.
        std::optional<RayHit> land =
            physics.FirstHit({area->pos->Position(), {0, -1, 0}, 10}, Layers::Mask(VantaConst::idxLayerUI()));
        ASSERT_TRUE(land) << area->zoneId;
        // The collider belongs to a child of the area, hence the step up to the parent before
        // comparing.
        EXPECT_EQ(land->object->Parent()->Get<WorldMapArea>(), area) << area->zoneId;
        EXPECT_FALSE(area->pos->Children().empty()) << area->zoneId;
    }
}

}
}
