#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "client/protocol/enums/Model.h"
#include "engine/base/Text.h"

namespace vanta {

// What a character looks like.
struct CharacterModel {
    int32_t Id = 0;
    eModelType ModelType{};
    float ModelScale = 0;
    float NamePlateHeight = 0;
    Text PrefabData;
    Text LeftWeaponPrefab;
    Text RightWeaponPrefab;
    bool UseSmallAnimation = false;
    float ModelPositionXScale = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &CharacterModel::Id);
        member(2, "ModelType", &CharacterModel::ModelType);
        member(3, "ModelScale", &CharacterModel::ModelScale);
        member(4, "NamePlateHeight", &CharacterModel::NamePlateHeight);
        member(5, "PrefabData", &CharacterModel::PrefabData);
        member(6, "LeftWeaponPrefab", &CharacterModel::LeftWeaponPrefab);
        member(7, "RightWeaponPrefab", &CharacterModel::RightWeaponPrefab);
        member(8, "UseSmallAnimation", &CharacterModel::UseSmallAnimation);
        member(9, "ModelPositionXScale", &CharacterModel::ModelPositionXScale);
    }
};

}
