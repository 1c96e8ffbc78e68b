/*
 * Indexes the redraw rows by id and by rank and count.
 */
#include "client/data/loaders/pet/LoaderPetRedrawData.h"

#include <algorithm>

namespace vanta {

int LoaderPetRedrawData::GetPetRedrawMaxCount(int rank) const {
    // std::ranges::max needs a range that is not empty, so an unknown rank gives 0.
    return _byRank.Has(rank) ? std::ranges::max(_byRank[rank].Keys()) : 0;
}

void LoaderPetRedrawData::ReadStream() {
    _rows = GetDataObjects<PetRedrawData>();
    _byId = KeyRows(_rows, &PetRedrawData::Id);
    for (const PetRedrawData& row : _rows) AddUnique(_byRank.GetOrAdd(row.Rank), row.ReDrawCount, row);
}

}
