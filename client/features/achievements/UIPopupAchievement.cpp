/*
 * Announces queued achievements one at a time and closes the band when none is left or it can no
 * longer be read. StartShowPopup adds to the queue and starts ShowAll only if it is not running,
 * so a single routine works through the queue. What remains when the band is deleted goes back to
 * AchievementManager.
 */
#include "client/features/achievements/UIPopupAchievement.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "client/core/text/Localization.h"
#include "client/features/achievements/AchievementManager.h"
#include "client/ui/NewTouch.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "engine/base/Clock.h"

namespace vanta {

REGISTER_KIND(UIPopupAchievement, "UI/Achievement/UIPopupAchievement.prefab");

namespace {

std::string AnnouncementOf(const AchievementPopupInfo& info) {
    std::string title = Localization::Get(info.Data->AchievementTitle.Value());
    switch (info.Type) {
        case eAchievementPopupType::Add:
            return Localization::Format("Achievement_Message_Add", title);
        case eAchievementPopupType::Complete:
            return Localization::Format("Achievement_Message_Complete", title);
        default:
            return Localization::Format("Achievement_Message_World", info.Name, title);
    }
}

}

bool UIPopupAchievement::CanBeRead() {
    return UIManager::Instance().IsShowingCanvas(eUIDrawType::Message) &&
           GameView::Get().CurrentUILevel() != CameraUILevel::Lowest;
}

void UIPopupAchievement::Init() {
    _imgIcon = Element<Image>("img_icon");
    SetText("txt_message", "");
}

void UIPopupAchievement::OnDelete() {
    // If the manager is already gone, the rest is dropped.
    if (AchievementManager* manager = AchievementManager::Existing()) manager->Announce(std::exchange(_dataQueue, {}));
}

void UIPopupAchievement::StartShowPopup(std::deque<AchievementPopupInfo> announcements) {
    std::ranges::move(announcements, std::back_inserter(_dataQueue));
    if (!_showing.Running()) StartRoutine(_showing, ShowAll());
}

Routine UIPopupAchievement::ShowAll() {
    constexpr double POPUP_SHOW_TIME = 2;
    // Checked only between announcements. If the band cannot be read, the rest stays in the queue,
    // where OnDelete finds it.
    while (!_dataQueue.empty() && CanBeRead()) {
        SetData(_dataQueue.front());
        // Removed after SetData, which reads it by reference, but before the wait, so that
        // OnDelete does not hand back one that was already shown.
        _dataQueue.pop_front();
        double end = Clock::GameTime() + POPUP_SHOW_TIME;
        // Without this frame, the touch that ended one announcement could still count as new and
        // end the next one as well.
        co_await NextFrame();
        co_await While([end] { return Clock::GameTime() < end && !NewTouch::IsAnywhere(); });
    }
    Close();
}

void UIPopupAchievement::SetData(const AchievementPopupInfo& info) {
    SetText("txt_message", AnnouncementOf(info));
    UIManager::Instance().LoadIconSpriteAsync(info.Data->AchievementCompleteIcon, _imgIcon);
    PlayAni();
}

}
