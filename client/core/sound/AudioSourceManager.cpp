/*
 * Owns the listener and the sound channels attached to it, and lets the listener follow a target.
 * InitAudioListener has to come first: until then GetSource returns null and UpdateTracking does
 * nothing.
 */
#include "client/core/sound/AudioSourceManager.h"

#include "client/core/Neighbours.h"
#include "engine/content/Content.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundMixer.h"

namespace vanta {
namespace {

// A type that is missing here gets no channel, and GetSource returns null for it.
constexpr std::pair<eSoundType, std::string_view> MixerGroups[] = {
    {eSoundType::BackGroundSound, "01_BGM"}, {eSoundType::UISound, "02_UI"},  {eSoundType::EffectSound, "03_Battle FX"},
    {eSoundType::AmbientSound, "04_Ambi"},   {eSoundType::Voice, "05_Voice"}, {eSoundType::Alarm, "06_Alarm"},
};

}

void AudioSourceManager::InitAudioListener(Ref<SceneObject> parent) {
    if (!_listener) {
        _listener = SceneObject::Create("AudioListener", parent);
        Sound::Instance().listener = _listener;
        CreateChannels();
    }
    SetAudioListener(nullptr);
}

Ref<SoundSource> AudioSourceManager::GetSource(eSoundType type) const {
    auto found = _sources.find(type);
    return found == _sources.end() ? nullptr : found->second;
}

void AudioSourceManager::SetAudioListener(Ref<SceneObject> target) {
    _audioTracking = target;
    // A new target doesn't move the listener yet; the next UpdateTracking does.
    if (target || !_listener) return;
    _listener->SetPosition({});
    _listener->SetLocalRotation({});
    _listener->SetLocalScale({1, 1, 1});
}

void AudioSourceManager::UpdateTracking() {
    if (!_audioTracking || !_listener) return;
    _listener->SetPosition(_audioTracking->Position());
    // Without a view the listener keeps its last rotation.
    if (Ref<SceneObject> view = GamePlayer::Get().View()) _listener->SetRotation(view->Rotation());
}

void AudioSourceManager::CreateChannels() {
    // Waits for the mixer, since the groups are assigned right below. If it can't be loaded, the
    // channels are still created, but without a group.
    Asset<SoundMixer> mixer = Content::Instance().Load<SoundMixer>("Audio Mixer/Main.mixer").Wait();
    for (auto [type, group] : MixerGroups) {
        Ref<SoundSource> source = _sources[type] = _listener->Add<SoundSource>();
        if (mixer) source->group = mixer->Find(group);
        if (type == eSoundType::BackGroundSound || type == eSoundType::Voice) source->priority = 0;
    }
}

}
