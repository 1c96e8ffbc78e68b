// What the player has marked with a star.

#include <gmock/gmock.h>

#include "client/core/Client.h"
#include "client/core/text/Localization.h"
#include "client/core/util/DevicePrefs.h"
#include "client/ui/BookmarkList.h"
#include "engine/device/Preferences.h"
#include "tests/client/ui/UIWorld.h"

namespace vanta {
namespace {

using ::testing::ElementsAre;
using ::testing::SizeIs;

class BookmarkListTest : public UIWorld {
protected:
    // The account is part of the key, so players on one device have separate lists.
    static std::string Key() { return Format("{0}_Recipes", Client::Account().UID()); }
    static bool IsBelow100(int id) { return id < 100; }

    Preferences preferences;
    BookmarkList list{"Recipes", ' ', "UI_MainMenu_Making"};
};

TEST_F(BookmarkListTest, ReadsWhatIsSoundOfADamagedStorage) {
    // Skipped are the empty entry between two spaces, the x, the second 5, the 8y, the number too
    // big for an int, the lone dash, and 200, which the filter refuses.
    DevicePrefs::SetString(Key(), "5  x 7 5 8y 99999999999 -  200 9");
    list.Load(IsBelow100);
    EXPECT_THAT(list.Ids(), ElementsAre(5, 7, 9));

    EXPECT_TRUE(list.Set(5, false));
    // Set stores at once, and what was damaged is gone from the storage with it.
    EXPECT_EQ(DevicePrefs::GetString(Key()), "7 9 ");
    EXPECT_TRUE(list.Set(5, true));
    EXPECT_TRUE(list.Set(7, true)) << "again";
    list.Load(IsBelow100);
    // The 5 comes back at the end, not at its old place, and the repeated 7 is not doubled.
    EXPECT_THAT(list.Ids(), ElementsAre(7, 9, 5));
}

TEST_F(BookmarkListTest, TakesTwenty) {
    for (int id = 1; id <= 20; ++id) EXPECT_TRUE(list.Set(id, true));
    // A full list still accepts an id that it has, without a message.
    EXPECT_TRUE(list.Set(20, true)) << "it is one of them";
    EXPECT_FALSE(IsShown("txt_body"));

    EXPECT_FALSE(list.Set(21, true));
    Settle();
    EXPECT_EQ(TextOf("txt_body"), Localization::Get("SystemMessage_323"));
    list.Load(IsBelow100);
    // The refused id did not reach the storage either.
    EXPECT_THAT(list.Ids(), SizeIs(20));
    EXPECT_FALSE(list.Has(21));
}

}
}
