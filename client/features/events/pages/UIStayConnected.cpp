/*
 * Shows how long the player has been in the game and which rewards that time has earned. Refresh
 * copies the player's record, works out the time, sorts the reward steps and reloads the cards,
 * which read both members through a callback set in Init. A repeating call, started in OnShow and
 * cancelled in OnHide, brings the page up to date.
 */
#include "client/features/events/pages/UIStayConnected.h"

#include <algorithm>

#include "client/data/DataManager.h"
#include "client/data/loaders/event/LoaderEventLoginKeep.h"
#include "client/features/events/EventPopupContents.h"
#include "client/features/events/EventUtil.h"
#include "client/features/events/UIEventListPopup.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UIStayConnected, "UI/Event/StayConnected/UIStayConnected.prefab");

void UIStayConnected::Init() {
    SetButtonClickHandler("btn_AllReceived", [this] { OnClickAllReceived(); });
    _cards.emplace(Element("obj_listslots"));
    // The callback looks up _steps only when a card is filled, so _steps has to be complete and
    // sorted before Reload is given its size.
    _cards->OnReloaded = [this](int index, UICardStayConnected& card) { card.SetData(_steps[index], _loginKeep); };
}

void UIStayConnected::OnShow() {
    UIEventPage::OnShow();
    CallRepeatedly("Refresh", 1, 1, [this] { RefreshIfSet(); });
}

void UIStayConnected::OnHide() {
    CancelCalls("Refresh");
}

void UIStayConnected::Refresh() {
    const UserEventPacket* loginKeep = FindProgress(UserEventType::LoginKeep);
    if (!loginKeep) return;
    _loginKeep = *loginKeep;
    // The server's clock may be a little ahead.
    int64_t seconds = std::max<int64_t>(EventUtil::GetLoginKeepTime(_loginKeep).Ticks() / TimeSpan::TicksPerSecond, 0);
    // Only whole seconds are shown: 90.7 seconds become 90, and -3 seconds become 0.
    SetText("lbl_loginKeepTime", Format("{0}", TimeSpan(seconds * TimeSpan::TicksPerSecond)));

    _steps = DataManager::Get<LoaderEventLoginKeep>().GetEventLoginKeepListByEventId(Info().EventId);
    std::ranges::stable_sort(_steps, {}, [](Row<EventLoginKeep> step) { return step->CountTime; });
    Element<Button>("btn_AllReceived")->SetInteractable(CanTakeMore());
    _cards->Reload(static_cast<int>(_steps.size()));
}

bool UIStayConnected::CanTakeMore() const {
    return std::ranges::any_of(_steps, [this](Row<EventLoginKeep> step) {
        return EventUtil::CanTakeReward(*step, _loginKeep) && !EventPopupContents::Instance().IsLoginKeepClaimed(*step);
    });
}

void UIStayConnected::OnClickAllReceived() {
    UIEventListPopup::ShowRewardConfirmPopupOnce(Guarded([this] {
        // The button's state dates from the last Refresh, so the check runs again before the
        // request goes out.
        if (CanTakeMore()) EventPopupContents::Instance().ReqGetLoginKeepReward(Info().EventId, 0);
    }));
}

}
