/*
 * Builds the list that pairs each quest, achievement, dialogue, event and tutorial loader with its
 * sheet and with the read type it is registered under. A new table needs both its header here and
 * an entry in the list.
 */
#include "client/data/loaders/AllLoaders.h"
#include "client/data/loaders/quest/LoaderAchievementCountReward.h"
#include "client/data/loaders/quest/LoaderAchievementData.h"
#include "client/data/loaders/quest/LoaderDialogueData.h"
#include "client/data/loaders/quest/LoaderEventTask.h"
#include "client/data/loaders/quest/LoaderMissionTargetGroup.h"
#include "client/data/loaders/quest/LoaderQuestData.h"
#include "client/data/loaders/quest/LoaderQuestGroupReward.h"
#include "client/data/loaders/quest/LoaderQuestMissionReward.h"
#include "client/data/loaders/quest/LoaderQuestSchedule.h"
#include "client/data/loaders/quest/LoaderTutorialData.h"

namespace vanta {

std::vector<LoaderKind> QuestLoaders() {
    using enum eReadType;
    // Dialogue is the one clientOnly entry and the quest schedule the one serverOnly entry; the
    // rest are common. QuestData alone passes a third argument. The entries are copied out of an
    // initializer list, so LoaderKind has to stay copyable.
    return {
        DataLoader<LoaderAchievementCountReward>("AchievementCountReward.json", common),
        DataLoader<LoaderAchievementData>("AchievementData.json", common),
        DataLoader<LoaderDialogueData>("DialogueData.json", clientOnly),
        DataLoader<LoaderEventTask>("EventTask.json", common),
        DataLoader<LoaderMissionTargetGroup>("MissionTargetGroup.json", common),
        DataLoader<LoaderQuestData>("QuestData.json", common, 0),
        DataLoader<LoaderQuestGroupReward>("QuestGroupReward.json", common),
        DataLoader<LoaderQuestMissionReward>("QuestMissionReward.json", common),
        DataLoader<LoaderQuestSchedule>("QuestSchedule.json", serverOnly),
        DataLoader<LoaderTutorialData>("TutorialData.json", common),
    };
}

}
