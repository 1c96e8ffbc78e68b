/*
 * Gives access to the achievements by Id, category, type and position in their chain. Most lookups
 * read indexes built at load time, while the one by type searches the sheet. Lists returned by
 * reference belong to the loader.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Achievement.h"
#include "client/protocol/enums/Character.h"

namespace vanta {

class LoaderAchievementData : public BaseLoader {
public:
    Row<AchievementData> GetAchievementData(int id) const { return _byId[id]; }
    const RowList<AchievementData>& GetAchievementGroupDataList(eAchievementCategory group) const {
        return _byCategory[group];
    }
    RowList<AchievementData> GetAchievementDataListByType(eSubType subType) const {
        return _rows.Where(&AchievementData::AchievementType, subType);
    }

    const RowList<AchievementData>& GetNextAchievementDataList(int preAchievementId) const {
        return _next[preAchievementId];
    }
    // The first achievements of the chains have 0 as their predecessor, so they form the group
    // under key 0.
    const RowList<AchievementData>& GetRootAchievementList() const { return _next[0]; }
    // The first of its chain; 0 if the chain is broken.
    int GetRootAchievementId(int achievementId) const { return _rootIds[achievementId]; }

    int GetUseClassType(int achievementId) const {
        return CellOf(_byId[achievementId], &AchievementData::UseClassData);
    }
    bool IsEnableUse(int achievementId, eCharacterClass characterClassType) const;
    // Of those that the class can earn.
    int GetTotalAchievementCount(eAchievementCategory category, eCharacterClass charClass) const;

private:
    void ReadStream() override;
    void CheckRootAchievementId(const AchievementData& data);
    bool HasSoundLink(const AchievementData& data) const;
    void Check() const override;

    Sheet<AchievementData> _rows;
    RowMap<int, AchievementData> _byId;
    RowGroups<eAchievementCategory, AchievementData> _byCategory;
    // Keyed by the predecessor's ID. Several achievements may follow the same one, hence a list
    // for each.
    RowGroups<int, AchievementData> _next;
    // Maps an achievement to the first of its chain. Filled by CheckRootAchievementId, which
    // stores 0 where no root is found.
    Lookup<int, int> _rootIds;
};

}
