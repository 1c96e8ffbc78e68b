#pragma once

#include <string_view>

#include "client/Namespace.h"
#include "client/protocol/enums/Lobby.h"
#include "engine/motion/TimelinePlayer.h"

namespace vanta {

// The timeline of one class on the stage of creation, whose tracks are known by their names. One that begins with the
// name of a state plays in that state alone; of "Face_1", "Face_2" ... the one plays that holds the clip, and likewise
// for "Hair". To a timeline that is none nothing is done.
class ClassSequence {
public:
    explicit ClassSequence(Ref<TimelinePlayer> director) : _director(director) {}

    // From its start. Answers how long the state's tracks last. With `having`, only those play whose names contain it.
    double Play(eLobbyTimelineState state, std::string_view having = {}) const;
    bool IsInStandby() const;
    // The character stands idle at this moment.
    bool IsIdle() const;
    // Variants count from 0.
    void ShowVariant(std::string_view kind, int number) const;

private:
    Ref<TimelinePlayer> _director;
};

}
