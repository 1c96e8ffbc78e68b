#pragma once

#include <functional>
#include <vector>

#include "client/data/Row.h"
#include "client/data/records/Event.h"
#include "client/ui/UIBase.h"

namespace vanta {

// A tab for each group of an attendance's days, such as months, and the hour at which a day begins.
class AttendanceTabs : public UICard {
public:
    // The player has chosen another one.
    std::function<void()> onSelected;

    // With new days it selects that group, or the first one as long as the group is unknown, which 0 stands for.
    void SetData(RowList<AttendCheckData> days, int group = 0);
    // Those of the selected group, in their order.
    RowList<AttendCheckData> SelectedDays() const;

protected:
    void Init() override;

private:
    RowList<AttendCheckData> _days;
    std::vector<int> _groups;
    bool _isGroupKnown = false;
    int _selected = 0;
};

}
