/*
 * Keeps the quest table and derives its indexes: groups, reward categories, line beginnings,
 * events and sub quests by place. Reading fills the id table first, because the walks back along
 * PreQuestId look quests up in it whatever the row order. Connecting then looks into the event,
 * teleport and zone loaders, so their tables must have been read by then. The checks come on top
 * and only report; they alter no index. The indexes hold pointers to the rows kept here, so the
 * rows must stay in place as long as they are used.
 */
#include "client/data/loaders/quest/LoaderQuestData.h"

#include <algorithm>
#include <unordered_set>

#include "client/data/IDataStream.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/quest/LoaderEventTask.h"
#include "client/data/loaders/reward/LoaderRewardConfirm.h"
#include "client/data/loaders/zone/LoaderTeleportLinkData.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "engine/base/Lists.h"

namespace vanta {

Row<QuestData> LoaderQuestData::GetQuestData(int id) const {
    TellIfUnread("GetQuestData");
    return _byId[id];
}

RowList<QuestData> LoaderQuestData::GetLinkedQuests(int firstQuestId) const {
    RowList<QuestData> quests;
    std::unordered_set<int> passed;
    // The first lookup goes through GetQuestData, so an unread table is logged once and not at
    // each step. The walk ends where LinkQuest finds no quest. Links 1 to 2 to 3 and back to 2
    // give 1, 2, 3.
    for (Row<QuestData> next = GetQuestData(firstQuestId); next; next = _byId[next->LinkQuest]) {
        // Faulty tables may run in a circle.
        if (!passed.insert(next->QuestId).second) break;
        quests.push_back(next);
    }
    return quests;
}

int LoaderQuestData::GetQuestGroupReward(int questGroupId) const {
    TellIfUnread("GetQuestGroupReward");
    // Searches all rows, not _groups, so it also finds quests that ReadStream left out of their
    // group. Confirm ids 0, 0, 55 within a group give 55.
    Row<QuestData> paying = _rows.First(
        [&](const QuestData& data) { return data.QuestGroupId == questGroupId && data.RewardConfirmId != 0; });
    if (!paying) PrintLogError(Format("LoaderQuestData :: 퀘스트 보상이 없는 그룹. questGroupId - {0}", questGroupId));
    return CellOf(paying, &QuestData::RewardConfirmId);
}

bool LoaderQuestData::IsGroupFirstQuest(int questGroupId, int questId) const {
    const RowList<QuestData>& group = _groups[questGroupId];
    // The empty test must come first, as the minimum of an empty range is undefined. An unknown
    // group therefore has no first quest.
    return !group.empty() && std::ranges::min(group, {}, &QuestData::QuestId)->QuestId == questId;
}

bool LoaderQuestData::IsEnableAcceptRootQuest(Row<QuestData> questData, int level, eCharacterClass classType) const {
    // A quest with a PreQuestId is never accepted here, since it is no root. The required level
    // itself is enough: 30 passes for RequireLevel 30.
    if (!questData || questData->PreQuestId != 0 || level < questData->RequireLevel) return false;
    const int64_t* mask = _classMasks.Find(questData->QuestId);
    // No mask means that every class may accept the quest, while a mask of 0 admits none.
    return !mask || (*mask & VantaCommon::GetClassTypeBitFlag(static_cast<int>(classType))) != 0;
}

std::vector<int> LoaderQuestData::GetEpisodeSize() const {
    // The result holds the episode numbers themselves, not a count. Rows with episodes 2, 0, 1, 2
    // give 1, 2, as 0 means no episode.
    std::vector<int> episodes = Distinct(_rows, &QuestData::Episode);
    std::erase(episodes, 0);
    std::ranges::sort(episodes);
    return episodes;
}

const RowGroups<int, QuestData>& LoaderQuestData::GetZoneSubQuests() const {
    TellIfUnread("InitZoneSubQuests");
    return _subQuestsByZone;
}

void LoaderQuestData::Check_RootQuest(const QuestData& data) const {
    if (HasRoot(data) && GetRootQuestId(data.QuestId) == 0)
        Report(data, "rootQuest가 없음.  questId:{0}", data.QuestId);
}

// Only logs. The caller goes on with its lookup in the empty tables.
void LoaderQuestData::TellIfUnread(std::string_view operation) const {
    if (!IsRead()) Logger().DataLoadLogError(Format("{0}() : 퀘스트 정보를 찾을 수 없습니다.", operation));
}

void LoaderQuestData::ReadStream() {
    _rows = GetDataObjects<QuestData>();
    _byId = KeyRows(_rows, &QuestData::QuestId);
    _rootIds.Reserve(_rows.Size());
    _rollbackIds.Reserve(_rows.Size());
    for (const QuestData& data : _rows) {
        // A row whose reward category conflicts joins no group and starts no walk, but stays in
        // _rows and _byId. Lookups by id and the later checks still see it.
        if (!AddRewardCategory(data)) continue;
        _groups.GetOrAdd(data.QuestGroupId).push_back(&data);
        if (HasRoot(data)) {
            CheckRootQuestId(data);
            CheckRollbackQuestId(data);
        }
    }
}

bool LoaderQuestData::AddRewardCategory(const QuestData& data) {
    int rewardId = data.QuestGroupReward;
    if (rewardId <= 0) return true;
    // The first quest that names a reward decides its category. If reward 5 comes first with a
    // Main quest, a later Sub quest with reward 5 is reported and refused.
    _rewardCategories.TryAdd(rewardId, data.QuestCategory);
    if (_rewardCategories[rewardId] == data.QuestCategory) return true;
    Report(data,
           "LoaderQuestData : QuestGroupReward의 카테고리가 일치하지 않습니다. questId:{0}, QuestGroupReward:{1}, "
           "QuestCategory:{2}",
           data.QuestId, rewardId, data.QuestCategory);
    return false;
}

// Goes back to a quest whose answer is known, which then is that of all on the way.
void LoaderQuestData::CheckRootQuestId(const QuestData& data) {
    std::vector<int> way;
    int rootId = 0;
    for (Row<QuestData> quest = &data; quest; quest = _byId[quest->PreQuestId]) {
        int id = quest->QuestId;
        // The 0 marks the quest as visited until the walk is over. An entry that exists already is
        // either the final answer of an earlier walk or, if the id is on the way, the 0 of this
        // one, so a circle gets root 0.
        if (!_rootIds.TryAdd(id, 0)) {
            if (Contains(way, id)) Report(*quest, "LoaderQuestData : PreQuestId runs in a circle. questId:{0}", id);
            rootId = _rootIds[id];
            break;
        }
        way.push_back(id);
        // Only the beginning of a line has no PreQuestId. A visited quest never gets this far
        // again, so AddRoot runs once for each root.
        if (quest->PreQuestId == 0) {
            AddRoot(*quest);
            rootId = id;
            break;
        }
    }
    // If 3 follows 2 and 2 follows 1, a walk from 3 sets all three to 1, and the later walk from 2
    // stops at once. When a PreQuestId finds no quest, rootId is still 0 and the whole way is
    // marked as broken.
    for (int id : way) _rootIds.At(id) = rootId;
}

void LoaderQuestData::CheckRollbackQuestId(const QuestData& data) {
    std::vector<int> way;
    Row<QuestData> quest = &data;
    // Each quest first counts as its own rollback. The loop stops at a quest that has an entry
    // already, whose answer is then taken over.
    while (_rollbackIds.TryAdd(quest->QuestId, quest->QuestId)) {
        Row<QuestData> before = quest->PreQuestId != 0 ? _byId[quest->PreQuestId] : nullptr;
        // The line enters the group at the quest whose predecessor is absent or in another group.
        // With 12 after 11 after 10 in one group and 9 before them in another, the walk from 12
        // stops at 10.
        if (!before || before->QuestGroupId != quest->QuestGroupId) break;
        way.push_back(quest->QuestId);
        quest = before;
    }
    // In a circle each stays its own.
    if (Contains(way, quest->QuestId)) return;
    // In that example 12 and 11 get 10, while 10 keeps itself.
    for (int id : way) _rollbackIds.At(id) = _rollbackIds[quest->QuestId];
}

void LoaderQuestData::AddRoot(const QuestData& data) {
    _roots.push_back(&data);
    // An empty list or a leading 0 means no limit by class, so no mask is stored.
    if (data.CheckClass.empty() || data.CheckClass.front() == 0) return;
    int64_t& mask = _classMasks.Add(data.QuestId, 0);
    for (int classType : data.CheckClass) {
        // The mask has 64 bits, so values outside 1 to 64 are skipped. If no value is left, the
        // mask stays 0 and no class can accept the quest.
        if (classType >= 1 && classType <= 64) mask |= VantaCommon::GetClassTypeBitFlag(classType);
    }
}

void LoaderQuestData::Connect() {
    _byEvent.Reserve(_rows.Size());
    for (const QuestData& data : _rows) {
        SetQuestCallEventId(data.CallEvent1Id, data);
        SetQuestCallEventId(data.CallEvent2Id, data);
        if (data.QuestCategory == eQuestCategory::Sub && data.MoveTeleportId != 0) AddSubQuest(data);
    }
    // Runs after all rows have been placed, so an episode lists just those sub quests for which
    // AddSubQuest found a zone.
    for (const auto& [zoneId, quests] : _subQuestsByZone) {
        for (Row<QuestData> quest : quests) _subQuestsByEpisode.GetOrAdd(quest->Episode).push_back(quest);
    }
}

void LoaderQuestData::SetQuestCallEventId(int callEventId, const QuestData& data) {
    if (callEventId == 0) return;
    // The first quest to name an event keeps it. A quest that names the same event in both of its
    // columns is reported too, by the second call.
    if (_byEvent.Has(callEventId)) {
        Report(data, "LoaderQuestData : callEventId가 중복해서 있습니다.. questId:{0}, callEventId:{1}", data.QuestId,
               callEventId);
    } else if (Get<LoaderEventTask>().GetEventData(callEventId)) {
        _byEvent.Add(callEventId, &data);
    } else {
        Report(data, "LoaderQuestData : EventId에 대한 task정보가 존재하지 않습니다 questId:{0}, callEventId:{1}",
               data.QuestId, callEventId);
    }
}

void LoaderQuestData::AddSubQuest(const QuestData& data) {
    const auto& links = Get<LoaderTeleportLinkData>();
    const auto& zones = Get<LoaderZoneSettingData>();
    Row<TeleportLinkData> link = links.GetTeleportLinkData(data.MoveTeleportId);
    Row<ZoneSettingData> zone = link ? zones.GetZoneData(link->ZoneId) : nullptr;
    // Tested on the zone that the teleport leads to, before its exit is considered. The type of
    // the exit's zone doesn't matter.
    if (!zone || zone->ZoneType != eZoneType::Normal) return;

    Row<TeleportLinkData> exit = zone->ExitTeleportId != 0 ? links.GetTeleportLinkData(zone->ExitTeleportId) : nullptr;
    // Follows one exit only. A quest in zone 20 whose exit leads to zone 10 is filed under 10,
    // even if 10 has an exit of its own. Without a usable exit it stays under 20.
    if (exit && zones.GetZoneData(exit->ZoneId)) {
        zone = zones.GetZoneData(exit->ZoneId);
    } else if (exit) {
        Report(data, "LoaderQuestData : the exit of zone {0} leads to no zone. questId:{1}", zone->Id, data.QuestId);
    }
    _subQuestsByZone.GetOrAdd(zone->Id).push_back(&data);
}

void LoaderQuestData::Check() const {
    Check_MainQuestEndpoint();
    for (const QuestData& data : _rows) {
        Check_DefaultValid(data);
        Check_QuestReward(data);
        Check_EventTaskData(data.CallEvent1Id, data);
        Check_EventTaskData(data.CallEvent2Id, data);
    }
}

void LoaderQuestData::Check_MainQuestEndpoint() const {
    std::unordered_set<int> passed;
    // The step reads LinkQuest through _byId[id], which works because the body has returned if
    // that quest is missing. For 1 to 2 to 0, previousId follows one behind and the loop ends at
    // 0. The first fault ends the walk, so later ones show up only once it is mended.
    for (int previousId = 0, id = FirstMainQuestId; id != 0; previousId = std::exchange(id, _byId[id]->LinkQuest)) {
        Row<QuestData> quest = _byId[id];
        if (!quest) {
            return PrintLogError(
                Format("LoaderQuestData :: !!! 다음 퀘스트를 검색했지만 없습니다 !!! questId - {0}", id));
        }
        if (passed.contains(id)) {
            return Report(*quest, "LoaderQuestData :: !!! 이미 LinkQuest 로 등록된 퀘스트 입니다 !!! qustId - {0}", id);
        }
        if (quest->QuestCategory != eQuestCategory::Main) {
            return Report(*quest,
                          "LoaderQuestData :: !!! 메인퀘 연결 검사 중, 다음퀘스트의 타입이 메인퀘가 아닙니다 !!! "
                          "PreQuestId - {0}, questId - {1}",
                          previousId, id);
        }
        // Gives a quest that links to itself its own message. Otherwise the next round would
        // report it as already passed.
        if (quest->LinkQuest == id) {
            return Report(*quest,
                          "LoaderQuestData :: LinkQuestId 가 자기 자신의 questId 와 같을수 없습니다 !!! questId - {0}",
                          id);
        }
        // The predecessor must lie earlier on this walk. The last quest, with LinkQuest 0, is
        // exempt.
        if (quest->LinkQuest != 0 && quest->PreQuestId != 0 && !passed.contains(quest->PreQuestId)) {
            return Report(*quest,
                          "LoaderQuestData :: 메인퀘 순차적 검사 도중 PreQuestId 의 퀘스트를 못찾았습니다!!! QuestId - "
                          "{0} PreQuestId - {1}",
                          id, quest->PreQuestId);
        }
        passed.insert(id);
    }
}

void LoaderQuestData::Check_DefaultValid(const QuestData& data) const {
    // Guild quests and missions other than class changes need no place, so their MoveTeleportId
    // isn't checked.
    bool isRepeated = data.QuestCategory == eQuestCategory::Guild ||
                      (data.QuestCategory == eQuestCategory::Mission && !IsClassChange(data));
    if (isRepeated || Get<LoaderTeleportLinkData>().GetTeleportLinkData(data.MoveTeleportId)) return;
    Report(data,
           "LoaderQuestData :: 퀘스트 수행지역 정보를 찾을 수 없습니다!! questCategory - {0}, questId - {1}, "
           "MoveTeleportId - {2}",
           data.QuestCategory, data.QuestId, data.MoveTeleportId);
}

void LoaderQuestData::Check_QuestReward(const QuestData& data) const {
    // An id below 1 means that no reward is set, which is told apart from an id that the reward
    // table lacks.
    if (data.RewardConfirmId < 1) {
        Report(data, "Quest 보상 설정 에러QuestId - {0}, AutoRewardType - {1}, RewardConfirmId - {2}", data.QuestId,
               data.AutoRewardType, data.RewardConfirmId);
    } else if (!Get<LoaderRewardConfirm>().GetRewardConfirmData(data.RewardConfirmId)) {
        Report(data, "Quest 보상 설정 없음QuestId({0}), AutoRewardType({1}), rewardConfirmId({2})", data.QuestId,
               data.AutoRewardType, data.RewardConfirmId);
    }
}

void LoaderQuestData::Check_EventTaskData(int callEventId, const QuestData& data) const {
    // Event 0 means none. The last quest of a class line may also name an event without a valid
    // task.
    if (callEventId == 0 || (data.QuestSubCategory == eQuestSubCategory::Class && data.LinkQuest == 0)) return;
    auto report = [&](std::string_view fault) {
        Report(data, "questId:{0}, callEventId:{1} 가 {2} !!!", data.QuestId, callEventId, fault);
    };
    Row<EventTask> task = Get<LoaderEventTask>().GetEventData(callEventId);
    if (!task) return report("존재하지 않음");
    // Doesn't return, so a task with both a wrong category and a wrong quest gives two reports.
    if (task->MainCategory != eMainCategory::Quest) report("eMainCategory.Quest 가 아님");
    if (task->TaskId != data.QuestId) report(Format("다른 퀘스트를 참조함 eventTask.TaskId:{0}", task->TaskId));
}

}
