#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "client/core/DelayActionsProcess.h"
#include "client/features/tutorial/TutorialFollowTarget.h"
#include "client/protocol/enums/Tutorial.h"
#include "client/ui/UIBase.h"
#include "engine/ui/Backdrop.h"

namespace vanta {

// A window that lies over all others and shows its scenes one after another: the children whose keys begin with
// "scene_", in their order. A click or a drag on any keyed element inside it leads on; "btn_skip" closes it.
class SceneSequenceUI : public UIBase {
public:
    struct SceneSequence {
        Ref<SceneObject> uiEventObj;
        // From 1 on, by the order of the children.
        int Step = 0;

        const std::string& uiEventKey() const { return uiEventObj->Name(); }
    };

    // Finds what an element of this view points at; null while there is none.
    using Finder = TutorialFollowTarget::Finder;

    eUIDrawType GetDrawType() const override { return eUIDrawType::Lock; }

    // What the player has been asked for has happened: a scene that waits for it makes way for the next.
    void ResumScene();
    void Skip() { Close(); }

    // The scene's step has been done, and the game is to answer it.
    bool IsWaiting() const { return _isWaiting; }
    // Null before the first frame and after the end.
    const SceneSequence* CurrentScene() const;
    // In the backdrop, where this element is, until the next scene.
    void CutHole(const Rectangle& place, HoleShape shape);

protected:
    void Init() override;
    void OnShow() override;
    void OnFrame() override;

    virtual void OnUIEvent(std::string_view key, SceneObject& element, TutoEventType type);
    // It is shown from now on. Views add the work of each scene.
    virtual void OnScene(const SceneSequence& scene);

    // After the player's touch this step waits for ResumScene, for 20 seconds at most.
    void WaitStep(int step) { _waitingSteps.push_back(step); }
    void GoNextScene();
    void GoPrevScene();

    // From now on this view's element follows what is found, which may be another one later. False if the view has no
    // such element.
    bool TryAttachTo(std::string_view key, Finder find);
    // The same as soon as there is something: tries every `delay` seconds, and then shows this view's element.
    void AttachWhenFound(std::string_view key, Finder find, float delay = 0.1f,
                         std::function<void()> onSetAttached = nullptr);
    // The same for an element of the window that has this address. That need not be open yet.
    void ReserveTrySetAttachTo(std::string_view key, std::string_view targetUIName, std::string_view targetKey,
                               std::function<void()> onSetAttached = nullptr, float delay = 0.1f);
    template <class Window>
    void ReserveTrySetAttachTo(std::string_view key, std::string_view targetKey,
                               std::function<void()> onSetAttached = nullptr) {
        ReserveTrySetAttachTo(key, ComponentKind::Of<Window>().Address(), targetKey, std::move(onSetAttached));
    }
    bool HasFollowTarget(std::string_view key) const { return static_cast<bool>(GetFollowTarget(key)); }
    // What the element points at, if that is active.
    Ref<SceneObject> GetFollowTarget(std::string_view key) const;
    template <class T>
    Ref<T> TryGetFollowTarget(std::string_view key) const {
        Ref<SceneObject> target = GetFollowTarget(key);
        return target ? target->Get<T>() : nullptr;
    }
    // The pointer is over it. Never true of `ignore`.
    static bool IsRaycastHit(const Component& component, Ref<SceneObject> ignore);

    // After `time` seconds; a later delayed call replaces an earlier one.
    void SetVisible(std::string_view key, bool isShow, float time = 0);

    // What waits for other windows. It ends with this one.
    DelayActionsProcess _delayActionProcess;

private:
    void ConstructScenes();
    void BindInput();
    void StartScene();
    void ShowBackdrop(bool dimmed);
    // Past the last scene the window closes.
    void GoTo(int scene);
    void WaitForGame();
    Routine SetVisibleLater(Ref<SceneObject> element, bool isShow, float time);

    // Dimmed, or clear while a scene waits for the game.
    Ref<Backdrop> _background;
    Ref<SceneObject> _lockCleanBG;
    std::vector<SceneSequence> _sceneList;
    // An index in the list; -1 for none.
    int _currentScene = -1;
    std::vector<int> _waitingSteps;
    bool _isWaiting = false;
    // Since the last touch. A window that is there already opens within it.
    bool _hasAnswered = false;
    // The first scene starts with the frame after it is shown.
    bool _isEnableUIBeforeTick = false;
    RoutineHandle _coVisibleTimeUI;
};

}
