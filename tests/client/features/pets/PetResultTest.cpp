/*
 * Drives the popup in which pets are chosen or revealed: a test opens it, hands it an exchange, a
 * choice of candidates or the result of combinations, touches cards and buttons, and checks what
 * was sent, paid and shown. Open comes first, then one of the popup's setters, then a short wait
 * before the cards are touched. Tests that need other prices or candidates change the tables
 * before the popup reads them.
 */
#include <gmock/gmock.h>

#include "client/core/CurrencyHelper.h"
#include "client/data/loaders/pet/LoaderPetSpecialdrawData.h"
#include "client/features/pets/popups/UIPopupPetResult.h"
#include "client/ui/popups/UICurrencyPopup.h"
#include "tests/client/features/pets/PetWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;

class PetResultTest : public PetWorld {
protected:
    static constexpr int32_t CaveBat = 13002;
    static constexpr int32_t MossOwl = 13004;
    static constexpr int32_t MoonWolf = 14002;

    static UIPopupPetResult& Open() { return *UIManager::Instance().ShowUI<UIPopupPetResult>(); }
    // Null once the popup has closed, which the tests use as a check; Shows, Cards and Push need
    // it open.
    static Ref<UIPopupPetResult> Popup() { return UIManager::Instance().GetActiveUI<UIPopupPetResult>(); }
    static bool Shows(std::string_view key) { return Popup()->Element(key)->IsActive(); }
    static std::vector<Ref<UICardPetSlotEx>> Cards() {
        return Popup()->Element("obj_cardlist")->FindAll<UICardPetSlotEx>();
    }
    // The wait is short so that several touches fit into one network delay, and two on the same
    // card make a double tap. An index beyond the cards throws.
    void Touch(size_t index) {
        Me().Tap(*Cards().at(index)->Element<Rectangle>("btn_pick"));
        Me().Wait(0.1);
    }
    void Push(std::string_view key) {
        Me().Tap(*Popup()->Element<Rectangle>(key));
        Me().Wait(0.3);
    }
};

TEST_F(PetResultTest, AnExchangeIsPaidOnceAndLeavesOutThosePicked) {
    PetChangePacket exchange{.idx = 7, .petId = EmberSlime, .redrawCount = 3, .expireDate = DateTime(2099, 1, 1)};
    Own({}, {exchange});
    int64_t diamonds = CurrencyHelper::Currency().Cash;
    Open().SetChangeSelectResult(exchange);
    Me().Wait(0.3);
    Touch(0);
    Push("btn_cost");
    EXPECT_TRUE(TakeSent<CS_PetChange>().empty()) << "it takes two";
    // The first one comes back, and there is no room for the last one.
    for (size_t index : {0, 3, 1, 2}) Touch(index);
    // By the touches above, card 0 is let go, 3 and 1 take the two places, and 2 finds none. The
    // button is tapped directly, because Push would wait for 0.3 of the 0.4 seconds before the
    // reply can come.
    Ref<Rectangle> confirm = Popup()->Element<Rectangle>("btn_cost");
    servers->network.delay = 0.4;
    Me().Tap(*confirm);
    // Until the reply has come nothing else can be left out.
    for (size_t index : {0, 3, 1}) Touch(index);
    Me().Tap(*confirm);
    Me().Wait(1.5);
    std::vector<CS_PetChange> sent = TakeSent<CS_PetChange>();
    ASSERT_EQ(sent.size(), 1u);
    // In the order of picking: card 3 is the owl and card 1 the bat.
    EXPECT_THAT(sent[0].exceptedPetIdList, ElementsAre(MossOwl, CaveBat));
    EXPECT_EQ(CurrencyHelper::Currency().Cash, diamonds - 40);
    EXPECT_FALSE(Popup()) << "the next exchange has another price";
}

