/*
 * Describes skills, the items they use up, the enchant bonus to their chance, and their animation.
 * SkillBaseData is the centre: its SkillEnchantRateID and UseSkillitemID lead to SkillEnchantRate
 * and UseSkillitem, and its other ids lead on to further records. These links are bare integers,
 * so whoever follows one must deal with an id that has no match. The table records describe their
 * fields through Members, while SkillAniData has no such function and is used as a plain struct.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Character.h"
#include "client/protocol/enums/Item.h"
#include "client/protocol/enums/Skill.h"
#include "engine/base/Text.h"

namespace vanta {

// A skill. SkillAttackRange is in hundredths of a unit, ActionSpeed in hundredths of a second, ReuseCycleTime in
// seconds.
struct SkillBaseData {
    // The key is called SkillId, not Id, so generic code cannot count on a field named Id; it is
    // the entry with number 1 in Members.
    int32_t SkillId = 0;
    Text SkillName;
    int32_t SkillIconId = 0;
    Text SkillDescription;
    eItemRank SkillRank{};
    eSkillCharacterType SkillCharacterType{};
    eSkillfactionType SkillfactionType{};
    eSkillType SkillType{};
    eSkillAttackType SkillAttackType{};
    eSkillDamageType SkillDamageType{};
    eCharacterClass BaseClassType{};
    eSkillApplyTargetType SkillApplyTargetType{};
    // A plain yes or no despite the word Type in its name, unlike the enum fields above it.
    bool SkillPropensityType = false;
    // A value of 250 stands for 2.5 units, so it has to be divided by 100 before it is compared
    // with a distance in units.
    int32_t SkillAttackRange = 0;
    int32_t AggroRise = 0;
    // Names another row of this same table by its SkillId. Zero is the value a fresh record starts
    // with.
    int32_t LearningRequireSkillId = 0;
    int32_t SkillRemoveID = 0;
    bool SkillautoUseType = false;
    bool SetTableQuickSlot = false;
    // A value of 150 means 1.5 seconds. Divide by 100.0f, not by 100, since integer division would
    // give 1.
    int32_t ActionSpeed = 0;
    Text ActionName;
    int32_t skillBuffSetID = 0;
    int32_t UseSkillRequireHP = 0;
    int32_t UseSkillRequireMp = 0;
    // Selects a UseSkillitem row, not an item: the items themselves and their amounts stand in
    // that row.
    int32_t UseSkillitemID = 0;
    int32_t ReuseGroupId = 0;
    // Counts whole seconds, unlike ActionSpeed: 2 here lasts as long as 200 there, so the two must
    // be converted before they are added or compared.
    int32_t ReuseCycleTime = 0;
    int32_t ApplyNumberCount = 0;
    // The bounds are two independent integers; nothing in the record keeps the minimum at or below
    // the maximum, so code that rolls between them relies on the data for that order.
    int32_t SkillMinDamage = 0;
    int32_t SkillMaxDamage = 0;
    int32_t SkillHitRate = 0;
    int32_t SummonId = 0;
    int32_t SkillActivationRate = 0;
    int32_t SkillEnchantRateID = 0;
    int32_t SkillEffectId = 0;

    // The numbers are written out as literals, so reordering the declarations above changes the
    // memory layout but not the numbers. A new field stays invisible to visitors until it gets a
    // line here too.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "SkillId", &SkillBaseData::SkillId);
        member(2, "SkillName", &SkillBaseData::SkillName);
        member(3, "SkillIconId", &SkillBaseData::SkillIconId);
        member(4, "SkillDescription", &SkillBaseData::SkillDescription);
        member(5, "SkillRank", &SkillBaseData::SkillRank);
        member(6, "SkillCharacterType", &SkillBaseData::SkillCharacterType);
        member(7, "SkillfactionType", &SkillBaseData::SkillfactionType);
        member(8, "SkillType", &SkillBaseData::SkillType);
        member(9, "SkillAttackType", &SkillBaseData::SkillAttackType);
        member(10, "SkillDamageType", &SkillBaseData::SkillDamageType);
        member(11, "BaseClassType", &SkillBaseData::BaseClassType);
        member(12, "SkillApplyTargetType", &SkillBaseData::SkillApplyTargetType);
        member(13, "SkillPropensityType", &SkillBaseData::SkillPropensityType);
        member(14, "SkillAttackRange", &SkillBaseData::SkillAttackRange);
        member(15, "AggroRise", &SkillBaseData::AggroRise);
        member(16, "LearningRequireSkillId", &SkillBaseData::LearningRequireSkillId);
        member(17, "SkillRemoveID", &SkillBaseData::SkillRemoveID);
        member(18, "SkillautoUseType", &SkillBaseData::SkillautoUseType);
        member(19, "SetTableQuickSlot", &SkillBaseData::SetTableQuickSlot);
        member(20, "ActionSpeed", &SkillBaseData::ActionSpeed);
        member(21, "ActionName", &SkillBaseData::ActionName);
        member(22, "skillBuffSetID", &SkillBaseData::skillBuffSetID);
        member(23, "UseSkillRequireHP", &SkillBaseData::UseSkillRequireHP);
        member(24, "UseSkillRequireMp", &SkillBaseData::UseSkillRequireMp);
        member(25, "UseSkillitemID", &SkillBaseData::UseSkillitemID);
        member(26, "ReuseGroupId", &SkillBaseData::ReuseGroupId);
        member(27, "ReuseCycleTime", &SkillBaseData::ReuseCycleTime);
        member(28, "ApplyNumberCount", &SkillBaseData::ApplyNumberCount);
        member(29, "SkillMinDamage", &SkillBaseData::SkillMinDamage);
        member(30, "SkillMaxDamage", &SkillBaseData::SkillMaxDamage);
        member(31, "SkillHitRate", &SkillBaseData::SkillHitRate);
        member(32, "SummonId", &SkillBaseData::SummonId);
        member(33, "SkillActivationRate", &SkillBaseData::SkillActivationRate);
        member(34, "SkillEnchantRateID", &SkillBaseData::SkillEnchantRateID);
        member(35, "SkillEffectId", &SkillBaseData::SkillEffectId);
    }
};

// What the enchant level of an item adds to the chance of its skill.
struct SkillEnchantRate {
    int32_t Id = 0;
    // Twenty separate fields, not an array, so a level cannot be used as an index; code has to
    // pick the field by name or by its number in Members. There is no field for level 0 or for a
    // level above 20, and a caller has to treat those cases itself.
    int32_t ItemEnchant01 = 0;
    int32_t ItemEnchant02 = 0;
    int32_t ItemEnchant03 = 0;
    int32_t ItemEnchant04 = 0;
    int32_t ItemEnchant05 = 0;
    int32_t ItemEnchant06 = 0;
    int32_t ItemEnchant07 = 0;
    int32_t ItemEnchant08 = 0;
    int32_t ItemEnchant09 = 0;
    int32_t ItemEnchant10 = 0;
    int32_t ItemEnchant11 = 0;
    int32_t ItemEnchant12 = 0;
    int32_t ItemEnchant13 = 0;
    int32_t ItemEnchant14 = 0;
    int32_t ItemEnchant15 = 0;
    int32_t ItemEnchant16 = 0;
    int32_t ItemEnchant17 = 0;
    int32_t ItemEnchant18 = 0;
    int32_t ItemEnchant19 = 0;
    int32_t ItemEnchant20 = 0;

    // Id takes number 1, so each level sits one higher than its own number: level 7 is
    // ItemEnchant07 with number 8, and level 20 has number 21. Since these fields share one type,
    // the compiler would accept a line whose name and pointer disagree.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &SkillEnchantRate::Id);
        member(2, "ItemEnchant01", &SkillEnchantRate::ItemEnchant01);
        member(3, "ItemEnchant02", &SkillEnchantRate::ItemEnchant02);
        member(4, "ItemEnchant03", &SkillEnchantRate::ItemEnchant03);
        member(5, "ItemEnchant04", &SkillEnchantRate::ItemEnchant04);
        member(6, "ItemEnchant05", &SkillEnchantRate::ItemEnchant05);
        member(7, "ItemEnchant06", &SkillEnchantRate::ItemEnchant06);
        member(8, "ItemEnchant07", &SkillEnchantRate::ItemEnchant07);
        member(9, "ItemEnchant08", &SkillEnchantRate::ItemEnchant08);
        member(10, "ItemEnchant09", &SkillEnchantRate::ItemEnchant09);
        member(11, "ItemEnchant10", &SkillEnchantRate::ItemEnchant10);
        member(12, "ItemEnchant11", &SkillEnchantRate::ItemEnchant11);
        member(13, "ItemEnchant12", &SkillEnchantRate::ItemEnchant12);
        member(14, "ItemEnchant13", &SkillEnchantRate::ItemEnchant13);
        member(15, "ItemEnchant14", &SkillEnchantRate::ItemEnchant14);
        member(16, "ItemEnchant15", &SkillEnchantRate::ItemEnchant15);
        member(17, "ItemEnchant16", &SkillEnchantRate::ItemEnchant16);
        member(18, "ItemEnchant17", &SkillEnchantRate::ItemEnchant17);
        member(19, "ItemEnchant18", &SkillEnchantRate::ItemEnchant18);
        member(20, "ItemEnchant19", &SkillEnchantRate::ItemEnchant19);
        member(21, "ItemEnchant20", &SkillEnchantRate::ItemEnchant20);
    }
};

// The items that a skill consumes, and how many.
struct UseSkillitem {
    int32_t UseSkillitemID = 0;
    // Three slots, each made of an item id here and an amount in the value field with the same
    // leading number: UseSkillitemID_02 goes with UseSkillitemID_02_01_value.
    int32_t UseSkillitemID_01 = 0;
    int32_t UseSkillitemID_02 = 0;
    int32_t UseSkillitemID_03 = 0;
    int32_t UseSkillitemID_01_01_value = 0;
    int32_t UseSkillitemID_02_01_value = 0;
    int32_t UseSkillitemID_03_01_value = 0;

    // The ids come first and the amounts after them, so an amount has its id's number plus 3: slot
    // 2 has its id at 3 and its amount at 6.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "UseSkillitemID", &UseSkillitem::UseSkillitemID);
        member(2, "UseSkillitemID_01", &UseSkillitem::UseSkillitemID_01);
        member(3, "UseSkillitemID_02", &UseSkillitem::UseSkillitemID_02);
        member(4, "UseSkillitemID_03", &UseSkillitem::UseSkillitemID_03);
        member(5, "UseSkillitemID_01_01_value", &UseSkillitem::UseSkillitemID_01_01_value);
        member(6, "UseSkillitemID_02_01_value", &UseSkillitem::UseSkillitemID_02_01_value);
        member(7, "UseSkillitemID_03_01_value", &UseSkillitem::UseSkillitemID_03_01_value);
    }
};

// The clip and the effects of a skill; no table holds it.
struct SkillAniData {
    // Without a Members function this struct cannot be passed to code that visits fields; such a
    // call would fail to compile.
    int32_t id = 0;
    Text animationPath;
    // One clip can carry several effects, and an empty list means that it has none.
    std::vector<int32_t> effectId;
};

}
