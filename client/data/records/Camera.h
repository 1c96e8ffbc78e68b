/*
 * Records for what the camera shows: views, the objects that come with them, the rig of a view for
 * a character, and cutscenes. A rig names its view by CameraSettingId and its character by
 * CharacterBaseId, so one view can have a different rig for each character. Members gives a
 * visitor the fields as number, name and pointer to member, in order of declaration.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Character.h"
#include "engine/base/Text.h"

namespace vanta {

// What a view of the camera draws, and how it is lit. View n has the Id n + 1.
struct CameraSettingData {
    // View 0 is Id 1 and view 3 is Id 4, so subtract 1 to get from a record to its view. The
    // default 0 belongs to no view, as it would give -1.
    int32_t Id = 0;
    Text Name;
    std::vector<Text> RenderLayer;
    std::vector<int32_t> activeObjectEnvironment;
    std::vector<int32_t> activeObjectCharacter;
    float LightIntensity = 0;
    float LightIndirect = 0;
    std::vector<Text> LightLayer;
    bool AimViewCam = false;

    // Both std::vector<Text> and std::vector<int32_t> occur, so a visitor that handles lists has
    // to be generic in the element as well.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &CameraSettingData::Id);
        member(2, "Name", &CameraSettingData::Name);
        member(3, "RenderLayer", &CameraSettingData::RenderLayer);
        member(4, "activeObjectEnvironment", &CameraSettingData::activeObjectEnvironment);
        member(5, "activeObjectCharacter", &CameraSettingData::activeObjectCharacter);
        member(6, "LightIntensity", &CameraSettingData::LightIntensity);
        member(7, "LightIndirect", &CameraSettingData::LightIndirect);
        member(8, "LightLayer", &CameraSettingData::LightLayer);
        member(9, "AimViewCam", &CameraSettingData::AimViewCam);
    }
};

// An object that comes with a view, in the zones that are listed.
struct CameraActiveObject {
    int32_t Id = 0;
    Text Name;
    Text FilePath;
    // A list, so one object can serve several zones without a record for each.
    std::vector<int32_t> ZoneId;
    eCharacterClass CharacterType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &CameraActiveObject::Id);
        member(2, "Name", &CameraActiveObject::Name);
        member(3, "FilePath", &CameraActiveObject::FilePath);
        member(4, "ZoneId", &CameraActiveObject::ZoneId);
        member(5, "CharacterType", &CameraActiveObject::CharacterType);
    }
};

// The rig of one view for one character. Angles are in degrees.
struct CameraViewSetting {
    int32_t Id = 0;
    int32_t CameraSettingId = 0;
    int32_t CharacterBaseId = 0;
    // Held in degrees; the trigonometric functions of the standard library take radians, so 60
    // must first become about 1.047.
    float Fov = 0;
    float HeadingBias = 0;
    float MiddleRigHeight = 0;
    float MiddleRigRadius = 0;
    float TrakedOffset = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &CameraViewSetting::Id);
        member(2, "CameraSettingId", &CameraViewSetting::CameraSettingId);
        member(3, "CharacterBaseId", &CameraViewSetting::CharacterBaseId);
        member(4, "Fov", &CameraViewSetting::Fov);
        member(5, "HeadingBias", &CameraViewSetting::HeadingBias);
        member(6, "MiddleRigHeight", &CameraViewSetting::MiddleRigHeight);
        member(7, "MiddleRigRadius", &CameraViewSetting::MiddleRigRadius);
        member(8, "TrakedOffset", &CameraViewSetting::TrakedOffset);
    }
};

// A cutscene.
struct CinematicData {
    int32_t Id = 0;
    Text PrefabName;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &CinematicData::Id);
        member(2, "PrefabName", &CinematicData::PrefabName);
    }
};

}
