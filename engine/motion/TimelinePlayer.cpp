/*
 * Plays private copies of a timeline's tracks, so that muting or found clips do not alter the
 * shared asset. Run turns the copies that are not muted into running tracks; Play, JumpTo and
 * Rebuild all go through it and differ in the last time they pass. After that Advance moves the
 * time on, and Show evaluates the running tracks.
 */
#include "engine/motion/TimelinePlayer.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/base/Lists.h"
#include "engine/motion/BoundClip.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Motion.h"
#include "engine/motion/RunningTrack.h"

namespace engine {

REGISTER_KIND(TimelinePlayer);

void TimelinePlayer::SetTimeline(Asset<Timeline> timeline) {
    // Ends what the old tracks were showing and rewinds, before the copies are replaced.
    Stop();
    _timeline = std::move(timeline);
    _tracks.clear();
    if (!_timeline) return;
    for (const TimelineTrack& track : _timeline->Tracks()) {
        _tracks.push_back(std::make_shared<TimelineTrack>(track));
        Ref<SceneObject> target = BoundClip::FindTarget(Object(), track.target);
        if (target && track.kind == TrackKind::Sound) _tracks.back()->source = target->Get<SoundSource>();
    }
}

const std::vector<std::shared_ptr<TimelineTrack>>& TimelinePlayer::Tracks() const {
    // A body gets its clips when it likes.
    for (auto& track : _tracks) FindNamedClips(*track);
    return _tracks;
}

void TimelinePlayer::FindNamedClips(TimelineTrack& track) const {
    if (track.kind != TrackKind::Animation) return;
    for (TimelineClip& clip : track.clips) {
        // A clip found once is kept. One that is still unknown is looked up again at the next call
        // of Tracks.
        if (clip.animation) continue;
        Ref<SceneObject> target = BoundClip::FindTarget(Object(), track.target);
        Ref<ClipPlayer> player = target ? target->Get<ClipPlayer>() : nullptr;
        std::shared_ptr<ClipState> known = player ? player->Find(clip.name) : nullptr;
        if (!known) continue;
        clip.animation = known->clip;
        clip.TakeLength(known->clip->Length());
    }
}

void TimelinePlayer::Mute(std::string_view name, bool mute) {
    bool changed = false;
    for (auto& track : _tracks) {
        // The exchange sets every matching track and tells whether it differed, so muting twice
        // rebuilds only once.
        if (track->name == name || track->group == name) changed |= std::exchange(track->mute, mute) != mute;
    }
    if (changed) Rebuild();
}

double TimelinePlayer::TimeOfSignal(std::string_view name) const {
    for (const auto& track : _tracks) {
        if (track->kind != TrackKind::Signal) continue;
        if (auto* clip = FindBy(track->clips, name, &TimelineClip::name)) return clip->start;
    }
    return 0;
}

void TimelinePlayer::Play() {
    if (!_timeline || !IsActiveAndEnabled() || !Motion::Existing()) return;
    _paused = false;
    // Only a fresh start sets this. After a pause _playing is still true, and the timeline goes on
    // from its time.
    if (!std::exchange(_playing, true)) _starting = true;
    Rebuild();
}

void TimelinePlayer::JumpTo(double moment) {
    Play();
    if (!_playing) return;
    time = moment;
    _starting = false;
    // The nearest number below the moment, so that a clip starting exactly there still counts as
    // not shown.
    Run(std::nextafter(moment, -1));
    Show();
}

void TimelinePlayer::Rebuild() {
    if (_playing) Run(_starting ? -1 : time);
}

void TimelinePlayer::Run(double lastTime) {
    // Dropped without End, because the timeline itself goes on.
    _running.clear();
    _length = 0;
    for (auto& track : Tracks()) {
        if (track->mute) continue;
        _length = std::max(_length, track->End());
        if (auto running = RunningTrack::Start(track, *this, lastTime)) _running.push_back(std::move(running));
    }
}

void TimelinePlayer::Stop() {
    // The list is emptied first, so a call that leads back here from End finds nothing to end
    // twice.
    for (auto& track : std::exchange(_running, {})) track->End();
    _playing = _paused = false;
    time = 0;
}

void TimelinePlayer::OnEnabled() {
    Motion* motion = Motion::Existing();
    if (!motion) return;
    motion->Add(*this);
    if (automatic) Play();
}

void TimelinePlayer::Advance() {
    if (!IsPlaying()) return;
    if (!std::exchange(_starting, false)) time += Clock::FrameTime();
    bool ended = time >= _length;
    AtEnd what = atEnd == AtEnd::Default ? _timeline->GetAtEnd() : atEnd;
    // In a loop of 4 seconds, 4.5 becomes 0.5, which keeps the rhythm. A length of 0 is kept out
    // of fmod, which would give NaN.
    if (ended) time = what == AtEnd::Loop && _length > 0 ? std::fmod(time, _length) : _length;
    Show();
    if (ended && what != AtEnd::Loop && what != AtEnd::Hold) Stop();
}

void TimelinePlayer::Show() {
    double now = time;
    // The end itself still belongs to the clips that reach it.
    double shown = std::min(now, std::nextafter(_length, 0.0));
    // What is shown may call back, and change the list or stop it all.
    for (auto& track : std::vector(_running)) {
        if (!_playing) return;
        // Signals get the time without the cut just below the end, so that one placed at the very
        // end is reached.
        track->Show(track->kind == TrackKind::Signal ? now : shown);
    }
}

}
