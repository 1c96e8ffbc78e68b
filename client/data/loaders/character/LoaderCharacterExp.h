/*
 * Finds experience rows by level group and then by level, in a two-stage map that ReadStream fills
 * and the const getters read.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Character.h"

namespace vanta {

class LoaderCharacterExp : public BaseLoader {
public:
    Row<CharacterExp> GetExpData(int groupId, int level) const { return _levels[groupId][level]; }
    // By level.
    const RowMap<int, CharacterExp>& GetExpData(int groupId) const { return _levels[groupId]; }
    // Of that level alone.
    int64_t GetLevelExp(int groupId, int level) const;

private:
    void ReadStream() override;

    Lookup<int, RowMap<int, CharacterExp>> _levels;
};

}
