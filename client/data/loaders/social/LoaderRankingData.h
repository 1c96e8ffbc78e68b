#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Social.h"
#include "client/protocol/enums/Ranking.h"

namespace vanta {

// Each row is a grade: a range of ranks.
class LoaderRankingData : public BaseLoader {
public:
    Sheet<RankingData> GetRankingDataList() const { return _rows; }
    Row<RankingData> GetRankingData(int rankNo) const;
    // Only the ranking of all characters has grades.
    Row<RankingData> GetRankingData(eRankingType rankingType, int subType, int rank) const;
    eRankingGradeType GetRankingGrade(int rankNo) const;

    int GetRankingGradeIconId(int rankNo) const;
    // The grade is taken as an index into the table, which must have four rows or more.
    int GetRankingGradeIconId(eRankingGradeType gradeType) const;

private:
    void ReadStream() override { _rows = GetDataObjects<RankingData>(); }
    void Check() const override;

    Sheet<RankingData> _rows;
};

}
