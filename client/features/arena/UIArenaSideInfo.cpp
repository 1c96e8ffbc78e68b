/*
 * Writes a title and a line of text on how the player stands, choosing both by the stage of the
 * arena.
 */
#include "client/features/arena/UIArenaSideInfo.h"

#include "client/core/text/Localization.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UIArenaSideInfo, "UI/Arena/UIArenaSideInfo.prefab");

void UIArenaSideInfo::SetSideInfo(eArenaStage stage, int value1, int value2) {
    std::string title;
    std::string text;
    if (stage == eArenaStage::BattleFlag || stage == eArenaStage::DefeatMonster) {
        title = Localization::Format("UI_Featured_Arena_BettlePoint", value1);
        text = Localization::Format("UI_Featured_Arena_Rank", value2);
    } else if (stage == eArenaStage::KillCountMission) {
        title = Localization::Get("UI_Featured_Arena_NextRoundCondition");
        text = Localization::Format("UI_Featured_Arena_KillCount", value1, value2);
    } else if (stage == eArenaStage::DeathMatch) {
        // Here value1 is a time in seconds and value2 is not used. The text stays empty, which
        // clears the line below the title.
        title = Localization::Format("UI_Featured_Arena_EndTime", UIUtil::GetTimeString2(value1));
    }
    // For any other stage, such as Waiting, both strings are empty, so nothing of the former stage
    // remains.
    SetText("lbl_title", title);
    SetText("lbl_text", text);
}

}
