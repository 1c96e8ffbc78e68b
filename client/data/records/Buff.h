/*
 * Records for buffs: one buff at one level, sets of buffs, what a type of buff permits,
 * conditions, and shared icons. They are joined by numbers and by enum values: SkillBuff,
 * SkillBuffTypeConfig and SkillConditionList all carry an eSkillBuffType, so a buff is matched to
 * the other two by comparing it. Members shows the fields of each record to generic code by
 * number, name and pointer to member.
 */
#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "client/protocol/enums/Buff.h"
#include "client/protocol/enums/Stat.h"
#include "engine/base/Text.h"

namespace vanta {

// A buff or debuff at one level. Times are in seconds.
struct SkillBuff {
    int32_t Id = 0;
    Text skillBuffName;
    int32_t BuffEffectId = 0;
    int32_t BuffIconId = 0;
    Text Desc;
    eBuffHeadType BuffHeadType{};
    eBuffMainType BuffMainType{};
    // Each level is a record of its own with its own Id, so code that holds an Id already has the
    // level fixed.
    int32_t skillBuffLevel = 0;
    int32_t skillBuffGroupID = 0;
    eBuffUseConditionType BuffUseConditionType{};
    int32_t SkillConditionID = 0;
    eApplyConditionType ApplyConditionType{};
    int32_t StatGroupId = 0;
    eSkillBuffType SkillBuffType{};
    eApplyTargetType ApplyTargetType{};
    eOverlappedType OverlappedType{};
    // Whole seconds, so 90 is a minute and a half, and half a second cannot be held. The two ends
    // are stored independently; nothing in the record keeps the first at or below the second.
    int32_t UseApplyTimeMin = 0;
    int32_t UseApplyTimeMax = 0;
    // Also whole seconds, and 0 by default, so a division by it needs a check first.
    int32_t RepeatCycleTime = 0;
    int32_t StackMaxCount = 0;
    bool BuffExpireNotifyType = false;
    bool RemoveOnDeadType = false;
    eRemoveOnLogoutType RemoveOnLogoutType{};
    int32_t ViewBuffSet = 0;
    eViewType ViewType{};
    eViewOrderType ViewOrderType{};
    eBuffKind BuffKind{};
    eStatType IgnoreStatType{};
    int32_t IgnoreStatValue = 0;

    // The fields span twelve enum types besides int32_t, Text and bool. A visitor that names every
    // pointer type would be long; a template that branches on the kind of type covers them all.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &SkillBuff::Id);
        // The small s is part of the name here and in two fields below, so a comparison that
        // regards case must keep it.
        member(2, "skillBuffName", &SkillBuff::skillBuffName);
        member(3, "BuffEffectId", &SkillBuff::BuffEffectId);
        member(4, "BuffIconId", &SkillBuff::BuffIconId);
        member(5, "Desc", &SkillBuff::Desc);
        member(6, "BuffHeadType", &SkillBuff::BuffHeadType);
        member(7, "BuffMainType", &SkillBuff::BuffMainType);
        member(8, "skillBuffLevel", &SkillBuff::skillBuffLevel);
        member(9, "skillBuffGroupID", &SkillBuff::skillBuffGroupID);
        member(10, "BuffUseConditionType", &SkillBuff::BuffUseConditionType);
        member(11, "SkillConditionID", &SkillBuff::SkillConditionID);
        member(12, "ApplyConditionType", &SkillBuff::ApplyConditionType);
        member(13, "StatGroupId", &SkillBuff::StatGroupId);
        member(14, "SkillBuffType", &SkillBuff::SkillBuffType);
        member(15, "ApplyTargetType", &SkillBuff::ApplyTargetType);
        member(16, "OverlappedType", &SkillBuff::OverlappedType);
        member(17, "UseApplyTimeMin", &SkillBuff::UseApplyTimeMin);
        member(18, "UseApplyTimeMax", &SkillBuff::UseApplyTimeMax);
        member(19, "RepeatCycleTime", &SkillBuff::RepeatCycleTime);
        member(20, "StackMaxCount", &SkillBuff::StackMaxCount);
        member(21, "BuffExpireNotifyType", &SkillBuff::BuffExpireNotifyType);
        member(22, "RemoveOnDeadType", &SkillBuff::RemoveOnDeadType);
        member(23, "RemoveOnLogoutType", &SkillBuff::RemoveOnLogoutType);
        member(24, "ViewBuffSet", &SkillBuff::ViewBuffSet);
        member(25, "ViewType", &SkillBuff::ViewType);
        member(26, "ViewOrderType", &SkillBuff::ViewOrderType);
        member(27, "BuffKind", &SkillBuff::BuffKind);
        member(28, "IgnoreStatType", &SkillBuff::IgnoreStatType);
        member(29, "IgnoreStatValue", &SkillBuff::IgnoreStatValue);
    }
};

