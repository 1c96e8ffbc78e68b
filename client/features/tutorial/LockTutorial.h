#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "client/data/records/Quest.h"
#include "client/features/tutorial/TutorialUIBase.h"
#include "client/ui/UIManager.h"

namespace vanta {

// A guide whose constructor lists its scenes in their order: what each points at, and whether a touch is passed on to
// that or only leads to the next scene.
//
//     LockTutorialUseConsume::LockTutorialUseConsume() {
//         Press<UIHUDMenu>("btn_menu_Inventory");
//         PressItem();
//         PressItem();
//     }
class LockTutorial : public TutorialUIBase {
public:
    void SetID(int tutorialId) override;

protected:
    // Called when scene `n` is shown, to point at something as soon as that is there. Null for nothing.
    using Pointing = std::function<void(const SceneSequence& scene, int n)>;

    void Press(Pointing pointing);
    void Explain(Pointing pointing) { _scenes.push_back({.pointing = std::move(pointing)}); }
    // A control of a window, which may open later.
    template <class Window>
    void Press(std::string_view key) {
        Press(nullptr);
        PointAtControl(UIManager::GetAddress<Window>(), key);
    }
    template <class Window>
    void Explain(std::string_view key) {
        Explain(nullptr);
        PointAtControl(UIManager::GetAddress<Window>(), key);
    }
    // The mission's item in the bag.
    void PressItem();
    // Opens the bag, chooses that item and uses it.
    void PressItemInBag();
    // The mission's card, which lets the character set out. Auto-play may rest from then on.
    void PressMission(bool pauseAutoPlay);
    // The same, the card's button for the journey, and the popup about its price. Then it waits for the arrival.
    void PressJourney();
    // After its touch the last scene waits until the game resumes the guide.
    void AndWait() { WaitStep(static_cast<int>(_scenes.size())); }

    void Init() override;
    void OnShow() override;
    void OnScene(const SceneSequence& scene) override;

    // Looks up what the mission is about, before the first scene. By default it is an item.
    virtual void ReadMission(const TutorialData& mission);
    // The first one in the bag that the player's class can use; null if there is none.
    static ItemPtr FindItem(int itemId);
    static ItemPtr FindItem(const std::function<bool(const InstanceItem&)>& isMeant);

    // Null if the player has none; then the guide waits without pointing.
    ItemPtr _item;

private:
    struct Scene {
        Pointing pointing;
        std::string window;
        std::string key;
    };

    void PointAtControl(std::string_view window, std::string_view key);

    std::vector<Scene> _scenes;
};

}
