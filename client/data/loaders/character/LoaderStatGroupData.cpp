/*
 * Turns the numbered slots of a stat group into a list of options in the order they are to be
 * applied. Connect resolves each slot's name through the stat loader, drops unused slots and
 * places the rest with Insert. The getters and AddStats then work on the finished lists, whereas
 * GetTotalStatValue goes back to the raw row.
 */
#include "client/data/loaders/character/LoaderStatGroupData.h"

#include <algorithm>

#include "client/data/Columns.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderStatData.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

const auto& ValueColumns() {
    static const auto columns = NumberedColumns<int32_t, StatGroupData>("StatValue{0:D2}");
    return columns;
}

// A sum that changes HP or MP at once goes before the last percentage.
void Insert(StatOptions& options, StatOption option) {
    auto place = options.end();
    if (VantaCommon::IsStatInstanceHpMp(option.Data->StatType) && VantaCommon::IsCalculationAs_Sum(option.Data)) {
        auto isPercent = [](const StatOption& other) { return VantaCommon::IsCalculationAs_Per(other.Data); };
        auto last = std::find_if(options.rbegin(), options.rend(), isPercent);
        // base() is one past the percentage found, and std::prev steps back onto it. If B is the
        // last percentage in {A%, B%, C}, the new sum goes in at index 1: {A%, sum, B%, C}.
        if (last != options.rend()) place = std::prev(last.base());
    }
    options.insert(place, option);
}

}

void LoaderStatGroupData::AddStats(StatOptions& sums, int groupId) const {
    Row<StatOptions> options = GetStatListByGroupId(groupId);
    if (!options) return;
    for (const StatOption& option : *options) {
        // Sums of {A 5} and a group of {A 3, B 2} become {A 8, B 2}; new stats go to the end.
        auto* sum = FindBy(sums, option.Data, &StatOption::Data);
        if (!sum) {
            sums.push_back(option);
        } else {
            sum->Value += option.Value;
        }
    }
}

int LoaderStatGroupData::GetTotalStatValue(int groupId) const {
    Row<StatGroupData> row = _byId[groupId];
    if (!row) return 0;
    int total = 0;
    for (const auto& value : ValueColumns()) total += value(*row);
    return total;
}

void LoaderStatGroupData::ReadStream() {
    _byId = KeyRows(GetDataObjects<StatGroupData>(), &StatGroupData::StatGroupId);
}

void LoaderStatGroupData::Connect() {
    const auto& stats = Get<LoaderStatData>();
    auto names = NumberedColumns<Text, StatGroupData>("StatData{0:D2}");
    _options.Reserve(_byId.Size());
    // Declared outside the loop so that the last stat found carries over to the next slot, and
    // even to the next group.
    Row<StatData> stat;
    StatOptions options;
    for (const auto& [groupId, row] : _byId) {
        options.clear();
        for (size_t i = 0; i < names.size(); ++i) {
            // Most slots are unused, and so name the same stat as the one before.
            if (!stat || stat->StatDataCodeName != names[i](*row)) stat = stats.GetStatDataByName(names[i](*row));
            if (!stat) {
                Report(*row, "StatGroupData StatGroupId:{0}, {1}의 {2} 타입이 존재하지 않습니다.", groupId,
                       names[i].name, names[i](*row));
            } else if (stat->StatType != eStatType::None) {
                Insert(options, {stat, ValueColumns()[i](*row)});
            }
        }
        // A group whose slots are all unused gets an empty list, so only an unknown group gives
        // null.
        _options.Add(groupId, options);
    }
}

}
