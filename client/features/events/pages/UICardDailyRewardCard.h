#pragma once

#include "client/data/Row.h"
#include "client/data/records/Event.h"
#include "client/features/events/pages/UICardEventReward.h"

namespace vanta {

struct InstanceDailyMissionEvent;

// A day of an event with daily missions, and what is paid for finishing them.
class UICardDailyRewardCard : public UICardEventReward {
public:
    enum class State {
        // It has no day yet.
        Loading,
        // The day is still to come.
        Wait,
        Progress,
        Completed,
        Rewarded,
    };

    // By its place among the days.
    void SetData(const InstanceDailyMissionEvent& event, int index);
    State GetState() const { return _state; }

protected:
    void RequestReward() override;

private:
    static State StateOf(const InstanceDailyMissionEvent& event, int index);

    Row<EventDailyMission> _day;
    State _state = State::Loading;
};

}
