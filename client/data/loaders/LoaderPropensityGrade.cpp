/*
 * Finds a grade by id and falls back to the neutral one outside the range of the table. The range
 * is noted while reading, from the first and the last row added.
 */
#include "client/data/loaders/LoaderPropensityGrade.h"

namespace vanta {

Row<PropensityGradeData> LoaderPropensityGrade::GetPropensityGradeData(int propensityGradeId) const {
    bool isOutside = propensityGradeId < _firstId || propensityGradeId > _lastId;
    // With rows 1 to 5, ids 0 and 6 give the default grade. An id inside the range is looked up as
    // it is, without that fallback.
    return isOutside ? GetDefaultPropensityGradeData() : _grades[propensityGradeId];
}

Row<PropensityGradeData> LoaderPropensityGrade::GetDefaultPropensityGradeData() const {
    for (const auto& [id, grade] : _grades) {
        if (grade->PropensityType == ePropensityType::Neutral) return grade;
    }
    PrintLogError("GetDefaultPropensityGradeData :: propensityGradeId invalid value!!!");
    return {};
}

void LoaderPropensityGrade::ReadStream() {
    for (const PropensityGradeData& row : GetDataObjects<PropensityGradeData>()) {
        // Relies on the rows being sorted by ascending id. Of rows with the same id the first is
        // kept.
        if (_grades.Empty()) _firstId = row.Id;
        if (_grades.TryAdd(row.Id, &row)) {
            _lastId = row.Id;
        } else {
            Report(row, "GetPropensityGradeData :: duplicated key exists. - id :{0}", row.Id);
        }
    }
}

}
