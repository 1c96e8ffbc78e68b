/*
 * Checks what the client knows of the player's pets, and the body of the summoned pet in the zone.
 * Tests act through requests, keys and items, then compare the client's view with the server's
 * record and with the body beside the hero. Being summoned and having a body are separate states:
 * the body can be hidden, or still to come after loading. Several tests slow down, drop or cut the
 * connection to see that the window and the list of pets recover.
 */
#include <gmock/gmock.h>

#include "client/core/util/Ground.h"
#include "client/features/bmstore/BMStoreContents.h"
#include "client/features/inventory/UIWidgetInventory.h"
#include "client/features/pets/UIWidgetPetFavorite.h"
#include "client/platform/options/VantaOptions.h"
#include "client/protocol/enums/Option.h"
#include "client/startup/scenes/LoadingManager.h"
#include "client/zone/objects/ZonePet.h"
#include "tests/client/features/pets/PetWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;

class PetContentsTest : public PetWorld {
protected:
    static Ref<ZonePet> Body() { return Hero().GetPetInfo(); }
    // Measured on the ground plane, so a slope between the two does not count. It needs a body to
    // be there.
    static float Distance() { return DistanceXZ(Body()->Object().Position(), Hero().Position()); }
    // The pet can be summoned before its model is there, so this waits for the model too, and
    // positions can be read afterwards.
    void SummonBody(int32_t petId) {
        Summon(petId);
        Me().Await("its body", [] { return Body() && Body()->Model(); }, 5);
    }
    static std::vector<int32_t> FavoriteIds() {
        std::vector<int32_t> ids;
        for (const PetUIData& pet : Pets().Favorites()) ids.push_back(pet.PetId());
        return ids;
    }
};

TEST_F(PetContentsTest, APetWalksBesideItsOwnerUntilItIsSentAway) {
    Own({{.petId = GreyPup, .level = 1}, {.petId = DewSlime, .level = 1}});
    Give(CallScroll, 5);
    SummonBody(GreyPup);
    EXPECT_TRUE(Pets().IsSummonPet(GreyPup) && !Pets().IsSummonPet(DewSlime));
    Vector3 start = Body()->Object().Position();
    Me().Hold(Key::W, 2);
    // Time to catch up after the hero has stopped, so that the distance is measured with the pet
    // at rest beside its owner.
    Me().Wait(2);
    EXPECT_GT(DistanceXZ(start, Body()->Object().Position()), 2);
    EXPECT_LT(Distance(), 2.5f);

    Ref<ZonePet> first = Body();
    SummonBody(DewSlime);
    // The reference to the earlier body must have become empty. Otherwise two pets would be
    // walking about.
    EXPECT_FALSE(first) << "only one at a time";
    PetContents::ReqPetCancel();
    Me().Wait(0.3);
    EXPECT_FALSE(Body() || PetContents::CurrentPetID() != 0);
}

TEST_F(PetContentsTest, APetStandsOnTheGroundAfterAWayThroughTheLobby) {
    Own({{.petId = GreyPup, .level = 1}});
    Give(CallScroll, 1);
    SummonBody(GreyPup);
    Me().ReturnToLobby();
    Me().EnterZone();
    // Nothing summoned the pet again, so its body must have come back with the zone.
    ASSERT_TRUE(Body());
    Vector3 place = Body()->Object().Position();
    // The ground is taken under the pet itself, not under its owner, whose place may be higher or
    // lower.
    EXPECT_NEAR(place.y, TroskUtil::GetGroundPosition(place).y, 0.05f);
}

TEST_F(PetContentsTest, TheWindowDoesNotOpenByItselfAfterALostConnection) {
    // Without an answer the wish to open the window stays pending. The information that arrives
    // after the reconnection must not fulfil it.
    Conditions().ignored = {ePacketId::CS_PetInfo};
    Pets().ShowPetWIndow();
    Me().Wait(0.2);
    Conditions().ignored = {};
    Reconnect();
    EXPECT_FALSE(Window());
}

