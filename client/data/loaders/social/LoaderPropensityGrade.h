#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Social.h"
#include "engine/base/Color.h"

namespace vanta {

class LoaderPropensityGrade : public BaseLoader {
public:
    // The range of the points.
    int PropensityMinValue = 0;
    int PropensityMaxValue = 0;

    // An id before the first row's or after the last row's stands for the default grade.
    Row<PropensityGradeData> GetPropensityGradeData(int propensityGradeId) const;
    // The first neutral one. A miss is logged.
    Row<PropensityGradeData> GetDefaultPropensityGradeData() const;

    // Points outside of the range are clamped to it.
    int GetPropensityGradeIdByValue(int propensityValue) const;
    // Here points are not clamped, and a miss is logged.
    Row<PropensityGradeData> GetPropensityGradeDataByValue(int propensityValue) const;

    // A colour that no grade has is logged, and gives white.
    Color GetDisplayColor(std::string_view colorHex) const;

private:
    Row<PropensityGradeData> GradeOf(int propensityValue) const;

    void ReadStream() override;
    void Connect() override;
    void Check() const override;

    RowMap<int, PropensityGradeData> _grades;
    int _firstId = 0;
    int _lastId = 0;
};

}
