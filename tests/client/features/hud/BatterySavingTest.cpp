// The screen that covers the game while the character plays on.

#include <cmath>
#include <numbers>

#include "client/core/util/Vectors.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/features/character/UIWidgetStatEquips.h"
#include "client/features/hud/LockUIBatterySaving.h"
#include "client/features/hud/menu/HUDMenu.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/inventory/UIWidgetInventory.h"
#include "client/features/options/UIOptionWindow.h"
#include "client/platform/ShutDownManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/ui/UIManager.h"
#include "client/ui/cards/UICardItemSlotReusable.h"
#include "demo/server/Goods.h"
#include "demo/server/Player.h"
#include "tests/client/TableChanges.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

// The dial is worked with a finger that stays down between calls: Touch sets it on the lower end,
// Turn moves it around, and the test releases it. _angle remembers where the finger is, so Turn
// needs a Touch before it.
class BatterySavingTest : public PlayWorld {
protected:
    static constexpr int32_t HomeStone = 402;

    static Ref<LockUIBatterySaving> Screen() { return UIManager::Find<LockUIBatterySaving>(); }

    void Open() {
        HUDMenu::OnBtnCallback(eMenuType::BatterySaving);
        Me().Await("obj_circle");
        Me().Wait(0.1);
    }

    // Moves the finger around the dial, to that angle from the lower end on.
    void Turn(float degrees) {
        while (_angle != degrees) {
            // Steps of at most 30 degrees keep the finger on the rim; a single move from 0 to 180
            // would cut straight across. The last step is clamped to land on the target exactly,
            // which the comparison in the loop relies on: 200 is reached by way of 180.
            float next = degrees > _angle ? std::min(_angle + 30, degrees) : std::max(_angle - 30, degrees);
            Me().Move(OnDial(next) - OnDial(_angle));
            _angle = next;
        }
    }
    void Touch() {
        _angle = 0;
        Vector2 place = Player::Place("obj_circle").point + OnDial(0);
        Me().Press({place.x, place.y});
    }

    // The finger's offset from the middle of the dial, with a radius of 50. 0 gives (0, -50), the
    // lower end, and 90 gives (-50, 0), the left side, so growing angles run clockwise.
    static Vector2 OnDial(float degrees) {
        float angle = degrees * std::numbers::pi_v<float> / 180;
        return Vector2{-std::sin(angle), -std::cos(angle)} * 50.0f;
    }

private:
    float _angle = 0;
};

TEST_F(BatterySavingTest, AFullTurnOfTheDialUnlocksIt) {
    Open();
    EXPECT_EQ(CameraManager::Instance().CurrentUILevel(), CameraUILevel::Lowest);

    Touch();
    // The finger travels 1040 degrees in all but never gets further than 180 from where it began.
    for (float degrees : {180, 0, -170, 170, 0}) Turn(degrees);
    Me().Release();
    EXPECT_TRUE(Screen()) << "what is turned back does not count";
    Touch();
    Turn(200);
    Me().Release();
    Touch();
    // Together the two touches make 400 degrees, which would be enough if they were added up.
    Turn(200);
    EXPECT_TRUE(Screen()) << "each touch begins anew";
    Turn(340);
    Turn(320);
    EXPECT_TRUE(Screen());
    // Turning back from 340 to 320 costs only those 20 degrees. The full turn unlocks at once,
    // with the finger still down.
    Turn(360);
    EXPECT_FALSE(Screen());
    Me().Release();
    EXPECT_EQ(CameraManager::Instance().CurrentUILevel(), CameraUILevel::Default);
}

TEST_F(BatterySavingTest, TheCharacterGoesItsOwnWay) {
    Open();
    Vector3 start = Hero().Position();
    // Keys reach neither the character nor the windows through the screen, while a move commanded
    // by the game itself, as below, is carried out.
    Me().Hold(Key::W, 0.5);
    Me().Hit(Key::I);
    EXPECT_LT(DistanceXZ(start, Hero().Position()), 0.1f);
    EXPECT_FALSE(UIManager::Instance().GetActiveUI<UIWidgetInventory>());
    Controller().CommandMove(eMoveMethod::AutoLong, start + Vector3{-6, 0, 0});
    Me().Wait(3);
    EXPECT_GT(DistanceXZ(start, Hero().Position()), 5);
}

