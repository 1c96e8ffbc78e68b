/*
 * Lists the players who ask to join the guild and follows the answers to accepting or rejecting
 * them. The list widget is the only store of the rows: RemoveRequester reads them back from it,
 * and ShowRequesters replaces them. A success takes its row away at once, and the requesters are
 * then asked for again.
 */
#include "client/features/guild/tabs/GuildRequestTab.h"

#include <iterator>

#include "client/core/text/Localization.h"
#include "client/data/GuildParams.h"
#include "client/features/guild/tabs/UICardGuildApplyList.h"
#include "client/ui/lists/RenewedRows.h"

namespace vanta {

REGISTER_KIND(GuildRequestTab);

void GuildRequestTab::Init() {
    // Fetched before the listener below is added, as RemoveRequester relies on it.
    _list = Element<ReusableScrollRect>("RequesterScroll");
    // Also if the player has turned to another tab meanwhile, since this one's red dot depends on it.
    ListenUntilDestroyed(GuildManager::Instance().OnGuildAction, [this](const SC_GuildAction& action) {
        if (action.type != eGuildActionType::JoinAccept && action.type != eGuildActionType::JoinReject) return;
        if (action.result == ePacketCommonResult::Success) {
            RemoveRequester(GuildParams::ValueOf(action.paramList, eGuildParamType::TargetCharId));
        }
        // Sent after a refusal too, as the list may be out of date.
        GuildManager::SendGuildJoinRequesterInfo();
    });
}

void GuildRequestTab::OnShow() {
    ListenWhileShown(GuildManager::Instance().OnGuildJoinRequesterReceive,
                     [this](const GuildManager::Recruits& requesters) { ShowRequesters(requesters); });
    // Emptied outright, so that RenewRows finds no rows of an earlier visit to compare with.
    _list->SetData(GuildManager::Recruits());
    ShowRequesters({});
    // Nobody knows yet whether there are any.
    SetActive("obj_request_norequest", false);
    GuildManager::SendGuildJoinRequesterInfo();
}

void GuildRequestTab::RemoveRequester(int64_t charId) {
    GuildManager::Recruits left;
    for (const ListData& entry : _list->GetDataList()) {
        const auto& requester = *entry.Get<GuildRecruitPacket>();
        if (requester.charId != charId) left.push_back(requester);
    }
    // Draws only if a row has really gone. With an empty list 0 < 0 is false, so the text for no
    // requests does not appear before the server has answered.
    if (std::ssize(left) < std::ssize(_list->GetDataList())) ShowRequesters(left);
}

void GuildRequestTab::ShowRequesters(const GuildManager::Recruits& requesters) {
    SetText("JoinRequestCount",
            Localization::Format("UI_GuildApply_ApplyCount", requesters.size(), GuildManager::MaxJoinRequestCount()));
    RenewRows(*_list, requesters);
    SetActive("obj_request_norequest", requesters.empty());
}

}
