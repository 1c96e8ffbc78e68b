/*
 * Checks the small helpers of the client one by one: clocks, ground search, cameras, materials,
 * stored settings, logging, flags, vectors, skill areas and easing curves. Tests that need a
 * world, tables or a clock use the UtilTest fixture; the pure calculations stand alone. Most
 * expected values sit on or just beside a limit, so they show which side of it belongs to the
 * result.
 */
#include "client/core/Debug.h"
#include "client/core/util/Colors.h"
#include "client/core/util/DevicePrefs.h"
#include "client/core/util/EasingFunction.h"
#include "client/core/util/Ground.h"
#include "client/core/util/Looks.h"
#include "client/core/util/MemberDump.h"
#include "client/core/util/ProjectExtension.h"
#include "client/core/util/SceneSearch.h"
#include "client/core/util/SerializableDictionary.h"
#include "client/core/util/ServerTime.h"
#include "client/core/util/TroskUtil.h"
#include "client/core/util/Vectors.h"
#include "client/data/records/Constant.h"
#include "client/protocol/Contents.h"
#include "client/protocol/Login.h"
#include "engine/base/Layers.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/RenderTexture.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/world/Camera.h"
#include "engine/world/MeshRenderer.h"
#include "tests/client/GameWorld.h"

using namespace vanta;
using namespace vanta::TroskUtil;
using testing::ElementsAre;
using UtilTest = GameWorld<Physics, Preferences>;

namespace {

// Across is Left and Right together (1 + 4), a named value that is not a single bit.
DECLARE_ENUM(Sides, int32_t, None = 0, Left = 1, Top = 2, Right = 4, Across = 5);

struct Printer : Debug::iGameLogInGamePrinter {
    void PrintWarning(std::string_view message) override { Note(std::string(message)); }
    void PrintException(std::string_view title, std::string_view message) override {
        Note(Format("[{0}]{1}", title, message));
    }
};

}

TEST_F(UtilTest, TheServersClockRunsOnByRealTime) {
    // Time that passed before the server's time was set must not count: only the 2.5 seconds after
    // it are added.
    Clock::StepReal(100);
    SetServerTime(DateTime(2025, 1, 31, 23, 59, 0));
    Clock::StepReal(2.5);
    EXPECT_EQ(ServerTime(), DateTime(2025, 1, 31, 23, 59, 2) + TimeSpan::FromMilliseconds(500));
    // None gives the midnight at which the current day began, the other cycles a later one.
    EXPECT_EQ(GetNearestMidnightTime(eUpdateCycle::None), DateTime(2025, 1, 31));
    EXPECT_EQ(GetNearestMidnightTime(eUpdateCycle::Daily), DateTime(2025, 2, 1));
    EXPECT_EQ(GetNearestMidnightTime(eUpdateCycle::Weekly), DateTime(2025, 2, 7));
    // From January 31 the monthly cycle leads to March 1, not to February 1.
    EXPECT_EQ(GetNearestMidnightTime(eUpdateCycle::Monthly), DateTime(2025, 3, 1));
}

TEST_F(UtilTest, TheWorldsDayFollowsTheConstants) {
    SetServerTime(DateTime(2025, 1, 1, 1, 30, 5));
    // Without constants the result fits a speed of 3600: 01:30:05 is 5405 seconds, which become
    // 5405 hours, or 225 days and 5 hours.
    EXPECT_EQ(IngameTime(), TimeSpan::FromHours(5));
    EXPECT_EQ(NightStartTime(), TimeSpan::FromMinutes(6));
    tables.Load<ConstantConfig>({{1, "DayNightTimeScale", 24}, {2, "DayNightStartGameTime", 360, 1080}});
    // At speed 24 the 5405 seconds become 129720, or 36 hours and 2 minutes; without the whole day
    // 12:02 is left. The start times in the constants are minutes, so 360 is six o'clock.
    EXPECT_EQ(IngameTime(), TimeSpan::FromMinutes(12 * 60 + 2));
    EXPECT_EQ(DayStartTime(), TimeSpan::FromHours(6));
    EXPECT_EQ(NightStartTime(), TimeSpan::FromHours(18));
    tables.Load<ConstantConfig>({{1, "DayNightTimeScale", 0}});
    // A scale of 0 is raised to 0.1, so the world's time doesn't stand still.
    EXPECT_EQ(IngameTimeScale(), 0.1);
    tables.Load<ConstantConfig>({{1, "DayNightTimeScale", INT32_MAX}});
    // Even the greatest scale must give a time within one day.
    EXPECT_THAT(IngameTime().TotalHours(), testing::AllOf(testing::Ge(0), testing::Lt(24)));
}

