/*
 * Finds the tutorial step that a class gets in a group, at login or after clearing a group.
 * Reading files the steps by group and class; connecting turns each step's condition around, so
 * that the cleared group leads to what it unlocks. This needs all groups to be complete, since a
 * step may refer to a group further down the table. The checks then look up each step's teleport,
 * reward and target in other loaders.
 */
#include "client/data/loaders/quest/LoaderTutorialData.h"

#include <algorithm>

#include "client/data/loaders/character/LoaderClassData.h"
#include "client/data/loaders/crafting/LoaderCraftingData.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/reward/LoaderRewardConfirm.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/data/loaders/zone/LoaderTeleportLinkData.h"

namespace vanta {

Row<TutorialData> LoaderTutorialData::GetTutorialNextStepData(int groupId, eCharacterClass classType) const {
    return StepFor(classType, _nextSteps[groupId]);
}

void LoaderTutorialData::ReadStream() {
    _rows = GetDataObjects<TutorialData>();
    _byId = KeyRows(_rows, &TutorialData::Id);
    for (const TutorialData& step : _rows) {
        AddUnique(_groups.GetOrAdd(step.GroupId), step.CharacterClass, step);
        if (step.TutorialOfferMission == eTutorialOfferMission::Login) {
            _atLogin.GetOrAdd(step.CharacterClass).push_back(&step);
        }
        // Each ending row overwrites the one before, so the last in table order stays.
        if (step.TutorialEnd) _lastGroupId = step.GroupId;
    }
}

void LoaderTutorialData::Connect() {
    for (const auto& [groupId, steps] : _groups) {
        for (const auto& [classType, step] : steps) {
            // Holds a group id only for ClearGroup steps. A step of group 5 with value 4 is filed
            // under 4. If group 4 has no steps, CanFollow finds nothing and the step is left out.
            int clearedId = step->OfferMissionValue;
            if (step->TutorialOfferMission == eTutorialOfferMission::ClearGroup &&
                CanFollow(*step, _groups[clearedId])) {
                _nextSteps.GetOrAdd(clearedId).Set(classType, step);
            }
        }
    }
}

Row<TutorialData> LoaderTutorialData::StepFor(eCharacterClass classType, const StepsByClass& steps) {
    // A step made for the class goes before the one for None, which serves only as the fallback.
    return steps[steps.Has(classType) ? classType : eCharacterClass::None];
}

// Somebody who has done a step of the group may have this step's class by then.
bool LoaderTutorialData::CanFollow(const TutorialData& step, const StepsByClass& group) const {
    eCharacterClass after = step.CharacterClass;
    // One fitting step is enough: either side is for all classes, both classes are the same, or
    // the new one is the next class of the old. Only one class change is looked ahead.
    return std::ranges::any_of(group.Keys(), [&](eCharacterClass before) {
        return before == eCharacterClass::None || after == eCharacterClass::None || before == after ||
               Get<LoaderClassData>().GetNextClassId(static_cast<int>(before)) == static_cast<int>(after);
    });
}

void LoaderTutorialData::Check() const {
    for (const TutorialData& step : _rows) {
        if (step.TeleportLinkData > 0 && !Get<LoaderTeleportLinkData>().GetTeleportLinkData(step.TeleportLinkData)) {
            Report(step, "텔레포트 링크 데이터가 잘못 되었음 TutorialData Id:{0}, TeleportLinkData:{1}", step.Id,
                   step.TeleportLinkData);
            // A step with a wrong teleport gets this report alone; its reward and target aren't
            // checked.
            continue;
        }
        // A step that ends the tutorial needs no reward.
        if (!step.TutorialEnd) Check_RewardConfirmId(step);
        if (!HasTarget(step)) {
            Report(step, "튜토리얼 TypeCheckTableId가 존재하지 않음!! TutorialDataId:{0}, TypeCheckTableId:{1}",
                   step.Id, step.TypeCheckTableId);
        }
    }
}

void LoaderTutorialData::Check_RewardConfirmId(const TutorialData& step) const {
    int rewardId = step.RewardConfirmId;
    if (rewardId < 1) {
        Report(step, "튜토리얼 보상 설정 오류!! TutorialDataId:{0}, RewardConfirmId:{1}", step.Id, rewardId);
    } else if (!Get<LoaderRewardConfirm>().GetRewardConfirmData(rewardId)) {
        Report(step, "튜토리얼 보상 정보가 존재하지 않음!! TutorialDataId:{0}, RewardConfirmId:{1}", step.Id, rewardId);
    }
}

bool LoaderTutorialData::HasTarget(const TutorialData& step) const {
    using enum eTutorialMissionType;
    // The mission type decides which table this id belongs to, so the same number can mean an
    // item, a skill or a recipe.
    int id = step.TypeCheckTableId;
    switch (step.TutorialMissionType) {
        case Equip:
        case UseItem:
        case Enchant:
            return static_cast<bool>(Get<LoaderItemData>().GetItemData(id));
        case UseSkillBook:
            return static_cast<bool>(Get<LoaderSkillBaseData>().GetSkillBaseData(id));
        case Crafting:
            return static_cast<bool>(Get<LoaderCraftingData>().GetCraftingData(id));
        default:
            // For the other types the id isn't looked up, and any value passes.
            return true;
    }
}

}
