/*
 * Checks how the developer kit looks into live objects. Watch items go into a static list and are
 * turned into text on demand, while an MObject names a part by its path and reaches it through
 * View at the time of asking. So the tests keep a handle, change or destroy what lies behind it,
 * and ask again. Coach and Passenger supply the members.
 */
#include <gmock/gmock.h>

#include "client/tools/devkit/MDebug.h"
#include "client/tools/devkit/inspector/MClass.h"
#include "client/tools/devkit/inspector/MInstanceItem.h"
#include "client/tools/devkit/inspector/MObject.h"
#include "client/tools/devkit/inspector/MWatchItem.h"
#include "engine/object/ObjectRun.h"
#include "tests/client/tools/devkit/Watched.h"

namespace vanta {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::Not;

// View calls back when the part can be reached; otherwise the first text stays.
std::string TextOfPart(const MObject& part) {
    std::string text = "(gone)";
    part.View([&](const MMember& member) { text = ValueText(member.value); });
    return text;
}

// A member without a change function counts as unchanged, and so does a text that the function
// refuses.
bool ChangePart(const MObject& part, std::string_view text) {
    bool isChanged = false;
    part.View([&](const MMember& member) { isChanged = member.change && member.change(text); });
    return isChanged;
}

class WatchTest : public testing::Test {
protected:
    // The list is static and would carry items from one test to the next. The destructor clears it
    // before the coach and its object are released.
    WatchTest() { MDebug::watchItemList().clear(); }
    ~WatchTest() override { MDebug::watchItemList().clear(); }

    static std::vector<std::string> Shown() {
        std::vector<std::string> texts;
        for (const auto& item : MDebug::watchItemList()) {
            texts.push_back(item->alias() + "." + item->variableName() + "=" + item->ToString());
        }
        return texts;
    }

    // The order matters: the coach is added to the object, and the run is released after both.
    SteppedRun run;
    Ref<SceneObject> object = SceneObject::Create("Coach");
    Ref<Coach> coach = object->Add<Coach>();
};

// Six calls leave four entries: the seats of the coach are not listed beside its speed, and the
// second hp takes the place of the first.
TEST_F(WatchTest, ValuesAreReadAnewUntilTheirObjectIsDestroyed) {
    MDebug::WatchContinue("speed", coach, "a");
    MDebug::WatchContinue("seats", coach, "b");
    MDebug::WatchContinue("wings", object, "c");
    MDebug::WatchOnce("hp", 10);
    MDebug::WatchOnce("hp", 12);
    MDebug::WatchInstance(coach, "d");
    // Set after the watch has begun, so 80 can be shown just when the value is read at the time of
    // showing.
    coach->SetSpeed(80);
    EXPECT_THAT(Shown(), ElementsAre("a.speed=80", "c.wings=Not found : wings", ".hp=12", "d.Coach="));

    object->Destroy();
    std::string notice(MInstanceItem::DestroyedNotice);
    // What belonged to the object tells of its end, even the wings that were not found before. The
    // hp was handed over as a plain number and stays.
    EXPECT_THAT(Shown(), ElementsAre("a.speed=" + notice, "c.wings=" + notice, ".hp=12", "d.Coach=" + notice));
}

TEST_F(WatchTest, PartsAreFoundAndChangedByTheirNames) {
    MObject passengers = MObject(coach).Part("passengers");
    // List elements are named by their index from 0, so "1" is Moon, who is 28 at first.
    MObject age = passengers.Part("1").Part("age");
    EXPECT_EQ(passengers.Type(), ObjectType::LIST);
    EXPECT_TRUE(ChangePart(age, "29"));
    EXPECT_FALSE(ChangePart(age, "old"));
    EXPECT_EQ(coach->passengers[1].age, 29);
    EXPECT_EQ(TextOfPart(age), "29");
    coach->passengers.pop_back();
    // The handle is the same as before. It looks for its part anew and finds that the list has
    // become shorter.
    EXPECT_EQ(TextOfPart(age), "(gone)");
    EXPECT_FALSE(age.IsThere());

    // By its setter.
    EXPECT_TRUE(ChangePart(MObject(coach).Part("speed"), "50"));
    EXPECT_TRUE(ChangePart(MObject(coach).Part("gear"), "Reverse"));
    EXPECT_TRUE(ChangePart(MObject(object).Part("active"), "false"));
    // The log is written by SetSpeed, which proves that the setter was called and the field not
    // simply overwritten.
    EXPECT_EQ(coach->log, "50 ");
    EXPECT_EQ(coach->gear, eGear::Reverse);
    EXPECT_FALSE(object->IsActive());

    // One whose getter fails hides none of the others.
    EXPECT_EQ(TextOfPart(MObject(coach).Part("driver")), "(no driver)");

    // The object that a member refers to is watched itself.
    coach->trailer = SceneObject::Create("Trailer");
    MObject trailer = MObject(coach).Part("trailer").Target();
    EXPECT_EQ(trailer.Type(), ObjectType::SCENE_OBJECT);
    coach->trailer->Destroy();
    // The coach still holds its reference, but a destroyed object counts as gone.
    EXPECT_FALSE(trailer.IsThere());
}

TEST_F(WatchTest, SecretsAreNeitherShownNorChanged) {
    auto passenger = std::make_shared<Passenger>(Passenger{"Sun", 30, "1234"});
    MObject token = MObject(passenger).Part("token");
    EXPECT_EQ(TextOfPart(token), "***");
    EXPECT_FALSE(ChangePart(token, "0000"));
    EXPECT_EQ(passenger->token, "1234");
    // Tokens are masked inside the text of a whole list, too.
    EXPECT_EQ(TextOfPart(MObject(coach).Part("passengers")),
              "[{name: \"Sun\", age: 30, token: ***}, {name: \"Moon\", age: 28, token: ***}]");
}

TEST_F(WatchTest, ClassesAreFoundByAPartOfTheirNames) {
    EXPECT_THAT(MUtilReflect::GetTypesByName("coAch"), ElementsAre("Coach"));
    EXPECT_THAT(MUtilReflect::GetTypesByName("config"), Contains("GameConfig"));
    EXPECT_THAT(MUtilReflect::GetTypesByName("e"), Contains("Vehicle"));
    // An empty text is part of every name, yet it finds nothing.
    EXPECT_THAT(MUtilReflect::GetTypesByName(""), ElementsAre());

    // The natural static member of a class with one object.
    MObject only = MObject::StaticsOf("Coach").Part("Instance");
    EXPECT_EQ(only.Target(), MObject(coach));
    object->Add<Coach>();
    // With a second Coach there is no single object left that Instance could mean.
    EXPECT_FALSE(only.IsThere());

    // Without a list of members.
    class Barrow : public Component {};
    // Barrow is unknown until the first object of its class is added.
    EXPECT_THAT(MUtilReflect::GetTypesByName("barrow"), ElementsAre());
    Ref<Barrow> barrow = object->Add<Barrow>();
    EXPECT_THAT(MUtilReflect::GetTypesByName("barrow"), ElementsAre("Barrow"));
    EXPECT_EQ(MObject::StaticsOf("Barrow").Part("Instance").Target(), MObject(barrow));
}

}
}
