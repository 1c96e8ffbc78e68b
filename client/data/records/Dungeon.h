/*
 * Declares plain records for dungeons, daily missions, hidden bosses and hunts. The structs hold
 * data only, and their one function, Members, describes the fields to a visitor by passing a
 * number, a name and a member pointer for each. No object is passed, so the visitor brings its own
 * record and reaches a field with an expression such as record.*pointer. The numbers start at 1,
 * follow the order of declaration and begin afresh in each struct, so a number means something
 * only together with its type.
 */
#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "client/protocol/enums/Character.h"
#include "client/protocol/enums/Dungeon.h"
#include "client/protocol/enums/Item.h"
#include "engine/base/Text.h"

namespace vanta {

// A dungeon within its group.
struct DungeonData {
    // The initialisers make the numbers of a new record 0, so a field that nobody fills in reads
    // as 0 and not as garbage.
    int32_t Id = 0;
    // Empty braces give the enum its zero value, whether or not an enumerator with that value
    // exists.
    eDungeonType DungeonType{};
    // DungeonStayTimeCharging has a field of the same name and type, so rows of the two records
    // can be matched by group.
    int32_t DungeonGroup = 0;
    int32_t DungeonKind = 0;
    Text DungeonGroupName;
    Text DungeonKindName;
    int32_t DungeonGroupLevel = 0;
    int32_t DungeonKindLevel = 0;
    bool ViewCondition = false;
    int32_t ZoneSettingDataId = 0;
    // The item type and the amount are separate fields, so code that reads EnterCurrencyValue has
    // to read this one with it.
    eItemType EnterCurrency{};
    int32_t EnterCurrencyValue = 0;
    int32_t DungeonBG = 0;
    // Members passes this same spelling as a string. Rename both together, because a visitor that
    // looks fields up by name sees only the string.
    int32_t CartegoryBG = 0;
    eStayApplyType StayApplyType{};
    int32_t MaxStayTimeValue = 0;
    Text DungeonStoryDec;

    // A new field needs a declaration and a line here. Without the line the code still compiles,
    // but visitors pass over the field. The visitor is called 17 times and is never forwarded, so
    // one object can carry state, such as a running count, from the first call to the last. It has
    // to accept pointers to int32_t, bool, Text and three enum types, which calls for a template
    // or a generic lambda.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &DungeonData::Id);
        member(2, "DungeonType", &DungeonData::DungeonType);
        member(3, "DungeonGroup", &DungeonData::DungeonGroup);
        member(4, "DungeonKind", &DungeonData::DungeonKind);
        member(5, "DungeonGroupName", &DungeonData::DungeonGroupName);
        member(6, "DungeonKindName", &DungeonData::DungeonKindName);
        member(7, "DungeonGroupLevel", &DungeonData::DungeonGroupLevel);
        member(8, "DungeonKindLevel", &DungeonData::DungeonKindLevel);
        member(9, "ViewCondition", &DungeonData::ViewCondition);
        member(10, "ZoneSettingDataId", &DungeonData::ZoneSettingDataId);
        member(11, "EnterCurrency", &DungeonData::EnterCurrency);
        member(12, "EnterCurrencyValue", &DungeonData::EnterCurrencyValue);
        member(13, "DungeonBG", &DungeonData::DungeonBG);
        member(14, "CartegoryBG", &DungeonData::CartegoryBG);
        member(15, "StayApplyType", &DungeonData::StayApplyType);
        member(16, "MaxStayTimeValue", &DungeonData::MaxStayTimeValue);
        member(17, "DungeonStoryDec", &DungeonData::DungeonStoryDec);
    }
};

// How the time in a group of dungeons is recharged.
struct DungeonStayTimeCharging {
    int32_t Id = 0;
    int32_t DungeonGroup = 0;
    int32_t ChargingValue = 0;
    int32_t StayTimeValue = 0;
    // DungeonData has a field of this name too, but it is number 16 there and number 5 here, so a
    // number can't be carried from one record to the other.
    int32_t MaxStayTimeValue = 0;
    eResetCycle ResetCycle{};

    // Five int32_t fields come first and the enum comes last, so a visitor needs to handle just
    // two sorts of field here.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &DungeonStayTimeCharging::Id);
        member(2, "DungeonGroup", &DungeonStayTimeCharging::DungeonGroup);
        member(3, "ChargingValue", &DungeonStayTimeCharging::ChargingValue);
        member(4, "StayTimeValue", &DungeonStayTimeCharging::StayTimeValue);
        member(5, "MaxStayTimeValue", &DungeonStayTimeCharging::MaxStayTimeValue);
        member(6, "ResetCycle", &DungeonStayTimeCharging::ResetCycle);
    }
};

