/*
 * Reads the hair and face colors of the characters into two maps of the same shape, through one
 * shared template.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Looks.h"

namespace vanta {

class LoaderHairFaceColorData : public BaseLoader {
public:
    Row<HairColorData> GetHairColorData(int characterBaseId) const { return _hair[characterBaseId]; }
    Row<FaceColorData> GetFaceColorData(int characterBaseId) const { return _faces[characterBaseId]; }

private:
    void ReadStream() override {
        _hair = ReadPalettes<HairColorData>();
        _faces = ReadPalettes<FaceColorData>();
    }

    template <class Palette>
    RowMap<int, Palette> ReadPalettes() {
        Sheet<Palette> rows = GetDataObjects<Palette>();
        /* Id is checked apart because the map is keyed by CharacterBaseId, and so would not reveal
           two rows with the same Id. */
        RequireUnique(rows, &Palette::Id);
        return KeyRows(rows, &Palette::CharacterBaseId);
    }

    RowMap<int, HairColorData> _hair;
    RowMap<int, FaceColorData> _faces;
};

}
