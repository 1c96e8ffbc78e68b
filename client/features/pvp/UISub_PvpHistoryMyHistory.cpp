/*
 * Lists the player's fights, narrowed to one outcome if a filter is chosen. UpdateUI builds the
 * list anew from PvpHistoryContents each time, so new records and a new filter take the same path.
 * The filter stays in `_filter` between updates.
 */
#include "client/features/pvp/UISub_PvpHistoryMyHistory.h"

#include <vector>

#include "client/features/pvp/PvpHistoryContents.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UISub_PvpHistoryMyHistory);

namespace {

bool Passes(ePvpHistoryFilter filter, eBattleResult result) {
    using enum ePvpHistoryFilter;
    // A result other than these three appears only under All.
    return filter == All || (filter == Kill && result == eBattleResult::Win) ||
           (filter == Death && result == eBattleResult::Lose) || (filter == Assist && result == eBattleResult::Assist);
}

}

void UISub_PvpHistoryMyHistory::Init() {
    using enum ePvpHistoryFilter;
    for (ePvpHistoryFilter filter : {All, Kill, Death, Assist}) {
        SetToggleChangeHandler(Format("toggle_historyFilter_{0}", filter), [this, filter](bool isOn) {
            // The toggle that goes off is ignored; the one that goes on brings the new filter.
            if (isOn) OnChangedToggleFilter(filter);
        });
    }
}

void UISub_PvpHistoryMyHistory::UpdateUI() {
    const PvpHistoryContents& history = PvpHistoryContents::Instance();
    std::vector<PvpHistoryListPacket> shown;
    for (const PvpHistoryListPacket& record : history.GetHistoryList()) {
        if (Passes(_filter, record.battleResult)) shown.push_back(record);
    }
    // An empty list means nothing until the records are known, so the notice waits for them. It
    // also appears when there are fights but none passes the filter.
    SetActive("obj_empty", shown.empty() && history.IsHistoryKnown());
    Element<ReusableScrollRect>("scroll_history")->SetData(shown);
}

void UISub_PvpHistoryMyHistory::OnChangedToggleFilter(ePvpHistoryFilter filter) {
    if (filter == _filter) return;
    _filter = filter;
    UpdateUI();
    // Only a new filter asks for the top of the list; an update with new records does not, so it
    // does not pull the reader away.
    Element<ReusableScrollRect>("scroll_history")->MoveToScroll(0);
}

}
