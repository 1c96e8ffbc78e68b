#pragma once

#include <vector>

#include "client/data/BaseLoader.h"

namespace vanta {

class LoaderMissionTargetGroup : public BaseLoader {
public:
    // Ids of bodies, among which -1 may stand.
    const std::vector<int>& GetMissionTargetList(int id) const { return _targets[id]; }
    // The same, but none in place of an empty list.
    Row<std::vector<int>> GetMissionTargets(int id) const { return _targets[id].empty() ? nullptr : &_targets[id]; }

private:
    void ReadStream() override;

    Lookup<int, std::vector<int>> _targets;
};

}
