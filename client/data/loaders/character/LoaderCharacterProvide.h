/*
 * Groups the provided-item rows by character, so that one lookup yields all the rows of a
 * character, in a single list.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Character.h"

namespace vanta {

class LoaderCharacterProvide : public BaseLoader {
public:
    const RowList<CharacterProvide>& GetDefaultProvideDatas(int characterBaseId) const {
        return _grants[characterBaseId];
    }

private:
    void ReadStream() override {
        _grants = GroupRows(GetDataObjects<CharacterProvide>(), &CharacterProvide::CharacterBaseId);
    }

    RowGroups<int, CharacterProvide> _grants;
};

}
