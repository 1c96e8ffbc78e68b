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

// Helpers that windows, cards and views apply to their elements. A null element is ignored.
struct UIBaseFunction {
    using Action = std::function<void()>;
    using DragAction = std::function<void(PointerEvent&)>;

    // A handler replaces all earlier ones. The sound plays after it; a UISoundComponent on the button overrides the
    // sound.
    static void SetButtonClickHandler(Ref<Button> button, Action onClick,
                                      eUISoundType clickSound = eUISoundType::buttonClick, int customSoundId = 0);
    static void SetGestureHandlers(Ref<GestureButton> button, Action onClick, DragAction onDragBegin, DragAction onDrag,
                                   DragAction onDragEnd);
    static void SetLongPressHandlers(Ref<LongPressButton> button, Action onClick, Action onLongPress);
    static void SetLongPressHandler(Ref<LongPressToggle> toggle, Action onLongPress);
    // For a button that turns something on and off again: a double tap counts as one.
    static Action OncePerDoubleTap(Action onClick);
    // Blocks presses for `duration` seconds.
    static void SetButtonBlock(Ref<Button> button, float duration);

    // A null handler keeps the existing ones.
    static void SetToggleChangeHandler(Ref<Toggle> toggle, std::function<void(bool)> onValueChange);
    // Of a tab: called when it is opened, but not when the player touches it while it is open.
    static void SetTabHandler(Ref<Toggle> tab, Action onOpen);
    // Notifies the listeners of the toggle that is on again.
    static void InvokeCurrentActiveToggle(Ref<ToggleGroup> toggleGroup);

    static void SetActive(Ref<SceneObject> object, bool active);
    static void SetText(Ref<Label> text, std::string_view msg);
    static void SetText(Ref<Label> text, std::string_view msg, const Color& color);
    static void SetImage(Ref<Image> image, Asset<Sprite> sprite);
    // Of a label or an image, and optionally of all its visible descendants.
    static void SetColor(Ref<Graphic> graphic, const Color& color, bool applyAllChilden = false);
    // Turns each literal "\n" in a table string into a line break.
    static std::string ReplaceNewlineString(std::string_view msg);

    // Plays the target's default clip, or the named one, from the start.
    static void PlayAni(Ref<SceneObject> target);
    static void PlayAni(Ref<SceneObject> target, AtEnd eMode, std::string_view specificAniName);
    // These use the clip players of the target and its descendants, inactive ones included.
    static void PlayChildAnimationAll(Ref<SceneObject> target);
    // The first player stops and applies the pose at this normalised time.
    static void MoveChildAnimationAll(Ref<SceneObject> target, float normalizedTime);
    static bool IsPlayingAnimation(Ref<SceneObject> target);
    static bool IsPlayingAnimation(const std::vector<Ref<SceneObject>>& targets);

    // The id in the sound table; 0 is silence.
    static int GetButtonClickSound(eUISoundType sound);
    static void PlayUISound(eUISoundType soundType) { PlayUISound(GetButtonClickSound(soundType)); }
    static void PlayUISound(int soundId);
    static void StopUISound();
    // While it exists, toggles that code switches on make no sound.
    struct SilentToggles {
        SilentToggles();
        SilentToggles(const SilentToggles&) = delete;
        ~SilentToggles();
    };

    // A debug label that covers the whole element.
    static Ref<Label> GetOrAddDebugText(Ref<Rectangle> parent);
};

}
