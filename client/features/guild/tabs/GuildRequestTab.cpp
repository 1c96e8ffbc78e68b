#include "client/features/guild/tabs/GuildRequestTab.h"

#include "client/core/text/Localization.h"
#include "client/features/guild/tabs/UICardGuildApplyList.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

REGISTER_KIND(GuildRequestTab);

void GuildRequestTab::Init() {
    _list = Element<ReusableScrollRect>("RequesterScroll");
    // Also if the player has turned to another tab meanwhile, since this one's red dot depends on it.
    ListenUntilDestroyed(GuildManager::Instance().OnGuildAction, [](const SC_GuildAction& action) {
        if (action.type == eGuildActionType::JoinAccept || action.type == eGuildActionType::JoinReject) {
            GuildManager::SendGuildJoinRequesterInfo();
        }
    });
}

void GuildRequestTab::OnShow() {
    ListenWhileShown(GuildManager::Instance().OnGuildJoinRequesterReceive,
                     [this](const GuildManager::Recruits& requesters) { ShowRequesters(requesters); });
    ShowRequesters({});
    // Nobody knows yet whether there are any.
    SetActive("obj_request_norequest", false);
    GuildManager::SendGuildJoinRequesterInfo();
}

void GuildRequestTab::ShowRequesters(const GuildManager::Recruits& requesters) {
    SetText("JoinRequestCount",
            Localization::Format("UI_GuildApply_ApplyCount", requesters.size(), GuildManager::MaxJoinRequestCount()));
    _list->SetData(requesters);
    SetActive("obj_request_norequest", requesters.empty());
}

}
