#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/StatOption.h"

namespace vanta {

class LoaderStatGroupData : public BaseLoader {
public:
    Row<StatGroupData> GetStatGroupData(int groupId) const { return _byId[groupId]; }
    // In the order in which they are applied.
    Row<StatOptions> GetStatListByGroupId(int groupId) const { return _options.Find(groupId); }
    // Adds them to sums that name each stat once.
    void AddStats(StatOptions& sums, int groupId) const;
    // Of all ten slots, used or not.
    int GetTotalStatValue(int groupId) const;

private:
    void ReadStream() override;
    void Connect() override;

    RowMap<int, StatGroupData> _byId;
    OrderedMap<int, StatOptions> _options;
};

}
