#include <memory>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/DateTime.h"
#include "engine/base/Members.h"
#include "engine/base/Text.h"

using namespace engine;
using testing::ElementsAre;

namespace {

DECLARE_ENUM(eGrade, int32_t, Normal = 1, Boss = 100);

struct Place {
    float x = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "x", &Place::x);
    }
};

struct Actor {
    virtual ~Actor() = default;

    int32_t id = 5;
    Text name;
    Text title;
    eGrade grade = eGrade::Normal;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "id", &Actor::id);
        member(2, "name", &Actor::name);
        member(3, "title", &Actor::title);
        member(4, "grade", &Actor::grade);
    }
};

struct Player : Actor {
    std::vector<Place> path;
    OrderedMap<int32_t, Place> marks;
    std::shared_ptr<Place> home;
    std::string token;
    DateTime since;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        Actor::Members(member);
        member(1, "path", &Player::path);
        member(2, "marks", &Player::marks);
        member(3, "home", &Player::home);
        member(4, "token", &Player::token);
        member(5, "since", &Player::since);
    }
};

Player MakePlayer() {
    Player player;
    player.name = "Sun";
    player.grade = eGrade::Boss;
    player.path = {{1}, {0.07f}};
    player.marks.Add(9, {2});
    player.home = std::make_shared<Place>();
    player.token = "1234";
    player.since = DateTime(2024, 3, 5);
    return player;
}

}

TEST(Members, AreReadAndSetByNameAndExactType) {
    Player player = MakePlayer();
    EXPECT_EQ(GetMember<int32_t>(player, "id"), 5);
    EXPECT_EQ(GetMember<int32_t>(player, "grade"), 100);
    EXPECT_EQ(GetMember<std::string>(player, "token"), "1234");
    EXPECT_EQ(GetMember<int32_t>(player, "ID"), std::nullopt);
    EXPECT_THROW(GetMember<int64_t>(player, "id"), std::invalid_argument);

    EXPECT_TRUE(SetMember(player, "grade", eGrade::Normal));
    EXPECT_TRUE(SetMember(player, "name", Text("Moon")));
    EXPECT_FALSE(SetMember(player, "none", 1));
    EXPECT_THROW(SetMember(player, "id", 1.0f), std::invalid_argument);
    EXPECT_EQ(player.grade, eGrade::Normal);
    EXPECT_EQ(player.name, "Moon");

    std::vector<std::string_view> names;
    for (auto& [name, member] : MembersOf<Player>()) names.push_back(name);
    EXPECT_THAT(names, ElementsAre("id", "name", "title", "grade", "path", "marks", "home", "token", "since"));
}

TEST(Members, AreComparedAtAnyDepth) {
    const Player player = MakePlayer();
    Player other = MakePlayer();
    EXPECT_TRUE(IsSame(player, other));
    void (*changes[])(Player&) = {
        [](Player& p) { p.id = 6; },
        [](Player& p) { p.name = nullptr; },
        [](Player& p) { p.path[1].x = 2; },
        [](Player& p) { p.path.pop_back(); },
        [](Player& p) { p.marks.At(9).x = 3; },
        [](Player& p) { p.home = nullptr; },
        [](Player& p) { p.home->x = 1; },
    };
    for (auto change : changes) {
        other = MakePlayer();
        change(other);
        EXPECT_FALSE(IsSame(player, other)) << ToLogText(other);
    }
}

TEST(Members, ArePrintedForTheLogWithoutSecrets) {
    constexpr std::string_view Hidden[] = {"token"};
    EXPECT_EQ(
        ToLogText(MakePlayer(), Hidden),
        "{id: 5, name: \"Sun\", title: none, grade: Boss, path: [{x: 1}, {x: 0.07}], marks: [9: {x: 2}], home: {x: 0}, "
        "token: ***, since: 2024-03-05 00:00:00}");
}
