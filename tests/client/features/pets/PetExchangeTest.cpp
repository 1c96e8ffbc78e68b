/*
 * Checks the tab where drawn pets wait to be kept or exchanged until their time runs out. Each
 * test puts pending exchanges into the server's record, opens the tab and touches the cards by
 * their position. The cards are looked up anew each time, since a settled exchange takes its card
 * away and the others move up.
 */
#include "client/core/CurrencyHelper.h"
#include "client/features/pets/popups/UIPopupPetResult.h"
#include "client/features/pets/tabs/UICardPetChange.h"
#include "demo/server/World.h"
#include "tests/client/features/pets/PetWorld.h"

namespace vanta {
namespace {

class PetExchangeTest : public PetWorld {
protected:
    void Open(const std::vector<PetChangePacket>& exchanges) {
        Own({}, exchanges);
        OpenWindow();
        Window()->ShowPetChangeTab();
        Me().Wait(0.5);
    }
    // Counts from the clock of the server's world. Fractions are allowed: 0.1 minutes are 6
    // seconds.
    DateTime In(double minutes) { return ServerPlayer().world.now + TimeSpan::FromSeconds(minutes * 60); }
    static std::vector<Ref<UICardPetChange>> Cards() {
        return Window()->Element("obj_petchange")->FindAll<UICardPetChange>();
    }
    void Push(size_t card, std::string_view key) {
        Me().Tap(*Cards().at(card)->Element<Rectangle>(key));
        Me().Wait(0.3);
    }
};

TEST_F(PetExchangeTest, ADrawnPetIsKeptOrGivenBackWhileThereIsTime) {
    Open({{.idx = 5, .petId = StormBat, .redrawCount = 5, .expireDate = In(60)},
          {.idx = 3, .petId = EmberSlime, .redrawCount = 1, .expireDate = In(0.1)}});
    ASSERT_EQ(Cards().size(), 2u);
    // It was given second but stands first.
    EXPECT_EQ(Cards()[0]->Element<UICardPetSlot>("obj_iconslot")->Pet()->PetId(), EmberSlime);
    EXPECT_TRUE(Cards()[0]->Element("obj_changetext")->IsActive());
    EXPECT_TRUE(Cards()[1]->Element("obj_changetext1")->IsActive())
        << "it has been exchanged often enough for a choice";
    EXPECT_TRUE(Cards()[0]->Element<Button>("btn_petchange")->IsInteractable());
    // One second more than the 6 that were left. From then on the pet can still be kept, but not
    // exchanged.
    Me().Wait(7);
    EXPECT_FALSE(Cards()[0]->Element<Button>("btn_petchange")->IsInteractable());

    Push(0, "btn_petcomplited");
    Me().Push("btn_yes");
    Me().Wait(0.5);
    EXPECT_TRUE(Pets().FindPet(EmberSlime));
    EXPECT_TRUE(Record().pets.owned.Has(EmberSlime));
    ASSERT_EQ(Cards().size(), 1u);
    // The first card has gone, so this position now belongs to the other exchange, which still has
    // time.
    Push(0, "btn_petchange");
    EXPECT_TRUE(UIManager::Instance().GetActiveUI<UIPopupPetResult>());
}

TEST_F(PetExchangeTest, AnExchangeUnderWayIsNotPaidAgainFromItsCard) {
    Open({{.idx = 5, .petId = EmberSlime, .redrawCount = 3, .expireDate = In(60)}});
    int64_t diamonds = CurrencyHelper::Currency().Cash;
    auto popup = [] { return UIManager::Instance().GetActiveUI<UIPopupPetResult>(); };
    // Picks cards by position, pays, and closes the popup at once without waiting for the reply.
    auto choose = [&](std::vector<size_t> picks) {
        Push(0, "btn_petchange");
        for (size_t pick : picks) {
            Me().Tap(
                *popup()->Element("obj_cardlist")->FindAll<UICardPetSlotEx>()[pick]->Element<Rectangle>("btn_pick"));
            Me().Wait(0.1);
        }
        Me().Tap("btn_cost");
        Me().Tap(*popup()->Element<Rectangle>("btn_close"));
        Me().Wait(0.5);
        EXPECT_FALSE(popup());
    };
    // Long enough for all the steps below to happen before the first reply.
    servers->network.delay = 4;
    choose({0, 1});
    // Other picks than before, so that this attempt is not merely a repetition of the same
    // request.
    choose({2, 3});
    Push(0, "btn_petcomplited");
    Me().Push("btn_yes");
    Push(0, "btn_petchange");
    // Outlasts the delayed replies, so a second request or payment would have shown by now.
    Me().Wait(9);
    EXPECT_EQ(TakeSent<CS_PetChange>().size(), 1u);
    // The price of one exchange, although payment was tried twice.
    EXPECT_EQ(CurrencyHelper::Currency().Cash, diamonds - 40);
    EXPECT_FALSE(popup()) << "the next exchange has another price";
    servers->network.delay = 0;
}

}
}
