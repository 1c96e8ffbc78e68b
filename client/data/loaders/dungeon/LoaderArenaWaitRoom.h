/*
 * Loads the arena waiting room table and hands out its first row; further rows are held but not
 * offered.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Arena.h"

namespace vanta {

class LoaderArenaWaitRoom : public BaseLoader {
public:
    // Only the first row counts.
    Row<ArenaWaitRoom> GetArenaWaitRoomData() const { return _rows.At(0); }

private:
    void ReadStream() override { _rows = GetDataObjects<ArenaWaitRoom>(); }

    Sheet<ArenaWaitRoom> _rows;
};

}
