// The character sheet: what is worn, the two sets, and the way back to the HUD.

#include <functional>
#include <string>
#include <utility>

#include "client/core/util/Vectors.h"
#include "client/features/character/UIWidgetStatEquips.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/net/NetworkManager.h"
#include "client/player/ZonePlayer.h"
#include "client/player/camera/CameraManager.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/visual/BattleCharacterModel.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

// Opens the sheet from the HUD as a player does and reads the worn items from its slots. The two
// armors belong to different sets, which tells the tests which set is on.
class SheetTest : public BagWorld {
protected:
    static constexpr int32_t LeatherArmor = 201;
    static constexpr int32_t SentinelArmor = 212;
    static constexpr int32_t PearlEarring = 303;

    // Needs the HUD on screen, because the gauges that open the sheet are part of it. The extra
    // second lets the sheet and the camera settle.
    void Open() {
        Me().Push("obj_hpmp");
        Me().Await("btn_close");
        Me().Wait(1);
    }
    static UIWidgetStatEquips& Sheet() { return *UIManager::Instance().GetUI<UIWidgetStatEquips>(); }
    static bool IsOpen() { return UIManager::Instance().IsActiveUI(UIManager::IdOf<UIWidgetStatEquips>()); }
    // Takes the end of the slot's name, such as "Armor" or "Earring_L". An empty slot gives 0,
    // whether the card is absent or merely has no item.
    static int32_t ItemIn(const std::string& slot) {
        Ref<SceneObject> place = Sheet().Element("equipslot_" + slot);
        Ref<UICardItemSlot> card = place->Find<UICardItemSlot>();
        return card && card->Item() ? card->Item()->itemId : 0;
    }
    // Picks among several items of the same id by their order in the bag. The wait leaves time for
    // the server's answer; without it the slots would still show the old state.
    void Use(int32_t itemId, size_t which = 0) {
        BagWorld::Use(Bag().GetItemsByItemID(itemId).at(which));
        Me().Wait(0.4);
    }
    // Both canvases have to be back, the HUD and the billboards, and for each both the object's
    // own state and the manager's record of it are asked.
    static bool IsHUDBack() {
        UIManager& ui = UIManager::Instance();
        return ui.GetCanvas(eUIDrawType::HUD)->IsActive() && ui.IsShowingCanvas(eUIDrawType::HUD) &&
               ui.IsBillBoardActive() && ui.IsShowingCanvas(eUIDrawType::Billboard);
    }
};

TEST_F(SheetTest, TheSlotsShowWhatIsWorn) {
    Open();
    EXPECT_EQ(ItemIn("Armor"), LeatherArmor);
    // The first touch selects it, the second one takes it off.
    Me().Push("equipslot_Armor");
    EXPECT_EQ(ItemIn("Armor"), LeatherArmor);
    Me().Push("equipslot_Armor");
    Me().Wait(0.5);
    EXPECT_EQ(ItemIn("Armor"), 0);
    // Puts the armor on again. Had the slot kept its selection from before, the single touch below
    // would take it off.
    Use(LeatherArmor);
    Me().Push("equipslot_Armor");
    EXPECT_EQ(ItemIn("Armor"), LeatherArmor) << "it has to be selected anew";

    // The first earring goes to the left, the second to the free right side. Using the first again
    // takes it off, and the other one stays on the right instead of moving over.
    Use(PearlEarring, 0);
    EXPECT_EQ(ItemIn("Earring_L"), PearlEarring);
    EXPECT_EQ(ItemIn("Earring_R"), 0);
    Use(PearlEarring, 1);
    EXPECT_EQ(ItemIn("Earring_R"), PearlEarring);
    Use(PearlEarring, 0);
    EXPECT_EQ(ItemIn("Earring_L"), 0);
    EXPECT_EQ(ItemIn("Earring_R"), PearlEarring);
}

// A switch to the set that is already worn sends nothing, and neither does one that comes too
// early. TakeSent also empties its record, so each check sees only what was sent since the last
// one.
TEST_F(SheetTest, TheSetsSwitchOnceInFiveSeconds) {
    Open();
    Me().Push("btnSwitch0");
    EXPECT_TRUE(TakeSent<CS_EquipSwitching>().empty()) << "it is the one that is worn";
    Me().Push("btnSwitch1");
    Me().Wait(0.5);
    EXPECT_EQ(ItemIn("Armor"), SentinelArmor);
    // The cover lies on the button of the set that is worn.
    EXPECT_TRUE(Me().Sees("btnSwitchCover1") && !Me().Sees("btnSwitchCover0"));

    Me().Push("btnSwitch0");
    AwaitText("UI_EquipSetChangeCoolTime");
    // This one is the switch to the second set; the refused one has added no request.
    EXPECT_EQ(TakeSent<CS_EquipSwitching>().size(), 1u);
    // It holds for the next sheet, too.
    Me().Push("btn_close");
    Open();
    Me().Push("btnSwitch0");
    EXPECT_TRUE(TakeSent<CS_EquipSwitching>().empty());

    // Outlasts the pause between two switches, so the same button works now.
    Me().Wait(5);
    Me().Push("btnSwitch0");
    Me().Wait(0.5);
    EXPECT_EQ(ItemIn("Armor"), LeatherArmor);
}

TEST_F(SheetTest, ADoubleTapOnASetIsNoSecondRequest) {
    Open();
    // The answer to the first tap is still on its way when the second comes. That tap has to be
    // swallowed without a word, not answered with the message about the pause.
    servers->network.delay = 0.4;
    Me().Push("btnSwitch1");
    Me().Tap("btnSwitch1");
    Me().Wait(0.1);
    EXPECT_FALSE(ShowsText("UI_EquipSetChangeCoolTime"));
}

