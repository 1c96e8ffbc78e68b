#pragma once

#include <optional>

#include "client/data/BaseLoader.h"
#include "client/data/records/Ui.h"
#include "client/protocol/enums/Stat.h"

namespace vanta {

// A line of the character's stats.
struct StatInfoData {
    int32_t Id = 0;
    eStatType StatType{};
};

// A line that adds stats up, scales the sum, and applies it.
struct StatMergeInfoData {
    int32_t Id = 0;
    std::vector<eStatType> addStatList;
    std::vector<eStatType> perStatList;
    std::vector<eStatType> applyStatList;
    Row<UiStatInfoMerge> Data;
};

class LoaderUiStatInfoData : public BaseLoader {
public:
    // By Id. The category `none` stands for all others, one after the other.
    std::vector<StatInfoData> GetStatInfoData(eUiStatCategory category) const;
    Row<UiStatInfoData> GetUIStatInfo(eStatType type) const { return _infoByStat[type]; }

    // By Id.
    const std::vector<StatMergeInfoData>& GetStatMergeInfoData(eUiStatCategory category) const {
        return _mergedLines[category];
    }
    Row<UiStatInfoMerge> GetUIStatMergeInfo(int id) const { return _merges[id]; }
    std::optional<StatMergeInfoData> MakeStatMergeInfoData(int id) const;

    Row<UiElixirInfoData> GetElixirUIData(eUiElixirCategory category) const { return _elixirs[category]; }

private:
    void ReadStream() override;
    void AddLines(Sheet<UiStatInfoData> rows);
    void AddMergedLines();
    void SetStatList(std::vector<eStatType>& list, std::string_view statCode, const UiStatInfoMerge& row) const;

    Lookup<eUiStatCategory, std::vector<StatInfoData>> _lines;
    RowMap<eStatType, UiStatInfoData> _infoByStat;
    Lookup<eUiStatCategory, std::vector<StatMergeInfoData>> _mergedLines;
    RowMap<int, UiStatInfoMerge> _merges;
    RowMap<eUiElixirCategory, UiElixirInfoData> _elixirs;
};

}
