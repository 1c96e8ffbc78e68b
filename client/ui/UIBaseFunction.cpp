/*
 * Binds handlers and sounds to buttons and toggles, and changes the look and animation of
 * elements. A null element makes each helper do nothing, so callers may pass the result of a
 * lookup directly. Binding replaces the listeners that were there instead of adding to them. The
 * gesture and long press variants build on SetButtonClickHandler, and tabs on
 * SetToggleChangeHandler, which is how they get their sounds. The animation helpers share Pose,
 * which stops a player and shows one moment of its default clip.
 */
#include "client/ui/UIBaseFunction.h"

#include <algorithm>

#include "client/core/CoroutineManager.h"
#include "client/core/sound/SoundManager.h"
#include "client/core/sound/UISoundComponent.h"
#include "client/core/text/L10NTextManager.h"
#include "client/ui/UITopStateBar.h"
#include "client/ui/widgets/DeepColorToggle.h"
#include "client/ui/widgets/GestureButton.h"
#include "client/ui/widgets/LongPressButton.h"
#include "client/ui/widgets/LongPressToggle.h"
#include "client/ui/widgets/ToggleEx.h"
#include "engine/base/Clock.h"
#include "engine/base/Strings.h"
#include "engine/input/PointerEvents.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Outline.h"

namespace vanta {

namespace {

// The handler's type is kept out of template deduction, so Args come from the event alone and
// anything callable converts. An empty handler leaves the event without listeners.
template <class... Args>
void Rebind(Event<Args...>& event, std::type_identity_t<std::function<void(Args...)>> handler) {
    event.Clear();
    if (handler) event.Add(std::move(handler));
}

// The top bar's tabs belong to the screen that it serves.
bool IsInInitializedWindow(const Toggle& toggle) {
    Ref<UIBase> window = toggle.Object().FindAbove<UIBase>();
    if (auto* bar = dynamic_cast<UITopStateBar*>(window.Get())) window = bar->GetScreenUI();
    // False as well for a toggle outside any window, or in a top bar that has no screen.
    return window && window->IsInitialized();
}

// The share runs from 0 to 1: for a clip of 2 seconds, 0.25 shows the moment at 0.5 seconds.
// Without a default clip the player is only stopped.
void Pose(ClipPlayer& player, float share) {
    player.Stop();
    if (const Asset<AnimationClip>& clip = player.DefaultClip()) player.Sample(clip->Name(), clip->Length() * share);
}

void Restart(ClipPlayer& player) {
    Pose(player, 0);
    player.Play();
}

}

// An empty onClick unbinds the button, and its sound goes with it.
void UIBaseFunction::SetButtonClickHandler(Ref<Button> button, Action onClick, eUISoundType clickSound,
                                           int customSoundId) {
    if (!button) return;
    button->Clicked.Clear();
    if (!onClick) return;
    int sound = clickSound == eUISoundType::custom ? customSoundId : GetButtonClickSound(clickSound);
    Ref<UISoundComponent> own = button->Object().Get<UISoundComponent>();
    // A sound component on the button wins over both the requested kind and the custom id, but
    // only if its id is in the sound table. The choice is made here, at binding, so a later change
    // to the component has no effect until the button is bound again.
    if (own && SoundManager::TryGetSoundTableData(own->soundDataID)) sound = own->soundDataID;
    // One listener, so that the sound also follows a handler that binds the button anew.
    button->Clicked.Add([onClick = std::move(onClick), sound] {
        onClick();
        PlayUISound(sound);
    });
}

// All four handlers are replaced together, so one that is passed empty is removed, not kept. Only
// the click has a sound.
void UIBaseFunction::SetGestureHandlers(Ref<GestureButton> button, Action onClick, DragAction onDragBegin,
                                        DragAction onDrag, DragAction onDragEnd) {
    if (!button) return;
    SetButtonClickHandler(button, std::move(onClick));
    Rebind(button->onDragBegin, std::move(onDragBegin));
    Rebind(button->onDrag, std::move(onDrag));
    Rebind(button->onDragEnd, std::move(onDragEnd));
}

void UIBaseFunction::SetLongPressHandlers(Ref<LongPressButton> button, Action onClick, Action onLongPress) {
    if (!button) return;
    SetButtonClickHandler(button, std::move(onClick));
    Rebind(button->onLongPress, std::move(onLongPress));
}

void UIBaseFunction::SetLongPressHandler(Ref<LongPressToggle> toggle, Action onLongPress) {
    if (toggle) Rebind(toggle->onLongPress, std::move(onLongPress));
}

UIBaseFunction::Action UIBaseFunction::OncePerDoubleTap(Action onClick) {
    return [onClick = std::move(onClick), ignoredUntil = 0.0]() mutable {
        if (Clock::RealTime() < ignoredUntil) return;
        // Set before the call, so that a handler that triggers itself is ignored too.
        ignoredUntil = Clock::RealTime() + PointerEvents::DoubleTapTime;
        onClick();
    };
}

void UIBaseFunction::SetButtonBlock(Ref<Button> button, float duration) {
    if (!button) return;
    button->SetInteractable(false);
    // A new block replaces the pending one: blocks of 2 seconds at 0 and at 1 end at 3, not at 2.
    // A shorter second block can also end sooner than the first would have.
    button->CancelCalls("unblock");
    button->CallLater("unblock", duration, [button] { button->SetInteractable(true); });
}

void UIBaseFunction::SetToggleChangeHandler(Ref<Toggle> toggle, std::function<void(bool)> onValueChange) {
    // Unlike with buttons, an empty handler changes nothing here, and the old listeners stay.
    if (!toggle || !onValueChange) return;
    // This drops every listener, so the extended toggles are told below to set up their own events
    // again: ToggleEx ahead of the handler, DeepColorToggle after it.
    toggle->Changed.Clear();
    if (auto* extended = dynamic_cast<ToggleEx*>(toggle.Get())) extended->SetToggleExEvent();
    toggle->Changed.Add(std::move(onValueChange));
    if (auto* colored = dynamic_cast<DeepColorToggle*>(toggle.Get())) colored->SetColorEvent();
    // Remembers the last state, starting with the one at binding. A toggle that is on and is told
    // so again during Init stays silent; the same call after Init is heard, and so is any change
    // from off to on. Switching off makes no sound.
    toggle->Changed.Add([toggle, wasOn = toggle->IsOn()](bool on) mutable {
        // A window that is still setting itself up may tell a toggle what it shows already.
        bool isRepeated = std::exchange(wasOn, on) && toggle && toggle->check;
        // A repeat is only recognized while the toggle exists, so it can be dereferenced here.
        if (on && (!isRepeated || IsInInitializedWindow(*toggle))) PlayUISound(eUISoundType::toggleOn);
    });
}

void UIBaseFunction::SetTabHandler(Ref<Toggle> tab, Action onOpen) {
    if (!tab) return;
    // Each touch is heard.
    SetToggleChangeHandler(tab, [](bool) {});
    // An empty onOpen clears this event, but the tab keeps its sound.
    Rebind(tab->SwitchedOn, std::move(onOpen));
}

UIBaseFunction::SilentToggles::SilentToggles() {
    // The exclusion is by sound id, and buttonClick2 shares this one, so it covers those clicks as
    // well.
    SoundManager::AddExcludeSound(GetButtonClickSound(eUISoundType::toggleOn));
}

UIBaseFunction::SilentToggles::~SilentToggles() {
    SoundManager::RemoveExcludeSound(GetButtonClickSound(eUISoundType::toggleOn));
}

void UIBaseFunction::InvokeCurrentActiveToggle(Ref<ToggleGroup> toggleGroup) {
    // Runs the listeners of Changed although the state stays the same, to bring content in line
    // with the toggle that is on. With no group, or none switched on, nothing happens.
    if (Ref<Toggle> toggle = toggleGroup ? toggleGroup->On() : nullptr) toggle->Changed(true);
}

void UIBaseFunction::SetActive(Ref<SceneObject> object, bool active) {
    if (object) object->SetActive(active);
}

void UIBaseFunction::SetText(Ref<Label> text, std::string_view msg) {
    if (text) text->SetText(msg);
}

void UIBaseFunction::SetText(Ref<Label> text, std::string_view msg, const Color& color) {
    SetText(text, msg);
    SetColor(text, color);
}

void UIBaseFunction::SetImage(Ref<Image> image, Asset<Sprite> sprite) {
    if (image) image->SetSprite(std::move(sprite));
}

void UIBaseFunction::SetColor(Ref<Graphic> graphic, const Color& color, bool applyAllChilden) {
    if (!graphic) return;
    graphic->SetColor(color);
    if (!applyAllChilden) return;
    // Inactive graphics are not asked for here, unlike in the animation helpers below.
    for (const Ref<Graphic>& below : graphic->Object().FindAll<Graphic>()) below->SetColor(color);
}

std::string UIBaseFunction::ReplaceNewlineString(std::string_view msg) {
    // Turns a typed backslash and n into a real line break: the four characters a, \, n, b become
    // three.
    return ReplaceAll(msg, "\\n", "\n");
}

void UIBaseFunction::PlayAni(Ref<SceneObject> target) {
    if (Ref<ClipPlayer> player = target ? target->Get<ClipPlayer>() : nullptr) Restart(*player);
}

void UIBaseFunction::PlayAni(Ref<SceneObject> target, AtEnd eMode, std::string_view specificAniName) {
    Ref<ClipPlayer> player = target ? target->Get<ClipPlayer>() : nullptr;
    if (!player) return;
    // The pose comes from the default clip even if another is named, so the named one starts from
    // the default clip's first frame.
    Pose(*player, 0);
    specificAniName.empty() ? player->Play() : player->Play(specificAniName);
    player->SetAtEnd(eMode);
}

void UIBaseFunction::PlayChildAnimationAll(Ref<SceneObject> target) {
    if (!target) return;
    for (const Ref<ClipPlayer>& player : target->FindAll<ClipPlayer>(Search::WithInactive)) Restart(*player);
}

void UIBaseFunction::MoveChildAnimationAll(Ref<SceneObject> target, float normalizedTime) {
    Ref<ClipPlayer> player = target ? target->Find<ClipPlayer>(Search::WithInactive) : nullptr;
    // Poses the one player that Find returns and leaves it stopped. Values out of range are
    // clamped, so 1.5 shows the end of the clip.
    if (player) Pose(*player, std::clamp(normalizedTime, 0.0f, 1.0f));
}

bool UIBaseFunction::IsPlayingAnimation(Ref<SceneObject> target) {
    return target && std::ranges::any_of(target->FindAll<ClipPlayer>(Search::WithInactive),
                                         [](const Ref<ClipPlayer>& player) { return player->IsPlaying(); });
}

bool UIBaseFunction::IsPlayingAnimation(const std::vector<Ref<SceneObject>>& targets) {
    return std::ranges::any_of(targets, [](const Ref<SceneObject>& target) { return IsPlayingAnimation(target); });
}

int UIBaseFunction::GetButtonClickSound(eUISoundType sound) {
    using enum eUISoundType;
    // Kinds not listed, buttonClick among them, get the default click. A custom sound has to be
    // resolved before this, as SetButtonClickHandler does, and 0 is what PlayUISound takes as
    // silence.
    switch (sound) {
        case none:
            return 0;
        case deleteBtnClick:
        case cancelBtnClick:
        case closeBtnClick:
        case exitBtnClick:
            return 100004;
        case buttonClick2:
        case toggleOn:
            return 100005;
        case widgetOpen:
            return 100009;
        case widgetClose:
            return 100011;
        case screenOpen:
            return 100012;
        case screenClose:
            return 100015;
        case popupOpen:
            return 100016;
        case popupClose:
            return 100017;
        case QuestTalkOpen:
            return 100057;
        case QuestTalkClose:
            return 100058;
        default:
            return 100003;
    }
}

void UIBaseFunction::PlayUISound(int soundId) {
    if (soundId != 0) SoundManager::PlaySound(soundId);
}

void UIBaseFunction::StopUISound() {
    if (SoundManager* sounds = SoundManager::Existing()) sounds->StopUISound();
}

Ref<Label> UIBaseFunction::GetOrAddDebugText(Ref<Rectangle> parent) {
    constexpr std::string_view Name = "__TEXT__";
    if (!parent) return {};
    // Found again by its name, so repeated calls reuse one label.
    Ref<SceneObject> object = parent->Object().Child(Name);
    if (!object) object = SceneObject::Create(Name, &parent->Object());
    // Repeated on every call, since siblings may have been added after it.
    object->SetLast();
    Ref<Label> text = object->GetOrAdd<Label>();
    text->Element().SetAnchor(Anchor::Fill);
    if (L10NTextManager* texts = L10NTextManager::Existing()) text->SetFont(texts->CurFont());
    text->SetAlignment(Alignment::Bottom);
    text->SetLeastFontSize(10);
    // The label fills its parent, so it must not catch the touches meant for what lies beneath.
    text->touchable = false;
    object->GetOrAdd<Outline>()->SetDistance({3, 3});
    return text;
}

}
