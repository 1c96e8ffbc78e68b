/*
 * Offers pets by id or as a whole table, and tells whether a buff belongs to one.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Pet.h"

namespace vanta {

class LoaderPetData : public BaseLoader {
public:
    Row<PetData> GetPetData(int id) const { return _byId[id]; }
    Sheet<PetData> GetPetDataList() const { return _rows; }
    // Whether a pet gives this buff.
    bool IsPetBuffActivate(int buffId) const { return _byBuff.Has(buffId); }

private:
    void ReadStream() override;
    void Check() const override;

    Sheet<PetData> _rows;
    RowMap<int, PetData> _byId;
    // Keyed by PetStatusEffectId; IsPetBuffActivate asks only whether the key is there.
    RowMap<int, PetData> _byBuff;
};

}
