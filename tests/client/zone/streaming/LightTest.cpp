// Day, night and weather in a zone, and what changes with them.

#include "client/core/util/ServerTime.h"
#include "client/data/records/Constant.h"
#include "client/player/camera/CameraManager.h"
#include "client/zone/streaming/WeatherManager.h"
#include "client/zone/streaming/ZoneStreaming.h"
#include "engine/base/ByteWriter.h"
#include "engine/content/RenderSettings.h"
#include "engine/graphics/CountingDevice.h"
#include "engine/graphics/Picture.h"
#include "engine/graphics/Texture.h"
#include "engine/motion/Motion.h"
#include "engine/world/WorldDrawing.h"
#include "tests/client/GameWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// The three differ in red and blue, the two channels that ExpectLight compares: (1, 1), (0.5, 0.5)
// and (0, 1). They match sunColor, sunColorRain and moonColor in the scene below; #808080 is 128 /
// 255, about 0.502, and so within the tolerance of 0.02.
constexpr Color Sunlight{1, 1, 1};
constexpr Color Rainlight{0.5f, 0.5f, 0.5f};
constexpr Color Moonlight{0, 0, 1};

class LightTest : public GameWorld<CountingDevice, Motion, WorldDrawing> {
protected:
    LightTest() {
        // With a scale of 24 a game day lasts one real hour: 0:30 on the server is 12:00 in the
        // game, and 5 real minutes are 2 game hours. The day goes from minute 360, 6:00, to minute
        // 1080, 18:00.
        tables.Load<ConstantConfig>({{1, "DayNightTimeScale", 24}, {2, "DayNightStartGameTime", 360, 1080}});
        // Noon in the game.
        TroskUtil::SetServerTime(DateTime(2025, 1, 1, 0, 30, 0));
        // Both keys hold 3, so the intensity is 3 wherever in its loop the clip is sampled. It
        // cannot be confused with the 0.5 that the scene gives the light.
        Write("Flash.anim", "Light atEnd=Loop Sun.intensity 0=3 1=3");
        Write("Zone.scene", R"(settings SceneRenderSettings fog=true fogColor=#00FF00
StaticZoneObjects
  Light Sun intensity=0.5 ClipPlayer clip=Flash.anim DayNightController light=Light changeSpeed=0.1 sunColor=#FFFFFF sunColorRain=#808080 moonColor=#0000FF dayFogColor="0=#000000;0.5=#FF0000"
  Lamp AdditionalStreamingData dayNight=Night active=false
  Awning AdditionalStreamingData dayNight=Day
Streaming ZoneStreaming streamDataAssetPath=Zone.bytes StaticObjectField=StaticZoneObjects)");
    }

    void Write(const std::string& address, std::string_view bytes) { folder.Write("content/" + address, bytes); }

    // Writes the data as it is at the call, so a test fills in templates, lightmaps and objects
    // first. The file has to lie in the folder before streaming starts, as the scene names it by
    // its path.
    void EnterZone() {
        ByteWriter writer;
        data.SaveBinary(writer);
        Write("Zone.bytes", writer.Bytes());
        Loading<Ref<Scene>> loading = content.LoadScene("Zone.scene");
        run.RunUntil([&] { return loading.Done(); });
        ZoneStreaming::CreateInScene(*loading.Result()).Init();
        ZoneStreaming::Instance().StartStream(Vector3());
        run.Run(0.3);
    }

    static DayNightController& Light() { return *ZoneStreaming::Instance().dayNight; }
    float Shown(ValueName value) { return modules.globals.GetFloat(value); }
    void ExpectLight(Color color) {
        EXPECT_NEAR(Light().light->color.r, color.r, 0.02f);
        EXPECT_NEAR(Light().light->color.b, color.b, 0.02f);
    }

    StreamingData data;
};

