/*
 * Checks how pets are gathered into units of three and combined. Each test gives the player pets,
 * opens the tab, touches cards in the list to fill the units, and then compares the units, the
 * copies left, the requests sent and the server's record. List and units are parts of the same
 * window and share the copies: what goes into a unit is no longer offered by the list. Delayed
 * replies and repeated touches show that no copy is spent twice.
 */
#include <gmock/gmock.h>

#include "client/features/pets/draw/UIPopupPetDraw.h"
#include "client/features/pets/popups/UIPopupPetResult.h"
#include "client/features/pets/tabs/UICardPetSynthesisList.h"
#include "client/features/pets/tabs/UISubPanel_PetCombine.h"
#include "engine/ui/PageSnap.h"
#include "tests/client/TextIn.h"
#include "tests/client/features/pets/PetWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class PetCombineTest : public PetWorld {
protected:
    static constexpr int32_t MossOwl = 13004;

    // The pets are set before the window opens, so that the tab starts out with them.
    void Open(const std::vector<PetPacket>& pets) {
        Own(pets);
        OpenWindow();
        Window()->ShowPetCombineTab();
        Me().Wait(0.5);
    }
    static UISubPanel_PetCombine& Tab() { return *Window()->Element<UISubPanel_PetCombine>("obj_petcombine"); }
    void Push(std::string_view key) {
        Me().Tap(*Tab().Element<Rectangle>(key));
        Me().Wait(0.3);
    }
    static bool CanPush(std::string_view button) { return Tab().Element<Button>(button)->IsInteractable(); }
    // Touches their cards in the list.
    void Add(const std::vector<int32_t>& petIds) {
        // Each entry is one touch, so a pet that is named twice gives two copies, and the units
        // fill in the order of the ids.
        for (int32_t petId : petIds) Me().Tap(CardOf(petId).RectTransform());
        Me().Wait(0.1);
    }
    static UICardPetSlot& CardOf(int32_t petId) {
        auto list = Window()->Element<ReusableScrollRect>("petcardscroll");
        for (const Ref<UICardPetSlot>& card : list->reusableContent().GetSlotObjectList<UICardPetSlot>()) {
            // A card in the list may hold no pet at the moment, hence the check before its id is
            // read.
            if (card->Pet() && card->Pet()->PetId() == petId) return *card;
        }
        // The callers need a reference, so a pet that is not found ends the test here with a
        // reason.
        throw std::runtime_error("it is not listed");
    }
    // How many copies the list still offers.
    static std::string Left(int32_t petId) { return TextIn(CardOf(petId), "lbl_stack"); }
    // The pets of a unit, by their cards.
    static std::vector<int32_t> Unit(int index) {
        // Empty slots are left out: a full unit gives three ids, an unused one gives none.
        std::vector<int32_t> petIds;
        UIBase& unit = *Tab().Element<UICardPetSynthesisList>(Format("obj_unit{0}", index));
        for (int i = 0; i < 3; ++i) {
            const auto& pet = unit.Element<UICardPetSlot>(Format("obj_slot{0}", i))->Pet();
            if (pet) petIds.push_back(pet->PetId());
        }
        return petIds;
    }
    // Joins the units of all requests taken, so a second request would show up as additional
    // units.
    std::vector<std::vector<int32_t>> SentUnits() {
        std::vector<std::vector<int32_t>> units;
        for (const CS_PetComposite& request : TakeSent<CS_PetComposite>()) {
            for (const PetCompositeUnit& unit : request.petCompositeUnitList) units.push_back(unit.petIdList);
        }
        return units;
    }
};

TEST_F(PetCombineTest, FullUnitsAreCombinedOnceAndTheRestStays) {
    Open({{.petId = FrostWolf, .stack = 3, .level = 1}, {.petId = MossOwl, .stack = 2, .level = 1}});
    Add({FrostWolf, MossOwl});
    EXPECT_FALSE(CanPush("btn_petcombine"));
    // The wolf completes the first unit. Of the two touches on the owl, one starts the second unit
    // with its last copy and the other finds none left.
    Add({FrostWolf, MossOwl, MossOwl});
    EXPECT_THAT(Unit(0), ElementsAre(FrostWolf, MossOwl, FrostWolf));
    EXPECT_THAT(Unit(1), ElementsAre(MossOwl)) << "there was no third copy";
    EXPECT_EQ(Left(MossOwl), "0");
    Ref<Rectangle> combine = Tab().Element<Rectangle>("btn_petcombine");
    // Two touches with no wait between them must lead to one request, or the same three pets would
    // be sent twice.
    Me().Tap(*combine);
    Me().Tap(*combine);
    Me().Wait(0.5);
    EXPECT_THAT(SentUnits(), ElementsAre(ElementsAre(FrostWolf, MossOwl, FrostWolf)));
    EXPECT_THAT(Unit(0), ElementsAre(MossOwl)) << "it waits for two more";
    // Three copies less the two in the unit leave one. The owl likewise goes from two to one,
    // since its copy in the unfinished unit was not sent.
    EXPECT_EQ(Pets().FindPet(FrostWolf)->stack, 1);
    EXPECT_EQ(Record().pets.owned.Find(MossOwl)->stack, 1);
    EXPECT_EQ(Pets().DicPetChangeData().Size(), 1u);
}