TEST_F(UtilTest, GroundIsFoundFromAboveAndInTheSceneThatIsLoading) {
    auto floor = [](float height, const char* layer = "map_MovableGround") {
        Ref<SceneObject> object = SceneObject::Create("floor");
        object->SetLayer(Layers::Index(layer));
        // The box is one unit high and placed by its centre, so its top lies at the given height.
        object->SetPosition({0, height - 0.5f, 0});
        object->Add<BoxCollider>();
        return object;
    };
    // Neither of these two floors may be found: the first lies too high for the search, and the
    // second is on another layer.
    floor(1200);
    floor(50, "Default");
    const Ref<SceneObject> old[] = {floor(20)};
    Scenes::SetActive(*Scenes::Add("zone", "Zone/Town.scene"));
    scenes.isLoading = true;
    // The loading scene has no floor yet, so the one at 20 in the old scene serves, and the height
    // of 5000 in the question does not matter.
    EXPECT_NEAR(GetGroundPosition({0, 5000, 0}).y, 20, 0.01);
    floor(10);
    // During loading the new scene's floor wins although the old one lies higher; once loading is
    // over, the higher one is found again.
    EXPECT_NEAR(GetGroundPosition({}).y, 10, 0.01);
    scenes.isLoading = false;
    EXPECT_NEAR(GetGroundPosition({}).y, 20, 0.01);
    // The objects passed last are ignored, which uncovers the floor at 10.
    EXPECT_NEAR(GetGround({}, MovableGround(), old).position.y, 10, 0.01);
    // Where there is no ground the position comes back unchanged, so a caller who must know the
    // difference needs isFound.
    EXPECT_EQ(GetGroundPosition({9, 3, 9}), (Vector3{9, 3, 9}));
    EXPECT_FALSE(GetGround({9, 3, 9}).isFound);

    // The three floors of the first scene are not counted.
    EXPECT_EQ(GetComponentsInScene<BoxCollider>().size(), 1);
    Ref<BoxCollider> own = FindObjectOfTypeInScene<BoxCollider>(&Scenes::Active());
    EXPECT_EQ(own->Object().Position().y, 9.5f);
    EXPECT_TRUE(DestroyComponent<BoxCollider>(own->Object()));
    // Directly after the call, with no frame run in between, a collider is still found.
    EXPECT_TRUE(FindObjectOfTypeInScene<BoxCollider>(&Scenes::Active()));
}

TEST_F(UtilTest, CamerasTellWhatTheySee) {
    Ref<Camera> camera = SceneObject::Create("camera")->Add<Camera>();
    camera->target = std::make_shared<RenderTexture>(192, 54);
    // The point straight ahead lands at 960, 540 and not at the target's own centre, 96, 27: the
    // result is in screen pixels whatever the size of the texture.
    EXPECT_TRUE(Equal(WorldToScreenPointRT(*camera, {0, 0, 5}), Vector3{960, 540, 0}, 0.01f));

    camera->fieldOfView = 30;
    camera->Object().SetPosition({0, 10, -10});
    camera->Object().SetRotation(Quaternion::Euler({45, 0, 0}));
    // The view spans 30 degrees around a pitch of 45, so its edges fall at 60 and 30 degrees. From
    // a height of 10 they meet the ground 5.774 and 17.321 ahead; with the camera 10 behind the
    // origin this leaves 4.226 and 7.321.
    EXPECT_NEAR(CameraDistanceFrustrum(*camera, {}).near, 4.226, 0.01);
    EXPECT_NEAR(CameraDistanceFrustrum(*camera, {}).far, 7.321, 0.01);
    camera->fieldOfView = 100;
    // Half of 100 degrees is more than the pitch of 45, so the upper edge points above the horizon
    // and never meets the ground.
    EXPECT_EQ(CameraDistanceFrustrum(*camera, {}).far, std::numeric_limits<float>::max());
}

TEST_F(UtilTest, MaterialsAreFoundByNameAndGiveTheirSurface) {
    MeshRenderer renderer;
    // The empty slot must be passed over but still counted: the face is at 2 and the body at 3.
    renderer.materials = {nullptr};
    for (const char* name : {"Left_EYE", "face", "pc_CMM_Body_01"}) {
        renderer.materials.push_back(std::make_shared<Material>("World/Lit"));
        renderer.materials.back()->name = name;
    }
    EXPECT_EQ(GetCustomizingFaceMaterialIndex(renderer), 2);
    EXPECT_EQ(GetCustomizingBodyMaterialIndex(renderer), 3);

    // Between different shaders _Cutoff is carried over and _Wind is not; with the same shader
    // both are.
    for (const char* shader : {"World/Lit", "World/Unlit"}) {
        Material from(shader);
        Material hiding("World/Unlit");
        from.SetFloat("_Cutoff", 0.25f);
        from.SetFloat("_Wind", 2);
        CopyMaterialProperties(&hiding, &from);
        Note(Format("{0},{1}", hiding.GetFloat("_Cutoff"), hiding.GetFloat("_Wind")));
    }
    EXPECT_EQ(Happened(), "0.25,0 0.25,2");
}