TEST_F(LightTest, ADayHasItsWeights) {
    EnterZone();
    // The day takes the weight from 0 at 6:00 to 1 at 18:00, the night from there to 2. So 21.9
    // gives 1 + 3.9 / 12 = 1.325. Hours outside the day wrap: -1 is 23:00, 1 + 5 / 12 = 1.417, and
    // 29 is 5:00, 1 + 11 / 12 = 1.917. Night objects light up between 21.9 and 22.1, hours after
    // IsNight turns true.
    struct {
        float hour, weight;
        bool isLit;
    } cases[] = {{6, 0, false},   {12, 0.5f, false}, {18, 1, false},     {21.9f, 1.325f, false}, {22.1f, 1.342f, true},
                 {0, 1.5f, true}, {24, 1.5f, true},  {-1, 1.417f, true}, {29, 1.917f, true}};
    for (auto [hour, weight, isLit] : cases) {
        SCOPED_TRACE(hour);
        ZoneStreaming::Instance().SetTimeOfDay(hour, true);
        EXPECT_NEAR(ZoneStreaming::Instance().GetTimeWeight(), weight, 0.001f);
        EXPECT_EQ(Light().IsNightObjectEnable(), isLit);
        EXPECT_EQ(Shown("_nightOn"), isLit);
        EXPECT_EQ(Light().IsNight(), weight >= 1);
        // No step has run since SetTimeOfDay, so the colour must be exact at once, with a hard
        // change at weight 1.
        EXPECT_EQ(Light().light->color, weight < 1 ? Sunlight : Moonlight);
    }
    // 0.51 of an hour is 30.6 minutes, and 0.6 of a minute is 36 seconds.
    ZoneStreaming::Instance().SetTimeOfDay(8.51f, true);
    EXPECT_EQ(ZoneStreaming::Instance().GetTime(), (Vector3{8, 30, 36}));
}

TEST_F(LightTest, TheLightFollowsTheClockForwardsOnly) {
    EnterZone();
    EXPECT_NEAR(Light().Hour, 12, 0.2f);
    EXPECT_LT(Light().light->Object().Forward().y, -0.45f) << "the sun stands high";
    // The gradient is read at half the weight: 0.5 / 2 = 0.25 lies midway between black at 0 and
    // red at 0.5.
    EXPECT_NEAR(RenderSettings::Instance().fog.color.r, 0.5f, 0.02f);

    // Two hours on: a sixth of the day, at a tenth in a second.
    TroskUtil::SetServerTime(TroskUtil::ServerTime() + TimeSpan::FromMinutes(5));
    Vector3 before = Light().light->Object().Forward();
    // The weight goes from 0.5 to 0.667 at 0.1 a second, about 1.7 seconds: after one it is under
    // way, after three it has arrived.
    run.Run(1);
    float onTheWay = RenderSettings::Instance().fog.color.r;
    EXPECT_GT(onTheWay, 0.52f);
    run.Run(2);
    EXPECT_NEAR(RenderSettings::Instance().fog.color.r, 2 / 3.0f, 0.02f);
    EXPECT_NE(Light().light->Object().Forward(), before);

    // The clock is set back by seconds, and the light waits for it. For an earlier hour it goes through the night.
    TroskUtil::SetServerTime(TroskUtil::ServerTime() - TimeSpan::FromSeconds(10));
    run.Run(3);
    EXPECT_NEAR(RenderSettings::Instance().fog.color.r, 2 / 3.0f, 0.02f);
    TroskUtil::SetServerTime(TroskUtil::ServerTime() - TimeSpan::FromMinutes(10));
    // The target is now 10:00, weight 0.333. Forwards from 0.667 that is 1.667 away, about 17
    // seconds: after 6 the weight is near 1.27, in the night, and after 20 it has arrived.
    run.Run(6);
    ExpectLight(Moonlight);
    run.Run(14);
    EXPECT_NEAR(RenderSettings::Instance().fog.color.r, 1 / 3.0f, 0.03f);
}

TEST_F(LightTest, ObjectsOfTheDayAndOfTheNightTakeTurns) {
    data.templates = {"Torch.prefab", "Tent.prefab"};
    data.lightmaps = {"Missing.png", "Glow.png"};
    data.objects.resize(1);
    for (int32_t key : {0, 1}) {
        data.objects[0].push_back({.templateKey = key,
                                   .lightMapIndex = 1,
                                   .lightmapScaleOffset = {0.5f, 0.5f, 0, 0},
                                   .loadPoints = {{0, 0}}});
    }
    Write("Glow.png", Picture(2, 2).ToPng());
    Write("Torch.prefab", "Torch AdditionalStreamingData dayNight=Night\n  Stick Solid");
    Write("Tent.prefab", "Tent AdditionalStreamingData\n  Cloth MeshRenderer castsShadow=false");
    logged.clear();
    EnterZone();
    EXPECT_THAT(logged, ElementsAre(HasSubstr("Missing.png")));
    // The missing picture keeps its place as a null, so that a record's index 1 still means
    // Glow.png.
    EXPECT_TRUE(modules.lightMaps.size() == 2 && !modules.lightMaps[0] && modules.lightMaps[1]);
    Ref<SceneObject> tent = SceneObject::FindActive("Tent");
    Ref<Renderer> cloth = tent->Find<Renderer>();
    EXPECT_EQ(cloth->lightMapPart, (Vector4{0.5f, 0.5f, 0, 0}));

    for (bool isNight : {false, true, false}) {
        // Clock and zone get the same hour, so that the light has no other hour to follow during
        // the run.
        TroskUtil::SetServerTime(DateTime(2025, 1, 1, 0, isNight ? 0 : 30, 0));
        ZoneStreaming::Instance().SetTimeOfDay(isNight ? 0 : 12, true);
        run.Run(0.6);
        EXPECT_EQ(!!SceneObject::FindActive("Torch"), isNight);
        EXPECT_EQ(!!SceneObject::FindActive("Lamp"), isNight);
        EXPECT_EQ(!!SceneObject::FindActive("Awning"), !isNight);
        // The tent has no dayNight and stays through both, but it wears its lightmap only by
        // night.
        EXPECT_EQ(cloth->lightMap, isNight ? 1 : -1);
    }
    // No expectation follows: the run itself has to get through with a streamed object destroyed
    // from outside.
    tent->Destroy();
    run.Run(1);
}

