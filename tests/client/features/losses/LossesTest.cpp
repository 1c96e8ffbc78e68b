/*
 * Follows lost items and experience from the server's record through PKDropContents to the window
 * that brings them back, free or for a currency. Lose writes into the server's record and has the
 * client ask for the list; Open shows a tab, and Restore pushes a button and confirms.
 * SentCurrencies reads the requests that went out, which shows how the client meant to pay and
 * whether it asked at all.
 */
#include <gmock/gmock.h>

#include "client/core/CurrencyHelper.h"
#include "client/features/losses/UICardPKDrop.h"
#include "client/features/losses/UIWidgetPKDrop.h"
#include "client/protocol/LossList.h"
#include "client/ui/UIManager.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "demo/server/Losses.h"
#include "tests/client/TextIn.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

using Currency = ePkDropCurrencyType;
using Kind = eLossListItemType;
using Result = ePacketCommonResult;
using testing::ElementsAre;
using testing::HasSubstr;

class LossesTest : public BagWorld {
protected:
    // Rows of ItemData.
    static constexpr int32_t GuardSword = 131;
    static constexpr int32_t OakShield = 151;
    static constexpr int32_t ReturnStone = 762;
    static constexpr double Day = 86'400;

    // With an empty bag and nothing lost.
    LossesTest() {
        // The record is emptied before the client asks, or the answers would bring the old
        // contents back.
        Record().losses = {};
        Record().items.clear();
        InventoryManager::AskInventoryData();
        PKDropContents::ReqPKDropItemList();
        Me().Wait(0.2);
    }

    static PKDropContents& Contents() { return PKDropContents::Instance(); }
    static Ref<UIWidgetPKDrop> Window() { return UIManager::Instance().GetActiveUI<UIWidgetPKDrop>(); }

    // So many seconds ago.
    int64_t Lose(int32_t itemId, int64_t count, double age = 0) {
        // Written on the server's side, so the client learns of it only through the request that
        // follows. A larger age makes an older loss, which is how the tests come near a time limit
        // without waiting days.
        int64_t serial = demo::Losses(ServerPlayer()).Keep({.itemId = itemId, .count = count}, age).serial;
        PKDropContents::ReqPKDropItemList();
        Me().Wait(0.2);
        return serial;
    }
    void Open(std::string_view tab = "tab_exp") {
        UIManager::Instance().ShowUI<UIWidgetPKDrop>();
        Me().Wait(0.5);
        Push(tab);
    }
    void Push(std::string_view key) {
        Me().Push(std::string(key));
        Me().Wait(0.3);
    }
    void Restore(std::string_view button) {
        Push(button);
        // The confirmation is part of this. Where the refusal is expected before any question, the
        // tests use Push alone.
        Push("btn_yes");
    }
    static std::vector<Ref<UICardPKDrop>> Cards() {
        return Window()->Element<ReusableScrollRect>("scrollview")->reusableContent().GetSlotObjectList<UICardPKDrop>();
    }
    static std::string Text(std::string_view key) { return TextIn(*Window(), key); }
    std::vector<Currency> SentCurrencies() {
        std::vector<Currency> currencies;
        for (const CS_PkDropItemAction& request : TakeSent<CS_PkDropItemAction>()) {
            currencies.push_back(request.currencyType);
        }
        return currencies;
    }
};

TEST_F(LossesTest, ItemsComeBackFreeOnceAndThenForEachCurrency) {
    // Four losses, one for each way to pay.
    for (int age = 0; age < 4; ++age) Lose(GuardSword, 1, age);
    Give(ReturnStone);
    int64_t gold = CurrencyHelper::Currency().Gold;
    Me().Push("btn_PKDrop");
    Push("tab_item");
    Restore("btn_restoration_free");
    // No currency has been picked yet, so this shows which one is the default: gold.
    Restore("btn_restoration_cost");
    EXPECT_LT(CurrencyHelper::Currency().Gold, gold) << "what is no longer free is not paid in diamonds unasked";
    Push("toggle_item");
    Restore("btn_restoration_cost");
    EXPECT_EQ(Bag().GetItemStackCount(ReturnStone), 0);
    Push("toggle_dia");
    Restore("btn_restoration_cost");
    EXPECT_THAT(SentCurrencies(),
                ElementsAre(Currency::Free, Currency::Gold, Currency::PkLossRecoveryItem, Currency::Dia));
    EXPECT_EQ(Bag().GetItemsByItemID(GuardSword).size(), 4u);
    EXPECT_TRUE(Window()->Element("obj_empty")->IsActive());
    EXPECT_FALSE(Newcomer::Sees("btn_PKDrop"));
}

