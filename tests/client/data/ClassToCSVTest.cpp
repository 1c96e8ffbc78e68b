/*
 * Checks the CSV reader and writer with a small local type that lists its own columns. One test
 * writes rows to a file and reads them back, one reads looser text than the writer produces, and
 * one checks which line and reason a failure names.
 */
#include "client/data/ClassToCSV.h"
#include "client/protocol/enums/Character.h"
#include "tests/TestFolder.h"
#include "tests/client/data/TableTest.h"

namespace vanta {
namespace {

struct Place {
    std::string name;
    Vector3 center;
    std::vector<int> ids;
    std::vector<Vector3> path;
    float radius = 9;
    eGrade grade{};
    bool isOpen = false;
    Text note;

    // The order of these calls is the order of the columns written, so the expected title line
    // below changes with it.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(0, "name", &Place::name);
        member(0, "center", &Place::center);
        member(0, "ids", &Place::ids);
        member(0, "path", &Place::path);
        member(0, "radius", &Place::radius);
        member(0, "grade", &Place::grade);
        member(0, "isOpen", &Place::isOpen);
        member(0, "note", &Place::note);
    }
};

// A class inside a class has no form as a single column, so writing it is expected to fail.
struct Nested {
    Place place;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(0, "place", &Nested::place);
    }
};

}

TEST(ClassToCSV, WhatIsWrittenReadsBack) {
    const std::vector<Place> places = {
        {"Gate", {1, -2, 3.5f}, {4, 5}, {{1, 2, 3}, {0.1f, 0, 0}}, 2, eGrade::Boss_normal, true, "n"},
        {"", {}, {0}, {}, 0.25f, eGrade{7}, false, ""},
    };
    TestFolder folder;
    const std::string path = folder.path + "/places.csv";
    EXPECT_EQ(ClassToCSV::ReadFile<Place>(path), std::nullopt);
    ASSERT_TRUE(ClassToCSV::WriteFile(places, path));
    // The refused write must leave the file alone, since the next check still finds the two places
    // in it.
    EXPECT_FALSE(ClassToCSV::WriteFile(std::vector<Nested>(1), path));
    // Lists are quoted even with one entry, as in "0". Vector parts keep a decimal, as in 1.0, but
    // a radius of 2 does not, and the unnamed grade 7 is written as its number.
    EXPECT_EQ(Files::Read(path),
              "name,\"center(x,y,z)\",ids,\"path(x,y,z)\",radius,grade,isOpen,note\r\n"
              "Gate,\"(1.0,-2.0,3.5)\",\"4,5\",\"(1.0,2.0,3.0)(0.1,0.0,0.0)\",2,Boss_normal,True,n\r\n"
              "\"\",\"(0.0,0.0,0.0)\",\"0\",\"\",0.25,7,False,\"\"\r\n");
    EXPECT_TRUE(IsSame(ClassToCSV::ReadFile<Place>(path).value(), places));
}

// Titles and enum names match in any case, and of two name columns the later wins, with its blank
// dropped. One trailing comma in a list adds nothing, but a second adds a 0. The path (3,4e1)
// becomes {40, 0, 3}, because it follows the z, x order of the center title.
TEST(ClassToCSV, ReadsFilesAsToolsHaveLeftThem) {
    const std::pair<const char*, std::vector<Place>> cases[] = {
        {"", {}},
        {"name\nGate\n", {}},
        {"Name, grade, name\r\n \r\nx, boss_NORMAL, a b\r\n", {{.name = "ab", .grade = eGrade::Boss_normal}}},
        {"ids\r\n\"4,5,\"\r\n\"4,5,,\"\r\n\"\"", {{.ids = {4, 5}}, {.ids = {4, 5, 0}}, {.ids = {0}}}},
        {"\"center(z,x)\",\"path(x,y,z)\"\r\n\"(1,2)\",\"(3,4e1)\"", {{.center = {2, 0, 1}, .path = {{40, 0, 3}}}}},
    };
    for (const auto& [text, places] : cases) EXPECT_TRUE(IsSame(ClassToCSV::ReadString<Place>(text), places)) << text;
}

TEST(ClassToCSV, ABrokenLineIsNamed) {
    const char* const cases[][2] = {
        {"radius,name\r\n1,a\r\n\r\n2", "line 4: there are fewer values"},
        {"name,radius,note\r\na,,b", "line 2: \"\" is no value"},
        {"\"where(x)\"", "line 1: there is no member where"},
        {"\"center\"", "line 1: the title center names no parts"},
        {"center\r\n\"(1,2,3)\"", "line 2: the title of a compound value names no parts"},
        {"\"center(x,w)\"\r\n\"(1,2)\"", "line 2: there is no part w"},
        {"\"center(x,y)\"\r\n\"(1)\"", "line 2: (1) has no y"},
        {"\"center(x)\"\r\n\"\"", "line 2: a compound value is missing"},
    };
    for (auto [text, reason] : cases) {
        EXPECT_THAT(FailureOf([&] { ClassToCSV::ReadString<Place>(text); }), HasSubstr(reason));
    }
}

}
