/*
 * Runs a guide from a list of scenes that is built in the constructor. SetID then looks up the
 * mission's item, Init and OnShow pass the scene count and the window controls to the base, and
 * OnScene calls the pointing function of the scene that is shown. Scene numbers start at 1, so
 * scene n is entry n - 1 of the list.
 */
#include "client/features/tutorial/LockTutorial.h"

#include <algorithm>

#include "client/core/Neighbours.h"
#include "client/core/item/InstanceItem.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/quest/LoaderTutorialData.h"
#include "client/features/hud/menu/UIHUDMenu.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/ui/popups/UICurrencyPopup.h"

namespace vanta {

void LockTutorial::SetID(int tutorialId) {
    TutorialUIBase::SetID(tutorialId);
    Row<TutorialData> mission = DataManager::Get<LoaderTutorialData>().GetTutorialData(tutorialId);
    if (mission) ReadMission(*mission);
}

void LockTutorial::Press(Pointing pointing) {
    Explain(std::move(pointing));
    // After the push the size is the new scene's number: the third scene is noted as 3.
    _interactiveTouchSceneNumbers.push_back(static_cast<int>(_scenes.size()));
}

void LockTutorial::PressItem() {
    // The item is read when the scene is shown. The constructor runs before the mission is known,
    // so a copy taken there would be null.
    Press([this](const SceneSequence& scene, int n) { ProcessInventory(scene, n, _item); });
}

void LockTutorial::PressItemInBag() {
    Press<UIHUDMenu>("btn_menu_Inventory");
    PressItem();
    PressItem();
}

void LockTutorial::PressMission(bool pauseAutoPlay) {
    Press([=, this](const SceneSequence& scene, int n) { ProcessTutorialAuto(scene, n, pauseAutoPlay); });
}

void LockTutorial::PressJourney() {
    PressMission(true);
    Press([this](const SceneSequence& scene, int n) { ProcessTutorialTeleport(scene, n); });
    Press<UICurrencyPopup>("btn_yes");
    AndWait();
}

void LockTutorial::Init() {
    TutorialUIBase::Init();
    // This is the number after the last scene, 4 for three scenes, so all scenes must be listed
    // before Init.
    SetHideObject(static_cast<int>(_scenes.size()) + 1);
}

void LockTutorial::OnShow() {
    TutorialUIBase::OnShow();
    for (int n = 1; const Scene& scene : _scenes) {
        // Scenes without a window are skipped but still counted, which keeps the event keys in
        // line with the scene numbers.
        if (!scene.window.empty()) ReserveTrySetAttachTo(GetTargetUIEventKey(n), scene.window, scene.key);
        ++n;
    }
}

void LockTutorial::OnScene(const SceneSequence& scene) {
    TutorialUIBase::OnScene(scene);
    // The template may have more.
    if (scene.Step > std::ssize(_scenes)) return;
    if (const Pointing& pointing = _scenes[scene.Step - 1].pointing) pointing(scene, scene.Step);
}

void LockTutorial::ReadMission(const TutorialData& mission) {
    _item = FindItem(mission.TypeCheckTableId);
}

TutorialUIBase::ItemPtr LockTutorial::FindItem(int itemId) {
    return FindItem([itemId](const InstanceItem& item) { return item.itemId == itemId; });
}

TutorialUIBase::ItemPtr LockTutorial::FindItem(const std::function<bool(const InstanceItem&)>& isMeant) {
    InventoryManager::Items items = InventoryManager::Instance().GetItems([&isMeant](const InstanceItem& item) {
        return isMeant(item) && item.CanUseItem(GamePlayer::Get().CharacterClass());
    });
    // One that is locked could not be used.
    std::ranges::stable_sort(items, {}, [](const ItemPtr& item) { return item->isLocked; });
    return items.empty() ? nullptr : items.front();
}

void LockTutorial::PointAtControl(std::string_view window, std::string_view key) {
    // It changes the scene added last, so it must directly follow the push.
    _scenes.back().window = window;
    _scenes.back().key = key;
}

}
