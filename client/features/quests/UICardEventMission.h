#pragma once

#include <optional>
#include <string>
#include <utility>

#include "client/data/Row.h"
#include "client/data/records/Event.h"
#include "client/ui/UIBase.h"

namespace vanta {

// A mission of an event: what it asks for, how far the player is, and the reward, which a touch claims.
class UICardEventMission : public UICard {
public:
    enum class State {
        // It has no mission yet.
        Loading,
        Progress,
        Completed,
        Rewarded,
    };

    void UiSetData(int currentValue, bool isRewarded);
    State GetState() const;

protected:
    struct Mission {
        int completeCount = 0;
        int rewardConfirmId = 0;
        std::string title;
        // What the card counts in.
        int countUnit = 1;
    };

    void Init() override;
    void SetMission(Mission mission) { _mission = std::move(mission); }

private:
    void UiRefresh();
    void OnClickReward();

    std::optional<Mission> _mission;
    int _currentValue = 0;
    bool _isRewarded = false;
};

class UICardQuestMissionList : public UICardEventMission {
public:
    void UiInit(Row<EventMission> row, int currentValue, bool isRewarded);
};

class UICardDailyquestList : public UICardEventMission {
public:
    void UiInit(Row<EventDailyMissionInfo> row, int currentValue, bool isRewarded);
};

}
