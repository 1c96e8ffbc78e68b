#pragma once

#include <cstdint>
#include <vector>

#include "client/navigation/NNInfo.h"
#include "client/navigation/NavMeshFile.h"

namespace vanta {

// Replaces a file's tree by a new one for its triangles.
void RebuildBBTree(NavMeshFile& file);

// The triangles of a mesh in boxes within boxes. Searches go through them in the order of the file's tree.
class BBTree {
public:
    struct Box {
        Vector2 low;
        Vector2 high;
        // The triangle of an innermost box.
        int32_t node = NNInfo::NoNode;
        // The box after all that are in this one.
        uint32_t next = 0;
    };

    BBTree() = default;
    explicit BBTree(const NavMeshFile& file);

    // Calls `visit` with the triangles in those boxes that `enters` lets pass, until it returns true.
    template <class Enters, class Visit>
    void Search(Enters enters, Visit visit) const {
        for (size_t i = 0; i < _boxes.size();) {
            const Box& box = _boxes[i];
            if (!enters(box)) {
                i = box.next;
                continue;
            }
            if (box.node != NNInfo::NoNode && visit(box.node)) return;
            ++i;
        }
    }

private:
    void AddBoxes(const NavMeshFile& file, const std::vector<NavMeshFile::Box>& tree);

    std::vector<Box> _boxes;
};

}
