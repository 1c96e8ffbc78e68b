/*
 * Plays the rows of the sound table. PlaySound picks a method by the row's type: effects play on
 * sources of the object itself, music changes through the routine ChangeBGM, and the rest share
 * one channel for each type. Clips for all but music come through Load, which keeps them for the
 * next time. RegistListener has to create the channels first, since without them the play methods
 * return silently. Windows listed in _lstUISoundExclusive hold back the sounds of others, and the
 * volume comes from the player's options and the row.
 */
#include "client/core/sound/SoundManager.h"

#include <algorithm>

#include "client/core/GameSteps.h"
#include "client/core/Neighbours.h"
#include "client/core/sound/AudioSourceAgent.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/presentation/LoaderSoundData.h"
#include "engine/base/Clock.h"
#include "engine/content/Content.h"
#include "engine/motion/TimelinePlayer.h"
#include "engine/sound/SoundClip.h"

namespace vanta {
namespace {

const InitializeClient::Step initSound(InitializeClient::Sound, [] { SoundManager::Instance().Init(); });
const ClearZone::Step clearSound(ClearZone::Sound, [](eZoneChangeType) { SoundManager::Instance().Clear(); });

constexpr float FadeTime = 1.5f;
constexpr float TrackingPeriod = 0.1f;

struct Option {
    bool isMuted;
    int percent;

