#include "client/features/party/PartyRequestTab.h"

#include "client/features/party/PartyManager.h"

namespace vanta {

REGISTER_KIND(PartyRequestTab);

void PartyRequestTab::Init() {
    _cards.emplace(Element("obj_requestcontent"), true);
    _cards->OnReloaded = [this](int index, UICardPartyRequest& card) {
        card.SetData(_requests[static_cast<size_t>(index)]);
    };
}

void PartyRequestTab::OnShow() {
    PartyManager& party = PartyManager::Instance();
    ListenWhileShown(party.OnRequest, [this] { ShowCards(); });
    ListenWhileShown(party.OnRemoveRequest, [this] { ShowCards(); });
    ShowCards();
}

void PartyRequestTab::OnHide() {
    if (PartyManager* party = PartyManager::Existing()) party->SetCheckNotifyFlag(false);
}

void PartyRequestTab::ShowCards() {
    _requests = PartyManager::Instance().GetRequestList();
    _cards->Reload(static_cast<int>(_requests.size()));
    SetActive("obj_norequestnotice", _requests.empty());
}

}
