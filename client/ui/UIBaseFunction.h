#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Sound.h"
#include "engine/motion/AnimationClip.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/ToggleGroup.h"

namespace vanta {

class GestureButton;
class LongPressButton;
class LongPressToggle;

// What windows, cards and views do to their elements. To an element that is none, nothing is done.
struct UIBaseFunction {
    using Action = std::function<void()>;
    using DragAction = std::function<void(PointerEvent&)>;

    // A handler takes the place of all that were bound before. The sound follows it; a UISoundComponent on the button
    // chooses another one.
    static void SetButtonClickHandler(Ref<Button> button, Action onClick,
                                      eUISoundType clickSound = eUISoundType::buttonClick, int customSoundId = 0);
    static void SetGestureHandlers(Ref<GestureButton> button, Action onClick, DragAction onDragBegin, DragAction onDrag,
                                   DragAction onDragEnd);
    static void SetLongPressHandlers(Ref<LongPressButton> button, Action onClick, Action onLongPress);
    static void SetLongPressHandler(Ref<LongPressToggle> toggle, Action onLongPress);
    // It cannot be pressed for so many seconds.
    static void SetButtonBlock(Ref<Button> button, float duration);

    // Without a handler those that are bound stay.
    static void SetToggleChangeHandler(Ref<Toggle> toggle, std::function<void(bool)> onValueChange);
    // Tells the listeners of the toggle that is on that it is.
    static void InvokeCurrentActiveToggle(Ref<ToggleGroup> toggleGroup);

    static void SetActive(Ref<SceneObject> object, bool active);
    static void SetText(Ref<Label> text, std::string_view msg);
    static void SetText(Ref<Label> text, std::string_view msg, const Color& color);
    static void SetImage(Ref<Image> image, Asset<Sprite> sprite);
    // Of a text or an image, and if so wished of all that is shown below it.
    static void SetColor(Ref<Graphic> graphic, const Color& color, bool applyAllChilden = false);
    // Makes line breaks of the "\n" in a text of the tables.
    static std::string ReplaceNewlineString(std::string_view msg);

    // The target's default clip, or another one, from its start.
    static void PlayAni(Ref<SceneObject> target);
    static void PlayAni(Ref<SceneObject> target, AtEnd eMode, std::string_view specificAniName);
    // These look at the players in the target and below it, hidden ones included.
    static void PlayChildAnimationAll(Ref<SceneObject> target);
    // The first one stops and takes the pose at this share of its clip.
    static void MoveChildAnimationAll(Ref<SceneObject> target, float normalizedTime);
    static bool IsPlayingAnimation(Ref<SceneObject> target);
    static bool IsPlayingAnimation(const std::vector<Ref<SceneObject>>& targets);

    // The row of the sound table; 0 is silence.
    static int GetButtonClickSound(eUISoundType sound);
    static void PlayUISound(eUISoundType soundType) { PlayUISound(GetButtonClickSound(soundType)); }
    static void PlayUISound(int soundId);
    static void StopUISound();

    // A text over the whole element, for developers.
    static Ref<Label> GetOrAddDebugText(Ref<Rectangle> parent);
};

}
