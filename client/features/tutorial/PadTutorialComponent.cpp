/*
 * Hands presses on a guide's element to the joystick behind it and reports, through onEndDrag,
 * that the character has moved more than one unit. Ready has to come first: it stores the start
 * position and finds the joystick, and without them presses and movement have no effect here.
 */
#include "client/features/tutorial/PadTutorialComponent.h"

#include "client/features/tutorial/TutorialUIBase.h"
#include "client/player/ZonePlayer.h"
#include "client/player/input/UIJoystick.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {

REGISTER_KIND(PadTutorialComponent);

void PadTutorialComponent::Ready() {
    if (Ref<TutorialUIBase> guide = Object().FindAbove<TutorialUIBase>()) guide->AllowMoveInput();
    if (Ref<ZoneCharacterPC> character = ZonePlayer::FindPC()) _startPos = character->Position2D();
    if (Ref<UIJoystick> joystick = UIManager::Find<UIJoystick>()) _joystick = &joystick->Bounds();
}

void PadTutorialComponent::OnPress(PointerEvent& event) {
    if (_joystick) _joystick->OnPress(event);
}

void PadTutorialComponent::OnFrame() {
    constexpr float Step = 1;
    Ref<ZoneCharacterPC> character = _startPos ? ZonePlayer::FindPC() : nullptr;
    if (!character || (character->Position2D() - *_startPos).Length() <= Step) return;
    // Cleared before the event, because a handler may disable this element, and a later frame must
    // not report the same step again.
    _startPos.reset();
    onEndDrag(true);
}

void PadTutorialComponent::OnDisabled() {
    _startPos.reset();
    if (_joystick) _joystick->Clear();
    if (ZonePlayer* player = ZonePlayer::Existing()) player->StopPCAction();
}

}