TEST_F(SheetTest, ItTellsHowFullTheBagIs) {
    Open();
    for (float percent : {50, 80}) {
        FillBag(percent);
        Me().Wait(0.1);
        EXPECT_EQ(Sheet().Element<Label>("lbl_invengage")->Text(), Format("{0}%", percent));
    }
}

// The same skill window is opened twice, first from the menu of the HUD and then from the sheet.
// The help about slots may be seen only the first time.
TEST_F(SheetTest, TheSkillsOverItSpeakOfNoSlots) {
    Me().Push("btn_menu_Skill");
    Me().Await("tab_Class_Item");
    EXPECT_TRUE(Me().Sees("txt_slothelp"));
    Me().Push("btn_close");
    Open();
    Me().Push("btn_skill");
    Me().Await("tab_Class_Item");
    EXPECT_FALSE(Me().Sees("txt_slothelp"));
}

// Closing the sheet is what sets the camera back to QuaterView. While it is open, a change to the
// HUD's canvas must leave the view alone.
TEST_F(SheetTest, ItKeepsItsViewWhenTheHUDReturnsBeneathIt) {
    Open();
    UIManager::Instance().HideCanvas(eUIDrawType::HUD, true);
    Me().Wait(0.5);
    EXPECT_EQ(CameraManager::Instance().CamaraViewType(), eCamaraViewType::LoadingView);
}

TEST_F(SheetTest, ItShowsTheCharacterFromTheFront) {
    Open();
    ZoneCharacterPC& pc = *ZonePlayer::FindPC();
    const Camera& camera = *CameraManager::Instance().cam;
    for (float angle : {90.0f, 200.0f, 310.0f}) {
        pc.SetRotation(RotateY({0, 0, 1}, angle), true);
        Me().Wait(2);
        // Points from the character to the camera. If the camera is in front, this has the same
        // angle as the character's facing: for 90 it may lie between 80 and 100.
        Vector3 way = camera.Object().Position() - pc.Object().Position();
        EXPECT_NEAR(AngleBetween(GetAngle(way), angle), 0, 10) << angle;
    }
    // Hiding would normally take the character from sight; the sheet's camera must still draw the
    // layer that the model is on.
    pc.SetUpdatableAbnTime(UpdatableAbnType::Hide, 10);
    Me().Wait(0.5);
    EXPECT_TRUE(camera.layers.bits & Layers::Mask(pc.BattleModel()->Object().Layer())) << "though it hides";
}

TEST_F(SheetTest, ItLeavesTheScreenOfTheDeadAlone) {
    Hero().SetDead(true);
    servers->game.Notify(SC_DeadInfo());
    Me().Await("btn_respawn");
    // Asked for directly, as a touch could not reach the gauges beneath the screen of the dead.
    UIManager::Instance().ToggleUI<UIWidgetStatEquips>();
    Me().Wait(1);
    EXPECT_FALSE(IsOpen());
    EXPECT_TRUE(Me().Sees("btn_respawn"));
}

TEST_F(SheetTest, EveryWayOutBringsBackTheHUDAndTheView) {
    // Each way has to end in a zone with the hero alive, because the next round opens the sheet
    // from the HUD again. That is why death includes the resurrection, and the lost connection
    // waits until it is restored.
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"the close button", [&] { Me().Push("btn_close"); }},
        {"the back key", [&] { Me().Hit(Key::Escape); }},
        {"its gauges", [&] { Me().Tap(*Sheet().Element<Rectangle>("obj_hpmp")); }},
        {"death",
         [&] {
             Hero().SetDead(true);
             servers->game.Notify(SC_DeadInfo());
             Me().Await("btn_respawn");
             // Checked before the resurrection, since it is the death that must close the sheet.
             EXPECT_FALSE(IsOpen());
             servers->game.Notify(
                 SC_Resurrection{ePacketCommonResult::Success,
                                 {.zId = Hero().zId, .HP = 50, .maxHP = 90, .position = {{34, 0, 47}, 90}}});
             Me().Wait(3);
         }},
        {"a lost connection",
         [&] {
             servers->game.Disconnect();
             Me().Wait(1);
             AwaitReconnection();
             Me().Wait(3);
         }},
        {"a journey",
         [&] {
             GoToTheCave();
             Me().Wait(3);
         }},
    };
    for (const auto& [name, leave] : ways) {
        SCOPED_TRACE(name);
        Open();
        EXPECT_TRUE(IsOpen());
        EXPECT_FALSE(IsHUDBack());
        EXPECT_EQ(CameraManager::Instance().CamaraViewType(), eCamaraViewType::LoadingView);
        leave();
        Me().Wait(1);
        EXPECT_FALSE(IsOpen());
        EXPECT_TRUE(IsHUDBack());
        EXPECT_EQ(CameraManager::Instance().CamaraViewType(), eCamaraViewType::QuaterView);
    }

    // Being kicked leaves the zone with the sheet still open. It comes last because it ends the
    // session, and the canvases that the sheet had hidden must not stay hidden after the next
    // login.
    Open();
    NetworkManager::Instance().ProcessUserKick("Notice");
    Me().Push("btn_yes");
    Me().AwaitLogin();
    for (eUIDrawType canvas : {eUIDrawType::HUD, eUIDrawType::Billboard}) {
        EXPECT_TRUE(UIManager::Instance().IsShowingCanvas(canvas)) << "in the next zone, too";
    }
}

}
}
