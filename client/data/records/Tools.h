/*
 * Declares a cheat button record and a family of test records that cover the field kinds a visitor
 * must handle: numbers, a bool, an enum, texts and lists. Members reports a struct's own fields
 * with numbers that start at 1. The derived test records hide the Members of TestData with their
 * own, so the type through which it is called decides which fields are seen.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Item.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Text.h"

namespace vanta {

// A button of the cheat box.
struct CheatboxUIData {
    Text category;
    // A list, so one button can carry several texts here; it starts empty.
    std::vector<Text> command;
    Text description;
    int32_t iconId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "category", &CheatboxUIData::category);
        member(2, "command", &CheatboxUIData::command);
        member(3, "description", &CheatboxUIData::description);
        member(4, "iconId", &CheatboxUIData::iconId);
    }
};

// The second sheet of the table that exercises the loader.
struct TestOther {
    int32_t id = 0;
    Text name;
    float floatnum = 0;
    int32_t someInt = 0;
    Text otherName;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "id", &TestOther::id);
        member(2, "name", &TestOther::name);
        member(3, "floatnum", &TestOther::floatnum);
        member(4, "someInt", &TestOther::someInt);
        member(5, "otherName", &TestOther::otherName);
    }
};

// Its first sheet.
struct TestData {
    int32_t id = 0;
    Text name;
    float damage = 0;
    bool canUse = false;
    eWeaponType weaponType{};
    std::vector<int32_t> powerList;
    std::vector<Text> powerDescriptions;

    // Not in the table.
    OrderedMap<int32_t, vanta::TestOther> TestOther;

    // The map TestOther gets no call, so a visitor never meets it. Its type is written
    // vanta::TestOther because the field takes over the plain name inside this struct.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "id", &TestData::id);
        member(2, "name", &TestData::name);
        member(3, "damage", &TestData::damage);
        member(4, "canUse", &TestData::canUse);
        member(5, "weaponType", &TestData::weaponType);
        member(6, "powerList", &TestData::powerList);
        member(7, "powerDescriptions", &TestData::powerDescriptions);
    }
};

// What it inherits is not serialised.
struct TestChild : TestData {
    float floatnum = 0;
    int32_t someInt = 0;
    Text otherName;

    // Numbering begins again at 1: here 1 is floatnum, while in TestData 1 is id. The inherited
    // fields are reached through TestData::Members, and the two sets of numbers must not be mixed.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "floatnum", &TestChild::floatnum);
        member(2, "someInt", &TestChild::someInt);
        member(3, "otherName", &TestChild::otherName);
    }
};

// Likewise.
struct TestChild2 : TestData {
    Text myName;
    int32_t kingofnumber = 0;

    // Two calls, for its own fields; the seven of TestData are not repeated.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "myName", &TestChild2::myName);
        member(2, "kingofnumber", &TestChild2::kingofnumber);
    }
};

}
