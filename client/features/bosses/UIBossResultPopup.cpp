/*
 * Plays the sound of the outcome, shows the matching banner and closes the popup once the banner's
 * clip has ended and the time to read is over. That time is 2 seconds for the hidden boss and none
 * for the subjugation.
 */
#include "client/features/bosses/UIBossResultPopup.h"

#include "client/core/Waiters.h"

namespace vanta {

REGISTER_KIND(UIHiddenBossResultPopup, "UI/HiddenBoss/UIHiddenBossResultPopup.prefab");
REGISTER_KIND(UIPunitiveResultPopup, "UI/Punitive/UIPunitiveResultPopup.prefab");

void UIBossResultPopup::UiShow(bool success) {
    PlayResultSound(success);
    SetActive("success", success);
    SetActive("fail", !success);
    // Waits on the banner that was just made active, as the other one plays nothing.
    StartRoutine(_closing, CloseAfter(Element(success ? "success" : "fail")));
}

void UIBossResultPopup::PlayResultSound(bool success) {
    constexpr int DefeatSound = 100090;
    constexpr int VictorySound = 100091;
    UIBaseFunction::PlayUISound(success ? VictorySound : DefeatSound);
}

// The banner plays its clip as soon as it is active.
Routine UIBossResultPopup::CloseAfter(Ref<SceneObject> banner) {
    co_await While([banner] { return UIBaseFunction::IsPlayingAnimation(banner); });
    if (TimeToRead() > 0) co_await Waiters::Seconds(TimeToRead());
    Close();
}

}
