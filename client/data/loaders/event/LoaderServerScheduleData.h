/*
 * Offers the server schedule by id or whole, in table order. Check reports faulty rows, so the
 * getters return them like the others.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Schedule.h"

namespace vanta {

class LoaderServerScheduleData : public BaseLoader {
public:
    Row<ServerScheduleData> GetServerScheduleData(int id) const { return _byId[id]; }
    Sheet<ServerScheduleData> GetServerScheduleDataList() const { return _rows; }

private:
    void ReadStream() override;
    void Check() const override;

    Sheet<ServerScheduleData> _rows;
    RowMap<int, ServerScheduleData> _byId;
};

}
