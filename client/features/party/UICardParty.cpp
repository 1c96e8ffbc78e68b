/*
 * Shows one of three things in the same card: a member, an invitation, or a button for a free
 * place. Set puts the card into its normal state, and SetInviteMode then changes the buttons.
 * While the card is shown, a routine keeps checking how far away the character is.
 */
#include "client/features/party/UICardParty.h"

#include "client/features/party/PartyManager.h"
#include "client/features/party/PartyPopups.h"

namespace vanta {

REGISTER_KIND(UICardParty, "UI/Party/UICardParty.prefab");

namespace {

constexpr float WatchTime = 0.1f;
// What is out of reach is faded.
constexpr Color FarBack{1, 1, 1, 0.1f};
constexpr Color FarName{1, 1, 1, 0.5f};

}

void UICardParty::SetData(const InstancePartyMember& member) {
    Set(member.charId, member.name.Value(), member.charClassType, member.IsPartyLeader);
}

void UICardParty::SetData(const InviteWaitData& invitation) {
    Set(invitation.charId, invitation.name, invitation.charClass, false);
}

// The id 0 marks the free place. Set must come first, as it hides the invite button and shows the
// select button, which is then turned round.
void UICardParty::SetInviteMode() {
    Set(0, {}, eCharacterClass::None, false);
    SetActive("btn_invite", true);
    SetActive("btn_select", false);
}

void UICardParty::Set(int64_t charId, std::string_view name, eCharacterClass characterClass, bool isLeader) {
    SetActive("btn_invite", false);
    SetActive("btn_select", true);
    UICardPartyBase::SetData(charId, name, characterClass);
    SetActive("obj_leadericon", isLeader);
    bool isMe = PartyManager::IsMe(charId);
    SetActive("obj_background_me", isMe);
    SetActive("obj_connection_me", isMe);
    // Shows the state of the new character at once, without waiting for the next round of Watch.
    ShowConnection();
}

void UICardParty::Init() {
    UICardPartyBase::Init();
    SetButtonClickHandler("btn_invite", AskWhomToInvite);
}

void UICardParty::OnShow() {
    UICardPartyBase::OnShow();
    StartRoutine(_watching, Watch());
}

Routine UICardParty::Watch() {
    while (true) {
        ShowConnection();
        co_await Seconds(WatchTime);
    }
}

// For another character exactly one of the three signs is on, and offline goes before near and
// far. Somebody invited is not in the party yet, so he counts as near or far and not as offline.
// The player's own card and the free place show none.
void UICardParty::ShowConnection() {
    bool isOther = CharacterId() != 0 && !PartyManager::IsMe(CharacterId());
    const InstancePartyMember* member = PartyManager::Instance().GetPartyMember(CharacterId());
    bool isOffline = member && member->isLogout;
    bool isNear = isOther && PartyManager::IsNear(PartyManager::DistanceTo(CharacterId()));
    SetActive("obj_connection_off", isOther && isOffline);
    SetActive("obj_connection_near", isOther && !isOffline && isNear);
    SetActive("obj_connection_far", isOther && !isOffline && !isNear);
    // A card that was faded for its last character must get its plain background back. The colour
    // of the name stays as SetData has set it.
    if (!isOther) return SetImageColor("img_background", Color());
    SetImageColor("img_background", isNear ? Color() : FarBack);
    Element<Label>("txt_name")->SetColor(isNear ? Color() : FarName);
}

}
