/*
 * Gives access to disassembly data: one row by id, or the count and material rows of a group.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/ItemGrowth.h"

namespace vanta {

class LoaderItemDisassembleData : public BaseLoader {
public:
    Row<ItemDisassemble> GetItemDisassembleData(int id) const { return _byId[id]; }
    /* Returns the stored list by reference rather than a copy, so callers should not keep it
       beyond this loader's data. */
    const RowList<DisassembleCountGroupData>& GetDisassembleCountGroupData(int groupId) const {
        return _counts[groupId];
    }
    const RowList<DisassembleMaterialGroupData>& GetDisassembleMateraiData(int groupId) const {
        return _materials[groupId];
    }

private:
    void ReadStream() override;
    void Check() const override;

    RowMap<int, ItemDisassemble> _byId;
    RowGroups<int, DisassembleCountGroupData> _counts;
    Sheet<DisassembleMaterialGroupData> _materialRows;
    RowGroups<int, DisassembleMaterialGroupData> _materials;
};

}
