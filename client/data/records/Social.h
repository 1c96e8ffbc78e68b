/*
 * Groups the records for mail, the ranking and the standing between lawful and chaotic. Mail and
 * ranking stand alone, while PropensityGradeData and PropensityData both carry a PropensityGrade,
 * the first describing the grade itself and the second the cost of a death at it. Members exposes
 * the fields of each record to a visitor, which here meets 32-bit and 64-bit integers, floats,
 * enums and Text.
 */
#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "client/protocol/enums/Mail.h"
#include "client/protocol/enums/Pvp.h"
#include "engine/base/Text.h"

namespace vanta {

// The rules of one type of mail.
struct MailData {
    int32_t Id = 0;
    eMailType MainType{};
    int32_t KeepMaxAmount = 0;
    int32_t HoldingTime = 0;
    // An enum here, whereas an article in a shop names its currency by item; the two fields cannot
    // be compared or copied into each other.
    eSendCurrencyType SendCurrencyType{};
    int32_t SendCurrencyValue = 0;
    int32_t SendCurrencyMax = 0;

    // What the visitor returns is ignored, so it cannot end the walk early by returning false; a
    // visitor that looks for one field still gets all seven calls.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &MailData::Id);
        member(2, "MainType", &MailData::MainType);
        member(3, "KeepMaxAmount", &MailData::KeepMaxAmount);
        member(4, "HoldingTime", &MailData::HoldingTime);
        member(5, "SendCurrencyType", &MailData::SendCurrencyType);
        member(6, "SendCurrencyValue", &MailData::SendCurrencyValue);
        member(7, "SendCurrencyMax", &MailData::SendCurrencyMax);
    }
};

// A band of the ranking.
struct RankingData {
    int32_t Id = 0;
    // Each band states both of its ends, so a rank can be tested against one record without
    // reading its neighbours. Nothing here prevents bands from overlapping or leaving gaps.
    int32_t RankingRangeMin = 0;
    int32_t RankingRangeMax = 0;
    int32_t RankingRangeIcon = 0;
    int32_t SkillBuffSetID = 0;
    // Three separate fields, visited as numbers 6 to 8; code that handles one of them has to
    // repeat the work for the other two.
    int32_t WeightPenaltyDeburf1 = 0;
    int32_t WeightPenaltyDeburf2 = 0;
    int32_t WeightPenaltyDeburf3 = 0;
    Text Desc;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &RankingData::Id);
        member(2, "RankingRangeMin", &RankingData::RankingRangeMin);
        member(3, "RankingRangeMax", &RankingData::RankingRangeMax);
        member(4, "RankingRangeIcon", &RankingData::RankingRangeIcon);
        member(5, "SkillBuffSetID", &RankingData::SkillBuffSetID);
        member(6, "WeightPenaltyDeburf1", &RankingData::WeightPenaltyDeburf1);
        member(7, "WeightPenaltyDeburf2", &RankingData::WeightPenaltyDeburf2);
        member(8, "WeightPenaltyDeburf3", &RankingData::WeightPenaltyDeburf3);
        member(9, "Desc", &RankingData::Desc);
    }
};

// A grade between lawful and chaotic.
struct PropensityGradeData {
    int32_t Id = 0;
    // Distinct from Id, which identifies the row. PropensityData has a field of the same name and
    // type, so this is the value that ties the two records together.
    int32_t PropensityGrade = 0;
    Text PropensityName;
    ePropensityType PropensityType{};
    // The bounds are floats, so an integer standing is converted before it is compared. Integers
    // beyond 2^24, or 16777216, may be rounded by that conversion.
    float PropensityMinValue = 0;
    float PropensityMaxValue = 0;
    // Colours are kept as Text, here and in DuelstateColor, so they have to be parsed before they
    // can be used for drawing.
    Text NamePlateColor;
    int32_t IconId = 0;
    int32_t SkillBuffId = 0;
    Text DuelstateColor;
    int32_t DuelstateTimeSec = 0;
    int32_t DecreaseValueToAttacker = 0;
    // The one 64-bit field of this record. A visitor that reads every integer as 32 bits would cut
    // it short, so it has to take the width from the pointer's type.
    int64_t DecreaseExpPer = 0;
    int32_t ItemLossRate = 0;
    int32_t ItemLossCount = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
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

// What a death costs at a grade; no table holds it.
struct PropensityData {
    int32_t Id = 0;
    int32_t PropensityGrade = 0;
    // The cost depends on the kind of death as well as on the grade, so one grade can have several
    // rows and the grade alone does not select one.
    ePlayerDeathType PlayerDeathType{};
    float AttackerPurpleManDelayTime = 0;
    Text AttackerPurpleManColor;
    int32_t AttackerPropensityDecreaseValue = 0;
    float UseDeathExpDecreaseRate = 0;
    // A float, whereas ItemLossRate in PropensityGradeData is an integer; do not assume that the
    // two share a scale.
    float ItemDropRate = 0;
    int32_t ItemDropCount = 0;
    int32_t DeathDeBuffStatusEffectId = 0;

    // Members is present although no table holds the record, so generic code can still walk its
    // fields like those of the others.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &PropensityData::Id);
        member(2, "PropensityGrade", &PropensityData::PropensityGrade);
        member(3, "PlayerDeathType", &PropensityData::PlayerDeathType);
        member(4, "AttackerPurpleManDelayTime", &PropensityData::AttackerPurpleManDelayTime);
        member(5, "AttackerPurpleManColor", &PropensityData::AttackerPurpleManColor);
        member(6, "AttackerPropensityDecreaseValue", &PropensityData::AttackerPropensityDecreaseValue);
        member(7, "UseDeathExpDecreaseRate", &PropensityData::UseDeathExpDecreaseRate);
        member(8, "ItemDropRate", &PropensityData::ItemDropRate);
        member(9, "ItemDropCount", &PropensityData::ItemDropCount);
        member(10, "DeathDeBuffStatusEffectId", &PropensityData::DeathDeBuffStatusEffectId);
    }
};

}
