/*
 * Finds a redraw row by id or by rank and redraw number, and tells the highest number of a rank.
 * PetDrawLoader checks the pets in _rows.
 */
#pragma once

#include "client/data/loaders/pet/PetDrawLoader.h"

namespace vanta {

class LoaderPetRedrawData : public PetDrawLoader<PetRedrawData> {
public:
    Row<PetRedrawData> GetPetRedrawData(int id) const { return _byId[id]; }
    // The first redraw has the number 1.
    Row<PetRedrawData> GetPetRedrawData(int rank, int redrawCount) const { return _byRank[rank][redrawCount]; }
    int GetPetRedrawMaxCount(int rank) const;
    Sheet<PetRedrawData> GetPetRedrawDataList() const { return _rows; }

private:
    void ReadStream() override;

    RowMap<int, PetRedrawData> _byId;
    Lookup<int, RowMap<int, PetRedrawData>> _byRank;
};

}