TEST_F(PetCombineTest, WhoIsUsedUpGoesDownTheListWhenTheStageCloses) {
    Open({{.petId = FrostWolf, .stack = 3, .level = 1}, {.petId = MossOwl, .stack = 1, .level = 1}});
    auto first = [] { return Window()->GetFirstSlot()->Pet()->PetId(); };
    Add({FrostWolf, FrostWolf, FrostWolf});
    Push("btn_petcombine");
    // All three copies are used up by now, yet the wolf keeps its place at the top while the stage
    // is open. Only closing the stage sorts the list again.
    Me().Await("the stage", [] { return static_cast<bool>(UIManager::Instance().GetActiveUI<UIPopupPetDraw>()); }, 5);
    EXPECT_EQ(first(), FrostWolf);
    UIManager::Instance().CloseUI<UIPopupPetDraw>();
    Me().Wait(0.2);
    EXPECT_EQ(first(), MossOwl);
}

TEST_F(PetCombineTest, WhatIsBeingCombinedIsNotChosenAgain) {
    Open({{.petId = FrostWolf, .stack = 4, .level = 1}});
    // The slow reply leaves time to touch cards while the first unit is still under way.
    servers->network.delay = 1;
    Add({FrostWolf, FrostWolf, FrostWolf});
    Push("btn_petcombine");
    // Three of the four copies are already on their way, so just one is really left. Neither these
    // touches nor the automatic choice may count the three again.
    Add({FrostWolf, FrostWolf});
    Push("btn_petautocombine");
    Me().Wait(2);
    servers->network.delay = 0;
    EXPECT_THAT(Unit(0), IsEmpty());
    EXPECT_EQ(Left(FrostWolf), "1");
}

TEST_F(PetCombineTest, OnlyOneGradeAndNoMoreThanNineUnits) {
    Open({{.petId = MeadowSlime, .stack = 30, .level = 1}, {.petId = DewSlime, .stack = 3, .level = 1}});
    Add({DewSlime, MeadowSlime});
    // The pet chosen first sets the grade, so the slime of another grade was refused.
    EXPECT_THAT(Unit(0), ElementsAre(DewSlime));
    // The automatic choice replaces what was chosen by hand, which gives the third DewSlime back.
    // It fills nine units with 9 x 3 = 27 of the 30 copies and leaves 3.
    Push("btn_petautocombine");
    EXPECT_EQ(Left(MeadowSlime), "3") << "the lowest grade, as much as there is room for";
    // With every unit full, a further touch changes nothing.
    Add({MeadowSlime});
    EXPECT_EQ(Left(MeadowSlime), "3");
    EXPECT_EQ(Left(DewSlime), "3");
}

TEST_F(PetCombineTest, ThoseTakenOutLeaveNoGap) {
    Open({{.petId = DewSlime, .stack = 9, .level = 1}, {.petId = 12003, .stack = 1, .level = 1}});
    // This makes a full unit of DewSlime, 12003 and DewSlime, and a second unit with one DewSlime.
    Add({DewSlime, 12003, DewSlime, DewSlime});
    auto touch = [this](int unit, std::string_view slot) {
        Me().Tap(*Tab().Element<UICardPetSynthesisList>(Format("obj_unit{0}", unit))->Element<Rectangle>(slot));
    };
    touch(0, "obj_slot1");
    EXPECT_THAT(Unit(0), ElementsAre(DewSlime, DewSlime));
    // Both touches hit the first slot, because the pet behind moves up after the first one. That
    // empties the unit, and the one after it takes its place.
    touch(0, "obj_slot0");
    touch(0, "obj_slot0");
    EXPECT_THAT(Unit(0), ElementsAre(DewSlime)) << "the second unit has moved up";
    EXPECT_THAT(Unit(1), IsEmpty());
    auto pages = Tab().Element<PageSnap>("combineScrollView");
    // Moved off the first page so that the return to page 0 can be seen.
    pages->JumpTo(2);
    Window()->ShowPetLevelUpTab();
    Window()->ShowPetCombineTab();
    Me().Wait(0.1);
    EXPECT_THAT(Unit(0), IsEmpty()) << "each visit begins anew";
    EXPECT_EQ(pages->Page(), 0);
}

TEST_F(PetCombineTest, TwentyCombinationsOfRarePetsBringAChoice) {
    // Just below one reward, and enough for two: 19 gives "x 0", while 45 holds twenty twice and
    // gives "x 2", the remaining 5 not counting yet.
    for (int64_t count : {19, 45}) {
        Own({});
        Record().pets.rareMixes = count;
        OpenWindow();
        Window()->ShowPetCombineTab();
        Me().Tap(*Window()->Element<Rectangle>("tgl_grade3"));
        Me().Wait(0.3);
        EXPECT_EQ(CanPush("btn_recieveacc"), count >= 20);
        EXPECT_EQ(TextIn(Tab(), "lbl_recievecount"), count >= 20 ? "x 2" : "x 0");
    }
    // The last round left the count at 45, so the button can be pushed here.
    Push("btn_recieveacc");
    EXPECT_TRUE(UIManager::Instance().GetActiveUI<UIPopupPetResult>());
}

}
}
