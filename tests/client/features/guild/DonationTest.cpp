// Donations to the guild, and what its levels bring.

#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "client/core/CurrencyHelper.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/guild/LoaderGuildCrest.h"
#include "client/data/loaders/guild/LoaderGuildGive.h"
#include "client/data/loaders/guild/LoaderGuildLevel.h"
#include "client/data/loaders/guild/LoaderGuildPlace.h"
#include "client/features/guild/UIGuildWindow.h"
#include "client/features/guild/popups/UIGuildBenefitPopup.h"
#include "client/features/guild/popups/UIGuildDonationPopup.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "demo/server/Goods.h"
#include "tests/client/TableChanges.h"
#include "tests/client/TextIn.h"
#include "tests/client/features/guild/GuildWorld.h"

namespace vanta {
namespace {

using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

// Tests donating to the guild: the limits of a day, the price in gold or items, and the request
// and its reply. TellDone sets how often the player has donated, Open shows the popup, and the
// tests then push its buttons and look at the requests sent. Rows of the donation table count from
// 0 and the buttons from 1, so Way(0) belongs to Give1. The last two tests leave donations aside
// and look at the benefits of each level and at the red dot for a new crest.
class GuildDonationTest : public GuildWorld {
protected:
    GuildDonationTest() { TellDone({}); }

