/*
 * Declares the rows for guilds: levels, rules, buffs, donations, crests, halls and skills. They
 * are plain values with no links but int32_t ids, such as the CrestGroup that buffs and crests
 * both have. Code that handles rows in general goes through each struct's Members, where a visitor
 * gets the number, name and member pointer of one field after another. The numbers count from 1 in
 * each struct and follow the declarations, so a field that is moved has to be moved in both
 * places.
 */
#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "client/protocol/enums/Guild.h"
#include "engine/base/Text.h"

namespace vanta {

// A level of a guild.
struct GuildLevel {
    int32_t Id = 0;
    int32_t Level = 0;
    bool NextlevelUp = false;
    // This is the one 64-bit field among these records. An int32_t ends at 2,147,483,647, so a
    // total of 3,000,000,000 fits here but would not survive being copied into one.
    int64_t Exp = 0;
    int32_t Member = 0;
    Text BenefitDec;
    Text BuffDec;

    // The visitor has to take int64_t as well as int32_t, bool and Text, or the call for Exp won't
    // compile.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &GuildLevel::Id);
        member(2, "Level", &GuildLevel::Level);
        member(3, "NextlevelUp", &GuildLevel::NextlevelUp);
        member(4, "Exp", &GuildLevel::Exp);
        member(5, "Member", &GuildLevel::Member);
        member(6, "BenefitDec", &GuildLevel::BenefitDec);
        member(7, "BuffDec", &GuildLevel::BuffDec);
    }
};

// A rule of guilds.
struct GuildOption {
    int32_t Id = 0;
    eOptionType OptionType{};
    int32_t OptionValue = 0;
    // A float stands beside the whole number in OptionValue, and each row has both. OptionType is
    // the field to check before choosing which to read.
    float OptionRate = 0;

    // These four fields have four different types, so a visitor can't treat any two of them
    // through the same member pointer type.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &GuildOption::Id);
        member(2, "OptionType", &GuildOption::OptionType);
        member(3, "OptionValue", &GuildOption::OptionValue);
        member(4, "OptionRate", &GuildOption::OptionRate);
    }
};

// A buff that a guild's level or crest brings.
struct GuildBenefit {
    int32_t id = 0;
    // The spelling of the enum's type differs from that of the field, and code that names the type
    // has to copy it exactly.
    eBenefitTpye BenefitType{};
    int32_t LevelValue = 0;
    // GuildCrest has a CrestGroup too, so a crest's buffs can be found by comparing the two.
    int32_t CrestGroup = 0;
    int32_t SkillBuffID = 0;

    // The key is passed as "id" in lower case, while GuildLevel and GuildOption pass "Id".
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "id", &GuildBenefit::id);
        member(2, "BenefitType", &GuildBenefit::BenefitType);
        member(3, "LevelValue", &GuildBenefit::LevelValue);
        member(4, "CrestGroup", &GuildBenefit::CrestGroup);
        member(5, "SkillBuffID", &GuildBenefit::SkillBuffID);
    }
};

// A kind of donation.
struct GuildGive {
    int32_t Id = 0;
    // GiveItemId and GiveTypeValue are stored whatever the type is, so look at this first to know
    // how to read them.
    eGiveType GiveType{};
    int32_t GiveItemId = 0;
    int32_t GiveTypeValue = 0;
    int32_t DailyMaxCount = 0;
    int32_t GetGuildExp = 0;
    int32_t RewardContribution = 0;
    int32_t RewardConfirmId = 0;

    // The one enum is number 2, and the other seven fields are int32_t.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &GuildGive::Id);
        member(2, "GiveType", &GuildGive::GiveType);
        member(3, "GiveItemId", &GuildGive::GiveItemId);
        member(4, "GiveTypeValue", &GuildGive::GiveTypeValue);
        member(5, "DailyMaxCount", &GuildGive::DailyMaxCount);
        member(6, "GetGuildExp", &GuildGive::GetGuildExp);
        member(7, "RewardContribution", &GuildGive::RewardContribution);
        member(8, "RewardConfirmId", &GuildGive::RewardConfirmId);
    }
};

// A crest, and how it is earned.
struct GuildCrest {
    int32_t Id = 0;
    eGetType CrestGetType{};
    int32_t CrestGetTypeValue = 0;
    int32_t AddItemId = 0;
    int32_t AddGuildExp = 0;
    int32_t View = 0;
    int32_t OverlapGuildExp = 0;
    Text CrestDec;
    // Several crests can hold the same value, so a lookup by group has to expect more than one
    // row, while Id is the field to use for a single crest.
    int32_t CrestGroup = 0;
    Text CrestGroupDec;
    int32_t IconDataId = 0;

