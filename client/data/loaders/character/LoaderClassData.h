#pragma once

#include <array>

#include "client/data/BaseLoader.h"
#include "client/data/records/Class.h"

namespace vanta {

// A step in a class's chain of normal attacks, and which one follows a normal or a critical hit.
struct NormalAttackNode {
    // 0 is the start, which has no skill; 1 and 2 are the base attacks, 3 to 5 the critical ones.
    int32_t Index = 0;
    int32_t SkillId = 0;
    Row<NormalAttackNode> Normal;
    Row<NormalAttackNode> Critical;
};

// A base class may have several rows, each with changes of its own.
class LoaderClassData : public BaseLoader {
public:
    Sheet<ClassData> GetClassData() const { return _rows; }
    // By any of its three classes; for a base class, its first row.
    Row<ClassData> GetClassData(int charTableId) const { return _byClassId[charTableId]; }
    // By one of its two changes.
    Row<ClassData> GetClassChangeData(int changeCharTableId) const;

    const std::vector<int>& GetBaseClassIdList() const { return _baseClassIds; }
    // The second id is 0 if the first row has no second change.
    const std::vector<int>& GetClassChangeIds(int baseClassId) const { return _changeIds[baseClassId]; }
    // The one that follows among these.
    int GetNextClassId(int classId) const;

    // 0 for a base class, 1 and 2 for the changes.
    int GetCharacterGrade(int charId) const;
    int GetBaseClassId(int charId) const;
    int GetClassSymbolId(int charId) const;

    // These know only the first row of each base class.
    std::vector<int> GetClassIdList() const;
    int GetRootClass(int classTableId) const { return _rootClasses[classTableId]; }
    // The step of that skill, or else the start.
    Row<NormalAttackNode> GetNextAttackSkillNode(int charTableId, int prevSkillId) const;

private:
    using AttackChain = std::array<NormalAttackNode, 6>;

    void ReadStream() override;
    void Check() const override;
    void AddBaseClass(const ClassData& row);
    void AddAttackChain(const ClassData& row);
    void AddChanges(const ClassData& row);

    Sheet<ClassData> _rows;
    RowMap<int, ClassData> _byClassId;
    std::vector<int> _baseClassIds;
    Lookup<int, std::vector<int>> _changeIds;
    Lookup<int, int> _rootClasses;
    OrderedMap<int, AttackChain> _attackChains;
};

}
