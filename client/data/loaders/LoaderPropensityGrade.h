#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Social.h"

namespace vanta {

class LoaderPropensityGrade : public BaseLoader {
public:
    // An id before the first row's or behind the last row's stands for the default grade.
    Row<PropensityGradeData> GetPropensityGradeData(int propensityGradeId) const;
    // The first neutral one. A miss is logged.
    Row<PropensityGradeData> GetDefaultPropensityGradeData() const;

private:
    void ReadStream() override;

    RowMap<int, PropensityGradeData> _grades;
    int _firstId = 0;
    int _lastId = 0;
};

}
