/*
 * Indexes attach options by the type of the equipment and then of the material, and checks each
 * row's types and group. The group it names is where the draw in LoaderItemAttachOptionGroup
 * begins.
 */
#include "client/data/loaders/item/LoaderItemAttachOption.h"

#include "client/data/loaders/item/LoaderItemAttachOptionGroup.h"

namespace vanta {

void LoaderItemAttachOption::ReadStream() {
    _rows = GetDataObjects<ItemAttachOption>();
    RequireUnique(_rows, &ItemAttachOption::Id);
    for (const ItemAttachOption& row : _rows) {
        // The first row of a pair of types stays. A second with the same pair is reported and
        // cannot be found, while the same material under other equipment is no clash.
        if (_byTypes.GetOrAdd(row.AttachOptionItemType).TryAdd(row.AttachOptionMaterialType, &row)) continue;
        Report(row,
               "ItemAttachOption 동일한 AttachOptionMaterialType 입니다. ItemAttachOption Id:{0}, "
               "AttachOptionMaterialType:{1}",
               row.Id, row.AttachOptionMaterialType);
    }
}

void LoaderItemAttachOption::Check() const {
    for (const ItemAttachOption& row : _rows) {
        auto checkType = [&](std::string_view column, eItemType type) {
            // A number that matches no enumerator has no name, which is how a wrong type shows.
            if (!EnumName(type).empty()) return;
            Report(row, "ItemAttachOption 잘못된 {0} 값 입니다. ItemAttachOption Id:{1}, {0}:{2}", column, row.Id,
                   type);
        };
        checkType("AttachOptionItemType", row.AttachOptionItemType);
        checkType("AttachOptionMaterialType", row.AttachOptionMaterialType);
        if (!Get<LoaderItemAttachOptionGroup>().isExistGroupId(row.AttachOptionGroupID)) {
            Report(row,
                   "ItemAttachOptionGroup 테이블에 해당 groupId값이 없습니다. ItemAttachOption Id:{0}, "
                   "AttachOptionGroupId:{1}",
                   row.Id, row.AttachOptionGroupID);
        }
    }
}

}
