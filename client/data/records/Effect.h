/*
 * Declares the rows for placed effects and for the text over hits. An effect has two forms of its
 * placement: the lists and bone name that Members shows to a visitor, and the vectors and bone
 * number derived from them. Once a visitor has filled in the first form, SetNonPrimitiveData has
 * to run before the second is read.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Battle.h"
#include "engine/base/Maths.h"
#include "engine/base/Text.h"

namespace vanta {

// An effect that is played by its number.
struct CommonEffectData {
    int32_t index = 0;
    Text description;
    Text filename;
    float duration = 0;
    bool isLoop = false;
    // Holds x, y and z in that order. An empty list stands for the default.
    std::vector<float> pos;
    std::vector<float> rot;
    std::vector<float> scale;
    bool trackingPosition = false;
    bool trackingRotation = false;
    bool trackingScale = false;
    Text boneString;
    int32_t soundId = 0;

    // Not in the table: derived from pos, rot, scale and boneString by SetNonPrimitiveData.
    Vector3 posVec;
    Vector3 rotVec;
    // The fallback of 1, 1, 1 for a missing scale is put in by SetNonPrimitiveData, not by this
    // declaration.
    Vector3 scaleVec;
    int32_t boneInt = 0;

    // Nothing calls this when a list changes, so call it again after each change to pos, rot,
    // scale or boneString. Repeated calls do no harm, since it only reads those four and
    // overwrites the derived fields.
    void SetNonPrimitiveData();
    // For tools. A list stays as it is where its vector is the default.
    void SetCommonEffectData(int32_t index, Text description, Text filename, float duration, bool isLoop, Vector3 pos,
                             Vector3 rot, Vector3 scale, bool trackingPosition, bool trackingRotation,
                             bool trackingScale, Text boneString, int32_t soundId);

    // The four derived fields are left out, so code that works through Members neither reads nor
    // writes them.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "index", &CommonEffectData::index);
        member(0, "description", &CommonEffectData::description);
        member(3, "filename", &CommonEffectData::filename);
        member(4, "duration", &CommonEffectData::duration);
        member(5, "isLoop", &CommonEffectData::isLoop);
        member(6, "pos", &CommonEffectData::pos);
        member(7, "rot", &CommonEffectData::rot);
        member(8, "scale", &CommonEffectData::scale);
        member(9, "trackingPosition", &CommonEffectData::trackingPosition);
        member(10, "trackingRotation", &CommonEffectData::trackingRotation);
        member(11, "trackingScale", &CommonEffectData::trackingScale);
        member(12, "boneString", &CommonEffectData::boneString);
        member(13, "soundId", &CommonEffectData::soundId);
    }
};

// The text that floats over a hit of one kind. Random offsets are pixels of a 1920 x 1080 screen.
struct CombatFloatingData {
    int32_t Id = 0;
    eCombatFloatingCondition CombatFloatingCondition{};
    Text FloatingFileName;
    // This is a float while the four offsets after it are whole numbers, so a visitor has to take
    // both.
    float StartPos = 0;
    int32_t RandomLeftPos = 0;
    int32_t RandomRightPos = 0;
    int32_t RandomTopPos = 0;
    int32_t RandomBottomPos = 0;

    // The record has no derived fields, so it is ready to use as soon as these eight are filled
    // in.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &CombatFloatingData::Id);
        member(2, "CombatFloatingCondition", &CombatFloatingData::CombatFloatingCondition);
        member(3, "FloatingFileName", &CombatFloatingData::FloatingFileName);
        member(4, "StartPos", &CombatFloatingData::StartPos);
        member(5, "RandomLeftPos", &CombatFloatingData::RandomLeftPos);
        member(6, "RandomRightPos", &CombatFloatingData::RandomRightPos);
        member(7, "RandomTopPos", &CombatFloatingData::RandomTopPos);
        member(8, "RandomBottomPos", &CombatFloatingData::RandomBottomPos);
    }
};

}
