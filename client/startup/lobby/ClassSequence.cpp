/*
 * Plays the parts of a timeline by muting tracks according to their names. Play selects the tracks
 * of one state, and the two queries read the resulting mute flags and the director's time.
 * ShowVariant moves a clip between numbered tracks instead, and leaves the mute flags alone.
 */
#include "client/startup/lobby/ClassSequence.h"

#include "engine/base/Lists.h"
#include "engine/base/Parse.h"
#include "engine/base/Strings.h"

namespace vanta {
namespace {

bool IsOf(const TimelineTrack& track, eLobbyTimelineState state) {
    return track.name.starts_with(EnumName(state));
}

bool IsRegState(const TimelineTrack& track) {
    return std::ranges::any_of(EnumValues<eLobbyTimelineState>(), [&](auto state) { return IsOf(track, state); });
}

// From 1 on.
int VariantOf(const TimelineTrack& track, std::string_view kind) {
    // "Face_2" gives 2 for the kind "Face"; "Face", "Face_x" and "Face_2_b" give 0, which means no
    // variant.
    std::vector<std::string_view> parts = Split(track.name, "_");
    return track.name.starts_with(kind) && parts.size() == 2 ? Parse<int>(parts[1]).value_or(0) : 0;
}

}

double ClassSequence::Play(eLobbyTimelineState state, std::string_view having) const {
    if (!_director) return 0;
    _director->Stop();
    bool loops = state == eLobbyTimelineState::Standby || state == eLobbyTimelineState::SelectionIng;
    _director->atEnd = loops ? AtEnd::Loop : AtEnd::Stop;
    double length = 0;
    for (const auto& track : _director->Tracks()) {
        // Tracks that belong to no state, such as the numbered variants, keep their mute flag. An
        // empty `having` is found in every name and so filters nothing.
        if (!IsRegState(*track)) continue;
        track->mute = !IsOf(*track, state) || track->name.find(having) == std::string::npos;
        if (!track->mute) length = std::max(length, track->End());
    }
    _director->Play();
    return length;
}

bool ClassSequence::IsInStandby() const {
    auto plays = [](const auto& track) { return IsOf(*track, eLobbyTimelineState::Standby) && !track->mute; };
    return _director && std::ranges::any_of(_director->Tracks(), plays);
}

bool ClassSequence::IsIdle() const {
    if (!_director) return false;
    for (const auto& track : _director->Tracks()) {
        if (track->mute || track->kind != TrackKind::Animation) continue;
        // The first unmuted animation track decides alone; later ones are not looked at.
        return std::ranges::any_of(track->clips, [time = _director->time](const TimelineClip& clip) {
            return clip.start <= time && time <= clip.end && clip.name.find("Idle") != std::string::npos;
        });
    }
    return false;
}

// A variant without a track changes nothing: the clip would be lost, and the head with it.
void ClassSequence::ShowVariant(std::string_view kind, int number) const {
    if (!_director || number < 0) return;
    const auto& tracks = _director->Tracks();
    // Callers count from 0 and track names from 1, so number 0 looks for "Face_1".
    auto* wanted = FindBy(tracks, number + 1, [kind](const auto& track) { return VariantOf(*track, kind); });
    if (!wanted) return;
    std::vector<TimelineClip> shown;
    for (const auto& track : tracks) {
        if (VariantOf(*track, kind) < 1 || track->clips.empty()) continue;
        // The clip is copied before its track is emptied. If the wanted track already holds it, it
        // is taken out and put back.
        shown = {track->clips.back()};
        track->clips.clear();
    }
    (*wanted)->clips = std::move(shown);
    _director->Rebuild();
}

}
