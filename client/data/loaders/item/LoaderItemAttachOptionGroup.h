/*
 * Looks up weighted item options by group id and then by slot step. A caller can test that the
 * group exists, then read its entries or have one drawn by a rolled rate.
 */
#pragma once

#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/records/ItemGrowth.h"

namespace vanta {

struct ItemAttachGroupData {
    int32_t id = 0;
    // In ten-thousandths.
    int32_t rate = 0;
    int32_t optionStatGroupId = 0;
};

class LoaderItemAttachOptionGroup : public BaseLoader {
public:
    // Hands out a reference into this loader's own table, so it is valid only while that table
    // stays unchanged.
    const std::vector<ItemAttachGroupData>& GetItemAttachGroupDataList(int groupId, int slotStep) const {
        return _groups[groupId][slotStep].entries;
    }
    // A weighted random pick: the first entry at which the running sum of rates reaches `randomRate`.
    int GetOptionStatGroupId(int groupId, int slotStep, int randomRate) const;
    bool isExistGroupId(int groupId) const { return _groups.Has(groupId); }

private:
    struct Step {
        RowList<ItemAttachOptionGroup> rows;
        std::vector<ItemAttachGroupData> entries;
    };

    void ReadStream() override;
    void Check() const override;
    void CheckStep(const RowList<ItemAttachOptionGroup>& rows) const;

    Lookup<int, Lookup<int, Step>> _groups;
};

}
