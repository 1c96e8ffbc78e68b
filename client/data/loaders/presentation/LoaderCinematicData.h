/*
 * Keeps the cinematic rows by their Id: ReadStream fills the map, and the getter looks a row up in
 * it.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Camera.h"

namespace vanta {

class LoaderCinematicData : public BaseLoader {
public:
    Row<CinematicData> GetCinematicData(int id) const { return _cinematics[id]; }

private:
    void ReadStream() override { _cinematics = KeyRows(GetDataObjects<CinematicData>(), &CinematicData::Id); }

    RowMap<int, CinematicData> _cinematics;
};

}
