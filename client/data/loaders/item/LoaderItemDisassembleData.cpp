/*
 * Loads the disassembly rows by id and the count and material rows by group, then checks that each
 * material is a known item.
 */
#include "client/data/loaders/item/LoaderItemDisassembleData.h"

#include "client/data/loaders/item/LoaderItemData.h"

namespace vanta {

void LoaderItemDisassembleData::ReadStream() {
    _byId = KeyRows(GetDataObjects<ItemDisassemble>(), &ItemDisassemble::Id);

    Sheet<DisassembleCountGroupData> counts = GetDataObjects<DisassembleCountGroupData>();
    // Grouping does not use the row's own Id, so uniqueness has to be required separately.
    RequireUnique(counts, &DisassembleCountGroupData::Id);
    _counts = GroupRows(counts, &DisassembleCountGroupData::DisassembleCountGroupId);

    // The sheet is kept as a member because Check walks it row by row later.
    _materialRows = GetDataObjects<DisassembleMaterialGroupData>();
    RequireUnique(_materialRows, &DisassembleMaterialGroupData::Id);
    _materials = GroupRows(_materialRows, &DisassembleMaterialGroupData::DisassembleMaterialGroupId);
}

void LoaderItemDisassembleData::Check() const {
    for (const DisassembleMaterialGroupData& row : _materialRows) {
        int itemId = row.DisassembleMaterialItemId;
        if (Get<LoaderItemData>().GetItemData(itemId)) continue;
        Report(row, "LoaderItemDisassembleData!! ItemData에 존재하지 않는 MaterialItemId({0})", itemId);
    }
}

}
