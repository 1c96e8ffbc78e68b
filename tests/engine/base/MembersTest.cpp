/*
 * Checks how types that list their members can be read, set, compared, printed and walked without
 * naming the members in code. A type's static Members function hands each name and member pointer
 * to a visitor. GetMember, SetMember, IsSame and ToLogText work on a typed object, while KindOf
 * offers the same knowledge at run time through an AnyValue, a pointer paired with its kind. The
 * sample types below nest lists, maps, pointers and enums so that the walks have depth.
 */
#include <memory>
#include <optional>
#include <string>
#include <vector>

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
        // The base's members are handed over first, which fixes the order of names and of the log
        // text. Numbers start again at 1 for Player's own members, so a number identifies a member
        // only together with its class.
        Actor::Members(member);
        member(1, "path", &Player::path);
        member(2, "marks", &Player::marks);
        member(3, "home", &Player::home);
        member(4, "token", &Player::token);
        member(5, "since", &Player::since);
    }
};

// Refers to an object of the world.
struct Link {
    // Link lists no members, so a walk treats it as a single value, prints it as a question mark
    // and gets the object it refers to through Target.
    Tracked* target = nullptr;
    Tracked* Target() const { return target; }
};

struct Guild {
    std::string name = "Wind";
    float tax = 0.5f;
    bool isOpen = true;
    eGrade grade = eGrade::Boss;
    int64_t gold = 9;
    // The hall is empty and the tower filled, so a walk meets both an absent and a present part.
    std::optional<Place> hall;
    std::shared_ptr<Place> tower = std::make_shared<Place>(Place{2});
    std::vector<std::string> rules{"be kind", "be late"};
    OrderedMap<eGrade, std::vector<Place>> seats;
    Link leader;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "name", &Guild::name);
        member(2, "tax", &Guild::tax);
        member(3, "isOpen", &Guild::isOpen);
        member(4, "grade", &Guild::grade);
        member(5, "gold", &Guild::gold);
        member(6, "hall", &Guild::hall);
        member(7, "tower", &Guild::tower);
        member(8, "rules", &Guild::rules);
        member(9, "seats", &Guild::seats);
        member(10, "leader", &Guild::leader);
    }
};

// Calls `single` with each value that has no parts, and its path.
void VisitSingles(AnyValue value, const std::string& path, const PartVisitor& single) {
    // A single value ends the descent. For the others the kind calls back with each part, named by
    // member, list index or map key, which gives paths such as /seats/Normal/1/x.
    if (value.kind->shape == ValueShape::Single) return single(path, value);
    value.kind->visit(value.value, [&](std::string_view name, AnyValue part) {
        VisitSingles(part, path + "/" + std::string(name), single);
    });
}

// Each call allocates its own home, so two players are equal only if the pointed-to content is
// compared, not the pointers. The title stays unset and is logged as none.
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
    // An enum may be read as its underlying integer: Boss is 100.
    EXPECT_EQ(GetMember<int32_t>(player, "grade"), 100);
    EXPECT_EQ(GetMember<std::string>(player, "token"), "1234");
    EXPECT_EQ(GetMember<int32_t>(player, "ID"), std::nullopt);
    // A wrong type throws even where the value would fit, whereas an unknown name only answers
    // nothing or false.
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
    // Each entry makes one difference, at a different depth: in a plain member, a list element, a
    // list's length, a map value, or behind a pointer.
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
        // A new player for each change keeps one difference from hiding that the next goes
        // unnoticed.
        other = MakePlayer();
        change(other);
        EXPECT_FALSE(IsSame(player, other)) << ToLogText(other);
    }
}

TEST(Members, ArePrintedForTheLogWithoutSecrets) {
    // Names listed here are still printed, but with asterisks for the value, so the log shows that
    // the member exists.
    constexpr std::string_view Hidden[] = {"token"};
    EXPECT_EQ(
        ToLogText(MakePlayer(), Hidden),
        "{id: 5, name: \"Sun\", title: none, grade: Boss, path: [{x: 1}, {x: 0.07}], marks: [9: {x: 2}], home: {x: 0}, "
        "token: ***, since: 2024-03-05 00:00:00}");
}

TEST(Members, AreReachedByTheirPathsAtRunTime) {
    Guild guild;
    guild.seats.Add(eGrade::Normal, {{1}, {3}});
    // The test only compares this address, so the guild itself can stand in for a tracked object.
    guild.leader.target = reinterpret_cast<Tracked*>(&guild);
    std::string shown;
    Tracked* found = nullptr;
    VisitSingles({&guild, &KindOf<Guild>}, "", [&](std::string_view path, AnyValue value) {
        shown += std::string(path) + "=";
        value.kind->print(shown, value.value, {});
        shown += " ";
        // Null means the value refers to no object, and must not overwrite a target already found.
        if (Tracked* target = value.kind->target(value.value)) found = target;
    });
    // The empty hall leaves no trace, because a record without content has no parts to call back
    // with. Its shape is still Record, as the last check shows.
    EXPECT_EQ(shown,
              "/name=\"Wind\" /tax=0.5 /isOpen=True /grade=Boss /gold=9 /tower/x=2 /rules/0=\"be kind\" "
              "/rules/1=\"be late\" /seats/Normal/0/x=1 /seats/Normal/1/x=3 /leader=? ");
    EXPECT_EQ(found, guild.leader.target);
    EXPECT_EQ(KindOf<std::optional<Place>>.shape, ValueShape::Record);
}

TEST(Members, TakeTypedTextsAndKeepTheirValuesAtABadOne) {
    Guild guild;
    // The cases share one guild and run in order, so a refused text must show what the case before
    // left: after -1.25 is read, both "much" and the empty text leave -1.25. Spaces around a name
    // are part of it and stay.
    struct {
        std::string_view path;
        std::string_view text;
        bool isRead;
        std::string shown;
    } cases[] = {
        {"/name", " 바람 ", true, "\" 바람 \""},
        {"/tax", "-1.25", true, "-1.25"},
        {"/tax", "much", false, "-1.25"},
        {"/tax", "", false, "-1.25"},
        {"/isOpen", "false", true, "False"},
        {"/isOpen", "no", false, "False"},
        {"/grade", "Normal", true, "Normal"},
        {"/grade", "Chief", false, "Normal"},
        {"/rules/1", "be early", true, "\"be early\""},
    };
    for (auto& expected : cases) {
        VisitSingles({&guild, &KindOf<Guild>}, "", [&](std::string_view path, AnyValue value) {
            // The walk visits each single value, and only the one at the wanted path is changed.
            if (path != expected.path) return;
            EXPECT_EQ(value.kind->read(value.value, expected.text), expected.isRead) << path << " " << expected.text;
            std::string shown;
            value.kind->print(shown, value.value, {});
            EXPECT_EQ(shown, expected.shown);
        });
    }
    EXPECT_EQ(guild.rules[1], "be early");
    // Kinds that cannot be typed in have no read function, so a caller must test for null before
    // calling it.
    EXPECT_EQ(KindOf<int64_t>.read, nullptr);
    EXPECT_EQ(KindOf<Link>.read, nullptr);
}
