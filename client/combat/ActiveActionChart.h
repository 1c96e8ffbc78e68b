#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "client/combat/action/ActionChart.h"

namespace vanta {

// It keeps its script alive, which a character may give up while the chart still plays.
using SharedChart = std::shared_ptr<const ActionChart>;

// The state of an event in one play of its chart.
struct FEExecutionInfo {
    const FrameEvent* _frameEvent;
    bool _executed = false;
};

// One character's play of a chart.
class ActiveActionChart {
public:
    // As they were when it began. The action speed is a factor; the move speed is in units per second.
    float CurrentModelSize = 1;
    float DefaultActionSpeed = 1;
    float DefaultMoveSpeed = 1;
    // Another clip was blended over it.
    bool Blended = false;
    // When it began, by the real clock. Anything that freezes the character shifts this forward.
    double ActionSetTime = 0;
    // The total hit-stop from its hits, in seconds.
    float TotalDelayedTime = 0;

    // For each event and each branch of the chart.
    std::vector<FEExecutionInfo> _lstFEExecuteInfo;
    std::vector<bool> _firedBranches;

    // What follows instead of the chart's own end: as a branch has chosen, and as it was forced. 0 for none.
    int32_t _nextActionCode = 0;
    int32_t _forcedChangeActionCode = 0;
    // These follow instead of standing idle.
    std::deque<int32_t> nextSkillHash;
    // The frames of the next cross-fade; 0 is the default.
    int32_t _blendTerm = 0;

    // The last three stay as they are.
    void Set(SharedChart chart);

    bool IsValid() const { return _currentChart != nullptr; }
    const SharedChart& Chart() const { return _currentChart; }
    int32_t ActionCode() const { return _currentChart ? _currentChart->dwHashcode : 0; }
    // Counts the starts, so that a caller can detect that another play began during a call.
    uint32_t Play() const { return _play; }

    // False while the hit that it waits for has not landed.
    bool Executable(const FEExecutionInfo& info) const;

private:
    SharedChart _currentChart;
    uint32_t _play = 0;
};

}
