/*
 * Maps propensity points and grade ids to grade rows, and checks name colours against those rows.
 * ReadStream stores the grades with the first and last id, and Connect takes the range of points
 * from the constants. Lookups by value all go through GradeOf and differ in whether they clamp the
 * points first or log a miss.
 */
#include "client/data/loaders/social/LoaderPropensityGrade.h"

#include <algorithm>

#include "client/data/VantaCommon.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "engine/base/DataError.h"

namespace vanta {

Row<PropensityGradeData> LoaderPropensityGrade::GetPropensityGradeData(int propensityGradeId) const {
    bool isOutside = propensityGradeId < _firstId || propensityGradeId > _lastId;
    // An id between the first and the last that has no row gives null, not the default grade.
    return isOutside ? GetDefaultPropensityGradeData() : _grades[propensityGradeId];
}

Row<PropensityGradeData> LoaderPropensityGrade::GetDefaultPropensityGradeData() const {
    for (const auto& [id, grade] : _grades) {
        if (grade->PropensityType == ePropensityType::Neutral) return grade;
    }
    PrintLogError("GetDefaultPropensityGradeData :: propensityGradeId invalid value!!!");
    return {};
}

int LoaderPropensityGrade::GetPropensityGradeIdByValue(int propensityValue) const {
    // With a range of -100 to 100, 250 becomes 100 and -300 becomes -100. Connect has to run
    // first, as both limits are 0 until then.
    int within =
        propensityValue < PropensityMinValue ? PropensityMinValue : std::min(propensityValue, PropensityMaxValue);
    return CellOf(GradeOf(within), &PropensityGradeData::Id);
}

Row<PropensityGradeData> LoaderPropensityGrade::GetPropensityGradeDataByValue(int propensityValue) const {
    Row<PropensityGradeData> grade = GradeOf(propensityValue);
    if (grade) return grade;
    PrintLogError(
        Format("LoaderPropensityGrade :: GetPropensityGradeDataByValue() invalid value!!!  propensityValue - {0}",
               propensityValue));
    return {};
}

Color LoaderPropensityGrade::GetDisplayColor(std::string_view colorHex) const {
    for (const auto& [id, grade] : _grades) {
        // The text has to equal a grade's name plate or duel colour before it is converted.
        if (grade->NamePlateColor == colorHex || grade->DuelstateColor == colorHex) {
            return VantaCommon::hexToColor(colorHex);
        }
    }
    PrintLogError(Format("LoaderPropensityGrade :: 없는컬러 요청 - {0}", colorHex));
    return {1, 1, 1, 1};
}

Row<PropensityGradeData> LoaderPropensityGrade::GradeOf(int propensityValue) const {
    auto points = static_cast<float>(propensityValue);
    for (const auto& [id, grade] : _grades) {
        // Both ends belong to the grade. If one grade ends at 10 and another starts there, 10 goes
        // to whichever the map yields first.
        if (grade->PropensityMinValue <= points && points <= grade->PropensityMaxValue) return grade;
    }
    return {};
}

void LoaderPropensityGrade::ReadStream() {
    for (const PropensityGradeData& row : GetDataObjects<PropensityGradeData>()) {
        // These are the ids of the first and last stored rows, not the lowest and highest, so the
        // range test in GetPropensityGradeData relies on rows in ascending order of id.
        if (_grades.Empty()) _firstId = row.Id;
        if (_grades.TryAdd(row.Id, &row)) {
            _lastId = row.Id;
        } else {
            // The earlier row stays, and the last id does not move.
            Report(row, "GetPropensityGradeData :: duplicated key exists. - id :{0}", row.Id);
        }
    }
}

void LoaderPropensityGrade::Connect() {
    Row<ConstantConfig> range = Get<LoaderConstantConfig>().GetConstantCofigData("PropensityPointRange");
    // Loading stops here, since limits left at 0 would clamp all points to 0.
    if (!range) throw DataError("ConstantConfig has no row PropensityPointRange");
    PropensityMinValue = range->Value1;
    PropensityMaxValue = range->Value2;
}

void LoaderPropensityGrade::Check() const {
    for (const auto& [id, grade] : _grades) {
        float least = grade->PropensityMinValue, most = grade->PropensityMaxValue;
        // A minimum of 0 is exempt. Any other has to be below the maximum, so 5 to 5 is reported.
        if (least != 0 && least >= most) {
            Report(*grade,
                   "PropensityGradeData :: PropensityGradeData.json - PropensityMinValue 가 Max 값 보다 큽니다!! Id : "
                   "{0}, Min : {1}, Max : {2}",
                   id, least, most);
        }
    }
}

}
