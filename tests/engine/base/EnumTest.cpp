/*
 * Declares enums through the macros and checks the lookups built on them: value to name, name to
 * value, and the list of values. The enums are made awkward on purpose, with shared numbers, gaps,
 * negatives and names that differ in case alone.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/Enum.h"

using engine::EnumName;
using engine::EnumValues;
using engine::FindEnum;
using engine::FindEnumAnyCase;
using testing::ElementsAre;

namespace game {

// Next follows Broken = -2 and so becomes -1, the number of InternalError. Ok shares 1 with
// Success. The comment and the last comma test the macro's reading of its text.
DECLARE_ENUM(eResult, int32_t, Success = 1, None = 0, InternalError = -1, Broken = -2, Next, Ok = 1, Flag = 1073741824,
             none = 7 /* differs in case alone */, );

struct Window {
    DECLARE_NESTED_ENUM(eTab, uint8_t, First, Last = 255);
};

enum class ePlain { One };

}

using game::eResult;

TEST(Enum, KnowsNamesAndNumbers) {
    // Where two names share a number, the one declared first answers. An undeclared number has an
    // empty name.
    struct {
        eResult value;
        const char* name;
    } cases[] = {
        {eResult::Success, "Success"},
        {eResult::Ok, "Success"},
        {eResult::InternalError, "InternalError"},
        {eResult::Next, "InternalError"},
        {eResult::Flag, "Flag"},
        {eResult::none, "none"},
        {eResult(1000), ""},
    };
    for (auto& [value, name] : cases) EXPECT_EQ(EnumName(value), name);

    EXPECT_EQ(FindEnum<eResult>("Ok"), eResult::Ok);
    EXPECT_EQ(FindEnum<eResult>("none"), eResult::none);
    EXPECT_EQ(FindEnum<eResult>("ok"), std::nullopt);
    EXPECT_EQ(FindEnum<eResult>(""), std::nullopt);
    EXPECT_EQ(FindEnumAnyCase<eResult>("INTERNALERROR"), eResult::InternalError);
    // None is declared earlier and matches as well, but the exact spelling wins.
    EXPECT_EQ(FindEnumAnyCase<eResult>("none"), eResult::none);
    EXPECT_EQ(FindEnumAnyCase<eResult>("Internal"), std::nullopt);
    // Values come in ascending order, with shared numbers listed once.
    EXPECT_THAT(EnumValues<eResult>(), ElementsAre(eResult::Broken, eResult::InternalError, eResult::None,
                                                   eResult::Success, eResult::none, eResult::Flag));
}

TEST(Enum, MayStandInAClass) {
    EXPECT_EQ(EnumName(game::Window::eTab::Last), "Last");
    EXPECT_THAT(EnumValues<game::Window::eTab>(), ElementsAre(game::Window::eTab::First, game::Window::eTab::Last));
    static_assert(!engine::DeclaredEnum<game::ePlain> && !engine::DeclaredEnum<int>);
}
