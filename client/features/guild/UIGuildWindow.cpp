/*
 * Runs the guild screen as a set of tabs, with _topbarMenu recording the one on show. Toggles, the
 * skill shortcut from the info tab and the rank check all go through ShowTab, which switches the
 * content objects by the GuildTabs table. Init wires the toggles and child panels; OnShow attaches
 * to GuildManager's events, settles which tab may be shown, and only then asks for the guild's
 * information, so its listeners are in place before an answer comes.
 */
#include "client/features/guild/UIGuildWindow.h"

#include "client/features/guild/GuildManager.h"
#include "client/features/guild/tabs/GuildInfoTab.h"
#include "client/features/guild/tabs/GuildSkillResult.h"
#include "client/features/guild/tabs/GuildSkillTab.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(UIGuildWindow, "UI/Guild/UIGuildWindow.prefab");

namespace {

using GuildMenu = UIGuildWindow::eGuildWindowMenu;

struct GuildTabKeys {
    GuildMenu menu;
    std::string_view toggle;
    std::string_view content;
};

// Init and ShowTab both walk this table, so a tab without a row here gets no toggle handler and
// its content is never switched on or off.
constexpr GuildTabKeys GuildTabs[] = {
    {GuildMenu::Info, "tgl_topbar_info", "GuildInfo"},
    {GuildMenu::Member, "tgl_topbar_member", "Member"},
    {GuildMenu::Ranking, "tgl_topbar_ranking", "obj_ranking_root"},
    {GuildMenu::JoinRequest, "tgl_topbar_request", "Apply"},
    {GuildMenu::Skill, "tgl_topbar_skill", "obj_skillroot"},
    {GuildMenu::Place, "tgl_topbar_place", "obj_place_root"},
};

}

void UIGuildWindow::Init() {
    IsUseBackButton = true;
    for (const GuildTabKeys& tab : GuildTabs) {
        SetToggleChangeHandler(tab.toggle, [this, menu = tab.menu](bool isOn) {
            if (isOn) ShowTab(menu);
        });
    }
    // Stays hidden until a list of requesters arrives that is not empty.
    SetActive("obj_request_reddot", false);
    Element<GuildInfoTab>("GuildInfo")->onSkills = [this](eSkillTabType type) { ShowSkills(type); };
    Element<GuildSkillResult>("obj_skillresult")->onClose = [this] {
        // The bag may have been told of the price only after the outcome.
        if (_topbarMenu == GuildMenu::Skill) Element<GuildSkillTab>("obj_skillroot")->UpdateSkillEnchantInformation();
    };
}

void UIGuildWindow::OnShow() {
    SetTopBar();
    GuildManager& guild = GuildManager::Instance();
    ListenWhileShown(guild.CloseHandler, [this] {
        // They are all about the guild.
        UIManager::Instance().ClosePopupUI();
        Close();
    });
    ListenWhileShown(guild.OnMyGuildUpdate, [this] { ValidateTopBarPermission(); });
    ListenWhileShown(guild.OnGuildJoinRequesterReceive, [this](const GuildManager::Recruits& requesters) {
        SetActive("obj_request_reddot", !requesters.empty());
    });
    ListenWhileShown(guild.OnGuildNotify, [](eGuildNotifyType type, int64_t) {
        // Maybe one whom another officer has accepted.
        bool isNew = type == eGuildNotifyType::MemberJoin;
        // The answer to this request reaches the listener for requesters above, which then sets
        // the red dot again from the new list.
        if (isNew && GuildManager::Instance().AmI_Officer()) GuildManager::SendGuildJoinRequesterInfo();
    });
    ValidateTopBarPermission();
    // True only before a tab was first chosen. Later shows keep the tab the player left, unless
    // the check just above has moved them off the join requests.
    if (_topbarMenu == GuildMenu::None) ShowTab(GuildMenu::Info);
    GuildManager::SendGuildInfo();
}

// The result of an attempt with a skill covers the screen.
void UIGuildWindow::OnStackBackBtn(BackButton& back) {
    Ref<GuildSkillResult> result = Element<GuildSkillResult>("obj_skillresult");
    // With no result on show, `back` stays as the caller passed it, so the press is handled in the
    // ordinary way.
    if (!result->IsPanelShown()) return;
    back = {false, false};
    result->ClosePanel();
}

void UIGuildWindow::OnClose() {
    RedDotManager::Instance().RemoveDirty(eRedDotFlag::Guild);
    Close();
}

void UIGuildWindow::ShowTab(eGuildWindowMenu tab) {
    // The new tab is stored before the comparison, so asking for the current one changes nothing.
    // From Info, ShowTab(Skill) stores Skill, turns on its toggle, activates obj_skillroot and
    // deactivates the other contents; a second call returns here.
    if (std::exchange(_topbarMenu, tab) == tab) return;
    for (const GuildTabKeys& keys : GuildTabs) {
        if (keys.menu == tab) Element<Toggle>(keys.toggle)->SetOnSilently(true);
        SetActive(keys.content, keys.menu == tab);
    }
}

void UIGuildWindow::ValidateTopBarPermission() {
    bool isOfficer = GuildManager::Instance().AmI_Officer();
    SetActive("tgl_topbar_request", isOfficer);
    // The player may have lost the rank while it is shown.
    if (!isOfficer && _topbarMenu == GuildMenu::JoinRequest) ShowTab(GuildMenu::Info);
}

void UIGuildWindow::ShowSkills(eSkillTabType type) {
    // If the skill tab is already open this does nothing, but the list below still changes to the
    // wanted type.
    ShowTab(GuildMenu::Skill);
    Element<GuildSkillTab>("obj_skillroot")->SetPassiveSkillList(type);
}

}
