/*
 * Offers the character table by id, by player class and as a whole. ReadStream fills the sheet
 * first and both maps from it; the lookups only read them afterwards.
 */
#pragma once

#include <string>

#include "client/data/BaseLoader.h"
#include "client/data/records/Character.h"

namespace vanta {

class LoaderCharacterBase : public BaseLoader {
public:
    Row<CharacterBase> GetCharacterBaseData(int id) const { return _byId[id]; }
    // None without a row.
    eCharacterClass GetCharacterClass(int id) const { return CellOf(_byId[id], &CharacterBase::CharacterClass); }
    // Refers to the loader's own map, so it must not be kept longer than the loader.
    const RowMap<int, CharacterBase>& GetCharacterBaseDataDic() const { return _byId; }
    Sheet<CharacterBase> GetCharacterBaseDataList() const { return _rows; }

    // The rows of the player classes.
    Row<CharacterBase> GetCharacterBaseForClassPC(eCharacterClass charClassType) const {
        return _byClass[charClassType];
    }
    RowList<CharacterBase> GetCharacterBaseForClassList() const;

    // Of all rows, with repeats.
    std::vector<std::string> GetActionScriptPathList() const;

private:
    void ReadStream() override;
    void Check() const override;

    // The rows that both maps refer to.
    Sheet<CharacterBase> _rows;
    RowMap<int, CharacterBase> _byId;
    // Holds only PC rows whose class is not None, so monsters and other characters are missing
    // here.
    RowMap<eCharacterClass, CharacterBase> _byClass;
};

}
