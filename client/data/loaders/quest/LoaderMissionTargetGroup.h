#pragma once

#include <vector>

#include "client/data/BaseLoader.h"

namespace vanta {

class LoaderMissionTargetGroup : public BaseLoader {
public:
    // CharacterBase ids, which may include -1.
    const std::vector<int>& GetMissionTargetList(int id) const { return _targets[id]; }
    // The same, but null instead of an empty list.
    Row<std::vector<int>> GetMissionTargets(int id) const { return _targets[id].empty() ? nullptr : &_targets[id]; }

private:
    void ReadStream() override;

    Lookup<int, std::vector<int>> _targets;
};

}
