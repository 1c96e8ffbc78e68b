/*
 * Turns a held finger into a direction for the player. While the bounds report a touch, each frame
 * passes on the offset of the knob from the ring, then moves the knob to the finger and drags the
 * ring behind it. On release, hiding or showing, everything returns to the resting place and a
 * zero direction is sent, so that the character does not walk on.
 */
#include "client/player/input/UIJoystick.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "client/platform/options/VantaOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "engine/input/Input.h"

namespace vanta {

REGISTER_KIND(UIJoystickBounds);
REGISTER_KIND(UIJoystick, "UI/HUD/UIJoystick.prefab");

namespace {

// How far the knob leaves the centre of the ring.
constexpr float JoystickRadius = 110;
// As a fraction of that: closer to the centre, the character stands.
constexpr float JoystickDeadZone = 0.1f;
// White with no opacity: the ring fades out while nobody holds it.
constexpr Color RestingRing{1, 1, 1, 0};

}

void UIJoystick::Init() {
    _bg = Element("bg");
    _uiCircle = Element<Rectangle>("joystick");
    _uiOuterCircle = Element<Rectangle>("joystick_bg");
    _uiOuterCircleImage = Element<Image>("joystick_bg");
    _joystickBounds = Element<UIJoystickBounds>("joystick_bounds");
    _joystickBoundsRange = Element<Rectangle>("joystick_bounds_range");
    // Read once from the layout, before anything has moved the knob; both knob and ring return to
    // it.
    _uiDefaultPos = _uiCircle->AnchoredPosition();
}

void UIJoystick::OnHide() {
    // The finger is let go as well, or a joystick shown again could still follow the old touch.
    _joystickBounds->Clear();
    ResetToDefault();
}

void UIJoystick::ShowJoystickToggle(bool show) {
    _uiCircle->Object().SetActive(show);
    _uiOuterCircle->Object().SetActive(show);
    _running = show;
    ResetToDefault();
}

void UIJoystick::OnFrame() {
    if (!_running) return;
    bool isWanted = VantaOptions::control.PadMove;
    _bg->SetActive(isWanted);
    // A mouse aims, so it needs no more than the ring, and clicks on the world around it.
    _joystickBounds->touchable = !Input::Instance().HasMouse();
    if (isWanted && _joystickBounds->IsTouchPressing()) {
        Follow(_bg->Get<Rectangle>()->FromScreen(_joystickBounds->TouchPosition()));
    } else if (_joystickTouched) {
        // Reached once per release, because the reset clears _joystickTouched. Switching the
        // option off during a drag ends it here too.
        ResetToDefault();
    }
}

void UIJoystick::ResetToDefault() {
    _uiCircle->SetAnchoredPosition(_uiDefaultPos);
    _uiOuterCircle->SetAnchoredPosition(_uiDefaultPos);
    _uiOuterCircleImage->FadeTo(RestingRing, 0.1f);
    _joystickTouched = false;
    InputDirection({});
}

void UIJoystick::Follow(Vector2 finger) {
    if (!std::exchange(_joystickTouched, true)) {
        _uiCircle->SetAnchoredPosition(finger);
        _uiOuterCircle->SetAnchoredPosition(finger);
        _uiOuterCircleImage->FadeTo({1, 1, 1, 1}, 0.1f);
    }
    Vector2 ring = _uiOuterCircle->AnchoredPosition();
    // The direction comes from where the last frame left knob and ring. At a new touch both have
    // just been put on the finger, so it is zero.
    MoveCharacter((_uiCircle->AnchoredPosition() - ring) / JoystickRadius);

    Vector2 knob = ChangeRangePos(finger, _uiCircle->Size());
    _uiCircle->SetAnchoredPosition(knob);
    Vector2 offset = knob - ring;
    // The ring is pulled along.
    float beyond = std::max(offset.Length() - JoystickRadius, 0.0f);
    // With the finger 150 from the ring, `beyond` is 40: the ring moves 40 towards it and the knob
    // is left 110 away, which is a direction of length 1. The range may hold the ring back.
    _uiOuterCircle->SetAnchoredPosition(ChangeRangePos(ring + offset.Normalized() * beyond, _uiOuterCircle->Size()));
}

void UIJoystick::MoveCharacter(Vector2 direction) {
    // The larger component decides, so the dead zone is a square: (0.09, 0.09) stands still, while
    // (0.2, 0) moves.
    bool isCentred = std::max(std::abs(direction.x), std::abs(direction.y)) < JoystickDeadZone;
    InputDirection(isCentred ? Vector2() : direction);
}

void UIJoystick::InputDirection(Vector2 direction) {
    if (ZonePlayer* player = ZonePlayer::Existing()) player->OnJoystickDirUpdate(direction);
}

Vector2 UIJoystick::ChangeRangePos(Vector2 point, Vector2 size) const {
    Vector2 centre = _joystickBoundsRange->AnchoredPosition();
    Vector2 offset = point - centre;
    // Half of what the width leaves over: a range 500 wide and a piece 100 wide let its centre go
    // 200 from the middle, in every direction alike.
    float farthest = (_joystickBoundsRange->Width() - size.x) / 2;
    return centre + offset.Normalized() * std::min(offset.Length(), farthest);
}

}
