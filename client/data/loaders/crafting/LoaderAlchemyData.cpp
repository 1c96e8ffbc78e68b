/*
 * Keys the alchemy rows by Id and passes each to AddRange, which reports a range that is not a
 * pair with min below max. Such a row can still be found by Id, but it does not count towards the
 * maximum.
 */
#include "client/data/loaders/crafting/LoaderAlchemyData.h"

namespace vanta {

void LoaderAlchemyData::ReadStream() {
    _byId = KeyRows(GetDataObjects<AlchemyData>(), &AlchemyData::Id);
    for (const auto& [id, row] : _byId) AddRange(*row);
}

void LoaderAlchemyData::AddRange(const AlchemyData& row) {
    const std::vector<int32_t>& range = row.AlchemyPointRange;
    if (range.size() != 2) {
        return Report(row, "Id[{0}], AlchemyPointRange[] 갯수 오류 : lenght({1})", row.Id, range.size());
    }
    if (range[0] >= range[1]) {
        return Report(row, "Id[{0}], AlchemyPointRange[] 범위 오류 : min({1}) ~ max({2})", row.Id, range[0], range[1]);
    }
    _sound.push_back(&row);
    if (range[1] > maxAlchemyPoint) {
        maxAlchemyPoint = range[1];
        maxAlchemyPointDataId = row.Id;
    }
}

}