    // CrestGroup is number 9 here but number 4 in GuildBenefit, so match the two records by name
    // or by pointer and not by number.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &GuildCrest::Id);
        member(2, "CrestGetType", &GuildCrest::CrestGetType);
        member(3, "CrestGetTypeValue", &GuildCrest::CrestGetTypeValue);
        member(4, "AddItemId", &GuildCrest::AddItemId);
        member(5, "AddGuildExp", &GuildCrest::AddGuildExp);
        member(6, "View", &GuildCrest::View);
        member(7, "OverlapGuildExp", &GuildCrest::OverlapGuildExp);
        member(8, "CrestDec", &GuildCrest::CrestDec);
        member(9, "CrestGroup", &GuildCrest::CrestGroup);
        member(10, "CrestGroupDec", &GuildCrest::CrestGroupDec);
        member(11, "IconDataId", &GuildCrest::IconDataId);
    }
};

// A hall that a guild can rent.
struct GuildPlace {
    int32_t Id = 0;
    // Inside this struct the name GuildLevel means this number and hides the record type of the
    // same name. Code here that needs the type has to write vanta::GuildLevel.
    int32_t GuildLevel = 0;
    eGuildPlaceGrade GuildPlaceGrade{};
    int32_t GuildPlaceUIBG = 0;
    int32_t RentGold = 0;
    int32_t RentDay = 0;
    int32_t RenewalGold = 0;
    int32_t MaxRentDay = 0;
    int32_t InGold = 0;
    int32_t ZoneSettingDataId = 0;

    // In the second line GuildPlace::GuildLevel is the int32_t field, not the record type, so the
    // visitor gets a plain number there.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &GuildPlace::Id);
        member(2, "GuildLevel", &GuildPlace::GuildLevel);
        member(3, "GuildPlaceGrade", &GuildPlace::GuildPlaceGrade);
        member(4, "GuildPlaceUIBG", &GuildPlace::GuildPlaceUIBG);
        member(5, "RentGold", &GuildPlace::RentGold);
        member(6, "RentDay", &GuildPlace::RentDay);
        member(7, "RenewalGold", &GuildPlace::RenewalGold);
        member(8, "MaxRentDay", &GuildPlace::MaxRentDay);
        member(9, "InGold", &GuildPlace::InGold);
        member(10, "ZoneSettingDataId", &GuildPlace::ZoneSettingDataId);
    }
};

// A skill of a guild.
struct GuildSkill {
    int32_t id = 0;
    int32_t UICategoryMenuConfigId = 0;
    int32_t GetConditionId = 0;
    int32_t GetConditionCount = 0;
    // GuildSkillEnchant has this field as well, so the levels of a skill are the rows there with
    // an equal value.
    int32_t GuildSkillEnchantGroupId = 0;
    int32_t ActiveSkill = 0;

    // All six fields are int32_t, so the compiler won't notice two pointers that have been
    // swapped.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "id", &GuildSkill::id);
        member(2, "UICategoryMenuConfigId", &GuildSkill::UICategoryMenuConfigId);
        member(3, "GetConditionId", &GuildSkill::GetConditionId);
        member(4, "GetConditionCount", &GuildSkill::GetConditionCount);
        member(5, "GuildSkillEnchantGroupId", &GuildSkill::GuildSkillEnchantGroupId);
        member(6, "ActiveSkill", &GuildSkill::ActiveSkill);
    }
};

// A level of a guild's skill.
struct GuildSkillEnchant {
    int32_t id = 0;
    // It repeats across the levels of one skill, so it takes this and EnchantLevel together to
    // pick a level.
    int32_t GuildSkillEnchantGroupId = 0;
    int32_t EnchantLevel = 0;
    int32_t EnchantProp = 0;
    int32_t EnchantIcon = 0;
    int32_t EnchantItemId = 0;
    int32_t EnchantItemCount = 0;
    int32_t SkillBuff = 0;

    // The group is number 2 here and number 5 in GuildSkill. EnchantItemId and EnchantItemCount go
    // to the visitor as separate fields, and it is up to the caller to keep the pair together.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "id", &GuildSkillEnchant::id);
        member(2, "GuildSkillEnchantGroupId", &GuildSkillEnchant::GuildSkillEnchantGroupId);
        member(3, "EnchantLevel", &GuildSkillEnchant::EnchantLevel);
        member(4, "EnchantProp", &GuildSkillEnchant::EnchantProp);
        member(5, "EnchantIcon", &GuildSkillEnchant::EnchantIcon);
        member(6, "EnchantItemId", &GuildSkillEnchant::EnchantItemId);
        member(7, "EnchantItemCount", &GuildSkillEnchant::EnchantItemCount);
        member(8, "SkillBuff", &GuildSkillEnchant::SkillBuff);
    }
};

}
