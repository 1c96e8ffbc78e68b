/*
 * Finds the ranking row whose range holds a rank, and derives the grade and its icon from that
 * row. The lookups by rank share one search, while the icon of a known grade is taken by the row's
 * position. Check reports ranges that start below 1 and buff sets that do not exist.
 */
#include "client/data/loaders/social/LoaderRankingData.h"

#include "client/data/loaders/skill/LoaderSkillbuffset.h"

namespace vanta {

Row<RankingData> LoaderRankingData::GetRankingData(int rankNo) const {
    // Both ends count, and the first matching row wins if ranges overlap.
    return _rows.First(
        [&](const RankingData& row) { return row.RankingRangeMin <= rankNo && rankNo <= row.RankingRangeMax; });
}

Row<RankingData> LoaderRankingData::GetRankingData(eRankingType rankingType, int subType, int rank) const {
    // Rows apply to the character ranking with subtype 0; other rankings give null.
    return rankingType == eRankingType::Character && subType == 0 ? GetRankingData(rank) : nullptr;
}

eRankingGradeType LoaderRankingData::GetRankingGrade(int rankNo) const {
    // The row's id serves as the grade's number.
    return static_cast<eRankingGradeType>(CellOf(GetRankingData(rankNo), &RankingData::Id));
}

int LoaderRankingData::GetRankingGradeIconId(int rankNo) const {
    return CellOf(GetRankingData(rankNo), &RankingData::RankingRangeIcon);
}

int LoaderRankingData::GetRankingGradeIconId(eRankingGradeType gradeType) const {
    int grade = static_cast<int>(gradeType);
    // Grade 1 is row 0, so the rows have to stand in order of grade. With fewer than four rows the
    // icon is 0 for any grade.
    return grade < 1 || _rows.Size() < 4 ? 0 : CellOf(_rows.At(grade - 1), &RankingData::RankingRangeIcon);
}

void LoaderRankingData::Check() const {
    for (const RankingData& row : _rows) {
        if (row.RankingRangeMin < 1) {
            Report(row, "RankingStatusEffectData rankRange min is invalid. Id[{0}]", row.Id);
        } else if (row.SkillBuffSetID > 0 && !Get<LoaderSkillbuffset>().GetSkillBuffSet(row.SkillBuffSetID)) {
            Report(row, "RankingStatusEffectData buffset is invalid. Id[{0}], buffsetId[{1}]", row.Id,
                   row.SkillBuffSetID);
        }
    }
}

}
