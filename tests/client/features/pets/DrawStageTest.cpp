// The stage on which drawn pets appear: what the player can do there, and what comes back when it goes.

#include <functional>

#include <gmock/gmock.h>

#include "client/data/DataManager.h"
#include "client/data/loaders/quest/LoaderAchievementData.h"
#include "client/features/achievements/AchievementManager.h"
#include "client/features/achievements/UIPopupAchievement.h"
#include "client/features/bmstore/UIWindowBMStore.h"
#include "client/features/hud/LockUIBatterySaving.h"
#include "client/features/inventory/UIWidgetInventory.h"
#include "client/features/pets/draw/PetDrawRing.h"
#include "client/features/pets/draw/UIPopupPetDraw.h"
#include "client/features/pets/draw/UIPopupPetRedraw.h"
#include "client/ui/UIGoldCash.h"
#include "client/zone/objects/ZonePet.h"
#include "engine/base/Random.h"
#include "tests/client/features/pets/PetWorld.h"
#include "tests/client/player/Surroundings.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// The helpers follow the course of a draw: Show brings up the stage, SkipToMarbles jumps to the
// ring of pets, and OpenMarble opens the one in front. Each waits for the controls that the next
// one needs, so keep that order. Tests that want to act while the stage is still loading call
// UIPopupPetDraw::Show themselves.
class DrawStageTest : public PetWorld {
protected:
    static constexpr int32_t GreatCall = 723;
    // A draw of this id alone must not open the popup; mixed with real pets it must not disturb
    // them.
    static constexpr int32_t Unknown = 99999;

    static Ref<UIPopupPetDraw> Popup() { return UIManager::Instance().GetUI<UIPopupPetDraw>(); }
    static Ref<PetDrawRing> Ring() { return Scenes::FindLive<PetDrawRing>(); }
    // Needs a live ring with a pet in front, so call it only after the pets have come.
    static int32_t InFront() { return Ring()->Front().Pet()->Id; }
    // Lists what is visible in the order of the array, not of the screen, with a space after each
    // key. Expected strings therefore end in a space.
    static std::string Controls() {
        std::string shown;
        for (const char* key : {"btn_Skip", "btn_Draw", "btn_Redraw", "btn_OK", "obj_goldcash", "obj_PetName"}) {
            if (Newcomer::Sees(key)) shown += std::string(key) + " ";
        }
        return shown;
    }

    void Show(std::vector<int32_t> pets) {
        UIPopupPetDraw::Show({.pets = std::move(pets), .drawItemId = GreatCall});
        Me().Await("btn_Skip");
    }
    void SkipToMarbles() {
        Me().Push("btn_Skip");
        // Either sign will do: btn_Draw shows when a closed marble is in front, obj_PetName when
        // the pet there is already open, as with an ordinary one.
        Me().Await("the pets", [] { return Newcomer::Sees("btn_Draw") || Newcomer::Sees("obj_PetName"); }, 15);
    }
    void OpenMarble() {
        Me().Wait(0.3);
        // The length matters: 400 opens the marble, while a drag of 100 leaves it closed.
        Me().Drag("btn_Draw", {0, 400});
        Me().Await("the end of its scene", [] { return Newcomer::Sees("btn_OK"); }, 10);
    }
    // Taking the packets empties the record, so each call returns only what was sent since the
    // last one.
    std::vector<int32_t> Announced() {
        std::vector<int32_t> pets;
        for (const CS_ConfirmPetDraw& packet : TakeSent<CS_ConfirmPetDraw>()) pets.push_back(packet.petId);
        return pets;
    }
};

}

