/*
 * Fills one row of the fight popup with a participant's class, name and damage. Whatever is not an
 * assist gets the kill mark, so the caller has to leave out the losers.
 */
#include "client/features/pvp/UICardPopupDetailList.h"

#include "client/ui/cards/UIGuildAndClassSet.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardPopupDetailList, "UI/PvpHistory/UICardPopupDetailList.prefab");

void UICardPopupDetailList::OnReloaded(const PvpHistoryPacket& attacker) {
    bool isAssist = attacker.battleResult == eBattleResult::Assist;
    SetActive("obj_kill", !isAssist);
    SetActive("obj_assist", isAssist);
    SetText("lbl_damage", Format("{0:N0}", attacker.damage));
    Element<UIGuildAndClassSet>("obj_who")->SetData(attacker.classType, attacker.name);
}

}
