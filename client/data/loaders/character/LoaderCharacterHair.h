/*
 * Groups the hair rows by character, so that a style is found by its number within that
 * character's group.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Looks.h"

namespace vanta {

class LoaderCharacterHair : public BaseLoader {
public:
    // `index` is the row's NumList.
    Row<CharacterHair> GetCharacterHairData(int characterBaseId, int index) const {
        // The number is compared with each row's NumList and is not a position in the list, so the
        // order of the rows doesn't matter.
        return FindRow(_styles[characterBaseId], &CharacterHair::NumList, index);
    }
    const RowList<CharacterHair>& GetCharacterHairDataList(int characterBaseId) const {
        return _styles[characterBaseId];
    }
    int GetCharacterHairMaxCount(int characterBaseId) const {
        return static_cast<int>(_styles[characterBaseId].size());
    }

private:
    void ReadStream() override {
        Sheet<CharacterHair> rows = GetDataObjects<CharacterHair>();
        RequireUnique(rows, &CharacterHair::Id);
        _styles = GroupRows(rows, &CharacterHair::CharacterBaseId);
    }

    RowGroups<int, CharacterHair> _styles;
};

}