TEST_F(BatterySavingTest, TheCharacterSheetStaysAloneWhenItCloses) {
    UIManager& ui = UIManager::Instance();
    HUDMenu::OnBtnCallback(eMenuType::Character);
    Me().Await("the sheet", [&] { return ui.GetActiveUI<UIWidgetStatEquips>() != nullptr; });
    Open();
    Screen()->DeleteSelf();
    Me().Wait(0.1);
    // The sheet was hiding the HUD before the screen came, so closing the screen must not bring
    // the HUD back.
    EXPECT_FALSE(ui.IsShowingCanvas(eUIDrawType::HUD));
}

TEST_F(BatterySavingTest, ItTellsWhatHasBeenGainedAndWhatIsLeft) {
    constexpr int32_t Potion = 401;
    constexpr int32_t Hide = 501;
    Open();
    EXPECT_EQ(TextOf("lbl_gainGold"), "0");
    demo::Goods(ServerPlayer()).Give(Hide, 3);
    // Both gifts are the same item and end up on one card with 5.
    demo::Goods(ServerPlayer()).Give(Hide, 2);
    // Item 1 is the gold. It goes to its own label and must not get a card, which is why the list
    // below holds the 5 alone.
    demo::Goods(ServerPlayer()).Give(1, 12345);
    demo::Goods(ServerPlayer()).TakeAny(Potion, InventoryManager::Instance().GetItemStackCount(Potion));
    Me().Wait(1.5);
    EXPECT_EQ(TextOf("lbl_gainGold"), "12,345");
    std::vector<int64_t> gained;
    for (const Ref<UICardItemSlotReusable>& card :
         Screen()->Element("scrollview_item")->FindAll<UICardItemSlotReusable>()) {
        // Cards without an item are spare ones.
        if (card->Item()) gained.push_back(card->Item()->count);
    }
    EXPECT_EQ(gained, std::vector<int64_t>{5});

    // The first card is the potion.
    auto isSpent = [] { return Screen()->Element<UICardItemSlot>("card_consume0")->Element("disabled")->IsActive(); };
    // All potions were taken above, so the card is dimmed but stays. A single new potion makes it
    // usable again.
    EXPECT_TRUE(isSpent());
    demo::Goods(ServerPlayer()).Give(Potion, 1);
    Me().Wait(1.5);
    EXPECT_FALSE(isSpent());

    Me().Tap("obj_use");
    Me().Wait(0.2);
    std::vector<CS_UseItem> uses = TakeSent<CS_UseItem>();
    // One tap on the stone sends one request, for the first stack in the bag.
    ASSERT_EQ(uses.size(), 1u);
    EXPECT_EQ(uses[0].serial, InventoryManager::Instance().GetItemsByItemID(HomeStone).at(0)->serial);
}

// The messages that would say why are covered.
TEST_F(BatterySavingTest, TheHomewardStoneIsDimmedWhileATouchDoesNothing) {
    constexpr int32_t Cave = 3;
    GoToTheCave();
    Open();
    // Waits a little over a second before looking, so that the screen has had time to follow the
    // change.
    auto isDimmed = [this] {
        Me().Wait(1.1);
        return Screen()->Element<UICardItemSlot>("obj_use")->Element("disabled")->IsActive();
    };
    EXPECT_FALSE(isDimmed());
    TableChanges tables;
    // An exit teleport of 0 means that the zone has no way out for the stone. The table is
    // restored before the next case, so that each cause is tested by itself.
    tables.Set(DataManager::Get<LoaderZoneSettingData>().GetZoneData(Cave)->ExitTeleportId, 0);
    EXPECT_TRUE(isDimmed()) << "it leads nowhere from there";
    tables.Restore();
    EXPECT_FALSE(isDimmed());

    InventoryManager& bag = InventoryManager::Instance();
    // Locked first and then unlocked: the second pass shows that the dimming is lifted again.
    for (bool isLocked : {true, false}) {
        bag.ItemLock(bag.GetNextToUse(HomeStone), isLocked);
        EXPECT_EQ(isDimmed(), isLocked);
    }
    Die();
    EXPECT_TRUE(isDimmed());
}

