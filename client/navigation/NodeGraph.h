#pragma once

#include <cstdint>
#include <span>
#include <utility>
#include <vector>

#include "client/navigation/Int3.h"

namespace vanta {

// Nodes, and the steps from one to the next, as NodeSearch needs them.
struct NodeGraph {
    // Of all steps together, so that a way's cost and what is left of it fit a 32-bit number.
    static constexpr uint64_t MaxCost = 1 << 30;

    struct Step {
        int32_t to = 0;
        // In thousandths of a unit.
        uint32_t cost = 0;
        uint32_t gateTrigger = 0;
        bool hasWayBack = true;
    };

    std::vector<Int3> positions;
    // Those of the first node, then those of the second, and so on.
    std::vector<Step> steps;
    // Where the steps of each node begin, and where the last one's end.
    std::vector<uint32_t> firstSteps{0};
    // Which node the last step to each of them came from, counted from 1.
    std::vector<uint32_t> lastStepsFrom;

    // The steps are added after all positions, node by node. Of several steps to one node the first counts.
    void AddStep(const Step& step) {
        lastStepsFrom.resize(positions.size());
        auto from = static_cast<uint32_t>(firstSteps.size());
        if (std::exchange(lastStepsFrom[step.to], from) != from) steps.push_back(step);
    }
    // The next steps are those of the next node.
    void FinishSteps() { firstSteps.push_back(static_cast<uint32_t>(steps.size())); }

    std::span<const Step> StepsFrom(int32_t node) const {
        return {steps.data() + firstSteps[node], steps.data() + firstSteps[node + 1]};
    }
};

}