TEST_F(DrawStageTest, RarePetsWaitForThePlayer) {
    Show({MeadowSlime, FrostWolf, DewSlime, StormBat, Unknown});
    EXPECT_EQ(Controls(), "btn_Skip ");
    SkipToMarbles();
    // The ring starts at the first pet that waits for the player, not at the first one drawn,
    // which is MeadowSlime.
    EXPECT_EQ(InFront(), FrostWolf);
    EXPECT_EQ(Controls(), "btn_Draw btn_OK obj_goldcash ");

    Me().Drag("btn_Draw", {0, 100});
    EXPECT_EQ(Controls(), "btn_Draw btn_OK obj_goldcash ") << "not far enough";
    EXPECT_THAT(Announced(), IsEmpty());
    OpenMarble();
    EXPECT_EQ(Controls(), "btn_OK obj_PetName ");
    // This confirms the opened pet and tells the server about it. The popup stays, because
    // StormBat is still closed.
    Me().Push("btn_OK");
    EXPECT_EQ(Controls(), "btn_OK obj_goldcash obj_PetName ") << "one more waits";
    EXPECT_THAT(Announced(), ElementsAre(FrostWolf));

    Me().Drag("btn_Revolve", {-100, 0});
    EXPECT_EQ(InFront(), StormBat);
    OpenMarble();
    Me().Push("btn_OK");
    EXPECT_EQ(Controls(), "btn_Redraw btn_OK obj_goldcash obj_PetName ");
    // StormBat was opened by hand too, but an epic pet from a plain draw is not announced; the
    // "epic" case of the last test states the same rule.
    EXPECT_THAT(Announced(), IsEmpty());

    // Now it turns freely, and stops at a pet.
    Me().Drag("btn_Revolve", {400, 0});
    Me().Wait(0.3);
    EXPECT_EQ(InFront(), DewSlime);
    Me().Push("btn_OK");
    EXPECT_FALSE(Popup());
}

TEST_F(DrawStageTest, AnAchievementWaitsUntilThePetsHaveBeenSeen) {
    constexpr int32_t RarePetGained = 500003;
    auto isAnnounced = [] { return UIManager::Instance().IsActiveUI(UIManager::IdOf<UIPopupAchievement>()); };
    Show({FrostWolf});
    AchievementManager::Instance().Announce(
        {{eAchievementPopupType::Complete,
          DataManager::Get<LoaderAchievementData>().GetAchievementData(RarePetGained),
          {}}});
    // Nobody skips here, so these seconds also let the stage reach the closed marble that
    // OpenMarble needs. Checking each second shows in the message when the announcement broke
    // through.
    for (int second = 0; second < 5; ++second) {
        Me().Wait(1);
        EXPECT_FALSE(isAnnounced()) << second;
    }
    OpenMarble();
    // The first touch confirms the opened pet, the second closes the popup, and only then may the
    // announcement come.
    for (int touch = 0; touch < 2; ++touch) Me().Push("btn_OK");
    Me().Await("the announcement", isAnnounced);
}

TEST_F(DrawStageTest, ADoubleTapDoesNotLeaveThePetsUnseen) {
    Show({MeadowSlime, DewSlime});
    Me().Push("btn_Skip");
    // The taps follow the skip with no wait between them, and together they must not close the
    // popup before the pets have been looked at.
    for (int tap = 0; tap < 2; ++tap) Me().Tap("btn_OK");
    Me().Wait(0.5);
    EXPECT_TRUE(Popup());
}

TEST_F(DrawStageTest, ItShowsWhateverComes) {
    Show(std::vector<int32_t>(40, FrostWolf));
    Me().Push("btn_Skip");
    Me().Push("btn_OK");
    Me().Wait(1);
    EXPECT_TRUE(Ring()->IsAllShown());
    // All 40 count as shown although the ring carries only 11 pet objects, so the number of
    // objects says nothing about the number drawn.
    EXPECT_EQ(Ring()->Object().FindAll<ZonePet>().size(), 11u);
    Me().Push("btn_OK");
    EXPECT_FALSE(Popup());

    std::string before = Surroundings();
    // Neither a draw without a known pet nor an empty one has anything to show. Surroundings are
    // compared at the end of the test, which covers these two calls as well.
    UIPopupPetDraw::Show({.pets = {Unknown}});
    UIPopupPetDraw::Show({});
    Me().Wait(0.5);
    EXPECT_FALSE(Popup());

    // The content has no such stage, or one that lacks something.
    Asset<Template> source = Content::Instance().Load<Template>("UI/PetDraw/PetDrawStage.prefab").Wait();
    // This changes the loaded template itself, so the stage made from it next lacks its camera.
    // The popup must then give up and leave the surroundings as they were.
    source->Root()->Get<PetDrawDirectComponents>()->ringCamera = nullptr;
    UIPopupPetDraw::Show({.pets = {MeadowSlime}});
    Me().Wait(1);
    EXPECT_FALSE(Popup());
    EXPECT_EQ(Surroundings(), before);
}

