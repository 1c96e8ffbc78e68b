/*
 * Offers the accumulation rewards in two ways: by step, which also finds rows that failed
 * validation, and as a track of the rows that passed it.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Crafting.h"

namespace vanta {

class LoaderAlchemyAccumulateData : public BaseLoader {
public:
    Row<AlchemyAccumulateData> GetAlchemyAccumulateData(int rewardStep) const { return _byStep[rewardStep]; }
    // Those that follow each other with rising points.
    const RowList<AlchemyAccumulateData>& GetAlchemyAccumulateData() const { return _track; }

private:
    void ReadStream() override;

    RowMap<int, AlchemyAccumulateData> _byStep;
    RowList<AlchemyAccumulateData> _track;
};

}