TEST_F(PetResultTest, WhoCannotPayIsToldSo) {
    const auto& choices = DataManager::Get<LoaderPetSpecialdrawData>();
    // The price is set beyond the player's means before the popup is filled. Two cards are then
    // picked, so that nothing but the money is missing.
    tables.Set(choices.GetPetSpecialdrawData(static_cast<int>(eItemRank::Epic))->NeedDiaCount, 1'000'000'000);
    Open().SetSpecialChangePetSelectResult(eItemRank::Epic, 7);
    Me().Wait(0.3);
    for (size_t index : {0, 1}) Touch(index);
    Push("btn_cost");
    EXPECT_TRUE(UIManager::Instance().GetActiveUI<UICurrencyPopup>());
    EXPECT_TRUE(TakeSent<CS_PetSpecialPick>().empty());
}

TEST_F(PetResultTest, CombinationsOfRarePetsBringAnEpicOne) {
    // One choice uses up 20 combinations, so 1 of the 21 is left at the end.
    Record().pets.rareMixes = 21;
    Open().SetSpecialChangePetSelectResult(eItemRank::Rare, -1);
    Me().Wait(0.3);
    // A double tap picks it, too.
    for (size_t index : {0, 1, 1}) Touch(index);
    Push("btn_cost");
    EXPECT_TRUE(Pets().FindPet(StormBat) || Pets().FindPet(MoonWolf));
    EXPECT_EQ(Pets().GetCompositeCount(eItemRank::Rare), 1);
}

TEST_F(PetResultTest, ReelsStopOnThePetsThatHaveCome) {
    Open().SetCombineResult({{.petId = EmberSlime}, {.petId = FrostWolf}}, {{.petId = StormBat}}, eItemRank::Rare);
    Me().Wait(0.3);
    Touch(0);
    Me().Hit(Key::Escape);
    // A good seven seconds after the touch the reel still rolls; four more and it has stopped.
    Me().Wait(7);
    ASSERT_TRUE(Popup()) << "the back key closes nothing";
    EXPECT_EQ(Cards()[0]->RollStep(), PetRollStep::Rollimg);
    Me().Wait(4);
    EXPECT_EQ(Cards()[0]->RollStep(), PetRollStep::End);
    EXPECT_TRUE(Shows("btn_allopen") && !Shows("btn_ok")) << "two are still face down";
    Touch(1);
    // Card 1 has only begun to roll. This button ends its reel at once and opens the last card,
    // too, or the second that follows would not be enough.
    Push("btn_allopen");
    Me().Wait(1);
    // The set makes the order of the cards irrelevant; it sorts by id, so the expected ids are
    // listed rising.
    std::set<int32_t> pets;
    for (const Ref<UICardPetSlotEx>& card : Cards()) {
        EXPECT_EQ(card->RollStep(), PetRollStep::End);
        pets.insert(card->PetId());
    }
    EXPECT_THAT(pets, ElementsAre(EmberSlime, FrostWolf, StormBat));
    Push("btn_ok");
    EXPECT_FALSE(Popup());
}

TEST_F(PetResultTest, PetsWithoutRowsLeaveNoPopupThatCannotBeClosed) {
    // The tables have no pet with this id, so there is no card to turn over and nothing to
    // confirm. The popup has to go by itself.
    Open().SetCombineResult({{.petId = 99999}}, {}, eItemRank::Rare);
    Me().Wait(0.3);
    EXPECT_FALSE(Popup());
}

TEST_F(PetResultTest, ManyCandidatesStandOnPages) {
    const auto& choices = DataManager::Get<LoaderPetSpecialdrawData>();
    // 32 times the same bat and one wolf at the end: 33 cards on three pages, the last of which is
    // two steps to the right.
    std::vector<int32_t> candidates(33, StormBat);
    candidates.back() = MoonWolf;
    tables.Set(choices.GetPetSpecialdrawData(static_cast<int>(eItemRank::Epic))->PetId, candidates);
    Open().SetSpecialChangePetSelectResult(eItemRank::Epic, 7);
    Me().Wait(0.3);
    EXPECT_FALSE(Shows("btn_leftSnap"));
    for (int i = 0; i < 2; ++i) {
        Push("btn_rightSnap");
        Me().Wait(0.7);
    }
    EXPECT_FALSE(Shows("btn_rightSnap"));
    // The last page takes all that are left.
    Me().Drag(*Cards()[22]->Element<Rectangle>("btn_pick"), {0, 400});
    Me().Wait(1);
    // Card 32 can be hit only because the drag has brought it into view.
    Touch(32);
    EXPECT_TRUE(Cards()[32]->Element<UICardPetSlot>("card_pet")->Element("obj_select")->IsActive());

    // The open popup is filled anew: no card or page of the 33 may remain, and three candidates
    // need no arrows.
    Popup()->SetSpecialChangePetSelectResult(eItemRank::Legendary, 7);
    Me().Wait(0.3);
    EXPECT_EQ(Cards().size(), 3u);
    EXPECT_FALSE(Shows("btn_leftSnap") || Shows("btn_rightSnap"));
}

}
}