TEST_F(DrawStageTest, TheZoneComesBackHoweverTheStageEnds) {
    std::string before = Surroundings();
    struct Moment {
        const char* name;
        std::function<void()> reach;
    };
    const Moment moments[] = {
        {"while it loads", [] {}},
        {"at the beginning", [this] { Me().Await("btn_Skip"); }},
        {"under lightning", [this] { Me().Push("btn_Skip"); }},
        {"with a closed marble", [this] { SkipToMarbles(); }},
        {"while a rare one comes",
         [this] {
             SkipToMarbles();
             Me().Drag("btn_Draw", {0, 400});
         }},
        {"before a rare one",
         [this] {
             SkipToMarbles();
             OpenMarble();
         }},
    };
    auto close = [] { UIManager::Instance().CloseUI<UIPopupPetDraw>(); };
    auto loseConnection = [this] { Reconnect(); };
    auto die = [this] {
        Die();
        Me().Push("btn_respawn");
        // The attack button is the sign that the player is back in play, and only then can the
        // surroundings be compared.
        Me().Await("btn_attack");
    };
    auto leave = [this] {
        Me().ReturnToLobby();
        EnterZone();
    };
    const std::pair<const char*, std::function<void()>> ends[] = {
        {"closed", close}, {"connection lost", loseConnection}, {"dead", die}, {"gone to the lobby", leave}};
    // Every moment meets every end, 6 times 4 or 24 runs. All are compared with the one state
    // taken before the first, so something left behind by one run would also show in later ones.
    for (const Moment& moment : moments) {
        for (const auto& [name, end] : ends) {
            demo::Pets(ServerPlayer()).Add(FrostWolf);
            UIPopupPetDraw::Show({.pets = {FrostWolf, MeadowSlime}});
            moment.reach();
            end();
            Me().Wait(1);
            // Not every end has to close the popup. Where it is still open it is closed here, and
            // the stage must be gone either way.
            if (Popup()) close();
            EXPECT_FALSE(Ring()) << moment.name << ", " << name;
            EXPECT_EQ(Surroundings(), before) << moment.name << ", " << name;
        }
    }
}

TEST_F(DrawStageTest, TheBackKeyLeavesTheWindowBehindIt) {
    OpenWindow();
    Me().Wait(0.5);
    std::string before = Surroundings();
    Show({MeadowSlime});
    // Taken with the stage in front of the window, as this is the state that Escape must not
    // change.
    std::string onStage = Surroundings();
    Me().Hit(Key::Escape);
    Me().Wait(0.5);
    EXPECT_EQ(Surroundings(), onStage);
    SkipToMarbles();
    // MeadowSlime is ordinary and needs no opening, so a single OK ends the stage.
    Me().Push("btn_OK");
    EXPECT_TRUE(Window());
    EXPECT_EQ(Surroundings(), before);
}

TEST_F(DrawStageTest, NoShortcutOpensAWindowBehindIt) {
    Show({MeadowSlime});
    std::string onStage = Surroundings();
    for (Key key : {Key::M, Key::I, Key::K}) Me().Hit(key);
    // Long enough to catch a window that opens with a delay.
    Me().Wait(1);
    EXPECT_EQ(Surroundings(), onStage);
    SkipToMarbles();
    Me().Push("btn_OK");
    EXPECT_TRUE(UIManager::CanOpenScreenUI());
    // The keys must not have been stored up either: once the stage is gone, windows may open
    // again, but none does by itself.
    EXPECT_FALSE(UIManager::Instance().GetActiveUI<UIWidgetInventory>());
}

TEST_F(DrawStageTest, TheLastOfTwoDrawsIsShown) {
    UIPopupPetDraw::Show({.pets = {MeadowSlime}});
    // There is no wait between the two calls, so the second arrives while the first may still be
    // loading and has to replace it.
    UIPopupPetDraw::Show({.pets = {DewSlime}});
    SkipToMarbles();
    EXPECT_EQ(InFront(), DewSlime);
}

