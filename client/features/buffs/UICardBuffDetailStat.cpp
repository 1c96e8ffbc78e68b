/*
 * Shows either a stat with its value or an explanation; each SetData switches the labels first, so
 * a pooled line keeps nothing of its last use visible.
 */
#include "client/features/buffs/UICardBuffDetailStat.h"

#include "client/core/text/Localization.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UICardBuffDetailStat, "UI/Buff/UICardBuffDetailStat.prefab");

void UICardBuffDetailStat::SetData(const StatOption& stat) {
    ShowStat(true);
    SetText("txt_statname", Localization::Get(CellOf(stat.Data, &StatData::Name)));
    // A stat without a row gets an empty value.
    SetText("txt_statvalue", stat.Data ? UIUtil::ToStatValueString(*stat.Data, stat.Value) : "");
}

void UICardBuffDetailStat::SetData(std::string_view desc) {
    ShowStat(false);
    SetText("txt_explain", Localization::Get(desc));
}

void UICardBuffDetailStat::ShowStat(bool show) {
    SetActive("txt_statname", show);
    SetActive("txt_statvalue", show);
    SetActive("txt_explain", !show);
}

}
