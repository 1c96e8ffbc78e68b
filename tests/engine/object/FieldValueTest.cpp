/*
 * Checks how ReadFieldValue turns text into typed values, and what happens to text that does not
 * fit the type. Read covers the good case and fails the test when the text is refused. The lambda
 * refuses covers the other: the call has to return false and leave the value it was given as it
 * was.
 */
#include <gmock/gmock.h>

#include "engine/object/FieldValue.h"
#include "engine/object/SceneObject.h"

using namespace engine;
using testing::ElementsAre;

namespace {

DECLARE_ENUM(Mood, int32_t, Calm = 0, Angry = 7);

struct NoReferences : FieldReferences {
    Ref<SceneObject> Find(std::string_view) const override { return {}; }
};

template <class T>
T Read(std::string_view text) {
    T value{};
    EXPECT_TRUE(ReadFieldValue(text, value, NoReferences())) << text;
    return value;
}

}

TEST(FieldValueTest, TextsBecomeValues) {
    EXPECT_EQ(Read<int64_t>("-9000000000"), -9'000'000'000);
    EXPECT_EQ(Read<uint8_t>("255"), 255);
    EXPECT_EQ(Read<double>("0.1"), 0.1);
    EXPECT_TRUE(Read<bool>("true"));
    EXPECT_EQ(Read<Mood>("Angry"), Mood::Angry);
    EXPECT_EQ(Read<Vector2>("1, 2.5"), (Vector2{1, 2.5f}));
    EXPECT_EQ(Read<Vector4>("1,2,3,4"), (Vector4{1, 2, 3, 4}));
    EXPECT_EQ(Read<Quaternion>("0,90,0"), Quaternion::Euler({0, 90, 0}));
    EXPECT_EQ(Read<Color>("#FF000080"), Color::FromBytes(255, 0, 0, 128));
    EXPECT_THAT(Read<std::vector<Vector2>>("1,2;3,4"), ElementsAre(Vector2{1, 2}, Vector2{3, 4}));
}

TEST(FieldValueTest, WhatIsNoValueLeavesTheOldOne) {
    NoReferences none;
    // Takes the value as a copy, so the comparison with before shows a half-written result as
    // well.
    auto refuses = [&](auto value, std::string_view text) {
        auto before = value;
        return !ReadFieldValue(text, value, none) && value == before;
    };
    EXPECT_TRUE(refuses(uint8_t{3}, "256"));
    EXPECT_TRUE(refuses(Mood::Angry, "Sad"));
    EXPECT_TRUE(refuses(Vector3{1, 2, 3}, "1,2"));
    EXPECT_TRUE(refuses(Vector3{1, 2, 3}, "1,2,3,4"));
    // The first part is a good number, so a list must not be changed before all its parts are
    // read.
    EXPECT_TRUE(refuses(std::vector{1, 2}, "3;x;4"));
    EXPECT_TRUE(refuses(Color(), "#12"));
}
