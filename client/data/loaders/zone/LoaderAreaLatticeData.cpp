/*
 * Finds the area or the trigger at a position in the zone's lattice, from x and z cut to whole
 * numbers; y plays no part.
 */
#include "client/data/loaders/zone/LoaderAreaLatticeData.h"

#include <cmath>

namespace vanta {
namespace {

// Toward zero. What is too far off for that, or no number, lies before every lattice.
int64_t Whole(float coordinate) {
    // 12.9 gives 12 and -12.9 gives -12. NaN fails the comparison and so never reaches the cast,
    // which would be undefined for it.
    return std::abs(coordinate) < 1e10f ? static_cast<int64_t>(coordinate) : -10'000'000'000;
}

}

int LoaderAreaLatticeData::GetAreaId(int zoneId, Vector3 pos) const {
    const AreaLatticeData* lattice = _lattices.Find(zoneId);
    return lattice ? lattice->GetArea(Whole(pos.x), Whole(pos.z)) : 0;
}

int LoaderAreaLatticeData::GetTriggerId(int zoneId, Vector3 pos) const {
    const AreaLatticeData* lattice = _lattices.Find(zoneId);
    return lattice ? lattice->GetTrigger(Whole(pos.x), Whole(pos.z)) : 0;
}

void LoaderAreaLatticeData::ReadZone(int zoneId, std::string_view bytes) {
    ByteReader reader(bytes);
    // An empty file adds no lattice, so the lookups give 0 for its zone.
    if (!bytes.empty()) _lattices.Add(zoneId, AreaLatticeData::ReadNew(reader));
}

}
