/*
 * Turns the stat names in the UI tables into stat types and prepares the lines of the stat window,
 * plain and merged, grouped by category and sorted by Id. ReadStream does all of this at load
 * time, so the getters mostly just look up. A name that matches no stat fails the load.
 */
#include "client/data/loaders/presentation/LoaderUiStatInfoData.h"

#include <algorithm>

#include "client/data/VantaCommon.h"
#include "engine/base/Parse.h"

namespace vanta {
namespace {

// By its exact name, or any number.
std::optional<eStatType> FindStat(std::string_view code) {
    // The number is tried first: "12" becomes the stat with the value 12, even if the enum has no
    // name for it.
    std::optional<int32_t> number = Parse<int32_t>(code);
    return number ? static_cast<eStatType>(*number) : FindEnum<eStatType>(code);
}

}

std::vector<StatInfoData> LoaderUiStatInfoData::GetStatInfoData(eUiStatCategory category) const {
    if (category != eUiStatCategory::none) return _lines[category];
    std::vector<StatInfoData> all;
    for (eUiStatCategory other : EnumValues<eUiStatCategory>()) {
        // Each category keeps its own order by Id, so the joined list as a whole need not be
        // sorted.
        if (other != eUiStatCategory::none) all.insert(all.end(), _lines[other].begin(), _lines[other].end());
    }
    return all;
}

std::optional<StatMergeInfoData> LoaderUiStatInfoData::MakeStatMergeInfoData(int id) const {
    Row<UiStatInfoMerge> row = _merges[id];
    if (!row) return std::nullopt;
    StatMergeInfoData line{.Id = id, .Data = row};
    // The four columns feed one list, in column order. Those left blank add nothing, so the list
    // may be shorter than four.
    for (const Text* code : {&row->UiStatData01, &row->UiStatData02, &row->UiStatData03, &row->UiStatData04}) {
        SetStatList(line.addStatList, *code, *row);
    }
    SetStatList(line.perStatList, row->UiPerStatData, *row);
    SetStatList(line.applyStatList, row->UiApplyStatData, *row);
    return line;
}

void LoaderUiStatInfoData::ReadStream() {
    AddLines(GetDataObjects<UiStatInfoData>());
    _merges = KeyRows(GetDataObjects<UiStatInfoMerge>(), &UiStatInfoMerge::UistatInfoMergeID);
    // Must follow the filling of `_merges`, which it goes through and which MakeStatMergeInfoData
    // searches.
    AddMergedLines();
    _elixirs = KeyRows(GetDataObjects<UiElixirInfoData>(), &UiElixirInfoData::UiElixirCategory);
}

void LoaderUiStatInfoData::AddLines(Sheet<UiStatInfoData> rows) {
    RequireUnique(rows, &UiStatInfoData::UistatCategoryID);
    for (const UiStatInfoData& row : rows) {
        std::optional<eStatType> stat = FindStat(row.StatDataCodeName);
        // Relies on Fail not returning, since `stat` is dereferenced right after.
        if (!stat) Fail(row, "there is no stat \"{0}\"", row.StatDataCodeName);
        _lines.GetOrAdd(row.UiStatCategory).push_back({row.UistatCategoryID, *stat});
        // A stat may have one row only, because GetUIStatInfo finds the row by stat alone.
        AddUnique(_infoByStat, *stat, row);
    }
    for (auto& [category, lines] : _lines) std::ranges::sort(lines, {}, &StatInfoData::Id);
}

void LoaderUiStatInfoData::AddMergedLines() {
    for (const auto& [id, row] : _merges) {
        // The id comes from `_merges` itself, so the result is never empty here.
        _mergedLines.GetOrAdd(row->UiStatCategory).push_back(*MakeStatMergeInfoData(id));
    }
    for (auto& [category, lines] : _mergedLines) std::ranges::sort(lines, {}, &StatMergeInfoData::Id);
}

void LoaderUiStatInfoData::SetStatList(std::vector<eStatType>& list, std::string_view statCode,
                                       const UiStatInfoMerge& row) const {
    if (!VantaCommon::IsValidDataAssetString(statCode)) return;
    std::optional<eStatType> stat = FindStat(statCode);
    if (!stat) Fail(row, "there is no stat \"{0}\"", statCode);
    // Drops None, and also numbers that FindStat accepted although no stat has that value.
    if (*stat != eStatType::None && !EnumName(*stat).empty()) list.push_back(*stat);
}

}
