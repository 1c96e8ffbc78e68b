#pragma once

#include <string_view>
#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/records/Tools.h"
#include "engine/base/Lists.h"

namespace vanta {

// The buttons of the cheat box, which has a tab for each category.
class LoaderCheatboxUIData : public BaseLoader {
public:
    // In the order of their first rows.
    std::vector<Text> GetAllCategory() const { return Distinct(_cheatDatas, &CheatboxUIData::category); }
    RowList<CheatboxUIData> GetCheat(std::string_view category) const {
        return _cheatDatas.Where([&](const CheatboxUIData& row) { return row.category.Value() == category; });
    }

private:
    void ReadStream() override { _cheatDatas = GetDataObjects<CheatboxUIData>(); }
    void Check() const override {
        if (_cheatDatas.Size() == 0) PrintLogError("LoaderCheatboxUIData - Cheat UI Data is null!!");
    }

    Sheet<CheatboxUIData> _cheatDatas;
};

}