    // The player has donated so often today.
    void TellDone(const OrderedMap<int32_t, int32_t>& counts) {
        // The counts are keyed by the id of the way to donate. The guild comes along each time,
        // since the packet describes both.
        Tell(SC_GuildInfo{.myMemberInfo = {.charId = MyId(), .dailyGiveCountDic = counts},
                          .guildInfo = {.id = OwnGuild, .name = "Evenfall", .level = 6}});
        // Requests for the guild's info are counted in the tests, so those from the preparation
        // are dropped.
        TakeSent<CS_GuildInfo>();
    }
    void Open() {
        UIManager::Instance().ShowUI<UIGuildDonationPopup>();
        Me().Wait(0.5);
    }
    static UIGuildDonationPopup& Popup() { return *UIManager::Instance().GetActiveUI<UIGuildDonationPopup>(); }
    static bool IsUsable(std::string_view button) { return Popup().Element<Button>(button)->IsInteractable(); }
    static const GuildGive& Way(int index) { return *DataManager::Get<LoaderGuildGive>().GetDataList().At(index); }
};

TEST_F(GuildDonationTest, AConfirmedDonationIsSentAndThenCounts) {
    CurrencyHelper::SetGold(1'000'000, eItemFromType::None);
    const GuildGive& gold = Way(0);
    // One donation short of the limit: with a limit of 5 it would be 4 done, and the popup would
    // show 1 left of 5.
    TellDone({{gold.Id, gold.DailyMaxCount - 1}});
    Open();
    EXPECT_EQ(TextIn(Popup(), "GoldCanCountText"),
              Localization::Format("UI_GuildGive_GiveCount", 1, gold.DailyMaxCount));
    // The popup shows a thousandth of the table's value, so 5000 there would read as 5.
    EXPECT_EQ(TextIn(Popup(), "GoldGainEXPText"), Format("{0:N0}", gold.GetGuildExp / 1000));
    EXPECT_TRUE(IsUsable("Give1"));

    // This only opens the question; the request is sent with btn_yes.
    Me().Push("Give1");
    Me().Push("btn_yes");
    std::vector<CS_GuildAction> sent = TakeSent<CS_GuildAction>();
    ASSERT_THAT(sent, SizeIs(1));
    ASSERT_THAT(sent[0].paramList, SizeIs(1));
    EXPECT_EQ(sent[0].paramList[0].type, eGuildParamType::GiveId);
    EXPECT_EQ(sent[0].paramList[0].value, gold.Id);

    // A request on its way blocks the other ways to donate too, not just its own.
    EXPECT_FALSE(IsUsable("Give3")) << "the reply is awaited";
    // Empties the record, so that the request counted below can only come from the reply.
    TakeSent<CS_GuildInfo>();
    // The reply repeats the parameters of the request, and their GiveId tells which count goes up.
    // Gold has then reached its limit and Give1 stays disabled, while Give3 is free again.
    Tell(SC_GuildAction{ePacketCommonResult::Success, eGuildActionType::Give, sent[0].paramList});
    EXPECT_THAT(TakeSent<CS_GuildInfo>(), SizeIs(1)) << "it has grown";
    EXPECT_TRUE(IsUsable("Give3"));
    EXPECT_FALSE(IsUsable("Give1"));
    EXPECT_EQ(TextIn(Popup(), "GoldCanCountText"),
              Localization::Format("UI_GuildGive_GiveCount", 0, gold.DailyMaxCount));
}

TEST_F(GuildDonationTest, WhoLacksMoneyIsToldSoAndWhoLacksItemsCannotAsk) {
    CurrencyHelper::SetGold(0, eItemFromType::None);
    TableChanges changes;
    // Raises the price to a million items, more than the player holds.
    changes.Set(Way(1).GiveTypeValue, 1'000'000);
    Open();
    // Missing gold leaves the button usable, but pushing it leads to no question and no request.
    // Missing items disable the button itself.
    EXPECT_TRUE(IsUsable("Give1"));
    EXPECT_FALSE(IsUsable("Give2"));
    Me().Push("Give1");
    EXPECT_FALSE(Newcomer::Sees("btn_yes"));
    EXPECT_THAT(TakeSent<CS_GuildAction>(), IsEmpty());
}

TEST_F(GuildDonationTest, WhatIsLockedIsNotDonated) {
    // Exactly the price of one donation, so the button can only go off because of the lock.
    demo::Goods(ServerPlayer()).Give(Way(1).GiveItemId, Way(1).GiveTypeValue);
    Open();
    EXPECT_TRUE(IsUsable("Give2"));
    InventoryManager::Items held = InventoryManager::Instance().GetItemsByItemID(Way(1).GiveItemId);
    for (const InventoryManager::ItemPtr& item : held) item->isLocked = true;
    // The flags were set on the items directly, so the change has to be announced before the popup
    // counts again.
    InventoryManager::Instance().OnItemsChanged(held);
    EXPECT_FALSE(IsUsable("Give2"));
}

TEST_F(GuildDonationTest, TheGuildIsAskedForAgainAfterDonations) {
    UIManager::Instance().ShowUI<UIGuildWindow>();
    GiveUpReplies();
    Open();
    // Drops what the windows asked for on opening, leaving only the request made on closing.
    TakeSent<CS_GuildInfo>();
    Me().Push("btn_close");
    EXPECT_THAT(TakeSent<CS_GuildInfo>(), SizeIs(1));
    EXPECT_FALSE(UIManager::Instance().GetActiveUI<UIGuildDonationPopup>());

    // Whoever is banished cannot donate any more.
    Open();
    // The notice names the player's own id, and the popup closes without a push.
    Tell(SC_GuildNotify{.type = eGuildNotifyType::MemberBanish, .targetCharId = MyId()});
    EXPECT_FALSE(UIManager::Instance().GetActiveUI<UIGuildDonationPopup>());
}

TEST_F(GuildDonationTest, TheBenefitsOfEachLevelAreThoseOfTheTables) {
    UIManager::Instance().ShowUI<UIGuildBenefitPopup>();
    Me().Wait(1);
    std::vector<Ref<UICardGuildBenefits>> cards =
        UIManager::Instance().GetActiveUI<UIGuildBenefitPopup>()->Object().FindAll<UICardGuildBenefits>();
    ASSERT_THAT(cards, SizeIs(DataManager::Get<LoaderGuildLevel>().GetGuildMaxLevel()));
    // The cards are in the order of the levels, with level 1 at index 0.
    for (int level = 1; level <= std::ssize(cards); ++level) {
        SCOPED_TRACE(level);
        UICardGuildBenefits& card = *cards[level - 1];
        EXPECT_EQ(TextIn(card, "txt_level"), Format("{0}", level));
        int members = DataManager::Get<LoaderGuildLevel>().GetGuildLevelData(level)->Member;
        EXPECT_THAT(TextIn(card, "txt_function"), HasSubstr(Format("{0}", members)));
        std::string effect = TextIn(card, "txt_effect");
        // Checks both ways: a name has to appear at the level that brings it and must be absent at
        // all others.
        auto expectNamed = [&](const std::string& name, bool isNew) {
            EXPECT_EQ(effect.find(name) != std::string::npos, isNew) << name << " in " << effect;
        };
        // Those of the first level are only counted.
        for (Row<GuildCrest> crest : DataManager::Get<LoaderGuildCrest>().GetGuildCrestList(eView::Basics)) {
            bool isByLevel = crest->CrestGetType == eGetType::GuildLevel;
            // The quotation marks belong to the search, so that a crest's name is not found inside
            // a longer one.
            expectNamed("‘" + Localization::Get(crest->CrestDec) + "’",
                        isByLevel && crest->CrestGetTypeValue == level && level > 1);
        }
        using enum eGuildPlaceGrade;
        for (auto [grade, name] : {std::pair(Small, "소형"), std::pair(Medium, "중형"), std::pair(Large, "대형")}) {
            Row<GuildPlace> place = DataManager::Get<LoaderGuildPlace>().GetGuildPlaceByGrade(grade);
            // Without a row for this grade, its name must not appear on a card.
            expectNamed(name, place && place->GuildLevel == level);
        }
    }
}

TEST_F(GuildDonationTest, ANewCrestPutsADotIntoTheMenuUntilTheGuildIsLookedAt) {
    auto hasDot = [] { return RedDotManager::Instance().IsDirty(eRedDotFlag::Guild); };
    Tell(SC_GuildNotify{.type = eGuildNotifyType::OpenCrestByLevel});
    // The dot is set by the notice alone, before a window is open.
    EXPECT_TRUE(hasDot());
    Me().Push("btn_menu_Menu");
    EXPECT_TRUE(Newcomer::Sees("obj_reddot_Guild"));
    Me().Push("btn_menu_Guild");
    Me().Await("the guild's window",
               [] { return static_cast<bool>(UIManager::Instance().GetActiveUI<UIGuildWindow>()); });
    Me().Wait(0.5);
    // The window is left again before the dot is checked.
    Me().Hit(Key::Escape);
    Me().Wait(0.5);
    EXPECT_FALSE(hasDot());
}

}
}
