/*
 * Serves the pet mix rows, either the one of a rank or the whole table.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Pet.h"

namespace vanta {

class LoaderPetMixData : public BaseLoader {
public:
    Row<PetMixData> GetPetMixData(eItemRank rankType) const { return _byRank[rankType]; }
    Sheet<PetMixData> GetPetMixDataList() const { return _rows; }

private:
    void ReadStream() override;
    void Check() const override;

    Sheet<PetMixData> _rows;
    /* Keyed by MixRankType, not by Id. */
    RowMap<eItemRank, PetMixData> _byRank;
};

}
