/*
 * Records that describe how monsters fight: aggro weights, single actions, patterns of actions by
 * health, damage factors and permissions to attack. They hold data only and reach generic code
 * through Members, where Id is number 1 and the other fields follow in order of declaration.
 * Actions are named by number and not by pointer, so a number has to be looked up before use.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Ai.h"

namespace vanta {

// How a monster weighs the aggro of its attackers.
struct AggroConfig {
    int32_t Id = 0;
    int32_t AggroReCycleTime = 0;
    int32_t FirstChangeBonusAggro = 0;
    // Three separate lists, empty until filled. Nothing here ties their lengths together, so an
    // index that is valid in one must be checked again before it is used in another.
    std::vector<int32_t> AggroAttritionValue0;
    std::vector<int32_t> AggroAttritionValue1;
    std::vector<int32_t> AggroAttritionValue2;
    int32_t AggroMaxValue = 0;
    int32_t AggroMaxCount = 0;
    int32_t AggroOffsetTime = 0;
    int32_t NormalAtkAssaultValue = 0;
    int32_t SkillAtkAssaultValue = 0;
    int32_t CriticcalAtkAssaultValue = 0;
    int32_t IgnorePhysicalAtkAssaultValue = 0;
    int32_t IgnoreMagicalAtkAssaultValue = 0;
    int32_t DeBuffAssaultValue = 0;
    int32_t WaterElementalDamageValue = 0;
    int32_t LightningElementalDamageValue = 0;
    int32_t PoisonElementalDamageValue = 0;
    int32_t FireElementalDamageValue = 0;
    // The digit at the end is part of the name and not an index, so code that wants list n has to
    // choose among three members.
    std::vector<int32_t> AssaultDamageRange0;
    std::vector<int32_t> AssaultDamageRange1;
    std::vector<int32_t> AssaultDamageRange2;

    // Two types of pointer occur, to int32_t for sixteen fields and to std::vector<int32_t> for
    // six, and the visitor has to accept both.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &AggroConfig::Id);
        member(2, "AggroReCycleTime", &AggroConfig::AggroReCycleTime);
        member(3, "FirstChangeBonusAggro", &AggroConfig::FirstChangeBonusAggro);
        member(4, "AggroAttritionValue0", &AggroConfig::AggroAttritionValue0);
        member(5, "AggroAttritionValue1", &AggroConfig::AggroAttritionValue1);
        member(6, "AggroAttritionValue2", &AggroConfig::AggroAttritionValue2);
        member(7, "AggroMaxValue", &AggroConfig::AggroMaxValue);
        member(8, "AggroMaxCount", &AggroConfig::AggroMaxCount);
        member(9, "AggroOffsetTime", &AggroConfig::AggroOffsetTime);
        member(10, "NormalAtkAssaultValue", &AggroConfig::NormalAtkAssaultValue);
        member(11, "SkillAtkAssaultValue", &AggroConfig::SkillAtkAssaultValue);
        // The string repeats the spelling of the field letter for letter. Code that matches by
        // name depends on this exact text, so renaming one without the other would split them.
        member(12, "CriticcalAtkAssaultValue", &AggroConfig::CriticcalAtkAssaultValue);
        member(13, "IgnorePhysicalAtkAssaultValue", &AggroConfig::IgnorePhysicalAtkAssaultValue);
        member(14, "IgnoreMagicalAtkAssaultValue", &AggroConfig::IgnoreMagicalAtkAssaultValue);
        member(15, "DeBuffAssaultValue", &AggroConfig::DeBuffAssaultValue);
        member(16, "WaterElementalDamageValue", &AggroConfig::WaterElementalDamageValue);
        member(17, "LightningElementalDamageValue", &AggroConfig::LightningElementalDamageValue);
        member(18, "PoisonElementalDamageValue", &AggroConfig::PoisonElementalDamageValue);
        member(19, "FireElementalDamageValue", &AggroConfig::FireElementalDamageValue);
        member(20, "AssaultDamageRange0", &AggroConfig::AssaultDamageRange0);
        member(21, "AssaultDamageRange1", &AggroConfig::AssaultDamageRange1);
        member(22, "AssaultDamageRange2", &AggroConfig::AssaultDamageRange2);
    }
};

// What a monster can do, and how it picks the target.
struct AiActionData {
    int32_t Id = 0;
    eTargetType Target{};
    int32_t UseAction = 0;
    bool RepeatType = false;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &AiActionData::Id);
        member(2, "Target", &AiActionData::Target);
        member(3, "UseAction", &AiActionData::UseAction);
        member(4, "RepeatType", &AiActionData::RepeatType);
    }
};

// The actions of a monster whose health has fallen to HpConditionRate.
struct AiPatternData {
    int32_t Id = 0;
    int32_t Group = 0;
    // By the rule above, a threshold of 50 is reached at 50 itself, not first at 49.
    int32_t HpConditionRate = 0;
    int32_t IntervalTime = 0;
    // Ten fixed slots instead of a list, so a pattern with three actions leaves the other seven at
    // 0. A loop over them has to go through the member pointers or name each slot.
    int32_t Action01 = 0;
    int32_t Action02 = 0;
    int32_t Action03 = 0;
    int32_t Action04 = 0;
    int32_t Action05 = 0;
    int32_t Action06 = 0;
    int32_t Action07 = 0;
    int32_t Action08 = 0;
    int32_t Action09 = 0;
    int32_t Action10 = 0;

    // Slot n has the number n + 4: Action01 is 5 and Action10 is 14. A visitor can pick out the
    // slots by the range 5 to 14.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &AiPatternData::Id);
        member(2, "Group", &AiPatternData::Group);
        member(3, "HpConditionRate", &AiPatternData::HpConditionRate);
        member(4, "IntervalTime", &AiPatternData::IntervalTime);
        member(5, "Action01", &AiPatternData::Action01);
        member(6, "Action02", &AiPatternData::Action02);
        member(7, "Action03", &AiPatternData::Action03);
        member(8, "Action04", &AiPatternData::Action04);
        member(9, "Action05", &AiPatternData::Action05);
        member(10, "Action06", &AiPatternData::Action06);
        member(11, "Action07", &AiPatternData::Action07);
        member(12, "Action08", &AiPatternData::Action08);
        member(13, "Action09", &AiPatternData::Action09);
        member(14, "Action10", &AiPatternData::Action10);
    }
};

// A factor on the damage of an action.
struct ActionDamageRate {
    int32_t Id = 0;
    // Starts at 0 and not at 1, so as a factor an unfilled record turns any damage into none; 1.5
    // would raise 200 to 300.
    float DamageRate = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &ActionDamageRate::Id);
        member(2, "DamageRate", &ActionDamageRate::DamageRate);
    }
};

// Whom a character may attack.
struct IffData {
    int32_t Id = 0;
    // Each flag is a permission of its own and starts false, so an unfilled record permits no
    // attack at all.
    bool PlayerAtk = false;
    bool NpcAtk = false;
    bool MonsterAtk = false;
    bool FriendlyPattyAtk = false;
    bool ForeignerPartyAtk = false;
    bool FriendlyGuildAtk = false;
    bool ForeignerGuildAtk = false;
    bool AlilanceGuildAtk = false;

    // Apart from Id the fields are bool, numbered 2 to 9, so the pointer type is enough to tell
    // the permissions from the key.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &IffData::Id);
        member(2, "PlayerAtk", &IffData::PlayerAtk);
        member(3, "NpcAtk", &IffData::NpcAtk);
        member(4, "MonsterAtk", &IffData::MonsterAtk);
        member(5, "FriendlyPattyAtk", &IffData::FriendlyPattyAtk);
        member(6, "ForeignerPartyAtk", &IffData::ForeignerPartyAtk);
        member(7, "FriendlyGuildAtk", &IffData::FriendlyGuildAtk);
        member(8, "ForeignerGuildAtk", &IffData::ForeignerGuildAtk);
        member(9, "AlilanceGuildAtk", &IffData::AlilanceGuildAtk);
    }
};

}
