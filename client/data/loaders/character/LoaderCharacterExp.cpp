/*
 * Turns the running experience totals of a level group into the amount for a single level.
 */
#include "client/data/loaders/character/LoaderCharacterExp.h"

namespace vanta {

int64_t LoaderCharacterExp::GetLevelExp(int groupId, int level) const {
    Row<CharacterExp> row = GetExpData(groupId, level);
    if (!row) return 0;
    if (level < 2) return row->AccumulateExp;
    // With totals of 100 at level 1 and 250 at level 2, level 2 yields 150. Without a row below,
    // the result is 0, not the whole total.
    Row<CharacterExp> below = GetExpData(groupId, level - 1);
    return below ? row->AccumulateExp - below->AccumulateExp : 0;
}

void LoaderCharacterExp::ReadStream() {
    for (const CharacterExp& row : GetDataObjects<CharacterExp>()) {
        AddUnique(_levels.GetOrAdd(row.LevelGroupId), row.Level, row);
    }
}

}
