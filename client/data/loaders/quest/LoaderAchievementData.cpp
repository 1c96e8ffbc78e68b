/*
 * Loads the achievements, indexes them by Id, category and predecessor, and works out the root of
 * each chain. Check later tests the rewards and the goals against LoaderRewardConfirm.
 */
#include "client/data/loaders/quest/LoaderAchievementData.h"

#include <algorithm>

#include "client/data/VantaConst.h"
#include "client/data/loaders/character/LoaderUseClassData.h"
#include "client/data/loaders/reward/LoaderRewardConfirm.h"
#include "engine/base/Lists.h"

namespace vanta {

bool LoaderAchievementData::IsEnableUse(int achievementId, eCharacterClass characterClassType) const {
    return Get<LoaderUseClassData>().IsEnableUse(GetUseClassType(achievementId), characterClassType);
}

int LoaderAchievementData::GetTotalAchievementCount(eAchievementCategory category, eCharacterClass charClass) const {
    using namespace VantaConst;
    int number = static_cast<int>(charClass);
    // An achievement counts if its UseClassData equals one of three ids: two made from the class's
    // number plus a fixed offset, and the one that stands for all classes.
    const int useClassIds[] = {number + CLASS_TO_USECLASSID_DIFF, number + UPPERCLASS_TO_USECLASSID_DIFF,
                               ALL_POSSIBLE_USECLASS_ID};
    auto canEarn = [&](Row<AchievementData> data) { return Contains(useClassIds, data->UseClassData); };
    return static_cast<int>(std::ranges::count_if(_byCategory[category], canEarn));
}

void LoaderAchievementData::ReadStream() {
    _rows = GetDataObjects<AchievementData>();
    _byId = KeyRows(_rows, &AchievementData::ID);
    _byCategory = GroupRows(_rows, &AchievementData::AchievementCategory);
    _next = GroupRows(_rows, &AchievementData::PreAchievementId);
    // The indexes must be complete first, since the walk finds each predecessor through `_byId`.
    for (const AchievementData& data : _rows) CheckRootAchievementId(data);
}

// Goes back to an achievement whose root is known, which then is that of all on the way.
void LoaderAchievementData::CheckRootAchievementId(const AchievementData& data) {
    std::vector<int> way;
    int rootId = 0;
    // HasSoundLink has confirmed that the predecessor exists, so the next step is not null. A
    // broken link ends the walk with the root still 0.
    for (Row<AchievementData> step = &data; HasSoundLink(*step); step = _byId[step->PreAchievementId]) {
        int id = step->ID;
        // Entering the id with 0 marks it as visited. Meeting it again means either a chain
        // already solved, whose root is reused, or a circle, where the 0 stays.
        if (!_rootIds.TryAdd(id, 0)) {
            if (Contains(way, id)) Report(*step, "AchievementData() PreAchievementId runs in a circle. Id:{0}", id);
            rootId = _rootIds[id];
            break;
        }
        way.push_back(id);
        if (step->PreAchievementId == 0) {
            rootId = id;
            break;
        }
    }
    // With 3 after 2 after 1, a walk from 3 gives all of them the root 1. A later walk from 2
    // stops at once and changes nothing.
    for (int id : way) _rootIds.At(id) = rootId;
}

// A predecessor of 0 is sound: it marks the start of a chain.
bool LoaderAchievementData::HasSoundLink(const AchievementData& data) const {
    int preId = data.PreAchievementId;
    if (preId == data.ID) {
        Report(data, "AchievementData() 자기자신의 Id가 PreAchievementId가 될 수 없습니다. Id:{0}", data.ID);
        return false;
    }
    if (preId != 0 && !_byId.Has(preId)) {
        Report(data, "AchievementData() PreAchievementId의 데이터가 유효하지 않습니다. Id:{0}, PreAchievementId:{1}",
               data.ID, preId);
        return false;
    }
    return true;
}

void LoaderAchievementData::Check() const {
    for (const AchievementData& data : _rows) {
        if (data.AchievementCategory == eAchievementCategory::PopUpStore) continue;
        if (Get<LoaderRewardConfirm>().GetRewardGroupData(data.RewardConfirmId).empty()) {
            Report(data, "Achievement({0}) - RewardConfirmId({1}) 보상 설정 없음", data.ID, data.RewardConfirmId);
        } else if (data.CompleteCount == 0) {
            // Reached only if the reward exists, so a row gets one report at most.
            Report(data, "Achievement({0}) - CompleteCount({1}) 업적 완료 조건이 0이 될 수 없음", data.ID,
                   data.CompleteCount);
        }
    }
}

}
