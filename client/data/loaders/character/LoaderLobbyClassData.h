/*
 * Gives the lobby its row for a character class, and gathers the numbered icon columns of that row
 * into a list that can be looped over.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Class.h"

namespace vanta {

class LoaderLobbyClassData : public BaseLoader {
public:
    // A strength of a class: an icon's id, and the keys of two texts.
    struct ClassSpecialInfo {
        int32_t icon = 0;
        std::string title;
        std::string desc;
    };

    Row<LobbyClassData> GetLobbyClassData(eCharacterClass eClass) const { return _byClass[eClass]; }
    // Three, for a class that has a row.
    std::vector<ClassSpecialInfo> GetIconInfo(eCharacterClass eClass) const {
        Row<LobbyClassData> row = _byClass[eClass];
        // A class without a row gets an empty list, so callers should go by its size and not count
        // on three entries.
        if (!row) return {};
        // The order follows the column numbers, and the texts are held in strings of the result's
        // own.
        return {{row->ClassqualityIcon_1, row->ClassqualityIcon_1_Title, row->ClassqualityIcon_1_Desc},
                {row->ClassqualityIcon_2, row->ClassqualityIcon_2_Title, row->ClassqualityIcon_2_Desc},
                {row->ClassqualityIcon_3, row->ClassqualityIcon_3_Title, row->ClassqualityIcon_3_Desc}};
    }

private:
    void ReadStream() override {
        Sheet<LobbyClassData> rows = GetDataObjects<LobbyClassData>();
        RequireUnique(rows, &LobbyClassData::Id);
        _byClass = KeyRows(rows, &LobbyClassData::CharacterClass);
    }

    RowMap<eCharacterClass, LobbyClassData> _byClass;
};

}
