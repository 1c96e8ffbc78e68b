/*
 * Indexes the class rows by base class and by change, and builds each base class's chain of normal
 * attacks. ReadStream passes each row to AddChanges, and the first row of a base class to
 * AddBaseClass before that. The getters then walk these indexes, while Check compares the rows
 * with the skill table.
 */
#include "client/data/loaders/character/LoaderClassData.h"

#include <algorithm>

#include "client/data/Columns.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

// For each step of a chain, the one after a normal hit and the one after a critical hit.
constexpr std::pair<int, int> NextSteps[] = {{1, 5}, {2, 4}, {1, 3}, {1, 1}, {1, 1}, {1, 1}};

}

Row<ClassData> LoaderClassData::GetClassChangeData(int changeCharTableId) const {
    Row<ClassData> row = _byClassId[changeCharTableId];
    // The index also holds base classes, which are no change and so give null here.
    return row && row->BaseClassId != changeCharTableId ? row : nullptr;
}

int LoaderClassData::GetNextClassId(int classId) const {
    for (const auto& [baseClassId, changes] : _changeIds) {
        auto next = changes.begin();
        // The search leaves out the last entry, so a miss and a match on the last both end there,
        // and the + 1 makes them end(). With changes {11, 12} of class 10, 10 gives 11, 11 gives
        // 12, and 12 finds nothing. The list must not be empty, which AddChanges ensures.
        if (classId != baseClassId) next = std::find(changes.begin(), changes.end() - 1, classId) + 1;
        if (next != changes.end()) return *next;
    }
    return 0;
}

int LoaderClassData::GetCharacterGrade(int charId) const {
    Row<ClassData> row = GetClassChangeData(charId);
    // An unknown id also gets 0, just like a base class.
    if (!row) return 0;
    return row->FirstClassId == charId ? 1 : 2;
}

int LoaderClassData::GetBaseClassId(int charId) const {
    Row<ClassData> row = _byClassId[charId];
    return row ? row->BaseClassId : 0;
}

int LoaderClassData::GetClassSymbolId(int charId) const {
    for (const ClassData& row : _rows) {
        if (row.BaseClassId == charId) return row.BaseClassSymbol;
        if (row.FirstClassId == charId) return row.FirstClassSymbol;
        if (row.SecondClassId == charId) return row.SecondClassSymbol;
    }
    return 0;
}

std::vector<int> LoaderClassData::GetClassIdList() const {
    std::vector<int> ids;
    for (const auto& [id, root] : _rootClasses) ids.push_back(id);
    return ids;
}

Row<NormalAttackNode> LoaderClassData::GetNextAttackSkillNode(int charTableId, int prevSkillId) const {
    const AttackChain* chain = _attackChains.Find(GetRootClass(charTableId));
    if (!chain) return {};
    // A previous skill of 0 matches the start step itself, whose SkillId is 0.
    auto* step = FindBy(*chain, prevSkillId, &NormalAttackNode::SkillId);
    return step ? &*step : &chain->front();
}

void LoaderClassData::ReadStream() {
    _rows = GetDataObjects<ClassData>();
    for (const ClassData& row : _rows) {
        // AddChanges creates the entry tested here, so it must run second, or no base class would
        // be added.
        if (!_changeIds.Has(row.BaseClassId)) AddBaseClass(row);
        AddChanges(row);
    }
}

void LoaderClassData::Check() const {
    for (const ClassData& row : _rows) {
        if (row.BaseBAREHANDATTACK1Rate + row.BaseBAREHANDATTACK2Rate != 10000) {
            Report(row, "ClassData - Id:({0}), 기본 맨주먹 공격의 총 확률이 잘못되었음.", row.Id);
        }
        for (const auto& column : ColumnsOf<int32_t, ClassData>()) {
            // BaseATTACK1ID passes this test, BaseBAREHANDATTACK1Rate does not.
            bool namesSkill = column.name.find("ATTACK") != column.name.npos && column.name.ends_with("ID");
            if (!namesSkill || Get<LoaderSkillBaseData>().GetSkillBaseData(column(row))) continue;
            Report(row, "ClassData - Id:({0}), {1}:({2}) 값이 유효하지 않음.", row.Id, column.name, column(row));
        }
    }
}

void LoaderClassData::AddBaseClass(const ClassData& row) {
    _baseClassIds.push_back(row.BaseClassId);
    AddUnique(_byClassId, row.BaseClassId, row);
    for (int id : {row.BaseClassId, row.FirstClassId, row.SecondClassId}) {
        if (id > 0) _rootClasses.TryAdd(id, row.BaseClassId);
    }
    AddAttackChain(row);
}

void LoaderClassData::AddAttackChain(const ClassData& row) {
    const int skills[] = {
        0, row.BaseATTACK1ID, row.BaseATTACK2ID, row.CriticalATTACK3ID, row.CriticalATTACK4ID, row.CriticalATTACK5ID};
    AttackChain& chain = _attackChains.Add(row.BaseClassId, {});
    for (int i = 0; i < std::ssize(chain); ++i) {
        // The leading 0 of the start step counts too, so a skill id of 0 is caught as a duplicate.
        if (std::ranges::count(skills, skills[i]) > 1) Fail(row, "the five attack skills must differ, and none be 0");
        // From the start, a normal hit leads to step 1 and a critical one to step 5; steps 3 to 5
        // lead back to 1 either way. The links point into this very array, so it is filled where
        // it is stored.
        chain[i] = {i, skills[i], &chain[NextSteps[i].first], &chain[NextSteps[i].second]};
    }
}

void LoaderClassData::AddChanges(const ClassData& row) {
    AddUnique(_byClassId, row.FirstClassId, row);
    if (row.SecondClassId > 0) AddUnique(_byClassId, row.SecondClassId, row);

    std::vector<int>& changes = _changeIds.GetOrAdd(row.BaseClassId);
    bool isFirstRow = changes.empty();
    AddOnce(changes, row.FirstClassId);
    // The first row keeps even a 0, which holds the second place. Rows with changes (11, 0) and
    // (13, 14) give {11, 0, 13, 14}.
    if (isFirstRow || row.SecondClassId > 0) changes.push_back(row.SecondClassId);
}

}
