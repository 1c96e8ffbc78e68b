/*
 * Shows the outcome of a daily dungeon and stays up until the player is in another kind of zone.
 * UiShow sets the exit button, sound and rewards, then starts Present, which runs the animated
 * parts in turn and closes the popup at the end.
 */
#include "client/features/dungeon/popups/UIPopupDungeonResult.h"

#include <utility>

#include "client/core/Waiters.h"
#include "client/features/bosses/UIBossResultPopup.h"
#include "client/features/dungeon/DungeonContents.h"
#include "client/startup/scenes/SceneLoader.h"

namespace vanta {

REGISTER_KIND(UIPopupDungeonResult, "UI/Dungeon/UIPopupDungeonResult.prefab");

void UIPopupDungeonResult::Init() {
    _rewardCards.emplace(Element("reward_content"));
}

void UIPopupDungeonResult::UiShow(int dailyDungeonTableID, bool isSuccess, ItemUtil::Items rewards) {
    SetButtonClickHandler("exit_button",
                          [dailyDungeonTableID] { DungeonContents::Request_ExitDailyDungeon(dailyDungeonTableID); });
    UIBossResultPopup::PlayResultSound(isSuccess);
    // After a failure the rewards passed in are not shown.
    if (isSuccess) _rewardCards->Show(std::move(rewards));
    StartRoutine(_presenting, Present(isSuccess));
}

// Each part brings itself in when it is shown.
Routine UIPopupDungeonResult::Present(bool isSuccess) {
    for (const char* part : {"success1", "success2", "fail1"}) SetActive(part, false);
    if (isSuccess) {
        SetActive("success1", true);
        // The second part waits for the first animation to end and 0.3 seconds more.
        co_await While([part = Element("success1")] { return UIBaseFunction::IsPlayingAnimation(part); });
        co_await Waiters::Seconds(0.3f);
        SetActive("success2", true);
    } else {
        SetActive("fail1", true);
    }
    // Pressing exit only sends the request; the change of zone is what closes the popup.
    co_await While([] { return DungeonContents::IsDailyDungeonZone(SceneLoader::Instance().CurrentZoneId()); });
    Close();
}

}