TEST_F(DrawStageTest, WhateverThePlayerTouchesTheWayOutIsThere) {
    // Plenty of tickets, so that draws repeated by chance can be paid for over all eight rounds.
    Give(GreatCall, 50);
    std::string before = Surroundings();
    for (uint64_t seed = 1; seed <= 8; ++seed) {
        // A fixed seed for each round makes the choices repeatable, and the touched keys gathered
        // in "done" tell how a failure was reached.
        Random random(seed);
        UIPopupPetDraw::Show({.pets = {MeadowSlime, FrostWolf, StormBat}, .drawItemId = GreatCall});
        std::string done;
        // The first step runs even without a popup, which may still be loading. Later steps stop
        // as soon as it has closed.
        for (int step = 0; step < 30 && (step == 0 || Popup()); ++step) {
            Me().Wait(random.Between(0.0f, 2.5f));
            std::vector<std::string> shown;
            // btn_Draw stands here twice to be picked more often: beside btn_OK alone it gets two
            // chances in three.
            for (const char* key : {"btn_Skip", "btn_OK", "btn_Draw", "btn_Draw", "btn_Revolve", "btn_Redraw",
                                    "btn_yes", "btn_no", "btn_change"}) {
                if (Newcomer::Sees(key)) shown.emplace_back(key);
            }
            // Escape is hit when nothing can be touched, and otherwise about once in ten steps.
            if (shown.empty() || random.Below(10) == 0) {
                Me().Hit(Key::Escape);
                continue;
            }
            const std::string& key = shown[random.Below(static_cast<int>(shown.size()))];
            done += key + " ";
            Vector2 way{random.Between(-600.0f, 600.0f), random.Between(0.0f, 500.0f)};
            key == "btn_Draw" || key == "btn_Revolve" ? Me().Drag(key, way) : Me().Tap(key);
        }
        // After the random part a patient player looks for the way out, one tap a second for up to
        // 20 turns. btn_no comes first, because an open question has to be declined before the
        // controls behind it are of use.
        for (int turn = 0; turn < 20 && Popup(); ++turn) {
            Me().Wait(1);
            for (const char* key : {"btn_no", "btn_Skip", "btn_OK", "btn_Redraw"}) {
                if (!Newcomer::Sees(key)) continue;
                Me().Tap(key);
                break;
            }
        }
        EXPECT_FALSE(Popup()) << done;
        EXPECT_EQ(Surroundings(), before) << done;
    }
}

TEST_F(DrawStageTest, ARestBringsNothingForthBeforeIt) {
    Show({MeadowSlime});
    std::string onStage = Surroundings();
    UIManager::Instance().CreateUI<LockUIBatterySaving>();
    Me().Wait(0.5);
    UIManager::Instance().CloseUI<LockUIBatterySaving>();
    Me().Wait(0.5);
    // Covering the stage with the battery saver and uncovering it must bring back exactly what was
    // there, and nothing that the stage keeps hidden.
    EXPECT_EQ(Surroundings(), onStage);
}

TEST_F(DrawStageTest, NoDrawnPetIsMissing) {
    Give(GreatCall);
    Use(First(GreatCall));
    Me().Await("btn_Skip");
    // The popup is closed before any pet was seen, so the client has to know the pets from the
    // draw itself and not from its presentation.
    UIManager::Instance().CloseUI<UIPopupPetDraw>();
    OpenWindow();
    const demo::PetsRecord& record = Record().pets;
    EXPECT_EQ(Pets().DicPetInfoData().Size(), record.owned.Size());
    EXPECT_EQ(Pets().DicPetChangeData().Size(), record.exchanges.Size());
    // Without this the two comparisons above would also hold if the draw had brought nothing at
    // all.
    EXPECT_GT(record.owned.Size() + record.exchanges.Size(), 0u);
}

