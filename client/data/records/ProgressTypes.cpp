/*
 * Builds the constant list that gives the record types for achievements, events, pets, quests and
 * rewards their numbers. Each entry instantiates TableRecord for one struct, so the struct's
 * header has to be included above.
 */
#include "client/data/TableRecord.h"
#include "client/data/records/Achievement.h"
#include "client/data/records/Event.h"
#include "client/data/records/Pet.h"
#include "client/data/records/Quest.h"
#include "client/data/records/Reward.h"

namespace vanta {

// The static keyword keeps the object private to this file, and C++ leaves the order of run-time
// initialization between source files open, so its construction must not count on
// PresentationRecords being ready. The nine structs of Pet.h take 607 to 615 in a row, with
// PetSpecialdrawData last although the header declares it before the two reward structs.
static const RecordTypes ProgressRecords = {
    TableRecord<AchievementCountReward>(500),
    TableRecord<AchievementData>(501),
    TableRecord<AttendCheckData>(510),
    TableRecord<AttendCheckConfig>(511),
    TableRecord<RewardContribution>(539),
    TableRecord<DialogueData>(543),
    TableRecord<EventBattlePassMissionInfo>(547),
    TableRecord<EventBattlePassInfo>(548),
    TableRecord<EventHubPageInfo>(549),
    TableRecord<EventLoginKeep>(550),
    TableRecord<EventExchange>(551),
    TableRecord<EventMission>(552),
    TableRecord<EventDailyMission>(553),
    TableRecord<EventDailyMissionInfo>(554),
    TableRecord<EventTask>(555),
    TableRecord<MissionTargetGroup>(598),
    TableRecord<PetData>(607),
    TableRecord<PetLevelData>(608),
    TableRecord<PetExpItemData>(609),
    TableRecord<PetMixData>(610),
    TableRecord<PetMixdrawData>(611),
    TableRecord<PetRedrawData>(612),
    TableRecord<PetRewardGroupData>(613),
    TableRecord<PetRewardListData>(614),
    TableRecord<PetSpecialdrawData>(615),
    TableRecord<QuestData>(620),
    TableRecord<QuestGroupReward>(621),
    TableRecord<QuestMarkData>(622),
    TableRecord<QuestMissionReward>(623),
    TableRecord<QuestSchedule>(624),
    TableRecord<RewardConfirm>(626),
    TableRecord<RewardGroup>(627),
    TableRecord<RewardList>(628),
    TableRecord<RewardMixBase>(629),
    TableRecord<RewardMixGroup>(630),
    TableRecord<TutorialData>(660),
};

}
