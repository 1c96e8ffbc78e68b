#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Event.h"
#include "engine/motion/Timeline.h"
#include "engine/object/ComponentKind.h"

namespace engine {

class RunningTrack;

// Plays a timeline on its object and its descendants.
class TimelinePlayer : public Component {
public:
    // Whether it starts automatically whenever the object is shown.
    bool automatic = true;
    // Default: as the timeline says.
    AtEnd atEnd = AtEnd::Default;
    // In seconds. A change takes effect in the next frame.
    double time = 0;
    // Raised with the name of each clip of a Signal track, as its time comes.
    Event<const std::string&> Signalled;

    void SetTimeline(Asset<Timeline> timeline);
    const Asset<Timeline>& GetTimeline() const { return _timeline; }

    // This player's own copies. Changes take effect at the next Play or Rebuild; a sound track's source at once.
    const std::vector<std::shared_ptr<TimelineTrack>>& Tracks() const;
    // The tracks of that name or group; nothing happens if there is none.
    void Mute(std::string_view name, bool mute);
    // The start of that clip of a Signal track, or 0.
    double TimeOfSignal(std::string_view name) const;

    // From the current time, with the tracks that are not muted.
    void Play();
    // Holds it where it is, until the next Play.
    void Pause() { _paused = _playing; }
    // Shows that moment at once, a signal at it included, and plays on from there. What lies before it is left out.
    void JumpTo(double moment);
    // Continues with the tracks as they are now.
    void Rebuild();
    // Stops and rewinds; what was animated keeps its pose.
    void Stop();
    // From Play until it is stopped or has ended; also while it holds its last pose, but not while it is paused.
    bool IsPlaying() const { return _playing && !_paused; }

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("automatic", &TimelinePlayer::automatic);
        member("atEnd", &TimelinePlayer::atEnd);
        member("timeline", &TimelinePlayer::GetTimeline, &TimelinePlayer::SetTimeline);
    }

protected:
    void OnEnabled() override;
    void OnDisabled() override { Stop(); }

private:
    friend class Motion;
    friend class TimelineBlend;

    void FindNamedClips(TimelineTrack& track) const;
    void Run(double lastTime);
    void Advance();
    void Show();

    Asset<Timeline> _timeline;
    std::vector<std::shared_ptr<TimelineTrack>> _tracks;
    std::vector<std::shared_ptr<RunningTrack>> _running;
    double _length = 0;
    bool _playing = false;
    bool _paused = false;
    // The frame that starts it shows its beginning, however long that frame has taken.
    bool _starting = false;
};

}
