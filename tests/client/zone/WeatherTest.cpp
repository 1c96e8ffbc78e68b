/*
 * Checks that weather, light and scenery follow the server and the streaming events, and that they
 * do not leak from one zone into the next. The first test sets the weather on the demo server and
 * then travels between village, lobby and cave. The second fires events by hand and reads what
 * they leave on renderers and objects.
 */
#include "client/startup/scenes/SceneLoader.h"
#include "client/zone/streaming/AdditionalStreamingEventData.h"
#include "client/zone/streaming/CineParam.h"
#include "client/zone/streaming/EnvironmentSettings.h"
#include "client/zone/streaming/WeatherManager.h"
#include "client/zone/streaming/ZoneStreaming.h"
#include "engine/content/RenderSettings.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

const Color AmbientOfCave = *Color::Parse("#A9A5CF");

class WeatherTest : public PlayWorld {
protected:
    static eWeatherType Weather() { return WeatherManager::Instance().GetCurrentWeather(); }
};

TEST_F(WeatherTest, TheServersWeatherIsSeenAndStaysInItsZone) {
    EXPECT_EQ(Weather(), eWeatherType::None);
    EXPECT_TRUE(EnvironmentSettings::Instance().DirectionalLight);
    EXPECT_TRUE(EnvironmentSettings::Instance().FogDefaultInfo.enabled);
    // Rain stands at the end of the list on purpose: the server keeps it, and the way back from
    // the lobby relies on it.
    for (auto weather : {eWeatherType::Rain, eWeatherType::Sand, eWeatherType::None, eWeatherType::Rain}) {
        Conditions().weather = weather;
        // The storm comes to an end before it has quite begun.
        bool isShort = weather == eWeatherType::Sand;
        Me().Wait(isShort ? 1 : 5);
        EXPECT_EQ(Weather(), weather);
        // After 1 s the effect is still changing, so its objects are checked in the longer rounds
        // alone. The round after the storm shows that no sand is left.
        if (isShort) continue;
        EXPECT_EQ(CameraManager::Instance().rainObject->IsActive(), weather == eWeatherType::Rain);
        EXPECT_FALSE(CameraManager::Instance().sandObject->IsActive());
    }

    Me().ReturnToLobby();
    EXPECT_EQ(Weather(), eWeatherType::None);
    Color ambientOfLobby = RenderSettings::Instance().ambient;
    EnterZone();
    Me().Await("the rain", [] { return Weather() == eWeatherType::Rain; }, 10);

    GoToTheCave();
    EXPECT_EQ(Weather(), eWeatherType::None);
    EXPECT_FALSE(CameraManager::Instance().rainObject->IsActive());
    EXPECT_EQ(RenderSettings::Instance().ambient, AmbientOfCave) << "the village's light has stayed there";

    Me().ReturnToLobby();
    EXPECT_EQ(RenderSettings::Instance().ambient, ambientOfLobby);
}

TEST_F(WeatherTest, EventsChangeTheCloudsAndHideARoof) {
    Ref<AdditionalStreamingEventData> clouds = SceneObject::FindActive("Clouds")->Get<AdditionalStreamingEventData>();
    EXPECT_FALSE(clouds->Check()) << "it is for guild houses";
    std::vector<Ref<Renderer>> drawn = clouds->Object().FindAll<Renderer>();
    ASSERT_EQ(drawn.size(), 1u);
    clouds->Excute();
    Me().Wait(5.2);
    EXPECT_EQ(drawn[0]->overrides.GetColor("_ColorPeak"), clouds->Object().Get<CineParam_Cloud>()->colorDest);
    // The second call takes the change back gradually: after 2 s overrides are still there, after
    // 5.2 s they are gone.
    clouds->Excute();
    Me().Wait(2);
    EXPECT_FALSE(drawn[0]->overrides.Empty());
    Me().Wait(3.2);
    EXPECT_TRUE(drawn[0]->overrides.Empty());

    Ref<AdditionalStreamingEventData> house = SceneObject::Create("House")->Add<AdditionalStreamingEventData>();
    house->eventExcute = SEventExcuteType::HideHouseRoof;
    // The event has no component yet and must bear that.
    house->Excute();
    house->eventComponent = SceneObject::Create("Roof", &house->Object());
    for (auto [place, isOutside] : {std::pair(Hero().Position(), false), std::pair(Vector3{64, 0, -104}, true)}) {
        Hero().SetPosition(place);
        // The roof depends on the area, which has to be worked out anew after the character was
        // moved.
        Controller().UpdatePCAreaType(true);
        house->Excute();
        EXPECT_EQ(house->eventComponent->IsActive(), isOutside);
    }
}

}
}