TEST_F(LossesTest, WhoCannotPayLearnsWhatIsLacking) {
    Lose(GuardSword, 1, 1.5 * Day);
    // The one free restoration of items counts as used, so the button with a price is shown.
    Record().losses.items.freeRestores = 1;
    Lose(OakShield, 1);
    Open("tab_item");
    CurrencyHelper::SetGold(0, eItemFromType::None);
    CurrencyHelper::SetCash(0);
    Push("btn_restoration_cost");
    AwaitText("SystemMessage_311");
    Push("toggle_item");
    Restore("btn_restoration_cost");
    AwaitText("UIPK_NotEnoughItemCount");
    Push("btn_no");
    Push("toggle_dia");
    Push("btn_restoration_cost");
    AwaitText("UI_Shop_Move_Confirm_Desc");
    // Each of the three refusals comes from the client itself, even the one after a confirmation.
    EXPECT_THAT(SentCurrencies(), ElementsAre());
}

TEST_F(LossesTest, TimeTakesTheChoicesAndThenTheLoss) {
    // Three seconds short of a day, so the limit passes while the window is open. After it neither
    // the free way nor gold is left, only diamonds among the two currencies looked at.
    Lose(demo::ExperienceItem, 1000, Day - 3);
    Open();
    EXPECT_TRUE(Window()->Element<Button>("btn_restoration_free")->IsInteractable());
    Me().Wait(4);
    EXPECT_TRUE(Window()->Element("btn_restoration_cost")->IsActive());
    EXPECT_FALSE(Window()->Element<Toggle>("toggle_gold")->IsInteractable());
    EXPECT_TRUE(Window()->Element<Toggle>("toggle_dia")->IsInteractable());

    // Cleared so that the next loss is the only card.
    Record().losses = {};
    // Again three seconds before a limit, now the last one. The card is still there afterwards,
    // with a dash for the time and a dead button, and the loss is gone once the window has been
    // closed.
    Lose(demo::ExperienceItem, 1000, 3 * Day - 3);
    Me().Wait(4);
    EXPECT_EQ(TextIn(*Cards().at(0), "lbl_remaintime"), "-");
    EXPECT_FALSE(Window()->Element<Button>("btn_restoration_cost")->IsInteractable());
    Push("btn_close");
    EXPECT_TRUE(Contents().LstPKDropItems().empty());
    EXPECT_FALSE(Newcomer::Sees("btn_PKDrop"));
}

TEST_F(LossesTest, ANewDayBringsFreeRestorations) {
    Record().losses.experience.freeRestores = 3;
    Lose(demo::ExperienceItem, 1000);
    Open();
    EXPECT_FALSE(Window()->Element("btn_restoration_free")->IsActive());
    // Moving the recorded day back has the effect of a day gone by. The open window has to notice,
    // as nothing here asks for the list.
    Record().losses.day = Record().losses.day - TimeSpan::FromDays(1);
    Me().Wait(0.3);
    EXPECT_TRUE(Window()->Element("btn_restoration_free")->IsActive());
}

