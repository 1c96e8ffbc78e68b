/*
 * Keeps the mix draw rows by rank. PetDrawLoader checks the pets they offer, through the _rows
 * that ReadStream fills.
 */
#pragma once

#include "client/data/loaders/pet/PetDrawLoader.h"

namespace vanta {

class LoaderPetMixdrawData : public PetDrawLoader<PetMixdrawData> {
public:
    Row<PetMixdrawData> GetPetMixdrawData(int rank) const { return _byRank[rank]; }
    Sheet<PetMixdrawData> GetPetMixdrawDataList() const { return _rows; }

private:
    void ReadStream() override {
        _rows = GetDataObjects<PetMixdrawData>();
        _byRank = KeyRows(_rows, &PetMixdrawData::Rank);
    }

    RowMap<int, PetMixdrawData> _byRank;
};

}
