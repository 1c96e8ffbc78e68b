/*
 * Builds, for each class and main stat, the list of stats that grow with it. ReadStream only keeps
 * the rows; Connect resolves their stat names and checks their classes, for which it needs the
 * stat and class loaders.
 */
#include "client/data/loaders/character/LoaderPcStatBalanceConfig.h"

#include "client/data/Columns.h"
#include "client/data/loaders/character/LoaderClassData.h"
#include "client/data/loaders/character/LoaderStatData.h"

namespace vanta {

void LoaderPcStatBalanceConfig::ReadStream() {
    _rows = GetDataObjects<PcStatBalanceConfig>();
    RequireUnique(_rows, &PcStatBalanceConfig::Id);
}

void LoaderPcStatBalanceConfig::Connect() {
    const auto& stats = Get<LoaderStatData>();
    // The three lists run in parallel: the same index means the same slot, so their numbered
    // columns must match in count and order.
    auto names = NumberedColumns<Text, PcStatBalanceConfig>("GrowStatDataName{0:D2}");
    auto values = NumberedColumns<float, PcStatBalanceConfig>("GrowStatValue{0:D2}");
    auto starts = NumberedColumns<int32_t, PcStatBalanceConfig>("GrowStartStatValue{0:D2}");
    for (const PcStatBalanceConfig& row : _rows) {
        // Added before the checks, so a class has an entry even if its row is then reported and
        // adds no gains.
        Gains& gains = _gains.GetOrAdd(row.ApplyClassId);
        Row<StatData> mainStat = stats.GetStatDataByName(row.MainStatDataName);
        if (Get<LoaderClassData>().GetRootClass(row.ApplyClassId) == 0) {
            Report(row, "PcStatBalanceConfig 유효하지 않은 클래스 존재 id:{0}, ApplyClassId:{1}", row.Id,
                   row.ApplyClassId);
        } else if (!mainStat) {
            Report(row, "PcStatBalanceConfig id:{0}: there is no stat \"{1}\"", row.Id, row.MainStatDataName);
        } else {
            // Rows with the same class and main stat extend one list.
            std::vector<PcStatOption>& options = gains.GetOrAdd(mainStat->StatType);
            for (size_t i = 0; i < names.size(); ++i) {
                options.push_back({stats.GetStatDataByName(names[i](row)), values[i](row), starts[i](row)});
            }
        }
    }
}

}
