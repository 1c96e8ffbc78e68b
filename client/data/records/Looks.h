/*
 * Describes how characters look: the faces, hair styles and colours they can have, and the forms
 * they can change into. All of these rows carry a CharacterBaseId, which ties a look to a
 * character, and each offers its fields to a visitor through a static Members. The rows name
 * files, icons and effects but load nothing.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Character.h"
#include "client/protocol/enums/Item.h"
#include "client/protocol/enums/Morph.h"
#include "engine/base/Text.h"

namespace vanta {

// A face that a character can wear, chosen by NumList.
struct CharacterFace {
    int32_t Id = 0;
    int32_t CharacterBaseId = 0;
    // Faces of different characters may use the same NumList, so a search has to match
    // CharacterBaseId as well.
    int32_t NumList = 0;
    Text FaceFileName;
    int32_t IconDataId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &CharacterFace::Id);
        member(2, "CharacterBaseId", &CharacterFace::CharacterBaseId);
        member(3, "NumList", &CharacterFace::NumList);
        member(4, "FaceFileName", &CharacterFace::FaceFileName);
        member(5, "IconDataId", &CharacterFace::IconDataId);
    }
};

// A hair style that a character can wear, chosen by NumList.
struct CharacterHair {
    int32_t Id = 0;
    int32_t CharacterBaseId = 0;
    int32_t NumList = 0;
    Text HairFileName;
    int32_t IconDataId = 0;

    // Differs from CharacterFace in its fourth field, HairFileName in place of FaceFileName. A
    // visitor that goes by number treats both alike, one that goes by name does not.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &CharacterHair::Id);
        member(2, "CharacterBaseId", &CharacterHair::CharacterBaseId);
        member(3, "NumList", &CharacterHair::NumList);
        member(4, "HairFileName", &CharacterHair::HairFileName);
        member(5, "IconDataId", &CharacterHair::IconDataId);
    }
};

// The hair colours of a character, as "#RRGGBB". DefaultIndex counts from 0.
struct HairColorData {
    int32_t Id = 0;
    int32_t CharacterBaseId = 0;
    // The one kind of field in these records that holds many values. A visitor needs a case for a
    // vector, or it does not compile for this row.
    std::vector<Text> ColorList;
    // With three colours the valid values are 0, 1 and 2. An empty list has no valid index, not
    // even the default 0, so check the size before using it.
    int32_t DefaultIndex = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &HairColorData::Id);
        member(2, "CharacterBaseId", &HairColorData::CharacterBaseId);
        member(3, "ColorList", &HairColorData::ColorList);
        member(4, "DefaultIndex", &HairColorData::DefaultIndex);
    }
};

// The face colours of a character, likewise.
struct FaceColorData {
    int32_t Id = 0;
    int32_t CharacterBaseId = 0;
    std::vector<Text> ColorList;
    // Indexes this row's own ColorList, not the one for hair, and the two lists may differ in
    // length.
    int32_t DefaultIndex = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &FaceColorData::Id);
        member(2, "CharacterBaseId", &FaceColorData::CharacterBaseId);
        member(3, "ColorList", &FaceColorData::ColorList);
        member(4, "DefaultIndex", &FaceColorData::DefaultIndex);
    }
};

// A form that a class can take.
struct MorphData {
    int32_t Id = 0;
    int32_t MorphRecordGroupId = 0;
    eMorphType MorphType{};
    int32_t MorphTypeIconId = 0;
    int32_t MorphTypeSIconId = 0;
    // Typed as eCharacterClass, so a visitor sees an enum here but an int32_t for
    // ItemData::ClassType, although both fields have the same name.
    eCharacterClass ClassType{};
    int32_t CharacterBaseId = 0;
    bool MorphMix = false;
    // Forms borrow the rank enum of items, which is why the item enums are included here.
    eItemRank MorphRank{};
    int32_t MorphIconId = 0;
    int32_t StatusEffectId = 0;
    int32_t SkillAttackRange = 0;
    // The default is 0, which would shrink a model to nothing if used as a factor, so a row
    // without a scale needs handling before it is drawn.
    float UIModelScale = 0;
    int32_t MorphStartEffectId = 0;
    int32_t MorphEndEffectId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &MorphData::Id);
        member(2, "MorphRecordGroupId", &MorphData::MorphRecordGroupId);
        member(3, "MorphType", &MorphData::MorphType);
        member(4, "MorphTypeIconId", &MorphData::MorphTypeIconId);
        member(5, "MorphTypeSIconId", &MorphData::MorphTypeSIconId);
        member(6, "ClassType", &MorphData::ClassType);
        member(7, "CharacterBaseId", &MorphData::CharacterBaseId);
        member(8, "MorphMix", &MorphData::MorphMix);
        member(9, "MorphRank", &MorphData::MorphRank);
        member(10, "MorphIconId", &MorphData::MorphIconId);
        member(11, "StatusEffectId", &MorphData::StatusEffectId);
        member(12, "SkillAttackRange", &MorphData::SkillAttackRange);
        member(13, "UIModelScale", &MorphData::UIModelScale);
        member(14, "MorphStartEffectId", &MorphData::MorphStartEffectId);
        member(15, "MorphEndEffectId", &MorphData::MorphEndEffectId);
    }
};

}
