/*
 * Checks whether the player may invite or hand over the lead, and then opens a popup whose answer
 * sends the request. The checks run before the popup opens; a name typed in is checked once more
 * when it is confirmed, in InviteByName.
 */
#include "client/features/party/PartyPopups.h"

#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/features/party/PartyManager.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {
namespace {

// An empty name and the player's own are refused here with a message, so no search is sent for
// them. Without a player character the second test is skipped.
void InviteByName(const std::string& name) {
    if (name.empty()) return PartyManager::Tell("SystemMessage_Party_NoneText");
    if (ZonePlayer::FindPC() && ZonePlayer::FindPC()->CharacterInfo.Name == name) {
        return PartyManager::Tell("SystemMessage_Party_SelfSearchImpossible");
    }
    PartyManager::Instance().SendPartySearch(name);
}

}

void AskWhomToInvite() {
    if (PartyManager::IsInGuildPlace()) return;
    if (!PartyManager::Instance().MayDecide()) return PartyManager::Tell("UIPK_NotPartyLeader");
    PopupInputFieldParam question;
    question.title = "UI_Party_PopUp_Invite_Title";
    question.body = "UI_Party_Message_CharacterNameInputDefault";
    question.yes = "UI_Party_PopUp_Button_Invite";
    question.no = "UI_Party_PopUp_Button_Cancel";
    question.placehold = question.body;
    question.onYesWithString = InviteByName;
    UIManager::Instance().ShowPopup(std::move(question));
}

// Does nothing for an id that is not in the party, so 0 for nobody needs no test by the caller.
void AskToChangeLeader(int64_t memberCharId) {
    PartyManager& party = PartyManager::Instance();
    const InstancePartyMember* member = party.GetPartyMember(memberCharId);
    if (!member || !party.AmILeader() || PartyManager::IsInGuildPlace()) return;
    // The answer keeps the id and not the member pointer, because the party may change while the
    // question is open.
    UIManager::Instance().ShowPopup(PopupYesNoParam{
        .title = "UI_Party_PopUp_Button_ChangeLeader",
        .body = Localization::Format("UI_Party_management_04", PlainText(member->name.Value())),
        .yes = "UI_Party_PopUp_Button_Confirm",
        .no = "UI_Party_PopUp_Button_Cancel",
        .onYes = [memberCharId] {
            PartyManager::Instance().SendPartyLeaderCommand(ePartyLeaderCommand::LeaderChange, memberCharId);
        }});
}

}
