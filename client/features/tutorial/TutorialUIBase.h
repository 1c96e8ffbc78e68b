#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/Switch.h"
#include "client/data/Row.h"
#include "client/features/tutorial/SceneSequenceUI.h"

namespace vanta {

class InstanceItem;
struct ItemData;

// The base class of the tutorial's guides. Scene N, "scene_N", may point at a control of another window by its
// highlight, "target_sceneN". A touch on "sceneN_touch" is passed on to that control, and leads on.
//
// While it is open the player cannot move the character, but for a scene that teaches the joystick.
class TutorialUIBase : public SceneSequenceUI {
public:
    using ItemPtr = std::shared_ptr<InstanceItem>;

    int TutorialId() const { return _tutorialId; }
    // The mission that it teaches, which views may look up here. Called before the first scene.
    virtual void SetID(int tutorialId) { _tutorialId = tutorialId; }
    // The player can move the character until the next scene.
    void AllowMoveInput() { _moveInput = nullptr; }

    static std::string GetSceneUIEventKey(int scene);
    static std::string GetTargetUIEventKey(int scene);
    static std::string GetTouchUIEventKey(int scene);

protected:
    void OnShow() override;
    void OnDelete() override;
    void OnScene(const SceneSequence& scene) override;
    void OnUIEvent(std::string_view key, SceneObject& element, TutoEventType type) override;
    // Passes a touch on to what its scene points at. Whether the sequence heeds it, too.
    virtual bool ProcessInteractiveTouch(std::string_view key, TutoEventType type);
    virtual void OnGraphFinish(bool /*isSuccess*/) { Close(); }

    // For Init. Hides the scenes from 1 to `maxIndex` - 1, and their highlights until these have something to follow.
    void SetHideObject(int maxIndex);

    // For OnScene. If `scene` is scene `n`, its highlight points at what is found, as soon as that is there. `find` is
    // asked anew in each frame.
    void PointAt(const SceneSequence& scene, int n, Finder find, std::function<void()> onFound = nullptr,
                 float period = 0.1f);
    // The same for certain controls. Null for an item means that it waits without pointing.
    void ProcessInventory(const SceneSequence& scene, int n, ItemPtr target);
    void ProcessEnchantInventory(const SceneSequence& scene, int n, ItemPtr target);
    // Slots from 5 on are those of the right container.
    void ProcessQuickSlotReg(const SceneSequence& scene, int n, int slotIndex);
    // Slot -1 is the one that holds the item.
    void ProcessQuickSlotUse(const SceneSequence& scene, int n, ItemPtr item, bool isRight, int slot);
    void ProcessQuickSlotStart(const SceneSequence& scene, int n, ItemPtr item, bool isRight, int slot);
    void ProcessTutorialTeleport(const SceneSequence& scene, int n);
    void ProcessTutorialAuto(const SceneSequence& scene, int n, bool pauseAutoPlay);
    void ProcessSkillWidgetDetail(const SceneSequence& scene, int n, ItemPtr skillbook);
    void ProcessSkillWidgetSelect(const SceneSequence& scene, int n, ItemPtr skillbook);
    // Of shirts.
    void ProcessCraftMenuSelect(const SceneSequence& scene, int n);
    void ProcessCraftTargetSelect(const SceneSequence& scene, int n, Row<ItemData> target);
    void ProcessSelectBMMainMenu(const SceneSequence& scene, int n);
    void ProcessSelectBMSubMenu(const SceneSequence& scene, int n);
    void ProcessSelectBMItem(const SceneSequence& scene, int n, int productId);
    void ProcessSelectPet(const SceneSequence& scene, int n);

    // The scenes whose touches are passed on.
    std::vector<int> _interactiveTouchSceneNumbers;
    // When it opens, it closes the other windows and stops the player's character.
    bool _isCloseOtherUIsWhenFirstScene = true;

private:
    // Until the guide is gone.
    void PauseAutoPlay();
    // What a scene points at can take a touch now.
    static bool CanPass();
    void CloseWidgetMenu();
    static Routine CloseLoadingWindows(std::vector<int> ids);
    void PointAtQuickSlot(const SceneSequence& scene, int n, ItemPtr item, bool isRight, int slot, float period);
    void PointAtTutorialCard(const SceneSequence& scene, int n, std::string_view key, std::function<void()> onFound);
    void PointAtSkill(const SceneSequence& scene, int n, ItemPtr skillbook, std::string_view key);

    int _tutorialId = 0;
    Switch::Hold _moveInput;
    Switch::Hold _autoPlay;
};

}
