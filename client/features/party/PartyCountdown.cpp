/*
 * Draws the time that an invitation has left on a card. ShowInvitation looks it up and starts or
 * stops the routine that redraws it.
 */
#include "client/features/party/PartyCountdown.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "client/core/text/Localization.h"
#include "client/features/party/PartyManager.h"
#include "engine/base/Clock.h"

namespace vanta {

Routine PartyCountdown(Ref<ScrollBar> bar, Ref<Label> seconds, double start) {
    // At least one second, as the wait is a divisor below.
    float wait = std::max(PartyManager::InviteWaitTime(), 1.0f);
    int shown = -1;
    while (true) {
        float passed = std::min(static_cast<float>(Clock::RealTime() - start), wait);
        bar->SetHandleSize(passed / wait);
        int left = static_cast<int>(std::round(wait - passed));
        // With a wait of 30, after 12.4 seconds the bar is at 0.41 and the label at 18. The text
        // is set only when that number changes.
        if (seconds && std::exchange(shown, left) != left) {
            seconds->SetText(Localization::Format("UI_Basic_Time_06", left));
        }
        // Checked after drawing, so the bar ends full.
        if (passed >= wait) co_return;
        co_await NextFrame();
    }
}

void ShowInvitation(UIBase& card, int64_t charId, RoutineHandle& countdown) {
    const InviteWaitData* invitation = PartyManager::Instance().FindInvitation(charId);
    card.SetActive("obj_invitewaitprogress", invitation != nullptr);
    if (!invitation) return countdown.Stop();
    card.StartRoutine(countdown,
                      PartyCountdown(card.Element<ScrollBar>("sb_invitewaitprogress"),
                                     card.GetUIEventObject<Label>("txt_timer"), invitation->inviteStartTime));
}

}