TEST_F(BatterySavingTest, AnotherPlayersHitWarnsOrEndsIt) {
    Open();
    Ref<ZoneBattleCharacter> enemy = Summon(1, Hero().Position() + Vector3{2, 0, 0});
    VantaOptions::control.UseBatteryPK = false;
    Controller().Battles().OnDamaged(*enemy);
    EXPECT_TRUE(Me().Sees("obj_pkhit"));
    Me().Wait(0.3);
    // The second hit comes 0.3 seconds after the first and starts the warning anew. It still shows
    // 0.3 seconds after that hit and is gone after 0.45.
    Controller().Battles().OnDamaged(*enemy);
    Me().Wait(0.3);
    EXPECT_TRUE(Me().Sees("obj_pkhit"));
    Me().Wait(0.15);
    EXPECT_FALSE(Me().Sees("obj_pkhit"));
    EXPECT_TRUE(Screen());
    // With this option on, the same hit ends the screen instead of warning.
    VantaOptions::control.UseBatteryPK = true;
    Controller().Battles().OnDamaged(*enemy);
    EXPECT_FALSE(Screen());
}

TEST_F(BatterySavingTest, ItComesThoughTheSettingsWereLeftOpen) {
    VantaOptions::control.TimeOption = SaveBattery::OFF;
    ShutDownManager::Instance().Init();
    Me().Wait(1);
    Controller().AutoPlay().StartAutoBattle();
    HUDMenu::OnBtnCallback(eMenuType::Setting);
    Me().Await("the settings", [] { return Shown<UIOptionWindow>() != nullptr; });
    VantaOptions::control.TimeOption = SaveBattery::Option1;
    // The new choice takes effect without another Init, and the waiting starts from here. The
    // screen comes between 170 and 200 seconds later, though the settings window is still open.
    ShutDownManager::Instance().SetBatterySavingWaitingTime();
    Me().Wait(170);
    EXPECT_FALSE(Screen());
    Me().Wait(30);
    EXPECT_TRUE(Screen());
}

TEST_F(BatterySavingTest, ItComesByItselfAndGoesWithTheZone) {
    // An account signs in, then one that saves the battery.
    VantaOptions::control.TimeOption = SaveBattery::OFF;
    ShutDownManager::Instance().Init();
    VantaOptions::control.TimeOption = SaveBattery::Option1;
    // The second Init has to replace the first account's OFF, or the screen would never come by
    // itself.
    ShutDownManager::Instance().Init();
    Me().Wait(1);
    Controller().AutoPlay().StartAutoBattle();
    Me().Wait(170);
    EXPECT_FALSE(Screen());
    Me().Wait(30);
    EXPECT_TRUE(Screen());

    // The hit ends the screen and starts the waiting anew. No touch or key is needed for it to
    // come a second time.
    Controller().Battles().OnDamaged(*Summon(1, Hero().Position() + Vector3{2, 0, 0}));
    Me().Wait(170);
    EXPECT_FALSE(Screen()) << "the hit has ended it";
    Me().Wait(30);
    EXPECT_TRUE(Screen()) << "nobody has touched anything since";

    Me().ReturnToLobby();
    EXPECT_FALSE(Screen());
    // Neither showing it directly nor choosing it from the menu may leave it standing in the
    // lobby.
    UIManager::Instance().ShowUI<LockUIBatterySaving>();
    HUDMenu::OnBtnCallback(eMenuType::BatterySaving);
    Me().Wait(0.5);
    EXPECT_FALSE(Screen()) << "there is nothing to save in the lobby";
    EnterZone();
    // The screen hides the HUD and holds back the player's input, so neither may linger after the
    // next entry into a zone.
    EXPECT_TRUE(UIManager::Instance().IsShowingCanvas(eUIDrawType::HUD));
    EXPECT_TRUE(Controller().EnableMoveInput);
}

}
}