// A mission that can be entered a few times a day.
struct DailyDungeon {
    int32_t Id = 0;
    int32_t MenuNo = 0;
    int32_t IconData = 0;
    Text MenuDesc;
    Text DailyMissionDesc;
    Text InMissionDesc;
    eMissionType MissionType{};
    // Unlike the entry cost in DungeonData, this amount has no item type stored beside it.
    int32_t EnterGold = 0;
    int32_t MissionTargetGroupId = 0;
    int32_t MissionClearCount = 0;
    int32_t LimitTime = 0;
    // The name ends in ID here but in Id in DungeonData, so a search by name needs the right
    // spelling for each record.
    int32_t ZoneSettingDataID = 0;
    int32_t RewardConfirmID = 0;
    bool TargetViewType = false;

    // Pointers to members of different types don't convert to one another. TargetViewType arrives
    // as a bool pointer to member and can't be taken for an int32_t by an overloaded visitor.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &DailyDungeon::Id);
        member(2, "MenuNo", &DailyDungeon::MenuNo);
        member(3, "IconData", &DailyDungeon::IconData);
        member(4, "MenuDesc", &DailyDungeon::MenuDesc);
        member(5, "DailyMissionDesc", &DailyDungeon::DailyMissionDesc);
        member(6, "InMissionDesc", &DailyDungeon::InMissionDesc);
        member(7, "MissionType", &DailyDungeon::MissionType);
        member(8, "EnterGold", &DailyDungeon::EnterGold);
        member(9, "MissionTargetGroupId", &DailyDungeon::MissionTargetGroupId);
        member(10, "MissionClearCount", &DailyDungeon::MissionClearCount);
        member(11, "LimitTime", &DailyDungeon::LimitTime);
        member(12, "ZoneSettingDataID", &DailyDungeon::ZoneSettingDataID);
        member(13, "RewardConfirmID", &DailyDungeon::RewardConfirmID);
        member(14, "TargetViewType", &DailyDungeon::TargetViewType);
    }
};

// A boss that appears after enough kills in a zone.
struct HiddenBossData {
    int32_t Id = 0;
    int32_t MonsterSpawnDataId = 0;
    int32_t BossPortrait = 0;
    Text BossDesc;
    eSpawnConditionType SpawnConditionType{};
    int32_t SpawnTargetZoneId = 0;
    eGrade SpawnTargetMonsterGrade{};
    // The string in Members has the same spelling, so the two have to change together.
    int32_t TargetMonsteKillCount = 0;
    int32_t SpawnDailyCount = 0;
    int32_t ZoneHoldingTime = 0;

    // As a constexpr template this can run at compile time when the visitor allows it, for example
    // to count the 10 fields, and it still takes an ordinary visitor at run time.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &HiddenBossData::Id);
        member(2, "MonsterSpawnDataId", &HiddenBossData::MonsterSpawnDataId);
        member(3, "BossPortrait", &HiddenBossData::BossPortrait);
        member(4, "BossDesc", &HiddenBossData::BossDesc);
        member(5, "SpawnConditionType", &HiddenBossData::SpawnConditionType);
        member(6, "SpawnTargetZoneId", &HiddenBossData::SpawnTargetZoneId);
        member(7, "SpawnTargetMonsterGrade", &HiddenBossData::SpawnTargetMonsterGrade);
        member(8, "TargetMonsteKillCount", &HiddenBossData::TargetMonsteKillCount);
        member(9, "SpawnDailyCount", &HiddenBossData::SpawnDailyCount);
        member(10, "ZoneHoldingTime", &HiddenBossData::ZoneHoldingTime);
    }
};

// A hunt for a named monster.
struct PunitiveData {
    int32_t Id = 0;
    int32_t MonPortrait = 0;
    Text MonName;
    Text MonDesc;
    int32_t TargetId = 0;
    int32_t TargetKillCount = 0;
    int32_t PunitiveZone = 0;
    int32_t DoorTriggerID = 0;
    int32_t DoorTeleportLinkDataID = 0;
    int32_t DoorCommonEffectDataID = 0;
    // X and Z are whole numbers with no Y field beside them, so code that builds a 3D point has to
    // get Y elsewhere.
    int32_t ItemDropPosition_X = 0;
    int32_t ItemDropPosition_Z = 0;
    int32_t Radius = 0;

    // A field put in before Radius would have to become 13 and push Radius to 14 to keep the
    // order. Anything that relies on the old number would then reach the wrong field.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &PunitiveData::Id);
        member(2, "MonPortrait", &PunitiveData::MonPortrait);
        member(3, "MonName", &PunitiveData::MonName);
        member(4, "MonDesc", &PunitiveData::MonDesc);
        member(5, "TargetId", &PunitiveData::TargetId);
        member(6, "TargetKillCount", &PunitiveData::TargetKillCount);
        member(7, "PunitiveZone", &PunitiveData::PunitiveZone);
        member(8, "DoorTriggerID", &PunitiveData::DoorTriggerID);
        member(9, "DoorTeleportLinkDataID", &PunitiveData::DoorTeleportLinkDataID);
        member(10, "DoorCommonEffectDataID", &PunitiveData::DoorCommonEffectDataID);
        member(11, "ItemDropPosition_X", &PunitiveData::ItemDropPosition_X);
        member(12, "ItemDropPosition_Z", &PunitiveData::ItemDropPosition_Z);
        member(13, "Radius", &PunitiveData::Radius);
    }
};

}
