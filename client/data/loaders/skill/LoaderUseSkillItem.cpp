/*
 * Collects the items that a skill use takes, with their counts, from numbered columns. ReadStream
 * builds a list for each row, and Check later holds these lists against the item table, reporting
 * bad entries without removing them.
 */
#include "client/data/loaders/skill/LoaderUseSkillItem.h"

#include "client/data/Columns.h"
#include "client/data/loaders/item/LoaderItemData.h"

namespace vanta {

void LoaderUseSkillItem::ReadStream() {
    _rows = GetDataObjects<UseSkillitem>();
    RequireUnique(_rows, &UseSkillitem::UseSkillitemID);
    auto ids = NumberedColumns<int32_t, UseSkillitem>("UseSkillitemID_{0:D2}");
    // An id and its count share the column number, so one index serves both lists.
    auto counts = NumberedColumns<int32_t, UseSkillitem>("UseSkillitemID_{0:D2}_01_value");
    for (const UseSkillitem& row : _rows) {
        std::vector<ItemUseCount>& items = _items.Add(row.UseSkillitemID, {});
        for (size_t i = 0; i < ids.size(); ++i) {
            // An empty slot is skipped and does not end the list: ids 5, 0, 7 with counts 2, 0, 1
            // give 5 twice and 7 once.
            if (ids[i](row) != 0) items.push_back({ids[i](row), counts[i](row)});
        }
    }
}

void LoaderUseSkillItem::Check() const {
    for (const UseSkillitem& row : _rows) {
        for (auto [itemId, itemCount] : _items[row.UseSkillitemID]) {
            if (!Get<LoaderItemData>().GetItemData(itemId)) {
                Report(row, "UseSkillItem 해당 아이템이 존재하지 않습니다. id:{0}, itemId:{1}", row.UseSkillitemID,
                       itemId);
            } else if (itemCount <= 0) {
                Report(row, "UseSkillItem 아이템 개수가 유효하지 않습니다. id:{0}, itemId:{1}, itemCount:{2}",
                       row.UseSkillitemID, itemId, itemCount);
            }
        }
    }
}

}