// Buffs that are applied together.
struct Skillbuffset {
    int32_t SkillBuffsetID = 0;
    eSkillBuffapplyType Buffapply_Type{};
    // Ten pairs of a buff and its value, laid out as fields. No count of the filled slots is
    // stored; a slot that is not set keeps 0 in both halves.
    int32_t SkillBuff_ID_01 = 0;
    int32_t Buffapply_Value_01 = 0;
    int32_t SkillBuff_ID_02 = 0;
    int32_t Buffapply_Value_02 = 0;
    int32_t SkillBuff_ID_03 = 0;
    int32_t Buffapply_Value_03 = 0;
    int32_t SkillBuff_ID_04 = 0;
    int32_t Buffapply_Value_04 = 0;
    int32_t SkillBuff_ID_05 = 0;
    int32_t Buffapply_Value_05 = 0;
    int32_t SkillBuff_ID_06 = 0;
    int32_t Buffapply_Value_06 = 0;
    int32_t SkillBuff_ID_07 = 0;
    int32_t Buffapply_Value_07 = 0;
    int32_t SkillBuff_ID_08 = 0;
    int32_t Buffapply_Value_08 = 0;
    int32_t SkillBuff_ID_09 = 0;
    int32_t Buffapply_Value_09 = 0;
    int32_t SkillBuff_ID_10 = 0;
    int32_t Buffapply_Value_10 = 0;
    int32_t BuffManagerId = 0;
    bool Partyview = false;

    // Slot n takes the numbers 2n + 1 for the buff and 2n + 2 for the value: slot 4 has 9 and 10,
    // slot 10 has 21 and 22. Between 3 and 22, odd and even therefore tell the halves apart. A
    // further slot put after the tenth would push BuffManagerId and Partyview to higher numbers.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "SkillBuffsetID", &Skillbuffset::SkillBuffsetID);
        member(2, "Buffapply_Type", &Skillbuffset::Buffapply_Type);
        member(3, "SkillBuff_ID_01", &Skillbuffset::SkillBuff_ID_01);
        member(4, "Buffapply_Value_01", &Skillbuffset::Buffapply_Value_01);
        member(5, "SkillBuff_ID_02", &Skillbuffset::SkillBuff_ID_02);
        member(6, "Buffapply_Value_02", &Skillbuffset::Buffapply_Value_02);
        member(7, "SkillBuff_ID_03", &Skillbuffset::SkillBuff_ID_03);
        member(8, "Buffapply_Value_03", &Skillbuffset::Buffapply_Value_03);
        member(9, "SkillBuff_ID_04", &Skillbuffset::SkillBuff_ID_04);
        member(10, "Buffapply_Value_04", &Skillbuffset::Buffapply_Value_04);
        member(11, "SkillBuff_ID_05", &Skillbuffset::SkillBuff_ID_05);
        member(12, "Buffapply_Value_05", &Skillbuffset::Buffapply_Value_05);
        member(13, "SkillBuff_ID_06", &Skillbuffset::SkillBuff_ID_06);
        member(14, "Buffapply_Value_06", &Skillbuffset::Buffapply_Value_06);
        member(15, "SkillBuff_ID_07", &Skillbuffset::SkillBuff_ID_07);
        member(16, "Buffapply_Value_07", &Skillbuffset::Buffapply_Value_07);
        member(17, "SkillBuff_ID_08", &Skillbuffset::SkillBuff_ID_08);
        member(18, "Buffapply_Value_08", &Skillbuffset::Buffapply_Value_08);
        member(19, "SkillBuff_ID_09", &Skillbuffset::SkillBuff_ID_09);
        member(20, "Buffapply_Value_09", &Skillbuffset::Buffapply_Value_09);
        member(21, "SkillBuff_ID_10", &Skillbuffset::SkillBuff_ID_10);
        member(22, "Buffapply_Value_10", &Skillbuffset::Buffapply_Value_10);
        member(23, "BuffManagerId", &Skillbuffset::BuffManagerId);
        member(24, "Partyview", &Skillbuffset::Partyview);
    }
};

