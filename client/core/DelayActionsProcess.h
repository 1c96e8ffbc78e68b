#pragma once

#include <functional>
#include <memory>
#include <vector>

namespace vanta {

// Actions that wait for their owner's updates. An action may add others, which the same update reaches, or clear all.
class DelayActionsProcess {
public:
    void AddSecondDelayAction(float delayForPlay, std::function<void()> action);
    void AddTickDelayAction(int delayTick, std::function<void()> action);
    // Runs once in every period until it returns true; never, if the period is not above 0.
    void AddGeneralDelayAction(std::function<bool()> action, float secondTermOfAction);

    void Update(float deltaSecond);
    void Clear();

private:
    struct SecondDelayAction {
        float delaySecond;
        std::function<void()> action;
    };
    struct TickDelayAction {
        int delayTick;
        std::function<void()> action;
    };
    struct GeneralDelayAction {
        // Shared with the running call, so that the closure keeps its state from one period to the next.
        std::shared_ptr<std::function<bool()>> action;
        float secondTermOfAction;
        float timer = 0;
    };

    template <class Record, class IsDue>
    void ProcessList(std::vector<Record>& list, IsDue isDue);

    std::vector<SecondDelayAction> _secondDelayActions;
    std::vector<TickDelayAction> _tickDelayActions;
    std::vector<GeneralDelayAction> _generalDelayActions;
    int _timesCleared = 0;
};

}
