/*
 * Converts an effect between the lists of its table row and the vectors made from them.
 * SetNonPrimitiveData goes from lists to vectors, and SetCommonEffectData stores vectors and
 * writes the lists from them.
 */
#include "client/data/records/Effect.h"

#include "client/data/ModelBones.h"

namespace vanta {
namespace {

constexpr Vector3 Unscaled{1, 1, 1};

// A list of any length but 3 counts as missing, so a scale of {2, 2} gives {1, 1, 1}.
Vector3 ToVector(const std::vector<float>& values, Vector3 otherwise) {
    return values.size() == 3 ? Vector3{values[0], values[1], values[2]} : otherwise;
}

void SetUnless(std::vector<float>& values, Vector3 vector, Vector3 standard) {
    if (vector != standard) values = {vector.x, vector.y, vector.z};
}

}

void CommonEffectData::SetNonPrimitiveData() {
    posVec = ToVector(pos, {});
    rotVec = ToVector(rot, {});
    scaleVec = ToVector(scale, Unscaled);
    // boneString has to be filled in before this runs.
    boneInt = static_cast<int32_t>(BoneStringToEnum(boneString));
}

void CommonEffectData::SetCommonEffectData(int32_t index, Text description, Text filename, float duration, bool isLoop,
                                           Vector3 pos, Vector3 rot, Vector3 scale, bool trackingPosition,
                                           bool trackingRotation, bool trackingScale, Text boneString,
                                           int32_t soundId) {
    // The parameters hide the members of the same name, so this-> is needed.
    this->index = index;
    this->description = std::move(description);
    this->filename = std::move(filename);
    this->duration = duration;
    this->isLoop = isLoop;
    this->trackingPosition = trackingPosition;
    this->trackingRotation = trackingRotation;
    this->trackingScale = trackingScale;
    this->boneString = std::move(boneString);
    this->soundId = soundId;
    posVec = pos;
    rotVec = rot;
    scaleVec = scale;
    // Here this->pos is the list and pos the vector.
    SetUnless(this->pos, pos, {});
    SetUnless(this->rot, rot, {});
    SetUnless(this->scale, scale, Unscaled);
}

}
