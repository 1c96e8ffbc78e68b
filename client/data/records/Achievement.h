/*
 * Plain value records for achievements and for the rewards of an achievement count, each with a
 * static Members that describes its own fields. Members makes one call per field to a visitor,
 * with a number, a name and a pointer to member, so generic code can walk a record without knowing
 * its type. Numbers start at 1 and follow the order of the fields, and a field left out of Members
 * would stay unseen by such code.
 */
#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "client/protocol/enums/Achievement.h"
#include "client/protocol/enums/Quest.h"
#include "engine/base/Text.h"

namespace vanta {

// An achievement, which follows the one of PreAchievementId.
struct AchievementData {
    int32_t ID = 0;
    int32_t UseClassData = 0;
    // The link points backwards: to find what follows achievement 5, search for records whose
    // PreAchievementId is 5. It stays 0 in a record that sets nothing.
    int32_t PreAchievementId = 0;
    int32_t RequireLevel = 0;
    eAchievementCategory AchievementCategory{};
    eSubType AchievementType{};
    int32_t AchievementCheckId = 0;
    int32_t CompleteCount = 0;
    Text AchievementTitle;
    Text AchievementSubTitle;
    Text AchievementDesc;
    int32_t RewardConfirmId = 0;
    bool AchievementAchieveNotice = false;
    int32_t AchievementCompleteIcon = 0;
    eAchievementNotice AchievementNotice{};
    eBelongingType BelongingType{};

    // The pointers passed on have several types (int32_t, Text, bool and enums), so the visitor
    // needs a templated or overloaded call operator.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "ID", &AchievementData::ID);
        member(2, "UseClassData", &AchievementData::UseClassData);
        member(3, "PreAchievementId", &AchievementData::PreAchievementId);
        member(4, "RequireLevel", &AchievementData::RequireLevel);
        member(5, "AchievementCategory", &AchievementData::AchievementCategory);
        member(6, "AchievementType", &AchievementData::AchievementType);
        member(7, "AchievementCheckId", &AchievementData::AchievementCheckId);
        member(8, "CompleteCount", &AchievementData::CompleteCount);
        member(9, "AchievementTitle", &AchievementData::AchievementTitle);
        member(10, "AchievementSubTitle", &AchievementData::AchievementSubTitle);
        member(11, "AchievementDesc", &AchievementData::AchievementDesc);
        member(12, "RewardConfirmId", &AchievementData::RewardConfirmId);
        member(13, "AchievementAchieveNotice", &AchievementData::AchievementAchieveNotice);
        member(14, "AchievementCompleteIcon", &AchievementData::AchievementCompleteIcon);
        member(15, "AchievementNotice", &AchievementData::AchievementNotice);
        member(16, "BelongingType", &AchievementData::BelongingType);
    }
};

// What is paid for a number of completed achievements.
struct AchievementCountReward {
    int32_t Id = 0;
    int32_t RewardStep = 0;
    int32_t AccumulateCount = 0;
    int32_t RewardConfirmID01 = 0;

    // All four fields are int32_t, so one plain signature fits every call here.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &AchievementCountReward::Id);
        member(2, "RewardStep", &AchievementCountReward::RewardStep);
        member(3, "AccumulateCount", &AchievementCountReward::AccumulateCount);
        member(4, "RewardConfirmID01", &AchievementCountReward::RewardConfirmID01);
    }
};

}
