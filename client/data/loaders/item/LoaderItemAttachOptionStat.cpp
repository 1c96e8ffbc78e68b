/*
 * Draws a stat group for an attach material and checks the table the draws rely on. Reading groups
 * the rows by AttachOptionStatGroupId and notes a colour for each StatGroupDataId. The draw and
 * the check both go through one table of materials, so a material added there takes part in both.
 */
#include "client/data/loaders/item/LoaderItemAttachOptionStat.h"

#include "client/data/VantaConst.h"
#include "client/data/loaders/character/LoaderStatGroupData.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

struct Material {
    eItemType type;
    std::string_view name;
    // A pointer to the rate column, which lets the same loop read a different column for each
    // material.
    int32_t ItemAttachOptionStat::* rate;
};

constexpr Material Materials[] = {
    {eItemType::AttachOption01, "Option01", &ItemAttachOptionStat::AttachOption01GetRate},
    {eItemType::AttachOption02, "Option02", &ItemAttachOptionStat::AttachOption02GetRate},
};

}

int LoaderItemAttachOptionStat::GetStatGroupId(int groupId, eItemType attachOptionType, int randomRate) const {
    for (const Material& material : Materials) {
        if (material.type != attachOptionType) continue;
        // With rates 3000 and 7000, a roll of 3000 takes the first row and 3001 the second.
        return CellOf(DrawRow(_groups[groupId], material.rate, randomRate), &ItemAttachOptionStat::StatGroupDataId);
    }
    return 0;
}

void LoaderItemAttachOptionStat::ReadStream() {
    for (const ItemAttachOptionStat& row : GetDataObjects<ItemAttachOptionStat>()) {
        _groups.GetOrAdd(row.AttachOptionStatGroupId).push_back(&row);
        // The first colour stays when an id repeats; the later row is reported but still belongs
        // to its group.
        if (!_colors.TryAdd(row.StatGroupDataId, row.StatColorType)) {
            Report(row, "ItemAttachOptionStat 중복된 StatGroupDataId입니다. StatGroupDataId:{0}", row.StatGroupDataId);
        }
    }
}

void LoaderItemAttachOptionStat::Check() const {
    for (const auto& [groupId, rows] : _groups) {
        for (const Material& material : Materials) {
            int64_t total = Sum(rows, material.rate);
            // A total of 0 is accepted too: the group then gives that material no chance at all.
            if (total == 0 || total == VantaConst::MAX_RANDOM_BASE_RATE) continue;
            Report(
                *rows.front(),
                "ItemAttachOptionStat {0}의 확률 총 합이 10000이 아닙니다. AttachOptionStatGroupId:{1}, total rate:{2}",
                material.name, groupId, total);
        }
        for (Row<ItemAttachOptionStat> row : rows) {
            if (Get<LoaderStatGroupData>().GetStatGroupData(row->StatGroupDataId)) continue;
            Report(*row, "ItemAttachOptionStat 잘못된 StatGroupId 입니다. AttachOptionId:{0}, StatGroupDataId:{1}",
                   row->Id, row->StatGroupDataId);
        }
    }
}

}
