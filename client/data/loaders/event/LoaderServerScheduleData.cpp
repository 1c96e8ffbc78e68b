/*
 * Loads the server schedule and reports rows that cannot work. Reading touches this table alone,
 * while Check also asks the task loader, whose rows must have been read by then.
 */
#include "client/data/loaders/event/LoaderServerScheduleData.h"

#include "client/data/loaders/event/LoaderServerEventTask.h"

namespace vanta {

void LoaderServerScheduleData::ReadStream() {
    _rows = GetDataObjects<ServerScheduleData>();
    _byId = KeyRows(_rows, &ServerScheduleData::Id);
}

void LoaderServerScheduleData::Check() const {
    for (const ServerScheduleData& row : _rows) {
        // Only game and inter servers may have a schedule. A row with another type gets this
        // report alone, and its task is not looked at.
        if (row.ServerType != eServerType::Game && row.ServerType != eServerType::Inter) {
            Report(row, "LoaderServerScheduleData() Wrong ServerType - ScheduleId({0}), ServerType({1})", row.Id,
                   row.ServerType);
        } else if (row.ServerEventTaskId >= 1 &&
                   !Get<LoaderServerEventTask>().GetServerEventTask(row.ServerEventTaskId)) {
            Report(
                row,
                "LoaderServerScheduleData() ServerEventTaskId is not exists - ScheduleId({0}), ServerEventTaskId({1})",
                row.Id, row.ServerEventTaskId);
        }
    }
}

}
