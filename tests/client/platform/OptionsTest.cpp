/*
 * Checks how options are kept in the preferences, read back from them and exchanged as bytes by
 * name. A struct with options of several kinds is changed, applied and loaded under different
 * prefixes, while the tests look at the raw entries beside the members. The prefix given to
 * LoadData begins each key, so the same options can hold other values for another prefix. The last
 * two tests turn to options whose text packs a list of entries.
 */
#include <gtest/gtest.h>

#include "client/core/util/DevicePrefs.h"
#include "client/data/records/Shop.h"
#include "client/data/records/Zone.h"
#include "client/platform/options/FeatureOptions.h"
#include "client/platform/options/SettingOptions.h"
#include "demo/tools/SampleGame.h"

namespace vanta {
namespace {

// After the default an option may name its lowest and highest value: rate begins at 60 and goes
// from 0 to 100.
struct EveryKind : Options {
    EveryKind() : Options("EveryKind", OptionSaveType::eAccount) { Init(); }

    OPTION(int32_t, number, 80);
    OPTION(eItemRank, rank, eItemRank::Rare);
    OPTION(float, share, 0.5f);
    OPTION(bool, isOn, true);
    OPTION(std::string, text, "hello");
    OPTION(Vector2, point, (Vector2{1, 2}));
    OPTION(int32_t, rate, 60, 0, 100);
    OPTION(SaveBattery, wait, SaveBattery::Option3, SaveBattery::Option1, SaveBattery::OFF);
};

class OptionsTest : public testing::Test {
protected:
    Preferences preferences;
};

TEST_F(OptionsTest, OnlyWhatHasChangedIsStoredUnderItsPrefix) {
    EveryKind options;
    // Applied before a prefix is set, so the load below finds nothing of it under 12 and brings
    // back the default of 80.
    options.number = 1;
    options.Apply();
    options.LoadData("12");
    EXPECT_EQ(options.number, 80);

    options.rank = eItemRank::Special;
    options.isOn = false;
    options.text = "";
    options.point.y = 7;
    options.Apply();
    // Both still have their defaults, so Apply writes no entry for them.
    EXPECT_FALSE(preferences.Has("12_EveryKind_number") || preferences.Has("12_EveryKind_share"));
    EXPECT_EQ(preferences.GetInt("12_EveryKind_rank"), 99);
    // The fallback of 5 tells a stored false, which is 0, from an entry that does not exist.
    EXPECT_EQ(preferences.GetInt("12_EveryKind_isOn", 5), 0);
    EXPECT_EQ(preferences.GetFloat("12_EveryKind_point_y"), 7);

    // Nothing is stored under 13, so the load has to reset the members, or the values of 12 would
    // remain in them.
    options.LoadData("13");
    EXPECT_EQ(std::tuple(options.rank, options.isOn, options.text), std::tuple(eItemRank::Rare, true, "hello"));
    options.LoadData("12");
    EXPECT_EQ(std::tuple(options.rank, options.isOn, options.text), std::tuple(eItemRank::Special, false, ""));

    options.rank = eItemRank::Epic;
    // Goes back to Special, which was loaded, and not to the default, which is Rare.
    options.Cancel();
    EXPECT_EQ(options.rank, eItemRank::Special);
    options.SetDefault();
    // An entry that exists is overwritten with the default, but number, which was never stored,
    // gets none.
    EXPECT_EQ(preferences.GetText("12_EveryKind_text"), "hello");
    EXPECT_FALSE(preferences.Has("12_EveryKind_number"));
}

TEST_F(OptionsTest, WhatIsStoredOutOfRangeGetsItsDefault) {
    // One above the highest rate, so 60 is used instead. The 100 under 13 belongs to the range and
    // is taken.
    preferences.SetInt("12_EveryKind_rate", 101);
    preferences.SetText("12_EveryKind_number", "many");
    preferences.SetInt("12_EveryKind_wait", static_cast<int32_t>(SaveBattery::Max));
    preferences.SetInt("13_EveryKind_rate", 100);
    EveryKind options;
    options.LoadData("12");
    EXPECT_EQ(std::tuple(options.rate, options.number, options.wait), std::tuple(60, 80, SaveBattery::Option3));
    options.LoadData("13");
    EXPECT_EQ(options.rate, 100);
}

TEST_F(OptionsTest, ASettingIsTakenFromItsBytesIfItCanHaveThatValue) {
    using namespace std::string_literals;
    // The lowest byte comes first: 01 02 00 00 is 1 + 2 * 256 = 513, and hexadecimal 63 is 99, the
    // number of Special. The suffix s keeps the zero bytes, at which a plain literal would end.
    const std::pair<const char*, std::string> cases[] = {{"number", "\x01\x02\0\0"s},
                                                         {"rank", "\x63\0\0\0"s},
                                                         {"share", "\0\0\x80\x3F"s},
                                                         {"isOn", "\0"s},
                                                         {"text", "새"},
                                                         {"point", "\0\0\0\x40\0\0\x80\x3F"s}};
    EveryKind options;
    for (const auto& [name, bytes] : cases) {
        // Each case differs from the value before it, so the match further down proves that
        // SetValue has done something.
        EXPECT_NE(options.GetBytes(name), bytes) << name;
        EXPECT_TRUE(options.SetValue(name, bytes)) << name;
        EXPECT_EQ(options.GetBytes(name), bytes) << name;
    }
    EXPECT_EQ(std::tuple(options.number, options.rank, options.share), std::tuple(513, eItemRank::Special, 1.0f));

    // Refused are one byte and five bytes for a number that has four, hexadecimal 65, which is 101
    // and above the highest rate, and a name that no option has.
    const std::pair<const char*, std::string> refused[] = {
        {"number", "\x01"}, {"number", "12345"}, {"rate", "\x65\0\0\0"s}, {"nothing", ""}};
    for (const auto& [name, bytes] : refused) EXPECT_FALSE(options.SetValue(name, bytes)) << name;
    EXPECT_NE(options.GetHashCode("number"), options.GetHashCode("rate"));
}

TEST_F(OptionsTest, AShopsListsLeaveThoseOfOthersAlone) {
    NpcShopSaveOptions shops;
    // An entry begins with its shop and ends at a space. Item 100 stands twice for shop 7 and
    // keeps its first count, 3, while 7:x:1 and 7:2 are passed over. 17 and 70 are other shops, so
    // comparing the beginning of the text alone would not do.
    shops.AutoBuyLists = "7:100:3 17:1:1  7:100:5 7:x:1 7:2 70:2:2 7:101:9 ";
    EXPECT_EQ(shops.GetBuyList(7), (NpcShopSaveOptions::Counts{{100, 3}, {101, 9}}));
    shops.SetAutoBuyList(7, {{5, 6}});
    EXPECT_EQ(shops.AutoBuyLists, "7:5:6 17:1:1 70:2:2 ");

    shops.AutoSellLists = "7:1 7:1 8:4 7:2:3 7:2 ";
    EXPECT_EQ(shops.GetSellList(7), (std::vector{1, 2}));
    // An empty list takes out whatever belongs to shop 7, 7:2:3 included.
    shops.SetAutoSellList(7, {});
    EXPECT_EQ(shops.AutoSellLists, "8:4 ");
}

TEST_F(OptionsTest, BookmarksWithoutARowAreDropped) {
    LoadSampleTables();
    WorldMapOptions map;
    // 987654 has no row and x is no number, so reading the list and writing it back leaves 1
    // alone.
    map.BookMark = "987654 1 x ";
    map.SetBookMark(map.GetBookMark());
    EXPECT_EQ(map.BookMark, "1 ");
}

}
}
