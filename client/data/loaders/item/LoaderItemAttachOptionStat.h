#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/ItemGrowth.h"

namespace vanta {

class LoaderItemAttachOptionStat : public BaseLoader {
public:
    const RowList<ItemAttachOptionStat>& GetAttachOptionList(int groupId) const { return _groups[groupId]; }
    // The first option with which the rates of that material add up to the number that was drawn.
    int GetStatGroupId(int groupId, eItemType attachOptionType, int randomRate) const;
    eStatColorType GetStatColorType(int statGroupId) const { return _colors[statGroupId]; }

private:
    void ReadStream() override;
    void Check() const override;

    RowGroups<int, ItemAttachOptionStat> _groups;
    Lookup<int, eStatColorType> _colors;
};

}
