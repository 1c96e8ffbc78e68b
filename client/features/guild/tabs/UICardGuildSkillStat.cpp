/*
 * Fills a line with the localized name of a stat and its bonus, each time its list is reloaded.
 */
#include "client/features/guild/tabs/UICardGuildSkillStat.h"

#include "client/core/text/Localization.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UICardGuildSkillStat, "UI/Guild/UICardGuildSkillStat.prefab");

void UICardGuildSkillStat::OnReloaded(const StatOption& stat) {
    SetText("txt_statname", Localization::Get(CellOf(stat.Data, &StatData::Name)));
    SetText("txt_statvalue", UIUtil::ToBonusString(stat));
}

}
