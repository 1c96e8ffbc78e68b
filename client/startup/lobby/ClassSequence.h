#pragma once

#include <string_view>

#include "client/Namespace.h"
#include "client/protocol/enums/Lobby.h"
#include "engine/motion/TimelinePlayer.h"

namespace vanta {

// The timeline of one class on the creation stage, whose tracks are identified by name. A track whose name begins with
// a state's name plays only in that state; of "Face_1", "Face_2" ... the one that holds the clip plays, and likewise
// for "Hair". A null timeline is ignored.
class ClassSequence {
public:
    explicit ClassSequence(Ref<TimelinePlayer> director) : _director(director) {}

    // Plays from the start, and returns the duration of the state's tracks. With `having`, only tracks whose names
    // contain it play.
    double Play(eLobbyTimelineState state, std::string_view having = {}) const;
    bool IsInStandby() const;
    // The character stands idle at this moment.
    bool IsIdle() const;
    // Variants are 0-based.
    void ShowVariant(std::string_view kind, int number) const;

private:
    Ref<TimelinePlayer> _director;
};

}
