#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/ItemGrowth.h"

namespace vanta {

class LoaderItemAttachOptionStat : public BaseLoader {
public:
    const RowList<ItemAttachOptionStat>& GetAttachOptionList(int groupId) const { return _groups[groupId]; }
    // A weighted random pick: the first option at which the running sum of that material's rates reaches `randomRate`.
    int GetStatGroupId(int groupId, eItemType attachOptionType, int randomRate) const;
    eStatColorType GetStatColorType(int statGroupId) const { return _colors[statGroupId]; }

private:
    void ReadStream() override;
    void Check() const override;

    RowGroups<int, ItemAttachOptionStat> _groups;
    Lookup<int, eStatColorType> _colors;
};

}
