/*
 * Builds a timeline in two steps, so that decoding the text needs no other content. Decode walks
 * the lines by depth (0 the timeline, 1 a track, 2 a clip), lets Read store their words, and sets
 * aside the address of each clip's content. Link then resolves those addresses and gives clips
 * without an end the length of what they play.
 */
#include "engine/motion/Timeline.h"

#include <algorithm>

#include "engine/base/DataError.h"
#include "engine/content/TemplateText.h"
#include "engine/sound/SoundClip.h"

namespace engine {

double TimelineTrack::End() const {
    // The start counts as well, because a clip without an end still has -1 there: a start of 2
    // gives 2. A track without clips ends at 0.
    double end = 0;
    for (const TimelineClip& clip : clips) end = std::max({end, clip.start, clip.end});
    return end;
}

Asset<Timeline> Timeline::Decode(std::string text, const std::string& address) {
    auto timeline = std::make_shared<Timeline>();
    for (const TemplateLine& line : ReadTemplateText(text, address)) {
        if (line.depth == 1) timeline->_tracks.push_back({.name = line.key});
        if (line.depth == 2) timeline->_tracks.back().clips.push_back({.name = line.key});
        for (const TemplateWord& word : line.words) {
            if (timeline->Read(line.depth, word)) continue;
            if (word.isValue) {
                ReportTemplate(address, line.number, word);
            } else {
                ReportTemplate(address, line.number, "no kind of track " + word.name);
            }
        }
        // Checked after all words of the line, as start and end may come in either order. A start
        // of 2 without an end leaves -1, which is reported.
        if (line.depth == 2 && timeline->_tracks.back().kind == TrackKind::Activation) {
            const TimelineClip& clip = timeline->_tracks.back().clips.back();
            if (clip.end < clip.start) ReportTemplate(address, line.number, clip.name + " has no end");
        }
    }
    if (timeline->_tracks.empty()) throw DataError("it has no tracks");
    return timeline;
}

bool Timeline::Read(size_t depth, const TemplateWord& word) {
    if (depth == 0) return word.name == "atEnd" && ReadFieldValue(word.value, _atEnd);
    TimelineTrack& track = _tracks.back();
    if (depth == 1) {
        if (!word.isValue) return ReadFieldValue(word.name, track.kind);
        if (word.name == "target") return ReadFieldValue(word.value, track.target);
        if (word.name == "group") return ReadFieldValue(word.value, track.group);
        return word.name == "mute" && ReadFieldValue(word.value, track.mute);
    }
    TimelineClip& clip = track.clips.back();
    if (word.name == "start") return ReadFieldValue(word.value, clip.start);
    if (word.name == "end") return ReadFieldValue(word.value, clip.end);
    if (word.name != "clip") return false;
    // Kept as indices, since pointers to tracks or clips would dangle when the vectors grow with
    // later lines.
    _parts.push_back({_tracks.size() - 1, track.clips.size() - 1, word.value});
    return true;
}

void Timeline::Link(AssetLinks& links) {
    for (const Part& part : _parts) {
        TimelineTrack& track = _tracks[part.track];
        TimelineClip& clip = track.clips[part.clip];
        if (track.kind == TrackKind::Sound) {
            clip.sound = links.Get<SoundClip>(part.address);
            // An end given in the text wins. Otherwise a start of 2 and a length of 3 make the end
            // 5.
            if (clip.sound) clip.TakeLength(clip.sound->Length());
        } else {
            clip.animation = links.Get<AnimationClip>(part.address);
            if (clip.animation) clip.TakeLength(clip.animation->Length());
        }
    }
}

}
