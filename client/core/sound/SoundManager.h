#pragma once

#include <functional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/Singleton.h"
#include "client/core/sound/AudioSourceManager.h"
#include "client/core/sound/SoundRolloffManager.h"
#include "client/data/Row.h"
#include "engine/motion/Tween.h"

namespace engine {
class TimelinePlayer;
}

namespace vanta {

struct SoundData;

// Plays every sound of the game, by its row in the tables. Where a row, a clip or a channel is missing, nothing plays.
class SoundManager : public PersistentSingleton<SoundManager> {
public:
    // The window that asks for a sound, if one does.
    using Window = Ref<Component>;

    // Plays according to the row's type; an effect needs the object that emits it. Voices have PlayVoiceSound.
    static void PlaySound(int id, Ref<SceneObject> target = {}, Window ui = {});
    // Also null while there is no sound manager.
    static Row<SoundData> TryGetSoundTableData(int soundID);

    // Sounds that PlaySound skips: a window's click, while it sets its own controls.
    static void AddExcludeSound(int soundID);
    static void RemoveExcludeSound(int soundID);
    static bool IsExcludeSound(int soundID);

    static AudioSourceManager& Source() { return Instance()._sourceMgr; }
    SoundRolloffManager& SoundRolloffMgr() { return _soundRolloffMgr; }

    void Init();
    // Creates the channels. All is silent until then.
    void RegistListener();
    // Releases the cached clips.
    void Clear() { _dicFxFiles.Clear(); }

    float MasterVolume() const;
    // A channel's volume by the player's options, times `dataVolume`. The music has RefreshBGMVolume.
    void SetVolume(eSoundType type, float dataVolume);
    void RefreshBGMVolume();
    // Those of all channels.
    void RefreshVolumes();

    // A track that is playing fades out first. Of several that are requested meanwhile, the last one follows.
    void PlayBGMSound(int id, Window uiOrigin = {});
    void PlayBGMSound(std::string_view path);
    void StopBGMSound();
    // Music that is asked for meanwhile begins after the pause.
    void PauseBGMSound();
    void ResumeBGMSound();

    void PlayFxSound(Ref<SceneObject> object, int id, Window uiOrigin = {});
    void PlayEnvironmentSound(int id, Window uiOrigin = {});
    void PlayUISound(int id, Window uiOrigin = {});
    void StopUISound();
    // Plays even while a window has exclusive sound.
    void PlayWarnningSound(int id);
    // Cuts off the line that is being spoken.
    void PlayVoiceSound(int id, Window uiOrigin = {});
    void StopVoiceSound();

    // While any window has exclusive sound, only sounds requested by such windows are played.
    void SetSoundExclusiveToUI(Window window, bool flag);
    void UnsubscribeAllExclusiveSound() { _lstUISoundExclusive.clear(); }
    // Whether a sound that this window requests is suppressed.
    bool IsSoundCurrentlyUIExclusive(Window uiOrigin) const;

    // Applies a row's 3D sound settings to a source.
    void SetSoundData(SoundSource& source, const SoundData& data) const;
    // Gives a channel to the timeline's sound tracks that have no source.
    void RebindingTimelineAudioSource(TimelinePlayer& director, eSoundType type) const;

protected:
    void OnFrame() override;

private:
    struct Track {
        std::string path;
        float volume = 1;
    };

    void PlayOnChannel(eSoundType type, int id);
    void StopChannel(eSoundType type);
    // Calls back synchronously if the clip is cached, and never if it fails to load.
    void Load(const std::string& path, std::function<void(Asset<SoundClip>)> onLoaded);
    void RequestBGM(Track track);
    Routine ChangeBGM(Ref<SoundSource> source);
    void CancelBGMChange();

    AudioSourceManager _sourceMgr;
    SoundRolloffManager _soundRolloffMgr;
    OrderedMap<std::string, Asset<SoundClip>> _dicFxFiles;
    std::vector<Window> _lstUISoundExclusive;
    // As often as they have been excluded.
    std::multiset<int> _excludeSoundIDs;
    // Counts the voice's lines, so that one that is loaded too late is not spoken over the next.
    int _voiceLine = 0;
    float _checkDelta = 0.1f;

    bool _isBGMPaused = false;
    Track _curBGM;
    // The track that `_bgmChange` loads and fades to.
    Track _nextBGM;
    RoutineHandle _bgmChange;
    Tween _bgmFade;
};

}
