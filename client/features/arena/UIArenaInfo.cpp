/*
 * Shows the score of an arena round and counts down its time once a second. SetStage chooses the
 * elements for the stage, and the point setters fill them without checking which stage is shown.
 * The countdown ends by itself when the arena stops playing, so RefreshTime starts it anew when
 * the window is shown, when the stage is set and when ArenaContents reports a change.
 */
#include "client/features/arena/UIArenaInfo.h"

#include "client/core/Waiters.h"
#include "client/core/util/ServerTime.h"
#include "client/features/arena/ArenaContents.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UIArenaInfo, "UI/Arena/UIArenaInfo.prefab");

namespace {

// The scores that fill a gauge.
constexpr float FullMonsterScore = 1000;
constexpr float FullKillScore = 100;

std::string_view TimeKey(eArenaStage stage) {
    // The third and fourth rounds have a time label of their own, and the others share one.
    if (stage == eArenaStage::KillCountMission) return "lbl_round3time";
    return stage == eArenaStage::DeathMatch ? "lbl_round4time" : "lbl_roundtime";
}

}

void UIArenaInfo::SetStage(eArenaStage stage) {
    bool isFlags = stage == eArenaStage::BattleFlag;
    bool isMonsters = stage == eArenaStage::DefeatMonster;
    // The first two rounds share this panel and differ only in the score elements inside it.
    SetActive("obj_Round", isFlags || isMonsters);
    for (const char* score : {"lbl_leftround1", "lbl_rightround1"}) SetActive(score, isFlags);
    for (const char* score : {"obj_leftround2", "obj_rightround2"}) SetActive(score, isMonsters);
    SetActive("obj_Round_3", stage == eArenaStage::KillCountMission);
    SetActive("obj_Round_4", stage == eArenaStage::DeathMatch);
    RefreshTime();
}

void UIArenaInfo::RefreshTime() {
    StartRoutine(_coUpdateTime, coUpdateTime());
}

void UIArenaInfo::SetRound1Point(int32_t team1, int32_t team2) {
    SetText("lbl_leftround1", Format("{0:N0}", team1));
    SetText("lbl_rightround1", Format("{0:N0}", team2));
}

void UIArenaInfo::SetRound2Point(int32_t team1, int32_t team2) {
    SetText("lbl_leftround2", Format("{0:N0}", team1));
    SetText("lbl_rightround2", Format("{0:N0}", team2));
    // The cast keeps the fraction: 250 of 1000 fills a quarter of the gauge.
    Element<Image>("img_left2gage")->SetFill(static_cast<float>(team1) / FullMonsterScore);
    Element<Image>("img_right2gage")->SetFill(static_cast<float>(team2) / FullMonsterScore);
}

void UIArenaInfo::SetRound3Point(int32_t point) {
    // The 100 in the text has to match FullKillScore: 45 points read "45 / 100" and fill 0.45 of
    // the gauge.
    SetText("lbl_round3point", Format("{0} / 100", point));
    Element<Image>("img_round3gage")->SetFill(static_cast<float>(point) / FullKillScore);
}

void UIArenaInfo::SetRound4Point(int32_t point) {
    SetText("lbl_round4", Format("{0} / 100", point));
}

void UIArenaInfo::OnShow() {
    ListenWhileShown(ArenaContents::Instance().OnChanged, [this] { RefreshTime(); });
    RefreshTime();
}

Routine UIArenaInfo::coUpdateTime() {
    const ArenaContents& arena = ArenaContents::Instance();
    while (arena.ArenaState() == eArenaState::Playing) {
        // While the state is Playing there is a current round. It is fetched again after each
        // wait, because SetRound may have replaced the record in the meantime, and a reference
        // kept from before would dangle.
        const ArenaRoundStepBase& round = *arena.CurrentRoundInfo();
        double left = (round.EndTime - TroskUtil::ServerTime()).TotalSeconds();
        // Once the time is up, the last text stays and the loop runs on until the state changes.
        if (left > 0) SetText(TimeKey(round.RoundStage), UIUtil::GetTimeString2(left));
        co_await Waiters::Seconds(1);
    }
}

}