TEST_F(UtilTest, SettingsKeepTheirStoredForms) {
    // A vector is stored as one number per axis under "pos_x" and so on, so the bare key doesn't
    // exist. Read as three axes, the missing z comes from the default.
    DevicePrefs::SetVector2("pos", {1, 2});
    EXPECT_FALSE(DevicePrefs::HasKey("pos"));
    EXPECT_EQ(DevicePrefs::GetFloat("pos_y"), 2);
    EXPECT_EQ(DevicePrefs::GetVector3("pos", {7, 8, 9}), (Vector3{1, 2, 9}));
    DevicePrefs::SetBool("on", true);
    DevicePrefs::SetInt("two", 2);
    EXPECT_EQ(DevicePrefs::GetInt("on"), 1);
    // A stored 2 is not true, and the default doesn't apply because the key exists.
    EXPECT_FALSE(DevicePrefs::GetBool("two", true));
    EXPECT_TRUE(DevicePrefs::GetBool("absent", true));
}

TEST_F(UtilTest, StopwatchesRunByName) {
    TroskUtil::Stopwatch("load", StopwatchParam::Clear);
    Clock::StepReal(0.01239);
    TroskUtil::Stopwatch("load");
    // 12.39 milliseconds are cut to one decimal, not rounded to 12.4.
    EXPECT_FLOAT_EQ(GetStopwatchTime("load"), 12.3f);
    TroskUtil::Stopwatch("load", StopwatchParam::Clear);
    Clock::StepReal(1);
    // Reading gives the last time taken, not the running one: after Clear it stays 0 until the
    // stopwatch is called again.
    EXPECT_EQ(GetStopwatchTime("load"), 0);
}

TEST_F(UtilTest, ATesterIsShownFailuresAndNothingElse) {
    Printer printer;
    Debug::SetLogPrinter(&printer);
    Debug::SetExceptionTracking(true);
    // Switching tracking on twice must not report an exception twice.
    Debug::SetExceptionTracking(true);
    Debug::LogError("only {0}", "logged");
    Debug::LogException(std::runtime_error("no row: 7"), "UIMail.Init");
    Debug::Assert(true);
    Debug::Assert(false);
    // The title is the part of the message before the colon, while the text holds the context and
    // the full message. LogError does not reach the printer.
    EXPECT_EQ(Happened(), "[no row]UIMail.Init\nno row: 7 [Assert]");
    Debug::SetExceptionTracking(false);
    Debug::LogException(std::runtime_error("unseen"));
    Debug::Assert(false);
    EXPECT_EQ(Happened(), "");
    // The printer is a local object held by pointer, so it must be taken out before the test ends.
    Debug::SetLogPrinter(nullptr);
}

TEST(MemberDump, KeepsSecrets) {
    std::string login = PropertiesToString(CS_OrrinLogin{.playerToken = "hush", .did = "phone", .visitorKey = 4711});
    // Without logging the dump is empty, and there is nothing further to compare.
    if (!Debug::IsLogging) {
        EXPECT_EQ(login, "");
        return;
    }
    // The token and the visitor key appear as stars instead of their values, and an unset string
    // reads 'null'.
    EXPECT_EQ(login,
              "platform : 'None' loginType : 'Login' player_id : '0' playerToken : '***' did : 'phone' uId : '0' "
              "appID : 'null' visitorKey : '***' selectedSeverGroupId : '0' ");
    EXPECT_THAT(PropertiesToString(ContentNotifyInfo{.paramList = {1, 2}}, true, "-"),
                testing::HasSubstr("\n-paramList : '[ 1, 2 ]' \n"));
    // A list of plain numbers is written out, but a list of class objects is shown only by a
    // placeholder.
    EXPECT_EQ(PropertiesToString(SC_ContentNotify()), "notifyInfoList : 'ClassType(display pass)' ");
}

