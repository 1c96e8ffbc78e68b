/*
 * Shows one recorded fight in a list and offers the answer to it: a taunt after a win, revenge
 * after a loss, nothing after an assist. UpdateItemData copies the record into _record, which the
 * button handlers read at the time of the click, so a reused card acts on the fight it shows now.
 * Costs and time windows come from the constant config by name. A click on an answer checks the
 * balance, asks the player and only then sends the request through PvpHistoryContents.
 */
#include "client/features/pvp/UICardPVPRecordList.h"

#include "client/core/PopupParam.h"
#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/pvp/PvpHistoryContents.h"
#include "client/features/pvp/ReactionCountdown.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/cards/UIGuildAndClassSet.h"

namespace vanta {

REGISTER_KIND(UICardPVPRecordList, "UI/PvpHistory/UICardPVPRecordList.prefab");

namespace {

int32_t ReactionRule(std::string_view name) {
    return DataManager::Get<LoaderConstantConfig>().Expect(name).Value1;
}

// The question holds its own copy of the record, since the card may show another fight before the
// player decides. A plain function pointer is enough for the request, as both ReqPvpTaunt and
// ReqPvpRevenge are static.
void AskToReact(std::string_view title, std::string_view body, const PvpHistoryListPacket& record,
                void (*react)(const PvpHistoryListPacket&)) {
    UIManager::Instance().ShowPopup(PopupYesNoParam{.title = std::string(title),
                                                    .body = Localization::Format(body, PlainText(record.name)),
                                                    .yes = "UI_Common_Button_1",
                                                    .no = "UI_Common_Button_2",
                                                    .onYes = [record, react] { react(record); }});
}

}

void UICardPVPRecordList::Init() {
    SetButtonClickHandler("btn_openDetailPopup", [this] { PvpHistoryContents::Instance().ReqPvpDetailInfo(_record); });
    SetButtonClickHandler("btn_laugh", [this] { OnClickTaunt(); });
    SetButtonClickHandler("btn_revenge", [this] { OnClickRevenge(); });
}

void UICardPVPRecordList::UpdateItemData(const ListData& data) {
    const auto* record = data.Get<PvpHistoryListPacket>();
    Object().SetActive(record != nullptr);
    if (!record) return;
    _record = *record;
    std::string end;
    record->BattleEndTime.AppendTo(end, "yyyy.MM.dd\nHH:mm");
    SetText("lbl_recordTime", end);
    Element<UIGuildAndClassSet>("obj_who")->SetData(record->classType, record->name, record->crestId,
                                                    record->guildName);
    SetActive("obj_win", record->battleResult == eBattleResult::Win);
    SetActive("obj_lose", record->battleResult == eBattleResult::Lose);
    SetActive("obj_assist", record->battleResult == eBattleResult::Assist);
    ShowReaction();
}

void UICardPVPRecordList::ShowReaction() {
    bool isWin = _record.battleResult == eBattleResult::Win;
    bool isLoss = _record.battleResult == eBattleResult::Lose;
    SetActive("obj_reaction", isWin || isLoss);
    if (!isWin && !isLoss) return;
    SetActive("btn_laugh", isWin);
    SetActive("btn_revenge", isLoss);
    SetActive("obj_costgold", isWin);
    SetActive("obj_costdia", isLoss);
    SetText("lbl_cost", Format("{0:N0}", ReactionRule(isWin ? "PVPTauntCost" : "PVPRevengeCost")));
    // The total for a win is fixed at 1; for a loss it comes from the config. With one revenge
    // left of a configured 3 it reads 1/3.
    SetText(isWin ? "lbl_laughRemainCount" : "lbl_revengeRemainCount",
            Localization::Format("( <color=#ffbb51>{0}</color>/{1}회 )", _record.reactionCount,
                                 isWin ? 1 : ReactionRule("PVPRevengeCount")));

    auto button = Element<Button>(isWin ? "btn_laugh" : "btn_revenge");
    // Set before the countdown starts, so that its callback has the last word once the time is
    // over.
    UIUtil::Interactable(button, _record.reactionCount > 0);
    // The time counts from the end of the fight, not from when the card is shown: with 3600
    // seconds, a fight that ended at 12:00 can be answered until 13:00.
    int32_t seconds = ReactionRule(isWin ? "PVPTauntActiveTime" : "PVPRevengeActiveTime");
    Element<Countdown>("lbl_remainTime")
        ->Start(VantaCommon::AddTime(_record.BattleEndTime, TimeSpan::FromSeconds(seconds)),
                [button] { UIUtil::Interactable(button, false); });
}

void UICardPVPRecordList::OnClickTaunt() {
    // The currency checked has to agree with what ShowReaction displays: gold for a taunt,
    // diamonds for revenge.
    if (!UIUtil::CheckBalance(ePriceType::Gold, ReactionRule("PVPTauntCost"))) {
        return UIManager::Instance().ShowGoldReqPopup();
    }
    AskToReact("PVPAchive_Taunt", "PVPAchive_Taunt_PopUp_Desc", _record, PvpHistoryContents::ReqPvpTaunt);
}

void UICardPVPRecordList::OnClickRevenge() {
    int32_t cost = ReactionRule("PVPRevengeCost");
    if (!UIUtil::CheckBalance(ePriceType::Diamond, cost)) return UIManager::Instance().ShowCashReqPopup(cost);
    AskToReact("PVPAchive_Revenge", "PVPAchive_Revenge_PopUp_Desc", _record, PvpHistoryContents::ReqPvpRevenge);
}

}
