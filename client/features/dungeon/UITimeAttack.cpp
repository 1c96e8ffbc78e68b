/*
 * Counts down on the local clock for the zone in which it began, and hides itself when the time is
 * up or the player has moved to another zone. ShowTime sets the end, and a routine rewrites the
 * text every second.
 */
#include "client/features/dungeon/UITimeAttack.h"

#include "client/core/Waiters.h"
#include "client/core/text/Localization.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Clock.h"

namespace vanta {

REGISTER_KIND(UITimeAttack, "UI/Common/UITimeAttack.prefab");

void UITimeAttack::ShowTime(double seconds, std::string_view title) {
    SetText("lbl_title", title.empty() ? Localization::Get("UI_Dungeon_PlayTime") : std::string(title));
    // Set before the object is activated, because OnEnabled resumes only if there is an end time.
    _endLocalTime = Clock::RealTime() + seconds;
    _startZoneId = SceneLoader::Instance().CurrentZoneId();
    Object().SetActive(true);
    ResumTimer();
}

void UITimeAttack::OnEnabled() {
    UIBase::OnEnabled();
    if (_endLocalTime > 0) ResumTimer();
}

void UITimeAttack::ResumTimer() {
    SetActive("obj_bg", false);
    StartRoutine(_counting, CountDown());
}

bool UITimeAttack::ShowRest() {
    double left = _endLocalTime - Clock::RealTime();
    if (left > 0) SetText("lbl_time", UIUtil::GetTimeString(left));
    return left > 0;
}

Routine UITimeAttack::CountDown() {
    while (ShowRest()) {
        co_await Waiters::Seconds(1);
        // Looked at once a second, so a change of zone can go unnoticed for up to that long.
        if (SceneLoader::Instance().CurrentZoneId() != _startZoneId) break;
        // The background hidden by ResumTimer appears only after the first second in the same
        // zone.
        SetActive("obj_bg", true);
    }
    Hide();
}

}
