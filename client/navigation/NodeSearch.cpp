/*
 * Looks for a cheap way through a graph by always going on from the open node with the least cost
 * plus estimate. Each entry carries the number of the search that wrote it, so a new search need
 * not wipe the old ones. Expand reaches new neighbours and corrects costs that prove too high, and
 * Improve hands such a saving on to what was reached through the node. Older candidates stay in
 * the heap, so a node may come up more than once. At the end the parents are followed back to the
 * start.
 */
#include "client/navigation/NodeSearch.h"

#include <algorithm>
#include <cstdlib>
#include <limits>

#include "client/navigation/Permissions.h"

namespace vanta {
namespace {

constexpr int MostExpansions = 1'000'000;
constexpr size_t MostCandidates = 262'144;
constexpr size_t HeapWidth = 4;

}

ePathfindResult NodeSearch::Find(int32_t start, int32_t end, Int3 target, uint64_t permissions) {
    Begin();
    _target = target;
    _permissions = permissions;
    // The parent -1 is where TracePath stops.
    Touch(start, -1, 0);
    Expand(start);
    // The number of nodes does not limit the rounds, as improved nodes are pushed again, so this
    // count does.
    for (int expansions = 0; expansions <= MostExpansions; ++expansions) {
        if (_open.empty()) return ePathfindResult::Fail;
        if (_open.size() > MostCandidates) return ePathfindResult::InternalError;
        int32_t node = PopBest();
        // The end counts when it is taken from the heap, not when it is first reached, so a
        // cheaper way to it can still turn up in between.
        if (node == end) {
            TracePath(end);
            return ePathfindResult::Success;
        }
        Expand(node);
    }
    return ePathfindResult::Fail;
}

void NodeSearch::Begin() {
    _open.clear();
    // When the number wraps to 0, old entries could pass for current ones. All are reset, and
    // counting resumes at 1 because 0 marks an untouched node.
    if (++_search != 0) return;
    std::ranges::fill(_entries, Entry());
    _search = 1;
}

void NodeSearch::Expand(int32_t node) {
    // A reference, so that the steps still to come use the lower cost if Improve changes this
    // node.
    Entry& own = _entries[node];
    for (const NodeGraph::Step& step : _graph.StepsFrom(node)) {
        if (!CheckAuth(_permissions, step.gateTrigger)) continue;
        const Entry& other = _entries[step.to];
        if (other.search != _search) {
            Touch(step.to, node, own.cost + step.cost);
            Push(step.to);
        } else if (own.cost + step.cost < other.cost) {
            Improve(step.to, node, own.cost + step.cost);
        } else if (other.cost + step.cost < own.cost && step.hasWayBack && step.to != own.parent) {
            // Here the neighbour offers this node a better way: at cost 100, with a neighbour at
            // 40 and a step of 30, it drops to 70. The way back must exist, as Improve finds
            // children by the steps that leave their parent.
            Improve(node, step.to, other.cost + step.cost);
        }
    }
}

void NodeSearch::Touch(int32_t node, int32_t parent, uint32_t cost) {
    _entries[node] = {_search, parent, cost, EstimateFrom(node)};
}

// Whatever is reached through the node costs less by the same amount, and is expanded again.
void NodeSearch::Improve(int32_t node, int32_t parent, uint32_t cost) {
    uint32_t saved = _entries[node].cost - cost;
    _entries[node].parent = parent;
    _improved.assign(1, node);
    while (!_improved.empty()) {
        int32_t next = _improved.back();
        _improved.pop_back();
        _entries[next].cost -= saved;
        Push(next);
        for (const NodeGraph::Step& step : _graph.StepsFrom(next)) {
            const Entry& other = _entries[step.to];
            // Entries of earlier searches still hold parents, so the search number must match too.
            if (other.parent == next && other.search == _search) _improved.push_back(step.to);
        }
    }
}

uint32_t NodeSearch::EstimateFrom(int32_t node) const {
    Int3 position = _graph.positions[node];
    // The difference is taken in 64 bits, as that of two 32-bit numbers can overflow. The cap
    // below leaves room to add a cost of up to MaxCost in 32 bits.
    int64_t distance = std::abs(int64_t{position.x} - _target.x) + std::abs(int64_t{position.z} - _target.z);
    return static_cast<uint32_t>(std::min<int64_t>(distance, std::numeric_limits<int32_t>::max()));
}

void NodeSearch::TracePath(int32_t end) {
    _path.clear();
    for (int32_t node = end; node >= 0; node = _entries[node].parent) _path.push_back(node);
    std::ranges::reverse(_path);
}

// The least sum of cost and estimate comes first; of equal ones that with the greater cost, as it is nearer to the end.
void NodeSearch::Push(int32_t node) {
    const Entry& entry = _entries[node];
    // The sum fills the upper half and the inverted cost the lower. With sums of 50 and costs of
    // 30 and 20, the 30 gives the smaller rank.
    uint64_t rank = uint64_t{entry.cost + entry.estimate} << 32 | ~entry.cost;
    size_t place = _open.size();
    _open.emplace_back();
    while (place > 0) {
        size_t above = (place - 1) / HeapWidth;
        if (_open[above].rank <= rank) break;
        _open[place] = _open[above];
        place = above;
    }
    _open[place] = {rank, node};
}

int32_t NodeSearch::PopBest() {
    int32_t best = _open.front().node;
    Candidate last = _open.back();
    _open.pop_back();
    // The last candidate sinks from the top: smaller ones move up into the gap until it fits. The
    // heap must not be empty on entry.
    size_t place = 0;
    for (size_t below = 1; below < _open.size(); below = place * HeapWidth + 1) {
        size_t least = LeastFrom(below);
        if (last.rank <= _open[least].rank) break;
        _open[place] = _open[least];
        place = least;
    }
    if (!_open.empty()) _open[place] = last;
    return best;
}

// Of the four candidates from here on.
size_t NodeSearch::LeastFrom(size_t place) const {
    const Candidate* open = _open.data() + place;
    // Fewer than four are left at the end of the heap; PopBest makes sure that there is at least
    // one.
    if (place + HeapWidth > _open.size()) {
        auto least = std::ranges::min_element(open, _open.data() + _open.size(), {}, &Candidate::rank);
        return static_cast<size_t>(least - _open.data());
    }
    // Half of all searching is done here, so it does without branches.
    size_t a = open[1].rank < open[0].rank ? 1 : 0;
    size_t b = open[3].rank < open[2].rank ? 3 : 2;
    return place + (open[b].rank < open[a].rank ? b : a);
}

}