// What stays possible under a buff of one type (Move to HitDamege), and what it switches on.
struct SkillBuffTypeConfig {
    int32_t Id = 0;
    eSkillBuffType SkillBuffType{};
    // The nine flags from here to HitDamege are permissions: true leaves the thing possible, false
    // blocks it. An unfilled record therefore blocks them all.
    bool Move = false;
    bool NormalAttack = false;
    bool NormalweaponAttack = false;
    bool SkillAttack = false;
    // Inside this struct the name means the flag and hides the struct SkillBuff above, so the type
    // would have to be written vanta::SkillBuff here.
    bool SkillBuff = false;
    bool Itemloot = false;
    bool ItemUse = false;
    bool EquipItemChange = false;
    bool HitDamege = false;
    // The sense turns round here: true now causes something, and false leaves things as they are.
    // A loop over all the flags must not treat both groups alike.
    bool HpUIOff = false;
    bool CameraOff = false;
    bool TeleportFail = false;
    bool TargetCancel = false;
    eStatCalculateType CalculateType{};

    // The thirteen flags are numbered 3 to 15: 3 to 11 are the permissions, 12 to 15 the effects.
    // As all are pointers to bool, only the number or the name shows which group a flag is in.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &SkillBuffTypeConfig::Id);
        member(2, "SkillBuffType", &SkillBuffTypeConfig::SkillBuffType);
        member(3, "Move", &SkillBuffTypeConfig::Move);
        member(4, "NormalAttack", &SkillBuffTypeConfig::NormalAttack);
        member(5, "NormalweaponAttack", &SkillBuffTypeConfig::NormalweaponAttack);
        member(6, "SkillAttack", &SkillBuffTypeConfig::SkillAttack);
        member(7, "SkillBuff", &SkillBuffTypeConfig::SkillBuff);
        member(8, "Itemloot", &SkillBuffTypeConfig::Itemloot);
        member(9, "ItemUse", &SkillBuffTypeConfig::ItemUse);
        member(10, "EquipItemChange", &SkillBuffTypeConfig::EquipItemChange);
        member(11, "HitDamege", &SkillBuffTypeConfig::HitDamege);
        member(12, "HpUIOff", &SkillBuffTypeConfig::HpUIOff);
        member(13, "CameraOff", &SkillBuffTypeConfig::CameraOff);
        member(14, "TeleportFail", &SkillBuffTypeConfig::TeleportFail);
        member(15, "TargetCancel", &SkillBuffTypeConfig::TargetCancel);
        member(16, "CalculateType", &SkillBuffTypeConfig::CalculateType);
    }
};

// Names the buffs of one type and level for a group of conditions.
struct SkillConditionList {
    int32_t SkillConditionID = 0;
    int32_t SkillConditionGroupID = 0;
    // Has the same enum type as SkillBuffType in SkillBuff but starts with a small letter, so the
    // two match by value and not by the name of the member.
    eSkillBuffType skillbuffType{};
    int32_t skillBuffLevel = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "SkillConditionID", &SkillConditionList::SkillConditionID);
        member(2, "SkillConditionGroupID", &SkillConditionList::SkillConditionGroupID);
        member(3, "skillbuffType", &SkillConditionList::skillbuffType);
        member(4, "skillBuffLevel", &SkillConditionList::skillBuffLevel);
    }
};

// The one icon under which several buffs are shown.
struct BuffManagerData {
    // Spelled in small letters, unlike Id in SkillBuff, so the name of the key differs from record
    // to record; its number is 1 in all of them.
    int32_t id = 0;
    eContentsBuff ContentsKind{};
    int32_t IconData = 0;
    Text Name;
    Text Desc;
    eViewType ViewType{};
    eViewOrderType ViewOrderType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "id", &BuffManagerData::id);
        member(2, "ContentsKind", &BuffManagerData::ContentsKind);
        member(3, "IconData", &BuffManagerData::IconData);
        member(4, "Name", &BuffManagerData::Name);
        member(5, "Desc", &BuffManagerData::Desc);
        member(6, "ViewType", &BuffManagerData::ViewType);
        member(7, "ViewOrderType", &BuffManagerData::ViewOrderType);
    }
};

}
