/*
 * Stands in the HUD while the player has no party, opens the party window, and points to new
 * requests with a red dot and a short tooltip. Its listeners last until it is destroyed, so it can
 * show itself again after the party ends.
 */
#include "client/features/party/hud/UIHUDPartyBut.h"

#include "client/features/party/PartyManager.h"
#include "client/features/party/UIWidgetPartyPopup.h"
#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(UIHUDPartyBut, "UI/Party/UIHUDPartyBut.prefab");

namespace {

// In seconds.
constexpr float TooltipTime = 3;
constexpr std::string_view EndOfTooltip = "EndOfTooltip";

}

void UIHUDPartyBut::FollowParty() {
    UIManager& ui = UIManager::Instance();
    PartyManager::Instance().HaveParty() ? ui.CloseUI(GetID()) : ui.ShowUI(GetID());
}

void UIHUDPartyBut::Init() {
    SetButtonClickHandler("btn_party", [] { UIManager::Instance().ToggleUI<UIWidgetPartyPopup>(); });
    SetActive("obj_tooltip", false);
    PartyManager& party = PartyManager::Instance();
    ListenUntilDestroyed(party.OnMyPartyMemberChange, [this] { FollowParty(); });
    ListenUntilDestroyed(party.OnRequest, [this] {
        // No hint is needed when the button is hidden or the party window is already open.
        if (IsActive() && !UIManager::Instance().GetActiveUI<UIWidgetPartyPopup>()) ShowTooltip();
    });
    auto showRedDot = [this, &party] { SetActive("obj_reddot", party.CheckNotifyFlag()); };
    ListenUntilDestroyed(party.OnNotifyFlagChange, showRedDot);
    showRedDot();
}

void UIHUDPartyBut::ShowTooltip() {
    // A second request does not prolong the tooltip: with requests at 0 and 2 seconds it still
    // ends at 3.
    if (HasCalls(EndOfTooltip)) return;
    SetActive("obj_tooltip", true);
    CallLater(EndOfTooltip, TooltipTime, [this] { HideTooltip(); });
}

void UIHUDPartyBut::HideTooltip() {
    // A call left waiting would keep ShowTooltip from showing the next one.
    CancelCalls(EndOfTooltip);
    SetActive("obj_tooltip", false);
}

}
