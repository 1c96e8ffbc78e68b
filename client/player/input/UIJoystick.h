#pragma once

#include "client/player/input/UIJoystickBounds.h"
#include "client/ui/UIBase.h"

namespace vanta {

// The joystick of the HUD, which moves the player's character. It jumps to the finger that is put down near it, and
// follows it.
class UIJoystick : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }
    // Its touch area lies behind the other pieces of the HUD.
    int OrderInHierachy() const override { return 0; }

    UIJoystickBounds& Bounds() const { return *_joystickBounds; }
    // Hidden, it moves nobody.
    void ShowJoystickToggle(bool show);

protected:
    void Init() override;
    void OnShow() override { ResetToDefault(); }
    void OnHide() override;
    void OnFrame() override;

private:
    void ResetToDefault();
    // A point in `_bg`, to which the knob goes.
    void Follow(Vector2 finger);
    static void MoveCharacter(Vector2 direction);
    static void InputDirection(Vector2 direction);
    // The nearest point at which something of this size lies within the range.
    Vector2 ChangeRangePos(Vector2 point, Vector2 size) const;

    // All of these lie in `_bg`, which is shown while the player wants a joystick.
    Ref<SceneObject> _bg;
    Ref<Rectangle> _uiCircle;
    Ref<Rectangle> _uiOuterCircle;
    Ref<Image> _uiOuterCircleImage;
    Ref<UIJoystickBounds> _joystickBounds;
    Ref<Rectangle> _joystickBoundsRange;
    Vector2 _uiDefaultPos;
    bool _joystickTouched = false;
    bool _running = true;
};

}
