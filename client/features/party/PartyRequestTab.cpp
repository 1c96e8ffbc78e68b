/*
 * Lists those who have invited the player, and reloads from a fresh copy whenever a request comes
 * or goes. While it reloads, it compares each card's old id with the new one, to guard buttons
 * whose request has changed under the finger. Hiding the tab clears the notify flag.
 */
#include "client/features/party/PartyRequestTab.h"

#include "client/features/party/PartyManager.h"
#include "engine/input/ChangedPlace.h"

namespace vanta {

REGISTER_KIND(PartyRequestTab);

void PartyRequestTab::Init() {
    _cards.emplace(Element("obj_requestcontent"), true);
    _cards->OnReloaded = [this](int index, UICardPartyRequest& card) {
        const PartyRequestData& request = _requests[static_cast<size_t>(index)];
        // Whoever touches twice has not meant the one that comes into its place.
        if (request.characterId != card.CharacterId()) {
            // The card still holds its former id here, so this must run before SetData. A card
            // with the id 0 showed nobody, so it needs no waiting time.
            bool isNew = _isOpening || card.CharacterId() == 0;
            ChangedPlace::Begin(card.Object(), isNew ? 0 : Button::NoticeTime);
        }
        card.SetData(request);
    };
    _cards->OnCompleted = [this] { _isOpening = false; };
}

void PartyRequestTab::OnShow() {
    PartyManager& party = PartyManager::Instance();
    ListenWhileShown(party.OnRequest, [this] { ShowCards(); });
    ListenWhileShown(party.OnRemoveRequest, [this] { ShowCards(); });
    _isOpening = true;
    ShowCards();
}

void PartyRequestTab::OnHide() {
    // Hiding can also happen when the manager is already gone, and must not create it again.
    if (PartyManager* party = PartyManager::Existing()) party->SetCheckNotifyFlag(false);
}

void PartyRequestTab::ShowCards() {
    _requests = PartyManager::Instance().GetRequestList();
    _cards->Reload(static_cast<int>(_requests.size()));
    SetActive("obj_norequestnotice", _requests.empty());
}

}
