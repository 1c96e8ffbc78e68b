/*
 * Shows and closes one lock screen through UIManager, and each frame watches whether a scene
 * passage has begun or ended. Shows are not counted, so a single hide closes it however often it
 * was asked for.
 */
#include "client/ui/popups/LockProgressScreen.h"

#include <utility>

#include "client/core/Neighbours.h"
#include "client/ui/UIBaseFunction.h"
#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(LockProgressScreen, "UI/Common/LockProgressScreen.prefab");

void LockProgressScreen::ShowProgressScreen(bool showSpinLogo) {
    UIManager* manager = UIManager::Existing();
    if (!manager) return;
    manager->CreateUIAsync<LockProgressScreen>([showSpinLogo](LockProgressScreen& screen) {
        screen.Object().SetActive(true);
        screen.SetActive("logo", showSpinLogo);
    });
}

void LockProgressScreen::HideProgressScreen() {
    if (UIManager* manager = UIManager::Existing()) manager->CloseUI<LockProgressScreen>();
}

// It darkens the screen after a while, but never a passage into another place.
void LockProgressScreen::OnFrame() {
    bool isPassage = GameScenes::Get().IsInLoadingSequence();
    // Acts on a change alone, or the animation would restart every frame. OnShow resets the flag
    // to false, so a screen shown in the middle of a passage sees a change on its first frame and
    // holds its animation at 0.
    if (std::exchange(_isPassage, isPassage) == isPassage) return;
    isPassage ? UIBaseFunction::MoveChildAnimationAll(&Object(), 0) : PlayAni();
}

}
