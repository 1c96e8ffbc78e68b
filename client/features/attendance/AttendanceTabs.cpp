/*
 * Splits the attendance days into groups, gives each of the first four a tab, and hands out the
 * days of the selected one. SetData builds the groups and picks a tab, after which the toggles
 * change _selected and call onSelected.
 */
#include "client/features/attendance/AttendanceTabs.h"

#include <algorithm>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/event/LoaderAttendCheckData.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(AttendanceTabs);

namespace {

constexpr int MaxAttendanceTabs = 4;

std::string AttendanceTab(int index) {
    return Format("tgl{0}", index);
}

}

void AttendanceTabs::SetData(RowList<AttendCheckData> days, int group) {
    // The same days leave the player's tab alone. The exception is the first group other than 0,
    // which may arrive after the days and still has to select its tab.
    if (_days == days && (_isGroupKnown || group == 0)) return;
    _isGroupKnown = group != 0;
    _days = std::move(days);
    _groups = Distinct(_days, [](Row<AttendCheckData> day) { return day->Group; });
    _groups.resize(std::min<size_t>(_groups.size(), MaxAttendanceTabs));

    const auto& table = DataManager::Get<LoaderAttendCheckData>();
    for (int i = 0; i < MaxAttendanceTabs; ++i) {
        bool isUsed = i < std::ssize(_groups);
        // A single group needs no tab to choose from, but its label is set and it is selected all
        // the same.
        SetActive(AttendanceTab(i), isUsed && _groups.size() > 1);
        if (isUsed) SetText(Format("lbl_tgl{0}", i), Localization::Get(table.GetGroupNameByGroup(_groups[i])));
    }
    auto meant = std::ranges::find(_groups, group);
    // A group without a tab falls back to the first one.
    _selected = meant == _groups.end() ? 0 : static_cast<int>(meant - _groups.begin());
    // Silent, so that filling the tabs does not call onSelected.
    Element<Toggle>(AttendanceTab(_selected))->SetOnSilently(true);
}

RowList<AttendCheckData> AttendanceTabs::SelectedDays() const {
    RowList<AttendCheckData> days;
    for (Row<AttendCheckData> day : _days) {
        // Without days the loop does not run, so an empty _groups is not indexed.
        if (day->Group == _groups[_selected]) days.push_back(day);
    }
    // Stable, so days with the same count keep their order.
    std::ranges::stable_sort(days, {}, [](Row<AttendCheckData> day) { return day->DayCheckCount; });
    return days;
}

void AttendanceTabs::Init() {
    SetText("dayTerm", Localization::Format("UI_EventCheck_DayTerm", LoaderAttendCheckData::attnedHour));
    for (int i = 0; i < MaxAttendanceTabs; ++i) {
        SetActive(AttendanceTab(i), false);
        SetToggleChangeHandler(AttendanceTab(i), [this, i](bool isOn) {
            // Compares the former tab with the new one, so switching on the tab already selected
            // calls nothing. Switching off leaves _selected alone.
            if (isOn && std::exchange(_selected, i) != i) onSelected();
        });
    }
}

}
