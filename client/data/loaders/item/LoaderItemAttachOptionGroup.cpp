/*
 * Draws an option stat group by chance, from rows grouped by group id and slot step. ReadStream
 * files each row under both keys, and Check makes sure that the rates of a step add up and that
 * its stat groups exist.
 */
#include "client/data/loaders/item/LoaderItemAttachOptionGroup.h"

#include "client/data/VantaConst.h"
#include "client/data/loaders/item/LoaderItemAttachOptionStat.h"
#include "engine/base/Lists.h"

namespace vanta {

int LoaderItemAttachOptionGroup::GetOptionStatGroupId(int groupId, int slotStep, int randomRate) const {
    // The rates are weights within one step, and randomRate picks among them. If no row is drawn,
    // the result is 0.
    Row<ItemAttachOptionGroup> drawn =
        DrawRow(_groups[groupId][slotStep].rows, &ItemAttachOptionGroup::Rate, randomRate);
    return CellOf(drawn, &ItemAttachOptionGroup::AttachOptionStatGroupId);
}

void LoaderItemAttachOptionGroup::ReadStream() {
    for (const ItemAttachOptionGroup& row : GetDataObjects<ItemAttachOptionGroup>()) {
        Step& step = _groups.GetOrAdd(row.AttachOptionGroupId).GetOrAdd(row.AttachOptionSlotStep);
        // Both lists get each row, so they stay equal in length and order.
        step.rows.push_back(&row);
        step.entries.push_back({row.Id, row.Rate, row.AttachOptionStatGroupId});
    }
}

void LoaderItemAttachOptionGroup::Check() const {
    for (const auto& [groupId, steps] : _groups) {
        for (const auto& [slotStep, step] : steps) CheckStep(step.rows);
    }
}

void LoaderItemAttachOptionGroup::CheckStep(const RowList<ItemAttachOptionGroup>& rows) const {
    // A step is created only together with its first row, so front always exists.
    const ItemAttachOptionGroup& first = *rows.front();
    int64_t total = Sum(rows, &ItemAttachOptionGroup::Rate);
    // The rates have to fill the whole range of the draw. Rates of 6000 and 3000 add up to 9000
    // and are reported.
    if (total != VantaConst::MAX_RANDOM_BASE_RATE) {
        Report(first,
               "ItemAttachOptionGroup 확률 총 합이 10000이 아닙니다. AttachOptionGroupId:{0}, "
               "AttachOptionSlotStep:{1}, total rate:{2}",
               first.AttachOptionGroupId, first.AttachOptionSlotStep, total);
    }
    for (Row<ItemAttachOptionGroup> row : rows) {
        // A stat group without options counts as missing, since a draw that ends there would yield
        // nothing.
        if (!Get<LoaderItemAttachOptionStat>().GetAttachOptionList(row->AttachOptionStatGroupId).empty()) continue;
        Report(*row,
               "ItemAttachOptionGroup. 잘못된 AttachOptionStatGroupId 입니다. id:{0}, attachOptionStatGroupId:{1}",
               row->Id, row->AttachOptionStatGroupId);
    }
}

}
