/*
 * Keys the character model rows by their id, and gives out either one row or the whole map for
 * callers that walk through all.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Character.h"

namespace vanta {

class LoaderCharacterModel : public BaseLoader {
public:
    Row<CharacterModel> GetCharacterModelData(int id) const { return _byId[id]; }
    const RowMap<int, CharacterModel>& GetAllModel() const { return _byId; }

private:
    void ReadStream() override { _byId = KeyRows(GetDataObjects<CharacterModel>(), &CharacterModel::Id); }

    RowMap<int, CharacterModel> _byId;
};

}
