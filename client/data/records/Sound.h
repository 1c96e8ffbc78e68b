/*
 * Describes sounds, spoken lines and the alarm sounds that a player can pick. SoundData and
 * VoiceSoundData each carry a path and playback settings, and SettingSoundData offers a choice by
 * referring to them through SoundId and VoiceId. Members lets a visitor go through the fields of
 * each record in a fixed order.
 */
#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "client/protocol/enums/Sound.h"
#include "engine/base/Text.h"

namespace vanta {

// A sound, and its playback settings.
struct SoundData {
    int32_t Id = 0;
    eSoundType SoundType{};
    float PlayTime = 0;
    float Volume = 0;
    eVolumeRolloffType VolumeRolloffType{};
    int32_t CustomRolloffIndex = 0;
    float MinDistance = 0;
    float MaxDistance = 0;
    bool Loop = false;
    eSpatialBlend SpatialBlend{};
    int32_t Spread = 0;
    Text SoundPath;
    int32_t Priority = 0;

    // The visitor is called as an lvalue each time and never forwarded, so one object receives all
    // 13 calls and can keep state, such as a count or a read position, between them.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &SoundData::Id);
        member(2, "SoundType", &SoundData::SoundType);
        member(3, "PlayTime", &SoundData::PlayTime);
        member(4, "Volume", &SoundData::Volume);
        member(5, "VolumeRolloffType", &SoundData::VolumeRolloffType);
        member(6, "CustomRolloffIndex", &SoundData::CustomRolloffIndex);
        member(7, "MinDistance", &SoundData::MinDistance);
        member(8, "MaxDistance", &SoundData::MaxDistance);
        member(9, "Loop", &SoundData::Loop);
        member(10, "SpatialBlend", &SoundData::SpatialBlend);
        member(11, "Spread", &SoundData::Spread);
        member(12, "SoundPath", &SoundData::SoundPath);
        member(13, "Priority", &SoundData::Priority);
    }
};

// A spoken line. DeleyEnd is the pause after it, in seconds.
struct VoiceSoundData {
    int32_t Id = 0;
    eSoundType SoundType{};
    float Volume = 0;
    Text SoundPath;
    int32_t Priority = 0;
    float DeleyEnd = 0;

    // Numbers belong to one record only: Volume is 3 here but 4 in SoundData, and SoundPath is 4
    // here but 12 there. Code must not carry a number from one type to the other.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &VoiceSoundData::Id);
        member(2, "SoundType", &VoiceSoundData::SoundType);
        member(3, "Volume", &VoiceSoundData::Volume);
        member(4, "SoundPath", &VoiceSoundData::SoundPath);
        member(5, "Priority", &VoiceSoundData::Priority);
        member(6, "DeleyEnd", &VoiceSoundData::DeleyEnd);
    }
};

// A sound that the player can choose for an alarm.
struct SettingSoundData {
    int32_t Id = 0;
    eSettingType SettingType{};
    int32_t Order = 0;
    // An alarm has room for both a sound and a voice, and the two ids are separate fields, so the
    // same number in each refers to different records.
    int32_t SoundId = 0;
    int32_t VoiceId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &SettingSoundData::Id);
        member(2, "SettingType", &SettingSoundData::SettingType);
        member(3, "Order", &SettingSoundData::Order);
        member(4, "SoundId", &SettingSoundData::SoundId);
        member(5, "VoiceId", &SettingSoundData::VoiceId);
    }
};

}
