#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Crafting.h"

namespace vanta {

class LoaderAlchemyData : public BaseLoader {
public:
    // The highest end of a valid range, and the first row that has it.
    int maxAlchemyPoint = 0;
    int maxAlchemyPointDataId = 0;

    Row<AlchemyData> GetAlchemyData(int id) const { return _byId[id]; }
    // Those whose range is valid.
    const RowList<AlchemyData>& GetAlchemyDataList() const { return _sound; }

private:
    void ReadStream() override;
    void AddRange(const AlchemyData& row);

    RowMap<int, AlchemyData> _byId;
    RowList<AlchemyData> _sound;
};

}
