#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Class.h"
#include "client/data/records/Stat.h"

namespace vanta {

// What a stat gains for each point of a main stat above StartValue. That of an unused slot has no stat, and is skipped
// when gains are applied.
struct PcStatOption {
    Row<StatData> Data;
    float Value = 0;
    int32_t StartValue = 0;
};

class LoaderPcStatBalanceConfig : public BaseLoader {
public:
    // By main stat.
    using Gains = Lookup<eStatType, std::vector<PcStatOption>>;

    Row<Gains> GetStatBalanceConfigData(int charTableId) const { return _gains.Find(charTableId); }
    const std::vector<PcStatOption>& GetStatBalanceConfigData(int charTableId, eStatType statId) const {
        return _gains[charTableId][statId];
    }

private:
    void ReadStream() override;
    void Connect() override;

    Sheet<PcStatBalanceConfig> _rows;
    Lookup<int, Gains> _gains;
};

}
