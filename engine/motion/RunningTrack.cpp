/*
 * Plays the tracks of a timeline, with one class for each way in which a track acts. Start picks
 * the class, and Show then brings the track to a given time. Animation and activation follow from
 * that time alone, while sounds and signals also compare it with the last one, to notice what has
 * begun since and when the time has jumped back.
 */
#include "engine/motion/RunningTrack.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/motion/BoundClip.h"
#include "engine/motion/TimelinePlayer.h"

namespace engine {
namespace {

class AnimationTrack : public RunningTrack {
public:
    AnimationTrack(const TimelineTrack& track, SceneObject& target) : RunningTrack(track.kind) {
        for (const TimelineClip& clip : track.clips) {
            if (!clip.animation) continue;
            _poses.push_back({clip.start, clip.end, clip.animation, BoundClip(clip.animation, target)});
        }
    }

    // Between clips the last pose stays.
    void Show(double time, float share) override {
        Pose* latest = nullptr;
        for (Pose& pose : _poses) {
            // The latest start wins, so a clip overrides an earlier one that it overlaps. Before
            // the first clip nothing is applied.
            if (pose.start <= time && (!latest || pose.start > latest->start)) latest = &pose;
        }
        if (!latest) return;
        // A clip from 2 to 5 has played for 3 seconds at 7, and stays at that moment until another
        // begins.
        double played = std::min(time, latest->end) - latest->start;
        latest->bound.Apply(latest->clip->MomentAfter(played), share);
    }

private:
    struct Pose {
        double start;
        double end;
        Asset<AnimationClip> clip;
        BoundClip bound;
    };
    std::vector<Pose> _poses;
};

const TimelineClip* FindClip(const std::vector<TimelineClip>& clips, double time) {
    for (const TimelineClip& clip : clips) {
        // The end is exclusive: with clips from 0 to 2 and from 2 to 4, only the second one is
        // found at 2.
        if (clip.start <= time && time < clip.end) return &clip;
    }
    return nullptr;
}

class ActivationTrack : public RunningTrack {
public:
    ActivationTrack(const TimelineTrack& track, SceneObject& target)
        : RunningTrack(track.kind), _clips(track.clips), _target(&target) {}

    void Show(double time, float) override {
        if (_target) _target->SetActive(FindClip(_clips, time) != nullptr);
    }

private:
    std::vector<TimelineClip> _clips;
    Ref<SceneObject> _target;
};

class SoundTrack : public RunningTrack {
public:
    // The clips are copied from the member, as the parameter has been moved from by then.
    SoundTrack(std::shared_ptr<TimelineTrack> track, double lastTime)
        : RunningTrack(track->kind), _track(std::move(track)), _clips(_track->clips), _lastTime(lastTime) {}

    void Show(double time, float) override {
        const TimelineClip* clip = FindClip(_clips, time);
        // A clip from 1 to 3 begins when the time goes from 0.9 to 1.1, but not again at 1.3. For
        // one that starts at 0 the first `lastTime` has to be negative.
        bool begins = clip && (clip->start > _lastTime || time < _lastTime);
        _lastTime = time;
        if (begins && _track->source) _track->source->PlayOnce(clip->sound);
    }
    void End() override {
        // The source is left alone if no clip covers the last time shown.
        if (FindClip(_clips, _lastTime) && _track->source) _track->source->Stop();
    }

private:
    std::shared_ptr<TimelineTrack> _track;
    std::vector<TimelineClip> _clips;
    double _lastTime;
};

class SignalTrack : public RunningTrack {
public:
    SignalTrack(const TimelineTrack& track, TimelinePlayer& player, double lastTime)
        : RunningTrack(track.kind), _clips(track.clips), _player(&player), _lastTime(lastTime) {}

    void Show(double time, float) override {
        double last = std::exchange(_lastTime, time);
        // A loop has begun anew.
        if (time < last) Raise(std::exchange(last, -1), INFINITY);
        // Going from 4.8 back to 0.3 first raises what starts after 4.8, then what starts from 0
        // to 0.3; the -1 lets a signal at 0 count.
        Raise(last, time);
    }

private:
    void Raise(double after, double upTo) {
        for (const TimelineClip& clip : _clips) {
            // Only the start matters, so a signal is raised even if the frame skips its whole
            // clip.
            if (clip.start > after && clip.start <= upTo && _player) _player->Signalled(clip.name);
        }
    }

    std::vector<TimelineClip> _clips;
    Ref<TimelinePlayer> _player;
    double _lastTime;
};

}

std::shared_ptr<RunningTrack> RunningTrack::Start(const std::shared_ptr<TimelineTrack>& track, TimelinePlayer& player,
                                                  double lastTime) {
    // Sounds and signals need no target, so they are created before the path is resolved. For the
    // other kinds a missing target gives null, which the caller has to expect.
    if (track->kind == TrackKind::Sound) return std::make_shared<SoundTrack>(track, lastTime);
    if (track->kind == TrackKind::Signal) return std::make_shared<SignalTrack>(*track, player, lastTime);
    Ref<SceneObject> target = BoundClip::FindTarget(player.Object(), track->target);
    if (!target) return nullptr;
    if (track->kind == TrackKind::Activation) return std::make_shared<ActivationTrack>(*track, *target);
    return std::make_shared<AnimationTrack>(*track, *target);
}

}
