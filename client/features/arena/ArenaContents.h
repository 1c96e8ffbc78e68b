#pragma once

#include <array>
#include <memory>
#include <string>

#include "client/core/ContentsBase.h"
#include "client/features/arena/ArenaRounds.h"
#include "engine/base/Event.h"

namespace vanta {

// A fight of two teams in several rounds, each in a zone of its own. The servers hold none so far: nothing calls
// SetRound, and the state remains None.
class ArenaContents : public ContentsBase<ArenaContents> {
public:
    static constexpr ContentsType Type = ContentsType::Arena;

    // Another stage has begun, or the event is over.
    Event<> OnChanged;

    eArenaState ArenaState() const { return _state; }
    // Null if there is none.
    const ArenaRoundStepBase* CurrentRoundInfo() const { return _currentRound; }
    // A stage that is none of the arena's, such as Max, ends the event. The time is the server's.
    void SetRound(eArenaStage stage, DateTime endTime);

    // The player is in a round, where others are known by their class alone.
    static bool IsArenaPlaying();
    // For all players in the zone, once IsArenaPlaying has changed: their names, and the gates through which they may.
    static void RefreshInfoChangedUserFlag();

    // They ask the player, and nothing follows from the answer.
    static void SendArenaJoin();
    static void SendArenaLeave();

    // Whether there is room for more players.
    static std::string GetWaitingString();
    // Until the first round. Empty once that is due, and whenever nobody waits for it.
    std::string GetWaitingTimeString() const;

private:
    eArenaState _state = eArenaState::None;
    // By their stages.
    std::array<std::unique_ptr<ArenaRoundStepBase>, static_cast<size_t>(eArenaStage::Max)> _roundInfos;
    const ArenaRoundStepBase* _currentRound = nullptr;
};

}
