/*
 * Joins a quest record from the server with its table row and answers questions about the result.
 * The factories check the input and are the way to an instance, as the constructor is private.
 * Links, places and target characters are looked up once on creation, while texts and progress are
 * worked out from the current counts at each call. Newer records come in through
 * CheckChangedCountIndex and IsStateChaged, which take over the counts and the state separately.
 */
#include "client/features/quests/InstanceQuest.h"

#include <utility>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/quest/LoaderEventTask.h"
#include "client/data/loaders/quest/LoaderQuestData.h"
#include "client/data/loaders/zone/LoaderTeleportData.h"
#include "client/data/loaders/zone/LoaderTeleportLinkData.h"
#include "client/startup/scenes/SceneLoader.h"

namespace vanta {

// The row must not be null, since the initializers already read from it; CreateInstanceQuest sees
// to that.
InstanceQuest::InstanceQuest(const QuestPacket& packet, Row<QuestData> data)
    : QuestPacket(packet),
      _data(data),
      _teleportLink(DataManager::Get<LoaderTeleportLinkData>().GetTeleportLinkData(data->MoveTeleportId)),
      _targetCharacters(DataManager::Get<LoaderEventTask>().FindHaveEventCharacters(
          data->SubType, {data->CallEvent1Id, data->CallEvent2Id})) {
    // A quest without a link also has no teleport, so both stay null. With a link, the teleport
    // may still be missing from its table.
    if (!_teleportLink) return;
    _teleport =
        DataManager::Get<LoaderTeleportData>().GetTeleportData(_teleportLink->ZoneId, _teleportLink->TeleportKey);
}

InstanceQuest::Ptr InstanceQuest::CreateInstanceQuest(const QuestPacket& packet) {
    Row<QuestData> data = DataManager::Get<LoaderQuestData>().GetQuestData(packet.questId);
    // Counts and event ids belong together by index, so a record whose lists differ in length is
    // refused. Two empty lists pass, which the factories that start from a bare id rely on.
    if (!data || packet.proceedingValueCountList.size() != packet.proceedingCallEventIdList.size()) return nullptr;
    return Ptr(new InstanceQuest(packet, data));
}

InstanceQuest::Ptr InstanceQuest::CreateInstanceQuest(int questId) {
    return CreateInstanceQuest(QuestPacket{.questId = questId, .state = eQuestState::NeedAccept});
}

InstanceQuest::Ptr InstanceQuest::TalkTestQuest(int questId) {
    // Only the state is set and the counts stay empty, so the quest is done by its state and not
    // by its progress.
    return CreateInstanceQuest(QuestPacket{.questId = questId, .state = eQuestState::RewardAndComplete});
}

bool InstanceQuest::IsClassChangeQuest() const {
    return LoaderQuestData::IsClassChange(*_data);
}

bool InstanceQuest::IsDungeonCheckQuest() const {
    // Quests with QuestZoneImmediately set are ruled out whatever the zone, as are those that are
    // not about fighting.
    if (_data->QuestZoneImmediately || !IsBattleQuest()) return false;
    // The scene loader may not exist yet; the answer is then no.
    SceneLoader* scenes = SceneLoader::Existing();
    return scenes && scenes->CurrentZoneId() == _data->MoveZoneId;
}

eQuestTargetFlag InstanceQuest::TargetFlag() const {
    // The order decides when several apply: a main quest that also changes the class is marked as
    // a main quest.
    if (IsMainQuest()) return eQuestTargetFlag::MainQuest;
    if (IsClassChangeQuest()) return eQuestTargetFlag::ClassChangeQuest;
    return _data->QuestCategory == eQuestCategory::Mission ? eQuestTargetFlag::SubQuest : eQuestTargetFlag::Etc;
}

std::string InstanceQuest::GetTitle() const {
    return Localization::Get(_data->QuestTitle.Value());
}

std::string InstanceQuest::GetAcceptDescription() const {
    return Localization::Get(_data->QuestAcceptDesc.Value());
}

std::string InstanceQuest::GetDescription(bool useRichColor) const {
    // The counts are passed in as they are now, so a text fetched before CheckChangedCountIndex
    // may be out of date after it.
    return QuestTexts::ParseQuestDescription(*_data, proceedingValueCountList, _targetCharacters, useRichColor);
}

QuestGoal InstanceQuest::GetDescription(int countIndex, bool useRichColor) const {
    return QuestTexts::ParseQuestDescription(*_data, proceedingValueCountList, _targetCharacters, countIndex,
                                             useRichColor);
}

QuestProgress InstanceQuest::GetProgressValue() const {
    return QuestTexts::GetProgressValue(*_data, proceedingValueCountList);
}

bool InstanceQuest::IsCompletedTaskTarget(int targetId) const {
    return QuestTexts::IsCompletedTaskTarget(targetId, *_data, proceedingValueCountList);
}

Row<QuestData> InstanceQuest::GetNextQuestData() const {
    // Null if the table has no row for LinkQuest, so the caller has to check.
    return DataManager::Get<LoaderQuestData>().GetQuestData(_data->LinkQuest);
}

// Compares the counts by index and then replaces them: from {1, 3} to {2, 3} it returns {0}.
// Calling it again with the same record returns nothing, so the result has to be used the first
// time. A record of another quest changes nothing.
std::vector<int> InstanceQuest::CheckChangedCountIndex(const QuestPacket& packet) {
    if (packet.questId != questId) return {};
    std::vector<int> changed;
    // Lists of different lengths cannot be compared by index. No change is reported then, but the
    // new counts are still taken over below.
    if (packet.proceedingValueCountList.size() == proceedingValueCountList.size()) {
        for (size_t i = 0; i < proceedingValueCountList.size(); ++i) {
            if (packet.proceedingValueCountList[i] != proceedingValueCountList[i]) {
                changed.push_back(static_cast<int>(i));
            }
        }
    }
    proceedingValueCountList = packet.proceedingValueCountList;
    return changed;
}

bool InstanceQuest::IsStateChaged(const QuestPacket& packet) {
    // The exchange stores the new state and hands back the old one for the comparison, so a second
    // call with the same record returns false. The quest id is not compared here; the caller has
    // to pass a record of this quest.
    return std::exchange(state, packet.state) != packet.state;
}

}
