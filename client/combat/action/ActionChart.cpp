/*
 * Turns a chart's frames into times and answers questions about its events and cancel windows.
 * Loading ends in FinishLoad, which numbers the events, keeps those that are needed and then calls
 * DoAfterLoad. The cancel windows are worked out there, so a later change to branches, frames or
 * speed shows only once DoAfterLoad has run again.
 */
#include "client/combat/action/ActionChart.h"

#include <algorithm>

#include "client/combat/action/AttackEvents.h"
#include "client/data/VantaCommon.h"

namespace vanta {

using namespace ActionConstants;

void ActionChart::DoAfterLoad() {
    // A thirtieth of a second in ticks of 100 ns.
    constexpr float TicksPerFrame = 333333;
    // Frames 10 to 41 count as 30. AnimationSpeed shortens actionEndTime, but FrameRunTick leaves
    // it out.
    float frames = EndFrame - StartFrame - 1;
    actionEndTime = frames * ActionConst::UPDATE_TIME_30FPS / AnimationSpeed;
    FrameRunTick = frames * TicksPerFrame;

    // Without this, a second call would add every window again.
    _cancelWindows.Clear();
    for (const ActionBranch& branch : lstActionBranch) {
        // Compares the whole value, so a branch that combines a cancel bit with other inputs opens
        // no window.
        if (branch.Input != CI_SKILLCANCEL && branch.Input != CI_HITCANCEL && branch.Input != CI_MOVECANCEL) continue;
        _cancelWindows.GetOrAdd(branch.Input)
            .push_back({SecondsUntil(static_cast<float>(branch.StartFrame)),
                        SecondsUntil(static_cast<float>(branch.EndFrame))});
    }
}

float ActionChart::SecondsUntil(float frame) const {
    // Frame 25 of a chart that starts at 10 and plays at speed 1.5 comes after 15 / 1.5 = 10 frame
    // times. A frame before StartFrame gives negative seconds.
    return (frame - StartFrame) * ActionConst::UPDATE_TIME_30FPS / AnimationSpeed;
}

float ActionChart::GetActionRate(float increaseSpeed) const {
    return VantaCommon::GetActionRate({actionTime, affectSectionTime, fixedSectionTime, AddSpeedRateType},
                                      increaseSpeed);
}

float ActionChart::GetDelayFrameTime() const {
    float delay = 0;
    for (const auto& event : lstFrameEvent) {
        if (const auto* attack = event->As<FrameEventAttackNormal>()) delay += attack->AttackValue.delayTimeSec;
    }
    return delay;
}

const FrameEvent* ActionChart::GetFrameEvent(int frameEventIndex) const {
    // All events that are not the servers' carry -1, so this number does not identify a single
    // one.
    return FindEvent(&FrameEvent::_frameEventIndex, frameEventIndex);
}

const FrameEvent* ActionChart::GetFrameEventBySortIndex(int sort) const {
    return FindEvent(&FrameEvent::_sortingIndex, sort);
}

std::vector<const FrameEventAttackRange*> ActionChart::GetRangeFrameEventList() const {
    std::vector<const FrameEventAttackRange*> shots;
    for (const auto& event : lstFrameEvent) {
        if (const auto* shot = event->As<FrameEventAttackRange>()) shots.push_back(shot);
    }
    return shots;
}

bool ActionChart::IsCancelableAction(int64_t actionKey) const {
    return _cancelWindows.Has(actionKey);
}

void ActionChart::SetEnableCancelAction(float delta, const std::function<void(int64_t, bool)>& callback) const {
    for (const auto& [key, windows] : _cancelWindows) {
        bool isOutside = true;
        for (const Window& window : windows) {
            // Both ends belong to the window.
            if (window.start <= delta && delta <= window.end) {
                callback(key, false);
                isOutside = false;
            }
            if (isOutside && delta < actionEndTime) callback(key, true);
        }
    }
}

void ActionChart::FinishLoad(std::vector<std::unique_ptr<FrameEvent>> events, bool isServer) {
    AddSpeedRateValue = std::min(AddSpeedRateValue, 1.0f);
    int serverEvents = 0;
    for (int place = 0; place < std::ssize(events); ++place) {
        std::unique_ptr<FrameEvent>& event = events[place];
        // An empty entry still uses up its place, so that the sorting index agrees with the
        // position in the file.
        if (!event) continue;
        // Numbered before anything is dropped, so client and server arrive at the same numbers.
        // For a client event, a server event, a gap and a server event these are -1, 0, none and
        // 1, with sorting indexes 0, 1, none and 3.
        event->_frameEventIndex = event->IsServerEvent() ? serverEvents++ : -1;
        event->_sortingIndex = place;
        // An event can use the chart's loaded members here, but not actionEndTime or the cancel
        // windows, which follow after the loop.
        event->DoAfterLoad(*this);
        if (!isServer || event->IsServerEvent()) lstFrameEvent.push_back(std::move(event));
    }
    DoAfterLoad();
}

// The pointer to a member lets one search serve both kinds of number. The first match wins.
const FrameEvent* ActionChart::FindEvent(int32_t FrameEvent::* index, int value) const {
    for (const auto& event : lstFrameEvent) {
        if ((*event).*index == value) return event.get();
    }
    return nullptr;
}

}