TEST_F(LightTest, RainDarkensTheDayAndFlashesAtNight) {
    EnterZone();
    WeatherManager& weather = WeatherManager::Instance();
    weather.SetWeather(eWeatherType::Rain);
    run.Step();
    EXPECT_EQ(Shown("_RainOn"), 1);
    // _RainOn switches at once, while _RainVal climbs from 0 and has barely begun after one step.
    EXPECT_NEAR(Shown("_RainVal"), 0.02f, 0.011f);
    run.Run(5);
    EXPECT_EQ(Shown("_RainVal"), 1);
    EXPECT_GT(Light().light->color.r, 0.6f) << "the light turns more slowly";
    run.Run(15);
    ExpectLight(Rainlight);
    EXPECT_EQ(Light().light->intensity, 0.5f);

    ZoneStreaming::Instance().DebugTime(23);
    Light().ApplyImmediatley();
    run.Run(0.5);
    EXPECT_EQ(Light().light->intensity, 3) << "lightning";
    // Set while the clip drives the intensity, 0.7 has to be what remains when the rain ends, not
    // the scene's 0.5.
    ZoneStreaming::Instance().SetDirectionalLightSettings(0.7f, 0.2f, {"Default"});
    weather.SetWeather(eWeatherType::None);
    run.Run(0.5);
    EXPECT_EQ(Light().light->intensity, 0.7f);
    EXPECT_EQ(Light().light->layers, LayerMask{1});

    // The hour is applied at once but the weather is not: the light still fades from the rain's
    // colour to the sun's.
    Light().Hour = 12;
    Light().ApplyImmediatley();
    run.Run(4);
    EXPECT_LT(Light().light->color.r, 0.9f) << "it clears slowly";
    EXPECT_EQ(Shown("_RainOn"), 0);
    run.Run(10);
    ExpectLight(Sunlight);
}

TEST_F(LightTest, APausedWeatherComesBackAsItIsThen) {
    WeatherManager& weather = WeatherManager::Instance();
    weather.SetWeather(eWeatherType::Sand);
    run.Run(1);
    for (int i = 0; i < 2; ++i) {
        // The second round pauses what is paused already, which must not put None in place of the
        // remembered Sand.
        weather.PauseWeather(true);
        EXPECT_EQ(weather.GetCurrentWeather(), eWeatherType::None);
        run.Run(1);
        EXPECT_EQ(Shown("_SandVal"), 0);
    }
    weather.PauseWeather(false);
    EXPECT_EQ(weather.GetCurrentWeather(), eWeatherType::Sand);
    weather.PauseWeather(true);
    // Weather set during a pause replaces the remembered one, and resuming twice does no more than
    // resuming once.
    weather.SetWeather(eWeatherType::Rain);
    weather.PauseWeather(false);
    weather.PauseWeather(false);
    run.Run(5);
    EXPECT_EQ(Shown("_RainVal"), 1);
    EXPECT_EQ(Shown("_SandVal"), 0);
}

TEST_F(LightTest, AZoneThatIsHiddenLeavesTheLightToOthers) {
    EnterZone();
    ZoneStreaming::Instance().SetTimeOfDay(23, true);
    EXPECT_EQ(Shown("_nightOn"), 1);
    ZoneStreaming::Instance().EnableEnvironmentObjects(false);
    EXPECT_EQ(Shown("_nightOn"), 0);
    RenderSettings::Instance().fog.color = {0, 0, 1};
    run.Run(3);
    EXPECT_EQ(RenderSettings::Instance().fog.color, (Color{0, 0, 1}));
    ZoneStreaming::Instance().EnableEnvironmentObjects(true);
    // No step lies in between, so showing the zone again has to write the fog at once.
    EXPECT_NE(RenderSettings::Instance().fog.color, (Color{0, 0, 1}));
}

}
}
