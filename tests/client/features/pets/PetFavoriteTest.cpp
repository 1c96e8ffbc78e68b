/*
 * Checks the nine places for favorite pets: arranging them beside the list, and calling or
 * dismissing pets from the bar or by an automatic quick slot. Arrangements are compared as the
 * server has them, written as a short string. Summons are requests, so tests wait for the pet that
 * is current, where 0 stands for none. Slow replies are the common thread, because a touch or an
 * automatic retry made before the reply must not act on outdated knowledge.
 */
#include "client/core/util/ServerTime.h"
#include "client/features/pets/PetSummonButtons.h"
#include "client/features/pets/UICardPetFavorite.h"
#include "client/features/pets/UIPopupPetFavorite.h"
#include "client/features/pets/UIWidgetPetFavorite.h"
#include "client/features/quickslots/UIQuickslot.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/platform/options/VantaOptions.h"
#include "tests/client/features/pets/PetWorld.h"

namespace vanta {
namespace {

class PetFavoriteTest : public PetWorld {
protected:
    // By the server's records, from the first place on.
    std::string ServersPlaces() {
        // One character for each place, '-' where it is free: "WB-S-----" has pets in places 1, 2
        // and 4.
        std::string places(9, '-');
        for (const auto& [petId, pet] : Record().pets.owned) {
            // Places count from 1, and 0 means that the pet is no favorite.
            if (pet.favoritePos > 0) places.at(pet.favoritePos - 1) = Letter(petId);
        }
        return places;
    }
    // Any pet but the two named reads as 'S', so a test that compares places should own no others
    // than these three.
    static char Letter(int32_t petId) { return petId == FrostWolf ? 'W' : petId == StormBat ? 'B' : 'S'; }
    // Takes the place as the player counts it, from 1, while the elements are numbered from 0.
    void PushPlace(int place, std::string_view key) {
        Me().Tap(*Shown<UIPopupPetFavorite>()
                      ->Element<UICardPetFavorite>(Format("obj_place{0}", place - 1))
                      ->Element<Rectangle>(key));
        Me().Wait(0.3);
    }
    void PushIn(UIBase& window, std::string_view key) {
        Me().Tap(*window.Element<Rectangle>(key));
        Me().Wait(0.3);
    }
};

TEST_F(PetFavoriteTest, TheyAreArrangedWithTheListBesideThem) {
    Own({{.petId = FrostWolf, .level = 1},
         {.petId = StormBat, .favoritePos = 2, .level = 1},
         {.petId = EmberSlime, .favoritePos = 4, .level = 1}});
    OpenWindow();
    PushIn(*Window(), "btn_manange");
    EXPECT_FALSE(Window()->Element("obj_petinfo")->IsActive());
    Window()->ChoosePet(FrostWolf);
    PushPlace(1, "btn_fav_add");
    EXPECT_EQ(ServersPlaces(), "WB-S-----");
    // The chosen wolf has a place already, so the two pets swap: the slime goes to place 1 and the
    // wolf to place 4.
    PushPlace(4, "btn_fav_change");
    EXPECT_EQ(ServersPlaces(), "SB-W-----");
    PushPlace(2, "obj_slot");
    PushIn(*Window(), "tab_menu0");
    EXPECT_EQ(Window()->GetSelectedSummonPetId(), StormBat) << "that tab is open";
    EXPECT_FALSE(Window()->Element("obj_petinfo")->IsActive());
    // A pet has only one place, so adding it at 9 clears place 2.
    PushPlace(9, "btn_fav_add");
    EXPECT_EQ(ServersPlaces(), "S--W----B");
    // On a place that is taken, this button removes the pet.
    PushPlace(9, "btn_fav_select");
    EXPECT_EQ(ServersPlaces(), "S--W-----");
    PushIn(*Shown<UIPopupPetFavorite>(), "btn_deleteall");
    Me().Push("btn_yes");
    Me().Wait(0.3);
    EXPECT_EQ(ServersPlaces(), "---------");
    EXPECT_TRUE(Pets().Favorites().empty());

    PushIn(*Window(), "tab_menu1");
    EXPECT_FALSE(Shown<UIPopupPetFavorite>());
    EXPECT_FALSE(Window()->Element("obj_petinfo")->IsActive()) << "another tab is open";
}

TEST_F(PetFavoriteTest, AChangeWaitsForTheReplyToTheOneBeforeIt) {
    Own({{.petId = FrostWolf, .favoritePos = 1, .level = 1},
         {.petId = StormBat, .favoritePos = 2, .level = 1},
         {.petId = EmberSlime, .favoritePos = 4, .level = 1}});
    OpenWindow();
    PushIn(*Window(), "btn_manange");
    Window()->ChoosePet(FrostWolf);
    Me().Wait(0.1);
    servers->network.delay = 0.8;
    // The second push comes before the reply to the first. From "WB-S" the first swap gives "BW-S"
    // and the second "BS-W". Worked out from the old places, the second would send the slime to
    // place 1, where the bat has just gone.
    for (int place : {2, 4}) PushPlace(place, "btn_fav_change");
    Me().Wait(5);
    EXPECT_EQ(ServersPlaces(), "BS-W-----");
    EXPECT_EQ(Pets().FindPet(FrostWolf)->favoritePos, 4);
}

TEST_F(PetFavoriteTest, TheBarSummonsThemAndSendsThemAway) {
    Own({{.petId = FrostWolf, .favoritePos = 1, .level = 1}, {.petId = StormBat, .favoritePos = 5, .level = 1}});
    Use(First(CallScroll));
    Me().Wait(0.5);
    UIWidgetPetFavorite& bar = *Shown<UIWidgetPetFavorite>();
    // Elements count from 0, so this is place 5, that of the bat.
    PushIn(bar, "obj_slot4");
    PushIn(bar, "btn_pet");
    AwaitPet(StormBat);
    Me().Wait(Button::NoticeTime);
    PushIn(bar, "btn_petcancel");
    AwaitPet(0);
    PushIn(bar, "obj_slot0");
    PushIn(bar, "btn_pet");
    AwaitPet(FrostWolf);
}

TEST_F(PetFavoriteTest, AnImpatientTouchTakesNothingBack) {
    Own({{.petId = FrostWolf, .favoritePos = 1, .level = 1}});
    Give(CallScroll, 5);
    Use(First(CallScroll));
    Me().Wait(0.5);
    Player::Place button = "btn_pet";
    servers->network.delay = 0.4;
    // The first round calls the pet, and the second sends it away with the same button.
    for (int32_t petId : {FrostWolf, 0}) {
        Me().Tap(button);
        AwaitPet(petId);
        Me().Wait(0.1);
        // This touch comes just after the pet has appeared or gone. Taken as a new order it would
        // undo the first one, and the two seconds after it leave time for that to show.
        Me().Tap(button);
        Me().Wait(2);
        EXPECT_EQ(PetContents::CurrentPetID(), petId);
    }
    servers->network.delay = 0;
}

TEST_F(PetFavoriteTest, ADismissedPetIsNotSummonedAgain) {
    VantaOptions::control.AutoBuffWithControl = false;
    Own({{.petId = FrostWolf, .favoritePos = 1, .level = 1}});
    Give(CallScroll, 5);
    UIQuickslotManager::Find()->FindSlot(30)->OnAutoChanged(true);
    AwaitPet(FrostWolf);
    Use(First(CallScroll));
    Me().Wait(0.5);
    PushIn(*Shown<UIWidgetPetFavorite>(), "btn_petcancel");
    AwaitPet(0);
    // The slot was set to automatic, so it gets five seconds in which it could wrongly call the
    // pet again.
    Me().Wait(5);
    EXPECT_EQ(PetContents::CurrentPetID(), 0);
}

TEST_F(PetFavoriteTest, AnAutomaticSummonSpendsOneScrollHoweverLateTheReply) {
    VantaOptions::control.AutoBuffWithControl = false;
    Own({{.petId = FrostWolf, .favoritePos = 1, .level = 1}});
    Give(CallScroll, 20);
    for (double delay : {0.3, 1.2}) {
        int64_t scrolls = Bag().GetItemStackCount(CallScroll);
        // Takes away the requests of earlier steps, so that the count below covers this round
        // only.
        TakeSent<CS_UseItem>();
        servers->network.delay = delay;
        UIQuickslotManager::Find()->FindSlot(30)->OnAutoChanged(true);
        // Much longer than either delay, so a retry made while the reply is outstanding would be
        // counted.
        Me().Wait(8);
        EXPECT_EQ(PetContents::CurrentPetID(), FrostWolf);
        EXPECT_EQ(TakeSent<CS_UseItem>().size(), 1u) << delay;
        EXPECT_EQ(Bag().GetItemStackCount(CallScroll), scrolls - 1) << delay;
        servers->network.delay = 0;
        // Switched off before the pet is dismissed, so that the slot does not take part in the
        // next round before its delay is set.
        UIQuickslotManager::SetAutoOff(eQuickSlotEntityType::ConsumeItem, CallScroll);
        PetContents::ReqPetCancel();
        AwaitPet(0);
        Me().Wait(1);
    }
}

// The server knows that the slot is automatic, and the device does not know which pet the player has chosen.
TEST_F(PetFavoriteTest, OnANewPhoneAnAutomaticScrollCallsTheLastPetOrIsSwitchedOff) {
    VantaOptions::control.AutoBuffWithControl = false;
    Give(CallScroll, 5);
    auto isAutomatic = [this] {
        return std::ranges::any_of(Record().quickSlots, [](const QuickSlotPacket& slot) {
            return slot.entityId == CallScroll && slot.isAuto;
        });
    };
    auto turnOn = [] {
        // Sent as a bare request, so the server learns of the automatic slot without any choice of
        // a pet being made on the device.
        UIQuickslotManager::SendSetQuickslot(30, {eQuickSlotEntityType::ConsumeItem, CallScroll},
                                             eQuickSlotActionType::AutoOn);
    };
    turnOn();
    // Looks every tenth of a second for three seconds, because a widget that opens and closes
    // again would escape a single look at the end.
    for (int i = 0; i < 30; ++i) {
        Me().Wait(0.1);
        ASSERT_FALSE(Shown<UIWidgetPetFavorite>());
    }
    EXPECT_FALSE(isAutomatic()) << "there is no pet";

    Own({{.petId = FrostWolf, .level = 1},
         {.petId = StormBat, .level = 1, .lastSummonDate = TroskUtil::ServerTime() - TimeSpan::FromHours(30)}});
    turnOn();
    AwaitPet(StormBat);
    EXPECT_TRUE(isAutomatic());
    EXPECT_FALSE(Shown<UIWidgetPetFavorite>());
}

}
}
