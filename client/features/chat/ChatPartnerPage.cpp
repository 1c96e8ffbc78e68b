/*
 * Keeps a list of whisper partners with their last lines and mirrors it in pooled cards. OnShow
 * rebuilds the list from ChatManager, then two events change it while the page is shown; each
 * change ends in ShowCards, which reloads the cards. Init creates _cards, so it has to come before
 * everything else here.
 */
#include "client/features/chat/ChatPartnerPage.h"

#include "client/features/chat/ChatManager.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(ChatPartnerPage);

void ChatPartnerPage::Init() {
    _cards.emplace(Element("tglgroup_whispertarget"), true);
    _cards->OnReloaded = [this](int index, UICardWhisper& card) {
        const Partner& partner = _partners[index];
        card.SetData(partner.info, partner.lastLine);
        // The line is read from the card at the tap, so it is the one shown then.
        card.onSelect = [this, &card](const WhisperTargetInfo& partner) { onSelect(partner, card.Line()); };
    };
}

void ChatPartnerPage::OnShow() {
    ChatManager& chat = ChatManager::Instance();
    ListenWhileShown(chat.OnReceiveWhisper,
                     [this](const WhisperTargetInfo& partner, const ChatMessage& line) { Update(partner, line); });
    ListenWhileShown(chat.OnDeleteWhisper, [this](const std::string& name) { Remove(name); });
    _partners.clear();
    for (const ChatWhisperData& conversation : chat.GetWhispers()) {
        // Each goes in front of the one before: A, B, C from GetWhispers become C, B, A.
        _partners.insert(_partners.begin(), {conversation.target, conversation.lastMsg()});
    }
    ShowCards();
}

// A card that is there keeps its place, where a finger may be about to touch it.
void ChatPartnerPage::Update(const WhisperTargetInfo& partner, const ChatMessage& line) {
    // Compared by name, because the cid is 0 until the partner has written.
    auto* known = FindBy(_partners, partner.name, [](const Partner& entry) { return entry.info.name; });
    if (!known) {
        _partners.insert(_partners.begin(), {partner, line});
    } else {
        *known = {partner, line};
    }
    ShowCards();
}

void ChatPartnerPage::Remove(const std::string& name) {
    std::erase_if(_partners, [&name](const Partner& partner) { return partner.info.name == name; });
    ShowCards();
}

void ChatPartnerPage::ShowCards() {
    _cards->Reload(static_cast<int>(_partners.size()));
    SetActive("obj_emptywhispermsg", _partners.empty());
}

}
