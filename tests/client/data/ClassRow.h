/*
 * Builds a class record from three class ids, so that a test gives these and leaves the rest to
 * fixed values or the record's defaults.
 */
#pragma once

#include "client/data/records/Class.h"

namespace vanta {

// With the attack skills 11 to 15, and 16 for bare hands.
inline ClassData ClassRow(int base, int first, int second) {
    // Id repeats the first class id, and the symbols are negated ids: ClassRow(1, 2, 3) has Id 2
    // and symbols -1, -2 and -3.
    return {.Id = first,
            .BaseClassId = base,
            .BaseClassSymbol = -base,
            .FirstClassId = first,
            .FirstClassSymbol = -first,
            .SecondClassId = second,
            .SecondClassSymbol = -second,
            .BaseBAREHANDATTACK1ID = 16,
            .BaseBAREHANDATTACK2ID = 16,
            .BaseATTACK1ID = 11,
            .BaseATTACK2ID = 12,
            .CriticalATTACK3ID = 13,
            .CriticalATTACK4ID = 14,
            .CriticalATTACK5ID = 15,
            .BaseBAREHANDATTACK1Rate = 6000,
            .BaseBAREHANDATTACK2Rate = 4000};
}

}