TEST_F(PetContentsTest, TheLastTabThatWasAskedForIsShownHoweverFarTheWindowHasLoaded) {
    Pets().ShowPetWIndow([](UIPetWindow& window) { window.ShowPetCombineTab(); });
    // The second request has to fall into the loading, when the first one has not been carried out
    // yet. The later one decides the tab.
    Me().Await("the load", [] { return UIManager::Instance().IsUniqueUIAlreadyLoading<UIPetWindow>(); }, 5);
    Pets().ShowPetWIndow([](UIPetWindow& window) { window.ShowPetLevelUpTab(); });
    Me().Wait(2);
    EXPECT_TRUE(Window()->Element("obj_petlevel")->IsActive());
}

TEST_F(PetContentsTest, AHiddenPetIsStillOut) {
    Own({{.petId = GreyPup, .level = 1}});
    Give(CallScroll, 2);
    SummonBody(GreyPup);
    // The options outlive this test, so the flags are kept and put back at the end.
    auto flags = VantaOptions::showing.ShowingFlag;
    BitFlag::Reset(VantaOptions::showing.ShowingFlag, eShowingFlag::Showing_ShowMyPet);
    // Changing the flag does not touch a body that is already there; the refresh applies it.
    Hero().RefreshPet();
    Me().Wait(0.1);
    EXPECT_TRUE(!Body() && Pets().IsSummonPet(GreyPup));

    std::vector<int32_t> told;
    // Notes the current pet at each notice. With the body hidden, sending it away and calling it
    // again must still give exactly two notices: first 0, then the pet.
    Subscription listener = Pets().OnChanged.Subscribe([&] { told.push_back(PetContents::CurrentPetID()); });
    PetContents::ReqPetCancel();
    Me().Wait(0.2);
    Summon(GreyPup);
    EXPECT_THAT(told, ElementsAre(0, GreyPup));
    VantaOptions::showing.ShowingFlag = flags;
    Hero().RefreshPet();
    EXPECT_TRUE(Body());
}

TEST_F(PetContentsTest, APetAppearsInTheNextZoneWhenItIsSeen) {
    constexpr int32_t ToTheCave = 4;
    Own({{.petId = GreyPup, .level = 1}});
    Give(CallScroll);
    SummonBody(GreyPup);
    Me().Wait(4);
    Controller().SendTeleport(eTeleportType::Fixed, ToTheCave);
    // Once loading has begun, an effect found afterwards belongs to the arrival and not to the
    // summon before.
    Me().Await("the way out", [] { return LoadingManager::Instance().isLoading(); }, 5);
    auto appears = [] { return static_cast<bool>(SceneObject::FindActive("FX_Spawn_Pet_EF01")); };
    Me().Await("its effect", appears, 30);
    // The effect must not play while the loading screen still covers it.
    EXPECT_FALSE(GameScenes::Get().IsInLoadingSequence());
    EXPECT_LT(Distance(), 2.5f);
}

TEST_F(PetContentsTest, BeforeItsWindowComesNothingElseIsOpened) {
    auto opensBag = [this] {
        Me().Hit(Key::I);
        Me().Wait(0.3);
        return UIManager::Instance().IsActiveUI(UIManager::IdOf<UIWidgetInventory>());
    };
    // The answer takes long enough for the key to be hit while the window is still awaited.
    servers->network.delay = 0.8;
    Pets().ShowPetWIndow();
    EXPECT_FALSE(opensBag());
    Me().Wait(2);
    EXPECT_TRUE(Window());
    Window()->Close();

    // Now no answer comes at all. The hold on other windows has to end by itself within the five
    // seconds below.
    Conditions().ignored = {ePacketId::CS_PetInfo};
    Pets().ShowPetWIndow();
    EXPECT_FALSE(opensBag());
    Me().Wait(5);
    EXPECT_TRUE(opensBag()) << "not for ever";
}

TEST_F(PetContentsTest, APetThatCameWhileTheConnectionWasLostIsKnownAfterwards) {
    // Written straight into the record without telling the client, so only the data sent after the
    // reconnection can bring the pet.
    Record().pets.owned.Set(GreyPup, {.petId = GreyPup, .level = 1});
    Reconnect();
    EXPECT_TRUE(Pets().FindPet(GreyPup));
}