TEST(Flags, AValueFallsIntoTheGreatestNamedOnes) {
    // 7 is Across (5) plus Top (2). Left and Right are not listed because Across already covers
    // them.
    EXPECT_THAT(GetFlags(Sides(7)), ElementsAre(Sides::Top, Sides::Across));
    EXPECT_THAT(GetIndividualFlags(Sides::Across), ElementsAre(Sides::Left, Sides::Right));
    // 9 is 8 + 1, and 8 has no name. The remainder makes the whole result empty, Left included.
    EXPECT_THAT(GetFlags(Sides(9)), ElementsAre());
    EXPECT_THAT(GetFlags(Sides::None), ElementsAre(Sides::None));
    EXPECT_THAT(GetIndividualFlags(Sides::None), ElementsAre());
}

TEST(Shuffle, DrawsForEachPlaceFromTheLastOn) {
    std::string letters = "abcd";
    // From the last place on, 0 swaps 'a' with 'd' to give "dbca", 0.99 of three leaves 'c' in
    // place, and 0 swaps the first two to give "bdca".
    Random::Shared().Preset({0, 0.99, 0});
    Shuffle(letters);
    EXPECT_EQ(letters, "bdca");
}

TEST(Vectors, TurnAndCompareOnTheGround) {
    // Angles count from the z axis towards x, and the height of 5 plays no part.
    EXPECT_FLOAT_EQ(GetAngle(Vector3{1, 5, 0}), 90);
    EXPECT_FLOAT_EQ(GetAngle(Vector3{0, 0, -1}), 180);
    EXPECT_TRUE(Equal(RotateY({0, 2, 1}, 90), Vector3{1, 2, 0}));
    EXPECT_TRUE(Equal(RotateX({2, 1, 0}, 90), Vector3{2, 0, 1}));
    EXPECT_EQ(Left2D({0, 3, 1}), (Vector3{-1, 0, 0}));
    // The limit of the comparison lies between 0.00001, which still passes, and 0.00002.
    EXPECT_TRUE(Equal(Vector3(), Vector3{1e-5f, 0, 0}));
    EXPECT_FALSE(Equal(Vector3(), Vector3{0, 0, 2e-5f}));
    EXPECT_TRUE(EqualsXZ({1, 5, 2}, {1, 0, 2}));
    EXPECT_TRUE(Contains2D({{0, 9, 0}, {2, 2, 2}}, {1, 0, 0}));

    EXPECT_FALSE(NearlyEqual(1, 1.0000001f));
    // Near zero the tolerance works as a plain difference; at 1000 it grows with the values, so a
    // gap of 1 passes with 0.001.
    EXPECT_TRUE(NearlyEqual(0, 0.001f, 0.01f));
    EXPECT_TRUE(NearlyEqual(1000, 1001, 0.001f));
    EXPECT_TRUE(FloatApproximately(1, 1.0000001f));
    EXPECT_FALSE(FloatEqual(1, 1.0000001f));
    // -10 and 350 are one full turn apart and so the same direction.
    EXPECT_TRUE(DiffAngle(-10, 350, 0.5f));
    EXPECT_TRUE(DiffAngle(720, 0, 1));
    EXPECT_FALSE(DiffAngle(360, 0, 1));
    EXPECT_FALSE(DiffAngle(-INFINITY, 0, 1));

    EXPECT_EQ(ColorToInt(Color()), -1);
    // The first number has its alpha in front and is a half-transparent blue; the second has it at
    // the end and is yellow.
    EXPECT_TRUE(Equal(Complementary(ARGBIntToColor(0x800000FF)), IntToColor(0xFFFF00FF)));
}

TEST(SkillScope, StrikesWhatReachesIntoIt) {
    using enum ActionConstants::eSkillScopeType;
    // The range is 0, so the hit comes from the 1 and 0.5 passed below: a target at 1.5 is struck,
    // one at 1.6 is not.
    const SkillScope single{Single, 0};
    // The reach is 2 + 1 = 3, including the limit. Height counts: one unit up the distance is
    // 3.16, a miss.
    const SkillScope circle{Circle, 2};
    // Five long and two wide. Half the width plus the target's 1 gives 2 to the side, and 5 + 1
    // gives 6 ahead; both limits are outside, as is a target on the spot.
    const SkillScope rectangle{ActionConstants::eSkillScopeType::Rectangle, 5, 2};
    // The last two values are the cosine and sine of half the angle, 45 degrees. At distance 3 a
    // target of radius 1 covers about 19.5 degrees more, so 60 is hit and 70 is not. Just behind
    // the tip, at 0.9, the target still reaches into it.
    const SkillScope fan{Fan, 5, 90, std::sqrt(0.5f), std::sqrt(0.5f)};
    struct Case {
        const SkillScope& scope;
        Vector3 target;
        bool isHit;
    };
    const Case cases[] = {
        {single, {0, 0, 1.5f}, true},
        {single, {0, 0, 1.6f}, false},
        {circle, {0, 0, -3}, true},
        {circle, {0, 1, -3}, false},
        {rectangle, {1.9f, 0, 5.9f}, true},
        {rectangle, {2, 0, 3}, false},
        {rectangle, {0, 0, 6}, false},
        {rectangle, {0, 0, 0}, false},
        {fan, RotateY({0, 0, 3}, 60), true},
        {fan, RotateY({0, 0, 3}, -70), false},
        {fan, {0, 0, 6}, false},
        {fan, {0, 0, -0.9f}, true},
        {fan, {0, 0, -1.2f}, false},
    };
    for (const Case& c : cases) {
        // The targets are given relative to this point, which lies off the origin so that a
        // forgotten offset shows.
        Vector3 from{10, 0, 20};
        EXPECT_EQ(CheckSkillScope(c.scope, from + c.target, 1, from, {0, 0, 1}, 0.5f), c.isHit) << &c - cases;
    }
}

