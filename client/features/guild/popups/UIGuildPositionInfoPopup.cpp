/*
 * Shows a fixed table of guild permissions, one card per line, under headings with the titles the
 * guild uses for its three grades. Init reads the titles and fills the list; nothing here follows
 * later changes.
 */
#include "client/features/guild/popups/UIGuildPositionInfoPopup.h"

#include <iterator>
#include <string_view>

#include "client/core/text/PlainText.h"
#include "client/features/guild/GuildManager.h"

namespace vanta {

REGISTER_KIND(UIGuildPositionInfoPopup, "UI/Guild/UIGuildPositionInfoPopup.prefab");

namespace {

struct GuildPermission {
    std::string_view nameKey;
    bool master;
    bool viceMaster;
    bool member;
};

// For display alone: changing a flag here changes the table the player sees, not what a grade is
// allowed to do.
constexpr GuildPermission GuildPermissions[] = {
    {"UI_GuildCare_AuthorityMenu_1", true, true, false},  {"UI_GuildCare_AuthorityMenu_2", true, true, false},
    {"UI_GuildCare_AuthorityMenu_3", true, true, false},  {"UI_GuildCare_AuthorityMenu_4", true, false, false},
    {"UI_GuildCare_AuthorityMenu_5", true, false, false}, {"UI_GuildCare_AuthorityMenu_6", true, true, false},
    {"UI_GuildCare_AuthorityMenu_7", true, false, false}, {"UI_GuildCare_AuthorityMenu_8", true, true, true},
    {"UI_GuildCare_AuthorityMenu_9", true, false, false},
};

}

void UIGuildPositionInfoPopup::Init() {
    SetCloseButton("btn_close");
    auto showTitle = [this](std::string_view key, eGuildMemberGrade grade) {
        SetText(key, PlainText(GuildManager::Instance().GradeToTitle(grade)));
    };
    showTitle("txt_master", eGuildMemberGrade::Master);
    showTitle("txt_vicemaster", eGuildMemberGrade::ViceMaster);
    showTitle("txt_member", eGuildMemberGrade::Member);
    _cardList.emplace(Element("obj_permissions"));
    _cardList->OnReloaded = [](int index, UICardGuildPositionInfo& card) {
        // The index stays within the table because Reload gets its size, so a new line needs no
        // other change than its entry.
        const GuildPermission& permission = GuildPermissions[index];
        card.SetData(permission.nameKey, permission.master, permission.viceMaster, permission.member);
    };
    _cardList->Reload(static_cast<int>(std::size(GuildPermissions)));
}

}