TEST_F(PetContentsTest, ACommonPetFromTheStoreIsInTheOpenWindow) {
    constexpr int Companion = 12;
    OpenWindow();
    BMStoreContents::Instance().ReqBuy(Companion, 1);
    Me().Await("the pet", [&] { return !Record().pets.owned.Empty(); }, 2);
    Me().Wait(0.5);
    // The id is read from the record, so the test does not depend on which pet the store gave.
    EXPECT_TRUE(Pets().FindPet(Record().pets.owned.begin()->first));
}

TEST_F(PetContentsTest, FavoritesStandInTheirOrder) {
    Own({{.petId = GreyPup, .favoritePos = 3, .level = 1},
         {.petId = DewSlime, .favoritePos = 1, .level = 1},
         {.petId = MeadowSlime, .level = 1}});
    // Places 1 and 3 give this order, with no entry for the gap between them. MeadowSlime has no
    // place and is left out.
    EXPECT_THAT(FavoriteIds(), ElementsAre(DewSlime, GreyPup));
    EXPECT_EQ(Pets().FirstFixedPetID(), DewSlime);
    // One request removes and adds. The places left are 3 and 9, hence GreyPup before MeadowSlime.
    Pets().SendFavoritesType(
        {{.favoritePetId = DewSlime, .isRemove = true}, {.favoritePetId = MeadowSlime, .favoritePos = 9}});
    Me().Wait(0.2);
    EXPECT_THAT(FavoriteIds(), ElementsAre(GreyPup, MeadowSlime));
}

TEST_F(PetContentsTest, TheQuickSlotCallsThePetOfTheLastTimeElseTheFirstFavorite) {
    Give(CallScroll, 5);
    // With no pet to call, the result is false and the favorites are shown instead.
    EXPECT_FALSE(Pets().QuickPetSummon(true)) << "there is none";
    Me().Wait(0.2);
    EXPECT_TRUE(UIManager::Instance().GetActiveUI<UIWidgetPetFavorite>());

    Own({{.petId = GreyPup, .favoritePos = 1, .level = 1}, {.petId = DewSlime, .level = 1}});
    EXPECT_TRUE(Pets().QuickPetSummon(true));
    AwaitPet(GreyPup);
    // The saved choice goes before the favorite, although DewSlime has no place among them.
    PetContents::SaveLastSelectPetSummon(DewSlime);
    AwaitPet(DewSlime);
    int64_t scrolls = Bag().GetItemStackCount(CallScroll);
    // True also when the pet is out already, but then no scroll may be spent.
    EXPECT_TRUE(Pets().QuickPetSummon(true));
    Me().Wait(0.3);
    EXPECT_EQ(PetContents::CurrentPetID(), DewSlime);
    EXPECT_EQ(Bag().GetItemStackCount(CallScroll), scrolls) << "it is out already";

    // The saved choice names a pet that is no longer owned, so the first favorite takes over.
    Own({{.petId = GreyPup, .favoritePos = 1, .level = 1}});
    EXPECT_EQ(Pets().AutoSummonPetID(), GreyPup) << "the other one is gone";
}

TEST_F(PetContentsTest, APetSharesItsOwnersExperienceUpToItsLastLevel) {
    Own({{.petId = GreyPup, .level = 1}});
    Give(CallScroll);
    Summon(GreyPup);
    PetUIData pet = Pets().ViewOf(*PetRow(GreyPup));
    Pets().ShareExp(0);
    EXPECT_EQ(Pets().FindPet(GreyPup)->exp, 1) << "at least that";
    // Far more than all levels need, in many steps: the level must stop at the highest one.
    for (int i = 0; i < 100; ++i) Pets().ShareExp(1'000'000'000);
    EXPECT_EQ(Pets().FindPet(GreyPup)->level, pet.GetMaxLevel());
}

TEST_F(PetContentsTest, ACardGivesAPetOrAnotherCopy) {
    constexpr int32_t PupCard = 741;
    Give(PupCard, 2);
    Use(First(PupCard));
    ASSERT_TRUE(Pets().FindPet(GreyPup));
    // The stack counts copies beyond the pet itself. The first card gives the pet with 0, the
    // second raises that to 1.
    EXPECT_EQ(Pets().FindPet(GreyPup)->stack, 0);
    Use(First(PupCard));
    EXPECT_EQ(Pets().FindPet(GreyPup)->stack, 1);
    EXPECT_EQ(Record().pets.owned.Find(GreyPup)->stack, 1);
}

}
}