TEST_F(LossesTest, ARefusedOrUnansweredRestorationLeavesTheLoss) {
    int64_t serial = Lose(GuardSword, 1);
    Open("tab_item");
    Conditions().ignored = {ePacketId::CS_PkDropItemAction};
    Restore("btn_restoration_free");
    Conditions().ignored.clear();
    EXPECT_TRUE(Contents().Find(serial));
    // While the answer is awaited, the button is off, so the same loss cannot be asked for twice.
    EXPECT_FALSE(Window()->Element<Button>("btn_restoration_free")->IsInteractable());
    GiveUpReplies();
    // Removed on the server alone: the client still lists the loss, asks for it and is refused.
    // Neither the entry nor the free restoration may be used up by that.
    demo::Losses(ServerPlayer()).Remove(serial);
    Restore("btn_restoration_free");
    AwaitText("UIPK_NotFoundPkDropItem");
    EXPECT_TRUE(Contents().Find(serial));
    EXPECT_EQ(Contents().FreeRestorationsLeft(Kind::Item), 1);
}

TEST_F(LossesTest, GoldBringsBackAsMuchExperienceAsTheCardSays) {
    Lose(demo::ExperienceItem, 1000);
    Record().losses.experience.freeRestores = 3;
    // A minute older, so it is listed behind the first.
    Lose(demo::ExperienceItem, 2000, 60);
    Open();
    EXPECT_EQ(TextIn(*Cards().at(0), "lbl_name"), "1,000");
    Push("toggle_gold");
    // Gold brings back seven tenths: 700 of 1,000, and 1,400 of the 2,000 on the next card.
    EXPECT_EQ(TextIn(*Cards().at(0), "lbl_name"), "700");
    Push("tab_exp");
    EXPECT_EQ(TextIn(*Cards().at(0), "lbl_name"), "700") << "that tab is open";
    // Taken from the server, so the gain is compared with what was really granted and not with the
    // text on the card.
    int64_t before = demo::Goods(ServerPlayer()).Amount(eItemType::Exp);
    Restore("btn_restoration_cost");
    EXPECT_EQ(demo::Goods(ServerPlayer()).Amount(eItemType::Exp), before + 700);
    EXPECT_EQ(TextIn(*Cards().at(0), "lbl_name"), "1,400") << "the next one is chosen, and still paid in gold";
}

TEST_F(LossesTest, TheListGrowsForDiamondsAndShowsEvenMoreThanItHasRoomFor) {
    Open("tab_item");
    Restore("btn_plus");
    AwaitText("UI_Restore_Succese_Itemslot");
    EXPECT_EQ(Record().losses.items.moreSlots, 1);
    // Only the list of items has grown, from ten to eleven; experience keeps its ten.
    EXPECT_EQ(Text("lbl_mark_item"), "0/11");
    EXPECT_EQ(Text("lbl_mark_exp"), "0/10");

    SC_PkDropItemInfo info{.result = Result::Success};
    // Thirty losses for eleven places: none may be cut off.
    for (int i = 1; i <= 30; ++i) info.itemList.push_back({.itemId = OakShield, .count = 1, .serial = i});
    ServerPlayer().Send(info);
    // A failed answer carries an empty list, which must not replace the thirty.
    ServerPlayer().Send(SC_PkDropItemInfo{.result = Result::InternalError});
    Me().Wait(0.3);
    EXPECT_THAT(Text("lbl_mark_item"), HasSubstr("30"));
    EXPECT_EQ(Window()->Element<ReusableScrollRect>("scrollview")->GetDataList().size(), 30u);
}

TEST_F(LossesTest, TheChaplainShowsThemUntilThePlayerLeaves) {
    constexpr int32_t Chaplain = 2016;
    Controller().CommandInteraction(FindByRow(Chaplain), true, false);
    Me().Await("the window", [] { return static_cast<bool>(Window()); }, 20);
    Push("btn_guide");
    EXPECT_THAT(Text("lbl_tooltip_exp"), HasSubstr("72"));
    // The same key closes the guide first and leaves the window open.
    Push("btn_close");
    ASSERT_TRUE(Window()) << "that has closed the guide";
    EXPECT_EQ(Text("lbl_tooltip_exp"), "");
    // Walking away is enough to close the window; no button is pushed.
    Me().Hold(Key::S, 1);
    Me().Wait(0.3);
    EXPECT_FALSE(Window());
}

}
}
