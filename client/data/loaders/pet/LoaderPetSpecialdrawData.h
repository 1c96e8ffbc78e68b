/*
 * Keeps the special draw rows by rank. The check of their pets is inherited from PetDrawLoader and
 * reads the _rows that ReadStream sets here.
 */
#pragma once

#include "client/data/loaders/pet/PetDrawLoader.h"

namespace vanta {

class LoaderPetSpecialdrawData : public PetDrawLoader<PetSpecialdrawData> {
public:
    Row<PetSpecialdrawData> GetPetSpecialdrawData(int rank) const { return _byRank[rank]; }
    Sheet<PetSpecialdrawData> GetPetSpecialdrawDataList() const { return _rows; }

private:
    void ReadStream() override {
        _rows = GetDataObjects<PetSpecialdrawData>();
        _byRank = KeyRows(_rows, &PetSpecialdrawData::Rank);
    }

    RowMap<int, PetSpecialdrawData> _byRank;
};

}
