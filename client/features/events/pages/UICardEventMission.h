#pragma once

#include <optional>
#include <string>

#include "client/data/Row.h"
#include "client/data/records/Event.h"
#include "client/features/events/pages/UICardEventReward.h"

namespace vanta {

// A mission of an event: what it asks for, how far the player is, and the reward.
class UICardEventMission : public UICardEventReward {
public:
    enum class State {
        // It has no mission yet.
        Loading,
        Progress,
        Completed,
        Rewarded,
    };

    State GetState() const;

protected:
    struct Mission {
        int id = 0;
        int completeCount = 0;
        int rewardConfirmId = 0;
        std::string title;
        // What the card counts in.
        int countUnit = 1;
    };

    void Init() override;
    void SetMission(Mission mission, int currentValue, bool isRewarded);
    int MissionId() const { return _mission->id; }

private:
    void UiRefresh();

    std::optional<Mission> _mission;
    int _currentValue = 0;
    bool _isRewarded = false;
};

class UICardQuestMissionList : public UICardEventMission {
public:
    void UiInit(Row<EventMission> row, int currentValue, bool isRewarded);

protected:
    void RequestReward() override;
};

class UICardDailyquestList : public UICardEventMission {
public:
    void UiInit(Row<EventDailyMissionInfo> row, int currentValue, bool isRewarded);

protected:
    void RequestReward() override;
};

}
