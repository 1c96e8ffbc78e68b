/*
 * Describes quests and what hangs on them: rewards for groups and repeated missions, schedules,
 * marks, targets, events, spoken lines and tutorial steps. The structs point at each other by
 * integer id, and nothing here resolves or checks an id, so that falls to the code that reads
 * them. Each struct reports its fields through a static Members, which passes the visitor a number
 * from 1 upward, the field's name as a string and the member pointer. ProgressTypes.cpp gives
 * every one of these structs a number of its own.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Character.h"
#include "client/protocol/enums/Event.h"
#include "client/protocol/enums/Item.h"
#include "client/protocol/enums/Quest.h"
#include "client/protocol/enums/Tutorial.h"
#include "engine/base/Text.h"

namespace vanta {

// A quest.
struct QuestData {
    int32_t QuestId = 0;
    Text QuestTitle;
    eQuestCategory QuestCategory{};
    eQuestSubCategory QuestSubCategory{};
    int32_t Episode = 0;
    int32_t QuestGroupId = 0;
    int32_t QuestStep = 0;
    int32_t Num = 0;
    int32_t PreQuestId = 0;
    // Classes are bare integers here, whereas TutorialData holds its class as eCharacterClass.
    // Testing a character against this list therefore takes a conversion between the enum and
    // int32_t when the enum is scoped.
    std::vector<int32_t> CheckClass;
    eFailCheck FailCheck{};
    int32_t RequireLevel = 0;
    int32_t LinkQuest = 0;
    eMainType MainType{};
    eSubType SubType{};
    bool AutoRewardType = false;
    int32_t RewardConfirmId = 0;
    // An int32_t, although a struct of the same name follows. Inside QuestData the plain name
    // means this field; outside, QuestGroupReward is the struct and QuestData::QuestGroupReward
    // the number.
    int32_t QuestGroupReward = 0;
    bool District = false;
    bool QuestZoneImmediately = false;
    bool ImmediatelyMove = false;
    int32_t MoveZoneId = 0;
    int32_t MoveTeleportId = 0;
    int32_t QuestMarkId = 0;
    bool QuestAutoAcceptType = false;
    eAutoQuestActiveType AutoQuestActiveType{};
    Text QuestAcceptDesc;
    Text QuestListDecs;
    Text QuestDesc1;
    Text QuestDesc2;
    Text EventTargetMessage;
    int32_t CallEvent1Id = 0;
    int32_t CallEvent2Id = 0;
    // Start and end events are kept in two lists whose lengths are independent, and either may be
    // empty. Nothing here pairs the entries, so do not assume that position i in one list answers
    // position i in the other.
    std::vector<int32_t> TriggerEventStartId;
    std::vector<int32_t> TriggerEventEndId;
    // Refers by number to a DialogueData, as the field of the same name in TutorialData does. With
    // 0 as the default, code that shows a dialogue needs to treat a failed lookup as a possible
    // result.
    int32_t StartDialogueId = 0;
    int32_t EndDialogueId = 0;
    int32_t QuestAcceptSystemMessageId = 0;

    // Reports 38 fields, in the order in which they are declared. As the calls are plain
    // statements in sequence, that order is guaranteed, and a visitor may rely on QuestId coming
    // first when it needs the key for messages about later fields.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "QuestId", &QuestData::QuestId);
        member(2, "QuestTitle", &QuestData::QuestTitle);
        member(3, "QuestCategory", &QuestData::QuestCategory);
        member(4, "QuestSubCategory", &QuestData::QuestSubCategory);
        member(5, "Episode", &QuestData::Episode);
        member(6, "QuestGroupId", &QuestData::QuestGroupId);
        member(7, "QuestStep", &QuestData::QuestStep);
        member(8, "Num", &QuestData::Num);
        member(9, "PreQuestId", &QuestData::PreQuestId);
        member(10, "CheckClass", &QuestData::CheckClass);
        member(11, "FailCheck", &QuestData::FailCheck);
        member(12, "RequireLevel", &QuestData::RequireLevel);
        member(13, "LinkQuest", &QuestData::LinkQuest);
        member(14, "MainType", &QuestData::MainType);
        member(15, "SubType", &QuestData::SubType);
        member(16, "AutoRewardType", &QuestData::AutoRewardType);
        member(17, "RewardConfirmId", &QuestData::RewardConfirmId);
        member(18, "QuestGroupReward", &QuestData::QuestGroupReward);
        member(19, "District", &QuestData::District);
        member(20, "QuestZoneImmediately", &QuestData::QuestZoneImmediately);
        member(21, "ImmediatelyMove", &QuestData::ImmediatelyMove);
        member(22, "MoveZoneId", &QuestData::MoveZoneId);
        member(23, "MoveTeleportId", &QuestData::MoveTeleportId);
        member(24, "QuestMarkId", &QuestData::QuestMarkId);
        member(25, "QuestAutoAcceptType", &QuestData::QuestAutoAcceptType);
        member(26, "AutoQuestActiveType", &QuestData::AutoQuestActiveType);
        member(27, "QuestAcceptDesc", &QuestData::QuestAcceptDesc);
        member(28, "QuestListDecs", &QuestData::QuestListDecs);
        member(29, "QuestDesc1", &QuestData::QuestDesc1);
        member(30, "QuestDesc2", &QuestData::QuestDesc2);
        member(31, "EventTargetMessage", &QuestData::EventTargetMessage);
        member(32, "CallEvent1Id", &QuestData::CallEvent1Id);
        member(33, "CallEvent2Id", &QuestData::CallEvent2Id);
        member(34, "TriggerEventStartId", &QuestData::TriggerEventStartId);
        member(35, "TriggerEventEndId", &QuestData::TriggerEventEndId);
        member(36, "StartDialogueId", &QuestData::StartDialogueId);
        member(37, "EndDialogueId", &QuestData::EndDialogueId);
        member(38, "QuestAcceptSystemMessageId", &QuestData::QuestAcceptSystemMessageId);
    }
};

// What is paid for a whole group of quests.
struct QuestGroupReward {
    int32_t Id = 0;
    eQuestCategory QuestCategory{};
    int32_t Episode = 0;
    int32_t SubZoneId = 0;
    int32_t QuestGroupRewardID = 0;
    int32_t RewardConfirmId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &QuestGroupReward::Id);
        member(2, "QuestCategory", &QuestGroupReward::QuestCategory);
        member(3, "Episode", &QuestGroupReward::Episode);
        member(4, "SubZoneId", &QuestGroupReward::SubZoneId);
        member(5, "QuestGroupRewardID", &QuestGroupReward::QuestGroupRewardID);
        member(6, "RewardConfirmId", &QuestGroupReward::RewardConfirmId);
    }
};

// What is paid for the points of repeated missions.
struct QuestMissionReward {
    int32_t Id = 0;
    eRewardType RewardType{};
    eQuestType QuestType{};
    eQuestSubCategory QuestSubCategory{};
    int32_t QuestGroupRewardID = 0;
    // Daily, weekly and monthly points have fields of their own, so one row can hold values for
    // all three periods, and a row that is filled for one leaves the other two at 0.
    int32_t DailyClearPoint = 0;
    int32_t WeeklyClearPoint = 0;
    int32_t MonthlyClearPoint = 0;
    int32_t ClearRewardPoint = 0;
    int32_t RewardConfirmId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &QuestMissionReward::Id);
        member(2, "RewardType", &QuestMissionReward::RewardType);
        member(3, "QuestType", &QuestMissionReward::QuestType);
        member(4, "QuestSubCategory", &QuestMissionReward::QuestSubCategory);
        member(5, "QuestGroupRewardID", &QuestMissionReward::QuestGroupRewardID);
        member(6, "DailyClearPoint", &QuestMissionReward::DailyClearPoint);
        member(7, "WeeklyClearPoint", &QuestMissionReward::WeeklyClearPoint);
        member(8, "MonthlyClearPoint", &QuestMissionReward::MonthlyClearPoint);
        member(9, "ClearRewardPoint", &QuestMissionReward::ClearRewardPoint);
        member(10, "RewardConfirmId", &QuestMissionReward::RewardConfirmId);
    }
};

// When and to whom a quest is offered.
struct QuestSchedule {
    int32_t Id = 0;
    // Holds the QuestId of a QuestData under a different name. The link runs this way only, so
    // finding the schedule of a quest means searching these rows, and more than one row can name
    // the same quest.
    int32_t QuestDataId = 0;
    eQuestScheduleType QuestScheduleType{};
    // The bounds belong to the schedule and stand beside RequireLevel of the quest, so both can
    // limit the same quest. Taken literally, the defaults 0 and 0 admit level 0 alone, and 10 with
    // 0 admits no level; set both when building a row by hand.
    int32_t MinLevel = 0;
    int32_t MaxLevel = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &QuestSchedule::Id);
        member(2, "QuestDataId", &QuestSchedule::QuestDataId);
        member(3, "QuestScheduleType", &QuestSchedule::QuestScheduleType);
        member(4, "MinLevel", &QuestSchedule::MinLevel);
        member(5, "MaxLevel", &QuestSchedule::MaxLevel);
    }
};

// A mark of a quest; no table holds it.
struct QuestMarkData {
    int32_t MarkId = 0;
    int32_t PointId = 0;
    Text Description;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "MarkId", &QuestMarkData::MarkId);
        member(2, "PointId", &QuestMarkData::PointId);
        member(3, "Description", &QuestMarkData::Description);
    }
};

// The targets of a mission, up to the first 0.
struct MissionTargetGroup {
    int32_t Id = 0;
    // The first 0 ends the group, so targets must be filled from 01 without holes. With 7, 9, 0
    // and 4 in the first four fields the group has two targets, and the 4 is not reached.
    int32_t TargetId01 = 0;
    int32_t TargetId02 = 0;
    int32_t TargetId03 = 0;
    int32_t TargetId04 = 0;
    int32_t TargetId05 = 0;
    int32_t TargetId06 = 0;
    int32_t TargetId07 = 0;
    int32_t TargetId08 = 0;
    int32_t TargetId09 = 0;
    int32_t TargetId10 = 0;
    int32_t TargetId11 = 0;
    int32_t TargetId12 = 0;
    int32_t TargetId13 = 0;
    int32_t TargetId14 = 0;
    int32_t TargetId15 = 0;
    int32_t TargetId16 = 0;
    int32_t TargetId17 = 0;
    int32_t TargetId18 = 0;
    int32_t TargetId19 = 0;
    int32_t TargetId20 = 0;
    int32_t TargetId21 = 0;
    int32_t TargetId22 = 0;
    int32_t TargetId23 = 0;
    int32_t TargetId24 = 0;
    int32_t TargetId25 = 0;
    int32_t TargetId26 = 0;
    int32_t TargetId27 = 0;
    int32_t TargetId28 = 0;
    int32_t TargetId29 = 0;
    int32_t TargetId30 = 0;
    int32_t TargetId31 = 0;
    int32_t TargetId32 = 0;
    int32_t TargetId33 = 0;
    int32_t TargetId34 = 0;
    // A group with all 35 slots in use has no 0 to end it, so a reader also has to stop after this
    // field.
    int32_t TargetId35 = 0;

    // Target n has number n + 1, from 2 for TargetId01 to 36 for TargetId35. Because the calls
    // come in slot order, a visitor can collect targets and stop adding at the first 0; the
    // remaining calls still happen, as Members ignores what the visitor returns.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &MissionTargetGroup::Id);
        member(2, "TargetId01", &MissionTargetGroup::TargetId01);
        member(3, "TargetId02", &MissionTargetGroup::TargetId02);
        member(4, "TargetId03", &MissionTargetGroup::TargetId03);
        member(5, "TargetId04", &MissionTargetGroup::TargetId04);
        member(6, "TargetId05", &MissionTargetGroup::TargetId05);
        member(7, "TargetId06", &MissionTargetGroup::TargetId06);
        member(8, "TargetId07", &MissionTargetGroup::TargetId07);
        member(9, "TargetId08", &MissionTargetGroup::TargetId08);
        member(10, "TargetId09", &MissionTargetGroup::TargetId09);
        member(11, "TargetId10", &MissionTargetGroup::TargetId10);
        member(12, "TargetId11", &MissionTargetGroup::TargetId11);
        member(13, "TargetId12", &MissionTargetGroup::TargetId12);
        member(14, "TargetId13", &MissionTargetGroup::TargetId13);
        member(15, "TargetId14", &MissionTargetGroup::TargetId14);
        member(16, "TargetId15", &MissionTargetGroup::TargetId15);
        member(17, "TargetId16", &MissionTargetGroup::TargetId16);
        member(18, "TargetId17", &MissionTargetGroup::TargetId17);
        member(19, "TargetId18", &MissionTargetGroup::TargetId18);
        member(20, "TargetId19", &MissionTargetGroup::TargetId19);
        member(21, "TargetId20", &MissionTargetGroup::TargetId20);
        member(22, "TargetId21", &MissionTargetGroup::TargetId21);
        member(23, "TargetId22", &MissionTargetGroup::TargetId22);
        member(24, "TargetId23", &MissionTargetGroup::TargetId23);
        member(25, "TargetId24", &MissionTargetGroup::TargetId24);
        member(26, "TargetId25", &MissionTargetGroup::TargetId25);
        member(27, "TargetId26", &MissionTargetGroup::TargetId26);
        member(28, "TargetId27", &MissionTargetGroup::TargetId27);
        member(29, "TargetId28", &MissionTargetGroup::TargetId28);
        member(30, "TargetId29", &MissionTargetGroup::TargetId29);
        member(31, "TargetId30", &MissionTargetGroup::TargetId30);
        member(32, "TargetId31", &MissionTargetGroup::TargetId31);
        member(33, "TargetId32", &MissionTargetGroup::TargetId32);
        member(34, "TargetId33", &MissionTargetGroup::TargetId33);
        member(35, "TargetId34", &MissionTargetGroup::TargetId34);
        member(36, "TargetId35", &MissionTargetGroup::TargetId35);
    }
};

// What an event of a quest or zone does.
struct EventTask {
    int32_t EventId = 0;
    eMainCategory MainCategory{};
    eSubCategory SubCategory{};
    eApplyEventTarget ApplyEventTarget{};
    eLinkDataTable LinkDataTable{};
    // A bare number that is ambiguous without the enums above it. Pass it on together with them,
    // or the receiver cannot tell which kind of record it belongs to.
    int32_t TaskId = 0;
    // A single integer, whereas TaskValue2 is a vector. The two look like twins but need different
    // handling, and taking the first element of TaskValue2 is valid only when it is not empty.
    int32_t TaskValue1 = 0;
    std::vector<int32_t> TaskValue2;
    float TaskSuccessPer = 0;
    std::vector<int32_t> InteractionEventCharacterId;
    int32_t KillEventTargetGroupId = 0;
    int32_t SystemMessageId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "EventId", &EventTask::EventId);
        member(2, "MainCategory", &EventTask::MainCategory);
        member(3, "SubCategory", &EventTask::SubCategory);
        member(4, "ApplyEventTarget", &EventTask::ApplyEventTarget);
        member(5, "LinkDataTable", &EventTask::LinkDataTable);
        member(6, "TaskId", &EventTask::TaskId);
        member(7, "TaskValue1", &EventTask::TaskValue1);
        member(8, "TaskValue2", &EventTask::TaskValue2);
        member(9, "TaskSuccessPer", &EventTask::TaskSuccessPer);
        member(10, "InteractionEventCharacterId", &EventTask::InteractionEventCharacterId);
        member(11, "KillEventTargetGroupId", &EventTask::KillEventTargetGroupId);
        member(12, "SystemMessageId", &EventTask::SystemMessageId);
    }
};

// Up to five lines, spoken by one portrait.
struct DialogueData {
    int32_t Id = 0;
    bool DimActiveType = false;
    Text PortraitResource;
    Text PortraitName;
    bool AutoStepActiveType = false;
    // Each of the five steps is a text and a sound id side by side. There is no field for the
    // number of steps, so a reader has to judge from the steps themselves where the dialogue ends.
    Text LocalizationQuestIDStep1;
    int32_t VoiceSoundDataIDStep1 = 0;
    Text LocalizationQuestIDStep2;
    int32_t VoiceSoundDataIDStep2 = 0;
    Text LocalizationQuestIDStep3;
    int32_t VoiceSoundDataIDStep3 = 0;
    Text LocalizationQuestIDStep4;
    int32_t VoiceSoundDataIDStep4 = 0;
    Text LocalizationQuestIDStep5;
    int32_t VoiceSoundDataIDStep5 = 0;

    // Text and voice alternate: step n has its text at 2n + 4 and its voice at 2n + 5, which makes
    // 10 and 11 for step 3. A visitor meets both parts of a step in consecutive calls, unlike the
    // reward structs of Pet.h, where ids and rates are separate blocks.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &DialogueData::Id);
        member(2, "DimActiveType", &DialogueData::DimActiveType);
        member(3, "PortraitResource", &DialogueData::PortraitResource);
        member(4, "PortraitName", &DialogueData::PortraitName);
        member(5, "AutoStepActiveType", &DialogueData::AutoStepActiveType);
        member(6, "LocalizationQuestIDStep1", &DialogueData::LocalizationQuestIDStep1);
        member(7, "VoiceSoundDataIDStep1", &DialogueData::VoiceSoundDataIDStep1);
        member(8, "LocalizationQuestIDStep2", &DialogueData::LocalizationQuestIDStep2);
        member(9, "VoiceSoundDataIDStep2", &DialogueData::VoiceSoundDataIDStep2);
        member(10, "LocalizationQuestIDStep3", &DialogueData::LocalizationQuestIDStep3);
        member(11, "VoiceSoundDataIDStep3", &DialogueData::VoiceSoundDataIDStep3);
        member(12, "LocalizationQuestIDStep4", &DialogueData::LocalizationQuestIDStep4);
        member(13, "VoiceSoundDataIDStep4", &DialogueData::VoiceSoundDataIDStep4);
        member(14, "LocalizationQuestIDStep5", &DialogueData::LocalizationQuestIDStep5);
        member(15, "VoiceSoundDataIDStep5", &DialogueData::VoiceSoundDataIDStep5);
    }
};

// A step of a tutorial for one class.
struct TutorialData {
    int32_t Id = 0;
    int32_t GroupId = 0;
    Text TutorialTitle;
    Text TutorialDesc;
    int32_t StartDialogueId = 0;
    // Holds one value per row, so a step shared by several classes needs a row for each, or an
    // enum value that covers them.
    eCharacterClass CharacterClass{};
    eTutorialOfferMission TutorialOfferMission{};
    int32_t OfferMissionValue = 0;
    eTutorialMissionType TutorialMissionType{};
    int32_t TypeCheckTableId = 0;
    bool UseTargetGroup = false;
    // Leads to the MissionTargetGroup with this Id. The field is present whatever UseTargetGroup
    // says, so look at that flag before relying on the value.
    int32_t MissionTargetGroupID = 0;
    int32_t MissionClearCount = 0;
    eTutorialPrefabCallType TutorialPrefabCallType{};
    Text TutorialPrefab;
    int32_t EndDialogueId = 0;
    eAutoQuestActiveType AutoQuestActiveType{};
    // The name suggests a record, but an int32_t is stored; the value has to be looked up before
    // any destination is known.
    int32_t TeleportLinkData = 0;
    bool AcceptZoneteleport = false;
    int32_t MoveZoneId = 0;
    bool TutorialEnd = false;
    int32_t RewardConfirmId = 0;

    // StartDialogueId and EndDialogueId have the numbers 5 and 16 here but 36 and 37 in QuestData,
    // and MoveZoneId is 20 here and 22 there. Code that shares handling between quests and
    // tutorials has to go by the string, not by the number.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &TutorialData::Id);
        member(2, "GroupId", &TutorialData::GroupId);
        member(3, "TutorialTitle", &TutorialData::TutorialTitle);
        member(4, "TutorialDesc", &TutorialData::TutorialDesc);
        member(5, "StartDialogueId", &TutorialData::StartDialogueId);
        member(6, "CharacterClass", &TutorialData::CharacterClass);
        member(7, "TutorialOfferMission", &TutorialData::TutorialOfferMission);
        member(8, "OfferMissionValue", &TutorialData::OfferMissionValue);
        member(9, "TutorialMissionType", &TutorialData::TutorialMissionType);
        member(10, "TypeCheckTableId", &TutorialData::TypeCheckTableId);
        member(11, "UseTargetGroup", &TutorialData::UseTargetGroup);
        member(12, "MissionTargetGroupID", &TutorialData::MissionTargetGroupID);
        member(13, "MissionClearCount", &TutorialData::MissionClearCount);
        member(14, "TutorialPrefabCallType", &TutorialData::TutorialPrefabCallType);
        member(15, "TutorialPrefab", &TutorialData::TutorialPrefab);
        member(16, "EndDialogueId", &TutorialData::EndDialogueId);
        member(17, "AutoQuestActiveType", &TutorialData::AutoQuestActiveType);
        member(18, "TeleportLinkData", &TutorialData::TeleportLinkData);
        member(19, "AcceptZoneteleport", &TutorialData::AcceptZoneteleport);
        member(20, "MoveZoneId", &TutorialData::MoveZoneId);
        member(21, "TutorialEnd", &TutorialData::TutorialEnd);
        member(22, "RewardConfirmId", &TutorialData::RewardConfirmId);
    }
};

}
