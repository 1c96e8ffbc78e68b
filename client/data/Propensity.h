/*
 * Holds one row of a table and describes its columns to generic code. Members hands the visitor a
 * number, a name and a member pointer for each column, and from such a list a RecordType is built,
 * which converts rows without knowing this struct.
 */
#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "client/protocol/enums/Pvp.h"
#include "engine/base/Text.h"

namespace vanta {

// A grade between lawful and chaotic.
struct PropensityGradeData {
    // A column that is missing or null in a JSON row is not written, so a new row keeps the
    // default given here.
    int32_t Id = 0;
    int32_t PropensityGrade = 0;
    Text PropensityName;
    ePropensityType PropensityType{};
    float PropensityMinValue = 0;
    float PropensityMaxValue = 0;
    Text NamePlateColor;
    int32_t IconId = 0;
    int32_t SkillBuffId = 0;
    Text DuelstateColor;
    int32_t DuelstateTimeSec = 0;
    int32_t DecreaseValueToAttacker = 0;
    int64_t DecreaseExpPer = 0;
    int32_t ItemLossRate = 0;
    int32_t ItemLossCount = 0;

    // A field without a line here is invisible to generic code and would keep its default after a
    // read.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        // Numbers start at 1 because 0 marks a column that the binary form lacks.
        member(1, "Id", &PropensityGradeData::Id);
        member(2, "PropensityGrade", &PropensityGradeData::PropensityGrade);
        member(3, "PropensityName", &PropensityGradeData::PropensityName);
        member(4, "PropensityType", &PropensityGradeData::PropensityType);
        member(5, "PropensityMinValue", &PropensityGradeData::PropensityMinValue);
        member(6, "PropensityMaxValue", &PropensityGradeData::PropensityMaxValue);
        member(7, "NamePlateColor", &PropensityGradeData::NamePlateColor);
        member(8, "IconId", &PropensityGradeData::IconId);
        member(9, "SkillBuffId", &PropensityGradeData::SkillBuffId);
        member(10, "DuelstateColor", &PropensityGradeData::DuelstateColor);
        member(11, "DuelstateTimeSec", &PropensityGradeData::DuelstateTimeSec);
        member(12, "DecreaseValueToAttacker", &PropensityGradeData::DecreaseValueToAttacker);
        member(13, "DecreaseExpPer", &PropensityGradeData::DecreaseExpPer);
        member(14, "ItemLossRate", &PropensityGradeData::ItemLossRate);
        member(15, "ItemLossCount", &PropensityGradeData::ItemLossCount);
    }
};

}
