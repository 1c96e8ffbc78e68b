/*
 * Counts down three lists of delayed actions, in seconds, in ticks and by period, and runs those
 * that are due. Update processes the lists in that order, so an action added to a list already
 * processed waits for the next update.
 */
#include "client/core/DelayActionsProcess.h"

#include <cmath>

namespace vanta {
namespace {

// These return whether the action is finished. They take it by value, as the action may change the list that holds it.
bool Run(std::function<void()> action) {
    if (action) action();
    return true;
}

// An empty function counts as finished, so its record is dropped when first due.
bool Run(std::shared_ptr<std::function<bool()>> action) {
    return !*action || (*action)();
}

}

void DelayActionsProcess::AddSecondDelayAction(float delayForPlay, std::function<void()> action) {
    _secondDelayActions.push_back({delayForPlay, std::move(action)});
}

void DelayActionsProcess::AddTickDelayAction(int delayTick, std::function<void()> action) {
    _tickDelayActions.push_back({delayTick, std::move(action)});
}

void DelayActionsProcess::AddGeneralDelayAction(std::function<bool()> action, float secondTermOfAction) {
    _generalDelayActions.push_back({std::make_shared<std::function<bool()>>(std::move(action)), secondTermOfAction});
}

void DelayActionsProcess::Update(float deltaSecond) {
    ProcessList(_secondDelayActions,
                [=](SecondDelayAction& record) { return (record.delaySecond -= deltaSecond) <= 0; });
    ProcessList(_tickDelayActions, [](TickDelayAction& record) { return --record.delayTick <= 0; });
    ProcessList(_generalDelayActions, [=](GeneralDelayAction& record) {
        if (!(record.secondTermOfAction > 0)) return false;
        record.timer += deltaSecond;
        if (record.timer < record.secondTermOfAction) return false;
        // Keeps the remainder, so the rhythm does not drift, but periods missed in a long update
        // are not made up: with a period of 1, a timer at 3.25 runs once and goes on from 0.25.
        record.timer = std::fmod(record.timer, record.secondTermOfAction);
        return true;
    });
}

void DelayActionsProcess::Clear() {
    _secondDelayActions.clear();
    _tickDelayActions.clear();
    _generalDelayActions.clear();
    ++_timesCleared;
}

template <class Record, class IsDue>
void DelayActionsProcess::ProcessList(std::vector<Record>& list, IsDue isDue) {
    // If an action calls Clear, the record at i is gone and must not be erased; the changed count
    // reveals this even when the list has been refilled since. Additions go to the end, so i stays
    // right.
    int timesCleared = _timesCleared;
    for (size_t i = 0; i < list.size();) {
        bool isFinished = isDue(list[i]) && Run(list[i].action);
        if (timesCleared != _timesCleared) return;
        if (isFinished) {
            list.erase(list.begin() + i);
        } else {
            ++i;
        }
    }
}

}
