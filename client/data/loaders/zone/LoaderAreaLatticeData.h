#pragma once

#include "client/data/AreaLatticeData.h"
#include "client/data/loaders/zone/ZoneFileLoader.h"
#include "engine/base/Maths.h"

namespace vanta {

// How the servers find the area and the trigger at a position; the client has the shapes of the areas.
class LoaderAreaLatticeData : public ZoneFileLoader {
public:
    LoaderAreaLatticeData() : ZoneFileLoader("/SpawnData/{0}_areaLattice.bytes") {}

    // 0 in a zone without a lattice, -1 outside of it.
    int GetAreaId(int zoneId, Vector3 pos) const;
    int GetTriggerId(int zoneId, Vector3 pos) const;

private:
    void ReadZone(int zoneId, std::string_view bytes) override;

    OrderedMap<int, AreaLatticeData> _lattices;
};

}
