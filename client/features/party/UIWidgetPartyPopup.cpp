/*
 * Joins the three tabs to their toggles and shows one at a time, with the loot settings as a layer
 * that any change of tab closes. Init finds the tabs, chooses the first one by the notify flag,
 * and OnDelete has them give up their cards.
 */
#include "client/features/party/UIWidgetPartyPopup.h"

#include "client/features/party/PartyInviteTab.h"
#include "client/features/party/PartyManager.h"
#include "client/features/party/PartyMemberTab.h"
#include "client/features/party/PartyRequestTab.h"
#include "client/ui/UIManager.h"
#include "engine/ui/Toggle.h"

namespace vanta {

REGISTER_KIND(UIWidgetPartyPopup, "UI/Party/UIWidgetPartyPopup.prefab");

void UIWidgetPartyPopup::Init() {
    using enum ePartyPopupTabType;
    SetCloseButton("btnClose");
    _members = Element<PartyMemberTab>("obj_partylist");
    _members->onSetting = [this] { SetActive("obj_setting", true); };
    _invite = Element<PartyInviteTab>("obj_inviteroot");
    _requests = Element<PartyRequestTab>("obj_requestlist");
    for (auto [key, tab] : {std::pair{"tgl_party", Party}, {"tgl_invite", Invite}, {"tgl_request", Request}}) {
        SetTabHandler(key, [this, tab] { ShowTab(tab); });
    }
    PartyManager& party = PartyManager::Instance();
    auto showRedDot = [this, &party] { SetActive("obj_partyreddot", party.CheckNotifyFlag()); };
    ListenUntilDestroyed(party.OnNotifyFlagChange, showRedDot);
    // The event tells only of changes, so the dot needs its first state from here.
    showRedDot();
    // Read once, so that the toggle and the tab cannot disagree.
    bool hasNewRequest = party.CheckNotifyFlag();
    // Switched on silently, since the next line shows the tab itself.
    Element<Toggle>(hasNewRequest ? "tgl_request" : "tgl_party")->SetOnSilently(true);
    ShowTab(hasNewRequest ? Request : Party);
}

void UIWidgetPartyPopup::OnDelete() {
    _members->RemoveCards();
    _invite->RemoveCards();
    _requests->RemoveCards();
}

// With the settings open, this hides them and sets both parts of back to false. Otherwise back
// stays as it came.
void UIWidgetPartyPopup::OnStackBackBtn(BackButton& back) {
    if (!Element("obj_setting")->IsActiveSelf()) return;
    back = {false, false};
    SetActive("obj_setting", false);
}

void UIWidgetPartyPopup::ShowTab(ePartyPopupTabType tab) {
    SetActive("obj_setting", false);
    SetActive("obj_partylist", tab == ePartyPopupTabType::Party);
    SetActive("obj_inviteroot", tab == ePartyPopupTabType::Invite);
    SetActive("obj_requestlist", tab == ePartyPopupTabType::Request);
}

}
