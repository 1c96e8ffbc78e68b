#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/ItemGrowth.h"

namespace vanta {

// What it costs to attach an option, and the group from which the option is drawn.
class LoaderItemAttachOption : public BaseLoader {
public:
    RowList<ItemAttachOption> GetItemAttachOptionDataList(eItemType equipItemType) const {
        return _byTypes[equipItemType].Values();
    }
    Row<ItemAttachOption> GetItemAttachOptionData(eItemType equipItemType, eItemType materialItemType) const {
        return _byTypes[equipItemType][materialItemType];
    }

private:
    void ReadStream() override;
    void Check() const override;

    Sheet<ItemAttachOption> _rows;
    Lookup<eItemType, RowMap<eItemType, ItemAttachOption>> _byTypes;
};

}
