/*
 * Keeps the character rows in table order and indexes them by id and, for player classes, by
 * class. Check compares the other rows with the reward table, so it needs LoaderRewardConfirm to
 * be loaded.
 */
#include "client/data/loaders/character/LoaderCharacterBase.h"

#include "client/data/VantaCommon.h"
#include "client/data/loaders/reward/LoaderRewardConfirm.h"

namespace vanta {
namespace {

// A PC row with class None does not count, so it is found by id but not by class.
bool IsPlayerClass(const CharacterBase& row) {
    return row.CharacterBaseType == eCharacterBaseType::PC && row.CharacterClass != eCharacterClass::None;
}

}

RowList<CharacterBase> LoaderCharacterBase::GetCharacterBaseForClassList() const {
    return _rows.Where(IsPlayerClass);
}

std::vector<std::string> LoaderCharacterBase::GetActionScriptPathList() const {
    std::vector<std::string> names;
    for (const CharacterBase& row : _rows) {
        names.push_back(row.ActionScript);
        // The first script is added unconditionally, the extra one only if it holds a usable asset
        // name.
        if (VantaCommon::IsValidDataAssetString(row.ActionScriptEx)) names.push_back(row.ActionScriptEx);
    }
    return names;
}

void LoaderCharacterBase::ReadStream() {
    _rows = GetDataObjects<CharacterBase>();
    _byId = KeyRows(_rows, &CharacterBase::Id);
    for (const CharacterBase& row : _rows) {
        // A class is meant to have one row, hence AddUnique.
        if (IsPlayerClass(row)) AddUnique(_byClass, row.CharacterClass, row);
    }
}

void LoaderCharacterBase::Check() const {
    // Id 0 means that there is no reward, so it is not looked up.
    auto isLost = [&rewards = Get<LoaderRewardConfirm>()](int id) {
        return id != 0 && !rewards.GetRewardConfirmData(id);
    };
    for (const CharacterBase& row : _rows) {
        // Player rows and those that cannot move are exempt from all the checks below, the reward
        // ids included.
        if (row.CharacterBaseType == eCharacterBaseType::PC || row.Speed <= 0) continue;
        // Equal ranges are reported too: sight 10 with away 10 fails, with away 11 it passes.
        if (row.SightRange >= row.AwayRange) {
            Report(row, "CharacterBase - Id:({0}), SightRange({1}) >= AwayRange({2}) 인 값이 존재합니다.", row.Id,
                   row.SightRange, row.AwayRange);
        }
        if (isLost(row.DropRewardConfirmId)) {
            Report(row, "CharacterBase - DropRewardConfirmId({0})이 RewardConfirm에 없습니다.",
                   row.DropRewardConfirmId);
        }
        if (isLost(row.EveryoneRewardConfirmId)) {
            Report(row, "CharacterBase - EveryoneRewardConfirmId({0})이 RewardConfirm에 없습니다.",
                   row.EveryoneRewardConfirmId);
        }
    }
}

}
