#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Quest.h"

namespace vanta {

// A group has one step for each class, or one for the class None, which stands for all.
class LoaderTutorialData : public BaseLoader {
public:
    Row<TutorialData> GetTutorialData(int id) const { return _byId[id]; }
    Sheet<TutorialData> GetTutorialList() const { return _rows; }
    // The step of the group for that class. May be null.
    Row<TutorialData> GetTutorialData(int groupId, eCharacterClass classType) const {
        return StepFor(classType, _groups[groupId]);
    }
    // What is offered when the group has been cleared.
    Row<TutorialData> GetTutorialNextStepData(int groupId, eCharacterClass classType) const;
    // What is offered at login to exactly this class.
    const RowList<TutorialData>& GetDefaultTutorialDataList(eCharacterClass classType) const {
        return _atLogin[classType];
    }
    // Of the last row that ends a tutorial.
    int GetLastTutorialGroupId() const { return _lastGroupId; }

    // The client itself says when steps of the other kinds are done.
    static bool IsNeedServerConfirm(eTutorialMissionType missionType) {
        return missionType >= eTutorialMissionType::Kill && missionType <= eTutorialMissionType::ShopBuyItem;
    }

private:
    using StepsByClass = RowMap<eCharacterClass, TutorialData>;

    void ReadStream() override;
    void Connect() override;
    static Row<TutorialData> StepFor(eCharacterClass classType, const StepsByClass& steps);
    bool CanFollow(const TutorialData& step, const StepsByClass& group) const;

    void Check() const override;
    void Check_RewardConfirmId(const TutorialData& step) const;
    bool HasTarget(const TutorialData& step) const;

    Sheet<TutorialData> _rows;
    RowMap<int, TutorialData> _byId;
    Lookup<int, StepsByClass> _groups;
    Lookup<int, StepsByClass> _nextSteps;
    RowGroups<eCharacterClass, TutorialData> _atLogin;
    int _lastGroupId = 0;
};

}
