/*
 * Runs the window of fights and rankings: it switches between the tabs, asks for data and counts
 * down to the next board. OnShow subscribes to PvpHistoryContents, requests the board, opens the
 * tab in `_shown` and starts FollowBoard. Replies come back through OnChanged, which leads to
 * Refresh and from there to the visible panel. The panels read their data from PvpHistoryContents
 * themselves, so the window hands them nothing.
 */
#include "client/features/pvp/UIPvpHistoryWindow.h"

#include "client/core/text/Localization.h"
#include "client/core/util/ServerTime.h"
#include "client/features/pvp/PvpHistoryContents.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/WaitingSign.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UIPvpHistoryWindow, "UI/PvpHistory/UIPvpHistoryWindow.prefab");
// The rules need no more.
REGISTER_KIND(UIPvpSubPanel);

namespace {

// How long the server may take for a new board, in seconds,
constexpr float ComputingTime = 2;
// and how long it may leave a request without a reply until it gets another one.
constexpr TimeSpan AnswerTime(3600 * TimeSpan::TicksPerSecond);

constexpr bool ShowsBoard(ePvpHistoryMenu tab) {
    return tab == ePvpHistoryMenu::Main || tab == ePvpHistoryMenu::Ranking;
}

}

void UIPvpHistoryWindow::Init() {
    IsUseBackButton = true;
    for (size_t i = 0; i < Tabs; ++i) {
        auto tab = static_cast<ePvpHistoryMenu>(i);
        // Panels and toggles are found by the formatted enum value, so the names in the prefab
        // have to match the enum.
        _panels[i] = Element<UIPvpSubPanel>(Format("obj_{0}", tab));
        SetTabHandler(Format("toggle_menu_{0}", tab), [this, tab] { ShowTab(tab); });
    }
}

void UIPvpHistoryWindow::OnShow() {
    SetTopBar();
    PvpHistoryContents& history = PvpHistoryContents::Instance();
    ListenWhileShown(history.OnChanged, [this] { Refresh(); });
    ListenWhileShown(history.OnBoardMissing, [this] {
        // Only the tabs that need the board are left; a player who is on another tab stays there.
        if (ShowsBoard(_shown)) ShowTab(ePvpHistoryMenu::MyHistory);
    });
    // This has to come before ShowTab, which copies the reply for the waiting sign.
    _boardReply = PvpHistoryContents::ReqRanking();
    ShowTab(_shown);
    StartRoutine(FollowBoard());
}

void UIPvpHistoryWindow::OnClose() {
    PvpHistoryContents::Instance().ForgetDetail();
    RedDotManager::Instance().RemoveDirty(eRedDotFlag::PvpHistory);
    Close();
}

void UIPvpHistoryWindow::Refresh() {
    bool hasBoard = !PvpHistoryContents::Instance().GetRankingInfos().empty();
    for (ePvpHistoryMenu tab : {ePvpHistoryMenu::Main, ePvpHistoryMenu::Ranking}) {
        // Without a board its two tabs cannot be chosen. They open up again with the first
        // OnChanged that finds entries.
        UIUtil::Interactable(Element<Toggle>(Format("toggle_menu_{0}", tab)), hasBoard);
    }
    // Only the visible panel is updated. The others catch up when they are opened, since ShowTab
    // ends with Refresh.
    Panel().UpdateUI();
}

void UIPvpHistoryWindow::ShowTab(ePvpHistoryMenu tab) {
    PvpHistoryContents& history = PvpHistoryContents::Instance();
    history.ForgetDetail();
    _shown = tab;
    // Tabs are also opened from code, so the toggle has to follow. It does so silently, because
    // its handler would call ShowTab again.
    Element<Toggle>(Format("toggle_menu_{0}", tab))->SetOnSilently(true);
    for (const Ref<UIPvpSubPanel>& panel : _panels) panel->Object().SetActive(panel.Get() == &Panel());
    bool isOwn = tab == ePvpHistoryMenu::MyHistory;
    SetActive("lbl_RankingRefreshCausion", ShowsBoard(tab) || isOwn);
    AwaitedReply reply = isOwn ? history.ReqPvpHistoryList(false) : _boardReply;
    // The sign needs both conditions: nothing to show yet, and a reply that may still come. The
    // tabs without records or a board never count as blank.
    Element<WaitingSign>("waiting")->ShowWhile([=, &history] {
        bool isBlank = isOwn ? !history.IsHistoryKnown() : ShowsBoard(tab) && history.GetRankingInfos().empty();
        return isBlank && reply.IsAwaited();
    });
    Refresh();
}

Routine UIPvpHistoryWindow::FollowBoard() {
    DateTime nextRequest;
    while (true) {
        DateTime now = TroskUtil::ServerTime();
        TimeSpan left = PvpHistoryContents::Instance().NextRankingUpdateTime() - now;
        bool isDue = left.TotalSeconds() < 0.1;
        SetText("lbl_RankingRefreshCausion",
                isDue ? Localization::Get("갱신중..")
                      : Localization::Format("PVPAchive_TimeRemain_2", left.Minutes(), left.Seconds()));
        // A new update time in the future lifts the hold, so that the next board is requested as
        // soon as it is due.
        if (!isDue) nextRequest = {};
        if (isDue && now >= nextRequest) {
            // While the update time stays in the past, this holds back further requests for 3600
            // seconds: after one that fell due at 12:00:00, the next goes out no earlier than
            // 13:00:00. The label is still renewed by the loop.
            nextRequest = now + AnswerTime;
            co_await RealSeconds(ComputingTime);
            // The records are requested again only if their tab is open after the pause; the board
            // is requested in any case.
            if (_shown == ePvpHistoryMenu::MyHistory) PvpHistoryContents::Instance().ReqPvpHistoryList(true);
            PvpHistoryContents::ReqRanking();
        }
        co_await RealSeconds(1);
    }
}

}
