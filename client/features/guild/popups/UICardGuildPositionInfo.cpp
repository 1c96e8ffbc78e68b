/*
 * Fills one line of the permission table: a translated name, and for each of three grades a yes
 * mark or a no mark. Both marks are set each time, so a card that is filled again keeps nothing of
 * its last line.
 */
#include "client/features/guild/popups/UICardGuildPositionInfo.h"

#include "client/core/text/Localization.h"

namespace vanta {

REGISTER_KIND(UICardGuildPositionInfo, "UI/Guild/UICardGuildPositionInfo.prefab");

void UICardGuildPositionInfo::SetData(std::string_view nameStringKey, bool masterFlag, bool viceMasterFlag,
                                      bool memberFlag) {
    SetText("txt_name", Localization::Get(nameStringKey));
    SetActive("obj_master_yes", masterFlag);
    SetActive("obj_master_no", !masterFlag);
    SetActive("obj_vicemaster_yes", viceMasterFlag);
    SetActive("obj_vicemaster_no", !viceMasterFlag);
    SetActive("obj_member_yes", memberFlag);
    SetActive("obj_member_no", !memberFlag);
}

}
