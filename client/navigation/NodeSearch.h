#pragma once

#include <cstdint>
#include <vector>

#include "client/navigation/NodeGraph.h"
#include "client/protocol/enums/Movement.h"

namespace vanta {

// Finds ways through a graph, which must outlive it: A* with the Manhattan distance, which finds good ways rather than
// the best. Once its lists have grown, a search allocates nothing.
class NodeSearch {
public:
    explicit NodeSearch(const NodeGraph& graph) : _graph(graph), _entries(graph.positions.size()) {}

    // Success, or Fail if there is no way. The two must be different nodes.
    ePathfindResult Find(int32_t start, int32_t end, Int3 target, uint64_t permissions);
    // The nodes of the way that was found last, both ends included.
    const std::vector<int32_t>& Path() const { return _path; }

private:
    // What a search knows of a node.
    struct Entry {
        // Which search this belongs to; for all others the node is untouched.
        uint32_t search = 0;
        int32_t parent = -1;
        // From the start, and to the target as estimated.
        uint32_t cost = 0;
        uint32_t estimate = 0;
    };
    struct Candidate {
        uint64_t rank = 0;
        int32_t node = 0;
    };

    void Begin();
    void Expand(int32_t node);
    void Improve(int32_t node, int32_t parent, uint32_t cost);
    void Touch(int32_t node, int32_t parent, uint32_t cost);
    uint32_t EstimateFrom(int32_t node) const;
    void TracePath(int32_t end);

    void Push(int32_t node);
    int32_t PopBest();
    size_t LeastFrom(size_t place) const;

    const NodeGraph& _graph;
    std::vector<Entry> _entries;
    uint32_t _search = 0;
    Int3 _target;
    uint64_t _permissions = 0;
    // A heap in which each node has four below it.
    std::vector<Candidate> _open;
    std::vector<int32_t> _improved;
    std::vector<int32_t> _path;
};

}
