/*
 * Turns each row into the list of used values from its numbered TargetId columns and files that
 * list once under the row's Id.
 */
#include "client/data/loaders/quest/LoaderMissionTargetGroup.h"

#include "client/data/Columns.h"
#include "client/data/records/Quest.h"

namespace vanta {

void LoaderMissionTargetGroup::ReadStream() {
    auto targets = NumberedColumns<int32_t, MissionTargetGroup>("TargetId{0:D2}");
    Sheet<MissionTargetGroup> rows = GetRequiredDataObjects<MissionTargetGroup>();
    _targets.Reserve(rows.Size());
    for (const MissionTargetGroup& row : rows) AddUnique(_targets, row.Id, row, UsedValues(targets, row));
}

}
