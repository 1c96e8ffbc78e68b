/*
 * Plays the queued taunts one at a time and closes the message after the last. The queue belongs
 * to PvpHistoryContents and is used by reference, so taunts that are added while one is on screen
 * are played in the same run.
 */
#include "client/features/pvp/UIPvpHistoryHUDMessage.h"

#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/features/pvp/PvpHistoryContents.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(UIPvpHistoryHUDMessage, "UI/PvpHistory/UIPvpHistoryHUDMessage.prefab");

namespace {

constexpr float TauntSeconds = 3;

bool IsOnWinnersSide(eTauntTargetType type) {
    // This is a range check, so the types of the winner's side have to stay next to each other in
    // the enum, from Winner to WinnerFriend.
    return type >= eTauntTargetType::Winner && type <= eTauntTargetType::WinnerFriend;
}

}

void UIPvpHistoryHUDMessage::OnShow() {
    StartRoutine(PlayMessages());
}

Routine UIPvpHistoryHUDMessage::PlayMessages() {
    std::deque<SC_PvpHistoryTaunt>& queue = PvpHistoryContents::Instance().TauntMessageQueue;
    while (!queue.empty()) {
        SC_PvpHistoryTaunt taunt = TakeFirst(queue);
        bool isVictory = IsOnWinnersSide(taunt.type);
        // So that the next one appears anew, also in the same style.
        SetActive("obj_win", false);
        SetActive("obj_lose", false);
        SetActive(isVictory ? "obj_win" : "obj_lose", true);
        SetText(
            isVictory ? "lbl_win" : "lbl_lose",
            Localization::Format("Taunt_Massege_Boilerplate", PlainText(taunt.winnerName), PlainText(taunt.loserName)));
        // The loop looks at the queue again only after this pause, so the last taunt also stays
        // for its full time before the window closes.
        co_await Seconds(TauntSeconds);
    }
    Close();
}

}