TEST(SerializableDictionary, KeepsItsPositionsTrue) {
    // The second 'b' overwrites the value of the first but keeps its place, and 'x' is dropped for
    // want of a value.
    SerializableDictionary<char, int> map({'a', 'b', 'c', 'b', 'x'}, {1, 2, 3, 4});
    map.Set('d', 5);
    map.Set('a', 6);
    EXPECT_THAT(map.ValuesList(), ElementsAre(6, 4, 3, 5));
    EXPECT_TRUE(map.Remove('a'));
    map.RemoveAt(1);
    EXPECT_THAT(map.KeysList(), ElementsAre('b', 'd'));
    // Two removals have moved 'd' from position 3 to 1; a stored position that was not corrected
    // would show here.
    EXPECT_EQ(map.At('d'), 5);
    EXPECT_EQ(map.Get('c', -1), -1);
    EXPECT_THROW(map.At('c'), std::out_of_range);
}

TEST(EasingFunction, EveryCurveHasItsShape) {
    // After 30% and 80% of the time, in the order of Ease.
    const std::pair<float, float> shares[] = {
        {0.0900, 0.6400}, {0.5100, 0.9600},  {0.1800, 0.9200},  {0.0270, 0.5120}, {0.6570, 0.9920},  {0.1080, 0.9680},
        {0.0081, 0.4096}, {0.7599, 0.9984},  {0.0648, 0.9872},  {0.0024, 0.3277}, {0.8319, 0.9997},  {0.0389, 0.9949},
        {0.1090, 0.6910}, {0.4540, 0.9511},  {0.2061, 0.9045},  {0.0078, 0.2500}, {0.8750, 0.9961},  {0.0312, 0.9922},
        {0.0461, 0.4000}, {0.7141, 0.9798},  {0.1000, 0.9583},  {0.3000, 0.8000}, {0.7614, 0.9724},  {0.0694, 0.6975},
        {0.6806, 0.9400}, {0.0450, 0.8862},  {-0.0802, 0.2942}, {0.9071, 1.0465}, {-0.0788, 1.0926}, {-0.0039, -0.1250},
        {0.8750, 1.0020}, {-0.0156, 0.9922},
    };
    // The pairs are looked up by the number of the Ease value, so a new curve needs its pair at
    // the same place.
    ASSERT_EQ(std::size(shares), EnumValues<Ease>().size());
    for (Ease ease : EnumValues<Ease>()) {
        SCOPED_TRACE(EnumName(ease));
        auto curve = EasingFunction::GetEasingFunction(ease);
        EXPECT_NEAR(curve(0, 1, 0.3f), shares[static_cast<int>(ease)].first, 0.0001);
        EXPECT_NEAR(curve(0, 1, 0.8f), shares[static_cast<int>(ease)].second, 0.0001);
        // The ends get a wider tolerance because an exponential curve need not start exactly at 0:
        // 10 times 2 to the power of -10 is 0.0098, just under 0.01.
        EXPECT_NEAR(curve(10, 20, 0), 10, 0.01);
        EXPECT_NEAR(curve(10, 20, 1), 20, 0.01);
    }
    // Linear stops at its end value when the time runs past 1.
    EXPECT_EQ(EasingFunction::GetEasingFunction(Ease::Linear)(10, 20, 1.5f), 20);
    // 32 is one past the last curve. Unknown values give null, so a caller has to check before
    // calling the result.
    EXPECT_EQ(EasingFunction::GetEasingFunction(Ease(32)), nullptr);
    EXPECT_EQ(EasingFunction::GetEasingFunction(Ease(-1)), nullptr);
}
