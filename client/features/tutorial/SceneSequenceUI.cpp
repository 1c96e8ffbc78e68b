/*
 * Runs a guide as a row of scenes and leads from one to the next. Init collects the scenes and
 * ties the named buttons, drags and pads to OnUIEvent; the first frame after OnShow starts the
 * first scene. A touch then goes on at once or, for steps given to WaitStep, enters WaitForGame
 * until ResumScene or the timeout. GoTo makes the change itself: it hides the old scene, shows the
 * new one, calls OnScene, and closes the window past the end.
 */
#include "client/features/tutorial/SceneSequenceUI.h"

#include <string>
#include <utility>

#include "client/core/sound/SoundManager.h"
#include "client/features/hud/menu/UIHUDMenuDetail.h"
#include "client/features/tutorial/DragTutorialComponent.h"
#include "client/features/tutorial/PadTutorialComponent.h"
#include "client/ui/UIManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Lists.h"
#include "engine/input/Input.h"

namespace vanta {
namespace {

constexpr std::string_view SkipBtnEventKey = "btn_skip";
constexpr std::string_view SceneEventKeyPrefix = "scene_";
constexpr std::string_view SafetyReleaseLock = "SafetyReleaseLock";
constexpr float SafetyReleaseTime = 20;
constexpr int NextSound = 100003;

}

const SceneSequenceUI::SceneSequence* SceneSequenceUI::CurrentScene() const {
    return _currentScene < 0 ? nullptr : &_sceneList[_currentScene];
}

void SceneSequenceUI::ResumScene() {
    // Noted even if no scene waits yet. The game may answer while the touch is still being
    // handled, and WaitForGame then goes on at once instead of waiting for an answer that has
    // already come.
    _hasAnswered = true;
    if (!_isWaiting) return;
    CancelCalls(SafetyReleaseLock);
    GoNextScene();
}

void SceneSequenceUI::CutHole(const Rectangle& place, HoleShape shape) {
    _background->SetHole(_background->Element().AreaOf(place));
    _background->SetHoleShape(shape);
}

void SceneSequenceUI::Init() {
    _background = Element<Backdrop>("_lockShadowBG");
    _lockCleanBG = Element("_lockCleanBG");
    ShowBackdrop(true);
    ConstructScenes();
    BindInput();
}

void SceneSequenceUI::OnShow() {
    _isEnableUIBeforeTick = true;
}

void SceneSequenceUI::OnFrame() {
    // The flag is cleared as it is read, so the scenes start once per showing. The delayed actions
    // come second, so those the first scene adds are already there for this frame's update.
    if (std::exchange(_isEnableUIBeforeTick, false)) StartScene();
    _delayActionProcess.Update(Clock::FrameTime());
}

void SceneSequenceUI::OnUIEvent(std::string_view key, SceneObject&, TutoEventType) {
    if (key == SkipBtnEventKey) return Close();
    if (key.starts_with("next")) SoundManager::PlaySound(NextSound);
    const SceneSequence* current = CurrentScene();
    if (!current) return;
    // The list holds step numbers, which start at 1, not indices: WaitStep(1) makes the first
    // scene wait.
    Contains(_waitingSteps, current->Step) ? WaitForGame() : GoNextScene();
}

void SceneSequenceUI::OnScene(const SceneSequence&) {
    // A view that overrides this has to call it. Otherwise the wait of the scene before would
    // still be set, and the next ResumScene would skip a scene that waits for nothing.
    _isWaiting = false;
}

void SceneSequenceUI::GoNextScene() {
    GoTo(_currentScene + 1);
}

void SceneSequenceUI::GoPrevScene() {
    if (_currentScene > 0) GoTo(_currentScene - 1);
}

bool SceneSequenceUI::TryAttachTo(std::string_view key, Finder find) {
    Ref<SceneObject> element = GetSceneObject(key);
    if (element) element->GetOrAdd<TutorialFollowTarget>()->SetTarget(std::move(find));
    return static_cast<bool>(element);
}

void SceneSequenceUI::AttachWhenFound(std::string_view key, Finder find, float delay,
                                      std::function<void()> onSetAttached) {
    // The key is copied into a string, since the view it came as may be gone by the time the
    // action runs.
    auto attach = [this, key = std::string(key), find = std::move(find), onSetAttached = std::move(onSetAttached)] {
        // False leaves the action in place for another try; true ends it. The element is shown
        // only after it has its target.
        if (!find()) return false;
        TryAttachTo(key, find);
        SetVisible(key, true);
        if (onSetAttached) onSetAttached();
        return true;
    };
    _delayActionProcess.AddGeneralDelayAction(std::move(attach), delay);
}

void SceneSequenceUI::ReserveTrySetAttachTo(std::string_view key, std::string_view targetUIName,
                                            std::string_view targetKey, std::function<void()> onSetAttached,
                                            float delay) {
    auto find = [name = std::string(targetUIName), element = std::string(targetKey)]() -> Ref<SceneObject> {
        UIManager& manager = UIManager::Instance();
        if (!manager.IsActiveUI(name)) return {};
        Ref<UIBase> window = manager.GetUI(name);
        auto* menu = dynamic_cast<UIHUDMenuDetail*>(window.Get());
        // A menu in the middle of its animation counts as not found, so the attempt is repeated
        // later. The cast of a null window gives null, so it may come before the test.
        if (!window || (menu && menu->IsPlayingAnimation())) return {};
        return window->GetSceneObject(element);
    };
    AttachWhenFound(key, find, delay, std::move(onSetAttached));
}

Ref<SceneObject> SceneSequenceUI::GetFollowTarget(std::string_view key) const {
    Ref<TutorialFollowTarget> follower = GetUIEventObject<TutorialFollowTarget>(key);
    return follower ? follower->Target() : nullptr;
}

bool SceneSequenceUI::IsRaycastHit(const Component& component, Ref<SceneObject> ignore) {
    // An element without a rectangle or an inactive one is never hit. A null `ignore` excludes
    // nothing.
    Ref<Rectangle> place = component.Object().Get<Rectangle>();
    return place && &component.Object() != ignore.Get() && component.Object().IsActive() &&
           place->Contains(Input::Instance().PointerPosition());
}

void SceneSequenceUI::SetVisible(std::string_view key, bool isShow, float time) {
    Ref<SceneObject> element = GetSceneObject(key);
    if (!element) return;
    // One handle serves all keys, so delaying a second element drops the pending change of the
    // first. An immediate call leaves a pending one running.
    if (time > 0) return StartRoutine(_coVisibleTimeUI, SetVisibleLater(element, isShow, time));
    element->SetActive(isShow);
}

void SceneSequenceUI::ConstructScenes() {
    for (const Ref<SceneObject>& child : Object().Children()) {
        if (child->Name().starts_with(SceneEventKeyPrefix)) {
            // The size before the insertion gives the number: the first scene gets 1, the second
            // 2. Children without the prefix use up no number.
            _sceneList.push_back({child, static_cast<int>(_sceneList.size()) + 1});
        }
    }
}

void SceneSequenceUI::BindInput() {
    auto leadOn = [this](SceneObject& element, TutoEventType type) {
        return [this, &element, type] {
            // Reset before the event is handled, so that only an answer to this very touch can
            // spare the wait. An answer left from an earlier touch would skip it.
            _hasAnswered = false;
            OnUIEvent(element.Name(), element, type);
        };
    };
    // Inactive elements are included because scenes that are hidden now need their handlers later.
    // Those without a name are left out, as OnUIEvent tells elements apart by name.
    for (const Ref<Button>& button : Object().FindAll<Button>(Search::WithInactive)) {
        if (button->Object().Name().empty()) continue;
        UIBaseFunction::SetButtonClickHandler(button, leadOn(button->Object(), TutoEventType::Click),
                                              eUISoundType::none);
    }
    for (const Ref<DragTutorialComponent>& drag : Object().FindAll<DragTutorialComponent>(Search::WithInactive)) {
        drag->onEndDrag.Add([lead = leadOn(drag->Object(), TutoEventType::Drag)](bool) { lead(); });
    }
    for (const Ref<PadTutorialComponent>& pad : Object().FindAll<PadTutorialComponent>(Search::WithInactive)) {
        pad->onEndDrag.Add([lead = leadOn(pad->Object(), TutoEventType::Drag)](bool) { lead(); });
    }
}

void SceneSequenceUI::StartScene() {
    for (const SceneSequence& scene : _sceneList) scene.uiEventObj->SetActive(false);
    // With no current scene, GoTo has nothing to hide, and a window that is shown again begins
    // from the start.
    _currentScene = -1;
    if (!_sceneList.empty()) GoTo(0);
}

void SceneSequenceUI::ShowBackdrop(bool dimmed) {
    _background->Object().SetActive(dimmed);
    _lockCleanBG->SetActive(!dimmed);
}

void SceneSequenceUI::GoTo(int scene) {
    ShowBackdrop(true);
    // The scene's highlight cuts its own.
    _background->SetHole({});
    if (const SceneSequence* current = CurrentScene()) current->uiEventObj->SetActive(false);
    // With three scenes, GoTo(3) sets -1, CurrentScene gives null and the window closes. The old
    // scene has to be hidden before this line, while the index still points to it.
    _currentScene = scene < std::ssize(_sceneList) ? scene : -1;
    const SceneSequence* current = CurrentScene();
    if (!current) return Close();
    current->uiEventObj->SetActive(true);
    OnScene(*current);
}

void SceneSequenceUI::WaitForGame() {
    // OnUIEvent calls this only with a current scene, which the lines below rely on.
    if (_hasAnswered) return GoNextScene();
    _isWaiting = true;
    ShowBackdrop(false);
    CurrentScene()->uiEventObj->SetActive(false);
    // A timer left from an earlier wait would cut this one short.
    CancelCalls(SafetyReleaseLock);
    CallLater(SafetyReleaseLock, SafetyReleaseTime, [this] {
        if (_isWaiting) GoNextScene();
    });
}

Routine SceneSequenceUI::SetVisibleLater(Ref<SceneObject> element, bool isShow, float time) {
    co_await Seconds(time);
    if (element) element->SetActive(isShow);
}

}
