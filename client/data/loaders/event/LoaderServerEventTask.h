/*
 * Keeps the table of server event tasks, in table order and by id. LoaderServerScheduleData looks
 * tasks up here when it checks its own references.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Schedule.h"

namespace vanta {

class LoaderServerEventTask : public BaseLoader {
public:
    Row<ServerEventTask> GetServerEventTask(int id) const { return _byId[id]; }
    Sheet<ServerEventTask> GetServerEventTaskList() const { return _rows; }

private:
    void ReadStream() override {
        _rows = GetDataObjects<ServerEventTask>();
        _byId = KeyRows(_rows, &ServerEventTask::Id);
    }

    Sheet<ServerEventTask> _rows;
    RowMap<int, ServerEventTask> _byId;
};

}
