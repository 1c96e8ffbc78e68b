/*
 * Groups the face rows by the character they belong to, and finds one of them by its number or
 * hands out the whole group.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Looks.h"

namespace vanta {

class LoaderCharacterFace : public BaseLoader {
public:
    // `index` is the row's NumList.
    Row<CharacterFace> GetCharacterFaceData(int characterBaseId, int index) const {
        return FindRow(_faces[characterBaseId], &CharacterFace::NumList, index);
    }
    const RowList<CharacterFace>& GetCharacterFaceDataList(int characterBaseId) const {
        return _faces[characterBaseId];
    }
    // Counts rows, so it equals the highest NumList only where the numbers run from 1 without a
    // gap.
    int GetCharacterFaceMaxCount(int characterBaseId) const { return static_cast<int>(_faces[characterBaseId].size()); }

private:
    void ReadStream() override {
        Sheet<CharacterFace> rows = GetDataObjects<CharacterFace>();
        RequireUnique(rows, &CharacterFace::Id);
        _faces = GroupRows(rows, &CharacterFace::CharacterBaseId);
    }

    RowGroups<int, CharacterFace> _faces;
};

}