    // 80 percent gives 0.8, and a muted option gives 0 whatever its percentage.
    float Share() const { return isMuted ? 0 : static_cast<float>(percent) * 0.01f; }
};

Option MasterOption() {
    SoundOptions options = GamePlatform::Get().GetSoundOptions();
    // The echo flags are read as mute switches here and in OptionOf: true means silent.
    return {options.echoMaster, options.masterVolume};
}

Option OptionOf(eSoundType type) {
    SoundOptions options = GamePlatform::Get().GetSoundOptions();
    switch (type) {
        case eSoundType::BackGroundSound:
            return {options.echoBGM, options.BGMVolume};
        case eSoundType::EffectSound:
            return {options.echoEffect, options.EffectVolume};
        case eSoundType::AmbientSound:
            return {options.echoEnvironment, options.EnvironmentVolume};
        case eSoundType::UISound:
            return {options.echoUI, options.UIVolume};
        case eSoundType::Voice:
            return {options.echoVoice, options.VoiceVolume};
        case eSoundType::Alarm:
            return {options.echoAlram, options.AlramVolume};
    }
    // Reached by a value that is none of the types above, which is treated as muted.
    return {true, 0};
}

}

void SoundManager::PlaySound(int id, Ref<SceneObject> target, Window ui) {
    Row<SoundData> data = TryGetSoundTableData(id);
    // The lookup gives null while there is no manager, so the calls to Instance() below are made
    // only when one exists.
    if (!data || IsExcludeSound(id)) return;
    switch (data->SoundType) {
        case eSoundType::BackGroundSound:
            return Instance().PlayBGMSound(id, ui);
        case eSoundType::EffectSound:
            return Instance().PlayFxSound(target, id, ui);
        case eSoundType::AmbientSound:
            return Instance().PlayEnvironmentSound(id, ui);
        case eSoundType::UISound:
            return Instance().PlayUISound(id, ui);
        case eSoundType::Alarm:
            return Instance().PlayWarnningSound(id);
        case eSoundType::Voice:
            // Voices have a table of their own and are played by PlayVoiceSound, not from here.
            return;
    }
}

Row<SoundData> SoundManager::TryGetSoundTableData(int soundID) {
    return IsExistInstance() ? DataManager::Get<LoaderSoundData>().GetSoundData(soundID) : nullptr;
}

void SoundManager::AddExcludeSound(int soundID) {
    if (IsExistInstance()) Instance()._excludeSoundIDs.insert(soundID);
}

void SoundManager::RemoveExcludeSound(int soundID) {
    if (IsExistInstance()) Instance()._excludeSoundIDs.extract(soundID);
}

// PlaySound asks this, but direct calls such as PlayUISound do not, so they play an excluded sound
// all the same.
bool SoundManager::IsExcludeSound(int soundID) {
    return IsExistInstance() && Instance()._excludeSoundIDs.contains(soundID);
}

void SoundManager::Init() {
    Clear();
    _soundRolloffMgr.Load();
}

void SoundManager::RegistListener() {
    _sourceMgr.InitAudioListener(&Object());
    // The channels have to exist by now, because volumes are written straight to their sources.
    RefreshVolumes();
}

float SoundManager::MasterVolume() const {
    return MasterOption().Share();
}

void SoundManager::SetVolume(eSoundType type, float dataVolume) {
    Ref<SoundSource> source = _sourceMgr.GetSource(type);
    // Music is left to RefreshBGMVolume, which knows the volume of its track. Otherwise
    // RefreshVolumes would overwrite it with that of a track at 1.
    if (!source || type == eSoundType::BackGroundSound) return;
    // A master of 50 percent, an option of 80 percent and a row at 0.5 give 0.5 * 0.8 * 0.5 = 0.2.
    source->volume = MasterVolume() * OptionOf(type).Share() * dataVolume;
}

void SoundManager::RefreshBGMVolume() {
    Ref<SoundSource> source = _sourceMgr.GetSource(eSoundType::BackGroundSound);
    if (source) source->volume = OptionOf(eSoundType::BackGroundSound).Share() * MasterVolume() * _curBGM.volume;
}

void SoundManager::RefreshVolumes() {
    RefreshBGMVolume();
    for (eSoundType type : EnumValues<eSoundType>()) SetVolume(type, 1);
}

void SoundManager::PlayBGMSound(int id, Window uiOrigin) {
    Row<SoundData> data = DataManager::Get<LoaderSoundData>().GetSoundData(id);
    Ref<SoundSource> source = _sourceMgr.GetSource(eSoundType::BackGroundSound);
    // While music is paused a request is accepted even if a window holds the sound: ChangeBGM
    // waits for the end of the pause, and the new track is then the one that is heard.
    if (!data || !source || (!_isBGMPaused && IsSoundCurrentlyUIExclusive(uiOrigin))) return;
    SetSoundData(*source, *data);
    RequestBGM({data->SoundPath, data->Volume});
}

void SoundManager::PlayBGMSound(std::string_view path) {
    // A path has no row to give a volume, so that of the current track is kept.
    RequestBGM({std::string(path), _curBGM.volume});
}

void SoundManager::StopBGMSound() {
    // The change has to be cancelled first, or it would start its new track after the stop.
    CancelBGMChange();
    StopChannel(eSoundType::BackGroundSound);
}

void SoundManager::PauseBGMSound() {
    // ChangeBGM waits on this flag too, so a track requested during the pause doesn't start before
    // ResumeBGMSound.
    _isBGMPaused = true;
    if (Ref<SoundSource> source = _sourceMgr.GetSource(eSoundType::BackGroundSound)) source->Pause();
}

void SoundManager::ResumeBGMSound() {
    _isBGMPaused = false;
    if (Ref<SoundSource> source = _sourceMgr.GetSource(eSoundType::BackGroundSound)) source->Play();
}

void SoundManager::PlayFxSound(Ref<SceneObject> object, int id, Window uiOrigin) {
    if (IsSoundCurrentlyUIExclusive(uiOrigin) || OptionOf(eSoundType::EffectSound).isMuted) return;
    Row<SoundData> data = DataManager::Get<LoaderSoundData>().GetSoundData(id);
    Ref<SoundSource> channel = _sourceMgr.GetSource(eSoundType::EffectSound);
    if (!data || !object || !channel) return;
    // The channel doesn't play the effect itself. It serves to work out the volume, which is
    // captured below together with the group, because another effect may change the channel before
    // this clip has loaded.
    SetVolume(eSoundType::EffectSound, data->Volume);
    // The source is chosen when the clip is there: effects that load together would all find the same one free.
    Load(data->SoundPath, [this, object, data, group = channel->group,
                           volume = channel->volume](Asset<SoundClip> clip) {
        // The object is checked again, as it may be gone by the time the clip arrives. If all its
        // sources are busy, the effect is dropped.
        Ref<SoundSource> source = object ? object->GetOrAdd<AudioSourceAgent>()->GetAvailableAudioSource() : nullptr;
        if (!source) return;
        source->group = group;
        source->volume = volume;
        SetSoundData(*source, *data);
        source->clip = std::move(clip);
        source->Play();
    });
}

void SoundManager::PlayEnvironmentSound(int id, Window uiOrigin) {
    if (!IsSoundCurrentlyUIExclusive(uiOrigin)) PlayOnChannel(eSoundType::AmbientSound, id);
}

void SoundManager::PlayUISound(int id, Window uiOrigin) {
    if (!IsSoundCurrentlyUIExclusive(uiOrigin)) PlayOnChannel(eSoundType::UISound, id);
}

void SoundManager::StopUISound() {
    StopChannel(eSoundType::UISound);
}

// Takes no window, so an alarm is heard even while a window holds the sound.
void SoundManager::PlayWarnningSound(int id) {
    PlayOnChannel(eSoundType::Alarm, id);
}

void SoundManager::PlayVoiceSound(int id, Window uiOrigin) {
    if (OptionOf(eSoundType::Voice).isMuted || IsSoundCurrentlyUIExclusive(uiOrigin)) return;
    Row<VoiceSoundData> data = DataManager::Get<LoaderSoundData>().GetVoiceSoundData(id);
    Ref<SoundSource> source = _sourceMgr.GetSource(eSoundType::Voice);
    if (!data || !source) return;
    // The row's volume is left out here, because PlayOnce gets it below and it would count twice.
    SetVolume(eSoundType::Voice, 1);
    if (!VantaCommon::IsValidDataAssetString(data->SoundPath) || source->mute) return;
    // Has to come before Load, which captures the number that this call raises. It also comes
    // after the checks, so a line that can't be played doesn't cut off the one being spoken.
    StopVoiceSound();
    Load(data->SoundPath, [this, source, line = _voiceLine, volume = data->Volume](Asset<SoundClip> clip) {
        if (line == _voiceLine) source->PlayOnce(std::move(clip), volume);
    });
}

void SoundManager::StopVoiceSound() {
    ++_voiceLine;
    StopChannel(eSoundType::Voice);
}

void SoundManager::SetSoundExclusiveToUI(Window window, bool flag) {
    // Removes the window's old entry even when it is about to be added again. It is therefore
    // listed at most once, and a single call with false releases it.
    std::erase_if(_lstUISoundExclusive, [&](const Window& holder) { return !holder || holder == window; });
    if (flag) _lstUISoundExclusive.push_back(window);
}

// With windows A and B in the list, both may play and everyone else is silent, including callers
// that name no window. An empty list holds back nobody.
bool SoundManager::IsSoundCurrentlyUIExclusive(Window uiOrigin) const {
    bool isTaken = false;
    for (const Window& holder : _lstUISoundExclusive) {
        // A window that was destroyed can never give the sound back.
        if (!holder) continue;
        if (holder == uiOrigin) return false;
        isTaken = true;
    }
    return isTaken;
}

// Gives a source the row's settings except for the volume, which the callers set themselves. A row
// without a valid path changes nothing.
void SoundManager::SetSoundData(SoundSource& source, const SoundData& data) const {
    if (!VantaCommon::IsValidDataAssetString(data.SoundPath)) return;
    source.doppler = 0;
    if (source.mute) return;
    // Sources are used again for other sounds, so these values are set each time and don't remain
    // from the sound before.
    source.pitch = 1;
    source.spatialShare = data.SpatialBlend == eSpatialBlend::Sound3D ? 1 : 0;
    source.priority = data.Priority;
    source.spread = static_cast<float>(data.Spread);
    source.minDistance = data.MinDistance;
    source.maxDistance = data.MaxDistance;
    switch (data.VolumeRolloffType) {
        case eVolumeRolloffType::Logarithmic:
            source.rollOff = SoundRollOff::Logarithmic;
            break;
        case eVolumeRolloffType::Linear:
            source.rollOff = SoundRollOff::Linear;
            break;
        case eVolumeRolloffType::CustomRolloff:
            source.rollOff = SoundRollOff::Curve;
            source.rollOffCurve = _soundRolloffMgr.Get(data.CustomRolloffIndex);
            break;
        case eVolumeRolloffType::None:
            source.rollOff = SoundRollOff::Curve;
            // A curve without keys would silence it.
            if (source.rollOffCurve.Keys().empty()) source.rollOffCurve = SoundRolloffManager::DefaultCurve();
            break;
    }
}

void SoundManager::RebindingTimelineAudioSource(TimelinePlayer& director, eSoundType type) const {
    Ref<SoundSource> source = _sourceMgr.GetSource(type);
    // A type without a channel borrows that of the user interface.
    if (!source) source = _sourceMgr.GetSource(eSoundType::UISound);
    for (const std::shared_ptr<TimelineTrack>& track : director.Tracks()) {
        // Tracks that already have a source keep it.
        if (track->kind == TrackKind::Sound && !track->source) track->source = source;
    }
}

void SoundManager::OnFrame() {
    _checkDelta += Clock::FrameTime();
    // The listener doesn't move on each frame. With frames of 0.04 the sum reaches 0.04, 0.08 and
    // 0.12, so the third one moves it, and the count starts again from 0.
    if (_checkDelta < TrackingPeriod) return;
    _checkDelta = 0;
    _sourceMgr.UpdateTracking();
}

void SoundManager::PlayOnChannel(eSoundType type, int id) {
    if (OptionOf(type).isMuted) return;
    // As with voices, the row's volume goes to PlayOnce and not into the channel.
    SetVolume(type, 1);
    Row<SoundData> data = DataManager::Get<LoaderSoundData>().GetSoundData(id);
    Ref<SoundSource> source = _sourceMgr.GetSource(type);
    // With the master muted the volume would be 0 anyway, so the clip is not even loaded.
    if (!data || !source || source->mute || MasterOption().isMuted) return;
    Load(data->SoundPath,
         [source, volume = data->Volume](Asset<SoundClip> clip) { source->PlayOnce(std::move(clip), volume); });
}

void SoundManager::StopChannel(eSoundType type) {
    Ref<SoundSource> source = _sourceMgr.GetSource(type);
    if (!source) return;
    source->Stop();
    source->clip = nullptr;
}

// A clip that is already known is handed over before this returns, any other one later. Callers
// must therefore have everything ready before the call, and can't rely on the sound having started
// after it.
void SoundManager::Load(const std::string& path, std::function<void(Asset<SoundClip>)> onLoaded) {
    if (!VantaCommon::IsValidDataAssetString(path)) return;
    if (const Asset<SoundClip>* clip = _dicFxFiles.Find(path)) return onLoaded(*clip);
    Content::Instance().Load<SoundClip>(path).Then(
        Guarded([this, path, onLoaded = std::move(onLoaded)](Asset<SoundClip> clip) {
            // After a failed load the callback is not called, and the sound is simply left out.
            // Nothing is stored, so the next request tries again.
            if (!clip) return;
            // A clip is stored only once it has arrived, so two early requests for the same path
            // both load it, and each gets its own callback.
            _dicFxFiles.TryAdd(path, clip);
            onLoaded(std::move(clip));
        }));
}

void SoundManager::RequestBGM(Track track) {
    Ref<SoundSource> source = _sourceMgr.GetSource(eSoundType::BackGroundSound);
    if (!source || !VantaCommon::IsValidDataAssetString(track.path)) return;
    // The wanted track is already on, or held by the pause. If A is fading out for B and A is
    // requested again, the change to B is cancelled and A goes on.
    if (track.path == _curBGM.path && source->clip && (source->IsPlaying() || _isBGMPaused)) {
        // Stored before the cancelling, which sets the volume from _curBGM.
        _curBGM = std::move(track);
        return CancelBGMChange();
    }
    // Has to be worked out before _nextBGM is overwritten. If the same path is already on its way,
    // the running routine goes on and picks up the new volume at its end; another path starts it
    // afresh.
    bool isUnderWay = _bgmChange.Running() && track.path == _nextBGM.path;
    _nextBGM = std::move(track);
    if (!isUnderWay) StartRoutine(_bgmChange, ChangeBGM(source));
}

Routine SoundManager::ChangeBGM(Ref<SoundSource> source) {
    // The old track plays on while the new one loads, so a slow load leaves no silence.
    Asset<SoundClip> clip = co_await Content::Instance().Load<SoundClip>(_nextBGM.path);
    // If the clip can't be loaded, the old track stays.
    if (!clip) co_return CancelBGMChange();
    co_await While([this] { return _isBGMPaused; });
    if (source->IsPlaying()) {
        _bgmFade = Tween::To<&SoundSource::volume>(source, 0, FadeTime);
        // A pause during the fade holds the routine here as well, or the new track would start in
        // the middle of it.
        co_await While([this] { return _bgmFade.IsRunning() || _isBGMPaused; });
    }
    _bgmFade.Stop();
    source->Stop();
    // Has to come before RefreshBGMVolume, which reads the track's volume from it. The fade has
    // left the source at 0, and without the refresh the new track would be silent.
    _curBGM = _nextBGM;
    RefreshBGMVolume();
    source->clip = std::move(clip);
    source->loop = true;
    source->Play();
}

// Ends a change that is loading, waiting or fading, and does nothing if there is none.
void SoundManager::CancelBGMChange() {
    if (!_bgmChange.Running()) return;
    _bgmChange.Stop();
    // The fade has to end before the volume is restored, or it would go on lowering it. A track
    // caught halfway through the fade returns to its full volume.
    _bgmFade.Stop();
    RefreshBGMVolume();
}

}
