/*
 * Lists guilds to join on one tab and the player's own applications on the other, and leads on to
 * founding a guild. What is on show is defined by _tab and _searchedName: RenewList turns them
 * into a request, and ShowGuilds drops an answer that no longer fits them. Replies to joining and
 * withdrawing first correct the rows on show, then renew the list from the server. Founding takes
 * a detour through a check of the waiting time for rejoining, and the create window opens only on
 * its answer.
 */
#include "client/features/guild/joining/UIGuildListWindow.h"

#include <array>
#include <utility>

#include "client/core/Neighbours.h"
#include "client/core/text/Localization.h"
#include "client/data/GuildParams.h"
#include "client/features/guild/UIGuildWindow.h"
#include "client/features/guild/joining/UICardGuildList.h"
#include "client/features/guild/joining/UIGuildCreateWindow.h"
#include "client/features/guild/popups/UIGuildBenefitPopup.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/lists/RenewedRows.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"
#include "engine/input/ChangedPlace.h"
#include "engine/ui/InputField.h"

namespace vanta {

REGISTER_KIND(UIGuildListWindow, "UI/Guild/UIGuildListWindow.prefab");

namespace {

using GuildResult = ePacketCommonResult;

// Also serves as the message for a search that finds nothing, so the list and the message agree.
std::string_view EmptyListText(eGuildSearchType type) {
    if (type == eGuildSearchType::Name) return "UI_GuildList_SearchFail";
    return type == eGuildSearchType::JoinRequest ? "UI_GUILD_APPLICATION_NO_LIST" : "UI_GUILD_NO_LIST";
}

// Whether a refusal to join means that the guild, or the player, is no longer as the list has it.
bool IsListOutdated(GuildResult refusal) {
    using enum GuildResult;
    // After one of these the shown rows are renewed. Any other refusal says nothing new about the
    // list, which then stays as it is.
    return Contains(std::array{InvalidGuildJoinRequest, DisableGuildJoin, NotFoundGuild, GuildMemberFull,
                               AlreadyGuildJoinRequest, AlreadyGuildJoined},
                    refusal);
}

}

void UIGuildListWindow::Init() {
    IsUseBackButton = true;
    _list = Element<ReusableScrollRect>("ScrollList");
    SetToggleChangeHandler("tgl_topbar_info", [this](bool isOn) {
        if (isOn) ShowTab(eTopBarType::Info);
    });
    SetToggleChangeHandler("tgl_topbar_request", [this](bool isOn) {
        if (isOn) ShowTab(eTopBarType::Request);
    });
    Ref<InputField> input = Element<InputField>("SearchInput");
    input->filter = UIUtil::FilterInput;
    input->trimmed = true;
    input->Ended.Add([this](const std::string& name) { Search(name); });
    SetButtonClickHandler("SearchResetBut", [this, input] {
        // With an empty field there is nothing to reset, and the list keeps its scroll position.
        if (!input->Text().empty()) RequestGuildList(true);
    });
    SetToggleChangeHandler("ShowImmediateToggle", [this](bool) {
        // The toggle filters only the ranking, so during a search by name there is nothing to ask
        // again.
        if (_searchedName.empty()) RequestGuildList(true);
    });
    SetButtonClickHandler("BenefitBut", [] { UIManager::Instance().ShowUI<UIGuildBenefitPopup>(nullptr); });
    SetButtonClickHandler("CreateGuildBut", [this] { FoundGuild(); });
}

void UIGuildListWindow::OnShow() {
    SetTopBar();
    GuildManager& guild = GuildManager::Instance();
    ListenWhileShown(guild.OnReceiveGuildSearchList,
                     [this](eGuildSearchType type, const GuildManager::Guilds& guilds, const std::string& name) {
                         ShowGuilds(type, guilds, name);
                     });
    ListenWhileShown(guild.OnGuildJoin, [this](const SC_GuildJoin& reply) { OnJoinReply(reply); });
    // The player may have returned here before the reply.
    ListenWhileShown(guild.OnGuildCreate, [](GuildResult result) {
        if (result == GuildResult::Success) GuildManager::OpenWindow();
    });
    ListenWhileShown(guild.OnGuildRejoinCheck,
                     [this](const SC_GuildRejoinCoolTimeAction& reply) { OnRejoinCheck(reply); });
    ListenWhileShown(guild.OnGuildAction, [this](const SC_GuildAction& reply) {
        int64_t applicant = GuildParams::ValueOf(reply.paramList, eGuildParamType::TargetCharId);
        bool isRejected = reply.result == GuildResult::Success && reply.type == eGuildActionType::JoinReject;
        // Other players' rejections arrive by the same event, hence the comparison with the
        // player. RenewList is used rather than RequestGuildList, to keep the search and the
        // scroll position.
        if (isRejected && GuildManager::IsMe(applicant)) RenewList();
    });
    // One may take the player in meanwhile.
    ListenWhileShown(guild.OnMyGuildUpdate, [] {
        if (GuildManager::Instance().HaveGuild()) GuildManager::OpenWindow();
    });
    ListenWhileShown(guild.OnAlreadyJoined, [] { UIManager::Instance().ShowUI<UIGuildWindow>(nullptr); });
    // Has to come before the request below, so that each visit starts from a fresh ranking.
    guild.ClearRankingCache();
    RequestGuildList();
}

void UIGuildListWindow::ShowTab(eTopBarType tab) {
    // _tab is stored first because RenewList, reached at the end of this method, reads it to
    // choose the type of list.
    if (std::exchange(_tab, tab) == tab) return;
    bool isInfo = tab == eTopBarType::Info;
    SetActive("GuildListObjects", isInfo);
    SetActive("obj_jointype", isInfo);
    SetActive("obj_joinrequestcount", !isInfo);
    // Those of the other tab would stand there until the reply.
    _list->SetData(GuildManager::Guilds());
    // The list was just emptied, but that it is truly empty is known only from the reply, so the
    // text for it waits until then.
    SetActive("txt_guildempty", false);
    SetText("RequestCount", {});
    RequestGuildList(true);
}

void UIGuildListWindow::RequestGuildList(bool useCache) {
    // Cleared before RenewList runs, which would otherwise repeat the search instead of returning
    // to the tab's own list.
    _searchedName.clear();
    Element<InputField>("SearchInput")->SetTextSilently({});
    _list->MoveToScroll(0);
    RenewList(useCache);
}

void UIGuildListWindow::RenewList(bool useCache) {
    // A search is repeated without using the cache; only the lists of the two tabs pass `useCache`
    // on.
    if (!_searchedName.empty()) {
        return GuildManager::Instance().SendGuildListPacket(eGuildSearchType::Name, _searchedName);
    }
    GuildManager::Instance().SendGuildListPacket(
        _tab == eTopBarType::Info ? eGuildSearchType::Ranking : eGuildSearchType::JoinRequest, {}, useCache);
}

void UIGuildListWindow::Search(const std::string& name) {
    if (!name.empty()) {
        // Stored before sending, since ShowGuilds accepts only an answer whose name equals it.
        _searchedName = name;
        _list->MoveToScroll(0);
        GuildManager::Instance().SendGuildListPacket(eGuildSearchType::Name, name);
    } else if (!_searchedName.empty()) {
        // Emptying the field ends a search that is on show. If there was none, the list is already
        // right and nothing is sent.
        RequestGuildList(true);
    }
}

void UIGuildListWindow::ShowGuilds(eGuildSearchType type, GuildManager::Guilds guilds, const std::string& name) {
    // Answers can come late. If the player searches for "Nova" and then for "Orion", the one for
    // "Nova" is dropped because _searchedName is now "Orion"; one for the applications is dropped
    // once the first tab is back.
    bool isForRequests = type == eGuildSearchType::JoinRequest;
    // The player may have asked for something else since.
    if (isForRequests != (_tab == eTopBarType::Request) || name != _searchedName) return;
    if (isForRequests) {
        // Counted before rows are removed below, so it tells how many applications the server
        // holds: 3 of at most 5 reads "3/5".
        SetText("RequestCount", Format("{0}/{1}", guilds.size(), GuildManager::GetOption(eOptionType::MaxApply)));
    }
    // A search by name is never narrowed, so that a guild the player looks for is found even if it
    // can't be joined at once.
    bool isFiltered = type == eGuildSearchType::Ranking && Element<Toggle>("ShowImmediateToggle")->IsOn();
    std::erase_if(guilds, [isFiltered](const GuildSearchInfoPacket& guild) {
        return isFiltered ? guild.joinType != static_cast<uint8_t>(eGuildJoinType::AutoJoin) : guild.masterCharId == 0;
    });
    // Who withdraws applications may touch the same place again and again; a guild to join is read first.
    RenewRows(*_list, guilds, isForRequests ? Button::NoticeTime : ChangedPlace::ReactionTime);
    SetActive("txt_guildempty", guilds.empty());
    SetText("txt_guildempty", Localization::Get(EmptyListText(type)));
    // The player asked for this name, so a failed search is also announced; an empty tab shows
    // only its text.
    if (guilds.empty() && type == eGuildSearchType::Name) {
        UIManager::Instance().ShowSystemMessageLocalized(EmptyListText(type));
    }
}

void UIGuildListWindow::OnJoinReply(const SC_GuildJoin& reply) {
    bool isSuccess = reply.result == GuildResult::Success;
    // Success may arrive before the player's guild is known. An immediate join then falls through
    // and returns below, and the listener for guild updates opens the window later.
    if (isSuccess && GuildManager::Instance().HaveGuild()) return GuildManager::OpenWindow();
    bool isWithdrawal = reply.joinType == eGuildJoinType::Cancel;
    bool isRequest = isSuccess && reply.joinType == eGuildJoinType::NeedAccept;
    // Goes on for a withdrawal with any result, an accepted application, or a refusal that proves
    // the list wrong.
    if (!isWithdrawal && !isRequest && !IsListOutdated(reply.result)) return;
    // Shows the change at once instead of waiting for the renewed list. A refused withdrawal skips
    // this, as nothing has changed.
    if (isSuccess) ShowRequest(reply.guildId, isRequest);
    // The ranking is asked for anew, also after the search that may be shown.
    if (!isRequest) GuildManager::Instance().ClearRankingCache();
    RenewList(true);
}

void UIGuildListWindow::ShowRequest(int64_t guildId, bool isAsking) {
    GuildManager::Guilds guilds;
    // Works on a copy of the rows on show, which is then handed back to the list as a whole.
    for (const ListData& entry : _list->GetDataList()) guilds.push_back(*entry.Get<GuildSearchInfoPacket>());
    if (_tab == eTopBarType::Request) {
        // A new application has no row here to alter; the renewal that follows in OnJoinReply
        // brings it.
        if (isAsking) return;
        std::erase_if(guilds, [guildId](const GuildSearchInfoPacket& guild) { return guild.id == guildId; });
        // Goes through ShowGuilds so that the counter and the text for an empty list follow:
        // withdrawing one of three turns "3/5" into "2/5".
        return ShowGuilds(eGuildSearchType::JoinRequest, std::move(guilds), {});
    }
    for (GuildSearchInfoPacket& guild : guilds) {
        if (guild.id != guildId) continue;
        // The card treats either the flag or a time as an application, so both are set. Clearing
        // the time makes a withdrawal complete, and for a new application hides the remaining days
        // until the server sends the real time.
        guild.joinRequest = isAsking;
        guild.joinRequestTime = {};
    }
    RenewRows(*_list, guilds);
}

void UIGuildListWindow::OnRejoinCheck(const SC_GuildRejoinCoolTimeAction& reply) {
    if (reply.actionType != eGuildRejoinCoolTimeActionType::Check) return;
    // Having no waiting time at all is answered with a code of its own, which permits founding
    // just as Success does.
    bool mayFound = reply.result == GuildResult::Success || reply.result == GuildResult::NoExistGuildRejoinCoolTime;
    // TakePermission stands first so that it runs even when the answer is a refusal; swapped, the
    // pending request would be left standing.
    if (_founding.TakePermission() && mayFound) UIManager::Instance().ShowUI<UIGuildCreateWindow>(nullptr);
}

void UIGuildListWindow::FoundGuild() {
    if (GamePlayer::Get().TopLevel() >= GuildManager::GetOption(eOptionType::FoundLevel)) {
        // Asked for before the check is sent, so the permission is already pending when
        // OnRejoinCheck gets the answer.
        _founding = LateWindow::Ask();
        return GuildManager::SendGuildRejoinCheck();
    }
    UIManager::Instance().ShowSystemMessageLocalized("UI_GuildFound_Message_Fail_01");
}

}
