/*
 * Shows the attendance rewards of one week of an event. Refresh hands the rows of the event's
 * group to the tabs, takes the selected week back from them and splits off its last day. Choosing
 * a tab simply runs Refresh again.
 */
#include "client/features/events/pages/UIWeekAttendance.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/event/LoaderAttendCheckData.h"

namespace vanta {

REGISTER_KIND(UIWeekAttendance, "UI/Event/WeekAttendance/UIWeekAttendance.prefab");

void UIWeekAttendance::Refresh() {
    const UserEventPacket* attendance = FindProgress(UserEventType::AttendEvent);
    if (!attendance) return;
    _attendance = *attendance;
    const auto& table = DataManager::Get<LoaderAttendCheckData>();
    Row<AttendCheckConfig> config = table.GetAttendConfigDataByEventId(Info().EventId);
    // Despite its name this is the group whose rows are looked up next, not a number of weeks.
    int weeks = CellOf(config, &AttendCheckConfig::AttendCheckGroup);
    _tabs->SetData(table.GetAttendCheckDataListByAttendGroup(weeks, eAttendType::Event));

    _days = _tabs->SelectedDays();
    SetActive("obj_final", !_days.empty());
    // Of seven days the seventh goes to obj_final and six stay for the list. A week without days
    // hides obj_final and reloads with 0.
    if (!_days.empty()) {
        Element<UICardEventAttendanceSlot>("obj_final")->SetData(*_days.back(), _attendance);
        _days.pop_back();
    }
    _attendCards->Reload(static_cast<int>(_days.size()));
}

void UIWeekAttendance::Init() {
    _tabs = Element<AttendanceTabs>("obj_tabs");
    _tabs->onSelected = [this] { Refresh(); };
    _attendCards.emplace(Element("obj_listslots"));
    _attendCards->OnReloaded = [this](int index, UICardEventAttendanceSlot& card) {
        card.SetData(*_days[index], _attendance);
    };
}

}
