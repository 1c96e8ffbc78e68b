/*
 * Uses the key that changes the camera view to find out whether hotkeys act in a given state. A
 * selected text field, an open screen, a popup and death each have to block it, and the first
 * three must free it again when they end.
 */
#include "engine/ui/InputField.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

// Exists to be opened as a window of the Screen type; the prefab it is created from is borrowed.
class Storage : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Screen; }
};

class HotkeyManagerTest : public PlayWorld {
protected:
    bool ViewChanges() {
        int before = CameraManager::userCameraIndex();
        Me().Hit(Key::V);
        return CameraManager::userCameraIndex() != before;
    }
};

TEST_F(HotkeyManagerTest, KeysActUnlessThePlayerTypesOrIsBusyOrDead) {
    EXPECT_TRUE(ViewChanges());

    UIManager& ui = UIManager::Instance();
    Ref<InputField> field = SceneObject::Create("name", ui.GetCanvas(eUIDrawType::HUD))->Add<InputField>();
    game->pointers.Select(&field->Object());
    EXPECT_FALSE(ViewChanges());
    game->pointers.Select(nullptr);
    EXPECT_TRUE(ViewChanges());

    Ref<UIBase> screen = ui.CreateUI(ComponentKind::Of<Storage>(), "UI/Common/Spinner", true);
    EXPECT_FALSE(ViewChanges());
    screen->Close();
    EXPECT_TRUE(ViewChanges());

    ui.ShowOKPopup("Question", "Well?");
    Me().Wait(0.5);
    EXPECT_FALSE(ViewChanges());
    Me().Push("btn_yes");
    EXPECT_TRUE(ViewChanges());

    // Death comes last because nothing in this test undoes it.
    Hero().SetDead(true);
    EXPECT_FALSE(ViewChanges());
}

TEST_F(HotkeyManagerTest, WhoOpensTheChatByItsKeyCanTypeAtOnce) {
    Me().Hit(Key::Return);
    Me().Wait(0.1);
    EXPECT_TRUE(Me().Sees("UIWidgetChat"));
    // The field must already have the keyboard, so the view key no longer changes the view.
    EXPECT_FALSE(ViewChanges());
}

}
}