TEST_F(DrawStageTest, AnotherDrawIsPaidByTicketOrInTheStore) {
    auto labels = [] { return Format("{0}, {1}", TextOf("txt_cost"), TextOf("txt_change")); };
    Give(GreatCall, 2);
    // Read after giving instead of assuming 2, as the player may have owned some before.
    size_t tickets = First(GreatCall)->count;
    Use(First(GreatCall));
    Me().Push("btn_Skip");
    Me().Push("btn_OK");
    Me().Push("btn_Redraw");
    EXPECT_FALSE(Newcomer::Sees("btn_OK"));
    EXPECT_EQ(labels(), "1, 다이아 사용");
    std::string before = TextOf("txt_item1Count");
    Give(GreatCall);
    // The question is still open while the new ticket arrives, so its count has to follow at once.
    EXPECT_EQ(TextOf("txt_item1Count"), Format("{0:N0}", First(GreatCall)->count));
    EXPECT_NE(TextOf("txt_item1Count"), before);
    Me().Push("btn_change");
    // The second tap comes right after the first and must not switch the payment back, so the
    // store's price of 1,200 still stands.
    Me().Tap("btn_change");
    EXPECT_EQ(labels(), "1,200, 상급 펫 소환서 사용");
    Me().Hit(Key::Escape);
    Me().Await("btn_OK");
    Me().Push("btn_Redraw");
    Me().Push("btn_yes");
    Me().Await("the next draw", [] { return Newcomer::Sees("btn_Skip"); });
    // One ticket went into the first draw, one was given and one paid for this draw: from 2 to 1,
    // to 2, to 1. It also shows that the reopened question charges a ticket again, although the
    // store had been chosen before Escape.
    EXPECT_EQ(First(GreatCall)->count, tickets - 1);

    // The way to the store leads out.
    Me().Push("btn_Skip");
    Me().Push("btn_OK");
    Me().Await("btn_Redraw");
    Me().Tap(*Popup()->Element<UIGoldCash>("obj_goldcash")->Element<Rectangle>("btn_cash"));
    Me().Await("the store", [] { return static_cast<bool>(UIManager::Instance().GetActiveUI<UIWindowBMStore>()); });
    EXPECT_FALSE(Popup());
}

TEST_F(DrawStageTest, AQuestionAboutAnotherDrawGoesWhenNewPetsCome) {
    Give(GreatCall, 2);
    Show({MeadowSlime});
    SkipToMarbles();
    Me().Push("btn_Redraw");
    EXPECT_TRUE(Newcomer::Sees("btn_yes"));
    // New pets arrive while the question is open. It belongs to the previous draw, so it must go
    // and the stage start over.
    UIPopupPetDraw::Show({.pets = {DewSlime}, .drawItemId = GreatCall});
    Me().Await("btn_Skip");
    EXPECT_FALSE(Newcomer::Sees("btn_yes"));
    EXPECT_EQ(Controls(), "btn_Skip ");
}

TEST_F(DrawStageTest, WhatIsSpecialDependsOnHowItCame) {
    using enum ePetDrawResultType;
    using Pick = ePetSpecialPickActionType;
    struct Case {
        const char* name;
        PetDraw draw;
        bool isPromising;
        bool isOpenedByPlayer;
        bool isAnnounced;
    };
    // The composite cases differ only in their materials. EmberSlime made from FrostWolf, its
    // like, is neither promising nor opened by hand. One lesser material, DewSlime, makes the
    // player open it, and with lesser ones alone the draw is promising too. All three are
    // announced. For StormBat the way it came decides: a plain Change gives nothing special,
    // SpecialChange with Pick::Change is only announced, and with Pick::CompositeRare it is all
    // three.
    for (const Case& each : std::initializer_list<Case>{
             {"ordinary", {Draw, {DewSlime}}, false, false, false},
             {"rare", {Draw, {EmberSlime}}, true, true, true},
             {"epic", {Draw, {StormBat}}, true, true, false},
             {"made of its like",
              {.type = Composite, .pets = {EmberSlime}, .materials = {FrostWolf}},
              false,
              false,
              true},
             {"made of less",
              {.type = Composite, .pets = {EmberSlime}, .materials = {FrostWolf, DewSlime}},
              false,
              true,
              true},
             {"made of less alone",
              {.type = Composite, .pets = {EmberSlime}, .materials = {DewSlime}},
              true,
              true,
              true},
             {"exchanged", {.type = Change, .pets = {StormBat}, .pickType = Pick::Change}, false, false, false},
             {"picked", {.type = SpecialChange, .pets = {StormBat}, .pickType = Pick::Change}, false, false, true},
             {"a reward",
              {.type = SpecialChange, .pets = {StormBat}, .pickType = Pick::CompositeRare},
              true,
              true,
              true},
         }) {
        const PetData& pet = *PetRow(each.draw.pets.front());
        // This judges the draw as a whole, while the two checks below ask about a single pet, here
        // the first.
        EXPECT_EQ(each.draw.IsPromising(), each.isPromising) << each.name;
        EXPECT_EQ(each.draw.IsOpenedByPlayer(pet), each.isOpenedByPlayer) << each.name;
        EXPECT_EQ(each.draw.IsAnnounced(pet), each.isAnnounced) << each.name;
    }
}

}
