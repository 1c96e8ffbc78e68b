// Whoever looks on while a day begins sees what it brings.

#include <functional>
#include <string>

#include "client/data/loaders/dungeon/LoaderDungeonData.h"
#include "client/data/loaders/shop/LoaderBMStoreData.h"
#include "client/data/loaders/shop/LoaderShopItemData.h"
#include "client/features/bmstore/UIWindowBMStore.h"
#include "client/features/dungeon/DungeonContents.h"
#include "client/features/dungeon/UIWindowDungeon.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/guild/popups/UIGuildDonationPopup.h"
#include "client/features/losses/PKDropContents.h"
#include "client/features/losses/UIWidgetPKDrop.h"
#include "client/features/shop/UIWindowShop.h"
#include "demo/server/Guilds.h"
#include "demo/server/Losses.h"
#include "demo/server/Purchases.h"
#include "engine/base/Clock.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

// Compares the label texts of a window before and after the clock jumps by a day, and then with
// those of the same window opened afresh. SpendTheDay first uses up daily limits in the server's
// records, since otherwise the new day might change nothing that can be seen. ExpectTheNewDay then
// opens the window, reads it through TextsOf, steps the clock and reads it again. The clock is not
// set back, so the day is spent anew for each window.
class NewDayTest : public BagWorld {
protected:
    // All that a day allows.
    void SpendTheDay() {
        constexpr int TenPotions = 9;
        constexpr int FivePackages = 1;
        demo::Player& player = ServerPlayer();
        DateTime now = player.world.now;
        for (Row<DailyDungeon> dungeon : demo::Tables::Get<LoaderDungeonData>().ToDailyDungeonDataList()) {
            Record().dungeons.entries.Set(dungeon->Id, {.id = dungeon->Id, .lastUpdateTime = now});
        }
        demo::Purchases purchases(player);
        purchases.Add(*demo::Tables::Get<LoaderShopItemData>().GetShopItemData(TenPotions), 10);
        purchases.Add(*demo::Tables::Get<LoaderBMStoreData>().GetBMStoreData(FivePackages), 5);
        player.world.guilds.Of(Record())->members.At(MyId()).dailyGiveCountDic.Set(1, 1);
        demo::Losses(player).Keep({.itemId = demo::ExperienceItem, .count = 1000}, 0);
        Record().losses.experience.freeRestores = 3;
        // The records above were changed on the server alone, so the client asks for these two
        // before a window shows them.
        GuildManager::SendGuildMemberInfo();
        PKDropContents::ReqPKDropItemList();
        Me().Wait(0.2);
    }

    template <class T>
    static void Show() {
        UIManager::Instance().ShowUI<T>(nullptr);
    }
    template <class T>
    std::string TextsOf() {
        Me().Await("the window", [] { return static_cast<bool>(Shown<T>()); });
        // After the clock has jumped the window is already there and Await has nothing to wait
        // for; this wait is what gives it time to take up the new day.
        Me().Wait(3);
        std::string texts;
        for (const Ref<Label>& label : Shown<T>()->Object().template FindAll<Label>()) {
            // Hidden labels would blur the comparison, and the line break keeps "1", "23" apart
            // from "12", "3".
            if (label->Object().IsActive()) texts += label->Text() + "\n";
        }
        return texts;
    }

    template <class T>
    void ExpectTheNewDay(const std::function<void()>& open) {
        constexpr double Day = 86'400;
        SpendTheDay();
        open();
        std::string before = TextsOf<T>();
        Clock::StepReal(Day);
        std::string after = TextsOf<T>();
        // If nothing had changed, the comparison with a fresh window further down would prove
        // nothing.
        EXPECT_NE(after, before);
        UIManager::Instance().CloseUI<T>();
        Me().Wait(0.5);
        open();
        EXPECT_EQ(after, TextsOf<T>()) << "as for those who come later";
        UIManager::Instance().CloseUI<T>();
        Me().Wait(0.5);
    }
};

TEST_F(NewDayTest, OpenWindowsShowWhatItBrings) {
    constexpr int Grocer = 2002;
    ExpectTheNewDay<UIWindowDungeon>([] { DungeonContents::Instance().OpenDungeonUI(); });
    ExpectTheNewDay<UIGuildDonationPopup>(Show<UIGuildDonationPopup>);
    ExpectTheNewDay<UIWidgetPKDrop>(Show<UIWidgetPKDrop>);
    ExpectTheNewDay<UIWindowBMStore>(Show<UIWindowBMStore>);
    ExpectTheNewDay<UIWindowShop>([this] {
        // This runs twice, as ExpectTheNewDay opens the window again, and both readings must be of
        // the same tab.
        Controller().CommandInteraction(FindByRow(Grocer), true, false);
        Me().Push("toggle_tab_use");
    });
}

}
}
