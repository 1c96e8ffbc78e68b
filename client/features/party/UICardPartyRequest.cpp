/*
 * Shows one invitation with the loot rules of that party and the time left to answer. SetData
 * stores the id for the two buttons and the start time for the countdown, which OnShow can then
 * start again.
 */
#include "client/features/party/UICardPartyRequest.h"

#include "client/core/text/PlainText.h"
#include "client/features/party/PartyCountdown.h"
#include "client/features/party/PartyLook.h"
#include "client/features/party/PartyManager.h"

namespace vanta {

REGISTER_KIND(UICardPartyRequest, "UI/Party/UICardPartyRequest.prefab");

void UICardPartyRequest::SetData(const PartyRequestData& request) {
    _charId = request.characterId;
    _requestStartTime = request.requestStartTime;
    PartyLook::ShowClass(Element<DynamicIcon>("img_jobicon"), request.characterClass);
    SetText("txt_name", PlainText(request.name));
    Color rankColor = PartyLook::RankColor(request.loot.itemRank);
    SetText("txt_currentdistribution", PartyLook::DistributionName(request.loot.distributionType));
    SetText("txt_currentitemrank", PartyLook::RankName(request.loot.itemRank), rankColor);
    SetImageColor("img_currentitemrankdot", rankColor);
    CountDown();
}

void UICardPartyRequest::Init() {
    SetButtonClickHandler("btn_accept", [this] {
        // Nobody can join two parties.
        PartyManager& party = PartyManager::Instance();
        // The answer goes out before the rest is rejected. After it nothing is read from the card,
        // which may lose its id when the list changes.
        party.Answer(_charId, ePartyResponseType::Accept);
        party.RejectRequestAll();
    });
    SetButtonClickHandler("btn_reject",
                          [this] { PartyManager::Instance().Answer(_charId, ePartyResponseType::Reject); });
}

// Counts from the stored start of the request, so filling or showing the card again does not give
// the player more time.
void UICardPartyRequest::CountDown() {
    StartRoutine(_countdown,
                 PartyCountdown(Element<ScrollBar>("sb_timer"), Element<Label>("txt_timer"), _requestStartTime));
}

}
